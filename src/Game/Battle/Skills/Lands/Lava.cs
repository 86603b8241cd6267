namespace Quillmark;

/// <summary>
/// Three stone toads at the foot of the mountain, each over a bed that leads to the wall. One of them always spits lava; a shot at another one
/// makes him spit instead. Whoever is in the bed then burns, and runs for a cold one. A toad who goes on too long sets fire to the wall. A boss
/// bathes in it until he boils over; if it runs dry before, he cracks.
/// </summary>
public sealed class UnitSkill4007 : LandThing
{
    /// <summary>The row's numbers: seconds that the wall withstands it; what it takes of the wall's life then, of a burning enemy's in a second, and
    /// of a boss's who cracks at his hottest; the crust that protects him, seconds without it, and what is left of the progress that a kill brings.</summary>
    const int Patience = 0, OfWall = 1, OfLife = 2, OfBoss = 3, Crust = 4, Bare = 5, OfKills = 6;

    const int Toad = 4007, Mountain = 4071;

    /// <summary>How far the beds lie apart, half their width, and where they begin and end.</summary>
    const float Apart = 7.5f, HalfWidth = 3f, Spring = -14.5f, Shore = 12f;

    /// <summary>Units a second: the lava, and to the side whoever walks, burns, dodges or looks for his bath.</summary>
    const float Pace = 14f, Stroll = 1.6f, Flight = 2.6f, Leap = 10f, Wade = 5f;

    /// <summary>Seconds until a boss boils over, and from which share on he is hot enough to crack.</summary>
    const float Boiling = 5.5f, Warm = 0.25f;

    const float Pulse = 0.25f;

    /// <summary>Heroes let them come: how far they see, and how far up it is too hot for them.</summary>
    const float Sight = 6f, Glare = -3f;

    static readonly Vector4 ember = new(1f, 0.62f, 0.16f, 1f), ash = new(0.62f, 0.62f, 0.72f, 1f);

    readonly BattleUnit?[] toads = new BattleUnit?[3];
    readonly List<Stream> streams = [];
    Interval pulse = new(Pulse), armour = new(1f);
    Countdown bare;
    Particle? fire;
    int open = 1;
    float lapping, heat;

    /// <summary>Lava on its way down a bed. Once its toad has shut his mouth, its end runs after its beginning.</summary>
    sealed class Stream(int bed, Particle look)
    {
        public int Bed => bed;
        public Particle Look => look;
        public float Head = Spring + 1f, Tail = Spring;

        public Area Area => Area.Band(new Vector3(Tail, 0f, Middle(bed)), Vector3.UnitX, HalfWidth, Head - Tail);

        public bool Covers(BattleUnit unit) =>
            MathF.Abs(unit.position.Z - Middle(bed)) < HalfWidth && unit.position.X > Tail && unit.position.X < Head + 1f;
    }

    /// <summary>The toad over most enemies; for a boss, any other one as soon as he is hot.</summary>
    public override Vector3? Aim
    {
        get
        {
            const float hot = 0.6f;
            if (toads[0] == null)
                return null;
            var best = Battle.boss is not { IsDead: false } ? Fullest() : heat < hot ? open : open == 1 ? 0 : 1;
            return best == open ? null : toads[best]!.position;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        Battle.searchRange = Sight;
        Discount(Pct(OfKills));
        On(Ev.TimeUpdate, Flow);
        WhenAimed(point =>
        {
            const float above = 6f, below = 2f;
            if (point.X < Spring + below && point.X > Spring - above)
                Open(BedAt(point.Z));
        });
    }

    public override void RemoveSelf()
    {
        foreach (var stream in streams)
            stream.Look.Delete();
        streams.Clear();
        fire?.Delete();
        base.RemoveSelf();
    }

    public override (float Depth, float Size) LookOf(BattleUnit unit) => (0f, unit.isBoss ? 1f + 0.25f * heat : 1f);

    protected override Vector3? Choose() => null;

    static float Middle(int bed) => (bed - 1) * Apart;
    static int BedAt(float z) => Math.Clamp((int)MathF.Round(z / Apart) + 1, 0, 2);

    void PutUp()
    {
        Put(Mountain, new Vector3(Spring - 5f, 0f, 0f));
        for (var bed = 0; bed < toads.Length; bed++)
            toads[bed] = Put(Toad, new Vector3(Spring - 1f, 0f, Middle(bed)), isTarget: true);
        Spit(open);
    }

    void Open(int bed)
    {
        if (bed == open || toads[bed] == null)
            return;
        toads[open]!.modelPoints?.DressUp(null);
        Spit(bed);
    }

    void Spit(int bed)
    {
        (open, lapping) = (bed, 0f);
        fire?.Delete();
        fire = null;
        toads[bed]!.modelPoints?.DressUp("fire_toad_open");
        toads[bed]!.modelPoints?.Flash();
        Show("Lava_Spit", new Vector3(Spring, 0f, Middle(bed)));
        streams.Add(new Stream(bed, Pour(bed)));
    }

    void Flow()
    {
        if (toads[0] == null)
            PutUp();
        var step = BattleConst.deltaTime2;
        for (var i = streams.Count - 1; i >= 0; i--)
            Run(streams[i], Pace * step);
        var burns = pulse.Strikes();
        foreach (var enemy in Enemies.WithComing)
            if (!enemy.isBoss)
                Lead(enemy, step, burns);
        foreach (var hero in Allies.OffWall)
        {
            hero.transform.position.X = MathF.Max(hero.position.X, Glare);
            if (streams.Exists(stream => stream.Covers(hero)))
                Sidle(hero, hero.position.Z < 0f ? Apart / -2f : Apart / 2f, Leap * step);
        }
        if (Boss is { } boss)
            Bathe(boss, step);
        Hint(Aim, "Land_Here");
    }

    void Run(Stream stream, float way)
    {
        var isFed = stream == streams[^1];
        var end = EndOf(stream);
        if (stream.Head > end + 1f)
        {
            // Below him it runs on without him.
            streams.Insert(0, new Stream(stream.Bed, Pour(stream.Bed)) { Tail = end, Head = stream.Head });
            stream.Head = end;
        }
        stream.Head = MathF.Min(stream.Head + way, end);
        if (!isFed)
            stream.Tail += way;
        if (stream.Tail >= stream.Head)
        {
            stream.Look.Delete();
            streams.Remove(stream);
            return;
        }
        stream.Look.Move(stream.Area);
        if (isFed && stream.Head == Shore)
            Lap();
    }

    /// <summary>At the wall, or at a boss who lies in it.</summary>
    float EndOf(Stream stream) =>
        Boss is { } boss && stream.Covers(boss) ? MathF.Min(boss.position.X + boss.bodyRadius, Shore) : Shore;

    Particle Pour(int bed) => Show("Lava_Stream", new Vector3(Spring, 0f, Middle(bed)), seconds: Endless)
        .Over(Area.Band(new Vector3(Spring, 0f, Middle(bed)), Vector3.UnitX, HalfWidth, 1f), Endless);

    /// <summary>The wall smokes, then the lava comes over it, and the toad has to fetch breath.</summary>
    void Lap()
    {
        var place = new Vector3(Shore, 0f, Middle(open));
        fire ??= Show("Lava_Lap", place, seconds: Endless);
        if ((lapping += BattleConst.deltaTime2) < Sec(Patience))
            return;
        Show("Lava_Over", place);
        Breach(Pct(OfWall));
        Open(Emptiest());
    }

    /// <summary>Between the toads into a cold bed, and out of a hot one.</summary>
    void Lead(BattleUnit enemy, float step, bool burns)
    {
        if (streams.Exists(stream => stream.Covers(enemy)))
        {
            Sidle(enemy, Middle(Refuge(enemy)), Flight * step);
            if (burns)
            {
                Show("Lava_Fire", enemy);
                Wound(enemy, Pct(OfLife) * Pulse);
            }
        }
        else if (enemy.position.X < Spring)
            Sidle(enemy, (MathF.Abs(enemy.position.Z) > Apart ? 1.5f : 0.5f) * Apart * (enemy.position.Z < 0f ? -1f : 1f), 2f * Stroll * step);
        else if (enemy.currentState == UnitState.Move)
            Sidle(enemy, Middle(Refuge(enemy)), Stroll * step);
    }

    /// <summary>The nearest cold bed.</summary>
    int Refuge(BattleUnit enemy) => BedAt(enemy.position.Z) is var bed && bed != open ? bed : open != 1 ? 1 : enemy.position.Z < 0f ? 0 : 2;

    static void Sidle(BattleUnit unit, float z, float most) =>
        unit.transform.position.Z += Math.Clamp(z - unit.position.Z, -most, most);

    /// <summary>The bed with most enemies. The open one must be much emptier before another one is worth the lava's way.</summary>
    int Fullest()
    {
        var best = open;
        for (var bed = 0; bed < toads.Length; bed++)
            if (Guests(bed) > Guests(best) + (best == open ? 1 : 0))
                best = bed;
        return best;
    }

    /// <summary>Of the cold ones: a toad that is left alone does the enemy a favour.</summary>
    int Emptiest()
    {
        var (one, other) = ((open + 1) % 3, (open + 2) % 3);
        return Guests(one) <= Guests(other) ? one : other;
    }

    int Guests(int bed)
    {
        var count = 0;
        foreach (var enemy in Enemies)
            count += enemy.position.X > Spring && BedAt(enemy.position.Z) == bed ? 1 : 0;
        return count;
    }

    void Bathe(BattleUnit boss, float step)
    {
        bare.Ends();
        if (!bare.IsRunning)
        {
            Sidle(boss, Middle(open), Wade * step);
            if (armour.Strikes())
                Force(boss, Buff(Int(Crust)));
        }
        if (streams.Exists(stream => stream.Covers(boss)))
        {
            heat += step / Boiling;
            if (heat >= 1f)
                BoilOver(boss);
        }
        else if (heat > Warm)
            Crack(boss);
        else
            heat = MathF.Max(0f, heat - step / Boiling);
        // Hot, he has a wide line of light around him; cracked he is grey.
        const float line = 6f, wide = 40f;
        boss.modelPoints?.SetDefaultProperty(bare.IsRunning ? ash : Vector4.One, heat > 0f ? ember : default, 1f, line + wide * heat);
        boss.modelPoints?.SetPropertyBlock();
    }

    void BoilOver(BattleUnit boss)
    {
        heat = 0f;
        Show("Lava_Boil", boss);
        Breach(Pct(OfWall) / 2);
        Open(Emptiest());
    }

    /// <summary>The hotter he was, the more breaks off him.</summary>
    void Crack(BattleUnit boss)
    {
        Show("Lava_Crack", boss);
        Strike(boss, 0, boss.MaxHP * Pct(OfBoss) * heat, DamageType.Real);
        Unbuff(boss, Int(Crust));
        bare.Set(Sec(Bare));
        heat = 0f;
    }
}
