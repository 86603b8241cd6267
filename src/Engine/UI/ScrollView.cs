namespace Quillmark.Engine;

/// <summary>
/// Lets a finger or the wheel scroll the content of a clipping panel. Content begins at the top or left, coasts a little, and springs back
/// when pulled too far. Drags on its items scroll, too, unless the items handle drags themselves.
/// </summary>
public sealed class ScrollView : Component, IDraggable, IPressable
{
    Panel? panel;

    /// <summary>Units per frame towards the end of the list.</summary>
    float speed;
    bool isDragged;

    /// <summary>The clip range in which the content came to rest: nothing has to be checked until it changes.</summary>
    Vector4? rest;

    public Direction Direction { get; set; } = Direction.Vertical;
    public bool CanMoveHorizontally => Direction == Direction.Horizontal;
    public bool CanMoveVertically => Direction == Direction.Vertical;

    /// <summary>Shows the position in the list; a finger may drag it.</summary>
    public ScrollBar? ScrollBar { get; set; }
    public EventList OnDragFinished = new();

    /// <summary>Called after every reset, also of an inactive list: separately rendered texts need the new clipping.</summary>
    public static Action<ScrollView>? Repositioned { get; set; }

    [RunTime] public Panel Panel => panel ??= SceneObject.GetOrAdd<Panel>();

    /// <summary>Scrolls back to the start of the content.</summary>
    public void ResetPosition()
    {
        if (SceneObject.ActiveInHierarchy)
        {
            speed = 0f;
            SceneObject.Get<SpringPanel>()?.Stop();
            MoveRelative(Onwards(Place().Start));
        }
        Repositioned?.Invoke(this);
    }

    /// <summary>Moves the content; the window stands still.</summary>
    public void MoveRelative(Vector2 way)
    {
        rest = null;
        Panel.Shift(way);
        UpdateScrollBars();
    }

    /// <summary>Scrolls to a share of the way from start to end.</summary>
    public void ScrollTo(float share)
    {
        speed = 0f;
        var (start, behind) = Place();
        if (behind > start)
            MoveRelative(Onwards(start + (behind - start) * Math.Clamp(share, 0f, 1f)));
    }

    public void UpdateScrollBars()
    {
        if (!ScrollBar.Exists())
            return;
        var (start, behind) = Place();
        var window = Direction == Direction.Vertical ? Panel.ClipSize.Y : Panel.ClipSize.X;
        var hidden = MathF.Max(0f, behind - start);
        ScrollBar.Show(hidden == 0f ? 0f : Math.Clamp(-start / hidden, 0f, 1f), window / MathF.Max(1f, window + hidden));
    }

    public void OnPress(bool pressed)
    {
        if (pressed)
            speed = 0f;
    }

    public void OnDragStart()
    {
        isDragged = true;
        SceneObject.Get<SpringPanel>()?.Stop();
    }

    public void OnDrag(Vector2 delta)
    {
        // Content that fits into the window doesn't scroll.
        var (start, behind) = Place();
        if (behind <= start)
            return;
        var units = delta * (UIRoot.ScreenSize.Y / Screen.Height);
        var way = Direction == Direction.Vertical ? units.Y : -units.X;
        // Beyond its ends the content moves only half as far as the finger.
        if (start > 0.5f || behind < -0.5f)
            way *= 0.5f;
        MoveRelative(Onwards(way));
        speed += (way - speed) * 0.6f;
    }

    public void OnDragEnd()
    {
        isDragged = false;
        SceneObject.GetInChildren<CenterOnChild>()?.Recenter(Onwards(speed * 8f));
        OnDragFinished.Run(this);
    }

    protected internal override void OnCreated()
    {
        TouchArea.Ensure(SceneObject);
        if (ScrollBar.Exists())
            ScrollBar.Moved = ScrollTo;
    }

    protected internal override void OnFrame()
    {
        if (isDragged)
        {
            // The speed fades while the finger rests, so that a release doesn't throw the content.
            speed *= 0.8f;
            return;
        }
        if (Input.Wheel != 0f && Touch.Hovered?.GetInParents<ScrollView>() == this)
            (speed, rest) = (-Input.Wheel * 30f, null);
        if (rest == Panel.ClipRange)
            return;
        if (MathF.Abs(speed) > 0.1f)
        {
            MoveRelative(Onwards(speed));
            speed *= 0.93f;
        }
        else
            speed = 0f;
        var back = WayBack();
        if (MathF.Abs(back) > 0.5f)
        {
            speed = 0f;
            MoveRelative(Onwards(back * 0.2f));
        }
        else if (speed == 0f)
            rest = Panel.ClipRange;
    }

    /// <summary>Returns the movement of the content towards the end of the list: up, or left.</summary>
    Vector2 Onwards(float way) => Direction == Direction.Vertical ? new Vector2(0f, way) : new Vector2(-way, 0f);

    /// <summary>Distance to where the content may rest. Content shorter than the window rests at its start.</summary>
    float WayBack()
    {
        var (start, behind) = Place();
        return start > 0f || behind <= start ? start : MathF.Min(0f, behind);
    }

    /// <summary>How far the content's start lies inside the window (negative: scrolled out), and how much lies beyond its end.</summary>
    (float Start, float Behind) Place()
    {
        var (min, max) = Bounds.Of(SceneObject, Transform);
        if (min.X > max.X)
            return (0f, 0f);
        var range = Panel.ClipRange;
        return Direction == Direction.Vertical
            ? (range.Y + range.W - max.Y, range.Y - range.W - min.Y)
            : (min.X - (range.X - range.Z), max.X - (range.X + range.Z));
    }
}

/// <summary>Shows the position in a list and its visible share; a finger may drag the thumb.</summary>
public sealed class ScrollBar : Component, IPressable, IDraggable
{
    /// <summary>The movable part. Its share of this object's widget is the visible share of the list.</summary>
    public Widget? Thumb { get; set; }
    public Direction Direction { get; set; } = Direction.Vertical;

    [RunTime] public float Value { get; private set; }
    [RunTime] public float VisibleShare { get; private set; } = 1f;
    internal Action<float>? Moved { get; set; }

    public void OnPress(bool pressed)
    {
        if (pressed)
            Follow();
    }

    public void OnDrag(Vector2 delta) => Follow();

    protected internal override void OnCreated() => TouchArea.Ensure(SceneObject);

    internal void Show(float value, float visibleShare)
    {
        (Value, VisibleShare) = (value, Math.Clamp(visibleShare, 0f, 1f));
        if (!Thumb.Exists() || SceneObject.Get<Widget>() is not { } track)
            return;
        // A list that fits needs no thumb; that of a very long list stays large enough for a finger.
        Thumb.Enabled = VisibleShare < 0.999f;
        var (min, max) = track.LocalRect;
        var isVertical = Direction == Direction.Vertical;
        float whole = isVertical ? max.Y - min.Y : max.X - min.X, length = MathF.Max(whole * VisibleShare, MathF.Min(60f, whole));
        var middle = length / 2f + (whole - length) * Value;
        if (isVertical)
            Thumb.Height = (int)length;
        else
            Thumb.Width = (int)length;
        Thumb.Transform.LocalPosition = isVertical ? new Vector3((min.X + max.X) / 2f, max.Y - middle, 0f)
            : new Vector3(min.X + middle, (min.Y + max.Y) / 2f, 0f);
    }

    void Follow()
    {
        if (Touch.CurrentTouch is not { } touch || UIRoot.Current?.Camera is not { } eye || SceneObject.Get<Widget>() is not { } track)
            return;
        var at = Transform.InverseTransformPoint(eye.ScreenToWorld(new Vector3(touch.Position, 0f)));
        var (min, max) = track.LocalRect;
        var isVertical = Direction == Direction.Vertical;
        float whole = isVertical ? max.Y - min.Y : max.X - min.X, free = whole * (1f - VisibleShare);
        var way = (isVertical ? max.Y - at.Y : at.X - min.X) - whole * VisibleShare / 2f;
        Moved?.Invoke(free <= 0f ? 0f : Math.Clamp(way / free, 0f, 1f));
    }
}

/// <summary>Moves a panel smoothly to a target position.</summary>
public sealed class SpringPanel : Component
{
    public Vector3 Target;
    public float Strength { get; set; } = 6f;
    public EventList OnFinished = new();

    public static SpringPanel Begin(SceneObject panel, Vector3 target, float strength)
    {
        var spring = panel.GetOrAdd<SpringPanel>();
        (spring.Target, spring.Strength, spring.Enabled) = (target, strength, true);
        return spring;
    }

    public void Stop() => Enabled = false;

    /// <summary>Moves a point towards a target. The result depends on the time alone, not on the number of frames.</summary>
    public static Vector3 Pull(Vector3 from, Vector3 to, float strength, float seconds) =>
        from + (to - from) * (1f - MathF.Exp(-strength * seconds));

    protected internal override void OnFrame()
    {
        var before = Transform.LocalPosition;
        var next = Pull(before, Target, Strength, Clock.Delta);
        var isThere = Space.Length(Target - next) < 0.5f;
        var way = (isThere ? Target : next) - before;
        if (SceneObject.Get<ScrollView>() is { } view)
            view.MoveRelative(new Vector2(way.X, way.Y));
        else if (SceneObject.Get<Panel>() is { } panel)
            panel.Shift(new Vector2(way.X, way.Y));
        else
            Transform.LocalPosition += way;
        if (!isThere)
            return;
        Enabled = false;
        OnFinished.Run(this);
    }
}

/// <summary>Brings one child of a list into the middle of its window; after a drag, the nearest one.</summary>
public sealed class CenterOnChild : Component
{
    [RunTime] public SceneObject? Centered { get; private set; }

    public EventList OnCentered = new();

    public void CenterOn(Transform child)
    {
        if (Panel.Above(Transform) is not { } panel)
            return;
        var way = WayToMiddle(panel, child.Position);
        if (panel.SceneObject.Get<ScrollView>() is { } view)
            way = view.CanMoveVertically ? way with { X = 0f } : way with { Y = 0f };
        SpringPanel.Begin(panel.SceneObject, panel.Transform.LocalPosition + new Vector3(way, 0f), 8f);
        if (Centered == child.SceneObject)
            return;
        Centered = child.SceneObject;
        OnCentered.Run(this);
    }

    /// <summary>Centres the nearest child. Ahead: how far the list would still coast.</summary>
    public void Recenter(Vector2 ahead = default)
    {
        if (!Enabled || Panel.Above(Transform) is not { } panel)
            return;
        Transform? nearest = null;
        var least = float.MaxValue;
        foreach (var child in Transform.Children)
        {
            var distance = (WayToMiddle(panel, child.Position) - ahead).LengthSquared();
            if (distance < least && child.SceneObject is { ActiveInHierarchy: true, IsDoomed: false })
                (nearest, least) = (child, distance);
        }
        if (nearest != null)
            CenterOn(nearest);
    }

    static Vector2 WayToMiddle(Panel panel, Vector3 world)
    {
        var place = panel.Transform.InverseTransformPoint(world);
        return new Vector2(panel.ClipRange.X - place.X, panel.ClipRange.Y - place.Y);
    }
}
