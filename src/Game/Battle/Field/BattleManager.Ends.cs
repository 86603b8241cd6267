namespace Quillmark;

/// <summary>
/// Ends a battle once and reports it to the scripts, whose answer opens the result screen. A replay shows the stored result and reports
/// nothing.
/// </summary>
public sealed partial class BattleManager
{
    bool answered;

    /// <summary>Shows the player's side as winners and ends the skills that enemies have cast.</summary>
    public void SetAnimationVictory()
    {
        HoldCannon(true);
        foreach (var unit in GetUnitsByCamp(myCamp, true, true, false))
            unit.ChangeCurrentState(UnitState.Win, -1, false);
        foreach (var effect in smEffectList.ToArray())
            if (effect is SkillEffect { removeTrigger: false } cast && cast.master.camp == enemyCamp)
                cast.RemoveSelf();
    }

    public void CheckSendRecordPoint()
    {
        if (!GameData.battleSended)
            SendBattleRecordData();
    }

    public void SendBattleRecordData()
    {
        if (BattleRecord.PutInRecordData(out var damages, out var recovers, out var kills) == 0)
            return;
        BattleScripts.SendBattleRecordData(damages, recovers, kills);
        BattleRecord.ClearRecordData(true);
    }

    public void SendSkillUse()
    {
        var units = heros.OfType<BattleUnit>().ToList();
        if (boss != null)
            units.Add(boss);
        BattleScripts.SendSkillUse(units, protagonist?.magicCards ?? []);
    }

    public double GetTotalDamage(bool myCamp)
    {
        var sum = 0.0;
        foreach (var unit in allUnitList)
            if (unit.camp == this.myCamp == myCamp)
                sum += unit.record.causeDamageTotal;
        return sum;
    }

    /// <summary>
    /// Returns the enemy that destroyed the wall, or null. If the land's rules struck the wall, this is the unit that caused it.
    /// </summary>
    public BattleUnit? GetWallDestroyer()
    {
        var killer = wall?.record.beKilledList.FirstOrDefault();
        return killer?.camp == wall?.camp ? Land?.Breacher : killer;
    }

    public BattleUnit? GetDamageMaker(bool myCamp) => BattleRecord.damageMaker[CampOf(myCamp) - 1];
    public BattleUnit? GetDamageSuffer(bool myCamp) => BattleRecord.damageSuffer[CampOf(myCamp) - 1];
    public BattleUnit? GetRecoverMaker(bool myCamp) => BattleRecord.recoverMaker[CampOf(myCamp) - 1];
    int CampOf(bool mine) => mine ? myCamp : enemyCamp;

    /// <summary>Ends the battle. Returns false when it has ended before.</summary>
    bool EndNow(bool win, bool pose)
    {
        if (ended)
            return false;
        ended = true;
        answered = false;
        if (pose)
            SetAnimationVictory();
        CheckSendRecordPoint();
        winTemp = win;
        return true;
    }

    /// <summary>Whether the battle is over and its last picture stays as it is. In an arena, the winners go on moving.</summary>
    public bool IsStill => ended && !Rules.IsArena;

    /// <summary>Accepts the first result of an ended battle. Any other is logged and ignored.</summary>
    bool TakeAnswer()
    {
        if (ended && !answered)
            return answered = true;
        Log.Warning($"A result for {GameData.BattleMode} came when none was awaited");
        return false;
    }
}
