namespace Quillmark;

// Monsters that answer a hit.

/// <summary>Each hit makes it wilder. Others can drive it on, too.</summary>
public sealed class UnitSkill14 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (_, _, suffered) =>
    {
        if (suffered > 0)
            TriggerEffect(1);
    });

    /// <summary>-1 for as many layers as there can be.</summary>
    public void TriggerEffect(int layer) => Give(master, Buff(14).Worth(Pct(0), Pct(1)).Layers(layer));
}

/// <summary>Now and then a hit makes it burst out against all near it.</summary>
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

/// <summary>It whirls around itself. What it dodges leaves it cold.</summary>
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

/// <summary>Thorns: who strikes it from near hurts himself.</summary>
public sealed class UnitSkill61 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, suffered) =>
    {
        if (suffered > 0 && !hit.isAnswer && (hit.damageTag & DamageTag.Near) != 0)
            Answer(hit.source, Pct(0) * suffered);
    });
}

/// <summary>Whoever hits it carries something away.</summary>
public sealed class UnitSkill89 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterSufferDamage, (hit, _, _) => Give(hit.source, Buff(Int(1)).Layers(Int(0))));
}

/// <summary>Withstands one element, and each hit of that element changes it for a while.</summary>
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
