namespace Quillmark;

using System.Collections;
using System.Globalization;

/// <summary>
/// From its creation until the scripts take over: finds the resources, installs and updates them until the version service has nothing
/// left, then starts the scripts. What the player sees of it travels as messages to the update screen.
/// </summary>
public sealed class GameManager : Manager
{
    public enum ABState
    {
        VeryFirst = 0,
        MoveFilesFromSToP = 1,
        DecompressingLocal = 2,
        GetResVersion = 3,
        ResVersionOKNoNeedToUpdate = 4,
        FetchConfigFile = 5,
        DownLoadResFile = 6,
        Decompressing = 7,
        DownloadReady = 8,
        LoadResource = 9,
        Error = 10,
    }

    const int MostManifestTries = 5;

    /// <summary>A service that goes on announcing what was just installed would keep the player here for ever.</summary>
    const int MostInstalls = 3;

    /// <summary>Per state: its built-in text (0 for none), and whether the progress bar shows.</summary>
    static readonly (int Text, bool Bar)[] display =
        [(0, false), (5, true), (5, true), (6, false), (7, false), (8, false), (9, true), (5, true), (10, false), (11, true), (0, true)];

    readonly FileLocalMgr localMgr = new();
    FileUpdateMgr mgr = new();
    ABState recentState;
    int targetVersion;
    string filePath = "", configFileMD5 = "";
    int recentVersionNum;
    int installsOfTarget;
    Thread? localDC, updateDC;
    bool everConfirmedForWifi;
    float speedTime;
    float downloadsBegan;

    /// <summary>The scripts are in charge.</summary>
    public static bool initialize { get; private set; }

    /// <summary>Names of the scripts' data files.</summary>
    public static List<string> configs { get; set; } = [];

    public string guiName = "GUI";
    public SceneObject? guiRoot;
    public string prefix = "Data/";

    static GameManager() => World.OnReset(static () => (initialize, configs) = (false, []));

    public ABState RecentState
    {
        get => recentState;
        set
        {
            recentState = value;
            var (text, bar) = (int)value >= 0 && (int)value < display.Length ? display[(int)value] : default;
            if (Enum.IsDefined(value))
                facade.SendMessageCommand(NotiConst.ChangeStateLabel, text == 0 ? "" : LocalizationManager.Get(text));
            var mayShow = !AppConst.auditCache || AppConst.skin.IsChildOf(Skin.SkyDrusk);
            facade.SendMessageCommand(NotiConst.ProgressBarSetActive, bar && mayShow);
        }
    }

    public void PutLuaConfigs(List<string> names) => configs = names;

    protected override void OnCreated()
    {
        initialize = false;
        localMgr.GetVersionNum(() => PreInitAssetBundle(1));
    }

    protected override void OnDestroyed()
    {
        NetManager?.Unload();
        LuaManager?.Close();
        mgr.Cancel();
        Util.Log("~GameManager was destroyed");
    }

    void PreInitAssetBundle(int attempt)
    {
        if (AssetBundleMgr.PreInit(this))
        {
            Init2();
            return;
        }
        if (attempt >= MostManifestTries)
        {
            // Without resources there is no screen that could tell the player.
            Log.Error("The game's resources can't be read. Install the game again.");
            return;
        }
        AndroidGetPermission.GetPermissions([AndroidGetPermission.READ_EXTERNAL_STORAGE], TryAgain, TryAgain);

        void TryAgain(string permission) => PreInitAssetBundle(attempt + 1);
    }

    void Init2()
    {
        LoadGUI();
        if (World.Find("Splash")?.Transform.Find("Texture")?.Get<AlphaTween>() is not { } splash)
        {
            StartUpdateAssets();
            return;
        }
        splash.OnFinished.Set(StartUpdateAssets);
        splash.Enabled = true;
    }

    /// <summary>The interface's root, made anew when there is one: after an update it comes from the new files.</summary>
    public void LoadGUI()
    {
        if (guiRoot.Exists())
        {
            guiRoot.DestroyNow();
            AdjustFonts.Dispose();
        }
        guiRoot = ResManager?.LoadUIPrefab(guiName);
        if (guiRoot == null)
            return;
        (guiRoot.Name, guiRoot.IsPersistent) = (guiName, true);
    }

    void StartUpdateAssets()
    {
        RecentState = ABState.MoveFilesFromSToP;
        localMgr.Init(DecompressFileLocal, LocalMgrFinished, ErrorHandler);
    }

    public void DecompressFileLocal()
    {
        ClearProgress();
        RecentState = ABState.DecompressingLocal;
        localDC = StartThread(localMgr.DoDecompressFile);
    }

    public void LocalMgrFinished(int version)
    {
        BuryingPoint.Send(100109);
        BuryingPoint.Send(100102);
        SDKManager.AdEventTrigger(3);
        LoadVersionFileAndGetStartToResVersion(version);
    }

    public void LoadVersionFileAndGetStartToResVersion(int version)
    {
        recentVersionNum = version;
        CheckResVersion();
    }

    public void CheckResVersion()
    {
        // Another update must not mix with one that has only half moved in.
        if (File.Exists(StagedUpdate.Complete))
        {
            if (!StagedUpdate.MoveIn(localMgr.targetVersionNum))
            {
                ErrorHandler("The update can't be stored", WWWLoader.FileFailure);
                return;
            }
            recentVersionNum = AssetBundleUtility.ReadVersion();
        }
        RecentState = ABState.GetResVersion;
        NetManager?.GetResList(recentVersionNum);
    }

    /// <summary>An update exists. The player confirms the first one of a run.</summary>
    public void OnResVersionFinished(string message, int inputTargetVersion, string inputFilePath, string inputConfigFileMD5)
    {
        if (inputTargetVersion != targetVersion)
            installsOfTarget = 0;
        (targetVersion, filePath, configFileMD5) = (inputTargetVersion, inputFilePath, inputConfigFileMD5);
        if (!WebAddress.IsTrusted(filePath) || !WebAddress.IsTrusted(AppConst.ResVersion_ADDRESS))
            ErrorHandler("The update comes over an unprotected connection", WWWLoader.NetworkFailure);
        else if (installsOfTarget >= MostInstalls)
            ErrorHandler($"Version {targetVersion} is announced again and again", WWWLoader.NetworkFailure);
        else if (everConfirmedForWifi)
            StartFetchConfigFile();
        else
            facade.SendMessageCommand(NotiConst.PopUpMessageBox,
                new MessageBoxData(message != "" ? message : LocalizationManager.Get(4), StartFetchConfigFile));
    }

    public void StartFetchConfigFile()
    {
        facade.SendMessageCommand(NotiConst.ChangeTipShowState, true);
        SDKManager.AdEventTrigger(2);
        everConfirmedForWifi = true;
        RecentState = ABState.FetchConfigFile;
        mgr.Cancel();
        mgr = new FileUpdateMgr();
        mgr.Init(filePath, configFileMD5, _ =>
        {
            RecentState = ABState.DownLoadResFile;
            downloadsBegan = Clock.RealTime;
            mgr.StartUpdate(DecompressFile, UpdateFinish);
        }, ErrorHandler);
    }

    public void DecompressFile()
    {
        ClearProgress();
        RecentState = ABState.Decompressing;
        updateDC = StartThread(mgr.DoDecompressFile);
    }

    /// <summary>The service is asked again until nothing is left.</summary>
    void UpdateFinish()
    {
        installsOfTarget++;
        LoadVersionFileAndGetStartToResVersion(targetVersion);
    }

    public void OnCheckVersionOKNoNeedToUpdate(int version)
    {
        AppConst.channel.VersionCode = version;
        // What was downloaded for an older application must not hide the files that came with this one.
        AssetBundleMgr.StreamingFirst = AssetBundleUtility.IsOutdated(localMgr.targetVersionNum);
        BuryingPoint.Send(1018);
        RecentState = ABState.ResVersionOKNoNeedToUpdate;
        ResManager?.initialize(OnResourceInited);
    }

    public void OnResourceInited()
    {
        LoadGUI();
        LuaManager!.InitStart();
        Util.CallLuaFunction("LoadConfigData", prefix, configs);
        StartRoutine(WaitForLoadLuaFiles());
    }

    IEnumerator WaitForLoadLuaFiles()
    {
        RecentState = ABState.LoadResource;
        facade.SendMessageCommand(NotiConst.ChangeProgressBar2Circle, true);
        ClearProgress();
        facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel, "");
        while (true)
        {
            var share = (float)Util.InvokeLuaFunction<double>("GetRequireFilesInfo");
            facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, share);
            if (share == 1f)
                break;
            yield return Wait.Seconds(0.1f);
        }
        InitOK();
    }

    void InitOK()
    {
        LuaManager!.DoFile("Logic/Game");
        LuaManager.DoFile("Logic/Network");
        NetManager?.OnInit();
        KeywordsFilterManager?.InitData();
        Util.CallLuaFunction("Game.OnInitOK");
        initialize = true;
        facade.RegisterCommand<AppQuitCommand>(NotiConst.APP_QUIT);
        facade.RegisterCommand<AppPauseCommand>(NotiConst.APP_PAUSE);
    }

    /// <summary>Kinds: 1 network, 2 file. Closing the box begins again with the version check.</summary>
    public void ErrorHandler(string errorMsg, int errorType)
    {
        RecentState = ABState.Error;
        Util.LogError("errorMsg = " + errorMsg);
        var kind = errorType switch { WWWLoader.NetworkFailure => LocalizationManager.Get(2),
            WWWLoader.FileFailure => LocalizationManager.Get(3), _ => "" };
        facade.SendMessageCommand(NotiConst.PopUpMessageBox, new MessageBoxData($"{kind}\n{errorMsg}", CheckResVersion));
    }

    /// <summary>Before a restart; nothing is called afterwards.</summary>
    public void StopDeComporess()
    {
        Stop(ref localDC, localMgr.Unpacking);
        Stop(ref updateDC, mgr.Unpacking);

        static void Stop(ref Thread? thread, UnpackPass pass)
        {
            if (thread == null)
                return;
            pass.Stop(thread);
            thread = null;
        }
    }

    protected override void OnFrame()
    {
        switch (recentState)
        {
            case ABState.MoveFilesFromSToP:
                facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, localMgr.progress);
                facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel, LocalizationManager.Get(1));
                facade.SendMessageCommand(NotiConst.ChangeNameLabel, localMgr.movingFileName);
                break;
            case ABState.DecompressingLocal:
                ShowUnpacking(ref localDC, localMgr.Unpacking, localMgr.Finish);
                break;
            case ABState.DownLoadResFile:
                ShowDownload();
                break;
            case ABState.Decompressing:
                ShowUnpacking(ref updateDC, mgr.Unpacking, () => mgr.Finish(targetVersion, localMgr.targetVersionNum));
                break;
        }
    }

    static void ShowUnpacking(ref Thread? thread, UnpackPass pass, Action finish)
    {
        facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, pass.Progress);
        facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel,
            string.Create(CultureInfo.InvariantCulture, $"{pass.Progress * 100f:0.00}%"));
        if (thread is not { IsAlive: false })
            return;
        thread = null;
        finish();
    }

    void ShowDownload()
    {
        const float mega = 1_000_000f;
        // What a request says that doesn't know how far it is.
        const float Unknown = 0.5f;
        if (mgr.www is { IsReleased: false, Progress: Unknown })
            return;
        var (done, total) = ((mgr.finishedFileSize + mgr.GetExtraDownloadingSize()) / mega, mgr.totalFileSize / mega);
        var share = total > 0f ? Math.Min(1f, done / total) : 1f;
        facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, share);
        var sizes = total > 0f ? string.Create(CultureInfo.InvariantCulture, $"({done:0.00}MB/{total:0.00}MB)") : "";
        facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel,
            string.Create(CultureInfo.InvariantCulture, $"{share * 100f:0.00}%{sizes}"));
        facade.SendMessageCommand(NotiConst.ChangeNameLabel, mgr.GetRecentProgressFileName());
        if ((speedTime += Clock.Delta) <= 0.5f)
            return;
        speedTime = 0f;
        var seconds = Clock.RealTime - downloadsBegan;
        facade.SendMessageCommand(NotiConst.ChangeSpeedLabel,
            seconds > 0f ? string.Create(CultureInfo.InvariantCulture, $"{done * 1000f / seconds:0.00}KB/s") : "");
    }

    static void ClearProgress()
    {
        facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, 0f);
        facade.SendMessageCommand(NotiConst.ChangeNameLabel, "");
        facade.SendMessageCommand(NotiConst.ChangeSpeedLabel, "");
    }

    static Thread StartThread(Action work)
    {
        var thread = new Thread(() => work()) { IsBackground = true, Name = "Unpacking" };
        thread.Start();
        return thread;
    }
}

public static class WebAddress
{
    /// <summary>What is run or shown afterwards must come over https, or from this machine.</summary>
    public static bool IsTrusted(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && (uri.Scheme == "https" || uri.Scheme == "http" && uri.IsLoopback);
}
