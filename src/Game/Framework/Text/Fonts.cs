namespace Quillmark;

/// <summary>A named style for texts: outline and gradient.</summary>
public sealed class TextStyle : DataAsset
{
    public bool HasOutline = true;
    public Vector4 OutlineColor = new(0.169f, 0.106f, 0.239f, 1f);
    public bool HasGradient;
}

/// <summary>Gives every text below its object the font of the player's language. All instances share the loaded fonts.</summary>
public sealed class AdjustFonts : Component
{
    static bool inited;
    static FontAsset? font;
    static FontAsset? fontTMP;
    static ReferenceCollector? rcMaterialTMP;

    static AdjustFonts() => World.OnReset(Dispose);

    protected override void OnCreated()
    {
        Load();
        if (!font.Exists())
            return;
        foreach (var label in SceneObject.GetAllInChildren<Label>(includeInactive: true))
            if (label is TextMesh mesh)
                SetTMP(mesh);
            else
                label.Font = font;
        foreach (var list in SceneObject.GetAllInChildren<PopupList>(includeInactive: true))
            list.Font = font;
    }

    /// <summary>
    /// Sets the language's font, and its material of the same style. The style's name follows the font's name and three characters.
    /// </summary>
    public static void SetTMP(TextMesh text)
    {
        if (!fontTMP.Exists())
            return;
        var before = text.Font?.Name ?? "";
        var material = text.SharedMaterial;
        text.Font = fontTMP;
        if (material.Length > before.Length + 3)
            SetTMPMaterial(text, material[(before.Length + 3)..]);
    }

    public static void SetTMPMaterial(TextMesh text, string name)
    {
        if (rcMaterialTMP?.Get<TextStyle>(name) is not { } style)
        {
            Log.Error($"attempt to set {name} to {text.Name}");
            return;
        }
        text.SharedMaterial = $"{fontTMP?.Name} - {name}";
        (text.HasOutline, text.OutlineColor, text.HasGradient) = (style.HasOutline, style.OutlineColor, style.HasGradient);
    }

    /// <summary>Forgets the fonts: the next text loads those of the language that is set then.</summary>
    public static void Dispose()
    {
        inited = false;
        (font, fontTMP, rcMaterialTMP) = (null, null, null);
    }

    static void Load()
    {
        if (inited || Managers.Resources is not { } resources)
            return;
        inited = true;
        font = (resources.LoadObject("Fonts") as SceneObject)?.Get<ReferenceCollector>()?.Get<FontAsset>(AppConst.lang.ToString());
        // Screens from a pool come without this component, and their texts name no font: they use the default.
        if (font != null)
            FontBook.DefaultLanguage = font.Language;
        rcMaterialTMP = (resources.LoadObject("TMPMaterial_" + AppConst.lang) as SceneObject)?.Get<ReferenceCollector>();
        fontTMP = rcMaterialTMP?.Get<FontAsset>("Font");
    }
}
