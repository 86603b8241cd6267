namespace Quillmark;

using System.Globalization;
using System.Security.Cryptography;
using System.Text;

/// <summary>Helpers for the scripts, many of which the game uses, too.</summary>
public static partial class Util
{
    /// <summary>Least seconds from one sweep of the memory to the next.</summary>
    const float ClearInterval = 600f;

    static float cleardTime;

    static Util() => World.OnReset(static () =>
    {
        cleardTime = 0f;
        RemoveLogMessage();
    });

    // Numbers

    /// <summary>Random numbers for the scripts, and for all that doesn't change a battle's course.</summary>
    [ScriptHidden] public static System.Random Dice { get; set; } = System.Random.Shared;

    public static int Int(object value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    public static long Long(object value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    /// <summary>Converts to a number of two decimals.</summary>
    public static float Float(object value) => (float)Math.Round(Convert.ToSingle(value, CultureInfo.InvariantCulture), 2);

    /// <summary>Returns a random number from min up to max, which is never reached.</summary>
    public static int Random(int min, int max) => min < max ? Dice.Next(min, max) : min;

    public static float Random(float min, float max) => min + (max - min) * Dice.NextSingle();

    public static List<DropGroup> CreateList_DropGroup() => [];

    // Texts

    public static string GetSubString(string text, int index, int length) => text.Substring(index, length);

    public static string GetSubString(string text, int index) => text[index..];

    public static string md5(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));

    public static string md5file(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            return Convert.ToHexStringLower(MD5.HashData(file));
        }
        catch (Exception e)
        {
            throw new IOException("md5file() fail, error:" + e.Message, e);
        }
    }

    // Time since 1970

    public static long GetTime() => (long)GetTimeDouble();

    public static double GetTimeDouble() => (DateTime.UtcNow - DateTime.UnixEpoch).TotalMilliseconds;

    // Scene objects

    public static SceneObject? Child(SceneObject thing, string path) => Child(thing.Transform, path);

    public static SceneObject? Child(Transform transform, string path) => transform.Find(path)?.SceneObject;

    public static SceneObject? Peer(SceneObject thing, string path) => Peer(thing.Transform, path);

    public static SceneObject? Peer(Transform transform, string path) => transform.Parent?.Find(path)?.SceneObject;

    /// <summary>Finds an object of that name anywhere below another one; the nearest branch comes first.</summary>
    public static SceneObject? SearchChild(Transform transform, string name)
    {
        if (transform.Find(name) is { } found)
            return found.SceneObject;
        foreach (var child in transform.Children)
            if (SearchChild(child, name) is { } deeper)
                return deeper;
        return null;
    }

    public static void SetAllChildLayer(SceneObject thing, int layer)
    {
        foreach (var part in thing.GetAllInChildren<Transform>(includeInactive: true))
            part.SceneObject.Layer = layer;
    }

    public static Component? AddComponent(SceneObject thing, string module, string classname) =>
        ComponentTypes.Find(classname) is { } type ? thing.Add(type) : null;

    public static Component? GetComponent(SceneObject thing, string module, string classname) =>
        ComponentTypes.Find(classname) is { } type ? thing.Get(type) : null;

    // Drawing

    public static FigureRenderer[] GetSkinnedMeshRenderer(SceneObject thing) => [.. thing.GetAllInChildren<FigureRenderer>()];

    /// <summary>Mode 0 follows the scale of all parents.</summary>
    public static void SetParticleSystemScalingMode(SceneObject thing, int mode)
    {
        foreach (var particles in thing.GetAllInChildren<ParticleSystem>(includeInactive: true))
            particles.ScalingMode = mode;
    }

    public static void SetTexture(Renderer renderer, string name) => renderer.Texture = Managers.Resources?.LoadTexture(name);

    /// <summary>Of an animator's triggers, only the named one stays set.</summary>
    public static void SetAnimatorControllerParameterType(Animator animator, string trigger)
    {
        foreach (var parameter in animator.Parameters)
            if (parameter.Kind == AnimatorParameterKind.Trigger)
                if (parameter.Name == trigger)
                    animator.SetTrigger(trigger);
                else
                    animator.ResetTrigger(parameter.Name);
    }

    // Lists and panels

    /// <summary>Brings an item of a list into view.</summary>
    public static void UIScrollItemChild(SceneObject thing)
    {
        if (thing.GetInParents<CenterOnChild>(includeInactive: true) is { } center)
        {
            if (center.Enabled)
                center.CenterOn(thing.Transform);
            return;
        }
        if (thing.GetInParents<Panel>() is not { Clipping: not Clipping.None } panel)
            return;
        var place = -panel.Transform.InverseTransformPoint(thing.Transform.Position);
        var now = panel.Transform.LocalPosition;
        if (panel.Get<ScrollView>() is { } view)
            place = new Vector3(view.CanMoveHorizontally ? place.X : now.X, view.CanMoveVertically ? place.Y : now.Y, place.Z);
        SpringPanel.Begin(panel.SceneObject, place, 6f);
    }

    public static void RefreshPanelTMP(Transform transform)
    {
        if (transform.Get<TMPController>() is { } controller)
            controller.Refresh();
        else
            RefreshPanelTMP(transform.Get<Panel>());
    }

    public static void RefreshPanelTMP(Panel? panel)
    {
        if (panel != null)
            TMPController.DoThePanel(panel);
    }

    // Battle, tutorial

    public static bool IsTutorialTriggered(int id) => CallMethod("GetTableData", ["playerInfo", "guideList", id]) is [true, ..];

    public static void CheckTutorial(int id, bool needSendServer, Action? callback) =>
        CallLuaFunction("TutorialManager.CheckTutorial", id, needSendServer, callback);

    // Log

    public static void Log(string text) => Engine.Log.Info(text);

    public static void LogWarning(string text) => Engine.Log.Warning(text);

    public static void LogError(string text) => Engine.Log.Error(text);

    /// <summary>Runs an action and returns whether it succeeded. The log names the failure and its cause.</summary>
    internal static bool Try(string failure, Action action)
    {
        try
        {
            action();
            return true;
        }
        catch (Exception e)
        {
            Engine.Log.Error($"{failure}: {e.Message}", e);
            return false;
        }
    }

    /// <summary>Adds a click handler. Unlike the script components' own method, it keeps the handlers before it.</summary>
    public static void AddClick(SceneObject thing, ScriptFunction func)
    {
        TouchArea.Ensure(thing);
        TouchListener.Of(thing).Click += _ => func.Call();
    }

    /// <summary>Returns a player's text for a label, which shows its brackets instead of taking them for colours.</summary>
    public static string AsWritten(string text) => TextLayout.AsWritten(text);

    // The application

    /// <summary>Restarts the application, and keeps the downloaded files.</summary>
    public static void ReStartGame() => AppFacade.Instance.SendMessageCommand(NotiConst.APP_RESTART, false);

    /// <summary>Frees the memory that neither the game nor the scripts use any more, if the last time is long enough ago.</summary>
    public static void ClearMemory(bool force = false)
    {
        if (Clock.RealTime - cleardTime < ClearInterval)
            return;
        cleardTime = Clock.RealTime;
        // Logged as an error, so that a log that keeps nothing else still tells when it was.
        LogError("ClearMemory!");
        GC.Collect();
        Managers.Lua?.LuaGC();
        CallLuaFunction("TestMemory.LogMemory");
    }
}
