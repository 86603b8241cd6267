namespace Quillmark.Engine;

/// <summary>A rectangle of the interface: takes part in layout, fading and touches. Pictures and texts build on it.</summary>
public class Widget : UIRect
{
    int width = 100, height = 100, depth;
    Vector4 color = Vector4.One;

    public int Width
    {
        get => width;
        set
        {
            if (width == value)
                return;
            width = value;
            Resized();
        }
    }

    public int Height
    {
        get => height;
        set
        {
            if (height == value)
                return;
            height = value;
            Resized();
        }
    }

    /// <summary>Exact values are kept: one of them says that the widget is shown in grey.</summary>
    public Vector4 Color
    {
        get => color;
        set => color = value;
    }

    [RunTime]
    public float Alpha
    {
        get => color.W;
        set => color.W = value;
    }

    /// <summary>Higher ones lie on top within their panel.</summary>
    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            Panel?.MarkStale();
        }
    }

    /// <summary>Where the object's place lies in the rectangle: (0,0) lower left, (1,1) upper right.</summary>
    public Vector2 Pivot { get; set; } = new(0.5f, 0.5f);

    [RunTime] public Panel? Panel { get; private set; }

    /// <summary>What currently draws it; null for a widget without a picture.</summary>
    [RunTime] public DrawCall? DrawCall { get; internal set; }

    /// <summary>Widgets of the same material may share a draw call. Null draws nothing.</summary>
    internal virtual string? Material => null;

    /// <summary>With the widgets and panels above it.</summary>
    public float FinalAlpha
    {
        get
        {
            var result = color.W;
            for (var at = Transform.Parent; at != null; at = at.Parent)
            {
                if (at.SceneObject.Get<Panel>() is { } panel)
                    return result * panel.FinalAlpha;
                if (at.SceneObject.Get<Widget>() is { } widget)
                    result *= widget.color.W;
            }
            return result;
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
        Panel = null;
    }

    internal override void OnReparented() => FindPanel();

    internal void FindPanel()
    {
        var nearest = IsRunning ? SceneObject.GetInParents<Panel>() : null;
        if (nearest is { IsRunning: false })
            nearest = nearest.Transform.Parent?.SceneObject.GetInParents<Panel>();
        if (nearest == Panel)
            return;
        Panel?.Leave(this);
        Panel = nearest;
        Panel?.Join(this);
    }

    private protected virtual void Resized() => SizeVersion++;
}
