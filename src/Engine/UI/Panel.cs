namespace Quillmark.Engine;

/// <summary>Neighbouring widgets of a panel that are drawn in one go. Effects put themselves before or behind it by its numbers.</summary>
public sealed class DrawCall
{
    public int SortingOrder { get; internal set; }
    public int RenderQueue { get; internal set; }
    public Panel Panel { get; internal init; } = null!;
}

public enum Clipping
{
    None,

    /// <summary>Fades out towards the edges of the clip rectangle.</summary>
    Soft,
}

/// <summary>
/// Draws the widgets below it, up to the next panel. Panels lie over each other by depth; inside a panel, widgets do.
/// </summary>
public sealed class Panel : UIRect
{
    static readonly List<Panel> panels = [];
    static bool isListStale;

    readonly List<Widget> widgets = [];
    readonly List<DrawCall> drawCalls = [];
    bool isStale = true;
    int depth;
    float alpha = 1f;

    static Panel() => World.OnReset(panels.Clear);

    /// <summary>All that are on show, lowest first.</summary>
    public static IReadOnlyList<Panel> All
    {
        get
        {
            if (isListStale)
            {
                isListStale = false;
                // Equal depths keep their order of appearance.
                var sorted = panels.OrderBy(static p => p.depth).ToArray();
                panels.Clear();
                panels.AddRange(sorted);
            }
            return panels;
        }
    }

    public int Depth
    {
        get => depth;
        set
        {
            if (depth == value)
                return;
            depth = value;
            isListStale = true;
        }
    }

    public float Alpha
    {
        get => alpha;
        set => alpha = Math.Clamp(value, 0f, 1f);
    }

    /// <summary>With everything above it.</summary>
    public float FinalAlpha => alpha * (Transform.Parent?.SceneObject.GetInParents<Panel>(includeInactive: true)?.FinalAlpha ?? 1f);

    public Clipping Clipping { get; set; }

    /// <summary>Size of the clip rectangle, or of the panel for those who are anchored to it.</summary>
    public Vector2 ClipSize { get; set; }

    public Vector2 ClipCenter { get; set; }

    /// <summary>Width of the fading edge.</summary>
    public Vector2 ClipSoftness { get; set; }

    /// <summary>Scrolling moves the panel one way and this the other: the window stands still.</summary>
    public Vector2 ClipOffset { get; set; }

    /// <summary>Centre x and y, half width and half height, in the panel's own units.</summary>
    public Vector4 ClipRange => new(ClipCenter.X + ClipOffset.X, ClipCenter.Y + ClipOffset.Y, ClipSize.X / 2f, ClipSize.Y / 2f);

    public IReadOnlyList<Widget> Widgets
    {
        get
        {
            Refresh();
            return widgets;
        }
    }

    public IReadOnlyList<DrawCall> DrawCalls => drawCalls;

    /// <summary>Place in the list of all panels, or -1.</summary>
    public int Index => ((List<Panel>)All).IndexOf(this);

    /// <summary>Behaviours that sort something between the widgets; asked after each panel's draw calls have their numbers.</summary>
    [RunTime] public List<Action> SortHandlers { get; } = [];

    /// <summary>The whole screen in this panel's units.</summary>
    public Vector2 WindowSize => (UIRoot.Current?.Size ?? new Vector2(Screen.Width, Screen.Height)) / new Vector2(MathF.Max(1e-6f, Transform.Scale.X), MathF.Max(1e-6f, Transform.Scale.Y));

    public override (Vector2 Min, Vector2 Max) LocalRect
    {
        get
        {
            var size = ClipSize == Vector2.Zero ? UIRoot.Current?.Size ?? new Vector2(1080f, 1920f) : ClipSize;
            return (ClipCenter + ClipOffset - size / 2f, ClipCenter + ClipOffset + size / 2f);
        }
    }

    protected override void SetRect(Vector2 min, Vector2 max)
    {
        if (ClipSize == max - min && Transform.LocalPosition.X == (min.X + max.X) / 2f && Transform.LocalPosition.Y == (min.Y + max.Y) / 2f)
            return;
        ClipSize = max - min;
        ClipCenter = Vector2.Zero;
        Transform.LocalPosition = new Vector3((min + max) / 2f, Transform.LocalPosition.Z);
        SizeVersion++;
    }

    /// <summary>Whether a point of the interface lies in the part that can be seen.</summary>
    public bool IsVisibleAt(Vector3 world)
    {
        if (Clipping == Clipping.Soft)
        {
            var local = Transform.InverseTransformPoint(world);
            var range = ClipRange;
            if (MathF.Abs(local.X - range.X) > range.Z || MathF.Abs(local.Y - range.Y) > range.W)
                return false;
        }
        return Transform.Parent?.SceneObject.GetInParents<Panel>()?.IsVisibleAt(world) ?? true;
    }

    internal void Join(Widget widget)
    {
        widgets.Add(widget);
        isStale = true;
    }

    internal void Leave(Widget widget)
    {
        widgets.Remove(widget);
        isStale = true;
    }

    internal void MarkStale() => isStale = true;

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        panels.Add(this);
        isListStale = true;
        TakeOver();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        panels.Remove(this);
        TakeOver();
    }

    /// <summary>Widgets below belong to the nearest panel: look again when one comes, goes or moves.</summary>
    void TakeOver()
    {
        foreach (var widget in SceneObject.GetAllInChildren<Widget>())
            widget.FindPanel();
    }

    void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        var sorted = widgets.OrderBy(static w => w.Depth).ToArray();
        widgets.Clear();
        widgets.AddRange(sorted);
        drawCalls.Clear();
        string? material = null;
        foreach (var widget in widgets)
        {
            if (widget.Material == null)
            {
                widget.DrawCall = null;
                continue;
            }
            if (widget.Material != material)
                drawCalls.Add(new DrawCall { Panel = this });
            (material, widget.DrawCall) = (widget.Material, drawCalls[^1]);
        }
    }

    /// <summary>
    /// Gives every draw call its numbers: the order is the panel's place in the list; queues rise by three, so that effects fit between.
    /// </summary>
    internal static void RunPass()
    {
        var queue = 3000;
        var all = All;
        for (var i = 0; i < all.Count; i++)
        {
            var panel = all[i];
            panel.Refresh();
            foreach (var call in panel.drawCalls)
                (call.SortingOrder, call.RenderQueue) = (i, queue += 3);
            for (var handler = 0; handler < panel.SortHandlers.Count; handler++)
                panel.SortHandlers[handler]();
        }
    }
}
