namespace Quillmark;

/// <summary>Freya, slots 1 and 4: her attacks also hit units near the target, and some attacks on her do nothing.</summary>
public abstract class FreyaGrace : UnitSkill
{
    protected override string Sign => "Freya_beidong";
    protected override SocketName SignAt => SocketName.Mid;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, Splash);
        On(Ev.BeforeSufferDamage, Shrug);
    }

    protected abstract void Shrug(DamagePackage hit, DefensePackage guard);

    protected static void Ignore(DamagePackage hit, DefensePackage guard)
    {
        guard.immueDamageSource |= DamageSource.Attack;
        if ((hit.damageTag & DamageTag.Bullet) != 0)
            hit.bulletLoseEffect = true;
    }

    protected bool IsLucky(double share) => Chance(master.currentState == UnitState.Conjure ? share * 2 : share);

    void Splash(DamagePackage blow, DefensePackage victim, double dealt)
    {
        if (dealt <= 0 || blow.damageSource != DamageSource.Attack)
            return;
        var splash = HitOf(0, Pct(2) * dealt);
        splash.damageType = DamageType.Real;
        BattleCore.SputteringDamage(victim.Unit, splash, 3f);
    }
}

/// <summary>Protects from ranged attacks and bullets.</summary>
public sealed class UnitSkill100031 : FreyaGrace
{
    protected override void Shrug(DamagePackage hit, DefensePackage guard)
    {
        var isArrow = (hit.damageTag & DamageTag.Far) != 0 && hit.damageSource == DamageSource.Attack;
        if ((isArrow || (hit.damageTag & DamageTag.Bullet) != 0) && IsLucky(Pct(3)))
            Ignore(hit, guard);
    }
}

/// <summary>Protects from melee attacks, too.</summary>
public sealed class UnitSkill100034 : FreyaGrace
{
    protected override void Shrug(DamagePackage hit, DefensePackage guard)
    {
        if (hit.damageSource != DamageSource.Attack)
            return;
        if ((hit.damageTag & (DamageTag.Far | DamageTag.Bullet)) != 0 && IsLucky(Pct(3)))
            Ignore(hit, guard);
        if ((hit.damageTag & DamageTag.Near) != 0 && IsLucky(Pct(4)))
            guard.immueDamageSource |= DamageSource.Attack;
    }
}

/// <summary>Slots 2 and 5: runs at an enemy, hits him, and pulls the enemies around her closer.</summary>
public abstract class FreyaDash : SkillEffect
{
    const float Reach = 10f;

    BattleUnit target = null!;

    protected virtual float PullRadius => 5f;

    public override bool CanUse()
    {
        if (master.onWall)
            return false;
        target = master.targetUnit is { IsDead: false } foe && Gap(foe) <= Reach ? foe : Enemies.Nearest(master)!;
        return target != null && Gap(target) <= Reach;
    }

    protected override Steps Act()
    {
        Face(target);
        Play(1);
        ShowCast("Freya_chongfeng1", SocketName.Mid, Endless);
        do
        {
            yield return NextTick;
            if (target.IsDead)
                yield break;
        }
        while (!Reaches(target));
        var end = After(1f);
        Animate("Skill1A");
        ShowCast("Freya_Skill01_daoguang", SocketName.Mid);
        yield return After(0.4f);

        Strike(target, 0, plus: master.ATK * Pct(0));
        foreach (var enemy in Enemies.Within(PullRadius))
        {
            Pull(enemy, 0.6f);
            Strike(enemy, Pct(1));
            Give(enemy, Slow(Sec(2)).Layers(3));
        }
        yield return end;
    }
}
public sealed class SkillEffect100032 : FreyaDash;
public sealed class SkillEffect100035 : FreyaDash
{
    protected override float PullRadius => base.PullRadius * Sec(3);
}

/// <summary>Slots 3 and 6: behind a shield, hits all nearby enemies nine times. A cancelled cast loses the shield.</summary>
public abstract class FreyaGuard : SkillEffect
{
    protected override Targets Struck => Enemies.Within(10f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2, "Freya_Skill02");
        var shield = Raise(Buff(1000331).Worth(master.MaxHP * Pct(2) + master.Dexterity * Pct(3)));
        Give(master, shield);
        AtEnd(() =>
        {
            if (conjured)
                return;
            master.RemoveBuff(shield);
            BreakOff();
        });
        yield return At(0.5f);

        for (var pulse = 0; pulse < 9; pulse++)
        {
            yield return After(0.33f);
            foreach (var enemy in Struck)
                Cut(enemy);
        }
        Commit();
        master.RemoveBuff(shield);
        yield return At(4.1f);
    }

    protected virtual SingleBuff Raise(SingleBuff buff) => buff;

    protected abstract void Cut(BattleUnit enemy);

    protected virtual void BreakOff() { }
}

public sealed class SkillEffect100033 : FreyaGuard
{
    protected override void Cut(BattleUnit enemy)
    {
        Strike(enemy, 0, plus: master.ATK * Pct(0), DamageType.Physics);
        Strike(enemy, Pct(1));
    }
}

/// <summary>The shield also reduces damage, and a cancelled cast gets back a part of its cooldown.</summary>
public sealed class SkillEffect100036 : FreyaGuard
{
    protected override SingleBuff Raise(SingleBuff buff) => buff.With(Ev.SufferDamagePct, (_, _) => Pct(4));

    protected override void Cut(BattleUnit enemy) => Strike(enemy, Pct(1), plus: master.ATK * Pct(0));

    protected override void BreakOff() => master.ReduceSkillCD(id, true, (float)Pct(5));
}
