namespace Quillmark.Desktop;

/// <summary>The objects that all scenes draw with.</summary>
sealed record Props(View View, Cast Cast, Pictures Pictures);

/// <summary>
/// Decides for one kind of place how figures are drawn: where, in which stance and light, and with what behind, between and in front of
/// them. This class itself is for streets, rooms and lists, where nobody fights; each kind of fight has a class of its own.
/// </summary>
class Scene(Props props)
{
    protected View View => props.View;
    protected Cast Cast => props.Cast;
    protected Pictures Pictures => props.Pictures;

    /// <summary>Units that a figure of the usual height takes: this sets the size of all sprites.</summary>
    public virtual float UsualHeight => 3f;

    /// <summary>Factor by which a figure is drawn larger than it is.</summary>
    public virtual float SizeOf(Shown one) => 1f;

    /// <summary>Decides where the figures are drawn. Called when all of them are in the cast.</summary>
    public virtual void Arrange() { }

    public virtual Stance StanceOf(Shown one) =>
        new(one.Renderer.Clip, one.Renderer.Phase, View.YawOf(one.Renderer.Transform, one.Figure), one.Renderer.Spin);

    /// <summary>A figure's sorting order: figures with a higher one are drawn over all others, wherever they stand.</summary>
    public virtual int OrderOf(Shown one) => one.Renderer.SortingOrder;

    /// <summary>A figure's depth in pixels from the top: figures with a larger one are drawn later.</summary>
    public virtual float DepthOf(Shown one) => one.Place.Y;

    /// <summary>A figure's opacity, and the tint of its colours.</summary>
    public virtual float PresenceOf(Shown one) => 1f;
    public virtual Vector4 LightOn(Shown one) => Vector4.One;

    /// <summary>Opacity of an effect.</summary>
    public virtual float ShareOf(ParticleSystem system) => 1f;

    /// <summary>Whether fighters are seen from the front, not from above.</summary>
    public virtual bool IsFromFront => false;

    /// <summary>Whether some figures stand on a wall. Effects that are cast there lie on the wall.</summary>
    public virtual bool HasWall => false;

    /// <summary>Whether the commander moves across the field, and has to leave ground that will be struck.</summary>
    public virtual bool MustBeLeft => false;

    /// <summary>Draws on the ground, below all shadows.</summary>
    public virtual void DrawOnGround() { }

    /// <summary>Draws right behind a figure, and right in front of it.</summary>
    public virtual void DrawBehind(Shown one) { }
    public virtual void DrawBefore(Shown one) { }

    /// <summary>Draws in front of all figures.</summary>
    public virtual void DrawBefore() { }
}
