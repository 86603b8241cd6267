namespace Quillmark.Engine;

/// <summary>Where walkers may go: a flat area with blocked boxes, searched on a grid. A scene has at most one.</summary>
public sealed class NavigationArea : Listed<NavigationArea>
{
    const float Cell = 1f;

    public Vector2 Min { get; set; } = new(-100f, -20f);
    public Vector2 Max { get; set; } = new(100f, 20f);

    /// <summary>Middle (x, z), width and depth of each box that nobody can enter.</summary>
    public List<Vector4> Blocked = [];

    public static NavigationArea? Current => running.LastOrDefault();

    int Columns => (int)MathF.Ceiling((Max.X - Min.X) / Cell);
    int Rows => (int)MathF.Ceiling((Max.Y - Min.Y) / Cell);

    public bool IsFree(Vector3 point)
    {
        if (point.X < Min.X || point.X > Max.X || point.Z < Min.Y || point.Z > Max.Y)
            return false;
        foreach (var box in Blocked)
            if (MathF.Abs(point.X - box.X) < box.Z / 2f && MathF.Abs(point.Z - box.Y) < box.W / 2f)
                return false;
        return !NavigationObstacle.IsAt(point);
    }

    /// <summary>Returns the corners of the way, ending at the goal or at the nearest cell that can be reached.</summary>
    internal List<Vector3> FindWay(Vector3 from, Vector3 to)
    {
        if (IsStraight(from, to))
            return [to];
        int columns = Columns, rows = Rows, start = CellOf(from), goal = CellOf(to);
        var cost = new float[columns * rows];
        var back = new int[columns * rows];
        Array.Fill(cost, float.PositiveInfinity);
        var open = new PriorityQueue<int, float>();
        (cost[start], back[start]) = (0f, -1);
        open.Enqueue(start, 0f);
        var best = start;
        while (open.TryDequeue(out var at, out _))
        {
            if (Rest(at) < Rest(best))
                best = at;
            if (at == goal)
                break;
            for (var dx = -1; dx <= 1; dx++)
                for (var dz = -1; dz <= 1; dz++)
                {
                    int x = at % columns + dx, z = at / columns + dz;
                    if ((dx | dz) == 0 || x < 0 || z < 0 || x >= columns || z >= rows || !IsFree(CenterOf(x + z * columns)))
                        continue;
                    var next = x + z * columns;
                    var way = cost[at] + (dx != 0 && dz != 0 ? 1.4142f : 1f);
                    if (way >= cost[next])
                        continue;
                    (cost[next], back[next]) = (way, at);
                    open.Enqueue(next, way + Rest(next));
                }
        }
        return CornersOf(back, best, from, best == goal && IsFree(to) ? to : CenterOf(best));

        float Rest(int cell) => new Vector2(cell % columns - goal % columns, cell / columns - goal / columns).Length();
    }

    /// <summary>Returns the corners of the way to a cell. Back tells for each cell from which one it was reached.</summary>
    List<Vector3> CornersOf(int[] back, int best, Vector3 from, Vector3 to)
    {
        var corners = new List<Vector3> { to };
        var last = best;
        for (var at = back[best]; at >= 0; at = back[at])
            if (!IsStraight(CenterOf(at), corners[^1]))
            {
                corners.Add(CenterOf(last));
                last = at;
            }
            else
                last = at;
        corners.Reverse();
        // The walker stands beside the middle of its cell: from there, the first corner may be out of sight.
        if (!IsStraight(from, corners[0]))
            corners.Insert(0, CenterOf(CellOf(from)));
        return corners;
    }

    bool IsStraight(Vector3 from, Vector3 to)
    {
        var way = to - from;
        var steps = (int)(Space.Length(way) / (Cell / 2f)) + 1;
        for (var i = 1; i <= steps; i++)
            if (!IsFree(from + way * ((float)i / steps)))
                return false;
        return true;
    }

    int CellOf(Vector3 point) =>
        Math.Clamp((int)((point.X - Min.X) / Cell), 0, Columns - 1) + Math.Clamp((int)((point.Z - Min.Y) / Cell), 0, Rows - 1) * Columns;

    Vector3 CenterOf(int cell) => new(Min.X + (cell % Columns + 0.5f) * Cell, 0f, Min.Y + (cell / Columns + 0.5f) * Cell);
}

/// <summary>Blocks walkers at its object's position.</summary>
public sealed class NavigationObstacle : Listed<NavigationObstacle>
{
    /// <summary>Width and depth in units.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    internal static bool IsAt(Vector3 point)
    {
        foreach (var thing in running)
        {
            var way = point - thing.Transform.Position;
            if (MathF.Abs(way.X) < thing.Size.X / 2f && MathF.Abs(way.Z) < thing.Size.Y / 2f)
                return true;
        }
        return false;
    }
}

/// <summary>Walks its object to a destination, around obstacles. If the game moves the object, it goes on from there.</summary>
public sealed class NavigationAgent : Component
{
    readonly Queue<Vector3> way = new();

    public float Speed { get; set; } = 3.5f;

    public bool IsWalking => way.Count > 0;

    /// <summary>World coordinates.</summary>
    public void SetDestination(Vector3 destination)
    {
        way.Clear();
        foreach (var corner in NavigationArea.Current?.FindWay(Transform.Position, destination) ?? [destination])
            way.Enqueue(corner);
    }

    public void Stop() => way.Clear();

    protected internal override void OnPhysicsStep()
    {
        if (way.Count == 0)
            return;
        var here = Transform.Position;
        var next = way.Peek() with { Y = here.Y };
        if (next != here)
            Transform.Rotation = Space.LookRotation(next - here);
        Transform.Position = Space.MoveTowards(here, next, Speed * Clock.Step);
        if (Transform.Position == next)
            way.Dequeue();
    }
}
