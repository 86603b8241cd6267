namespace Quillmark.Engine;

/// <summary>
/// Position, rotation and scale of a scene object: left-handed, x right, y up, z forward, degrees. World values are cached.
/// </summary>
public sealed class Transform : Component
{
    readonly List<Transform> children = [];
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;
    Vector3 position;
    Quaternion rotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;
    bool isStale = true;

    [RunTime] public Transform? Parent { get; private set; }
    public IReadOnlyList<Transform> Children => children;
    public int ChildCount => children.Count;

    /// <summary>Grows with every change of the world placement: compare it to see whether anything moved.</summary>
    public int Version { get; private set; }

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            if (Changes(ref localPosition, value))
                Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (Changes(ref localRotation, value))
                Invalidate();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (Changes(ref localScale, value))
                Invalidate();
        }
    }

    [RunTime]
    public Vector3 LocalEulerAngles
    {
        get => Space.ToEuler(localRotation);
        set => LocalRotation = Space.FromEuler(value);
    }

    [RunTime]
    public Vector3 Position
    {
        get
        {
            Refresh();
            return position;
        }
        set => LocalPosition = Parent == null ? value : Parent.InverseTransformPoint(value);
    }

    [RunTime]
    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return rotation;
        }
        set => LocalRotation = Parent == null ? value : Space.Multiply(Quaternion.Conjugate(Parent.Rotation), value);
    }

    [RunTime]
    public Vector3 EulerAngles
    {
        get => Space.ToEuler(Rotation);
        set => Rotation = Space.FromEuler(value);
    }

    /// <summary>Product of all scales from the root down.</summary>
    public Vector3 Scale
    {
        get
        {
            Refresh();
            return scale;
        }
    }

    public Vector3 Forward => Space.Rotate(Rotation, Vector3.UnitZ);
    public Vector3 Right => Space.Rotate(Rotation, Vector3.UnitX);
    public Vector3 Up => Space.Rotate(Rotation, Vector3.UnitY);

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Invalidate();
        }
    }

    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>
    /// Moves the object under another parent, or to the scene's root. Keeps either the world placement or the local values.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent)
            return;
        if (parent != null && parent.IsUnder(this))
            throw new InvalidOperationException(
                $"\"{parent.SceneObject.Name}\" is a part of \"{SceneObject.Name}\" and can't be its parent");
        Refresh();
        var (worldPosition, worldRotation, worldScale) = (position, rotation, scale);

        Detach();
        if (parent != null)
        {
            World.RemoveRoot(SceneObject);
            parent.children.Add(this);
            parent.Invalidate(childrenToo: false);
        }
        else if (!SceneObject.IsMaster)
            World.AddRoot(SceneObject);
        Parent = parent;
        Invalidate();

        if (keepWorld)
        {
            Position = worldPosition;
            Rotation = worldRotation;
            LocalScale = parent == null ? worldScale : Space.Divide(worldScale, parent.Scale);
        }
        SceneObject.RefreshActive();
        SceneObject.TellReparented();
    }

    public bool IsUnder(Transform ancestor)
    {
        for (var at = this; at != null; at = at.Parent)
            if (at == ancestor)
                return true;
        return false;
    }

    /// <summary>A child by name or by path ("Body/Head"); inactive ones count. Null when missing.</summary>
    public Transform? Find(string path)
    {
        var at = this;
        foreach (var name in path.Split('/'))
        {
            at = at.children.Find(child => child.SceneObject.Name == name && !child.SceneObject.IsDoomed);
            if (at == null)
                return null;
        }
        return at;
    }

    public Vector3 TransformPoint(Vector3 local)
    {
        Refresh();
        return position + Space.Rotate(rotation, scale * local);
    }

    public Vector3 InverseTransformPoint(Vector3 world)
    {
        Refresh();
        return Space.Divide(Space.Rotate(Quaternion.Conjugate(rotation), world - position), scale);
    }

    public void LookAt(Vector3 target) => Rotation = Space.LookRotation(target - Position);

    internal void Detach()
    {
        Parent?.children.Remove(this);
        Parent?.Invalidate(childrenToo: false);
        Parent = null;
    }

    List<Transform> Siblings => Parent?.children ?? [];

    void Refresh()
    {
        if (!isStale)
            return;
        isStale = false;
        if (Parent == null)
        {
            (position, rotation, scale) = (localPosition, localRotation, localScale);
            return;
        }
        Parent.Refresh();
        position = Parent.position + Space.Rotate(Parent.rotation, Parent.scale * localPosition);
        rotation = Space.Multiply(Parent.rotation, localRotation);
        scale = Parent.scale * localScale;
    }

    void Invalidate(bool childrenToo = true)
    {
        Version++;
        if (!childrenToo)
            return;
        isStale = true;
        foreach (var child in children)
            child.Invalidate();
    }
}
