namespace Quillmark;

/// <summary>
/// Everything a battle shows and removes often: models, projectiles, particles, chests. An object goes back to where it came from,
/// whatever is shown by then, and only once. Without templates, and while nothing is shown, all objects are empty.
/// </summary>
public static class BattlePool
{
    /// <summary>Name of the empty object.</summary>
    public const string Empty = "EmptyGo";

    static readonly Dictionary<string, Stack<SceneObject>> idle = [];
    static readonly Dictionary<SceneObject, string> lent = [];

    static BattlePool() => World.OnReset(Clear);

    /// <summary>Answers a template by its path, or null when there is none.</summary>
    public static Func<string, SceneObject?>? Templates { get; set; }

    /// <summary>An inactive object at the scene's root, for the caller to place and switch on.</summary>
    public static SceneObject Take(string path)
    {
        if (GameData.onlyLogic)
            path = Empty;
        var thing = idle.TryGetValue(path, out var stack) && stack.TryPop(out var known) && known.Exists() ? known : Make(path);
        lent[thing] = path;
        return thing;
    }

    /// <summary>Gives it back. A second time, or after its scene is gone, does nothing.</summary>
    public static void Return(SceneObject? thing)
    {
        if (thing == null || !lent.Remove(thing, out var path) || !thing.Exists())
            return;
        thing.Active = false;
        thing.Transform.SetParent(null, keepWorld: false);
        Idle(path).Push(thing);
    }

    /// <summary>Makes objects ahead, so that a wave loads nothing.</summary>
    public static void Prepare(string path, int count)
    {
        if (Templates == null || idle.ContainsKey(path))
            return;
        var stack = Idle(path);
        while (stack.Count < count)
            stack.Push(Make(path));
    }

    /// <summary>The objects go with their scene.</summary>
    public static void Clear()
    {
        idle.Clear();
        lent.Clear();
    }

    static Stack<SceneObject> Idle(string path) => idle.TryGetValue(path, out var stack) ? stack : idle[path] = new Stack<SceneObject>();

    static SceneObject Make(string path)
    {
        var thing = (path == Empty ? null : Templates?.Invoke(path))?.Copy() ?? new SceneObject(path);
        thing.Active = false;
        return thing;
    }
}
