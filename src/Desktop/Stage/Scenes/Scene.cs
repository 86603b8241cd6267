namespace Quillmark.Desktop;

/// <summary>With what all scenes draw.</summary>
sealed record Props(View View, Cast Cast, Pictures Pictures);

/// <summary>
/// What one kind of place makes of those who are in it: where each is drawn, what he does, in which light, and what is drawn behind,
/// between and before them. This one is a street, a room or a list, where nobody fights; each kind of fight has a class of its own.
/// </summary>
class Scene(Props props)
{
    protected View View => props.View;
    protected Cast Cast => props.Cast;
    protected Pictures Pictures => props.Pictures;

    /// <summary>Units that somebody of the usual height takes: his pictures are baked for that.</summary>
    public virtual float UsualHeight => 3f;

    /// <summary>How much larger than he is somebody is drawn.</summary>
    public virtual float SizeOf(Shown one) => 1f;

    /// <summary>Where they stand, as soon as all are there.</summary>
    public virtual void Arrange() { }

    public virtual Stance StanceOf(Shown one) =>
        new(one.Renderer.Clip, one.Renderer.Phase, View.YawOf(one.Renderer.Transform, one.Figure), one.Renderer.Spin);

    /// <summary>In pixels from the top: whoever has more is drawn later.</summary>
    public virtual float DepthOf(Shown one) => one.Place.Y;

    /// <summary>How much one sees of somebody, and what is left of his colours.</summary>
    public virtual float PresenceOf(Shown one) => 1f;
    public virtual Vector4 LightOn(Shown one) => Vector4.One;

    /// <summary>How much one sees of what somebody casts.</summary>
    public virtual float ShareOf(ParticleSystem system) => 1f;

    /// <summary>One looks at those who fight, not down on them.</summary>
    public virtual bool IsFromFront => false;

    /// <summary>Some of them stand on a wall, and what is cast there lies on it.</summary>
    public virtual bool HasWall => false;

    /// <summary>The player himself has to leave the ground on which something will strike.</summary>
    public virtual bool MustBeLeft => false;

    /// <summary>On the ground, below all shadows.</summary>
    public virtual void DrawOnGround() { }

    /// <summary>Right behind somebody, and right before him.</summary>
    public virtual void DrawBehind(Shown one) { }
    public virtual void DrawBefore(Shown one) { }

    /// <summary>Before everybody.</summary>
    public virtual void DrawBefore() { }
}
