namespace Quillmark.Engine;

/// <summary>What a figure can do. Each clip is a function of its phase, so there are no key files.</summary>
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

    /// <summary>Between two blows, ready for the next.</summary>
    Guard,

    /// <summary>A blow as a painter shows it: the weapon is drawn back, lies on the other's body for a while, and swings on.</summary>
    Reach,

    /// <summary>The same from below.</summary>
    Rise,

    /// <summary>The same, out of a turn around himself.</summary>
    Spin,

    /// <summary>Struck by a leader, and no less dangerous: thrown back, but his face and his next blow are ready.</summary>
    Brace,

    /// <summary>Struck by a gun, and all the more angry: the shot bends him, but his eyes, jaws, claws and weapon are on whoever has fired it.</summary>
    Defy,

    /// <summary>Out of a leap, the weapon comes down from over his head.</summary>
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

    /// <summary>As whom he is dressed up, if he is.</summary>
    [RunTime] public string? Costume { get; set; }

    /// <summary>Behind a figure's name: the same one in other cloth, so that one knows him from his own twin.</summary>
    public const string Twin = "~";

    /// <summary>Whom one sees.</summary>
    public string Seen => Costume ?? Figure;

    /// <summary>Units of the scene for a figure height of 1.</summary>
    public float UnitsPerHeight { get; set; } = 3f;

    /// <summary>Units to each side and upwards that it may fill: whatever he wears or holds makes him smaller, so that nothing is cut off. Zero for any.</summary>
    public Vector2 Room { get; set; }

    [RunTime] public Clip Clip { get; set; }

    /// <summary>0 to 1 within the clip.</summary>
    [RunTime] public float Phase { get; set; }

    /// <summary>1 right after a blow; fades by itself.</summary>
    [RunTime] public float Flash { get; set; }

    /// <summary>The share of it that is under water, where nobody sees it.</summary>
    [RunTime] public float Depth { get; set; }

    /// <summary>How flat it is pressed, as a share of its height; below 0 it stretches.</summary>
    [RunTime] public float Press { get; set; }

    /// <summary>Degrees by which it leans to the right.</summary>
    [RunTime] public float Spin { get; set; }

    /// <summary>How far below it its shadow lies.</summary>
    [RunTime] public float Lift { get; set; }

    /// <summary>It has gone to pieces: they fly where it stood.</summary>
    [RunTime] public bool IsBroken { get; set; }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        (IsBroken, Costume, Depth, Press, Lift, Spin) = (false, null, 0f, 0f, 0f, 0f);
    }

    protected internal override void OnFrame()
    {
        if (Flash > 0f)
            Flash = MathF.Max(0f, Flash - Clock.Delta / 0.09f);
    }
}
