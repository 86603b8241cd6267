namespace Quillmark.Game.Tests;

/// <summary>Following the game's advice must come to an end, and no advice may undo an earlier one.</summary>
public sealed class AdviceTests : IDisposable
{
    readonly GameRun game = new GameRun().WithPlayer("Ada", 42).StartServices().Start().LogIn("Ada");

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Whatever is in the player's hand, the advised card shows its tick afterwards, and no other card that is good in this land leaves the
    /// hand.
    /// </summary>
    [Fact]
    public void AnAdvisedCardEntersTheHandWithoutReplacingAGoodOne() => Assert.Equal("", game.Script("""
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

    /// <summary>Follows the advice for five heroes at the wall and for nine in three rows, each time with other levels.</summary>
    [Fact]
    public void TheAdviceForALineUpComesToAnEnd() => Assert.Equal("", game.Script("""
        local ids, faults, byName = {}, {}, {}
        for id, row in pairs(GetTableData("HeroConfig")) do
          ids[#ids + 1] = id
          byName[row.name] = id
        end
        table.sort(ids)
        function Network.Place() end
        local function isClose(place)
          local role = GetTableData("HeroConfig", Player.formation[place], "role")
          return role == "guard" or role == "blade"
        end
        local function follow(try, takesNext)
          for _ = 1, 40 do
            if not takesNext() then
              return
            end
          end
          faults[#faults + 1] = try
        end
        for try = 1, 300 do
          Player.heroes, Player.formation, Player.nine = {}, {}, {}
          for i = 1, 9 + try % 20 do
            local id = ids[(try * 7 + i) % #ids + 1]
            Player.heroes[i] = { id = id, level = 1 + (try * i * 13) % 60 }
            if i <= 9 then
              Player.formation[i], Player.nine[10 - i] = id, id
            end
          end
          Player.newest = { list = "heroes", id = Player.heroes[#Player.heroes].id }
          follow(try, function()
            local hero, place = Spots.Better(Spots.wall)
            if hero then
              Spots.Put(Spots.wall, hero.id, place)
            end
            return hero
          end)
          -- Whoever fights up close and stands on the wall changes places with somebody in front.
          follow(try, function()
            local told, name = Spots.wall:Hint()
            for _, place in ipairs { 1, 3, 5 } do
              if told == "tooHigh" and not isClose(place) then
                Spots.Put(Spots.wall, byName[name], place)
                break
              end
            end
            return told == "tooHigh"
          end)
          local task = { foes = { ids[try % #ids + 1], ids[try * 3 % #ids + 1] }, rule = ({ 20341, 20342, 20343, 20351 })[try % 5] }
          follow(try, function()
            local change = Plans.Change(Player.nine, task)
            if change then
              Spots.Put(Spots.nine, change.id, change.place)
            end
            return change
          end)
        end
        return table.concat(faults, " ")
        """));

    /// <summary>The reason for bringing a hero names the foes' element only if his own beats it, not if theirs beats the replaced hero's.</summary>
    [Theory]
    [InlineData("Thor", "true")]
    [InlineData("Sun Wukong", "false")]
    public void AHintNamesTheFoesElementOnlyIfTheNewHeroBeatsIt(string foe, string isTold) => Assert.Equal(isTold, game.Script($$"""
        local ids = {}
        for id, row in pairs(GetTableData("HeroConfig")) do
          ids[row.name] = id
        end
        Player.heroes = { { id = ids["Thor"], level = 1 }, { id = ids["Sun Wukong"], level = 7 } }
        local why = Plans.Why({ id = ids["Sun Wukong"], other = ids["Thor"], place = 6 }, { foes = { ids["{{foe}}"] } })
        return tostring(why == Texts.Get("whyElement", "Sun Wukong"))
        """));

    /// <summary>Whatever helps most, a way has its dot until nothing there can be raised any more.</summary>
    [Fact]
    public void AWayHasADotAsLongAsSomethingThereCanBeRaised() => Assert.Equal("1111 0111 0011 0001 0000", game.Script("""
        Player.newest, Player.gold, Player.throws = nil, 0, 0
        local first, last, seen = Growth.HeroesWay, Growth.FairiesWay, {}
        local function price(way, all)
          for _, one in ipairs(Growth.Fighting(way)) do
            one.thing.priceOfAll = all
          end
        end
        local function look()
          Screen.Top():Show()
          local dots = ""
          for way = first, last do
            dots = dots .. (Screen.Top():Find("Ways/Way" .. way .. "/New").Active and 1 or 0)
          end
          seen[#seen + 1] = dots
        end
        for way = first, last do
          price(way, 1)
        end
        look()
        for way = first, last do
          price(way, 0)
          look()
        end
        return table.concat(seen, " ")
        """));

    /// <summary>The page to which a dot leads begins with something that can be raised, even if it is the last one there.</summary>
    [Fact]
    public void AWayWithADotBeginsWithSomethingToRaise()
    {
        game.Script("Player.newest = nil Screen.Open('GrowPanel', { way = Growth.HeroesWay })");
        game.UntilScreen("GrowPanel");
        Assert.Equal("true true true true", game.Script("""
            local found = {}
            for way = Growth.HeroesWay, Growth.FairiesWay do
              local last
              for _, one in ipairs(Growth.Fighting(way)) do
                one.thing.priceOfAll = 0
                last = (not last or one.place > last.place) and one or last
              end
              last.thing.priceOfAll = 1
              Screen.Top():Show { way = way }
              found[#found + 1] = tostring(Screen.Top().chosen == last.id)
            end
            return table.concat(found, " ")
            """));
    }

    /// <summary>The hall's next level opens houses or lets others grow on. While no house waits for that, gold goes into a house.</summary>
    [Theory]
    [InlineData(0, "2 nil false")]
    [InlineData(7, "1 1 true")]
    public void TheHallIsAdvisedOnlyIfAHouseWaitsForIt(int hallNeeded, string advised) => Assert.Equal(advised, game.Script($"""
        Player.gold, Player.throws = 1e6, 0
        for id, house in ipairs(Player.buildings) do
          house.level, house.price, house.needs = 6, id * 100, 0
        end
        Player.buildings[3].needs = {hallNeeded}
        return ("%d %s %s"):format(Growth.Buildable().id, tostring(Growth.Caller()), tostring(Kinds.buildings.All()[1].grows))
        """));

    /// <summary>A dot on everything says nothing: only the mode that is worth today's time has one, and the town's strip names it.</summary>
    [Fact]
    public void OneModeOfTheDayIsMarked()
    {
        Assert.Equal("damageLadder 1 hard hero climbTower", game.Script("""
            Player.stage.big, Player.day = 1, 0
            Screen.Top():Show()
            local first = Battles[Battles.OfToday()].mode
            local dots = 0
            for group = 1, 4 do
              dots = dots + (Screen.Top():Find("Leaves/Others/Groups/Group" .. group .. "/New").Active and 1 or 0)
            end
            Player.best.damageLadder = 5
            local second = Battles[Battles.OfToday()].mode
            -- In a later land or on a later day another one is marked, even if he has left this one alone.
            Player.stage.big = 3
            local third = Battles[Battles.OfToday()].mode
            Player.stage.big, Player.day = 1, 1
            return ("%s %d %s %s %s"):format(first, dots, second, third, Battles[Battles.OfToday()].mode)
            """));
        // A mode in which he has only lost isn't the mode of the day.
        Assert.Equal("", game.Script("""
            local faults = {}
            for i = 2, #Battles do
              Player.scores[Battles[i].mode] = not Battles[i].steps and 1000 or nil
              Battles.Lost(i, "Old Fang")
            end
            for day = Player.day, Player.day + 30 do
              Player.day = day
              local i = Battles.OfToday()
              faults[#faults + 1] = i and Battles.IsNew(i) and Battles[i].mode or nil
            end
            return table.concat(faults, " ")
            """));
        // When the player knows all modes, each day has its own, until he has fought there.
        Assert.Equal("true true true", game.Script("""
            for i = 2, #Battles do
              Player.best[Battles[i].mode] = 1
            end
            local modes, count, isNew = {}, 0, true
            for day = Player.day, Player.day + 30 do
              Player.day = day
              local i = Battles.OfToday()
              isNew = isNew and Battles.Thing(i) ~= nil
              count = count + (modes[i] and 0 or 1)
              modes[i] = true
            end
            local i = Battles.OfToday()
            Battles[i].start = function() end
            Battles.Start(i)
            return ("%s %s %s"):format(tostring(isNew), tostring(count > 5), tostring(Battles.OfToday() == nil))
            """));
    }

    [Fact]
    public void TheLastUntriedModeSharesTheDaysWithTheOthers() => Assert.Equal("guildHunt 5, others 5", game.Script("""
        for i = 2, #Battles do
          Player.best[Battles[i].mode] = Battles[i].mode ~= "guildHunt" and 1 or nil
        end
        local own, others = 0, 0
        for day = 1, 10 do
          Player.day = day
          local i = Battles.OfToday()
          own, others = own + (Battles.IsNew(i) and 1 or 0), others + (Battles.Thing(i) and not Battles.IsNew(i) and 1 or 0)
        end
        return ("guildHunt %d, others %d"):format(own, others)
        """));
}
