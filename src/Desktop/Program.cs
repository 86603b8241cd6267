using System.Globalization;
using System.Reflection;
using Quillmark.Desktop;

// Quillmark [--demo [map wall | town | effects [first]]] [--size 720x1280] [--shot file second]... [--script file] [--seconds n] [--step] [--measure]
var options = new HostOptions();
string[]? demo = null;
for (var i = 0; i < args.Length; i++)
{
    string Next() => i + 1 < args.Length ? args[++i] : throw new ArgumentException($"{args[i]} wants a value");
    float Number() => float.Parse(Next(), CultureInfo.InvariantCulture);
    switch (args[i])
    {
        case "--demo":
            demo = args[(i + 1)..].TakeWhile(static a => !a.StartsWith("--")).ToArray();
            i += demo.Length;
            break;
        case "--size":
            var size = Next().Split('x').Select(int.Parse).ToArray();
            options = options with { Size = (size[0], size[1]) };
            break;
        case "--shot": options.Shots.Add((Next(), Number())); break;
        case "--script": options = options with { Script = new InputScript(Next()) }; break;
        case "--seconds": options = options with { EndsAfter = Number() }; break;
        case "--step": options = options with { InStep = true }; break;
        case "--measure": options = options with { Measures = true }; break;
        default:
            Console.Error.WriteLine($"Unknown option {args[i]}; there are --demo, --size, --shot, --script, --seconds, --step, --measure");
            return 2;
    }
}
return new Host(options).Run(() =>
{
    const string firstScene = "VeryFirstScene";
    ComponentTypes.Register(Assembly.Load("Quillmark.Game"));
    if (demo == null && AssetBundle.Open($"{Device.AssetsPath}/Android/map/{firstScene.ToLowerInvariant()}{AssetBundle.Extension}") != null)
        World.LoadScene(firstScene);
    else
        Demo.Build(demo?.ElementAtOrDefault(0) ?? "meadow", demo?.ElementAtOrDefault(1) ?? "stone");
});
