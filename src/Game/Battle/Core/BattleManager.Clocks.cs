namespace Quillmark;

// The clocks of the modes. Each mode's row names those that run, once a tick while the battle is on.
public sealed partial class BattleManager
{
    /// <summary>How near to the edge a hunted monster leaves the field.</summary>
    const float LeaveDistance = 0.5f;

    /// <summary>Hunted monsters on their way off the field: shown, but nobody's target.</summary>
    readonly List<BattleUnit> leavingUnits = [];

    public void UpdateNormalBattleTime()
    {
        battleRestTime += BattleConst.deltaTime2;
        if (boss != null || !JustPassed(battleRestTime, 2f) || GameData.normalBattleInfo is not { } stage)
            return;
        if (stage.IsTheStage(1, 1, 4))
        {
            BattleTutorialManager.TriggerFairy(2);
            BattleTutorialManager.TriggerTutorial(10, null);
        }
        if (stage.IsTheStage(1, 2, 9))
        {
            BattleTutorialManager.TriggerFairy(4);
            BattleTutorialManager.TriggerTutorial(11, null);
        }
        if (stage.IsTheStage(1, 2, 10))
            BattleTutorialManager.TriggerTutorial(691, null);
    }

    public void UpdateSkyPVETime() => battleRestTime += BattleConst.deltaTime2;
    public void UpdateGuardWallBattleTime() => battleRestTime += BattleConst.deltaTime2;

    /// <summary>The last chance is a side that has fallen in this very tick.</summary>
    public void UpdateHeroBattleTime()
    {
        if (RunsOut(ref battleRestTime) && !CheckHeroBattleEnd(enemyCamp))
            Rules.End!(this, false, 0f);
    }

    public void UpdateClimbTowerTime()
    {
        if (RunsOut(ref battleRestTime))
            SendClimbTowerBattleEnd(false);
    }

    public void UpdateHuntTime()
    {
        if (RunsOut(ref battleRestTime))
            SendHuntBattleEnd(false);
    }

    public void UpdateSkyPVPTime()
    {
        if (RunsOut(ref battleRestTime))
            SendSkyPVPBattleEnd(false);
    }

    public void UpdateWorldPVETime()
    {
        if (RunsOut(ref battleRestTime))
            SendWorldPVEBattleEnd(false);
    }

    public void UpdateGuildTime()
    {
        if (RunsOut(ref battleRestTime))
            SendGuildBattleEnd();
    }

    public void UpdateDamageLadderTime()
    {
        if (RunsOut(ref battleRestTime))
        {
            battleRestTime = 0f;
            SendDamageLadderBattleEnd();
        }
        else if (damageLadderState < 2 && battleRestTime <= BattleConst.DamageLadderTime1)
            EnterDamageLadderState2();
        else if (damageLadderState <= 2 && battleRestTime <= BattleConst.DamageLadderTime2)
            EnterDamageLadderState3();
    }

    public void UpdateReportTimeInfo()
    {
        if (stopReportGains)
            return;
        accTimeForReport += BattleConst.deltaTime2;
        if (accTimeForReport >= reportInterval)
            ReportGains();
    }

    public void UpdateSummonBossInfo()
    {
        if (!RunsOut(ref summonBossRestTime))
            return;
        RefreshNormalBattleState();
        SummonBoss();
    }

    public void UpdateSummonSkyPVEBossInfo()
    {
        if (RunsOut(ref summonBossRestTime))
            SummonSkyPVEBoss();
    }

    /// <summary>The fight against a stage's boss: stars fall, and at last the boss tears the wall down.</summary>
    public void UpdateBossTimeInfo()
    {
        if (!startTiming && boss is not { IsDead: true })
            return;
        bossSummonedTime += BattleConst.deltaTime2;
        if (starRemain > 0 && bossSummonedTime >= BattleConst.starsFallTime[starRemain - 1])
        {
            starRemain--;
            Hud?.FlowOneStar(starRemain);
        }
        TearDownWallAfter(BattleConst.NormalBattleTime);
        if (GameData.BattleMode == BattleMode.Normal && JustPassed(bossSummonedTime, 2f) && GameData.normalBattleInfo!.IsTheStage(1, 1, 1))
        {
            BattleTutorialManager.TriggerFairy(1);
            BattleTutorialManager.TriggerTutorial(7, null);
        }
    }

    public void UpdateSkyPVEBossTimeInfo()
    {
        if (!startTiming && boss is not { IsDead: true })
            return;
        bossSummonedTime += BattleConst.deltaTime2;
        TearDownWallAfter(BattleConst.SkyPVETime);
    }

    public void UpdateSummonInfo()
    {
        if (!summonTrigger)
            return;
        if (summonRestTime > 0f)
        {
            summonRestTime -= BattleConst.deltaTime2;
            if (summonRestTime <= 1f && !summonWarned)
                WarnTheSummon();
            if (summonRestTime > 0f)
                return;
            if (nextGroup == null)
            {
                Log.Error($"怪物组{nextwaveid}不存在，请检查配置！");
                return;
            }
            summonGroup = nextGroup;
            debutedposs = [];
            repeatedTime = 0;
        }
        else if (!RunsOut(ref repeatRestTime))
            return;
        SummonTheGroupMonster();
    }

    public void UpdateGuildHuntTime()
    {
        huntAccTime += BattleConst.deltaTime2;
        CheckSummonHuntMonster();
        if (RunsOut(ref battleRestTime))
            SendGuildHuntBattleEnd();
    }

    /// <summary>Who has crossed the field walks off it, out of reach.</summary>
    public void CheckHuntMonsterLeave()
    {
        RemoveThoseWhoLeft();
        for (var i = huntMonsterList.Count - 1; i >= 0; i--)
        {
            var monster = huntMonsterList[i];
            if (monster.currentState == UnitState.Dead)
            {
                huntMonsterList.RemoveAt(i);
                continue;
            }
            var edge = monster.backPos.Z > centerPosition.Z ? minPosition.Z : maxPosition.Z;
            var way = edge - monster.position.Z;
            if (MathF.Abs(way) > LeaveDistance)
                continue;
            huntMonsterList.RemoveAt(i);
            LeaveField(monster, new Vector3(0f, 0f, way));
        }
    }

    /// <summary>Gone when the walk is over, however it ends.</summary>
    void RemoveThoseWhoLeft()
    {
        for (var i = leavingUnits.Count - 1; i >= 0; i--)
        {
            var monster = leavingUnits[i];
            if (monster.currentState != UnitState.Dead && monster.conjureSkillEffect != null)
                continue;
            leavingUnits.RemoveAt(i);
            if (monster.currentState != UnitState.Dead)
                monster.RemoveDirectly();
        }
    }

    void LeaveField(BattleUnit monster, Vector3 way)
    {
        RemoveUnit(monster);
        leavingUnits.Add(monster);
        if (BattleCore.GetSkillData(WalkSkill, 1) is not { } skill)
            return;
        var from = monster.position;
        var to = from + Space.Normalize(way) * 10f;
        skill.args = [from.X, from.Y, from.Z, to.X, to.Y, to.Z];
        if (SkillEffect.Create(skill, monster) is { } walk)
            monster.ConjureSkillMandatory(walk);
    }

    void TearDownWallAfter(float seconds)
    {
        if (bossSummonedTime < seconds || boss == null)
            return;
        // A boss who left the field without falling won't come back.
        if (boss.IsDead)
            WinStage();
        else
            wall?.KillDirectly(boss, false, true, false);
    }

    /// <summary>Counts down to 0 and says yes once, when it gets there.</summary>
    static bool RunsOut(ref float rest)
    {
        if (rest <= 0f)
            return false;
        rest -= BattleConst.deltaTime2;
        return rest <= 0f;
    }

    /// <summary>Whether the clock has reached the moment in this tick.</summary>
    static bool JustPassed(float clock, float moment) => clock >= moment && clock - BattleConst.deltaTime2 < moment;
}
