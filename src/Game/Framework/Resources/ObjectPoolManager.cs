namespace Quillmark;

/// <summary>
/// Copies of one template, waiting to be used again. Idle ones are inactive under the pool's root; one that is taken belongs to its
/// user until it is given back.
/// </summary>
public sealed class SceneObjectPool
{
    readonly Stack<SceneObject> available = new();
    readonly HashSet<SceneObject> idle = [];
    readonly SceneObject master;
    readonly Transform poolRoot;

    /// <summary>Takes over the master, which is destroyed with the pool.</summary>
    public SceneObjectPool(string poolName, SceneObject master, int initialSize, int maxSize, Transform poolRoot)
    {
        (this.poolName, this.master, this.poolRoot) = (poolName, master, poolRoot);
        (poolSize, this.maxSize) = (initialSize, maxSize);
        for (var i = 0; i < initialSize; i++)
            Add(MakeCopy());
    }

    public readonly string poolName;

    /// <summary>As given at creation. The pool grows past both when needed.</summary>
    public readonly int poolSize, maxSize;

    /// <summary>Returns an inactive object: an idle one, where it was given back, or a new copy.</summary>
    public SceneObject NextAvailableObject()
    {
        while (available.TryPop(out var known))
        {
            idle.Remove(known);
            if (!known.Exists())
                continue;
            foreach (var trail in known.GetAllInChildren<Trail>(includeInactive: true))
                trail.Clear();
            return known;
        }
        return MakeCopy();
    }

    public void ReturnObjectToPool(string name, SceneObject thing)
    {
        if (name != poolName)
            Log.Error($"Trying to add object to incorrect pool {poolName} ");
        else if (idle.Contains(thing))
            Log.Error($"\"{thing.Name}\" was given back to its pool twice");
        else if (thing.Exists())
            Add(thing);
    }

    /// <summary>Destroys the master and all idle objects. Those in use stay.</summary>
    public void DestroyPool()
    {
        master.DestroyNow();
        foreach (var thing in available)
            thing.Destroy();
        available.Clear();
        idle.Clear();
    }

    SceneObject MakeCopy() => master.Copy();

    void Add(SceneObject thing)
    {
        thing.Active = false;
        thing.Transform.SetParent(poolRoot);
        available.Push(thing);
        idle.Add(thing);
    }
}

/// <summary>
/// Pools of objects that are spawned and removed often, by the path of their template. Normal pools live with the scene, persistent ones
/// with the process.
/// </summary>
public sealed class ObjectPoolManager : Manager
{
    readonly Dictionary<string, SceneObjectPool> persistentPools = [];
    Dictionary<string, SceneObjectPool> scenePools = [];
    SceneObject? sceneRoot;
    SceneObject? persistentRoot;

    /// <summary>Makes a pool, and replaces one of the same name. If the template doesn't exist, the pool has empty objects.</summary>
    public SceneObjectPool CreatePool(string poolName, bool dontdestroy, int initSize, int maxSize, string path) =>
        CreatePool(poolName, dontdestroy, initSize, maxSize, LoadMaster(path));

    public SceneObjectPool CreatePool(string poolName, bool dontdestroy, int initSize, int maxSize, SceneObject template)
    {
        // A master never runs: no sound plays and no callback is called before a copy is used.
        var master = template.CopyMaster();
        master.Active = false;
        foreach (var particles in master.GetAllInChildren<ParticleSystem>())
            particles.MaxParticles = 10;
        return PoolsOf(dontdestroy)[poolName] = new SceneObjectPool(poolName, master, initSize, maxSize, RootOf(dontdestroy));
    }

    public SceneObjectPool? GetPool(string poolName) =>
        persistentPools.GetValueOrDefault(poolName) ?? scenePools.GetValueOrDefault(poolName);

    /// <summary>Returns an inactive object at the scene's root, for the caller to place and activate. Makes the pool if needed.</summary>
    public SceneObject Get(string poolName, bool dontdestroy) =>
        Take(PoolsOf(dontdestroy).GetValueOrDefault(poolName) ?? CreatePool(poolName, dontdestroy, 1, 100, poolName));

    public SceneObject Get(SceneObject template, bool dontdestroy) =>
        Take(PoolsOf(dontdestroy).GetValueOrDefault(KeyOf(template)) ?? CreatePool(KeyOf(template), dontdestroy, 1, 100, template));

    public void Release(string poolName, bool dontdestroy, SceneObject thing)
    {
        if (PoolsOf(dontdestroy).TryGetValue(poolName, out var pool))
        {
            pool.ReturnObjectToPool(poolName, thing);
            return;
        }
        Log.Warning("No pool available with name: " + poolName);
        thing.Destroy();
    }

    public void Release(SceneObject template, bool dontdestroy, SceneObject thing) => Release(KeyOf(template), dontdestroy, thing);

    /// <summary>Forgets the scene's pools after a change of scene, which has destroyed their objects.</summary>
    public void ClearAllPools() => scenePools = [];

    static string KeyOf(SceneObject template) => template.Id.ToString(System.Globalization.CultureInfo.InvariantCulture);

    static SceneObject Take(SceneObjectPool pool)
    {
        var thing = pool.NextAvailableObject();
        thing.Transform.SetParent(null);
        return thing;
    }

    Dictionary<string, SceneObjectPool> PoolsOf(bool dontdestroy) => dontdestroy ? persistentPools : scenePools;

    SceneObject LoadMaster(string path)
    {
        var template = path == AppConst.EmptyGo ? null : ResManager?.LoadObject(path) as SceneObject;
        if (template == null && path != AppConst.EmptyGo)
            Log.Error("CreatePool fail! Resources not exist! " + path);
        var master = template?.CopyMaster() ?? SceneObject.CreateMaster(path);
        master.Name = path;
        if (path.Contains(AppConst.ParticlePrefabPath))
            Util.SetParticleSystemScalingMode(master, 0);
        return master;
    }

    Transform RootOf(bool dontdestroy)
    {
        if (dontdestroy)
            return (persistentRoot = persistentRoot.OrNull() ?? MakeRoot("DDObjectPool", Transform)).Transform;
        return (sceneRoot = sceneRoot.OrNull() ?? MakeRoot("ObjectPool", null)).Transform;
    }

    static SceneObject MakeRoot(string name, Transform? parent)
    {
        var root = new SceneObject(name, parent) { Layer = TemplateReader.LayerOf("UI") };
        root.Add<Panel>();
        return root;
    }
}

/// <summary>Describes a pool, for scripts and tools that keep lists of them.</summary>
public sealed record PoolInfo(string poolName, SceneObject prefab, int poolSize, bool fixedSize);

/// <summary>Plain objects, waiting to be used again. The caller adds them, and counts them in countAll.</summary>
public sealed class ObjectPool<T>(Action<T>? onGet = null, Action<T>? onRelease = null) where T : class
{
    readonly Stack<T> idle = new();

    public int countAll { get; set; }
    public int countInactive => idle.Count;
    public int countActive => countAll - countInactive;

    public T Get()
    {
        var element = idle.Pop();
        onGet?.Invoke(element);
        return element;
    }

    public void Release(T element)
    {
        if (idle.Contains(element))
        {
            Log.Error("Internal error. Trying to destroy object that is already released to pool.");
            return;
        }
        onRelease?.Invoke(element);
        idle.Push(element);
    }
}
