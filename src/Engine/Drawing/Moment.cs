namespace Quillmark.Engine;

/// <summary>
/// The great moments, as they are seen: the picture halts, runs slowly, shakes, turns into a play of shadows. It shows the same frames as
/// ever, only fewer of them in a second; what happens in them isn't touched. Counted in the player's own seconds.
/// </summary>
public static class Moment
{
    /// <summary>While the picture halts it still creeps, so that it never looks hung.</summary>
    const float HaltedPace = 0.03f;

    /// <summary>How long it takes to come back to full speed.</summary>
    const float Recovery = 0.35f;

    /// <summary>So long a victory is cheered.</summary>
    public const float CheerEnds = 3.6f;

    static float halted, slow, slowPace = 1f, shake, shakeAge, shadow, shadowLife = 1f, spot, spotLife = 1f, close, cheer = CheerEnds;

    /// <summary>Without a window nothing passes, and no camera would ever go back.</summary>
    static bool isWatched;

    static Moment() => World.OnReset(static () =>
    {
        RestartScene();
        isWatched = false;
    });

    /// <summary>What the last scene, or the last part of it, ended with is over.</summary>
    public static void RestartScene() =>
        (halted, slow, shake, shakeAge, shadow, spot, close, cheer, Ending) = (0f, 0f, 0f, 0f, 0f, 0f, 0f, CheerEnds, default);

    /// <summary>Frames shown for each that is due: 1 at full speed.</summary>
    public static float Pace => halted > 0f ? HaltedPace
        : slow <= 0f ? 1f : Space.Lerp(1f, slowPace, Math.Clamp(slow / Recovery, 0f, 1f));

    /// <summary>How far the field is aside, in pixels of a view of 1280. Never higher: one would see below it.</summary>
    public static Vector2 Aside => shake <= 0f || !Display.CanShake ? Vector2.Zero
        : new Vector2(MathF.Sin(shakeAge * 71f), MathF.Abs(MathF.Sin(shakeAge * 53f + 1f))) * shake;

    /// <summary>1 when all figures are black before a bright ground, 0 when all is as usual; and where the light comes from.</summary>
    public static float Shadow => Math.Clamp(shadow / shadowLife, 0f, 1f);
    public static Vector3 ShadowPlace { get; private set; }

    /// <summary>Warm light for what the player has won, cold for what he has lost.</summary>
    public static bool IsGood { get; private set; }

    /// <summary>How dark the field is outside a round of light, and where that lies.</summary>
    public static float Spot => spot <= 0f ? 0f : Math.Clamp(MathF.Min(spot, spotLife - spot) / 0.25f, 0f, 1f);
    public static Vector3 SpotPlace { get; set; }

    /// <summary>Whoever stands so many units around it is in the light, too.</summary>
    public static float SpotReach { get; private set; }

    /// <summary>Whether the camera shall be near to a place, where that is, and how many times closer than usual.</summary>
    public static bool IsClose => close > 0f;
    public static Vector3 ClosePlace { get; set; }
    public static float Closeness { get; private set; } = 1f;

    /// <summary>Seconds since the towers fired their paper snips for a victory; null when none are in the air.</summary>
    public static float? Cheer => cheer is > 0f and < CheerEnds ? cheer : null;

    /// <summary>From the fall of who led the enemies until all have cheered.</summary>
    public static bool IsWon => cheer < CheerEnds;

    /// <summary>What becomes of who has fallen, as his tale says it, and the name of his figure. Null: what the tale is about closes it.</summary>
    public static (string How, string Who)? Ending { get; private set; }

    public static void Celebrate(float delay, (string How, string Who)? ending = null) => (cheer, Ending) = (-delay, ending);

    public static void Halt(float seconds) => halted = MathF.Max(halted, seconds);

    /// <summary>So slow, for so long; then it takes up speed.</summary>
    public static void Slow(float pace, float seconds) => (slowPace, slow) = (pace, seconds + Recovery);

    /// <summary>Pixels of the widest swing. A lighter blow never calms a heavier one.</summary>
    public static void Shake(float pixels) => shake = MathF.Max(shake, pixels);

    public static void CastShadows(Vector3 from, float seconds, bool isGood) =>
        (ShadowPlace, shadow, shadowLife, IsGood) = (from, seconds, seconds * 0.6f, isGood);

    public static void ShineOn(Vector3 place, float seconds, float reach = 4f) =>
        (SpotPlace, spot, spotLife, SpotReach) = (place, seconds, seconds, reach);

    /// <summary>The camera comes closer, and goes back after so long. One who has set a faster pace waits less.</summary>
    public static void CloseIn(Vector3 place, float closeness, float seconds) =>
        (ClosePlace, Closeness, close) = (place, closeness, isWatched ? seconds / Clock.Scale : 0f);

    /// <summary>By the window, before each picture.</summary>
    public static void Pass(float seconds)
    {
        isWatched = true;
        if (halted > 0f)
            halted -= seconds;
        else
            slow = MathF.Max(0f, slow - seconds);
        shakeAge += seconds;
        shake = MathF.Max(0f, shake - (14f + shake * 3f) * seconds);
        shadow = MathF.Max(0f, shadow - seconds);
        spot = MathF.Max(0f, spot - seconds);
        close = MathF.Max(0f, close - seconds);
        cheer = MathF.Min(CheerEnds, cheer + seconds);
    }
}
