namespace Quillmark;

/// <summary>Izanagi, slot 1: deals more damage until the first fatal hit. He survives it, and takes less damage from then on.</summary>
public sealed class UnitSkill104081 : UnitSkill
{
    /// <summary>1 before the first fatal hit, 2 after it.</summary>
    public int state = 1;

    public override void InitOK()
    {
        On(Ev.CauseDamagePct, (_, _) => state == 1 ? Pct(0) : 0);
        On(Ev.ExtraCriticalRate, _ => state == 1 ? Pct(1) : 0);
        On(Ev.SufferDamagePct, (_, _) => state == 2 ? Pct(4) : 0);
        On(Ev.BeforeSufferDamage, (hit, _) => hit.criticalExtraRate -= state == 2 ? Pct(1) : 0);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (state == 2 || !Spare(master, hp: 1))
                return;
            state = 2;
            Give(master, Buff(1040811).Worth(master.MaxHP * Pct(2) + master.MagicPower * Pct(3)));
        });
    }
}

/// <summary>Izanagi's casts reach farther in state 1, and all their hits are critical.</summary>
public abstract class IzanagiCast : SkillEffect
{
    protected bool isLarge;

    protected override Targets Struck => Enemies.InCircle(master.position, isLarge ? 15f : 10f);

    protected void ChooseForm() => isLarge = Sibling<UnitSkill104081>() is { state: 1 };

    protected void Cut(BattleUnit enemy, double factor, double plus = 0, DamageType? type = null, SingleBuff? with = null) =>
        Strike(enemy, factor, plus, type, with, keen: isLarge ? 999999 : 0);
}

/// <summary>Slot 2: pulls nearby enemies closer, then hits them. In state 2 it also stuns them.</summary>
public sealed class SkillEffect104082 : IzanagiCast
{
    public override bool CanUse()
    {
        ChooseForm();
        return Struck.Any();
    }

    protected override Steps Act()
    {
        Play(1);
        ShowHit(isLarge ? "Hero_YiNash_Skill01_2" : "Hero_YiNash_Skill01_1", master.position, master.transform.rotation);
        yield return At(0.6f);
        foreach (var enemy in Struck)
        {
            Pull(enemy, 0.6f);
            Cut(enemy, Pct(0));
        }
        yield return At(1.3f);

        Commit();
        foreach (var enemy in Struck)
            Cut(enemy, 0, master.ATK * Pct(1), DamageType.Physics, isLarge ? null : Stun(2f));
        yield return At(1.83f);
    }
}

/// <summary>Slot 3: hits all enemies near him. In state 2 it also shields him.</summary>
public sealed class SkillEffect104083 : IzanagiCast
{
    protected override Steps Act()
    {
        ChooseForm();
        Play(2);
        ShowHit(isLarge ? "Hero_YiNash_Skill02_2" : "Hero_YiNash_Skill02_1", master.position, master.transform.rotation);
        yield return At(1f);

        Commit();
        foreach (var enemy in Struck)
            Cut(enemy, Pct(0));
        if (!isLarge)
            Give(master, Buff(1040831).For(6f).Worth(master.MaxHP * Pct(1) + master.MagicPower * Pct(2))
                .With(Ev.SufferDamagePct, (_, _) => Pct(3)));
        yield return At(1.66f);
    }
}
