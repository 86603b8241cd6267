namespace Quillmark;

// Monsters that gather force: in hiding, on the run, or straight at the wall.

/// <summary>Unseen and slow until it strikes. An arrow that finds it gives it away, too.</summary>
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

/// <summary>While hidden, many a hit goes past it.</summary>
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

/// <summary>Each second at a gallop makes it faster and its next blow stronger, four times.</summary>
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

    /// <summary>-1 for as many as it can have.</summary>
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

/// <summary>Runs at the wall and minds nobody; at the end of the run it casts.</summary>
public abstract class Charge(int follower) : UnitSkill
{
    /// <summary>It runs.</summary>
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

/// <summary>Until it has crossed the middle of the field. A stun stops it, and then there is no cast.</summary>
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

/// <summary>Until its first attack.</summary>
public sealed class UnitSkill1004() : Charge(follower: 1007)
{
    protected override void Watch()
    {
        if (master.currentState == UnitState.Attack)
            EndWithCast();
    }
}

/// <summary>Never stops, can't be moved, and its blows shake all who stand near.</summary>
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
