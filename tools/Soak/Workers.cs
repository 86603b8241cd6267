namespace Quillmark.Soak;

using System.Diagnostics;
using System.Globalization;

/// <summary>
/// Each of these studies is too much for one core. Its process starts others, each with a part of the work, and reads what they tell line by line:
/// a line that isn't what the study waits for is an error.
/// </summary>
static class Workers
{
    public static int Count => Environment.ProcessorCount;

    /// <summary>So many processes, as many at once as there are cores. Answers what went wrong, each thing once.</summary>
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

    /// <summary>The end of a study: what was wrong with it. The answer is the process's own.</summary>
    public static int Conclude(List<string> errors, bool hasResult = true)
    {
        foreach (var error in errors)
            Console.WriteLine(error);
        return errors.Count == 0 && hasResult ? 0 : 1;
    }

    /// <summary>A worker's part. The game's own lines belong to the battle, not to the report.</summary>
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

    /// <summary>As the workers write it.</summary>
    public static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}
