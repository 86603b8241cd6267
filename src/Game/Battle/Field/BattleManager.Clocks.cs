namespace Quillmark;

// Clocks that several modes share. Each mode's row names those that run, once a tick while the battle is on.
public sealed partial class BattleManager
{
    public void UpdateSummonBossInfo()
    {
        if (!RunsOut(ref summonBossRestTime))
            return;
        RefreshNormalBattleState();
        SummonBoss();
    }

    /// <summary>Runs the clock of a boss fight: takes stars away, and at the end lets the boss destroy the wall.</summary>
    public void UpdateBossTimeInfo()
    {
        if (!startTiming && boss is not { IsDead: true })
            return;
        bossSummonedTime += BattleConst.deltaTime2;
        if (starRemain > 0 && bossSummonedTime >= BattleConst.starsFallTime[starRemain - 1])
        {
            starRemain--;
            BattleUI?.FlowOneStar(starRemain);
        }
        TearDownWallAfter(BattleConst.NormalBattleTime);
        if (Rules.IsCampaign && JustPassed(bossSummonedTime, 2f))
            BattleTutorialManager.On(LessonMoment.BossHere);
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

    void TearDownWallAfter(float seconds)
    {
        if (bossSummonedTime < seconds || boss == null)
            return;
        // A dead boss here has left the field without dying in battle, and won't come back.
        if (boss.IsDead)
            WinStage();
        else
            wall?.KillDirectly(boss, false, true, false);
    }

    /// <summary>Counts down to 0. Returns true once, in the tick that reaches it.</summary>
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
