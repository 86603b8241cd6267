namespace Quillmark;

/// <summary>
/// How the game calls its scripts: it tells them something, or asks. A script that fails or answers nothing is reported once, and the game
/// goes on without the answer.
/// </summary>
public static class Scripts
{
    static readonly HashSet<string> reported = [];

    static Scripts() => World.OnReset(static () =>
    {
        StandIns = null;
        reported.Clear();
    });

    /// <summary>
    /// Methods in place of script functions, by the functions' names, for battles and screens without scripts. While there are any, functions
    /// without a stand-in do nothing. Tables come from "GetTableData": (table, key) to a row.
    /// </summary>
    public static Dictionary<string, Delegate>? StandIns { get; set; }

    /// <summary>Logs what content is missing, once each.</summary>
    public static void Report(string problem)
    {
        if (reported.Add(problem))
            Log.Error(problem);
    }

    internal static void Tell(string function)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action)standIn)();
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A>(string function, A a)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A>)standIn)(a);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A, B>(string function, A a, B b)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a, b);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A, B>)standIn)(a, b);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static void Tell<A, B, C>(string function, A a, B b, C c)
    {
        try
        {
            if (StandIns == null)
                Util.CallLuaFunction(function, a, b, c);
            else if (StandIns.TryGetValue(function, out var standIn))
                ((Action<A, B, C>)standIn)(a, b, c);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    internal static R? Ask<R>(string function)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<R>(function);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<R?>)standIn)() : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, R>(string function, A a)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, R>(function, a);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, R?>)standIn)(a) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, B, R>(string function, A a, B b)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, B, R>(function, a, b);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, B, R?>)standIn)(a, b) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    internal static R? Ask<A, B, C, R>(string function, A a, B b, C c)
    {
        try
        {
            if (StandIns == null)
                return Util.InvokeLuaFunction<A, B, C, R>(function, a, b, c);
            return StandIns.TryGetValue(function, out var standIn) ? ((Func<A, B, C, R?>)standIn)(a, b, c) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    /// <summary>With any number of values, and all that the function answers; nothing when there is none.</summary>
    internal static object?[] AskAll(string function, params object?[] values)
    {
        try
        {
            if (StandIns == null)
                return Util.CallMethod(function, values) ?? [];
            return StandIns.TryGetValue(function, out var standIn) ? standIn.DynamicInvoke(values) as object?[] ?? [] : [];
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return [];
        }
    }

    /// <summary>With any number of values.</summary>
    internal static void Tell(string function, params object?[] values) => AskAll(function, values);

    static void Failed(string function, ScriptException e) => Report($"The script function {function} failed: {e.Message}");
}
