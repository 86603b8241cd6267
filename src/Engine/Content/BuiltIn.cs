namespace Quillmark.Engine;

/// <summary>
/// Assets that are there before any other bundle is open, by path: the edition's settings, the first texts, the title's music.
/// </summary>
public static class BuiltIn
{
    static AssetBundle? bundle;

    static BuiltIn() => World.OnReset(static () => bundle = null);

    public static string FilePath => Device.AssetsPath + "/builtin" + AssetBundle.Extension;

    public static T? Load<T>(string path) where T : EngineObject
    {
        bundle = bundle.OrNull() ?? AssetBundle.Open(FilePath);
        return bundle?.Load<T>(path);
    }
}
