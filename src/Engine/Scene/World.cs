namespace Quillmark.Engine;

using System.Collections.Concurrent;

/// <summary>The running scene, one per process: its objects, its frames and scene changes.</summary>
public static class World
{
    static readonly List<SceneObject> roots = [];
    static readonly List<Inhabitant> doomed = [];

    /// <summary>Concurrent, because types register while the system starts on several threads.</summary>
    static readonly ConcurrentQueue<Action> resets = new();
    static SceneLoad? pendingLoad;

    public static IReadOnlyList<SceneObject> Roots => roots;
    public static string SceneName { get; private set; } = "";

    /// <summary>
    /// Returns the action that builds a scene by its name, or null when there is none. By default, scenes lie in open bundles.
    /// </summary>
    public static Func<string, Action?> SceneSource { get; set; } = FindScene;

    /// <summary>Registers a callback of <see cref="Reset"/>, for everything that keeps state for the whole process.</summary>
    public static void OnReset(Action reset) => resets.Enqueue(reset);

    /// <summary>An empty world, as after the start of the process. Tests begin with it.</summary>
    public static void Reset()
    {
        foreach (var root in roots.ToArray())
            root.DestroyNow();
        roots.Clear();
        doomed.Clear();
        pendingLoad = null;
        SceneName = "";
        SceneSource = FindScene;
        Clock.Reset();
        Tween.Reset();
        RoutineList.Reset();
        foreach (var reset in resets)
            reset();
    }

    /// <summary>Runs one frame of 0.02 s. Components rely on the order of its steps.</summary>
    public static void Frame()
    {
        Renderer.RememberPositions();
        Input.Begin();
        Clock.Advance();
        Pending.RunFinished();
        for (var step = Clock.TakePhysicsSteps(); step > 0; step--)
        {
            Callbacks.RunPhysicsStep();
            Physics.Step();
        }
        Touch.Dispatch();
        Callbacks.RunFirstFrames();
        Callbacks.RunFrame();
        RoutineList.RunAll();
        Tween.RunAll();
        Callbacks.RunLateFrame();
        UIRect.RunAnchors();
        Panel.RunPass();
        RoutineList.RunEndOfFrame();
        DestroyDoomed();
        SwitchScene();
    }

    public static SceneObject? Find(string name) => Find(static (o, name) => o.Name == name, name);

    public static SceneObject? FindWithTag(string tag) => Find(static (o, tag) => o.Tag == tag, tag);

    /// <summary>Replaces the scene at the end of this frame; the request is done when the new scene stands.</summary>
    public static SceneLoad LoadScene(string name)
    {
        pendingLoad?.Finish(loaded: false);
        return pendingLoad = new SceneLoad(name);
    }

    public static void TellFocus(bool focused) => TellAll(c => c.OnFocus(focused));

    public static void TellQuit() => TellAll(static c => c.OnQuit());

    internal static void AddRoot(SceneObject root) => roots.Add(root);
    internal static void RemoveRoot(SceneObject root) => roots.Remove(root);
    internal static void Doom(Inhabitant thing) => doomed.Add(thing);

    static void TellAll(Action<Component> call)
    {
        foreach (var root in roots.ToArray())
            foreach (var component in root.GetAllInChildren<Component>())
                Component.Safely(component, call);
    }

    static SceneObject? Find(Func<SceneObject, string, bool> matches, string text)
    {
        foreach (var root in roots)
            if (FindUnder(root, matches, text) is { } found)
                return found;
        return null;
    }

    static SceneObject? FindUnder(SceneObject at, Func<SceneObject, string, bool> matches, string text)
    {
        if (at.IsDoomed || !at.ActiveInHierarchy)
            return null;
        if (matches(at, text))
            return at;
        foreach (var child in at.Transform.Children)
            if (FindUnder(child.SceneObject, matches, text) is { } found)
                return found;
        return null;
    }

    static void DestroyDoomed()
    {
        // Callbacks may destroy further objects: those go in the same frame.
        for (var i = 0; i < doomed.Count; i++)
            doomed[i].DestroyNow();
        doomed.Clear();
    }

    static Action? FindScene(string name)
    {
        if (AssetBundle.Find("map/" + name) is not SceneObject scene)
            return null;
        return () =>
        {
            // The template's root only groups the scene's objects.
            var copy = scene.Copy();
            foreach (var child in copy.Transform.Children.ToArray())
                child.SetParent(null);
            copy.DestroyNow();
        };
    }

    static void SwitchScene()
    {
        if (pendingLoad is not { } load)
            return;
        pendingLoad = null;
        if (SceneSource(load.Name) is not { } build)
        {
            Log.Error($"There is no scene \"{load.Name}\"");
            load.Finish(loaded: false);
            return;
        }
        // The old scene is destroyed, callbacks included, before the new one is built.
        foreach (var root in roots.ToArray())
            if (!root.IsPersistent)
                root.DestroyNow();
        SceneName = load.Name;
        Clock.RestartScene();
        Moment.RestartScene();
        build();
        load.Finish(loaded: true);
    }
}

/// <summary>A request for another scene; routines can wait for it.</summary>
public sealed class SceneLoad(string name) : Request
{
    public string Name => name;
    public bool IsLoaded { get; private set; }

    internal void Finish(bool loaded)
    {
        IsLoaded = loaded;
        Complete();
    }
}
