namespace Quillmark;

// What bosses do with a door.
public sealed partial class UnitSkill4001
{
    /// <summary>Those who do more with it than hide.</summary>
    const int Boar = 3101, Oak = 3102, Fairy = 3202, Giant = 3001, Mother = 3304;

    /// <summary>Units a second: a boar, and back from a blow.</summary>
    const float Gallop = 6f, Recoil = -12f;

    /// <summary>How high a giant lifts it; the seconds that he aims, and that anybody can hold a door.</summary>
    const float Raised = 8f, Aiming = 1.3f, Strength = 14f;

    /// <summary>How a boss holds it.</summary>
    static readonly Vector3 before = new(2.4f, 0f, 0f);

    Countdown recoil, raised;
    Interval swat = new(3.5f);

    void Use(BattleUnit boss, bool isTired)
    {
        if (isTired || boss.IsDead)
        {
            Fall(isDropped: true);
            return;
        }
        Thing!.transform.position = boss.position + before;
        MoveLocks();
        recoil.Ends();
        if (recoil.IsRunning)
            boss.MoveDirectly(-Onward * Recoil * BattleConst.deltaTime2);
        else if (boss.armyID == Boar)
            Ram(boss);
        else if (boss.armyID == Fairy)
            Ride(boss);
        else if (boss.armyID == Giant)
            Swat(boss);
        else if (boss.armyID == Oak && pulse.Strikes())
            // It was his cousin.
            Heal(boss, boss.MaxHP * 0.015);
    }

    /// <summary>With the door on his tusks, against its own wall.</summary>
    void Ram(BattleUnit boss)
    {
        boss.MoveDirectly(-Onward * Gallop * BattleConst.deltaTime2);
        if (Place.X < gate.X - 4f)
            return;
        Show("Door_Fall", Place);
        Breach(Pct(OfDeed));
        recoil.Set(1f);
    }

    /// <summary>It flies as well as she does, round and round.</summary>
    static void Ride(BattleUnit boss)
    {
        var angle = Battle.BattleTime * 1.4f;
        var way = new Vector3(-7f + 5f * MathF.Cos(angle), 0f, 7f * MathF.Sin(angle)) - boss.position;
        boss.MoveDirectly(way with { Y = 0f } * 0.1f);
    }

    /// <summary>Heroes are flies.</summary>
    void Swat(BattleUnit boss)
    {
        var isBlow = raised.Ends();
        if (raised.IsRunning)
            Thing!.transform.position.Y = Raised;
        else if (isBlow && new Targets(master.camp, boss).OffWall.Nearest(boss) is { } fly)
        {
            Show("Door_Fall", fly.position);
            foreach (var hero in new Targets(master.camp, boss).OffWall.InCircle(fly.position, Beneath))
            {
                Wound(hero, Pct(OfDeed));
                Give(hero, Stun(1.5f));
            }
        }
        else if (swat.Strikes())
            raised.Set(Aiming);
    }
}
