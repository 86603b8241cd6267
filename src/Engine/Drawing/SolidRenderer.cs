namespace Quillmark.Engine;

/// <summary>
/// A thing of content/Figures that may turn any way and is seen exactly as it lies, with its shadow: for a table's view, not for the field.
/// Here a figure's unit is a unit of the scene.
/// </summary>
public sealed class SolidRenderer : Renderer
{
    public string Figure { get; set; } = "";

    /// <summary>The box that throws the shadow, width, height and depth in units; zero for none.</summary>
    public Vector3 ShadowSize { get; set; }

    [RunTime] internal Quaternion PreviousRotation { get; set; } = Quaternion.Identity;

    /// <summary>Place and turn to draw, between the last two frames. What sits on another solid goes along with that one.</summary>
    public (Vector3 Place, Quaternion Turn) PoseAt(float blend)
    {
        if (Transform.Parent?.SceneObject.Get<SolidRenderer>() is not { } carrier)
            return (PositionAt(blend), Space.Slerp(PreviousRotation, Transform.Rotation, blend));
        var (place, turn) = carrier.PoseAt(blend);
        return (place + Space.Rotate(turn, Transform.LocalPosition), Space.Multiply(turn, Transform.LocalRotation));
    }
}
