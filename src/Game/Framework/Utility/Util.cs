namespace Quillmark;

using System.Globalization;
using System.Security.Cryptography;
using System.Text;

/// <summary>The scripts' toolbox.</summary>
public static partial class Util
{
    /// <summary>Memory is swept at most this often.</summary>
    const float ClearInterval = 600f;

    static float cleardTime;
    static Action<Engine.LogLevel, string, Exception?>? logCallback;

    static Util() => World.OnReset(static () =>
    {
        cleardTime = 0f;
        RemoveLogMessage();
    });

    // Numbers

    /// <summary>For all that no battle's course depends on, and for the scripts.</summary>
    [ScriptHidden] public static System.Random Dice { get; set; } = System.Random.Shared;

    public static int Int(object value) => Convert.ToInt32(value, CultureInfo.InvariantCulture);

    public static long Long(object value) => Convert.ToInt64(value, CultureInfo.InvariantCulture);

    /// <summary>Two decimals.</summary>
    public static float Float(object value) => (float)Math.Round(Convert.ToSingle(value, CultureInfo.InvariantCulture), 2);

    /// <summary>Without max.</summary>
    public static int Random(int min, int max) => min < max ? Dice.Next(min, max) : min;

    public static float Random(float min, float max) => min + (max - min) * Dice.NextSingle();

    /// <summary>So many different numbers below n, in rising order.</summary>
    public static int[] Genknuth(int m, int n)
    {
        var chosen = new int[m];
        for (int i = 0, j = 0; i < m && j < n; j++)
            if (Dice.Next() % (n - j) < m - i)
                chosen[i++] = j;
        return chosen;
    }

    public static double[] CreateDoubleArray(int length) => new double[length];

    public static List<SceneObject> CreateList_SceneObject() => [];

    public static List<C_Item> CreateList_C_Item() => [];

    public static List<DropGroup> CreateList_DropGroup() => [];

    // Texts

    /// <summary>What follows the last "_".</summary>
    public static string Uid(string text) => text[(text.LastIndexOf('_') + 1)..];

    public static int GetStringLength(string text) => text.Length;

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

    public static long GetTimeStamp(bool seconds) => (long)Math.Round(seconds ? GetTimeDouble() / 1000d : GetTimeDouble());

    // Scene objects

    public static SceneObject? Child(SceneObject thing, string path) => Child(thing.Transform, path);

    public static SceneObject? Child(Transform transform, string path) => transform.Find(path)?.SceneObject;

    public static SceneObject? Peer(SceneObject thing, string path) => Peer(thing.Transform, path);

    public static SceneObject? Peer(Transform transform, string path) => transform.Parent?.Find(path)?.SceneObject;

    /// <summary>Anywhere below, the nearest branch first.</summary>
    public static SceneObject? SearchChild(Transform transform, string name)
    {
        if (transform.Find(name) is { } found)
            return found.SceneObject;
        foreach (var child in transform.Children)
            if (SearchChild(child, name) is { } deeper)
                return deeper;
        return null;
    }

    public static void ClearChild(Transform? transform)
    {
        for (var i = (transform?.ChildCount ?? 0) - 1; i >= 0; i--)
            transform!.Children[i].SceneObject.Destroy();
    }

    /// <summary>They are gone from the parent at once.</summary>
    public static void DestroyChildren(Transform transform)
    {
        while (transform.ChildCount > 0)
        {
            var child = transform.Children[0];
            child.SetParent(null);
            child.SceneObject.Destroy();
        }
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

    public static Component[] GetComponentsInChildren(SceneObject thing, string module, string classname, bool includeInactive) =>
        ComponentTypes.Find(classname) is { } type ? [.. thing.GetAllInChildren<Component>(includeInactive).Where(type.IsInstanceOfType)]
            : [];

    public static ObjectPoolManager? GetObjectPoolManager() => Managers.Pools;

    public static UIFlickerTarget GetUIFlickerTarget(SceneObject thing) => thing.GetOrAdd<UIFlickerTarget>();

    // Built-in resources

    public static SceneObject? LoadPrefab(string name) => BuiltIn.Load<SceneObject>(name);

    public static Texture? LoadTextureInResources(string path) => BuiltIn.Load<Texture>(path);

    public static SceneObject? LoadPrefabInResources(string path) => BuiltIn.Load<SceneObject>(path)?.Copy();

    // Drawing

    public static FigureRenderer[] GetSkinnedMeshRenderer(SceneObject thing) => [.. thing.GetAllInChildren<FigureRenderer>()];

    public static ParticleSystem[] GetParticleSystem(SceneObject thing) => [.. thing.GetAllInChildren<ParticleSystem>()];

    public static Trail[] GetTrailRenders(SceneObject thing) => [.. thing.GetAllInChildren<Trail>()];

    public static Panel[] GetPanelsInChildren(SceneObject thing) => [.. thing.GetAllInChildren<Panel>(includeInactive: true)];

    /// <summary>Mode 0 follows the scale of all parents.</summary>
    public static void SetParticleSystemScalingMode(SceneObject thing, int mode)
    {
        foreach (var particles in thing.GetAllInChildren<ParticleSystem>(includeInactive: true))
            particles.ScalingMode = mode;
    }

    public static void SetManualGo(SceneObject thing)
    {
        foreach (var particles in thing.GetAllInChildren<ParticleSystem>())
            (particles.ScalingMode, particles.SortingOrder) = (0, 100);
    }

    public static void SetTexture(Renderer renderer, string name) => renderer.Texture = Managers.Resources?.LoadTexture(name);

    public static void SetParticleTexture(SceneObject thing, Texture texture)
    {
        foreach (var renderer in thing.Components.OfType<Renderer>())
            renderer.Texture = texture;
    }

    public static RayHit GetRayCastHit(Ray ray) => Physics.RayCast(ray) ?? default;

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

    /// <summary>Saves what a camera sees in the player's folder and tells where. Without a window there is nothing to see.</summary>
    public static string CaptureCamera(Camera camera, float width, float height, string name)
    {
        var path = StorePath.Resolve(Device.PersistentPath, name + ".png")
            ?? throw new ArgumentException($"\"{name}\" is no name for a file");
        if (camera.Capture((int)width, (int)height) is { } png)
            SafeFile.Write(path, png);
        return path;
    }

    /// <summary>On screens taller than 16:9 the stage is seen from a little further away.</summary>
    public static void AdjustStageCamera(Camera camera)
    {
        const float usual = 1.7777778f;
        var ratio = (float)Screen.Height / Screen.Width;
        if (AppConst.skin.IsChildOf(Skin.Hollowmere) && ratio > usual)
            camera.OrthographicSize = (ratio - usual) * 13.5f + 27f;
    }

    // Lists and panels

    /// <summary>Moves a panel while what it shows stays in place.</summary>
    public static void SetPanelClipOffset(SceneObject thing, float x, float y, float z)
    {
        var before = thing.Transform.LocalPosition;
        thing.Transform.LocalPosition = new Vector3(x, y, z);
        if (thing.Get<Panel>() is { } panel)
            panel.ClipOffset -= new Vector2(x - before.X, y - before.Y);
        thing.Get<ScrollView>()?.UpdateScrollBars();
    }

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

    public static void UIScrollItemChildIgnore(SceneObject thing, int ignoreIndex) => UIScrollItemChild(thing);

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

    public static void SuspendBattle()
    {
        if (BattleTLCManager.Instance is not { } battle)
            return;
        battle.interruption = true;
        Clock.Scale = 1f;
    }

    public static void ContinueBattle()
    {
        if (BattleTLCManager.Instance is not { } battle)
            return;
        battle.interruption = false;
        Clock.Scale = GameData.battleSpeed;
    }

    public static bool IsTutorialTriggered(int id) => CallMethod("GetTableData", ["playerInfo", "guideList", id]) is [true, ..];

    public static void CheckTutorial(int id, bool needSendServer, Action? callback) =>
        CallLuaFunction("TutorialManager.CheckTutorial", id, needSendServer, callback);

    public static void CheckMonsterPokedex(int id) => CallLuaFunction("CheckMonsterNew", id);

    // Log

    public static void Log(string text) => Engine.Log.Info(text);

    public static void LogWarning(string text) => Engine.Log.Warning(text);

    public static void LogError(string text) => Engine.Log.Error(text);

    public static void LogAssertion(string text) { }

    public static void AddLogMessage(ScriptFunction func)
    {
        RemoveLogMessage();
        var (scriptThread, isTelling) = (Environment.CurrentManagedThreadId, false);
        var threads = Managers.Threads;
        logCallback = (level, message, cause) =>
        {
            if (Environment.CurrentManagedThreadId == scriptThread)
                Tell(level, message, cause);
            else
                threads?.OnMainThread(() => Tell(level, message, cause));
        };
        Engine.Log.Written += logCallback;

        void Tell(Engine.LogLevel level, string message, Exception? cause)
        {
            // What a listener writes itself would come back to it without end.
            if (isTelling)
                return;
            isTelling = true;
            try
            {
                func.Call(message, cause?.StackTrace ?? "", (int)level);
            }
            catch (ScriptException e)
            {
                LogError(e.Message);
            }
            finally
            {
                isTelling = false;
            }
        }
    }

    public static void RemoveLogMessage()
    {
        Engine.Log.Written -= logCallback;
        logCallback = null;
    }

    /// <summary>Unlike the script components' own, it keeps the handlers before it.</summary>
    public static void AddClick(SceneObject thing, ScriptFunction func)
    {
        TouchArea.Ensure(thing);
        TouchListener.Of(thing).Click += _ => func.Call();
    }

    // The application

    public static string DataPath => $"{Device.PersistentPath}/{AppConst.AppName.ToLowerInvariant()}/";

    public static string AppContentPath() => Device.AssetsPath + "/";

    public static bool isIOS => LuaDefine.IS_IPHONE;

    public static int CheckEnvironment() => 1;

    public static int CheckRuntimeFile() => 0;

    public static string GetDeviceUniqueIdentifier() => BuryingPoint.cDeviceInfo.udid;

    /// <summary>Keeps what was downloaded.</summary>
    public static void ReStartGame() => AppFacade.Instance.SendMessageCommand(NotiConst.APP_RESTART, false);

    /// <summary>Sweeps what nothing uses any more, in the game and in the scripts.</summary>
    public static void ClearMemory(bool force = false)
    {
        if (Clock.RealTime - cleardTime < ClearInterval)
            return;
        cleardTime = Clock.RealTime;
        Log("ClearMemory!");
        GC.Collect();
        Managers.Lua?.LuaGC();
        CallLuaFunction("TestMemory.LogMemory");
    }

    /// <summary>The script screen of that class above an object.</summary>
    public static ScriptTable? GetTableInParent(Transform transform, string tableName)
    {
        for (var at = transform; at != null; at = at.Parent)
            if (LuaComponent.Get(at.SceneObject, tableName) is { } table)
                return table;
        return null;
    }
}
