namespace Quillmark;

/// <summary>Warns the player of enemies that take much of the wall's hit points at once.</summary>
sealed class Breaches
{
    /// <summary>
    /// The share of the wall's hit points that causes a warning, when it is lost within Together seconds. Without a wall, each hit counts
    /// alone. The warning comes Delay seconds after the blow, and the next one after Pause seconds at the earliest; in the first Read seconds
    /// the shown one is updated.
    /// </summary>
    const double Much = 0.08;
    const float Together = 2.5f, Pause = 5f, Read = 2.5f, Delay = 0.3f;

    readonly Dictionary<BattleUnit, double> strikers = [];
    BattleUnit? wall;
    float begun = float.MinValue;
    double toldAt, dueAt = double.MaxValue;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>
    /// Starts to count the damage of a new wall. Called once per frame. A warning waits for a moment, as some enemies fall by their own blow,
    /// such as those that roll into the wall, and news of the land may explain it better.
    /// </summary>
    public void Watch()
    {
        if (Clock.Now >= dueAt)
            Warn();
        if (wall == Battle.wall || Battle.wall is not { } found)
            return;
        wall = found;
        wall.events.On(Ev.AfterSufferDamage, (hit, _, amount) => Count(hit.Doer, amount));
    }

    void Count(BattleUnit by, double amount)
    {
        // No warning when the wall has fallen, or for an attacker that the player can't shoot.
        if (by.isMyCamp || by.unitType == UnitType.Building
            || by.modelPoints?.Actor is { Part: Part.Thing, IsToTap: false } || wall!.HP <= 0)
            return;
        if (Battle.BattleTime < begun)
        {
            if (Clock.Now <= toldAt + Read)
                Scripts.Tell("BattleAlarm.Deepen", Left);
            return;
        }
        if (Battle.BattleTime > begun + (Battle.Rules.HasWall ? Together : 0f))
        {
            strikers.Clear();
            begun = Battle.BattleTime;
        }
        strikers[by] = strikers.GetValueOrDefault(by) + amount;
        // Damage that a shield has absorbed, or that is already healed, needs no warning.
        if (strikers.Values.Sum() >= Much * wall.MaxHP && Left < 100)
            (dueAt, begun) = (Clock.Now + Delay, Battle.BattleTime + Pause);
    }

    void Warn()
    {
        dueAt = double.MaxValue;
        if (Battle.ended || Left == 100)
            return;
        var worst = strikers.Keys.OrderByDescending(striker => strikers[striker]).ToList();
        Scripts.Tell("BattleAlarm.Breach", worst, strikers[worst[0]] * 2 > strikers.Values.Sum(), Left);
        toldAt = Clock.Now;
    }

    /// <summary>The wall's hit points in percent.</summary>
    int Left => (int)Math.Ceiling(wall!.HPPct * 100);
}
