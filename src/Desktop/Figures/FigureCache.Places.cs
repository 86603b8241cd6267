namespace Quillmark.Desktop;

// Where on somebody's picture his weapon, his mouth, his hands and his feet are, and what he fills of it.

sealed partial class FigureCache
{
    /// <summary>Rows and columns into which a shape is divided.</summary>
    public const int Parts = 24;

    /// <summary>Of what somebody holds, in the hand that holds it.</summary>
    readonly Dictionary<Figure, Vector3> ends = [];
    readonly Dictionary<(Figure, Clip, int, int), Barrel> barrels = [];
    readonly Dictionary<(Figure, Clip, int, int), uint[]> shapes = [];

    /// <summary>From his feet, in any pose, where a shot hides neither his face nor what he holds: below his head.</summary>
    public Vector2 BellyOf(Figure figure, Clip clip, float phase, float yaw)
    {
        // People have a chest. Beasts' jaws hang low, and so do beaks; of whoever is nearly all mouth it is the chin.
        var high = figure.Text switch { { Gapes: true } => -0.12f, { Rig: Rig.Human } => 0.07f, { Rig: Rig.Blob } => 0.03f, { Rig: Rig.Fly } => 0f, _ => -0.05f };
        // Of a flying machine it is its side, behind the face on its nose.
        if (figure.Text.Mount != null)
            return PlaceOf(figure, clip, phase, yaw, 0, new Vector3(-0.34f * MathF.Sign(yaw), 0.07f, 0.02f));
        var belly = figure.Text.Belly ?? (figure.Text.Rig == Rig.Quad ? new Vector3(0f, -0.14f, 0.2f) : new Vector3(0f, high, 0.12f));
        return PlaceOf(figure, clip, phase, yaw, (int)Joint.Body, belly);
    }

    /// <summary>The end of what he strikes with in any pose, right of his feet and below them, in heights: of a bow where the arrow lies, and of a beast its mouth.</summary>
    public Vector2 PointOf(Figure figure, Clip clip, float phase, float yaw)
    {
        if (figure.Text is not { Rig: Rig.Human, Attack: not "bite" })
            return PlaceOf(figure, clip, phase, yaw, (int)Joint.Head, new Vector3(0f, 0.02f, 0.34f));
        if (figure.Text.HasBow)
            return PlaceOf(figure, clip, phase, yaw, (int)Joint.Off, Vector3.Zero);
        if (!ends.TryGetValue(figure, out var end))
            ends[figure] = end = EndOf(figure.Vertices);
        return PlaceOf(figure, clip, phase, yaw, (int)Joint.Wpn, end);

        // Along its shaft, or its barrel; in the middle of a hammer's head.
        static Vector3 EndOf(ReadOnlySpan<Vertex> vertices)
        {
            const float blunt = 0.05f;
            var (far, sum, count) = (Vector3.Zero, Vector3.Zero, 0);
            foreach (ref readonly var vertex in vertices)
                far = vertex.Joint == Joint.Wpn ? Vector3.Max(far, vertex.Point) : far;
            foreach (ref readonly var vertex in vertices)
                if (vertex.Joint == Joint.Wpn && (far.Y >= far.Z ? vertex.Point.Y > far.Y - blunt : vertex.Point.Z > far.Z - blunt))
                    (sum, count) = (sum + vertex.Point, count + 1);
            return count == 0 ? default : sum / count;
        }
    }

    /// <summary>Where he treads with one foot and with the other, right of his feet and below them, in heights.</summary>
    public (Vector2 Right, Vector2 Left) SolesOf(Figure figure, Clip clip, float phase, float yaw)
    {
        var sole = new Vector3(0f, -0.2f - figure.Text.Legs, 0.06f);
        return (PlaceOf(figure, clip, phase, yaw, (int)Joint.LegR, sole), PlaceOf(figure, clip, phase, yaw, (int)Joint.LegL, sole));
    }

    /// <summary>Where his free hand is, right of his feet and below them, in heights.</summary>
    public Vector2 PalmOf(Figure figure, Clip clip, float phase, float yaw) => PlaceOf(figure, clip, phase, yaw, (int)Joint.Off, Vector3.Zero);

    /// <summary>How far right of his feet his head is, in heights.</summary>
    public float SwayOf(Figure figure, Clip clip, float phase, float yaw) => PlaceOf(figure, clip, phase, yaw, (int)Joint.Head, Vector3.Zero).X;

    /// <summary>Where a point of a joint is on the picture that is shown of a pose, right of his feet and below them, in heights.</summary>
    public Vector2 PlaceOf(Figure figure, Clip clip, float phase, float yaw, int joint, Vector3 point)
    {
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        var (sin, cos) = WriteShown(figure, clip, phase, yaw, joints);
        return OnPicture(joints[(joint * 3)..], new Vector4(point, 1f), sin, cos) * new Vector2(1f, -1f);
    }

    /// <summary>The joints of the picture that is shown of a pose. Answers the sine and the cosine of how far one looks down at it.</summary>
    (float Sin, float Cos) WriteShown(Figure figure, Clip clip, float phase, float yaw, Span<Vector4> joints)
    {
        yaw = SideOf(yaw) * (360f / Sides);
        var count = framesOf[(int)clip];
        pose.Set(figure, clip, PhaseOf(clip, FrameOf(phase, count), count), yaw);
        pose.Write(figure, yaw, Vector3.Zero, 1f, joints);
        return MathF.SinCos(pitch * Space.DegToRad);
    }

    static Vector2 OnPicture(Span<Vector4> joint, Vector4 point, float sin, float cos) =>
        new(Vector4.Dot(joint[0], point), Vector4.Dot(joint[1], point) * cos - Vector4.Dot(joint[2], point) * sin);

    /// <summary>Where the barrel in his hand begins and ends on the picture, right of his feet and below them, in heights.</summary>
    public Barrel BarrelOf(Figure figure, Clip clip, float phase, float yaw)
    {
        var key = (figure, clip, FrameOf(phase, framesOf[(int)clip]), SideOf(yaw));
        if (!barrels.TryGetValue(key, out var barrel))
            // As long as that of wpn.gun.
            barrels[key] = barrel = new Barrel(PlaceOf(figure, clip, phase, yaw, (int)Joint.Wpn, new Vector3(0f, 0.04f, 0f)),
                PlaceOf(figure, clip, phase, yaw, (int)Joint.Wpn, new Vector3(0f, 0.04f, 0.59f)));
        return barrel;
    }

    /// <summary>
    /// Which parts of his picture a pose fills: for each row, from the top on, a bit for each part, from the left on. Few poses stand for all. Null while his
    /// mesh isn't there.
    /// </summary>
    public uint[]? ShapeOf(Figure figure, Clip clip, float phase, float yaw)
    {
        const int poses = 4;
        var (pose, side) = (FrameOf(phase, poses), SideOf(yaw));
        if (shapes.TryGetValue((figure, clip, pose, side), out var shape))
            return shape;
        if (!figure.Prepare() || figure.Vertices.Length == 0)
            return null;
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        yaw = side * (360f / Sides);
        this.pose.Set(figure, clip, (pose + 0.5f) / poses, yaw);
        this.pose.Write(figure, yaw, Vector3.Zero, 1f, joints);
        var (min, max) = Filled(figure, joints, pitch);
        var (sin, cos) = MathF.SinCos(pitch * Space.DegToRad);
        var points = new Vector2[figure.Vertices.Length];
        for (var i = 0; i < points.Length; i++)
            points[i] = (OnPicture(joints[((int)figure.Vertices[i].Joint * 3)..], new Vector4(figure.Vertices[i].Point, 1f), sin, cos) - min) / (max - min) * (Parts - 0.01f);
        shape = new uint[Parts];
        for (var i = 0; i < figure.Indices.Length; i += 3)
        {
            // Triangles are small: the corners of each, and what is between them.
            var (a, b, c) = (points[figure.Indices[i]], points[figure.Indices[i + 1]], points[figure.Indices[i + 2]]);
            var steps = 1 + (int)MathF.Max(Vector2.Distance(a, b), MathF.Max(Vector2.Distance(b, c), Vector2.Distance(c, a)));
            for (var u = 0; u <= steps; u++)
                for (var v = 0; v <= steps - u; v++)
                {
                    var point = a + ((b - a) * u + (c - a) * v) / steps;
                    shape[Parts - 1 - (int)point.Y] |= 1u << (int)point.X;
                }
        }
        return shapes[(figure, clip, pose, side)] = shape;
    }
}
