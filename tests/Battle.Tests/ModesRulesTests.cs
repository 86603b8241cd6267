namespace Quillmark.Battle.Tests;

/// <summary>The modes' own rules: sides, waves, stars, reports and answers.</summary>
public sealed class ModesRulesTests : IDisposable
{
    readonly Heard heard = new(Engine.LogLevel.Warning);

    public void Dispose() => heard.Dispose();

    // Sides

    [Fact]
    public void HeroesOnTheWallMakeItStronger()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        var onWall = battle.leftHero!.baseHP + battle.rightHero!.baseHP;
        Assert.Equal(battle.protagonist!.theUnit.baseHP + onWall * BattleConst.WallHeroHpFactor / 100, battle.wall!.baseHP, 6);
        Assert.Equal(battle.wall.baseHP, battle.wall.HP);
        Assert.True(battle.leftHero.onWall && battle.rightHero.onWall);
        Assert.Equal([true, false, true, false, true], battle.heros.Select(static hero => hero!.deathStay));
    }

    [Fact]
    public void TheSecondPlayerSeesTheArenaFromHisSide()
    {
        var battle = SetUp(BattleMode.Hero, camp: 2).Battle;
        Assert.Equal((2, 1), (battle.myCamp, battle.enemyCamp));
        Assert.True(battle.heroCamera2.SceneObject.Active);
        Assert.False(battle.heroCamera1.SceneObject.Active);
        Assert.Equal(battle.heroFormations2[0].Position, battle.heros[9]!.position);
    }

    [Fact]
    public void AStageStartsWithItsSavedProgress()
    {
        var lab = new BattleLab(new LabBattle(BattleMode.Normal, 7));
        GameData.normalBattleInfo = new NormalBattleInfo(1, 1, 1, 40, 200, 0);
        World.Frame();
        Assert.Equal(80, lab.Battle.progress);
    }

    [Fact]
    public void ATallScreenShowsMoreOfTheField()
    {
        var battle = new BattleLab(new LabBattle(BattleMode.Normal, 7)).Battle;
        var size = battle.normalCamera.OrthographicSize;
        Screen.Resize(1080, 2400);
        World.Frame();
        Assert.Equal((2400f / 1080f - 1.7777778f) * 14.4f + 25f, battle.inUseCamera.OrthographicSize, 3);
        Screen.Resize(1920, 1080);
        Assert.Equal(size, battle.inUseCamera.OrthographicSize);
    }

    [Fact]
    public void TheBossOfAGuardedWallMayComeAtOnce()
    {
        var lab = new BattleLab(new LabBattle(BattleMode.GuardWall, 7));
        GameData.guardWallType = 1;
        RunUntil(() => lab.Battle.started);
        Assert.False(lab.Battle.summonTrigger);
        RunUntil(() => lab.Battle.boss != null);
        // More progress must not call a second boss.
        lab.Battle.Progress += 1000;
        Assert.Equal(0f, Math.Max(0f, lab.Battle.summonBossRestTime));
    }

    // Units

    [Fact]
    public void AFullFieldRefusesEnemiesButLosesNoDrops()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        var drops = GameData.normalBattleDropPool!.Count;
        var made = 0;
        while (battle.CreateOneUnit(2, 6, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Swordsman)!, false) != null)
            made++;

        Assert.Equal(BattleConst.maxMonsterNum, made);
        Assert.Empty(GameData.normalBattleDropPool);
        GameData.normalBattleDropPool.Add(new DropGroup([], 1));
        Assert.Null(battle.CreateOneUnit(2, 6, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Swordsman)!, false));
        Assert.Single(GameData.normalBattleDropPool);
        Assert.Equal(3, drops);
        Assert.NotNull(battle.CreateOneUnit(1, 0, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Hero)!, false));
        Assert.NotNull(battle.CreateOneUnit(2, 100, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Boss)!, true));
    }

    [Fact]
    public void ElitesAreTwiceAndThriceAsStrong()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        var plain = BattleCore.GetUnitData(BattleLab.Swordsman)!.hp;
        var strengths = Enumerable.Range(0, 4).Select(_ =>
            battle.CreateOneUnit(2, 6, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Swordsman)!, false)!.baseHP / plain);
        Assert.Equal([2, 3, 1, 1], strengths);
    }

    [Fact]
    public void OnlyTheFirstSpawnPlacesScatterTheirMonsters()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        foreach (var (place, scatters, comes) in new[] { (0, true, false), (2, true, false), (3, true, true), (5, true, true),
            (6, false, true) })
        {
            var draws = battle.random!.Draws;
            var unit = battle.CreateOneUnit(2, place, Vector3.Zero, BattleCore.GetUnitData(BattleLab.Swordsman)!, true)!;
            Assert.Equal(scatters ? 1 : 0, battle.random.Draws - draws);
            Assert.Equal(comes, unit.currentState == UnitState.Come);
            Assert.Equal(scatters, battle.summonTransforms[place].Position != unit.position);
        }
    }

    [Fact]
    public void ADeadHeroIsRevivedOnceOnRequest()
    {
        var battle = Start(BattleMode.Normal).Battle;
        var hero = battle.heros[0]!;
        hero.canRebornTimes = 2;
        hero.KillDirectly(battle.managerProxy, false, true, false);
        var answered = false;
        Assert.True(battle.AddToRebornUnit(hero, battle.managerProxy, 5, () => answered = true));
        Assert.False(battle.AddToRebornUnit(hero, battle.managerProxy, 9, null));
        RunUntil(() => answered);
        Assert.Contains(hero, battle.unitList);
        Assert.Empty(battle.deadUnitList);
        Assert.Equal(1, hero.rebornedTimes);
    }

    /// <summary>A fallen hero is told that he will be back before the boss comes.</summary>
    [Fact]
    public void AHeroWhoFallsWhileTheBossIsCalledIsBackBeforeHim()
    {
        var battle = Start(BattleMode.Normal).Battle;
        var hero = battle.heros[0]!;
        hero.canRebornTimes = -1;
        battle.StartSummonBoss();
        RunUntil(() => battle.summonBossRestTime < 0.3f);
        hero.KillDirectly(battle.managerProxy, false, true, false);
        battle.AddToRebornUnit(hero, hero, 5, null);
        RunUntil(() => hero.IsDead);
        RunUntil(() => battle.boss != null);
        Assert.False(hero.IsDead);
        // A revival that he had of his own isn't kept for his next death.
        Assert.Empty(battle.toRebornUnitList);
        Assert.Equal(hero.MaxHP, hero.HP);
        for (var frame = 0; frame < 200; frame++)
            World.Frame();
        Assert.True(hero.gameObject is { Active: true });
    }

    // Waves and bosses

    [Fact]
    public void AMonsterGroupUsesAllItsPlacesBeforeItRepeatsOne()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        battle.monsterGroups = [new MonsterGroup(5, "5;6", "2001", 3, 2, 1f, 0, 1, 4f, 0, false)];
        battle.SetNextGroup();
        battle.summonGroup = battle.nextGroup;
        for (var i = 0; i < 3; i++)
            battle.SummonTheGroupMonster();
        Assert.Equal([4, 5], battle.debutedposs.Take(2).Order());
        Assert.Equal(4f, battle.summonRestTime);
        Assert.NotNull(battle.nextGroup);
    }

    [Fact]
    public void AWaveWithoutAPauseDoesNotEndTheWaves()
    {
        var battle = SetUp(BattleMode.Normal).Battle;
        battle.summonGroup = new MonsterGroup(5, "5", "2001", 1, 0, 0f, 0, 1, 0f, 0, false);
        battle.SummonTheGroupMonster();
        Assert.True(battle.summonRestTime > 0f);
    }

    [Theory]
    [InlineData(1, 9)]
    [InlineData(4, -1)]
    public void ALoneEnemyOfAnAdventureIsTheBoss(int enemies, int index)
    {
        var battle = Start(BattleMode.Adventure, teamSize: enemies).Battle;
        Assert.Equal(index, battle.advantureBossIndex);
        Assert.Equal(enemies == 1 ? battle.heros[9] : null, battle.boss);
    }

    [Fact]
    public void TheDamageLadderAddsDummiesOverTime()
    {
        var battle = Start(BattleMode.DamageLadder).Battle;
        foreach (var (time, dummies) in new[] { (13f, 1), (11f, 3), (5f, 6) })
        {
            battle.battleRestTime = time;
            World.Frame();
            World.Frame();
            Assert.Equal(dummies, battle.campUnitsDic[2].Count);
        }
        Assert.All(battle.campUnitsDic[2], unit => Assert.Equal(6f, Vector3.Distance(unit.backPos, battle.bossTransforms[0].Position), 3));
    }

    // Ends

    [Theory]
    [InlineData(BattleMode.Hard, 0, 3)]
    [InlineData(BattleMode.Hard, 1, 2)]
    [InlineData(BattleMode.Hard, 3, 1)]
    [InlineData(BattleMode.PeakHard, 1, 3)]
    [InlineData(BattleMode.PeakHard, 2, 2)]
    public void FallenHeroesCostStars(BattleMode mode, int fallen, int stars)
    {
        var lab = Start(mode);
        Kill(lab.Battle, lab.Battle.heros.OfType<BattleUnit>().Take(fallen));
        Assert.False(lab.Battle.ended);
        Kill(lab.Battle, [.. lab.Battle.campUnitsDic[2]]);
        Assert.True(lab.Battle.ended);
        Assert.Equal(stars, lab.Battle.gains.gainedStarNum);
        // The last blow is shown for two seconds before the report.
        Assert.Empty(lab.Reports);
        Assert.True(lab.Run());
        Assert.Contains($" 0 {stars}", Assert.Single(lab.Reports));
    }

    [Fact]
    public void OnlyTheFirstEndOfABattleCounts()
    {
        var lab = Start(BattleMode.SkyPVP);
        // Deaths in one tick are handled from the unit that was created last: the other side's wall.
        Kill(lab.Battle, [lab.Battle.wall!, lab.Battle.wallE!]);
        lab.Battle.SendSkyPVPBattleEnd(false);
        Assert.Single(lab.Reports);
        Assert.True(lab.Battle.winTemp);
    }

    [Fact]
    public void TheRivalsGunHealsHisOwnSide()
    {
        var battle = Start(BattleMode.SkyPVP).Battle;
        battle.wall!.HP = battle.wallE!.HP = 1000;
        battle.protagonistE!.theUnit.MagicPower = 100;
        var magic = new EquipTriggerData { id = 23021, value1 = 100 };
        battle.TriggerMagic(magic, battle.wall, battle.protagonistE);
        Assert.Equal(1000, battle.wall.HP);
        Assert.True(battle.wallE.HP > 1000);
    }

    [Fact]
    public void AReplayShowsTheStoredResult()
    {
        var lab = Start(BattleMode.Hero);
        (GameData.battleSended, GameData.heroResult) = (true, 3);
        // The HUD decides from whose side the result is shown.
        Scripts.StandIns!["Player.Return"] = () => lab.Reports.Add("Player.Return");
        Kill(lab.Battle, [.. lab.Battle.campUnitsDic[2]]);
        Assert.True(lab.Run());
        Assert.Empty(lab.Reports);
    }

    [Fact]
    public void ADefeatIsReportedAfterTheLastGains()
    {
        var lab = Start(BattleMode.Normal);
        lab.Battle.ReportGains();
        lab.Battle.ReportGains();
        lab.Battle.NormalBattleDefeated();
        Assert.True(lab.Run());
        Assert.Equal(["ReportNormalBattleGains", "ReportNormalBattleGains", "ReportNormalBattleGains", "SendDefeatedNormalBattle 0"],
            lab.Reports);
        Assert.False(lab.Hud.Won);
    }

    [Fact]
    public void VictoryShowsOnceWithAllGains()
    {
        var lab = Start(BattleMode.Normal);
        var battle = lab.Battle;
        battle.Progress = battle.progressNeed;
        RunUntil(() => battle.boss != null);
        // A report is on its way when the boss falls.
        battle.ReportGains();
        Kill(battle, [battle.boss!]);
        Assert.True(lab.Run());
        Assert.Equal("SendOverNormalBattle 3", lab.Reports.Last());
        Assert.Contains(battle.gains.reportedGains.items, static item => item.num >= 10);
        Assert.Null(battle.gains.reportingGains);

        battle.formerBosses.Add(battle.boss!);
        battle.StartNextStage(new NormalBattleInfo(1, 1, 2, 0, 10, 0));
        Assert.False(battle.ended);
        Assert.Empty(battle.formerBosses);
        Assert.Equal(battle.wall!.MaxHP, battle.wall.HP);
        Assert.Single(battle.gains.recordGains);
        var known = battle.allUnitList.Count;
        RunUntil(() => battle.allUnitList.Count > known);
    }

    /// <summary>Some cards kill small or weak enemies at once, but neither the trial's dummies nor the guild's monster.</summary>
    [Theory]
    [InlineData(BattleMode.DamageLadder)]
    [InlineData(BattleMode.Guild)]
    public void CardsCantKillDummiesOrTheGuildsMonsterAtOnce(BattleMode mode)
    {
        var battle = Start(mode).Battle;
        var foes = battle.campUnitsDic[2].ToArray();
        Kill(battle, foes);
        Assert.NotEmpty(foes);
        Assert.Equal(foes, battle.campUnitsDic[2]);
    }

    /// <summary>The result needs the land's data, however late the server answers.</summary>
    [Fact]
    public void TheLandsDataStaysAfterTheWallHasFallen()
    {
        var wall = Start(BattleMode.SkyPVE).Battle.wall!;
        wall.AddSkill(new SkillData { id = 4040, effectID = 4040, args = new double[20] });
        wall.KillDirectly(wall, false, true, false);
        for (var frame = 0; frame < 300; frame++)
            World.Frame();
        Assert.True(wall.IsDead);
        Assert.NotNull(BattleManager.Instance.Land);
    }

    /// <summary>The boss's fire on the wall ends, and the hero whom he had killed for good is back.</summary>
    [Fact]
    public void EffectsOfABeatenBossEndBeforeTheNextStage()
    {
        var lab = Start(BattleMode.Normal);
        var battle = lab.Battle;
        BattleInput.Source = static _ => default;
        battle.StartSummonBoss();
        RunUntil(() => battle.boss is { prepareing: false });
        var (boss, hero) = (battle.boss!, battle.heros[0]!);
        hero.canRebornTimes = -1;
        boss.AddSkill(new SkillData { id = 110, effectID = 110 });
        var fire = (SkillEffect1024)SkillEffect.Create(new SkillData { id = 1024, effectID = 1024 }, boss)!;
        boss.ConjureSkillMandatory(fire);
        RunUntil(() => fire.conjured);
        Kill(battle, [hero]);
        RunUntil(() => battle.deadUnitList.Contains(hero));
        var curse = new SingleBuff { buffID = 1, source = boss, duration = 99f }.With(Ev.SufferDamagePct, static (_, _) => -1);
        battle.heros[1]!.AddBuff(curse, true);
        // The boss's last blow destroys the wall just before he dies.
        battle.wall!.KillDirectly(boss, false, true, false);
        var changeling = battle.CreateOneUnit(2, Vector3.Zero, Quaternion.Identity,
            BattleCore.GetUnitData(BattleLab.Swordsman)!, true, null, false)!;
        changeling.RemoveDirectly();
        boss.KillDirectly(battle.managerProxy, false, true, false);
        Assert.True(lab.Run());
        Assert.True(battle.heros[1]!.IsTheBuffExist(curse));
        // The fire ends with the battle, before the next stage.
        Assert.True(fire.removeTrigger);

        battle.StartNextStage(new NormalBattleInfo(1, 1, 2, 0, 10, 0));
        Assert.Null(battle.GetWallDestroyer());
        Assert.False(battle.heros[1]!.IsTheBuffExist(curse));
        Assert.False(hero.IsDead);
        Assert.DoesNotContain(changeling, battle.allUnitList);
        Kill(battle, [hero]);
        Assert.True(hero.IsCanReborn);
    }

    /// <summary>The cannon fires once in a battle, so it ignores taps on an empty field or before the boss can be hit.</summary>
    [Theory]
    [InlineData(BattleMode.Normal)]
    [InlineData(BattleMode.SkyPVE)]
    public void TheCannonIgnoresTapsWithoutATarget(BattleMode mode)
    {
        var battle = Start(mode).Battle;
        BattleInput.Source = static _ => default;
        var commander = battle.protagonist!;
        battle.StartSummonBoss();
        RunUntil(() =>
        {
            commander.UseCannon(Vector3.Zero);
            return commander.cannon!.used;
        });
        Assert.True(battle.boss is { prepareing: false });
        // Nor does it fire after the boss's death: the next stage may need it.
        commander.cannon!.used = false;
        battle.SetAnimationVictory();
        commander.UseCannon(Vector3.Zero);
        Assert.False(commander.cannon.used);
    }

    /// <summary>The heroes' skills are ready again when the boss comes, but he can't be hit at once.</summary>
    [Theory]
    [InlineData(BattleMode.Normal)]
    [InlineData(BattleMode.GuardWall)]
    public void HeroesSaveTheirSkillsForTheBoss(BattleMode mode)
    {
        var battle = Start(mode).Battle;
        var (hero, hasCast) = (battle.heros[0]!, false);
        battle.StartSummonBoss();
        hero.AddSkill(new SkillData { id = 102052, effectID = 102052, args = [1, 1] });
        hero.events.On(Ev.UseSkill, _ => hasCast = true);
        RunUntil(() => hasCast);
        Assert.True(battle.boss is { prepareing: false });
    }

    [Fact]
    public void HuntedMonstersScoreWhenKilledAndElseLeaveTheField()
    {
        var lab = Start(BattleMode.GuildHunt);
        var battle = lab.Battle;
        RunUntil(() => battle.huntMonsterList.Count > 1);
        Kill(battle, [battle.huntMonsterList[0]]);
        Assert.Equal(10, battle.huntScore);
        Assert.Equal(1, battle.huntKillMonsters.Values.Sum());

        var frozen = battle.huntMonsterList.Last();
        frozen.events.On(Ev.MoveSpeedPct, static _ => -1);
        frozen.events.On(Ev.Stun, static _ => true);
        RunUntil(() => frozen.MoveSpeed == 0f);
        var edge = frozen.backPos.Z > battle.centerPosition.Z ? battle.minPosition.Z : battle.maxPosition.Z;
        frozen.transform.position = frozen.position with { Z = edge * 0.99f };
        RunUntil(() => !battle.unitList.Contains(frozen));
        var from = frozen.position.Z;
        RunUntil(() => frozen.position.Z != from);

        Assert.True(lab.Run());
        Assert.Empty(heard.Lines);
    }

    [Fact]
    public void ATickWithoutHitsAllocatesNothing()
    {
        var battle = Start(BattleMode.Normal).Battle;
        battle.summonTrigger = false;
        battle.stopReportGains = true;
        foreach (var unit in (BattleUnit[])[.. battle.unitList, .. battle.normalSpecialList])
            unit.events.On(Ev.CantAttack, static _ => true);
        foreach (var fairy in (AutoAttack?[])[battle.fairyLeft, battle.fairyRight, battle.fairyLeft2])
            fairy!.autoAttackOn = false;
        BattleInput.Source = static _ => default;
        for (var frame = 0; frame < 500; frame++)
            World.Frame();

        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var frame = 0; frame < 100; frame++)
            World.Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    // Bad input

    [Fact]
    public void MissingContentIsReportedOnceAndTheBattleGoesOn()
    {
        var lab = new BattleLab(new LabBattle(BattleMode.Normal, 7));
        var answers = Scripts.StandIns!;
        answers["GetTableData"] = TableRow? (string table, object key) => null;
        answers["getSkillDataByIDAndLV"] = SkillData? (int id, int lv) => null;
        var units = (Func<int, UnitData?>)answers["getUnitDataByID"];
        answers["getUnitDataByID"] = UnitData? (int id) =>
        {
            var data = id == BattleLab.Archer ? null : units(id);
            data?.skills.Add(new SkillData { id = 77, effectID = 77, cd = 1 });
            return data;
        };
        Assert.True(lab.Run());
        Assert.NotEmpty(heard.Lines);
        Assert.Equal(heard.Lines.Distinct(), heard.Lines);
    }

    [Fact]
    public void AServersAnswerForAnotherBattleChangesNothing()
    {
        var lab = Start(BattleMode.ClimbTower);
        NetReceiverHandler.HandleClimbTowerBattleEnd();
        Assert.Null(lab.Hud.ResultScreen);
        Assert.True(lab.Run());
        NetReceiverHandler.HandleHardBattleEnd();
        Assert.Equal("ClimbTower", lab.Hud.ResultScreen);

        lab.Battle.SceneObject.DestroyNow();
        NetReceiverHandler.HandleClimbTowerBattleEnd();
        NetReceiverHandler.HandleHeroLvUped();
        Assert.Equal(4, heard.Lines.Count);
    }

    [Fact]
    public void AnUpgradeInTheArenaChangesNothing()
    {
        var battle = Start(BattleMode.Hero).Battle;
        var strength = battle.heros[0]!.baseATK;
        NetReceiverHandler.HandleHeroLvUped();
        Assert.Equal(strength, battle.heros[0]!.baseATK);
        Assert.Empty(heard.Lines);
    }

    sealed class Counted : SkillEffect
    {
        public int Ends { get; private set; }

        public override void RemoveSelf()
        {
            Ends++;
            base.RemoveSelf();
        }
    }

    [Fact]
    public void AVictoryDoesntEndAFinishedCastAgain()
    {
        var battle = Start(BattleMode.Hero).Battle;
        var casts = new[] { new Counted(), new Counted() };
        foreach (var cast in casts)
        {
            cast.Init(new SkillData(), battle.campUnitsDic[2][0]);
            battle.UseSkill(cast);
        }
        casts[0].RemoveSelf();
        battle.SetAnimationVictory();
        Assert.Equal([1, 1], casts.Select(static cast => cast.Ends));
    }

    internal sealed class SpokenLines : SilentHud
    {
        public List<string> Lines { get; } = [];

        public override void BossTalk(string word, float time) => Lines.Add(word);
    }

    /// <summary>A monster that fights for the player casts the same skills as before, but the only speech bubble is the boss's.</summary>
    [Fact]
    public void TheMonsterFromALowerFloorSaysNothing()
    {
        var battle = Start(BattleMode.GodTower).Battle;
        var hud = new SpokenLines();
        BattleUIManager.Instance = hud;
        Scripts.StandIns!["GetTableData"] = TableRow? (string table, object key) => new(table, static _ => "Loose the hounds!");
        Scripts.StandIns["getGodTowerFightedMonsterId"] = static () => (double)BattleLab.Swordsman;
        var (law, cast) = (new SkillEffect30022(), new Counted());
        law.Init(new SkillData { args = [50] }, battle.campUnitsDic[battle.enemyCamp][0]);
        battle.UseSkill(law);
        var turncoat = battle.campUnitsDic[battle.myCamp][^1];
        cast.Init(new SkillData(), turncoat);
        turncoat.ConjureSkillMandatory(cast);
        Assert.Equal(["Loose the hounds!", "Loose the hounds!", ""], hud.Lines);
    }

    /// <summary>Scripts update the other fairies.</summary>
    [Fact]
    public void AnUpgradeReachesTheTwoFairiesAtTheWall()
    {
        var battle = Start(BattleMode.Normal).Battle;
        AutoAttack[] fairies = [battle.fairyLeft!, battle.fairyRight!, battle.fairyLeft2!];
        foreach (var fairy in fairies)
            fairy.theUnit.baseATK = -1;
        NetReceiverHandler.HandleFairyLvUped();
        Assert.Equal([true, true, false], fairies.Select(static fairy => fairy.theUnit.baseATK >= 0));
    }

    /// <summary>With a second flight, Garuda would hang between both goals for the whole next stage.</summary>
    [Fact]
    public void AHeroWhoFliesAsTheStageIsWonCastsNothingElseUntilHeLands()
    {
        const int acrossTheSky = 105133;
        var battle = Start(BattleMode.Normal).Battle;
        var hero = battle.heros[0]!;
        var flight = SkillEffect.Create(new SkillData { id = acrossTheSky, effectID = acrossTheSky, args = [100, 60] }, hero)!;
        hero.ConjureSkillMandatory(flight);
        battle.SetAnimationVictory();
        RunUntil(() =>
        {
            Assert.True(flight.removeTrigger || !hero.IsCanUseSkill());
            return flight.removeTrigger;
        });
        RunUntil(hero.IsCanUseSkill);
    }

    static BattleLab SetUp(BattleMode mode, int camp = 1, int teamSize = 5)
    {
        var lab = new BattleLab(new LabBattle(mode, 7) { Camp = camp, TeamSize = teamSize });
        World.Frame();
        return lab;
    }

    static BattleLab Start(BattleMode mode, int teamSize = 5)
    {
        var lab = SetUp(mode, teamSize: teamSize);
        RunUntil(() => lab.Battle.started);
        return lab;
    }

    static void RunUntil(Func<bool> condition)
    {
        for (var frame = 0; frame < 2000; frame++)
        {
            if (condition())
                return;
            World.Frame();
        }
        Assert.Fail("It never came to that");
    }

    static void Kill(BattleManager battle, IEnumerable<BattleUnit> units)
    {
        foreach (var unit in units)
            unit.KillDirectly(battle.managerProxy, false, true, true);
        World.Frame();
        World.Frame();
    }
}
