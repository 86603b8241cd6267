namespace Quillmark.Soak;

using System.Diagnostics;
using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Plays random battles of all modes. Each has to end without an error line, and to take the same course twice: once plainly, once with
/// other speeds, pauses and a skip.
/// </summary>
static class Trial
{
    /// <summary>More than half an hour of battle time.</summary>
    const int MaxFrames = 100_000;

    /// <summary>Writes a checksum of all battles. If it is the same before and after a change, no blow falls differently.</summary>
    public static async Task<int> Show(int count, int first)
    {
        var clock = Stopwatch.StartNew();
        var workers = Math.Min(Workers.Count, count);
        var played = new SortedDictionary<int, string>();
        var failed = await Workers.Run(workers, i => ["work", "trials", $"{first + i}", $"{first + count}", $"{workers}"], line =>
            line.Split(' ', 3) is ["ok", var number, var end] && played.TryAdd(int.Parse(number), end));
        var sum = Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(string.Join('\n', played.Values))))[..8];
        var answer = Workers.Conclude(failed, played.Count == count);
        var missing = count - played.Count - failed.Count;
        Console.WriteLine($"{played.Count} of {count} battles were sound (sum {sum}), {clock.Elapsed.TotalSeconds:0.0} s on {workers} cores"
            + (missing > 0 ? $"; {missing} were never finished" : ""));
        return answer;
    }

    /// <summary>A worker's share of the battles.</summary>
    public static int Work(int from, int to, int step)
    {
        var output = Console.Out;
        // The game's own output isn't part of the report.
        Console.SetOut(TextWriter.Null);
        Console.SetError(TextWriter.Null);
        for (var number = from; number < to; number += step)
        {
            var told = new List<string>();
            // If a battle hangs, its process ends with a message. Only CPU time counts, because a busy machine may let the process wait.
            var end = Environment.CpuUsage.TotalTime + TimeSpan.FromMinutes(1);
            using var watch = new Timer(state =>
            {
                if (Environment.CpuUsage.TotalTime < end)
                    return;
                output.WriteLine($"Battle {state} hangs");
                output.Flush();
                Environment.Exit(2);
            }, number, 1000, 1000);
            output.WriteLine(Run(number, told.Add) ? $"ok {number} {told.Last()}" : $"Battle {number}: {told.Last()}");
        }
        return 0;
    }

    /// <summary>Plays a battle twice. If they differ or fail, the last line that is reported says what was wrong.</summary>
    public static bool Run(int number, Action<string> tell)
    {
        var dice = new BattleRandom(number);
        var settings = new LabBattle((BattleMode)(number % 18), number * 7919)
        {
            Strength = 0.3 + dice.NextReal() * 3,
            TeamSize = dice.Next(1, 10),
            Stage = dice.Next(1, 201),
            Camp = dice.Next(1, 3),
            TapEvery = dice.Next(10, 60),
            HasKits = dice.Next(0, 3) > 0,
        };
        tell(settings.ToString());
        var plain = Play(settings, null, tell);
        var mixed = Play(settings, dice, tell);
        if (plain == null || mixed == null)
            return false;
        if (plain == mixed)
            return true;
        tell($"{settings.Mode} ended differently: {plain}, then {mixed}");
        return false;
    }

    /// <summary>Returns how the battle ended; null if it failed. With dice, the player changes the speed, pauses and skips.</summary>
    static string? Play(LabBattle settings, BattleRandom? dice, Action<string> tell)
    {
        string? error = null;
        void Listen(Engine.LogLevel level, string message, Exception? cause)
        {
            // Random skills may call units without end.
            if (level == Engine.LogLevel.Error && !message.StartsWith("The field holds", StringComparison.Ordinal))
                error ??= $"{message} {cause?.StackTrace?.ReplaceLineEndings(" ")}";
        }
        Log.Written += Listen;
        try
        {
            var lab = new BattleLab(settings);
            var skipAt = dice?.Next(0, 4000) ?? int.MaxValue;
            string? end = null;
            for (var frame = 0; frame < MaxFrames && !lab.IsOver; frame++)
            {
                if (dice != null && dice.Next(0, 100) == 0)
                    GameData.battleSpeed = dice.Next(1, 4);
                if (dice != null && dice.Next(0, 100) == 0)
                    BattleTLCManager.Instance!.interruption ^= true;
                if (frame == skipAt)
                    GameData.jumping = GameData.onlyLogic = true;
                World.Frame();
                if (lab.Battle.ended)
                    end ??= $"step {lab.Battle.fixedNum}, digest {BattleDigest.Of(lab.Battle):x16}";
            }
            if (!lab.IsOver)
                error ??= $"{settings.Mode} has no end: step {lab.Battle.fixedNum}, ended {lab.Battle.ended}, reports "
                    + string.Join(", ", lab.Reports.TakeLast(3));
            tell(error ?? $"{end}, {(lab.Hud.Won ? "won" : "lost")}");
            return error == null ? $"{end}, {lab.Hud.Won}" : null;
        }
        catch (Exception e)
        {
            tell($"{settings.Mode}: {e}");
            return null;
        }
        finally
        {
            Log.Written -= Listen;
        }
    }
}
