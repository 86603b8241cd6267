namespace Quillmark;

// Whoever comes out of the gate has to do with the ram.
public sealed partial class UnitSkill4020
{
    const int FrostMaw = 3005, ImpDuke = 3013, CinderTwin = 3019, LastSiege = 3020, MoonSwallower = 3120;

    /// <summary>A slower blow isn't felt behind the gate's wing; a slower ram is leapt over.</summary>
    const float Felt = 3.4f;

    /// <summary>Who leans against the ram pushes it home so fast; each unit that he is pushed himself takes this share of a full blow.</summary>
    const float Lean = -2.5f;
    const double OfUnit = 0.3;

    /// <summary>Units a second at which he flies back when he has lost his hold.</summary>
    const float Flight = 16f;

    BattleUnit? met;
    Countdown flight;
    bool isLeaning;

    enum Way { HoldsGate, Leans, Leaps }

    static Way WayOf(BattleUnit boss) => boss.armyID switch
    {
        FrostMaw or LastSiege or MoonSwallower => Way.Leans,
        ImpDuke or CinderTwin => Way.Leaps,
        _ => Way.HoldsGate,
    };

    /// <summary>It finds the boss wherever he is. Once he is past it, he kicks it home before him.</summary>
    void Charge(BattleUnit boss)
    {
        if (met != boss)
        {
            met = boss;
            Shield(boss, Pct(OfBossBlows));
        }
        if (flight.IsRunning)
            boss.MoveDirectly(Onward * (Flight * BattleConst.deltaTime2));
        flight.Ends();
        var way = boss.position - ram!.position;
        ram.transform.position.Z += Math.Clamp(way.Z, -Turning, Turning) * BattleConst.deltaTime2;
        if (isLeaning)
            Wrestle(boss);
        else if (way.X > 0f)
            speed = 2f * Rebound;
        else if (speed > 0f && -way.X < Length + boss.bodyRadius)
            Meet(boss);
    }

    void Meet(BattleUnit boss)
    {
        var his = WayOf(boss);
        if (his == Way.Leans)
        {
            isLeaning = true;
            return;
        }
        if (speed >= Felt)
        {
            Hit(boss);
            return;
        }
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        Show(his == Way.Leaps ? "Land_Leap" : "Land_Brace", boss.position);
        speed = 2f * Rebound;
    }

    void Hit(BattleUnit boss)
    {
        isLeaning = false;
        flight.Set(0.3f);
        Strike(boss, 0, boss.MaxHP * Pct(OfBoss) * Knock(boss.position), DamageType.Real);
    }

    /// <summary>Body to body: shots push him up the road, to the gate's ruins; he pushes the ram home, against the wall.</summary>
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
            isLeaning = false;
            flight.Set(0.8f);
            Show("Land_Knock", ram.position);
            Strike(master, 0, master.MaxHP * Pct(OfWall), DamageType.Real);
        }
    }
}
