namespace Quillmark.Desktop;

// Finds where the gun is on a figure's sprite.

sealed partial class FigureCache
{
    readonly Dictionary<(Figure, Clip, int, int), Barrel> barrels = [];

    /// <summary>Returns where a joint's point is on the sprite of a pose: right of the feet and below them, in figure heights.</summary>
    public Vector2 PlaceOf(Figure figure, Clip clip, float phase, float yaw, int joint, Vector3 point)
    {
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        var (sin, cos) = WriteShown(figure, clip, phase, yaw, joints);
        return OnPicture(joints[(joint * 3)..], new Vector4(point, 1f), sin, cos) * new Vector2(1f, -1f);
    }

    /// <summary>Writes the joints of a pose as its sprite shows them. Returns the sine and cosine of the camera's pitch.</summary>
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

    /// <summary>Returns both ends of the gun's barrel on the sprite: right of the feet and below them, in figure heights.</summary>
    public Barrel BarrelOf(Figure figure, Clip clip, float phase, float yaw)
    {
        var key = (figure, clip, FrameOf(phase, framesOf[(int)clip]), SideOf(yaw));
        if (!barrels.TryGetValue(key, out var barrel))
            // The barrel's length in the kit wpn.gun.
            barrels[key] = barrel = new Barrel(PlaceOf(figure, clip, phase, yaw, (int)Joint.Wpn, new Vector3(0f, 0.04f, 0f)),
                PlaceOf(figure, clip, phase, yaw, (int)Joint.Wpn, new Vector3(0f, 0.04f, 0.59f)));
        return barrel;
    }
}
