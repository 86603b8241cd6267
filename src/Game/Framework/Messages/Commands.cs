namespace Quillmark;

/// <summary>Creates the managers. Each may rely on those above it.</summary>
public sealed class StartUpCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        World.Find("GlobalGenerator")?.Add<AppView>();
        var facade = AppFacade.Instance;
        facade.RegisterCommand<SocketCommand>(NotiConst.DISPATCH_MESSAGE);
        facade.RegisterCommand<AppReStartCommand>(NotiConst.APP_RESTART);

        facade.AddManager<NoticeManager>(ManagerName.Notice);
        facade.AddManager<LuaManager>(ManagerName.Lua);
        facade.AddManager<SoundManager>(ManagerName.Sound);
        facade.AddManager<TimerManager>(ManagerName.Timer);
        facade.AddManager<ResourceManager>(ManagerName.Resource);
        facade.AddManager<ThreadManager>(ManagerName.Thread);
        facade.AddManager<ObjectPoolManager>(ManagerName.ObjectPool);
        facade.AddManager<GameManager>(ManagerName.Game);
        facade.AddManager<PanelManager>(ManagerName.Panel);
        facade.AddManager<PlayerManager>(ManagerName.Player);
        facade.AddManager<KeywordsFilterManager>(ManagerName.KeywordsFilter);
    }
}

/// <summary>Hands a message of the game server to the scripts.</summary>
public sealed class SocketCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        if (message.Body is not ProtoMessage proto)
            return;
        Scripts.Tell("Network.OnSocket", proto.type, proto.data == null ? null : new ByteBuffer(proto.data.ToArray()));
    }
}

public sealed class AppPauseCommand : ControllerCommand
{
    public override void Execute(Message message) => Scripts.Tell("Game.OnApplicationPause", message.Body is true);
}

public sealed class AppQuitCommand : ControllerCommand
{
    public override void Execute(Message message) => Scripts.Tell("Game.OnApplicationQuit");
}

/// <summary>
/// Restarts the application inside the process. If the body is true, downloaded files are deleted first. Preferences stay.
/// </summary>
public sealed class AppReStartCommand : ControllerCommand
{
    public override void Execute(Message message)
    {
        Scripts.Tell("Game.OnApplicationReStart");
        // The interface goes first: its screens tell the scripts that they close, and the scripts end with the managers.
        if (World.Find("ShowModelRoot") is { } models)
            models.Active = false;
        World.FindWithTag("GUIRoot")?.DestroyNow();
        AppFacade.Instance.Dispose();

        AdjustFonts.Dispose();
        ShaderManager.Dispose();
        LocalizationManager.Dispose();
        AssetBundleMgr.Dispose();
        if (message.Body is true)
            FileLocalMgr.DeleteFileFolder();
        Clock.Scale = 1f;
        Main.LoadFirstScene();
    }
}
