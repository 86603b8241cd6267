namespace Quillmark;

// Skills that reduce or block the damage that a monster takes.

/// <summary>Every hit takes only one hit point.</summary>
public sealed class UnitSkill5 : UnitSkill
{
    public override void InitOK() => On(Ev.SufferDamageNum, static (_, _, amount) => amount - 1);
}

/// <summary>Reduces the damage of certain hits.</summary>
public abstract class Armour(string sign, Func<DamagePackage, bool> against) : UnitSkill
{
    protected override string Sign => sign;

    public override void InitOK() => On(Ev.SufferDamagePct, (hit, _) => against(hit) ? Pct(0) : 0);
}

/// <summary>Reduces the damage of ranged attacks and stops bullets.</summary>
public sealed class UnitSkill9()
    : Armour("Way_noarrows", static hit => hit.damageSource == DamageSource.Attack && (hit.damageTag & DamageTag.Far) != 0)
{
    public override void InitOK()
    {
        On(Ev.Barrier, static _ => true);
        base.InitOK();
    }
}
public sealed class UnitSkill49() : Armour("Way_noblades", static hit => hit.damageType == DamageType.Physics);
public sealed class UnitSkill99() : Armour("Way_nospells", static hit => hit.damageSource == DamageSource.Skill);

/// <summary>A shell that reduces the damage of hits from behind and, by another share, from the side.</summary>
public sealed class UnitSkill27 : UnitSkill
{
    public override void InitOK() => On(Ev.SufferDamagePct, (hit, _) =>
        Space.Angle(master.transform.InverseTransformPoint(hit.source.position), Vector3.UnitZ) switch
        {
            <= 45f => 0,
            <= 135f => Pct(1),
            _ => Pct(0),
        });
}

/// <summary>Some melee hits do nothing.</summary>
public sealed class UnitSkill43 : UnitSkill
{
    protected override string Sign => "xiaoguai_GoblinAssassin_ningfeng";
    protected override SocketName SignAt => SocketName.Chest;

    public override void InitOK() => On(Ev.BeforeSufferDamage, (hit, guard) =>
    {
        if ((hit.damageTag & DamageTag.Near) != 0 && Chance(Pct(0)))
            guard.immueDamageTag |= DamageTag.Near;
    });
}

/// <summary>Some physical hits do nothing.</summary>
public sealed class UnitSkill76 : UnitSkill
{
    public override void InitOK() => On(Ev.BeforeSufferDamage, (hit, guard) =>
    {
        if (hit.damageType == DamageType.Physics && Chance(Pct(0)))
            guard.immueDamageType |= DamageType.Physics;
    });
}

/// <summary>The first hits by skills do nothing.</summary>
public sealed class UnitSkill100 : UnitSkill
{
    int left;

    public override void InitOK()
    {
        left = Int(0);
        On(Ev.BeforeSufferDamage, (hit, guard) =>
        {
            if (left <= 0 || hit.damageSource != DamageSource.Skill)
                return;
            left--;
            guard.immueDamageSource |= DamageSource.Skill;
        });
    }
}

/// <summary>A shield that blocks a number of hits.</summary>
public sealed class UnitSkill9513 : UnitSkill
{
    int remainCount;
    Particle? shield;

    public int RemainCount
    {
        get => remainCount;
        set
        {
            if (value <= 0)
            {
                RemoveSelf();
                return;
            }
            shield ??= Show("xiaoguai_VoidDevil_beidong", master, seconds: Endless);
            remainCount = value;
        }
    }

    public override void InitOK()
    {
        RemainCount = Int(0);
        On(Ev.BeforeSufferDamage, (_, guard) =>
        {
            guard.Refuse();
            RemainCount--;
        });
    }
}

/// <summary>Some hits do nothing while no enemy stands next to the owner.</summary>
public sealed class UnitSkill107 : UnitSkill
{
    long lookedAt;
    bool isAlone;

    public override void InitOK() => On(Ev.BeforeSufferDamage, (_, guard) =>
    {
        if (lookedAt != Battle.fixedNum)
            (lookedAt, isAlone) = (Battle.fixedNum, !Enemies.Within(3f).Any());
        if (isAlone && Chance(Pct(0)))
            guard.Refuse();
    });
}

/// <summary>While the owner has a shield, no hit takes hit points, not even the one that breaks it.</summary>
public sealed class UnitSkill108 : UnitSkill
{
    double? kept;

    public override void InitOK()
    {
        On(Ev.BeforeSufferDamage, (_, _) => kept = master.Shield > 0 ? master.HP : null);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (kept is { } life)
                (master.deathTrigger, master.HP) = (false, life);
        });
    }
}

/// <summary>
/// While the shield is up, the owner is slower and takes less damage, and ranged attacks only cost charges. Without charges the shield
/// breaks and the owner is stunned; after a while it is up again.
/// </summary>
public abstract class ShieldStance : UnitSkill
{
    public int remainCount;

    Countdown recovery;
    Particle? shield;

    public int RemainCount
    {
        get => remainCount;
        set
        {
            var (isUp, wasUp) = (value > 0, remainCount > 0);
            remainCount = value;
            if (isUp == wasUp)
                return;
            Lift(isUp);
            if (isUp)
                return;
            Force(master, Stun(Sec(3)));
            recovery.Set(Sec(4));
        }
    }

    public override void InitOK()
    {
        RemainCount = Int(2);
        AtEnd(() => Lift(false));
        On(Ev.SufferDamagePct, (hit, _) => Stop(hit));
        On(Ev.MoveSpeedPct, _ => remainCount > 0 ? -(float)Pct(0) : 0);
        On(Ev.TimeUpdate, () =>
        {
            if (recovery.Ends())
                RemainCount = Int(2);
        });
    }

    double Stop(DamagePackage hit)
    {
        if (remainCount <= 0)
            return 0;
        if (hit.damageSource != DamageSource.Attack || (hit.damageTag & DamageTag.Far) == 0)
            return Pct(1);
        RemainCount--;
        return 1;
    }

    void Lift(bool up)
    {
        master.CrossFadeAnimator(up ? "ShieldBlend1" : "ShieldBlend0", 0.1f, 1, 0f);
        if (up)
            shield ??= Show("xiaoguai_LizardmanWarrior_Skill01", master, seconds: Endless);
        if (shield != null)
            shield.IsShown = up;
    }
}
public sealed class UnitSkill16 : ShieldStance;
public sealed class UnitSkill2008 : ShieldStance;

/// <summary>Gives the owner two skills for fighting without a shield when that of UnitSkill16 first breaks.</summary>
public sealed class UnitSkill38 : UnitSkill
{
    public override void InitOK()
    {
        if (Sibling<UnitSkill16>() is { } stance)
            On(Ev.TimeUpdate, () => Change(stance));
    }

    void Change(UnitSkill16 stance)
    {
        if (stance.remainCount > 0)
            return;
        foreach (var skill in (int[])[43, 2])
            if (!master.IsSkillExist(skill))
                master.AddSkill(skill, 1);
        RemoveSelf();
    }
}
