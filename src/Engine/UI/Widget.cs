namespace Quillmark.Engine;

/// <summary>A rectangle of the interface: takes part in layout, fading and touches. Pictures and texts build on it.</summary>
public class Widget : UIRect
{
    static int created;

    int width = 100, height = 100, depth;
    Vector4 color = Vector4.One;
    float finalAlpha;
    int seenFade = -1;

    public int Width
    {
        get => width;
        set
        {
            if (Changes(ref width, value))
                Resized();
        }
    }

    public int Height
    {
        get => height;
        set
        {
            if (Changes(ref height, value))
                Resized();
        }
    }

    /// <summary>Exact bits are kept: thousandths in a picture's colour mark it as grey.</summary>
    public Vector4 Color
    {
        get => color;
        set
        {
            if (color == value)
                return;
            if (color.W != value.W)
                Fading.Version++;
            color = value;
        }
    }

    [RunTime]
    public float Alpha
    {
        get => color.W;
        set => Color = color with { W = value };
    }

    /// <summary>Widgets with a higher depth lie on top within their panel; of equal depths, the one created later.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            if (Changes(ref depth, value))
                Panel?.MarkStale();
        }
    }

    /// <summary>Where the object's place lies in the rectangle: (0,0) lower left, (1,1) upper right.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    [RunTime] public Panel? Panel { get; private set; }

    /// <summary>The draw call that draws the widget, or null if it shows nothing.</summary>
    [RunTime] public DrawCall? DrawCall { get; internal set; }

    /// <summary>Widgets of the same material may share a draw call. Null draws nothing.</summary>
    internal virtual string? Material => null;

    /// <summary>Order among equal depths: a template's later objects lie on top, whichever of them is shown first.</summary>
    internal int CreationNumber { get; } = ++created;

    /// <summary>The alpha, multiplied by that of everything above. Computed again only after a fade or a change of parents.</summary>
    public float FinalAlpha
    {
        get
        {
            if (seenFade != Fading.Version)
                (finalAlpha, seenFade) = (color.W * Fading.From(Transform, except: this), Fading.Version);
            return finalAlpha;
        }
    }

    public override (Vector2 Min, Vector2 Max) LocalRect
    {
        get
        {
            var size = new Vector2(Width, Height);
            return (-Pivot * size, (Vector2.One - Pivot) * size);
        }
    }

    /// <summary>The middle of the rectangle in the object's own units.</summary>
    public Vector3 LocalCenter => new((0.5f - Pivot.X) * Width, (0.5f - Pivot.Y) * Height, 0f);

    protected override void SetRect(Vector2 min, Vector2 max)
    {
        (Width, Height) = ((int)MathF.Round(max.X - min.X), (int)MathF.Round(max.Y - min.Y));
        Transform.LocalPosition = new Vector3(min + (max - min) * Pivot, Transform.LocalPosition.Z);
    }

    public bool Contains(Vector3 world)
    {
        var local = Transform.InverseTransformPoint(world);
        var (min, max) = LocalRect;
        return local.X >= min.X && local.X <= max.X && local.Y >= min.Y && local.Y <= max.Y;
    }

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        FindPanel();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        Panel?.Leave(this);
        (Panel, DrawCall) = (null, null);
    }

    internal override void OnReparented()
    {
        base.OnReparented();
        Fading.Version++;
        FindPanel();
    }

    internal void FindPanel()
    {
        var nearest = IsRunning ? Panel.Above(Transform) : null;
        if (nearest == Panel)
            return;
        Panel?.Leave(this);
        (Panel, DrawCall) = (nearest, null);
        Panel?.Join(this);
    }

    private protected virtual void Resized() => SizeVersion++;
}

/// <summary>Multiplies alphas from the root down. One version number tells whether any alpha has changed.</summary>
public static class Fading
{
    internal static int Version;

    /// <summary>Returns the final alpha of the nearest widget or panel from an object upwards; 1 if there is none.</summary>
    public static float From(Transform? at, Widget? except = null)
    {
        for (; at != null; at = at.Parent)
        {
            if (at.SceneObject.Get<Widget>() is { } widget && widget != except)
                return widget.FinalAlpha;
            if (at.SceneObject.Get<Panel>() is { } panel)
                return panel.FinalAlpha;
        }
        return 1f;
    }
}
