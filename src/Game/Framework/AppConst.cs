namespace Quillmark;

/// <summary>Languages as bits, so that an edition can list the ones it has; -1 means all.</summary>
[Flags]
public enum Lang
{
    CH = 1,
    CT = 2,
    EN = 4,
    KO = 8,
    JA = 16,
    RU = 32,
    TR = 64,
}

/// <summary>Editions of the product. Each inherits from a parent, if <see cref="AppConst.skinParentDic"/> has one for it.</summary>
public enum Skin : short
{
    Brindlecap = 0,
    Hollowmere = 1,
    Lumenfall = 2,
    SkyDrusk = 3,
    SkyFennick = 4,
    SkyKorvane = 5,
    SkyVelloran = 6,
    None = 999,
}

/// <summary>Process-wide configuration. Scripts may change what isn't constant.</summary>
public static class AppConst
{
    public const Skin skin = Skin.SkyKorvane;
    public const bool UpdateMode = true;
    public const float TimerInterval = 1f;
    public const int GameFrameRate = 50;
    public const string LuaTempDir = "Lua/";
    public const string Suffix = AssetBundle.Extension;

    /// <summary>Folders of the resources, by their kind.</summary>
    public static string SoundPath = "Sound/", VideoPath = "Video/", TexturePath = "Textures/", UIPrefabPath = "Prefabs/UI/",
        CharacterPrefabPath = "Prefabs/Characters/", ParticlePrefabPath = "Prefabs/Particles/", ScenePrefabPath = "Prefabs/SceneObjects/",
        MapPrefabPath = "Prefabs/Maps/", ScenePath = "Map/", AtlasPath = "UIAtlas/", GifPath = "Gif/",
        ParticleResourcePath = "ParticleResources/", CharacterResourcePath = "Characters/";
    public static string firstSceneName = "VeryFirstScene", emptySceneName = "EmptyScene", mainSceneName = "MainSence";
    public static string sdkChannelAssetPath = "BuiltIn/SDKChannel.xml";
    public static string EmptyGo = "EmptyGo", PrefsLang = "Language";
    public static string skinPath = skin.GetPath();
    public static Dictionary<Skin, Skin> skinParentDic = new()
    {
        [Skin.Brindlecap] = Skin.Hollowmere,
        [Skin.Lumenfall] = Skin.Hollowmere,
        [Skin.SkyKorvane] = Skin.Lumenfall,
        [Skin.SkyDrusk] = Skin.SkyKorvane,
        [Skin.SkyVelloran] = Skin.SkyKorvane,
        [Skin.SkyFennick] = Skin.SkyKorvane,
    };

    static SDKChannel? channelRecord;

    static AppConst()
    {
        Reset();
        World.OnReset(Reset);
    }

    /// <summary>Key of encrypted resource files: 16 characters, a setting of the build. Without one, a key for development.</summary>
    public static string AESpassword => BuildSetting("QUILLMARK_RESOURCE_KEY", "development-key!");

    public static int SocketPortGame;
    public static string SocketAddressGame;
    public static string UserId;

    /// <summary>Seconds before the spinner shows that the server is awaited.</summary>
    public static float waitServerTime;

    /// <summary>Volumes of music and effects; -1 until read from the preferences.</summary>
    public static float bgVolume, efVolume;
    public static Engine.LogLevel logLV;
    public static bool auditCache;

    /// <summary>Whether released bundles are closed, and how many stay open for a while.</summary>
    public static bool releaseABMode;
    public static int abCacheNum;

    /// <summary>Whether packaged files are read in place instead of being copied to the player's store.</summary>
    public static bool dontMoveMode;
    public static bool showBullet, showDamageLabel;

    /// <summary>This process's own copy of the edition's settings.</summary>
    public static SDKChannel channel
    {
        get => channelRecord ??= SDKChannel.GetChannel();
        set => channelRecord = value;
    }

    public static Lang lang
    {
        get => channel.lang;
        set => channel.lang = value;
    }

    /// <summary>Whether the language writes 0.7 as 0,7.</summary>
    public static bool HasComma => lang is Lang.RU or Lang.TR;

    public static Engine.LogLevel LogLV
    {
        get => logLV;
        // Only level 4 silences errors, too.
        set => Log.Level = (logLV = value) == (Engine.LogLevel)4 ? value
            : (Engine.LogLevel)Math.Min((int)value, (int)Engine.LogLevel.Error);
    }

    public static string AppName => channel.GetAppName(skin);
    public static string ExtName => channel.abNameSuffix.ToLowerInvariant() + Suffix;
    public static string AppPrefix => AppName + "_";
    public static string SocketAddressManager => channel.Host;
    public static string SocketAddressLog => channel.Host2;
    public static int SocketPortManager => channel.httpsMode ? 2889 : 10051;
    public static int SocketPortLog => SocketPortManager;
    public static string Lua2Path => Device.PointerSize == 4 ? "32/" : "64/";

    public static string LOGIN_ADDRESS => Address("mirrowen_login/pc", SocketAddressManager);
    public static string ResVersion_ADDRESS => Address("ResVersion", SocketAddressManager);
    public static string REGISTER_ADDRESS => Address("register/tryRegister", SocketAddressManager);
    public static string BuryingPoint_ADDRESS => Address("log/wguide", SocketAddressLog);
    public static string KorvaneIntroduction_ADDRESS => Address("kv/introduction", SocketAddressLog);

    /// <summary>Whether the edition's host is this machine, so that the local services have to run.</summary>
    public static bool NeedsLocalServices => channel.Host is "127.0.0.1" or "localhost";

    public static string ServiceAddress => $"{SocketAddressManager}:{SocketPortManager}";

    /// <summary>Address of an outside service that tells where a player is; empty unless the build names one.</summary>
    internal static string IPInfoAddress => BuildSetting("QUILLMARK_GEOLOCATION", "");

    /// <summary>Returns a secret or key from the build's environment: the sources never hold any.</summary>
    internal static string BuildSetting(string name, string forDevelopment) =>
        Environment.GetEnvironmentVariable(name) is { Length: > 0 } value ? value : forDevelopment;

    static string Address(string path, string host) => $"http{(channel.httpsMode ? "s" : "")}://{host}:{SocketPortManager}/{path}";

    /// <summary>Sets the start values of all that changes while the game runs.</summary>
    [System.Diagnostics.CodeAnalysis.MemberNotNull(nameof(SocketAddressGame), nameof(UserId))]
    static void Reset()
    {
        (channelRecord, logLV) = (null, Log.Level);
        (SocketAddressGame, SocketPortGame, UserId, waitServerTime) = ("127.0.0.1", 2889, "", 1f);
        bgVolume = efVolume = -1f;
        (auditCache, releaseABMode, abCacheNum, dontMoveMode, showBullet, showDamageLabel) = (false, false, 0, true, true, true);
    }
}

/// <summary>Tells scripts for which platform the build is.</summary>
public static class LuaDefine
{
    public const bool IS_ANDROID = true;
    public const bool IS_IPHONE = false;
    public const bool IS_EDITOR = false;
    public const bool IS_STANDALONE = false;
    public const bool PC = false;
}

public static class Extensions
{
    /// <summary>Whether an edition is the parent itself or descends from it.</summary>
    public static bool IsChildOf(this Skin child, Skin parent)
    {
        for (var at = child; at != Skin.None; at = at.GetParent())
            if (at == parent)
                return true;
        return false;
    }

    public static Skin GetParent(this Skin skin) => AppConst.skinParentDic.GetValueOrDefault(skin, Skin.None);

    public static string GetPath(this Skin skin) => $"Skins/{skin}/";

    public static bool Contains(this Lang langs, Lang lang) => (int)langs == -1 || (langs & lang) > 0;

    public static string GetName(this SDKChannelType channel) => $"Channel_{channel}";

    /// <summary>Returns the names from the root down, joined by "/".</summary>
    public static string GetPath(this Transform transform) =>
        transform.Parent is { } parent ? $"{parent.GetPath()}/{transform.Name}" : transform.Name;

    public static T? GetComponentInParent2<T>(this Transform transform) where T : class =>
        transform.SceneObject.GetInParents<T>(includeInactive: true);

    public static void SetActive2(this SceneObject thing, bool active) => thing.Active = active;
}
