namespace Quillmark.Desktop;

using System.Diagnostics;
using System.Runtime;

/// <summary>Measures how long pictures take, each with the game's own work before it, and what made the longest ones long.</summary>
sealed class Measure
{
    const int MostTold = 8, MostCauses = 6, MostNames = 3;

    /// <summary>Milliseconds from which a picture visibly stutters, so that its causes are noted.</summary>
    const double Long = 30.0;

    readonly List<Picture> pictures = [];
    readonly List<Cost.Entry> costs = [];
    double firstPicture;
    double begun, drawing;
    TimeSpan collecting, compiling;
    (long Memory, string Holders) most;

    /// <summary>The program's processor time at the last report.</summary>
    TimeSpan worked;

    /// <summary>When a picture came, in seconds, and how long the game and the drawing took, in milliseconds.</summary>
    readonly record struct Picture(double At, double Game, double Drawing, string Causes)
    {
        public double Whole => Game + Drawing;
    }

    public Measure() => Cost.Listen(costs);

    static double Now => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    public void Begin()
    {
        (begun, collecting, compiling) = (Now, GC.GetTotalPauseDuration(), JitInfo.GetCompilationTime(currentThread: true));
        costs.Clear();
    }

    public void BeginDrawing() => drawing = Now;

    public void End()
    {
        if (firstPicture == 0.0)
            firstPicture = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        if (pictures.Count % 16 == 0 && Environment.WorkingSet is var memory && memory > most.Memory)
            most = (memory, Holders());
        var (game, drawn) = (drawing - begun, Now - drawing);
        pictures.Add(new Picture(Clock.Now, game, drawn, game + drawn > Long ? Causes() : ""));
    }

    /// <summary>Logs the pictures measured since the last report.</summary>
    public void Report(string part = "the rest")
    {
        if (pictures.Count == 0)
            return;
        var sorted = pictures.OrderBy(static p => p.Whole).ToArray();
        double Within(double share) => sorted[(int)(sorted.Length * share)].Whole;
        Log.Info(FormattableString.Invariant(
            $"{part}: {sorted.Length} pictures of {Screen.Width} x {Screen.Height}, median {Within(0.5):0.0} ms, ")
            + FormattableString.Invariant($"99 % within {Within(0.99):0.0} ms, {Worked() / sorted.Length:0.0} ms of processor time each; ")
            + FormattableString.Invariant($"the very first picture {firstPicture:0.00} s after the start"));
        Log.Info("  " + Memory());
        foreach (var (at, game, drawing, causes) in sorted.TakeLast(MostTold).Reverse())
            Log.Info(FormattableString.Invariant($"  at {at:0.00} s: {game:0.0} ms game, {drawing:0.0} ms drawing{causes}"));
        pictures.Clear();
    }

    /// <summary>Returns milliseconds of processor time since the last report. They hardly depend on the machine's other load.</summary>
    double Worked()
    {
        var before = worked;
        worked = Environment.CpuUsage.TotalTime;
        return (worked - before).TotalMilliseconds;
    }

    /// <summary>Returns the costliest kinds of work, each with its costliest items.</summary>
    string Causes()
    {
        costs.Add(new Cost.Entry("sweeping", "", (GC.GetTotalPauseDuration() - collecting).TotalMilliseconds));
        costs.Add(new Cost.Entry("compiling code", "", (JitInfo.GetCompilationTime(currentThread: true) - compiling).TotalMilliseconds));
        return ": " + string.Join(", ", Largest(costs.GroupBy(static cost => cost.Kind), MostCauses).Select(static kind =>
            FormattableString.Invariant($"{kind.Time:0} {kind.Costs.Key}") + (kind.Costs.First().Name == "" ? "" : " (" + string.Join(", ",
                Largest(kind.Costs.GroupBy(static cost => cost.Name), MostNames).Select(static name =>
                    FormattableString.Invariant($"{name.Time:0} {name.Costs.Key}")
                        + (name.Costs.Count() > 1 ? $" x {name.Costs.Count()}" : ""))) + ")")));
    }

    static IEnumerable<(double Time, IGrouping<string, Cost.Entry> Costs)> Largest(
        IEnumerable<IGrouping<string, Cost.Entry>> groups, int most) =>
        groups.Select(static costs => (Time: costs.Sum(static cost => cost.Time), costs)).Where(static group => group.Time >= 1.0)
            .OrderByDescending(static group => group.Time).Take(most);

    /// <summary>Returns the memory in use and what holds it, now and at the highest point since the last report.</summary>
    string Memory()
    {
        var text = $"{Environment.WorkingSet >> 20} MB: {Holders()}; at most {most.Memory >> 20}: {most.Holders}";
        most = default;
        return text;
    }

    static string Holders()
    {
        var managed = GC.GetGCMemoryInfo();
        var (used, free) = NativeHeap.Size();
        return $"{GC.GetTotalMemory(false) >> 20} of objects in a heap of {managed.TotalCommittedBytes >> 20}, "
            + $"{used >> 20} in the C library's ({Canvas.TotalBytes >> 20} of it pictures) and {free >> 20} free there";
    }
}
