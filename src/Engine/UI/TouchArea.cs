namespace Quillmark.Engine;

/// <summary>
/// The part of an object that takes touches: its own size if set, else its widget's rectangle, the window of a clipping panel, or the
/// extent of the widgets below it. Touches go through a disabled area.
/// </summary>
public sealed class TouchArea : Listed<TouchArea>
{
    Widget? widget;

    /// <summary>Whether touch areas have been switched on or off since the last search under the pointer.</summary>
    internal static bool HaveChanged { get; set; }

    public Vector2 Size { get; set; }
    public Vector2 Center { get; set; }

    /// <summary>All active touch areas.</summary>
    public static IReadOnlyList<TouchArea> All => Running;

    /// <summary>Adds a touch area to an object that has none.</summary>
    public static void Ensure(SceneObject thing)
    {
        if (thing.Get<TouchArea>() == null)
            thing.Add<TouchArea>();
    }

    internal Panel? Panel => Widget?.Panel ?? Panel.Above(Transform);

    /// <summary>The area with the highest order takes the touch. A list's own window lies below everything in it.</summary>
    internal (int Panel, int Depth, int Number) Order => (Panel?.Index ?? -1, Widget?.Depth ?? int.MinValue, Widget?.CreationNumber ?? 0);

    /// <summary>The object's own widget, or the first one below it if it has no panel.</summary>
    Widget? Widget => widget.Exists() && widget.IsRunning ? widget
        : widget = SceneObject.Get<Widget>() ?? (SceneObject.Get<Panel>() == null ? SceneObject.GetInChildren<Widget>() : null);

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        HaveChanged = true;
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        HaveChanged = true;
    }

    internal bool Contains(Vector3 point)
    {
        // An object scaled to nothing can't be touched.
        if (Transform.Scale is { X: 0f } or { Y: 0f })
            return false;
        if (Size != Vector2.Zero)
        {
            var local = Transform.InverseTransformPoint(point);
            return MathF.Abs(local.X - Center.X) <= Size.X / 2f && MathF.Abs(local.Y - Center.Y) <= Size.Y / 2f;
        }
        if (Widget is not { } shown)
            return SceneObject.Get<Panel>() is { Clipping: Clipping.Soft } window && window.IsVisibleAt(point);
        if (shown.SceneObject == SceneObject)
            return shown.Contains(point);
        var (min, max) = Bounds.Of(SceneObject, Transform);
        var at = Transform.InverseTransformPoint(point);
        return at.X >= min.X && at.X <= max.X && at.Y >= min.Y && at.Y <= max.Y;
    }
}

/// <summary>Passes the touches of its object to callbacks, which code and scripts set.</summary>
public sealed class TouchListener : Component, IPressable, IClickable, IHoverable, IDraggable, IDropTarget
{
    [RunTime] public Action<SceneObject>? Click { get; set; }
    [RunTime] public Action<SceneObject, bool>? Press { get; set; }
    [RunTime] public Action<SceneObject, bool>? LongPress { get; set; }
    [RunTime] public Action<SceneObject, bool>? Hover { get; set; }
    [RunTime] public Action<SceneObject>? DragStart { get; set; }
    [RunTime] public Action<SceneObject, Vector2>? Drag { get; set; }
    [RunTime] public Action<SceneObject>? DragEnd { get; set; }
    [RunTime] public Action<SceneObject, SceneObject>? DragOver { get; set; }
    [RunTime] public Action<SceneObject, SceneObject>? DragOut { get; set; }

    /// <summary>Called on each click anywhere, before the object's own callback: interface sounds.</summary>
    public static Action<SceneObject>? AnyClick { get; set; }

    static TouchListener() => World.OnReset(static () => AnyClick = null);

    public static TouchListener Of(SceneObject thing) => thing.GetOrAdd<TouchListener>();

    bool IDraggable.WantsDrags => DragStart != null || Drag != null || DragEnd != null;

    public void OnClick()
    {
        if (Click == null)
            return;
        AnyClick?.Invoke(SceneObject);
        Click(SceneObject);
    }

    public void OnPress(bool pressed) => Press?.Invoke(SceneObject, pressed);
    public void OnHover(bool over) => Hover?.Invoke(SceneObject, over);
    public void OnDragStart() => DragStart?.Invoke(SceneObject);
    public void OnDrag(Vector2 delta) => Drag?.Invoke(SceneObject, delta);
    public void OnDragEnd() => DragEnd?.Invoke(SceneObject);
    public void OnDragOver(SceneObject dragged) => DragOver?.Invoke(SceneObject, dragged);
    public void OnDragOut(SceneObject dragged) => DragOut?.Invoke(SceneObject, dragged);
    internal void OnLongPress(bool pressed) => LongPress?.Invoke(SceneObject, pressed);
}
