namespace Quillmark;

/// <summary>
/// A lens over a dark field. Its spot of sunlight drifts to where the player taps; the longer it rests, the smaller and hotter it grows, and fire
/// leaps from who falls to his neighbours. A parasol shades all around who carries it, and they recover there, until it burns and comes down on
/// them. A boss eats the light when it lies on him as he bites; else he burns his tongue.
/// </summary>
public sealed class UnitSkill4003 : LandThing
{
    /// <summary>Units a second.</summary>
    const float Drift = 8f;

    /// <summary>Half the spot's width while it moves and when it is sharp, seconds until then, and so many times as hot it is then.</summary>
    const float Wide = 4.4f, Sharp = 2.4f, Focusing = 1.6f, Heat = 12f;

    /// <summary>From here on its victims are in flames.</summary>
    const float Flames = 0.5f;

    /// <summary>How far a parasol's shade reaches, and a fire.</summary>
    const float Shade = 6f, Leap = 3f;

    /// <summary>So many times as fast paper burns, and a boss with a sore tongue.</summary>
    const float Paper = 4f, Tongue = 6f;

    /// <summary>Seconds that a boss has his mouth open, and suffers if there was nothing in it.</summary>
    const float Bite = 2f, Sore = 7f;

    const float Pulse = 0.25f;

    Interval pulse = new(Pulse), hunger = new(9f);
    Countdown bite, sore;
    Vector3 goal;
    float focus;

    public override bool IsRipe => true;
    protected override string Mark => "Lens_Spot";
    protected override float Start => 0.1f;

    float Radius => Wide + (Sharp - Wide) * focus;

    Targets Lit => Enemies.InCircle(Place, Radius);

    /// <summary>On whoever shades the nearest enemy, and away from a boss who opens his mouth.</summary>
    public override Vector3? Aim
    {
        get
        {
            if (Thing == null)
                return null;
            if (bite.IsRunning && Battle.boss is { } boss)
                return boss.position + Vector3.UnitZ * (Place.Z > boss.position.Z ? 9f : -9f);
            return Enemies.Nearest(Commander?.theUnit ?? master) is { } nearest ? ShadeOf(nearest)?.position : null;
        }
    }

    protected override void Begin()
    {
        base.Begin();
        WhenAimed(point => goal = point with { Y = 0f });
        if (Commander is { } commander)
            On(commander.theUnit.events, Ev.CauseDamagePct, (_, _) => -Pct(2));
    }

    protected override Vector3? Choose()
    {
        focus = 0f;
        return goal = new Vector3(-5f, 0f, 0f);
    }

    protected override void Stand()
    {
        Move();
        if (pulse.Strikes())
            foreach (var enemy in Enemies)
                if (ShadeOf(enemy) != null)
                    Rest(enemy);
                else if (Lit.Contains(enemy))
                    Scorch(enemy);
        if (Boss is { } boss)
            Feed(boss);
    }

    void Move()
    {
        var (way, step) = (goal - Place, Drift * BattleConst.deltaTime2);
        var rests = Space.Length(way) <= 1f;
        focus = Math.Clamp(focus + (rests ? 1f : -1f) * BattleConst.deltaTime2 / Focusing, 0f, 1f);
        Thing!.transform.position += Space.Length(way) > step ? Space.Normalize(way) * step : way;
        Resize(Radius / Wide);
    }

    void Scorch(BattleUnit enemy)
    {
        Show(focus > Flames ? "Lens_Fire" : "Lens_Smoke", enemy);
        var burns = HasParasol(enemy) ? Paper : enemy.isBoss && sore.IsRunning ? Tongue : 1f;
        Wound(enemy, Pct(3) * Pulse * (1f + (Heat - 1f) * focus) * burns);
        if (!enemy.deathTrigger)
            return;
        // A burning parasol comes down on all who trusted in it.
        var isParasol = HasParasol(enemy);
        Show(isParasol ? "Lens_Fall" : "Lens_Leap", enemy.position);
        foreach (var neighbour in Enemies.Except(enemy).InCircle(enemy.position, isParasol ? Shade : Leap))
        {
            Show("Lens_Fire", neighbour);
            Wound(neighbour, Pct(isParasol ? 8 : 5));
        }
    }

    /// <summary>It is pleasant in the shade.</summary>
    void Rest(BattleUnit enemy)
    {
        if (enemy.HPPct < 1 && !enemy.isBoss)
            Heal(enemy, enemy.MaxHP * Pct(7) * Pulse);
    }

    bool HasParasol(BattleUnit unit) => unit.armyID == Int(4);

    /// <summary>Who keeps the light off somebody.</summary>
    BattleUnit? ShadeOf(BattleUnit unit)
    {
        if (!HasParasol(unit))
            foreach (var other in Enemies.InCircle(unit.position, Shade))
                if (HasParasol(other))
                    return other;
        return null;
    }

    void Feed(BattleUnit boss)
    {
        sore.Ends();
        if (!bite.IsRunning)
        {
            if (hunger.Strikes())
            {
                bite.Set(Bite);
                // Before him: one has to see it.
                Show("Lens_Hunger", boss.position + Vector3.UnitX, seconds: Bite);
            }
            return;
        }
        if (!bite.Ends())
            return;
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        if (!Lit.Contains(boss))
        {
            Show("Lens_Tongue", boss);
            sore.Set(Sore);
            return;
        }
        Show("Lens_Eaten", boss);
        Heal(boss, boss.MaxHP * Pct(6));
        Clear();
    }
}
