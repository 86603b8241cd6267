namespace Quillmark;

/// <summary>
/// A wedding at a pool. Guests of the groom and of the bride come down a stream in groups, the tables. A sign in the pool sends them to one
/// of two plugholes; a tap turns it. Guests who go down their own family's hole bring the boss nearer, and a complete table strikes the
/// enemies ashore with a fountain. Guests at the wrong hole grow and storm the wall. This file has the sign and the guests, Pools.Bosses.cs
/// the bosses.
/// </summary>
public sealed partial class UnitSkill4010 : Land
{
    // Indexes of the row's numbers, in percent but for the first

    /// <summary>The factor of the guests' life.</summary>
    const int Life = 0;

    /// <summary>
    /// The progress toward the boss for each guest at the right hole, and the damage to the wall by one from the wrong hole.
    /// </summary>
    const int OfWay = 1, OfKnock = 2;

    /// <summary>A shot's damage to a boss who is stuck, and the damage to the wall by a boss at the wrong hole.</summary>
    const int OfShove = 3, OfRage = 4;

    /// <summary>The damage of a table's fountain to the enemies ashore.</summary>
    const int OfToast = 5;

    const int SignPost = 4010, Hole = 4102, GroomsGuest = 4103, BridesGuest = 4104;
    const string BridesSign = "guest_sign_bride", BridesHole = "plughole_bride";

    /// <summary>The middle of the pool, where the stream comes in, and where the sign stands.</summary>
    static readonly Vector3 middle = new(-9f, 0f, 0f), spring = new(-24f, 0f, 0f), fork = new(-9f, 0f, 0f);
    const float PoolRadius = 13f;

    /// <summary>The shore, where heroes wait.</summary>
    const float Shore = 3f;

    /// <summary>How far into the pool heroes may go.</summary>
    const float Front = -4f;

    /// <summary>Speeds: down the stream at first, and before the boss comes; down to a hole; and to the wall.</summary>
    const float Drift = 4f, DriftLast = 6f, Slide = 9f, Run = 4.5f;

    /// <summary>
    /// The number of guests at a table, at first and before the boss comes; the distance between two guests, and seconds until the next
    /// table, again at first and before the boss comes.
    /// </summary>
    const int Few = 1, Many = 3;
    const float Apart = 2.7f, Lull = 2.2f, LullLast = 1.1f;

    /// <summary>How near a tap must be to the middle of a thing, and how far up the field that middle is drawn.</summary>
    const float Near = 5f, Height = 2f;

    static readonly Vector4 pink = new(1f, 0.62f, 0.85f, 1f), green = new(0.62f, 1f, 0.45f, 1f);

    readonly List<Guest> guests = [];
    Countdown nextGuest;
    Family shown;
    Table? table;

    /// <summary>The number of shots that stop a guest from the wrong hole.</summary>
    const int Tempers = 2;

    /// <summary>The number of guests at the right hole since the last one at the wrong hole.</summary>
    int streak;

    /// <summary>The number of guests in a row at the right hole after which no sign tells the player when to turn.</summary>
    const int Learnt = 5;
    bool isLearnt;

    /// <summary>The groom's hole is on the left, in pink; the bride's is on the right, in green.</summary>
    enum Family { Groom, Bride }

    /// <summary>Whether the next guest needs the other hole than the sign shows.</summary>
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
        Thing = Put(SignPost, fork);
        Lay(Hole, PlaceOf(Family.Groom));
        Lay(Hole, PlaceOf(Family.Bride)).modelPoints?.DressUp(BridesHole);
        nextGuest.Set(1f);
        On(Ev.TimeUpdate, Receive);
        On(Ev.TimeUpdate, Attend);
        ForEverybody(unit =>
        {
            if (unit.camp == master.camp && !unit.onWall)
                Keep(unit, new Guard(unit.ai, Shore, Front));
        });
        WhenAimed(TakeShot);
    }

    public override LandLook LookOf(BattleUnit unit)
    {
        // Bosses have their faces low down: they must be seen above the water, even in a hole.
        const float shore = 4f, wading = 0.22f, ofKing = 0.06f, stuck = 0.22f;
        var depth = Math.Clamp((PoolRadius - BattleCore.GetDistance(SeenAt(unit), middle)) / shore, 0f, 1f) * wading;
        return unit == Battle.boss
            ? new() { Submerged = IsStuck ? stuck : MathF.Min(depth, ofKing), Size = 0.7f + 0.3f * (float)unit.HPPct }
            : guests.Find(guest => guest.Unit == unit) is not { } guest ? new() { Submerged = depth }
            : guest.IsCross ? new() { Submerged = depth, Size = 1.9f }
            // In the family's colour, unless the guest is cross.
            : new() { Submerged = depth, Party = guest.Family == Family.Groom ? pink : green };
    }

    protected override LandNews? Situation =>
        guests.Exists(static guest => guest.IsCross) ? new LandNews("wrongSeats", IsDanger: true)
        : NewsOfBoss is { } advice ? new LandNews(advice, IsPassing: true) : null;

    /// <summary>
    /// Turns the sign if the tap is on it; while it is right, a tap at an enemy beside it is meant for that enemy. Taps also hit the guests
    /// who storm the wall.
    /// </summary>
    void TakeShot(Vector3 point)
    {
        const float swum = 1.5f;
        if (TakeShotAtBoss(point))
            return;
        if (IsNear(fork, point) && (IsRipe || !Enemies.InCircle(point, swum).Any()))
            Turn();
        else
            guests.Find(guest => guest.IsCross && BattleCore.GetDistance(guest.Unit.position, point) < Near / 2f)?.Cool();
    }

    static bool IsNear(Vector3 place, Vector3 point) => BattleCore.GetDistance(place - Vector3.UnitX * Height, point) < Near;

    void Turn()
    {
        shown = 1 - shown;
        Thing!.modelPoints?.DressUp(shown == Family.Bride ? BridesSign : null);
        Show("Land_Slosh", fork);
    }

    void Receive()
    {
        // The sign is drawn in front of the guests.
        Lift(Thing!);
        Restrain(static place => place with { X = MathF.Max(place.X, Front) });
        for (var i = guests.Count - 1; i >= 0; i--)
            if (!guests[i].Swims())
                guests.RemoveAt(i);
        isLearnt |= streak >= Learnt;
        Hint(IsRipe && !isLearnt ? fork : null, "Wedding_Turn");
        nextGuest.Ends();
        if (nextGuest.IsRunning || Battle is not { boss: null, summonTrigger: true })
            return;
        if (table is not { Expected: > 0 })
            // The sign is right for the first table, to show what it does. After that the families usually alternate.
            table = new Table(table == null ? shown : Chance(0.85) ? 1 - table.Family : table.Family,
                (int)MathF.Round(Few + (Many - Few) * Haste));
        if (SendUnarmed(table.Family == Family.Groom ? GroomsGuest : BridesGuest, spring, Num(Life), Pct(OfWay)) is { } unit)
            guests.Add(new Guest(this, unit, table));
        nextGuest.Set(Apart / Pace + (--table.Expected > 0 ? 0f : Lull + (LullLast - Lull) * Haste));
    }

    float Haste => (float)(Battle.Progress / Battle.progressNeed);
    float Pace => Drift + (DriftLast - Drift) * Haste;

    /// <summary>Strikes the enemies ashore when a whole table has gone down its own hole.</summary>
    void Toast(Vector3 hole, Family family)
    {
        Show(family == Family.Groom ? "Wedding_ToastPink" : "Wedding_ToastGreen", hole);
        foreach (var enemy in Enemies.OffWall)
            if (enemy is { isBoss: false, unitType: not UnitType.Building })
            {
                Show("Land_Gulp", enemy.position);
                Push(enemy, Onward, 7f, 0.5f);
                Wound(enemy, Pct(OfToast));
            }
    }

    /// <summary>Guests of one family, who come one behind the other.</summary>
    sealed class Table(Family family, int size)
    {
        public Family Family => family;
        public int Expected = size, Missing = size;
    }

    sealed class Guest(UnitSkill4010 land, BattleUnit unit, Table table)
    {
        Family? sent;

        public BattleUnit Unit => unit;
        public Family Family => table.Family;
        public bool IsComing => sent == null;
        public bool IsCross { get; private set; }

        /// <summary>Moves the guest by one tick. Returns false when the guest is gone.</summary>
        public bool Swims()
        {
            if (unit.IsDead || unit.deathTrigger)
                return false;
            if (IsCross)
                return Storms();
            var (goal, pace) = sent is { } to ? (PlaceOf(to), Slide) : (fork, land.Pace);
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
            if (sent == Family)
            {
                land.Show("Land_Gulp", goal);
                land.Tally(goal, ++land.streak);
                land.DoubleProgress(unit);
                land.Kill(unit, evenSteady: true);
                if (--table.Missing == 0)
                    land.Toast(goal, Family);
                return false;
            }
            (IsCross, land.streak) = (true, 0);
            land.Show("Land_Cross", unit);
            return true;
        }

        public void Cool()
        {
            land.Show("Land_Slosh", unit.position);
            land.Strike(unit, 0, unit.MaxHP / Tempers, DamageType.Real);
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
