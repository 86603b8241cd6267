namespace Quillmark;

/// <summary>
/// Handlers on exactly those who stand in an area: <see cref="Refresh"/> gives them to newcomers and takes them from those who left. Its end takes
/// them from all.
/// </summary>
public sealed class Aura(Func<Targets> area) : IDisposable
{
    readonly List<Func<BattleUnit, Action>> gifts = [];
    readonly List<(BattleUnit Unit, List<Action> Undo)> inside = [];

    public Aura Gives<T>(Event<T> e, T handler) where T : Delegate
    {
        gifts.Add(unit =>
        {
            var hook = unit.events.On(e, handler);
            return () => unit.events.Off(e, hook);
        });
        return this;
    }

    public void Refresh()
    {
        for (var i = inside.Count - 1; i >= 0; i--)
            if (!Holds(inside[i].Unit))
                Leave(i);
        foreach (var unit in area())
            if (!inside.Exists(known => known.Unit == unit))
                inside.Add((unit, gifts.ConvertAll(give => give(unit))));
    }

    public void Dispose()
    {
        for (var i = inside.Count - 1; i >= 0; i--)
            Leave(i);
    }

    bool Holds(BattleUnit unit)
    {
        foreach (var other in area())
            if (other == unit)
                return true;
        return false;
    }

    void Leave(int index)
    {
        foreach (var undo in inside[index].Undo)
            undo();
        inside.RemoveAt(index);
    }
}
