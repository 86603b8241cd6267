namespace Quillmark;

// Casts that shoot a projectile.

/// <summary>Shoots a bullet straight ahead.</summary>
public abstract class BulletCast(int slot, float shot, float end) : SkillEffect
{
    protected override Steps Act()
    {
        Play(slot);
        Begin();
        yield return At(shot);
        Commit();
        Shoot(Int(0));
        yield return At(end);
    }

    protected virtual void Begin() { }
}
public sealed class SkillEffect60() : BulletCast(slot: 1, shot: 0.2f, end: 0.86f)
{
    protected override void Begin() => FaceAhead();
}
public sealed class SkillEffect73() : BulletCast(slot: 2, shot: 0.5f, end: 1f);

/// <summary>Usable only when the target is within reach.</summary>
public abstract class AimedBullet(int slot, float shot, float end, float reach = 0f) : BulletCast(slot, shot, end)
{
    public override bool CanUse() => HasTargetWithin(reach > 0f ? reach : master.baseAttackRange);
}
public sealed class SkillEffect39() : AimedBullet(slot: 1, shot: 0.2f, end: 0.86f);
public sealed class SkillEffect80() : AimedBullet(slot: 1, shot: 0.35f, end: 1f, reach: 20f);
public sealed class SkillEffect2056() : AimedBullet(slot: 1, shot: 1f, end: 1.5f);
public sealed class SkillEffect2059() : AimedBullet(slot: 1, shot: 0.3f, end: 1f);
public sealed class SkillEffect2027() : BulletCast(slot: 2, shot: 1f, end: 1.8f)
{
    public override bool CanUse() => HasTargetWithin(Math.Max(30f, master.baseAttackRange));
    protected override void Begin() => ShowCast("xiaoguai_LizardmanWarlock_Skill01");
}

/// <summary>Shoots after a charge time; reaches twice as far as the caster's attacks.</summary>
public abstract class ChargedBullet(int slot, float shot, float end, string? draw = null) : SkillEffect
{
    public override bool CanUse() => HasTargetWithin(master.baseAttackRange * 2f);

    protected override Steps Act()
    {
        Play(slot, "xiaoguai_LizardmanWarlock_Skill01");
        yield return At(Sec(0));
        if (draw != null)
            Animate(draw);
        var over = Then(end);
        yield return Then(shot);
        Commit();
        Shoot(Int(1));
        yield return over;
    }
}
public sealed class SkillEffect52() : ChargedBullet(slot: 3, shot: 0.2f, end: 0.86f, draw: "Skill3A");
public sealed class SkillEffect2070() : ChargedBullet(slot: 6, shot: 0f, end: 0.5f);

/// <summary>A bullet with the timing of an attack, but always straight along the field.</summary>
public abstract class AttackBullet : SkillEffect
{
    protected override Steps Act()
    {
        master.ChangeCurrentState(UnitState.Attack, -1, false);
        master.currentState = UnitState.Conjure;
        FaceAhead();
        var end = At(master.AttackTime);
        yield return At(master.AttackFrontSwing);
        Commit();
        Shoot(Int(0), master.position + Onward * 100f);
        yield return end;
    }
}
public sealed class SkillEffect2035 : AttackBullet;
public sealed class SkillEffect9201 : AttackBullet;

/// <summary>Shoots up to four bullets, as many as fit into the cast.</summary>
public sealed class SkillEffect2030 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        var end = At(2.3f);
        var left = 4;
        for (var next = At(0.5f); next <= end && left > 0; next = After(Sec(0)))
        {
            yield return next;
            Shoot(Int(1));
            if (--left == 0)
                Commit();
        }
        yield return end;
    }
}

/// <summary>Keeps shooting behind a shield that stops a number of hits. When the shield breaks, the caster is stunned.</summary>
public sealed class SkillEffect2032 : SkillEffect
{
    const int Nimbleness = 43;

    int remainCount;

    /// <summary>Hits that the shield still stops; at 0 it breaks.</summary>
    public int RemainCount
    {
        get => remainCount;
        set
        {
            remainCount = value;
            if (value <= 0)
                Break();
        }
    }

    protected override Steps Act()
    {
        Play(2, "BOSS_GoblinGodShooter_Skill02_1");
        FaceAhead();
        yield return At(0.01f);
        master.RemoveSkill(Nimbleness);
        try
        {
            On(Ev.SufferDamagePct, (_, _) => Stop());
            RemainCount = Int(0);
            var pause = Num(1) > 0 ? 1f / Sec(1) : float.MaxValue;
            for (var shot = Num(1) > 0 ? Then(pause) : NotYet; RemainCount > 0;)
            {
                yield return NextTick;
                if (age != shot || RemainCount <= 0)
                    continue;
                Shoot(Int(3));
                shot = After(pause);
            }
            yield return Then(Sec(2));
        }
        finally
        {
            if (!master.IsDead)
                master.AddSkill(Nimbleness, 1);
        }
    }

    double Stop()
    {
        if (RemainCount <= 0)
            return 0;
        RemainCount--;
        return 1;
    }

    void Break()
    {
        Commit();
        Force(master, Stun(Sec(2)));
        Release();
    }
}

/// <summary>Sends a bat to the weakest enemy, or to the wall if there is none.</summary>
public sealed class SkillEffect2025 : SkillEffect
{
    BattleUnit? target;

    protected override Targets Struck => Under(target);

    public override bool CanUse() => (target = Enemies.OffWall.Weakest(byShare: true) ?? Battle.GetWall(master.enemyCamp)) != null;

    protected override Steps Act()
    {
        Play(2);
        if (target == null)
            yield break;
        if (target == Battle.GetWall(master.enemyCamp))
            FaceAhead();
        else
            Face(target);
        yield return At(0.4f);
        Commit();
        master.CreateAttackProjectile(target, HitOf(Pct(0), 0), "BOSS_GiantBat_Skill01_1", "BOSS_GiantBat_Skill01_2", null);
        yield return At(1f);
    }
}

/// <summary>A homing shot after a charge time. The cast ends if the target dies before the shot.</summary>
public abstract class ChargedShot(string cast, string bullet, float end, int slot = 1, float shot = 0.2f, float reach = 1f,
    bool turns = false)
    : SkillEffect
{
    protected override Targets Struck => Under(master.targetUnit);

    public override bool CanUse() => HasTargetWithin(master.baseAttackRange * reach);

    protected override Steps Act()
    {
        if (master.targetUnit is not { } target)
            yield break;
        if (turns)
            Face(target);
        Play(slot, cast);
        for (var draw = At(Sec(0)); age < draw;)
        {
            yield return NextTick;
            if (target.IsDead)
                yield break;
        }
        Animate($"Skill{slot}A");
        var over = Then(end);
        for (var loose = Then(shot); age < loose;)
        {
            yield return NextTick;
            if (target.IsDead)
                yield break;
        }
        Commit();
        Loose(target, bullet, HitOf(0, Power));
        yield return over;
    }

    protected double Power => master.ATK * Num(1);

    protected virtual void Loose(BattleUnit target, string particle, DamagePackage hit) =>
        master.CreateAttackProjectile(target, hit, particle, null, null);
}
public sealed class SkillEffect17()
    : ChargedShot("xiaoguai_LizardmanWarlock_Skill01", "xiaoguai_LizardmanWarlock_Skill01_1", end: 0.86f, reach: 2f);

/// <summary>A shot that also gives its target a buff.</summary>
public abstract class CursedShot(string cast, string bullet, bool turns = false) : ChargedShot(cast, bullet, end: 0.8f, turns: turns)
{
    protected override void Loose(BattleUnit target, string particle, DamagePackage hit)
    {
        hit.buffList = [Buff(Int(2))];
        base.Loose(target, particle, hit);
    }
}
public sealed class SkillEffect23() : CursedShot("xiaoguai_SwampWitch_Skill01", "xiaoguai_SwampWitch_Skill01_1");
public sealed class SkillEffect101() : CursedShot("xiaoguai_DwarfMage_Skill01", "xiaoguai_toushishuyao_skill02", turns: true);

/// <summary>A ball of lava that also hits the units around its target.</summary>
public sealed class SkillEffect30()
    : ChargedShot("xiaoguai_LizardmanWarlock_Skill01", "xiaoguai_LavaThrower_Skill01", end: 1f, slot: 2, shot: 0.36f, turns: true)
{
    protected override Targets Struck => master.targetUnit is { IsDead: false } target ? Splashed(target) : default;

    protected override void Loose(BattleUnit target, string particle, DamagePackage hit) =>
        master.CreateAttackProjectile(target, hit, particle, "xiaoguai_LavaThrower_Skill01_1", () =>
        {
            foreach (var neighbour in Splashed(target))
                Strike(neighbour, 0, plus: Power * Pct(2));
        });

    static Targets Splashed(BattleUnit target) => target.Friends.Within(10f);
}
