namespace Quillmark;

// Monsters whose hits do more than damage.

/// <summary>Attacks give their target a buff.</summary>
public sealed class UnitSkill22 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, _) =>
    {
        if (package is DamagePackage hit)
            (hit.buffList ??= []).Add(Buff(Int(0)));
    });
}

/// <summary>Gives a buff to each unit that a hit has damaged.</summary>
public abstract class Sting : UnitSkill
{
    public override void InitOK() => On(Ev.AfterCauseDamage, (hit, victim, dealt) =>
    {
        if (Stings(hit, dealt))
            Give(victim.Unit, Venom);
    });

    protected abstract SingleBuff Venom { get; }
    protected virtual bool Stings(DamagePackage hit, double dealt) => dealt > 0;
}
public sealed class UnitSkill57 : Sting
{
    protected override SingleBuff Venom => Buff(Int(1)).Layers(Int(0)).For(Sec(2));
}
public sealed class UnitSkill74 : Sting
{
    protected override SingleBuff Venom => Buff(Int(0)).For(Sec(2)).Worth(master.MagicPower * Pct(1));
}
public sealed class UnitSkill103 : Sting
{
    protected override SingleBuff Venom => Buff(Int(0)).For(Sec(1));
}

/// <summary>Works with every hit that isn't dodged, even if it deals no damage.</summary>
public abstract class SureSting : Sting
{
    protected override SingleBuff Venom => Buff(Int(1)).Layers(Int(0));
    protected override bool Stings(DamagePackage hit, double dealt) => !hit.dodged;
}
public sealed class UnitSkill90 : SureSting;
public sealed class UnitSkill91 : SureSting;
public sealed class UnitSkill92 : SureSting;

/// <summary>Each hit adds a mark to its target and deals more damage for each mark there.</summary>
public sealed class UnitSkill28 : UnitSkill
{
    const int Mark = 1028;

    public override void InitOK() => On(Ev.CauseDamagePct, (_, victim) =>
    {
        Give(victim.Unit, Buff(Mark).For(Sec(1)));
        return Pct(0) * (victim.Unit.GetBuffById(Mark)?.layer ?? 0);
    });
}

/// <summary>Kills a target that has enough marks of UnitSkill28; it can't be revived.</summary>
public sealed class UnitSkill112 : UnitSkill
{
    const int Mark = 1028;

    public override void InitOK() => On(Ev.AfterCauseDamage, (_, victim, _) =>
    {
        if (victim.Unit.GetBuffById(Mark) is not { } mark || mark.layer < Int(0))
            return;
        Doom(victim.Unit);
        Kill(victim.Unit, evenSteady: true);
    });
}

/// <summary>Spends one of the owner's other skills on a single stronger attack.</summary>
public sealed class UnitSkill33 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, _) =>
    {
        if (package is not DamagePackage hit || !master.IsSkillExist(Int(0)))
            return;
        hit.AdjustDamagePct(Pct(1));
        master.RemoveSkill(Int(0));
        Show("xiaoguai_GoblinAssassin_skill01", master, SocketName.Mid);
    });
}

/// <summary>Hits remove all positive buffs of their target. A label says so if the player's wall loses a shield.</summary>
public sealed class UnitSkill42 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterCauseDamage, (hit, victim, _) =>
    {
        if (hit.dodged)
            return;
        var unit = victim.Unit;
        var before = unit.events.Sum(Ev.Shield, unit);
        unit.DispelAllBuffs(BuffTag.Positive);
        var lost = before - unit.events.Sum(Ev.Shield, unit);
        if (lost > 0 && unit == Battle.wall)
            BattleUIManager.Instance?.ShowDamageLabel(lost, unit.LabelPlace, LabelKind.ShieldLoss, false);
    });
}

/// <summary>Attacks on poisoned targets are far more often critical.</summary>
public sealed class UnitSkill58 : UnitSkill
{
    const int Poison = 57;

    public override void InitOK() => On(Ev.Attack, (package, target) =>
    {
        if (package is DamagePackage hit && target.GetBuffById(Poison) is { } poison)
            hit.criticalExtraRate += poison.layer;
    });
}

/// <summary>A unit that the owner kills can be revived this time, but never again.</summary>
public sealed class UnitSkill56 : UnitSkill
{
    public override void InitOK() => On(Ev.Kill, static (_, victim) => victim.events.On(Ev.CantReborn, static _ => true));
}

/// <summary>Each death of an enemy hero strengthens the owner, and the hero can't be revived.</summary>
public sealed class UnitSkill110 : UnitSkill
{
    public override void InitOK() => On(Battle.events, Ev.UnitDead, dead =>
    {
        if (dead.camp == master.camp || !dead.isHero)
            return;
        Doom(dead);
        Give(master, Buff(110).Worth(Pct(0), Pct(1)));
    });
}

/// <summary>Heals itself when it kills an enemy.</summary>
public abstract class Feast : UnitSkill
{
    public override void InitOK() => On(Ev.Kill, (_, victim) =>
    {
        if (victim.camp == master.camp)
            return;
        Heal(master, master.MaxHP * Pct(0));
        Tell();
    });

    protected virtual void Tell() { }
}
public sealed class UnitSkill104 : Feast;

/// <summary>Hits push their target back and destroy a wall at once.</summary>
public sealed class UnitSkill94 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterCauseDamage, (_, victim, dealt) =>
    {
        if (dealt <= 0)
            return;
        if (victim.Unit == Battle.GetWall(master.enemyCamp))
            Kill(victim.Unit, evenSteady: true);
        else
            Push(victim.Unit, master.transform.forward, 5f, 1f);
    });
}

/// <summary>Each attack is several hits.</summary>
public sealed class UnitSkill75 : UnitSkill
{
    readonly HashSet<DamagePackage> attacks = [];

    public override void InitOK()
    {
        On(Ev.Attack, (package, _) =>
        {
            if (package is DamagePackage hit)
                attacks.Add(hit);
        });
        On(Ev.BeforeCauseDamage, (hit, victim) =>
        {
            if (!attacks.Remove(hit))
                return;
            hit.AdjustDamagePct(Pct(1));
            for (var more = 1; more < Int(0); more++)
                BattleCore.HandlePackage(victim.Unit, new DamagePackage(hit));
        });
    }
}

/// <summary>Each attack also hits the other enemies near the owner.</summary>
public sealed class UnitSkill81 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (_, target) =>
    {
        foreach (var enemy in Enemies.WithWalls.Except(target).Within(Sec(0)))
            Blow(enemy);
    });
}

/// <summary>Deals more damage for each kind of negative buff on the target.</summary>
public sealed class UnitSkill95 : UnitSkill
{
    public override void InitOK() => On(Ev.CauseDamagePct, (_, victim) => Pct(0) * victim.Unit.buffManager.buffList
        .Where(static buff => buff.tag == BuffTag.Negative).DistinctBy(static buff => buff.buffID).Count());
}

/// <summary>The first three attacks are always critical.</summary>
public sealed class UnitSkill98 : UnitSkill
{
    int left = 3;

    public override void InitOK()
    {
        Show("xiaoguai_DwarfBerserker_sanbanfu1", master, "Fx-LHand", Endless);
        Show("xiaoguai_DwarfBerserker_sanbanfu2", master, "Fx-RHand", Endless);
        On(Ev.Attack, (package, _) =>
        {
            if (package is not DamagePackage hit)
                return;
            hit.criticalExtraRate = 999;
            if (--left <= 0)
                RemoveSelf();
        });
    }
}

/// <summary>Deals more damage to the partner of the owner's element, and takes less from it.</summary>
public sealed class UnitSkill126 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.SufferDamagePct, (hit, _) => hit.source.property == Partner(master.property) ? Pct(0) : 0);
        On(Ev.CauseDamagePct, (_, victim) => victim.Unit.property == Partner(master.property) ? Pct(1) : 0);
    }
}
