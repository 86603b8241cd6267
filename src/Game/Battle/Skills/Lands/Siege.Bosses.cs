namespace Quillmark;

// The boss who comes out of the gate fights the ram in three acts.
public sealed partial class UnitSkill4020
{
    /// <summary>The number of taps that lower the boss's guard, and seconds until it is up again.</summary>
    const int Guards = 2;
    const float Lowered = 4f;

    /// <summary>
    /// The speed at which a wrestling boss pushes the ram home, what a shot adds against him, and the highest speed; the share of a blow's
    /// damage that he takes for each unit that he is pushed.
    /// </summary>
    const float Lean = -2.5f, Shove = 2.2f, Fastest = 7f;
    const double OfUnit = 0.3;

    /// <summary>The boss's speeds when a hit throws him back, and when he returns to his walls.</summary>
    const float Flight = 16f, Retreat = 9f;

    BattleUnit? met;
    Particle? guard;
    Countdown flight, lowered;
    int guards;
    bool isWrestling;

    /// <summary>The boss parries the ram; he stands below his walls, from which the imps throw; he wrestles with the ram.</summary>
    enum Act { Parries, Commands, Wrestles }

    static Act ActOf(BattleUnit boss) => boss.HPPct > 0.68 ? Act.Parries : boss.HPPct > 0.36 ? Act.Commands : Act.Wrestles;

    bool IsManned => Boss is { } boss && ActOf(boss) == Act.Commands;

    string? NewsOfBoss => Boss is not { } boss ? null : ActOf(boss) switch
    {
        // How to lower his guard is told of each boss of this land as he appears.
        Act.Parries => null,
        Act.Commands => "ramThrowers",
        _ => isWrestling ? "ramWrestled" : null,
    };

    Vector3? AimAtBoss => Boss is not { } boss ? null : isWrestling ? ram!.position : boss.position;

    /// <summary>Steers the ram at the boss and lets him react. If he gets behind the ram, he kicks it home.</summary>
    void Charge(BattleUnit boss)
    {
        if (met != boss)
        {
            met = boss;
            Raise(boss);
        }
        if (lowered.Ends() && ActOf(boss) == Act.Parries)
            Raise(boss);
        if (ActOf(boss) != Act.Parries)
            Lower();
        if (flight.IsRunning)
            boss.MoveDirectly(Onward * (Flight * BattleConst.deltaTime2));
        else if (IsManned && boss.position.X > Front + 5f)
            boss.MoveDirectly(Onward * (Retreat * BattleConst.deltaTime2));
        // Between the two imps, so that he hides neither.
        if (IsManned)
            boss.transform.position.Z *= 0.95f;
        flight.Ends();
        var way = boss.position - ram!.position;
        ram.transform.position.Z += Math.Clamp(way.Z, -Turning, Turning) * BattleConst.deltaTime2;
        if (isWrestling)
            Wrestle(boss);
        else if (way.X > 0f)
            speed = 2f * Rebound;
        else if (speed > 0f && -way.X < Length + boss.bodyRadius)
            Meet(boss);
    }

    void Raise(BattleUnit boss)
    {
        guards = Guards;
        guard ??= Signal("Siege_Guard", boss.position);
        Lift(guard);
    }

    void Lower()
    {
        guard?.Delete();
        (guard, guards) = (null, 0);
    }

    void TakeShotAtBoss(Vector3 point)
    {
        const float near = 3.5f;
        if (ram == null || Boss is not { } boss)
            return;
        if (isWrestling)
        {
            speed = Math.Min(speed + Shove, Fastest);
            Show("Land_Shove", ram.position - Onward * Length);
        }
        else if (guards > 0 && BattleCore.GetDistance(boss.position - Vector3.UnitX * 1.5f, point) < boss.bodyRadius + near)
        {
            Show("Siege_Clang", boss);
            if (--guards > 0)
                return;
            Lower();
            lowered.Set(Lowered);
        }
    }

    void Meet(BattleUnit boss)
    {
        if (ActOf(boss) == Act.Wrestles)
            isWrestling = true;
        else if (guards == 0)
            Hit(boss);
        else
        {
            boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
            Show("Land_Brace", boss.position);
            speed = 2f * Rebound;
        }
    }

    void Hit(BattleUnit boss)
    {
        isWrestling = false;
        flight.Set(0.3f);
        WoundInFull(boss, Pct(OfBoss));
        Knock(boss.position);
    }

    /// <summary>Hurts the boss by a pot that has burst above him.</summary>
    void Scorch(BattleUnit boss)
    {
        Show("Siege_Rain", boss.position);
        WoundInFull(boss, Pct(PotOfBoss));
    }

    /// <summary>
    /// Moves the boss and the ram while they wrestle. Shots push him up the road to the ruins; he pushes the ram home, against the wall.
    /// </summary>
    void Wrestle(BattleUnit boss)
    {
        var step = BattleConst.deltaTime2;
        speed += (Lean - speed) * step;
        boss.transform.position.X = ram!.position.X - Length - boss.bodyRadius;
        if (speed > 0f)
            Strike(boss, 0, boss.MaxHP * Pct(OfBoss) * OfUnit * speed * step, DamageType.Real);
        if (boss.position.X < Front + boss.bodyRadius)
            Hit(boss);
        else if (ram.position.X >= Home)
        {
            isWrestling = false;
            flight.Set(0.8f);
            Show("Land_Knock", ram.position);
            Breach(Pct(OfWall));
        }
    }
}
