namespace Quillmark;

/// <summary>More helpers for scripts.</summary>
public static partial class Util
{
    static Action<Engine.LogLevel, string, Exception?>? logCallback;

    /// <summary>Returns m different random numbers below n, in rising order.</summary>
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

    /// <summary>Returns what follows the last "_".</summary>
    public static string Uid(string text) => text[(text.LastIndexOf('_') + 1)..];

    public static int GetStringLength(string text) => text.Length;

    public static long GetTimeStamp(bool seconds) => (long)Math.Round(seconds ? GetTimeDouble() / 1000d : GetTimeDouble());

    public static void ClearChild(Transform? transform)
    {
        for (var i = (transform?.ChildCount ?? 0) - 1; i >= 0; i--)
            transform!.Children[i].SceneObject.Destroy();
    }

    /// <summary>Destroys all children. They leave their parent at once.</summary>
    public static void DestroyChildren(Transform transform)
    {
        while (transform.ChildCount > 0)
        {
            var child = transform.Children[0];
            child.SetParent(null);
            child.SceneObject.Destroy();
        }
    }

    public static Component[] GetComponentsInChildren(SceneObject thing, string module, string classname, bool includeInactive) =>
        ComponentTypes.Find(classname) is { } type ? [.. thing.GetAllInChildren<Component>(includeInactive).Where(type.IsInstanceOfType)]
            : [];

    public static ObjectPoolManager? GetObjectPoolManager() => Managers.Pools;

    public static UIFlickerTarget GetUIFlickerTarget(SceneObject thing) => thing.GetOrAdd<UIFlickerTarget>();

    public static SceneObject? LoadPrefab(string name) => BuiltIn.Load<SceneObject>(name);

    public static Texture? LoadTextureInResources(string path) => BuiltIn.Load<Texture>(path);

    public static SceneObject? LoadPrefabInResources(string path) => BuiltIn.Load<SceneObject>(path)?.Copy();

    public static ParticleSystem[] GetParticleSystem(SceneObject thing) => [.. thing.GetAllInChildren<ParticleSystem>()];

    public static Trail[] GetTrailRenders(SceneObject thing) => [.. thing.GetAllInChildren<Trail>()];

    public static Panel[] GetPanelsInChildren(SceneObject thing) => [.. thing.GetAllInChildren<Panel>(includeInactive: true)];

    public static void SetManualGo(SceneObject thing)
    {
        foreach (var particles in thing.GetAllInChildren<ParticleSystem>())
            (particles.ScalingMode, particles.SortingOrder) = (0, 100);
    }

    public static void SetParticleTexture(SceneObject thing, Texture texture)
    {
        foreach (var renderer in thing.Components.OfType<Renderer>())
            renderer.Texture = texture;
    }

    public static RayHit GetRayCastHit(Ray ray) => Physics.RayCast(ray) ?? default;

    /// <summary>Saves a camera's view in the player's folder and returns the file's path. Without a window it saves nothing.</summary>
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

    /// <summary>Moves a panel while its content stays in place.</summary>
    public static void SetPanelClipOffset(SceneObject thing, float x, float y, float z)
    {
        var before = thing.Transform.LocalPosition;
        thing.Transform.LocalPosition = new Vector3(x, y, z);
        if (thing.Get<Panel>() is { } panel)
            panel.ClipOffset -= new Vector2(x - before.X, y - before.Y);
        thing.Get<ScrollView>()?.UpdateScrollBars();
    }

    public static void UIScrollItemChildIgnore(SceneObject thing, int ignoreIndex) => UIScrollItemChild(thing);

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

    public static void CheckMonsterPokedex(int id) => CallLuaFunction("CheckMonsterNew", id);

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
            // A message that the listener itself writes would come back to it without end.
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

    public static string DataPath => $"{Device.PersistentPath}/{AppConst.AppName.ToLowerInvariant()}/";

    public static string AppContentPath() => Device.AssetsPath + "/";

    public static bool isIOS => LuaDefine.IS_IPHONE;

    public static int CheckEnvironment() => 1;

    public static int CheckRuntimeFile() => 0;

    public static string GetDeviceUniqueIdentifier() => BuryingPoint.cDeviceInfo.udid;

    /// <summary>Returns the instance of a script class on the object or on the nearest one above it.</summary>
    public static ScriptTable? GetTableInParent(Transform transform, string tableName)
    {
        for (var at = transform; at != null; at = at.Parent)
            if (LuaComponent.Get(at.SceneObject, tableName) is { } table)
                return table;
        return null;
    }
}
