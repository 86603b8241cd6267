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
        // The game names grounds and walls by textures, but what only stands on other grounds by a mode.
        var parties = Enum.GetValues<BattleMode>().Select(static mode => ModeRules.Of(mode).Party).ToHashSet();
        Assert.Subset(maps.Keys.Append("").ToHashSet(), parties);
        var textures = maps.Keys.Where(m => m != "plain" && !parties.Contains(m)).Select(static m => ("maps", "ground", m))
            .Concat(walls.Keys.Select(static w => ("tex_wall", "wall", w)));
        foreach (var (folder, kind, name) in textures)
        {
            var bundle = AssetBundle.Open($"{Device.AssetsPath}/Android/textures/{folder}/{name}{AssetBundle.Extension}");
            Assert.Equal($"{kind}:{name}", bundle!.Load<Texture>(name)!.Painting);
        }
    }

    /// <summary>A misspelt place would be the first map there is, and say nothing.</summary>
    [Fact]
    public void TenStagesOfALandAreTenPlaces()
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
        // What the land's tale is about stands in all of them, and what only one of them has in no other.
        Assert.All(places.Chunk(10), land => Assert.Single(land.Select(place => maps[place].Prize!.Value.Figure).Distinct()));
        Assert.Contains(maps["jacks"].Props, static p => p.Figure == "jack");
        Assert.DoesNotContain(maps["jacks"].Props, static p => p.Figure == "rift");
        Assert.Equal(["ground:hollowlog"], maps["jacks"].Next);
    }

    /// <summary>What is misspelt in a tale would leave the picture empty, and say nothing.</summary>
    [Fact]
    public void WhatBecomesOfALeaderIsThereToBeDrawn()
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

    /// <summary>One drawing serves several maps: the same land is green in one and sand in the other.</summary>
    [Fact]
    public void ASetIsPaintedInTheColoursOfItsMap()
    {
        var (maps, _, _) = MapBook.Load(Device.AssetsPath + "/Maps");
        foreach (var map in maps.Values.Where(static m => m.Set != null))
        {
            using var ground = GroundPainter.Paint(map, Paintings.Width / 10, Paintings.Height / 10, Paintings.PixelsPerHeight / 10f, Paintings.Origin / 10f);
            Assert.True(ground.Pixels.Distinct().Count() > 500, map.Name);
            var land = ground.GetPixel(30, 70);
            if (map.Set == maps["lagoon"].Set)
                Assert.Equal(map.Name == "lagoon", land.Green > land.Red + 30);
        }
    }

    /// <summary>What lies beside a street is a painting of its own: no edge is seen where they meet, and its wall cuts nothing there.</summary>
    [Fact]
    public void AStreetGoesOnAtBothSides()
    {
        const int part = 8;
        var town = MapBook.Load(Device.AssetsPath + "/Maps").Maps["town"];
        using SKBitmap left = Paint(1), middle = Paint(0), right = Paint(-1);
        var usual = Difference(middle, 0, middle, 1);
        Assert.InRange(Difference(left, left.Width - 1, middle, 0), 0.0, usual * 2.0);
        Assert.InRange(Difference(middle, middle.Width - 1, right, 0), 0.0, usual * 2.0);
        Assert.DoesNotContain(town.Props, p => Paintings.IsCutByRampart(town, p.Place, p.Size));

        SKBitmap Paint(int aside) => GroundPainter.Paint(town, Paintings.Width / part, Paintings.Height / part, Paintings.PixelsPerHeight / part,
            (Paintings.Origin + new Vector2(aside * Paintings.Width, 0f)) / part);

        static double Difference(SKBitmap a, int columnOfA, SKBitmap b, int columnOfB) => Enumerable.Range(0, a.Height)
            .Average(y => Math.Abs(a.GetPixel(columnOfA, y).Green - b.GetPixel(columnOfB, y).Green));
    }

    /// <summary>Where the ground ends in a cliff, only what lies flat or far away may be beyond it.</summary>
    [Fact]
    public void NothingStandsInTheAir()
    {
        var (maps, _, _) = MapBook.Load(Device.AssetsPath + "/Maps");
        var figures = FigureBook.Load(Device.AssetsPath + "/Figures").Figures;
        Assert.Contains(maps.Values, static m => m.Deep != null);
        var floating = maps.Values.Where(static m => m.Deep != null).SelectMany(m => m.Props
            .Where(p => figures[p.Figure].Radius > 0f && GroundPainter.OnGround(m, p.Place) < 0f).Select(p => $"{m.Name}: {p}")).ToArray();
        Assert.True(floating.Length == 0, string.Join('\n', floating));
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
    public void AScriptPlaysTheGameByTheClock()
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
    public void AScriptFindsAButtonInAnyWindow()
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

    /// <summary>What one sees is what one strikes: only heroes step aside, and not far.</summary>
    [Fact]
    public void EnemiesAreSeenOnTheirTruePlacesAndHeroesHideNobody()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var (figure, commander) = (new Figure(book.Figures["thor"], book), new Figure(book.Figures["commander"], book));
        const float unit = 25.6f, height = 80f;
        FigureRenderer Fighter(string side, bool leads = false)
        {
            var fighter = new SceneObject(side).Add<FigureRenderer>();
            (fighter.Base, fighter.Leads, fighter.Rim) = (side, leads, side == "base.foe" ? FigureRenderer.Red : FigureRenderer.Blue);
            return fighter;
        }
        var (gunner, boss, heroes, foes) = (Fighter(""), Fighter("base.foe", leads: true), Enumerable.Range(0, 3).Select(_ => Fighter("base.friend")).ToArray(),
            Enumerable.Range(0, 3).Select(_ => Fighter("base.foe")).ToArray());
        var home = new Dictionary<Renderer, Vector2> { [gunner] = new(360f, 1000f), [boss] = new(360f, 500f) };
        foreach (var i in Enumerable.Range(0, 3))
            (home[heroes[i]], home[foes[i]]) = (new Vector2(340f + 20f * i, 520f), new Vector2(100f + 250f * i, 700f));
        var crowds = new Crowds();
        Dictionary<Renderer, StagePainter.Standing> At(float seconds)
        {
            var standing = home.ToDictionary(static one => one.Key, one => one.Key == boss
                ? new StagePainter.Standing(figure, new Sprite(default, 0f, 0f, 240f, 240f, new Vector2(120f, 240f)), one.Value, 1f, 3f * height)
                : new StagePainter.Standing(one.Key == gunner ? commander : figure, new Sprite(default, 0f, 0f, height, height, new Vector2(height / 2f, height)), one.Value, 1f, height));
            crowds.Spread(standing, seconds, unit, (default, new Vector2(720f, 1280f)));
            return standing;
        }

        for (var frame = 1; frame < 180; frame++)
            At(frame / 60f);
        var (places, later) = (At(3f), At(3f + 1f / 60f));
        Assert.All(foes.Append(boss).Append(gunner), one => Assert.Equal(home[one], places[one].Place));
        foreach (var hero in heroes)
        {
            Assert.InRange(Vector2.Distance(home[hero], places[hero].Place), 0f, Crowds.FarthestOf(hero) * unit + 1f);
            Assert.True(Vector2.Distance(places[hero].Place, later[hero].Place) < 1f, "he comes to rest");
            Assert.All(heroes, other => Assert.True(other == hero || Vector2.Distance(places[hero].Place, places[other].Place) > height / 3f, "one sees each of them"));
        }
    }

    [Fact]
    public void FairiesHideNobodyAndLeaveTheirPlacesOnlyToWhoComesThere()
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        FigureRenderer Add(string name) => new SceneObject(name).Add<FigureRenderer>();
        var (commander, hero, foe, fairies) = (Add("commander"), Add("hero"), Add("foe"), new[] { Add("left"), Add("right") });
        foreach (var (i, fairy) in fairies.Index())
            fairy.Escorts = (commander, i);
        var escorts = new Escorts();
        Dictionary<Renderer, StagePainter.Standing> At(float seconds, Vector2 enemy)
        {
            StagePainter.Standing Stand(Vector2 foot, float size) =>
                new(figure, new Sprite(new Raylib_cs.Texture2D { Id = 1 }, 0f, 0f, size, size, new Vector2(size / 2f, size)), foot, 1f, size);
            var standing = new Dictionary<Renderer, StagePainter.Standing>
            {
                [commander] = Stand(new Vector2(360f, 950f), 220f), [hero] = Stand(new Vector2(560f, 830f), 120f), [foe] = Stand(enemy, 120f),
            };
            foreach (var fairy in fairies)
                standing[fairy] = Stand(default, 80f);
            escorts.Follow(standing, seconds, null);
            if (escorts.IsTimeToLook(seconds))
                escorts.Look(standing, seconds, 1000f, []);
            return standing;
        }

        static bool Covers(in StagePainter.Standing one, in StagePainter.Standing other) => Vector2.Distance(one.Middle, other.Middle) < 0.4f * (one.Size + other.Size);
        var (far, seconds) = (new Vector2(100f, 300f), 0f);
        Dictionary<Renderer, StagePainter.Standing> Wait(Vector2 enemy, float until)
        {
            for (; seconds < until; seconds += 1f / 60f)
                At(seconds, enemy);
            return At(seconds, enemy);
        }

        var (first, later) = (Wait(far, 2f), Wait(far, 12f));
        foreach (var fairy in fairies)
        {
            Assert.True(Vector2.Distance(first[fairy].Middle, later[fairy].Middle) < 20f);
            Assert.True(Vector2.Distance(later[fairy].Middle, later[commander].Middle) < 2f * 220f);
            foreach (var other in new[] { commander, hero, fairies[0], fairies[1] })
                Assert.False(other != fairy && Covers(later[fairy], later[other]));
        }
        var taken = later[fairies[0]].Middle + new Vector2(0f, 60f);
        var after = Wait(taken, 15f);
        Assert.False(Covers(after[fairies[0]], after[foe]));
        Assert.True(Vector2.Distance(after[fairies[0]].Middle, later[fairies[0]].Middle) > 40f);
        Assert.True(Vector2.Distance(after[fairies[1]].Middle, later[fairies[1]].Middle) < 20f);
    }

    [Fact]
    public void ABlowBendsABodyButNoBladeThatIsHeldUp()
    {
        var dent = new Dent(new Vector2(300f, 500f), new Vector2(30f, 0f), 150f, Vector4.One, 1f, 0.1f);
        Vector2 At(float high) => dent.Move(new Vector2(280f, 500f - high));
        Assert.True(At(0f).X > At(100f).X + 15f);
        // From his hand to its point.
        Assert.Equal((At(80f).X + At(260f).X) / 2f, At(170f).X, 1.5f);
    }

    /// <summary>Whoever has room stands where he truly is; in a crowd each takes a step aside, but no more than that.</summary>
    [Fact]
    public void TwoTeamsAreSeenWhereTheyTrulyStand()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        var (elbows, shown) = (new Elbows(), new Dictionary<Renderer, StagePainter.Standing>());
        var places = Enumerable.Range(0, 6).ToDictionary(static _ => (Renderer)new SceneObject("fighter").Add<FigureRenderer>(),
            static i => new Vector2(i == 0 ? 100f : 400f + 5f * i, 600f));
        for (var frame = 0; frame < 300; frame++)
        {
            foreach (var (one, place) in places)
                (((FigureRenderer)one).Base, shown[one]) = ("base.rival", new(figure, default, place, 1f, 100f));
            elbows.Part(shown, frame / 60f, 35f);
        }
        Assert.Equal(0f, Vector2.Distance(places.First().Value, shown[places.First().Key].Place));
        Assert.All(places.Skip(1), one => Assert.InRange(Vector2.Distance(one.Value, shown[one.Key].Place), 1f, 0.51f * shown[one.Key].Tall));
    }

    [Fact]
    public void WhoeverIsStruckReelsOnceAndNotUnderEachBlowOfAHail()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var (striker, struck) = (new SceneObject("striker").Add<FigureRenderer>(), new SceneObject("struck").Add<FigureRenderer>());
        struck.Base = "base.foe";
        var standing = new Dictionary<Renderer, StagePainter.Standing>
        {
            [struck] = new(new Figure(book.Figures["thor"], book), default, new Vector2(360f, 600f), 1f, 80f),
        };
        var reactions = new Reactions(new Impact(new Blows(new Pictures())));
        var begun = 0;
        for (var (frame, before) = (0, default(float?)); frame < 60; frame++)
        {
            struck.Blow = new Blow(striker, IsHostile: false, Element: 0, IsThrown: true, Age: frame % 6 / 60f);
            reactions.Follow(standing, 1f + frame / 60f);
            var phase = reactions.Of(struck)?.Phase;
            begun += before == null && phase != null ? 1 : 0;
            Assert.True(before == null || phase == null || phase > before);
            before = phase;
        }
        Assert.Equal(1, begun);
        Assert.Null(reactions.Of(struck));
    }

    [Theory]
    [InlineData("base.foe", true, Clip.Defy)]
    [InlineData("base.champion", true, Clip.Defy)]
    [InlineData("base.friend", true, Clip.Hit)]
    [InlineData("base.foe", false, Clip.Hit)]
    [InlineData("", false, Clip.Defy)]
    public void WhomThePlayerFightsBeforeAllOthersDefiesHisShotUntilItFellsHim(string side, bool leads, Clip answer)
    {
        var struck = new SceneObject("struck").Add<FigureRenderer>();
        (struck.Base, struck.Leads, struck.Rim) = (side, leads, FigureRenderer.Red);
        var impact = new Impact(new Blows(new Pictures()));
        Assert.True(impact.Begin(struck, null, default, isByFoe: false, element: 0, seconds: 1f));
        var reactions = new Reactions(impact);
        Assert.Equal(answer, reactions.Of(struck)?.Clip);
        struck.Clip = Clip.Death;
        Assert.Null(reactions.Of(struck));
    }

    [Fact]
    public void AFightLiesInTheLightAndTheGroundBesideItInTheShade()
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var fighter = new SceneObject("fighter").Add<FigureRenderer>();
        fighter.Rim = Vector4.One;
        var standing = new Dictionary<Renderer, StagePainter.Standing>
        {
            [fighter] = new(new Figure(book.Figures["thor"], book), default, new Vector2(360f, 600f), 1f, 80f),
        };
        var limelight = new Limelight();
        Assert.Equal(Vector4.One, limelight.At(default));
        for (var frame = 1; frame < 300; frame++)
            limelight.Follow(standing, frame / 60f);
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
