namespace Quillmark.Game.Tests;

/// <summary>One tap puts a card into the hand, and the next one removes it.</summary>
public sealed class HandTests
{
    const string Hand = "return table.concat(Player.hand, ' ')";

    [Fact]
    public void AdviceSwapsNewAndSuitableCardsIntoTheHandAndBack()
    {
        using var game = new GameRun().WithPlayer("Ada", 42).StartServices().Start();
        // A land's own cards must be won before the land begins.
        Assert.Equal("", game.LogIn("Ada").Script("""
            local late = {}
            for land, row in ipairs(GetTableData("StageBigConfig")) do
              for _, win in ipairs(Player.waiting) do
                local thing = GetTableData("ItemConfig", win.item)
                for _, card in ipairs(land > 1 and row.cards or {}) do
                  late[#late + 1] = thing.list == "cards" and thing.thing == card and not (win.mode == "normal" and win.step <= land * 10 - 9) and card or nil
                end
              end
            end
            return table.concat(late, " ")
            """));

        Assert.Equal("4 102 5 104 308", game.Script(Hand));
        game.Script("Hand.Swap(1)");
        game.Until(() => game.Script(Hand) is "4 102 5 104 1", "a shield for the wall has the place of the other one");
        Assert.Equal(game.Says("bringBack", "Bastion"), game.Script("return Hand.SwapText(1)"));
        game.Script("Hand.Swap(1)");
        game.Until(() => game.Script(Hand) is "4 102 5 104 308", "it is back");

        game.Script("Screen.Open('BattleCard', { battle = 1 })");
        game.UntilScreen("BattleCard");
        Assert.Equal("Crystal Wall", GameRun.Text("BattleCard/Leaves/Own/Good/Name"));
        game.Click("BattleCard/Leaves/Own/Good");
        game.Until(() => game.Script(Hand) is "4 102 5 104 225", "the land's card is there");
        game.Click("BattleCard/Leaves/Own/Good");
        game.Until(() => game.Script(Hand) is "4 102 5 104 308", "it has left");
        Assert.Empty(game.Errors);
    }
}
