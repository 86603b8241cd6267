namespace Quillmark.Soak;

using System.Diagnostics;
using System.Globalization;

/// <summary>
/// Spreads a study over all cores. Each worker process gets a part of the work and writes its results line by line. A line that the study
/// doesn't expect is an error.
/// </summary>
static class Workers
{
    public static int Count => Environment.ProcessorCount;

    /// <summary>Runs this many worker processes, as many at once as there are cores. Returns the errors, each of them once.</summary>
    public static async Task<List<string>> Run(int count, Func<int, string[]> arguments, Func<string, bool> hear)
    {
        var errors = new List<string>();
        var (gate, cores) = (new Lock(), new SemaphoreSlim(Count));
        await Task.WhenAll(Enumerable.Range(0, count).Select(async i =>
        {
            await cores.WaitAsync();
            using var worker = Process.Start(
                new ProcessStartInfo(Environment.ProcessPath!, arguments(i)) { RedirectStandardOutput = true })!;
            while (await worker.StandardOutput.ReadLineAsync() is { } line)
                lock (gate)
                    if (!hear(line) && !errors.Contains(line))
                        errors.Add(line);
            await worker.WaitForExitAsync();
            cores.Release();
        }));
        return errors;
    }

    /// <summary>Writes the errors, and returns the process's exit code.</summary>
    public static int Conclude(List<string> errors, bool hasResult = true)
    {
        foreach (var error in errors)
            Console.WriteLine(error);
        return errors.Count == 0 && hasResult ? 0 : 1;
    }

    /// <summary>Runs a worker's part of a study, without the game's own output.</summary>
    public static int Work(Action<Action<string>> play)
    {
        var output = Console.Out;
        Console.SetOut(TextWriter.Null);
        try
        {
            play(output.WriteLine);
        }
        catch (Exception e) when (e is TimeoutException or ScriptException or InvalidOperationException)
        {
            output.WriteLine(e.Message);
        }
        finally
        {
            Console.SetOut(output);
        }
        return 0;
    }

    /// <summary>Parses a number as the workers write it.</summary>
    public static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
