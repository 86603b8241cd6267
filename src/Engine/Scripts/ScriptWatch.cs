namespace Quillmark.Engine;

using System.Diagnostics;
using Lua;

/// <summary>
/// Ends a script that runs without end. The interpreter counts its instructions anyway and asks here every so many, so that calls cost
/// nothing more.
/// </summary>
public sealed class ScriptWatch
{
    const int InstructionsBetweenLooks = 10_000;

    int turn, seen;
    long lastLook;
    TimeSpan spent;

    internal ScriptWatch(LuaState state) => state.SetHook(new LuaFunction("watch", (c, _) =>
    {
        Look();
        return new(c.Return());
    }), "", InstructionsBetweenLooks);

    /// <summary>A call of the game into the scripts, with all that it calls in turn, may take this long.</summary>
    public TimeSpan Longest { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>The game calls a script, or wakes a routine.</summary>
    internal void Begin() => turn++;

    /// <summary>For whatever may run long. A script can't catch what this throws.</summary>
    internal void Look()
    {
        var sinceLast = Stopwatch.GetElapsedTime(lastLook);
        lastLook = Stopwatch.GetTimestamp();
        if (turn != seen)
            (seen, spent) = (turn, TimeSpan.Zero);
        // So long a step is no script's: the process was halted, or the machine slept.
        else if ((spent += sinceLast < Longest / 5 ? sinceLast : Longest / 5) > Longest)
            throw new OperationCanceledException($"it ran for {spent.TotalSeconds:0.#} seconds without an end and was stopped");
    }
}
