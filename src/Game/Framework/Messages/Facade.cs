namespace Quillmark;

using System.Collections.Concurrent;

/// <summary>A message: its name, and the value that it carries.</summary>
public sealed partial record Message(string Name, object? Body = null);

public interface ICommand
{
    void Execute(Message message);
}

/// <summary>A command. Each message gets a new instance.</summary>
public abstract class ControllerCommand : ICommand
{
    public abstract void Execute(Message message);
}

public interface IView
{
    void OnMessage(Message message);
}

/// <summary>
/// The message bus. A message whose name has a command runs that command; any other reaches the views registered for its name. May be
/// used from any thread.
/// </summary>
public sealed class Controller
{
    readonly Lock gate = new();
    readonly ConcurrentDictionary<string, Func<ICommand>> commands = [];
    readonly Dictionary<IView, List<string>> views = [];

    static Controller() => World.OnReset(static () => Instance = new Controller());

    public static Controller Instance { get; private set; } = new();

    public void RegisterCommand<T>(string name) where T : ICommand, new() => commands[name] = static () => new T();

    public void RegisterViewCommand(IView view, params string[] names)
    {
        lock (gate)
        {
            if (!views.TryGetValue(view, out var known))
                views[view] = known = [];
            known.AddRange(names.Except(known).ToArray());
        }
    }

    public void ExecuteCommand(Message message)
    {
        if (commands.TryGetValue(message.Name, out var create))
        {
            create().Execute(message);
            return;
        }
        // A view may register, remove or send while it answers.
        IView[] receivers;
        lock (gate)
            receivers = [.. views.Where(v => v.Value.Contains(message.Name)).Select(static v => v.Key)];
        foreach (var view in receivers)
            if (view is not EngineObject { IsDestroyed: true })
                view.OnMessage(message);
    }

    public bool HasCommand(string name) => commands.ContainsKey(name);

    public void RemoveCommand(string name) => commands.TryRemove(name, out _);

    public void RemoveViewCommand(IView view, params string[] names)
    {
        lock (gate)
            if (views.TryGetValue(view, out var known))
                known.RemoveAll(names.Contains);
    }

    /// <summary>Removes a view that was destroyed.</summary>
    public void ForgetView(IView view)
    {
        lock (gate)
            views.Remove(view);
    }

    /// <summary>Removes all commands; views stay.</summary>
    public void Dispose() => commands.Clear();
}

/// <summary>
/// Sends messages, and finds every manager by its name. Managers are components of one object that lives as long as the application. A
/// restart disposes of the facade, and the next use makes a new one.
/// </summary>
public sealed class AppFacade
{
    static AppFacade? instance;

    readonly Dictionary<string, object> managers = [];
    SceneObject? managerObject;

    static AppFacade() => World.OnReset(static () => instance = null);

    AppFacade() => RegisterCommand<StartUpCommand>(NotiConst.START_UP);

    public static AppFacade Instance => instance ??= new AppFacade();

    /// <summary>The object that holds the managers. It is part of the first scene.</summary>
    public static SceneObject AppGameManager => Instance.managerObject ??= World.Find(ManagerName.Game)
        ?? throw new InvalidOperationException($"The first scene has no object \"{ManagerName.Game}\" for the managers");

    public void StartUp()
    {
        SendMessageCommand(NotiConst.START_UP);
        RemoveCommand(NotiConst.START_UP);
    }

    /// <summary>Sends a message. When this returns, all receivers have handled it.</summary>
    public void SendMessageCommand(string name, object? body = null) => Controller.Instance.ExecuteCommand(new Message(name, body));

    public void RegisterCommand<T>(string name) where T : ICommand, new() => Controller.Instance.RegisterCommand<T>(name);

    public void RemoveCommand(string name) => Controller.Instance.RemoveCommand(name);

    public bool HasCommand(string name) => Controller.Instance.HasCommand(name);

    public void RegisterMultiCommand<T>(params string[] names) where T : ICommand, new()
    {
        foreach (var name in names)
            RegisterCommand<T>(name);
    }

    public void RemoveMultiCommand(params string[] names)
    {
        foreach (var name in names)
            RemoveCommand(name);
    }

    /// <summary>Registers any object under a name, so that it is found like a manager. The first one of a name stays.</summary>
    public void AddManager(string name, object manager) => managers.TryAdd(name, manager);

    /// <summary>Returns the manager of that name, and adds it to the persistent object if there is none.</summary>
    public T AddManager<T>(string name) where T : Component, new()
    {
        if (GetManager<T>(name) is { } known)
            return known;
        // Registered after its creation, which sees only the managers before it.
        var manager = AppGameManager.Add<T>();
        managers[name] = manager;
        return manager;
    }

    public object? GetManager(string name) =>
        managers.TryGetValue(name, out var manager) && manager is not EngineObject { IsDestroyed: true } ? manager : null;

    public T? GetManager<T>(string name) where T : class => (T?)GetManager(name);

    public void RemoveManager(string name)
    {
        if (managers.Remove(name, out var manager))
            (manager as Component)?.Destroy();
    }

    /// <summary>Destroys the managers. They can still find each other meanwhile, and are forgotten afterwards.</summary>
    public void Dispose()
    {
        foreach (var manager in managers.Values.OfType<Component>())
            manager.StopAllRoutines();
        managerObject?.DestroyNow();
        managers.Clear();
        Controller.Instance.Dispose();
        instance = null;
    }
}

/// <summary>The managers, for classes that aren't one themselves. Each is null until the start has made it.</summary>
public static class Managers
{
    public static PanelManager? Panels => Get<PanelManager>(ManagerName.Panel);
    public static ResourceManager? Resources => Get<ResourceManager>(ManagerName.Resource);
    public static NetworkManager? Network => Get<NetworkManager>(ManagerName.Network);
    public static SoundManager? Sound => Get<SoundManager>(ManagerName.Sound);
    public static PlayerManager? Player => Get<PlayerManager>(ManagerName.Player);
    public static TimerManager? Timer => Get<TimerManager>(ManagerName.Timer);
    public static KeywordsFilterManager? Keywords => Get<KeywordsFilterManager>(ManagerName.KeywordsFilter);
    public static GameManager? Game => Get<GameManager>(ManagerName.Game);
    public static LuaManager? Lua => Get<LuaManager>(ManagerName.Lua);
    public static ThreadManager? Threads => Get<ThreadManager>(ManagerName.Thread);
    public static ObjectPoolManager? Pools => Get<ObjectPoolManager>(ManagerName.ObjectPool);

    static T? Get<T>(string name) where T : class => AppFacade.Instance.GetManager<T>(name);
}

/// <summary>Registry names of the managers.</summary>
public static class ManagerName
{
    public const string SDK = "SDKManager";
    public const string Notice = "NoticeManager";
    public const string Lua = "LuaScriptMgr";
    public const string Game = "GameManager";
    public const string Timer = "TimeManager";
    public const string Sound = "SoundManager";
    public const string Panel = "PanelManager";
    public const string Network = "NetworkManager";
    public const string Resource = "ResourceManager";
    public const string Thread = "ThreadManager";
    public const string ObjectPool = "ObjectPoolManager";
    public const string Player = "PlayerManager";
    public const string KeywordsFilter = "KeywordsFilterManager";
}
