namespace Quillmark;

/// <summary>
/// A snowball on a slope, down which snowmen come arm in arm: only the ball knocks them over. It always rolls back down. A shot at it in a
/// strip before the wall sends it up the slope, away from where it was hit; a shot too soon only makes it smaller. It grows on its way, and
/// bursts at the wall unless it is stopped. This file has the ball, Rolling.Rank.cs the snowmen, Rolling.Bosses.cs the bosses.
/// </summary>
public sealed partial class UnitSkill4005 : LandThing
{
    // Indexes of the row's numbers, after those of every LandThing; damage and progress are in percent

    /// <summary>The damage of the ball to enemies, to a boss and to the wall, when it is at its fastest.</summary>
    const int OfEnemies = 2, OfBoss = 3, OfWall = 4;

    /// <summary>
    /// The factor of the snowmen's life, the progress toward the boss for each of them, and the damage of one to the wall.
    /// </summary>
    const int Life = 5, OfWay = 6, OfKnock = 7;

    /// <summary>The buff of ice that protects bosses, and seconds for which the ball removes it.</summary>
    const int Ice = 8, Thaw = 9;

    /// <summary>Speeds: after a good hit, what the slope reduces that by each second, and the fastest on the way down.</summary>
    const float Fastest = 19f, Slope = 4.5f, FastestDown = 7f;

    /// <summary>The middle of the strip where a shot sends the ball up, and half its width.</summary>
    const float Strip = 7.5f, HalfStrip = 4f;

    /// <summary>How near to the ball a tap counts, and how far from the best spot, in radii, it still counts as on that spot.</summary>
    const float Nearby = 1.2f, Lenience = 0.4f;

    /// <summary>Seconds for which a new ball lies still.</summary>
    const float Rest = 3f;

    /// <summary>The speed up to which the ball hurts nobody.</summary>
    const float Harmless = 0.5f;

    /// <summary>
    /// The ball's radius at first, at most, and when a boss brings it; what each unit of its way and each unit that falls by it add; what a
    /// shot too soon takes; and the radius below which the ball falls apart.
    /// </summary>
    const float Small = 1.8f, Large = 3.6f, Served = 2.6f, Gathers = 0.02f, Swallows = 0.15f, Chip = 0.4f, Crumbs = 1.2f;

    /// <summary>The banks beside the run, and its upper end.</summary>
    const float Bank = 10f, Top = -21f;

    readonly List<BattleUnit> struck = [];
    Interval track = new(0.15f);
    Countdown rest;
    Vector3 pace;
    float radius;

    /// <summary>A ball that rolls down belongs to the enemy.</summary>
    protected override bool IsTheirs => Vector3.Dot(pace, Up) < 0f;
    protected override float Start => 0.1f;
    protected override string Mark => "Ball_Now";
    protected override bool IsBeforeAll => true;

    /// <summary>The strip where a shot sends the ball up.</summary>
    protected override Targets Reach => Enemies.InColumn(Strip, HalfStrip);

    /// <summary>Whether the ball is in the strip and doesn't roll up already.</summary>
    public override bool IsRipe => Thing != null && !IsHeld && MathF.Abs(Place.X - Strip) < HalfStrip && Vector3.Dot(pace, Up) < 1f;

    /// <summary>How much the ball has grown, from 0 to 1; its damage grows with that.</summary>
    float Weight => Math.Max(0f, (radius - Small) / (Large - Small));

    /// <summary>The factor of the slope's force, which grows uphill.</summary>
    float Steepness => 1f + Math.Max(0f, Vector3.Dot(Place, Up)) / 12f;

    Vector3 Up => BattleCore.GetForwardByCamp(master.camp);

    /// <summary>The spot to hit, so that the ball rolls at the boss, at the middle of the snowmen, or else at the nearest enemy.</summary>
    public override Vector3? Aim => IsRipe ? Place + Vector3.UnitZ * (Spot * radius) : null;

    /// <summary>How far that spot is from the ball's middle, from -1 to 1.</summary>
    float Spot => Math.Clamp(-Wanted.Z, -0.8f, 0.8f);

    Vector3 Wanted => (Battle.boss ?? Middle ?? Nearest()) is { } goal ? Space.Normalize((goal.position - Place) with { Y = 0f }) : Up;

    protected override void Begin()
    {
        base.Begin();
        On(Battle.events, Ev.EnterBossBattle, () =>
        {
            // What is left of a ball would hide the boss's entrance.
            var last = Thing;
            Clear();
            if (last != null)
                Dismiss(last);
        });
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

    /// <summary>Lets a tap on the ball hit it, whatever is in between. Other shots fly past the ball.</summary>
    void BeAimedAt(Vector3 point)
    {
        if (Thing == null || IsHeld || Boss is { } boss && BattleCore.GetDistance(boss.position, Place) < InHisHands)
            return;
        // The ball is tall, so it is seen above its place.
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

    /// <summary>Makes the ball smaller after a shot too soon, until it falls apart. A boss's ball flies back to him.</summary>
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

    /// <summary>Gives the ball a new course, on which it can hit every unit again.</summary>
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
        // A slow ball must hurt, too, if the player sees it hit.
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
    /// Bursts the ball at the wall. The damage grows with the ball, and with the number of times that a boss has caught it.
    /// </summary>
    void Burst()
    {
        Show("Ball_Burst", Place);
        ExplainTap("ballMissed");
        foreach (var hero in new Targets(master.camp, master).OffWall.InCircle(Place, radius + 3f))
            Give(hero, Stun(2f));
        Breach(Pct(OfWall) * (0.7 + Weight + returned));
        BeBroken();
    }
}
