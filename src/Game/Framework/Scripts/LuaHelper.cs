namespace Quillmark;

/// <summary>Gives scripts what they begin with: managers, classes, callbacks.</summary>
public static class LuaHelper
{
    public static PanelManager? GetPanelManager() => Managers.Panels;
    public static ResourceManager? GetResManager() => Managers.Resources;
    public static NetworkManager? GetNetManager() => Managers.Network;
    public static SoundManager? GetSoundManager() => Managers.Sound;
    public static PlayerManager? GetPlayerManager() => Managers.Player;
    public static TimerManager? GetTimerManager() => Managers.Timer;
    public static KeywordsFilterManager? GetKeywordsFilterManager() => Managers.Keywords;
    public static GameManager? GetGameManager() => Managers.Game;

    /// <summary>Returns a component class by name. Other classes stay out of reach.</summary>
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
}
