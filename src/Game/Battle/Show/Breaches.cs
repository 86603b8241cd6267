namespace Quillmark;

/// <summary>Shows who takes much of the wall's life at once: the player shall know whom to stop.</summary>
sealed class Breaches
{
    /// <summary>
    /// The share of its life that is much, within so many seconds; and the pause before the same is told again, in whose first seconds the
    /// word is still read: it tells what is left now. Who fights without a wall hears of each blow by itself.
    /// </summary>
    const double Much = 0.08;
    const float Together = 2.5f, Pause = 5f, Read = 2.5f;

    readonly Dictionary<BattleUnit, double> strikers = [];
    BattleUnit? wall;
    float begun = float.MinValue;
    double toldAt;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        if (wall == Battle.wall || Battle.wall is not { } found)
            return;
        wall = found;
        wall.events.On(Ev.AfterSufferDamage, (hit, _, amount) => Count(hit.Doer, amount));
    }

    void Count(BattleUnit by, double amount)
    {
        // What has just fallen needs no warning, and nobody can shoot a house, or the land.
        if (by.isMyCamp || by.unitType == UnitType.Building || by.modelPoints?.Actor is { Part: Part.Thing, IsToTap: false } || wall!.HP <= 0)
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
        // What a shield has held, or is mended by now, is no news.
        if (strikers.Values.Sum() < Much * wall.MaxHP || Left == 100)
            return;
        var worst = strikers.Keys.OrderByDescending(striker => strikers[striker]).ToList();
        Scripts.Tell("BattleAlarm.Breach", worst, strikers[worst[0]] * 2 > strikers.Values.Sum(), Left);
        (toldAt, begun) = (Clock.Now, Battle.BattleTime + Pause);
    }

    /// <summary>In percent.</summary>
    int Left => (int)Math.Ceiling(wall!.HPPct * 100);
}
