namespace Quillmark.Engine;

using System.Diagnostics;
using Lua;
using Lua.Runtime;

/// <summary>
/// "profiler": between its start and stop, every call from the game into the scripts is counted and timed. Stop writes the most expensive
/// functions to the log and forgets them.
/// </summary>
sealed class ProfilerModule
{
    const int Shown = 20;

    readonly Dictionary<LuaFunction, (int Calls, long Time)> records = [];

    public static void Open(ScriptHost host) => host.AddModule("profiler", new LuaTable
    {
        ["start"] = new LuaFunction("start", (c, _) =>
        {
            host.Profiler ??= new ProfilerModule();
            return new(c.Return());
        }),
        ["stop"] = new LuaFunction("stop", (c, _) =>
        {
            host.Profiler?.Report();
            host.Profiler = null;
            return new(c.Return());
        }),
    });

    /// <summary>Counts a call, with the time of all calls within it.</summary>
    public void Add(LuaValue called, long start)
    {
        if (!called.TryRead<LuaFunction>(out var function))
            return;
        var (calls, time) = records.GetValueOrDefault(function);
        records[function] = (calls + 1, time + Stopwatch.GetTimestamp() - start);
    }

    void Report()
    {
        foreach (var (function, (calls, time)) in records.OrderByDescending(static r => r.Value.Time).Take(Shown))
        {
            var place = function is LuaClosure { Proto: var text } ? $"{text.ChunkName.TrimStart('@')}:{text.LineDefined}" : function.Name;
            Log.Info(FormattableString.Invariant($"{time * 1000.0 / Stopwatch.Frequency,9:0.000} ms {calls,7} calls  {place}"));
        }
    }
}
