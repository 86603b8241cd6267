namespace Quillmark.Soak;

/// <summary>
/// The campaign as somebody new lives it: he taps, plays the cards he can pay, spends what he earns on what he fights with, and tries a lost
/// stage again. Tells of every battle its stage, whether it was won, and its seconds.
/// </summary>
static class Campaign
{
    const string Idle = "idle", Thrifty = "thrifty";

    /// <summary>By their names, how many steps they let pass between two taps; there are 50 in a second.</summary>
    static readonly Dictionary<string, int> Players = new() { [Idle] = 0, ["calm"] = 50, [Thrifty] = 50, ["frantic"] = 6, ["once"] = 50 };

    /// <summary>Whoever plays on after so many defeats in a row has another idea of fun.</summary>
    const int Patience = 12;

    public static void Play(int player, int first, int last, string kind, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        Bot.Advance(game, first);
        for (int battle = 0, lost = 0; lost < Patience; battle++)
        {
            var stage = Bot.Stage(game);
            if (stage > last)
                break;
            BattleManager.TimeSeed = () => player * 7919 + battle;
            var (isWon, seconds) = Bot.Fight(game, Players[kind]);
            lost = isWon ? 0 : lost + 1;
            tell(FormattableString.Invariant($"{stage} {isWon} {seconds:0.0}"));
            if (kind is not (Idle or Thrifty))
                Bot.Spend(game);
            if (kind == "once")
                Bot.Advance(game, stage + 1);
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }
}
