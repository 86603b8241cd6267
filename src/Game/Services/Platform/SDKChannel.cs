namespace Quillmark;

/// <summary>Where a build is distributed.</summary>
public enum SDKChannelType
{
    Android_Carrowind3rd = -105,
    Editor = 1,
    Ios_Apple = 100,
    Android_Carrowind = 105,
    Android_Nimbet = 106,
    Ios_Carrowind = 111,
    Android_Velloran = 136,
    Android_Tamsor = 139,
    Ios_Tamsor = 140,
    Ios_Velloran = 141,
    Android_Drusk = 142,
    Android_Korvane = 143,
    Ios_Drusk = 192,
    Ios_Korvane = 193,
    Android_Bravell = 201,
    Ios_Bravell = 202,
    Ios_Nimbet = 203,
}

[TemplateData]
public sealed class SkinString
{
    public Skin skin;
    public string name = "";
}

/// <summary>The edition's settings, from the built-in file of that name.</summary>
public sealed class SDKChannel : DataAsset
{
    const int factor = 10000;

    public SDKChannelType ChannelType;
    public int ThirdPartyId;
    public List<SkinString> AppNames = [];
    public string BundleIdentifier = "";
    public string Version = "";
    public int VersionCode;
    public bool httpsMode = true;

    /// <summary>Host for versions, server list and registration.</summary>
    public string Host = "";

    /// <summary>Host for telemetry and introduction.</summary>
    public string Host2 = "";
    public bool IsSDKLoginType = true;
    public string abNameSuffix = "";
    public string abPathReplace = "";
    public string obfuscateSeed = "";
    public string androidKeyAlias = "";
    public Lang langs;
    public Lang lang;
    public bool NeedAuditMode;
    public bool NeedBarrage;

    /// <summary>The number by which the version service knows this build. Set when the record is loaded.</summary>
    [RunTime] public int ClientTypeForAssetBundle { get; private set; }

    [RunTime] public Dictionary<Skin, string> AppName { get; private set; } = [];

    /// <summary>Whether the host reports the device before the start, and wants telemetry.</summary>
    public bool HasNativeInfos => ChannelType is SDKChannelType.Android_Drusk or SDKChannelType.Ios_Drusk;

    public static SDKChannel GetChannel()
    {
        var copy = new SDKChannel();
        if (BuiltIn.Load<SDKChannel>("SDKChannel") is { } asset)
            foreach (var member in Member.Of(typeof(SDKChannel)))
                member.Set(copy, member.Get(asset));
        else
        {
            Log.Error("The edition's settings are missing: is the content packed?");
            (copy.langs, copy.lang) = ((Lang)(-1), Lang.EN);
        }
        copy.OnLoaded();
        return copy;
    }

    public string GetAppName(Skin skin) => AppName.GetValueOrDefault(skin, "未命名");

    protected override void OnLoaded()
    {
        ClientTypeForAssetBundle = VersionCode + ThirdPartyId * factor;
        AppName = AppNames.ToDictionary(static entry => entry.skin, static entry => entry.name);
    }
}
