namespace Quillmark.Soak;

/// <summary>
/// The campaign as somebody new lives it: he taps, plays the cards he can pay, spends what he earns on what he fights with, and tries a lost
/// stage again. Tells of every battle its stage, whether it was won, and its seconds.
/// </summary>
static class Campaign
{
    const string Idle = "idle", Thrifty = "thrifty";

    /// <summary>By their names, how many steps they let pass between two taps; there are 25 in a second.</summary>
    static readonly Dictionary<string, int> Players = new() { [Idle] = 0, ["calm"] = 25, [Thrifty] = 25, ["frantic"] = 3 };

    const string SpendOnAll = """
        local function buy(button, things, isWanted)
          for _, thing in ipairs(things) do
            if not isWanted or isWanted(thing.id) then button(thing.id, 1) end
          end
        end
        buy(InBattleEquipLvUpBtnClick, Player.equipment)
        buy(InBattleHeroLvUpBtnClick, Player.heroes, Player.IsInFormation)
        buy(InBattleTreasureLvUpBtnClick, Player.cards)
        buy(InBattleFairyLvUpBtnClick, Player.fairies)
        IsAnswered = false
        Network.On(ProtoMsgDefine.S2C_REALTIME, function() IsAnswered = true end)
        Network.Send(ProtoMsgDefine.C2S_HEARTBEAT, {})
        """;

    public static void Play(int player, int stages, string kind, Action<string> tell)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn($"Player {player}");
        // Who can't get on gives up.
        for (var battle = 0; battle < stages * 3; battle++)
        {
            var stage = Stage(game);
            if (stage > stages)
                break;
            BattleManager.TimeSeed = () => player * 7919 + battle;
            var (isWon, seconds) = Fight(game, Players[kind]);
            tell(FormattableString.Invariant($"{stage} {isWon} {seconds:0.0}"));
            if (kind is Idle or Thrifty)
                continue;
            game.Script(SpendOnAll);
            game.Until(() => game.Script("return IsAnswered") is true, "the server has answered");
        }
        foreach (var error in game.Errors.Distinct())
            tell(error);
    }

    static int Stage(GameRun game) =>
        Convert.ToInt32(game.Script("return (Player.stage.difficulty - 1) * 200 + Player.stage.small"));

    static (bool IsWon, double Seconds) Fight(GameRun game, int tapEvery)
    {
        game.Script("Battles.Start(1)");
        game.Until(static () => BattleManager.Instance.Exists(), "the battle is there");
        var (battle, screen, hud) = (BattleManager.Instance!, BattleUIManager.Instance, new SilentHud());
        BattleUIManager.Instance = hud;
        BattleInput.Source = tapEvery == 0 ? static _ => default : BattleLab.Player(battle, tapEvery);
        game.Until(() =>
        {
            GameData.battleSpeed = 25;
            return hud.ResultScreen != null;
        }, "the battle ends");
        var result = (hud.Won, (double)battle.BattleTime);
        BattleUIManager.Instance = screen;
        game.UntilScreen("BattleUIManagerNew");
        game.Click("BattleUIManagerNew/Top/Return");
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.UntilScreen("MainPanel");
        return result;
    }
}
