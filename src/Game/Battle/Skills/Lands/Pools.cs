namespace Quillmark;

// Lands that lie under water.

/// <summary>
/// A wedding is a matter of seating. The groom's guests come down the stream, and the bride's, all in one row; in the middle of the pool a sign sends
/// them to one side or the other, where each family has its own plughole. A tap turns the sign. Whoever finds his own people goes down happily;
/// whoever doesn't comes up again, twice as large, and tells your wall. The heroes wait ashore for those, and for all who swim past. This file
/// has the sign and the guests, the other what bosses do who want to go down as well.
/// </summary>
public sealed partial class UnitSkill4010 : LandThing
{
    /// <summary>The row's numbers in percent: what is left of the progress that others bring; what blows do to guests and to bosses; what each guest who
    /// is seated well is worth on the way to the boss, and what one who isn't takes of the wall; what a shove takes of a boss in a
    /// hole, and he of the wall.</summary>
    const int OfKills = 0, OfBlows = 1, OfBossBlows = 2, OfWay = 3, OfKnock = 4, OfShove = 5, OfRage = 6;

    const int SignPost = 4010, Hole = 4102, GroomsGuest = 4103, BridesGuest = 4104;
    const string BridesSign = "guest_sign_bride", BridesHole = "plughole_bride";

    /// <summary>The pool, and where its stream comes in.</summary>
    static readonly Vector3 middle = new(-9f, 0f, 0f), spring = new(-24f, 0f, 0f), fork = new(-12.5f, 0f, 0f);
    const float PoolRadius = 13f;

    /// <summary>The shore, where heroes wait.</summary>
    const float Shore = 3f;

    /// <summary>Units a second down the stream, at first and before the boss comes; down to a hole; and to the wall.</summary>
    const float Drift = 4f, DriftLast = 6f, Slide = 9f, Run = 4.5f;

    /// <summary>Seconds from one guest to the next.</summary>
    const float Between = 1.7f, BetweenLast = 0.85f;

    /// <summary>How near a tap has to be to the middle of what stands somewhere, which is seen so far up the field.</summary>
    const float Near = 5f, Height = 2f;

    readonly List<Guest> guests = [];
    Countdown nextGuest;
    Family shown, last;

    /// <summary>How many have found their seats since the last one who didn't.</summary>
    int row;

    /// <summary>Once he has seated so many, nobody tells him any more when to turn the sign.</summary>
    const int Learnt = 5;
    bool isLearnt;

    /// <summary>The groom's is on the left, in pink, the bride's on the right, in green.</summary>
    enum Family { Groom, Bride }

    /// <summary>Whoever comes to the sign next isn't for where it points.</summary>
    public override bool IsRipe => NextFamily is { } next && next != shown;

    public override Vector3? Aim => AimAtBoss ?? (IsRipe ? fork : null);

    Family? NextFamily
    {
        get
        {
            if (IsComing)
                return bossFamily;
            foreach (var guest in guests)
                if (guest.IsComing)
                    return guest.Family;
            return null;
        }
    }

    static Vector3 PlaceOf(Family family) => new(-5f, 0f, family == Family.Groom ? -7.6f : 7.6f);

    protected override void Begin()
    {
        Thing = Lay(SignPost, fork);
        Lay(Hole, PlaceOf(Family.Groom));
        Lay(Hole, PlaceOf(Family.Bride)).modelPoints?.DressUp(BridesHole);
        nextGuest.Set(2f);
        Discount(Pct(OfKills));
        On(Ev.TimeUpdate, Receive);
        On(Ev.TimeUpdate, Attend);
        ForEverybody(unit =>
        {
            if (unit.camp == master.camp && !unit.onWall)
                unit.SetAI(new Guard(unit.ai, Shore));
        });
        WhenAimed(TakeShot);
    }

    public override void RemoveSelf()
    {
        guests.Clear();
        Calm();
        base.RemoveSelf();
    }

    public override (float Depth, float Size) LookOf(BattleUnit unit)
    {
        const float shore = 4f, wading = 0.22f;
        var depth = Math.Clamp((PoolRadius - Space.Length((unit.position - middle) with { Y = 0f })) / shore, 0f, 1f) * wading;
        return unit == Battle.boss ? (IsStuck ? 0.45f : depth, 0.7f + 0.3f * (float)unit.HPPct)
            : guests.Find(guest => guest.Unit == unit) is { IsCross: true } ? (depth, 1.7f) : (depth, 1f);
    }

    /// <summary>Nothing but a tap on the sign turns it.</summary>
    void TakeShot(Vector3 point)
    {
        if (!TakeShotAtBoss(point) && IsNear(fork, point))
            Turn();
    }

    static bool IsNear(Vector3 place, Vector3 point) => Space.Length((place - Vector3.UnitX * Height - point) with { Y = 0f }) < Near;

    void Turn()
    {
        shown = 1 - shown;
        Thing!.modelPoints?.DressUp(shown == Family.Bride ? BridesSign : null);
        Show("Land_Slosh", fork);
    }

    void Receive()
    {
        for (var i = guests.Count - 1; i >= 0; i--)
            if (!guests[i].Swims())
                guests.RemoveAt(i);
        isLearnt |= row >= Learnt;
        Hint(IsRipe && !isLearnt ? fork : null, "Land_Here");
        nextGuest.Ends();
        if (nextGuest.IsRunning || Battle is not { boss: null, summonTrigger: true })
            return;
        nextGuest.Set(Between + (BetweenLast - Between) * Haste);
        // They come in small groups.
        last = Chance(0.55) ? 1 - last : last;
        if (Lead(last == Family.Groom ? GroomsGuest : BridesGuest, spring, Pct(OfBlows), Pct(OfWay)) is { } unit)
            guests.Add(new Guest(this, unit, last));
    }

    float Haste => (float)(Battle.Progress / Battle.progressNeed);

    sealed class Guest(UnitSkill4010 land, BattleUnit unit, Family family)
    {
        Family? sent;

        public BattleUnit Unit => unit;
        public Family Family => family;
        public bool IsComing => sent == null;
        public bool IsCross { get; private set; }

        /// <summary>False as soon as he is gone.</summary>
        public bool Swims()
        {
            if (unit.IsDead || unit.deathTrigger)
                return false;
            if (IsCross)
                return Storms();
            var (goal, pace) = sent is { } to ? (PlaceOf(to), Slide) : (fork, Drift + (DriftLast - Drift) * land.Haste);
            var way = (goal - unit.position) with { Y = 0f };
            var step = pace * BattleConst.deltaTime2;
            if (Space.Length(way) > step)
            {
                unit.transform.position += Space.Normalize(way) * step;
                unit.TargetForward = way;
                return true;
            }
            if (sent == null)
            {
                sent = land.shown;
                return true;
            }
            if (sent == family)
            {
                land.Show("Land_Gulp", goal);
                land.Tally(goal, ++land.row);
                Praise(unit);
                land.Kill(unit, evenSteady: true);
                return false;
            }
            (IsCross, land.row) = (true, 0);
            land.Show("Land_Cross", unit);
            return true;
        }

        bool Storms()
        {
            unit.transform.position -= land.Onward * Run * BattleConst.deltaTime2;
            unit.TargetForward = -land.Onward;
            if (Vector3.Dot(unit.position - land.master.position, land.Onward) > 2f)
                return true;
            land.Arrive(unit, land.Pct(OfKnock), "Land_Plop");
            return false;
        }
    }
}
