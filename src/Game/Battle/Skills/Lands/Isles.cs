namespace Quillmark;

/// <summary>
/// Four isles lie on the flyer's way. Each marks a lane and then throws something down it: sacks, lightning, fruit or cannonballs. A number
/// of shots at an isle's bell frees it: it heals the flyer, and later fires at the boss.
/// </summary>
public sealed class UnitSkill4040 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds between two volleys, shots that free an isle, a hit's damage to the flyer, what a free isle
    /// heals him, and its shot's damage to a boss. Damage and healing are in percent of life.
    /// </summary>
    const int Pause = 0, Bell = 1, OfLife = 2, Gift = 3, OfBoss = 4;

    /// <summary>Each isle is a row of Data/Monsters, and has another figure when it is free.</summary>
    const int Count = 4;
    static readonly string[] free = ["isle_mill_free", "isle_storm_free", "isle_orchard_free", "isle_fort_free"];

    /// <summary>Where an isle comes from, where it stays and where it disappears, and its speed.</summary>
    const float Far = -42f, Berth = -10f, Gone = 30f, Pace = 15f;

    /// <summary>The isle's distance from the middle of the field, and half its width.</summary>
    const float Aside = 5f, HalfWidth = 4.5f;

    /// <summary>Half a lane's width, and seconds between its mark and the hit.</summary>
    const float HalfLane = 2.5f, Warning = 1.25f;

    /// <summary>The marked lane, its mark, the shot that flies down it, and the number of the isle that such shots come from.</summary>
    (float Place, Particle Mark, Particle Shot, int Way)? threat;
    Countdown next, falls;

    /// <summary>Runs while the free isles fire, which they do after each volley that has missed the flyer.</summary>
    Countdown answer;

    /// <summary>The number of shots that are still to come in this volley.</summary>
    int more;
    int isle = -1, volleys, hits;
    readonly List<int> freed = [];

    /// <summary>The free isles, which lie beside the duel with the boss.</summary>
    readonly List<BattleUnit> allies = [];
    bool isFree, isHurt, hasMet;

    public override string? Chapter => Battle.boss != null ? answer.IsRunning ? "islesFire" : null
        : isle >= 0 ? isFree ? "isleFree" : $"isle{isle + 1}" : null;

    /// <summary>An isle that comes fires at the flyer until he has freed it.</summary>
    public override bool IsChapterTrouble => Battle.boss == null && !isFree;

    public override int Deeds => freed.Count;

    public override bool IsUnderFire => threat is { } lane && IsIn(lane.Place);

    /// <summary>Beside the marked lane, if the flyer is in it; else in front of the isle's bell.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (threat is { } lane && IsIn(lane.Place))
                return Gun with { Z = lane.Place + (lane.Place > 0f ? -2f : 2f) * HalfLane };
            return Thing is { position.X: >= Berth - 1f } bell && !isFree ? Gun with { Z = bell.position.Z } : null;
        }
    }

    protected override void Begin()
    {
        On(Ev.TimeUpdate, Fly);
        AtEnd(Forget);
        // A shot at the bell counts, even if an enemy is in its way.
        if (Commander is { } flyer)
            On(flyer.aa.events, Ev.Shoot, (point, _) =>
            {
                if (Silent is { } bell && MathF.Abs(point.Z - bell.position.Z) < HalfWidth)
                    WhenThere(BeStruck);
            });
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (Thing is { } thing && !isFree && card.Covers(thing))
                Ring(Int(Bell) / 3);
        });
    }

    void BeStruck()
    {
        if (Silent is not { } bell)
            return;
        Show("Isle_Chip", bell.position with { Z = Gun.Z });
        Ring(1);
    }

    void Fly()
    {
        answer.Ends();
        Fall();
        var due = Battle.boss != null ? Count : (int)(Battle.progress / Battle.progressNeed * Count);
        Guide();
        if (Thing == null)
        {
            if (due > isle && due < Count)
                Come(due);
            else if (Boss is { } boss)
                Duel(boss);
            return;
        }
        ref var place = ref Thing.transform.position;
        var leaves = due > isle || isFree && !next.IsRunning;
        if (place.X < Berth || leaves)
            place.X += Pace * (leaves ? 1.4f : 1f) * BattleConst.deltaTime2;
        if (leaves)
            place.Z += MathF.CopySign(6f, place.Z) * BattleConst.deltaTime2;
        if (place.X > Gone)
        {
            Dismiss(Thing);
            Thing = null;
            return;
        }
        next.Ends();
        if (isFree || leaves || place.X < Berth)
            return;
        if (!next.IsRunning)
            Fire(isle);
    }

    BattleUnit? Silent => Thing is { position.X: >= Berth - 1f } bell && !isFree ? bell : null;

    /// <summary>The number of shots that the isle's bell still needs.</summary>
    public override int NumberOn(BattleUnit unit) => unit == Silent ? Math.Max(0, Int(Bell) - hits) : 0;

    /// <summary>
    /// Shows a ring at the place from which the gun, which fires straight ahead, hits the bell, unless that is in a marked lane.
    /// </summary>
    void Guide()
    {
        const float ring = 2f;
        bool IsOpen(float lane) => threat is not { } it || MathF.Abs(it.Place - lane) > HalfLane + ring;
        Hint(Silent is { } bell && IsOpen(bell.position.Z) ? new Vector3(Gun.X, 0f, bell.position.Z) : null, "Isle_Here");
    }

    /// <summary>Starts the duel with the boss, or fires his next volley. Before the first one the player has time to see him.</summary>
    void Duel(BattleUnit boss)
    {
        const float meeting = 3f;
        if (!hasMet)
        {
            hasMet = true;
            next.Set(meeting);
            Gather();
            FireCannonsAt(boss);
        }
        else if (next.Ends())
            Fire(volleys % Count);
    }

    /// <summary>Places the free isles in pairs beside the duel, and small, so that they don't distract from it.</summary>
    void Gather()
    {
        const float beside = 11f, first = -9f, apart = 10f, size = 0.42f;
        foreach (var (place, number) in freed.Index())
        {
            var ally = Lay(id + number, new Vector3(first + apart * (place / 2), 0f, place % 2 == 0 ? -beside : beside));
            ally.modelPoints?.DressUp(free[number]);
            if (ally.modelPoints is { } model)
            {
                model.StandAs(Part.Thing, isOurs: true);
                model.Actor.Stature = size;
            }
            allies.Add(ally);
        }
    }

    void Come(int number)
    {
        (isle, hits, volleys, isFree) = (number, 0, 0, false);
        Thing = Lay(id + isle, new Vector3(Far, 0f, isle % 2 == 0 ? -Aside : Aside));
        Thing.modelPoints?.StandAs(Part.Thing, isOurs: false);
        next.Set(1f);
    }

    void Ring(int shots)
    {
        Thing!.modelPoints?.Flash();
        hits += shots;
        if (hits < Int(Bell))
            return;
        const float stays = 1.6f;
        isFree = true;
        freed.Add(isle);
        Forget();
        Thing.modelPoints?.DressUp(free[isle]);
        Thing.modelPoints?.StandAs(Part.Thing, isOurs: true);
        Show("Isle_Free", Thing.position);
        Heal(master, master.MaxHP * Pct(Gift));
        var felled = 0;
        foreach (var enemy in Enemies.InCircle(Thing.position, 9f))
        {
            Wound(enemy, 0.6);
            felled += enemy.deathTrigger ? 1 : 0;
        }
        Tally(Thing.position, felled);
        next.Set(stays);
    }

    bool IsIn(float lane) => MathF.Abs(Gun.Z - lane) < HalfLane;

    /// <summary>
    /// Fires a volley. Those of orchard and fortress have two shots, one after the other, so that there is always a way out. A boss uses
    /// all four kinds in turn.
    /// </summary>
    void Fire(int way)
    {
        more = way / 2;
        next.Set(Sec(Pause) + more * Warning);
        volleys++;
        isHurt = false;
        Threaten(way);
    }

    /// <summary>Marks the lane in which the flyer is now.</summary>
    void Threaten(int way)
    {
        // From the isle to below the view.
        const float from = -11f, length = 46f;
        var place = Gun.Z;
        var mark = Warn("Isle_Lane", Area.Band(new Vector3(from, 0f, place), Vector3.UnitX, HalfLane, length), Warning);
        threat = (place, mark, Show($"Isle_Shot{way + 1}", From, seconds: Endless), way);
        falls.Set(Warning);
    }

    /// <summary>The place from which the shot comes.</summary>
    Vector3 From => (Thing ?? Boss)?.position ?? new Vector3(Far, 0f, 0f);

    /// <summary>Moves the shot into its lane and down it, ever faster.</summary>
    void Fall()
    {
        const float bend = 2.5f, high = 2f;
        if (threat is not { } it)
            return;
        var (from, way) = (From, 1f - falls.Left / Warning);
        it.Shot.gameObject.Transform.Position = new Vector3(Space.Lerp(from.X, Gun.X, way * way), high,
            Space.Lerp(from.Z, it.Place, MathF.Min(1f, bend * way)));
        if (!falls.Ends())
            return;
        Forget();
        Show($"Isle_Fall{it.Way + 1}", Gun with { Z = it.Place });
        if (IsIn(it.Place))
        {
            isHurt = true;
            Breach(Pct(OfLife));
        }
        if (more-- > 0)
            Threaten(it.Way);
        else if (!isHurt && allies.Count > 0 && Boss is { } boss)
        {
            answer.Set(1f);
            FireCannonsAt(boss);
        }
    }

    void Forget()
    {
        threat?.Mark.Delete();
        threat?.Shot.Delete();
        threat = null;
    }

    void FireCannonsAt(BattleUnit boss)
    {
        const float speed = 18f;
        foreach (var ally in allies)
        {
            ally.modelPoints?.Flash();
            Throw("Isle_Ball", ally.position with { Y = 3f }, boss, null, speed, "Siege_Hit",
                () => Strike(boss, 0, boss.MaxHP * Pct(OfBoss), DamageType.Real));
        }
    }
}
