namespace Quillmark.Desktop;

using System.Diagnostics;

/// <summary>How long pictures take, each with the game's own work before it, and what the longest ones did.</summary>
sealed class Measure
{
    const int MostTold = 5;

    readonly List<Picture> pictures = [];
    double firstPicture;
    double begun, drawing;
    long mostMemory;
    int collections;

    /// <summary>Milliseconds.</summary>
    readonly record struct Picture(double At, double Game, double Drawing, int Collections)
    {
        public double Whole => Game + Drawing;
    }

    static double Now => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    public void Begin() => (begun, collections) = (Now, GC.CollectionCount(0));

    public void BeginDrawing() => drawing = Now;

    public void End()
    {
        if (firstPicture == 0.0)
            firstPicture = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds;
        if (pictures.Count % 16 == 0)
            mostMemory = Math.Max(mostMemory, Environment.WorkingSet);
        pictures.Add(new Picture(Clock.Now, drawing - begun, Now - drawing, GC.CollectionCount(0) - collections));
    }

    /// <summary>Of all since the last report.</summary>
    public void Report(string part = "the rest")
    {
        if (pictures.Count == 0)
            return;
        var sorted = pictures.OrderBy(static p => p.Whole).ToArray();
        double Within(double share) => sorted[(int)(sorted.Length * share)].Whole;
        Log.Info(FormattableString.Invariant($"{part}: {sorted.Length} pictures of {Screen.Width} x {Screen.Height}, median {Within(0.5):0.0} ms, 99 % within {Within(0.99):0.0} ms; ")
            + FormattableString.Invariant($"the very first picture {firstPicture:0.00} s after the start"));
        Log.Info("  " + Memory());
        foreach (var (at, game, drawing, collections) in sorted.TakeLast(MostTold).Reverse())
            Log.Info(FormattableString.Invariant($"  at {at:0.00} s: {game:0.0} ms game, {drawing:0.0} ms drawing{(collections > 0 ? ", collected garbage" : "")}"));
        pictures.Clear();
    }

    /// <summary>What the system gave, and who holds it.</summary>
    string Memory()
    {
        var managed = GC.GetGCMemoryInfo();
        var (used, free) = NativeHeap.Size();
        var text = $"{Environment.WorkingSet >> 20} MB, at most {mostMemory >> 20}: {GC.GetTotalMemory(false) >> 20} of objects in a heap of "
            + $"{managed.TotalCommittedBytes >> 20}, {used >> 20} in the C library's ({Canvas.TotalBytes >> 20} of it pictures) and {free >> 20} free there";
        mostMemory = 0;
        return text;
    }
}
