using Quillmark;
using Quillmark.Desktop;
using Quillmark.LocalServer;

HostOptions options;
try
{
    options = HostOptions.Read(args);
}
catch (Exception mistake) when (mistake is FormatException or IOException)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}
ComponentTypes.Register(typeof(Main).Assembly);
if (options.InStep)
    (BattleManager.TimeSeed, Util.Dice) = (static () => 1, new Random(1));
using var services = AppConst.NeedsLocalServices
    ? LocalServices.Start(new ServiceSettings(Device.PersistentPath + "/Service", AppConst.ServiceAddress, PlayerManager.SigningKey))
    : null;
return new Host(options).Run(() =>
{
    Main.LoadFirstScene();
    if (options.Kit is { } kit)
    {
        var stage = new SceneObject("Kit").Add<KitStage>();
        (stage.Kind, stage.Number) = kit;
    }
});
