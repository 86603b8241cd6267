namespace Quillmark;

/// <summary>
/// The enemies come along a narrow ridge. Each of the player's shots is a gust, which blows all around it the way that the weathercock
/// points, heavy units less far. Those who are blown off the ridge fall. So they keep to the safe side, until a shot at the weathercock
/// turns the wind. A boss who breathes in can be blown away like a balloon; if he breathes out, it costs the wall life.
/// </summary>
public sealed class UnitSkill4017 : LandThing
{
    /// <summary>
    /// Indexes of the row's numbers: a gust's radius and its force; the damage to a boss who falls, and of his breath to the wall, in
    /// percent of life.
    /// </summary>
    const int Reaches = 2, Blows = 3, OfBoss = 4, OfWall = 5;

    /// <summary>Where the ridge ends, how near to that units still stand, and how far from the middle enemies keep.</summary>
    const float Edge = 5.7f, Foothold = 0.3f, Shelter = 3.6f;

    /// <summary>Speeds to the safe side, and out of the gate onto the ridge; the share that a gust loses in a second.</summary>
    const float Stroll = 1.3f, Gather = 7f, Calms = 5f;

    /// <summary>The factors by which a boss who is full of breath is blown farther, and gets larger.</summary>
    const float Balloon = 3f, Swollen = 1.6f;

    /// <summary>
    /// Seconds for which a unit stands in the air before it falls, and until it is gone; the factor of that for a boss, and seconds for
    /// which he breathes in.
    /// </summary>
    const float Looks = 0.45f, Falls = 1.5f, Weighs = 1.7f, Inhales = 3.5f;

    /// <summary>The weathercock's rock beside the ridge, where no unit hides it and no shot at an enemy hits it.</summary>
    static readonly Vector3 rock = new(-13f, 0f, 9.5f);

    /// <summary>Where the enemies come onto the ridge.</summary>
    const float Top = -17f;

    const float Depth = -60f;

    readonly List<Rider> riders = [];
    Interval breath = new(6f);
    Countdown full, turned;
    Particle? arrows;
    float wind;

    /// <summary>An enemy on the ridge, or one who falls off it.</summary>
    sealed class Rider(BattleUnit unit)
    {
        public readonly BattleUnit Unit = unit;
        public float Slide, Fallen;

        public bool IsFalling => Fallen > 0f;
    }

    protected override float Start => 0.1f;
    protected override string Mark => "Land_Here";

    /// <summary>Whether most enemies are safe from this wind.</summary>
    public override bool IsRipe => !turned.IsRunning
        && riders.Sum(one => one.IsFalling || one.Unit.prepareing ? 0 : one.Unit.position.Z * wind > 0f ? 1 : -1) < 0;

    /// <summary>The weathercock if most enemies are safe; else the enemy around whom a gust would do most.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (IsRipe && Thing != null)
                return Place;
            var (best, most) = (default(Vector3?), 0f);
            foreach (var one in riders)
            {
                if (one.IsFalling || one.Unit.prepareing)
                    continue;
                var worth = one.Unit.position.X * 0.02f;
                foreach (var other in riders)
                    if (!other.IsFalling && IsReached(other.Unit, one.Unit.position))
                        worth += other.Unit.isBoss ? full.IsRunning ? 6f : 2f
                            : other.Unit.position.Z * wind + ForceOn(other.Unit) > Edge ? 2f : 0.3f;
                if (best == null || worth > most)
                    (best, most) = (one.Unit.position, worth);
            }
            return best;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        wind = Battle.RandomRange(-1f, 1f) < 0f ? -1f : 1f;
        ForEveryEnemy(unit => riders.Add(new Rider(unit)));
        WhenTapped(TakeShot);
    }

    public override LandLook LookOf(BattleUnit unit)
    {
        var fall = FallOf(unit);
        return new()
        {
            Size = fall > 0f ? 1f - 0.7f * fall : 1f + (Swollen - 1f) * BreathOf(unit),
            Spin = 540f * fall * MathF.Sign(unit.position.Z),
            Margin = MathF.Max(Foothold, Edge - MathF.Abs(unit.position.Z)),
        };
    }

    public override Brink BrinkOf(BattleUnit unit) => new(BreathOf(unit), "icon:tornado/teal/plain", IsThreat: true);

    /// <summary>Returns how far a boss has breathed in, from 0 to 1.</summary>
    float BreathOf(BattleUnit unit) => unit.isBoss && full.IsRunning && FallOf(unit) == 0f ? 1f - full.Left / Inhales : 0f;

    /// <summary>Returns how far a unit has fallen, from 0 to 1.</summary>
    float FallOf(BattleUnit unit) =>
        riders.Find(one => one.Unit == unit) is { } rider ? Math.Clamp((rider.Fallen - Looks) / (Falls - Looks), 0f, 1f) : 0f;

    protected override Vector3? Choose() => rock;

    protected override void Stand()
    {
        turned.Ends();
        Thing!.transform.rotation = Space.LookRotation(Vector3.UnitZ * wind);
        arrows ??= ShowWind();
        riders.RemoveAll(static one => one.Unit.IsDead);
        foreach (var one in riders.ToArray())
            if (one.IsFalling)
                Fall(one);
            else if (!one.Unit.onWall)
                Ride(one);
        Restrain(static place => place with { Z = Math.Clamp(place.Z, Foothold - Edge, Edge - Foothold) });
        if (Boss is { } boss)
            Breathe(boss);
    }

    /// <summary>Shows the wind on the side where it blows units down.</summary>
    Particle ShowWind() => Show("Ridge_Wind", new Vector3(-3f, 0f, wind * 2.5f), Space.LookRotation(Vector3.UnitZ * wind), Endless);

    void TakeShot(Vector3 point)
    {
        const float above = 9f, below = 1.5f, beside = 2.2f;
        if (Thing == null)
            return;
        if (point.X - Place.X is > -above and < below && MathF.Abs(point.Z - Place.Z) < beside)
            Turn();
        else
            Blow(point);
    }

    void Turn()
    {
        wind = -wind;
        turned.Set(3f);
        Show("Ridge_Turn", Thing!.position, Space.LookRotation(Vector3.UnitZ * wind));
        arrows?.Delete();
        arrows = null;
    }

    void Blow(Vector3 point)
    {
        Show("Ridge_Gust", point, Space.LookRotation(Vector3.UnitZ * wind));
        foreach (var one in riders)
            if (!one.IsFalling && !one.Unit.prepareing && IsReached(one.Unit, point))
            {
                one.Slide = wind * ForceOn(one.Unit) * Calms;
                if (!one.Unit.isBoss)
                    Give(one.Unit, Stun(0.4f));
            }
    }

    bool IsReached(BattleUnit unit, Vector3 point) => BattleCore.GetDistance(unit.position, point) < Sec(Reaches) + unit.bodyRadius;

    /// <summary>Returns how far a gust blows the unit.</summary>
    float ForceOn(BattleUnit unit) => Sec(Blows) / (0.7f + unit.bodyRadius) * (unit.isBoss && full.IsRunning ? Balloon : 1f);

    void Ride(Rider one)
    {
        const float calm = 1f;
        var step = BattleConst.deltaTime2;
        ref var place = ref one.Unit.transform.position;
        place.Z += one.Slide * step;
        one.Slide *= 1f - Calms * step;
        var stroll = (one.Unit.prepareing || place.X < Top ? Gather : Stroll) * step;
        if (MathF.Abs(one.Slide) < calm)
            place.Z += Math.Clamp(-wind * Shelter - place.Z, -stroll, stroll);
        if (place.X < Top)
            return;
        if (MathF.Abs(place.Z) < Edge - Foothold)
            return;
        // A boss can't be blown off the ridge unless he is full of breath.
        if (one.Slide * place.Z > calm && (!one.Unit.isBoss || full.IsRunning))
            Tumble(one);
        else
            place.Z = MathF.Sign(place.Z) * (Edge - Foothold);
    }

    /// <summary>Lets a unit stand in the air for a moment before it falls.</summary>
    void Tumble(Rider one)
    {
        one.Fallen = BattleConst.deltaTime2;
        Show("Ridge_Cry", one.Unit);
        if (!one.Unit.isBoss)
            Give(one.Unit, Stun(Falls * 2f));
    }

    void Fall(Rider one)
    {
        const float pull = 32f;
        var (unit, step, beyond) = (one.Unit, BattleConst.deltaTime2, one.Unit.isBoss ? 2f : 3f);
        ref var place = ref unit.transform.position;
        var isNew = one.Fallen <= Looks;
        one.Fallen += unit.isBoss ? step / Weighs : step;
        unit.groundY = Depth;
        place.Z = MathF.Sign(place.Z) * MathF.Min(Edge + beyond, MathF.Abs(place.Z) + beyond / Looks * step);
        place.Y = one.Fallen <= Looks ? 0f : -pull / 2f * (one.Fallen - Looks) * (one.Fallen - Looks);
        if (isNew && one.Fallen > Looks)
        {
            Show("Ridge_Fall", unit);
            if (unit.isBoss)
                WoundInFull(unit, Pct(OfBoss));
        }
        if (one.Fallen < Falls)
            return;
        if (unit.isBoss)
            Return(one);
        else
        {
            DoubleProgress(unit);
            Kill(unit, evenSteady: true);
        }
    }

    /// <summary>Puts a boss back on the ridge after his fall.</summary>
    void Return(Rider one)
    {
        (one.Fallen, one.Slide, one.Unit.groundY) = (0f, 0f, 0f);
        one.Unit.transform.position = new Vector3(-8f, 0f, 0f);
        full.Set(0f);
        Show("Ridge_Return", one.Unit.position);
    }

    void Breathe(BattleUnit boss)
    {
        if (riders.Exists(one => one.Unit == boss && one.IsFalling))
            return;
        if (breath.Strikes())
        {
            full.Set(Inhales);
            Lift(Show("Ridge_Breath", boss, seconds: Inhales));
        }
        if (!full.Ends())
            return;
        Show("Land_Gust", boss.position, Space.LookRotation(-Onward));
        foreach (var hero in Allies.OffWall)
            Push(hero, -Onward, 7f, 0.6f);
        Breach(Pct(OfWall));
    }
}
