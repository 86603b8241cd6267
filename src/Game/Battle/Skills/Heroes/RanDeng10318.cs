namespace Quillmark;

/// <summary>Ran Deng, slot 1: takes less damage from units beyond his own range, and hits them back.</summary>
public sealed class UnitSkill103181 : UnitSkill
{
    protected override string Sign => "Hero_lightAlamp_lingguang_FX-chest";

    public override void InitOK()
    {
        On(Ev.AfterSufferDamage, (hit, _, suffered) =>
        {
            if (suffered > 0 && !hit.isAnswer && IsFar(hit.source))
                Retaliate(hit.source, master.MagicPower * Pct(1), DamageType.Magic);
        });
        On(Ev.SufferDamagePct, (hit, _) => IsFar(hit.source) ? Pct(0) : 0);
        Give(master, Buff(2053));
    }

    bool IsFar(BattleUnit unit) => !master.IsTargetInAttackRange(unit);
}

/// <summary>Slot 2: hits random enemies several times. Each hit lengthens all cooldowns of its target.</summary>
public sealed class SkillEffect103182 : SkillEffect
{
    public override bool CanUse() => Enemies.Random() != null;

    protected override Steps Act()
    {
        Play(1, "Hero_lightAlamp_Skill01");
        yield return At(1f);
        for (var flame = 0; flame < Num(0); flame++)
        {
            if (Enemies.Random() is not { } enemy)
                continue;
            Strike(enemy, Pct(1));
            enemy.ReduceSkillCD(-1, false, -Sec(2));
            Show("Hero_lightAlamp_Skill01_1", enemy.position);
        }
    }
}

/// <summary>Slot 3: removes the negative buffs of all allies and shields them. The other allies' skills are ready at once.</summary>
public sealed class SkillEffect103183 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2, "Hero_lightAlamp_Skill02");
        yield return At(0.26f);

        Commit();
        var worth = master.MagicPower * Pct(0);
        foreach (var ally in Allies.WithComing)
        {
            ally.DispelAllBuffs(BuffTag.Negative);
            Give(ally, Buff(1031831).Worth(worth));
        }
        foreach (var ally in Allies.Except(master))
            ally.ReduceSkillCD(-1, true, 1f);
        yield return At(0.7f);
    }
}
