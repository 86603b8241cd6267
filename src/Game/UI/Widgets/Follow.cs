namespace Quillmark;

/// <summary>Keeps a widget below an object of the scene.</summary>
public sealed class UIFollow : Component
{
    static readonly Vector3 below = new(0f, -50f, 0f);

    [RunTime] public SceneObject? targetGo;

    /// <summary>Moves a widget to where a point of the scene is seen, plus an offset in the units of the widget's parent.</summary>
    public static void Place(Transform widget, Vector3 world, Vector3 offset) =>
        widget.LocalPosition = PlaceIn(widget.Parent, world) + offset;

    /// <summary>Returns where a point of the scene is seen, in the units of a widget's parent.</summary>
    public static Vector3 PlaceIn(Transform? parent, Vector3 world)
    {
        var seen = UIRoot.FromWorld(world);
        return (parent?.InverseTransformPoint(seen) ?? seen) with { Z = 0f };
    }

    protected override void OnFrame()
    {
        if (targetGo.Exists())
            Place(Transform, targetGo.Transform.Position, below);
    }
}
