namespace Quillmark;

/// <summary>
/// Machines ride on a belt that winds down to the wall and passes under two presses, which fall at every beat. A shot at the lever runs the
/// belt backwards for a moment, so that the presses hit machines that would have missed them. A boss rides again and again, and gets
/// another part each time; the presses knock the parts off.
/// </summary>
public sealed class UnitSkill4016 : Land
{
    // Indexes of the row's numbers

    /// <summary>Seconds between two beats, and a press's damage to enemies and to a boss, in percent of life.</summary>
    const int Beat = 0, OfLife = 1, OfBoss = 2;

    /// <summary>
    /// Seconds that a boss fights before he fetches the next part; the buff by which parts protect him, and what a new one heals, in
    /// percent of life.
    /// </summary>
    const int Shift = 3, Armour = 4, Repair = 5;

    /// <summary>The damage to the wall by each delivered machine, in percent of its life.</summary>
    const int OfWall = 6;

    const int Lever = 4016, Press = 4161, Works = 4162;

    /// <summary>The corners of the belt's course.</summary>
    static readonly Vector3[] corners = [new(-16.5f, 0f, -10f), new(-16.5f, 0f, 9f), new(-6f, 0f, 9f), new(-6f, 0f, -9f), new(3f, 0f, -9f)];
    static readonly Vector3 leverPlace = new(-11f, 0f, 5f);

    const float HalfWidth = 2.1f, Length = 56.5f;

    /// <summary>The belt's speed; seconds for which it runs back, and for which the lever is too hot afterwards.</summary>
    const float Pace = 5f, Back = 1.6f, Cooling = 1.4f;

    /// <summary>Half the press's width and its height above the belt; seconds for which it falls, lies and rises.</summary>
    const float Plate = 2.6f, High = 4f, Fall = 0.12f, Down = 0.35f, Rise = 0.8f;

    /// <summary>How far up the field heroes may go: they wait at the belt's end.</summary>
    const float Fence = 0.5f;

    /// <summary>The buff that protects units on the belt from most damage.</summary>
    const int Packed = 4160;

    /// <summary>The largest number of a boss's parts, and seconds for his way back to the first corner.</summary>
    const int Parts = 4;
    const float Haul = 1.2f;

    readonly List<BattleUnit> coming = [];
    readonly List<Rider> riders = [];
    readonly List<Particle> belts = [];
    readonly BattleUnit?[] presses = new BattleUnit?[2];
    BattleUnit? lever;
    Countdown back, hot, shift;
    Interval armour = new(1f);
    Vector3 hauledFrom;
    float since, hauled;
    int parts;

    /// <summary>A unit on the belt, and its distance from the belt's beginning.</summary>
    sealed class Rider(BattleUnit unit, float at)
    {
        public BattleUnit Unit => unit;
        public readonly UnitAIController Mind = unit.ai;
        public float At = at;
    }

    /// <summary>The lever, if pulling it would bring more units under the next beat.</summary>
    public override Vector3? Aim
    {
        get
        {
            const float flight = 0.3f;
            if (lever == null || hot.IsRunning)
                return null;
            var (turned, left) = (0, UnderPress(back.Left));
            for (var seconds = 0.4f; seconds <= Back && !back.IsRunning; seconds += 0.4f)
                turned = Math.Max(turned, UnderPress(seconds));
            return (back.IsRunning ? UnderPress(flight) : turned) > left ? lever.position : null;
        }
    }

    /// <summary>The lever while it can be pulled: its ball is high over the ground, and a boss may ride behind it.</summary>
    public override IEnumerable<BattleUnit> Targets => lever == null || hot.IsRunning ? [] : [lever];

    protected override void Begin()
    {
        const float reach = 3f;
        On(Battle.events, Ev.UnitCreate, Queue);
        On(Ev.TimeUpdate, Work);
        WhenAimed(point =>
        {
            // Two shots at once count as one pull.
            if (Space.Length(point - leverPlace) < reach && !hot.IsRunning && back.Left < Back - 0.3f)
                Pull();
        });
    }

    /// <summary>A boss is drawn larger with each part.</summary>
    public override LandLook LookOf(BattleUnit unit) => new() { Size = unit.isBoss ? 0.8f + 0.1f * parts : 1f };

    /// <summary>Makes new enemies enter at the belt's beginning, one behind the other.</summary>
    void Queue(BattleUnit unit)
    {
        const float gates = -24f, apart = 0.6f;
        if (unit.camp == master.camp || unit.isBoss || unit.position.X > gates)
            return;
        unit.transform.position.X -= (unit.position.Z + 10f) * apart;
        unit.transform.position.Z = corners[0].Z;
        coming.Add(unit);
    }

    void Work()
    {
        if (lever == null)
            PutUp();
        var step = BattleConst.deltaTime2;
        hot.Ends();
        if (back.Ends())
            RunOn();
        for (var i = coming.Count - 1; i >= 0; i--)
            if (coming[i].IsDead || coming[i].position.X > corners[0].X)
            {
                if (!coming[i].IsDead)
                    Board(coming[i], 0f);
                coming.RemoveAt(i);
            }
        for (var i = riders.Count - 1; i >= 0; i--)
            Carry(riders[i], back.IsRunning ? -Pace * step : Pace * step);
        // Heroes stay off the belt.
        Restrain(static place => place with { X = MathF.Max(place.X, Fence) });
        if (Boss is { } boss)
            Employ(boss, step);
        Hammer(step);
        Hint(Aim, "Land_Here");
    }

    void PutUp()
    {
        lever = Put(Lever, leverPlace, isTarget: true);
        Put(Works, corners[0] - Vector3.UnitX * 2f);
        for (var row = 0; row < presses.Length; row++)
            presses[row] = Put(Press, corners[row * 2] with { Z = 0f });
        for (var i = 0; i + 1 < corners.Length; i++)
            Lay("Belt_Run", corners[i], AreaOf(i));
        for (var i = 1; i + 1 < corners.Length; i++)
            Lay("Belt_Turn", corners[i], Area.Circle(corners[i], HalfWidth * 1.3f));
        foreach (var press in presses)
        {
            var edge = press!.position with { Z = -Plate };
            // Drawn in front of the belt.
            Lay("Press_Anvil", edge + Vector3.UnitX, Area.Band(edge, Vector3.UnitZ, HalfWidth, 2f * Plate));
        }
    }

    void Lay(string part, Vector3 at, Area area)
    {
        var laid = Show(part, at, seconds: Endless).Over(area, Endless);
        laid.IsOfLand = true;
        belts.Add(laid);
    }

    /// <summary>Returns the ground of one run of the belt. Its direction is that in which the belt moves.</summary>
    Area AreaOf(int run)
    {
        var (from, to) = back.IsRunning ? (corners[run + 1], corners[run]) : (corners[run], corners[run + 1]);
        return Area.Band(from, to - from, HalfWidth, Space.Length(to - from));
    }

    void Turn()
    {
        for (var i = 0; i + 1 < corners.Length; i++)
            belts[i].Move(AreaOf(i));
        lever!.modelPoints?.DressUp(back.IsRunning ? "belt_lever_back" : null);
    }

    /// <summary>Runs the belt backwards, or forwards again if it already does.</summary>
    void Pull()
    {
        Show("Belt_Jerk", leverPlace);
        if (back.IsRunning)
            RunOn();
        else
        {
            back.Set(Back);
            Turn();
        }
    }

    void RunOn()
    {
        back.Set(0f);
        hot.Set(Cooling);
        Show("Belt_Steam", leverPlace, seconds: Cooling);
        Turn();
    }

    static Vector3 PointAt(float at)
    {
        for (var i = 0; i + 1 < corners.Length; i++)
        {
            var (way, length) = (corners[i + 1] - corners[i], Space.Length(corners[i + 1] - corners[i]));
            if (at <= length)
                return corners[i] + way * (at / length);
            at -= length;
        }
        return corners[^1];
    }

    void Board(BattleUnit unit, float at)
    {
        riders.Add(new Rider(unit, at));
        unit.SetAI(new Cargo());
        if (!unit.isBoss)
            Force(unit, Buff(Packed));
    }

    void Carry(Rider rider, float way)
    {
        var unit = rider.Unit;
        rider.At = MathF.Max(0f, rider.At + way);
        if (!unit.IsDead && rider.At < Length)
        {
            unit.transform.position = PointAt(rider.At);
            return;
        }
        riders.Remove(rider);
        if (unit.IsDead)
            return;
        unit.SetAI(rider.Mind);
        Unbuff(unit, Packed);
        if (unit.isBoss)
        {
            shift.Set(Sec(Shift));
            return;
        }
        // The machine's crate flies on into the wall.
        Throw("Belt_Crate", unit.position + Vector3.UnitY * 2f, master, null, 20f, "Fen_Crash", () => Breach(Pct(OfWall), unit));
    }

    /// <summary>
    /// Returns how many units the next beat will hit if the belt runs back for so many seconds before. A boss counts as five.
    /// </summary>
    int UnderPress(float backwards)
    {
        var (count, way) = (0, (Sec(Beat) - since - 2f * backwards) * Pace);
        foreach (var rider in riders)
            if (Meets(rider.Unit, PointAt(MathF.Max(0f, rider.At + way))))
                count += rider.Unit.isBoss ? 5 : 1;
        return count;
    }

    static bool Meets(BattleUnit unit, Vector3 place) => MathF.Abs(place.Z) < Plate + unit.bodyRadius / 2f;

    void Hammer(float step)
    {
        since += step;
        if (since >= Sec(Beat))
        {
            since = 0f;
            foreach (var press in presses)
                Show("Press_Fall", press!.position with { Y = 0f });
            for (var i = riders.Count - 1; i >= 0; i--)
                if (Meets(riders[i].Unit, riders[i].Unit.position))
                    Flatten(riders[i].Unit);
        }
        var left = Sec(Beat) - since;
        // Shortly before it falls, the press rises a little.
        const float swing = 0.5f;
        var height = left < Fall ? left / Fall
            : Math.Clamp((since - Down) / Rise, 0f, 1f) + 0.3f * Math.Clamp(1f - (left - Fall) / swing, 0f, 1f);
        foreach (var press in presses)
            press!.transform.position.Y = High * height;
    }

    void Flatten(BattleUnit unit)
    {
        Show(unit.isBoss ? "Press_Burst" : "Press_Flat", unit.position);
        if (!unit.isBoss)
        {
            Wound(unit, Pct(OfLife));
            return;
        }
        WoundInFull(unit, Pct(OfBoss));
        if (parts > 0)
            parts--;
    }

    /// <summary>Lets a boss ride down, fight for a while and return to the belt's beginning for the next part.</summary>
    void Employ(BattleUnit boss, float step)
    {
        if (parts > 0 && armour.Strikes())
            Force(boss, Buff(Int(Armour)));
        if (riders.Exists(rider => rider.Unit == boss))
            return;
        if (shift.IsRunning && !shift.Ends())
            return;
        if (hauled == 0f)
            hauledFrom = boss.position;
        var share = MathF.Min(1f, (hauled += step) / Haul);
        boss.transform.position = Vector3.Lerp(hauledFrom, corners[0], share) with { Y = 6f * MathF.Sin(share * MathF.PI) };
        if (share < 1f)
            return;
        hauled = boss.transform.position.Y = 0f;
        parts = Math.Min(Parts, parts + 1);
        Show("Belt_Part", boss);
        Heal(boss, boss.MaxHP * Pct(Repair));
        Board(boss, 0f);
    }
}

/// <summary>The AI of units on the belt: they cast skills, but don't move.</summary>
public sealed class Cargo : UnitAIController
{
    public override int JudgeAction() => HasSkillToCast() ? Cast : Idle;
}
