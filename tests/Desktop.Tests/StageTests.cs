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

    [Fact]
    public void FightersOnOnePlacePartIntoTwoFrontsAndComeToRest()
    {
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        var (home, height) = (new Vector2(300f, 500f), 80f);
        var fighters = Enumerable.Range(0, 6).Select(static i => new SceneObject($"fighter {i}").Add<FigureRenderer>()).ToArray();
        foreach (var (i, fighter) in fighters.Index())
            fighter.Base = i % 2 == 0 ? "base.friend" : "base.rival";
        var crowds = new Crowds();
        Vector2[] At(float seconds)
        {
            var standing = fighters.ToDictionary(static f => (Renderer)f,
                _ => new StagePainter.Standing(figure, default, home, 1f, height));
            crowds.Spread(standing, seconds, 1f, (default, new Vector2(720f, 1280f)));
            return [.. fighters.Select(f => standing[f].Place)];
        }

        for (var frame = 1; frame < 180; frame++)
            At(frame / 60f);
        var (places, later) = (At(3f), At(3f + 1f / 60f));
        for (var i = 0; i < places.Length; i++)
        {
            Assert.InRange((places[i] - home).Length(), 1f, height * 2f);
            Assert.True((places[i] - later[i]).Length() < 0.5f);
            for (var j = 0; j < i; j++)
                Assert.True((places[i] - places[j]).Length() > height * 0.6f);
        }
        Assert.True(places.Where(static (_, i) => i % 2 == 0).Min(static p => p.Y) > places.Where(static (_, i) => i % 2 == 1).Max(static p => p.Y));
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
    public void ThoseWhoLeadTwoTeamsFightInFrontOfTheOthersAndTheirBlowsLand()
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        FigureRenderer Fighter(string side, bool leads)
        {
            var fighter = new SceneObject(side).Add<FigureRenderer>();
            (fighter.Base, fighter.Leads) = (side, leads);
            return fighter;
        }
        var (hero, rival, other) = (Fighter("base.friend", true), Fighter("base.champion", true), Fighter("base.rival", false));
        var crowds = new Crowds();
        var standing = new Dictionary<Renderer, StagePainter.Standing>();
        for (var frame = 1; frame < 300; frame++)
        {
            standing = new()
            {
                [hero] = new(figure, default, new Vector2(420f, 660f), 1f, 100f), [rival] = new(figure, default, new Vector2(300f, 700f), 1f, 100f),
                [other] = new(figure, default, new Vector2(360f, 600f), 1f, 80f),
            };
            crowds.Spread(standing, frame / 60f, 1f, (default, new Vector2(720f, 1280f)), formation: new Formation(Lead: 0.8f));
        }
        Assert.InRange(standing[hero].Place.X, 150f, 300f);
        Assert.InRange(standing[rival].Place.X, 420f, 570f);
        Assert.True(standing[rival].Place.Y < standing[hero].Place.Y - 20f);
        Assert.True(standing[other].Place.Y < standing[rival].Place.Y - 150f);

        const float height = 300f, reach = 200f;
        var duel = new Duel(new Pictures(), new Throws(new Pictures()), new Blows(new Pictures()));
        (hero.Side, rival.Side, rival.Clip) = (1f, -1f, Clip.Attack);
        var struck = standing;
        for (var frame = 300; frame < 324; frame++)
        {
            struck = standing.ToDictionary(static one => one.Key, static one => one.Value with { Height = height, Reach = reach, Rear = height / 3f });
            rival.Phase = (frame - 300) / 60f / Clip.Attack.Seconds();
            duel.Follow([hero, rival, other], frame / 60f);
            duel.Meet(struck);
        }
        Assert.Contains(duel.Hold(rival, figure, Clip.Idle, 0f).Clip, (Clip[])[Clip.Reach, Clip.Rise, Clip.Spin, Clip.Cleave]);
        Assert.Equal(Clip.Brace, duel.Hold(hero, figure, Clip.Idle, 0f).Clip);
        Assert.True(struck[hero].Lean < 0f);
        Assert.InRange(struck[rival].Place.X - struck[hero].Place.X, reach - 0.1f * height, reach + 0.3f * height);
        Assert.Equal(standing[other].Place, struck[other].Place);
    }

    [Fact]
    public void OneSeesOnlyBlowsThatFallAndMoreOfThePlayers()
    {
        FigureRenderer Leader(string side)
        {
            var leader = new SceneObject(side).Add<FigureRenderer>();
            (leader.Base, leader.Leads) = (side, true);
            return leader;
        }
        var (hero, rival) = (Leader("base.friend"), Leader("base.champion"));
        var duel = new Duel(new Pictures(), new Throws(new Pictures()), new Blows(new Pictures()));
        int Seen(FigureRenderer struck, int from, bool areFighting)
        {
            var seen = 0;
            for (var frame = from; frame < from + 1800; frame++)
            {
                // Both strike again and again, one a little later than the other.
                foreach (var (one, pause) in ((FigureRenderer, float)[])[(hero, 1.3f), (rival, 1.1f)])
                {
                    var phase = frame / 60f % pause / Clip.Attack.Seconds();
                    (one.Clip, one.Phase) = areFighting && phase < 1f ? (Clip.Attack, phase) : (Clip.Idle, 0f);
                }
                duel.Follow([hero, rival], frame / 60f);
                seen += duel.Struck == struck ? 1 : 0;
            }
            return seen;
        }
        Assert.Equal(0, Seen(hero, 300, areFighting: false) + Seen(rival, 2100, areFighting: false));
        Assert.InRange(Seen(hero, 3900, areFighting: true), 100, Seen(rival, 5700, areFighting: true) - 300);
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

    /// <summary>To either side, a little up and steeply down.</summary>
    [Theory]
    [InlineData(200f, 40f)]
    [InlineData(120f, 150f)]
    [InlineData(-210f, -30f)]
    [InlineData(-90f, 160f)]
    public void TheWayOfABladeBeginsOverWhoeverSwingsItAndEndsWhereItStrikes(float x, float y)
    {
        var (size, turn) = Blows.ArcTo(new Vector2(x, y), MathF.Sign(x));
        Vector2 At(float back) => new Vector2(MathF.Cos(turn - back), MathF.Sin(turn - back)) * size;
        Assert.Equal(0f, Vector2.Distance(new Vector2(x, y), At(0f)), 1f);
        Assert.True(At(BlowArt.Swung).Y < MathF.Min(0f, y) - 30f);
    }

    /// <summary>Whatever they strike with, however near the camera is, and when only one is left.</summary>
    [Theory]
    [InlineData(1f, false, false)]
    [InlineData(1f, true, false)]
    [InlineData(1f, false, true)]
    [InlineData(1.7f, false, false)]
    [InlineData(1.7f, true, true)]
    public void WhoeverLeadsATeamIsWholeBetweenTheStripsInEachPictureOfAFight(float near, bool isGiant, bool isWon)
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        FigureRenderer Leader(string side)
        {
            var leader = new SceneObject(side).Add<FigureRenderer>();
            (leader.Base, leader.Leads, leader.Side) = (side, true, side == "base.friend" ? 1f : -1f);
            return leader;
        }
        var (hero, rival) = (Leader("base.friend"), Leader("base.champion"));
        rival.Stature = isGiant ? 2f : 1f;
        var (crowds, duel) = (new Crowds(), new Duel(new Pictures(), new Throws(new Pictures()), new Blows(new Pictures())));
        for (var frame = 1; frame < 1200; frame++)
        {
            var seconds = frame / 60f;
            // The last one falls after ten seconds.
            FigureRenderer[] leaders = isWon && seconds > 10f ? [hero] : [hero, rival];
            var standing = new Dictionary<Renderer, StagePainter.Standing>();
            foreach (var (one, pause) in ((FigureRenderer, float)[])[(hero, 1.9f), (rival, 2.3f)])
            {
                var phase = seconds % pause / Clip.Attack.Seconds();
                (one.Clip, one.Phase) = phase < 1f ? (Clip.Attack, phase) : (Clip.Idle, 0f);
                // Who swings a hammer is far broader than he stands, and his feet may be at one end of it.
                var broad = one.Clip == Clip.Attack ? 700f : 260f;
                if (leaders.Contains(one))
                    standing[one] = new(figure, new Sprite(default, 0f, 0f, broad, 360f, new Vector2(one == rival ? 0.75f * broad : 0.3f * broad, 350f)),
                        new Vector2(360f, 700f), near * one.Stature, 300f * near * one.Stature) { Reach = 200f * near, Rear = 120f * near };
            }
            duel.Follow([.. leaders], seconds);
            var size = new Vector2(720f, 1280f) * near;
            crowds.Spread(standing, seconds, near, ((new Vector2(720f, 1280f) - size) / 2f, size), formation: new Formation(Lead: 0.78f), isWon: duel.IsWon);
            duel.Meet(standing);
            foreach (var it in standing.Values)
            {
                var corner = it.Place - it.Sprite.Anchor * it.Scale;
                var (least, most) = (Frame.OfFight.Least - Vector2.One, Frame.OfFight.Most + Vector2.One);
                Assert.InRange(corner.X, least.X, most.X - it.Sprite.Width * it.Scale);
                Assert.InRange(corner.Y, least.Y, most.Y - it.Sprite.Height * it.Scale);
            }
        }
    }

    /// <summary>With a giant, and where the ground is narrow.</summary>
    [Theory]
    [InlineData(BattleMode.Hard, true)]
    [InlineData(BattleMode.Hero, false)]
    [InlineData(BattleMode.Adventure, false)]
    [InlineData(BattleMode.PeakHard, true)]
    [InlineData(BattleMode.PeakHero, false)]
    [InlineData(BattleMode.WorldPVP, false)]
    [InlineData(BattleMode.GodTower, true)]
    [InlineData(BattleMode.AdventurePVP, false)]
    public void WhoeverFightsInATeamIsWholeInThePicture(BattleMode mode, bool hasGiant)
    {
        const float high = 190f, broad = 130f, nearest = 2f;
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        var fighters = Enumerable.Range(0, hasGiant ? 10 : 18).Select(i =>
        {
            var fighter = new SceneObject("fighter").Add<FigureRenderer>();
            fighter.Base = i < 9 ? "base.friend" : hasGiant ? "base.foe" : i == 9 ? "base.champion" : "base.rival";
            (fighter.Figure, fighter.Leads, fighter.Post, fighter.Clip) = ($"{i}", i is 0 or 9, i % 9, i % 3 == 0 ? Clip.Attack : Clip.Idle);
            return fighter;
        }).ToArray();
        var (crowds, standing) = (new Crowds(), new Dictionary<Renderer, StagePainter.Standing>());
        for (var frame = 1; frame < 200; frame++)
        {
            standing.Clear();
            // The rules have them far up the field.
            foreach (var fighter in fighters)
                standing[fighter] = new(figure, new Sprite(default, 0f, 0f, broad, high, new Vector2(broad / 2f, high)), new Vector2(360f, 40f),
                    fighter.Nearness / nearest, 80f);
            crowds.Spread(standing, frame / 60f, 1f, (default, new Vector2(720f, 1280f)), formation: ModeRules.Of(mode).Formation,
                isDeep: static place => MathF.Abs(place.X - 360f) > 250f);
        }
        foreach (var it in standing.Values)
        {
            Assert.InRange(it.Place.X, it.Scale * broad / 2f, 720f - it.Scale * broad / 2f);
            Assert.InRange(it.Place.Y, 0.07f * 1280f + it.Scale * high, 0.9f * 1280f);
        }
        // One stands behind the other, but nobody on another's feet; and for whom there is no place, he isn't seen.
        var places = fighters.Where(one => !one.Leads && crowds.IsSeen(one)).Select(one => standing[one].Place).ToArray();
        for (var i = 0; i < places.Length; i++)
            Assert.All(places[..i], other => Assert.True(Vector2.Distance(other, places[i]) > nearest * broad / 6f));
        // Behind the leaders each has somebody of the other team before him, the player's at the left; at a giant all of them aim.
        Assert.Equal(hasGiant ? 3 : 4, places.Length);
        foreach (var one in fighters.Where(one => !one.Leads && crowds.IsSeen(one)))
            if (hasGiant)
                Assert.Null(crowds.FoeOf(one));
            else
                Assert.True(crowds.FoeOf(one) is { } foe && crowds.FoeOf(foe) == one && foe.Base != one.Base
                    && standing[one].Place.X < standing[foe].Place.X == (one.Base == "base.friend"));
    }

    [Theory]
    [InlineData(150f, 3)]
    [InlineData(360f, 3)]
    [InlineData(600f, 3)]
    [InlineData(360f, 7)]
    public void HeroesFightALeaderFromBothSidesAndLeaveTheGunsWayAndEachOthersFacesFree(float lair, int many)
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var (hero, commander) = (new Figure(book.Figures["thor"], book), new Figure(book.Figures["commander"], book));
        FigureRenderer Fighter(string side, bool leads = false)
        {
            var fighter = new SceneObject(side).Add<FigureRenderer>();
            (fighter.Base, fighter.Leads, fighter.Rim) = (side, leads, side == "base.foe" ? FigureRenderer.Red : FigureRenderer.Blue);
            return fighter;
        }
        var (gunner, boss, heroes) = (Fighter(""), Fighter("base.foe", leads: true), Enumerable.Range(0, many).Select(_ => Fighter("base.friend")).ToArray());
        StagePainter.Standing At(Figure figure, float x, float y, float size) =>
            new(figure, new Sprite(default, 0f, 0f, size, size, new Vector2(size / 2f, size)), new Vector2(x, y), 1f, size);
        var (crowds, standing) = (new Crowds(), new Dictionary<Renderer, StagePainter.Standing>());
        for (var frame = 1; frame < 300; frame++)
        {
            standing = new() { [gunner] = At(commander, 360f, 1000f, 150f), [boss] = At(hero, lair, 500f, 280f) };
            foreach (var (i, one) in heroes.Index())
                standing[one] = At(hero, lair + 5f * i, 560f + 60f * i, 100f);
            crowds.Spread(standing, frame / 60f, 1f, (default, new Vector2(720f, 1280f)), wallTop: 900f, isDeep: static place => MathF.Abs(place.X - 360f) > 200f);
        }
        var seen = heroes.Where(one => !crowds.IsHidden(one)).ToArray();
        Assert.InRange(seen.Length, 3, many);
        foreach (var one in seen)
        {
            var place = standing[one].Place;
            var way = Vector2.Lerp(standing[boss].Place, new Vector2(360f, 850f), Math.Clamp((place.Y - 500f) / 350f, 0f, 1f));
            // Where many stand at one side, the gunner has stepped to the other.
            Assert.True(many > 3 || MathF.Abs(place.X - way.X) > 60f, $"{place} is before {way}");
            Assert.True(place.Y - 100f > standing[boss].Place.Y || MathF.Abs(place.X - standing[boss].Place.X) > 130f, $"{place} is before the leader");
            Assert.InRange(place.X, 160f, 560f);
            Assert.All(seen, other => Assert.True(MathF.Abs(place.X - standing[other].Place.X) > 60f || place.Y <= standing[other].Place.Y || place.Y - standing[other].Place.Y > 100f,
                $"{place} hides the face at {standing[other].Place}"));
            Assert.All(seen, other => Assert.True(other == one || Vector2.Distance(place, standing[other].Place) > 80f, $"Two are at {place}"));
        }
    }

    /// <summary>While a wall suffers one sees from whom, beside those who hold it, whoever else fights further up.</summary>
    [Fact]
    public void WhoStrikesAtAWallIsSeenThere()
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var (figure, commander) = (new Figure(book.Figures["thor"], book), new Figure(book.Figures["commander"], book));
        var (crowds, standing) = (new Crowds(), new Dictionary<Renderer, StagePainter.Standing>());
        FigureRenderer[] all = [.. new[] { "", "base.foe", "base.friend", "base.foe", "base.foe", "base.foe" }.Select(static side => new SceneObject(side).Add<FigureRenderer>())];
        foreach (var (i, one) in all.Index())
            (one.Base, one.Leads, one.Rim) = (one.SceneObject.Name, i == 1, one.SceneObject.Name == "base.foe" ? FigureRenderer.Red : FigureRenderer.Blue);
        for (var frame = 1; frame < 300; frame++)
        {
            standing = new() { [all[0]] = At(commander, 1000f, 250f), [all[1]] = At(figure, 500f, 250f), [all[2]] = At(figure, 860f, 100f) };
            foreach (var one in all[3..])
                standing[one] = At(figure, 895f, 70f);
            crowds.Spread(standing, frame / 60f, 1f, (default, new Vector2(720f, 1280f)), wallTop: 900f);
        }
        var holder = standing[all[0]].Place;
        foreach (var one in all[3..])
        {
            Assert.InRange(standing[one].Place.Y, 750f, 900f);
            // Nor by what that one holds.
            Assert.True(MathF.Abs(standing[one].Place.X - holder.X) > 125f, $"{standing[one].Place} is hidden by who stands at {holder}");
        }

        static StagePainter.Standing At(Figure figure, float y, float size) =>
            new(figure, new Sprite(default, 0f, 0f, size, size, new Vector2(size / 2f, size)), new Vector2(360f, y), 1f, size);
    }

    [Fact]
    public void EnemiesRunAroundAHeroWhoFightsTheirLeaderAndPastTheLeader()
    {
        Screen.Resize(720, 1280);
        var book = FigureBook.Load(Device.AssetsPath + "/Figures");
        var figure = new Figure(book.Figures["thor"], book);
        var (crowds, standing) = (new Crowds(), new Dictionary<Renderer, StagePainter.Standing>());
        var (boss, hero, pack) = (Fighter("base.foe", leads: true), Fighter("base.friend"), Enumerable.Range(0, 4).Select(_ => Fighter("base.foe")).ToArray());
        var post = new Vector2(360f, 560f);
        for (var frame = 1; frame < 400; frame++)
        {
            standing = new() { [boss] = At(new(360f, 500f), 250f), [hero] = At(new(360f, 560f), 100f) };
            // From the gate to where one sees him.
            foreach (var (i, one) in pack.Index())
                standing[one] = At(post with { X = post.X + 8f * i, Y = MathF.Min(post.Y, 100f + 3f * frame) }, 70f);
            crowds.Spread(standing, frame / 60f, 1f, (default, new Vector2(720f, 1280f)), wallTop: 900f);
            post = standing[hero].Place;
        }
        foreach (var one in pack)
        {
            var place = standing[one].Place;
            Assert.True(MathF.Abs(place.X - post.X) > 45f || place.Y > post.Y || post.Y - place.Y > 55f, $"{place} is behind the hero at {post}");
            Assert.All(pack, other => Assert.True(other == one || Vector2.Distance(place, standing[other].Place) > 40f, $"Two are at {place}"));
        }

        static FigureRenderer Fighter(string side, bool leads = false)
        {
            var fighter = new SceneObject(side).Add<FigureRenderer>();
            (fighter.Base, fighter.Leads) = (side, leads);
            return fighter;
        }
        StagePainter.Standing At(Vector2 place, float size) => new(figure, new Sprite(default, 0f, 0f, size, size, new Vector2(size / 2f, size)), place, 1f, size);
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
