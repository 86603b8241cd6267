namespace Quillmark;

// Monsters that leave others behind: when they fall, when they kill, or when their time has come.

/// <summary>Another stands up where it falls, and has its treasure.</summary>
public abstract class Heir : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        if (!master.IsCanReborn || Summon(Int(0), master.position, Arrival.Regardless | Arrival.Counting, drops: master.dropGroup) == null)
            return;
        master.dropGroup = null;
        Show("Way_heir", master.position);
    });
}
public sealed class UnitSkill44 : Heir;
public sealed class UnitSkill45 : Heir;
public sealed class UnitSkill67 : Heir;
public sealed class UnitSkill68 : Heir;
public sealed class UnitSkill71 : Heir;

/// <summary>After a time it turns into something else. Others can hasten that.</summary>
public abstract class Changeling : UnitSkill
{
    static readonly int[] heirs = [44, 45, 67, 68, 71];

    Countdown rest;

    protected override string Sign => "Way_change";

    /// <summary>Whether it counts no more than before on the way to the boss.</summary>
    protected virtual bool KeepsWorth => false;

    public override void InitOK()
    {
        rest.Set(Sec(0));
        On(Ev.TimeUpdate, () =>
        {
            if (rest.Ends())
                Transfer();
        });
    }

    public void ReduceRestTime(float reduceTime)
    {
        if (rest.Hasten(reduceTime))
            Transfer();
    }

    /// <summary>Two of them heed whoever drives them on.</summary>
    public static void Hasten(BattleUnit unit, float seconds)
    {
        unit.GetUnitSkill<UnitSkill46>()?.ReduceRestTime(seconds);
        unit.GetUnitSkill<UnitSkill47>()?.ReduceRestTime(seconds);
    }

    public void Transfer()
    {
        if (Become(Int(1), Arrival.Entering) is not { } next)
            return;
        foreach (var heir in heirs)
            next.RemoveSkill(heir);
        if (KeepsWorth)
            next.progressProvide = master.progressProvide;
        Show("xiaoguai_Skeleton_huanhun", master.position);
    }
}
public sealed class UnitSkill46 : Changeling;
public sealed class UnitSkill47 : Changeling;
public sealed class UnitSkill69 : Changeling;
public sealed class UnitSkill70 : Changeling;
public sealed class UnitSkill72 : Changeling;

/// <summary>A half that grows whole again.</summary>
public sealed class UnitSkill113 : Changeling
{
    protected override bool KeepsWorth => true;
}

/// <summary>It bursts: enemies near by suffer, and its own kind changes sooner.</summary>
public sealed class UnitSkill48 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        var near = Everyone.InCircle(master.position, 5f);
        Show("xiaoguai_Corpse_Die", master.position).Over(near.Area);
        foreach (var unit in near)
            if (unit.camp != master.camp)
                Give(unit, Buff(Int(1)));
            else
                Changeling.Hasten(unit, Sec(0));
    });
}

/// <summary>Several burst out of it, ahead of the body.</summary>
public sealed class UnitSkill32 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        for (var i = 0; i < Int(0); i++)
            Summon(Int(1), master.position + Onward * 5f, Arrival.Regardless);
        Show("Way_split", master.position, Space.LookRotation(Onward));
    });
}

/// <summary>Whom it kills rises for its own side.</summary>
public sealed class UnitSkill55 : UnitSkill
{
    public override void InitOK() => On(Ev.Kill, (_, victim) =>
    {
        for (var i = 0; i < Int(0); i++)
        {
            Summon(Int(1), victim.position, Arrival.Entering | Arrival.Regardless | Arrival.Counting);
            Show("BOSS_Lich_Skill02", victim.position);
        }
    });
}

/// <summary>Something else is there at once, where it fell and as it looked.</summary>
public abstract class Remains : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        if (Summon(Int(0), master.position, Arrival.Regardless, master.transform.rotation) is not { } left)
            return;
        Leave(left);
        Show("Way_heir", master.position);
    });

    protected virtual void Leave(BattleUnit left) { }
}
public sealed class UnitSkill3005 : Remains;
public sealed class UnitSkill3030 : Remains;
public sealed class UnitSkill3021 : Remains
{
    protected override void Leave(BattleUnit left) => left.unitType = UnitType.Building;
}

/// <summary>A crowd comes out of it.</summary>
public sealed class UnitSkill3012 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        Show("xiaoguai_GoblinMaster_die", master.positionMid);
        for (var i = 0; i < Int(1); i++)
            Summon(Int(0), master.position, Arrival.Entering, master.transform.rotation);
    });
}
