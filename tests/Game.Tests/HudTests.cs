namespace Quillmark.Game.Tests;

/// <summary>The HUD during a battle.</summary>
public class HudTests
{
    [Fact]
    public void TheTemplateGivesTheHudEverythingItNeeds()
    {
        var stage = new HudStage();
        var missing = new List<string>();
        // Only other editions have these.
        string[] optional = ["heroTileSprite1", "heroTileSprite2"];
        foreach (var component in stage.Hud.SceneObject.GetAllInChildren<Component>(includeInactive: true))
            if (component.GetType().Assembly == typeof(Main).Assembly && component is not (TMPController or AdjustFonts))
                foreach (var field in component.GetType().GetFields())
                    if (!field.IsStatic && !field.IsDefined(typeof(RunTimeAttribute), false) && !optional.Contains(field.Name)
                        && (field.GetValue(component) is null or Array { Length: 0 } || field.GetValue(component) is Array parts
                            && parts.Cast<object?>().Contains(null)))
                        missing.Add($"{component.Name}: {component.GetType().Name}.{field.Name}");
        Assert.Empty(missing);
    }

    [Fact]
    public void TheFirstHudIsUsedUntilAnyHudIsDestroyed()
    {
        var stage = new HudStage();
        Assert.Same(stage.Hud, BattleUIManager.Instance);
        var second = stage.Hud.SceneObject.Copy(stage.Hud.Transform.Parent);
        Assert.Same(stage.Hud, BattleUIManager.Instance);
        second.DestroyNow();
        Assert.Null(BattleUIManager.Instance);
    }

    [Fact]
    public void ABattleBeginsASecondBeforeItsCountDownIsOver()
    {
        var stage = new HudStage();
        stage.Until(() => stage.Hud.countDown.SceneObject.Active);
        HudStage.Seconds(2.4f);
        Assert.False(stage.Battle.started);
        HudStage.Seconds(0.2f);
        Assert.True(stage.Battle.started && stage.Hud.countDown.SceneObject.Active);
        HudStage.Seconds(1.1f);
        Assert.False(stage.Hud.countDown.SceneObject.Active);
    }

    [Theory]
    [InlineData(BattleMode.Normal, "Drawer", "Return Pause Boss Progress Stage")]
    [InlineData(BattleMode.ClimbTower, "Drawer", "Return Pause TowerClock")]
    [InlineData(BattleMode.DamageLadder, "Drawer", "Pause RecordClock")]
    [InlineData(BattleMode.Hard, "Team", "Pause HeroClock")]
    public void EachModeShowsWhatItNeeds(BattleMode mode, string below, string above)
    {
        var stage = new HudStage(mode).Begin();
        HudStage.Seconds(0.5f);
        Assert.Equal(below, new[] { "Drawer", "Team" }.Single(name => stage.Hud.Transform.Find(name)!.SceneObject.Active));
        Assert.Equal(above.Split(' ').Order(), stage.Hud.topRoot.Transform.Children.Where(static t => t.SceneObject.Active
            && t.Name != "Mode")
            .Select(static t => t.Name).Order());
        Assert.Equal(mode == BattleMode.DamageLadder, stage.Hud.addHpBarAction == null);
    }

    [Fact]
    public void HealthAndManaShowWhatIsThereAndWhatWasLost()
    {
        var stage = new HudStage().Begin();
        var (hud, wall, commander) = (stage.Hud, stage.Battle.wall!, stage.Battle.protagonist!);
        stage.Battle.ended = true;
        (commander.manaRecoverSpd, commander.mana, commander.maxMana) = (0, 100, 200);
        HudStage.Seconds(2f);
        (Func<float> mana, Func<float> spent) = (() => hud.playerManaBar.Value, () => hud.playerManaReduceBar.Value);
        Assert.Equal((0.5f, 0.5f), (mana(), spent()));
        hud.PreUseMana = 30;
        World.Frame();
        Assert.Equal((0.35f, 0.5f), (mana(), spent()));

        var most = wall.MaxHP;
        wall.HP = most / 2;
        HudStage.Seconds(0.1f);
        Assert.Equal((0.5f, 1f), (hud.playerHPBar.Value, hud.playerHPReduceBar.Value));
        Assert.Equal($"{most / 2:0}/{most:0}", hud.playerHPLabel.Text);
        HudStage.Seconds(0.5f);
        Assert.InRange(hud.playerHPReduceBar.Value, 0.82f, 0.9f);
        HudStage.Seconds(2f);
        Assert.Equal(0.5f, hud.playerHPReduceBar.Value);
    }

    [Theory]
    [InlineData(0.5f, 0f)]
    [InlineData(0.3f, 0.2f)]
    [InlineData(0.25f, 0.2f)]
    [InlineData(0.1f, 0.667f)]
    public void TheScreensEdgeReddensAsTheWallWeakens(float left, float alpha)
    {
        var hud = new HudStage().Hud;
        World.Frame();
        hud.CancelDanger();
        hud.playerShieldBar.Value = left;
        hud.SetDanger();
        HudStage.Seconds(1.2f);
        Assert.Equal(alpha, hud.dangerMask.Alpha, 0.01f);
        hud.CancelDanger();
        Assert.Equal(0f, hud.dangerMask.Alpha);
    }

    [Fact]
    public void ABossCalledAsTheWallFallsStartsNoMusic()
    {
        var stage = new HudStage().Listen("SoundManager.PlayBossBattle");
        stage.Begin();
        stage.Battle.StartSummonBoss();
        stage.Battle.NormalBattleDefeated();
        stage.Until(() => !stage.Hud.bossWarningAnim.SceneObject.Active);
        Assert.Empty(stage.Told);
    }

    [Fact]
    public void TheBossCanBeCalledWhenTheProgressIsComplete()
    {
        var stage = new HudStage().Listen("SoundManager.PlayBossBattle");
        var (hud, battle) = (stage.Hud, stage.Battle);
        stage.Until(() => battle.progressNeed > 0);
        stage.Until(() => hud.countDown.SceneObject.Active);
        battle.progress = battle.progressNeed;
        hud.RefreshUI();
        Assert.True(hud.bossBtn.IsGray);
        battle.progress = battle.progressNeed * 0.999;
        stage.Begin();
        World.Frame();
        Assert.Equal(("percent 99", true), (hud.bossProgressLabel.Text, hud.bossBtn.IsGray));
        battle.progress = battle.progressNeed;
        World.Frame();
        Assert.Equal(("percent 100", false, true), (hud.bossProgressLabel.Text, hud.bossBtn.IsGray, hud.bossBtnParticle.Active));

        hud.OnChallengeBossBtnClick();
        Assert.True(hud.bossWarningAnim.SceneObject.Active);
        stage.Until(() => hud.boss != null);
        Assert.Equal($"{hud.boss!.unitName} Lv.{battle.monsterLV}", hud.bossNameLabel.Text);
        Assert.Equal(["SoundManager.PlayBossBattle"], stage.Told);
        hud.FlowOneStar(2);
        HudStage.Seconds(1.1f);
        Assert.Equal([1f, 1f, 0.26f], hud.bossStars.Select(static star => star.Color.X));
        hud.InitPeakHardBattleBoss(hud.boss);
        Assert.Equal($"{hud.boss.unitName} Rank.{battle.monsterLV}", hud.bossNameLabel.Text);
        // Some bosses disappear for a while before they return as another unit.
        battle.ReplaceBoss(null);
        Assert.Equal("", hud.bossNameLabel.Text);
    }

    [Fact]
    public void AWarningBeyondTheScreenIsShownAtItsEdge()
    {
        var stage = new HudStage().Begin();
        stage.Hud.ShowWarning(new Vector3(500f, 0f, 0f));
        var sign = stage.Hud.warningRoot.Children.Single();
        Assert.Equal((1080f - sign.Get<Picture>()!.Width) / 2f - 20f, sign.LocalPosition.X);
        HudStage.Seconds(1.3f);
        Assert.Empty(stage.Hud.warningRoot.Children);
    }

    [Fact]
    public void TheDamageForTheNextRewardIsShown()
    {
        var stage = new HudStage(BattleMode.DamageLadder, static s => s.Scripts["getDamageLadderRankInfo"] =
            (List<double> list, double record) => list.AddRange([100, 200, 300])).Begin();
        var hud = stage.Hud;
        stage.Until(() => hud.damageLadderNeedDamages.Count > 0);
        hud.damageLadderIndex = 0;
        hud.SetDamageLadderNeedDamageLabel(250, false);
        Assert.Equal("<695>：200", hud.damageLadderNeedLabel.Text);
        hud.SetDamageLadderNeedDamageLabel(250, false);
        Assert.Equal("<695>：300", hud.damageLadderNeedLabel.Text);
        hud.SetDamageLadderNeedDamageLabel(1000, false);
        Assert.Equal("<695>：most", hud.damageLadderNeedLabel.Text);
    }

    [Theory]
    [InlineData(1003, 4, "Meadow 4/4")]
    [InlineData(1004, 0, "Meadow 0/4")]
    public void StagesAreCountedWithinTheirChapter(int stage, int index, string banner)
    {
        var hud = new HudStage(prepare: static s => s.Scripts["GetTableData"] = TableRow? (string table, object key) =>
            new TableRow(table, static field => field == "name" ? "Meadow" : "1001;1002;x;1003")).Hud;
        Assert.Equal(index, hud.GetStageIndex(1, stage));
        GameData.normalBattleInfo = new NormalBattleInfo(1, 1, stage, 0, 100, 0);
        hud.ShowNextStageInfo();
        Assert.Equal(banner, hud.nextLabel.Text);
    }

    [Fact]
    public void SpeedPauseAndSkipReachTheBattle()
    {
        var stage = new HudStage(BattleMode.Hero).Begin();
        var hud = stage.Hud;
        var seen = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            hud.OnSpeedBtnClick();
            seen.Add($"{hud.x123Sp.SpriteName} {GameData.battleSpeed} {Clock.Scale}");
        }
        Assert.Equal(["X2 2 2", "X3 3 3", "X1 1 1"], seen);

        hud.OnPauseBtnClick();
        var step = stage.Battle.fixedNum;
        HudStage.Seconds(0.2f);
        Assert.Equal((step, "Play"), (stage.Battle.fixedNum, hud.playBtn.SpriteName));
        hud.OnPauseBtnClick();
        Assert.Equal("Suspend", hud.playBtn.SpriteName);
        hud.OnPauseBtnClick();
        hud.OnJumpOverBtnClick();
        stage.Until(() => stage.Result.SceneObject.Active);
        Assert.Equal(1f, Clock.Scale);
    }

    // Bars and numbers over the field.

    [Theory]
    [InlineData(100, 0, false, 0f, 0f)]
    [InlineData(60, 0, true, 0.6f, 0f)]
    [InlineData(50, 100, true, 1f / 3f, 1f)]
    public void ALifeBarAppearsWithTheFirstWound(double hp, double shield, bool isShown, float front, float back)
    {
        var field = new HudStage().Begin();
        var unit = field.Battle.unitList.First(static u => u.camp == 1 && u != BattleManager.Instance.wall);
        field.Battle.ended = true;
        unit.modelPoints = (unit.gameObject ?? new SceneObject("model")).GetOrAdd<ModelPoints>();
        var bar = field.Hud.unitInfoBarTemplate.SpawnIn(field.Hud.unitHPRoot).Get<UnitInfoUI>()!;
        bar.SceneObject.Active = true;
        unit.HP = hp / 100 * unit.MaxHP;
        bar.Init(unit);
        unit.Shield = shield / 100 * unit.MaxHP;
        BattleTLCManager.Instance!.interruption = true;
        World.Frame();
        Assert.Equal(isShown, bar.hpSlider.SceneObject.Active);
        if (isShown)
            Assert.Equal((front, back), (MathF.Round(bar.hpSlider.Value, 4), MathF.Round(bar.shieldSlider.Value, 4)), (a, b) =>
                MathF.Abs(a.Item1 - b.Item1) < 0.01f && MathF.Abs(a.Item2 - b.Item2) < 0.01f);
        Assert.Equal(UnitInfoUI.hpBarBlue, bar.hpSlider.Foreground!.SpriteName);
    }

    /// <summary>The tap goes through the real input, also where no enemy stands.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATapFiresAtTheGroundUnderTheFinger(bool isEmpty)
    {
        var battle = new HudStage().Begin().Battle;
        if (isEmpty)
            battle.unitList.RemoveAll(static unit => !unit.isMyCamp);
        (BattleInput.Source, var shots) = (BattleInput.FromPointer, new List<Vector3>());
        battle.protagonist!.aa.SetStopAutoAttack();
        battle.protagonist.aa.events.On(Ev.Shoot, (point, _) => shots.Add(point));
        var finger = new Vector2(Screen.Width * 0.5f, Screen.Height * 0.6f);
        Input.ReportPointer(finger, true);
        World.Frame();
        Assert.Equal(BattleCore.ScreenToBattlePoint(new Vector3(finger, 0f)), Assert.Single(shots.Distinct()));
    }

    /// <summary>The second finger comes while the first one is still down, on the field or on a card.</summary>
    [Theory]
    [InlineData(0.6f, 2)]
    [InlineData(0.1f, 1)]
    public void EachFingerFiresItsOwnShots(float firstHeight, int expected)
    {
        var battle = new HudStage().Begin().Battle;
        (BattleInput.Source, var shots) = (BattleInput.FromPointer, new List<Vector3>());
        battle.protagonist!.aa.SetStopAutoAttack();
        battle.protagonist.aa.events.On(Ev.Shoot, (point, _) => shots.Add(point));
        Input.ReportPointer(new Vector2(0.5f * Screen.Width, firstHeight * Screen.Height), true);
        Input.ReportFinger(1, new Vector2(0.3f * Screen.Width, 0.7f * Screen.Height), TouchPhase.Began);
        for (var frame = 0; frame < 5; frame++)
            World.Frame();
        Assert.Equal(expected, shots.Count);
    }

    [Fact]
    public void WalkingGoesOnWhileAnotherFingerTouchesACard()
    {
        new HudStage().Begin();
        var (way, card) = (new Vector2(0.3f, 0.7f), new Vector2(0.5f, 0.1f));
        Input.ReportPointer(way * new Vector2(Screen.Width, Screen.Height), true);
        World.Frame();
        Input.ReportFinger(1, card * new Vector2(Screen.Width, Screen.Height), TouchPhase.Began);
        World.Frame();
        var input = BattleInput.FromPointer(0);
        Assert.Equal((true, false), (input.IsHeld, input.IsOverHud));
    }

    /// <summary>The first enemy in the shot's way is marked, and the next one as soon as it dies.</summary>
    [Fact]
    public void TheEnemyThatTheGunWillHitIsMarked()
    {
        var field = new HudStage().Begin();
        var battle = field.Battle;
        field.Until(() => battle.campUnitsDic[2].Count(static unit => !unit.prepareing) > 1);
        var gun = battle.protagonist!.theUnit.position;
        foreach (var (number, unit) in battle.campUnitsDic[2].Index())
        {
            unit.transform.position = gun + new Vector3(-12f, 0f, 5f * (number - 2));
            unit.modelPoints = new SceneObject("model").Add<ModelPoints>();
        }
        BattleUnit? Aimed() => battle.campUnitsDic[2].Find(static unit => unit is { IsDead: false, modelPoints.Actor.IsAimedAt: true });
        World.Frame();
        var first = Aimed();
        var other = battle.campUnitsDic[2].First(unit => unit != first && !unit.prepareing);
        battle.protagonist.Shoot(other.position);
        World.Frame();
        Assert.Equal(other, Aimed());
        other.RemoveDirectly();
        World.Frame();
        Assert.NotNull(Aimed());
    }

    [Theory]
    [InlineData(1234, 4, "[fffb98]<696>1234")]
    [InlineData(300, -1, "[37b25d]+300")]
    [InlineData(5, -2, "5")]
    [InlineData(77, 3, "77")]
    [InlineData(-4, 1, "[ff311c]Miss")]
    public void NumbersShowWhatKindOfHitTheyAre(double damage, int type, string text)
    {
        var hud = new HudStage().Hud;
        hud.ShowDamageLabel(damage, Vector3.Zero, type, false);
        Assert.Equal(text, hud.damageNumRoot.Children.SingleOrDefault()?.Get<DamageLabelUI>()!.label.Text);
        HudStage.Seconds(1.1f);
        Assert.Empty(hud.damageNumRoot.Children);
        GameData.onlyLogic = true;
        hud.ShowDamageLabel(damage, Vector3.Zero, type, false);
        Assert.Empty(hud.damageNumRoot.Children);
    }

    /// <summary>Numbers appear for any unit, however small they are and however many others there are.</summary>
    [Fact]
    public void NumbersAndSkillNamesAppearForEveryUnit()
    {
        var field = new HudStage().Begin();
        var units = field.Battle.unitList;
        int[] types = [(int)DamageType.Physics, (int)DamageType.Real, LabelKind.Heal, LabelKind.Shield];
        foreach (var unit in units)
            foreach (var type in types)
                field.Hud.ShowDamageLabel(1, unit.LabelPlace, type, false);
        Assert.Equal(units.Count * types.Length, field.Hud.damageNumRoot.ChildCount);
        foreach (var unit in units)
            field.Hud.ShowSkillNameLabel("Blow", unit);
        Assert.Equal(units.Count, field.Hud.skillNameRoot.ChildCount);
        // A new cast replaces the unit's former label.
        field.Hud.ShowSkillNameLabel("Bite", units[0]);
        Assert.Equal(units.Count, field.Hud.skillNameRoot.Children.Count(static name => name.SceneObject.Active));
    }

    /// <summary>One spell strikes all of them at once: the first number is as small as the last.</summary>
    [Fact]
    public void NumbersInAThrongAreSmall()
    {
        var field = new HudStage().Begin();
        var alone = SizeOfNumber(apart: 20f);
        HudStage.Seconds(1.1f);
        Assert.InRange(SizeOfNumber(apart: 0f), 0.5f * alone, 0.9f * alone);

        float SizeOfNumber(float apart)
        {
            foreach (var (number, unit) in field.Battle.unitList.Index())
                unit.transform.position = new Vector3(-apart * number, 0f, 0f);
            field.Hud.ShowDamageLabel(1, field.Battle.unitList[0].LabelPlace, (int)DamageType.Physics, false);
            return field.Hud.damageNumRoot.Children.Last().Get<DamageLabelUI>()!.Half.Y;
        }
    }

    [Fact]
    public void NumbersInAThrongCanBeReadInALowWideWindow()
    {
        var field = new HudStage().Begin();
        Screen.Resize(1280, 720);
        foreach (var unit in field.Battle.unitList)
            unit.transform.position = Vector3.Zero;
        field.Hud.ShowDamageLabel(1, field.Battle.unitList[0].LabelPlace, (int)DamageType.Physics, false);
        var number = field.Hud.damageNumRoot.Children.Single().Get<DamageLabelUI>()!;
        Assert.InRange(2f * number.Half.Y * Screen.Height / UIRoot.ScreenSize.Y, 9f, 12f);
    }

    /// <summary>Two spells strike the same crowd: both calls can be read, though each hides somebody.</summary>
    [Fact]
    public void TwoCallsInOneMomentDoNotOverlap()
    {
        var field = new HudStage().Begin();
        foreach (var unit in field.Battle.unitList)
            unit.transform.position = new Vector3(-12f, 0f, 0f);
        foreach (var count in new[] { 13, 14, 15 })
            field.Hud.ShowDamageLabel(count, new Vector3(-12f, 0f, 0f), LabelKind.Tally, false);
        var calls = field.Hud.damageNumRoot.Children.Select(static call => call.Get<DamageLabelUI>()!).ToArray();
        for (var i = 0; i < calls.Length; i++)
            for (var j = 0; j < i; j++)
                Assert.False(calls[j].Hides(calls[i], calls[i].Transform.LocalPosition));
    }

    /// <summary>A boss is named in a band across the field as a wave strikes the wall.</summary>
    [Fact]
    public void TheWallsLossStandsBesideTheBandWithABossesName()
    {
        var field = new HudStage().Begin();
        field.Hud.Transform.Find("Moments/Lord")!.SceneObject.Active = true;
        World.Frame();
        for (var x = -20f; x <= 20f; x += 2f)
        {
            field.Hud.ShowDamageLabel(88, new Vector3(x, 0f, 0f), LabelKind.Loss, false);
            var loss = field.Hud.damageNumRoot.Children.Single(static child => child.SceneObject.Active).Get<DamageLabelUI>()!;
            Assert.False(loss.IsUnderMessage(loss.Transform.LocalPosition), $"covered at {x}");
            loss.Release();
        }
    }

    /// <summary>Where there is no wall, the label tells the commander's life.</summary>
    [Theory]
    [InlineData(BattleMode.Normal)]
    [InlineData(BattleMode.SkyPVE)]
    public void TheWallsLossFollowsTheWall(BattleMode mode)
    {
        var field = new HudStage(mode).Begin();
        field.Hud.ShowDamageLabel(92, Vector3.Zero, LabelKind.Loss, false);
        var loss = field.Hud.damageNumRoot.Children.Single(static child => child.SceneObject.Active).Get<DamageLabelUI>()!;
        var wall = field.Battle.wall!;
        wall.HP = wall.MaxHP * 0.2;
        World.Frame();
        Assert.Equal(20, loss.Sum);
    }

    /// <summary>What a land sends to be tapped, as boars that run at the gate, isn't among the units that fight.</summary>
    [Fact]
    public void AHintNoticesThatItHidesWhatWaitsForATap()
    {
        var field = new HudStage().Begin();
        var boar = field.Battle.unitList.First(static unit => !unit.isMyCamp);
        field.Battle.unitList.Remove(boar);
        boar.modelPoints!.Actor.IsRipe = true;
        var band = field.Hud.Transform.Find("Moments/Hint/Band")!.SceneObject.Get<Widget>()!;
        band.Width = 500;
        var cannon = new Vector3(400f, -900f, 0f);
        Assert.False(Hud.Hides(band, cannon, cannon.Y, cannon.Y));
        band.Transform.LocalPosition = UIFollow.PlaceIn(band.Transform.Parent, boar.modelPoints.Seen(SocketName.Mid));
        Assert.True(Hud.Hides(band, cannon, cannon.Y, cannon.Y));
    }

    [Fact]
    public void HitsWithinHalfASecondBecomeOneNumber()
    {
        var field = new HudStage().Begin();
        var unit = field.Battle.unitList.First(static u => u.camp == 1 && u != BattleManager.Instance.wall);
        foreach (var share in new[] { 0.1, 0.2, 0.05 })
            field.Hud.ShowDamageLabel(unit.MaxHP * share, unit.positionMid, (int)DamageType.Physics, false);
        Assert.Equal("[ff311c]" + BattleCore.TransLateNumberToGString(unit.MaxHP * 0.35, 2),
            field.Hud.damageNumRoot.Children.Single().Get<DamageLabelUI>()!.label.Text);
        // Damage of another type has its own label.
        field.Hud.ShowDamageLabel(1, unit.LabelPlace, (int)DamageType.Magic, false);
        Assert.Equal(2, field.Hud.damageNumRoot.ChildCount);
    }

    [Fact]
    public void TheBestHitIsRememberedEvenWithoutNumbers()
    {
        var field = new HudStage().Begin();
        AppConst.showDamageLabel = false;
        foreach (var (number, kind) in new[] { (1e9, (int)DamageType.Physics), (2e9, LabelKind.Heal), (2e9, LabelKind.Score) })
            field.Hud.ShowDamageLabel(number, field.Battle.campUnitsDic[2][0].LabelPlace, kind, false);
        Assert.Equal((1e9, 0), (field.Hud.greatestNumber, field.Hud.damageNumRoot.ChildCount));
    }

    [Fact]
    public void DropsLeaveTheChestOneByOne()
    {
        var hud = new HudStage().Hud;
        var place = hud.itemTemplate.Transform.Parent!;
        var before = place.ChildCount;
        var routine = hud.StartRoutine(hud.FlyDrops(Vector3.Zero, [new() { id = 1 }, new() { id = 2, specialTag = 2 },
            new() { id = 3, specialTag = 1 }]));
        var seen = new List<int>();
        foreach (var wait in new[] { 1.45f, 0.1f, 0.3f, 0.3f })
        {
            HudStage.Seconds(wait);
            seen.Add(place.ChildCount - before);
        }
        Assert.Equal([0, 1, 2, 3], seen);
        Assert.Equal([2, 3, 1], place.Children.Skip(before).Select(static t => t.Get<GeneralItem>()!.data!.id));
        HudStage.Seconds(2.5f);
        Assert.Equal(before, place.ChildCount);
    }

    // The drawer.

    [Fact]
    public void EqualGainsAreAddedUp()
    {
        var hud = new HudStage().Begin().Hud;
        hud.OnStrengthenBtnClick(6);
        static C_Item Item(int id, int tag, double num, bool mixes = true) => new() { id = id, specialTag = tag, num = num,
            needMix = mixes };
        // The last two items have the same key.
        hud.AddGains([Item(5, 0, 1), Item(5, 0, 2), Item(7, 0, 1, false), Item(7, 0, 1, false), Item(2002, 1, 1),
            Item(1001, 2, 1), Item(1001, 2, 2)]);
        Assert.Equal(["1001:3", "2002:1", "5:3", "7:1", "7:1"], hud.gainItems.Select(static slot => $"{slot.data!.id}:{slot.data.num}"));
        Assert.Equal(2002, hud.gainItemDatas[unchecked(-100000000 * 2002)].id);
    }

    [Fact]
    public void ATabHasAsManyRowsAsThereAreRecords()
    {
        var count = 8;
        var stage = new HudStage(prepare: s => s.Scripts["getStrengthenDataByTab"] = object?[] (int tab) => [1000.0, 101.0, 30.0,
            Enumerable.Range(1, count).Select(i => (object)new FairyStrengthenData { instanceID = 300 + i, name = "f", icon = "i",
                btnType = i < 3 ? i : 0 }).ToArray()]).Begin();
        var upgrades = new List<string>();
        stage.Scripts["InBattleFairyLvUpBtnClick"] = (int id, int steps) => upgrades.Add($"{id} {steps}");
        var hud = stage.Hud;
        hud.OnStrengthenBtnClick(4);
        Assert.Equal((8, 2, "1000", "101"), (hud.fairyStrengthenItems.Count, hud.lastItemIndex, hud.battlePowerLabel.Text,
            hud.needItemSP.SpriteName));
        count = 5;
        hud.ApplyStrengthenData(false);
        Assert.Equal(5, hud.fairyStrengthenItems.Count);
        Assert.Equal(5, hud.strengthenGrid.Transform.Children.Count(static t => t.SceneObject.Active));
        hud.fairyStrengthenItems[0].LvUpToEndBtnClick();
        hud.fairyStrengthenItems[4].LvUpToEndBtnClick();
        Assert.Equal(["305 -1"], upgrades);
        Assert.True(hud.fairyStrengthenItems[0].btn1.IsGray && !hud.fairyStrengthenItems[4].btn1.IsGray);
        // The second one lacks only items, so its price stays red.
        Assert.Equal([true, false], hud.fairyStrengthenItems.Take(2).Select(static row => row.needNum1.IsGray));
        count = 6;
        hud.ApplyStrengthenData(false);
        Assert.Equal(-5f * hud.strengthenGrid.CellHeight, hud.fairyStrengthenItems[5].Transform.LocalPosition.Y);
    }

    /// <summary>A button has to measure 56 points in a view 720 points wide, which are 84 units.</summary>
    [Fact]
    public void AnOpenListShowsFiveHeroesWithLargeButtons()
    {
        var stage = new HudStage(prepare: static s => s.Scripts["getStrengthenDataByTab"] = object?[] (int tab) => [1000.0, 101.0, 30.0,
            Enumerable.Range(1, 9).Select(static i => (object)new HeroStrengthenData { id = i, name = "h" }).ToArray()]).Begin();
        stage.Hud.OnStrengthenBtnClick(2);
        HudStage.Seconds(1f);
        Assert.InRange(stage.Hud.strengthenSV.Panel.ClipSize.Y / stage.Hud.strengthenGrid.CellHeight, 5f, 9f);
        Assert.All(stage.Hud.heroStrengthenItems, static row => Assert.True(Math.Min(row.btn1.Height, row.btn2.Height) >= 84));
    }

    [Fact]
    public void TheDrawerOpensFartherForListsThanForCards()
    {
        var hud = new HudStage().Begin().Hud;
        var drawer = hud.normalBottomRoot.Get<Widget>()!;
        Assert.Equal((5, 246), (hud.strengthenTab, drawer.Height));
        hud.OnShouBtnClick();
        HudStage.Seconds(0.3f);
        Assert.Equal((100, false), (drawer.Height, hud.manaMagicRoot.Active));
        hud.OnStrengthenBtnClick(1);
        HudStage.Seconds(0.2f);
        Assert.InRange(drawer.Height, 200, hud.normalBottomMaxHeight2 - 1);
        HudStage.Seconds(0.3f);
        Assert.Equal(hud.normalBottomMaxHeight2, drawer.Height);
        hud.OnStrengthenBtnClick(6);
        World.Frame();
        Assert.Equal(hud.normalBottomMaxHeight2, drawer.Height);
    }

    [Fact]
    public void TheTowerAllowsNoUpgrades()
    {
        var hud = new HudStage(BattleMode.ClimbTower).Begin().Hud;
        hud.UpdateStrengthenBtnUnlockInfos(3);
        for (var tab = 1; tab <= 6; tab++)
            hud.OnStrengthenBtnClick(tab);
        Assert.Equal(0, hud.strengthenTab);
        Assert.All(hud.strengthenBtns, static tab => Assert.True(tab.IsGray));
    }
}
