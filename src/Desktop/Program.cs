using System.Reflection;
using Quillmark.Desktop;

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
return new Host(options).Run(() =>
{
    const string firstScene = "VeryFirstScene";
    ComponentTypes.Register(Assembly.Load("Quillmark.Game"));
    if (options.Demo == null && AssetBundle.Open(
        $"{Device.AssetsPath}/Android/map/{firstScene.ToLowerInvariant()}{AssetBundle.Extension}") != null)
        World.LoadScene(firstScene);
    else
        Demo.Build(options.Demo?.ElementAtOrDefault(0) ?? "meadow", options.Demo?.ElementAtOrDefault(1) ?? "stone");
});
