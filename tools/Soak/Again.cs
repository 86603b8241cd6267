namespace Quillmark.Soak;

using System.Globalization;

/// <summary>
/// Shows how many stars a thoughtful player wins who comes back to a land when he has won it and this many stages more. The third star
/// needs a boss who falls within 15 seconds.
/// </summary>
static class Again
{
    /// <summary>The stages of each land that are fought.</summary>
    static readonly int[] steps = [4, 5, 6];

    public static async Task<int> Show(string lands, int later, int players)
    {
        var (first, last) = Campaign.Range(lands);
        var fights = new List<(int Stage, bool IsWon, int Stars, double Boss)>();
        var all = Enumerable.Range(first, last - first + 1)
            .SelectMany(land => Enumerable.Range(1, players).Select(player => (string[])["work", "again", $"{player}", $"{land}", $"{later}"]))
            .ToArray();
        var errors = await Workers.Run(all.Length, i => all[i], line =>
        {
            if (line.Split(' ') is not [var stage, var isWon, var stars, var boss] || !int.TryParse(stage, out var number))
                return false;
            fights.Add((number, bool.Parse(isWon), int.Parse(stars), Workers.Number(boss)));
            return true;
        });
        foreach (var land in fights.GroupBy(static fight => (fight.Stage + 9) / 10).OrderBy(static land => land.Key))
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"Land {land.Key,2}: {land.Count(static fight => fight.IsWon),3} of {land.Count(),3} won, "
                + $"{land.Average(static fight => fight.Stars):0.0} stars, three in {land.Count(static fight => fight.Stars == 3),3}, "
                + $"the bosses fall after {string.Join(", ", land.GroupBy(static fight => fight.Stage).OrderBy(static stage => stage.Key)
                    .Select(static stage => stage.Average(static fight => fight.Boss).ToString("0.0", CultureInfo.InvariantCulture)))} s"));
        return Workers.Conclude(errors, fights.Count > 0);
    }

    public static void Play(int player, int land, int later, Action<string> tell)
    {
        var (tapEvery, _, aims, _) = Campaign.Players["thoughtful"];
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        Bot.Advance(game, land * 10 + 1 + later, isCurious: true);
        Bot.Fit(game);
        foreach (var step in steps)
        {
            var stage = land * 10 - 10 + step;
            BattleManager.TimeSeed = _ => player * 7919 + stage;
            var bossAt = 0f;
            var (isWon, seconds, stars) = Bot.Watch(game, $"Battles.Choose({stage}, 1) Battles.Start(1)", tapEvery, aims, battle =>
                bossAt = bossAt == 0f && battle.boss != null ? battle.BattleTime : bossAt);
            tell(string.Create(CultureInfo.InvariantCulture, $"{stage} {isWon} {stars} {seconds - bossAt:0.0}"));
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
