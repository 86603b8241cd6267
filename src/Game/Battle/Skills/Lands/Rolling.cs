namespace Quillmark;

// What is too heavy to break, and rolls.

/// <summary>
/// A great ball on a slope, and snowmen who come down arm in arm from bank to bank: only the ball bowls them over. Each of the player's shots pushes
/// it on, away from where it was hit. It takes in whom it flattens and grows; but it always comes back, over his heroes, and bursts at his wall if
/// nobody stops it. This file has the ball, the others the snowmen, and what bosses do with it.
/// </summary>
public sealed partial class UnitSkill4005 : LandThing
{
    /// <summary>The row's numbers in percent: what is left of the progress that others bring; what the ball at its fastest takes of enemies' lives,
    /// of a boss's and of heroes', and of the wall; what else hurts the snowmen; what each of them is worth on the way to the boss, and what he
    /// takes of the wall. Last the ice that bosses wear, and for how many seconds a hit breaks it.</summary>
    const int OfKills = 2, OfEnemies = 3, OfBoss = 4, OfHeroes = 5, OfWall = 6, OfBlows = 7, OfWay = 8, OfKnock = 9, Ice = 10, Thaw = 11;

    /// <summary>Units a second: what a hit of the player's gives and one of his gun's own, what the slope takes each second, and how fast it is at most.</summary>
    const float Kick = 10f, Nudge = 2f, Slope = 4.5f, Fastest = 17f, FastestDown = 7f;

    /// <summary>Seconds that a new one lies there.</summary>
    const float Rest = 3f;

    /// <summary>Whom it meets more slowly, it doesn't hurt.</summary>
    const float Harmless = 2f;

    /// <summary>Half its width at first, at most and when a boss brings it, what each unit of its way adds, and whoever is in it.</summary>
    const float Small = 1.8f, Large = 3.6f, Served = 2.6f, Gathers = 0.01f, Swallows = 0.12f;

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

    /// <summary>It stands, or comes back.</summary>
    public override bool IsRipe => Vector3.Dot(pace, Up) < 1f;

    /// <summary>From 0 to 1: all that it does grows with it.</summary>
    float Weight => (radius - Small) / (Large - Small);

    /// <summary>The higher, the steeper.</summary>
    float Steepness => 1f + Math.Max(0f, Vector3.Dot(Place, Up)) / 12f;

    Vector3 Up => BattleCore.GetForwardByCamp(master.camp);

    /// <summary>Where it has to be hit to roll at the boss, at the middle of the snowmen, or else at the nearest enemy above it.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (Thing == null)
                return null;
            if (IsHeld)
                return Place;
            var goal = Battle.boss ?? Middle ?? Nearest();
            // Behind them it is left alone until it has rolled back.
            if (goal == null ? !IsTheirs : Vector3.Dot(goal.position - Place, Up) < 0f)
                return null;
            var shot = Space.Normalize((Place - Gun) with { Y = 0f });
            var wanted = goal == null ? Up : Space.Normalize((goal.position - Place) with { Y = 0f });
            return Place - Aside(shot) * (Math.Clamp(Vector3.Dot(wanted, Aside(shot)), -0.8f, 0.8f) * radius);
        }
    }

    protected override void Begin()
    {
        base.Begin();
        Discount(Pct(OfKills));
        On(Battle.events, Ev.EnterBossBattle, Clear);
        On(Ev.TimeUpdate, MarchOn);
        On(Ev.TimeUpdate, Harden);
    }

    protected override Vector3? Choose()
    {
        (radius, pace, volley) = (Battle.boss == null ? Small : Served, Vector3.Zero, Volley.None);
        (returned, holds) = (0, 0);
        rest.Set(Battle.boss == null ? Rest : 0f);
        return Battle.boss == null ? new Vector3(0f, 0f, Battle.RandomRange(-4f, 4f)) : Boss?.position;
    }

    protected override bool Stops(Projectile shot) => Touches(shot, Thing!);

    protected override void Suffer(Projectile shot)
    {
        if (IsHeld)
        {
            Loosen();
            return;
        }
        var way = Space.Normalize(shot.LastStep with { Y = 0f });
        var off = Vector3.Dot(Place - shot.transform.position, Aside(way)) / radius;
        // The gun fires by itself, too, but without his will behind it.
        BePushed(Space.Normalize(way + Aside(way) * Math.Clamp(off, -1f, 1f)), Commander is { shootCount: > 0 } ? Kick : Nudge);
    }

    protected override void Suffer(MagicEffect card)
    {
        if (IsHeld)
            Return();
        else
            BePushed(Up, Fastest);
    }

    protected override void Stand()
    {
        Thing!.bodyRadius = radius;
        if (IsHeld)
        {
            Hold();
            return;
        }
        if (Boss is { } server && volley == Volley.None && returned == 0)
            ThrowBack(server);
        Hint(Battle.boss == null && Aim is { } spot ? spot : null, "Ball_Spot");
        rest.Ends();
        if (rest.IsRunning)
        {
            // Arrows tell where to.
            if (track.Strikes())
                Show("Ball_Way", Place + Up * (radius + 1.5f), Space.LookRotation(Up));
            return;
        }
        Roll();
        Look();
        if (Space.Length(pace) > Harmless)
            foreach (var unit in Everyone.OffWall.InCircle(Place, radius))
                if (Thing != null && !struck.Contains(unit) && (unit.camp != master.camp || IsTheirs))
                    Meet(unit);
        if (Thing != null && Vector3.Dot(Place - master.position, Up) < radius)
            Burst();
    }

    BattleUnit? Nearest()
    {
        var (nearest, distance) = (default(BattleUnit), float.MaxValue);
        foreach (var enemy in new Targets(master.enemyCamp, master))
            if (Vector3.Dot(enemy.position - Place, Up) > 0f && Space.Length(enemy.position - Place) is var far && far < distance)
                (nearest, distance) = (enemy, far);
        return nearest;
    }

    static Vector3 Aside(Vector3 way) => new(-way.Z, 0f, way.X);

    void BePushed(Vector3 way, float force)
    {
        Show("Ball_Push", Place, Space.LookRotation(way));
        rest.Set(0f);
        if (volley == Volley.Boss)
            Return();
        else if (IsTheirs)
            Turn(way * force);
        else
            pace += way * force;
        if (Space.Length(pace) > Fastest)
            pace = Space.Normalize(pace) * Fastest;
    }

    /// <summary>From now on it meets everybody anew.</summary>
    void Turn(Vector3 onto)
    {
        pace = onto;
        struck.Clear();
    }

    void Roll()
    {
        var wasTheirs = IsTheirs;
        if (volley != Volley.Boss)
            pace -= Up * (Slope * Steepness * BattleConst.deltaTime2);
        if (IsTheirs && !wasTheirs)
            (volley, pace.Z) = (Volley.None, pace.Z / 2f);
        if (IsTheirs && volley == Volley.None && Space.Length(pace) > FastestDown)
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
            model.Stature = radius / Small;
    }

    void Meet(BattleUnit unit)
    {
        struck.Add(unit);
        var force = Space.Length(pace) / Fastest;
        if (unit.isBoss)
        {
            if (!IsTheirs)
                MeetBoss(unit);
            return;
        }
        Show("Ball_Hit", unit.position);
        if (unit.camp == master.camp)
        {
            Wound(unit, Pct(OfHeroes) * force);
            Give(unit, Stun(1.5f));
            return;
        }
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

    /// <summary>All that it has gathered falls on the wall, and on those who stand there.</summary>
    void Burst()
    {
        Show("Ball_Burst", Place);
        foreach (var hero in new Targets(master.camp, master).OffWall.InCircle(Place, radius + 3f))
            Give(hero, Stun(2f));
        Strike(master, 0, master.MaxHP * Pct(OfWall) * (0.7 + Weight), DamageType.Real);
        BeBroken();
    }
}
