namespace Quillmark;

/// <summary>Names of the looks that the code switches to at run time, and ids of the properties that it sets on renderers.</summary>
public sealed class ShaderManager : Component
{
    public const string prefabName = "ShaderManager";

    static ShaderManager? instance;

    static ShaderManager() => World.OnReset(static () => instance = null);

    public static readonly int IsGray = ShaderProperty.Id("_IsGray");
    public static readonly int IsClip = ShaderProperty.Id("_IsClip");
    public static readonly int ClipRange = ShaderProperty.Id("_ClipRange0");
    public static readonly int ClipSoftRatio = ShaderProperty.Id("_ClipSoft0");
    public static readonly int PanelAlpha = ShaderProperty.Id("_PanelAlpha");
    public static readonly int ColorID = ShaderProperty.Id("_Color");
    public static readonly int OutlineColorID = ShaderProperty.Id("_OutlineColor");
    public static readonly int BrightnessID = ShaderProperty.Id("_Brightness");
    public static readonly int OutlineID = ShaderProperty.Id("_Outline");

    public List<string> shaders = [];

    public static ShaderManager? Instance
    {
        get
        {
            if (instance.Exists())
                return instance;
            var thing = Managers.Resources?.LoadScenePrefab(prefabName);
            if (thing == null)
                return null;
            (thing.Name, thing.IsPersistent) = (prefabName, true);
            return instance = thing.Get<ShaderManager>();
        }
    }

    /// <summary>Returns the name itself if the list has it, as looks are drawn by name; otherwise null.</summary>
    public static string? Find(string name) => Instance?.shaders.Contains(name) == true ? name : null;

    public static void Dispose()
    {
        instance?.SceneObject.DestroyNow();
        instance = null;
    }
}
