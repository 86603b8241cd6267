namespace Quillmark;

/// <summary>
/// By his taps the player moves a spot of sunlight over a dark field. Enemies in it heat up until they burn, and then heat up their
/// neighbours. A parasol shades the units around it, which recover there; when it burns, it falls on them. A boss has parasols brought to
/// him, and hardly anything but burning hurts him. Now and then he lifts a mirror, which throws light that is on him at the wall; without
/// light it only dazzles him.
/// </summary>
public sealed class UnitSkill4003 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: fire's damage in a second; the army that carries parasols, and what shade heals in a second; the
    /// damage to a boss who catches fire, and seconds between his parasols; a falling parasol's damage; seconds between his mirrors, and
    /// the damage of one to the wall. Damage and healing are in percent of life.
    /// </summary>
    const int OfLife = 0, Parasol = 1, Relief = 2, OfBoss = 3, ParasolEvery = 4, OfFallen = 5, MirrorEvery = 6, OfWall = 7;

    /// <summary>The light's speed: it arrives almost at once, but can be followed by eye.</summary>
    const float Pace = 45f;

    /// <summary>The light's radius, and how far a parasol's shade and a fire's heat reach.</summary>
    const float Radius = 3.4f, Shade = 5f, Leap = 3.2f;

    /// <summary>
    /// Seconds in the light until an enemy, a boss or a parasol burns; for how long they do, and seconds in which they cool down.
    /// </summary>
    const float Kindles = 1.1f, BossKindles = 2.6f, PaperKindles = 0.4f, Burns = 2.5f, Cools = 5f;

    /// <summary>The heat that a fire adds to each neighbour.</summary>
    const float Spark = 0.6f;

    /// <summary>Seconds until a mirror is up, and the heat of a boss whom it has dazzled: the next light sets him on fire.</summary>
    const float Lifts = 2.6f, Dazzles = 0.99f;

    const float Pulse = 0.25f;

    readonly List<Guest> guests = [];
    Interval pulse = new(Pulse), call, polish;
    Countdown mirror;
    bool isHeld;
    Vector3 place, goal;
    Particle? light, lens;

    /// <summary>An enemy, with its heat.</summary>
    sealed class Guest(BattleUnit unit)
    {
        public readonly BattleUnit Unit = unit;
        public float Glow;
        public Countdown Fire;
    }

    protected override LandNews? Situation => mirror.IsRunning ? new("mirrorUp", IsUrgent: true, IsPassing: true) : null;

    public override bool IsNoTarget(BattleUnit unit) => unit.isBoss && mirror.IsRunning;

    public override Brink BrinkOf(BattleUnit unit) =>
        unit.isBoss && mirror.IsRunning ? new Brink(1f - mirror.Left / Lifts, "icon:shield/steel/plain", IsThreat: true)
        : guests.Find(guest => guest.Unit == unit) is not { Fire.IsRunning: false } guest ? default
        : IsUnderGlass(unit) && ShadeOf(unit) != null ? new Brink(0.01f, "icon:close/red/plain")
        : new Brink(guest.Glow, "icon:flame/red/plain");

    /// <summary>
    /// The parasol over the boss, or over the enemy nearest to the wall; without one, that unit itself. While a boss lifts his mirror, a
    /// place beside him.
    /// </summary>
    public override Vector3? Aim
    {
        get
        {
            const float beside = 9f;
            if (mirror.IsRunning && Boss is { } vain)
                return (ShadeOf(vain) ?? vain).position with { Z = vain.position.Z > 0f ? -beside : beside };
            var next = Boss is { } boss ? guests.Find(guest => guest.Unit == boss) : null;
            foreach (var guest in guests)
                if (Boss == null && !guest.Fire.IsRunning && !guest.Unit.prepareing
                    && guest.Unit.position.X > (next?.Unit.position.X ?? -30f))
                    next = guest;
            return next == null ? null : (ShadeOf(next.Unit) ?? next.Unit).position;
        }
    }

    protected override void Begin()
    {
        (call, polish) = (new Interval(Sec(ParasolEvery)), new Interval(Sec(MirrorEvery)));
        WhenTapped(point =>
        {
            goal = point with { Y = 0f };
            if (!isHeld)
                place = goal;
            isHeld = true;
        });
        ForEveryEnemy(unit => guests.Add(new Guest(unit)));
        On(Ev.TimeUpdate, Shine);
    }

    void Shine()
    {
        place = Space.MoveTowards(place, goal, Pace * BattleConst.deltaTime2);
        light ??= Signal("Lens_Spot", place);
        light.gameObject.Transform.Position = place;
        light.IsShown = isHeld;
        if (Boss is { } lit && IsUnderGlass(lit))
        {
            // A boss would hide the light on the ground, so it is shown in front of him.
            light.IsShown = false;
            lens ??= Signal("Lens_Held", lit.position);
            lens.IsShown = true;
            Wear(lens, lit);
        }
        else
            lens?.IsShown = false;
        guests.RemoveAll(static guest => guest.Unit.IsDead);
        var strikes = pulse.Strikes();
        foreach (var guest in guests.ToArray())
            if (!guest.Unit.prepareing)
                Warm(guest, strikes);
        var shade = Boss is { } boss ? ShadeOf(boss) : null;
        Hint(shade?.position, "Land_Here");
        if (Boss != null && call.Strikes() && shade == null)
            CallParasol(Boss);
        if (Boss != null)
            Mirror(Boss);
    }

    bool IsUnderGlass(BattleUnit unit) => isHeld && BattleCore.GetDistance(unit.position, place) < Radius + unit.bodyRadius;

    void Mirror(BattleUnit boss)
    {
        if (!mirror.IsRunning && polish.Strikes())
        {
            mirror.Set(Lifts);
            Lift(Show("Lens_Mirror", boss, seconds: Lifts));
        }
        if (!mirror.Ends())
            return;
        if (IsUnderGlass(boss) && ShadeOf(boss) == null)
            Throw("Lens_Ray", boss.position + Vector3.UnitY * 4f, master, null, 40f, "Lens_Leap", () => Breach(Pct(OfWall)));
        else if (guests.Find(guest => guest.Unit == boss) is { } guest)
        {
            Show("Lens_Dazzle", boss);
            // The end of an older fire would cool him down.
            guest.Fire.Set(0f);
            guest.Glow = Dazzles;
        }
    }

    void Warm(Guest guest, bool strikes)
    {
        var (unit, step) = (guest.Unit, BattleConst.deltaTime2);
        if (guest.Fire.IsRunning)
        {
            if (guest.Fire.Ends())
                Glow(unit, guest.Glow = 0f);
            else if (strikes)
            {
                Show("Lens_Fire", unit);
                if (!unit.isBoss)
                    Burn(guest);
            }
            return;
        }
        var isShaded = ShadeOf(unit) != null;
        var isLit = !isShaded && IsUnderGlass(unit);
        if (strikes && isShaded && unit is { HPPct: < 1, isBoss: false })
            Heal(unit, unit.MaxHP * Pct(Relief) * Pulse);
        if (!isLit && guest.Glow == 0f)
            return;
        if (isLit && strikes)
            Show("Lens_Smoke", unit);
        var kindles = HasParasol(unit) ? PaperKindles : unit.isBoss ? BossKindles : Kindles;
        guest.Glow = Math.Clamp(guest.Glow + (isLit ? step / kindles : -step / Cools), 0f, 1f);
        Glow(unit, guest.Glow);
        if (guest.Glow == 1f)
            Kindle(guest);
    }

    void Kindle(Guest guest)
    {
        guest.Fire.Set(Burns);
        Show("Lens_Leap", guest.Unit);
        if (guest.Unit.isBoss)
            WoundInFull(guest.Unit, Pct(OfBoss));
        else
            Burn(guest);
        foreach (var other in guests)
            if (other != guest && !other.Unit.isBoss && BattleCore.GetDistance(other.Unit, guest.Unit) < Leap)
                other.Glow = MathF.Min(0.99f, other.Glow + Spark);
    }

    void Burn(Guest guest)
    {
        var unit = guest.Unit;
        Wound(unit, HasParasol(unit) ? 1 : Pct(OfLife) * Pulse);
        if (!unit.deathTrigger || !HasParasol(unit))
            return;
        // The parasol falls on all who stood in its shade.
        Show("Lens_Fall", unit.position);
        foreach (var neighbour in Enemies.Except(unit).InCircle(unit.position, Shade))
            Wound(neighbour, Pct(OfFallen));
    }

    /// <summary>Brings a parasol to the boss, in front of him, so that the player sees its bearer.</summary>
    void CallParasol(BattleUnit boss)
    {
        var beside = boss.position + new Vector3(1f, 0f, boss.position.Z > 0f ? -3.5f : 3.5f);
        if (BattleCore.GetUnitData(Int(Parasol)) is not { } data)
            return;
        Battle.ApplyLVMultiperNoGE(data);
        data.progress = 0;
        Show("Land_Arrival", beside);
        Battle.CreateOneUnit(master.enemyCamp, beside, Space.LookRotation(-Onward), data, true, null, false);
    }

    bool HasParasol(BattleUnit unit) => unit.armyID == Int(Parasol);

    /// <summary>Returns the unit whose parasol shades this one, if any.</summary>
    BattleUnit? ShadeOf(BattleUnit unit)
    {
        if (!HasParasol(unit))
            foreach (var other in Enemies.InCircle(unit.position, Shade))
                if (HasParasol(other))
                    return other;
        return null;
    }
}
