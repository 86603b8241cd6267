namespace Quillmark;

// Skills that change what a monster is or can do as long as it has them.

public sealed class UnitSkill1 : UnitSkill
{
    public override void InitOK()
    {
        master.canFly = true;
        AtEnd(() => master.canFly = false);
    }
}

public sealed class UnitSkill10 : UnitSkill
{
    public override void InitOK()
    {
        master.unitType = UnitType.Building;
        AtEnd(() => master.unitType = UnitType.Unit);
    }
}

/// <summary>A buff that lasts as long as the skill.</summary>
public abstract class StandingBuff(int buffId) : UnitSkill
{
    public override void InitOK()
    {
        var buff = Buff(buffId);
        Force(master, buff);
        AtEnd(() => master.RemoveBuff(buff));
    }
}
public sealed class UnitSkill2() : StandingBuff(4);
public sealed class UnitSkill6() : StandingBuff(5);
public sealed class UnitSkill7() : StandingBuff(7);

/// <summary>The bear is faster on all fours and stronger on its hind legs. Its casts switch between the two.</summary>
public sealed class UnitSkill13 : UnitSkill
{
    const int Running = 1, Upright = 2, UprightSkill = 2003, RunningSkill = 2004;

    public int state = Running;

    public override void InitOK()
    {
        On(Ev.MoveSpeedNum, _ => state == Running ? Num(0) : 0);
        On(Ev.ATKPct, _ => state == Upright ? Pct(1) : 0);
    }

    public int GetState() => state;

    public void ChangeState(int next)
    {
        if (next == state)
            return;
        if (master.IsSkillExist(UprightSkill) || master.IsSkillExist(RunningSkill))
        {
            var (old, other) = next == Running ? (UprightSkill, RunningSkill) : (RunningSkill, UprightSkill);
            master.RemoveSkill(old);
            if (!master.IsSkillExist(other))
                master.AddSkill(other, 1);
        }
        state = next;
        master.SetAnimatorParam("State", state - 1);
    }
}

/// <summary>Moves and attacks faster while enough allies are on the field.</summary>
public sealed class UnitSkill20 : UnitSkill
{
    bool isPack;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () => isPack = Allies.Count() >= Int(0));
        On(Ev.MoveSpeedPct, _ => isPack ? Pct(1) : 0);
        On(Ev.AttackSpeed, _ => isPack ? Pct(2) : 0);
    }
}

/// <summary>Faster until it has crossed the middle of the field.</summary>
public sealed class UnitSkill21 : UnitSkill
{
    SingleBuff? rush;

    public override void InitOK()
    {
        rush = Buff(21);
        rush.SetEffectValue(1, Pct(0));
        Force(master, rush);
        On(Ev.TimeUpdate, () =>
        {
            if (rush == null || !Battle.IsUnitOverCenterLine(master))
                return;
            master.RemoveBuff(rush);
            rush = null;
        });
    }
}
