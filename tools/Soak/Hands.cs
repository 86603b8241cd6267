namespace Quillmark.Soak;

using System.Globalization;

/// <summary>
/// Shows what the player's own input does in a stage: when the boss comes, who deals the damage, how many hits of the gun a card is worth,
/// how many heroes stand in the field, how little is left of the wall, and how far everything is after half a minute. Players who do
/// nothing, only what the land asks for, tap calmly, think, or tap all over the field fight the same battles.
/// </summary>
static class Hands
{
    static readonly string[] players = ["idle", "deed", "calm", "thoughtful", "spraying"];

    /// <summary>The numbers of a battle: their names, widths and formats.</summary>
    static readonly (string Name, int Width, string Format)[] columns =
    [
        ("won", 4, "0"), ("boss", 6, "0"), ("end", 5, "0"), ("stars", 6, "0.0"), ("gun", 5, "0"), ("cards", 6, "0"), ("land", 5, "0"),
        ("fairies", 8, "0"), ("heroes", 7, "0"), ("a card: hits", 14, "0"), ("in field", 10, "0.0"), ("first falls", 13, "0"),
        ("wall: waves", 13, "0"), ("boss", 6, "0"), ("at 30 s: way", 14, "0"), ("wall", 6, "0"),
    ];

    /// <summary>Seconds after which a player who ignores the land should see what it costs.</summary>
    const float Half = 30f;

    /// <summary>stages is a range of the campaign, or "lands" for the third stage of each land.</summary>
    public static async Task<int> Show(string stages, int tries)
    {
        (int First, int Last)[] ranges = stages == "lands"
            ? [.. Enumerable.Range(0, 20).Select(static land => (land * 10 + 3, land * 10 + 3))]
            : [Campaign.Range(stages)];
        var rows = new List<(int Stage, string Who, double[] Numbers)>();
        var all = ranges.SelectMany(range => players.SelectMany(who => Enumerable.Range(1, tries)
            .Select(player => (string[])["work", "hands", $"{player}", $"{range.First}", $"{range.Last}", who]))).ToArray();
        var errors = await Workers.Run(all.Length, i => all[i], line =>
        {
            if (line.Split(' ') is not [var who, var stage, .. var numbers] || numbers.Length != columns.Length || !players.Contains(who))
                return false;
            rows.Add((int.Parse(stage), who, [.. numbers.Select(Workers.Number)]));
            return true;
        });
        Console.WriteLine(new string(' ', 15) + string.Concat(columns.Select(static column => column.Name.PadLeft(column.Width))));
        foreach (var row in rows.GroupBy(static row => (row.Stage, row.Who)).OrderBy(static row => row.Key.Stage)
            .ThenBy(static row => Array.IndexOf(players, row.Key.Who)))
            Console.WriteLine($"{row.Key.Stage,3} {row.Key.Who,-11}" + string.Concat(columns.Select((column, i) =>
                row.Average(one => one.Numbers[i]).ToString(column.Format, CultureInfo.InvariantCulture).PadLeft(column.Width))));
        return Workers.Conclude(errors, rows.Count > 0);
    }

    public static void Play(int player, int first, int last, string who, Action<string> tell)
    {
        var (tapEvery, _, aims, _) = Campaign.Players[who];
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        for (var stage = first; stage <= last; stage++)
        {
            Bot.Advance(game, stage);
            BattleManager.TimeSeed = _ => player * 7919 + stage;
            var (dealt, steps, standing, bossAt, firstFalls) = (new Dealt(), 0, 0, 0f, 1.0);
            var wall = new[] { 1.0, 1.0 };
            var (way, left) = (0.0, 0.0);
            var (isWon, seconds, stars) = Bot.Watch(game, "Battles.Start(1)", tapEvery, aims, battle =>
            {
                if (!battle.started || battle.ended)
                    return;
                dealt.Hear(battle);
                ref var worst = ref wall[battle.boss == null ? 0 : 1];
                worst = Math.Min(worst, battle.wall!.HPPct);
                if (battle.BattleTime < Half)
                    (way, left) = (battle.boss != null ? 1 : battle.Progress / battle.progressNeed, battle.wall.HPPct);
                if (battle.boss != null)
                {
                    bossAt = bossAt == 0 ? battle.BattleTime : bossAt;
                    return;
                }
                steps++;
                standing += battle.heros.Count(static hero => hero is { IsDead: false, onWall: false });
                if (battle.heros.Any(static hero => hero is { IsDead: true }))
                    firstFalls = Math.Min(firstFalls, battle.Progress / battle.progressNeed);
            });
            double[] numbers =
            [
                isWon ? 100 : 0, bossAt, seconds, stars, .. dealt.Shares, dealt.CardInHits, (double)standing / steps, firstFalls * 100,
                wall[0] * 100, wall[1] * 100, way * 100, left * 100,
            ];
            tell($"{who} {stage} {string.Join(' ', numbers.Select(static number => number.ToString("0.00", CultureInfo.InvariantCulture)))}");
            Bot.GoHome(game);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
