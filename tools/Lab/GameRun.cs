namespace Quillmark.Lab;

using System.Text.Json;
using Quillmark.LocalServer;

/// <summary>
/// The whole application without a window, with its packed content, a home of its own and real services on loopback. Frames run until a
/// condition holds, so that nothing depends on the machine's speed.
/// </summary>
public sealed class GameRun : IDisposable
{
    readonly string home = Directory.CreateTempSubdirectory("quillmark").FullName.Replace('\\', '/');
    readonly List<string> errors = [];
    LocalServices? services;

    public GameRun(string language = "en")
    {
        World.Reset();
        Device.PersistentPath = home;
        Device.Language = language;
        ComponentTypes.Register(typeof(Main).Assembly);
        Log.Level = Engine.LogLevel.Warning;
        Log.Written += Hear;
        // Each run has the same battles.
        (BattleManager.TimeSeed, Util.Dice) = (static _ => 1, new Random(1));
    }

    public string Home => home;
    public string ServiceFolder => home + "/Service";
    public IReadOnlyList<string> Errors => errors;
    public LocalServices Services => services!;

    /// <summary>Creates a player who has won all stages before this one. Has to be called before the services start.</summary>
    public GameRun WithPlayer(string name, int stage, int difficulty = 1)
    {
        Directory.CreateDirectory(ServiceFolder);
        var progress = new { stage = new { difficulty, big = (stage + 9) / 10, small = stage } };
        File.WriteAllText(ServiceFolder + "/progress.json", JsonSerializer.Serialize(new Dictionary<string, object> { [name] = progress }));
        return this;
    }

    public GameRun StartServices()
    {
        services = LocalServices.Start(new ServiceSettings(ServiceFolder, AppConst.ServiceAddress, PlayerManager.SigningKey));
        return this;
    }

    public void StopServices()
    {
        services?.Dispose();
        services = null;
    }

    public GameRun Start()
    {
        Main.LoadFirstScene();
        return this;
    }

    /// <summary>Ends everything and starts it again, like a new process: only files remain.</summary>
    public void StartProcessAgain()
    {
        End();
        StartServices();
        Start();
    }

    /// <summary>Ends everything, and returns the files in the home without the cache of drawn pictures.</summary>
    public Dictionary<string, byte[]> EndWithFiles()
    {
        End();
        return OwnFiles().ToDictionary(static file => file, File.ReadAllBytes);
    }

    /// <summary>Starts again with just these files.</summary>
    public GameRun StartWithFiles(Dictionary<string, byte[]> files)
    {
        End();
        foreach (var file in OwnFiles())
            File.Delete(file);
        foreach (var (file, content) in files)
            File.WriteAllBytes(file, content);
        return StartServices().Start();
    }

    string[] OwnFiles() => [.. Directory.GetFiles(home, "*", SearchOption.AllDirectories)
        .Where(static file => !file.Replace('\\', '/').StartsWith(Device.CachePath))];

    void End()
    {
        World.TellQuit();
        StopServices();
        World.Reset();
        Device.PersistentPath = home;
    }

    public void Until(Func<bool> condition, string what)
    {
        // A busy machine runs few frames in a minute, and a halted one none, so both limits must have passed.
        var (end, last) = (Environment.TickCount64 + 60_000, Clock.FrameCount + 10_000);
        while (!condition())
        {
            World.Frame();
            Thread.Sleep(1);
            if (Environment.TickCount64 > end && Clock.FrameCount > last)
                throw new TimeoutException($"Waited in vain until {what}; scene {World.SceneName}; {string.Join(" | ", errors.TakeLast(5))}");
        }
    }

    public static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }

    public void UntilScreen(string name) => Until(() => IsOpen(name), name + " is open");

    /// <summary>Waits until a battle has begun, after its count-down.</summary>
    public void UntilBattle() => Until(static () => BattleManager.Instance is { started: true }, "the battle starts");

    /// <summary>Calls the boss of the running battle, and returns him once he has come.</summary>
    public BattleUnit UntilBoss()
    {
        BattleManager.Instance.StartSummonBoss();
        Until(static () => BattleManager.Instance.boss is { prepareing: false }, "the boss has come");
        return BattleManager.Instance.boss!;
    }

    public static bool IsOpen(string name) =>
        World.FindWithTag("GUIRoot")?.Transform.Find(name) is { SceneObject.ActiveInHierarchy: true } panel
            && panel.Get<Panel>()!.Alpha == 1f
        && !LoadingManager.Instance.IsInputBreak;

    public static SceneObject Child(string path) =>
        World.FindWithTag("GUIRoot")!.Transform.Find(path)?.SceneObject ?? throw new ArgumentException($"There is no {path}");

    public static string Text(string path) => Child(path).Get<Label>()!.Text;

    public void Click(string path)
    {
        Until(static () => !LoadingManager.Instance.IsInputBreak, "the player may touch something");
        foreach (var part in Child(path).Components.OfType<IClickable>().ToArray())
            part.OnClick();
        World.Frame();
    }

    public GameRun LogIn(string name)
    {
        UntilScreen("LoginPanel");
        Child("LoginPanel/Name").Get<TextInput>()!.Value = name;
        Click("LoginPanel/Start");
        UntilScreen("MainPanel");
        return this;
    }

    /// <summary>Starts a battle without showing its card.</summary>
    public void Fight(BattleMode mode) => Script($"Battles.Start({(int)mode + 1})");

    /// <summary>Returns the game's text with this key, in the player's language.</summary>
    public string Says(string text, params object[] values)
    {
        var words = string.Concat(values.Select(static value => value is string name ? $", '{name}'" : $", {value}"));
        return (string)Script($"assert(GetTableData('TextConfig', '{text}')) return (Texts.Get('{text}'{words}))")!;
    }

    public object? Script(string text) => Managers.Lua!.Host.DoString(text).FirstOrDefault();

    /// <summary>Runs a script file that lies beside the tool's program.</summary>
    public void Load(string file) => Script(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, file)));

    public void Dispose()
    {
        Log.Written -= Hear;
        World.TellQuit();
        StopServices();
        World.Reset();
        Directory.Delete(home, recursive: true);
    }

    void Hear(Engine.LogLevel level, string message, Exception? cause)
    {
        // These two are logged as errors, but only say that memory was swept or an update unpacked.
        if (level == Engine.LogLevel.Error && message is not ("ClearMemory!" or "DecompressFile"))
            lock (errors)
                errors.Add(message);
    }
}
