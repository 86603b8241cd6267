namespace Quillmark.Game.Tests;

/// <summary>The results: what each mode shows, in which order, and where the buttons lead.</summary>
public class HudResultTests
{
    static readonly List<C_Item> items = [new() { id = 1, num = 5 }];
    static BattleGainData Gains => new() { items = [.. items], exp = 60 };

    /// <summary>Expects the sections from top to bottom, the buttons, and whether a tap leads on.</summary>
    [Theory]
    [InlineData("Hard", true, "Stars Rewards Buttons", "0 1 2", false)]
    [InlineData("Hard", false, "Summary Line Hint Buttons", "0 1 2", false)]
    [InlineData("Hero canceled", true, "Hero Line Buttons", "2", false)]
    [InlineData("Hero", true, "Hero Rewards Buttons", "0 1 2", false)]
    [InlineData("Hero", false, "Rewards Buttons", "0 1 2", false)]
    [InlineData("PeakHero", false, "Buttons", "0 1 2", false)]
    [InlineData("Adventure", true, "Remains Line Rewards Buttons", "1 2", false)]
    [InlineData("Adventure", false, "Remains Line Buttons", "1 2", false)]
    [InlineData("ClimbTower", true, "Rewards Line Buttons", "2 3", false)]
    [InlineData("ClimbTower", false, "Hint Line Buttons", "2", false)]
    [InlineData("DamageLadder", true, "Ladder Line", "", true)]
    [InlineData("GuildHunt", true, "Rewards Line Buttons", "2", true)]
    [InlineData("SkyPVE", true, "Rewards Line Buttons", "2 3", true)]
    [InlineData("SkyPVP", false, "Sky Rewards Buttons", "2", false)]
    [InlineData("WorldPVE", true, "World Buttons", "2", false)]
    public void EachModeHasItsOwnResult(string mode, bool win, string sections, string buttons, bool aTapGoesOn)
    {
        var stage = new HudStage(BattleMode.Hard);
        var result = stage.Result;
        switch (mode)
        {
            case "Hard": result.ApplyHardBattleResult(win, 2, Gains); break;
            case "Hero canceled": result.ApplyHeroBattleResult(1, win, 10, 2, Gains); break;
            case "Hero": result.ApplyHeroBattleResult(0, win, 10, 2, Gains); break;
            case "PeakHero": result.ApplyPeakHeroBattleResult(0, win, 100, 0, 5, 0, new BattleGainData()); break;
            case "Adventure": result.ApplyAdventureBattleResult(win, [], Gains); break;
            case "ClimbTower": result.ApplyClimbTowerBattleResult(win, Gains); break;
            case "DamageLadder": result.ApplyDamageLadderBattleResult(1000, true, 3, 1); break;
            case "GuildHunt": result.ApplyGuildHuntBattleResult(5, [.. items]); break;
            case "SkyPVE": result.ApplySkyPVEBattleResult(win, [.. items]); break;
            case "SkyPVP": result.ApplySkyPVPBattleResult(win, 1000, -30, 5, 0, 0, [.. items]); break;
            case "WorldPVE": result.ApplyWorldPVEBattleResult(win, 1, 2, 3, 4, 5, 6); break;
        }
        Assert.Equal(sections, stage.Sections);
        Assert.Equal(buttons, string.Join(' ', Enumerable.Range(0, 4).Where(i => result.btns[i].ActiveInHierarchy)));
        Assert.Equal(mode != "Hero canceled" && win, result.winMark.Active);

        // The layout has the same order as the sections.
        HudStage.Seconds(0.1f);
        var heights = result.table.Transform.Children.Where(static t => t.SceneObject.Active)
            .Select(static t => t.LocalPosition.Y).ToArray();
        Assert.Equal(heights.OrderDescending(), heights);
        // A tap counts only after the result has faded in.
        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        result.OnContinueBtnClick();
        Assert.Equal(0, places.Clicks);
        HudStage.Seconds(1f);
        result.OnContinueBtnClick();
        result.OnContinueBtnClick();
        Assert.Equal(aTapGoesOn ? 1 : 0, places.Clicks);
    }

    /// <summary>The caller's own list is sorted, so that it has the order that the player sees.</summary>
    [Fact]
    public void APrizeWithATagComesFirst()
    {
        var result = new HudStage(BattleMode.Hard).Result;
        List<C_Item> prizes = [new() { id = 1 }, new() { id = 2, specialTag = 1 }];
        result.ApplySkyPVEBattleResult(true, prizes);
        Assert.Equal([2, 1], prizes.Select(static prize => prize.id));
    }

    [Fact]
    public void AWideWindowShowsTheResultBesideItsMarkAndStars()
    {
        var result = new HudStage(BattleMode.Hard).Result;
        var screen = UIRoot.Current!.Transform;
        result.ApplyHardBattleResult(true, 2, Gains);
        HudStage.Seconds(0.1f);
        var tall = Places();
        Screen.Resize(1280, 720);
        World.Frame();
        var mark = Bounds.Of(result.winMark, screen).Max.X;
        foreach (var (min, max) in Places())
        {
            Assert.InRange(min.X, mark, max.X);
            Assert.InRange(max.X, min.X, UIRoot.ScreenSize.X / 2f);
        }
        // Back in a narrow window, everything is where it was before.
        Screen.Resize(720, 1280);
        HudStage.Seconds(0.1f);
        Assert.Equal(tall, Places());

        (Vector2 Min, Vector2 Max)[] Places() => [Bounds.Of(result.rewardRoot, screen), Bounds.Of(result.btnRoot.SceneObject, screen)];
    }

    [Fact]
    public void AWonStageShowsItsStarsOpensChestsAndGoesOn()
    {
        var stage = new HudStage(prepare: static s =>
        {
            s.Scripts["GetStageStarDatasBy3Id"] = object?[] (int? difficulty, int? big, int? small) => [9.0, 1.0, false, false, false,
                10.0, 20.0, 30.0];
            s.Scripts["SoundManager.PlayerMusic"] = (string name) => s.Told.Add(name);
            s.Scripts["InBattleStageGetReward"] = (int difficulty, int big, int chest) => s.Told.Add($"chest {chest}");
        }).Listen("SoundManager.PlayBattleWin");
        World.Frame();
        var (hud, result) = (stage.Hud, stage.Result);
        hud.EndGameForNormalBattle(true, 2, Gains, null);
        Assert.Equal("Stars Chests Line Rewards Tips", stage.Sections);
        Assert.Equal(("9/30", "box_small_close"), (result.chestSliderLabel.Text, result.chests[0].SpriteName));
        result.OnContinueBtnClick();
        HudStage.Seconds(3.4f);
        Assert.Equal(["Star", "Star", "StarGray"], result.stars.Select(static star => star.SpriteName));
        Assert.Equal(("10/30", "box_small_open", true), (result.chestSliderLabel.Text, result.chests[0].SpriteName,
            result.chestParticles[0].Active));
        // Nothing asks for a tap that would do nothing yet.
        var glow = result.chestParticles[0].Get<Widget>()!;
        Assert.Equal(0f, glow.Alpha);
        result.OnChest1Click();
        result.OnChest1Click();
        result.OnChest2Click();
        Assert.Equal(["SoundManager.PlayBattleWin", "Winstar", "Winstar", "chest 1"], stage.Told);

        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        HudStage.Seconds(0.5f);
        Assert.Equal(("<688>", 1f), (result.fastGoOnLabel.Text, glow.Alpha));
        HudStage.Seconds(2.6f);
        Assert.Equal(0, places.Clicks);
        HudStage.Seconds(0.6f);
        Assert.Equal(1, places.Clicks);
        HudStage.Seconds(32f);
        Assert.Equal(1, places.Clicks);
    }

    [Fact]
    public void AChestThatStillWaitsDoesNotPushThePrizesDown()
    {
        Assert.Equal(HeightOfPrizes(isClaimed: true), HeightOfPrizes(isClaimed: false));

        static float HeightOfPrizes(bool isClaimed)
        {
            var stage = new HudStage(prepare: s => s.Scripts["GetStageStarDatasBy3Id"] = object?[] (int? difficulty, int? big, int? small) =>
                [11.0, 1.0, isClaimed, false, false, 10.0, 20.0, 30.0]);
            World.Frame();
            stage.Hud.EndGameForNormalBattle(true, 2, Gains, null);
            HudStage.Seconds(4f);
            Assert.Equal(!isClaimed, stage.Result.chestParticles[0].Active);
            return stage.Result.rewardRoot.Transform.LocalPosition.Y;
        }
    }

    [Fact]
    public void TheCountdownWaitsBehindAnOpenWindow()
    {
        var isCovered = false;
        var stage = new HudStage(prepare: s => s.Scripts["Game.IsBattleCovered"] = bool () => isCovered);
        World.Frame();
        stage.Hud.EndGameForNormalBattle(true, 1, Gains, null);
        HudStage.Seconds(4.5f);
        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        isCovered = true;
        HudStage.Seconds(40f);
        Assert.Equal((0, false), (places.Clicks, stage.Result.fastGoOnToggle.SceneObject.Active));
        isCovered = false;
        HudStage.Seconds(3.1f);
        Assert.Equal(1, places.Clicks);
    }

    /// <summary>The countdown to the next stage ends while the screen fades out.</summary>
    [Fact]
    public void GoingHomeStopsTheCountdownToTheNextStage()
    {
        var stage = new HudStage();
        new SceneObject("Loading").Add<LoadingManager>().ta = new SceneObject("Cover").Add<AlphaTween>();
        World.Frame();
        stage.Hud.EndGameForNormalBattle(true, 1, Gains, null);
        HudStage.Seconds(4f);
        stage.Result.restTimeFastGoOn = 0.02f;
        stage.Hud.BackToMainScene(2);
        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        HudStage.Seconds(0.08f);
        Assert.Equal(0, places.Clicks);
    }

    /// <summary>The tick is set at first. Without it the result stays longer; the next result keeps the setting.</summary>
    [Fact]
    public void TheResultStaysLongerWhenItsToggleIsOff()
    {
        var stage = new HudStage();
        World.Frame();
        stage.Hud.EndGameForNormalBattle(true, 1, Gains, null);
        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        HudStage.Seconds(4f);
        Assert.True(stage.Result.fastGoOnToggle.Value);
        stage.Result.fastGoOnToggle.Value = false;
        HudStage.Seconds(28f);
        Assert.Equal(("<689>", 0), (stage.Result.fastGoOnLabel.Text, places.Clicks));
        HudStage.Seconds(3f);
        Assert.Equal(1, places.Clicks);
        Assert.False(new BattleResultUIManager().fastGoOn);
    }

    /// <summary>
    /// Taps and keys meant for the battle delay and open nothing. A touch on the list stops the countdown of this result only.
    /// </summary>
    [Fact]
    public void TouchingTheListStopsTheCountdownOnlyThisTime()
    {
        var stage = new HudStage();
        World.Frame();
        stage.Hud.EndGameForNormalBattle(true, 1, Gains, null);
        var places = new SilentHudThatTells();
        BattleUIManager.Instance = places;
        for (var tap = 0; tap < 32; tap++)
            Tap();
        for (var card = 0; card < 10; card++)
        {
            Input.ReportKey(Key.Digit4, true);
            HudStage.Seconds(0.06f);
            Input.ReportKey(Key.Digit4, false);
            HudStage.Seconds(0.04f);
        }
        Assert.Equal((false, true), (stage.Result.tweening, stage.Result.cover.Active));
        HudStage.Seconds(0.9f);
        Assert.Equal((false, true), (stage.Result.cover.Active, stage.Result.fastGoOnToggle.Value));
        Assert.All(stage.Result.ways, static way => Assert.True(way.IsAvailable));
        Tap();
        HudStage.Seconds(6f);
        Assert.Equal(("<689>", false, 0), (stage.Result.fastGoOnLabel.Text, stage.Result.fastGoOnToggle.Value, places.Clicks));

        stage.Hud.EndGameForNormalBattle(true, 1, Gains, null);
        HudStage.Seconds(7.2f);
        Assert.Equal(1, places.Clicks);

        static void Tap()
        {
            Input.ReportPointer(new Vector2(Screen.Width, Screen.Height) * 0.6f, true);
            HudStage.Seconds(0.06f);
            Input.ReportPointer(new Vector2(Screen.Width, Screen.Height) * 0.6f, false);
            HudStage.Seconds(0.04f);
        }
    }

    [Fact]
    public void LeavingTheBattleShowsNoResult()
    {
        var stage = new HudStage(BattleMode.Normal).Begin();
        new SceneObject("Loading").Add<LoadingManager>().ta = new SceneObject("Cover").Add<AlphaTween>();
        stage.Hud.OnReturnBtnClick();
        Assert.True(stage.Battle.ended);
        stage.Hud.EndGameForNormalBattle(false, 0, null, null);
        Assert.False(stage.Result.SceneObject.Active);
        Assert.True(LoadingManager.Instance.IsInputBreak);
    }

    /// <summary>Other editions spread the sections on tall screens, and have pictures as titles.</summary>
    [Fact]
    public void OtherEditionsHaveTheirOwnLayout()
    {
        var stage = new HudStage(BattleMode.Hard);
        Edition.Skin = Skin.None;
        var result = stage.Result;
        result.ApplyHardBattleResult(false, 0, Gains);
        HudStage.Seconds(0.1f);
        Assert.Equal("Summary Hint Buttons", stage.Sections);
        var padding = 5f + 45f * ((float)Screen.Height / Screen.Width - 1.333f);
        Assert.Equal((288f, padding), (result.table.Transform.LocalPosition.Y, result.table.Padding.Y));
        var row = result.summaryGrid.Transform.Children.Single().Get<BattleResultItemUI>()!;
        Assert.Equal(("Info9", "TimeOut", 235), (row.Title.SpriteName, row.Icon.SpriteName, result.summaryRoot.Get<Widget>()!.Height));
        Assert.True(row.descLabel.HasOutline);
        result.SetDamageLadderRoot(5, false, 7, 0);
        Assert.Equal("<676>", result.damageLadderLabel1.Text);
    }

    [Fact]
    public void PrizeSlotsAreReused()
    {
        var result = new HudStage().Result;
        result.SceneObject.Active = true;
        result.SetRewardRootType(2, [.. Enumerable.Range(1, 8).Select(static i => new C_Item { id = i })], "up", true, 5);
        var first = result.props[0];
        result.SetRewardRootType(1, [new() { id = 9 }], null, false, 0);
        Assert.Equal((8, 1, first, 178), (result.props.Count, result.props.Count(static p => p.SceneObject.Active), result.props[0],
            result.rewardRoot.Get<Widget>()!.Height));
        Assert.False(result.expSubRoot.Active || result.rewardUpLabel.SceneObject.Active);
    }

    sealed class SilentHudThatTells : SilentHud
    {
        public int Clicks;

        public override void ResultPanelClicked() => Clicks++;
    }
}
