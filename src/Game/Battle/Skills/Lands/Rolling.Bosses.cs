namespace Quillmark;

// A boss brings the ball along and throws it. Shot in the strip, it flies back too fast for him and breaks his ice; shot too soon, it is
// caught and thrown harder. Nothing else hurts him much.
public sealed partial class UnitSkill4005
{
    const int FrostGiant = 3105, SnowQueen = 3205;

    /// <summary>How far down the field the boss stands, and how far up a hit throws him, so that he stays in sight.</summary>
    const float Perch = -11f, Edge = -12.5f;

    /// <summary>
    /// How far down he may be when he throws. From farther down, where some casts take him, the ball would be at the wall at once.
    /// </summary>
    const float Lowest = -4f;

    /// <summary>A tap on a ball that is so near to the boss is meant for the boss.</summary>
    const float InHisHands = 8f;

    /// <summary>The speed of a boss's first throw, what each catch adds to it, and the highest speed.</summary>
    const float Thrown = 11f, Faster = 3f, Hardest = 22f;

    Interval freeze = new(1f);
    Volley volley;

    /// <summary>How often the boss has caught the ball.</summary>
    int returned;

    /// <summary>Run while the boss holds the ball, while he is thrown back, and while he has no ice.</summary>
    Countdown hold, flight, thaw;

    /// <summary>Who has sent the ball on its way: a boss, the player too soon, or the player at the right time.</summary>
    enum Volley { None, Boss, Soft, Player }

    bool IsHeld => hold.IsRunning;

    /// <summary>Returns how long a boss holds the ball, and where: ahead of him and above the ground.</summary>
    static (float Seconds, float Ahead, float High) HoldOf(BattleUnit boss) => boss.armyID switch
    {
        FrostGiant => (1.3f, -0.5f, 8f),
        SnowQueen => (1.6f, 6f, 0f),
        _ => (0.8f, 4f, 0f),
    };

    /// <summary>Renews the boss's ice, and keeps him up the slope.</summary>
    void Harden()
    {
        if (Battle.boss is not { IsDead: false } boss)
            return;
        if (flight.IsRunning && boss.position.X > Edge)
            boss.MoveDirectly(Up * (9f * BattleConst.deltaTime2));
        if (IsTooLow(boss) && boss is { prepareing: false, conjureSkillEffect: null })
            LeapTo(boss, boss.position with { X = Perch });
        flight.Ends();
        thaw.Ends();
        if (!freeze.Strikes())
            return;
        if (!thaw.IsRunning)
            Force(boss, Buff(Int(Ice)));
        if (boss.position.X > Perch)
            Force(boss, Root(1.1f));
    }

    static bool IsTooLow(BattleUnit boss) => boss.position.X > Lowest;

    void MeetBoss(BattleUnit boss)
    {
        if (volley == Volley.Player)
            Crush(boss);
        else
        {
            returned++;
            Take(boss);
        }
    }

    void Take(BattleUnit boss)
    {
        boss.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0.1f, -1, 0f);
        hold.Set(HoldOf(boss).Seconds);
        pace = Vector3.Zero;
        Show("Ball_Hold", Place);
    }

    void Hold()
    {
        if (Boss is not { } boss)
        {
            Clear();
            return;
        }
        var (_, ahead, high) = HoldOf(boss);
        Thing!.transform.position = boss.position with { Y = high } - Up * ahead;
        if (IsTooLow(boss))
            hold.Set(HoldOf(boss).Seconds);
        else if (hold.Ends())
            Throw(boss);
    }

    /// <summary>Throws the ball at the wall. The queen bounces it off a bank.</summary>
    void Throw(BattleUnit boss)
    {
        Show("Ball_Blow", boss.position, Space.LookRotation(-Up));
        (volley, Thing!.transform.position.Y) = (Volley.Boss, 0f);
        var aside = boss.armyID == SnowQueen ? Chance(0.5) ? -22f : 22f : Battle.RandomRange(-8f, 8f);
        Turn(Space.Normalize(master.position with { Z = aside } - Place) * Math.Min(Hardest, Thrown + Faster * returned));
    }

    void Crush(BattleUnit boss)
    {
        WoundInFull(boss, Pct(OfBoss) * (0.7 + Weight));
        flight.Set(0.7f);
        thaw.Set(Sec(Thaw));
        Show("Land_Triumph", boss.position);
        Show("Ball_Burst", Place);
        BeBroken();
    }
}
