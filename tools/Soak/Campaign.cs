namespace Quillmark.Soak;

using System.Diagnostics;

/// <summary>
/// The campaign as a new player goes through it: he taps, plays the cards that he can pay, spends what he earns on what he fights with, and
/// tries a lost stage again, or leaves it as if he had won. Reports for each battle the player, the stage, whether it was won, its seconds
/// and its stars.
/// </summary>
static class Campaign
{
    /// <summary>
    /// The players: how many steps pass between two taps (50 are a second), whether they buy anything, where they aim, and whether they try
    /// the cards that they win. A name can be followed by cards for the hand, as in "calm+116".
    /// </summary>
    public static readonly Dictionary<string, (int TapEvery, bool Buys, Aims Aims, bool IsCurious)> Players = new()
    {
        ["idle"] = (0, false, Aims.Nearest, false), ["thrifty"] = (50, false, Aims.Nearest, false),
        ["calm"] = (50, true, Aims.Nearest, false), ["frantic"] = (6, true, Aims.Nearest, false),
        ["slow"] = (150, true, Aims.Nearest, false), ["thoughtful"] = (50, true, Aims.Thoughtful, false),
        ["watching"] = (0, true, Aims.Nearest, false), ["curious"] = (50, true, Aims.Nearest, true),
        ["spraying"] = (6, true, Aims.Anywhere, false), ["deed"] = (50, true, Aims.Deed, false),
        [New] = (50, false, Aims.Anywhere, false),
    };

    /// <summary>
    /// Taps at random, and takes one of the offered steps before each battle. After a defeat he takes more of them, and does what the land
    /// asks for.
    /// </summary>
    const string New = "newcomer";
    const int AfterVictory = 1, AfterDefeat = 5;

    /// <summary>The number of defeats in a row after which a player stops.</summary>
    const int Patience = 12;

    /// <summary>
    /// How hard the campaign should be: a player, the stages that he fights in, how many such players there are, and between how many
    /// percent of the battles they should win. Each player fights each stage once, and leaves a lost one as if he had won.
    /// </summary>
    public static readonly (string Who, string Stages, int Players, int Least, int Most)[] Promises =
    [
        // The first stage is won without any input, so that nobody loses his first battle; the second one hardly ever, and no later one.
        ("idle", "1-1", 6, 90, 100), ("idle", "2-2", 6, 0, 25), ("idle", "3-10", 3, 0, 5),
        // A player who has bought everything and only watches wins hardly any stage.
        ("watching", "11-200", 2, 0, 8),
        // Players who are still learning have to succeed: random taps win most of these stages at once, and calm ones nearly all.
        ("newcomer", "1-12", 8, 80, 95), ("calm", "1-10", 12, 95, 100), ("calm", "11-100", 2, 70, 85), ("calm", "101-200", 2, 70, 85),
        // The harder way through the campaign begins where the first one has ended.
        ("calm", "201-210", 4, 60, 100),
        // A player who never buys anything gets through the first land, and is stuck in the second one.
        ("thrifty", "4-10", 4, 30, 80), ("thrifty", "11-20", 3, 0, 30),
        // It is no disadvantage to keep cards for a crowd, or to try every card that was won.
        ("thoughtful", "11-20", 4, 75, 100), ("curious", "91-100", 4, 70, 100),
        // On the belt of the Rusted Forge a boss is out of the heroes' reach while the stars' clock runs.
        ("thoughtful", "151-160", 2, 75, 100),
    ];

    /// <summary>How many seconds a calm player's battle should last on average.</summary>
    const int Shortest = 60, Longest = 100;

    /// <summary>How many stars a thoughtful player's victory should bring on average.</summary>
    const double FewestStars = 1.5;

    /// <summary>Whether a share of victories, in percent, lies between these limits, as far as so many battles can tell.</summary>
    public static bool Keeps(double share, int battles, int least, int most)
    {
        return share >= least - Doubt(least) && share <= most + Doubt(most);

        // Allows for one and a half standard errors, because there are few battles.
        double Doubt(double limit) => 1.5 * Math.Sqrt(limit * (100 - limit) / battles);
    }

    /// <summary>
    /// Writes a home for playing on by hand. Its player has just reached a stage, has seen all lessons but those of the land's tricks, and
    /// uses what he has won.
    /// </summary>
    public static void Settle(string folder, int stage, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        // With an empty name, nobody has to type one to go on.
        game.LogIn("");
        Bot.Advance(game, stage, isCurious: true);
        game.Script("for lesson = 1, 61 do TutorialManager.CheckTutorial(lesson, true) end");
        Bot.Fit(game);
        game.StopServices();
        Directory.CreateDirectory(folder + "/Service");
        foreach (var file in Directory.GetFiles(game.ServiceFolder))
            File.Copy(file, $"{folder}/Service/{Path.GetFileName(file)}", overwrite: true);
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    public static void Play(int player, string who, bool goesOn, string stages, Action<string> tell)
    {
        var names = who.Split('+');
        var (tapEvery, buys, aims, isCurious) = Players[names[0]];
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        var (first, last) = Range(stages);
        Bot.Advance(game, first, buys, isCurious);
        for (int battle = 0, lost = 0; lost < Patience; battle++)
        {
            var stage = Bot.Stage(game);
            if (stage > last)
                break;
            BattleManager.TimeSeed = _ => player * 7919 + battle;
            Bot.Lend(game, names[1..]);
            var (isNew, way) = (names[0] == New, 0.0);
            var (isWon, seconds, stars) = Bot.Fight(game, tapEvery, isNew && lost > 0 ? Aims.Told : aims,
                fight => way = fight.boss != null ? 1 : Math.Max(way, fight.Progress / fight.progressNeed));
            tell(FormattableString.Invariant($"{who} {stage} {isWon} {seconds:0.0} {stars} {lost + 1} {way:0.00}"));
            lost = isWon || goesOn ? 0 : lost + 1;
            if (isNew)
                Bot.TakeOffers(game, isWon ? AfterVictory : AfterDefeat);
            if (isCurious)
                Bot.Try(game);
            if (buys)
                Bot.Spend(game);
            if (goesOn)
                Bot.Advance(game, stage + 1, buys, isCurious);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    /// <summary>A battle. Try counts the tries in a row, and Way is the progress toward the boss.</summary>
    public sealed record StageResult(string Who, int Stage, bool IsWon, double Seconds, int Stars, int Try, double Way);

    public static (int First, int Last) Range(string stages) =>
        stages.Split('-') is [var from, var to] ? (int.Parse(from), int.Parse(to)) : (1, int.Parse(stages));

    public static async Task<int> Show(string stages, string who, int players, string way)
    {
        var (fights, errors) = await Fights(Enumerable.Range(1, players).Select(player => (string[])[$"{player}", who, way, stages]));
        foreach (var stage in fights.GroupBy(static f => f.Stage).OrderBy(static g => g.Key))
            Tell($"Stage {stage.Key}", stage);
        if (fights.Count > 0)
            Tell("All", fights);
        return Workers.Conclude(errors, fights.Count > 0);
    }

    public static async Task<int> CheckBalance()
    {
        var clock = Stopwatch.StartNew();
        // The players with the longest way start first.
        var (fights, errors) = await Fights(Promises.OrderByDescending(static p => Range(p.Stages).Last)
            .SelectMany(static p => Enumerable.Range(1, p.Players).Select(player => (string[])[$"{player}", p.Who, "once", p.Stages])));
        foreach (var (who, stages, players, least, most) in Promises)
        {
            var (name, (first, last)) = ($"{who} {stages}", Range(stages));
            var own = fights.Where(f => f.Who == who && f.Stage >= first && f.Stage <= last).ToList();
            if (own.Count != players * (last - first + 1))
                errors.Add($"{name}: only {own.Count} battles came to an end");
            if (own.Count == 0)
                continue;
            Tell(name, own);
            if (!Keeps(own.Average(static f => f.IsWon ? 100 : 0), own.Count, least, most))
                errors.Add($"{name}: {least} to {most} % of these battles shall be won");
            if (who == "thoughtful" && own.Where(static f => f.IsWon).Select(static f => f.Stars).DefaultIfEmpty().Average() < FewestStars)
                errors.Add($"{name}: a victory shall bring {FewestStars} stars");
            // In the harder ways the player knows the lands, and his battles are shorter.
            if (who == "calm" && last <= 200 && own.Average(static f => f.Seconds) is < Shortest or > Longest)
                errors.Add($"{name}: {Shortest} to {Longest} seconds shall they last");
        }
        var answer = Workers.Conclude(errors);
        Console.WriteLine($"The campaign is {(answer == 0 ? "as hard as it shall be" : "out of balance")}, {clock.Elapsed.TotalSeconds:0} s");
        return answer;
    }

    public static async Task<(List<StageResult> Fights, List<string> Errors)> Fights(IEnumerable<string[]> players)
    {
        var (fights, all) = (new List<StageResult>(), players.ToArray());
        var errors = await Workers.Run(all.Length, i => ["work", "campaign", .. all[i]], line =>
        {
            if (line.Split(' ') is not [var who, var stage, var isWon, var seconds, var stars, var times, var way]
                || !int.TryParse(stage, out var number))
                return false;
            fights.Add(new(who, number, bool.Parse(isWon), Workers.Number(seconds), int.Parse(stars),
                int.Parse(times), Workers.Number(way)));
            return true;
        });
        return (fights, errors);
    }

    static void Tell(string name, IEnumerable<StageResult> fights) => Console.WriteLine(
        $"{name,-40}{fights.Count(static f => f.IsWon),5} of {fights.Count(),4} won ({fights.Average(static f => f.IsWon ? 100 : 0),3:0} %), "
            + $"{fights.Average(static f => f.Seconds),4:0} s, {fights.Average(static f => f.Stars):0.00} stars"
            + string.Concat(fights.Where(static f => f.Try < 3).GroupBy(static f => f.Try).OrderBy(static g => g.Key)
                .Select(static g => $", try {g.Key}: {g.Average(static f => f.IsWon ? 100 : 0):0} %"))
            + (fights.All(static f => f.IsWon)
                ? "" : $", lost at {fights.Where(static f => !f.IsWon).Average(static f => f.Way) * 100:0} % of the way"));
}
