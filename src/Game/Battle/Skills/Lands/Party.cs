namespace Quillmark;

/// <summary>
/// Units that a land leads to the wall. Some time after the last one is gone another party gathers, until the boss comes.
/// </summary>
public sealed class Party(float lull, Action gather) : List<BattleUnit>
{
    Countdown next;

    /// <summary>Called once a tick. Returns whether a unit of the party is on its way.</summary>
    public bool Goes()
    {
        if (RemoveAll(static guest => guest.IsDead || guest.deathTrigger) > 0 && Count == 0)
            next.Set(lull);
        next.Ends();
        if (Count == 0 && !next.IsRunning && BattleManager.Instance is { boss: null, summonTrigger: true })
            gather();
        return Count > 0;
    }
}
