namespace Quillmark.Desktop.Tests;

using Quillmark.Lab;
using SkiaSharp;

public sealed class StageTests
{
    public StageTests() => World.Reset();

    [Fact]
    public void EveryMapHasItsGroundAndTheFiguresThatStandOnIt()
    {
        var (maps, walls, _) = MapBook.Load(Device.AssetsPath + "/Maps");
        var figures = FigureBook.Load(Device.AssetsPath + "/Figures").Figures;
        Assert.Superset(new HashSet<string> { "meadow", "desert", "snow", "ruins", "volcano", "town" }, maps.Keys.ToHashSet());
        Assert.NotEmpty(walls);
        foreach (var figure in maps.Values.SelectMany(static m =>
            m.Props.Select(static p => p.Figure).Concat(m.Scattered.Select(static s => s.Figure)).Append(m.Prize?.Figure ?? "gate")))
            Assert.Contains(figure, figures);
        // The game finds grounds and walls by textures of their names. A mode's own props on other grounds have no texture.
        var parties = ModeRules.Modes.Select(static mode => ModeRules.Of(mode).PartyMap).ToHashSet();
        Assert.Subset(maps.Keys.Append("").ToHashSet(), parties);
        var textures = maps.Keys.Where(m => !parties.Contains(m)).Select(static m => ("maps", "ground", m))
            .Concat(walls.Keys.Select(static w => ("tex_wall", "wall", w)));
        foreach (var (folder, kind, name) in textures)
        {
            var bundle = AssetBundle.Open($"{Device.AssetsPath}/Android/textures/{folder}/{name}{AssetBundle.Extension}");
            Assert.Equal($"{kind}:{name}", bundle!.Load<Texture>(name)!.Painting);
        }
    }

    /// <summary>A misspelt place would show the first map, and nothing would report it.</summary>
    [Fact]
    public void EachStageOfALandHasItsOwnPlace()
    {
        const int lands = 7;
        var (maps, _, _) = MapBook.Load(Device.AssetsPath + "/Maps");
        using var game = new GameRun().StartServices().Start().LogIn("Places");
        var places = ((string)game.Script($$"""
            local list = {}
            for i = 1, {{lands * 10}} do list[i] = GetTableData('StageSmallConfig', i, 'ground') end
            return table.concat(list, ' ')
            """)!).Split(' ');
        Assert.Subset(maps.Keys.ToHashSet(), places.ToHashSet());
        Assert.Equal(lands * 10, places.Distinct().Count());
        // The prize of the land's tale is on all ten maps, but a map's own props are on no other.
        Assert.All(places.Chunk(10), land => Assert.Single(land.Select(place => maps[place].Prize!.Value.Figure).Distinct()));
        Assert.Contains(maps["jacks"].Props, static p => p.Figure == "jack");
        Assert.DoesNotContain(maps["jacks"].Props, static p => p.Figure == "rift");
        Assert.Equal(["ground:hollowlog"], maps["jacks"].Next);
    }

    /// <summary>A misspelt figure in a tale would leave the picture empty, and nothing would report it.</summary>
    [Fact]
    public void EveryFigureInTheEndingsOfTalesExists()
    {
        var figures = FigureBook.Load(Device.AssetsPath + "/Figures").Figures;
        using var game = new GameRun().StartServices().Start().LogIn("Endings");
        var endings = (string)game.Script("""
            local list = {}
            for i = 1, 200 do list[#list + 1] = GetTableData('StageSmallConfig', i, 'finale') end
            return table.concat(list, ';')
            """)!;
        foreach (var ending in endings.Split(';'))
        {
            Assert.Contains(ending.Split(' ')[0], Scenery.Endings);
            Assert.Contains(ending.Split(' ')[1], figures);
        }
    }

    /// <summary>Figures are bright and colourful, with a red or a blue outline, so the ground has to be paler.</summary>
    [Fact]
    public void TheGroundIsPalerThanTheFigures()
    {
        const int part = 10;
        const float mostColour = 0.60f, mostRed = 0.27f, darkest = 0.38f;
        var loud = new List<string>();
        foreach (var map in MapBook.Load(Device.AssetsPath + "/Maps").Maps.Values
            .Where(static map => map is { HasStage: true, IsSky: false }))
        {
            using var ground = GroundPainter.Paint(map, Paintings.Width / part, Paintings.Height / part, Paintings.PixelsPerHeight / part,
                Paintings.Origin / part);
            var (colour, red, bright, count) = (0f, 0f, 0f, 0);
            for (var y = 260; y < 860; y += part)
                for (var x = 170; x < 550; x += part)
                {
                    var pixel = ground.GetPixel(((int)Paintings.Origin.X + x) / part, ((int)Paintings.Origin.Y + y) / part);
                    float most = Math.Max(pixel.Red, Math.Max(pixel.Green, pixel.Blue)),
                        least = Math.Min(pixel.Red, Math.Min(pixel.Green, pixel.Blue));
                    colour += (most - least) / Math.Max(1f, most);
                    red += MathF.Max(0f, pixel.Red - Math.Max(pixel.Green, pixel.Blue)) / 255f;
                    bright += most / 255f;
                    count++;
                }
            if (colour > mostColour * count || red > mostRed * count || bright < darkest * count)
                loud.Add($"{map.Name}: colour {colour / count:0.00}, red {red / count:0.00}, brightness {bright / count:0.00}");
        }
        Assert.Empty(loud);
    }

    /// <summary>The ground beside the street is a painting of its own. Neither its edge nor the end of a wall may show.</summary>
    [Fact]
    public void AStreetContinuesWithoutASeamAtBothSides()
    {
        const int part = 8;
        var town = MapBook.Load(Device.AssetsPath + "/Maps").Maps["town"];
        using SKBitmap left = Paint(1), middle = Paint(0), right = Paint(-1);
        var usual = Difference(middle, 0, middle, 1);
        Assert.InRange(Difference(left, left.Width - 1, middle, 0), 0.0, usual * 2.0);
        Assert.InRange(Difference(middle, middle.Width - 1, right, 0), 0.0, usual * 2.0);
        Assert.DoesNotContain(town.Props, p => Paintings.IsCutByRampart(town, p.Place, p.Size));

        SKBitmap Paint(int aside) => GroundPainter.Paint(town, Paintings.Width / part, Paintings.Height / part,
            Paintings.PixelsPerHeight / part, (Paintings.Origin + new Vector2(aside * Paintings.Width, 0f)) / part);

        static double Difference(SKBitmap a, int columnOfA, SKBitmap b, int columnOfB) => Enumerable.Range(0, a.Height)
            .Average(y => Math.Abs(a.GetPixel(columnOfA, y).Green - b.GetPixel(columnOfB, y).Green));
    }

    /// <summary>Beyond the edge of a cliff there may only be things that lie flat or are far away.</summary>
    [Fact]
    public void NothingStandsBeyondTheEdgeOfACliff()
    {
        var (maps, _, _) = MapBook.Load(Device.AssetsPath + "/Maps");
        var figures = FigureBook.Load(Device.AssetsPath + "/Figures").Figures;
        Assert.Contains(maps.Values, static m => m.Deep != null);
        var floating = maps.Values.Where(static m => m.Deep != null).SelectMany(m => m.Props
            .Where(p => figures[p.Figure].Radius > 0f && GroundPainter.OnGround(m, p.Place) < 0f).Select(p => $"{m.Name}: {p}")).ToArray();
        Assert.True(floating.Length == 0, string.Join('\n', floating));
    }

    /// <summary>If the pause went on in the next battle, a lost wall wouldn't fall there, and water would stand still.</summary>
    [Fact]
    public void APauseEndsWithItsBattle()
    {
        var home = Directory.CreateTempSubdirectory();
        Device.PersistentPath = home.FullName;
        var stage = new StagePainter(new Pictures());
        var battle = new SceneObject("Battle").Add<BattleTLCManager>();
        stage.Draw(1f, 5f);
        battle.interruption = true;
        for (var seconds = 6f; seconds < 300f; seconds++)
            stage.Draw(1f, seconds);
        Assert.InRange(stage.Seconds, 5f, 7f);
        battle.interruption = false;
        stage.ForgetScene();
        stage.Draw(1f, 2f);
        Assert.Equal(2f, stage.Seconds);
        World.Reset();
        home.Delete(recursive: true);
    }

    [Theory]
    [InlineData("map x grass=6FA36B", "three colours")]
    [InlineData("road 1 2 3 4 5", "expected map")]
    [InlineData("wall w stones", "name=value")]
    public void AMistakeInAMapNamesFileAndLine(string line, string expected)
    {
        var folder = Directory.CreateTempSubdirectory();
        var maps = folder.CreateSubdirectory("Maps").FullName;
        File.WriteAllText(maps + "/maps.txt", "//head\n" + line);
        var mistake = Assert.Throws<ContentException>(() => MapBook.Load(maps));
        Assert.Contains("content/Maps/maps.txt(2)", mistake.Message);
        Assert.Contains(expected, mistake.Message);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void AnInputScriptActsAtItsTimes()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "// a tap in the middle, then the end\n0.1 tap 360 640\n0.3 key Escape\n0.4 shot out.png\n0.5 end");
        var script = new InputScript(file);
        var (tap, keyAt) = (Vector2.Zero, 0.0);
        while (!script.IsOver)
        {
            script.Play();
            World.Frame();
            if (Input.IsPointerDown)
                tap = Input.PointerPosition;
            if (Input.WentDown(Key.Escape))
                keyAt = Clock.Now;
        }
        Assert.Equal(new Vector2(360f, 640f), tap);
        Assert.Equal("out.png", script.TakeShot());
        Assert.InRange(keyAt, 0.3, 0.34);
        File.WriteAllText(file, "0.1 tap 360");
        Assert.Contains("(1)", Assert.Throws<ContentException>(() => new InputScript(file)).Message);
        File.Delete(file);
    }

    [Fact]
    public void AnInputScriptFindsAButtonInAnyWindow()
    {
        World.Reset();
        Screen.Resize(1920, 1080);
        var root = new SceneObject("GUI");
        root.Add<UIRoot>();
        foreach (var (name, x) in new[] { ("Other", 0f), ("Next", 600f) })
        {
            var go = new SceneObject("Go", new SceneObject(name, root.Transform).Transform);
            go.Transform.LocalPosition = new Vector3(x, 0f, 0f);
            go.Add<Widget>();
            go.Add<TouchArea>();
        }
        var file = Path.GetTempFileName();
        File.WriteAllText(file, "0 press Next/Go");
        new InputScript(file).Play();
        World.Frame();
        Assert.Equal(960f + 600f * 1080f / 1920f, Input.PointerPosition.X, 1f);
        File.Delete(file);
        World.Reset();
    }

    /// <summary>Adds a fighter at this place, with this height in pixels.</summary>
    static Shown Play(Cast cast, Side side, Part part, Vector2 place, float height = 80f)
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new SceneObject(part.ToString()).Add<FigureRenderer>();
        var actor = figure.SceneObject.Add<Actor>();
        (actor.Side, actor.Part) = (side, part);
        var one = cast.Enter(figure);
        (one.Figure, one.True, one.Place, one.Height) = (new Figure(book.Figures["thor"], book), place, place, height);
        return one;
    }

    static View Look(float seconds)
    {
        var view = new View();
        view.Look(Camera.Main ?? new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>(), 1f, seconds);
        return view;
    }

    /// <summary>Only heroes step aside for each other, not far, and then stand still: all others are drawn where they can be hit.</summary>
    [Fact]
    public void OnlyHeroesAreDrawnBesideTheirTruePlaces()
    {
        const float reach = 40f;
        var (cast, room) = (new Cast(), new Room());
        var alone = Play(cast, Side.Own, Part.Fighter, new Vector2(100f, 100f));
        var foes = Enumerable.Range(0, 3).Select(i => Play(cast, Side.Foe, Part.Fighter, new Vector2(340f + 15f * i, 700f))).ToArray();
        var heroes = Enumerable.Range(0, 3).Select(i => Play(cast, Side.Own, Part.Fighter, new Vector2(345f + 15f * i, 705f))).ToArray();
        void Wait(float from, float until)
        {
            for (var seconds = from; seconds < until; seconds += 1f / 60f)
                room.Make(Look(seconds), cast, static one => one.Actor.Side == Side.Own ? new Vector2(reach) : Vector2.Zero, 0.95f);
        }

        Wait(0f, 5f);
        var places = heroes.Select(static hero => hero.Place).ToArray();
        Assert.All(foes, static foe => Assert.Equal(foe.True, foe.Place));
        Assert.Equal(alone.True, alone.Place);
        Assert.All(heroes, static hero => Assert.InRange(Vector2.Distance(hero.True, hero.Place), 1f, reach + 1f));
        Wait(5f, 5.1f);
        Assert.All(heroes.Zip(places), static one => Assert.True(Vector2.Distance(one.First.Place, one.Second) < 1f, "he comes to rest"));
    }

    /// <summary>Heroes make room for each other, but none is drawn over the abyss beside a narrow ridge.</summary>
    [Fact]
    public void AHeroAtTheEdgeOfTheGroundIsNotDrawnBeyondIt()
    {
        const float margin = 0.3f;
        var (cast, view) = (new Cast(), Look(0f));
        var heroes = Enumerable.Range(0, 4).Select(i => Play(cast, Side.Own, Part.Fighter, new Vector2(200f + 2f * i, 500f))).ToArray();
        heroes[0].Actor.Margin = margin;
        var fight = new WallFight(new Props(view, cast, new Pictures()), new Limelight());
        for (var frame = 1; frame < 120; frame++)
        {
            view.Look(Camera.Main!, 1f, frame / 60f);
            fight.Arrange();
        }
        Assert.InRange(MathF.Abs(heroes[0].Place.X - heroes[0].True.X), 0f, margin * view.Unit + 0.1f);
        Assert.Contains(heroes, hero => MathF.Abs(hero.Place.X - hero.True.X) > margin * view.Unit + 1f);
    }

    /// <summary>
    /// A land's thing is drawn in front of all units while it should be tapped, but not in front of a boss whose name is shown.
    /// </summary>
    [Fact]
    public void NothingCoversABossWhileHeIsIntroduced()
    {
        const float inTheSpotlight = 1.7f, named = 2.6f, later = 4f;
        var cast = new Cast();
        var thing = Play(cast, Side.None, Part.Thing, new Vector2(300f, 320f));
        var boss = Play(cast, Side.Foe, Part.Boss, new Vector2(300f, 300f));
        thing.Renderer.SortingOrder = 4;
        var fight = new WallFight(new Props(Look(0f), cast, new Pictures()), new Limelight());
        Moment.ShineOn(default, inTheSpotlight);
        Assert.True(fight.OrderOf(boss) > fight.OrderOf(thing));
        Moment.Pass(named);
        Assert.True(fight.OrderOf(boss) > fight.OrderOf(thing));
        Moment.Pass(later - named);
        Assert.True(fight.OrderOf(boss) < fight.OrderOf(thing));
    }

    [Fact]
    public void TheCastFindsTheGunnerTheRivalAndTheTarget()
    {
        var cast = new Cast();
        var gunner = Play(cast, Side.Own, Part.Commander, default);
        var giant = Play(cast, Side.Foe, Part.Boss, default);
        var leader = Play(cast, Side.Foe, Part.Leader, default);
        leader.Actor.IsAimedAt = true;
        cast.Clear();
        Assert.Null(cast.Find(giant.Renderer));
        foreach (var one in new[] { gunner, giant, leader })
            Assert.Same(one, cast.Enter(one.Renderer));
        Assert.Equal((gunner, giant, leader), (cast.Gunner, cast.Rival, cast.Aimed));
        Assert.True(cast.HasFoes);
        Assert.Equal((Actor.Blue, Actor.Red), (gunner.Actor.Line, giant.Actor.Line));
        // A figure may be drawn before it gets its actor.
        var late = new SceneObject("Late").Add<FigureRenderer>();
        cast.Enter(late);
        Assert.Same(late.SceneObject.Add<Actor>(), cast.Enter(late).Actor);
        // Only what should be tapped has a golden outline.
        giant.Actor.IsRipe = true;
        Assert.Equal(Actor.Gold, giant.Actor.Line);
    }

    [Fact]
    public void AHailOfBlowsMakesAFigureReelOnlyOnce()
    {
        var cast = new Cast();
        var (striker, struck) = (Play(cast, Side.Own, Part.Fighter, default), Play(cast, Side.Foe, Part.Fighter, new Vector2(360f, 600f)));
        var view = Look(0f);
        var fight = new WallFight(new Props(view, cast, new Pictures()), new Limelight());
        var begun = 0;
        for (var (frame, before) = (0, default(float?)); frame < 60; frame++)
        {
            struck.Actor.Blow = new Blow(striker.Actor, Element: 0, IsThrown: true, Age: frame % 6 / 60f);
            view.Look(Camera.Main!, 1f, 10f + frame / 60f);
            var phase = fight.ReelingOf(struck);
            begun += before == null && phase != null ? 1 : 0;
            Assert.True(before == null || phase == null || phase > before);
            before = phase;
        }
        Assert.Equal(1, begun);
        Assert.Null(fight.ReelingOf(struck));
    }

    [Fact]
    public void AFairyMovesOutFromBehindTheCommander()
    {
        var cast = new Cast();
        var (gunner, fairy) = (Play(cast, Side.Own, Part.Commander, new Vector2(360f, 1000f), 190f),
            Play(cast, Side.Own, Part.Fairy, new Vector2(330f, 960f), 60f));
        var view = Look(0f);
        var fight = new WallFight(new Props(view, cast, new Pictures()), new Limelight());
        for (var frame = 1; frame < 120; frame++)
        {
            view.Look(Camera.Main!, 1f, frame / 60f);
            fight.Arrange();
        }
        Assert.Equal(gunner.True, gunner.Place);
        Assert.Equal(960f, fairy.Place.Y);
        Assert.InRange(fairy.Place.X, 0f, 300f);
    }

    /// <summary>An enemy may leap behind the wall, and a hero may be thrown there, where the commander would hide him.</summary>
    [Theory]
    [InlineData(Side.Foe, 15f)]
    [InlineData(Side.Own, 11.5f)]
    public void FightersBehindTheWallStayVisible(Side side, float nearest)
    {
        var (cast, view) = (new Cast(), Look(0f));
        var one = Play(cast, side, Part.Fighter, view.ToPixels(23f * Vector3.UnitX));
        new WallFight(new Props(view, cast, new Pictures()), new Limelight()).Arrange();
        Assert.InRange(one.Place.Y, 0f, view.ToPixels(nearest * Vector3.UnitX).Y);
    }

    [Theory]
    [InlineData(Part.Fighter)]
    [InlineData(Part.Boss)]
    public void TheCommanderIsHalfTransparentWhileHeHidesAnEnemy(Part part)
    {
        var cast = new Cast();
        var (gunner, foe) = (Play(cast, Side.Own, Part.Commander, new Vector2(360f, 1000f), 190f),
            Play(cast, Side.Foe, part, new Vector2(370f, 890f)));
        gunner.Renderer.SortingOrder = BattleManager.AboveWall;
        var fight = new WallFight(new Props(Look(1f), cast, new Pictures()), new Limelight());
        float Wait()
        {
            for (var picture = 0; picture < 30; picture++)
                gunner.Presence = fight.PresenceOf(gunner);
            return gunner.Presence;
        }
        Assert.Equal(0.55f, Wait(), 0.01f);
        Assert.Equal(1f, fight.PresenceOf(foe));
        foe.Place = new Vector2(100f, 890f);
        Assert.Equal(1f, Wait(), 0.01f);
    }

    [Fact]
    public void TheGroundIsBrightUnderAFightAndDarkBesideIt()
    {
        Screen.Resize(720, 1280);
        var cast = new Cast();
        Play(cast, Side.Foe, Part.Fighter, new Vector2(360f, 600f));
        var limelight = new Limelight();
        Assert.Equal(Vector4.One, limelight.At(default));
        for (var frame = 1; frame < 300; frame++)
            limelight.Follow(cast, frame / 60f);
        limelight.FallOn(MapBook.Load(Device.AssetsPath + "/Maps").Maps["meadow"], Vector4.One);
        var (lit, beside) = (limelight.At(new Vector2(360f, 580f)), limelight.At(new Vector2(0f, 1280f)));
        Assert.InRange(lit.Y, 0.6f, 1f);
        Assert.True(beside.Length() < lit.Length() * 0.8f);
    }

    [Theory]
    [InlineData("--size 720", "720x1280")]
    [InlineData("--seconds soon", "number")]
    [InlineData("--shot", "wants a value")]
    [InlineData("--fullscreen", "no option")]
    public void AWrongOptionIsExplained(string line, string expected) =>
        Assert.Contains(expected, Assert.Throws<FormatException>(() => HostOptions.Read(line.Split(' '))).Message);
}
