namespace Quillmark;

using System.Collections;

/// <summary>
/// Runs the start as a list of steps, from the first scene until the scripts take over. What the player sees of it is sent as messages to
/// the update screen. Scripts may continue from any step.
/// </summary>
public sealed partial class GameManager : Manager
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
    const int MostVersionTries = 3;
    const float Patience = 5f;

    /// <summary>How often the same version is installed: a service that goes on announcing it must not keep the player here.</summary>
    const int MostInstalls = 3;

    /// <summary>For each state its built-in text (0 for none), and whether the progress bar shows.</summary>
    static readonly (int Text, bool Bar)[] display =
        [(0, false), (5, true), (5, true), (6, false), (7, false), (8, false), (9, true), (5, true), (10, false), (11, true), (0, true)];

    readonly FileLocalMgr localMgr = new();
    FileUpdateMgr mgr = new();
    Routine? boot;
    (Thread Thread, UnpackPass Pass)? unpacking;
    ABState recentState;
    int recentVersionNum;

    /// <summary>The update that the version service has announced last; null if there is none.</summary>
    (string Message, int Version, string FilePath, string ListMD5)? update;
    int lastTarget, installsOfTarget;
    bool everConfirmedForWifi, triedToMend;
    float speedTime;
    float downloadsBegan;

    /// <summary>Whether the start is over, and the scripts are in charge.</summary>
    public static bool initialize { get; private set; }

    /// <summary>Names of the scripts' data files.</summary>
    public List<string> configs { get; set; } = [];

    public string guiName = "GUI";
    public SceneObject? guiRoot;
    public string prefix = "Data/";

    /// <summary>
    /// Whether this process has emptied the store because of damage. It does so once: if files come damaged again, or can't be deleted, it
    /// would never end.
    /// </summary>
    static bool hasEmptied;

    static GameManager() => World.OnReset(static () => (initialize, hasEmptied) = (false, false));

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

    protected override void OnCreated() =>
        Run(Until(localMgr.GetVersionNum), OpenResources(), FadeSplash(), Install(), Update(), StartScripts());

    protected override void OnFrame()
    {
        if (!triedToMend && (boot is { HasFailed: true } || initialize && AssetBundleMgr.HasDamage))
            Mend();
    }

    /// <summary>
    /// Has all downloaded files fetched again if they can't be read, as the next start would fail, too. Asks the player first. If there is
    /// no screen that could ask, it happens at once, as nothing in the store is the player's own.
    /// </summary>
    void Mend()
    {
        triedToMend = true;
        if (!Directory.Exists(AssetBundleUtility.GetAssetBundleFolder()) || hasEmptied && !guiRoot.Exists())
        {
            Log.Error("The game's resources can't be read. Install the game again.");
            GeneralPopUpPanel.Instance?.PopUpSingleBtnMessageBox("", LocalizationManager.Get(33));
        }
        else if (guiRoot.Exists())
            ResVersionView.TellDamage();
        else
        {
            hasEmptied = true;
            facade.SendMessageCommand(NotiConst.APP_RESTART, true);
        }
    }

    /// <summary>Goes on with the version check, at the start or after a failure.</summary>
    public void CheckResVersion() => Run(Update(), StartScripts());

    /// <summary>Installs one update after the other, until none is left.</summary>
    IEnumerator Update()
    {
        while (true)
        {
            yield return AskForUpdate();
            if (update == null)
                yield break;
            yield return Confirm();
            yield return FetchList();
            yield return Download();
            yield return UnpackUpdate();
        }
    }

    /// <summary>Runs steps one after the other, until one fails or another run begins.</summary>
    void Run(params IEnumerator[] steps)
    {
        boot?.Stop();
        boot = StartRoutine(Steps());

        IEnumerator Steps()
        {
            // The first step may fail at once, and the routine must be known by then.
            yield return null;
            foreach (var step in steps)
                yield return step;
        }
    }

    /// <summary>Shows an error (1 network, 2 file) and ends the start. When the box is closed, the version check begins again.</summary>
    public void ErrorHandler(string errorMsg, int errorType)
    {
        boot?.Stop();
        RecentState = ABState.Error;
        Log.Error("errorMsg = " + errorMsg);
        var kind = errorType switch { WWWLoader.NetworkFailure => LocalizationManager.Get(2),
            WWWLoader.FileFailure => LocalizationManager.Get(3), _ => "" };
        facade.SendMessageCommand(NotiConst.PopUpMessageBox, new MessageBoxData($"{kind}\n{errorMsg}", CheckResVersion));
    }

    // For the scripts, which may go on from any step

    public void PutLuaConfigs(List<string> names) => configs = names;
    public void DecompressFileLocal() => Run(UnpackInstalled(), Update(), StartScripts());

    public void LocalMgrFinished(int version)
    {
        TakeInstalled(version);
        CheckResVersion();
    }

    public void LoadVersionFileAndGetStartToResVersion(int version)
    {
        recentVersionNum = version;
        CheckResVersion();
    }

    public void OnResVersionFinished(string message, int inputTargetVersion, string inputFilePath, string inputConfigFileMD5)
    {
        update = (message, inputTargetVersion, inputFilePath, inputConfigFileMD5);
        Run(Confirm(), FetchList(), Download(), UnpackUpdate(), Update(), StartScripts());
    }

    public void StartFetchConfigFile() => Run(FetchList(), Download(), UnpackUpdate(), Update(), StartScripts());
    public void DecompressFile() => Run(UnpackUpdate(), Update(), StartScripts());

    public void OnCheckVersionOKNoNeedToUpdate(int version)
    {
        recentVersionNum = version;
        Run(StartScripts());
    }

    public void OnResourceInited() => Run(StartScripts());

    /// <summary>Makes the interface's root anew: after an update it comes from the new files.</summary>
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

    /// <summary>Stops everything before a restart. No callback comes afterwards.</summary>
    public void StopDeComporess()
    {
        boot?.Stop();
        if (unpacking is { } work)
            work.Pass.Stop(work.Thread);
        unpacking = null;
    }

    protected override void OnDestroyed()
    {
        initialize = false;
        NetManager?.Unload();
        LuaManager?.Close();
        mgr.Dispose();
        Log.Info("~GameManager was destroyed");
    }
}
