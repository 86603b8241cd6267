namespace Quillmark;

// Equipment sets that work while a condition holds, or once after an event.

/// <summary>Starts the battle with a shield.</summary>
public sealed class UnitSkill200005 : UnitSkill
{
    public override void InitOK()
    {
        Give(master, Buff(3000051).Worth(master.MaxHP * Pct(0)));
        ShowName();
    }
}

/// <summary>Blocks and counters more often while the wearer has a shield.</summary>
public sealed class UnitSkill200007 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.ExtraBlockRate, Extra);
        On(Ev.ExtraCounterRate, Extra);
        ShowName();
    }

    double Extra(BattleUnit owner) => owner.Shield > 0 ? Pct(0) : 0;
}

/// <summary>Raises the healing that the wearer gives and gets.</summary>
public sealed class UnitSkill200008 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.RecoverMultiper, _ => Pct(0));
        On(Ev.CureMultiper, _ => Pct(0));
        ShowName();
    }
}

public sealed class UnitSkill200011 : Feast
{
    protected override void Tell() => ShowName();
}

/// <summary>Can take a part of the damage of the weakest other hero. If the wearer is on the wall, the wall takes it.</summary>
public sealed class UnitSkill200014 : UnitSkill
{
    BattleUnit? ward;
    IBattleEventSystem? guard;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            var weakest = GetUnit();
            if (weakest == ward)
                return;
            RemoveSufferDamage();
            ward = weakest;
            AddSufferDamage();
        });
        AtEnd(RemoveSufferDamage);
    }

    /// <summary>Returns the other hero with the lowest share of hit points.</summary>
    public BattleUnit? GetUnit()
    {
        var (weakest, least) = (default(BattleUnit), 2.0);
        foreach (var ally in Allies.OffWall.WithComing)
            if (ally != master && ally.isHero && ally.HPPct < least)
                (weakest, least) = (ally, ally.HPPct);
        return weakest;
    }

    public void AddSufferDamage() => guard = ward?.events.On(Ev.SufferDamageNum, SufferDamageNum);

    public void RemoveSufferDamage() => ward?.events.Off(Ev.SufferDamageNum, guard);

    public double SufferDamageNum(DamagePackage hit, DefensePackage victim, double amount)
    {
        if (master.IsDead || !Chance(Pct(0)))
            return 0;
        ShowName();
        var share = amount * Pct(1);
        var bearer = master.onWall ? Commander?.wall : master;
        if (bearer != null)
            BattleCore.HandlePackage(bearer, new DamagePackage(hit.source, 0, share, damageTag) { damageType = DamageType.Real });
        return share;
    }
}

/// <summary>The wearer explodes when he dies.</summary>
public sealed class UnitSkill200015 : UnitSkill
{
    public override void InitOK() => On(Ev.Dead, () =>
    {
        ShowName();
        Show("baozibaozha", master.positionMid, master.transform.rotation);
        foreach (var enemy in Enemies.OffWall.Within(5f))
            Strike(enemy, Pct(0));
    });
}

/// <summary>Shortens the wearer's cooldowns after the first death of a hero, on either side.</summary>
public sealed class UnitSkill200016 : UnitSkill
{
    public override void InitOK() => On(Battle.events, Ev.UnitDead, dead =>
    {
        if (!dead.isHero)
            return;
        RemoveSelf();
        Give(master, Buff(3000161).Worth(Pct(0)));
        ShowName();
    });
}

/// <summary>Instead of dying, the wearer fights on for a while as a ghost, and then dies for good.</summary>
public sealed class UnitSkill200019 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, _) =>
    {
        if (master.HP > 0 || master.GhostState)
            return;
        Haunt(master, Sec(0), () => master.HP = 0);
        Doom(master);
        ShowName();
    });
}

/// <summary>Heals the wearer once a second while he is low on hit points.</summary>
public sealed class UnitSkill200020 : UnitSkill
{
    public override void InitOK()
    {
        var second = new Interval(1f, carry: true);
        On(Ev.TimeUpdate, () =>
        {
            if (master.HPPct >= Pct(0))
                second = new Interval(1f, carry: true);
            else if (second.Strikes())
            {
                Heal(master, master.MaxHP * Pct(1));
                ShowName();
            }
        });
    }
}

/// <summary>Raises the attack speed while the wearer has enough hit points, by another share on the wall.</summary>
public sealed class UnitSkill200022 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.AttackSpeed, _ => master.HPPct < Pct(0) ? 0 : master.onWall ? Pct(2) : Sec(1) / 100f);
        ShowName();
    }
}
