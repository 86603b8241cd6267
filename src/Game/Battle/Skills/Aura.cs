namespace Quillmark;

/// <summary>
/// Event handlers for all units in an area. Units that enter or leave it get or lose them with the next refresh; disposing removes all.
/// </summary>
public sealed class Aura(Func<Targets> area) : IDisposable
{
    readonly List<(string Event, IBattleEventSystem Handler)> gifts = [];
    List<BattleUnit> inside = [], before = [];

    public Aura Gives<T>(Event<T> e, T handler) where T : Delegate
    {
        gifts.Add((e.Name, e.Wrap(handler)));
        return this;
    }

    public void Refresh()
    {
        (inside, before) = (before, inside);
        inside.Clear();
        foreach (var unit in area())
            inside.Add(unit);
        foreach (var unit in before)
            if (!inside.Contains(unit))
                Take(unit);
        foreach (var unit in inside)
            if (!before.Contains(unit))
                foreach (var (name, handler) in gifts)
                    unit.events.Add(name, handler);
    }

    public void Dispose()
    {
        foreach (var unit in inside)
            Take(unit);
        inside.Clear();
    }

    void Take(BattleUnit unit)
    {
        foreach (var (name, handler) in gifts)
            unit.events.Remove(name, handler);
    }
}
