namespace Quillmark;

/// <summary>The end of the count-down, and opponents who stand there alone.</summary>
public sealed partial class BattleManager
{
    const int WalkSkill = 9001;

    public void BattleStarted()
    {
        if (ended || started)
            return;
        BattleScripts.OnBattleStarted();
        Rules.Opponent?.Invoke(this);
        started = true;
        if (Rules.IsCampaign)
            BattleTutorialManager.On(LessonMoment.Started);
        if (Rules.IsArena && !CheckHeroBattleEnd(myCamp))
            CheckHeroBattleEnd(enemyCamp);
    }

    /// <summary>They leave at once: no death, no drops, no progress.</summary>
    public void RemoveAllEnemy()
    {
        for (var i = unitList.Count - 1; i >= 0; i--)
            if (i < unitList.Count && unitList[i].camp != myCamp)
                unitList[i].RemoveDirectly();
    }

    BattleUnit? SummonRowBoss(string table, int id) =>
        BattleScripts.Row(table, id) is { } row ? SummonSingleBoss(row.Int("monsterLv"), row.Int("monsterId"), "", 100) : null;

    BattleUnit? SummonSingleBoss(int level, int id, string suffix, int place, bool ignoreOverflow = false, double? hpPct = null,
        Action<UnitData>? change = null)
    {
        monsterLV = level;
        UpdateMonsterData(suffix);
        if (BattleCore.GetUnitData(id) is not { } data)
            return null;
        data.deathStay = true;
        ApplyLVMultiperNoGE(data);
        change?.Invoke(data);
        boss = CreateOneUnit(2, place, Vector3.Zero, data, ignoreOverflow);
        if (boss != null && hpPct is { } pct)
            boss.HP = boss.MaxHP * pct;
        return boss;
    }
}
