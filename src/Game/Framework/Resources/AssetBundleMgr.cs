namespace Quillmark;

using System.Collections;

/// <summary>An open bundle, and how often it is in use.</summary>
public sealed class LoadedAssetBundle(AssetBundle assetBundle)
{
    public readonly AssetBundle assetBundle = assetBundle;
    public int dependenceCount = 1;

    /// <summary>Closes the bundle and destroys everything made from it.</summary>
    public void Unload() => assetBundle.Unload(withObjects: true);
}

/// <summary>
/// The store of open bundles. Opens each file once, together with those it depends on, counts its uses, and keeps the assets made from it.
/// Files come from the packaged folder or from the downloaded one, whichever holds the newer resources.
/// </summary>
public static class AssetBundleMgr
{
    static readonly Dictionary<string, string[]> dependenciesCache = [];
    static readonly Dictionary<string, LoadedAssetBundle> loadedAssetBundles = [];
    static readonly OrderedDictionary<string, LoadedAssetBundle> releaseCache = [];
    static readonly Dictionary<string, EngineObject> loadedAssets = [];
    static readonly Dictionary<string, BundleRequest> opening = [];
    static AssetBundle? manifestAB;
    static BundleManifest? assetBundleManifest;
    static Component? loadHost;

    static AssetBundleMgr() => World.OnReset(static () =>
    {
        Dispose();
        StreamingFirst = false;
    });

    /// <summary>Whether the packaged files are newer than the downloaded ones.</summary>
    public static bool StreamingFirst { get; set; }

    /// <summary>Whether a downloaded file couldn't be read since the store was opened.</summary>
    public static bool HasDamage { get; private set; }

    /// <summary>Called at every load, instead of the script function "Game.ABLoaded".</summary>
    public static Action<string>? abLoadFunc { get; set; }

    /// <summary>Opens the manifest. Returns false if there is none: then nothing can be loaded.</summary>
    public static bool PreInit(Component host)
    {
        loadHost = host;
        return SetDependenceInfo();
    }

    public static void Init(Component host)
    {
        PreInit(host);
        BuryingPoint.Send(101707);
        Managers.Game!.configs = LoadLuaConfigFile();
        // These two stay open until the store is disposed.
        GetAssetBundle("dazahui" + AppConst.ExtName);
        GetAssetBundle((AppConst.ScenePrefabPath + ShaderManager.prefabName + AppConst.ExtName).ToLowerInvariant());
    }

    public static bool SetDependenceInfo()
    {
        manifestAB = OpenFile(AssetBundleUtility.PlatformName);
        if (manifestAB == null)
        {
            Log.Error("SetDependenceInfo failed!");
            return false;
        }
        assetBundleManifest = manifestAB.Load<BundleManifest>("assetbundlemanifest");
        return true;
    }

    /// <summary>Returns the names of all bundles that a bundle needs, itself last.</summary>
    public static IReadOnlyList<string> GetDependencies(string name)
    {
        if (dependenciesCache.TryGetValue(name, out var known))
            return known;
        string[] list = [.. assetBundleManifest.OrNull()?.GetAllDependencies(name) ?? [], name];
        if (!AppConst.releaseABMode || AppConst.abCacheNum >= 1)
            dependenciesCache[name] = list;
        return list;
    }

    /// <summary>Opens a bundle and those it depends on. Returns null if it can't be opened; a missing dependency is passed over.</summary>
    public static AssetBundle? GetAssetBundle(string name)
    {
        name = FileNameOf(name);
        foreach (var needed in GetDependencies(name))
            if (!AcquireOpen(needed) && Open(needed) is { } bundle)
                loadedAssetBundles[needed] = new LoadedAssetBundle(bundle);
        return loadedAssetBundles.GetValueOrDefault(name)?.assetBundle;
    }

    public static IEnumerator GetAssetBundleAsync(string name, Action<AssetBundle?>? callback)
    {
        name = FileNameOf(name);
        foreach (var needed in GetDependencies(name))
        {
            if (AcquireOpen(needed))
                continue;
            // All callers that want a bundle which is just being opened wait for the same request.
            if (!opening.TryGetValue(needed, out var request))
            {
                if (PathOf(needed) is not { } path)
                {
                    Log.Error("ab not exist : " + needed);
                    continue;
                }
                opening[needed] = request = AssetBundle.OpenAsync(path);
            }
            yield return request;
            opening.Remove(needed);
            // A file that can't be read there may be in the other folder.
            if (!AcquireOpen(needed) && (request.Result.OrNull() ?? Open(needed)) is { } bundle)
                loadedAssetBundles[needed] = new LoadedAssetBundle(bundle);
        }
        callback?.Invoke(loadedAssetBundles.GetValueOrDefault(name)?.assetBundle);
    }

    /// <summary>Returns the bundle's asset. Each call acquires the bundle once more, even if the asset is known already.</summary>
    public static EngineObject? LoadObjectFromFile(string bundleName)
    {
        SendAssetBundleLoad(bundleName);
        if (GetAssetBundle(bundleName) is not { } bundle)
            return null;
        if (loadedAssets.TryGetValue(bundleName, out var known) && known.Exists())
            return known;
        return Keep(bundleName, bundle.Load(AssetNameOf(bundleName)));
    }

    public static IEnumerator LoadObjectFromFileAsync(string bundleName, Action<EngineObject?> callback)
    {
        SendAssetBundleLoad(bundleName);
        AssetBundle? bundle = null;
        yield return GetAssetBundleAsync(bundleName, found => bundle = found);
        if (bundle == null)
        {
            callback(null);
            yield break;
        }
        if (!loadedAssets.TryGetValue(bundleName, out var asset) || !asset.Exists())
        {
            var request = bundle.LoadAsync(AssetNameOf(bundleName));
            yield return request;
            asset = Keep(bundleName, request.Result);
        }
        callback(asset);
    }

    /// <summary>Gives back one use of a bundle and of all that it depends on.</summary>
    public static void UnLoadAssetBundle(string name)
    {
        foreach (var needed in GetDependencies(FileNameOf(name)))
        {
            if (!loadedAssetBundles.TryGetValue(needed, out var loaded) || --loaded.dependenceCount > 0 || !AppConst.releaseABMode)
                continue;
            loadedAssetBundles.Remove(needed);
            releaseCache[needed] = loaded;
            if (releaseCache.Count <= AppConst.abCacheNum)
                continue;
            var oldest = releaseCache.GetAt(0).Value;
            releaseCache.RemoveAt(0);
            oldest.Unload();
        }
    }

    /// <summary>Closes everything. Loads that are still running end without calling back.</summary>
    public static void Dispose()
    {
        loadedAssets.Clear();
        foreach (var loaded in loadedAssetBundles.Values.Concat(releaseCache.Values))
            loaded.Unload();
        loadedAssetBundles.Clear();
        releaseCache.Clear();
        dependenciesCache.Clear();
        foreach (var request in opening.Values)
            request.FinishNow()?.Unload(withObjects: true);
        opening.Clear();
        manifestAB?.Unload(withObjects: true);
        (manifestAB, assetBundleManifest, abLoadFunc, HasDamage) = (null, null, null, false);
        loadHost?.StopAllRoutines();
        loadHost = null;
    }

    /// <summary>Returns the name of a bundle's asset, which is the last part of the bundle's name.</summary>
    internal static string AssetNameOf(string bundleName)
    {
        var start = bundleName.LastIndexOf('/') + 1;
        var end = bundleName.LastIndexOf(AppConst.ExtName, StringComparison.Ordinal);
        return end > start ? bundleName[start..end] : bundleName[start..];
    }

    static List<string> LoadLuaConfigFile()
    {
        var bundle = GetAssetBundle($"lua/{AppConst.Lua2Path}data/zzzzzz{AppConst.ExtName}");
        return bundle?.Load<TextAsset>("zzzzzz") is { } list ? [.. list.Text.Split('\n')] : [];
    }

    /// <summary>Counts one more use if the bundle is open; otherwise returns false.</summary>
    static bool AcquireOpen(string name)
    {
        if (!loadedAssetBundles.TryGetValue(name, out var loaded))
        {
            if (!releaseCache.Remove(name, out loaded))
                return false;
            loadedAssetBundles[name] = loaded;
        }
        loaded.dependenceCount++;
        return true;
    }

    static AssetBundle? Open(string name)
    {
        // If the file is just being read in the background, finish that now: it can't be opened twice.
        var bundle = opening.Remove(name, out var request) ? request.FinishNow() : OpenFile(name);
        if (bundle == null)
            Miss(name, "ab not exist : " + name);
        return bundle;
    }

    static AssetBundle? OpenFile(string name)
    {
        if (PathOf(name) is not { } path)
            return null;
        return AssetBundle.Open(path) ?? (StreamingFirst && DownloadedPath(name) is { } other && other != path ? AssetBundle.Open(other)
            : null);
    }

    static string? PathOf(string name)
    {
        var packaged = StorePath.Resolve(AssetBundleUtility.GetAssetBundleFolder2(), name);
        var downloaded = DownloadedPath(name);
        if (downloaded != null && (!StreamingFirst || !File.Exists(packaged)))
            return downloaded;
        return File.Exists(packaged) ? packaged : null;
    }

    static string? DownloadedPath(string name) =>
        StorePath.Resolve(AssetBundleUtility.GetAssetBundleFolder(), name) is { } path && File.Exists(path) ? path : null;

    static string FileNameOf(string name) =>
        AppConst.channel.abPathReplace is { Length: > 0 } replacement ? name.Replace("/", replacement.ToLowerInvariant()) : name;

    static EngineObject? Keep(string bundleName, EngineObject? asset)
    {
        if (asset == null)
            Miss(FileNameOf(bundleName), "asset not found in the ab");
        else
            loadedAssets[bundleName] = asset;
        return asset;
    }

    static void Miss(string name, string problem)
    {
        Log.Error(problem);
        HasDamage |= DownloadedPath(name) != null;
    }

    static void SendAssetBundleLoad(string bundleName)
    {
        if (abLoadFunc != null)
            abLoadFunc(bundleName);
        else if (Util.HasLuaFunction("Game.ABLoaded"))
            Scripts.Tell("Game.ABLoaded", bundleName);
    }
}
