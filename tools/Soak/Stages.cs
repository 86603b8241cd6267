namespace Quillmark.Soak;

using System.Globalization;

/// <summary>
/// How strong whoever comes in a stage of the campaign may be, so that a calm player wins as many of its battles as he shall: each is fought again and
/// again, nearer and nearer to where it is lost. For "even" in Data/Stages.
/// </summary>
static class Stages
{
    const int Halvings = 5, Land = 10;

    /// <summary>Of what the row says, in percent.</summary>
    const double Weakest = 25, Strongest = 400;

    /// <summary>By how many standard deviations his luck may leave him: so he wins nine of ten in the first land, then nearly four of five.</summary>
    const double First = 1.3, Later = 0.8;

    public static async Task<int> Show(string stages, int tries)
    {
        var (first, last) = Campaign.Range(stages);
        var limits = new List<(int Stage, double Log)>();
        var errors = await Workers.Run(tries, i => ["work", "stages", $"{i}", $"{first}", $"{last}"], line =>
        {
            if (line.Split('\t') is not [var stage, var limit])
                return false;
            limits.Add((int.Parse(stage), Math.Log(Workers.Number(limit))));
            return true;
        });
        var found = limits.GroupBy(static one => one.Stage, static one => one.Log).OrderBy(static group => group.Key)
            .Select(static group => (Stage: group.Key, Mean: group.Average(), Logs: group.ToArray())).ToArray();
        var luck = Math.Sqrt(found.Average(static one => one.Logs.Average(log => (log - one.Mean) * (log - one.Mean))));
        foreach (var land in found.GroupBy(static one => (one.Stage - 1) / Land))
            Console.WriteLine(string.Join(' ', land.Select(one => $"{Math.Exp(one.Mean - luck * (one.Stage <= Land ? First : Later)):0}")));
        return Workers.Conclude(errors, found.Length > 0);
    }

    /// <summary>One of several workers. A line for each stage: the strength at which this player just beats it.</summary>
    public static void Play(int player, int first, int last, Action<string> tell)
    {
        var tapEvery = Campaign.Players["calm"].TapEvery;
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        game.Load("Steps.lua");
        game.Script("Steps.KeepNothing()");
        for (var stage = first; stage <= last; stage++)
        {
            Bot.Advance(game, stage);
            var (won, lost) = (Weakest, Strongest);
            for (var i = 0; i < Halvings; i++)
            {
                var strength = Math.Sqrt(won * lost);
                BattleManager.TimeSeed = () => player * 7919 + stage;
                game.Script(string.Create(CultureInfo.InvariantCulture, $"GetTableData('StageSmallConfig', {stage}).even = {strength}"));
                var (isWon, _, _) = Bot.Fight(game, tapEvery);
                (won, lost) = isWon ? (strength, lost) : (won, strength);
            }
            tell(string.Create(CultureInfo.InvariantCulture, $"{stage}\t{Math.Sqrt(won * lost):0.0}"));
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
