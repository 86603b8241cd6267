// Packs content/ into what the game reads: Pack SOURCE OUTPUT
// Measures all packed sounds: Pack sounds, or Pack sounds OUTPUT

using System.Diagnostics;
using Quillmark.Pack;

if (args is ["sounds", ..])
    return SoundCheck.Run(Path.Combine(args.ElementAtOrDefault(1) ?? "out/Assets", "Android", "sound"), Console.Out) == 0 ? 0 : 1;
if (args.Length != 2)
{
    Console.Error.WriteLine("usage: Pack SOURCE_FOLDER OUTPUT_FOLDER");
    return 2;
}
var time = Stopwatch.StartNew();
var packer = new Packer(args[0], args[1]);
var built = packer.Run();
// A quiet build shows only lines that say "error".
foreach (var mistake in packer.Mistakes.Order(StringComparer.Ordinal))
    Console.Error.WriteLine($"error: {mistake}");
if (built > 0)
    Console.WriteLine($"content: {built} files packed in {time.Elapsed.TotalSeconds:0.0} s");
return packer.Mistakes.Count == 0 ? 0 : 1;
