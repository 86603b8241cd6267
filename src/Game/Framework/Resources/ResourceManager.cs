namespace Quillmark;

using System.Collections;

/// <summary>
/// Loads resources by short names: a prefix for each kind leads to the bundle. Returns null for what is missing or of another kind; the
/// store has logged why. Scripts can reach every member.
/// </summary>
public sealed partial class ResourceManager : Manager
{
    static readonly Vector3 outOfSight = new(0f, -1000f, 0f);

    public FileDLCMgr dlc { get; set; } = new();

    public EngineObject? LoadObject(string name, string ext = "") => AssetBundleMgr.LoadObjectFromFile(BundleOf(name));

    /// <summary>Returns a new interface object, which gets the fonts of the language.</summary>
    public SceneObject? LoadUIPrefab(string name)
    {
        var made = Instantiate(LoadObject(AppConst.UIPrefabPath + name));
        made?.GetOrAdd<AdjustFonts>();
        return made;
    }

    public Texture? LoadTexture(string name) => LoadObject(AppConst.TexturePath + name) as Texture;

    public SceneObject? LoadParticlePrefab(string name) => LoadParticlePrefab(name, outOfSight, Quaternion.Identity);

    public SceneObject? LoadParticlePrefab(string name, Vector3 position, Quaternion rotation) =>
        (LoadObject(AppConst.ParticlePrefabPath + name) as SceneObject)?.Copy(position, rotation);

    public SceneObject? LoadScenePrefab(string name) => Instantiate(LoadObject(AppConst.ScenePrefabPath + name));

    public Atlas? LoadAtlas(string name) => (LoadObject($"{AppConst.AtlasPath}{name}/{name}") as SceneObject)?.Get<Atlas>();

    public AudioClip? LoadAudioClip(string name, string ext = "") => LoadObject(AppConst.SoundPath + name) as AudioClip;

    public IEnumerator LoadObjectAsync(string name, string ext, Action<EngineObject?> func) =>
        AssetBundleMgr.LoadObjectFromFileAsync(BundleOf(name), func);

    public void InitDlc(string? address, string? md5) => dlc.Init(address, md5);

    /// <summary>Opens the store again, after an update has put the newest files in place.</summary>
    public void initialize(Action? callback)
    {
        dlc.DownloadConfig();
        ShaderManager.Dispose();
        AssetBundleMgr.Dispose();
        AssetBundleMgr.Init(this);
        callback?.Invoke();
    }

    protected override void OnFrame() => dlc.Update();

    protected override void OnDestroyed()
    {
        dlc.CancelAll();
        dlc.FinishWriting();
        Log.Info("~ResourceManager was destroy!");
    }

    static string BundleOf(string name) => (name + AppConst.ExtName).ToLowerInvariant();

    static string DlcNameOf(string name) => $"{AssetBundleUtility.PlatformName}/{BundleOf(name)}";

    static SceneObject? Instantiate(EngineObject? asset) => (asset as SceneObject)?.Copy();

    IEnumerator Async<T>(string name, Func<EngineObject?, T?> make, Action<T?> func) where T : class
    {
        EngineObject? asset = null;
        yield return StartRoutine(LoadObjectAsync(name, "", found => asset = found));
        func(make(asset));
    }
}
