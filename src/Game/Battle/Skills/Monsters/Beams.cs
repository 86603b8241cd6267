namespace Quillmark;

// Attacks of machines and giants that charge for a while.

/// <summary>After a charge time, hits all enemies in a line ahead.</summary>
public abstract class Beam(string charge, string blast, float end) : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.InStrip(halfWidth: Sec(2), length: 100f);
    protected override float Warning => Sec(0);
    public override bool IsForPlayer => true;

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowCast(charge, seconds: Warning);
        yield return At(Warning);
        Commit();
        foreach (var enemy in Struck)
            Strike(enemy, Pct(1));
        Blast();
        ShowBlow(blast);
        Animate("Skill1A");
        yield return Then(end);
    }

    /// <summary>Adds effects besides the damage.</summary>
    protected virtual void Blast() { }
}
public sealed class SkillEffect83() : Beam("xiaoguai_AncientGuardS_Skill01", "xiaoguai_AncientGuardS_Skill01_1", end: 0.66f);
public sealed class SkillEffect84() : Beam("BOSS_Cannon_Skill02", "BOSS_Cannon_Skill02_1", end: 1f);

public sealed class SkillEffect85() : Beam("xiaoguai_CannonS_Skill01", "xiaoguai_CannonS_Skill01_1", end: 0.66f);

/// <summary>After a charge time, hits the target and all units next to it, and gives each of them two buffs.</summary>
public abstract class HeavyBlow(string blow, float end) : SkillEffect
{
    const float Swing = 0.26f, Reach = 5f;

    BattleUnit? target;

    protected override Targets Struck => target is { IsDead: false } ? target.Friends.WithWalls.Within(Reach) : default;
    protected override float Warning => Sec(0) + Swing;

    public override bool CanUse()
    {
        target = master.targetUnit;
        return IsAttacking;
    }

    protected override Steps Act()
    {
        Play(1);
        yield return At(Sec(0));
        Animate("Skill1A");
        var over = Then(end);
        yield return Then(Swing);
        Commit();
        ShowBlow(blow);
        if (target != null)
        {
            foreach (var neighbour in target.Friends.WithWalls.Within(Reach))
                Hit(neighbour);
            Hit(target);
        }
        yield return over;
    }

    void Hit(BattleUnit enemy)
    {
        Strike(enemy, Pct(1));
        Give(enemy, Buff(Int(3)).Layers(Int(2)));
        Give(enemy, Buff(Int(5)).Layers(Int(4)));
    }
}
public sealed class SkillEffect93() : HeavyBlow("BOSS_AGiantSheikh_Skill01", end: 0.73f);
public sealed class SkillEffect97() : HeavyBlow("xiaoguai_FrostGiants_Skill01", end: 0.93f);
