namespace Quillmark.Desktop;

using SkiaSharp;

/// <summary>The shapes that figures and buildings are made of.</summary>
static class Shapes
{
    /// <summary>Rounded box, capsule or ball: a corner radius beyond half the size gives an ellipsoid. Taper is the top's width.</summary>
    public static Mesh Box(Vector3 size, float radius, float taper = 1f, int detail = 2)
    {
        var half = size / 2f;
        var round = Vector3.Min(half, new Vector3(radius));
        var inner = half - round;
        var mesh = new Mesh();
        int columns = 4 * (detail + 1), rows = 2 * (detail + 1);
        for (var v = 0; v < rows; v++)
        {
            var isTop = v > detail;
            var part = v % (detail + 1) / (float)detail;
            var tilt = (isTop ? part : part - 1f) * MathF.PI / 2f;
            for (var u = 0; u < columns; u++)
            {
                var quarter = u / (detail + 1);
                var turn = (quarter + u % (detail + 1) / (float)detail) * MathF.PI / 2f;
                var direction = new Vector3(MathF.Cos(tilt) * MathF.Cos(turn), MathF.Sin(tilt), MathF.Cos(tilt) * MathF.Sin(turn));
                var corner = new Vector3(quarter is 0 or 3 ? 1f : -1f, isTop ? 1f : -1f, quarter is 0 or 1 ? 1f : -1f);
                var p = inner * corner + round * direction;
                var scale = 1f + (taper - 1f) * (p.Y / size.Y + 0.5f);
                mesh.Points.Add(new Vector3(p.X * scale, p.Y, p.Z * scale));
            }
        }
        for (var v = 0; v < rows - 1; v++)
            for (var u = 0; u < columns; u++)
            {
                int a = v * columns + u, b = v * columns + (u + 1) % columns;
                mesh.Quad(a, a + columns, b + columns, b);
            }
        int side = detail + 1, last = (rows - 1) * columns;
        mesh.Quad(0, side, 2 * side, 3 * side);
        mesh.Quad(last + 3 * side, last + 2 * side, last + side, last);
        return mesh.Weld().FaceOutwards();
    }

    /// <summary>A profile of (radius, y) turned round the y axis; depth squashes it.</summary>
    public static Mesh Lathe(IReadOnlyList<Vector2> profile, float depth = 1f, int sides = 12)
    {
        var mesh = new Mesh();
        foreach (var ring in profile)
            for (var u = 0; u < sides; u++)
            {
                var angle = (u + (sides == 4 ? 0.5f : 0f)) * MathF.Tau / sides;
                mesh.Points.Add(new Vector3(ring.X * MathF.Cos(angle), ring.Y, ring.X * MathF.Sin(angle) * depth));
            }
        for (var i = 0; i < profile.Count - 1; i++)
            for (var u = 0; u < sides; u++)
            {
                int a = i * sides + u, b = i * sides + (u + 1) % sides;
                mesh.Quad(a, a + sides, b + sides, b);
            }
        Cap(0, false);
        Cap(profile.Count - 1, true);
        return mesh.Weld().FaceOutwards();

        void Cap(int ring, bool isTop)
        {
            if (profile[ring].X <= 1e-4f)
                return;
            var middle = mesh.Points.Count;
            mesh.Points.Add(new Vector3(0f, profile[ring].Y, 0f));
            for (var u = 0; u < sides; u++)
            {
                int a = ring * sides + u, b = ring * sides + (u + 1) % sides;
                mesh.Triangle(middle, isTop ? b : a, isTop ? a : b);
            }
        }
    }

    /// <summary>A smooth tube through points with a radius each: horns, hair, staffs. Flatness squeezes it.</summary>
    public static Mesh Tube(IReadOnlyList<Vector4> points, int sides = 7, int steps = 3, float flatness = 1f)
    {
        var path = new List<Vector4>();
        Vector4 At(int i) => points[Math.Clamp(i, 0, points.Count - 1)];
        for (var i = 0; i < points.Count - 1; i++)
            for (var s = 0; s < steps; s++)
            {
                var t = s / (float)steps;
                Vector4 a = At(i - 1), b = At(i), c = At(i + 1), d = At(i + 2);
                path.Add(0.5f * (2f * b + (c - a) * t + (2f * a - 5f * b + 4f * c - d) * t * t + (3f * b - a - 3f * c + d) * t * t * t));
            }
        path.Add(points[^1]);

        var mesh = new Mesh();
        var start = Vector3.Normalize(Place(path[1]) - Place(path[0]));
        var side = MathF.Abs(start.Z) < 0.9f ? Vector3.UnitZ : Vector3.UnitX;
        for (var i = 0; i < path.Count; i++)
        {
            var along = Vector3.Normalize(Place(path[Math.Min(i + 1, path.Count - 1)]) - Place(path[Math.Max(i - 1, 0)]));
            side = Vector3.Normalize(side - along * Vector3.Dot(side, along));
            var across = Vector3.Cross(along, side);
            for (var u = 0; u < sides; u++)
            {
                var angle = u * MathF.Tau / sides;
                mesh.Points.Add(Place(path[i])
                    + (side * MathF.Cos(angle) * flatness + across * MathF.Sin(angle)) * MathF.Max(path[i].W, 0.0015f));
            }
        }
        for (var i = 0; i < path.Count - 1; i++)
            for (var u = 0; u < sides; u++)
            {
                int a = i * sides + u, b = i * sides + (u + 1) % sides;
                mesh.Quad(a, a + sides, b + sides, b);
            }
        foreach (var (end, before) in new[] { (0, 1), (path.Count - 1, path.Count - 2) })
        {
            var tip = mesh.Points.Count;
            mesh.Points.Add(Place(path[end]) + Vector3.Normalize(Place(path[end]) - Place(path[before])) * path[end].W * 0.7f);
            for (var u = 0; u < sides; u++)
                mesh.Triangle(tip, end * sides + u, end * sides + (u + 1) % sides);
        }
        // A bent tube has no single inside: each triangle turns away from the nearest point of the path.
        for (var i = 0; i < mesh.Indices.Count; i += 3)
        {
            Vector3 a = mesh.Points[mesh.Indices[i]], b = mesh.Points[mesh.Indices[i + 1]], c = mesh.Points[mesh.Indices[i + 2]];
            var middle = (a + b + c) / 3f;
            var nearest = path.Select(Place).MinBy(p => Vector3.DistanceSquared(middle, p));
            if (Vector3.Dot(Vector3.Cross(b - a, c - a), middle - nearest) < 0f)
                (mesh.Indices[i + 1], mesh.Indices[i + 2]) = (mesh.Indices[i + 2], mesh.Indices[i + 1]);
        }
        return mesh;

        static Vector3 Place(Vector4 v) => new(v.X, v.Y, v.Z);
    }

    /// <summary>An outline with thickness and a bevel: blades, feathers, wings, crests.</summary>
    public static Mesh Plate(string pathData, Vector2 size, float thickness)
    {
        var outline = Flatten(pathData, 0.7f);
        Vector2 min = outline.Aggregate(Vector2.Min), max = outline.Aggregate(Vector2.Max);
        outline = [.. outline.Select(p =>
            new Vector2(((p.X - min.X) / (max.X - min.X) - 0.5f) * size.X, (0.5f - (p.Y - min.Y) / (max.Y - min.Y)) * size.Y))];
        if (Area(outline) < 0f)
            outline.Reverse();
        var bevel = MathF.Min(size.X, size.Y) * 0.06f;
        var n = outline.Count;
        var inset = new Vector2[n];
        for (var i = 0; i < n; i++)
        {
            var before = Vector2.Normalize(outline[i] - outline[(i + n - 1) % n]);
            var after = Vector2.Normalize(outline[(i + 1) % n] - outline[i]);
            var inwards = new Vector2(-before.Y - after.Y, before.X + after.X);
            var length = inwards.Length();
            inset[i] = outline[i] + bevel * (length < 0.3f ? (before - after) * -0.5f : inwards / length / MathF.Max(0.5f, length / 2f));
        }
        var mesh = new Mesh();
        mesh.Points.AddRange(inset.Select(p => new Vector3(p, thickness / 2f)));
        mesh.Points.AddRange(outline.Select(static p => new Vector3(p, 0f)));
        mesh.Points.AddRange(inset.Select(p => new Vector3(p, -thickness / 2f)));
        for (var ring = 0; ring < 2; ring++)
            for (var i = 0; i < n; i++)
            {
                int a = ring * n + i, b = ring * n + (i + 1) % n;
                mesh.Quad(a, a + n, b + n, b);
            }
        foreach (var (a, b, c) in Triangulate(outline))
        {
            mesh.Triangle(a, b, c);
            mesh.Triangle(2 * n + a, 2 * n + c, 2 * n + b);
        }
        return mesh;
    }

    /// <summary>A hanging cloth with folds and a zigzag hem.</summary>
    public static Mesh Cloth(float top, float bottom, float length, float thickness, float hem, int points, int columns = 8, int rows = 5)
    {
        var mesh = new Mesh();
        for (var side = 0; side < 2; side++)
            for (var y = 0; y <= rows; y++)
                for (var x = 0; x <= columns; x++)
                {
                    float v = y / (float)rows, u = x / (float)columns;
                    var width = top + (bottom - top) * MathF.Pow(v, 0.8f);
                    var down = -length * v - (y == rows ? hem * MathF.Abs((u * points + 0.5f) % 1f - 0.5f) * 2f : 0f);
                    var fold = 0.012f * MathF.Cos(u * MathF.Tau * 2.5f) * v;
                    mesh.Points.Add(new Vector3((u - 0.5f) * width, down, (side == 0 ? thickness / 2f : -thickness / 2f) + fold));
                }
        int stride = columns + 1, back = stride * (rows + 1);
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++)
            {
                var i = y * stride + x;
                mesh.Quad(i, i + stride, i + stride + 1, i + 1);
                mesh.Quad(back + i, back + i + 1, back + i + stride + 1, back + i + stride);
            }
        void Edge(int p, int q) => mesh.Quad(p, back + p, back + q, q);
        for (var x = 0; x < columns; x++)
        {
            Edge(x + 1, x);
            Edge(rows * stride + x, rows * stride + x + 1);
        }
        for (var y = 0; y < rows; y++)
        {
            Edge(y * stride, (y + 1) * stride);
            Edge((y + 1) * stride + columns, y * stride + columns);
        }
        return mesh;
    }

    /// <summary>An SVG path as a polygon that keeps its corners.</summary>
    static List<Vector2> Flatten(string pathData, float tolerance)
    {
        const int samples = 400;
        using var path = SKPath.ParseSvgPathData(pathData);
        using var measure = new SKPathMeasure(path, true, 8f);
        var fine = new List<Vector2>();
        for (var i = 0; i <= samples; i++)
        {
            var p = measure.GetPosition(measure.Length * (i % samples) / samples);
            fine.Add(new Vector2(p.X, p.Y));
        }
        var keep = new bool[samples + 1];
        var farthest = Enumerable.Range(1, samples - 1).MaxBy(i => Vector2.Distance(fine[0], fine[i]));
        keep[0] = keep[farthest] = true;
        Simplify(0, farthest);
        Simplify(farthest, samples);
        return [.. Enumerable.Range(0, samples).Where(i => keep[i]).Select(i => fine[i])];

        void Simplify(int from, int to)
        {
            var (best, worst) = (0f, -1);
            var way = fine[to] - fine[from];
            var length = way.Length() + 1e-6f;
            for (var i = from + 1; i < to; i++)
            {
                var offset = fine[i] - fine[from];
                var distance = (offset - way * Math.Clamp(Vector2.Dot(offset, way) / (length * length), 0f, 1f)).Length();
                if (distance > best)
                    (best, worst) = (distance, i);
            }
            if (best <= tolerance)
                return;
            keep[worst] = true;
            Simplify(from, worst);
            Simplify(worst, to);
        }
    }

    static float Area(List<Vector2> polygon)
    {
        var area = 0f;
        for (var i = 0; i < polygon.Count; i++)
        {
            Vector2 a = polygon[i], b = polygon[(i + 1) % polygon.Count];
            area += a.X * b.Y - b.X * a.Y;
        }
        return area;
    }

    /// <summary>Triangulates a polygon by cutting off its ears.</summary>
    static List<(int, int, int)> Triangulate(List<Vector2> p)
    {
        var triangles = new List<(int, int, int)>();
        var left = Enumerable.Range(0, p.Count).ToList();
        float Turn(int a, int b, int c) => (p[b].X - p[a].X) * (p[c].Y - p[a].Y) - (p[b].Y - p[a].Y) * (p[c].X - p[a].X);
        while (left.Count > 3)
        {
            var ear = Enumerable.Range(0, left.Count).FirstOrDefault(i =>
            {
                int a = left[(i + left.Count - 1) % left.Count], b = left[i], c = left[(i + 1) % left.Count];
                return Turn(a, b, c) > 1e-9f
                    && !left.Exists(q => q != a && q != b && q != c && Turn(a, b, q) >= 0f && Turn(b, c, q) >= 0f && Turn(c, a, q) >= 0f);
            }, -1);
            if (ear < 0)
                left.RemoveAt(0);
            else
            {
                triangles.Add((left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]));
                left.RemoveAt(ear);
            }
        }
        if (left.Count == 3)
            triangles.Add((left[0], left[1], left[2]));
        return triangles;
    }
}
