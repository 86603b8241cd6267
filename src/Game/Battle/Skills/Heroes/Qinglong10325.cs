namespace Quillmark;

/// <summary>Qinglong, slots 1 and 4: critical attacks also hit all around the target, and are likelier with few enemies.</summary>
public abstract class QinglongBurst : UnitSkill
{
    public const int Few = 4, Scratch = 1032511;

    public override void InitOK()
    {
        On(Ev.CauseDamageNum, (blow, victim, _) =>
        {
            if (blow.damageSource == DamageSource.Attack && blow.criticaled)
                DoEffect(victim.Unit);
            return 0;
        });
        On(Ev.CriticalPct, _ => Enemies.Count() <= Few ? Pct(1) : 0);
    }

    public void DoEffect(BattleUnit target)
    {
        foreach (var enemy in Enemies.InCircle(target.position, 10f))
        {
            Give(enemy, Buff(Scratch).Layers(1));
            Burst(enemy, master.ATK * Pct(0));
        }
    }

    protected abstract void Burst(BattleUnit enemy, double amount);
}
public sealed class UnitSkill103251 : QinglongBurst
{
    protected override void Burst(BattleUnit enemy, double amount) => Strike(enemy, 0, amount, DamageType.Physics);
}

/// <summary>Nobody can dodge or block the burst.</summary>
public sealed class UnitSkill103254 : QinglongBurst
{
    public override void InitOK()
    {
        base.InitOK();
        Give(master, Buff(1032541).Worth(Pct(1)));
    }

    protected override void Burst(BattleUnit enemy, double amount) =>
        BattleCore.HandlePackage(enemy, new DamagePackage(master, amount, DamageType.Physics));
}

/// <summary>Qinglong's casts. The enhanced ones are critical more often when they hit only a few enemies.</summary>
public abstract class QinglongCast(int? keenness) : SkillEffect
{
    /// <summary>Hits an enemy. Returns whether the hit was critical.</summary>
    protected bool Cut(BattleUnit enemy, int caught, double factor, double plus = 0, DamageType? type = null)
    {
        var hit = HitOf(factor, plus);
        hit.damageType = type ?? hit.damageType;
        if (keenness is { } share && caught <= QinglongBurst.Few)
            hit.criticalExtraRate += Pct(share);
        BattleCore.HandlePackage(enemy, hit);
        return hit.criticaled;
    }
}

/// <summary>Slots 2 and 5: a whirl around a random enemy. Those who can't be pushed take double damage.</summary>
public abstract class QinglongWhirl(int? keenness) : QinglongCast(keenness)
{
    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        if (Enemies.Random() is not { } target)
            yield break;
        var middle = target.position;
        Play(1, "Hero_KV_Qinglong_Skill01_1");
        yield return At(1.5f);

        Commit();
        Release();
        var whirl = Enemies.InCircle(middle, 15f);
        Show("Hero_KV_Qinglong_Skill01", middle, seconds: 3f).Over(whirl.Area);
        var caught = whirl.Count();
        foreach (var enemy in whirl)
        {
            Push(enemy, Space.Rotate(Space.FromEuler(0f, -45f, 0f), (middle - enemy.position) with { Y = 0f }), 0.1f, 0.12f);
            Cut(enemy, caught, enemy.IsCantBeSetForce() ? 2 * Pct(0) : Pct(0));
        }
    }
}
public sealed class SkillEffect103252() : QinglongWhirl(keenness: null);
public sealed class SkillEffect103255() : QinglongWhirl(keenness: 1);

/// <summary>Slots 3 and 6: a breath far ahead, which also hits the wall. Its critical hits burst as in slot 1.</summary>
public abstract class QinglongBreath<TBurst>(int? keenness) : QinglongCast(keenness) where TBurst : QinglongBurst
{
    Targets Breath => Enemies.WithWalls.InStrip(halfWidth: 5f, length: 100f);

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_KV_Qinglong_Skill02", master.position, master.transform.rotation);
        Over(Breath);
        yield return At(1.5f);
        var caught = Breath.Count();
        foreach (var enemy in Breath)
        {
            Give(enemy, Buff(QinglongBurst.Scratch).Layers(2));
            if (Cut(enemy, caught, Pct(1), master.ATK * Pct(0), DamageType.Physics))
                Sibling<TBurst>()?.DoEffect(enemy);
        }
        yield return At(2.2f);
    }
}
public sealed class SkillEffect103253() : QinglongBreath<UnitSkill103251>(keenness: null);
public sealed class SkillEffect103256() : QinglongBreath<UnitSkill103254>(keenness: 2);
