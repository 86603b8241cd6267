namespace Quillmark.Desktop;

/// <summary>A figure's pose: a clip and the phase in it, and the degrees by which the figure is turned and leans to the right.</summary>
readonly record struct Stance(Clip Clip, float Phase, float Yaw, float Lean = 0f);

/// <summary>
/// A figure as it is drawn in this frame, with what has to be known in the next one. Places and sizes are in pixels. Gait is a number from
/// 0 to 1 that makes figures of one kind move differently.
/// </summary>
sealed class Shown(FigureRenderer renderer, Actor actor, float gait)
{
    public FigureRenderer Renderer => renderer;
    public Actor Actor => actor;
    public float Gait => gait;

    /// <summary>Whether the figure is in this frame.</summary>
    public bool IsSeen;
    public Figure Figure = null!;

    /// <summary>Where the sprite comes from.</summary>
    public FigureCache Cache = null!;
    public Stance Stance;
    public Sprite Sprite;

    /// <summary>Where the rules have the figure's feet, and where they are drawn.</summary>
    public Vector2 True, Place;

    /// <summary>Pixels for a figure height of 1, and the scale of the sprite.</summary>
    public float Height, Scale;

    /// <summary>Opacity.</summary>
    public float Presence = 1f;

    /// <summary>The gun in the figure's hand, relative to its feet.</summary>
    public Barrel Barrel;

    /// <summary>How far <see cref="Room"/> has moved the figure from its true place, in units of the field.</summary>
    public Vector2 Aside;

    /// <summary>The side to which the figure looks: 1 right, -1 left, 0 before it is first drawn.</summary>
    public float Facing;

    /// <summary>When the figure last began to reel under a blow.</summary>
    public float ReeledAt = float.MinValue;

    /// <summary>When the figure was beaten, and whether it has vanished in a cloud since.</summary>
    public float? BeatenAt;
    public bool IsGone;

    /// <summary>Height from the feet to the head.</summary>
    public float Tall => Height * Figure.Text.Height;

    /// <summary>How high it flies, until it falls.</summary>
    public float Air => IsUp ? Height * Figure.Text.Hover : 0f;

    /// <summary>Middle of the sprite, however the figure leans, and the mean of the sprite's width and height.</summary>
    public Vector2 Middle => At((new Vector2(Sprite.Width, Sprite.Height) / 2f - Sprite.Anchor) * Scale);
    public float Size => (Sprite.Width + Sprite.Height) / 2f * Scale;

    /// <summary>Middle of the body, whatever the figure holds out to one side.</summary>
    public Vector2 Chest => At(new Vector2(0f, -0.45f * Tall - Air));

    public Vector2 Muzzle => Place + Barrel.Muzzle;
    public bool HasGun => Figure.Text.Attack == "gun";
    public bool IsStatic => Figure.Text.Rig == Rig.Static;

    /// <summary>Whether the figure fights, and is still on its feet.</summary>
    public bool Fights => actor.Side != Side.None && actor.Part != Part.Thing && IsUp;
    public bool IsUp => renderer is { Clip: not Clip.Death, IsBroken: false };

    /// <summary>Returns the place at an offset from the feet, turned as the figure leans.</summary>
    Vector2 At(Vector2 way) => Place + Vector2.Transform(way, Matrix3x2.CreateRotation(Stance.Lean * Space.DegToRad));
}
