namespace Quillmark;

/// <summary>Keeps a widget below an object of the scene.</summary>
public sealed class UIFollow : Component
{
    static readonly Vector3 below = new(0f, -50f, 0f);

    [RunTime] public SceneObject? targetGo;

    /// <summary>Puts a widget where a point of the scene is seen, and so many of its parent's units aside.</summary>
    public static void Place(Transform widget, Vector3 world, Vector3 offset)
    {
        var seen = UIRoot.FromWorld(world);
        var local = widget.Parent?.InverseTransformPoint(seen) ?? seen;
        widget.LocalPosition = local with { Z = 0f } + offset;
    }

    protected override void OnFrame()
    {
        if (targetGo.Exists())
            Place(Transform, targetGo.Transform.Position, below);
    }
}
