namespace Quillmark.Desktop;

/// <summary>Triangles of one part. Normals are smoothed by area: parts look soft, and the outline's hull has no cracks.</summary>
sealed class Mesh
{
    public List<Vector3> Points = [];
    public List<int> Indices = [];
    public Vector3[] Normals = [];

    public void Triangle(int a, int b, int c) => Indices.AddRange([a, b, c]);

    public void Quad(int a, int b, int c, int d)
    {
        Triangle(a, b, c);
        Triangle(a, c, d);
    }

    /// <summary>Joins points at the same place, and drops triangles that have lost an edge by it.</summary>
    public Mesh Weld()
    {
        var known = new Dictionary<(int, int, int), int>();
        var points = new List<Vector3>();
        var place = new int[Points.Count];
        for (var i = 0; i < Points.Count; i++)
        {
            var p = Points[i] * 4000f;
            var key = ((int)MathF.Round(p.X), (int)MathF.Round(p.Y), (int)MathF.Round(p.Z));
            if (!known.TryGetValue(key, out place[i]))
            {
                known[key] = place[i] = points.Count;
                points.Add(Points[i]);
            }
        }
        var indices = new List<int>();
        for (var i = 0; i < Indices.Count; i += 3)
        {
            int a = place[Indices[i]], b = place[Indices[i + 1]], c = place[Indices[i + 2]];
            if (a != b && b != c && a != c)
                indices.AddRange([a, b, c]);
        }
        (Points, Indices) = (points, indices);
        return this;
    }

    /// <summary>Gives every triangle its own corners, for hard edges.</summary>
    public void Split()
    {
        Points = [.. Indices.Select(i => Points[i])];
        Indices = [.. Enumerable.Range(0, Points.Count)];
    }

    /// <summary>Turns the triangles so that they face outwards: a closed hull has a positive volume.</summary>
    public Mesh FaceOutwards()
    {
        var volume = 0f;
        for (var i = 0; i < Indices.Count; i += 3)
            volume += Vector3.Dot(Points[Indices[i]], Vector3.Cross(Points[Indices[i + 1]], Points[Indices[i + 2]]));
        if (volume < 0f)
            Flip();
        return this;
    }

    public void Flip()
    {
        for (var i = 0; i < Indices.Count; i += 3)
            (Indices[i + 1], Indices[i + 2]) = (Indices[i + 2], Indices[i + 1]);
    }

    public void ComputeNormals()
    {
        Normals = new Vector3[Points.Count];
        for (var i = 0; i < Indices.Count; i += 3)
        {
            var a = Points[Indices[i]];
            var normal = Vector3.Cross(Points[Indices[i + 1]] - a, Points[Indices[i + 2]] - a);
            for (var k = 0; k < 3; k++)
                Normals[Indices[i + k]] += normal;
        }
        for (var i = 0; i < Normals.Length; i++)
            Normals[i] = Normals[i].LengthSquared() > 1e-16f ? Vector3.Normalize(Normals[i]) : Vector3.UnitY;
    }

    /// <summary>
    /// Bends the part round the y axis (degrees from the middle to the side) and bows it backwards towards its lower end.
    /// </summary>
    public void Deform(float curl, float bow)
    {
        if (curl == 0f && bow == 0f)
            return;
        float width = 0f, low = float.MaxValue, high = float.MinValue;
        foreach (var p in Points)
        {
            width = MathF.Max(width, MathF.Abs(p.X));
            low = MathF.Min(low, p.Y);
            high = MathF.Max(high, p.Y);
        }
        for (var i = 0; i < Points.Count; i++)
        {
            var p = Points[i];
            if (curl != 0f)
            {
                var full = curl * Space.DegToRad;
                var radius = width / full;
                var angle = p.X / width * full;
                p = new Vector3((radius + p.Z * MathF.Sign(full)) * MathF.Sin(angle), p.Y,
                    p.Z * MathF.Cos(angle) - radius * (1f - MathF.Cos(angle)));
            }
            if (bow != 0f)
            {
                var t = (high - p.Y) / (high - low);
                p.Z += bow * t * t;
            }
            Points[i] = p;
        }
    }
}
