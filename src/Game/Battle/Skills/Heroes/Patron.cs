namespace Quillmark;

/// <summary>
/// A hero who gives an event handler to all allies while he lives. Later allies get it with the joining event. One who dies loses it until
/// then, or until the hero is revived.
/// </summary>
public abstract class Patron<T>(Event<T> lent, Event<Action<BattleUnit>> joining, float delay = 0f) : UnitSkill where T : Delegate
{
    protected readonly List<BattleUnit> clients = [];
    IBattleEventSystem gift;
    bool isOn;

    public override void InitOK()
    {
        gift = lent.Wrap(Gift);
        AtEnd(End);
        On(Ev.Reborn, Begin);
        On(Ev.Dead, () =>
        {
            Fall();
            End();
        });
        On(Battle.events, joining, unit =>
        {
            if (isOn && Accepts(unit))
                Join(unit);
        });
        On(Battle.events, Ev.UnitDead, unit =>
        {
            if (isOn && clients.Remove(unit))
                unit.events.Off(lent, gift);
        });
        if (delay > 0f)
            AtStart(delay, Begin);
        else
            Begin();
    }

    /// <summary>The handler that the allies get.</summary>
    protected abstract T Gift { get; }

    /// <summary>The allies who get the handler when it begins.</summary>
    protected virtual Targets Clients => Allies.WithComing;

    /// <summary>Whether a later unit gets the handler, too.</summary>
    protected virtual bool Accepts(BattleUnit unit) => true;

    /// <summary>Called when the hero dies, while the allies still have the handler.</summary>
    protected virtual void Fall() { }

    void Begin()
    {
        if (isOn)
            return;
        isOn = true;
        clients.Clear();
        foreach (var ally in Clients)
            Join(ally);
    }

    void Join(BattleUnit unit)
    {
        unit.events.Add(lent.Name, gift);
        clients.Add(unit);
    }

    void End()
    {
        isOn = false;
        foreach (var unit in clients)
            unit.events.Off(lent, gift);
    }
}
