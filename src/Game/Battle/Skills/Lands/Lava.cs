namespace Quillmark;

/// <summary>
/// Three stone toads sit above beds that lead to the wall. A toad that is shot spits lava down its bed, over all enemies there, and then
/// has to rest. A boss wades from bed to bed and heats up until he boils over, which costs the wall life. If lava hits him before that he
/// cracks, and the hotter he is, the more it hurts him.
/// </summary>
public sealed class UnitSkill4007 : Land
{
    /// <summary>
    /// Indexes of the row's numbers: seconds for which a toad rests; the damage to the wall when a boss boils over, lava's damage to
    /// enemies in a second, and to a boss who cracks at his hottest, in percent of life; the buff that protects a boss, and seconds without
    /// it.
    /// </summary>
    const int Breath = 0, OfWall = 1, OfLife = 2, OfBoss = 3, Crust = 4, Bare = 5;

    const int Toad = 4007, Mountain = 4071;

    /// <summary>The distance between two beds, half their width, and where they begin and end.</summary>
    const float Apart = 7.5f, HalfWidth = 3f, Spring = -14.5f, Shore = 11f;

    /// <summary>
    /// Speeds: of the lava, and those to the side of enemies who walk or burn, of heroes who dodge, and of a boss who wades.
    /// </summary>
    const float Pace = 22f, Stroll = 1.6f, Flight = 2.2f, Leap = 10f, Wade = 3.5f;

    /// <summary>Seconds for which a toad spits, and after which a boss boils over; the heat from which on he can crack.</summary>
    const float Spits = 1.5f, Boiling = 7f, Warm = 0.35f;

    /// <summary>How far down the field a boss wades: the player has to see him while he aims at a toad.</summary>
    const float Bath = 0f;

    const float Pulse = 0.25f;

    /// <summary>How far up the field heroes may go before it gets too hot.</summary>
    const float Glare = -3f;

    static readonly Vector4 ash = new(0.62f, 0.62f, 0.72f, 1f);

    readonly Spout[] spouts = [new(0), new(1), new(2)];
    Interval pulse = new(Pulse), armour = new(1f);
    Countdown bare;
    int bath = 1;
    float heat;

    /// <summary>A toad and its lava. When the toad stops spitting, the end of the lava follows the beginning.</summary>
    sealed class Spout(int bed)
    {
        public readonly float Middle = (bed - 1) * Apart;
        public BattleUnit? Toad;
        public Particle? Lava;
        public Countdown Open, Breath;
        public float Head, Tail;

        public bool IsReady => Toad != null && Lava == null && !Breath.IsRunning;

        public Area Area => Area.Band(new Vector3(Tail, 0f, Middle), Vector3.UnitX, HalfWidth, Head - Tail);

        public bool Covers(BattleUnit unit) =>
            Lava != null && MathF.Abs(unit.position.Z - Middle) < HalfWidth && unit.position.X > Tail && unit.position.X < Head + 1f;
    }

    /// <summary>The toad above the most enemies; with a boss, the one above him as soon as he is hot.</summary>
    public override Vector3? Aim => Wanted?.Toad!.position;

    Spout? Wanted
    {
        get
        {
            const float hot = 0.7f;
            var best = Boss is { } boss ? heat > hot && !bare.IsRunning ? spouts[BedAt(boss.position.Z)] : null : Fullest();
            return best is { IsReady: true } ? best : null;
        }
    }

    protected override void Begin()
    {
        On(Ev.TimeUpdate, Flow);
        WhenAimed(point =>
        {
            if (ShotAt(point) is { } spout)
                Spit(spout);
        });
    }

    /// <summary>A tap is right if its toad can spit on any enemy, even if another toad has more below it.</summary>
    protected override bool IsAnswer(Vector3 point) => ShotAt(point) is { IsReady: true } spout
        && (Boss is { } boss ? heat > Warm && spout == spouts[BedAt(boss.position.Z)] : Guests(spout) > 0);

    /// <summary>Returns the toad that is hit by a shot at this place, if any.</summary>
    Spout? ShotAt(Vector3 point)
    {
        const float above = 8f, below = 2.5f;
        return point.X < Spring + below && point.X > Spring - above ? spouts[BedAt(point.Z)] : null;
    }

    public override Brink BrinkOf(BattleUnit unit) => new(unit.isBoss ? heat : 0f, "icon:flame/red/plain", IsThreat: true);

    /// <summary>The toads that can spit: a tap hits them before the units that stand there.</summary>
    public override IEnumerable<BattleUnit> Targets => spouts.Where(static spout => spout.IsReady).Select(static spout => spout.Toad!);

    public override LandLook LookOf(BattleUnit unit) => new() { Size = unit.isBoss ? 1f + 0.25f * heat : 1f };

    static int BedAt(float z) => Math.Clamp((int)MathF.Round(z / Apart) + 1, 0, 2);

    void PutUp()
    {
        Put(Mountain, new Vector3(Spring - 5f, 0f, 0f));
        foreach (var spout in spouts)
            spout.Toad = Put(Toad, new Vector3(Spring - 1f, 0f, spout.Middle), isTarget: true);
    }

    void Spit(Spout spout)
    {
        if (!spout.IsReady)
            return;
        spout.Toad!.modelPoints?.DressUp("fire_toad_open");
        spout.Toad.modelPoints?.Flash();
        spout.Open.Set(Spits);
        (spout.Tail, spout.Head) = (Spring, Spring + 1f);
        Show("Lava_Spit", new Vector3(Spring, 0f, spout.Middle));
        spout.Lava = Show("Lava_Stream", new Vector3(Spring, 0f, spout.Middle), seconds: Endless).Over(spout.Area, Endless);
    }

    void Flow()
    {
        if (spouts[0].Toad == null)
            PutUp();
        var step = BattleConst.deltaTime2;
        foreach (var spout in spouts)
            if (spout.Lava != null)
                Run(spout, Pace * step);
            else if (spout.Breath.Ends())
                spout.Toad!.modelPoints?.DressUp(null);
        var burns = pulse.Strikes();
        foreach (var enemy in Enemies.WithComing)
            if (!enemy.isBoss)
                Lead(enemy, step, burns);
        Restrain(static place => place with { X = MathF.Max(place.X, Glare) });
        foreach (var hero in Allies.OffWall)
            if (IsInLava(hero))
                Sidle(hero, hero.position.Z < 0f ? Apart / -2f : Apart / 2f, Leap * step);
        if (Boss is { } boss)
            Bathe(boss, step);
        // A boss would hide the toad above him when it is time to shoot it.
        var wanted = Boss != null ? Wanted : null;
        foreach (var spout in spouts)
            Lift(spout.Toad!, spout == wanted);
        Advise(Aim, "Land_Here");
    }

    void Run(Spout spout, float way)
    {
        spout.Head = MathF.Min(spout.Head + way, Shore);
        if (spout.Open.Ends())
        {
            spout.Toad!.modelPoints?.DressUp("fire_toad_asleep");
            spout.Breath.Set(Sec(Breath));
        }
        else if (!spout.Open.IsRunning)
            spout.Tail += way;
        if (spout.Tail < spout.Head)
        {
            spout.Lava!.Move(spout.Area);
            return;
        }
        spout.Lava!.Delete();
        spout.Lava = null;
    }

    bool IsInLava(BattleUnit unit) => Array.Exists(spouts, spout => spout.Covers(unit));

    /// <summary>Leads an enemy past the toads into a bed, and out of a bed with lava.</summary>
    void Lead(BattleUnit enemy, float step, bool burns)
    {
        if (IsInLava(enemy))
        {
            Sidle(enemy, enemy.position.Z + (enemy.position.Z < spouts[BedAt(enemy.position.Z)].Middle ? -Apart : Apart), Flight * step);
            if (burns)
            {
                Show("Lava_Fire", enemy);
                Wound(enemy, Pct(OfLife) * Pulse);
            }
        }
        else if (enemy.position.X < Spring)
        {
            var aside = (MathF.Abs(enemy.position.Z) > Apart ? 1.5f : 0.5f) * Apart;
            Sidle(enemy, enemy.position.Z < 0f ? -aside : aside, 2f * Stroll * step);
        }
        else if (enemy.currentState == UnitState.Move)
            Sidle(enemy, spouts[BedAt(enemy.position.Z)].Middle, Stroll * step);
    }

    static void Sidle(BattleUnit unit, float z, float most) =>
        unit.transform.position.Z += Math.Clamp(z - unit.position.Z, -most, most);

    /// <summary>Returns the toad above the most enemies that can spit now; null if none has at least two below it.</summary>
    Spout? Fullest() => spouts.Where(spout => spout.IsReady && Guests(spout) > 1).MaxBy(Guests);

    int Guests(Spout spout)
    {
        var count = 0;
        foreach (var enemy in Enemies)
            count += enemy.position.X > Spring && MathF.Abs(enemy.position.Z - spout.Middle) < HalfWidth ? 1 : 0;
        return count;
    }

    void Bathe(BattleUnit boss, float step)
    {
        if (bare.Ends())
            bath = (bath + 1) % spouts.Length;
        if (!bare.IsRunning)
        {
            Sidle(boss, spouts[bath].Middle, Wade * step);
            boss.transform.position.X += Math.Clamp(Bath - boss.position.X, 0f, Wade * step);
            if (armour.Strikes())
                Force(boss, Buff(Int(Crust)));
            heat += step / Boiling;
            if (heat > Warm && IsInLava(boss))
                Crack(boss);
            else if (heat >= 1f)
                BoilOver(boss);
        }
        // A hot boss glows, a cracked one is grey.
        Glow(boss, heat, bare.IsRunning ? ash : null);
    }

    void BoilOver(BattleUnit boss)
    {
        (heat, bath) = (0f, (bath + 1) % spouts.Length);
        Show("Lava_Boil", boss);
        Breach(Pct(OfWall));
    }

    /// <summary>Hurts the boss, the more the hotter he is, and removes his protection.</summary>
    void Crack(BattleUnit boss)
    {
        Show("Lava_Crack", boss);
        WoundInFull(boss, Pct(OfBoss) * heat);
        Unbuff(boss, Int(Crust));
        bare.Set(Sec(Bare));
        heat = 0f;
    }
}
