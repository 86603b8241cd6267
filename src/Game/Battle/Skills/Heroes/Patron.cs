namespace Quillmark;

/// <summary>
/// A hero who lends something to all on his side while he lives. Whoever comes later joins them; who falls has to wait for the hero's own
/// rebirth, or for the moment that lets others join.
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

    /// <summary>What each of them answers from now on.</summary>
    protected abstract T Gift { get; }

    /// <summary>Those who have it from the beginning.</summary>
    protected virtual Targets Clients => Allies.WithComing;

    /// <summary>Whether one who comes later has it, too.</summary>
    protected virtual bool Accepts(BattleUnit unit) => true;

    /// <summary>His last deed for them.</summary>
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
