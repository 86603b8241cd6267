namespace Quillmark;

/// <summary>A component that reaches every manager by a property.</summary>
public abstract class Base : Component
{
    protected static AppFacade facade => AppFacade.Instance;

    protected static LuaManager? LuaManager => facade.GetManager<LuaManager>(ManagerName.Lua);
    protected static ResourceManager? ResManager => facade.GetManager<ResourceManager>(ManagerName.Resource);
    protected static NetworkManager? NetManager => facade.GetManager<NetworkManager>(ManagerName.Network);
    protected static SoundManager? SoundManager => facade.GetManager<SoundManager>(ManagerName.Sound);
    protected static TimerManager? TimerManager => facade.GetManager<TimerManager>(ManagerName.Timer);
    protected static ThreadManager? ThreadManager => facade.GetManager<ThreadManager>(ManagerName.Thread);
    protected static ObjectPoolManager? ObjPoolManager => facade.GetManager<ObjectPoolManager>(ManagerName.ObjectPool);
    protected static GameManager? gameManager => facade.GetManager<GameManager>(ManagerName.Game);
    protected static KeywordsFilterManager? KeywordsFilterManager => facade.GetManager<KeywordsFilterManager>(ManagerName.KeywordsFilter);

    protected static void RegisterMessage(IView view, List<string> names) => Controller.Instance.RegisterViewCommand(view, [.. names]);

    protected static void RemoveMessage(IView view, List<string> names) => Controller.Instance.RemoveViewCommand(view, [.. names]);
}

/// <summary>Lives on the persistent object, registered on the facade under its name.</summary>
public abstract class Manager : Base;

/// <summary>A component that listens to messages.</summary>
public abstract class View : Base, IView
{
    public abstract void OnMessage(Message message);

    protected override void OnDestroyed() => Controller.Instance.ForgetView(this);
}

/// <summary>Takes the notifications of background downloads that nobody else wants, so that they are heard without effect.</summary>
public sealed class AppView : View
{
    static readonly List<string> heard =
        [NotiConst.UPDATE_MESSAGE, NotiConst.UPDATE_EXTRACT, NotiConst.UPDATE_DOWNLOAD, NotiConst.UPDATE_PROGRESS];

    public override void OnMessage(Message message) { }

    protected override void OnCreated() => RegisterMessage(this, heard);
}
