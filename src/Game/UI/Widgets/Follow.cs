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

/// <summary>Keeps a widget on the middle of another one, wherever that has its own place.</summary>
public sealed class UIFollowTarget : Component
{
    public static readonly Vector2 centerOffset = new(0.5f, 0.5f);

    public SceneObject? targetGo;

    [RunTime] public Widget? targetWidget;
    [RunTime] public Vector2 offset;

    public void SetTargetFollow()
    {
        if (!targetGo.Exists())
            return;
        targetWidget = targetGo.Get<Widget>();
        if (targetWidget == null)
            Transform.Position = targetGo.Transform.Position with { Z = Transform.Position.Z };
        else
        {
            offset = centerOffset - targetWidget.Pivot;
            Transform.Position = targetWidget.Transform.TransformPoint(new Vector3(offset.X * targetWidget.Width,
                offset.Y * targetWidget.Height, 0f));
        }
        Transform.LocalPosition = Transform.LocalPosition with { Z = 0f };
    }

    protected override void OnFrame() => SetTargetFollow();
}
