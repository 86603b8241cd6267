namespace Quillmark;

// A boss brings the ball along and serves. Whoever returns it often enough hits him; every one does something else with
// it, too. Nothing else hurts him much.
public sealed partial class UnitSkill4005
{
    const int FrostGiant = 3105, SnowQueen = 3205;

    /// <summary>He stays up there.</summary>
    const float Perch = -11f;

    /// <summary>Units a second, each time faster.</summary>
    const float Thrown = 10f, Faster = 3f;

    Interval freeze = new(1f);
    Volley volley;

    /// <summary>How often he has sent it back, and the shots that it still takes to get it out of his hands, or out of his ice.</summary>
    int returned, holds;

    /// <summary>He holds it; he flies back; he has no ice on him.</summary>
    Countdown hold, flight, thaw;

    /// <summary>Who has sent it on its way.</summary>
    enum Volley { None, Boss, Player }

    bool IsHeld => holds > 0;

    /// <summary>The giant lifts it above his head, the queen freezes it before her.</summary>
    (int Shots, float Seconds, Vector3 Place) HoldOf(BattleUnit boss) => boss.armyID switch
    {
        FrostGiant => (2, 2.2f, new Vector3(0.5f, 8f, 0f)),
        SnowQueen => (3, 4f, -Up * 7f),
        _ => default,
    };

    /// <summary>He wears ice, which only the ball breaks.</summary>
    void Harden()
    {
        if (Battle.boss is not { IsDead: false } boss)
        {
            holds = 0;
            return;
        }
        if (flight.IsRunning)
            boss.MoveDirectly(Up * (9f * BattleConst.deltaTime2));
        flight.Ends();
        thaw.Ends();
        if (!freeze.Strikes())
            return;
        if (!thaw.IsRunning)
            Force(boss, Buff(Int(Ice)));
        if (boss.position.X > Perch)
            Force(boss, Root(1.1f));
    }

    const int LongestRally = 3;

    /// <summary>The less he has left, the longer he keeps it in play.</summary>
    static int StrokesOf(BattleUnit boss) => boss.HPPct > 0.66 ? 1 : boss.HPPct > 0.33 ? 2 : LongestRally;

    void MeetBoss(BattleUnit boss)
    {
        if (volley == Volley.Player && returned >= StrokesOf(boss))
        {
            Crush(boss);
            return;
        }
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        (holds, var seconds, _) = HoldOf(boss);
        if (IsHeld)
        {
            hold.Set(seconds);
            pace = Vector3.Zero;
            Show("Ball_Hold", Place);
        }
        else
            ThrowBack(boss);
    }

    void ThrowBack(BattleUnit boss)
    {
        Show("Ball_Blow", boss.position, Space.LookRotation(-Up));
        (holds, volley, Thing!.transform.position.Y) = (0, Volley.Boss, 0f);
        Turn(Space.Normalize(master.position with { Z = Battle.RandomRange(-8f, 8f) } - Place) * (Thrown + Faster * returned++));
    }

    void Hold()
    {
        var boss = Battle.boss!;
        Thing!.transform.position = boss.position with { Y = 0f } + HoldOf(boss).Place;
        if (hold.Ends())
            ThrowBack(boss);
    }

    void Loosen()
    {
        Show("Ball_Push", Place);
        if (--holds > 0)
            return;
        // Out of his hands he can't strike it again.
        returned = LongestRally;
        Return();
    }

    /// <summary>Whoever answers in time doesn't miss by a hand's breadth.</summary>
    void Return()
    {
        var boss = Battle.boss!;
        (holds, volley, Thing!.transform.position.Y, returned) = (0, Volley.Player, 0f, Math.Max(returned, 1));
        if (Distance(boss) < radius + boss.bodyRadius)
            Crush(boss);
        else
            Turn(Space.Normalize((boss.position - Place) with { Y = 0f }) * Fastest);
    }

    float Distance(BattleUnit boss) => Space.Length((boss.position - Place) with { Y = 0f });

    void Crush(BattleUnit boss)
    {
        Strike(boss, 0, boss.MaxHP * Pct(OfBoss) * (0.7 + Weight), DamageType.Real);
        returned = 0;
        flight.Set(0.7f);
        thaw.Set(Sec(Thaw));
        Show("Ball_Burst", Place);
        BeBroken();
    }
}
