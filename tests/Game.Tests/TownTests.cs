namespace Quillmark.Game.Tests;

/// <summary>A player in his town. All tests of the class share it, and enter it anew.</summary>
public sealed class TownRun : IDisposable
{
    public GameRun Game { get; } = OnTheStreet();

    public MainSenceManager Town => MainSenceManager.Instance!;

    /// <summary>Editions without islands have the street.</summary>
    static GameRun OnTheStreet()
    {
        var game = new GameRun();
        Edition.Skin = Skin.None;
        return game.StartServices().Start().LogIn("Ada");
    }

    /// <summary>Shows the street with the houses of the given rows, and with nobody in it but the player's own figure.</summary>
    public MainSenceManager Enter(string rows = "")
    {
        Game.Script($$"""
            Heard = {}
            Player.guide[30] = true -- who he is
            function HandleBuildingModelClick(id) Heard[#Heard + 1] = "tap " .. id end
            function HandleBuildingCoreUpEnd(level) Heard[#Heard + 1] = "end" .. (level or "") end
            function GetBuildingGarrisonHeroById() return {} end
            function TutorialManager.CheckTutorial(id) Heard[#Heard + 1] = "lesson " .. id end
            local rows = { {{rows}} }
            if #rows > 0 then
              local all = GetTableData("playerInfo")
              all.buildings = {}
              for _, row in ipairs(rows) do all.buildings[row[1]] = { id = row[1], level = row[2] } end
            end
            Managers.Pools:ClearAllPools()
            Game.EnterTown()
            """);
        GameRun.Frames(2);
        Game.UntilScreen("MainPanel");
        Game.Script("Screen.Top():ShowTown(true)");
        return Town;
    }

    public string Heard => (string)Game.Script("local text = table.concat(Heard, ', ') Heard = {} return text")!;

    public void Dispose() => Game.Dispose();
}

public sealed class TownTests(TownRun run) : IClassFixture<TownRun>
{
    static float CameraX => Camera.Main!.Transform.Position.X;

    static string Shown(MainSenceManager town) => string.Join(' ', town.buildings.Values.Where(static b => b.buildingState >= 0)
        .OrderBy(static b => b.buildingId).Select(static b => $"{b.Name}{b.buildingState + 1}"));

    static void Seconds(float seconds) => GameRun.Frames((int)MathF.Round(seconds / Clock.Step));

    [Fact]
    public void TheStreetShowsWhatThePlayerOwns()
    {
        var town = run.Enter("{ 1, 2 }, { 9, 3 }, { 5, 1 }, { 6, 0 }, { 99, 4 }");
        Assert.Equal("Hall2 Wall1 Tavern1 Library2", Shown(town));
        // The wall is farther out than the tavern, and the gate, which can be tapped, has moved with it.
        Assert.Equal((-91f, -91f), (town.wall!.Transform.Position.X, town.buildings[2].Transform.Position.X));
        Assert.Equal(20f, CameraX);

        Assert.False(town.Walk(18.1f));
        Assert.True(town.Walk(18f));
        Assert.False(town.Walk(-33f - 38.1f));
        Assert.True(town.Walk(-33f - 38f));

        // Without a row for the hall, the wall stays where it is.
        run.Game.Script("GetTableData('playerInfo').buildings = {}");
        town.InitBuildings();
        Assert.Equal(-91f, town.wall.Transform.Position.X);
        Assert.Empty(run.Game.Errors);
    }

    [Fact]
    public void OneFingerDragsTheStreetButTwoDoNot()
    {
        var town = run.Enter("{ 1, 1 }, { 13, 1 }");
        Input.ReportPointer(new(360f, 500f), true);
        GameRun.Frames(1);
        Input.ReportPointer(new(360f, 580f), true);
        GameRun.Frames(1);
        Assert.Equal(25f, CameraX);

        Input.ReportFinger(1, new(100f, 300f), TouchPhase.Began);
        Input.ReportPointer(new(360f, 660f), true);
        GameRun.Frames(1);
        Assert.Equal(25f, CameraX);

        Input.ReportFinger(1, new(100f, 300f), TouchPhase.Ended);
        GameRun.Frames(1);
        Assert.Equal(25f, CameraX);

        // The remaining finger drags the street, which glides on when it is lifted.
        Input.ReportPointer(new(360f, 676f), true);
        GameRun.Frames(1);
        Assert.Equal(26f, CameraX);
        Input.ReportPointer(new(360f, 676f), false);
        var held = CameraX;
        Seconds(1f);
        Assert.InRange(CameraX, held + 0.5f, 92f);

        // A finger that was down while another window came to the front doesn't drag the street any more.
        Input.ReportPointer(new(360f, 500f), true);
        GameRun.Frames(1);
        Input.LetGo();
        Seconds(1f);
        held = CameraX;
        Drag(1250f, 900f);
        Assert.Equal(held, CameraX);

        town.SetCurrentState(false);
        Drag(300f, 700f);
        Assert.Equal(held, CameraX);
        town.SetCurrentState(true);
        Drag(1250f, 900f); // begins on the strip at the top
        Assert.Equal(held, CameraX);

        static void Drag(float from, float to)
        {
            foreach (var (y, down) in new[] { (from, true), (to, true), (to, false) })
            {
                Input.ReportPointer(new(360f, y), down);
                GameRun.Frames(1);
            }
            Seconds(0.5f);
        }
    }

    /// <summary>The camera moves to the house that has something new. On the way and afterwards the player can drag the street.</summary>
    [Theory]
    [InlineData("{ 1, 1 }", "hall", 0.2f, -1)]
    [InlineData("{ 1, 1 }", "hall", 1f, -1)]
    [InlineData("{ 1, 2 }, { 6, 1 }", "dice", 0.3f, 1)]
    [InlineData("{ 1, 2 }, { 6, 1 }", "dice", 1f, 1)]
    public void TheStreetCanBeDraggedWhileTheCameraMoves(string rows, string calls, float after, int way)
    {
        run.Enter(rows);
        run.Game.Script($$"""
            local before = Growth.Calls
            Growth.Calls = function(house) return house == Player.buildings[Houses.{{(calls == "dice" ? "Dice" : "Hall")}}] end
            Town.Visit()
            Growth.Calls = before
            """);
        Seconds(after);
        var x = CameraX;
        foreach (var up in new[] { 0, 40, 80, 120, 160 })
        {
            Input.ReportPointer(new(360f, 640f + way * up), true);
            GameRun.Frames(1);
        }
        Input.ReportPointer(new(360f, 640f + way * 160f), false);
        GameRun.Frames(1);
        Assert.True((CameraX - x) * way > 5f, $"from {x} to {CameraX}");
        Assert.Empty(run.Game.Errors);
    }

    /// <summary>Frames for which the finger is down, its way to the right and up, and whether that opens the hall.</summary>
    [Theory]
    [InlineData(2, 0, 0, true)]
    [InlineData(2, 0, 10, true)]
    [InlineData(2, 0, 11, false)]
    [InlineData(13, 0, 0, false)]
    [InlineData(2, 300, 0, false)]
    public void OnlyAShortTapOpensABuilding(int frames, int right, int up, bool opens)
    {
        var town = run.Enter();
        var door = (Vector2)(
            Camera.Main!.WorldToScreen(town.buildings[1].Transform.Position + Vector3.UnitY * 3f) is var p ? new Vector2(p.X, p.Y) : default);
        Input.ReportPointer(door, true);
        GameRun.Frames(frames);
        Input.ReportPointer(door + new Vector2(right, up), true);
        GameRun.Frames(1);
        Input.ReportPointer(door + new Vector2(0f, up), true);
        GameRun.Frames(1);
        Input.ReportPointer(door + new Vector2(0f, up), false);
        GameRun.Frames(2);
        Assert.Equal(opens ? "tap 1" : "", run.Heard);
    }

    /// <summary>The player can drag the street at once, while the list of battles is still sliding away.</summary>
    [Fact]
    public void TheListOfBattlesSlidesAwayAndComesBack()
    {
        run.Enter();
        run.Game.Script("Screen.Top():ShowTown(false)");
        Seconds(0.5f);
        var leaf = GameRun.Child("MainPanel/Leaves/Next");
        var place = UIRoot.Current!.Camera!.WorldToScreen(leaf.Transform.Position);
        var middle = new Vector2(place.X, place.Y);
        Assert.NotNull(Touch.Find(middle));
        run.Game.Click("MainPanel/Ways/Way6");
        GameRun.Frames(3);
        Assert.True(leaf.ActiveInHierarchy);
        Assert.Null(Touch.Find(middle));
        Seconds(0.3f);
        Assert.False(leaf.ActiveInHierarchy);

        run.Game.Click("MainPanel/Ways/Way6");
        GameRun.Frames(1);
        Assert.False(leaf.ActiveInHierarchy);
        run.Game.Click("MainPanel/Ways/Way1");
        Seconds(0.3f);
        Assert.True(leaf.ActiveInHierarchy);
        Assert.Equal((1f, 0f), (leaf.Get<Widget>()!.Alpha, leaf.Transform.Parent!.LocalPosition.Y));
        Assert.NotNull(Touch.Find(middle));
        Assert.Empty(run.Game.Errors);
    }

    /// <summary>When a wide window becomes narrower, the advice has to move with its edge.</summary>
    [Fact]
    public void TheAdviceStaysInsideANarrowerWindow()
    {
        run.Enter();
        run.Game.Script("Screen.Top():ShowTown(false)");
        var call = GameRun.Child("MainPanel/Call/Row");
        call.Active = true;
        foreach (var width in new[] { 3440, 2560, 2100 })
        {
            Screen.Resize(width, 1440);
            Seconds(0.6f);
            Assert.Equal(UIRoot.ScreenSize.X / 2f - 690f, call.Transform.LocalPosition.X, 1f);
        }
        Screen.Resize(720, 1280);
    }

    /// <summary>A list is higher in a wide window: without care, its first row would be out of sight afterwards.</summary>
    [Fact]
    public void AListBeginsWithItsFirstRowInAWindowOfAnotherShape()
    {
        run.Enter();
        run.Game.Script("Screen.Open('GrowPanel', { way = Growth.TownWay })");
        run.Game.UntilScreen("GrowPanel");
        var list = GameRun.Child("GrowPanel/Leaves/All/List/Window").Get<Panel>()!;
        Seconds(0.6f);
        var before = list.ClipRange;
        Screen.Resize(2560, 1080);
        Seconds(0.6f);
        Screen.Resize(720, 1280);
        Seconds(0.6f);
        Assert.Equal(before.Y, list.ClipRange.Y, 1f);
    }

    [Fact]
    public void ATapOnAHousesNameOpensIt()
    {
        run.Enter();
        Seconds(0.1f);
        var place = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child("MainPanel/Street/Town/Hall").Transform.Position);
        Input.ReportPointer(new Vector2(place.X, place.Y), true);
        GameRun.Frames(2);
        Input.ReportPointer(new Vector2(place.X, place.Y), false);
        GameRun.Frames(2);
        Assert.Equal("tap 1", run.Heard);
    }

    [Fact]
    public void TheWaveWakesTheHousesOnItsWayToTheWall()
    {
        var town = run.Enter("{ 1, 1 }");
        run.Game.Script("""
            GetTableData('playerInfo').buildings[1].level = 4
            Town.Manager():UpgradeCore(4, { { id = 7, level = 1 }, { id = 99, level = 1 }, { id = 5, level = 3 } })
            """);
        Assert.Equal(-117f, town.wall!.Transform.Position.X);
        Assert.False(town.canMove);
        Assert.False(GameRun.Child("MainPanel").Active);
        Seconds(2.6f);
        Assert.Equal("Hall1", Shown(town)[..5]);
        Assert.True(town.buildings[5].IsGray && town.buildings[7].IsGray);

        // The camera moves from 20 to -59 in two seconds. A house wakes when the camera is 58 before it.
        Seconds(0.1f);
        Assert.Equal("Hall3", Shown(town)[..5]);
        while (town.buildings[5].IsGray)
            GameRun.Frames(1);
        Assert.InRange(CameraX, -19f, -15f);
        Assert.True(town.buildings[7].IsGray);
        while (town.buildings[7].IsGray)
            GameRun.Frames(1);
        Assert.InRange(CameraX, -44f, -40f);
        Seconds(1f);
        Assert.Equal(-59f, CameraX, 3);
        Assert.True(town.canMove);
        Assert.True(GameRun.Child("MainPanel").Active);
        Assert.Equal("end", run.Heard);
        Seconds(2f);
        Assert.Null(World.Find("CoreLevelUp"));
    }

    [Fact]
    public void AwayFromTheWallAHouseWakesWhenTheCameraReachesIt()
    {
        var town = run.Enter("{ 1, 1 }");
        run.Game.Script("Town.Manager():UpgradeCore(3, { { id = 12, level = 1 } })");
        Seconds(2.2f + 0.45f);
        Assert.InRange(CameraX, 29.9f, 31f);
        while (town.buildings[12].IsGray)
            GameRun.Frames(1);
        Assert.InRange(CameraX, 48f, 51f);
        Seconds(1f);
        Assert.Equal(69f, CameraX, 3);
        Assert.True(town.canMove);
    }

    [Theory]
    [InlineData(10, "lesson 1501")]
    [InlineData(11, "end")]
    public void AHallThatBringsNothingNewChangesAtOnce(int level, string told)
    {
        var town = run.Enter("{ 1, 9 }");
        run.Game.Script($"Town.Manager():UpgradeCore({level}, {{}})");
        Assert.Equal((level, true, told), (town.buildings[1].buildingLevel, town.canMove, run.Heard));
    }

    [Fact]
    public void HeroesKeepClearOfLampsAndThePlayerStaysByTheHall()
    {
        Util.Dice = new Random(5);
        var town = run.Enter("{ 1, 4 }");
        var first = town.herosList.Count;
        for (var i = 0; i < 30; i++)
            town.AddSenceHero(10001 + i % 10, 3 + i % 11);
        town.AddSenceHero(10001, 99);
        town.AddSenceHero(4711, 3);
        Assert.Equal(first + 30, town.herosList.Count);
        var own = town.herosList.Find(static h => h.heroId == -1)!;
        var place = own.Transform.Position;
        Assert.InRange(place.X, -30f, -25f);

        var things = town.Transform.Find("Street")!.Children.Where(static t => t.Name != "garland")
            .Select(static t => t.Position).ToArray();
        var walked = new HashSet<MainSenceNPCControl>();
        for (var second = 0; second < 60; second++)
        {
            Seconds(1f);
            foreach (var hero in town.herosList)
            {
                if (hero.currentState == UnitState.Move)
                    walked.Add(hero);
                Assert.All(things,
                    thing => Assert.True(Space.Length(thing - hero.Transform.Position) > 0.9f, $"{thing} {hero.Transform.Position}"));
                Assert.True(hero.Transform.Position.X > town.wall!.Transform.Position.X);
            }
        }
        Assert.Equal(place, own.Transform.Position);
        Assert.Equal(town.herosList.Count - 1, walked.Count);

        var (before, alike) = (town.herosList.Count, town.herosList.Where(static h => h.heroId == 10001).ToArray());
        town.RemoveSenceHero(10001);
        Assert.Equal((before - 1, false, true),
            (town.herosList.Count, town.herosList.Contains(alike[0]), town.herosList.Contains(alike[1])));

        // The player's own figure lives in the hall, even if scripts make another house the core.
        town.BuildingCoreId = 3;
        town.AddSenceHero(-1, 1);
        Assert.Equal(before, town.herosList.Count);
    }

    [Fact]
    public void WidgetsStayWithTheirBuilding()
    {
        var town = run.Enter();
        var root = World.FindWithTag("GUIRoot")!.Transform;
        var follow = new SceneObject("Follow", root).Add<UIBuildingFollow>();
        var lesson = new SceneObject("Lesson", root).Add<UITutorialBuildingFollow>();
        foreach (var (id, offset) in new[] { (4, new Vector3(0f, 250f, 0f)), (1, new(150f, 260f, 0f)), (2, new(230f, -100f, 0f)) })
        {
            follow.SetTargetGo(id);
            lesson.SetTargetGo(id);
            GameRun.Frames(1);
            Assert.Equal(offset - new Vector3(0f, 180f, 0f), Round(follow.Transform.LocalPosition - lesson.Transform.LocalPosition));
        }
        // A building that doesn't exist yet is followed as soon as it does.
        var place = follow.Transform.LocalPosition;
        follow.SetTargetGo(99);
        GameRun.Frames(1);
        Assert.Equal(place, follow.Transform.LocalPosition);
        town.buildings[99] = town.buildings[4];
        GameRun.Frames(1);
        Assert.NotEqual(place, follow.Transform.LocalPosition);
        follow.SceneObject.Destroy();
        lesson.SceneObject.Destroy();

        static Vector3 Round(Vector3 v) => new(MathF.Round(v.X), MathF.Round(v.Y), MathF.Round(v.Z));
    }

    /// <summary>Shown during the celebration, the prizes would leave the main screen hidden and the player in an empty street.</summary>
    [Fact]
    public void LatePrizesWaitForTheEndOfTheCelebration()
    {
        run.Enter();
        run.Game.Script("Game.HideMainPanel() Network.KeepForTown { { id = 1, num = 5 } }");
        Seconds(1f);
        run.Game.Script("Game.ShowMainPanel(2)");
        run.Game.UntilScreen("PrizePanel");
        Assert.True(GameRun.Child("MainPanel").Active);
        Assert.Empty(run.Game.Errors);
    }

    /// <summary>The prizes of a chest, opened just before, come during the celebration.</summary>
    [Fact]
    public void APrizeDuringTheCelebrationDoesntHideTheMainScreen()
    {
        run.Enter();
        run.Game.Script("Game.HideMainPanel() Screen.Open('PrizePanel', { title = '', items = {} })");
        run.Game.UntilScreen("PrizePanel");
        run.Game.Script("Game.ShowMainPanel(2)");
        Assert.True(GameRun.Child("MainPanel").Active);
        Assert.Empty(run.Game.Errors);
    }

    [Fact]
    public void AnEditionWithIslandsHasNoStreet()
    {
        Edition.Skin = Skin.SkyKorvane;
        try
        {
            Assert.Null(run.Enter("{ 1, 1 }, { 5, 0 }, { 9, 2 }, { 99, 1 }"));
            var town = MainSenceManager_Hollowmere.Instance!;
            Assert.Equal(SceneType.MainScene, LoadingManager.CurrentScene);
            Assert.Equal("1 9",
                string.Join(' ', town.buildings.Values.Where(static b => b.buildingState == 0).Select(static b => b.buildingId).Order()));
            Assert.Empty(town.herosList);

            run.Game.Script("Town.Manager():UpgradeCore(2, { { id = 5, level = 1 } })");
            Assert.Equal((2, -1, true),
                (town.buildings[1].buildingLevel, town.buildings[5].buildingState, town.buildings[5].iconSprite!.IsGray));
            Seconds(0.5f);
            Assert.True(LoadingManager.Instance.IsInputBreak && town.isUpdating);
            // The celebration stays below the screens that cover the town.
            var sky = town.SceneObject.GetInParents<Panel>()!;
            Assert.All(town.buildings.Values.SelectMany(static b => b.SceneObject.GetAllInChildren<ParticleSystem>()),
                effect => Assert.Equal(sky.Index + 1, effect.SortingOrder));
            Seconds(0.6f);
            Assert.Equal("end2", run.Heard);
            Assert.False(LoadingManager.Instance.IsInputBreak);
            Assert.True(town.buildings[5].iconSprite!.IsGray);
            Seconds(1f);
            Assert.False(town.buildings[5].iconSprite!.IsGray);

            // Leaving the town during the celebration must not block the input.
            run.Game.Script("Town.Manager():UpgradeCore(3, {})");
            Edition.Skin = Skin.None;
            run.Enter();
            Assert.Null(MainSenceManager_Hollowmere.Instance);
            Assert.Empty(run.Game.Errors);
        }
        finally
        {
            Edition.Skin = Skin.None;
        }
    }
}
