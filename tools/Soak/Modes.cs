namespace Quillmark.Soak;

/// <summary>
/// All other battles, fought by a calm player who has come just so far in the campaign as they ask for, and by somebody whose things have half
/// the level. Every step of a mode is tried; one without steps, at as many places of the campaign.
/// </summary>
static class Modes
{
    /// <summary>Somebody, the share of his levels that his things have, how often he taps, and how many of a mode's battles he shall win, in percent.</summary>
    public sealed record Kind(string Name, double Level, int TapEvery, int Least, int Most);

    public static readonly Kind[] Kinds = [new("due", 1, 50, 50, 100), new("weak", .5, 50, 0, 33), Asleep];

    /// <summary>Who does nothing fights only where there is something to do.</summary>
    static Kind Asleep => new("asleep", 1, 0, 0, 50);

    public sealed record Fight(string Mode, string Kind, int Stage, string Step, bool IsWon, double Seconds, double Marks, string Dealt);

    /// <summary>The last stages of what is told together.</summary>
    public static readonly int[] Parts = [20, 50, 100, 150, 200];

    const int First = 2, Last = 18, Places = 30, LastStage = 200;

    /// <summary>
    /// One of several workers. A line for each battle: mode, kind, stage, step or rivals, whether it was won, its seconds, and its marks where it has any.
    /// </summary>
    public static void Play(int worker, int workers, int tries, string[] names, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Player");
        game.Load("Steps.lua");
        game.Script("Steps.KeepNothing()");
        var modes = Enumerable.Range(First, Last - First + 1).Select(mode => (Number: mode, Name: (string)game.Script($"return Battles[{mode}].mode")!,
            Opens: Convert.ToInt32(game.Script($"return Battles[{mode}].opens")))).Where(mode => names.Length == 0 || names.Contains(mode.Name)).ToArray();
        var all = from mode in modes
            from place in Enumerable.Range(0, Places)
            from day in Enumerable.Range(1, tries)
            let stage = Math.Min(LastStage, mode.Opens + (LastStage - mode.Opens) * place / (Places - 1) + 1)
            orderby stage
            select (Stage: stage, mode.Number, mode.Name, Place: place, Day: day);
        foreach (var stage in all.Where((_, i) => i % workers == worker).GroupBy(static one => one.Stage))
        {
            Bot.Advance(game, stage.Key);
            Bot.Fit(game);
            foreach (var (_, mode, name, place, day) in stage)
            {
                var step = Convert.ToInt32(game.Script($"return Battles[{mode}].steps and Battles[{mode}].stepAt({stage.Key}) or 0"));
                foreach (var kind in Kinds.Where(kind => kind != Asleep || game.Script($"return Battles[{mode}].team ~= 'nine'") is true))
                {
                    Util.Dice = new Random(place * 100 + day);
                    BattleManager.TimeSeed = () => place * 100 + day;
                    var dealt = new Dealt();
                    var (_, seconds, _) = Bot.Watch(game, $"""
                        Steps.Go({mode}, {step}, {place + day})
                        Steps.Weaken({kind.Level})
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
