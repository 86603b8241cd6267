namespace Quillmark;

/// <summary>Garuda, slot 1: regularly shields allies near him; during a cast, also those whose shield is weaker than his.</summary>
public sealed class UnitSkill105131 : UnitSkill
{
    readonly HashSet<BattleUnit> covered = [];
    Interval period;
    Countdown look;
    SkillEffect? cast;

    Targets Near => Allies.Within(5f);

    public override void InitOK()
    {
        period = new Interval(Sec(0));
        On(Ev.TimeUpdate, () =>
        {
            if (period.Strikes())
                foreach (var ally in Near)
                    Cover(ally);
            if (master.conjureSkillEffect is { } current)
                CoverDuring(current);
        });
    }

    void CoverDuring(SkillEffect current)
    {
        if (current != cast)
        {
            cast = current;
            covered.Clear();
            look.Set(0.01f);
        }
        if (!look.Ends())
            return;
        look.Set(0.1f);
        foreach (var ally in Near)
            if (ally.Shield < master.Shield && covered.Add(ally))
                Cover(ally);
    }

    void Cover(BattleUnit ally) => Give(ally, Buff(1051311).Worth(master.MagicPower * Pct(1) + master.Dexterity * Pct(2)));
}

/// <summary>Garuda's flights hit each enemy that he passes.</summary>
public abstract class GarudaFlight(int shelter) : SkillEffect
{
    protected override Targets Struck => Enemies.Within(3f);

    protected readonly HashSet<BattleUnit> struck = [];

    protected void Cover(BattleUnit unit) => Give(unit, Buff(shelter).Worth(master.Dexterity * Pct(1) + master.MagicPower * Pct(0)));

    protected void CutPassed()
    {
        var amount = master.ATK * Pct(0) + master.Dexterity * Pct(1);
        foreach (var enemy in Struck)
            if (struck.Add(enemy))
                Strike(enemy, 0, amount, DamageType.Physics);
    }
}

/// <summary>Slot 2: flies to the farthest ally and shields himself and him.</summary>
public sealed class SkillEffect105132() : GarudaFlight(shelter: 1051321)
{
    BattleUnit target = null!;

    public override bool CanUse()
    {
        if (master.onWall)
            return false;
        target = Battle.GetTheFarthestUnit(master, master.camp, out _, ignoreWall: true, ignoreOnWall: false)!;
        return target != null;
    }

    protected override Steps Act()
    {
        Face(target);
        Play(1);
        ShowCast("Hero_10513_skill1", SocketName.Mid, Endless);
        Cover(master);
        for (var hasArrived = false; !hasArrived;)
        {
            yield return NextTick;
            if (target.IsDead)
                yield break;
            hasArrived = Reaches(target);
            CutPassed();
        }
        yield return NextTick;
        Commit();
        Cover(target);
    }
}

/// <summary>Slot 3: flies from side to side over the whole field, and back to where he started.</summary>
public sealed class SkillEffect105133() : GarudaFlight(shelter: 1051331)
{
    const float Speed = 100f;

    static readonly float[] turns = [0f, -5f, -10f, -20f];

    public override bool CanUse() => !master.onWall;

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_10513_skill1", SocketName.Mid, Endless);
        Cover(master);
        var home = master.position;
        var goal = Aim(0, home);
        for (var leg = 0; leg <= turns.Length;)
        {
            yield return NextTick;
            if (BattleCore.GetDistanceContainsRadius(master, goal) <= 1f)
            {
                struck.Clear();
                if (++leg <= turns.Length)
                    goal = Aim(leg, home);
            }
            else
                Fly(goal);
            CutPassed();
        }
        Commit();
        yield return After(0.36f);
    }

    /// <summary>Returns the next turning point, on one side and the other in turn; after the last one, the start.</summary>
    Vector3 Aim(int leg, Vector3 home)
    {
        var goal = leg == turns.Length ? home : (leg % 2 == 1 ? Battle.maxPosition : Battle.minPosition) with { X = turns[leg] };
        master.transform.forward = goal - master.position;
        return goal;
    }

    void Fly(Vector3 goal)
    {
        var way = (goal - master.position) with { Y = 0f };
        master.transform.forward = way;
        master.transform.position += Space.Normalize(way) * Math.Min(Speed * BattleConst.deltaTime2, Space.Length(way) - master.bodyRadius);
    }
}
