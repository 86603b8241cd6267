namespace Quillmark;

// A boss wants a seat, too. In his own hole he sits like a cork, and each shot takes a part of him; in the other one he loses his temper.
public sealed partial class UnitSkill4010
{
    const int BubbleBaron = 3110, AcidQueen = 3210;

    /// <summary>Where he waits, and how many seconds; then he swims, so many units a second.</summary>
    static readonly Vector3 seat = new(-17.5f, 0f, 0f);
    const float Waits = 3f, Swims = 2.2f;

    /// <summary>Shots that shove him out, seconds until he gets out himself, and units a second at which he flies back.</summary>
    const int Shoves = 6;
    const float Stuck = 4.5f, Flight = 30f;

    /// <summary>Shots that open a hole once the queen has put the plug in.</summary>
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

    /// <summary>The sign counts for him.</summary>
    bool IsComing => guestOfHonour != null && stage is (Stage.Waits or Stage.Swims);
    bool IsStuck => stage == Stage.Sits;

    Vector3? AimAtBoss => Boss is not { } boss ? null
        : IsStuck || bubble != null ? boss.position
        : lid > 0 ? PlaceOf(plugged)
        : null;

    /// <summary>What there is to do about him, until it is done.</summary>
    string? NewsOfBoss => guestOfHonour == null ? null
        : IsStuck ? shoves == 0 ? "bossStuck" : null
        : lid > 0 ? "holeLocked"
        : IsRipe ? "bossSeat" : null;

    void Attend()
    {
        // An egg, out of which she comes back, is nobody's guest.
        if (Boss is not { baseMoveSpeed: > 0f } boss)
        {
            if (guestOfHonour != null)
                Calm();
            return;
        }
        if (guestOfHonour != boss)
        {
            // Who fell in a hole may have fallen to pieces, one of which wants a seat now.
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

    /// <summary>True when he is there.</summary>
    static bool Approach(BattleUnit boss, Vector3 goal, float pace)
    {
        var (way, step) = ((goal - boss.position) with { Y = 0f }, pace * BattleConst.deltaTime2);
        var isThere = Space.Length(way) <= step;
        boss.transform.position += isThere ? way : Space.Normalize(way) * step;
        return isThere;
    }

    /// <summary>With whatever he has learnt from the last time.</summary>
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

    /// <summary>With all the water that has waited below him.</summary>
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
            Punish(boss, Pct(OfShove));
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
