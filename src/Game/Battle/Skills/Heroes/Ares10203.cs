namespace Quillmark;

/// <summary>Ares, slots 1 and 4: attack by magic power; each hit that damages him strengthens and protects him for a while.</summary>
public abstract class AresRage : UnitSkill
{
    const int Scars = 1020311;

    public override void InitOK()
    {
        On(Ev.ATKNum, _ => master.MagicPower * Pct(0));
        On(Ev.AfterSufferDamage, (hit, _, suffered) =>
        {
            if (suffered > 0)
                AddBuff(LayersFor(hit));
        });
    }

    public void AddBuff(int num)
    {
        var scars = Buff(Scars).Layers(num).For(Sec(3)).Worth(Pct(1));
        Give(master, scars.With(Ev.SufferDamagePct, (_, _) => Pct(2) * scars.layer));
    }

    protected virtual int LayersFor(DamagePackage hit) => 1;
}
public sealed class UnitSkill102031 : AresRage;

/// <summary>Magic hits add more layers.</summary>
public sealed class UnitSkill102034 : AresRage
{
    protected override int LayersFor(DamagePackage hit) => hit.damageType == DamageType.Magic ? Int(4) + 1 : 1;
}

/// <summary>Slots 2 and 5: leaps at a random enemy nearby, stuns all around, and the ground there goes on burning.</summary>
public abstract class AresLeap : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => !master.onWall && (target = Enemies.Within(20f).Random()!) != null;

    protected override Steps Act()
    {
        Play(1, "Hero_Ares_Skill01", release: 1.8f);
        ShowCast("Hero_Ares_Skill01_2");
        for (var leap = LeapAt(target, 0.6f); leap.MoveNext();)
            yield return leap.Current;
        Commit();
        var goal = master.position;
        var struck = Enemies.InCircle(goal, 5f);
        using var fire = Show("Hero_Ares_Skill01_1", goal, seconds: Endless).Over(struck.Area, Endless);
        foreach (var enemy in struck)
        {
            Hit(enemy, Pct(0));
            Give(enemy, Stun(1f));
        }
        var (burns, moment) = (Int(3), Then(1f));
        do
        {
            yield return moment;
            foreach (var enemy in Enemies.InCircle(goal, 5f))
                Hit(enemy, Pct(2), DamageType.Real);
            moment = After(1f);
        }
        while (--burns > 0);
    }

    protected virtual void Hit(BattleUnit enemy, double share, DamageType? type = null) => Strike(enemy, 0, plus: master.ATK * share, type);
}
public sealed class SkillEffect102032 : AresLeap;

/// <summary>Each kill adds layers to UnitSkill102034.</summary>
public sealed class SkillEffect102035 : AresLeap
{
    protected override void Hit(BattleUnit enemy, double share, DamageType? type = null)
    {
        base.Hit(enemy, share, type);
        if (enemy.deathTrigger)
            Sibling<UnitSkill102034>()?.AddBuff(Int(4));
    }
}

/// <summary>Slots 3 and 6: taunts all enemies. For a while Ares can't be pushed, takes less damage and heals.</summary>
public abstract class AresDefiance : SkillEffect
{
    const int Seconds = 4;

    public override bool CanUse() => !master.onWall && Enemies.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Ares_Skill02", seconds: Endless);
        yield return At(1.2f);

        foreach (var enemy in Enemies)
            Give(enemy, Buff(1020331).For(Seconds));
        On(Ev.BKB, static _ => true);
        On(Ev.SufferDamageNum, (_, _, _) => master.ATK * Pct(0));
        Begin();
        for (int second = 0, moment = Then(1f); second < Seconds; second++, moment = After(1f))
        {
            yield return moment;
            Heal(master, master.MaxHP * Pct(2));
        }
    }

    protected virtual void Begin() { }
}
public sealed class SkillEffect102033 : AresDefiance;

/// <summary>Ares can fight on meanwhile.</summary>
public sealed class SkillEffect102036 : AresDefiance
{
    protected override void Begin()
    {
        Commit();
        Release();
    }
}
