namespace Quillmark;

/// <summary>Halvorsk, slot 1: gives all allies a shield and more attack soon after the start.</summary>
public sealed class UnitSkill105101 : UnitSkill
{
    public override void InitOK() => In(0.6f, () =>
    {
        foreach (var ally in Allies.WithComing)
            Give(ally, Buff(1051011).Worth(ally.MaxHP * Pct(0), Pct(1)));
    });
}

/// <summary>Slot 2: keeps hitting the ground ahead for a while. If the cast is cancelled, he gets a shield.</summary>
public sealed class SkillEffect105102 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(Beside(ahead: 8f), 5f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        AtEnd(() =>
        {
            if (!conjured && !Battle.ended)
                Give(master, Buff(1051021).Worth(master.MagicPower * Pct(3)));
        });
        ShowCast("Hero_Halvorsk_Skill01", seconds: Endless);
        yield return At(0.66f);
        var pause = 1f / Int(1);
        var left = pause;
        for (var end = Then(Sec(0)); ;)
        {
            left -= BattleConst.deltaTime2;
            if (left <= 0f)
            {
                left += pause;
                foreach (var enemy in Struck)
                    Strike(enemy, Pct(2));
            }
            if (age >= end)
                break;
            yield return NextTick;
        }
        Commit();
        Animate("Skill1Over");
        yield return NextTick;
    }
}

/// <summary>Slot 3: a tiger kills all enemies ahead until it bites a boss or a hero, which heals Halvorsk.</summary>
public sealed class SkillEffect105103 : SkillEffect
{
    const float Reach = 2f;

    public override bool CanUse() => Enemies.OffWall.InStrip(Reach, length: 100f).Any();

    protected override Steps Act()
    {
        Play(2, "Hero_Halvorsk_Skill02", release: 1.66f);
        yield return At(1f);
        var tiger = BattleCore.CreateProjectile(AppConst.ParticlePrefabPath + "Hero_Halvorsk_Skill02_1", master.position,
            master.transform.rotation, Vector3.One);
        tiger.Init(Beside(ahead: 100f), 30f, false, null);
        while (!tiger.destroyed)
        {
            yield return NextTick;
            if (!tiger.destroyed)
                Hunt(tiger);
        }
    }

    void Hunt(Projectile tiger)
    {
        foreach (var enemy in Enemies.OffWall)
        {
            if (BattleCore.GetDistanceContainsRadius(enemy, tiger.transform.position) > Reach)
                continue;
            if (!enemy.isBoss && (!enemy.isHero || enemy.isPhantom))
            {
                Kill(enemy);
                continue;
            }
            var bitten = Strike(enemy, 0, Math.Min(enemy.MaxHP * Pct(0), master.MagicPower * Pct(1)), DamageType.Real);
            if (bitten > 0)
                Heal(master, bitten * Pct(2));
            Show("Hero_Halvorsk_Skill02_2", tiger.transform.position, tiger.transform.rotation);
            tiger.BeEliminated();
            return;
        }
    }
}
