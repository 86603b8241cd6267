namespace Quillmark;

/// <summary>What scripts need to find their way: managers, classes, callbacks.</summary>
public static class LuaHelper
{
    public static PanelManager? GetPanelManager() => Get<PanelManager>(ManagerName.Panel);
    public static ResourceManager? GetResManager() => Get<ResourceManager>(ManagerName.Resource);
    public static NetworkManager? GetNetManager() => Get<NetworkManager>(ManagerName.Network);
    public static SoundManager? GetSoundManager() => Get<SoundManager>(ManagerName.Sound);
    public static PlayerManager? GetPlayerManager() => Get<PlayerManager>(ManagerName.Player);
    public static TimerManager? GetTimerManager() => Get<TimerManager>(ManagerName.Timer);
    public static KeywordsFilterManager? GetKeywordsFilterManager() => Get<KeywordsFilterManager>(ManagerName.KeywordsFilter);
    public static GameManager? GetGameManager() => Get<GameManager>(ManagerName.Game);

    /// <summary>A component class by name. Others stay out of reach.</summary>
    public static Type? GetType(string classname) => ComponentTypes.Find(classname);

    public static Action Action(ScriptFunction func) => func.Call;

    public static Action<SceneObject> VoidDelegate(ScriptFunction func) => func.Call;

    public static void OnCallLuaFunc(ByteBuffer data, ScriptFunction? func)
    {
        func?.Call(data);
        Log.Warning($"OnCallLuaFunc length:>>{data.ToBytes().Length}");
    }

    public static void OnJsonCallFunc(string data, ScriptFunction? func)
    {
        Log.Warning($"OnJsonCallback data:>>{data} lenght:>>{data.Length}");
        func?.Call(data);
    }

    static T? Get<T>(string name) where T : Component => AppFacade.Instance.GetManager<T>(name);
}
