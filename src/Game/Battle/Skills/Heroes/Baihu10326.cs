namespace Quillmark;

/// <summary>Baihu, slot 1: dodges more the more hit points he has lost.</summary>
public sealed class UnitSkill103261 : UnitSkill
{
    public override void InitOK() =>
        On(Ev.ExtraDodgeRate, _ => Pct(0) + (Pct(1) - Pct(0)) * Math.Sqrt(1 - Math.Max(0, master.HPPct)));
}

/// <summary>Casts the skill as a reaction. If it isn't ready yet, the reaction shortens its cooldown.</summary>
public abstract class BaihuReflex : UnitSkill
{
    protected void React(BattleUnit unit)
    {
        if (CD > accTimeForCD || skillEffect is not BaihuStrike strike)
        {
            Hasten();
            return;
        }
        strike.targetUnit = unit;
        ResetTimer();
        master.ConjureSkillMandatory(strike);
    }

    protected void Hasten() => ReduceCD(false, Sec(0));
}

public abstract class BaihuStrike : SkillEffect
{
    public BattleUnit? targetUnit;

    public override bool CanUse() => false;
}

/// <summary>Slot 2: strikes back at each attacker whose hit he has dodged.</summary>
public sealed class UnitSkill103262 : BaihuReflex
{
    public override void InitOK() => On(Ev.WhenDodge, (hit, _) => React(hit.source));
}

/// <summary>Hits the attacker and pushes him back; double damage if he is stunned or can't be pushed. Triggers slot 3.</summary>
public sealed class SkillEffect103262 : BaihuStrike
{
    protected override Steps Act()
    {
        Play(1, "Hero_KV_Whitetiger_Skill01");
        yield return At(1.1f);
        if (targetUnit is { IsDead: false })
            Claw(targetUnit);
        Release();
        Sibling<UnitSkill103263>()?.DoEffect(targetUnit);
    }

    void Claw(BattleUnit unit)
    {
        Push(unit, master.transform.forward, 5f, 1f);
        Give(unit, Buff(1032621).For(Sec(3)));
        var amount = master.ATK * Pct(1) + master.MagicPower * Pct(2);
        Strike(unit, 0, unit.IsCantBeSetForce() || unit.IsBeControlled ? 2 * amount : amount, DamageType.Physics);
    }
}

/// <summary>Slot 3: follows slot 2 if the attacker is still alive.</summary>
public sealed class UnitSkill103263 : BaihuReflex
{
    public void DoEffect(BattleUnit? unit)
    {
        if (unit is { deathTrigger: false, IsDead: false })
            React(unit);
        else
            Hasten();
    }
}

/// <summary>Jumps next to the unit that the target is attacking, and hits the target. A kill resets the cooldown.</summary>
public sealed class SkillEffect103263 : BaihuStrike
{
    protected override Steps Act()
    {
        Play(2);
        yield return At(0.15f);
        ShowCast("Hero_KV_Whitetiger_Skill01");
        yield return Then(0.5f);
        if (targetUnit == null)
            yield break;
        if (targetUnit.targetUnit is { } prey)
        {
            master.transform.position = prey.position + Vector3.UnitZ;
            master.transform.LookAt(prey.position);
        }
        Strike(targetUnit, Pct(2), master.ATK * Pct(1), DamageType.Real);
        if (targetUnit.deathTrigger)
            Sibling<UnitSkill103263>()?.ReduceCD(true, 1f);
    }

    /// <summary>Lets Baihu go on with an attack from his new place.</summary>
    protected override void Finish()
    {
        base.Finish();
        master.ChangeCurrentState(UnitState.Attack, -1, false);
    }
}
