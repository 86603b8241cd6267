namespace Quillmark;

// Monsters that react to hits.

/// <summary>Each hit that damages the owner strengthens him by a layer; other skills can add layers, too.</summary>
public sealed class UnitSkill14 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, suffered) =>
    {
        if (suffered > 0)
            TriggerEffect(1);
    });

    /// <summary>Adds layers; -1 adds as many as there can be.</summary>
    public void TriggerEffect(int layer) => Give(master, Buff(14).Worth(Pct(0), Pct(1)).Layers(layer));
}

/// <summary>A hit on the owner can make him hit all enemies nearby.</summary>
public abstract class Outburst(string look, float range, float last, SocketName at = SocketName.Root) : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, _) =>
    {
        if (Battle.BattleTime - last < Sec(2) || !Heeds(hit) || !Chance(Pct(0)))
            return;
        last = Battle.BattleTime;
        TriggerEffect();
    });

    protected virtual bool Heeds(DamagePackage hit) => true;

    public virtual void TriggerEffect()
    {
        var near = Enemies.Within(range);
        Show(look, master, at).Over(near.Area);
        foreach (var enemy in near)
            Strike(enemy, Pct(1));
    }
}
public sealed class UnitSkill29() : Outburst("Way_flames", range: 3f, last: -999f);

/// <summary>A whirl around the owner. Dodged hits don't cause it.</summary>
public abstract class Whirlwind() : Outburst("BOSS_DesertLizard_Skill01", range: 5f, last: 0f, SocketName.Mid)
{
    protected override bool Heeds(DamagePackage hit) => !hit.dodged;

    public override void TriggerEffect()
    {
        master.CrossFadeAnimator("Whirlwind", 0.1f, 1, 0f);
        base.TriggerEffect();
    }
}
public sealed class UnitSkill63 : Whirlwind;
public sealed class UnitSkill96 : Whirlwind;

/// <summary>Returns a share of the damage of melee hits.</summary>
public sealed class UnitSkill61 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, suffered) =>
    {
        if (suffered > 0 && !hit.isAnswer && (hit.damageTag & DamageTag.Near) != 0)
            Retaliate(hit.source, Pct(0) * suffered);
    });
}

/// <summary>Gives a buff to each unit that hits the owner.</summary>
public sealed class UnitSkill89 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, _) => Give(hit.source, Buff(Int(1)).Layers(Int(0))));
}

/// <summary>Takes less damage from one element, and gets a buff for a while from each hit of that element.</summary>
public abstract class ElementSkin(int element, int buff) : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.SufferDamagePct, SufferDamagePct);
        On(Ev.AfterSufferDamage, AfterSufferDamage);
    }

    public double SufferDamagePct(DamagePackage hit, DefensePackage guard) => hit.property == element ? Pct(0) : 0;

    public void AfterSufferDamage(DamagePackage hit, DefensePackage guard, double suffered)
    {
        if (hit.property == element)
            Give(master, Buff(buff).For(Sec(2)).Worth(Pct(1)));
    }
}
public sealed class UnitSkill3050() : ElementSkin(element: 1, buff: 30501);
public sealed class UnitSkill3051() : ElementSkin(element: 2, buff: 30511);
public sealed class UnitSkill3052() : ElementSkin(element: 3, buff: 30521);
public sealed class UnitSkill3053() : ElementSkin(element: 4, buff: 30531);
public sealed class UnitSkill3054() : ElementSkin(element: 5, buff: 30541);
public sealed class UnitSkill3055() : ElementSkin(element: 6, buff: 30551);
