namespace Quillmark.Engine;

using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>
/// A piece of behaviour or data on a scene object. Override a callback to have it called; what isn't overridden costs nothing.
/// </summary>
public abstract class Component : Inhabitant
{
    bool enabled = true;
    internal bool IsCreated;
    internal bool IsRunning;
    internal bool HadFirstFrame;
    internal RoutineList? Routines;
    internal CallbackSlots Slots;

    /// <summary>Null only for a component that was never added to an object.</summary>
    public SceneObject SceneObject { get; internal set; } = null!;

    public Transform Transform => SceneObject.Transform;

    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    public bool Enabled
    {
        get => enabled;
        set
        {
            if (Changes(ref enabled, value))
                SceneObject?.RefreshRunning(this);
        }
    }

    public bool IsActiveAndEnabled => enabled && !IsDestroyed && SceneObject is { ActiveInHierarchy: true };

    /// <summary>Called once: when the component is added to an active object, else at the object's first activation.</summary>
    protected internal virtual void OnCreated() { }

    /// <summary>Called right after creation and at each later activation.</summary>
    protected internal virtual void OnEnabled() { }

    /// <summary>Called once, before the first OnFrame.</summary>
    protected internal virtual void OnFirstFrame() { }

    protected internal virtual void OnFrame() { }

    /// <summary>Called after all OnFrame calls, routines and tweens of the frame.</summary>
    protected internal virtual void OnLateFrame() { }

    /// <summary>Called every 0.02 s of scaled time, possibly several times in a frame.</summary>
    protected internal virtual void OnPhysicsStep() { }

    protected internal virtual void OnDisabled() { }

    /// <summary>Called while the object and its other components are still usable.</summary>
    protected internal virtual void OnDestroyed() { }

    /// <summary>Called when the window gains (true) or loses the focus.</summary>
    protected internal virtual void OnFocus(bool focused) { }

    protected internal virtual void OnQuit() { }

    /// <summary>Called when the object, or one above it, has got another parent.</summary>
    internal virtual void OnReparented() { }

    /// <summary>Runs the routine at once up to its first wait. It ends with this component or when its object is switched off.</summary>
    public Routine StartRoutine(IEnumerator steps) => (Routines ??= new RoutineList()).Start(this, steps);

    /// <summary>Stops the component's routines. A routine may call it, too: its current step still finishes.</summary>
    public void StopAllRoutines() => Routines?.StopAll();

    public T? Get<T>() where T : class => SceneObject.Get<T>();

    public override void DestroyNow()
    {
        if (IsDestroyed)
            return;
        IsDoomed = true;
        Cease();
        if (IsCreated)
            Safely(this, static c => c.OnDestroyed());
        Routines?.StopAll();
        IsDestroyed = true;
        SceneObject.Forget(this);
    }

    internal void Begin()
    {
        if (!IsCreated)
        {
            IsCreated = true;
            Safely(this, static c => c.OnCreated());
        }
        // OnCreated may have switched the object off again, and a component that is being destroyed must not start.
        if (IsRunning || IsDoomed || !IsActiveAndEnabled)
            return;
        IsRunning = true;
        Callbacks.Join(this);
        Safely(this, static c => c.OnEnabled());
    }

    internal void Cease()
    {
        if (!IsRunning)
            return;
        IsRunning = false;
        Callbacks.Leave(this);
        Safely(this, static c => c.OnDisabled());
    }

    /// <summary>Calls a component and logs its exception: one component's mistake must not stop the others.</summary>
    internal static void Safely(Component component, Action<Component> call)
    {
        try
        {
            using var _ = Cost.Of("object", Cost.IsHeard ? component.GetType().Name : "");
            call(component);
        }
        catch (Exception e)
        {
            Log.Error($"{component.GetType().Name} on \"{component.SceneObject.Name}\": {e.Message}", e);
        }
    }
}

/// <summary>Base of components that keep a list of their running instances, in the order in which they were switched on.</summary>
public abstract class Listed<T> : Component where T : Listed<T>
{
    private protected static readonly List<T> running = [];

    static Listed() => World.OnReset(running.Clear);

    public static IReadOnlyList<T> Running => running;

    protected internal override void OnEnabled() => running.Add((T)this);

    protected internal override void OnDisabled() => running.Remove((T)this);
}

[InlineArray(3)]
struct CallbackSlots
{
    int first;
}

/// <summary>One list per kind of repeated callback, holding only components that override it.</summary>
static class Callbacks
{
    static readonly ConditionalWeakTable<Type, bool[]> Overrides = [];
    static readonly CallbackList[] Lists =
    [
        new(nameof(Component.OnFrame), static c => c.OnFrame()),
        new(nameof(Component.OnLateFrame), static c => c.OnLateFrame()),
        new(nameof(Component.OnPhysicsStep), static c => c.OnPhysicsStep()),
    ];
    static readonly List<Component> FirstFrames = [];

    public static void Join(Component component)
    {
        var overrides = Overrides.GetValue(component.GetType(), static type =>
            [.. Lists.Select(list => IsOverridden(type, list.Name)), IsOverridden(type, nameof(Component.OnFirstFrame))]);
        for (var kind = 0; kind < Lists.Length; kind++)
            if (overrides[kind])
                Lists[kind].Add(component, kind);
        if (overrides[Lists.Length] && !component.HadFirstFrame)
            FirstFrames.Add(component);
    }

    public static void Leave(Component component)
    {
        for (var kind = 0; kind < Lists.Length; kind++)
            Lists[kind].Remove(component, kind);
        if (!component.HadFirstFrame)
            FirstFrames.Remove(component);
    }

    public static void RunFirstFrames()
    {
        // Callbacks may add components: those have their first frame now, too.
        while (FirstFrames.Count > 0)
        {
            var component = FirstFrames[0];
            FirstFrames.RemoveAt(0);
            component.HadFirstFrame = true;
            Component.Safely(component, static c => c.OnFirstFrame());
        }
    }

    public static void RunFrame() => Lists[0].Run(0);
    public static void RunLateFrame() => Lists[1].Run(1);
    public static void RunPhysicsStep() => Lists[2].Run(2);

    static bool IsOverridden(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, [])!
            .DeclaringType != typeof(Component);

    sealed class CallbackList(string name, Action<Component> call)
    {
        readonly List<Component?> items = [];
        bool hasHoles;

        public string Name => name;

        public void Add(Component component, int kind)
        {
            items.Add(component);
            component.Slots[kind] = items.Count;
        }

        public void Remove(Component component, int kind)
        {
            if (component.Slots[kind] == 0)
                return;
            items[component.Slots[kind] - 1] = null;
            component.Slots[kind] = 0;
            hasHoles = true;
        }

        public void Run(int kind)
        {
            if (hasHoles)
                Compact(kind);
            // Components added during the pass are first called in the next frame, after their first-frame callback.
            var count = items.Count;
            for (var i = 0; i < count; i++)
                if (items[i] is { } component)
                    Component.Safely(component, call);
        }

        void Compact(int kind)
        {
            hasHoles = false;
            items.RemoveAll(static item => item is null);
            for (var i = 0; i < items.Count; i++)
                items[i]!.Slots[kind] = i + 1;
        }
    }
}
