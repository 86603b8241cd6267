namespace Quillmark.Engine;

using System.Diagnostics;
using Lua;

/// <summary>
/// Ends a script that runs without end. The interpreter counts its instructions anyway and asks here every so many, so that calls cost
/// nothing more.
/// </summary>
public sealed class ScriptWatch
{
    const int InstructionsBetweenLooks = 10_000, StepsBetweenLooks = 1_000_000;

    /// <summary>Whoever waits looks after each of these.</summary>
    internal static readonly TimeSpan PieceOfWaiting = TimeSpan.FromMilliseconds(20);

    int turn, seen, steps;
    long lastLook;
    TimeSpan spent, worked;

    internal ScriptWatch(LuaState state) => state.SetHook(new LuaFunction("watch", (c, _) =>
    {
        Look();
        return new(c.Return());
    }), "", InstructionsBetweenLooks);

    /// <summary>A call of the game into the scripts, with all that it calls in turn, may take this long.</summary>
    public TimeSpan Longest { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>The game calls a script, or wakes a routine.</summary>
    internal void Begin() => turn++;

    /// <summary>For work in steps so small that a look at the clock would take longer.</summary>
    internal void Spend(int count)
    {
        if ((steps += count) < StepsBetweenLooks)
            return;
        steps = 0;
        Look();
    }

    /// <summary>
    /// For whatever may run long; while a script waits the game stands still as well. A script can't catch what this throws.
    /// </summary>
    internal void Look(TimeSpan waited = default)
    {
        var (sinceLast, work) = (Stopwatch.GetElapsedTime(lastLook), Environment.CpuUsage.TotalTime - worked);
        (lastLook, worked) = (Stopwatch.GetTimestamp(), worked + work);
        work += waited;
        if (turn != seen)
            (seen, spent) = (turn, TimeSpan.Zero);
        // Other time in which the process didn't work is no script's: it was halted, or others kept the machine busy.
        else if ((spent += sinceLast < work ? sinceLast : work) > Longest)
            throw new OperationCanceledException($"it ran for {spent.TotalSeconds:0.#} seconds without an end and was stopped");
    }
}
