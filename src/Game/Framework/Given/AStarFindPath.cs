namespace Quillmark;

public sealed class MapNode(int x, int y, int g, int h, MapNode? parent)
{
    public int x = x, y = y;

    /// <summary>Its place among the open ones.</summary>
    public int index;

    /// <summary>Cost so far, estimate of the rest, and both.</summary>
    public int value_g = g, value_h = h, value_f = g + h;
    public MapNode? parent = parent;
}

/// <summary>A round obstacle, in cells.</summary>
public sealed class MapRange
{
    public float x, y, range;
}

/// <summary>Finds a way between two cells of a grid, around obstacles that are given anew for each search.</summary>
public sealed class AStarFindPath
{
    const int Straight = 10, Diagonal = 14;

    bool[,] baseMap = new bool[0, 0];
    MapNode?[,] opened = new MapNode?[0, 0];
    readonly List<MapNode> open = [];
    int l0, l1;

    /// <summary>True where one can walk. The array stays the caller's.</summary>
    public void Init(bool[,] mapData) => (baseMap, l0, l1) = (mapData, mapData.GetLength(0), mapData.GetLength(1));

    /// <summary>A grid without walls.</summary>
    public void Init(int x, int y)
    {
        var all = new bool[x, y];
        for (var i = 0; i < x; i++)
            for (var j = 0; j < y; j++)
                all[i, j] = true;
        Init(all);
    }

    /// <summary>Without the start. To where it comes nearest when the goal can't be reached; null when it is there already.</summary>
    public List<MapNode>? FindPath(int x1, int y1, int x2, int y2, MapRange[] ranges)
    {
        if (x1 == x2 && y1 == y2)
            return null;
        var map = Block(ranges);
        var closed = new bool[l0, l1];
        opened = new MapNode?[l0, l1];
        open.Clear();
        var start = new MapNode(x1, y1, 0, getValue_h(x1, y1, x2, y2), null);
        if (Has(x1, y1))
            opened[x1, y1] = start;
        Push(start);
        var nearest = start;
        while (open.Count > 0)
        {
            var node = Pop();
            if (Has(node.x, node.y))
                closed[node.x, node.y] = true;
            if (node.value_h < nearest.value_h)
                nearest = node;
            for (var x = node.x - 1; x <= node.x + 1; x++)
                for (var y = node.y - 1; y <= node.y + 1; y++)
                {
                    if (x == node.x && y == node.y || !Has(x, y) || !map[x, y] || closed[x, y])
                        continue;
                    var cost = node.value_g + getValue_g(x, y, node.x, node.y);
                    if (x == x2 && y == y2)
                        return PathTo(new MapNode(x, y, cost, 0, node));
                    if (opened[x, y] is not { } known)
                        Push(opened[x, y] = new MapNode(x, y, cost, getValue_h(x, y, x2, y2), node));
                    else if (cost < known.value_g)
                    {
                        (known.parent, known.value_g, known.value_f) = (node, cost, known.value_h + cost);
                        SiftUp(known.index);
                    }
                }
        }
        return PathTo(nearest);
    }

    bool Has(int x, int y) => x >= 0 && x < l0 && y >= 0 && y < l1;

    /// <summary>Never more than the true cost.</summary>
    public int getValue_h(int x1, int y1, int x2, int y2)
    {
        int dx = Math.Abs(x1 - x2), dy = Math.Abs(y1 - y2);
        return Straight * Math.Max(dx, dy) + 3 * Math.Min(dx, dy);
    }

    public int getValue_g(int x1, int y1, int x2, int y2) => x1 == x2 || y1 == y2 ? Straight : Diagonal;

    static List<MapNode> PathTo(MapNode end)
    {
        var path = new List<MapNode>();
        for (var node = end; node.parent != null; node = node.parent)
            path.Add(node);
        path.Reverse();
        return path;
    }

    bool[,] Block(MapRange[] ranges)
    {
        var map = (bool[,])baseMap.Clone();
        foreach (var range in ranges)
        {
            var fromX = Math.Max(0, (int)MathF.Round(range.x - range.range));
            var fromY = Math.Max(0, (int)MathF.Round(range.y - range.range));
            var toX = Math.Min((int)MathF.Round(range.x + range.range), l0 - 1);
            var toY = Math.Min((int)MathF.Round(range.y + range.range), l1 - 1);
            for (var i = fromX; i <= toX; i++)
                for (var j = fromY; j <= toY; j++)
                    if (MathF.Sqrt((i - range.x) * (i - range.x) + (j - range.y) * (j - range.y)) < range.range)
                        map[i, j] = false;
        }
        return map;
    }

    // The open nodes are a heap; among equal ones an older node stays ahead of a newer.

    void Push(MapNode node)
    {
        node.index = open.Count;
        open.Add(node);
        SiftUp(node.index);
    }

    MapNode Pop()
    {
        var first = open[0];
        var last = open[^1];
        open.RemoveAt(open.Count - 1);
        if (open.Count == 0)
            return first;
        (open[0], last.index) = (last, 0);
        for (var at = 0; ;)
        {
            var child = 2 * at + 1;
            if (child >= open.Count)
                return first;
            if (child + 1 < open.Count && open[child + 1].value_f < open[child].value_f)
                child++;
            if (open[child].value_f >= open[at].value_f)
                return first;
            Swap(at, child);
            at = child;
        }
    }

    void SiftUp(int at)
    {
        for (; at > 0 && open[at].value_f < open[(at - 1) / 2].value_f; at = (at - 1) / 2)
            Swap(at, (at - 1) / 2);
    }

    void Swap(int a, int b)
    {
        (open[a], open[b]) = (open[b], open[a]);
        (open[a].index, open[b].index) = (a, b);
    }
}
