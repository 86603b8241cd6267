namespace Quillmark;

using System.Collections;

public sealed partial class ResourceManager
{
    public SceneObject? LoadCharacterPrefab(string name) => Instantiate(LoadObject(AppConst.CharacterPrefabPath + name));

    public SceneObject? LoadMapPrefab(string name) => Instantiate(LoadObject(AppConst.MapPrefabPath + name));

    public SceneObject? LoadGifPrefab(string name) => Instantiate(LoadObject(AppConst.GifPath + name));

    public string LoadVideoClipUrl(string name, string ext) => $"{AssetBundleUtility.FileFolder}/Video/{name}{ext}";

    public IEnumerator LoadUIPrefabAsync(string name, Action<SceneObject?> func) => Async(AppConst.UIPrefabPath + name, Instantiate, func);

    public IEnumerator LoadCharacterPrefabAsync(string name, Action<SceneObject?> func) =>
        Async(AppConst.CharacterPrefabPath + name, Instantiate, func);

    public IEnumerator LoadParticlePrefabAsync(string name, Vector3 position, Quaternion rotation, Action<SceneObject?> func) =>
        Async(AppConst.ParticlePrefabPath + name, a => (a as SceneObject)?.Copy(position, rotation), func);

    public IEnumerator LoadScenePrefabAsync(string name, Action<SceneObject?> func) =>
        Async(AppConst.ScenePrefabPath + name, Instantiate, func);

    public IEnumerator LoadAtlasAsync(string name, Action<Atlas?> func) =>
        Async($"{AppConst.AtlasPath}{name}/{name}", static a => (a as SceneObject)?.Get<Atlas>(), func);

    public IEnumerator LoadAudioClipAsync(string name, string ext, Action<AudioClip?> func) =>
        Async(AppConst.SoundPath + name, static a => a as AudioClip, func);

    public IEnumerator LoadMapPrefabAsync(string name, Action<SceneObject?> func) =>
        Async(AppConst.MapPrefabPath + name, Instantiate, func);

    public IEnumerator LoadGifPrefabAsync(string name, Action<SceneObject?> func) => Async(AppConst.GifPath + name, Instantiate, func);

    /// <summary>For scripts. Kind 1 is a character; no other kind is known.</summary>
    public IEnumerator StartLoadAsset(int kind, string name, ScriptFunction? callback, ScriptTable? table)
    {
        if (callback == null)
        {
            Log.Error("LoadAssetAsync callBack is null");
            yield break;
        }
        SceneObject? result = null;
        if (kind == 1)
            yield return StartRoutine(LoadCharacterPrefabAsync(name, made => result = made));
        if (table != null)
            callback.Call(table, result);
        else
            callback.Call(result);
    }

    public void LoadCharacterPrefabAsync(string name, ScriptFunction? callback, ScriptTable? table) =>
        StartRoutine(StartLoadAsset(1, name, callback, table));

    public void SetABLoadFunction(ScriptFunction func) => AssetBundleMgr.abLoadFunc = func.Call;

    public void CancelLoadFunction() => AssetBundleMgr.abLoadFunc = null;

    public IEnumerator LoadTextureAsync(string name, Action<Texture?> func) =>
        Async(AppConst.TexturePath + name, static a => a as Texture, func);

    /// <summary>Gives back one use of a bundle, by the bundle's whole name.</summary>
    public void UnloadObject(string bundleName)
    {
        if (AppConst.releaseABMode)
            AssetBundleMgr.UnLoadAssetBundle(bundleName);
    }

    /// <summary>Returns -1 unknown, 0 up to date, 1 downloading, 2 queued, 3 missing here, 4 changed.</summary>
    public int CheckDlcObjectState(string name, string ext = "") => dlc.CheckObjectState(DlcNameOf(name));

    public void DownloadDlcObject(string name, string ext = "") => dlc.DownloadObject(DlcNameOf(name));

    public void DownloadDlcAll() => dlc.DownloadAll();

    public void SetDlcDownloadFunction(Action<string> func) => dlc.objDownloadFunc += func;

    public void CancelDlcDownloadFunction(Action<string> func) => dlc.objDownloadFunc -= func;
}
