namespace Quillmark.Desktop;

using System.Diagnostics;

/// <summary>
/// Drawing something for the first time takes longer than a frame has. This class limits how much of that a frame does; the rest follows in
/// the next frames.
/// </summary>
static class Novelty
{
    /// <summary>Milliseconds that a frame spends on new things; and on figures that wouldn't be seen at all otherwise.</summary>
    const double Most = 2.5, MostForNewcomers = 10.0;

    /// <summary>Milliseconds that the game's own work may take before it reduces the time for new things.</summary>
    const double Usual = 8.0;

    static double spent;
    static bool hadTurn;

    /// <summary>Whether frames wait until they are complete: the very first one does, and all in a run in steps.</summary>
    public static bool Waits { get; set; } = true;

    /// <summary>Whether this frame has no time for more new things.</summary>
    public static bool IsEnough => !Waits && spent > Most;

    public static bool IsTooMuch => !Waits && spent > MostForNewcomers;

    /// <summary>Begins a frame. The longer the game's own work has taken, the less time is left for new things.</summary>
    public static void BeginDrawing(TimeSpan game)
    {
        spent = Math.Max(0.0, game.TotalMilliseconds - Usual);
        hadTurn = spent > MostForNewcomers;
    }

    /// <summary>Whether the caller may create a canvas as large as the window. This takes long, so only one may in each frame.</summary>
    public static bool TakeTurn()
    {
        var isFree = Waits || !hadTurn;
        hadTurn = true;
        return isFree;
    }

    /// <summary>Counts the time until the result is disposed of.</summary>
    public static Work Begin() => new(Stopwatch.GetTimestamp());

    public readonly ref struct Work(long begun)
    {
        public void Dispose() => spent += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }
}
