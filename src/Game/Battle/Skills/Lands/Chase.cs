namespace Quillmark;

/// <summary>
/// The boss hides in one of three thickets. After fighting for a while, or when the player taps it, it runs into one and sneaks to another,
/// leaving tracks. A tap or a card on the right thicket drives it into a snare before the player's gun, and the other enemies draw back. If
/// it isn't found in time, it leaps at the player.
/// </summary>
public sealed class UnitSkill4050 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds for which the boss fights in the open, waits before its leap, and is held by a snare; the
    /// snare's damage to it, and its leap's damage to the wall, in percent of life.
    /// </summary>
    const int Open = 0, Patience = 1, Held = 2, OfPrey = 3, OfLife = 4;

    /// <summary>Buffs of the boss: it suffers more in the snare, and less in a thicket.</summary>
    const int Helpless = 4050, Hidden = 4051;

    /// <summary>The share by which it flees faster than it walks, its speed while sneaking, and the distance between two tracks.</summary>
    const float Haste = 1.5f, Sneaking = 8f, Stride = 2f;

    /// <summary>How near a tap must be to a thicket or to the boss, and the size at which a unit counts as hidden.</summary>
    const float Near = 3.5f, Unseen = 0.1f;

    enum Course
    {
        Fights, Flees, Sneaks, Waits, Caught,
    }

    /// <summary>Seconds that a card takes to hit, and for which the boss can't be put to flight again.</summary>
    const float Flight = 1.2f, Bold = 1.5f;

    static readonly LandNews elsewhere = new("preyElsewhere", IsPassing: true);

    static readonly Vector3[] places = [new(-4f, 0f, -8f), new(-16f, 0f, 0f), new(-4f, 0f, 8f)];

    readonly List<BattleUnit> thickets = [];
    Countdown next, bold, spell, early;

    /// <summary>The thicket that was tapped before the boss had arrived.</summary>
    BattleUnit? meant;

    Course course;
    int chases;
    BattleUnit? prey;
    int lair;
    float way;
    bool isLeftFoot;

    /// <summary>Follows the boss's body as it is drawn.</summary>
    Particle? snare;

    bool IsHidden => course is Course.Sneaks or Course.Waits;

    /// <summary>An egg can't move, so it can't be caught in a snare.</summary>
    public override bool IsBossOpen => Boss is { MoveSpeed: > 0f };

    public override Vector3? Aim => course == Course.Waits ? places[lair] : null;
    public override IEnumerable<BattleUnit> Targets => IsHidden ? thickets : CanBeChased ? [prey!] : [];
    protected override LandNews? Situation => course switch
    {
        Course.Sneaks => new("preySneaks", IsPassing: true),
        Course.Waits => new("preyHides", IsPassing: true),
        _ => CanBeChased && chases == 0 ? new("preyStays", IsPassing: true) : null,
    };
    bool CanBeChased => course == Course.Fights && !bold.IsRunning && prey is { MoveSpeed: > 0f };

    public override LandLook LookOf(BattleUnit unit) =>
        unit == prey ? new() { Size = IsHidden ? Unseen : 1f, IsToTap = CanBeChased } : new();

    protected override void Begin()
    {
        foreach (var place in places)
            thickets.Add(Put(id, place));
        On(Ev.TimeUpdate, Go);
        WhenTapped(Beat);
        WhenCovered(thickets, static thicket => thicket, Search);
        // The boss doesn't hide while a card is on its way.
        On(Battle.events, Ev.UseMagic, _ => spell.Set(Flight));
        ForEveryEnemy(unit => unit.SetAI(new Hunted(this, unit.ai)));
    }

    /// <summary>Puts the boss to flight if the tap is on it, or else searches the tapped thicket.</summary>
    void Beat(Vector3 point)
    {
        if (CanBeChased && BattleCore.GetDistance(prey!.position, point) < Near)
        {
            chases++;
            prey.modelPoints?.Flash();
            Show("Hunt_Fright", prey);
            next.Set(0f);
        }
        else if (thickets.Find(thicket => BattleCore.GetDistance(thicket.position, point) < Near) is { } thicket)
            Search(thicket);
    }

    void Go()
    {
        if (Boss is not { } beast)
            return;
        if (beast != prey)
        {
            // After the first boss there may be another one: the old one's snare is deleted.
            snare?.Delete();
            prey = beast;
            Turn(Course.Fights, Sec(Open));
        }
        bold.Ends();
        spell.Ends();
        Wait();
        var isOver = next.Ends();
        switch (course)
        {
            // An egg can't move, so it never flees.
            case Course.Fights when !next.IsRunning && !spell.IsRunning && beast.MoveSpeed > 0f:
                lair = Battle.RandomRange(0, places.Length);
                beast.StopConjure();
                Turn(Course.Flees, UsualTime);
                break;
            case Course.Flees:
                Hasten(beast, Haste);
                if (!spell.IsRunning && (!next.IsRunning || BattleCore.GetDistance(beast.position, places[lair]) < Near))
                {
                    Show("Hunt_Rustle", places[lair]);
                    lair = (lair + Battle.RandomRange(1, places.Length)) % places.Length;
                    Turn(Course.Sneaks, UsualTime);
                }
                break;
            case Course.Sneaks:
                Sneak(beast);
                break;
            case Course.Waits when isOver:
                Leap(beast);
                break;
            case Course.Caught when isOver:
                Turn(Course.Fights, Sec(Open));
                break;
            case Course.Caught when snare != null && beast.modelPoints is { } model:
                snare.gameObject.Transform.Position = Vector3.Lerp(model.Seen(SocketName.Root), model.Seen(SocketName.Top), 0.6f);
                break;
        }
    }

    void Turn(Course to, float seconds)
    {
        course = to;
        next.Set(seconds);
        bold.Set(Bold);
        if (IsHidden)
            Force(prey!, Buff(Hidden));
        else
        {
            Unbuff(prey!, Hidden);
            Tell(null);
        }
        foreach (var thicket in thickets)
        {
            thicket.modelPoints?.StandAs(Part.Thing, isToTap: IsHidden);
            Lift(thicket, IsHidden);
        }
    }

    /// <summary>Moves the hidden boss toward its thicket and leaves tracks.</summary>
    void Sneak(BattleUnit beast)
    {
        var left = (places[lair] - beast.position) with { Y = 0f };
        var step = Sneaking * BattleConst.deltaTime2;
        if (Space.Length(left) <= step)
        {
            beast.transform.position = places[lair];
            Show("Hunt_Rustle", places[lair]);
            Turn(Course.Waits, Sec(Patience));
            return;
        }
        beast.transform.position += Space.Normalize(left) * step;
        beast.transform.forward = beast.TargetForward = left;
        way += step;
        if (way < Stride)
            return;
        way = 0f;
        // Tracks alternate between the left and right foot, and point the way.
        var ahead = Space.Normalize(left);
        isLeftFoot = !isLeftFoot;
        var track = Plainly(Show("Hunt_Track", beast.position + new Vector3(-ahead.Z, 0f, ahead.X) * (isLeftFoot ? 0.6f : -0.6f)));
        track.gameObject.Transform.Rotation = Space.LookRotation(ahead);
    }

    /// <summary>
    /// Searches a thicket that was tapped shortly before the boss arrived. If the tap was too early, the player is told that the boss is
    /// elsewhere.
    /// </summary>
    void Wait()
    {
        if (early.IsRunning && course == Course.Waits)
        {
            early.Set(0f);
            Search(meant!);
        }
        else if (early.Ends() && course == Course.Sneaks)
            Tell(elsewhere);
    }

    /// <summary>Catches the boss if it is in this thicket. Else its leap comes sooner.</summary>
    void Search(BattleUnit thicket)
    {
        const float soon = 0.1f, sooner = 3f, patience = 1f;
        if (!IsHidden || prey is not { } beast)
            return;
        thicket.modelPoints?.Flash();
        Show("Hunt_Rustle", thicket.position);
        if (course == Course.Sneaks)
        {
            meant = thicket;
            early.Set(patience);
            return;
        }
        if (thicket != thickets[lair])
        {
            Tell(elsewhere);
            next.Set(MathF.Max(soon, next.Left - sooner));
            return;
        }
        const float before = 5f, farthest = 12f;
        Turn(Course.Caught, Sec(Held));
        // So near that guns and cards, which take the nearest enemy, hit the boss; and so far from the wall that a giant is seen whole.
        beast.transform.position = new Vector3(MathF.Max(places[lair].X + before, Gun.X - farthest), 0f, places[lair].Z / 2f);
        snare = Plainly(Signal("Hunt_Snare", beast.position, Sec(Held)));
        snare.SortingOrder = 1;
        Expose(beast, Helpless, Sec(Held));
        WoundInFull(beast, Pct(OfPrey));
    }

    void Leap(BattleUnit beast)
    {
        const float reach = 5f;
        Turn(Course.Fights, Sec(Open));
        LeapTo(beast, new Vector3(Gun.X - reach, beast.groundY, Gun.Z));
        Show("Hunt_Leap", beast.position);
        Breach(Pct(OfLife), beast);
    }

    /// <summary>The boss's usual AI, except while it flees or hides. Other enemies draw back while it is in the snare.</summary>
    sealed class Hunted(UnitSkill4050 hunt, UnitAIController mind) : UnitAIController
    {
        const float Refuge = -22f;

        public override int JudgeAction()
        {
            if (Unit != hunt.prey && hunt.course == Course.Caught)
            {
                Unit.Destination = Unit.position with { X = Refuge };
                return Unit.position.X > Refuge + 1f ? Move : Idle;
            }
            if (Unit != hunt.prey || hunt.course is Course.Fights or Course.Caught)
                return mind.JudgeAction();
            if (hunt.course != Course.Flees)
                return Idle;
            Unit.Destination = places[hunt.lair];
            return Move;
        }
    }
}
