namespace Quillmark.Game.Tests;

/// <summary>The server's rules for the town: the player can't use what he doesn't own, get what he can't pay, or pay twice.</summary>
public sealed class TownRulesTests : IDisposable
{
    readonly ScriptHost rules = new(static name => File.ReadAllBytes($"{Device.AssetsPath}/Server/{name}.lua"));

    public TownRulesTests()
    {
        rules.DoFile("Rules");
        rules.DoString("""
            P = Players.Complete({}, 'Ada')
            for step = 1, 6 do Players.Give(P, Prizes.At(P, 'normal', step).id, 1) end
            table.insert(P.cards, { id = 6, level = 1 })
            """);
    }

    public void Dispose() => rules.Dispose();

    object? Do(string text) => rules.DoString(text).FirstOrDefault();

    [Theory]
    [InlineData("'formation', 10001, 1", "nobody fights who isn't owned")]
    [InlineData("'formation', 10002, 10", "there is no tenth place")]
    [InlineData("'formation', 10002, 0", "nobody leaves the line-up without another one")]
    [InlineData("'nine', 10002, 0", "nor the nine; until he chooses them, they are those of the wall")]
    [InlineData("'hand', 10002, 1", "a hero is no card")]
    [InlineData("'passives', 4, 1", "a card of the hand can't stand behind it, too")]
    [InlineData("'passives', 6, 1", "nobody aims a card behind another one")]
    [InlineData("'hand', 310, 1", "a card that isn't owned")]
    [InlineData("'fitted', 22003, 3", "a trigger has its own place")]
    [InlineData("'cannon', 12, 1", "a cannon that isn't owned")]
    [InlineData("'guards', 10002, 1", "the hall needs no guards")]
    [InlineData("'guards', 10002, 6", "a house that isn't built yet")]
    [InlineData("'gold', 3, 1", "no such choice")]
    [InlineData("'heroes', 10002, 1", "what is owned is no choice")]
    public void RefusedChoicesChangeNothing(string choice, string why)
    {
        var before = Do("return require('cjson').encode(P)");
        Assert.True(Do($"return Town.Fit(P, {choice})") is false, why);
        Assert.Equal(before, Do("return require('cjson').encode(P)"));
    }

    [Fact]
    public void TakingAnOccupiedPlaceSwapsTheTwo()
    {
        Assert.Equal("10204 10002 10301", Do("Town.Fit(P, 'formation', 10002, 2) return table.concat(P.formation, ' ', 1, 3)"));
        Do("table.insert(P.heroes, { id = 10001, level = 1 }) table.insert(P.cards, { id = 1, level = 1 })");
        Assert.Equal("10001 10002 10301", Do("Town.Fit(P, 'formation', 10001, 1) return table.concat(P.formation, ' ', 1, 3)"));
        Assert.Equal("1", Do("Town.Fit(P, 'passives', 1, 4) return table.concat(P.passives, ' ')"));
        Assert.Equal("1 102 5 104 308/",
            Do("Town.Fit(P, 'hand', 1, 1) return table.concat(P.hand, ' ') .. '/' .. table.concat(P.passives, ' ')"));
        Do("for place, id in ipairs { 113, 110 } do table.insert(P.cards, { id = id, level = 1 }) Town.Fit(P, 'passives', id, place) end");
        Assert.Equal("1 102 113 104 308/5 110",
            Do("Town.Fit(P, 'passives', 5, 1) return table.concat(P.hand, ' ') .. '/' .. table.concat(P.passives, ' ')"));
        Assert.Equal("10002/", Do("Town.Fit(P, 'guards', 10002, 3) Town.Fit(P, 'guards', 10002, 4)" +
            "return table.concat(P.buildings[4].guards, ' ') .. '/' .. table.concat(P.buildings[3].guards, ' ')"));
    }

    [Fact]
    public void TeamBattlesUseTheWallsHeroesUntilThePlayerChoosesOthers()
    {
        const string teams = "return table.concat(Town.Nine(P), ' ', 1, 2) .. '/' .. table.concat(P.formation, ' ', 1, 2)";
        Assert.Equal("10204 10301/10204 10002", Do("Town.Fit(P, 'formation', 10002, 2) " + teams));
        Assert.Equal("10002 10301/10204 10002", Do("Town.Fit(P, 'nine', 10002, 1) " + teams));
        Assert.Equal("10002 10301/10002 10204", Do("Town.Fit(P, 'formation', 10002, 1) " + teams));
    }

    [Fact]
    public void UnusedCardsReachTheLevelOfTheWeakestOneInTheHand()
    {
        Do("P.level, P.gold, P.items['103'] = 20, 99999, 9999 for i, id in ipairs(P.hand) do Players.Strengthen(P, 'cards', id, 3 + i) end");
        Assert.Equal(5.0, Do("return Players.Find(P.cards, 6).level"));
    }

    [Fact]
    public void TheHallGrowsForGoldAfterTheFirstStageAndOpensHouses()
    {
        Assert.Null(Do("P.gold = 5000 return Town.Raise(P, 1)"));
        Assert.Null(Do("return Town.Raise(P, 4)"));
        Assert.Null(Do("P.stage = { difficulty = 1, big = 1, small = 2 } P.gold = 299 return Town.Raise(P, 1)"));
        Assert.Equal(299.0, Do("return P.gold"));
        Assert.Equal("5 6", Do("P.gold = 300 return table.concat(Town.Raise(P, 1), ' ')"));
        Assert.Equal(0.0, Do("return P.gold"));
        Assert.Null(Do("P.gold = 99999 return Town.Raise(P, 1)"));
    }

    [Fact]
    public void FiveVictoriesAreOneThrowAndEachThrowIsOnePrize()
    {
        Assert.Null(Do("P.stage.small = 4 P.throws = 5 return Town.Throw(P)"));
        Do("table.insert(P.buildings, { id = 6, level = 1, guards = {} }) P.throws = 0 Battles.Answer(P, { mode = 'hero', win = false })");
        Assert.Null(Do("return Town.Throw(P)"));
        Assert.Equal("0 1 1 5", Do("""
            P.throws = 4
            local before = Players.View(P)
            Battles.Answer(P, { mode = 'hero', win = true })
            local after = Players.View(P)
            return ('%d %d %d %d'):format(before.throws, before.untilThrow, after.throws, after.untilThrow)
            """));
        for (var i = 0; i < 100; i++)
            Assert.True(Do("""
                P.throws = 5
                local before, answer = Players.View(P), Town.Throw(P)
                local item, sum = answer.items[1], answer.numbers[1] + answer.numbers[2]
                local got = item.id == 1 and P.gold - before.gold or P.items[tostring(item.id)]
                return sum >= 2 and sum <= 12 and got >= item.num and item.num > 0 and P.throws == 0 and not Town.Throw(P)
                """) is true);
    }

    /// <summary>The answer was lost with the connection, so the game asks again.</summary>
    [Fact]
    public void TheSameRequestTwiceIsPaidOnce()
    {
        Do("""
            pb = require "pb"
            Load('{"Ada":{"gold":1000,"throws":9,"stage":{"difficulty":1,"big":1,"small":4}}}')
            function ask(kind, message, fields)
              local answer = Receive(1, kind, pb.encode(message, fields))[1]
              local _, _, name = pb.field("ToClient", answer[2])
              return pb.decode(name, answer[3])
            end
            ask(1, "Login", { name = "Ada" })
            """);
        const string Raise = """
            local a = ask(3002, 'Build', { number = 1, id = 1 })
            return a.player.gold .. ' ' .. a.player.buildings[1].level .. ' ' .. #a.opened
            """;
        Assert.Equal("700 2 2", Do(Raise));
        Assert.Equal("700 2 2", Do(Raise));
        const string Throw = """
            local a = ask(3001, 'Throw', { number = 2 })
            return a.player.throws .. table.concat(a.numbers) .. a.player.gold .. #a.player.items
            """;
        Assert.Equal(Do(Throw), Do(Throw));
    }

    /// <summary>In older progress, the first things of each list were those in use.</summary>
    [Fact]
    public void OlderProgressKeepsTheCardsAndFairiesInUse()
    {
        Do("""
            P = Players.Complete({ cards = { { id = 9, level = 4 }, { id = 3, level = 2 } }, fairies = { { id = 2, level = 1 } },
              cannon = { id = 13, level = 5, bullet = 1 }, passives = { 362, 423, 1 } }, "Ada")
            """);
        Assert.Equal("9 3/2/13/5",
            Do("return table.concat(P.hand, ' ') .. '/' .. P.beside[1] .. '/' .. P.cannon .. '/' .. P.cannons[1].level"));
        // The first two of these cards only work when they are played from the hand, so they can't stay behind another card.
        Assert.Equal("1", Do("return table.concat(P.passives, ' ')"));
    }
}
