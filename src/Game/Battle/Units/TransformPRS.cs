namespace Quillmark;

/// <summary>The space in which a rotation or a translation is given.</summary>
public enum RelativeTo
{
    World = 0,
    Self = 1,
}

/// <summary>
/// Position, rotation and scale of a battle object without a scene object, so that the battle runs the same whether it is shown or not.
/// Rotations and conversions work as in a scene transform that has no parent.
/// </summary>
public sealed partial class TransformPRS
{
    public Vector3 position;
    public Quaternion rotation;
    public Vector3 localScale;

    public TransformPRS() => (rotation, localScale) = (Quaternion.Identity, Vector3.One);

    public TransformPRS(Transform source) => (position, rotation, localScale) = (source.Position, source.Rotation, source.LocalScale);

    public TransformPRS(TransformPRS source) => (position, rotation, localScale) = (source.position, source.rotation, source.localScale);

    public Vector3 eulerAngles
    {
        get => Space.ToEuler(rotation);
        set => rotation = Space.FromEuler(value);
    }

    public Vector3 right
    {
        get => Space.Rotate(rotation, Vector3.UnitX);
        set => rotation = Space.FromTo(Vector3.UnitX, value);
    }

    public Vector3 up
    {
        get => Space.Rotate(rotation, Vector3.UnitY);
        set => rotation = Space.FromTo(Vector3.UnitY, value);
    }

    public Vector3 forward
    {
        get => Space.Rotate(rotation, Vector3.UnitZ);
        set => rotation = Space.LookRotation(value);
    }

    public void LookAt(Vector3 point) => LookAt(point, Vector3.UnitY);
    public void LookAt(Vector3 point, Vector3 worldUp) => rotation = Space.LookRotation(point - position, worldUp);
    public void LookAt(TransformPRS target) => LookAt(target.position);
    public void LookAt(TransformPRS target, Vector3 worldUp) => LookAt(target.position, worldUp);

    public void Rotate(Vector3 angles, RelativeTo relativeTo = RelativeTo.Self) => Turn(Space.FromEuler(angles), relativeTo);
    public void Rotate(Vector3 axis, float angle, RelativeTo relativeTo = RelativeTo.Self) =>
        Turn(Space.AngleAxis(angle, axis), relativeTo);

    public void Translate(Vector3 t, RelativeTo relativeTo = RelativeTo.Self) =>
        position += relativeTo == RelativeTo.Self ? Space.Rotate(rotation, t) : t;

    /// <summary>Rotates a direction, without scaling it.</summary>
    public Vector3 TransformDirection(Vector3 d) => Space.Rotate(rotation, d);
    public Vector3 TransformVector(Vector3 v) => Space.Rotate(rotation, v * localScale);
    public Vector3 TransformPoint(Vector3 p) => position + Space.Rotate(rotation, p * localScale);
    public Vector3 InverseTransformDirection(Vector3 d) => Space.Rotate(Quaternion.Conjugate(rotation), d);
    public Vector3 InverseTransformVector(Vector3 v) => Space.Rotate(Quaternion.Conjugate(rotation), v) / localScale;
    public Vector3 InverseTransformPoint(Vector3 p) => Space.Rotate(Quaternion.Conjugate(rotation), p - position) / localScale;

    void Turn(Quaternion turn, RelativeTo relativeTo) =>
        rotation = relativeTo == RelativeTo.Self ? Space.Multiply(rotation, turn) : Space.Multiply(turn, rotation);
}
