namespace Quillmark.Engine;

/// <summary>
/// Effects for great moments: the picture halts, slows down, shakes, comes closer, or shows black figures. They change how fast frames are
/// shown, never what happens in them. Times are unscaled seconds.
/// </summary>
public static class Moment
{
    /// <summary>Pace while the picture halts: above 0, so that the game doesn't seem to hang.</summary>
    const float HaltedPace = 0.03f;

    /// <summary>Seconds from slow motion back to full speed.</summary>
    const float Recovery = 0.35f;

    /// <summary>Seconds after the spotlight for which the name of its unit is still shown.</summary>
    const float NameStays = 1.5f;

    /// <summary>Seconds for which a victory is cheered.</summary>
    public const float CheerEnds = 3.6f;

    static float halted, slow, slowPace = 1f, shake, shakeAge, shadow, shadowLife = 1f, spot, spotLife = 1f, debut, close,
        cheer = CheerEnds;

    /// <summary>Whether a window calls <see cref="Pass"/>; without one, a close-up would never end.</summary>
    static bool isWatched;

    static Moment() => World.OnReset(static () =>
    {
        RestartScene();
        isWatched = false;
    });

    /// <summary>Ends all effects of the last scene, or of its last part.</summary>
    public static void RestartScene() =>
        (halted, slow, shake, shakeAge, shadow, spot, debut, close, cheer, Ending) =
            (0f, 0f, 0f, 0f, 0f, 0f, 0f, 0f, CheerEnds, default);

    /// <summary>Speed at which frames are shown: 1 is full speed.</summary>
    public static float Pace => halted > 0f ? HaltedPace
        : slow <= 0f ? 1f : Space.Lerp(1f, slowPace, Math.Clamp(slow / Recovery, 0f, 1f));

    /// <summary>Offset of the shaken field, in pixels of a view of 1280. It never moves up, which would show what lies below it.</summary>
    public static Vector2 Aside => shake <= 0f || !Display.CanShake ? Vector2.Zero
        : new Vector2(MathF.Sin(shakeAge * 71f), MathF.Abs(MathF.Sin(shakeAge * 53f + 1f))) * shake;

    /// <summary>How black all figures are before a bright ground, 0 to 1, and where the light comes from.</summary>
    public static float Shadow => Math.Clamp(shadow / shadowLife, 0f, 1f);
    public static Vector3 ShadowPlace { get; private set; }

    /// <summary>Whether that light is warm, for a success of the player, or cold, for a loss.</summary>
    public static bool IsGood { get; private set; }

    /// <summary>How dark the field is outside of the spotlight, 0 to 1, and where the spotlight is.</summary>
    public static float Spot => spot <= 0f ? 0f : Math.Clamp(MathF.Min(spot, spotLife - spot) / 0.25f, 0f, 1f);
    public static Vector3 SpotPlace { get; set; }

    /// <summary>Units around the spotlight's place within which others are lit, too.</summary>
    public static float SpotReach { get; private set; }

    /// <summary>
    /// How clearly the unit in the spotlight must be seen, 0 to 1: nothing covers it, not even darkness, until its name has been read.
    /// </summary>
    public static float Debut => Math.Clamp(debut / 0.25f, 0f, 1f);

    /// <summary>Whether the camera shows a place from close up, where that is, and how many times closer than usual.</summary>
    public static bool IsClose => close > 0f;
    public static Vector3 ClosePlace { get; set; }
    public static float CloseZoom { get; private set; } = 1f;

    /// <summary>Seconds since the towers fired confetti for a victory; null when none is in the air.</summary>
    public static float? Cheer => cheer is > 0f and < CheerEnds ? cheer : null;

    /// <summary>Whether a victory is celebrated: from the fall of the enemies' leader until the end of the cheers.</summary>
    public static bool IsWon => cheer < CheerEnds;

    /// <summary>How the tale ends for the fallen leader, and the name of his figure. Null: the tale's prize is shown instead.</summary>
    public static (string How, string Who)? Ending { get; private set; }

    public static void Celebrate(float delay, (string How, string Who)? ending = null) => (cheer, Ending) = (-delay, ending);

    public static void Halt(float seconds) => halted = MathF.Max(halted, seconds);

    /// <summary>Shows frames at a slower pace for some seconds, then returns to full speed.</summary>
    public static void Slow(float pace, float seconds) => (slowPace, slow) = (pace, seconds + Recovery);

    /// <summary>Shakes the field by so many pixels at most. A weaker shake never reduces a stronger one.</summary>
    public static void Shake(float pixels) => shake = MathF.Max(shake, pixels);

    public static void CastShadows(Vector3 from, float seconds, bool isGood) =>
        (ShadowPlace, shadow, shadowLife, IsGood) = (from, seconds, seconds * 0.6f, isGood);

    public static void ShineOn(Vector3 place, float seconds, float reach = 4f) =>
        (SpotPlace, spot, spotLife, SpotReach, debut) = (place, seconds, seconds, reach, seconds + NameStays);

    /// <summary>Brings the camera closer for some seconds; for fewer at a faster game speed.</summary>
    public static void CloseIn(Vector3 place, float zoom, float seconds) =>
        (ClosePlace, CloseZoom, close) = (place, zoom, isWatched ? seconds / Clock.Scale : 0f);

    /// <summary>Advances the effects; called by the window before each picture.</summary>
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
        debut = MathF.Max(0f, debut - seconds);
        close = MathF.Max(0f, close - seconds);
        cheer = MathF.Min(CheerEnds, cheer + seconds);
    }
}
