namespace Quillmark.Game.Tests;

/// <summary>Cards come into the hand with one tap, and leave it with the next.</summary>
public sealed class HandTests
{
    const string Hand = "return table.concat(Player.hand, ' ')";

    [Fact]
    public void NewCardsAndThoseThatSuitALandComeAlong()
    {
        using var game = new GameRun().WithPlayer("Ada", 42).StartServices().Start();
        // What suits a land is won when it begins, at the latest.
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

    /// <summary>Whoever does what a land's card advises sees its tick, whatever he had in his hand, and loses nothing else that is good there.</summary>
    [Fact]
    public void AdviceThatWasTakenIsAtItsEnd()
    {
        using var game = new GameRun().WithPlayer("Ada", 42).StartServices().Start();
        Assert.Equal("", game.LogIn("Ada").Script("""
            local ids, faults = {}, {}
            for id in pairs(GetTableData("CardConfig")) do
              ids[#ids + 1] = id
            end
            table.sort(ids)
            Player.cards = {}
            for i, id in ipairs(ids) do
              Player.cards[i] = { id = id, level = 1 + i * 7 % 5 }
            end
            function Network.Place(_, id, place)
              Player.hand[place] = id
            end
            local function goodOnes(row)
              local count = 0
              for _, id in ipairs(row.cards) do
                count = count + (Player.PlaceIn("hand", id) and 1 or 0)
              end
              return count
            end
            for try = 1, 2000 do
              local land = try % 20 + 1
              local row = GetTableData("StageBigConfig", land)
              Player.stage = { difficulty = 1, big = land, small = land * 10 }
              Player.hand = { row.cards[try % 3] }
              while #Player.hand < 5 do
                local id = ids[(try * 31 + #Player.hand * 17) % #ids + 1]
                Player.hand[#Player.hand + 1] = Player.PlaceIn("hand", id) and ids[#Player.hand] or id
              end
              local good, had = Hand.GoodIn(land), goodOnes(row)
              if good and not Player.PlaceIn("hand", good) then
                Hand.Swap(good)
                if Hand.GoodIn(land) ~= good or goodOnes(row) ~= had + 1 then
                  faults[#faults + 1] = land
                end
              end
            end
            return table.concat(faults, " ")
            """));
    }
}
