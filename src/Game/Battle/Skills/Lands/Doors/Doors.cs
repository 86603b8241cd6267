namespace Quillmark;

/// <summary>
/// Wolves steal the door of the player's gate and carry it away on their backs; a chain still holds it. A tap drops it on the units
/// beneath, and it flies home over all on its way, the harder the farther it was. A tap that comes a little early waits for a unit to be
/// beneath; if none comes, the wolves run. When they have brought the door to their goal, the enemies run for the open gate. Later stages
/// have other thieves and pranks. A boss takes the door himself, hides behind it and uses it in his own way, until the player finds out how
/// to make him drop it on his feet.
/// </summary>
public sealed partial class UnitSkill4001 : Land
{
    // Indexes of the row's numbers

    /// <summary>Seconds until the next theft.</summary>
    const int NextOne = 0;

    /// <summary>
    /// The damage of the door's fall and of its way home to enemies, and of its fall to a boss who held it, in percent of life.
    /// </summary>
    const int OfFall = 1, OfWay = 2, OfBoss = 3;

    /// <summary>The number of locks with which a boss holds the door. Each tap removes one.</summary>
    const int Locks = 4;

    /// <summary>
    /// The damage of a boss with the door to the wall or to heroes, and of each guest who comes in to the wall, in percent of life.
    /// </summary>
    const int OfDeed = 5, OfGuest = 6;

    /// <summary>The buff by which a boss suffers less behind the door.</summary>
    const int Cover = 4001;

    // Thieves and places

    /// <summary>The doors of the mill, the baker and the smith, and the same doors lying.</summary>
    static readonly int[] others = [4406, 4407, 4408], othersLying = [4412, 4413, 4414];

    /// <summary>The number of stages, from the first on, with only two thefts.</summary>
    const int EarlyStages = 3;

    const int Lying = 4001, Upright = 4401, Wolf = 4402, OilSlime = 4409, Pupil = 4410, Parcel = 4411;

    /// <summary>The buff that makes enemies run for the wall, whoever is in the way.</summary>
    const int Assault = 4;

    /// <summary>The player's gate, and the place of the bushes beside it, relative to it.</summary>
    static readonly Vector3 gate = new(15f, 0f, -3.4f), bush = new(-9f, 0f, 11f);

    /// <summary>The goals of the thieves: the giant's house, the mill, the pond, and the glade, where the door is seen from afar.</summary>
    static readonly Vector3 house = new(-17f, 0f, 3f), mill = new(-8.5f, 0f, -10f), pond = new(-0.5f, 0f, -9f),
        glade = new(-11f, 0f, 0f);

    /// <summary>Where the thieves carry the door first, through the other enemies.</summary>
    static readonly Vector3 fight = new(-8f, 0f, 0f);

    /// <summary>How far up the field the thieves turn to their goal.</summary>
    const float Turning = -6f;

    /// <summary>
    /// The plans of the ten stages: the goal, the thieves' speed, and the prank that alternates with the thefts. In the fifth the boss has
    /// other doors as well. In the sixth the door is oiled: it is carried away fast, and flies home over a broader way. In the seventh it
    /// is a parcel, in the eighth cubs steal it, one behind the other, and in the ninth the boars come all at once. The tenth repeats the
    /// pranks.
    /// </summary>
    static readonly Plan[] plans =
    [
        new(house, 3.6f), new(house, 3.6f, static land => new Charge(land), Lesson: "hintCharge"),
        new(glade, 26f, static land => new Supper(land), Lesson: "hintBrood"),
        new(house, 4.2f, static land => new Measure(land), Lesson: "hintMeasure"),
        new(mill, 3f, static land => new Row(land), others, Lesson: "hintRow"),
        new(house, 6.5f, Lesson: "hintOil", Threat: "doorOiled", Thief: OilSlime, FallsAtOnce: true),
        new(house, 3.4f, Lesson: "hintParcel", Threat: "doorSold", Flat: Parcel, FallsAtOnce: true),
        new(pond, 2f, Lesson: "hintPupils", Threat: "doorLesson", Thief: Pupil, Thieves: 6),
        new(mill, 3.6f, static land => new Charge(land, 0f), Lesson: "hintHeave"), new(house, 3.6f, Again),
    ];

    /// <summary>Returns the tenth stage's pranks in turn.</summary>
    static Prank Again(UnitSkill4001 land) => (land.visits % 3) switch
    {
        0 => new Charge(land, 0f),
        1 => new Measure(land),
        _ => new Row(land),
    };

    // Speeds, distances and times

    /// <summary>Speeds: of wolves on tiptoe and in the open, and of the door on its way home.</summary>
    const float Tiptoe = 1.6f, Dash = 17f, Flight = 42f;

    /// <summary>The factor of the thieves' speed after a tap that hit nobody.</summary>
    const float Alarmed = 2f;

    /// <summary>The height at which the door is carried, and the distance between two thieves who walk behind it.</summary>
    const float Backs = 2.3f, Behind = 2.2f;

    /// <summary>The distance from the gate up to which a tap must be right on the door.</summary>
    const float Safe = 5f;

    /// <summary>How near to the door a tap must be while it shines, and while it doesn't.</summary>
    const float Aimed = 5.4f, Meant = 3f;

    /// <summary>The radius in which the door falls on units, and in which it still hits those who have just left.</summary>
    const float Beneath = 4.6f, Leaving = 6.5f;

    /// <summary>How near to its way home the door hits units, normally and when it is oiled.</summary>
    const float HalfWidth = 3.4f, OiledWidth = 5.5f;

    /// <summary>Seconds until the first theft, so that there are enemies by then, and for which wolves come on tiptoe.</summary>
    const float First = 4.5f, Sneaking = 2.5f;

    /// <summary>
    /// Seconds for which the door lies on the ground, and on a boss's head; until the next attempt if there is no theft now; and between
    /// two taps that count.
    /// </summary>
    const float Rest = 0.45f, OnHead = 0.8f, Soon = 0.35f, BetweenTaps = 0.1f;

    /// <summary>Seconds for which a tap waits for a unit beneath the door, and for which the door shines at least.</summary>
    const float Early = 2f, Shining = 1.2f;

    enum Stage { Hung, Fetched, Carried, Held, Fallen, Flying }

    /// <summary>
    /// What happens to the door in a stage. Doors are those that a boss holds before he has the right one. A door that falls at once
    /// doesn't wait for a unit beneath it, as the player has been told to tap it.
    /// </summary>
    readonly record struct Plan(Vector3 Goal, float Pace, Func<UnitSkill4001, Prank>? Prank = null, int[]? Doors = null,
        string? Lesson = null, string Threat = "doorThreat", int Thief = Wolf, int Thieves = 2, int Flat = Lying, bool FallsAtOnce = false);

    readonly List<BattleUnit> wolves = [], struck = [];

    /// <summary>The locks with which a boss or a mother holds the door. Each tap removes one.</summary>
    readonly List<Particle> locks = [];

    /// <summary>The explanations that the player has read in this battle, each of which is shown only once.</summary>
    readonly HashSet<string> reasons = [];
    Countdown time, firm, early, shining;
    Interval pulse = new(1f), trail = new(0.25f);
    Stage stage;
    BattleUnit? holder;
    Particle? chain, shade, sign;
    float length, haste;
    int visits;
    bool areThievesNext;

    /// <summary>Whether the player has shot or used a card since the door was brought to its holder.</summary>
    bool isDisturbed;

    Targets Reach => Enemies.InCircle(Place, Beneath);

    /// <summary>The units beneath the door; without any, those who have just left, so that a tap may come a little late.</summary>
    Targets Below => Reach.Any() ? Reach : Enemies.InCircle(Place, Leaving);

    /// <summary>The factor of the door's damage, which grows with its distance from the gate.</summary>
    double Momentum => 0.5 + length / 35f;

    public override bool IsRobbed => stage > Stage.Fetched || Thing != null;

    protected override LandNews? Situation => prank?.News ?? stage switch
    {
        Stage.Fetched => Way.Threat,
        Stage.Held when grip == null && (Battle.boss == null || IsSupper) =>
            new LandNews(locks.Count > 0 ? "hintShieldNow" : "gateOpen", IsDanger: true, IsPassing: true),
        _ => null,
    };

    /// <summary>Whether a tap counts now: the door would fall on a unit, or is held, or there is a prank to stop.</summary>
    public override bool IsRipe => prank?.Ripe != null
        || (grip != null ? grip.Ripe != null : stage == Stage.Held || IsCarried && shining.IsRunning);

    public override Vector3? Aim => prank != null ? prank.Ripe : grip != null ? grip.Ripe : base.Aim;

    /// <summary>The units that a tap hits before those beside them: the door, its holder, or those who play a prank.</summary>
    public override IEnumerable<BattleUnit> Targets => prank != null ? prank.Targets : stage switch
    {
        Stage.Carried when IsCarried => [Thing!],
        Stage.Held when grip is Brood => [.. guests, Thing!],
        Stage.Held when grip is { IsAboutDoor: true } => [Thing!, holder!],
        Stage.Held => [Thing!],
        _ => [],
    };

    /// <summary>Whether a tap on the door can count. A boss may hold it so that the player has to tap something else.</summary>
    bool IsAboutDoor => grip is null or { IsAboutDoor: true };

    public override BattleUnit? Asked => IsAboutDoor ? base.Asked : null;

    public override IEnumerable<BattleUnit> Highlighted => IsAboutDoor ? base.Highlighted : base.Highlighted.Where(one => one != Thing);

    /// <summary>With only two thefts, one right tap is enough.</summary>
    public override bool IsUnderstood => Answers > 0 && Number <= EarlyStages || base.IsUnderstood;

    /// <summary>If a boss has won, the text tells how he loses the door, not how his thieves do.</summary>
    public override string? Missed => Battle.boss is { HPPct: > 0 } && Advice is { } trick ? trick
        : IsRobbed && Battle.boss == null ? "gateStoodOpen"
        : IsUnderstood ? null : Lesson;

    // For the hints in Scripts/Lands/Doors.lua

    /// <summary>Name of the text that tells how a boss, or another holder, loses the door.</summary>
    public string? Advice => grip != null ? grip.Advice : locks.Count > 0 ? "hintShield" : null;

    /// <summary>Name of the text that explains this stage.</summary>
    public string? Lesson => Way.Lesson;

    /// <summary>The place at which a hint points.</summary>
    public Vector3? Pointed => prank != null ? prank.Ripe : grip is { IsAboutDoor: false, Shown: { } place } ? place : Thing?.positionTop;

    /// <summary>Whether the door is away and no boss holds it, so that the enemies run for the open gate.</summary>
    public bool IsGateOpen => stage == Stage.Held && holder == null;

    /// <summary>Whether thieves carry the door on their backs. One that is pulled away by its chain can't be hit.</summary>
    public bool IsCarried => stage == Stage.Carried && wolves.Count > 0;

    /// <summary>Cubs are drawn larger, so that the player can see and tap them.</summary>
    public override LandLook LookOf(BattleUnit unit) =>
        grip is Brood && guests.Contains(unit) ? new() { Size = 1.7f, IsToTap = true } : new();

    static int Number => Battle.Rules.Stage()?.smallStageID ?? 1;

    /// <summary>The plan of this stage. The plans repeat after ten stages.</summary>
    static Plan Way => plans[Math.Max(0, Number - 1) % plans.Length];

    /// <summary>Whether the door is oiled in this stage.</summary>
    static bool IsOiled => Way.Thief == OilSlime;

    /// <summary>Whether the thieves have only just left the gate.</summary>
    bool IsAtWall => stage == Stage.Carried && Space.Length(gate - Place) <= Safe;

    /// <summary>Whether there is no further theft until the boss comes, which is so in the first stages.</summary>
    bool IsEnough => visits > 1 && Number <= EarlyStages;

    protected override void Begin()
    {
        time.Set(First);
        On(Ev.TimeUpdate, Proceed);
        WhenTapped(BeAimedAt);
        On(Battle.events, Ev.UnitDead, unit =>
        {
            if (unit.isBoss && Thing != null)
                GoHome();
        });
        On(Battle.events, Ev.UseMagic, card =>
        {
            isDisturbed = true;
            if (stage == Stage.Held && (card.Covers(Thing!) || holder != null && card.Covers(holder)))
                BeJolted();
        });
    }

    void BeAimedAt(Vector3 point)
    {
        isDisturbed = true;
        prank?.BeAimedAt(point);
        grip?.BeAimedAt(point);
        if (stage == Stage.Fetched)
            Startle(point);
        if (IsMeant(point))
            WhenThere(BeStruck);
    }

    public override void RemoveSelf()
    {
        prank?.End();
        Hang();
        base.RemoveSelf();
    }

    void Proceed()
    {
        // A holder keeps the door after the battle: the result tells how he would have lost it.
        var isTime = !Battle.ended && time.Ends();
        firm.Ends();
        Welcome();
        switch (stage)
        {
            case Stage.Hung when prank != null:
                Play(prank);
                break;
            case Stage.Hung when isTime:
                Tempt();
                break;
            case Stage.Fetched:
                Run(time.IsRunning ? Tiptoe : Dash);
                break;
            case Stage.Carried:
                Carry();
                break;
            case Stage.Held when holder != null:
                Use(holder, isTired: isTime && isDisturbed);
                break;
            case Stage.Held:
                Beckon();
                break;
            case Stage.Fallen when isTime:
                SetSeen(true);
                stage = Stage.Flying;
                break;
            case Stage.Flying:
                FlyHome();
                break;
        }
        if (stage > Stage.Fetched)
            ShowDoor();
    }

    /// <summary>Starts the next theft. A boss has the door at once; without one a prank or the thieves come.</summary>
    void Tempt()
    {
        if (Boss != null)
        {
            Unhinge();
            Deliver();
        }
        else if (IsEnough)
            time.Set(Soon);
        else if (Way.Prank == null || areThievesNext)
            Send();
        else if (HasBoss)
            time.Set(Sec(NextOne));
        else
        {
            (prank, visits) = (Way.Prank(this), visits + 1);
            // At once, so that nothing is seen before it has its place and size.
            Play(prank);
        }
    }

    /// <summary>Updates the door's chain, and whether it shines.</summary>
    void ShowDoor()
    {
        Stretch(chain!, gate, Place);
        var isRipe = IsRipe;
        // Right behind what is to be tapped, where that is drawn.
        sign!.gameObject.Transform.Position = grip is { IsAboutDoor: false, Shown: { } other } ? other : SeenAt(Thing!);
        sign.IsShown = isRipe;
        Lift(sign, IsCarried);
        var shines = isRipe && IsAboutDoor;
        Thing!.modelPoints?.StandAs(Part.Thing, isToTap: shines);
        Shine(Thing, shines);
        // The door is drawn in front of heroes and of a boss, and also in front of the thieves.
        Lift(Thing, stage is Stage.Carried or Stage.Held, isBeforeLifted: IsCarried);
    }

    /// <summary>Sends thieves out of the bushes on both sides of the gate.</summary>
    void Send()
    {
        (stage, visits, areThievesNext) = (Stage.Fetched, visits + 1, false);
        time.Set(Sneaking);
        Show("Door_Warning", gate);
        for (var i = 0; i < Way.Thieves; i++)
            wolves.Add(Come(Way.Thief, gate + bush with { Z = (i % 2 * 2 - 1) * (bush.Z + i / 2 * 2f) }));
    }

    /// <summary>Places a walking enemy whom nobody can attack, drawn in front of all others.</summary>
    static BattleUnit Come(int row, Vector3 from)
    {
        var unit = Battle.PlaceThing(Battle.enemyCamp, from, BattleCore.GetUnitData(row)!);
        unit.SetAI(new FoolishAI());
        unit.ChangeCurrentState(UnitState.Move, -1, true);
        Lift(unit);
        MarkFoe(unit);
        return unit;
    }

    /// <summary>Makes a unit shine while a tap on it counts.</summary>
    static void Shine(BattleUnit unit, bool isRipe) => Glow(unit, isRipe ? 0.45f : 0f, isRipe ? new Vector4(1.5f, 1.35f, 1f, 1f) : null);

    /// <summary>Throws back thieves who are tapped on their way to the gate.</summary>
    void Startle(Vector3 point)
    {
        const float jump = 3f;
        foreach (var wolf in wolves)
            if (BattleCore.GetDistance(point, wolf.position) < Aimed)
            {
                Show("Door_Yelp", wolf.position);
                wolf.transform.position -= wolf.transform.forward * jump;
            }
    }

    void Run(float speed)
    {
        foreach (var wolf in wolves)
        {
            wolf.transform.forward = Space.Normalize(gate - wolf.position);
            wolf.transform.position += wolf.transform.forward * speed * BattleConst.deltaTime2;
        }
        if (Space.Length(wolves[0].position - wolves[1].position) < 4.5f)
            Unhinge();
    }

    void Unhinge()
    {
        Show("Door_Torn", gate);
        chain = Show("Door_Chain", gate, seconds: Endless);
        ReplaceThing(Way.Flat, gate);
        sign = Show("Door_Shine", gate, seconds: Endless);
        sign.Belong(to: null, element: 0, isHostile: false, isPlayers: false);
        shade = Show("Door_Shade", gate, seconds: Endless);
        (stage, haste) = (Stage.Carried, 1f);
    }

    /// <summary>Moves the thieves with the door toward their goal, or fast to their boss, who fights with it.</summary>
    void Carry()
    {
        var (goal, pace) = (Way.Goal, Boss != null ? MathF.Max(Way.Pace, Dash) : Way.Pace);
        var isAside = Place.X <= Turning;
        var way = ((Boss?.position ?? (isAside ? goal : fight)) - Place) with { Y = 0f };
        var onward = Space.Normalize(way);
        var stagger = MathF.Sin(Battle.BattleTime * 4f);
        var place = Place + (onward + Vector3.UnitZ * stagger * 0.6f) * pace * haste * BattleConst.deltaTime2;
        Thing!.transform.position = place with { Y = Backs + 0.5f * MathF.Abs(stagger) };
        // Two thieves carry the door. The others walk behind, one after the other.
        for (var i = 0; i < wolves.Count; i++)
            (wolves[i].transform.position, wolves[i].transform.forward) =
                (i < 2 ? place + new Vector3(-0.4f, 0f, i == 0 ? -2.2f : 2.2f) : place - onward * (i * Behind), onward);
        if (IsOiled && trail.Strikes())
            Show("Door_Oil", place with { Y = 0f });
        // The door shines for long enough to be tapped.
        shining.Ends();
        if (Reach.Count() > 1)
            shining.Set(Shining);
        shade!.Move(Reach.Area);
        shade.IsShown = IsRipe;
        var isTooLate = early.Ends();
        if (isTooLate && !Below.Any() && !Way.FallsAtOnce)
            Alarm();
        else if (isTooLate || early.IsRunning && Reach.Any())
            Fall();
        else if (Space.Length(way) < 3f && (Boss != null || isAside))
            Deliver();
    }

    void Deliver()
    {
        Scatter();
        early.Set(0f);
        while (locks.Count > 0)
            Unlock();
        holder = Boss;
        grip = holder is { } boss ? GripOf(boss) : null;
        if (holder != null)
            Force(holder, Buff(Cover));
        ReplaceThing(Upright, holder?.position + before ?? Way.Goal);
        stage = Stage.Held;
        time.Set(grip?.Stamina ?? Strength);
        isDisturbed = false;
        Show("Door_Taken", Thing!);
        for (var i = 0; (holder != null ? grip is null or Brood : IsSupper) && i < Int(Locks); i++)
        {
            locks.Add(Show("Door_Lock", Place, seconds: Endless));
            Lift(locks[^1]);
        }
        MoveLocks();
        // The door is drawn in front of all units, as its locks are.
        if (locks.Count > 0 && Thing!.modelPoints is { } door)
            door.Actor.IsSought = true;
    }

    /// <summary>Places the locks side by side in front of the door.</summary>
    void MoveLocks()
    {
        const float between = 1.9f;
        for (var i = 0; i < locks.Count; i++)
            locks[i].gameObject.Transform.Position = Thing!.position + new Vector3(0.6f, 0f, (i - (locks.Count - 1) / 2f) * between);
    }

    void Unlock()
    {
        Show("Door_Unlocked", locks[^1].gameObject.Transform.Position);
        locks[^1].Delete();
        locks.RemoveAt(locks.Count - 1);
    }

    /// <summary>Removes the thieves, who run away.</summary>
    void Scatter()
    {
        shade?.Delete();
        foreach (var wolf in wolves)
        {
            Show("Door_Yelp", wolf.position);
            Dismiss(wolf);
        }
        wolves.Clear();
    }

    /// <summary>Makes all enemies run for the open gate. A boss who has come takes the door.</summary>
    void Beckon()
    {
        if (Boss != null)
            Deliver();
        else if (pulse.Strikes())
            foreach (var enemy in Enemies)
                Force(enemy, Buff(Assault).For(1.5f));
    }

    /// <summary>Shows a message, but only once in a battle.</summary>
    void Explain(LandNews reason)
    {
        if (reasons.Add(reason.Text))
            Tell(reason);
    }

    /// <summary>Whether a tap is meant for the door, whatever is in the way. Near the gate it has to be right on the door.</summary>
    bool IsMeant(Vector3 point)
    {
        const float rightOnIt = 0.5f;
        if (!(stage == Stage.Held && grip == null || IsCarried))
            return false;
        // The door is tall, so it is seen above its place.
        var seen = Place + Onward * (stage == Stage.Held ? 2.5f : 1.5f);
        return BattleCore.GetDistance(point, Place) < rightOnIt
            || !IsAtWall && BattleCore.GetDistance(point, seen) < (IsCarried && !IsRipe ? Meant : Aimed);
    }

    void BeStruck()
    {
        if (!(stage == Stage.Held && grip == null || IsCarried) || firm.IsRunning)
            return;
        Answers++;
        firm.Set(BetweenTaps);
        Thing!.modelPoints?.Flash();
        if (stage == Stage.Carried && !IsRipe && !Reach.Any() && (!Way.FallsAtOnce || IsAtWall))
        {
            Show("Door_Knock", Thing);
            Tell(new LandNews("doorLoose", IsGood: true));
            early.Set(early.IsRunning ? early.Left : Early);
        }
        else
            Loosen();
    }

    /// <summary>Removes a lock. The last one drops the door.</summary>
    void Loosen()
    {
        if (locks.Count <= 1 || raised.IsRunning)
        {
            Fall();
            return;
        }
        Show("Door_Knock", Thing!);
        Unlock();
        recoil.Set(0.2f);
    }

    /// <summary>Lets a card help against the holder. The last lock on a boss's door is left to the player's taps.</summary>
    void BeJolted()
    {
        Show("Door_Knock", Thing!);
        if (grip != null)
            grip.BeJolted();
        else if (locks.Count > 1)
            Unlock();
        else if (holder == null)
            Fall();
        if (holder != null)
            Explain(new("cardLoosens", IsGood: true));
    }

    /// <summary>Makes the thieves faster, as the tap has hit nobody.</summary>
    void Alarm()
    {
        haste = Alarmed;
        ExplainTap("doorTooSoon");
        Show("Door_Missed", Thing!);
    }

    /// <summary>Drops the door flat on the ground. It also hits a boss who held it, unless he has dropped it himself.</summary>
    void Fall(bool isDropped = false)
    {
        Scatter();
        while (locks.Count > 0)
            Unlock();
        if (holder != null)
            Unbuff(holder, Cover);
        if (holder != null && !isDropped)
        {
            ShowOnHead(holder);
            WoundInFull(holder, Pct(OfBoss) * (raised.IsRunning ? 2 : 1));
        }
        var isOnHead = holder != null && !isDropped;
        (holder, grip) = (null, null);
        raised.Set(0f);
        early.Set(0f);
        ReplaceThing(Way.Flat, Place);
        SetSeen(!isOnHead);
        Show("Door_Fall", Place);
        struck.Clear();
        length = Space.Length(gate - Place);
        foreach (var unit in Below)
        {
            struck.Add(unit);
            Wound(unit, Pct(OfFall) * Momentum);
            Give(unit, Stun(1f));
        }
        stage = Stage.Fallen;
        time.Set(isOnHead ? OnHead : Rest);
    }

    /// <summary>Shows the door on the boss's head, at the height where that is drawn.</summary>
    void ShowOnHead(BattleUnit boss)
    {
        if (boss.modelPoints is { } model)
            Lift(Plainly(Show("Door_OnHim", model.Seen(SocketName.Top))));
    }

    /// <summary>Hides the door on the ground while it is shown on a boss's head.</summary>
    void SetSeen(bool isSeen)
    {
        if (Thing!.gameObject is { } body)
            body.Active = isSeen;
    }

    void FlyHome()
    {
        foreach (var unit in Enemies.InCircle(Place, IsOiled ? OiledWidth : HalfWidth))
            if (!struck.Contains(unit))
            {
                struck.Add(unit);
                Show("Door_Hit", unit.position);
                Wound(unit, guests.Contains(unit) ? 1 : Pct(OfWay) * Momentum);
                Push(unit, Vector3.UnitZ * (unit.position.Z < Place.Z ? -1f : 1f), 4f, 0.4f);
            }
        Thing!.transform.position = Space.MoveTowards(Place, gate, Flight * BattleConst.deltaTime2);
        if (Place != gate)
            return;
        Tally(gate, struck.Count);
        GoHome();
    }

    void GoHome()
    {
        Show("Door_Home", gate);
        Hang();
    }

    /// <summary>Puts the door back in its hinges.</summary>
    void Hang()
    {
        Scatter();
        while (locks.Count > 0)
            Unlock();
        chain?.Delete();
        sign?.Delete();
        if (Thing != null)
            Dismiss(Thing);
        (Thing, holder, grip, stage) = (null, null, null, Stage.Hung);
        time.Set(Sec(NextOne));
    }
}
