namespace Quillmark;

using System.Runtime.CompilerServices;

/// <summary>
/// A named event or question of a battle. T is the type of its handlers. Each name has an id, by which handlers are found without hashing.
/// </summary>
public sealed class Event<T> where T : Delegate
{
    readonly Func<T, IBattleEventSystem> wrap;

    internal Event(string name, Func<T, IBattleEventSystem> wrap) => (Name, Id, this.wrap) = (name, EventNames.IdOf(name), wrap);

    public string Name { get; }

    internal int Id { get; }

    internal IBattleEventSystem Wrap(T handler) => wrap(handler);

    public override string ToString() => Name;
}

/// <summary>All event names in use, with their ids.</summary>
static class EventNames
{
    static readonly Dictionary<string, int> ids = new(StringComparer.Ordinal);
    static readonly List<string> names = [];

    public static int IdOf(string name)
    {
        if (ids.TryGetValue(name, out var id))
            return id;
        names.Add(name);
        return ids[name] = ids.Count;
    }

    public static bool TryGetId(string name, out int id) => ids.TryGetValue(name, out id);

    public static string NameOf(int id) => names[id];
}

/// <summary>
/// The handlers of a unit, a buff, a shooter, a commander or the battle, by event. <see cref="Ev"/> lists the typed events; scripts use the
/// same handlers by name. Handlers are called in the order in which they were registered; one that is added or removed during a call counts
/// from the next call on.
/// </summary>
public sealed partial class BattleEvent
{
    static readonly IBattleEventSystem[] none = [];

    // By event id. An array is replaced instead of changed, so it can be enumerated without a copy.
    IBattleEventSystem[][] handlers = [];

    /// <summary>All handlers by event name, as a copy. Scripts may assign a new map.</summary>
    public Dictionary<string, List<IBattleEventSystem>> events
    {
        get
        {
            var map = new Dictionary<string, List<IBattleEventSystem>>();
            for (var id = 0; id < handlers.Length; id++)
                if (handlers[id].Length > 0)
                    map[EventNames.NameOf(id)] = [.. handlers[id]];
            return map;
        }
        set
        {
            handlers = [];
            foreach (var (name, list) in value)
                foreach (var handler in list)
                    Add(name, handler);
        }
    }

    /// <summary>Registers a handler. Returns the object that <see cref="Off"/> takes.</summary>
    public IBattleEventSystem On<T>(Event<T> e, T handler) where T : Delegate
    {
        var wrapped = e.Wrap(handler);
        Add(e.Id, wrapped);
        return wrapped;
    }

    public void Off<T>(Event<T> e, IBattleEventSystem? handler) where T : Delegate => Remove(e.Id, handler);

    /// <summary>Registers a handler object. If it is registered several times, it is called as often.</summary>
    public void Add(string name, IBattleEventSystem e) => Add(EventNames.IdOf(name), e);

    public void Remove(string name, IBattleEventSystem? e)
    {
        if (EventNames.TryGetId(name, out var id))
            Remove(id, e);
    }

    /// <summary>Raises an event without arguments; for scripts.</summary>
    public void Invoke(string name)
    {
        if (!EventNames.TryGetId(name, out var id))
            return;
        foreach (var handler in Of(id))
            if (handler is BattleAction match)
                match.Invoke();
    }

    public bool Has<T>(Event<T> e) where T : Delegate => Of(e.Id).Length > 0;

    /// <summary>Returns the handlers, for callers that combine the answers in their own way.</summary>
    public IBattleEventSystem[] Handlers<T>(Event<T> e) where T : Delegate => Of(e.Id);

    // Events. Handlers of another type under the same name are skipped.

    public void Raise(Event<Action> e)
    {
        foreach (var handler in Of(e.Id))
            if (handler is BattleAction match)
                match.Invoke();
    }

    public void Raise<A>(Event<Action<A>> e, A a)
    {
        foreach (var handler in Of(e.Id))
            if (handler is BattleAction<A> match)
                match.Invoke(a);
    }

    public void Raise<A, B>(Event<Action<A, B>> e, A a, B b)
    {
        foreach (var handler in Of(e.Id))
            if (handler is BattleAction<A, B> match)
                match.Invoke(a, b);
    }

    public void Raise<A, B, C>(Event<Action<A, B, C>> e, A a, B b, C c)
    {
        foreach (var handler in Of(e.Id))
            if (handler is BattleAction<A, B, C> match)
                match.Invoke(a, b, c);
    }

    // Questions. A handler of another type counts as the answer 0, false or null.

    // Each unit asks many questions per tick, and most have no handler: the inlined check saves the call.

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public double Sum(Event<Func<BattleUnit, double>> e, BattleUnit unit) => Of(e.Id) is { Length: > 0 } asked ? Sum(asked, unit) : 0;

    static double Sum(IBattleEventSystem[] asked, BattleUnit unit)
    {
        var sum = 0.0;
        foreach (var handler in asked)
            if (handler is BattleFunc<BattleUnit, double> match)
                sum += match.Invoke(unit);
        return sum;
    }

    public double Sum(Event<Func<DamagePackage, DefensePackage, double, double>> e, DamagePackage damage, DefensePackage defense,
        double amount)
    {
        var sum = 0.0;
        foreach (var handler in Of(e.Id))
            if (handler is BattleFunc<DamagePackage, DefensePackage, double, double> match)
                sum += match.Invoke(damage, defense, amount);
        return sum;
    }

    /// <summary>Whether any handler answers yes. All are called.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Any(Event<Func<BattleUnit, bool>> e, BattleUnit unit) => Of(e.Id) is { Length: > 0 } asked && Any(asked, unit);

    static bool Any(IBattleEventSystem[] asked, BattleUnit unit)
    {
        var any = false;
        foreach (var handler in asked)
            any |= handler is BattleFunc<BattleUnit, bool> match && match.Invoke(unit);
        return any;
    }

    public bool Any(Event<Func<bool>> e)
    {
        var any = false;
        foreach (var handler in Of(e.Id))
            any |= handler is BattleFunc<bool> match && match.Invoke();
        return any;
    }

    /// <summary>Whether all handlers answer yes. All are called; one that has thrown doesn't count.</summary>
    public bool All(Event<Func<BattleUnit, bool>> e, BattleUnit unit)
    {
        var all = true;
        foreach (var handler in Of(e.Id))
            all &= handler is BattleFunc<BattleUnit, bool> match && (match.Invoke(unit) || match.HasFailed);
        return all;
    }

    public bool All(Event<Func<BattleUnit, SingleBuff, bool>> e, BattleUnit unit, SingleBuff buff)
    {
        var all = true;
        foreach (var handler in Of(e.Id))
            all &= handler is BattleFunc<BattleUnit, SingleBuff, bool> match && (match.Invoke(unit, buff) || match.HasFailed);
        return all;
    }

    /// <summary>Returns the first answer that isn't null. All handlers are called.</summary>
    public R? First<R>(Event<Func<R?>> e) where R : class
    {
        R? first = null;
        foreach (var handler in Of(e.Id))
            if (handler is BattleFunc<R?> match)
            {
                var answer = match.Invoke();
                first ??= answer;
            }
        return first;
    }

    /// <summary>Returns the first answer that isn't the usual one. All handlers are called.</summary>
    public int First(Event<Func<BattleUnit, int>> e, BattleUnit unit, int usual)
    {
        var first = usual;
        foreach (var handler in Of(e.Id))
        {
            var answer = handler is BattleFunc<BattleUnit, int> match ? match.Invoke(unit) : 0;
            if (first == usual)
                first = answer;
        }
        return first;
    }

    /// <summary>Returns the flags of all answers together.</summary>
    public F Flags<F>(Event<Func<BattleUnit, F>> e, BattleUnit unit) where F : struct, Enum
    {
        var flags = 0;
        foreach (var handler in Of(e.Id))
            if (handler is BattleFunc<BattleUnit, F> match)
                flags |= Unsafe.BitCast<F, int>(match.Invoke(unit));
        return Unsafe.BitCast<int, F>(flags);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    IBattleEventSystem[] Of(int id) => (uint)id < (uint)handlers.Length ? handlers[id] : none;

    void Add(int id, IBattleEventSystem handler)
    {
        if (id >= handlers.Length)
        {
            var old = handlers.Length;
            Array.Resize(ref handlers, id + 1);
            Array.Fill(handlers, none, old, id + 1 - old);
        }
        handlers[id] = [.. handlers[id], handler];
    }

    void Remove(int id, IBattleEventSystem? handler)
    {
        var list = Of(id);
        var at = Array.IndexOf(list, handler);
        if (at >= 0)
            handlers[id] = list.Length == 1 ? none : [.. list[..at], .. list[(at + 1)..]];
    }
}
