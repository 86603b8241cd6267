namespace Quillmark;

/// <summary>
/// How a battle ends: once, with a report to the scripts; the answer, whenever it comes, opens the result screen. A replay shows the stored result
/// and reports nothing.
/// </summary>
public sealed partial class BattleManager
{
    bool answered;

    /// <summary>Nothing that the others have cast burns on through it.</summary>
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

    /// <summary>Null when the wall didn't fall to an enemy. A land strikes it by its own hand: then whoever made it do so is to blame.</summary>
    public BattleUnit? GetWallDestroyer()
    {
        var killer = wall?.record.beKilledList.FirstOrDefault();
        return killer?.camp == wall?.camp ? Land?.Breacher : killer;
    }

    public BattleUnit? GetDamageMaker(bool myCamp) => BattleRecord.damageMaker[CampOf(myCamp) - 1];
    public BattleUnit? GetDamageSuffer(bool myCamp) => BattleRecord.damageSuffer[CampOf(myCamp) - 1];
    public BattleUnit? GetRecoverMaker(bool myCamp) => BattleRecord.recoverMaker[CampOf(myCamp) - 1];
    int CampOf(bool mine) => mine ? myCamp : enemyCamp;

    /// <summary>False when the battle has ended before.</summary>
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

    /// <summary>One result screen for one end: whatever else arrives is told and dropped.</summary>
    bool TakeAnswer()
    {
        if (ended && !answered)
            return answered = true;
        Log.Warning($"A result for {GameData.BattleMode} came when none was awaited");
        return false;
    }
}
