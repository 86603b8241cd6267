namespace Quillmark;

/// <summary>
/// A handler that can be registered on a <see cref="BattleEvent"/>: a method or a script function. Removing it takes the same object that
/// was added. A handler that throws is reported once and then does nothing, and the battle goes on.
/// </summary>
public interface IBattleEventSystem;

static class HandlerFault
{
    /// <summary>Logs a handler's error. A script's error names its line and needs no stack trace.</summary>
    public static void Report(Exception e) =>
        Log.Error($"A battle handler failed and was ended: {e.Message}", e is ScriptException ? null : e);
}

public sealed class BattleAction(Action action) : IBattleEventSystem
{
    public Action action = action;

    public BattleAction(ScriptFunction function) : this(function.Call) { }

    public void Invoke()
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            action = static () => { };
            HandlerFault.Report(e);
        }
    }
}

public sealed class BattleAction<A>(Action<A> action) : IBattleEventSystem
{
    public Action<A> action = action;

    public BattleAction(ScriptFunction function) : this(function.Call) { }

    public void Invoke(A a)
    {
        try
        {
            action(a);
        }
        catch (Exception e)
        {
            action = static _ => { };
            HandlerFault.Report(e);
        }
    }
}

public sealed class BattleAction<A, B>(Action<A, B> action) : IBattleEventSystem
{
    public Action<A, B> action = action;

    public BattleAction(ScriptFunction function) : this(function.Call) { }

    public void Invoke(A a, B b)
    {
        try
        {
            action(a, b);
        }
        catch (Exception e)
        {
            action = static (_, _) => { };
            HandlerFault.Report(e);
        }
    }
}

public sealed class BattleAction<A, B, C>(Action<A, B, C> action) : IBattleEventSystem
{
    public Action<A, B, C> action = action;

    public BattleAction(ScriptFunction function) : this(function.Call) { }

    public void Invoke(A a, B b, C c)
    {
        try
        {
            action(a, b, c);
        }
        catch (Exception e)
        {
            action = static (_, _, _) => { };
            HandlerFault.Report(e);
        }
    }
}

public sealed class BattleFunc<R>(Func<R> func) : IBattleEventSystem
{
    public Func<R> func = func;

    public BattleFunc(ScriptFunction function) : this(() => function.Invoke<R>()!) { }

    public R Invoke()
    {
        try
        {
            return func();
        }
        catch (Exception e)
        {
            func = static () => default!;
            HandlerFault.Report(e);
            return default!;
        }
    }
}

public sealed class BattleFunc<A, R>(Func<A, R> func) : IBattleEventSystem
{
    public Func<A, R> func = func;

    /// <summary>Whether the handler has thrown. Its answers then no longer count.</summary>
    public bool HasFailed { get; private set; }

    public BattleFunc(ScriptFunction function) : this(a => function.Invoke<A, R>(a)!) { }

    public R Invoke(A a)
    {
        try
        {
            return func(a);
        }
        catch (Exception e)
        {
            (func, HasFailed) = (static _ => default!, true);
            HandlerFault.Report(e);
            return default!;
        }
    }
}

public sealed class BattleFunc<A, B, R>(Func<A, B, R> func) : IBattleEventSystem
{
    public Func<A, B, R> func = func;

    /// <summary>Whether the handler has thrown. Its answers then no longer count.</summary>
    public bool HasFailed { get; private set; }

    public BattleFunc(ScriptFunction function) : this((a, b) => function.Invoke<A, B, R>(a, b)!) { }

    public R Invoke(A a, B b)
    {
        try
        {
            return func(a, b);
        }
        catch (Exception e)
        {
            (func, HasFailed) = (static (_, _) => default!, true);
            HandlerFault.Report(e);
            return default!;
        }
    }
}

public sealed class BattleFunc<A, B, C, R>(Func<A, B, C, R> func) : IBattleEventSystem
{
    public Func<A, B, C, R> func = func;

    public BattleFunc(ScriptFunction function) : this((a, b, c) => function.Invoke<A, B, C, R>(a, b, c)!) { }

    public R Invoke(A a, B b, C c)
    {
        try
        {
            return func(a, b, c);
        }
        catch (Exception e)
        {
            func = static (_, _, _) => default!;
            HandlerFault.Report(e);
            return default!;
        }
    }
}
