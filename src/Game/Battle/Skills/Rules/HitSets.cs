namespace Quillmark;

// Equipment sets that react to single hits that the wearer deals or takes.

public sealed class UnitSkill200001 : UnitSkill
{
    public override void InitOK() => On(Ev.SufferDamagePct, (hit, _) =>
    {
        if (hit.damageSource != DamageSource.Attack || !Chance(Pct(0)))
            return 0;
        ShowName();
        return Pct(1);
    });
}

/// <summary>An attack on the wearer can heal him, at most once a second.</summary>
public sealed class UnitSkill200002 : UnitSkill
{
    const float Pause = 1f;

    float last = -Pause;

    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, _) =>
    {
        if (hit.damageSource != DamageSource.Attack || !(Battle.BattleTime - last > Pause) || !Chance(Pct(0)))
            return;
        last = Battle.BattleTime;
        Heal(master, master.MaxHP * Pct(1));
        ShowName();
    });
}

/// <summary>More direct hits against targets that have a larger share of their hit points left than the wearer.</summary>
public sealed class UnitSkill200003 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, target) =>
    {
        if (!(master.HPPct < target.HPPct) || package is not DamagePackage hit)
            return;
        hit.directHitExtraRate += Pct(0);
        ShowName();
    });
}

/// <summary>The first hit on the wearer deals no damage.</summary>
public sealed class UnitSkill200004 : UnitSkill
{
    public override void InitOK() => On(Ev.BeforeSufferDamage, (_, guard) =>
    {
        guard.immueDamageType = DamageType.All;
        RemoveSelf();
    });
}

/// <summary>The wearer's first attack is stronger and critical.</summary>
public sealed class UnitSkill200006 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, _) =>
    {
        if (package is not DamagePackage hit)
            return;
        hit.AdjustDamagePct(1 + Pct(0));
        hit.criticalExtraRate += 999999;
        RemoveSelf();
        ShowName();
    });
}

/// <summary>Deals more damage under a condition on the hit points of the wearer or the target.</summary>
public abstract class HurtsMore(Func<BattleUnit, BattleUnit, double, bool> when) : UnitSkill
{
    public override void InitOK() => On(Ev.CauseDamagePct, (_, guard) =>
    {
        if (!when(master, guard.Unit, Pct(0)))
            return 0;
        if (TellsEachTime)
            ShowName();
        return Pct(1);
    });

    protected virtual bool TellsEachTime => true;
}
public sealed class UnitSkill200009() : HurtsMore(static (_, target, share) => target.HPPct > share);
public sealed class UnitSkill200012() : HurtsMore(static (_, target, share) => target.HPPct < share);
public sealed class UnitSkill200021() : HurtsMore(static (owner, _, share) => owner.HPPct < share)
{
    protected override bool TellsEachTime => false;

    public override void InitOK()
    {
        base.InitOK();
        ShowName();
    }
}

/// <summary>An attack can stun, at most once a second.</summary>
public sealed class UnitSkill200010 : UnitSkill
{
    const float Pause = 1f;

    float last = -Pause;

    public override void InitOK() => On(Ev.Attack, (package, _) =>
    {
        if (!(Battle.BattleTime - last > Pause) || !Chance(Pct(0)))
            return;
        last = Battle.BattleTime;
        (package.buffList ??= []).Add(Stun(Sec(1)));
        ShowName();
    });
}

/// <summary>Reduces the damage of attacks of the element that beats the wearer's.</summary>
public sealed class UnitSkill200013 : UnitSkill
{
    public override void InitOK() => On(Ev.SufferDamagePct, (hit, _) =>
        hit.damageSource == DamageSource.Attack && master.property == Beaten(hit.property) ? Pct(0) : 0);

    static int Beaten(int element) => element switch { 4 => 1, 6 => 5, _ => element + 1 };
}

/// <summary>Attacks on stunned, frightened or charmed enemies are stronger.</summary>
public sealed class UnitSkill200017 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, target) =>
    {
        if (package is not DamagePackage hit || target.camp == master.camp
            || !target.IsFear && !target.IsConfuse && target.currentState != UnitState.Stun)
            return;
        hit.AdjustDamagePct(1 + Pct(0));
        ShowName();
    });
}

/// <summary>Can return a share of the damage that the wearer takes.</summary>
public sealed class UnitSkill200018 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, suffered) =>
    {
        if (suffered <= 0 || hit.isAnswer || !Chance(Pct(0)))
            return;
        Retaliate(hit.source, Pct(1) * suffered);
        ShowName();
    });
}

/// <summary>Attacks heal the wearer by a share of their damage.</summary>
public sealed class UnitSkill200023 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterCauseDamage, (hit, _, dealt) =>
    {
        if (dealt <= 0 || hit.damageSource != DamageSource.Attack)
            return;
        Heal(master, Pct(0) * dealt);
        ShowName();
    });
}

/// <summary>Each death of a hero, on either side, raises the damage of the wearer's skills.</summary>
public sealed class UnitSkill200024 : UnitSkill
{
    int fallen;

    public override void InitOK()
    {
        On(Battle.events, Ev.UnitDead, dead =>
        {
            if (!dead.isHero)
                return;
            fallen++;
            ShowName();
        });
        On(Ev.CauseDamagePct, (hit, _) => hit.damageSource == DamageSource.Skill ? Math.Min(1, Pct(0) * fallen) : 0);
    }
}
