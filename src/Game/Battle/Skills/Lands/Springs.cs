namespace Quillmark;

/// <summary>
/// Three springy caps lie across the road, and the enemies hop onto them. After a while a cap throws all its riders over the heroes at the
/// wall. A shot makes it spring sooner: then they fly back up the road, and hurt the enemies on whom they land. A boss is too heavy for
/// that: each shot under him throws him higher, until he lands on his back.
/// </summary>
public sealed class UnitSkill4009 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds until a cap springs by itself; the damage of a falling enemy to others, of a thrown enemy and
    /// a thrown boss to the wall, and to a boss who lands on his back, in percent of life; and seconds for which he lies there.
    /// </summary>
    const int Springs = 0, OfOthers = 1, OfWall = 2, OfWallByBoss = 3, OfBoss = 4, Lies = 5;

    /// <summary>A cap's radius, and how high units stand on it.</summary>
    const float Radius = 3.3f, Height = 2.9f;

    /// <summary>How far down the field enemies go for the caps.</summary>
    const float End = -3.5f;

    /// <summary>
    /// Where units land that are thrown at the wall, how far back the others fly, and the farthest place that they reach.
    /// </summary>
    const float Wall = 12f, Back = 8f, Top = -19f;

    /// <summary>The number of riders that makes a cap worth a shot.</summary>
    const int Party = 3;

    static readonly Vector3[] places = [new(-6.5f, 0f, -7f), new(-9f, 0f, 0f), new(-6.5f, 0f, 7f)];
    static readonly Vector3[] seats =
    [
        new(0.3f, 0f, 0f), new(0.8f, 0f, 1.5f), new(0.8f, 0f, -1.5f), new(-0.8f, 0f, 1.1f), new(-0.8f, 0f, -1.1f), new(1.7f, 0f, 0f)
    ];

    readonly List<Cap> caps = [];
    readonly List<Flight> flights = [];

    /// <summary>Run while a boss lies on his back, and while his next bounce still counts with the last ones.</summary>
    Countdown lying, rhythm;

    /// <summary>Seconds for which the boss has been away from the caps.</summary>
    float away;

    /// <summary>The number of times that the boss was thrown up in a row, and seconds since the last shot.</summary>
    int bounces;
    float sinceShot;

    /// <summary>A cap that is full, about to spring, or under a boss; else the enemy nearest to the wall who isn't on a cap.</summary>
    public override Vector3? Aim
    {
        get
        {
            var ripe = caps.Find(static cap => cap.IsRipe);
            if (ripe != null)
                return ripe.Place;
            var (best, nearest) = (default(BattleUnit), float.MinValue);
            foreach (var enemy in Enemies.OffWall)
                if (enemy.position.X > nearest && !IsFlying(enemy) && CapAt(enemy.position) == null)
                    (best, nearest) = (enemy, enemy.position.X);
            return best?.position ?? Gun with { Z = 30f };
        }
    }

    public override BattleUnit? Asked => caps.Find(static cap => cap.IsRipe)?.Look;

    protected override void Begin()
    {
        foreach (var place in places)
            caps.Add(new Cap(this, place));
        AtEnd(() =>
        {
            caps.Clear();
            // All units come down from the caps, even those that are off the field for a while.
            foreach (var unit in Battle.allUnitList)
                if (!unit.onWall)
                    unit.groundY = 0f;
        });
        Divide(End, mind => new Child(this, mind));
        On(Ev.TimeUpdate, Step);
        WhenAimed(TakeShot);
        WhenCovered(caps, static cap => cap.Look, Spring);
    }

    void Step()
    {
        sinceShot += BattleConst.deltaTime2;
        lying.Ends();
        if (rhythm.Ends())
            bounces = 0;
        foreach (var unit in Everyone.WithComing.OffWall)
        {
            unit.groundY = HeightAt(unit.position);
            if (unit.ai is not Child)
                continue;
            var isAbove = unit.position.X < End;
            if (!unit.isBoss)
                unit.canFly = isAbove || IsFlying(unit);
            if (isAbove && !unit.prepareing && !unit.IsStun && !IsFlying(unit) && !caps.Exists(cap => cap.Riders.Contains(unit)))
                caps.Find(cap => IsOn(cap, unit.position))?.Take(unit);
        }
        for (var i = flights.Count - 1; i >= 0; i--)
            if (flights[i] is var flight && flight.Goes())
            {
                flights.RemoveAt(i);
                if (!flight.Unit.IsDead)
                    flight.Land();
            }
        foreach (var cap in caps)
            if (cap.Waits())
                Leap(cap);
        if (Boss is { } boss)
            Return(boss);
    }

    bool IsFlying(BattleUnit unit) => flights.Exists(flight => flight.Unit == unit);

    static bool IsOn(Cap cap, Vector3 place) => BattleCore.GetDistance(place, cap.Place) < Radius * 0.7f;

    float HeightAt(Vector3 place)
    {
        foreach (var cap in caps)
            if (BattleCore.GetDistance(place, cap.Place) / Radius is < 1f and var away)
                return Height * (1f - cap.Press) * (1f - away * away);
        return 0f;
    }

    /// <summary>Returns the cap that a tap is meant for. A tap on a unit that stands on a cap hits the ground behind it.</summary>
    Cap? CapAt(Vector3 point) => caps.Find(cap => Space.Length((point - cap.Place) with { Y = 0f } + Vector3.UnitX) < Radius + 0.6f);

    void TakeShot(Vector3 point)
    {
        if (CapAt(point) is { } cap)
            Spring(cap);
        sinceShot = 0f;
    }

    /// <summary>Springs a cap after a shot or a card: its riders fly back up the road.</summary>
    void Spring(Cap cap)
    {
        cap.Jump();
        if (cap.Riders.Count == 0)
            return;
        Show("Cap_Spring", cap.Place);
        var head = Enemies.WithComing.ToList()
            .Where(enemy => enemy.position.X < cap.Place.X - Radius && enemy.position.X > Top && !IsFlying(enemy))
            .MaxBy(static enemy => enemy.position.X);
        var goal = head?.position ?? cap.Place - Vector3.UnitX * Back;
        foreach (var rider in cap.Leave())
            if (rider.isBoss)
                Bounce(cap, rider);
            else
                Fly(rider, Battle.RandomRange(0.9f, 1.1f), 7f,
                    goal + new Vector3(Battle.RandomRange(-1.2f, 1.2f), 0f, Battle.RandomRange(-1.2f, 1.2f)), () => Bump(rider));
    }

    /// <summary>Hurts the enemies around the place where a unit lands, but not the unit itself.</summary>
    void Bump(BattleUnit fallen)
    {
        const float reach = 2f;
        Show("Cap_Bump", fallen.position);
        foreach (var unit in Enemies.WithComing.Except(fallen).InCircle(fallen.position, reach))
        {
            Wound(unit, Pct(OfOthers));
            Give(unit, Stun(0.8f));
        }
    }

    /// <summary>Throws a boss higher with each shot under him. A shot at the moment when he comes down counts twice.</summary>
    void Bounce(Cap cap, BattleUnit boss)
    {
        const int over = 4;
        const float beat = 0.45f, window = 1.3f;
        rhythm = default;
        bounces += sinceShot > 0.5f && cap.Since < beat ? 2 : 1;
        if (bounces < over)
        {
            Fly(boss, 0.6f + 0.15f * bounces, 3f * bounces, cap.Place, () =>
            {
                Show("Cap_Thud", boss.position);
                cap.Take(boss);
                rhythm.Set(window);
            });
            return;
        }
        bounces = 0;
        Fly(boss, 1.3f, 14f, cap.Place - Vector3.UnitX * Back, () =>
        {
            Show("Cap_Topple", boss.position);
            lying.Set(Sec(Lies));
            Expose(boss, id, Sec(Lies));
            boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Dead, 0f, -1, 0f);
            WoundInFull(boss, Pct(OfBoss));
        });
    }

    /// <summary>Springs a cap that wasn't shot: its riders fly over the heroes, at the wall.</summary>
    void Leap(Cap cap)
    {
        cap.Jump();
        Show("Cap_Leap", cap.Place);
        foreach (var rider in cap.Leave())
            Fly(rider, 1.2f, 9f, new Vector3(Wall, 0f, rider.position.Z), () =>
            {
                Show(rider.isBoss ? "Cap_Topple" : "Cap_Thud", rider.position);
                Breach(Pct(rider.isBoss ? OfWallByBoss : OfWall), rider);
            });
    }

    /// <summary>Sends a boss back onto a cap after a while.</summary>
    void Return(BattleUnit boss)
    {
        const float patience = 4f;
        away = boss.position.X < End || boss.IsStun || IsFlying(boss) ? 0f : away + BattleConst.deltaTime2;
        if (away < patience)
            return;
        var next = caps[Battle.RandomRange(0, caps.Count)];
        Show("Cap_Thud", boss.position);
        Fly(boss, 1.2f, 9f, next.Place, () => next.Take(boss));
    }

    void Fly(BattleUnit unit, float seconds, float height, Vector3 to, Action land)
    {
        unit.ChangeCurrentState(UnitState.Stun, -1, true);
        flights.Add(new Flight(unit, to with { X = Math.Max(to.X, Top) }, seconds, height, land));
    }

    sealed class Cap
    {
        readonly UnitSkill4009 land;
        float pace;
        Countdown patience;

        public Cap(UnitSkill4009 land, Vector3 place)
        {
            (this.land, Place) = (land, place);
            Look = land.Lay(land.id, place);
            Sign = land.Signal("Land_Sign", place);
        }

        public Vector3 Place { get; }
        public BattleUnit Look { get; }
        public Particle Sign { get; }
        public List<BattleUnit> Riders { get; } = [];
        public float Press { get; private set; }

        /// <summary>Seconds since the last unit came onto the cap.</summary>
        public float Since { get; private set; }

        public bool IsRipe => Riders.Count >= Party || Riders.Exists(static rider => rider.isBoss)
            || Riders.Count > 0 && patience.IsNearly(1.5f);

        public void Take(BattleUnit unit)
        {
            if (Riders.Count == 0)
                patience.Set(land.Sec(Springs));
            Riders.Add(unit);
            (Since, pace) = (0f, pace + (unit.isBoss ? 4f : 1.5f));
            unit.actionNum = UnitAIController.Nothing;
            unit.ChangeCurrentState(unit.isBoss ? UnitState.Idle : UnitState.Win, -1, true);
        }

        public List<BattleUnit> Leave()
        {
            var all = Riders.FindAll(static rider => !rider.IsDead);
            Riders.Clear();
            return all;
        }

        public void Jump() => pace = -6f;

        /// <summary>Lets the cap sink under its riders for one tick. Returns true when it springs by itself.</summary>
        public bool Waits()
        {
            const float stiffness = 120f, damping = 8f;
            Riders.RemoveAll(static rider => rider.IsDead);
            var load = 0f;
            for (var i = 0; i < Riders.Count; i++)
            {
                var rider = Riders[i];
                load += rider.isBoss ? 0.5f : 0.09f;
                var way = (Place + (rider.isBoss ? seats[0] : seats[i % seats.Length]) - rider.position) with { Y = 0f };
                rider.transform.position += way * 0.25f;
            }
            Since += BattleConst.deltaTime2;
            pace += ((Math.Min(load, 0.5f) - Press) * stiffness - pace * damping) * BattleConst.deltaTime2;
            Press += pace * BattleConst.deltaTime2;
            if (Look.modelPoints?.Figure is { } figure)
                figure.Press = Press;
            Sign.IsShown = IsRipe;
            return Riders.Count > 0 && patience.Ends();
        }
    }

    /// <summary>A unit that flies in an arc and can't act meanwhile.</summary>
    sealed class Flight(BattleUnit unit, Vector3 to, float seconds, float height, Action land)
    {
        readonly Vector3 from = unit.position;
        float age;

        public BattleUnit Unit => unit;
        public Action Land => land;

        /// <summary>Moves the unit by one tick. Returns true when it has landed.</summary>
        public bool Goes()
        {
            age = Math.Min(1f, age + BattleConst.deltaTime2 / seconds);
            unit.transform.position = Vector3.Lerp(from, to, age) + Vector3.UnitY * (4f * height * age * (1f - age));
            unit.hitFlySpeed = 0f;
            return age >= 1f || unit.IsDead;
        }
    }

    /// <summary>The AI of enemies: they go onto a cap, and use their own AI only when they are past the caps.</summary>
    sealed class Child(UnitSkill4009 land, UnitAIController mind) : UnitAIController
    {
        public override int JudgeAction()
        {
            if (Unit.prepareing || Unit.position.X > End || land.caps.Count == 0)
                return mind.JudgeAction();
            if (land.caps.Exists(cap => cap.Riders.Contains(Unit)))
                return Unit.isBoss && HasSkillToCast() ? Cast : Nothing;
            Unit.Destination = land.caps.MinBy(cap => MathF.Abs(cap.Place.Z - Unit.position.Z))!.Place;
            return Move;
        }
    }
}
