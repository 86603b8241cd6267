namespace Quillmark.Engine;

/// <summary>
/// An object that a finger takes along and drops somewhere: itself, or a copy of it. What a drop means is decided by those who derive.
/// </summary>
public class DragItem : Component, IDraggable
{
    /// <summary>Leaves the original in its place and drags a copy.</summary>
    public bool DragsCopy { get; set; }

    /// <summary>Goes back to where it came from when nothing takes it.</summary>
    public bool ReturnsHome { get; set; } = true;

    DragItem? copy;
    Vector3 home;

    /// <summary>The copy learns whom it was made from.</summary>
    protected virtual void OnClone(SceneObject source) { }

    /// <summary>Surface is what lies under the finger, or null.</summary>
    protected virtual void OnDragDropRelease(SceneObject? surface)
    {
        if (ReturnsHome)
            Tween.Move(Transform, home, 0.15f);
    }

    public void OnDragStart()
    {
        if (!DragsCopy)
        {
            home = Transform.LocalPosition;
            return;
        }
        var twin = SceneObject.Copy(Transform.Parent);
        twin.Transform.LocalPosition = Transform.LocalPosition;
        copy = twin.Get<DragItem>();
        copy?.OnClone(SceneObject);
    }

    public void OnDrag(Vector2 delta)
    {
        var units = delta * ((UIRoot.Current?.Size.Y ?? 1920f) / Screen.Height);
        (copy ?? this).Transform.LocalPosition += new Vector3(units, 0f);
    }

    public void OnDragEnd()
    {
        var moved = copy ?? this;
        var surface = Touch.Find(Input.PointerPosition);
        moved.OnDragDropRelease(surface == moved.SceneObject ? null : surface);
        if (copy.Exists())
            copy.SceneObject.Destroy();
        copy = null;
    }
}
