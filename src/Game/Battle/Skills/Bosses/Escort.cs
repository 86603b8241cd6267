namespace Quillmark;

/// <summary>
/// Lets the boss march in step with an escort that another skill has summoned. Nobody can push them before the middle of the field. It ends
/// when half of the escort has died or the enemy's wall is near.
/// </summary>
public sealed class UnitSkill2017 : UnitSkill
{
    const int Resolve = 7, Step = 9002;

    readonly Dictionary<BattleUnit, SingleBuff> resolute = [];
    List<BattleUnit>? escort;

    public override void InitOK() => On(Ev.TimeUpdate, March);

    /// <summary>Starts a new escort, and adds the boss to the list.</summary>
    public void SetUnits(List<BattleUnit> units)
    {
        Disband();
        escort = units;
        escort.Add(master);
        foreach (var member in escort)
            Give(member, resolute[member] = Buff(Resolve));
    }

    void March()
    {
        if (escort == null)
            return;
        var fallen = 0;
        foreach (var member in escort)
        {
            if (member.IsDead)
                fallen++;
            if (Battle.IsUnitOverCenterLine(member))
                AddToRemove(member);
        }
        if (master.currentState is UnitState.Idle or UnitState.Move or UnitState.Attack)
            foreach (var member in escort)
                Compel(member, Step);
        if (fallen * 2 >= escort.Count || Battle.GetTheWallDistance(master, master.enemyCamp) <= 10f)
            Disband();
    }

    /// <summary>Lets a member of the escort be pushed again.</summary>
    public void AddToRemove(BattleUnit member)
    {
        if (resolute.Remove(member, out var buff))
            member.RemoveBuff(buff);
    }

    void Disband()
    {
        foreach (var member in escort ?? [])
            AddToRemove(member);
        escort = null;
    }
}
