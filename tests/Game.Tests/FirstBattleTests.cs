namespace Quillmark.Game.Tests;

/// <summary>What a new player meets in his first battle, beside the battle itself.</summary>
public sealed class FirstBattleTests : IDisposable
{
    const string Hud = "BattleUIManagerNew";

    readonly GameRun game = new GameRun().StartServices().Start();

    public FirstBattleTests()
    {
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen(Hud);
        game.Until(static () => BattleManager.Instance is { started: true }, "the battle begins");
    }

    static bool IsPaused => BattleTLCManager.Instance!.interruption;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Drawer/Base/Tabs/Tab2")]
    [InlineData("Drawer/Base/Tabs/Tab6")]
    [InlineData("Drawer/Help")]
    public void NothingComesWhileAListOrTheHelpHidesTheFight(string button)
    {
        game.Click($"{Hud}/{button}");
        game.Until(static () => IsPaused, "the battle waits");
        var step = BattleManager.Instance.fixedNum;
        GameRun.Frames(60);
        Assert.Equal(step, BattleManager.Instance.fixedNum);

        Press(Key.Escape);
        game.Until(static () => !IsPaused, "the battle goes on");
        Assert.False(GeneralPopUpPanel.Instance!.SceneObject.Active);
        Assert.True(GameRun.Child($"{Hud}/Drawer/Magic").Active);

        // Who had paused it himself finds it so.
        Press(Key.Space);
        game.Click($"{Hud}/{button}");
        GameRun.Frames(30);
        Press(Key.Escape);
        GameRun.Frames(60);
        Assert.True(IsPaused);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void HintsWaitUntilThePlayerHasDoneWhatTheySay()
    {
        var commander = BattleManager.Instance.protagonist!;
        Hint("Tap an enemy: your gun aims there.");
        commander.Shoot(new Vector3(-10f, 0f, 0f));
        Hint("This card is ready. Tap it!");
        commander.UseMagic(0, new Vector3(-10f, 0f, 0f));
        Hint("Make a hero stronger. The battle waits.");
        game.Click($"{Hud}/Drawer/Base/Tabs/Tab2");
        ((BattleUIManager)BattleUIManager.Instance!).heroStrengthenItems[0].LvUpBtnClick();
        game.Until(() => game.Script("return Player.guide[33]") is true, "the last hint is done");
        Assert.False(GameRun.Child($"{Hud}/Moments/Hint").Active);
        Assert.Empty(game.Errors);

        void Hint(string text) => game.Until(() => GameRun.Child($"{Hud}/Moments/Hint").Active
            && GameRun.Text($"{Hud}/Moments/Hint/Band/Text") == text, text);
    }

    static void Press(Key key)
    {
        Input.ReportKey(key, true);
        GameRun.Frames(3);
        Input.ReportKey(key, false);
        GameRun.Frames(3);
    }
}
