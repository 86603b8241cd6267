namespace Quillmark;

using System.Collections;

/// <summary>How a load covers and uncovers the screen. A step that is null runs in the usual way.</summary>
public sealed class CustomLoading(Action? start, Func<bool>? cover, Action? finish, Func<bool>? dispel)
{
    public Action? loadingStartAction = start;
    public Func<bool>? loadingCoverFunc = cover;
    public Action? loadingFinishAction = finish;
    public Func<bool>? loadingDispelFunc = dispel;
}

public enum SceneType
{
    LoginScene = 0,
    MainScene = 1,
    BattleScene = 2,
}

/// <summary>
/// Changes from scene to scene: covers the screen, loads, tidies up, starts the battle if there is one, and uncovers the screen. Also
/// blocks the player's input while something is on its way.
/// </summary>
public sealed partial class LoadingManager : Component
{
    const string BattleScene = "BattleSence";

    sealed record Request(string Scene, Action? Finish, CustomLoading? Custom, bool IsBattle);

    public AlphaTween ta;
    public TextureWidget? loadingTexture, loadingTextureAudit, bgTexture, bgTextureAudit;
    public SceneObject? logo, invisiableMask;
    public WaitServerInputBreak? waitServerBreak;

    bool waitState = true;
    Request? waiting;
    int biCount;

    static LoadingManager() => World.OnReset(static () => Instance = null!);

    /// <summary>The instance that was created last.</summary>
    public static LoadingManager Instance { get; private set; } = null!;

    public static SceneType CurrentScene =>
        World.SceneName.Contains(AppConst.firstSceneName) || World.SceneName == AppConst.emptySceneName ? SceneType.LoginScene
        : World.SceneName.StartsWith(AppConst.mainSceneName, StringComparison.Ordinal) ? SceneType.MainScene
        : SceneType.BattleScene;

    public bool isLoadingScene { get; private set; }

    public bool IsInputBreak => isLoadingScene || !waitState || biCount > 0;

    /// <summary>Loads a scene. If one is loading already, the new one follows; of several that wait, only the last one does.</summary>
    public void StartLoadSceneByName(string sceneName, Action? finish = null, CustomLoading? cl = null, bool loadBattleUI = false)
    {
        var request = new Request(sceneName, finish, cl, loadBattleUI);
        if (isLoadingScene)
            waiting = request;
        else
            StartRoutine(Load(request));
    }

    public void StartLoadEmptyScene(Action? finish = null, CustomLoading? cl = null) =>
        StartLoadSceneByName(AppConst.emptySceneName, finish, cl);

    /// <summary>Loads the town of this edition.</summary>
    public void StartLoadMainScene(Action? finish = null, CustomLoading? cl = null) =>
        StartLoadSceneByName(AppConst.mainSceneName + (Edition.IsHollowmere ? "_Hollowmere" : ""), finish, cl);

    /// <summary>All battles share one scene; the name asked for chooses the map.</summary>
    public void StartLoadBattleSceneByName(string sceneName, Action? finish = null, CustomLoading? cl = null)
    {
        GameData.battleSended = false;
        StartLoadSceneByName(AppConst.skin.IsChildOf(Skin.Hollowmere) ? BattleScene : sceneName, finish, cl, loadBattleUI: true);
    }

    /// <summary>Blocks the player's input, or takes one block back. Each block must be taken back once.</summary>
    public void SetBreakInput(bool on)
    {
        biCount += on ? 1 : -1;
        if (invisiableMask != null)
            invisiableMask.Active = biCount > 0;
    }

    public void SetWaitServerBreak()
    {
        waitState = false;
        waitServerBreak?.SetBreak();
    }

    public void CancelWaitServerBreak()
    {
        waitState = true;
        waitServerBreak?.CancelBreak();
    }

    protected override void OnCreated()
    {
        Instance = this;
        AppConst.auditCache = AppConst.channel.NeedAuditMode && Preferences.GetInt("IsAudit_" + AppConst.channel.Version, 1) == 1;
        Show(loadingTexture, !AppConst.auditCache);
        Show(bgTexture, !AppConst.auditCache);
        Show(loadingTextureAudit, AppConst.auditCache);
        Show(bgTextureAudit, AppConst.auditCache);
        if (logo != null)
            logo.Active = AppConst.channel.ChannelType != SDKChannelType.Android_Velloran;

        static void Show(Widget? widget, bool active)
        {
            if (widget != null)
                widget.SceneObject.Active = active;
        }
    }

    IEnumerator Load(Request request)
    {
        // Whatever fails in a script on the way, the player must not be left with a covered screen.
        isLoadingScene = true;
        // What has started the load can't be tapped again while the cover still comes.
        SetBreakInput(true);
        Scripts.Tell("Game.SetSenceState", false);
        if (request.Custom?.loadingStartAction is { } cover)
            Try(cover);
        else
        {
            Scripts.Tell("SetLoadingTexture", loadingTexture);
            ta.PlayForward();
        }
        yield return Wait.Until(() => IsDone(request.Custom?.loadingCoverFunc), 0.1f);

        var change = StartRoutine(Change(request));
        yield return Wait.Until(() => !change.IsRunning);

        if (request.Custom?.loadingFinishAction is { } uncover)
            Try(uncover);
        else
            ta.PlayReverse();
        yield return Wait.Until(() => IsDone(request.Custom?.loadingDispelFunc), 0.1f);
        Scripts.Tell("Game.SetSenceState", true);
        isLoadingScene = false;
        SetBreakInput(false);
        if (waiting is not { } next)
            yield break;
        waiting = null;
        StartRoutine(Load(next));
    }

    static IEnumerator Change(Request request)
    {
        if (request.IsBattle)
        {
            const string screen = "BattleUIManagerNew";
            // Without its prefab the battle's HUD would never appear, and the wait would never end.
            if (Managers.Resources?.LoadObject(AppConst.UIPrefabPath + screen) == null)
                yield break;
            Scripts.Tell("Game.FadeToPanelNew", screen);
            yield return Wait.Until(static () => BattleUIManager.Instance != null, 0.1f);
        }
        else
            Scripts.Tell("Game.LeaveBattle");
        if (AssetBundleMgr.GetAssetBundle((AppConst.ScenePath + request.Scene + AppConst.ExtName).ToLowerInvariant()) == null)
            Log.Error("场景ab包不存在！" + request.Scene);
        var load = World.LoadScene(request.Scene);
        yield return load;
        // If the scene doesn't exist, the old one stays, and the player can go on.
        if (!load.IsLoaded)
            yield break;
        Managers.Pools?.ClearAllPools();
        Util.ClearMemory();
        yield return Wait.Frames(3);
        if (request.IsBattle)
        {
            if (World.Find("Main Camera") is { } camera)
                camera.Active = false;
            Managers.Resources?.LoadScenePrefab("BattleManager");
        }
        request.Finish?.Invoke();
    }

    /// <summary>Whether the custom condition is met or has thrown; without one, whether the cover's fade is over.</summary>
    bool IsDone(Func<bool>? custom)
    {
        var isDone = true;
        if (custom == null)
            return !ta.IsActiveAndEnabled;
        Try(() => isDone = custom());
        return isDone;
    }

    static void Try(Action step) => Util.Try("While a scene loads", step);

    // Shared by the methods that start a battle. Each of these stands with its mode, in Battle/Modes.

    /// <summary>Values for <see cref="GameData.battleFilter"/>, in which 1 keeps the player's gun from shooting.</summary>
    const int NoFilter = 0, SkyFilter = 4;

    static string MapOfStage(int bigStage) => Util.TableText("StageBigConfig", bigStage, "map");

    void Start(BattleMode mode, string? map, int? filter, CustomLoading? cl)
    {
        (GameData.BattleMode, GameData.battleSceneName) = (mode, map);
        GameData.battleFilter = filter ?? GameData.battleFilter;
        StartLoadBattleSceneByName(map ?? "", null, cl);
    }
}
