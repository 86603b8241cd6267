namespace Quillmark;

// What is too heavy to break, and rolls.

/// <summary>
/// A great ball on a slope. Each of the player's shots pushes it on, away from where it was hit. It flattens his enemies, takes them in and grows;
/// but it always comes back, over his heroes, and bursts at his wall if nobody stops it. A boss throws it back; returned once more, it hurts him most.
/// </summary>
public sealed class UnitSkill4005 : LandThing
{
    /// <summary>Units a second: what a hit gives, what the slope takes each second, and how fast it is at most.</summary>
    const float Kick = 9f, Slope = 5f, Fastest = 17f, FastestDown = 7f, Thrown = 11f;

    /// <summary>Seconds that a new one lies there.</summary>
    const float Rest = 3f;

    /// <summary>Whom it meets more slowly, it doesn't hurt.</summary>
    const float Harmless = 2f;

    /// <summary>Half its width at first and at most, what each unit of its way adds, and whoever is in it.</summary>
    const float Small = 1.8f, Large = 3.6f, Gathers = 0.01f, Swallows = 0.12f;

    /// <summary>The banks beside the run, and its upper end.</summary>
    const float Bank = 10f, Top = -21f;

    readonly List<BattleUnit> struck = [];
    Interval track = new(0.15f), freeze = new(1f);
    Vector3 pace;
    float radius;
    Volley volley;

    /// <summary>The boss flies back, and has no ice on him for a while.</summary>
    Countdown flight, thaw;

    Countdown rest;

    /// <summary>Between the player and a boss.</summary>
    enum Volley { None, Boss, Player }

    /// <summary>Downwards it rolls for the enemy.</summary>
    protected override bool IsTheirs => Vector3.Dot(pace, Up) < 0f;
    protected override float Start => 0.1f;

    /// <summary>It stands, or comes back.</summary>
    public override bool IsRipe => Vector3.Dot(pace, Up) < 1f;

    /// <summary>From 0 to 1: all that it does grows with it.</summary>
    float Weight => (radius - Small) / (Large - Small);

    Vector3 Up => BattleCore.GetForwardByCamp(master.camp);

    /// <summary>Where it has to be hit to roll at the boss, or else at the nearest enemy above it.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (Thing == null)
                return null;
            var (goal, distance) = (default(BattleUnit), float.MaxValue);
            foreach (var enemy in new Targets(master.enemyCamp, master))
            {
                var way = enemy.position - Place;
                if (Vector3.Dot(way, Up) > 0f && (enemy.isBoss ? 0f : Space.Length(way)) is var far && far < distance)
                    (goal, distance) = (enemy, far);
            }
            if (goal == null && !IsTheirs)
                return null;
            var shot = Space.Normalize((Place - Commander!.theUnit.position) with { Y = 0f });
            var wanted = goal == null ? Up : Space.Normalize((goal.position - Place) with { Y = 0f });
            return Place - Aside(shot) * (Math.Clamp(Vector3.Dot(wanted, Aside(shot)), -0.8f, 0.8f) * radius);
        }
    }

    public override void InitOK()
    {
        base.InitOK();
        On(Ev.TimeUpdate, Harden);
    }

    protected override Vector3? Choose()
    {
        (radius, pace, volley) = (Small, Vector3.Zero, Volley.None);
        rest.Set(Rest);
        return new Vector3(0f, 0f, Battle.RandomRange(-4f, 4f));
    }

    protected override void Suffer(Projectile shot)
    {
        var way = Space.Normalize(shot.LastStep with { Y = 0f });
        var off = Vector3.Dot(Place - shot.transform.position, Aside(way)) / radius;
        BePushed(Space.Normalize(way + Aside(way) * Math.Clamp(off, -1f, 1f)), Kick);
    }

    protected override void Suffer(MagicEffect card) => BePushed(Up, Fastest);

    protected override void Stand()
    {
        Thing!.bodyRadius = radius;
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

    /// <summary>A boss wears ice, which only the ball breaks.</summary>
    void Harden()
    {
        if (Battle.boss is not { IsDead: false } boss)
            return;
        if (flight.IsRunning)
            boss.MoveDirectly(Up * (9f * BattleConst.deltaTime2));
        flight.Ends();
        thaw.Ends();
        if (freeze.Strikes() && !thaw.IsRunning)
            Force(boss, Buff(Int(7)));
    }

    static Vector3 Aside(Vector3 way) => new(-way.Z, 0f, way.X);

    void BePushed(Vector3 way, float force)
    {
        Show("Ball_Push", Place, Space.LookRotation(way));
        rest.Set(0f);
        if (volley == Volley.Boss && Battle.boss is { } boss)
        {
            // Whoever returns it in time doesn't miss by a hand's breadth.
            way = Space.Normalize(way + Space.Normalize((boss.position - Place) with { Y = 0f }) * 1.5f);
            (volley, force) = (Volley.Player, Fastest);
        }
        if (IsTheirs)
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
            pace -= Up * (Slope * BattleConst.deltaTime2);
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
            Wound(unit, Pct(4) * force);
            Give(unit, Stun(1.5f));
            return;
        }
        Wound(unit, Pct(2) * force * (0.6 + Weight));
        if (unit.deathTrigger)
            radius = MathF.Min(Large, radius + Swallows);
        else
            Push(unit, pace, 6f * force, 0.4f);
        pace *= 1f - unit.bodyRadius * 0.12f;
    }

    void MeetBoss(BattleUnit boss)
    {
        if (volley != Volley.Player)
        {
            boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
            Show("Ball_Blow", boss.position, Space.LookRotation(-Up));
            volley = Volley.Boss;
            Turn(Space.Normalize(master.position with { Z = Battle.RandomRange(-8f, 8f) } - Place) * Thrown);
            return;
        }
        Strike(boss, 0, boss.MaxHP * Pct(3) * (0.7 + Weight), DamageType.Real);
        flight.Set(0.7f);
        thaw.Set(Sec(6));
        Show("Ball_Burst", Place);
        BeBroken();
    }

    /// <summary>All that it has gathered falls on the wall, and on those who stand there.</summary>
    void Burst()
    {
        Show("Ball_Burst", Place);
        foreach (var hero in new Targets(master.camp, master).OffWall.InCircle(Place, radius + 3f))
            Give(hero, Stun(2f));
        Strike(master, 0, master.MaxHP * Pct(5) * (0.7 + Weight), DamageType.Real);
        BeBroken();
    }
}
