namespace Quillmark;

/// <summary>Names whoever takes much of the wall's life at once: the player shall know whom to stop.</summary>
sealed class Breaches
{
    /// <summary>The share of its life that is much, within so many seconds; and the pause before the same is told again.</summary>
    const double Much = 0.12;
    const float Together = 2f, Pause = 5f;

    readonly Dictionary<BattleUnit, double> strikers = [];
    BattleUnit? wall;
    float begun = float.MinValue;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        if (wall == Battle.wall || Battle.wall is not { } found)
            return;
        wall = found;
        wall.events.On(Ev.AfterSufferDamage, (hit, _, amount) => Count(hit.source, amount));
    }

    void Count(BattleUnit by, double amount)
    {
        if (by.isMyCamp || Battle.BattleTime < begun)
            return;
        if (Battle.BattleTime > begun + Together)
        {
            strikers.Clear();
            begun = Battle.BattleTime;
        }
        strikers[by] = strikers.GetValueOrDefault(by) + amount;
        var lost = strikers.Values.Sum() / wall!.MaxHP;
        if (lost < Much || wall.IsDead)
            return;
        var (worst, most) = strikers.MaxBy(static striker => striker.Value);
        Scripts.Tell("BattleAlarm.Breach", worst, most * 2 > strikers.Values.Sum(), (int)Math.Round(lost * 100));
        begun = Battle.BattleTime + Pause;
    }
}
