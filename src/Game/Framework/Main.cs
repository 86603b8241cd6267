namespace Quillmark;

/// <summary>The application's entry: the first scene holds this component.</summary>
public sealed class Main : Component
{
    static AssetBundle? firstScene;

    static Main() => World.OnReset(static () => firstScene = null);

    /// <summary>Opens the first scene, which needs no other resource. A restart opens it again.</summary>
    public static void LoadFirstScene()
    {
        firstScene = firstScene.OrNull()
            ?? AssetBundle.Open($"{Device.AssetsPath}/Android/map/{AppConst.firstSceneName.ToLowerInvariant()}{AssetBundle.Extension}");
        World.LoadScene(AppConst.firstSceneName);
    }

    protected override void OnFirstFrame()
    {
        // A list that was scrolled back to its start may show other texts, which must be clipped to its window.
        ScrollView.Repositioned = static view => Util.RefreshPanelTMP(view.Panel);
        AppConst.channel.lang = ChooseLanguage(Device.Language);
        AppFacade.Instance.AddManager<SDKManager>(ManagerName.SDK);
        AppFacade.Instance.AddManager<NetworkManager>(ManagerName.Network);
        if (AppConst.channel.HasNativeInfos)
            SDKManager.CustomCall("GetNativeInfos");
        else
            GetNativeInfosCallback(null);
    }

    protected override void OnFrame()
    {
        if (Input.WentDown(Key.Escape))
            Scripts.Tell("Game.BackPanel");
    }

    protected override void OnFocus(bool focused) => AppFacade.Instance.SendMessageCommand(NotiConst.APP_PAUSE, focused);

    protected override void OnQuit() => AppFacade.Instance.SendMessageCommand(NotiConst.APP_QUIT);

    /// <summary>Continues the start when the host has reported the device, or at once if the edition doesn't ask for that.</summary>
    public static void GetNativeInfosCallback(string[]? args)
    {
        BuryingPoint.Init(args);
        AppFacade.Instance.StartUp();
        BuryingPoint.Send(1001);
    }

    /// <summary>A saved choice wins; else the device's language where the edition has it; else the edition's own.</summary>
    public static Lang ChooseLanguage(string deviceLanguage)
    {
        var own = AppConst.lang;
        var wanted = deviceLanguage switch
        {
            "zh" => own is Lang.CH or Lang.CT ? own : Lang.CH,
            "zh-Hans" => Lang.CH,
            "zh-Hant" => Lang.CT,
            "en" => Lang.EN,
            "ja" => Lang.JA,
            "ko" => Lang.KO,
            "ru" => Lang.RU,
            "tr" => Lang.TR,
            _ => own,
        };
        if (!AppConst.channel.langs.Contains(wanted))
            wanted = own;
        return Enum.TryParse<Lang>(Preferences.GetString(AppConst.PrefsLang, wanted.ToString()), out var saved) && Enum.IsDefined(saved)
            ? saved : wanted;
    }
}

/// <summary>Marks its object to survive scene loads.</summary>
public sealed class DontDestroy : Component
{
    protected override void OnCreated() => SceneObject.IsPersistent = true;
}
