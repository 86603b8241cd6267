// Random battles of all modes, as many as asked for: each must end, without an error line, and run alike twice: once as it comes, once with other
// speeds, pauses and a skip. One process per core.
//
//   Soak [count] [first]      plays battles first to first + count - 1 (200 from 1)
//   Soak one number           plays one battle and tells its course

using System.Diagnostics;
using Quillmark;
using Quillmark.Soak;

if (args is ["one", var number])
    return Trial.Run(int.Parse(number), Console.WriteLine) ? 0 : 1;
if (args is ["work", var from, var to, var step])
    return Work(int.Parse(from), int.Parse(to), int.Parse(step));

var count = args.Length > 0 ? int.Parse(args[0]) : 200;
var first = args.Length > 1 ? int.Parse(args[1]) : 1;
var clock = Stopwatch.StartNew();
var workers = Enumerable.Range(0, Math.Min(Environment.ProcessorCount, count)).Select(i => Start(first + i, first + count, Environment.ProcessorCount)).ToArray();
var played = 0;
var failed = new List<string>();
await Task.WhenAll(workers.Select(async worker =>
{
    while (await worker.StandardOutput.ReadLineAsync() is { } line)
        lock (failed)
            if (line == "ok")
                played++;
            else
                failed.Add(line);
    await worker.WaitForExitAsync();
}));
foreach (var line in failed)
    Console.WriteLine(line);
var missing = count - played - failed.Count;
Console.WriteLine($"{played} of {count} battles were sound, {clock.Elapsed.TotalSeconds:0.0} s on {workers.Length} cores"
    + (missing > 0 ? $"; {missing} were never finished" : ""));
return played == count ? 0 : 1;

static Process Start(int from, int to, int step) => Process.Start(new ProcessStartInfo(Environment.ProcessPath!)
{
    ArgumentList = { "work", $"{from}", $"{to}", $"{step}" },
    RedirectStandardOutput = true,
})!;

static int Work(int from, int to, int step)
{
    var output = Console.Out;
    // The game's own lines belong to the battle, not to the report.
    Console.SetOut(TextWriter.Null);
    for (var number = from; number < to; number += step)
    {
        var told = new List<string>();
        // A battle that hangs takes its process with it, but not without a word.
        using var watch = new Timer(state =>
        {
            output.WriteLine($"Battle {state} hangs");
            output.Flush();
            Environment.Exit(2);
        }, number, 60_000, Timeout.Infinite);
        output.WriteLine(Trial.Run(number, told.Add) ? "ok" : $"Battle {number}: {told.Last()}");
    }
    return 0;
}
