namespace Quillmark;

/// <summary>Hel, slot 1: deals more damage while she has a shield, and to targets that have one.</summary>
public sealed class UnitSkill100061 : UnitSkill
{
    public override void InitOK() => On(Ev.CauseDamagePct, (_, victim) =>
        (master.Shield > 0 ? Pct(0) : 0) + (victim.Unit.Shield > 0 ? Pct(0) : 0));
}

/// <summary>Slot 2: hits and weakens the enemies around her, or all along the wall when she stands on it.</summary>
public sealed class SkillEffect100062 : SkillEffect
{
    public override bool CanUse() => Near(5f).Any();

    protected override Steps Act()
    {
        Play(1, "Hull_Skill01");
        yield return At(0.6f);

        Commit();
        var near = Near(10f);
        Show("Hull_Skill01_2", Post.position, Post.transform.rotation).Over(near.Area);
        foreach (var enemy in near)
            Strike(enemy, Pct(0), with: Buff(1000621).For(Sec(1)));
        yield return At(1.3f);
    }

    Targets Near(float range) => Enemies.InMarker(master.onWall ? MarkerType.WallForward : MarkerType.Circle, master.position, range, 100f);
}

/// <summary>Slot 3: behind a shield, hits a crowd of enemies nine times, each time with a random negative buff.</summary>
public sealed class SkillEffect100063 : SkillEffect
{
    const int FirstCurse = 1000630, Curses = 5, Crowd = 5;

    public override bool CanUse() => Enemies.Count() > Crowd;

    protected override Steps Act()
    {
        ShowHit("Hull_Skill02", master, seconds: 10f);
        Play(2);
        var guard = Buff(1000640).Worth(master.MagicPower * Pct(2));
        Force(master, guard);
        try
        {
            yield return At(1f);
            for (int pulse = 0, moment = Then(0.33f); pulse < 9; pulse++, moment = After(0.33f))
            {
                yield return moment;
                var curse = FirstCurse + Battle.RandomRange(0, Curses);
                foreach (var enemy in Enemies)
                {
                    Strike(enemy, Pct(0), with: Buff(curse).For(Sec(1)));
                    Show("Hull_Skill02_shouji", enemy);
                }
            }
            Commit();
        }
        finally
        {
            master.RemoveBuff(guard);
        }
        yield return At(5.3f);
    }
}
