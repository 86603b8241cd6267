namespace Quillmark.Desktop;

/// <summary>
/// What somebody does in a picture: a clip and how far he is in it, and the degrees by which he is turned and leans to the right.
/// </summary>
readonly record struct Stance(Clip Clip, float Phase, float Yaw, float Lean = 0f);

/// <summary>
/// Somebody as he is drawn in this picture, and what the painter knows of him from one picture to the next. Places and sizes are in pixels.
/// Of many alike each has a gait of his own, from 0 to 1.
/// </summary>
sealed class Shown(FigureRenderer renderer, Actor actor, float gait)
{
    public FigureRenderer Renderer => renderer;
    public Actor Actor => actor;
    public float Gait => gait;

    /// <summary>He is in this picture.</summary>
    public bool IsSeen;
    public Figure Figure = null!;

    /// <summary>What has painted him.</summary>
    public FigureCache Cache = null!;
    public Stance Stance;
    public Sprite Sprite;

    /// <summary>Where his feet truly are, and where they are drawn.</summary>
    public Vector2 True, Place;

    /// <summary>Of a figure of height 1, and of each pixel of his sprite.</summary>
    public float Height, Scale;

    /// <summary>How much of him one sees.</summary>
    public float Presence = 1f;

    /// <summary>The gun in his hand, from his feet.</summary>
    public Barrel Barrel;

    /// <summary>How far he has stepped aside, in units of the field.</summary>
    public Vector2 Aside;

    /// <summary>To which side he looks: 1 to the right, -1 to the left, 0 while nobody has looked at him.</summary>
    public float Facing;

    /// <summary>When he was last seen to reel under a blow.</summary>
    public float ReeledAt = float.MinValue;

    /// <summary>When he was beaten, and whether he has gone off in a cloud since.</summary>
    public float? BeatenAt;
    public bool IsGone;

    /// <summary>From his feet to his head.</summary>
    public float Tall => Height * Figure.Text.Height;

    /// <summary>Of all that one sees of him, however he leans; and half of its breadth and height together.</summary>
    public Vector2 Middle => At((new Vector2(Sprite.Width, Sprite.Height) / 2f - Sprite.Anchor) * Scale);
    public float Size => (Sprite.Width + Sprite.Height) / 2f * Scale;

    /// <summary>In the midst of his body, whatever he holds out to one side.</summary>
    public Vector2 Chest => At(new Vector2(0f, -0.45f * Tall));

    public Vector2 Muzzle => Place + Barrel.Muzzle;
    public bool HasGun => Figure.Text.Attack == "gun";
    public bool IsStatic => Figure.Text.Rig == Rig.Static;

    /// <summary>He fights, and is still on his feet.</summary>
    public bool Fights => actor.Side != Side.None && actor.Part != Part.Thing && IsUp;
    public bool IsUp => renderer is { Clip: not Clip.Death, IsBroken: false };

    /// <summary>A way from his feet, turned as he leans.</summary>
    Vector2 At(Vector2 way) => Place + Vector2.Transform(way, Matrix3x2.CreateRotation(Stance.Lean * Space.DegToRad));
}
