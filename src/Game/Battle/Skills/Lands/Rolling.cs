namespace Quillmark;

// What is too heavy to break, and rolls.

/// <summary>
/// A great ball on a slope, and snowmen who come down arm in arm from bank to bank: only the ball bowls them over. It always comes back.
/// Struck before the wall, where a strip on the ground shows it, it flies up the slope, away from where it was hit; struck sooner, it only
/// loses snow. It takes in whom it flattens and grows, and bursts at the wall if nobody stops it. This file has the ball, the others the
/// snowmen, and what bosses do with it.
/// </summary>
public sealed partial class UnitSkill4005 : LandThing
{
    // The row's numbers, after those that every LandThing has; in percent but for the last.

    /// <summary>What the ball at its fastest takes of enemies' lives, of a boss's, and of the wall.</summary>
    const int OfEnemies = 2, OfBoss = 3, OfWall = 4;

    /// <summary>
    /// So many times their usual life have the snowmen; what each of them is worth on the way to the boss, and what he takes of the wall.
    /// </summary>
    const int Life = 5, OfWay = 6, OfKnock = 7;

    /// <summary>The ice that bosses wear, and for how many seconds a hit breaks it.</summary>
    const int Ice = 8, Thaw = 9;

    /// <summary>Units a second: what a good hit gives, what the slope takes each second, and how fast it comes back.</summary>
    const float Fastest = 19f, Slope = 4.5f, FastestDown = 7f;

    /// <summary>Where a hit sends it off: the strip's middle, and half its width.</summary>
    const float Strip = 7.5f, HalfStrip = 4f;

    /// <summary>So near to it a tap counts; and within this part of its half width beside the right spot it means that one.</summary>
    const float Nearby = 1.2f, Lenience = 0.4f;

    /// <summary>Seconds that a new one lies there.</summary>
    const float Rest = 3f;

    /// <summary>Whom it meets more slowly, it doesn't hurt.</summary>
    const float Harmless = 0.5f;

    /// <summary>
    /// Half its width at first, at most and when a boss brings it; what each unit of its way and whoever is in it add, and what a hit too
    /// soon costs; and what doesn't hold together any more.
    /// </summary>
    const float Small = 1.8f, Large = 3.6f, Served = 2.6f, Gathers = 0.02f, Swallows = 0.15f, Chip = 0.4f, Crumbs = 1.2f;

    /// <summary>The banks beside the run, and its upper end.</summary>
    const float Bank = 10f, Top = -21f;

    readonly List<BattleUnit> struck = [];
    Interval track = new(0.15f);
    Countdown rest;
    Vector3 pace;
    float radius;

    /// <summary>Downwards it rolls for the enemy.</summary>
    protected override bool IsTheirs => Vector3.Dot(pace, Up) < 0f;
    protected override float Start => 0.1f;
    protected override string Mark => "Ball_Now";
    protected override bool IsBeforeAll => true;

    /// <summary>The strip.</summary>
    protected override Targets Reach => Enemies.InColumn(Strip, HalfStrip);

    /// <summary>It lies in the strip, or comes back through it.</summary>
    public override bool IsRipe => Thing != null && !IsHeld && MathF.Abs(Place.X - Strip) < HalfStrip && Vector3.Dot(pace, Up) < 1f;

    /// <summary>From 0 to 1: all that it does grows with it.</summary>
    float Weight => Math.Max(0f, (radius - Small) / (Large - Small));

    /// <summary>The higher, the steeper.</summary>
    float Steepness => 1f + Math.Max(0f, Vector3.Dot(Place, Up)) / 12f;

    Vector3 Up => BattleCore.GetForwardByCamp(master.camp);

    /// <summary>Where it has to be hit to roll at the boss, at the middle of the snowmen, or else at the nearest enemy.</summary>
    public override Vector3? Aim => IsRipe ? Place + Vector3.UnitZ * (Spot * radius) : null;

    /// <summary>So far beside its middle, from -1 to 1.</summary>
    float Spot => Math.Clamp(-Wanted.Z, -0.8f, 0.8f);

    Vector3 Wanted => (Battle.boss ?? Middle ?? Nearest()) is { } goal ? Space.Normalize((goal.position - Place) with { Y = 0f }) : Up;

    protected override void Begin()
    {
        base.Begin();
        On(Battle.events, Ev.EnterBossBattle, Clear);
        WhenTapped(BeAimedAt);
        On(Ev.TimeUpdate, MarchOn);
        On(Ev.TimeUpdate, Harden);
    }

    protected override Vector3? Choose()
    {
        (radius, pace, volley, returned) = (Battle.boss == null ? Small : Served, Vector3.Zero, Volley.None, 0);
        rest.Set(Battle.boss == null ? Rest : 0f);
        return Battle.boss == null ? new Vector3(Strip - 1f, 0f, Battle.RandomRange(-4f, 4f)) : Boss?.position;
    }

    /// <summary>Whoever taps on it means it, whatever is in between; other shots fly past.</summary>
    void BeAimedAt(Vector3 point)
    {
        if (Thing == null || IsHeld || Boss is { } boss && BattleCore.GetDistance(boss.position, Place) < InHisHands)
            return;
        // What is tall is seen above its place.
        var off = point - Place - Up * (radius * 0.6f);
        if (Space.Length(off) > radius + Nearby)
            return;
        Thing.modelPoints?.Flash();
        var aside = off.Z / radius;
        if (!IsRipe)
            Spoil();
        else
            SendOff(MathF.Abs(aside - Spot) < Lenience ? Wanted : Space.Normalize(Up - Vector3.UnitZ * Math.Clamp(aside, -1f, 1f)));
    }

    protected override void Suffer(MagicEffect card) => SendOff(Wanted);

    protected override void Stand()
    {
        Thing!.bodyRadius = radius;
        if (IsHeld)
        {
            Hold();
            return;
        }
        if (Boss is { } server && volley == Volley.None)
        {
            Take(server);
            return;
        }
        Hint(Aim, "Ball_Spot");
        rest.Ends();
        if (rest.IsRunning)
            return;
        Roll();
        Look();
        if (Space.Length(pace) > Harmless && !IsTheirs)
            foreach (var unit in new Targets(master.enemyCamp, master).InCircle(Place, radius))
                if (Thing != null && !struck.Contains(unit))
                    Meet(unit);
        if (Thing != null && Vector3.Dot(Place - master.position, Up) < radius)
            Burst();
    }

    BattleUnit? Nearest() => new Targets(master.enemyCamp, master).ToList()
        .Where(enemy => Vector3.Dot(enemy.position - Place, Up) > 0f).MinBy(enemy => Space.Length(enemy.position - Place));

    void SendOff(Vector3 way)
    {
        Show("Ball_Smash", Place, Space.LookRotation(way));
        rest.Set(0f);
        volley = Volley.Player;
        Turn((Battle.boss == null ? way : Wanted) * Fastest);
    }

    /// <summary>Too soon: snow flies off, until nothing is left. A boss gets it back, and likes that.</summary>
    void Spoil()
    {
        Show("Ball_Chip", Place);
        if (volley == Volley.Boss)
        {
            volley = Volley.Soft;
            Turn(Wanted * Fastest);
        }
        else if (Battle.boss == null)
        {
            radius -= Chip;
            if (radius < Crumbs)
                BeBroken();
        }
    }

    /// <summary>From now on it meets everybody anew.</summary>
    void Turn(Vector3 onto)
    {
        pace = onto;
        struck.Clear();
    }

    void Roll()
    {
        if (Battle.boss == null)
            pace -= Up * (Slope * Steepness * BattleConst.deltaTime2);
        if (Battle.boss == null && IsTheirs && Space.Length(pace) > FastestDown)
            pace = Space.Normalize(pace) * FastestDown;
        var place = Place + pace * BattleConst.deltaTime2;
        if (MathF.Abs(place.Z) > Bank - radius)
            (place.Z, pace.Z) = ((Bank - radius) * MathF.Sign(place.Z), pace.Z * -0.8f);
        if (place.X < Top)
        {
            place.X = Top;
            Turn(pace with { X = -pace.X * 0.5f });
            Show("Ball_Hit", place);
        }
        Thing!.transform.position = place;
        radius = MathF.Min(Large, radius + Space.Length(pace) * BattleConst.deltaTime2 * Gathers);
    }

    void Look()
    {
        if (pace != Vector3.Zero)
            Thing!.transform.forward = Space.Normalize(pace);
        Thing!.SetAnimatorParam("Speed", Clip.Walk.Seconds() * Space.Length(pace) / (MathF.Tau * radius));
        if (track.Strikes())
            Show("Ball_Track", Place);
        if (Thing.modelPoints is { } model)
            model.Actor.Stature = radius / Small;
    }

    void Meet(BattleUnit unit)
    {
        struck.Add(unit);
        // What one sees it strike also feels it, however slowly it rolls by then.
        var force = MathF.Max(0.7f, Space.Length(pace) / Fastest);
        if (unit.isBoss)
        {
            MeetBoss(unit);
            return;
        }
        Show("Ball_Hit", unit.position);
        if (rank.Contains(unit))
        {
            Bowl(rank.IndexOf(unit), force);
            radius = MathF.Min(Large, radius + Swallows);
            pace *= 0.85f;
            return;
        }
        Wound(unit, Pct(OfEnemies) * force * (0.6 + Weight));
        if (unit.deathTrigger)
            radius = MathF.Min(Large, radius + Swallows);
        else
            Push(unit, pace, 6f * force, 0.4f);
        pace *= 1f - unit.bodyRadius * 0.12f;
    }

    /// <summary>
    /// All that it has gathered falls on the wall, the harder the more often a boss got it back, and on those who stand there.
    /// </summary>
    void Burst()
    {
        Show("Ball_Burst", Place);
        Answer("ballMissed");
        foreach (var hero in new Targets(master.camp, master).OffWall.InCircle(Place, radius + 3f))
            Give(hero, Stun(2f));
        Breach(Pct(OfWall) * (0.7 + Weight + returned));
        BeBroken();
    }
}
