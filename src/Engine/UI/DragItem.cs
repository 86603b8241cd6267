namespace Quillmark.Engine;

/// <summary>
/// An object that a finger drags and drops: the object itself, or a copy of it. Derived classes decide what a drop does. While dragged, the
/// object lies above everything, outside of any list's window.
/// </summary>
public class DragItem : Component, IDraggable
{
    const int OnTop = 9000;

    /// <summary>Leaves the original in its place and drags a copy.</summary>
    public bool DragsCopy { get; set; }

    /// <summary>Goes back to where it came from when nothing takes it.</summary>
    public bool ReturnsHome { get; set; } = true;

    /// <summary>In a list that scrolls: only a drag across the list takes the item, one along it scrolls.</summary>
    public bool LeavesScrolling { get; set; } = true;

    DragItem? moved;
    SceneObject? layer;
    Transform? parent;
    Vector3 home;
    int siblingIndex;

    bool IDraggable.WantsDrags
    {
        get
        {
            if (!LeavesScrolling || Touch.CurrentTouch is not { } touch || SceneObject.GetInParents<ScrollView>() is not { } list)
                return true;
            var isSideways = MathF.Abs(touch.TotalDelta.X) > MathF.Abs(touch.TotalDelta.Y);
            return isSideways == list.CanMoveVertically;
        }
    }

    /// <summary>Called on the copy with the object that it was made from.</summary>
    protected virtual void OnClone(SceneObject source) { }

    /// <summary>Called when the item is dropped. Surface is the object under the finger, or null.</summary>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
        if (ReturnsHome && !DragsCopy)
            GoHome();
    }

    public void OnDragStart()
    {
        // A second finger joins the running drag.
        if (layer.Exists())
            return;
        moved = this;
        if (DragsCopy)
        {
            moved = SceneObject.Copy(Transform.Parent).Get<DragItem>()!;
            moved.Transform.LocalPosition = Transform.LocalPosition;
            moved.OnClone(SceneObject);
        }
        (moved.parent, moved.home, moved.siblingIndex) = (Transform.Parent, Transform.LocalPosition, Transform.SiblingIndex);
        layer = new SceneObject("Dragged", SceneObject.GetInParents<UIRoot>()?.Transform) { Layer = SceneObject.Layer };
        layer.Add<Panel>().Depth = OnTop;
        moved.Transform.SetParent(layer.Transform);
        // Without its touch area, the item doesn't hide what lies under the finger.
        if (moved.Get<TouchArea>() is { } area)
            area.Enabled = false;
    }

    public void OnDrag(Vector2 delta)
    {
        if (moved.Exists())
            moved.Transform.LocalPosition += new Vector3(delta * (UIRoot.ScreenSize.Y / Screen.Height), 0f);
    }

    public void OnDragEnd()
    {
        if (moved.Exists())
        {
            var surface = Touch.Find(Touch.CurrentTouch?.Position ?? Input.PointerPosition);
            if (moved.Get<TouchArea>() is { } area)
                area.Enabled = true;
            moved.OnDragDropRelease(surface);
            if (moved != this && moved.Exists())
                moved.SceneObject.Destroy();
            else if (moved.Exists() && parent.Exists() && moved.Transform.Parent == layer?.Transform)
                moved.Transform.SetParent(parent);
        }
        layer.OrNull()?.Destroy();
        (moved, layer) = (null, null);
    }

    /// <summary>Removes the dragged item, too, when its screen closes during a drag.</summary>
    protected internal override void OnDestroyed() => layer.OrNull()?.Destroy();

    void GoHome()
    {
        if (!parent.Exists())
            return;
        Transform.SetParent(parent);
        Transform.SiblingIndex = siblingIndex;
        Tween.Move(Transform, home, 0.15f);
    }
}
