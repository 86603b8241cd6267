namespace Quillmark;

/// <summary>
/// On a dark field enemies walk in their sleep: they suffer little, and go to the wall without fighting. The player's taps light flares,
/// and his cards light up their ground; enemies in the light wake up and suffer as usual. A boss blows the flares out. Now and then there
/// is a sheep: shooting it puts the enemies around it to sleep.
/// </summary>
public sealed class UnitSkill4012 : LandThing
{
    /// <summary>The largest number of flares that burn at once.</summary>
    const int Most = 4;

    /// <summary>Lamps along the wall, which burn until a boss comes.</summary>
    static readonly Vector3[] lamps = [new(18f, 0f, -9f), new(17.5f, 0f, 0f), new(18f, 0f, 9f)];
    const float LampReach = 6.5f;

    readonly List<Flare> flares = [];
    readonly List<Sleeper> sleepers = [];
    Interval breath;
    Darkness darkness = null!;

    sealed class Flare(Particle look)
    {
        public readonly Particle Look = look;
        public Vector3 Place;
        public float Age, Rest;
    }

    sealed record Sleeper(BattleUnit Unit)
    {
        public bool IsAwake;
    }

    public override bool IsRipe => Thing != null && IsLit(Thing) && Near(Thing.position) > 0;

    /// <summary>The sheep if enough enemies are near it, else the place where another flare is worth most.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (IsRipe && Near(Thing!.position) > 2)
                return Thing.position;
            var (best, most) = (default(Vector3?), 0f);
            foreach (var enemy in Enemies)
                for (var side = 0; side < 5; side++)
                {
                    // At the enemy's place, and at four places around it.
                    var (sin, cos) = MathF.SinCos(side * MathF.PI / 2f);
                    var place = enemy.position + (side == 0 ? Vector3.Zero : new Vector3(cos, 0f, sin) * (Sec(2) * 0.6f));
                    if (Use(place) is var use && use > most)
                        (best, most) = (place, use);
                }
            return best;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        darkness = Battle.SceneObject.GetOrAdd<Darkness>();
        darkness.Enabled = true;
        AtEnd(() => darkness.Enabled = false);
        breath = new Interval(Sec(6));
        WhenAimed(place =>
        {
            const float near = 1.5f;
            Light(place with { Y = 0f });
            if (Thing != null && BattleCore.GetDistanceContainsRadius(Thing, place) < near)
                BeBroken();
        });
        ForEveryEnemy(PutToSleep);
        On(Battle.events, Ev.UseMagic, card =>
        {
            if (card is { magic: not null, markerType: not MarkerType.None })
                Light(card.thePos);
        });
        On(Ev.TimeUpdate, Pass);
    }

    protected override void Suffer(MagicEffect card) => BeBroken();

    /// <summary>Stuns the enemies near the sheep.</summary>
    protected override void Break()
    {
        Show("Land_Sheep", Place);
        foreach (var enemy in Enemies.InCircle(Place, Sec(4)))
            Give(enemy, Stun(Sec(5)));
    }

    /// <summary>Returns how much a flare at this place would be worth.</summary>
    float Use(Vector3 place)
    {
        const float Soon = 1.5f;
        if (FlareNear(place) is { Rest: > Soon })
            return 0f;
        var use = 0f;
        foreach (var enemy in Enemies.InCircle(place, Sec(2)))
            use += (enemy.isBoss ? 5f : 1f) / (1 + 2 * Lights(enemy, Soon));
        return use;
    }

    /// <summary>Returns how many flares light the unit, and will for more than the given seconds.</summary>
    int Lights(BattleUnit unit, float rest = 0f)
    {
        var count = 0;
        foreach (var flare in flares)
            if (flare.Rest > rest && BattleCore.GetDistance(flare.Place, unit.position) < Sec(2))
                count++;
        return count;
    }

    Flare? FlareNear(Vector3 place) => flares.Find(flare => Space.Length(flare.Place - place) < Sec(2) * 0.5f);

    int Near(Vector3 place) => Enemies.InCircle(place, Sec(4)).Count();

    void PutToSleep(BattleUnit unit)
    {
        var sleeper = new Sleeper(unit);
        sleepers.Add(sleeper);
        Force(unit, Buff(id));
        On(unit.events, Ev.Assault, _ => !sleeper.IsAwake && !unit.isBoss);
    }

    void Pass()
    {
        for (var i = flares.Count - 1; i >= 0; i--)
        {
            var flare = flares[i];
            (flare.Age, flare.Rest) = (flare.Age + BattleConst.deltaTime2, flare.Rest - BattleConst.deltaTime2);
            if (flare.Rest <= 0f)
                PutOut(i);
        }
        if (Battle.boss is { IsDead: false } boss && flares.Count > 0 && breath.Strikes())
            BlowOut(boss);
        Shine();
        // While no flare burns, over the enemy nearest to the wall.
        Hint(flares.Count == 0 ? Enemies.Nearest(master)?.position : null);
        for (var i = sleepers.Count - 1; i >= 0; i--)
        {
            var sleeper = sleepers[i];
            if (sleeper.Unit.IsDead)
                sleepers.RemoveAt(i);
            else if (IsLit(sleeper.Unit) != sleeper.IsAwake)
                Turn(sleeper);
        }
    }

    /// <summary>Wakes a sleeper, who is stunned for a moment, or puts an enemy back to sleep, who then forgets his target.</summary>
    void Turn(Sleeper sleeper)
    {
        var unit = sleeper.Unit;
        sleeper.IsAwake = !sleeper.IsAwake;
        if (!sleeper.IsAwake)
        {
            (unit.targetUnit, unit.actionNum) = (null, 0);
            Force(unit, Buff(id));
            return;
        }
        Unbuff(unit, id);
        Show("Land_Wake", unit);
        Give(unit, Stun(0.7f));
    }

    bool IsLit(BattleUnit unit) => darkness.LightAt(unit.position) > 0f;

    /// <summary>Lights a flare, or renews one that is near. If there are too many, the oldest goes out.</summary>
    void Light(Vector3 place)
    {
        var flare = FlareNear(place);
        if (flare == null)
        {
            if (flares.Count == Most)
                PutOut(0);
            flares.Add(flare = new Flare(Show("Land_Flare", place, seconds: Endless)));
        }
        (flare.Place, flare.Rest) = (place, Sec(3));
        flare.Look.gameObject.Transform.Position = place;
    }

    void BlowOut(BattleUnit boss)
    {
        Show("Land_Breath", boss).Over(Area.Circle(boss.position with { Y = 0f }, 14f), 0.6f);
        for (var i = flares.Count - 1; i >= 0; i--)
            PutOut(i);
    }

    void PutOut(int index)
    {
        flares[index].Look.Delete();
        flares.RemoveAt(index);
    }

    /// <summary>Updates the lights: a flare grows quickly, and shrinks before it goes out.</summary>
    void Shine()
    {
        darkness.Lights.Clear();
        if (Battle.boss == null)
            foreach (var lamp in lamps)
                darkness.Lights.Add((lamp, LampReach));
        foreach (var flare in flares)
            darkness.Lights.Add((flare.Place, Sec(2) * MathF.Min(1f, MathF.Min(flare.Age * 6f, flare.Rest))));
    }
}
