namespace Quillmark.Soak;

/// <summary>
/// All other battles, fought by a calm player who has come so far in the campaign: the steps at which he would begin, and those again by somebody
/// whose things have half the level.
/// </summary>
static class Modes
{
    public static readonly int[] Stages = [5, 20, 60, 120, 190];
    public static readonly string[] Kinds = ["due", "weak"];

    const int Tries = 6, Neighbours = 3, TapEvery = 50;

    /// <summary>
    /// One of several workers. A line for each battle: mode, kind, stage, step, whether it was won, its seconds, and how many levels of a
    /// hero the prize's gold pays for.
    /// </summary>
    public static void Play(int worker, int workers, string[] names, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {worker}");
        Steps.Load(game);
        foreach (var stage in Stages)
        {
            Bot.Advance(game, stage);
            Bot.Fit(game);
            for (var mode = 2; mode <= 18; mode++)
            {
                var name = (string)game.Script($"return Battles[{mode}].mode")!;
                if (names.Length > 0 && !names.Contains(name) || game.Script($"return Player.stage.small > (Battles[{mode}].opens or 0)") is false)
                    continue;
                var due = Convert.ToInt32(game.Script($"return Battles[{mode}].steps and Battles[{mode}].stepAt({stage}) or 1"));
                foreach (var kind in Kinds)
                    for (var day = worker + 1; day <= Tries; day += workers)
                    {
                        var step = Math.Max(1, due - day % Neighbours);
                        Util.Dice = new Random(day);
                        BattleManager.TimeSeed = () => stage * 100 + day;
                        var (_, seconds, _) = Bot.Watch(game, $"""
                            Steps.Go({mode}, {step}, {day})
                            Steps.Weaken({(kind == "weak" ? .5 : 1)})
                            Battles.Start({mode})
                            """, TapEvery);
                        tell(FormattableString.Invariant(
                            $"{name}\t{kind}\t{stage}\t{step}\t{game.Script("return Network.last.report.win")}\t{seconds:0.0}\t{game.Script("return Steps.Pay()"):0.00}"));
                    }
            }
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
