namespace Quillmark.Engine;

/// <summary>A group of adjacent widgets in a panel, drawn together. Effects use its numbers to lie before or behind it.</summary>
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
/// Draws the widgets below its object, except those of other panels. The depth orders panels, and widgets within a panel.
/// </summary>
public sealed class Panel : UIRect
{
    static readonly List<Panel> panels = [];
    static bool isListStale;

    readonly List<Widget> widgets = [];
    readonly List<DrawCall> drawCalls = [];
    bool isStale = true;
    int index = -1, depth, seenFade = -1;
    float alpha = 1f, finalAlpha;
    Vector2 clipSize, clipOffset;

    static Panel() => World.OnReset(panels.Clear);

    /// <summary>All active panels, lowest first. Equal depths keep the order in which they were switched on.</summary>
    public static IReadOnlyList<Panel> All
    {
        get
        {
            if (!isListStale)
                return panels;
            isListStale = false;
            SortNearlySorted(panels, static (a, b) => a.depth > b.depth);
            for (var i = 0; i < panels.Count; i++)
                panels[i].index = i;
            return panels;
        }
    }

    public int Depth
    {
        get => depth;
        set
        {
            if (Changes(ref depth, value))
                isListStale = true;
        }
    }

    public float Alpha
    {
        get => alpha;
        set
        {
            var clean = Math.Clamp(value, 0f, 1f);
            if (Changes(ref alpha, clean))
                Fading.Version++;
        }
    }

    /// <summary>The alpha, multiplied by that of everything above the panel.</summary>
    public float FinalAlpha
    {
        get
        {
            if (seenFade != Fading.Version)
                (finalAlpha, seenFade) = (alpha * Fading.From(Transform.Parent), Fading.Version);
            return finalAlpha;
        }
    }

    public Clipping Clipping { get; set; }

    /// <summary>Size of the clip rectangle, to which anchors refer, too. Zero stands for the whole screen.</summary>
    public Vector2 ClipSize
    {
        get => clipSize;
        set => Change(ref clipSize, value);
    }

    /// <summary>Width of the fading edge.</summary>
    public Vector2 ClipSoftness { get; set; }

    /// <summary>Middle of the clip rectangle. Scrolling moves it against the panel, so that the window stands still.</summary>
    public Vector2 ClipOffset
    {
        get => clipOffset;
        set => Change(ref clipOffset, value);
    }

    /// <summary>Centre x and y, half width and half height, in the panel's own units.</summary>
    public Vector4 ClipRange => new(clipOffset, clipSize.X / 2f, clipSize.Y / 2f);

    /// <summary>The panel's active widgets, lowest first.</summary>
    public IReadOnlyList<Widget> Widgets
    {
        get
        {
            Refresh();
            return widgets;
        }
    }

    /// <summary>Place in the list of all panels, or -1.</summary>
    public int Index => All.Count == 0 ? -1 : index;

    /// <summary>Renderers that lie between the widgets; updated in each frame after the draw calls.</summary>
    [RunTime] public List<UISortBehavior> container { get; } = [];

    /// <summary>The whole screen in this panel's units.</summary>
    public Vector2 WindowSize
    {
        get
        {
            var scale = Transform.Scale;
            return UIRoot.ScreenSize / Vector2.Max(new Vector2(scale.X, scale.Y), new Vector2(1e-6f));
        }
    }

    public override (Vector2 Min, Vector2 Max) LocalRect
    {
        get
        {
            var half = (clipSize == Vector2.Zero ? UIRoot.ScreenSize : clipSize) / 2f;
            return (clipOffset - half, clipOffset + half);
        }
    }

    /// <summary>Moves the content; the window through which it is seen stands still.</summary>
    public void Shift(Vector2 way)
    {
        Transform.LocalPosition += new Vector3(way, 0f);
        ClipOffset -= way;
    }

    public void addUISort(UISortBehavior entry)
    {
        if (!container.Contains(entry))
            container.Add(entry);
    }

    public void removeUISort(UISortBehavior entry) => container.Remove(entry);

    public void updateUISort()
    {
        for (var i = 0; i < container.Count; i++)
            container[i].UpdateSortUI();
    }

    /// <summary>Whether a point lies inside the clip rectangles of this panel and of those above it.</summary>
    public bool IsVisibleAt(Vector3 world)
    {
        if (Clipping == Clipping.Soft)
        {
            var local = Transform.InverseTransformPoint(world);
            var range = ClipRange;
            if (MathF.Abs(local.X - range.X) > range.Z || MathF.Abs(local.Y - range.Y) > range.W)
                return false;
        }
        return Above(Transform.Parent)?.IsVisibleAt(world) ?? true;
    }

    /// <summary>Returns the nearest active panel, from an object upwards.</summary>
    internal static Panel? Above(Transform? from)
    {
        for (var at = from; at != null; at = at.Parent)
            if (at.SceneObject.Get<Panel>() is { IsRunning: true } panel)
                return panel;
        return null;
    }

    protected override void SetRect(Vector2 min, Vector2 max)
    {
        // The object moves to the new middle; scrolled content keeps its offset.
        ClipSize = max - min;
        var middle = (min + max) / 2f - clipOffset;
        Transform.LocalPosition = new Vector3(middle, Transform.LocalPosition.Z);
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
        (index, isListStale) = (-1, true);
        TakeOver();
    }

    internal override void OnReparented()
    {
        base.OnReparented();
        Fading.Version++;
    }

    /// <summary>
    /// Numbers all draw calls: the sorting order is the panel's index; render queues rise by three, so that effects fit between.
    /// </summary>
    internal static void RunPass()
    {
        var queue = 3000;
        var all = All;
        for (var i = 0; i < all.Count; i++)
            all[i].Refresh();
        for (var i = 0; i < all.Count; i++)
        {
            var panel = all[i];
            foreach (var call in panel.drawCalls)
                (call.SortingOrder, call.RenderQueue) = (i, queue += 3);
            panel.updateUISort();
        }
        PanelFollower.RunAll();
    }

    /// <summary>Assigns the widgets below to their nearest panel, when a panel has come or gone.</summary>
    void TakeOver()
    {
        Fading.Version++;
        foreach (var widget in SceneObject.GetAllInChildren<Widget>())
            widget.FindPanel();
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        if (Changes(ref field, value))
            SizeVersion++;
    }

    void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        SortNearlySorted(widgets, static (a, b) => a.Depth > b.Depth || a.Depth == b.Depth && a.CreationNumber > b.CreationNumber);
        // Draw calls are reused: a panel whose texts come and go makes no garbage.
        var used = 0;
        string? material = null;
        foreach (var widget in widgets)
        {
            if (widget.Material == null)
            {
                widget.DrawCall = null;
                continue;
            }
            if (widget.Material != material)
            {
                if (used == drawCalls.Count)
                    drawCalls.Add(new DrawCall { Panel = this });
                used++;
            }
            (material, widget.DrawCall) = (widget.Material, drawCalls[used - 1]);
        }
        drawCalls.RemoveRange(used, drawCalls.Count - used);
    }

    /// <summary>A stable sort. Usually only one item, new at the end, has to move.</summary>
    static void SortNearlySorted<T>(List<T> items, Func<T, T, bool> isAbove)
    {
        for (var i = 1; i < items.Count; i++)
        {
            var item = items[i];
            var at = i;
            for (; at > 0 && isAbove(items[at - 1], item); at--)
                items[at] = items[at - 1];
            items[at] = item;
        }
    }
}
