namespace Quillmark;

/// <summary>
/// A hedge grows across the field toward the wall, and the enemies come behind it, where no hero reaches them. A tap cuts a gap, through
/// which they squeeze until it snaps shut. Each unit that it catches throws the hedge back. A boss grows a new hedge in front of himself.
/// </summary>
public sealed class UnitSkill4018 : LandThing
{
    /// <summary>
    /// Indexes of the row's numbers: a closing gap's damage to enemies and to a boss, and the damage to the wall when the hedge reaches it,
    /// in percent of life.
    /// </summary>
    const int OfLife = 2, OfBoss = 3, OfWall = 4;

    /// <summary>The row in Data/Monsters of each bush, and its figure where the gap is.</summary>
    const int Bush = 4181;
    const string Open = "thorn_gap";

    /// <summary>The number of bushes and the width of each; where the hedge begins, and where it reaches the wall.</summary>
    const int Bushes = 7;
    const float Width = 4f, First = -13f, Last = 9f;

    /// <summary>The hedge's speed at first, what each second adds to it, and how far each caught unit throws it back.</summary>
    const float Pace = 0.65f, Faster = 0.014f, Fed = 1.1f;

    /// <summary>Seconds for which a gap is open, and until the next one can be cut.</summary>
    const float Ajar = 1.3f, Rest = 0.8f;

    /// <summary>Half the hedge's thickness, and the distance from which enemies run to a gap.</summary>
    const float Thick = 1.3f, Near = 7f;

    /// <summary>Seconds after which a boss in the open grows a new hedge, and for which he leaps back behind it.</summary>
    const float Bare = 6f, Flight = 0.32f;

    readonly BattleUnit[] bushes = new BattleUnit[Bushes];
    Countdown shut, rest, leap;
    Vector3 takeOff;
    float front = First, age, bare;
    int gap = -1;

    /// <summary>The bush with the most enemies behind it; among equals the one nearest to the boss.</summary>
    public override Vector3? Aim
    {
        get
        {
            const int crowd = 3;
            if (gap >= 0 || rest.IsRunning)
                return null;
            var lane = Boss?.position.Z ?? 0f;
            var best = Enumerable.Range(0, Bushes).MaxBy(bush => (CrowdAt(bush), -MathF.Abs(PlaceOf(bush).Z - lane)));
            return CrowdAt(best) >= crowd ? PlaceOf(best) : null;
        }
    }

    protected override float Start => 0.1f;
    protected override bool IsTarget => false;

    protected override void Begin()
    {
        base.Begin();
        On(Battle.events, Ev.EnterBossBattle, () => Rise(First));
        WhenAimed(point =>
        {
            if (point.X < front + Thick * 2f && gap < 0 && !rest.IsRunning)
                Cut(Math.Clamp((int)MathF.Round(point.Z / Width) + Bushes / 2, 0, Bushes - 1));
        });
        ForEverybody(unit =>
        {
            if (unit.camp == Side)
                Keep(unit, new Waiting(unit.ai, () => front + Thick));
            else
                unit.SetAI(new Follower(this, unit.ai));
        });
    }

    protected override Vector3? Choose()
    {
        for (var bush = 0; bush < Bushes; bush++)
            if (bush != Bushes / 2)
                bushes[bush] = Put(Bush, PlaceOf(bush));
        return PlaceOf(Bushes / 2);
    }

    protected override void Stand()
    {
        bushes[Bushes / 2] = Thing!;
        rest.Ends();
        if (shut.Ends())
            Bite();
        Grow();
        for (var bush = 0; bush < Bushes; bush++)
            bushes[bush].transform.position = PlaceOf(bush);
        if (leap.IsRunning && Boss is { } boss)
            LeapBack(boss);
        foreach (var unit in Everyone.OffWall.WithComing)
            if (!IsInGap(unit.position) && !(leap.IsRunning && unit.isBoss))
                Hold(unit);
        Advise(Aim);
    }

    Vector3 PlaceOf(int bush) => new(front, 0f, (bush - Bushes / 2) * Width);

    bool IsInGap(Vector3 place) => gap >= 0 && MathF.Abs(place.Z - PlaceOf(gap).Z) < Width / 2f;

    bool IsBehind(BattleUnit unit) => unit.position.X < front;

    int CrowdAt(int bush)
    {
        var count = 0;
        foreach (var enemy in Enemies.InCircle(PlaceOf(bush) + Onward * (Near / 2f), Near / 2f))
            count += enemy.isBoss ? 3 : IsBehind(enemy) ? 1 : 0;
        return count;
    }

    void Grow()
    {
        age += BattleConst.deltaTime2;
        front += (Pace + Faster * age) * BattleConst.deltaTime2;
        if (Boss is { } boss && !IsBehind(boss) && !leap.IsRunning && (bare += BattleConst.deltaTime2) > Bare)
        {
            const float nearest = Last - 3f;
            (bare, takeOff) = (0f, boss.position);
            leap.Set(Flight);
            Rise(MathF.Min(nearest, boss.position.X + Thick + boss.bodyRadius));
        }
        if (front < Last)
            return;
        Show("Hedge_Bite", PlaceOf(Bushes / 2));
        Breach(Pct(OfWall));
        (front, age) = (First, 0f);
    }

    void Rise(float from)
    {
        (front, age) = (from, 0f);
        Show("Hedge_Rise", PlaceOf(Bushes / 2));
    }

    void LeapBack(BattleUnit boss)
    {
        leap.Ends();
        var landing = takeOff with { X = MathF.Min(takeOff.X, front - Thick - boss.bodyRadius) };
        boss.transform.position = Space.Lerp(landing, takeOff, leap.Left / Flight);
        boss.modelPoints?.Actor.Leap = (takeOff, Actor.LeapSeen);
    }

    /// <summary>Keeps a unit on its side of the hedge, which pushes units ahead of it. The player's units may go back through it.</summary>
    void Hold(BattleUnit unit)
    {
        var room = Thick + unit.bodyRadius;
        ref var place = ref unit.transform.position;
        if (!IsBehind(unit))
            place.X = MathF.Max(place.X, front + room);
        else if (unit.camp != Side)
            place.X = MathF.Min(place.X, front - room);
    }

    void Cut(int bush)
    {
        gap = bush;
        shut.Set(Ajar);
        bushes[bush].modelPoints?.DressUp(Open);
        Show("Hedge_Cut", PlaceOf(bush));
    }

    void Bite()
    {
        var place = PlaceOf(gap);
        Show("Hedge_Bite", place);
        foreach (var enemy in Enemies)
        {
            if (!IsInGap(enemy.position) || MathF.Abs(enemy.position.X - front) > Thick + enemy.bodyRadius)
                continue;
            // A gap that catches somebody was right, even where there was no crowd.
            Answers++;
            WoundInFull(enemy, Pct(enemy.isBoss ? OfBoss : OfLife));
            if (enemy.deathTrigger)
                DoubleProgress(enemy);
            front = MathF.Max(First, front - Fed * (enemy.isBoss ? 4f : 1f));
        }
        bushes[gap].modelPoints?.DressUp(null);
        gap = -1;
        rest.Set(Rest);
    }

    /// <summary>The AI of enemies behind the hedge: they follow it, and run to a gap.</summary>
    sealed class Follower(UnitSkill4018 hedge, UnitAIController mind) : UnitAIController
    {
        const float Behind = 1f;

        public override int JudgeAction()
        {
            if (Unit.position.X > hedge.front + Thick || !hedge.IsBehind(Unit) && !hedge.IsInGap(Unit.position))
                return mind.JudgeAction();
            if (Unit.isBoss && HasSkillToCast())
                return Cast;
            var goal = Unit.position with { X = hedge.front - Thick - Unit.bodyRadius - Behind };
            var way = hedge.PlaceOf(hedge.gap);
            if (hedge.gap >= 0 && BattleCore.GetDistance(way, Unit.position) < Near)
                goal = hedge.IsInGap(Unit.position) ? way - hedge.Onward * (Thick * 2f + Unit.bodyRadius)
                    : way + hedge.Onward * (Thick + Unit.bodyRadius);
            else if (Unit.position.X >= goal.X)
                return Idle;
            Unit.Destination = goal;
            return Move;
        }
    }
}
