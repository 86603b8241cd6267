namespace Quillmark.Soak;

/// <summary>
/// The campaign as somebody new lives it: he taps, plays the cards he can pay, spends what he earns on what he fights with, and tries a lost
/// stage again, or leaves it as if he had won. Tells of every battle who fought, the stage, whether it was won, its seconds and stars.
/// </summary>
static class Campaign
{
    /// <summary>
    /// How many steps pass between two taps, of which a second has 50; whether he ever buys anything, and tries the cards that he wins. Behind
    /// a name can stand cards that he has in his hand, as in "calm+116".
    /// </summary>
    public static readonly Dictionary<string, (int TapEvery, bool Buys, Aims Aims, bool IsCurious)> Players = new()
    {
        ["idle"] = (0, false, Aims.Nearest, false), ["thrifty"] = (50, false, Aims.Nearest, false), ["calm"] = (50, true, Aims.Nearest, false),
        ["frantic"] = (6, true, Aims.Nearest, false), ["slow"] = (150, true, Aims.Nearest, false), ["thoughtful"] = (50, true, Aims.Thoughtful, false),
        ["watching"] = (0, true, Aims.Nearest, false), ["curious"] = (50, true, Aims.Nearest, true), ["spraying"] = (6, true, Aims.Anywhere, false),
        ["deed"] = (50, true, Aims.Deed, false),
    };

    /// <summary>Whoever plays on after so many defeats in a row has another idea of fun.</summary>
    const int Patience = 12;

    /// <summary>
    /// What the campaign shall be like: who plays so many stages from each of these on, and how many percent of the battles he wins. Each of so
    /// many players fights each stage once.
    /// </summary>
    public static readonly (string Who, int[] From, int Stages, int Players, int Least, int Most)[] Promises =
    [
        ("idle", [1], 1, 8, 80, 100), ("idle", [2], 3, 4, 0, 10), ("thrifty", [4], 7, 4, 30, 70), ("thrifty", [18], 2, 8, 0, 0),
        ("calm", [1], 10, 12, 85, 95), ("calm", [11, 41, 91, 141, 191], 10, 4, 70, 85),
        // Whoever leaves a land's own danger alone loses to it, however strong he is.
        ("watching", [13, 43, 53, 73, 93, 103, 123, 133, 143, 163, 193], 2, 1, 0, 10),
        // Who keeps his cards for a crowd wins more.
        ("thoughtful", [11], 10, 4, 90, 100),
        // Who tries every card that he wins doesn't lose by it.
        ("curious", [91], 10, 4, 75, 100),
    ];

    /// <summary>Whether a share of so many battles, in percent, may lie between these two.</summary>
    public static bool Keeps(double share, int battles, int least, int most)
    {
        return share >= least - Doubt(least) && share <= most + Doubt(most);

        // Few battles can't tell it more exactly: one and a half standard errors.
        double Doubt(double limit) => 1.5 * Math.Sqrt(limit * (100 - limit) / battles);
    }

    /// <summary>A home to play on in by hand: that of somebody who has just come to a stage, has heard all advice, and uses what he has won.</summary>
    public static void Settle(string folder, int stage, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        // Whoever starts it writes no name.
        game.LogIn("");
        Bot.Advance(game, stage, isCurious: true);
        game.Script("for lesson = 1, 60 do TutorialManager.CheckTutorial(lesson, true) end");
        Bot.Fit(game);
        game.StopServices();
        Directory.CreateDirectory(folder + "/Service");
        foreach (var file in Directory.GetFiles(game.ServiceFolder))
            File.Copy(file, $"{folder}/Service/{Path.GetFileName(file)}", overwrite: true);
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    public static void Play(int player, int first, int last, string who, bool goesOn, Action<string> tell)
    {
        var names = who.Split('+');
        var (tapEvery, buys, aims, isCurious) = Players[names[0]];
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        Bot.Advance(game, first, buys, isCurious);
        for (int battle = 0, lost = 0; lost < Patience; battle++)
        {
            var stage = Bot.Stage(game);
            if (stage > last)
                break;
            BattleManager.TimeSeed = () => player * 7919 + battle;
            Bot.Lend(game, names[1..]);
            var (isWon, seconds, stars) = Bot.Fight(game, tapEvery, aims);
            lost = isWon ? 0 : lost + 1;
            tell(FormattableString.Invariant($"{who} {stage} {isWon} {seconds:0.0} {stars}"));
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
}
