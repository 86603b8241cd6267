namespace Quillmark.Engine;

using System.Diagnostics;

/// <summary>The game's time. A frame is always 0.02 s times the time scale, whatever the monitor does.</summary>
public static class Clock
{
    /// <summary>Seconds per frame and per physics step at time scale 1.</summary>
    public const float Step = 0.02f;

    /// <summary>Longest time in seconds that counts as one frame: in a longer one, the process was halted or the machine slept.</summary>
    const double LongestFrame = 0.25;

    static readonly Stopwatch sinceStart = Stopwatch.StartNew();
    static float physicsDue;
    static double lastFrame, sceneBegan;

    /// <summary>Speeds up or halts routines' waits, tweens, animators, particles and physics.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Scaled seconds of this frame.</summary>
    public static float Delta { get; private set; }

    /// <summary>Scaled seconds since the start.</summary>
    public static double Now { get; private set; }

    /// <summary>Scaled seconds since the current scene was loaded.</summary>
    public static float SinceSceneLoad => (float)(Now - sceneBegan);

    public static int FrameCount { get; private set; }

    /// <summary>Unscaled seconds of play since the start, counted in frames.</summary>
    public static double Played => FrameCount * (double)Step;

    /// <summary>Real seconds since the start of the process, unscaled. Tests may set the source.</summary>
    public static float RealTime => (float)RealTimeSource();

    public static Func<double> RealTimeSource { get; set; } = DefaultRealTime;

    /// <summary>Real seconds in which the game ran. Timeouts use it, so that a halted process doesn't count as waiting.</summary>
    public static double Waited { get; private set; }

    internal static void Advance()
    {
        var now = RealTimeSource();
        Waited += Math.Clamp(now - lastFrame, 0, LongestFrame);
        lastFrame = now;
        FrameCount++;
        Delta = Step * Scale;
        Now += Delta;
        physicsDue += Scale;
    }

    internal static int TakePhysicsSteps()
    {
        var steps = (int)(physicsDue + 0.0001f);
        physicsDue -= steps;
        return steps;
    }

    internal static void RestartScene() => sceneBegan = Now;

    internal static void Reset()
    {
        (Scale, Delta, Now, sceneBegan, FrameCount, physicsDue) = (1f, Step, 0, 0, 0, 0f);
        RealTimeSource = DefaultRealTime;
        (Waited, lastFrame) = (0, DefaultRealTime());
    }

    static double DefaultRealTime() => sinceStart.Elapsed.TotalSeconds;
}
