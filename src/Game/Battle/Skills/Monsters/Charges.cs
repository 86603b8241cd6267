namespace Quillmark;

// Monsters that prepare their attack: in hiding, at a gallop, or in a charge at the wall.

/// <summary>Invisible and slower until the first attack, which is stronger. A bullet that hits the owner reveals him, too.</summary>
public sealed class UnitSkill18 : UnitSkill
{
    public bool effectExist = true;

    public override void InitOK()
    {
        On(Ev.Sneak, () => effectExist);
        On(Ev.MoveSpeedPct, _ => effectExist ? -0.3 : 0);
        On(Ev.Attack, (package, _) =>
        {
            if (effectExist && package is DamagePackage hit)
                hit.AdjustDamagePct(Num(0));
            effectExist = false;
        });
        On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (!hit.dodged && hit.damageSource == DamageSource.Attack && (hit.damageTag & DamageTag.Bullet) != 0)
                effectExist = false;
        });
    }

    public void ReSneak() => effectExist = true;
}

/// <summary>Some hits do nothing while UnitSkill18 hides the owner.</summary>
public sealed class UnitSkill59 : UnitSkill
{
    bool isHidden;

    public override void InitOK()
    {
        var dust = Show("xiaoguai_SandsScorpion_Skill01", master, SocketName.Mid, Endless);
        On(Ev.TimeUpdate, () =>
        {
            isHidden = Sibling<UnitSkill18>() is { effectExist: true };
            dust.IsShown = isHidden;
        });
        On(Ev.BeforeSufferDamage, (hit, guard) =>
        {
            if (isHidden && Chance(Pct(0)))
                guard.immueDamageType |= hit.damageType;
        });
    }
}

/// <summary>Each second at a gallop makes the owner faster and his next attack stronger, up to four times.</summary>
public sealed class UnitSkill19 : UnitSkill
{
    const int Most = 4;
    const float SecondsEach = 1f;

    int layers;
    float galloped;

    public override void InitOK()
    {
        var glow = Show("xiaoguai_LizardmanCavalry_chongfeng", master, SocketName.Mid, Endless);
        glow.IsShown = false;
        On(Ev.TimeUpdate, () =>
        {
            Gallop();
            glow.IsShown = layers == Most;
        });
        On(Ev.MoveSpeedPct, _ => layers * 0.25);
        On(Ev.Attack, (package, _) =>
        {
            if (package is DamagePackage hit)
                hit.AdjustDamagePct(layers + 1);
            Slow();
        });
    }

    /// <summary>Adds layers; -1 adds as many as there can be.</summary>
    public void AddLayer(int layer) => layers = layer == -1 ? Most : Math.Min(Most, layers + layer);

    void Gallop()
    {
        if (master.currentState == UnitState.Move)
        {
            galloped += BattleConst.deltaTime2;
            if (SecondsEach <= galloped)
            {
                galloped -= SecondsEach;
                AddLayer(1);
            }
        }
        else if (master.currentState != UnitState.Attack)
            Slow();
    }

    void Slow() => (layers, galloped) = (0, 0f);
}

/// <summary>Runs at the wall without fighting anybody on the way, and then casts a skill.</summary>
public abstract class Charge(int follower) : UnitSkill
{
    /// <summary>Whether the charge is still on.</summary>
    public bool active = true;

    public override void InitOK()
    {
        On(Ev.Assault, _ => active);
        On(Ev.TimeUpdate, () =>
        {
            if (active)
                Watch();
        });
    }

    public bool GetState() => active;

    public void RushEnd() => active = false;

    protected abstract void Watch();

    protected void EndWithCast()
    {
        RushEnd();
        Compel(master, follower);
    }
}

/// <summary>Charges until it has crossed the middle of the field. A stun ends the charge without the cast.</summary>
public sealed class UnitSkill1003() : Charge(follower: 131)
{
    public override void InitOK()
    {
        base.InitOK();
        On(Ev.MoveSpeedPct, _ => active ? Pct(0) : 0);
    }

    protected override void Watch()
    {
        if (master.currentState == UnitState.Stun)
            RushEnd();
        else if (Battle.IsUnitOverCenterLine(master))
            EndWithCast();
    }
}

/// <summary>Charges until its first attack.</summary>
public sealed class UnitSkill1004() : Charge(follower: 1007)
{
    protected override void Watch()
    {
        if (master.currentState == UnitState.Attack)
            EndWithCast();
    }
}

/// <summary>Never stops charging and can't be pushed; its attacks also hit the units around their target.</summary>
public sealed class UnitSkill1006 : UnitSkill
{
    public override void InitOK()
    {
        if (Sibling<UnitSkill10>() == null)
            master.AddSkill(10, 1);
        On(Ev.Assault, static _ => true);
        On(Ev.BeforeCauseDamage, static (hit, guard) =>
        {
            if (hit.damageSource == DamageSource.Attack)
                BattleCore.SputteringDamage(guard.Unit, new DamagePackage(hit) { damageSource = DamageSource.Skill }, 20f);
        });
    }
}
