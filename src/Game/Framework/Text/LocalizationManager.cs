namespace Quillmark;

/// <summary>A text that is needed before any script runs, in all languages.</summary>
[TemplateData]
public sealed class PreLocoItem
{
    public int id;
    public string CH = "", CT = "", EN = "", KO = "", JA = "", RU = "", TR = "";
}

/// <summary>The table of built-in texts.</summary>
public sealed class PreLoco : DataAsset
{
    public PreLocoItem[] datas = [];

    [RunTime] public Dictionary<int, PreLocoItem> dic = [];

    protected override void OnLoaded() => dic = datas.ToDictionary(static item => item.id);
}

/// <summary>Texts of the start, of the update screen and its boxes. All others are translated by the scripts.</summary>
public static class LocalizationManager
{
    static PreLoco? preLoco;

    static LocalizationManager() => World.OnReset(Dispose);

    public static void Load() =>
        preLoco = preLoco.OrNull() ?? Managers.Resources?.LoadObject("PreLoco") as PreLoco
            ?? AssetBundle.Open($"{Device.AssetsPath}/Android/preloco{AssetBundle.Extension}")?.Load<PreLoco>("PreLoco");

    public static string Get(int id)
    {
        Load();
        if (AppConst.auditCache && id is <= 1 or (>= 5 and <= 10))
            id = 11;
        if (preLoco?.dic.GetValueOrDefault(id) is not { } item)
            return "";
        return AppConst.lang switch
        {
            Lang.CH => item.CH,
            Lang.CT => item.CT,
            Lang.EN => item.EN,
            Lang.KO => item.KO,
            Lang.JA => item.JA,
            Lang.RU => item.RU,
            Lang.TR => item.TR,
            _ => "",
        };
    }

    public static void Dispose() => preLoco = null;
}
