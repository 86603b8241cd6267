namespace Quillmark;

/// <summary>
/// A crane carries a stone head from side to side above the fight. A shot drops it on the units below, which are hurt and stuck in the
/// ground for a while. A boss who looks up catches the head and throws it at the wall.
/// </summary>
public sealed class UnitSkill4011 : LandThing
{
    /// <summary>
    /// Indexes of the row's numbers: the head's radius, and its damage to enemies, to a boss and to the wall, in percent of life.
    /// </summary>
    const int Width = 2, OfLife = 3, OfBoss = 4, OfWall = 5;

    /// <summary>The crane's row in Data/Monsters.</summary>
    const int Crane = 4111;

    /// <summary>The head's height, how far it moves to both sides, and how far the crane moves up and down the field.</summary>
    const float High = 4.2f, Aside = 8f, Top = -11f, Bottom = 8f;

    /// <summary>Speeds: across the field, along with the enemies, and up again.</summary>
    const float Pace = 5.5f, Following = 3f, Winch = 5f;

    /// <summary>Seconds for which the head lies on the ground, a unit is stuck there, and a boss looks up.</summary>
    const float Lies = 0.7f, Stuck = 2.5f, Looks = 2.5f;

    readonly List<Peg> pegs = [];
    Interval glance = new(7f);
    Countdown lying, wary, thrown;
    BattleUnit? crane;
    State state;
    float fall, way = 1f;

    /// <summary>Whether the head has ever been dropped; and whether it falls now while a boss looks up.</summary>
    bool isKnown, isSeen;

    enum State { Hangs, Falls, Lies, Rises, Flies }

    /// <summary>A unit that is stuck in the ground.</summary>
    sealed class Peg(BattleUnit unit)
    {
        public BattleUnit Unit => unit;
        public readonly Vector3 Place = unit.position;
        public Countdown Rest;
    }

    /// <summary>Shows a sign on the head until it has been dropped once.</summary>
    public override bool IsRipe => state == State.Hangs && !isKnown;

    /// <summary>The head as long as it hangs: enemies stand beneath and behind it.</summary>
    public override IEnumerable<BattleUnit> Targets => Thing != null && state == State.Hangs ? [Thing] : [];

    /// <summary>The head, if it would hit enough enemies.</summary>
    public override Vector3? Aim
    {
        get
        {
            const float lead = 0.5f;
            if (Thing == null || state != State.Hangs || wary.IsRunning)
                return null;
            var worth = 0;
            foreach (var enemy in Enemies.InCircle(Place + Vector3.UnitZ * (way * Pace * lead), Sec(Width) - 0.5f))
                worth += enemy.isBoss ? 3 : 1;
            return worth >= Math.Min(3, Enemies.Count()) ? Thing.position : null;
        }
    }

    /// <summary>A head that a boss has thrown is the enemy's.</summary>
    protected override bool IsTheirs => state == State.Flies;
    protected override float Start => 0.1f;
    protected override string Ground => "Crane_Shadow";
    protected override bool IsBeforeAll => Boss != null;
    protected override Targets Reach => Enemies.InCircle(Place, Sec(Width));

    public override LandLook LookOf(BattleUnit unit) => new() { Submerged = pegs.Exists(peg => peg.Unit == unit) ? 0.34f : 0f };

    protected override void Begin()
    {
        base.Begin();
        WhenTapped(TakeShot);
    }

    protected override Vector3? Choose()
    {
        state = State.Rises;
        return new Vector3(crane?.position.X ?? -8f, 0f, 0f);
    }

    protected override void Stand()
    {
        crane ??= Put(Crane, Place);
        Hold();
        if (Boss is { } boss)
            Watch(boss);
        ref var place = ref Thing!.transform.position;
        switch (state)
        {
            case State.Hangs:
                Travel(ref place);
                break;
            case State.Falls:
                fall += 90f * BattleConst.deltaTime2;
                place.Y = MathF.Max(0f, place.Y - fall * BattleConst.deltaTime2);
                if (place.Y == 0f)
                    Land();
                break;
            case State.Lies when lying.Ends():
                state = State.Rises;
                break;
            case State.Rises:
                place.Y += Winch * BattleConst.deltaTime2;
                if (place.Y >= High)
                    (state, place.Y) = (State.Hangs, High);
                break;
            case State.Flies:
                place = Vector3.Lerp(place, master.position with { Y = 1f, Z = place.Z }, 0.12f);
                if (thrown.Ends())
                    Crash();
                break;
        }
    }

    /// <summary>Moves the head to and fro, and the crane to the row where most enemies are.</summary>
    void Travel(ref Vector3 place)
    {
        place.Z += way * Pace * BattleConst.deltaTime2;
        if (MathF.Abs(place.Z) > Aside)
            way = -MathF.Sign(place.Z);
        var (row, count) = (0f, 0);
        foreach (var enemy in Enemies)
            if (Battle.boss == null || enemy.isBoss)
                (row, count) = (row + enemy.position.X, count + 1);
        if (count == 0)
            return;
        var step = Following * BattleConst.deltaTime2;
        place.X = Math.Clamp(place.X + Math.Clamp(row / count - place.X, -step, step), Top, Bottom);
        crane!.transform.position.X = place.X;
    }

    /// <summary>Drops the head if the tap is on it, and not on somebody beneath.</summary>
    void TakeShot(Vector3 point)
    {
        if (Thing == null || Space.Length(point - Thing.position) > 1f)
            return;
        WhenThere(() =>
        {
            if (Thing == null || state != State.Hangs)
                return;
            Show("Crane_Snap", Thing.position);
            (state, fall, isKnown, isSeen) = (State.Falls, 0f, true, wary.IsRunning);
        });
    }

    void Land()
    {
        state = State.Lies;
        lying.Set(Lies);
        if (isSeen && Battle.boss is { IsDead: false } boss && Reach.Contains(boss))
        {
            Catch(boss);
            return;
        }
        Show("Crane_Fall", Place);
        foreach (var unit in Reach)
        {
            if (unit.isBoss)
                WoundInFull(unit, Pct(OfBoss));
            else
                Wound(unit, Pct(OfLife));
            Give(unit, Stun(Stuck));
            pegs.RemoveAll(peg => peg.Unit == unit);
            var peg = new Peg(unit);
            peg.Rest.Set(Stuck);
            pegs.Add(peg);
        }
    }

    /// <summary>Holds the stuck units in their places.</summary>
    void Hold()
    {
        for (var i = pegs.Count - 1; i >= 0; i--)
            if (pegs[i].Unit.IsDead || pegs[i].Rest.Ends())
                pegs.RemoveAt(i);
            else
                pegs[i].Unit.transform.position = pegs[i].Place;
    }

    /// <summary>Makes the boss look up from time to time, which the player should wait out.</summary>
    void Watch(BattleUnit boss)
    {
        wary.Ends();
        if (!glance.Strikes())
            return;
        wary.Set(Looks);
        Lift(Show("Crane_Look", boss, seconds: Looks));
    }

    void Catch(BattleUnit boss)
    {
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        Show("Crane_Catch", boss);
        state = State.Flies;
        thrown.Set(0.5f);
    }

    void Crash()
    {
        Show("Land_Crash", Place);
        Breach(Pct(OfWall));
        BeBroken();
    }
}
