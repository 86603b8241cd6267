namespace Quillmark;

// A boss swims to a hole, too. In his family's one he gets stuck, and each shot hurts him; at the other one he throws a cake at the wall.
public sealed partial class UnitSkill4010
{
    const int BubbleBaron = 3110, AcidQueen = 3210;

    /// <summary>Where the boss waits, for how many seconds, and his speed to the sign.</summary>
    static readonly Vector3 seat = new(-17.5f, 0f, 0f);
    const float Waits = 3f, Swims = 2.2f;

    /// <summary>The number of shots that free a stuck boss, seconds until he frees himself, and his speed on the way back.</summary>
    const int Shoves = 6;
    const float Stuck = 4.5f, Flight = 30f;

    /// <summary>The number of shots that open the hole that the queen has plugged.</summary>
    const int PlugShots = 2;

    BattleUnit? guestOfHonour;
    Countdown pause;
    Interval hold = new(1f);
    Stage stage;
    Family bossFamily, bossSent;
    Particle? badge, bubble, plug, call;
    int shoves, lid;
    Family plugged;

    enum Stage { Waits, Swims, Slides, Sits, Returns }

    /// <summary>Whether the boss is still on his way to the sign.</summary>
    bool IsComing => guestOfHonour != null && stage is (Stage.Waits or Stage.Swims);
    bool IsStuck => stage == Stage.Sits;

    Vector3? AimAtBoss => Boss is not { } boss ? null
        : IsStuck || bubble != null ? boss.position
        : lid > 0 ? PlaceOf(plugged)
        : null;

    /// <summary>The message about what to do against the boss now, if anything.</summary>
    string? NewsOfBoss => guestOfHonour == null ? null
        : IsStuck ? shoves == 0 ? "bossStuck" : null
        : lid > 0 ? "holeLocked"
        : bubble != null ? "bossShielded"
        : IsRipe ? "bossSeat" : null;

    void Attend()
    {
        // The egg from which a boss comes back doesn't swim.
        if (Boss is not { baseMoveSpeed: > 0f } boss)
        {
            if (guestOfHonour != null)
                Calm();
            return;
        }
        if (guestOfHonour != boss)
        {
            // A fallen boss may have split into several, of which this is the next one.
            Calm();
            guestOfHonour = boss;
            Settle(boss);
        }
        if (hold.Strikes())
            Force(boss, Root(1.1f));
        Wear(badge, boss);
        Wear(bubble, boss);
        var isTime = pause.Ends();
        switch (stage)
        {
            case Stage.Waits:
                Approach(boss, seat, Slide);
                if (isTime)
                    stage = Stage.Swims;
                break;
            case Stage.Swims:
                if (Approach(boss, fork, Swims))
                    (stage, bossSent) = (Stage.Slides, shown);
                break;
            case Stage.Slides when Approach(boss, PlaceOf(bossSent), Slide):
                SitDown(boss);
                break;
            case Stage.Sits when isTime:
                GetOut();
                break;
            case Stage.Returns when Approach(boss, seat, Flight):
                Settle(boss);
                break;
        }
    }

    /// <summary>Moves the boss toward a place. Returns true when he is there.</summary>
    static bool Approach(BattleUnit boss, Vector3 goal, float pace)
    {
        var (way, step) = ((goal - boss.position) with { Y = 0f }, pace * BattleConst.deltaTime2);
        var isThere = Space.Length(way) <= step;
        boss.transform.position += isThere ? way : Space.Normalize(way) * step;
        return isThere;
    }

    /// <summary>Lets the boss wait for his next turn, with a new family. Some bosses protect themselves anew.</summary>
    void Settle(BattleUnit boss)
    {
        (stage, shoves) = (Stage.Waits, 0);
        pause.Set(Waits);
        Join(boss, Chance(0.7) ? 1 - shown : shown);
        if (boss.armyID == BubbleBaron)
            bubble ??= Signal("Land_Bubble", boss.position);
        if (boss.armyID != AcidQueen)
            return;
        plug?.Delete();
        (lid, plugged, plug) = (PlugShots, bossFamily, Signal("Land_Plug", PlaceOf(bossFamily)));
    }

    void Join(BattleUnit boss, Family family)
    {
        bossFamily = family;
        badge?.Delete();
        badge = Signal(family == Family.Groom ? "Wedding_Groom" : "Wedding_Bride", boss.position);
        Lift(badge);
    }

    void SitDown(BattleUnit boss)
    {
        if (bossSent == bossFamily && (lid == 0 || plugged != bossSent) && bubble == null)
        {
            stage = Stage.Sits;
            pause.Set(Stuck);
            call = Signal("Land_Here", PlaceOf(bossSent));
            Show("Land_Plop", boss.position);
            return;
        }
        Show("Land_Cross", boss);
        Throw("Wedding_Cake", boss.position + Vector3.UnitY * 4f, master, null, 24f, "Land_Plop",
            () => Breach(Pct(OfRage)));
        GetOut();
    }

    /// <summary>Throws the boss out of the hole, with a fountain.</summary>
    void GetOut()
    {
        call?.Delete();
        Show("Land_Geyser", PlaceOf(bossSent)).Over(Area.Circle(PlaceOf(bossSent), 5f), 0.8f);
        stage = Stage.Returns;
    }

    bool TakeShotAtBoss(Vector3 point)
    {
        if (Boss is not { } boss)
            return false;
        if (IsStuck && IsNear(PlaceOf(bossSent), point))
        {
            Show("Land_Plop", boss.position);
            WoundInFull(boss, Pct(OfShove));
            if (++shoves == Shoves)
                GetOut();
            return true;
        }
        if (bubble != null && IsNear(boss.position, point))
        {
            Show("Land_Plop", boss);
            bubble.Delete();
            bubble = null;
            return true;
        }
        if (lid == 0 || !IsNear(PlaceOf(plugged), point))
            return false;
        Show("Land_Plop", PlaceOf(plugged));
        if (--lid == 0)
            Unplug();
        return true;
    }

    void Unplug()
    {
        plug?.Delete();
        (plug, lid) = (null, 0);
    }

    void Calm()
    {
        badge?.Delete();
        bubble?.Delete();
        call?.Delete();
        Unplug();
        (guestOfHonour, badge, bubble, stage) = (null, null, null, Stage.Waits);
    }
}
