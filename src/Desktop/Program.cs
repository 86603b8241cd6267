using Quillmark;
using Quillmark.Desktop;
using Quillmark.LocalServer;

NativeHeap.KeepLargeApart();
Device.FindLocale = GameWindow.FindLocale;
ComponentTypes.Register(typeof(Main).Assembly);
HostOptions options;
try
{
    options = HostOptions.Read(args);
}
catch (Exception mistake) when (mistake is FormatException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}
#if DEBUG
BattleManager.IS_EDITOR = true;
#endif
if (options.InStep)
    (BattleManager.TimeSeed, Util.Dice) = (static _ => 1, new Random(1));
using var home = HomeLock.Take(Device.PersistentPath) ?? WaitForOtherGame(options);
if (home == null)
    return 1;
SafeFile.DeleteLeftovers(Device.PersistentPath);
// The local services start while the system opens the window.
var starting = Task.Run(static () => AppConst.NeedsLocalServices
    ? LocalServices.Start(new ServiceSettings(Device.PersistentPath + "/Service", AppConst.ServiceAddress, PlayerManager.SigningKey))
    : null);
try
{
    return new Host(options).Run(() =>
    {
        starting.GetAwaiter().GetResult();
        Main.LoadFirstScene();
        if (options.Kit is { } kit)
        {
            var stage = new SceneObject("Kit").Add<KitStage>();
            (stage.Kind, stage.Number) = kit;
        }
    });
}
finally
{
    starting.GetAwaiter().GetResult()?.Dispose();
}

// Returns null if the player gives up. A run in steps has nobody to read a window, and gives up at once.
static HomeLock? WaitForOtherGame(HostOptions options)
{
    Log.Error($"Quillmark is already open with the folder {Device.PersistentPath}");
    if (options.InStep)
        return null;
    HomeLock? home = null;
    NoticeWindow.Show(NoticeWindow.AlreadyOpen, () => (home = HomeLock.Take(Device.PersistentPath)) != null);
    return home;
}
