namespace Quillmark;

// Monsters that leave other units behind when they die or kill, or that turn into another unit after a while.

/// <summary>Summons another unit where the owner dies, which takes over his drops.</summary>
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

/// <summary>Turns into another unit after a time, which other skills can shorten.</summary>
public abstract class Changeling : UnitSkill
{
    static readonly int[] heirs = [44, 45, 67, 68, 71];

    Countdown rest;

    protected override string Sign => "Way_change";

    /// <summary>Whether the new unit gives as much stage progress as the old one.</summary>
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

    /// <summary>Shortens the time until a unit changes, if it has UnitSkill46 or UnitSkill47.</summary>
    public static void Hasten(BattleUnit unit, float seconds)
    {
        unit.GetUnitSkill<UnitSkill46>()?.ReduceRestTime(seconds);
        unit.GetUnitSkill<UnitSkill47>()?.ReduceRestTime(seconds);
    }

    public void Transfer()
    {
        if (ReplaceSelf(Int(1), Arrival.Entering) is not { } next)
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

/// <summary>Half of a monster, which turns into a whole one again.</summary>
public sealed class UnitSkill113 : Changeling
{
    protected override bool KeepsWorth => true;
}

/// <summary>Explodes on death: enemies nearby get a buff, and allies that change into another unit do so sooner.</summary>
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

/// <summary>Summons several units ahead of the owner when he dies.</summary>
public sealed class UnitSkill32 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        for (var i = 0; i < Int(0); i++)
            Summon(Int(1), master.position + Onward * 5f, Arrival.Regardless);
        Show("Way_split", master.position, Space.LookRotation(Onward));
    });
}

/// <summary>Summons units for the owner's side where he kills somebody.</summary>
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

/// <summary>Leaves another unit where the owner dies, with the same facing.</summary>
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

/// <summary>Summons a group of units when the owner dies.</summary>
public sealed class UnitSkill3012 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        Show("xiaoguai_GoblinMaster_die", master.positionMid);
        for (var i = 0; i < Int(1); i++)
            Summon(Int(0), master.position, Arrival.Entering, master.transform.rotation);
    });
}
