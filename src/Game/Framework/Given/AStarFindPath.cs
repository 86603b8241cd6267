namespace Quillmark;

public sealed class MapNode(int x, int y, int g, int h, MapNode? parent)
{
    public int x = x, y = y;

    /// <summary>The node's index in the heap of open nodes.</summary>
    public int index;

    /// <summary>The cost so far, the estimate of the rest, and their sum.</summary>
    public int value_g = g, value_h = h, value_f = g + h;
    public MapNode? parent = parent;
}

/// <summary>A round obstacle, in cells.</summary>
public sealed class MapRange
{
    public float x, y, range;
}

/// <summary>Finds a path between two cells of a grid. Each search has obstacles of its own.</summary>
public sealed class AStarFindPath
{
    const int Straight = 10, Diagonal = 14;

    /// <summary>Where one can walk: without obstacles, and with those of the current search.</summary>
    public bool[,] baseMap = new bool[0, 0], map = new bool[0, 0];

    /// <summary>The open and the closed nodes of the current search, by cell.</summary>
    public MapNode?[,] inOpenList = new MapNode?[0, 0], inCloseList = new MapNode?[0, 0];

    /// <summary>The open nodes as a heap, which begins at index 1; index 0 stays empty.</summary>
    public List<MapNode> _open = [null!];

    /// <summary>The closed nodes, in the order in which they were closed.</summary>
    public List<MapNode> _close = [];
    public int l0, l1;

    /// <summary>Sets the grid: true where one can walk. The array isn't copied, nor changed.</summary>
    public void Init(bool[,] mapData) => (baseMap, l0, l1) = (mapData, mapData.GetLength(0), mapData.GetLength(1));

    /// <summary>Sets a grid without walls.</summary>
    public void Init(int x, int y)
    {
        var all = new bool[x, y];
        for (var i = 0; i < x; i++)
            for (var j = 0; j < y; j++)
                all[i, j] = true;
        Init(all);
    }

    /// <summary>
    /// Returns the path without its start, or null if the goal is the start. If the goal can't be reached, the path leads to the nearest
    /// cell that can.
    /// </summary>
    public List<MapNode>? FindPath(int x1, int y1, int x2, int y2, MapRange[] ranges)
    {
        if (x1 == x2 && y1 == y2)
            return null;
        map = Block(ranges);
        (inOpenList, inCloseList, _open, _close) = (new MapNode?[l0, l1], new MapNode?[l0, l1], [null!], []);
        var start = new MapNode(x1, y1, 0, getValue_h(x1, y1, x2, y2), null);
        if (Has(x1, y1))
            inOpenList[x1, y1] = start;
        Push(start);
        while (_open.Count > 1)
        {
            var node = Pop();
            if (Has(node.x, node.y))
                inCloseList[node.x, node.y] = node;
            _close.Add(node);
            for (var x = node.x - 1; x <= node.x + 1; x++)
                for (var y = node.y - 1; y <= node.y + 1; y++)
                {
                    if (x == node.x && y == node.y || !Has(x, y) || !map[x, y] || inCloseList[x, y] != null)
                        continue;
                    var cost = node.value_g + getValue_g(x, y, node.x, node.y);
                    if (x == x2 && y == y2)
                        return PathTo(new MapNode(x, y, cost, 0, node));
                    if (inOpenList[x, y] is not { } known)
                        Push(inOpenList[x, y] = new MapNode(x, y, cost, getValue_h(x, y, x2, y2), node));
                    else if (cost < known.value_g)
                    {
                        (known.parent, known.value_g, known.value_f) = (node, cost, known.value_h + cost);
                        SiftUp(known.index);
                    }
                }
        }
        return PathTo(_close.MinBy(static node => node.value_h)!);
    }

    bool Has(int x, int y) => x >= 0 && x < l0 && y >= 0 && y < l1;

    /// <summary>Estimates the cost between two cells, never above the true cost.</summary>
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
        var blocked = (bool[,])baseMap.Clone();
        foreach (var range in ranges)
        {
            var fromX = Math.Max(0, (int)MathF.Round(range.x - range.range));
            var fromY = Math.Max(0, (int)MathF.Round(range.y - range.range));
            var toX = Math.Min((int)MathF.Round(range.x + range.range), l0 - 1);
            var toY = Math.Min((int)MathF.Round(range.y + range.range), l1 - 1);
            for (var i = fromX; i <= toX; i++)
                for (var j = fromY; j <= toY; j++)
                    if (MathF.Sqrt((i - range.x) * (i - range.x) + (j - range.y) * (j - range.y)) < range.range)
                        blocked[i, j] = false;
        }
        return blocked;
    }

    // The open nodes are a heap. Of two equal nodes, the older one stays ahead.

    void Push(MapNode node)
    {
        node.index = _open.Count;
        _open.Add(node);
        SiftUp(node.index);
    }

    MapNode Pop()
    {
        var first = _open[1];
        var last = _open[^1];
        _open.RemoveAt(_open.Count - 1);
        if (_open.Count == 1)
            return first;
        (_open[1], last.index) = (last, 1);
        for (var at = 1; ;)
        {
            var child = 2 * at;
            if (child >= _open.Count)
                return first;
            if (child + 1 < _open.Count && _open[child + 1].value_f < _open[child].value_f)
                child++;
            if (_open[child].value_f >= _open[at].value_f)
                return first;
            Swap(at, child);
            at = child;
        }
    }

    void SiftUp(int at)
    {
        for (; at > 1 && _open[at].value_f < _open[at / 2].value_f; at /= 2)
            Swap(at, at / 2);
    }

    void Swap(int a, int b)
    {
        (_open[a], _open[b]) = (_open[b], _open[a]);
        (_open[a].index, _open[b].index) = (a, b);
    }
}
