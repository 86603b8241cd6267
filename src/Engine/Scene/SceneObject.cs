namespace Quillmark.Engine;

/// <summary>A named thing in the scene: one transform, some components, children. Or a template's master copy, which never runs.</summary>
public sealed class SceneObject : Inhabitant
{
    readonly List<Component> components = [];
    bool active = true;

    /// <summary>An empty active object at the root of the current scene, or under a parent.</summary>
    public SceneObject(string name = "", Transform? parent = null) : this(name, parent, isMaster: false) { }

    internal SceneObject(string name, Transform? parent, bool isMaster)
    {
        Name = name;
        IsMaster = isMaster || parent is { SceneObject.IsMaster: true };
        Transform = new Transform { SceneObject = this, IsCreated = true };
        components.Add(Transform);
        if (parent.Exists())
            Transform.SetParent(parent, keepWorld: false);
        else if (!IsMaster)
            World.AddRoot(this);
        RefreshActive();
    }

    /// <summary>Creates a template's own object: complete and readable, but not part of any scene.</summary>
    public static SceneObject CreateMaster(string name, Transform? parent = null) => new(name, parent, isMaster: true);

    public bool IsMaster { get; private set; }
    public Transform Transform { get; }
    public string Tag { get; set; } = "";
    public int Layer { get; set; }
    public IReadOnlyList<Component> Components => components;

    /// <summary>Whether the object survives scene loads. Only a root object can.</summary>
    public bool IsPersistent { get; set; }

    /// <summary>The object's own switch; see <see cref="ActiveInHierarchy"/> for whether it really runs.</summary>
    public bool Active
    {
        get => active;
        set
        {
            // An object that is being destroyed can't be switched on again, not even by its callbacks.
            if (active == value || IsDestroyed || value && IsDoomed)
                return;
            active = value;
            RefreshActive();
        }
    }

    public bool ActiveInHierarchy { get; private set; }

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    public Component Add(Type type) => Add((Component)Activator.CreateInstance(type)!);

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDoomed)
                return found;
        return null;
    }

    public List<T> GetAll<T>() where T : class =>
        [.. components.Where(static component => component is T && !component.IsDoomed).Select(static component => (T)(object)component)];

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component) && !component.IsDoomed)
                return component;
        return null;
    }

    public T GetOrAdd<T>() where T : Component, new() => Get<T>() ?? Add<T>();

    /// <summary>First match on this object or below, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (IsDoomed || !includeInactive && !ActiveInHierarchy && !IsMaster)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.Children)
            if (child.SceneObject.GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    public List<T> GetAllInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    /// <summary>Nearest match on this object or above.</summary>
    public T? GetInParents<T>(bool includeInactive = false) where T : class
    {
        for (var at = Transform; at != null; at = at.Parent)
            if ((includeInactive || IsMaster || at.SceneObject.ActiveInHierarchy) && at.SceneObject.Get<T>() is { } found)
                return found;
        return null;
    }

    /// <summary>
    /// A live copy in the scene: objects, components and the members a template can set; references inside point into the copy.
    /// </summary>
    public SceneObject Copy(Transform? parent = null)
    {
        var copy = Copier.Copy(this);
        copy.BringToLife(parent);
        return copy;
    }

    /// <summary>Creates a live copy that is in position before its components are created.</summary>
    public SceneObject Copy(Vector3 position, Quaternion rotation, Transform? parent = null)
    {
        var copy = Copier.Copy(this);
        copy.Transform.LocalPosition = parent?.InverseTransformPoint(position) ?? position;
        copy.Transform.LocalRotation = parent == null ? rotation : Space.Multiply(Quaternion.Conjugate(parent.Rotation), rotation);
        copy.BringToLife(parent);
        return copy;
    }

    /// <summary>Creates a copy that stays a master, as the base of a template's variant.</summary>
    public SceneObject CopyMaster() => Copier.Copy(this);

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;
        IsDoomed = true;
        active = false;
        RefreshActive();
        // All callbacks run before any part of the tree is marked as destroyed.
        TellDestroyed();
        MarkDestroyed();
        Transform.Detach();
        World.RemoveRoot(this);
    }

    /// <summary>Adds a component without creating it: trees create their components when all members are set.</summary>
    internal void Place(Component component)
    {
        component.SceneObject = this;
        components.Add(component);
    }

    internal void RefreshRunning(Component component)
    {
        if (component.IsActiveAndEnabled)
            component.Begin();
        else
            component.Cease();
    }

    /// <summary>Starts and stops the components of the whole tree as its switches say, parents first.</summary>
    internal void RefreshActive()
    {
        var now = active && !IsMaster && Transform.Parent is not { SceneObject.ActiveInHierarchy: false };
        if (now != ActiveInHierarchy)
        {
            ActiveInHierarchy = now;
            // A callback may remove components and children, its own component included.
            foreach (var component in components.ToArray())
            {
                if (!now)
                    component.Routines?.StopAll();
                RefreshRunning(component);
                // A callback has switched this object again: that call has updated the rest.
                if (ActiveInHierarchy != now)
                    return;
            }
        }
        foreach (var child in Transform.Children.ToArray())
            child.SceneObject.RefreshActive();
    }

    /// <summary>Puts a finished master tree into the scene: everything is created now, parents first.</summary>
    internal void BringToLife(Transform? parent)
    {
        LeaveMasters();
        if (parent != null)
            Transform.SetParent(parent, keepWorld: false);
        else
        {
            World.AddRoot(this);
            RefreshActive();
        }
    }

    internal void TellReparented()
    {
        foreach (var component in components)
            component.OnReparented();
        foreach (var child in Transform.Children)
            child.SceneObject.TellReparented();
    }

    internal void Forget(Component component) => components.Remove(component);

    Component Add(Component component)
    {
        Place(component);
        if (!IsMaster)
            RefreshRunning(component);
        return component;
    }

    void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (IsDoomed || !includeInactive && !ActiveInHierarchy && !IsMaster)
            return;
        foreach (var component in components)
            if (component is T match && !component.IsDoomed)
                found.Add(match);
        foreach (var child in Transform.Children)
            child.SceneObject.Collect(found, includeInactive);
    }

    void LeaveMasters()
    {
        IsMaster = false;
        Transform.IsCreated = true;
        foreach (var child in Transform.Children)
            child.SceneObject.LeaveMasters();
    }

    void TellDestroyed()
    {
        foreach (var component in components.ToArray())
            if (component is { IsCreated: true, IsDestroyed: false })
                Component.Safely(component, static c => c.OnDestroyed());
        foreach (var child in Transform.Children.ToArray())
            child.SceneObject.TellDestroyed();
    }

    void MarkDestroyed()
    {
        IsDestroyed = IsDoomed = true;
        foreach (var component in components)
        {
            component.Routines?.StopAll();
            component.IsDestroyed = component.IsDoomed = true;
        }
        foreach (var child in Transform.Children)
            child.SceneObject.MarkDestroyed();
    }
}
