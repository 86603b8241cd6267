namespace Quillmark;

/// <summary>
/// Four isles lie on the way through the sky. Each throws what it has at the flyer, down a lane that is marked in time: a mill its sacks, a storm its
/// lightning, an orchard its fruit, a fortress its balls. So many shots ring an isle's bell: then it is free, mends the flyer, and fires at the boss with him.
/// </summary>
public sealed class UnitSkill4040 : Land
{
    /// <summary>The row's numbers: seconds between two volleys, shots that free an isle, what a hit takes of the flyer's life, what a free isle gives
    /// him, and what each takes of a boss when it answers.</summary>
    const int Pause = 0, Bell = 1, OfLife = 2, Gift = 3, OfBoss = 4;

    /// <summary>Each is a row of Data/Monsters, and has another figure when it is free.</summary>
    const int Count = 4;
    static readonly string[] free = ["isle_mill_free", "isle_storm_free", "isle_orchard_free", "isle_fort_free"];

    /// <summary>Where one comes from, lies and goes, and units a second.</summary>
    const float Far = -42f, Berth = -10f, Gone = 30f, Pace = 15f;

    /// <summary>How far it lies from the middle, and half as wide as it is.</summary>
    const float Aside = 5f, HalfWidth = 4.5f;

    /// <summary>Half as wide as a lane, and seconds between its mark and its blow.</summary>
    const float HalfLane = 2.5f, Warning = 1.25f;

    /// <summary>The one lane that is marked, what comes down it, and the number of its isle.</summary>
    (float Place, Particle Mark, Particle Shot, int Way)? threat;
    Countdown next, falls;

    /// <summary>While in the air is what the free isles fire because the flyer has come through unhurt.</summary>
    Countdown answer;

    /// <summary>Of this volley, so many shots are still to come.</summary>
    int more;
    int isle = -1, volleys, hits;
    readonly List<int> freed = [];

    /// <summary>The free isles, which lie beside the duel with the boss.</summary>
    readonly List<BattleUnit> allies = [];
    bool isFree, isHurt, hasMet;

    public override string? Chapter => Battle.boss != null ? answer.IsRunning ? "islesFire" : null : isle >= 0 ? isFree ? "isleFree" : $"isle{isle + 1}" : null;

    public override int Deeds => freed.Count;

    public override bool IsUnderFire => threat is { } lane && IsIn(lane.Place);

    /// <summary>Out of what comes down, else before the isle.</summary>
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
        // Whoever shoots at a bell rings it, whatever flies between.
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

    /// <summary>So many strokes are missing.</summary>
    public override int NumberOn(BattleUnit unit) => unit == Silent ? Math.Max(0, Int(Bell) - hits) : 0;

    /// <summary>The gun fires straight ahead: a ring in the air shows from where it meets the bell, but never into a lane that is to be left.</summary>
    void Guide()
    {
        const float ring = 2f;
        bool IsOpen(float lane) => threat is not { } it || MathF.Abs(it.Place - lane) > HalfLane + ring;
        Hint(Silent is { } bell && IsOpen(bell.position.Z) ? new Vector3(Gun.X, 0f, bell.position.Z) : null, "Isle_Here");
    }

    /// <summary>First one has to see him.</summary>
    void Duel(BattleUnit boss)
    {
        const float meeting = 3f;
        if (!hasMet)
        {
            hasMet = true;
            next.Set(meeting);
            Gather();
            Answer(boss);
        }
        else if (next.Ends())
            Fire(volleys % Count);
    }

    /// <summary>In pairs, left and right of the way between flyer and boss, and small enough to leave the sky to these two.</summary>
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
    /// Orchard and fortress throw twice, one after the other: there is always a way out. A boss knows all four ways, and whenever the flyer has come
    /// through unhurt, the free isles answer.
    /// </summary>
    void Fire(int way)
    {
        more = way / 2;
        next.Set(Sec(Pause) + more * Warning);
        volleys++;
        isHurt = false;
        Threaten(way);
    }

    /// <summary>Where the flyer is now.</summary>
    void Threaten(int way)
    {
        // From the isle to below the view.
        const float from = -11f, length = 46f;
        var place = Gun.Z;
        var mark = Warn("Isle_Lane", Area.Band(new Vector3(from, 0f, place), Vector3.UnitX, HalfLane, length), Warning);
        threat = (place, mark, Show($"Isle_Shot{way + 1}", From, seconds: Endless), way);
        falls.Set(Warning);
    }

    /// <summary>Who throws it.</summary>
    Vector3 From => (Thing ?? Boss)?.position ?? new Vector3(Far, 0f, 0f);

    /// <summary>It flies into its lane and down it, ever faster.</summary>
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
            Answer(boss);
        }
    }

    void Forget()
    {
        threat?.Mark.Delete();
        threat?.Shot.Delete();
        threat = null;
    }

    void Answer(BattleUnit boss)
    {
        const float speed = 18f;
        foreach (var ally in allies)
        {
            ally.modelPoints?.Flash();
            Throw("Isle_Ball", ally.position with { Y = 3f }, boss, null, speed, "Siege_Hit", () => Strike(boss, 0, boss.MaxHP * Pct(OfBoss), DamageType.Real));
        }
    }
}
