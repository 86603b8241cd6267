namespace Quillmark.Game.Tests;

/// <summary>The server's rules for prizes: each thing comes once, as promised, and not from battles that aren't open yet.</summary>
public sealed class PrizeTests : IDisposable
{
    readonly ScriptHost rules = new(static name => File.ReadAllBytes($"{Device.AssetsPath}/Server/{name}.lua"));

    public PrizeTests()
    {
        rules.DoFile("Rules");
        rules.DoString("""
            P = Players.Complete({}, 'Ada')
            function Win(step, difficulty)
              return Battles.Answer(P, { mode = 'normal', stage = { difficulty = difficulty or 1, big = 1, small = step }, stars = 3 })
            end
            function Owned()
              return #P.heroes + #P.cards + #P.triggers + #P.sets + #P.fairies + #P.cannons
            end
            """);
    }

    public void Dispose() => rules.Dispose();

    object? Do(string text) => rules.DoString(text).FirstOrDefault();

    [Fact]
    public void AStageGivesWhatItsCardPromisedOnce()
    {
        Assert.Equal("cards 102",
            Do("Promised = Battles.Promises(P).normal.items[3].id return table.concat({ Prizes.Thing(Promised) }, ' ')"));
        Assert.Equal(true, Do("""
            local chest = Battles.Answer(P, { mode = 'bossDrop', stage = { difficulty = 1, big = 1, small = 1 } })
            return chest.items[3].id == Promised and not Players.Find(P.cards, 102)
            """));
        Assert.Equal(true, Do("Win(1) return Players.Find(P.cards, 102) ~= nil"));
        Assert.Equal(true, Do("local had = Owned() Win(1) return Owned() == had"));
        Assert.Equal("4 102", Do("return table.concat(P.hand, ' ')"));
        Assert.Equal(true, Do("return Battles.Promises(P).normal.items[3].id ~= Promised"));
    }

    /// <summary>If only the boss was killed, all the gold comes in one report.</summary>
    [Fact]
    public void TheHardestStagePaysAllTheGoldThatItsCardPromised() => Assert.Equal(0.0, Do("""
        P.stage = { difficulty = 3, big = 20, small = 200 }
        local gold, before = Battles.Promises(P).normal.items[1], P.gold
        Battles.Answer(P, { mode = 'gains', gains = { exp = 0, items = { gold } } })
        return before + gold.num - P.gold
        """));

    /// <summary>Dust alone decides how fast a player grows: each land pays the gold for all levels that its dust can buy.</summary>
    [Fact]
    public void GoldIsNeverShortInTheCampaign() => Assert.Equal("", Do("""
        local short = {}
        for land = 1, 60 do
          local stage, gold, dust = { difficulty = math.ceil(land / 20), big = (land - 1) % 20 + 1 }, 0, 0
          local function take(items)
            for _, item in ipairs(items) do
              gold, dust = gold + (item.id == 1 and item.num or 0), dust + (item.id > 100 and item.id < 105 and item.num or 0)
            end
          end
          for small = stage.big * 10 - 9, stage.big * 10 do
            stage.small, P.stars[stage.difficulty .. '-' .. small] = small, 3
            take(Battles.Answer(P, { mode = 'bossDrop', stage = stage }).items)
            for _, group in ipairs(Battles.Answer(P, { mode = 'drops', stage = stage }).groups) do
              take(group.items)
            end
          end
          for chest = 1, 3 do
            take(Battles.OpenChest(P, { difficulty = stage.difficulty, big = stage.big, chest = chest }).items)
          end
          short[#short + 1] = gold < require('Modes').GoldOf(dust, stage) and land or nil
        end
        return table.concat(short, ' ')
        """));

    /// <summary>The card has the level that was promised before the battle, even if the player reaches a new level in it.</summary>
    [Fact]
    public void ANewCardIsAsStrongAsItWasPromised() => Assert.Equal("3 3", Do("""
        Win(1)
        P.cards[1].level, P.level, P.seasoned = 9, 5, 5
        local promised = Players.View(P).newcomers.cards
        P.level = 8
        Win(2)
        return ('%d %d'):format(promised, Players.Find(P.cards, 5).level)
        """));

    /// <summary>
    /// Dust for heroes comes first, then for cards, the forge and the fairies. No other battle and no throw gives a dust that is still
    /// unknown.
    /// </summary>
    [Fact]
    public void TheFirstVictoriesBringOneKindOfDustAfterTheOther() => Assert.Equal("101 103 102 104", Do("""
        local met, unknown = {}, {}
        for stage = 1, 4 do
          for mode, prize in pairs(Battles.Promises(P)) do
            local dust = mode ~= 'normal' and prize.items[2] and prize.items[2].id
            unknown[#unknown + 1] = dust and dust ~= 101 and not met[dust] and mode or nil
          end
          for _, prize in ipairs(Town.Prizes(P)) do
            unknown[#unknown + 1] = prize.id > 101 and not met[prize.id] and 'dice' or nil
          end
          met[stage] = Battles.Promises(P).normal.items[2].id
          met[met[stage]] = true
          Win(stage)
        end
        return table.concat(#unknown > 0 and unknown or met, ' ', 1, #unknown > 0 and #unknown or 4)
        """));

    /// <summary>Each victory pays for a next level of something, without savings and without the gifts of new levels.</summary>
    [Fact]
    public void EachVictoryInTheFirstLandPaysForALevel() => Assert.Equal("", Do("""
        local dusts, poor = { heroes = '101', cards = '103', equipment = '102' }, {}
        local function last(list)
          local last = P[list][1]
          for i = 2, math.min(5, #P[list]) do
            last = P[list][i].level < last.level and P[list][i] or last
          end
          return last
        end
        for step = 1, 10 do
          local stage, won, pays = { difficulty = 1, big = 1, small = step }, {}, false
          for _, group in ipairs(Battles.Answer(P, { mode = 'drops', stage = stage }).groups) do
            won[#won + 1] = group.items[1]
          end
          won[#won + 1] = Battles.Answer(P, { mode = 'bossDrop', stage = stage }).items[2]
          for list, dust in pairs(dusts) do
            while Players.Strengthen(P, list, last(list).id, 1) > 0 do end
            P.items[dust], P.gold = 0, 1000
          end
          Battles.Answer(P, { mode = 'gains', gains = { exp = 0, items = won } })
          for list, dust in pairs(dusts) do
            pays = pays or P.items[dust] >= Players.Price(last(list).level)
          end
          poor[#poor + 1] = not pays and step or nil
          Win(step)
        end
        return table.concat(poor, ' ')
        """));

    /// <summary>Victories in other modes don't change it.</summary>
    [Fact]
    public void APromisedPrizeStaysUntilItIsWon()
    {
        Assert.Equal(true, Do("""
            Win(1) Win(2)
            local before = Battles.Promises(P)
            Battles.Answer(P, { mode = 'hard', id = 1, win = true })
            local after = Battles.Promises(P)
            return before.hunt.items[2].id == after.hunt.items[2].id and before.hard.items[2].id ~= after.hard.items[2].id
            """));
    }

    /// <summary>A hero's page names the step that brings him; this holds for steps that the player has skipped, too.</summary>
    [Fact]
    public void EachStepBringsTheHeroWhosePageNamesIt() => Assert.Equal("", Do("""
        P.stage.small = 120
        local wrong = {}
        local function has(item)
          return Players.Find(P.heroes, select(2, Prizes.Thing(item)))
        end
        for _ = 1, 6 do
          local step, told = Battles.Steps(P).hard, nil
          for _, waits in ipairs(Prizes.List(P)) do
            told = waits.mode == 'hard' and waits.step == step and not has(waits.item) and waits.item or told
          end
          Battles.Answer(P, { mode = 'hard', id = step, win = true, stars = 3 })
          wrong[#wrong + 1] = not (told and has(told)) and step or nil
        end
        return table.concat(wrong, ' ')
        """));

    [Theory]
    [InlineData("Win(7)", "a stage that is still far away")]
    [InlineData("Win(1, 2)", "another difficulty")]
    [InlineData("Battles.Answer(P, { mode = 'gains', gains = { exp = 0, items = { { id = 100106, num = 1 } } } })",
        "a card out of a monster's pocket")]
    [InlineData("Battles.Answer(P, { mode = 'gains', gains = { exp = 0, items = { { id = 10001, num = 30 } } } })",
        "a hero out of a monster's pocket")]
    [InlineData("Battles.Answer(P, { mode = 'hard', id = 1, win = false })", "a defeat")]
    public void OnlyAnEarnedVictoryBringsNewThings(string report, string why)
    {
        Assert.True(Do($"local had = Owned() {report} return Owned() == had") is true, why);
    }

    [Fact]
    public void StarsOfAStageNotYetReachedOpenNoChest()
    {
        Assert.Null(Do("for step = 11, 20 do Win(step) end return Battles.OpenChest(P, { difficulty = 1, big = 2, chest = 3 })"));
        Assert.NotNull(Do("for step = 1, 10 do Win(step) end return Battles.OpenChest(P, { difficulty = 1, big = 1, chest = 3 })"));
    }

    /// <summary>Compares the dust of each chest with the mean of the land's ten stages, for all difficulties.</summary>
    [Fact]
    public void AChestIsWorthMoreThanAWinOfItsLand() => Assert.Equal("", Do("""
        local poor = {}
        for way = 1, 3 do
          for land = 1, 20 do
            local won = 0
            for small = land * 10 - 9, land * 10 do
              P.stage = { difficulty = way, big = land, small = small }
              P.stars[way .. '-' .. small] = 3
              won = won + Battles.Answer(P, { mode = 'bossDrop', stage = P.stage }).items[2].num
              for _, group in ipairs(Battles.Answer(P, { mode = 'drops', stage = P.stage }).groups) do
                won = won + (group.items[1].id > 1 and group.items[1].num or 0)
              end
            end
            for chest = 1, 3 do
              local dust = Battles.OpenChest(P, { difficulty = way, big = land, chest = chest }).items[2].num
              poor[#poor + 1] = dust <= won / 10 and ('%d-%d-%d'):format(way, land, chest) or nil
            end
          end
        end
        return table.concat(poor, ' ')
        """));

    /// <summary>In the harder difficulties the boss keeps the level that he has at the end of the first one.</summary>
    [Fact]
    public void TheWorldsBossIsWorthNoMoreThanHisLevel() => Assert.Equal(true, Do("""
        local function worth(difficulty, small)
          P.stage = { difficulty = difficulty, big = small / 10, small = small }
          local items = Battles.Promises(P).worldPVE.items
          return items[1].num + items[2].num
        end
        return worth(1, 100) < worth(1, 200) and worth(3, 200) == worth(1, 200)
        """));

    /// <summary>A player who has wounded the boss before has already got a part of its gold.</summary>
    [Fact]
    public void TheWorldsBossPaysWhatItPromises() => Assert.Equal(true, Do("""
        P.stage.small, P.worldBossLeft = 30, .27
        local gold = Battles.Promises(P).worldPVE.items[1].num
        return Battles.Answer(P, { mode = 'worldPVE', win = true, left = 0 }).items[1].num == gold
        """));

    /// <summary>
    /// At the highest level a full bar gives dust instead of a level, and starts again. Older progress may have far more experience than
    /// fits into it.
    /// </summary>
    [Fact]
    public void TheHighestLevelIsNeverExceeded() => Assert.Equal("120 23000 1", Do("""
        P.level, P.exp = 120, 5e6
        P = Players.Complete(P, 'Ada')
        local full, dust = P.exp, P.items['101']
        local isHigher = Players.AddExp(P, 23000)
        return ('%d %d %d'):format(P.level, P.exp, not isHigher and full == Players.ExpFor(120) and P.items['101'] > dust and 1 or 0)
        """));

    /// <summary>Reports during a battle don't count for the dice, even if they claim a victory.</summary>
    [Theory]
    [InlineData("gains")]
    [InlineData("bossDrop")]
    [InlineData("drops")]
    [InlineData("defeat")]
    public void OnlyABattlesEndCountsForTheDice(string mode) =>
        Assert.Equal(0.0, Do($"Battles.Answer(P, {{ mode = '{mode}', win = true }}) return P.throws"));

    /// <summary>A record is shown as a victory, so it has to count as one.</summary>
    [Fact]
    public void ARecordInTheTrialCountsForTheDiceAndAWeakerTryDoesNot() => Assert.Equal("1 1", Do("""
        P.stage.small = 30
        local function try(damage) Battles.Answer(P, { mode = 'damageLadder', damage = damage }) return P.throws end
        return ('%d %d'):format(try(5000), try(4000))
        """));

    /// <summary>The server still has to answer: the game's screen waits for that.</summary>
    [Theory]
    [InlineData("hard")]
    [InlineData("hero")]
    [InlineData("damageLadder")]
    [InlineData("worldPVE")]
    public void AReportOfALockedBattleChangesNothing(string mode)
    {
        Assert.Equal("0 true", Do($$"""
            local before = require('cjson').encode(P)
            local answer = Battles.Answer(P, { mode = '{{mode}}', id = 1, damage = 1000, left = .5, win = true })
            return #answer.items .. ' ' .. tostring(require('cjson').encode(P) == before)
            """));
    }

    [Fact]
    public void AStepCantBeSkipped()
    {
        Assert.Equal("1 heroes", Do("""
            P.stage.small = 3
            local answer = Battles.Answer(P, { mode = 'hard', id = 30, win = true })
            return P.best.hard .. ' ' .. Prizes.Thing(answer.items[3].id)
            """));
    }

    /// <summary>The best number of stars is kept, and further victories give only a little gold.</summary>
    [Fact]
    public void AChallengeCanBeWonAgainForItsStars()
    {
        Assert.Equal("2 3 2 1 1", Do("""
            P.stage.small = 4
            local function win(id, stars) return Battles.Answer(P, { mode = 'hard', id = id, win = true, stars = stars }) end
            win(1, 1) win(2, 2)
            local again = win(1, 3)
            local third = win(1, 2)
            return ('%d %d %d %d %d'):format(P.best.hard, P.stars['hard-1'], P.stars['hard-2'], #again.items, third.items[1].id)
            """));
    }

    [Fact]
    public void AHarderRivalPaysMore() => Assert.Equal("2 60", Do("""
        P.stage.small = 30
        local one = Battles.Answer(P, { mode = 'hero', id = 1, win = true })
        local other = Battles.Answer(P, { mode = 'hero', id = 3, win = true })
        return ('%d %d'):format(other.items[1].num / one.items[1].num, other.scoreDelta)
        """));

    /// <summary>The player starts at a step that fits his strength. His next victories bring what he has skipped, one each.</summary>
    [Fact]
    public void ALateStartBeginsAtAFittingStepAndMissesNoPrize()
    {
        Assert.Equal("15 15", Do("""
            P.stage = { difficulty = 1, big = 11, small = 110 }
            local step = Battles.Steps(P).hard
            Battles.Answer(P, { mode = 'hard', id = 30, win = true })
            return step .. ' ' .. P.best.hard
            """));
        Assert.Equal("30 30", Do("""
            local had = #P.heroes
            for _ = 2, 30 do
              Battles.Answer(P, { mode = 'hard', id = Battles.Steps(P).hard, win = true })
            end
            return P.best.hard .. ' ' .. #P.heroes - had + 1
            """));
    }

    /// <summary>After a defeat the opponent and the prize stay the same, however far the player gets in the campaign meanwhile.</summary>
    [Fact]
    public void ADefeatKeepsTheOpponentAndThePrize() => Assert.Equal("as promised; further on", Do("""
        local function now() return Battles.Steps(P).skyPVE .. ' ' .. Battles.Promises(P).skyPVE.items[3].id end
        P.stage = { difficulty = 1, big = 6, small = 60 }
        local before, step = now(), Battles.Steps(P).skyPVE
        Battles.Answer(P, { mode = 'skyPVE', stage = { difficulty = 1, big = 5, small = step }, win = false })
        P.stage = { difficulty = 1, big = 7, small = 70 }
        local stays = now() == before
        Battles.Answer(P, { mode = 'skyPVE', stage = { difficulty = 1, big = 5, small = step }, win = true })
        return (stays and 'as promised' or now()) .. (Battles.Steps(P).skyPVE > step + 1 and '; further on' or '; stuck')
        """));

    [Fact]
    public void PrizesOfOlderVictoriesComeAtTheNextLogin() => Assert.Equal(11.0, Do("""
        local old = Players.Complete({ stage = { difficulty = 1, big = 2, small = 12 } }, 'Eve')
        return #old.heroes + #old.cards + #old.triggers + #old.sets + #old.fairies + #old.cannons - Owned()
        """));

    /// <summary>A player who always takes the last choice gets the same things in the end, each of them once.</summary>
    [Fact]
    public void ThePlayerSaysWhichOfThreePrizesComesFirst() =>
        Assert.Equal("0 choices at first, then 3; the rest refused; won as chosen; as many things", Do("""
        local function won(chooses)
          P = Players.Complete({}, 'Ada')
          local first, promised, refused = #Battles.Promises(P).normal.choices, true, not Town.Fit(P, 'prize', 100102, 0)
          local had, most = Owned(), 0
          for stage = 1, 200 do
            local choices = Battles.Promises(P).normal.choices
            most = math.max(most, #choices)
            local last = chooses and choices[#choices]
            refused = refused and not Town.Fit(P, 'prize', 999999, 0)
            if last then
              refused = refused and Town.Fit(P, 'prize', last, 0)
              promised = promised and Battles.Promises(P).normal.items[3].id == last and Win(stage).items[1].id == last
            else
              Win(stage)
            end
            P = Players.Complete(P, 'Ada')
          end
          return Owned() - had, first, most, promised, refused
        end
        local plain = won(false)
        local count, first, most, promised, refused = won(true)
        return ('%d choices at first, then %d; %s; %s; %s things'):format(first, most, refused and 'the rest refused' or 'anything taken', promised and 'won as chosen' or 'others won', plain == count and "as many" or "other")
        """));
}
