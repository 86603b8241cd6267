namespace Quillmark;

using System.Collections;
using System.Globalization;

// The steps of the start, in their order, and what the update screen shows meanwhile.
public sealed partial class GameManager
{
    IEnumerator OpenResources()
    {
        for (var attempt = 1; !AssetBundleMgr.PreInit(ResManager!); attempt++)
        {
            if (attempt >= MostManifestTries)
                throw new InvalidDataException("There is no list of bundles");
            yield return Until(static done => AndroidGetPermission.GetPermissions([AndroidGetPermission.READ_EXTERNAL_STORAGE],
                _ => done(), _ => done()));
        }
        LoadGUI();
        if (guiRoot == null)
            throw new InvalidDataException("There is no interface");
    }

    IEnumerator FadeSplash()
    {
        if (World.Find("Splash")?.Transform.Find("Texture")?.Get<AlphaTween>() is { } splash)
            yield return Until(over =>
            {
                splash.OnFinished.Set(over);
                splash.Enabled = true;
            });
    }

    /// <summary>Installs the packaged files, if they are to be copied.</summary>
    IEnumerator Install()
    {
        RecentState = ABState.MoveFilesFromSToP;
        var (isCopied, isInstalled) = (false, false);
        localMgr.Init(() => isCopied = true, version =>
        {
            isInstalled = true;
            TakeInstalled(version);
        }, ErrorHandler);
        while (!isCopied && !isInstalled)
        {
            facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, localMgr.progress);
            facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel, LocalizationManager.Get(1));
            facade.SendMessageCommand(NotiConst.ChangeNameLabel, localMgr.movingFileName);
            yield return null;
        }
        if (!isInstalled)
            yield return UnpackInstalled();
    }

    IEnumerator UnpackInstalled()
    {
        Log.Info("DecompressFile");
        yield return Unpack(ABState.DecompressingLocal, localMgr.DoDecompressFile, localMgr.Unpacking, localMgr.Finish);
    }

    void TakeInstalled(int version)
    {
        BuryingPoint.Send(100109);
        BuryingPoint.Send(100102);
        SDKManager.AdEventTrigger(3);
        recentVersionNum = version;
    }

    IEnumerator AskForUpdate()
    {
        // Another update must not mix with one that has only half moved in.
        if (File.Exists(StagedUpdate.Complete))
        {
            if (!StagedUpdate.MoveIn(localMgr.targetVersionNum))
            {
                ErrorHandler("The update can't be stored", WWWLoader.FileFailure);
                yield break;
            }
            recentVersionNum = AssetBundleUtility.ReadVersion();
        }
        // What was downloaded for an older application must not hide the files that came with this one.
        AssetBundleMgr.StreamingFirst = AssetBundleUtility.IsOutdated(localMgr.targetVersionNum);
        RecentState = ABState.GetResVersion;
        if (AppConst.SocketAddressManager == "")
        {
            // The edition's settings are damaged, and with them the name of the host that could be asked.
            boot!.Stop();
            facade.SendMessageCommand(NotiConst.PopUpMessageBox, new MessageBoxData(LocalizationManager.Get(33), CheckResVersion));
            yield break;
        }
        (string, object)[] fields = [("clienttype", AppConst.channel.ClientTypeForAssetBundle), ("resversion", recentVersionNum),
            ("os", LuaDefine.IS_IPHONE ? 1 : 0)];
        var failures = 0;
        while (true)
        {
            BuryingPoint.Send(1004);
            Log.Info($"clientType = {AppConst.channel.ClientTypeForAssetBundle} resversion = {recentVersionNum}");
            string? text = null, error = null;
            yield return FormRequest.Post(AppConst.ResVersion_ADDRESS, fields, Patience, static () => { }, e => error = e, t => text = t);
            if (text != null)
            {
                BuryingPoint.Send(1005);
                Log.Info(text);
                if (TakeAnswer(text))
                    yield break;
                error = $"The version service's answer can't be read ({text.Length} characters)";
            }
            if (error == null)
            {
                BuryingPoint.Send(100200);
                yield return Tell(LocalizationManager.Get(24));
            }
            else if (++failures < MostVersionTries)
                yield return Wait.Seconds(1f);
            else
            {
                ErrorHandler(error, WWWLoader.NetworkFailure);
                yield break;
            }
            BuryingPoint.Send(100201);
        }
    }

    /// <summary>Takes the version service's answer. Returns false if it can't be understood.</summary>
    bool TakeAnswer(string text)
    {
        update = null;
        if (text == "0")
            return true;
        var reply = ReplyJson.Parse(text);
        switch (reply?.Int("result"))
        {
            case 0 when reply.Int("version") is { } version && reply.Text("configFilePath") is { } path:
                update = (reply.Text("message") ?? "", version, path, reply.Text("configFileMD5") ?? "");
                return true;
            case 1:
                var address = reply.Text("dlcFilePath") is { } told && WebAddress.IsTrusted(told) ? told : null;
                var listMD5 = reply.Text("dlcConfigMD5");
                if (address == null || listMD5 == null)
                    Log.Error("Resverion has no dlc info\n" + text);
                // Called without an address, too, so that the files that were fetched before are known.
                ResManager?.InitDlc(address, listMD5);
                return true;
            case -1:
                // This application is too old for the services: the start ends here.
                boot!.Stop();
                facade.SendMessageCommand(NotiConst.PopUpMessageBox,
                    new MessageBoxData(LocalizationManager.Get(12), () => NetManager?.OpenAppStore()));
                return true;
            default:
                return false;
        }
    }

    /// <summary>Checks the announced update, and asks the player before the first one of a run.</summary>
    IEnumerator Confirm()
    {
        var (message, version, filePath, _) = update!.Value;
        if (version != lastTarget)
            (lastTarget, installsOfTarget) = (version, 0);
        if (!WebAddress.IsTrusted(filePath) || !WebAddress.IsTrusted(AppConst.ResVersion_ADDRESS))
            ErrorHandler("The update comes over an unprotected connection", WWWLoader.NetworkFailure);
        else if (installsOfTarget >= MostInstalls)
            ErrorHandler($"Version {version} is announced again and again", WWWLoader.NetworkFailure);
        else if (!everConfirmedForWifi)
            yield return Tell(message != "" ? message : LocalizationManager.Get(4));
    }

    IEnumerator FetchList()
    {
        facade.SendMessageCommand(NotiConst.ChangeTipShowState, true);
        SDKManager.AdEventTrigger(2);
        everConfirmedForWifi = true;
        RecentState = ABState.FetchConfigFile;
        mgr.Dispose();
        mgr = new FileUpdateMgr();
        yield return Until(compared => mgr.Init(update!.Value.FilePath, update.Value.ListMD5, _ => compared(), ErrorHandler));
    }

    IEnumerator Download()
    {
        RecentState = ABState.DownLoadResFile;
        downloadsBegan = Clock.RealTime;
        var isHere = false;
        mgr.StartUpdate(() => isHere = true, () =>
        {
            installsOfTarget++;
            recentVersionNum = update!.Value.Version;
        });
        while (!isHere)
        {
            ShowDownload();
            yield return null;
        }
    }

    IEnumerator UnpackUpdate()
    {
        // Logged as an error, so that a log that keeps nothing else still tells of the update.
        Log.Error("DecompressFile");
        yield return Unpack(ABState.Decompressing, mgr.DoDecompressFile, mgr.Unpacking,
            () => mgr.Finish(update!.Value.Version, localMgr.targetVersionNum));
    }

    IEnumerator StartScripts()
    {
        if (LuaManager!.IsRunning)
        {
            // The scripts themselves have asked for the update, and go on with the old files until the restart.
            facade.SendMessageCommand(NotiConst.APP_RESTART, false);
            yield break;
        }
        AppConst.channel.VersionCode = recentVersionNum;
        BuryingPoint.Send(1018);
        RecentState = ABState.ResVersionOKNoNeedToUpdate;
        yield return Until(ResManager!.initialize);

        LoadGUI();
        LuaManager.InitStart();
        LuaManager.Call("LoadConfigData", prefix, configs);

        RecentState = ABState.LoadResource;
        facade.SendMessageCommand(NotiConst.ChangeProgressBar2Circle, true);
        ClearProgress();
        facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel, "");
        yield return Wait.Until(() =>
        {
            var share = (float)LuaManager.Invoke<double>("GetRequireFilesInfo");
            facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, share);
            return share == 1f;
        }, 0.1f);
        InitOK();
    }

    /// <summary>Hands the game over to the scripts, which are all loaded now.</summary>
    public void InitOK()
    {
        LuaManager!.DoFile("Logic/Game");
        LuaManager.DoFile("Logic/Network");
        NetManager?.OnInit();
        KeywordsFilterManager?.InitData();
        LuaManager.Call("Game.OnInitOK");
        initialize = true;
        facade.RegisterCommand<AppQuitCommand>(NotiConst.APP_QUIT);
        facade.RegisterCommand<AppPauseCommand>(NotiConst.APP_PAUSE);
    }

    /// <summary>Unpacks archives on a thread of its own, so that the screen keeps moving.</summary>
    IEnumerator Unpack(ABState state, Action work, UnpackPass pass, Action finish)
    {
        ClearProgress();
        RecentState = state;
        var thread = new Thread(() => work()) { IsBackground = true, Name = "Unpacking" };
        thread.Start();
        unpacking = (thread, pass);
        while (thread.IsAlive)
        {
            facade.SendMessageCommand(NotiConst.ChangeProgressBarValue, pass.Progress);
            facade.SendMessageCommand(NotiConst.ChangeProgressBarLabel,
                string.Create(CultureInfo.InvariantCulture, $"{pass.Progress * 100f:0.00}%"));
            yield return null;
        }
        unpacking = null;
        finish();
    }

    /// <summary>Shows a box, and waits until the player has closed it.</summary>
    static IEnumerator Tell(string text) =>
        Until(closed => facade.SendMessageCommand(NotiConst.PopUpMessageBox, new MessageBoxData(text, closed)));

    /// <summary>Begins something and waits until it calls back.</summary>
    static IEnumerator Until(Action<Action> begin)
    {
        var isOver = false;
        begin(() => isOver = true);
        yield return Wait.Until(() => isOver);
    }

    void ShowDownload()
    {
        const float mega = 1_000_000f;
        // The progress of a request that doesn't know its length.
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
}
