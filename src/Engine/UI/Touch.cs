namespace Quillmark.Engine;

public interface IPressable
{
    /// <summary>Called with true for a press and false for its release, wherever the finger is lifted.</summary>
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
    /// <summary>Whether the component takes the drag, instead of leaving it to the list around it.</summary>
    bool WantsDrags => true;

    void OnDragStart() { }
    void OnDrag(Vector2 delta);
    void OnDragEnd() { }
}

/// <summary>A component that is told what is dragged over it or dropped on it.</summary>
public interface IDropTarget
{
    void OnDragOver(SceneObject dragged);
    void OnDragOut(SceneObject dragged);
    void OnDrop(SceneObject dragged) { }
}

/// <summary>A scene component with a collider on its object or below: it receives the pointer even if the interface does, too.</summary>
public interface IScenePressable
{
    void OnPointerDown();
    void OnPointerUp();

    /// <summary>The pointer left the collider while it was down.</summary>
    void OnPointerExit();
}

/// <summary>A finger, or the mouse. The same instance is updated while it is down.</summary>
public sealed class UITouch
{
    public int Id { get; internal init; }

    /// <summary>Pixels, y up.</summary>
    public Vector2 Position { get; internal set; }
    public Vector2 Delta { get; internal set; }

    /// <summary>Way from the place where the touch began.</summary>
    public Vector2 TotalDelta { get; internal set; }

    /// <summary>Unscaled seconds since the touch began: the speed of a battle doesn't change what a long press is.</summary>
    public float HeldFor => (Clock.FrameCount - pressFrame) * Clock.Step;
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The topmost object under the touch now.</summary>
    public SceneObject? Current { get; internal set; }
    public SceneObject? Dragged { get; internal set; }
    public bool IsDown { get; internal set; }
    public bool IsDragging { get; internal set; }

    /// <summary>Whether the system cancelled the touch, instead of the player: it causes neither a click nor a drop.</summary>
    public bool IsLost { get; internal set; }
    internal bool WasHeld;
    int pressFrame;
    internal SceneObject? DragTarget;
    internal SceneObject? ScenePressed;

    internal void Begin()
    {
        (IsDown, IsDragging, IsLost, WasHeld, pressFrame) = (true, false, false, false, Clock.FrameCount);
        (TotalDelta, Pressed, Dragged) = (Vector2.Zero, Current, null);
    }

    internal void Forget()
    {
        (Pressed, Current, Dragged, DragTarget, ScenePressed) = (null, null, null, null, null);
        (IsDown, IsDragging, WasHeld) = (false, false, false);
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
    static readonly List<UITouch> fingers = [];
    static SceneObject? hovered;
    static int mLastOverCheck01 = -1;
    static bool mLastOverResult01;

    static Touch() => World.OnReset(static () =>
    {
        mouse.Forget();
        fingers.Clear();
        (hovered, CurrentTouch, FallThrough, Selected, mLastOverCheck01) = (null, null, null, null, -1);
    });

    /// <summary>During a notification: the touch that caused it.</summary>
    public static UITouch? CurrentTouch { get; private set; }

    /// <summary>The object that takes touches outside of all widgets; it doesn't count as part of the interface.</summary>
    public static SceneObject? FallThrough { get; set; }

    /// <summary>The object pressed last. A text input among them receives the keyboard.</summary>
    public static SceneObject? Selected { get; set; }

    /// <summary>The text input in which the player writes now, unless something lies over it.</summary>
    public static TextInput? Line => Selected.OrNull()?.Get<TextInput>() is { } line && CanReach(line.SceneObject) ? line : null;

    public static SceneObject? Hovered => hovered.OrNull();

    /// <summary>Whether the finger went down on the interface.</summary>
    public static bool IsOverUI(TouchPoint finger) => IsPartOfUI(FindTouch(finger.Id)?.Pressed);

    /// <summary>Whether a finger is on the interface now; computed once per frame.</summary>
    public static bool isOverUI01
    {
        get
        {
            if (mLastOverCheck01 == Clock.FrameCount)
                return mLastOverResult01;
            mLastOverCheck01 = Clock.FrameCount;
            return mLastOverResult01 = IsOverNow();
        }
    }

    /// <summary>Returns the topmost object that takes touches at a pixel position, or null.</summary>
    public static SceneObject? Find(Vector2 pixel)
    {
        if (UIRoot.Current?.Camera is not { } eye)
            return null;
        var point = eye.ScreenToWorld(new Vector3(pixel, 0f)) with { Z = 0f };
        TouchArea? best = null;
        var top = (Panel: int.MinValue, Depth: int.MinValue, Number: int.MinValue);
        foreach (var area in TouchArea.Running)
        {
            var order = area.Order;
            if (order.CompareTo(top) < 0 || !area.Contains(point) || area.Panel is { } panel && !panel.IsVisibleAt(point))
                continue;
            (best, top) = (area, order);
        }
        return best?.SceneObject;
    }

    /// <summary>Whether a finger on the middle of the object would touch it, and nothing that lies over it.</summary>
    internal static bool CanReach(SceneObject thing)
    {
        if (UIRoot.Current?.Camera is not { } eye || thing.Get<Widget>() is not { } widget)
            return false;
        var middle = eye.WorldToScreen(thing.Transform.TransformPoint(widget.LocalCenter));
        return Find(new Vector2(middle.X, middle.Y)) == thing;
    }

    /// <summary>Treats a key as a finger that went down on an object. If it aims, the touch follows the pointer.</summary>
    internal static void FollowKey(UITouch key, SceneObject thing, bool isDown, bool aims)
    {
        MoveTo(key, aims || !key.IsDown ? Input.PointerPosition : key.Position);
        // Another object may have covered the key's object meanwhile.
        if (!key.IsDragging && CanReach(thing))
            key.Current = thing;
        // This may run while a finger is being handled, as when its click closes the key's object: restore its touch.
        var finger = CurrentTouch;
        CurrentTouch = key;
        Follow(key, isDown);
        CurrentTouch = finger;
    }

    internal static void Dispatch()
    {
        // Releases come first: a quick finger may be down again in the same frame.
        foreach (var point in Input.Touches)
            if (point.Lifted is { } lift && FindTouch(point.Id) is { } lifted)
            {
                CurrentTouch = lifted;
                MoveTo(lifted, lift.Position);
                lifted.IsLost = lift.Phase == TouchPhase.Cancelled;
                Follow(lifted, isDown: false);
            }
        CurrentTouch = mouse;
        var isDown = Input.IsPointerDown;
        // Searches under the pointer only when the pointer or the touch areas have changed, and else in every eighth frame.
        if (Input.PointerPosition != mouse.Position || isDown != mouse.IsDown || TouchArea.HaveChanged
            || mouse.Current is { ActiveInHierarchy: false } || Clock.FrameCount % 8 == 0)
            MoveTo(mouse, Input.PointerPosition);
        else
            mouse.Delta = Vector2.Zero;
        TouchArea.HaveChanged = false;
        Hover(mouse.Current);
        Follow(mouse, isDown);

        foreach (var point in Input.Touches)
        {
            if (point.Id == 0)
                continue;
            if (FindTouch(point.Id) is not { } finger)
                fingers.Add(finger = new UITouch { Id = point.Id, Position = point.Position });
            MoveTo(finger, point.Position);
            CurrentTouch = finger;
            Follow(finger, point.Phase is TouchPhase.Began or TouchPhase.Moved);
            if (!finger.IsDown)
                fingers.Remove(finger);
        }
        CurrentTouch = null;
    }

    static UITouch? FindTouch(int id) => id == 0 ? mouse : fingers.Find(f => f.Id == id);

    static void MoveTo(UITouch touch, Vector2 position)
    {
        touch.Delta = position - touch.Position;
        touch.Position = position;
        touch.Current = Find(position) ?? FallThrough.OrNull();
    }

    static void Follow(UITouch touch, bool isDown)
    {
        if (isDown && !touch.IsDown)
            Press(touch);
        else if (!isDown && touch.IsDown)
            Release(touch);
        else if (isDown)
            Move(touch);
    }

    static bool IsOverNow()
    {
        if (CurrentTouch?.Current.OrNull() is { } under)
            return IsPartOfUI(under);
        foreach (var finger in fingers)
            if (IsPartOfUI(finger.Current))
                return true;
        return IsPartOfUI(mouse.Current);
    }

    static bool IsPartOfUI(SceneObject? thing) =>
        thing.Exists() && thing != FallThrough && thing.GetInParents<UIRoot>(includeInactive: true) != null;

    static void Hover(SceneObject? now)
    {
        if (now == hovered)
            return;
        var before = hovered;
        hovered = now;
        Tell<IHoverable>(before, static c => c.OnHover(false));
        Tell<IHoverable>(now, static c => c.OnHover(true));
    }

    static void Press(UITouch touch)
    {
        touch.Begin();
        // In a long frame, the last letters and the touch that leaves the line arrive together.
        Line?.TakeTyped();
        Selected = touch.Pressed;
        Tell<IPressable>(touch.Pressed, static c => c.OnPress(true));
        touch.ScenePressed = FindInScene(touch);
        Tell<IScenePressable>(touch.ScenePressed, static c => c.OnPointerDown());
    }

    static void Move(UITouch touch)
    {
        touch.TotalDelta += touch.Delta;
        if (touch.ScenePressed != null && touch.Delta != Vector2.Zero && FindInScene(touch) != touch.ScenePressed)
        {
            Tell<IScenePressable>(touch.ScenePressed, static c => c.OnPointerExit());
            touch.ScenePressed = null;
        }
        if (!touch.IsDragging && touch.TotalDelta.Length() > DragThreshold * Screen.Height / 1280f)
        {
            touch.IsDragging = true;
            touch.Dragged = WhoIsDragged(touch.Pressed);
            Tell<IDraggable>(touch.Dragged, static c => c.OnDragStart());
        }
        if (touch.IsDragging && touch.Delta != Vector2.Zero)
            Tell<IDraggable>(touch.Dragged, static c => c.OnDrag(CurrentTouch!.Delta));
        if (!touch.IsDragging && !touch.WasHeld && touch.HeldFor >= LongPressSeconds)
        {
            touch.WasHeld = true;
            Tell<TouchListener>(touch.Pressed, static c => c.OnLongPress(true));
        }
        if (touch.IsDragging)
            FollowDrag(touch);
    }

    static void Release(UITouch touch)
    {
        touch.IsDown = false;
        // A cancelled touch is neither a click nor a drop.
        if (touch.IsLost)
            touch.Current = null;
        var (pressed, dragged) = (touch.Pressed, touch.Dragged);
        if (touch.WasHeld)
            Tell<TouchListener>(pressed, static c => c.OnLongPress(false));
        Tell<IPressable>(pressed, static c => c.OnPress(false));
        // An object that listens to long presses gets no click after one.
        if (!touch.IsDragging && touch.Current == pressed && !(touch.WasHeld && pressed.OrNull()?.Get<TouchListener>()?.LongPress != null))
            Tell<IClickable>(pressed, static c => c.OnClick());
        Tell<IScenePressable>(touch.ScenePressed, static c => c.OnPointerUp());
        if (touch.IsDragging)
        {
            if (touch.Current != dragged && dragged.Exists())
                Tell<IDropTarget>(touch.Current, c => c.OnDrop(dragged));
            Tell<IDraggable>(dragged, static c => c.OnDragEnd());
        }
        (touch.Pressed, touch.Dragged, touch.IsDragging, touch.DragTarget, touch.ScenePressed) = (null, null, false, null, null);
    }

    /// <summary>Returns the pressed object if it handles drags, else the list that it lies in.</summary>
    static SceneObject? WhoIsDragged(SceneObject? pressed)
    {
        if (!pressed.Exists())
            return null;
        foreach (var component in pressed.Components)
            if (component is IDraggable { WantsDrags: true } && component.IsActiveAndEnabled)
                return pressed;
        return pressed.GetInParents<ScrollView>()?.SceneObject ?? pressed;
    }

    static void FollowDrag(UITouch touch)
    {
        var now = touch.Current == touch.Dragged ? null : touch.Current;
        if (now == touch.DragTarget || touch.Dragged is not { } dragged)
            return;
        Tell<IDropTarget>(touch.DragTarget, c => c.OnDragOut(dragged));
        touch.DragTarget = now;
        Tell<IDropTarget>(now, c => c.OnDragOver(dragged));
    }

    static SceneObject? FindInScene(UITouch touch)
    {
        var hit = Camera.Main is { } main ? Physics.RayCast(main.ScreenRay(touch.Position), triggers: true)?.SceneObject : null;
        return (hit?.GetInParents<IScenePressable>() as Component)?.SceneObject;
    }

    static void Tell<T>(SceneObject? thing, Action<T> call) where T : class
    {
        if (!thing.Exists())
            return;
        foreach (var component in thing.Components.ToArray())
            if (component is T listener and Component { Enabled: true, IsDestroyed: false })
                Component.Safely(component, _ => call(listener));
    }
}
