namespace Quillmark;

// Machines and giants that gather force for a while.

/// <summary>Then a ray burns the line ahead of them.</summary>
public abstract class Beam(string charge, string blast, float end) : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.InStrip(halfWidth: Sec(2), length: 100f);
    protected override float Warning => Sec(0);
    protected override bool IsForPlayer => true;

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowCast(charge, seconds: Warning);
        for (var run = TakeRoom(); run.MoveNext();)
            yield return run.Current;
        yield return At(Warning);
        Commit();
        var struck = Struck.ToList().FindAll(Burns);
        foreach (var enemy in struck)
            Strike(enemy, Pct(1));
        ShowBlow(blast);
        Animate("Skill1A");
        if (struck.Count == 0)
            Miss();
        yield return Then(end);
    }

    /// <summary>What he does before he stands still and aims.</summary>
    protected virtual Steps TakeRoom()
    {
        yield break;
    }

    /// <summary>Whom it touches.</summary>
    protected virtual bool Burns(BattleUnit enemy) => true;

    /// <summary>It has burnt nobody.</summary>
    protected virtual void Miss() { }
}
public sealed class SkillEffect83() : Beam("xiaoguai_AncientGuardS_Skill01", "xiaoguai_AncientGuardS_Skill01_1", end: 0.66f);
public sealed class SkillEffect84() : Beam("BOSS_Cannon_Skill02", "BOSS_Cannon_Skill02_1", end: 1f);

/// <summary>A card that the player uses while the beast breathes in chokes it, whomever it meets, and every blow does more for a while.</summary>
public class SkillEffect9406() : Beam("BOSS_Cannon_Skill02", "BOSS_Cannon_Skill02_1", end: 1f)
{
    public override void StartUp()
    {
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (!conjured && card.magic != null)
                Choke();
        });
        base.StartUp();
    }

    void Choke()
    {
        StopConjure();
        Expose(master, id);
    }
}

/// <summary>The same by one who is short of breath.</summary>
public sealed class SkillEffect9407 : SkillEffect9406;

/// <summary>It leaps back up the field, so that one sees its whole lane. Whoever steps out of that has the beast off its balance.</summary>
public sealed class SkillEffect9405() : Beam("BOSS_Cannon_Skill02", "BOSS_Cannon_Skill02_1", end: 1f)
{
    protected override Steps TakeRoom()
    {
        const float leap = 0.32f, away = 17f;
        var from = master.position;
        var goal = Struck.First() is { } prey ? Battle.CheckPosInTheMap(prey.position - Onward * away) : from;
        for (var flown = 0f; flown < leap;)
        {
            yield return NextTick;
            flown += BattleConst.deltaTime2;
            master.transform.position = Space.Lerp(from, goal, MathF.Min(1f, flown / leap));
            FaceAhead();
            master.transform.forward = master.TargetForward;
        }
    }

    /// <summary>Only who stands in the lane that is seen: one with a foot's width to spare has stepped out.</summary>
    protected override bool Burns(BattleUnit enemy) => Struck.Area.Contains((enemy.followUnit ?? enemy).position);

    protected override void Miss()
    {
        Release();
        Expose(master, id);
        BattleUIManager.Instance?.ShowSkillNameLabel(name, master);
        // There all guns meet it, also those that fire only ahead.
        if (Battle.GetProtagonist(master.enemyCamp).OrNull() is { } commander)
            Show("Beast_Before", commander.theUnit.position with { Z = master.position.Z }, seconds: Buff(id).duration);
    }
}
public sealed class SkillEffect85() : Beam("xiaoguai_CannonS_Skill01", "xiaoguai_CannonS_Skill01_1", end: 0.66f);

/// <summary>Then a blow shakes their target and all beside it, and leaves two curses.</summary>
public abstract class HeavyBlow(string blow, float end) : SkillEffect
{
    const float Swing = 0.26f, Reach = 5f;

    BattleUnit? target;

    protected override Targets Struck => target is { IsDead: false } ? Enemies.InCircle(target.position, Reach + target.bodyRadius) : default;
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
