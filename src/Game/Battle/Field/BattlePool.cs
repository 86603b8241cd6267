namespace Quillmark;

/// <summary>
/// Everything a battle shows and removes often: models, projectiles, particles, chests. An object goes back to where it came from,
/// whatever is shown by then, and only once. While nothing is shown, and without the game's managers, all objects are empty.
/// </summary>
public static class BattlePool
{
    static readonly Stack<SceneObject> empties = new();

    /// <summary>What is in use, with the pool it belongs to; none for an empty object.</summary>
    static readonly Dictionary<SceneObject, (ObjectPoolManager? Pools, string Path)> lent = [];

    static BattlePool() => World.OnReset(Clear);

    /// <summary>An inactive object at the scene's root, for the caller to place and switch on.</summary>
    public static SceneObject Take(string path)
    {
        var pools = GameData.onlyLogic ? null : Managers.Pools;
        var thing = pools?.Get(path, false) ?? TakeEmpty();
        // Whoever had it before leaves no trace, not even the sign of a zero.
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        lent[thing] = (pools, path);
        return thing;
    }

    /// <summary>Gives it back. A second time, or after its scene is gone, does nothing.</summary>
    public static void Return(SceneObject? thing)
    {
        if (thing == null || !lent.Remove(thing, out var home) || !thing.Exists())
            return;
        if (home.Pools != null)
        {
            home.Pools.Release(home.Path, false, thing);
            return;
        }
        thing.Active = false;
        thing.Transform.SetParent(null, keepWorld: false);
        empties.Push(thing);
    }

    /// <summary>Makes objects ahead, so that a wave loads nothing.</summary>
    public static void Prepare(string path, int count)
    {
        if (Managers.Pools is { } pools && pools.GetPool(path) == null)
            pools.CreatePool(path, false, count, 1000, path);
    }

    /// <summary>An active object that never comes back here.</summary>
    public static SceneObject Create(string path) =>
        (Managers.Resources?.LoadObject(path) as SceneObject)?.Copy() ?? new SceneObject(path);

    /// <summary>The objects go with their scene.</summary>
    public static void Clear()
    {
        empties.Clear();
        lent.Clear();
    }

    static SceneObject TakeEmpty()
    {
        while (empties.TryPop(out var known))
            if (known.Exists())
                return known;
        return new SceneObject(AppConst.EmptyGo) { Active = false };
    }
}
