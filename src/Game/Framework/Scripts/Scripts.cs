namespace Quillmark;

/// <summary>
/// Calls script functions: Tell expects no answer, Ask does. If a function fails, that is reported once, and the game goes on without the
/// answer.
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
    /// Methods that replace script functions, by the functions' names, for battles and screens without scripts. While this is set,
    /// functions without a stand-in do nothing. Tables come from "GetTableData", which returns the row for (table, key).
    /// </summary>
    public static Dictionary<string, Delegate>? StandIns { get; set; }

    /// <summary>Logs a problem of the content, each only once.</summary>
    public static void Report(string problem)
    {
        if (reported.Add(problem))
            Log.Error(problem);
    }

    internal static void Tell(string function) =>
        Run<Action, int>(function, 0, static (name, _) => Util.CallLuaFunction(name), static (standIn, _) => standIn());

    internal static void Tell<A>(string function, A a) =>
        Run<Action<A>, A>(function, a, Util.CallLuaFunction, static (standIn, a) => standIn(a));

    internal static void Tell<A, B>(string function, A a, B b) =>
        Run<Action<A, B>, (A, B)>(function, (a, b), static (name, v) => Util.CallLuaFunction(name, v.Item1, v.Item2),
            static (standIn, v) => standIn(v.Item1, v.Item2));

    internal static void Tell<A, B, C>(string function, A a, B b, C c) =>
        Run<Action<A, B, C>, (A, B, C)>(function, (a, b, c), static (name, v) => Util.CallLuaFunction(name, v.Item1, v.Item2, v.Item3),
            static (standIn, v) => standIn(v.Item1, v.Item2, v.Item3));

    /// <summary>Passes any number of values.</summary>
    internal static void Tell(string function, params object?[] values) => AskAll(function, values);

    internal static R? Ask<R>(string function) =>
        Get<Func<R?>, int, R>(function, 0, static (name, _) => Util.InvokeLuaFunction<R>(name), static (standIn, _) => standIn());

    internal static R? Ask<A, R>(string function, A a) =>
        Get<Func<A, R?>, A, R>(function, a, Util.InvokeLuaFunction<A, R>, static (standIn, a) => standIn(a));

    internal static R? Ask<A, B, R>(string function, A a, B b) =>
        Get<Func<A, B, R?>, (A, B), R>(function, (a, b), static (name, v) => Util.InvokeLuaFunction<A, B, R>(name, v.Item1, v.Item2),
            static (standIn, v) => standIn(v.Item1, v.Item2));

    internal static R? Ask<A, B, C, R>(string function, A a, B b, C c) =>
        Get<Func<A, B, C, R?>, (A, B, C), R>(function, (a, b, c),
            static (name, v) => Util.InvokeLuaFunction<A, B, C, R>(name, v.Item1, v.Item2, v.Item3),
            static (standIn, v) => standIn(v.Item1, v.Item2, v.Item3));

    /// <summary>Passes any number of values, and returns all results, or none if there is no such function.</summary>
    internal static object?[] AskAll(string function, params object?[] values) =>
        Get<Delegate, object?[], object?[]>(function, values, Util.CallMethod, static (standIn, v) => standIn.DynamicInvoke(v) as object?[])
            ?? [];

    // Shared by all of the above. Several values are passed as one tuple, so that a call allocates nothing: some come with every blow.

    static void Run<D, V>(string function, V values, Action<string, V> script, Action<D, V> inItsPlace) where D : Delegate
    {
        try
        {
            if (StandIns == null)
                script(function, values);
            else if (StandIns.TryGetValue(function, out var standIn))
                inItsPlace((D)standIn, values);
        }
        catch (ScriptException e)
        {
            Failed(function, e);
        }
    }

    static R? Get<D, V, R>(string function, V values, Func<string, V, R?> script, Func<D, V, R?> inItsPlace) where D : Delegate
    {
        try
        {
            if (StandIns == null)
                return script(function, values);
            return StandIns.TryGetValue(function, out var standIn) ? inItsPlace((D)standIn, values) : default;
        }
        catch (ScriptException e)
        {
            Failed(function, e);
            return default;
        }
    }

    static void Failed(string function, ScriptException e) => Report($"The script function {function} failed: {e.Message}");
}
