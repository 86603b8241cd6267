namespace Quillmark;

/// <summary>
/// Pools the objects that a battle often shows and removes: models, projectiles, particles, chests. An object returns to the pool that it
/// came from, and only once. While nothing is shown, and without the game's managers, all objects are empty.
/// </summary>
public static class BattlePool
{
    static readonly Stack<SceneObject> empties = new();

    /// <summary>Objects in use, with their pool and path. An empty object has no pool.</summary>
    static readonly Dictionary<SceneObject, (ObjectPoolManager? Pools, string Path)> lent = [];

    static BattlePool() => World.OnReset(Clear);

    /// <summary>Returns an inactive object at the scene's root; the caller places and activates it.</summary>
    public static SceneObject Take(string path)
    {
        var pools = GameData.onlyLogic ? null : Managers.Pools;
        var thing = pools?.Get(path, false) ?? TakeEmpty();
        // Exact zeros, without a sign left by the last user: battles must be repeatable.
        (thing.Transform.LocalPosition, thing.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        lent[thing] = (pools, path);
        return thing;
    }

    /// <summary>Returns an object to its pool. Does nothing the second time, or after the object's scene is gone.</summary>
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

    /// <summary>Creates objects ahead, so that a wave loads nothing.</summary>
    public static void Prepare(string path, int count)
    {
        if (Managers.Pools is { } pools && pools.GetPool(path) == null)
            pools.CreatePool(path, false, count, 1000, path);
    }

    /// <summary>Returns an active object that doesn't belong to a pool.</summary>
    public static SceneObject Create(string path) =>
        (Managers.Resources?.LoadObject(path) as SceneObject)?.Copy() ?? new SceneObject(path);

    /// <summary>Forgets all objects; the scene destroys them.</summary>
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
