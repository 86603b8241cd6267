namespace Quillmark.Desktop;

using System.Diagnostics;

/// <summary>
/// What is drawn for the first time takes longer than a picture has. So each picture takes on only some of it, and the rest comes a moment
/// later.
/// </summary>
static class Novelty
{
    /// <summary>Milliseconds that a picture spends on it; and with those who else wouldn't be seen at all.</summary>
    const double Most = 2.5, MostForNewcomers = 10.0;

    /// <summary>Milliseconds of the game's own work that a picture has room for.</summary>
    const double Usual = 8.0;

    static double spent;
    static bool hadTurn;

    /// <summary>Whether a picture rather comes late than incomplete: the very first one, and all of a run in steps.</summary>
    public static bool Waits { get; set; } = true;

    /// <summary>Whether this picture has no time for more of it.</summary>
    public static bool IsEnough => !Waits && spent > Most;

    public static bool IsTooMuch => !Waits && spent > MostForNewcomers;

    /// <summary>Where the game itself has taken long, this picture takes on nothing more.</summary>
    public static void BeginPicture(TimeSpan game)
    {
        spent = Math.Max(0.0, game.TotalMilliseconds - Usual);
        hadTurn = spent > MostForNewcomers;
    }

    /// <summary>A canvas as large as the window takes long to get: no two come in one picture.</summary>
    public static bool TakeTurn()
    {
        var isFree = Waits || !hadTurn;
        hadTurn = true;
        return isFree;
    }

    /// <summary>Counted until it is disposed of.</summary>
    public static Work Begin() => new(Stopwatch.GetTimestamp());

    public readonly ref struct Work(long begun)
    {
        public void Dispose() => spent += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }
}
