namespace Quillmark;

public sealed partial class TransformPRS
{
    // The same methods with single numbers, which scripts prefer.

    public void LookAt(float x, float y, float z) => LookAt(new Vector3(x, y, z));
    public void Rotate(float x, float y, float z, RelativeTo relativeTo = RelativeTo.Self) => Rotate(new Vector3(x, y, z), relativeTo);
    public void Translate(float x, float y, float z, RelativeTo relativeTo = RelativeTo.Self) =>
        Translate(new Vector3(x, y, z), relativeTo);
    public Vector3 TransformDirection(float x, float y, float z) => TransformDirection(new Vector3(x, y, z));
    public Vector3 TransformVector(float x, float y, float z) => TransformVector(new Vector3(x, y, z));
    public Vector3 TransformPoint(float x, float y, float z) => TransformPoint(new Vector3(x, y, z));
    public Vector3 InverseTransformDirection(float x, float y, float z) => InverseTransformDirection(new Vector3(x, y, z));
    public Vector3 InverseTransformVector(float x, float y, float z) => InverseTransformVector(new Vector3(x, y, z));
    public Vector3 InverseTransformPoint(float x, float y, float z) => InverseTransformPoint(new Vector3(x, y, z));
}
