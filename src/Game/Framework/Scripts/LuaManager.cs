namespace Quillmark;

/// <summary>Owns the script state: loads its files, calls its functions by name, and runs it in every frame.</summary>
public sealed class LuaManager : Manager
{
    LuaLoader? loader;
    ScriptHost? lua;
    ScriptLooper? loop;

    [ScriptHidden] public ScriptHost Host => lua ?? throw new ScriptException("The scripts have ended");

    protected override void OnCreated()
    {
        loader = new LuaLoader();
        lua = new ScriptHost(loader.ReadFile)
        {
            MayReach = static name => name == AppConst.SocketAddressManager || name == AppConst.SocketAddressLog
                || name == AppConst.SocketAddressGame,
        };
        ScriptBindings.Register(lua);
    }

    /// <summary>Runs "Main.lua" and its function Main. From then on, the scripts run in every frame.</summary>
    [ScriptHidden]
    public void InitStart()
    {
        loop = SceneObject.Add<ScriptLooper>();
        loop.Run(Host);
        Host.DoFile("Main.lua");
        Host.Call("Main");
    }

    public void DoFile(string filename) => Host.DoFile(filename);

    /// <summary>Returns all results, or null if there is no such function.</summary>
    public object?[]? CallFunction(string funcName, params object?[] args) => Host.CallFunction(funcName, args);

    public void Call(string funcName, params object?[] args) => Host.CallFunction(funcName, args);

    /// <summary>Returns the first result as R, or R's default if there is no such function.</summary>
    public R? Invoke<R>(string funcName) => Host.Invoke<R>(funcName);
    public R? Invoke<T1, R>(string funcName, T1 a) => Host.Invoke<T1, R>(funcName, a);
    public R? Invoke<T1, T2, R>(string funcName, T1 a, T2 b) => Host.Invoke<T1, T2, R>(funcName, a, b);
    public R? Invoke<T1, T2, T3, R>(string funcName, T1 a, T2 b, T3 c) => Host.Invoke<T1, T2, T3, R>(funcName, a, b, c);

    /// <summary>Collects all garbage of the scripts.</summary>
    public void LuaGC() => Host.CollectGarbage();

    /// <summary>The module that measures the scripts' calls; null while none does.</summary>
    public ScriptTable? profiler { get; private set; }

    public void AttachProfiler()
    {
        if (profiler != null)
            return;
        profiler = Host.RequireTable("profiler");
        profiler.GetFunction("start")?.Call(profiler);
    }

    /// <summary>Stops the profiler, which writes its findings to the log.</summary>
    public void DetachProfiler()
    {
        profiler?.GetFunction("stop")?.Call(profiler);
        profiler = null;
    }

    /// <summary>Ends the scripts, with the application or before a restart. Calls through handles that still exist do nothing.</summary>
    [ScriptHidden]
    public void Close()
    {
        loop?.Destroy();
        lua?.Dispose();
        (loop, lua, loader) = (null, null, null);
    }

    /// <summary>Whether the scripts run: from the first line of "Main.lua" until <see cref="Close"/>.</summary>
    [ScriptHidden] public bool IsRunning => loop != null;
}

/// <summary>Finds script files in bundles, one file to a bundle. A missing bundle is remembered, and not asked for again.</summary>
public sealed class LuaLoader
{
    readonly string ipath = AppConst.Lua2Path;
    readonly Dictionary<string, AssetBundle?> bundles = [];

    /// <summary>"Logic/Game" and "Logic/Game.lua" are the same file.</summary>
    public byte[]? ReadFile(string fileName)
    {
        var name = fileName.ToLowerInvariant();
        if (!name.EndsWith(".lua", StringComparison.Ordinal))
            name += ".lua";
        var bundleName = $"lua/{ipath}{name}{AppConst.ExtName}";
        if (!bundles.TryGetValue(bundleName, out var bundle))
            bundles[bundleName] = bundle = AssetBundleMgr.GetAssetBundle(bundleName);
        return bundle?.Load<TextAsset>(name[(name.LastIndexOf('/') + 1)..])?.Bytes;
    }
}
