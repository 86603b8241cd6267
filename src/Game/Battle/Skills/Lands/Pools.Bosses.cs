namespace Quillmark;

// Only the hole gets the better of a boss: he sits in it like a cork, and each shot takes a part of him. Some know how to keep out of it.
public sealed partial class UnitSkill4010
{
    const int BubbleBaron = 3110, AcidQueen = 3210;

    /// <summary>He doesn't leave the pool.</summary>
    const float Brink = 1f;

    /// <summary>Shots that open the hole once the queen has put the plug in.</summary>
    const int PlugShots = 3;

    Interval hold = new(1f);
    BattleUnit? resisting;
    Particle? bubble, plug;
    int lid;

    /// <summary>In his bubble the baron swims above all whirls. A shot at him bursts it.</summary>
    bool IsFloating => bubble != null;

    Vector3 AimAt(BattleUnit boss) => IsFloating ? boss.position : middle;

    void Resist()
    {
        if (Battle.boss is not { IsDead: false } boss)
        {
            Burst();
            Unplug();
            return;
        }
        if (resisting != boss)
        {
            resisting = boss;
            Shield(boss, Pct(OfBossBlows));
            Prepare(boss);
        }
        if (hold.Strikes() && boss.position.X > Brink)
            Force(boss, Root(1.1f));
    }

    /// <summary>Whatever he has learnt from the last time.</summary>
    void Prepare(BattleUnit boss)
    {
        if (boss.armyID == BubbleBaron)
            bubble ??= Show("Land_Bubble", boss, seconds: Endless);
        if (boss.armyID != AcidQueen)
            return;
        lid = PlugShots;
        plug ??= Show("Land_Plug", middle, seconds: Endless);
    }

    bool Pops(BattleUnit boss, Vector3 shot)
    {
        const float near = 1.5f;
        if (!IsFloating || Space.Length((shot - boss.position) with { Y = 0f }) > boss.bodyRadius + near)
            return false;
        Show("Land_Plop", boss);
        Burst();
        return true;
    }

    void Burst()
    {
        bubble?.Delete();
        bubble = null;
    }

    void Lift()
    {
        Show("Land_Plop", middle);
        if (--lid == 0)
            Unplug();
    }

    void Unplug()
    {
        plug?.Delete();
        (plug, lid) = (null, 0);
    }
}
