namespace Quillmark.Engine;

using System.Diagnostics;
using Lua;

/// <summary>
/// Stops a script that runs without end. The interpreter counts instructions anyway and calls the watch after a fixed number of them, so
/// that script calls don't get slower.
/// </summary>
public sealed class ScriptWatch
{
    const int InstructionsBetweenLooks = 10_000, StepsBetweenLooks = 1_000_000;

    /// <summary>Longest wait without a look at the clock: blocking calls wait in pieces of this length.</summary>
    internal static readonly TimeSpan PieceOfWaiting = TimeSpan.FromMilliseconds(20);

    int turn, seen, steps;
    long lastLook;
    TimeSpan spent, worked;

    internal ScriptWatch(LuaState state) => state.SetHook(new LuaFunction("watch", (c, _) =>
    {
        Look();
        return new(c.Return());
    }), "", InstructionsBetweenLooks);

    /// <summary>Longest time for a call of the game into the scripts, with all nested calls.</summary>
    public TimeSpan Longest { get; set; } = TimeSpan.FromSeconds(5);

    /// <summary>Restarts the time: the game calls a script, or resumes a routine.</summary>
    internal void Begin() => turn++;

    /// <summary>Counts steps of work that are too small to look at the clock after each of them.</summary>
    internal void Spend(int count)
    {
        if ((steps += count) < StepsBetweenLooks)
            return;
        steps = 0;
        Look();
    }

    /// <summary>
    /// Stops a script that has taken too long. All long operations and waits call this. Scripts can't catch the exception.
    /// </summary>
    internal void Look(TimeSpan waited = default)
    {
        var (sinceLast, work) = (Stopwatch.GetElapsedTime(lastLook), Environment.CpuUsage.TotalTime - worked);
        (lastLook, worked) = (Stopwatch.GetTimestamp(), worked + work);
        work += waited;
        if (turn != seen)
            (seen, spent) = (turn, TimeSpan.Zero);
        // Time in which the process neither worked nor waited for the script doesn't count: it was halted, or the machine was busy.
        else if ((spent += sinceLast < work ? sinceLast : work) > Longest)
            throw new OperationCanceledException($"it ran for {spent.TotalSeconds:0.#} seconds without an end and was stopped");
    }
}
