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
            game.Fight(mode);
            game.UntilScreen("BattleUIManagerNew");
            game.Until(static () => BattleManager.Instance.started, $"{mode} starts");
            GameRun.Frames(100);
            GameData.jumping = GameData.onlyLogic = true;
            var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
            game.Until(() => result.SceneObject.Active && !result.tweening, $"{mode} has its result");
            GameData.jumping = GameData.onlyLogic = false;
            game.UntilScreen("ResultPanel");
            game.Click("ResultPanel/Leaves/Gains/Ways/Town");
            game.Until(static () => GameRun.IsOpen("MainPanel"), $"the player is back from {mode}");
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ACardIsAimedAndUsedWhereTheFingerLetsGo()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        game.Until(static () => BattleManager.Instance.started, "the battle starts");
        var battle = BattleManager.Instance;
        var place = battle.protagonist!.magicCards.FindIndex(static card => card is { markerType: MarkerType.Circle });
        var card = battle.protagonist.magicCards[place]!;
        game.Until(() => card.accTimeForCD >= card.CD && battle.protagonist.mana >= card.Cost, "the card is ready");

        var icon = GameRun.Child($"BattleUIManagerNew/Drawer/Magic/Card{place + 1}").Transform.Position;
        var from = UIRoot.Current!.Camera!.WorldToScreen(icon);
        Input.ReportPointer(new Vector2(from.X, from.Y), true);
        GameRun.Frames(3);
        var to = Camera.Main!.WorldToScreen(new Vector3(-10f, 0f, 2f));
        Input.ReportPointer(new Vector2(to.X, to.Y), true);
        GameRun.Frames(3);
        var marker = battle.markers[(int)MarkerType.Circle - 1];
        Assert.True(marker.Active);
        Assert.True(Vector3.Distance(new Vector3(-10f, 0f, 2f), marker.Transform.Position) < 0.1f);

        Input.ReportPointer(new Vector2(to.X, to.Y), false);
        GameRun.Frames(3);
        Assert.False(marker.Active);
        Assert.Single(card.useRecord);
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(BattleMode.Hero)]
    [InlineData(BattleMode.Adventure)]
    [InlineData(BattleMode.Hard)]
    public void AReplayIsTheSameBattle(BattleMode mode)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(mode);
        var first = EndOf(static () => { });
        BattleUIManager.Instance!.ReStart();
        Assert.Equal(first, EndOf(static () => GameData.battleSpeed = 3));
        BattleUIManager.Instance!.ReStart();
        Assert.Equal(first, EndOf(static () => GameData.jumping = GameData.onlyLogic = true));

        (int Step, ulong Digest) EndOf(Action setSpeed)
        {
            var old = BattleManager.Instance;
            game.Until(() => BattleManager.Instance is { started: true } battle && battle != old, "the battle starts");
            GameRun.Frames(50);
            setSpeed();
            game.Until(static () => BattleManager.Instance.ended, "the battle ends");
            return (BattleManager.Instance.fixedNum, BattleDigest.Of(BattleManager.Instance));
        }
    }
}
