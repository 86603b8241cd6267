namespace Quillmark;

// Sets of equipment that work on single hits: what their wearer deals, and what he suffers.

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

/// <summary>At most once a second a hit heals him.</summary>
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

/// <summary>Against the stronger his blows hit the mark.</summary>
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

/// <summary>The first hit of the battle does nothing.</summary>
public sealed class UnitSkill200004 : UnitSkill
{
    public override void InitOK() => On(Ev.BeforeSufferDamage, (_, guard) =>
    {
        guard.immueDamageType = DamageType.All;
        RemoveSelf();
    });
}

/// <summary>His first blow is a great one.</summary>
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

/// <summary>More damage when the hit points of one of the two are as they should be.</summary>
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

/// <summary>Now and then a blow stuns.</summary>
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

/// <summary>Withstands the element that beats his own.</summary>
public sealed class UnitSkill200013 : UnitSkill
{
    public override void InitOK() => On(Ev.SufferDamagePct, (hit, _) =>
        hit.damageSource == DamageSource.Attack && master.property == Beaten(hit.property) ? Pct(0) : 0);

    static int Beaten(int element) => element switch { 4 => 1, 6 => 5, _ => element + 1 };
}

/// <summary>Strikes the helpless harder.</summary>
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

/// <summary>Returns a share of what he suffers.</summary>
public sealed class UnitSkill200018 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, suffered) =>
    {
        if (suffered <= 0 || hit.isAnswer || !Chance(Pct(0)))
            return;
        Answer(hit.source, Pct(1) * suffered);
        ShowName();
    });
}

/// <summary>Lives on what his blows deal.</summary>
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

/// <summary>Each hero that falls, on either side, makes his skills stronger.</summary>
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
