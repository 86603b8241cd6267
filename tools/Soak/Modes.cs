namespace Quillmark.Soak;

using System.Diagnostics;

/// <summary>
/// Fights all modes but the campaign with a calm player who takes advice and has come just far enough for them, and with one whose things
/// have half the level. Every step of a mode is tried; a mode without steps is tried at as many places of the campaign.
/// </summary>
static class Modes
{
    /// <summary>
    /// A player: the share of the usual level that his things have, how often he taps, and between how many percent of a mode's battles he
    /// should win.
    /// </summary>
    sealed record Kind(string Name, double Level, int TapEvery, int Least, int Most);

    static readonly Kind[] kinds = [new("due", 1, 50, 50, 100), new("weak", .5, 50, 0, 33), Asleep];

    /// <summary>A player who does nothing. He fights only in modes that need a player's input.</summary>
    static Kind Asleep => new("asleep", 1, 0, 0, 10);

    sealed record ModeResult(string Mode, string Kind, int Stage, string Step, bool IsWon, double Seconds, double Marks, string Dealt);

    /// <summary>The last stages of the groups in the report.</summary>
    static readonly int[] parts = [20, 50, 100, 150, 200];

    const int First = 2, Last = 18, StagesTried = 30, LastStage = 200;

    public static async Task<int> Show(int tries, string[] names)
    {
        var clock = Stopwatch.StartNew();
        var fights = new List<ModeResult>();
        var errors = await Workers.Run(Workers.Count, i => ["work", "modes", $"{i}", $"{Workers.Count}", $"{tries}", .. names], line =>
        {
            if (line.Split('\t') is not [var mode, var kind, var stage, var step, var isWon, var seconds, var marks, var dealt])
                return false;
            fights.Add(new(mode, kind, int.Parse(stage), step, bool.Parse(isWon), Workers.Number(seconds), Workers.Number(marks), dealt));
            return true;
        });
        Console.WriteLine($"{"won",-25}" + string.Concat(parts.Select(static last => $"{"to stage " + last,18}")) + "   " + Dealt.Head);
        foreach (var mode in fights.GroupBy(static f => f.Mode).OrderBy(static mode => mode.Key))
            foreach (var kind in kinds)
                if (mode.Where(f => f.Kind == kind.Name).ToArray() is { Length: > 0 } own)
                {
                    Console.WriteLine($"{mode.Key,-14}{kind.Name,-11}"
                        + string.Concat(parts.Select(last => Describe([.. own.Where(f => PartOf(f.Stage) == last)])))
                        + "   " + Dealt.Mean(own.Select(static f => f.Dealt)));
                    // Modes that count points have no defeat.
                    if (Array.TrueForAll(own, static f => f.Marks == 0)
                        && !Campaign.Keeps(ShareWon(own), own.Length, kind.Least, kind.Most))
                        errors.Add($"{mode.Key}, {kind.Name}: {kind.Least} to {kind.Most} % of these battles shall be won");
                }
        TellHardest(fights);
        var answer = Workers.Conclude(errors, fights.Count > 0);
        Console.WriteLine($"{fights.Count} battles, {clock.Elapsed.TotalSeconds:0} s");
        return answer;
    }

    static string Describe(ModeResult[] fights) =>
        fights.Length == 0 ? $"{"-",18}" : $"{ShareWon(fights),7:0} % {fights.Average(static f => f.Seconds),3:0} s{fights.Length,4}";

    static void TellHardest(List<ModeResult> fights)
    {
        foreach (var mode in fights.Where(static f => f.Kind == "due").GroupBy(static f => f.Mode))
        {
            var lost = mode.GroupBy(static f => f.Step).Where(static step => ShareWon(step) < 50)
                .OrderBy(static step => step.Min(static f => f.Stage))
                .Select(static step => $"{step.Key} ({step.Count(static f => f.IsWon)} of {step.Count()} won)").ToArray();
            if (lost.Length > 0)
                Console.WriteLine($"{mode.Key}: mostly lost by whoever had come that far: {string.Join(", ", lost)}");
        }
    }

    static int PartOf(int stage) => parts.First(last => stage <= last);
    static double ShareWon(IEnumerable<ModeResult> fights) => fights.Average(static f => f.IsWon ? 100 : 0);

    /// <summary>
    /// A worker's share of the battles. Reports for each the mode, the kind of player, the stage, the step or the rivals, whether it was
    /// won, its seconds, and its points if it has any.
    /// </summary>
    public static void Play(int worker, int workers, int tries, string[] names, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Player");
        game.Load("Steps.lua");
        game.Script("Steps.KeepNothing()");
        var modes = Enumerable.Range(First, Last - First + 1)
            .Select(mode => (Number: mode, Name: (string)game.Script($"return Battles[{mode}].mode")!,
                Opens: Convert.ToInt32(game.Script($"return Battles[{mode}].opens"))))
            .Where(mode => names.Length == 0 || names.Contains(mode.Name)).ToArray();
        var all = from mode in modes
            from place in Enumerable.Range(0, StagesTried)
            from day in Enumerable.Range(1, tries)
            let stage = Math.Min(LastStage, mode.Opens + (LastStage - mode.Opens) * place / (StagesTried - 1) + 1)
            orderby stage
            select (Stage: stage, mode.Number, mode.Name, Place: place, Day: day);
        foreach (var stage in all.Where((_, i) => i % workers == worker).GroupBy(static one => one.Stage))
        {
            Bot.Advance(game, stage.Key);
            Bot.Fit(game);
            foreach (var (_, mode, name, place, day) in stage)
            {
                var step = Convert.ToInt32(game.Script($"return Battles[{mode}].steps and Battles[{mode}].stepAt({stage.Key}) or 0"));
                foreach (var kind in kinds.Where(kind => kind != Asleep || game.Script($"return Battles[{mode}].team ~= 'nine'") is true))
                {
                    Util.Dice = new Random(place * 100 + day);
                    BattleManager.TimeSeed = _ => place * 100 + day;
                    var dealt = new Dealt();
                    var (_, seconds, _) = Bot.Watch(game, $"""
                        Steps.Go({mode}, {step}, {place + day})
                        Steps.Weaken({kind.Level})
                        Steps.Heed({mode}, 30)
                        Steps.court = Battles.Court({mode}) or "-"
                        Battles.Start({mode})
                        """, kind.TapEvery, look: dealt.Hear);
                    var who = step > 0 ? step : game.Script("return Steps.court");
                    var (isWon, marks) = (game.Script("return Steps.report.win"), game.Script("return Steps.report.damage or 0"));
                    tell(FormattableString.Invariant($"{name}\t{kind.Name}\t{stage.Key}\t{who}\t{isWon}\t{seconds:0.0}\t{marks:0}\t{dealt}"));
                }
            }
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
