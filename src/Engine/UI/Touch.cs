namespace Quillmark.Engine;

public interface IPressable
{
    /// <summary>False also when the finger leaves the screen elsewhere.</summary>
    void OnPress(bool pressed);
}

public interface IClickable
{
    void OnClick();
}

public interface IHoverable
{
    void OnHover(bool over);
}

public interface IDraggable
{
    void OnDragStart();
    void OnDrag(Vector2 delta);
    void OnDragEnd();
}

/// <summary>Learns what is dragged over it or dropped on it.</summary>
public interface IDropTarget
{
    void OnDragOver(SceneObject dragged);
    void OnDragOut(SceneObject dragged);
    void OnDrop(SceneObject dragged);
}

/// <summary>A finger, or the mouse. Whoever keeps it sees it change while it is down.</summary>
public sealed class UITouch
{
    /// <summary>Pixels, y up.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }

    /// <summary>Way from the place where it went down; may shrink again.</summary>
    public Vector2 TotalDelta { get; internal set; }
    public double PressTime { get; internal set; }

    /// <summary>Seconds since it went down.</summary>
    public float HeldFor => (float)(Clock.Now - PressTime);
    public SceneObject? Pressed { get; internal set; }
    public SceneObject? Current { get; internal set; }
    public SceneObject? Dragged { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }
    internal bool WasHeld;
}

/// <summary>The part of an object that takes touches: its widget's rectangle unless it has a size of its own.</summary>
public sealed class TouchArea : Component
{
    internal static readonly List<TouchArea> Running = [];

    static TouchArea() => World.OnReset(Running.Clear);

    public Vector2 Size { get; set; }
    public Vector2 Center { get; set; }

    internal Widget? Widget { get; private set; }

    /// <summary>Makes sure that an object takes touches.</summary>
    public static void Ensure(SceneObject thing)
    {
        if (thing.Get<TouchArea>() == null)
            thing.Add<TouchArea>();
    }

    protected internal override void OnEnabled()
    {
        Widget = SceneObject.Get<Widget>() ?? SceneObject.GetInChildren<Widget>();
        Running.Add(this);
    }

    protected internal override void OnDisabled() => Running.Remove(this);

    internal bool Contains(Vector3 point)
    {
        if (Size == Vector2.Zero)
            return Widget.Exists() && Widget.IsRunning && Widget.Contains(point);
        var local = Transform.InverseTransformPoint(point);
        return MathF.Abs(local.X - Center.X) <= Size.X / 2f && MathF.Abs(local.Y - Center.Y) <= Size.Y / 2f;
    }
}

/// <summary>
/// Brings touches to the interface: finds the topmost object under the finger and tells its components. One notification at a time, in a
/// fixed order: press, drags, release, click, drop.
/// </summary>
public static class Touch
{
    /// <summary>Pixels that a finger may slip and still click, at a screen height of 1280.</summary>
    const float DragThreshold = 12f;
    const float LongPressSeconds = 0.5f;

    static readonly UITouch mouse = new();
    static SceneObject? hovered;
    static int overFrame = -1;
    static bool overResult;

    static Touch() => World.OnReset(static () =>
    {
        (mouse.Pressed, mouse.Current, mouse.Dragged, mouse.IsDown, mouse.IsDragging) = (null, null, null, false, false);
        (hovered, CurrentTouch, FallThrough, Selected, overFrame) = (null, null, null, null, -1);
    });

    /// <summary>During a notification: the touch that caused it.</summary>
    public static UITouch? CurrentTouch { get; private set; }

    /// <summary>Takes touches that meet no widget; never counts as part of the interface.</summary>
    public static SceneObject? FallThrough { get; set; }

    /// <summary>Takes the keyboard: a text input.</summary>
    public static SceneObject? Selected { get; set; }

    public static SceneObject? Hovered => hovered.OrNull();

    /// <summary>The finger went down on the interface.</summary>
    public static bool IsOverUI => IsPartOfUI(mouse.IsDown ? mouse.Pressed : mouse.Current);

    /// <summary>The finger is on the interface now. Worked out once per frame.</summary>
    public static bool isOverUI01
    {
        get
        {
            if (overFrame == Clock.FrameCount)
                return overResult;
            overFrame = Clock.FrameCount;
            return overResult = IsPartOfUI((CurrentTouch ?? mouse).Current);
        }
    }

    /// <summary>The topmost object that takes touches at a pixel place.</summary>
    public static SceneObject? Find(Vector2 pixel)
    {
        if (UIRoot.Current?.Camera is not { } eye)
            return null;
        var point = eye.ScreenToWorld(new Vector3(pixel, 0f)) with { Z = 0f };
        TouchArea? best = null;
        (int Panel, int Depth) top = (int.MinValue, 0);
        foreach (var area in TouchArea.Running)
        {
            if (!area.Contains(point))
                continue;
            var widget = area.Widget.OrNull();
            var panel = widget?.Panel ?? area.SceneObject.GetInParents<Panel>();
            if (panel is { } window && !window.IsVisibleAt(point))
                continue;
            var order = (panel?.Index ?? -1, widget?.Depth ?? 0);
            if (order.CompareTo(top) < 0)
                continue;
            (best, top) = (area, order);
        }
        return best?.SceneObject;
    }

    internal static void Dispatch()
    {
        mouse.Delta = Input.PointerPosition - mouse.Position;
        mouse.Position = Input.PointerPosition;
        // Nothing moved, nothing was pressed: what lies under the finger is known.
        if (mouse.Delta != Vector2.Zero || Input.IsPointerDown != mouse.IsDown || mouse.Current is { ActiveInHierarchy: false } || Clock.FrameCount % 8 == 0)
            mouse.Current = Find(mouse.Position) ?? FallThrough.OrNull();
        CurrentTouch = mouse;
        Hover(mouse.Current);
        if (Input.IsPointerDown && !mouse.IsDown)
            Press();
        else if (!Input.IsPointerDown && mouse.IsDown)
            Release();
        else if (mouse.IsDown)
            Move();
        CurrentTouch = null;
    }

    static bool IsPartOfUI(SceneObject? thing) => thing.Exists() && thing != FallThrough && thing.GetInParents<UIRoot>(includeInactive: true) != null;

    static void Hover(SceneObject? now)
    {
        if (now == hovered)
            return;
        var before = hovered;
        hovered = now;
        Tell<IHoverable>(before, static c => c.OnHover(false));
        Tell<IHoverable>(now, static c => c.OnHover(true));
    }

    static void Press()
    {
        (mouse.IsDown, mouse.IsDragging, mouse.WasHeld) = (true, false, false);
        (mouse.TotalDelta, mouse.PressTime, mouse.Pressed, mouse.Dragged) = (Vector2.Zero, Clock.Now, mouse.Current, null);
        Selected = mouse.Pressed;
        Tell<IPressable>(mouse.Pressed, static c => c.OnPress(true));
    }

    static void Move()
    {
        mouse.TotalDelta += mouse.Delta;
        if (!mouse.IsDragging && mouse.TotalDelta.Length() > DragThreshold * Screen.Height / 1280f)
        {
            mouse.IsDragging = true;
            mouse.Dragged = mouse.Pressed;
            Tell<IDraggable>(mouse.Dragged, static c => c.OnDragStart());
        }
        if (mouse.IsDragging && mouse.Delta != Vector2.Zero)
            Tell<IDraggable>(mouse.Dragged, static c => c.OnDrag(mouse.Delta));
        if (!mouse.IsDragging && !mouse.WasHeld && mouse.HeldFor >= LongPressSeconds)
        {
            mouse.WasHeld = true;
            Tell<TouchListener>(mouse.Pressed, static c => c.OnLongPress(true));
        }
        if (mouse.IsDragging)
            FollowDrag();
    }

    static SceneObject? dragTarget;

    static void FollowDrag()
    {
        var now = mouse.Current == mouse.Dragged ? null : mouse.Current;
        if (now == dragTarget || mouse.Dragged is not { } dragged)
            return;
        Tell<IDropTarget>(dragTarget, c => c.OnDragOut(dragged));
        dragTarget = now;
        Tell<IDropTarget>(dragTarget, c => c.OnDragOver(dragged));
    }

    static void Release()
    {
        mouse.IsDown = false;
        var (pressed, dragged) = (mouse.Pressed, mouse.Dragged);
        if (mouse.WasHeld)
            Tell<TouchListener>(pressed, static c => c.OnLongPress(false));
        Tell<IPressable>(pressed, static c => c.OnPress(false));
        if (!mouse.IsDragging && mouse.Current == pressed)
            Tell<IClickable>(pressed, static c => c.OnClick());
        if (mouse.IsDragging)
        {
            if (mouse.Current != dragged && dragged is { } thing)
                Tell<IDropTarget>(mouse.Current, c => c.OnDrop(thing));
            Tell<IDraggable>(dragged, static c => c.OnDragEnd());
        }
        (mouse.Pressed, mouse.Dragged, mouse.IsDragging, dragTarget) = (null, null, false, null);
    }

    static void Tell<T>(SceneObject? thing, Action<T> call) where T : class
    {
        if (!thing.Exists())
            return;
        for (var i = 0; i < thing.Components.Count; i++)
            if (thing.Components[i] is T listener and Component { Enabled: true, IsDestroyed: false } component)
                Component.Safely(component, _ => call(listener));
    }
}

/// <summary>Hands the touches of its object to callbacks: one for each kind, set or added to by code and scripts.</summary>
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

    public void OnClick()
    {
        AnyClick?.Invoke(SceneObject);
        Click?.Invoke(SceneObject);
    }

    public void OnPress(bool pressed) => Press?.Invoke(SceneObject, pressed);
    public void OnHover(bool over) => Hover?.Invoke(SceneObject, over);
    public void OnDragStart() => DragStart?.Invoke(SceneObject);
    public void OnDrag(Vector2 delta) => Drag?.Invoke(SceneObject, delta);
    public void OnDragEnd() => DragEnd?.Invoke(SceneObject);
    public void OnDragOver(SceneObject dragged) => DragOver?.Invoke(SceneObject, dragged);
    public void OnDragOut(SceneObject dragged) => DragOut?.Invoke(SceneObject, dragged);
    public void OnDrop(SceneObject dragged) { }
    internal void OnLongPress(bool pressed) => LongPress?.Invoke(SceneObject, pressed);
}
