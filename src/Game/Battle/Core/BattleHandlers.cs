namespace Quillmark;

/// <summary>Whatever can be registered on a <see cref="BattleEvent"/>. It is taken back by the very object that was added.</summary>
public interface IBattleEventSystem;

// Handlers wrap a method or a script's function. A script that fails is reported once, with its line, and isn't asked again.

public sealed class BattleAction : IBattleEventSystem
{
    public Action action;

    public BattleAction(Action action) => this.action = action;

    public BattleAction(ScriptFunction function) => action = () =>
    {
        try
        {
            function.Call();
        }
        catch (ScriptException e)
        {
            action = static () => { };
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
        }
    };

    public void Invoke() => action();
}

public sealed class BattleAction<A> : IBattleEventSystem
{
    public Action<A> action;

    public BattleAction(Action<A> action) => this.action = action;

    public BattleAction(ScriptFunction function) => action = a =>
    {
        try
        {
            function.Call(a);
        }
        catch (ScriptException e)
        {
            action = static _ => { };
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
        }
    };

    public void Invoke(A a) => action(a);
}

public sealed class BattleAction<A, B> : IBattleEventSystem
{
    public Action<A, B> action;

    public BattleAction(Action<A, B> action) => this.action = action;

    public BattleAction(ScriptFunction function) => action = (a, b) =>
    {
        try
        {
            function.Call(a, b);
        }
        catch (ScriptException e)
        {
            action = static (_, _) => { };
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
        }
    };

    public void Invoke(A a, B b) => action(a, b);
}

public sealed class BattleAction<A, B, C> : IBattleEventSystem
{
    public Action<A, B, C> action;

    public BattleAction(Action<A, B, C> action) => this.action = action;

    public BattleAction(ScriptFunction function) => action = (a, b, c) =>
    {
        try
        {
            function.Call(a, b, c);
        }
        catch (ScriptException e)
        {
            action = static (_, _, _) => { };
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
        }
    };

    public void Invoke(A a, B b, C c) => action(a, b, c);
}

public sealed class BattleFunc<R> : IBattleEventSystem
{
    public Func<R> func;

    public BattleFunc(Func<R> func) => this.func = func;

    public BattleFunc(ScriptFunction function) => func = () =>
    {
        try
        {
            return function.Invoke<R>()!;
        }
        catch (ScriptException e)
        {
            func = static () => default!;
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
            return default!;
        }
    };

    public R Invoke() => func();
}

public sealed class BattleFunc<A, R> : IBattleEventSystem
{
    public Func<A, R> func;

    public BattleFunc(Func<A, R> func) => this.func = func;

    public BattleFunc(ScriptFunction function) => func = a =>
    {
        try
        {
            return function.Invoke<A, R>(a)!;
        }
        catch (ScriptException e)
        {
            func = static _ => default!;
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
            return default!;
        }
    };

    public R Invoke(A a) => func(a);
}

public sealed class BattleFunc<A, B, R> : IBattleEventSystem
{
    public Func<A, B, R> func;

    public BattleFunc(Func<A, B, R> func) => this.func = func;

    public BattleFunc(ScriptFunction function) => func = (a, b) =>
    {
        try
        {
            return function.Invoke<A, B, R>(a, b)!;
        }
        catch (ScriptException e)
        {
            func = static (_, _) => default!;
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
            return default!;
        }
    };

    public R Invoke(A a, B b) => func(a, b);
}

public sealed class BattleFunc<A, B, C, R> : IBattleEventSystem
{
    public Func<A, B, C, R> func;

    public BattleFunc(Func<A, B, C, R> func) => this.func = func;

    public BattleFunc(ScriptFunction function) => func = (a, b, c) =>
    {
        try
        {
            return function.Invoke<A, B, C, R>(a, b, c)!;
        }
        catch (ScriptException e)
        {
            func = static (_, _, _) => default!;
            Log.Error($"A script's battle handler failed and was ended: {e.Message}");
            return default!;
        }
    };

    public R Invoke(A a, B b, C c) => func(a, b, c);
}
