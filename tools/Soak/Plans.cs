namespace Quillmark.Soak;

/// <summary>
/// Measures whether the player's line-up decides the battles that he only watches. The same opponents meet nine heroes who were chosen and
/// placed at random, the same nine after one piece of the game's advice, and after all of it.
/// </summary>
static class Plans
{
    /// <summary>The players: how many pieces of advice they take, and whether they reverse their line-up after that.</summary>
    static readonly (string Name, int Advice, bool IsTurned)[] kinds =
        [("careless", 0, false), ("one piece", 1, false), ("all advice", 30, false), ("back to front", 30, true)];

    /// <summary>The stages that the player has reached. At the first of them only one of these modes is open.</summary>
    static readonly int[] stages = [3, 8, 16, 40, 70, 110];

    /// <summary>
    /// In percent: a careless player should win at most so many of these battles, one who takes all advice at least so many, and one with a
    /// reversed line-up at most so many.
    /// </summary>
    const int MostCareless = 50, LeastAdvised = 75, MostTurned = 25;

    sealed record PlanResult(string Mode, int Stage, string Kind, bool IsWon);

    public static async Task<int> Show(int tries, string[] names)
    {
        var fights = new List<PlanResult>();
        var errors = await Workers.Run(Workers.Count, i => ["work", "plans", $"{i}", $"{Workers.Count}", $"{tries}", .. names], line =>
        {
            if (line.Split('\t') is not [var mode, var stage, var kind, var isWon])
                return false;
            fights.Add(new(mode, int.Parse(stage), kind, bool.Parse(isWon)));
            return true;
        });
        Console.WriteLine($"{"won",-18}" + string.Concat(kinds.Select(static kind => $"{kind.Name,14}")));
        foreach (var group in fights.GroupBy(static f => f.Mode).Concat(fights.GroupBy(static f => $"to stage {f.Stage}"))
            .Concat(names.Length > 0 ? fights.GroupBy(static f => $"{f.Mode} {f.Stage}") : []))
            Console.WriteLine($"{group.Key,-18}" + string.Concat(kinds.Select(kind => $"{ShareWon(group, kind.Name),12:0} %")));
        var battles = Math.Max(1, fights.Count / kinds.Length);
        if (!Campaign.Keeps(ShareWon(fights, kinds[0].Name), battles, 0, MostCareless)
            || !Campaign.Keeps(ShareWon(fights, kinds[2].Name), battles, LeastAdvised, 100))
            errors.Add($"Whoever doesn't care shall win at most {MostCareless} %, whoever listens at least {LeastAdvised} %");
        if (!Campaign.Keeps(ShareWon(fights, kinds[3].Name), battles, 0, MostTurned))
            errors.Add($"Whoever turns a good line-up upside down shall win at most {MostTurned} %");
        return Workers.Conclude(errors, fights.Count > 0);
    }

    static double ShareWon(IEnumerable<PlanResult> fights, string kind) =>
        fights.Where(f => f.Kind == kind).Select(static f => f.IsWon ? 100.0 : 0).DefaultIfEmpty().Average();

    /// <summary>A worker's share. Reports for each battle the mode, the stage, the kind of player, and whether it was won.</summary>
    public static void Play(int worker, int workers, int tries, string[] names, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Player");
        game.Load("Steps.lua");
        game.Script("Steps.KeepNothing()");
        var modes = Enumerable.Range(2, 17).Where(mode => game.Script($"return Battles[{mode}].team == 'nine'") is true
            && (names.Length == 0 || names.Contains((string)game.Script($"return Battles[{mode}].mode")!))).ToArray();
        foreach (var stage in stages)
        {
            Bot.Advance(game, stage, isCurious: true);
            for (var number = worker; number < tries; number += workers)
                foreach (var mode in modes.Where(mode => game.Script($"return Battles.IsOpen({mode})") is true))
                {
                    var step = Convert.ToInt32(game.Script($"return Battles[{mode}].steps and Battles[{mode}].stepAt({stage}) or 0"));
                    foreach (var (name, advice, isTurned) in kinds)
                    {
                        var dice = number * 1000 + stage;
                        Util.Dice = new Random(dice);
                        BattleManager.TimeSeed = _ => dice;
                        Bot.Watch(game, $$"""
                            Steps.Go({{mode}}, {{step}}, {{number}})
                            Steps.LineUp({{mode}}, {{dice}}, {{advice}}, {{(isTurned ? "true" : "false")}})
                            Battles.Start({{mode}})
                            """, 0);
                        tell($"{game.Script($"return Battles[{mode}].mode")}\t{stage}\t{name}\t{game.Script("return Steps.report.win")}");
                    }
                }
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
