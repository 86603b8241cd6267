namespace Quillmark.Engine;

/// <summary>An animation of a figure, computed from its phase: there are no keyframe files.</summary>
public enum Clip
{
    Idle,
    Walk,
    Attack,
    Cast,
    Shoot,
    Hit,
    Stun,
    Death,
    Win,

    /// <summary>Stands ready between two blows.</summary>
    Guard,

    /// <summary>A blow at close quarters: the weapon is drawn back, rests on the opponent for a while, and swings on.</summary>
    Reach,

    /// <summary>Like <see cref="Reach"/>, but from below.</summary>
    Rise,

    /// <summary>Like <see cref="Reach"/>, but after a full turn.</summary>
    Spin,

    /// <summary>Struck by a leader: thrown back, but still facing him and ready for the next blow.</summary>
    Brace,

    /// <summary>Struck by a gun: bent by the shot, but with eyes and weapon on the gunner.</summary>
    Defy,

    /// <summary>A blow out of a leap: the weapon comes down from above the head.</summary>
    Cleave,
}

/// <summary>Timing of the clips: the same for every figure.</summary>
public static class ClipInfo
{
    static readonly (float Seconds, bool Loops, float Strike)[] clips =
    [
        (1.8f, true, 0f), (0.62f, true, 0f), (0.56f, false, 0.42f), (0.95f, false, 0.52f), (0.60f, false, 0.52f),
        (0.34f, false, 0f), (1.4f, true, 0f), (0.80f, false, 0f), (0.80f, true, 0f), (0.90f, true, 0f),
        (0.85f, false, 0.5f), (0.85f, false, 0.5f), (0.85f, false, 0.5f), (0.60f, false, 0f), (0.60f, false, 0f),
        (0.85f, false, 0.5f),
    ];

    public static float Seconds(this Clip clip) => clips[(int)clip].Seconds;

    public static bool Loops(this Clip clip) => clips[(int)clip].Loops;

    /// <summary>Phase in which a blow lands or a shot leaves.</summary>
    public static float Strike(this Clip clip) => clips[(int)clip].Strike;
}

/// <summary>A figure of content/Figures in the scene. It faces along its forward axis.</summary>
public sealed class FigureRenderer : Renderer
{
    public string Figure { get; set; } = "";

    /// <summary>Name of a figure that is shown instead, or null.</summary>
    [RunTime] public string? Costume { get; set; }

    /// <summary>Suffix of a figure's name for its twin: the same figure in other clothes.</summary>
    public const string Twin = "~";

    /// <summary>Name of the figure that is shown.</summary>
    public string Seen => Costume ?? Figure;

    /// <summary>Units of the scene for a figure height of 1.</summary>
    public float UnitsPerHeight { get; set; } = 3f;

    /// <summary>Largest extent to each side and upwards, in units; zero for any. A figure that would exceed it is drawn smaller.</summary>
    public Vector2 Room { get; set; }

    [RunTime] public Clip Clip { get; set; }

    /// <summary>0 to 1 within the clip.</summary>
    [RunTime] public float Phase { get; set; }

    /// <summary>Strength of the flash after a blow: 1 at first, fading by itself.</summary>
    [RunTime] public float Flash { get; set; }

    /// <summary>Share of the figure that is hidden under water.</summary>
    [RunTime] public float Submerged { get; set; }

    /// <summary>How flat the figure is pressed, as a share of its height; below 0 it is stretched.</summary>
    [RunTime] public float Press { get; set; }

    /// <summary>Degrees by which the figure leans to the right.</summary>
    [RunTime] public float Spin { get; set; }

    /// <summary>Height of the figure above its shadow.</summary>
    [RunTime] public float Lift { get; set; }

    /// <summary>Whether the figure has broken into pieces, which fly from where it stood.</summary>
    [RunTime] public bool IsBroken { get; set; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        (IsBroken, Costume, Submerged, Press, Lift, Spin) = (false, null, 0f, 0f, 0f, 0f);
    }

    protected internal override void OnFrame()
    {
        if (Flash > 0f)
            Flash = MathF.Max(0f, Flash - Clock.Delta / 0.09f);
    }
}
