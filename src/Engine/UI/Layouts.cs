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

    /// <summary>Whether the middle of a full line lies on the object, instead of the first cell.</summary>
    public bool IsCentered { get; set; }

    protected internal override void OnFirstFrame() => Reposition();

    /// <summary>Places the children now. Children that are in place already cost next to nothing.</summary>
    public void Reposition()
    {
        var count = 0;
        foreach (var child in Transform.Children)
            if (child.SceneObject is { Active: true, IsDoomed: false })
                count++;
        var perLine = MaxPerLine > 0 ? MaxPerLine : Math.Max(1, count);
        var start = Vector2.Zero;
        if (IsCentered)
        {
            var most = Math.Min(count, perLine) - 1;
            start = Direction == Direction.Horizontal ? new Vector2(-most * CellWidth / 2f, 0f) : new Vector2(0f, most * CellHeight / 2f);
        }
        var i = 0;
        foreach (var child in Transform.Children)
        {
            if (child.SceneObject is not { Active: true, IsDoomed: false })
                continue;
            int along = i % perLine, line = i / perLine;
            var (column, row) = Direction == Direction.Horizontal ? (along, line) : (line, along);
            child.LocalPosition = new Vector3(start.X + column * CellWidth, start.Y - row * CellHeight, child.LocalPosition.Z);
            i++;
        }
    }
}

/// <summary>
/// Stacks children of different sizes, by the bounds of their active widgets. Columns are as wide as their widest child, rows as high as
/// their highest.
/// </summary>
public sealed class Table : Component
{
    readonly List<(Transform Child, Vector2 Min, Vector2 Max)> items = [];
    readonly List<float> widths = [];

    /// <summary>Children side by side before a new row begins; 0 puts all of them into one row.</summary>
    public int Columns { get; set; } = 1;

    /// <summary>Room on each side of every child.</summary>
    public Vector2 Padding { get; set; }

    /// <summary>Where a child stands in its cell: (0,1) upper left, (0.5,0.5) in the middle.</summary>
    public Vector2 CellPivot { get; set; } = new(0f, 1f);

    /// <summary>Which point of the whole table lies on the object.</summary>
    public Vector2 Pivot { get; set; } = new(0f, 1f);

    protected internal override void OnFirstFrame() => Reposition();

    /// <summary>Places the children now. Inner tables have to be placed first: their size counts.</summary>
    public void Reposition()
    {
        items.Clear();
        widths.Clear();
        var height = 0f;
        foreach (var child in Transform.Children)
        {
            if (child.SceneObject is not { Active: true, IsDoomed: false })
                continue;
            var (min, max) = Bounds.Of(child.SceneObject, Transform);
            if (min.X > max.X)
                continue;
            var column = Columns > 0 ? items.Count % Columns : items.Count;
            if (column == widths.Count)
                widths.Add(0f);
            widths[column] = MathF.Max(widths[column], max.X - min.X + 2f * Padding.X);
            items.Add((child, min, max));
        }
        var perRow = Columns > 0 ? Columns : Math.Max(1, items.Count);
        for (var first = 0; first < items.Count; first += perRow)
            height += RowHeight(first, perRow);
        var width = 0f;
        foreach (var one in widths)
            width += one;

        var y = height * (1f - Pivot.Y);
        for (var first = 0; first < items.Count; first += perRow)
        {
            var x = -width * Pivot.X;
            var rowHeight = RowHeight(first, perRow);
            for (var i = first; i < Math.Min(items.Count, first + perRow); i++)
            {
                var (child, min, max) = items[i];
                var room = new Vector2(widths[i - first], rowHeight) - 2f * Padding - (max - min);
                // From the child's own lower left corner to its place in the cell.
                var corner = new Vector2(x, y - rowHeight) + Padding + room * CellPivot;
                var way = corner - min;
                if (MathF.Abs(way.X) + MathF.Abs(way.Y) > 0.001f)
                    child.LocalPosition += new Vector3(way, 0f);
                x += widths[i - first];
            }
            y -= rowHeight;
        }
    }

    float RowHeight(int first, int count)
    {
        var height = 0f;
        for (var i = first; i < Math.Min(items.Count, first + count); i++)
            height = MathF.Max(height, items[i].Max.Y - items[i].Min.Y);
        return height + 2f * Padding.Y;
    }
}

/// <summary>Computes the extent of the visible widgets of an object and its children.</summary>
public static class Bounds
{
    /// <summary>
    /// Returns the extent in the units of another object; it is empty if min lies above max. Children with a clipping panel are left out:
    /// only the widget around them counts.
    /// </summary>
    public static (Vector2 Min, Vector2 Max) Of(SceneObject thing, Transform relativeTo)
    {
        Vector2 min = new(float.MaxValue), max = new(float.MinValue);
        Add(thing, relativeTo, ref min, ref max);
        return (min, max);
    }

    static void Add(SceneObject thing, Transform relativeTo, ref Vector2 min, ref Vector2 max)
    {
        foreach (var component in thing.Components)
        {
            if (component is not Widget { IsActiveAndEnabled: true } widget)
                continue;
            var (low, high) = widget.LocalRect;
            for (var corner = 0; corner < 4; corner++)
            {
                var local = new Vector3((corner & 1) == 0 ? low.X : high.X, (corner & 2) == 0 ? low.Y : high.Y, 0f);
                var p = relativeTo.InverseTransformPoint(widget.Transform.TransformPoint(local));
                min = Vector2.Min(min, new Vector2(p.X, p.Y));
                max = Vector2.Max(max, new Vector2(p.X, p.Y));
            }
        }
        foreach (var child in thing.Transform.Children)
            if (child.SceneObject is { ActiveInHierarchy: true, IsDoomed: false }
                && child.SceneObject.Get<Panel>() is not { Clipping: Clipping.Soft })
                Add(child.SceneObject, relativeTo, ref min, ref max);
    }
}
