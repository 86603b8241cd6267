namespace Quillmark.Desktop;

using System.Diagnostics;

/// <summary>
/// What is drawn for the first time takes longer than a picture has. So each picture takes on only some of it, and the rest comes a moment
/// later.
/// </summary>
static class Novelty
{
    /// <summary>Milliseconds that a picture spends on it; and with those who else wouldn't be seen at all.</summary>
    const double Most = 4.0, MostForNewcomers = 10.0;

    static double spent;

    /// <summary>Whether a picture rather comes late than incomplete: the very first one, and all of a run in steps.</summary>
    public static bool Waits { get; set; } = true;

    /// <summary>Whether this picture has no time for more of it.</summary>
    public static bool IsEnough => !Waits && spent > Most;

    public static bool IsTooMuch => !Waits && spent > MostForNewcomers;

    /// <summary>Its number. Of each kind, one may be new in any.</summary>
    public static int Picture { get; private set; }

    public static void BeginPicture()
    {
        spent = 0.0;
        Picture++;
    }

    /// <summary>Counted until it is disposed of.</summary>
    public static Work Begin() => new(Stopwatch.GetTimestamp());

    public readonly ref struct Work(long begun)
    {
        public void Dispose() => spent += Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
    }
}
