namespace Quillmark.Game.Tests;

/// <summary>The game's own battles: its scenes, scripts and tables, and its server's answers.</summary>
public sealed class ModesInGameTests
{
    [Fact]
    public void EveryBattleIsFoughtToItsResult()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        foreach (var mode in Enum.GetValues<BattleMode>())
        {
            game.Click($"MainPanel/Menu/List/Rows/Mode{(int)mode + 1}");
            game.Until(static () => BattleManager.Instance.Exists(), $"the battle of {mode} is there");
            var scripts = BattleUIManager.Instance;
            var hud = new SilentHud();
            BattleUIManager.Instance = hud;
            game.UntilScreen("BattleUIManagerNew");
            game.Until(static () => BattleManager.Instance.started, $"{mode} starts");
            GameRun.Frames(100);
            GameData.jumping = GameData.onlyLogic = true;
            game.Until(() => hud.ResultScreen != null, $"{mode} has its result");
            BattleUIManager.Instance = scripts;
            game.Click("BattleUIManagerNew/Top/Return");
            game.Click("GeneralPopUpPanel/Two/Confirm");
            game.UntilScreen("MainPanel");
        }
        Assert.Empty(game.Errors);
    }
}
