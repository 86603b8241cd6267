namespace Quillmark;

// Lands that lie under water.

/// <summary>
/// A plughole in the middle of a pool. Each shot into it keeps the water turning a little longer: all enemies are drawn in, and the small ones go
/// down. Who is too large stops it up; then shots make him smaller, or shove him out. Guests come by the dozen, too many for any heroes: they dance
/// around the pool, and then they go for the wall. This file has the water, the others the guests, and what bosses do about it.
/// </summary>
public sealed partial class UnitSkill4010 : LandThing
{
    /// <summary>The row's numbers: seconds that a shot keeps the water turning, percent that a shove takes, the mana for a party that has gone down;
    /// in percent what is left of the progress that others bring, what blows do to dancers and to bosses, what each dancer is worth on the way to
    /// the boss, and what he takes of the wall.</summary>
    const int OfShot = 2, OfShove = 3, OfMana = 4, OfKills = 5, OfBlows = 6, OfBossBlows = 7, OfWay = 8, OfKnock = 9;

    const float PoolRadius = 13f, HoleRadius = 2.6f;

    /// <summary>Toward the hole and around it, in units a second, as soon as the water turns with all its might.</summary>
    const float Inward = 6f, Sideways = 7f;

    /// <summary>Seconds until then, and until it rests again.</summary>
    const float Sluggish = 0.6f;

    /// <summary>Of the usual pace, for who swims.</summary>
    const float Swimming = 0.55f;

    /// <summary>Whoever is broader doesn't fit. A boss does when he has lost nearly all.</summary>
    const float Widest = 0.8f;
    const double BossFits = 0.12;

    /// <summary>Shots that shove somebody out, and seconds until he gets out himself.</summary>
    const int Shoves = 5;
    const float Stuck = 4f;

    /// <summary>So many in the pool are worth a whirl. If as many go down in one, the spring pays for them.</summary>
    const int Party = 5;

    static readonly Vector3 middle = new(-9f, 0f, 0f);

    float turning, power;
    Particle? whirl;
    BattleUnit? stopper;
    Countdown stuck, spout;
    int shoves, gone;

    public override bool IsRipe => stopper != null || Guests(fits: true).Count >= (turning > 0f ? 1 : Party);

    public override Vector3? Aim => Thing == null ? null
        : Battle.boss is { IsDead: false } boss ? AimAt(boss)
        : IsRipe ? middle
        : Guests(fits: false).First?.position;

    protected override float Start => 0.5f;

    /// <summary>A boss is drawn in from the shore, too.</summary>
    Targets Swimmers => Enemies.OffWall.InCircle(middle, Battle.boss == null ? PoolRadius : 2f * PoolRadius);

    public override void InitOK()
    {
        base.InitOK();
        Discount(Pct(OfKills));
        On(Battle.events, Ev.EnterBossBattle, Clear);
        On(Ev.TimeUpdate, Dance);
        On(Ev.TimeUpdate, Resist);
        On(Ev.TimeUpdate, Flow);
        WhenAimed(TakeShot);
    }

    public override void RemoveSelf()
    {
        whirl?.Delete();
        Burst();
        Unplug();
        stopper = null;
        base.RemoveSelf();
    }

    public override (float Depth, float Size) LookOf(BattleUnit unit)
    {
        const float shore = 4f, wading = 0.22f, brink = 4f;
        var away = Distance(unit.position);
        var depth = Math.Clamp((PoolRadius - away) / shore, 0f, 1f) * wading;
        if (unit.isMyCamp)
            return (depth, 1f);
        if (unit.isBoss)
            return (unit == stopper ? 0.4f : depth, 0.6f + 0.4f * (float)unit.HPPct);
        return unit == stopper ? (0.4f, 1f) : power > 0f && away < brink ? (Math.Max(depth, 0.9f - away / brink), 0.4f + 0.6f * away / brink) : (depth, 1f);
    }

    protected override Vector3? Choose() => middle;

    /// <summary>It is worth all shots that the hole can still take.</summary>
    protected override void Suffer(MagicEffect card)
    {
        while (Thing is { HP: > 0 })
            Turn();
    }

    protected override void Stand()
    {
        if (stopper != null)
            Hold(stopper);
        else if (turning > 0f && (turning -= BattleConst.deltaTime2) <= 0f)
            Rest();
    }

    void TakeShot(Vector3 point)
    {
        if (Battle.boss is { IsDead: false } boss && Pops(boss, point) || Distance(point) > HoleRadius)
            return;
        if (lid > 0)
            Lift();
        else if (stopper != null)
            Shove(stopper);
        else if (Thing is { HP: > 0 })
            Turn();
    }

    void Turn()
    {
        Thing!.HP--;
        turning += Sec(OfShot);
        Show("Land_Slosh", middle);
    }

    /// <summary>Everybody swims slowly, and where the water goes he goes, too.</summary>
    void Flow()
    {
        var step = BattleConst.deltaTime2;
        power = Math.Clamp(power + (turning > 0f && stopper == null ? step : -step) / Sluggish, 0f, 1f);
        Thing?.transform.Rotate(Vector3.UnitY, -400f * power * step);
        spout.Ends();
        foreach (var guest in Swimmers)
        {
            var inward = Space.Normalize((middle - guest.position) with { Y = 0f });
            var flow = (inward * Inward + new Vector3(-inward.Z, 0f, inward.X) * Sideways) * power;
            if (guest.isBoss && spout.IsRunning)
                flow = Onward * 12f;
            else if (guest.isBoss && IsFloating)
                continue;
            else if (guest.currentState == UnitState.Move && !party.Contains(guest))
                flow -= guest.transform.forward * guest.MoveSpeed * (1f - Swimming);
            guest.transform.position += flow * step;
            if (turning > 0f && stopper == null && Distance(guest.position) < HoleRadius)
                Arrive(guest);
        }
        ShowWhirl();
    }

    void Arrive(BattleUnit guest)
    {
        if (Fits(guest))
        {
            gone++;
            Show("Land_Gulp", middle);
            Praise(guest);
            Kill(guest, evenSteady: true);
            return;
        }
        (stopper, shoves) = (guest, 0);
        stuck.Set(Stuck);
        Show("Land_Plop", middle);
    }

    void Hold(BattleUnit guest)
    {
        // Before the hole's edge, for the eye.
        guest.transform.position = middle - Onward * 0.2f;
        if (guest.IsDead)
            stopper = null;
        else if (stuck.Ends())
            LetGo();
    }

    void Shove(BattleUnit guest)
    {
        Show("Land_Plop", middle);
        Strike(guest, 0, guest.MaxHP * Pct(OfShove) * (guest.isBoss ? 1 : 4), DamageType.Real);
        if (++shoves == Shoves)
            LetGo();
    }

    /// <summary>He comes out with all the water that has waited below him.</summary>
    void LetGo()
    {
        stopper = null;
        spout.Set(0.5f);
        Show("Land_Geyser", middle).Over(Area.Circle(middle, HoleRadius * 2f), 0.8f);
        Thing!.HP = 0;
        Rest();
        if (Battle.boss is { IsDead: false } boss)
            Prepare(boss);
    }

    /// <summary>The hole stays open for the shots that it can still take.</summary>
    void Rest()
    {
        turning = 0f;
        if (gone >= Party)
        {
            Show("Land_Mana", middle);
            Commander?.RecoverMana(false, Num(OfMana), null);
        }
        gone = 0;
        if (Thing!.HP <= 0)
            Clear();
    }

    void ShowWhirl()
    {
        if (power > 0f)
            (whirl ??= Show("Land_Whirl", middle, seconds: Endless).Over(Area.Circle(middle, HoleRadius), Endless))
                .Move(Area.Circle(middle, HoleRadius + (PoolRadius - HoleRadius) * power));
        else
        {
            whirl?.Delete();
            whirl = null;
        }
    }

    (int Count, BattleUnit? First) Guests(bool fits)
    {
        var (count, first) = (0, default(BattleUnit));
        foreach (var guest in Swimmers)
            if (Fits(guest) == fits)
                (count, first) = (count + 1, first ?? guest);
        return (count, first);
    }

    static bool Fits(BattleUnit guest) => guest.isBoss ? guest.HPPct < BossFits : guest.bodyRadius <= Widest;

    static float Distance(Vector3 place) => Space.Length((place - middle) with { Y = 0f });
}
