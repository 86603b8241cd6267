namespace Quillmark.Engine;

public enum Direction
{
    Horizontal,
    Vertical,
}

/// <summary>Puts its children into equal cells, line by line, leaving out those that are switched off.</summary>
public sealed class Grid : Component
{
    public float CellWidth { get; set; } = 200f;
    public float CellHeight { get; set; } = 200f;

    /// <summary>Cells before a new line begins; 0 never begins one.</summary>
    public int MaxPerLine { get; set; }
    public Direction Direction { get; set; }

    /// <summary>Places the middle of the cells on the object instead of the first one.</summary>
    public bool IsCentered { get; set; }

    protected internal override void OnFirstFrame() => Reposition();

    public void Reposition()
    {
        var children = Transform.Children.Where(static c => c.SceneObject is { Active: true, IsDoomed: false }).ToArray();
        var perLine = MaxPerLine > 0 ? MaxPerLine : int.MaxValue;
        for (var i = 0; i < children.Length; i++)
        {
            int along = i % perLine, line = i / perLine;
            var (column, row) = Direction == Direction.Horizontal ? (along, line) : (line, along);
            var place = new Vector3(column * CellWidth, -row * CellHeight, children[i].LocalPosition.Z);
            if (IsCentered)
            {
                int most = Math.Min(children.Length, perLine), lines = (children.Length - 1) / perLine + 1;
                var (columns, rows) = Direction == Direction.Horizontal ? (most, lines) : (lines, most);
                place += new Vector3(-(columns - 1) * CellWidth / 2f, (rows - 1) * CellHeight / 2f, 0f);
            }
            children[i].LocalPosition = place;
        }
    }
}

/// <summary>Stacks children of different sizes, by the bounds of their active widgets.</summary>
public sealed class Table : Component
{
    /// <summary>Children side by side before a new row begins; 0 stacks everything in one direction.</summary>
    public int Columns { get; set; } = 1;
    public Vector2 Padding { get; set; }

    protected internal override void OnFirstFrame() => Reposition();

    public void Reposition()
    {
        float x = 0f, y = 0f, rowHeight = 0f;
        var column = 0;
        foreach (var child in Transform.Children)
        {
            if (child.SceneObject is not { Active: true, IsDoomed: false })
                continue;
            var (min, max) = Bounds.Of(child.SceneObject, Transform);
            if (min.X > max.X)
                continue;
            // The child's own upper left corner goes to the free place.
            var place = child.LocalPosition;
            child.LocalPosition = new Vector3(place.X + x + Padding.X - min.X, place.Y + y - Padding.Y - max.Y, place.Z);
            rowHeight = MathF.Max(rowHeight, max.Y - min.Y + 2f * Padding.Y);
            x += max.X - min.X + 2f * Padding.X;
            if (Columns > 0 && ++column >= Columns)
                (column, x, y, rowHeight) = (0, 0f, y - rowHeight, 0f);
        }
    }
}

/// <summary>Extent of what can be seen below an object.</summary>
public static class Bounds
{
    /// <summary>In the units of another object. Empty when min lies above max.</summary>
    public static (Vector2 Min, Vector2 Max) Of(SceneObject thing, Transform relativeTo)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        foreach (var widget in thing.GetAllInChildren<Widget>())
        {
            if (!widget.IsActiveAndEnabled)
                continue;
            var (low, high) = widget.LocalRect;
            foreach (var corner in new[] { low, high, new Vector2(low.X, high.Y), new Vector2(high.X, low.Y) })
            {
                var p = relativeTo.InverseTransformPoint(widget.Transform.TransformPoint(new Vector3(corner, 0f)));
                min = Vector2.Min(min, new Vector2(p.X, p.Y));
                max = Vector2.Max(max, new Vector2(p.X, p.Y));
            }
        }
        return (min, max);
    }
}

/// <summary>
/// Lets a finger or the wheel move the content of a clipping panel. Content begins at the top or left; it runs on a little and springs
/// back when it was pulled too far.
/// </summary>
public sealed class ScrollView : Component
{
    Panel panel = null!;
    Vector2 speed;
    bool isDragged;

    public Direction Direction { get; set; } = Direction.Vertical;
    public bool CanMoveHorizontally => Direction == Direction.Horizontal;
    public bool CanMoveVertically => Direction == Direction.Vertical;
    public Slider? ScrollBar { get; set; }
    public EventList OnDragFinished = new();

    [RunTime] public Action? Repositioned { get; set; }

    /// <summary>The content's start meets the start of the window.</summary>
    public void ResetPosition()
    {
        if (SceneObject.ActiveInHierarchy && panel != null)
        {
            speed = Vector2.Zero;
            var (min, max) = Bounds.Of(SceneObject, Transform);
            if (min.X <= max.X)
            {
                var range = panel.ClipRange;
                MoveRelative(Direction == Direction.Vertical ? new Vector2(0f, range.Y + range.W - max.Y) : new Vector2(range.X - range.Z - min.X, 0f));
            }
        }
        Repositioned?.Invoke();
    }

    /// <summary>Content goes one way, the window stays.</summary>
    public void MoveRelative(Vector2 way)
    {
        Transform.LocalPosition += new Vector3(way, 0f);
        panel.ClipOffset -= way;
        UpdateScrollBars();
    }

    public void UpdateScrollBars()
    {
        if (!ScrollBar.Exists())
            return;
        var (low, high) = Overrun();
        ScrollBar.Value = high - low <= 0f ? 0f : Math.Clamp(-low / (high - low), 0f, 1f);
    }

    internal void Drag(Vector2 pixels)
    {
        isDragged = true;
        var units = pixels * ((UIRoot.Current?.Size.Y ?? 1920f) / Screen.Height);
        var way = Direction == Direction.Vertical ? new Vector2(0f, units.Y) : new Vector2(units.X, 0f);
        // Beyond the end it follows only half.
        var (low, high) = Overrun();
        if (low > 0f || high < 0f)
            way *= 0.5f;
        MoveRelative(way);
        speed = Vector2.Lerp(speed, way, 0.6f);
    }

    internal void EndDrag()
    {
        isDragged = false;
        OnDragFinished.Run();
    }

    protected internal override void OnCreated() => panel = SceneObject.GetOrAdd<Panel>();

    protected internal override void OnFrame()
    {
        if (isDragged)
            return;
        if (Input.Wheel != 0f && Touch.Hovered?.GetInParents<ScrollView>() == this)
            speed = (Direction == Direction.Vertical ? new Vector2(0f, -1f) : new Vector2(1f, 0f)) * Input.Wheel * 30f;
        if (speed.LengthSquared() > 0.01f)
        {
            MoveRelative(speed);
            speed *= 0.93f;
        }
        var (low, high) = Overrun();
        var back = low > 0.5f ? low : high < -0.5f ? high : 0f;
        if (back == 0f)
            return;
        speed = Vector2.Zero;
        MoveRelative(Direction == Direction.Vertical ? new Vector2(0f, back * 0.2f) : new Vector2(-back * 0.2f, 0f));
    }

    /// <summary>
    /// How far the content has run past its start (first above 0) or its end (second below 0). Content shorter than the window stays at
    /// its start.
    /// </summary>
    (float Low, float High) Overrun()
    {
        var (min, max) = Bounds.Of(SceneObject, Transform);
        if (min.X > max.X)
            return (0f, 0f);
        var range = panel.ClipRange;
        if (Direction == Direction.Vertical)
        {
            var start = range.Y + range.W - max.Y;
            var end = range.Y - range.W - min.Y;
            return (start, MathF.Max(start, end));
        }
        var left = min.X - (range.X - range.Z);
        var right = max.X - (range.X + range.Z);
        return (left, MathF.Max(left, right));
    }
}

/// <summary>Hands drags on an item of a list to the list's scroll view.</summary>
public sealed class ScrollItem : Component, IDraggable
{
    ScrollView? view;

    public void OnDragStart() => view = SceneObject.GetInParents<ScrollView>();
    public void OnDrag(Vector2 delta) => view?.Drag(delta);
    public void OnDragEnd() => view?.EndDrag();
}

/// <summary>Pulls a scrolling panel to a place.</summary>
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

    protected internal override void OnFrame()
    {
        var before = Transform.LocalPosition;
        var next = before + (Target - before) * (1f - MathF.Exp(-Strength * Clock.Delta * 1.6f));
        var isThere = Space.Length(Target - next) < 0.5f;
        if (isThere)
            next = Target;
        var way = next - before;
        Transform.LocalPosition = next;
        if (SceneObject.Get<Panel>() is { } panel)
            panel.ClipOffset -= new Vector2(way.X, way.Y);
        if (!isThere)
            return;
        Enabled = false;
        OnFinished.Run();
    }
}

/// <summary>Brings one child of a list into the middle of its window.</summary>
public sealed class CenterOnChild : Component
{
    [RunTime] public SceneObject? Centered { get; private set; }

    public void CenterOn(Transform child)
    {
        if (SceneObject.GetInParents<Panel>() is not { } panel)
            return;
        Centered = child.SceneObject;
        var range = panel.ClipRange;
        var place = panel.Transform.InverseTransformPoint(child.Position);
        var way = new Vector3(range.X - place.X, range.Y - place.Y, 0f);
        if (SceneObject.GetInParents<ScrollView>() is { } view)
            way = view.CanMoveVertically ? way with { X = 0f } : way with { Y = 0f };
        SpringPanel.Begin(panel.SceneObject, panel.Transform.LocalPosition + way, 6f);
    }
}
