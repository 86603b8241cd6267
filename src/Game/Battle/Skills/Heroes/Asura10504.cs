namespace Quillmark;

/// <summary>
/// Asura, slot 1: each attack, his or on him, adds rage, which raises the damage he deals and takes. From 100 on his hits heal him, from
/// 200 on he takes no extra damage, and 300 are spent to revive him.
/// </summary>
public sealed class UnitSkill105041 : UnitSkill
{
    const int Most = 300, Tier = 100;

    Particle? fire;
    int effectLayer;

    public int EffectLayer
    {
        get => effectLayer;
        set
        {
            var before = effectLayer / Tier;
            effectLayer = Math.Min(value, Most);
            if (effectLayer / Tier != before)
                Burn();
        }
    }

    public override void InitOK()
    {
        On(Ev.Attack, (_, _) => EffectLayer += Int(3));
        On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (hit.damageSource == DamageSource.Attack)
                EffectLayer += Int(3);
        });
        On(Ev.CauseDamagePct, (_, _) => Pct(0) * effectLayer);
        On(Ev.SufferDamagePct, (_, _) => effectLayer >= 2 * Tier ? 0 : -Pct(0) * effectLayer);
        On(Ev.AfterCauseDamage, (_, _, dealt) =>
        {
            if (effectLayer >= Tier)
                Heal(master, Pct(1) * dealt);
        });
        On(Ev.Dead, () =>
        {
            if (effectLayer >= Most)
                Revive(master, master.MaxHP * Pct(2), then: () => EffectLayer = 0);
        });
        On(Ev.Reborn, () =>
        {
            if (fire != null)
                Burn();
        });
    }

    void Burn()
    {
        fire?.Delete();
        fire = Show($"Hero_Asura_kuanghua{effectLayer / Tier}", master, seconds: Endless);
    }
}

/// <summary>Slot 2: the next attack hits several times. The cooldown starts with that attack.</summary>
public sealed class SkillEffect105042 : SkillEffect
{
    const float Never = -1e12f;

    protected override Steps Act()
    {
        Play(1, "Hero_Asura_Skill01");
        yield return At(0.66f);

        Commit();
        var skill = master.GetUnitSkill(id);
        skill?.ReduceCD(false, Never);
        IBattleEventSystem? next = null;
        next = master.events.On(Ev.BeforeCauseDamage, (blow, guard) =>
        {
            if (blow.damageSource != DamageSource.Attack)
                return;
            skill?.ResetCD();
            master.events.Off(Ev.BeforeCauseDamage, next);
            blow.AdjustDamagePct(Pct(1));
            for (var again = 1; again < Int(0); again++)
                BattleCore.HandlePackage(guard.Unit, new DamagePackage(blow));
        });
    }
}

/// <summary>Slot 3: a duel with the weakest enemy. Others hurt Asura less meanwhile, and a victory resets the cooldown.</summary>
public sealed class SkillEffect105043 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = Enemies.OffWall.Weakest(byShare: true)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(2, release: 1.33f);
        ShowCast("Hero_Asura_Skill02", seconds: Endless);
        yield return At(0.8f);

        Commit();
        if (Sibling<UnitSkill105041>() is { } rage)
            rage.EffectLayer += Int(2);
        if (target.deathTrigger || target.IsDead)
        {
            Release();
            yield break;
        }
        var hold = Buff(Taunted).For(Sec(0));
        hold.source = target;
        Give(master, hold);
        Give(target, Buff(Taunted).For(Sec(0)));
        On(Ev.SufferDamagePct, (hit, _) => hit.source == target ? 0 : Pct(1));
        On(Ev.Kill, (_, victim) =>
        {
            if (victim == target)
                master.ReduceSkillCD(id, true, 1f);
        });
        yield return Then(Sec(0));
    }
}
