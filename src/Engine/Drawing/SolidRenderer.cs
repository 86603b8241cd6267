namespace Quillmark.Engine;

/// <summary>
/// Draws a thing of content/Figures in any rotation, with its shadow: for things on a table. A figure's unit is a unit of the scene.
/// </summary>
public sealed class SolidRenderer : Renderer
{
    public string Figure { get; set; } = "";

    /// <summary>The box that throws the shadow, width, height and depth in units; zero for none.</summary>
    public Vector3 ShadowSize { get; set; }

    [RunTime] internal Quaternion PreviousRotation { get; set; } = Quaternion.Identity;

    /// <summary>Returns position and rotation to draw, between the last two frames. A solid on another one moves with it.</summary>
    public (Vector3 Place, Quaternion Turn) PoseAt(float blend)
    {
        if (Transform.Parent?.SceneObject.Get<SolidRenderer>() is not { } carrier)
            return (PositionAt(blend), Space.Slerp(PreviousRotation, Transform.Rotation, blend));
        var (place, turn) = carrier.PoseAt(blend);
        return (place + Space.Rotate(turn, Transform.LocalPosition), Space.Multiply(turn, Transform.LocalRotation));
    }
}
