namespace Quillmark.Soak;

using System.Globalization;

/// <summary>
/// Bosses, teams and rules are differently hard. For each step of these modes, and each team of the arenas, this finds the enemies'
/// strength at which a player who takes all advice just wins: by his line-up where he only watches, otherwise with calm taps.
/// </summary>
static class Even
{
    /// <summary>The number of fights for each step, and how often each is repeated to find the strength at which it is lost.</summary>
    const int Tries = 8, Halvings = 5;

    /// <summary>The weakest and the strongest enemies to try, in percent of their usual strength.</summary>
    const double Weakest = 33, Strongest = 300;

    /// <summary>
    /// Teams of an arena are tried this many stages after it has opened. As they are met earlier and later, too, they get only this share
    /// of the strength that was found.
    /// </summary>
    const int Later = 4;
    const double ArenaShare = 0.82;

    /// <summary>Steps between two taps; a second has 50.</summary>
    const int Calm = 50;

    /// <summary>How many of a step's fights may be lost.</summary>
    const int Lost = 1;

    public static async Task<int> Show(string[] names)
    {
        var steps = new SortedDictionary<(string Mode, int Step), double>();
        var errors = await Workers.Run(Workers.Count, i => ["work", "even", $"{i}", $"{Workers.Count}", .. names], line =>
        {
            if (line.Split('\t') is not [var mode, var step, var strength])
                return false;
            steps[(mode, int.Parse(step))] = Workers.Number(strength);
            return true;
        });
        foreach (var mode in steps.GroupBy(static step => step.Key.Mode))
            Console.WriteLine($"{mode.Key}: even = {{ {string.Join(", ", mode.Select(static step => $"{step.Value:0}"))} }}");
        return Workers.Conclude(errors, steps.Count > 0);
    }

    /// <summary>A worker's share of the steps. Reports for each its mode, its number and the strength.</summary>
    public static void Play(int worker, int workers, string[] names, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Player");
        game.Load("Steps.lua");
        game.Script("Steps.KeepNothing()");
        var all = from mode in Enumerable.Range(2, 17)
            where game.Script($"return Battles[{mode}].even ~= nil") is true
            let name = (string)game.Script($"return Battles[{mode}].mode")!
            where names.Length == 0 || names.Contains(name)
            from step in Enumerable.Range(1, Convert.ToInt32(game.Script($"return Battles[{mode}].steps or Battles.Teams")))
            let stage = Convert.ToInt32(game.Script(
                $"return math.max(Battles[{mode}].opens + 1, math.floor((Battles[{mode}].steps and Battles[{mode}].stageAt({step}) or Battles[{mode}].opens + {Later}) + .5))"))
            orderby stage
            select (Mode: mode, Name: name, Step: step, Stage: stage);
        foreach (var (mode, name, step, stage) in all.Where((_, i) => i % workers == worker))
        {
            Bot.Advance(game, stage);
            Bot.Fit(game);
            var limits = Enumerable.Range(1, Tries).Select(dice => LimitOf(game, mode, step, dice)).Order().ToArray();
            tell(string.Create(CultureInfo.InvariantCulture,
                $"{name}\t{step}\t{limits[Lost] * (game.Script($"return Battles[{mode}].isMatch") is true ? ArenaShare : 1):0}"));
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    static double LimitOf(GameRun game, int mode, int step, int dice)
    {
        var (won, lost, tapEvery) = (Weakest, Strongest, game.Script($"return Battles[{mode}].team == 'nine'") is true ? 0 : Calm);
        for (var i = 0; i < Halvings; i++)
        {
            var strength = Math.Sqrt(won * lost);
            Util.Dice = new Random(dice);
            BattleManager.TimeSeed = _ => dice;
            Bot.Watch(game, string.Create(CultureInfo.InvariantCulture, $$"""
                Steps.Go({{mode}}, {{step}}, {{dice}})
                Battles[{{mode}}].even = { [{{step}}] = {{strength}} }
                Steps.LineUp({{mode}}, {{dice}}, 30)
                Battles.Start({{mode}})
                """), tapEvery);
            (won, lost) = game.Script("return Steps.report.win") is true ? (strength, lost) : (won, strength);
        }
        return won;
    }
}
