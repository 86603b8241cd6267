namespace Quillmark;

/// <summary>
/// A giant's house has no door, so his wolves fetch the player's. They come on tiptoe, and carry it away on their backs, each time to
/// somebody else who wants it; a chain still holds it. Tapped, it falls flat on whoever stands beneath, and flies home over all on its way:
/// the farther it was, the harder. A tap that comes a little early waits for somebody to be there; if nobody is, the wolves run. Once they
/// have it there, all run for the open gate. Others have other ideas with it. A boss takes it himself, hides behind it and does with it
/// what he is good at, until the player finds out how he drops it, onto his own feet.
/// </summary>
public sealed partial class UnitSkill4001 : Land
{
    // The row's numbers.

    /// <summary>Seconds until somebody comes for it again.</summary>
    const int NextOne = 0;

    /// <summary>What its fall and its way home take of others' life, and its fall on his feet of a boss's.</summary>
    const int OfFall = 1, OfWay = 2, OfBoss = 3;

    /// <summary>How many taps a boss withstands.</summary>
    const int Locks = 4;

    /// <summary>What he does with it to the wall or to heroes, and what the wall loses by each guest who comes in.</summary>
    const int OfDeed = 5, OfGuest = 6;

    /// <summary>He suffers less behind it.</summary>
    const int Cover = 4001;

    // Who comes, and where

    /// <summary>The mill's, the baker's and the smith's, and how they lie there.</summary>
    static readonly int[] others = [4406, 4407, 4408], othersLying = [4412, 4413, 4414];

    /// <summary>Stages of the first land in which somebody comes for it only twice.</summary>
    const int Lessons = 3;

    const int Lying = 4001, Upright = 4401, Wolf = 4402, OilSlime = 4409, Pupil = 4410, Parcel = 4411;

    /// <summary>Who has it runs for the wall, whoever is in the way.</summary>
    const int Assault = 4;

    /// <summary>The player's gate, and the bushes beside it.</summary>
    static readonly Vector3 gate = new(15f, 0f, -3.4f), bush = new(-9f, 0f, 11f);

    /// <summary>Who wants it: the giant, the miller, and who would like to fish from it. In the glade one sees it from afar.</summary>
    static readonly Vector3 house = new(-17f, 0f, 3f), mill = new(-8.5f, 0f, -10f), pond = new(-0.5f, 0f, -9f),
        glade = new(-11f, 0f, 0f);

    /// <summary>Whoever wants it, their way leads through their own people.</summary>
    static readonly Vector3 fight = new(-8f, 0f, 0f);

    /// <summary>From there on they turn aside.</summary>
    const float Turning = -6f;

    /// <summary>
    /// Stage by stage: where it goes, how many units a second, and what befalls the gate in turn with that. In the fifth stage nobody knows
    /// any more whose door is whose. In the sixth it is oiled: it slips away fast, and back home through all of them. The seventh delivers
    /// it as a parcel, in the eighth cubs learn to steal it, one behind the other, and in the ninth all push at once. The tenth brings all
    /// of it again.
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

    /// <summary>Where the giant comes himself, his friends try all that they have tried before.</summary>
    static Prank Again(UnitSkill4001 land) => (land.visits % 3) switch
    {
        0 => new Charge(land, 0f),
        1 => new Measure(land),
        _ => new Row(land),
    };

    // How far, how fast and how long

    /// <summary>Units a second: wolves to the gate, on tiptoe and in the open; the door home.</summary>
    const float Tiptoe = 1.6f, Dash = 17f, Flight = 42f;

    /// <summary>How much faster they carry it after a tap for nothing.</summary>
    const float Alarmed = 2f;

    /// <summary>The height at which wolves carry it, and from one to the next in a row.</summary>
    const float Backs = 2.3f, Behind = 2.2f;

    /// <summary>Nobody hits it by chance so near to the wall.</summary>
    const float Safe = 5f;

    /// <summary>How near a tap has to be, also while it doesn't shine yet.</summary>
    const float Aimed = 5.4f, Meant = 3f;

    /// <summary>Who is beneath it, and on whom it still falls when he has just left.</summary>
    const float Beneath = 4.6f, Leaving = 6.5f;

    /// <summary>Who is in its way home, also when it is oiled.</summary>
    const float HalfWidth = 3.4f, OiledWidth = 5.5f;

    /// <summary>Seconds until somebody comes for the first time, when the enemies are there, too; and that wolves come on tiptoe.</summary>
    const float First = 4.5f, Sneaking = 2.5f;

    /// <summary>Seconds that it lies there, or on a head, until somebody looks again whether he comes, and between two taps that count.</summary>
    const float Rest = 0.45f, OnHead = 0.8f, Soon = 0.35f, BetweenTaps = 0.1f;

    /// <summary>Seconds that a tap waits for somebody beneath, and that it shines at least.</summary>
    const float Early = 2f, Shining = 1.2f;

    enum Stage { Hung, Fetched, Carried, Held, Fallen, Flying }

    /// <summary>
    /// Doors are those that a boss holds before he has the right one. One that falls at once doesn't wait for somebody beneath it: the
    /// player has been told to tap it.
    /// </summary>
    readonly record struct Plan(Vector3 Goal, float Pace, Func<UnitSkill4001, Prank>? Prank = null, int[]? Doors = null,
        string? Lesson = null, string Threat = "doorThreat", int Thief = Wolf, int Thieves = 2, int Flat = Lying, bool FallsAtOnce = false);

    readonly List<BattleUnit> wolves = [], struck = [];

    /// <summary>A boss, or a mother, holds it fast with as many locks as withstand taps. Each goes with one.</summary>
    readonly List<Particle> locks = [];

    /// <summary>What the player has read in this battle of why his wall suffers, and what his cards do here.</summary>
    readonly HashSet<string> reasons = [];
    Countdown time, firm, early, shining;
    Interval pulse = new(1f), trail = new(0.25f);
    Stage stage;
    BattleUnit? holder;
    Particle? chain, shade, sign;
    float length, haste;
    int visits;
    bool areThievesNext;

    /// <summary>By the player, with a shot or a card, since somebody has it.</summary>
    bool isDisturbed;

    Targets Reach => Enemies.InCircle(Place, Beneath);

    /// <summary>A tap that comes a little late still meets those who have just left.</summary>
    Targets Below => Reach.Any() ? Reach : Enemies.InCircle(Place, Leaving);

    /// <summary>The farther they have carried it, the more it takes.</summary>
    double Momentum => 0.5 + length / 35f;

    public override bool IsRobbed => stage > Stage.Fetched || Thing != null;

    protected override LandNews? Situation => prank?.News ?? stage switch
    {
        Stage.Fetched => Way.Threat,
        Stage.Held when grip == null && (Battle.boss == null || IsSupper) =>
            new LandNews(locks.Count > 0 ? "hintShieldNow" : "gateOpen", IsDanger: true, IsPassing: true),
        _ => null,
    };

    /// <summary>It would fall on somebody, or somebody has it.</summary>
    public override bool IsRipe => prank?.Ripe != null
        || (grip != null ? grip.Ripe != null : stage == Stage.Held || IsCarried && shining.IsRunning);

    public override Vector3? Aim => prank != null ? prank.Ripe : grip != null ? grip.Ripe : base.Aim;

    /// <summary>Who is told to tap it means it, or whoever does something with it, and nobody who fights beside them.</summary>
    public override IEnumerable<BattleUnit> Targets => prank != null ? prank.Targets : stage switch
    {
        Stage.Carried when IsCarried => [Thing!],
        Stage.Held when grip is Brood => [.. guests, Thing!],
        Stage.Held when grip is { IsAboutDoor: true } => [Thing!, holder!],
        Stage.Held => [Thing!],
        _ => [],
    };

    /// <summary>What comes so seldom is hardly answered more than once.</summary>
    public override bool IsUnderstood => Answers > 0 && Number <= Lessons || base.IsUnderstood;

    /// <summary>Each boss loses it in a way of his own, which isn't that of his thieves.</summary>
    public override string? Missed => Battle.boss is { HPPct: > 0 } && Advice is { } trick ? trick
        : IsRobbed && Battle.boss == null ? "gateStoodOpen"
        : IsUnderstood ? null : Lesson;

    // What its lessons ask, in Scripts/Lands/Doors.lua

    /// <summary>The name of a text that tells how a boss, or whoever else has it fast, loses it.</summary>
    public string? Advice => grip != null ? grip.Advice : locks.Count > 0 ? "hintShield" : null;

    /// <summary>The name of a text that tells what this stage is about.</summary>
    public string? Lesson => Way.Lesson;

    /// <summary>Over which place a hint points.</summary>
    public Vector3? Pointed => prank != null ? prank.Ripe : grip is { IsAboutDoor: false, Shown: { } place } ? place : Thing?.positionTop;

    /// <summary>Nobody holds the door, and everybody knows that the gate stands open.</summary>
    public bool IsGateOpen => stage == Stage.Held && holder == null;

    /// <summary>On their backs, not on a chain, where nobody hits it.</summary>
    public bool IsCarried => stage == Stage.Carried && wolves.Count > 0;

    /// <summary>Small as cubs are, one has to see them run and tap them.</summary>
    public override LandLook LookOf(BattleUnit unit) =>
        grip is Brood && guests.Contains(unit) ? new() { Size = 1.7f, IsToTap = true } : new();

    static int Number => Battle.Rules.Stage()?.smallStageID ?? 1;

    /// <summary>Of ten stages.</summary>
    static Plan Way => plans[Math.Max(0, Number - 1) % plans.Length];

    /// <summary>It slips away fast, and home over a broad way.</summary>
    static bool IsOiled => Way.Thief == OilSlime;

    /// <summary>They have only just come away with it.</summary>
    bool IsAtWall => stage == Stage.Carried && Space.Length(gate - Place) <= Safe;

    /// <summary>Where one learns it, they come twice, and then their boss.</summary>
    bool IsEnough => visits > 1 && Number <= Lessons;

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
        // Whoever has it at the end keeps it: the result tells how he would have lost it.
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

    /// <summary>It hangs there, and somebody wants it: a boss has it at once, others have an idea first or send their thieves.</summary>
    void Tempt()
    {
        if (Boss != null)
        {
            Unhinge();
            Deliver();
        }
        else if (IsEnough)
            time.Set(Soon);
        else if (Way.Prank != null && !areThievesNext)
            (prank, visits) = (Way.Prank(this), visits + 1);
        else
            Send();
    }

    /// <summary>Where it is, and whether a tap counts.</summary>
    void ShowDoor()
    {
        Stretch(chain!, gate, Place);
        var isRipe = IsRipe;
        // Right behind what is to be tapped, as the picture shows it.
        sign!.gameObject.Transform.Position = grip is { IsAboutDoor: false, Shown: { } other } ? other : SeenAt(Thing!);
        sign.IsShown = isRipe;
        Lift(sign, IsCarried);
        var shines = isRipe && grip is null or { IsAboutDoor: true };
        Thing!.modelPoints?.StandAs(Part.Thing, isToTap: shines);
        Shine(Thing, shines);
        // Neither heroes nor a boss hide what everybody wants, nor do they who carry it.
        Lift(Thing, stage is Stage.Carried or Stage.Held, isBeforeLifted: IsCarried);
    }

    /// <summary>Out of the bushes on both sides.</summary>
    void Send()
    {
        (stage, visits, areThievesNext) = (Stage.Fetched, visits + 1, false);
        time.Set(Sneaking);
        Show("Door_Warning", gate);
        for (var i = 0; i < Way.Thieves; i++)
            wolves.Add(Come(Way.Thief, gate + bush with { Z = (i % 2 * 2 - 1) * (bush.Z + i / 2 * 2f) }));
    }

    /// <summary>On his feet, and nobody can touch him, nor stand before him.</summary>
    static BattleUnit Come(int row, Vector3 from)
    {
        var unit = Battle.PlaceThing(Battle.enemyCamp, from, BattleCore.GetUnitData(row)!);
        unit.SetAI(new FoolishAI());
        unit.ChangeCurrentState(UnitState.Move, -1, true);
        Lift(unit);
        MarkFoe(unit);
        return unit;
    }

    /// <summary>A tap on it counts now.</summary>
    static void Shine(BattleUnit unit, bool isRipe) => Glow(unit, isRipe ? 0.45f : 0f, isRipe ? new Vector4(1.5f, 1.35f, 1f, 1f) : null);

    /// <summary>A thief who is tapped on his way jumps back.</summary>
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
        Become(Way.Flat, gate);
        sign = Show("Door_Shine", gate, seconds: Endless);
        sign.Belong(to: null, element: 0, isHostile: false, isPlayers: false);
        shade = Show("Door_Shade", gate, seconds: Endless);
        (stage, haste) = (Stage.Carried, 1f);
    }

    /// <summary>They stagger under it, to whom they have promised it or to their boss.</summary>
    void Carry()
    {
        var (goal, pace) = (Way.Goal, Way.Pace);
        var isAside = Place.X <= Turning;
        var way = ((Boss?.position ?? (isAside ? goal : fight)) - Place) with { Y = 0f };
        var onward = Space.Normalize(way);
        var stagger = MathF.Sin(Battle.BattleTime * 4f);
        var place = Place + (onward + Vector3.UnitZ * stagger * 0.6f) * pace * haste * BattleConst.deltaTime2;
        Thing!.transform.position = place with { Y = Backs + 0.5f * MathF.Abs(stagger) };
        // Two carry it. Whoever else has come walks behind, one after the other.
        for (var i = 0; i < wolves.Count; i++)
            (wolves[i].transform.position, wolves[i].transform.forward) =
                (i < 2 ? place + new Vector3(-0.4f, 0f, i == 0 ? -2.2f : 2.2f) : place - onward * (i * Behind), onward);
        if (IsOiled && trail.Strikes())
            Show("Door_Oil", place with { Y = 0f });
        // Who sees it shine has time to tap it.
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
        Become(Upright, holder?.position + before ?? Way.Goal);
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
        // No blow on its holder leaves the locks alone in the air.
        if (locks.Count > 0 && Thing!.modelPoints is { } door)
            door.Actor.IsSought = true;
    }

    /// <summary>Side by side, before it.</summary>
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

    /// <summary>The wolves run for it.</summary>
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

    /// <summary>The player's gate is open, and everybody knows. A boss takes the door with him.</summary>
    void Beckon()
    {
        if (Boss != null)
            Deliver();
        else if (pulse.Strikes())
            foreach (var enemy in Enemies)
                Force(enemy, Buff(Assault).For(1.5f));
    }

    /// <summary>What the player reads only once in a battle.</summary>
    void Explain(LandNews reason)
    {
        if (reasons.Add(reason.Text))
            Tell(reason);
    }

    /// <summary>Somebody who taps on it means it, whoever stands in the way. So near to the wall he has to tap right on it.</summary>
    bool IsMeant(Vector3 point)
    {
        const float rightOnIt = 0.5f;
        if (!(stage == Stage.Held && grip == null || IsCarried))
            return false;
        // What is tall is seen above its place.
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

    /// <summary>By one lock.</summary>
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

    /// <summary>A card helps a little with whatever one has to do: the last lock on a boss's door is for the player's own taps.</summary>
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

    /// <summary>Nobody is beneath it: they only duck, and know that somebody is after them.</summary>
    void Alarm()
    {
        haste = Alarmed;
        Answer("doorTooSoon");
        Show("Door_Missed", Thing!);
    }

    /// <summary>
    /// Flat on its face. Whoever held it has it on his feet, or on his head; the player hears of it only if it was his doing.
    /// </summary>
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
            Punish(holder, Pct(OfBoss) * (raised.IsRunning ? 2 : 1));
        }
        var isOnHead = holder != null && !isDropped;
        (holder, grip) = (null, null);
        raised.Set(0f);
        early.Set(0f);
        Become(Way.Flat, Place);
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

    /// <summary>However tall he is drawn.</summary>
    void ShowOnHead(BattleUnit boss)
    {
        if (boss.modelPoints is { } model)
            Lift(Plainly(Show("Door_OnHim", model.Seen(SocketName.Top))));
    }

    /// <summary>While it sits on a boss's head, it doesn't lie on the ground as well.</summary>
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

    /// <summary>In its hinges.</summary>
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
