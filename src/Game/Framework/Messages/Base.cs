namespace Quillmark;

/// <summary>A component that reaches every manager by a property.</summary>
public abstract class Base : Component
{
    protected static AppFacade facade => AppFacade.Instance;

    protected static LuaManager? LuaManager => Managers.Lua;
    protected static ResourceManager? ResManager => Managers.Resources;
    protected static NetworkManager? NetManager => Managers.Network;
    protected static SoundManager? SoundManager => Managers.Sound;
    protected static TimerManager? TimerManager => Managers.Timer;
    protected static ThreadManager? ThreadManager => Managers.Threads;
    protected static ObjectPoolManager? ObjPoolManager => Managers.Pools;
    protected static GameManager? gameManager => Managers.Game;
    protected static KeywordsFilterManager? KeywordsFilterManager => Managers.Keywords;

    protected static void RegisterMessage(IView view, List<string> names) => Controller.Instance.RegisterViewCommand(view, [.. names]);

    protected static void RemoveMessage(IView view, List<string> names) => Controller.Instance.RemoveViewCommand(view, [.. names]);
}

/// <summary>A component on the persistent object, registered on the facade under its name.</summary>
public abstract class Manager : Base;

/// <summary>A component that listens to messages.</summary>
public abstract class View : Base, IView
{
    public abstract void OnMessage(Message message);

    protected override void OnDestroyed() => Controller.Instance.ForgetView(this);
}

/// <summary>Receives the notifications of background downloads, and ignores them.</summary>
public sealed class AppView : View
{
    static readonly List<string> heard =
        [NotiConst.UPDATE_MESSAGE, NotiConst.UPDATE_EXTRACT, NotiConst.UPDATE_DOWNLOAD, NotiConst.UPDATE_PROGRESS];

    public override void OnMessage(Message message) { }

    protected override void OnCreated() => RegisterMessage(this, heard);
}
