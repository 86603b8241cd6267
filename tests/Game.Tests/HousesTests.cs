namespace Quillmark.Game.Tests;

/// <summary>What the player chooses in his houses is used in the next battle, and is still chosen after a restart.</summary>
public sealed class HousesTests
{
    const string Progress = """
        {"Ada":{"gold":5000,"stage":{"difficulty":1,"big":1,"small":4},
          "heroes":[{"id":10002,"level":1},{"id":10204,"level":1},{"id":10001,"level":3}],"formation":[10002,10204],
          "cards":[{"id":3,"level":1},{"id":4,"level":1},{"id":310,"level":2},{"id":1,"level":1}],"hand":[3,4],
          "fairies":[{"id":1,"level":1},{"id":4,"level":1}],"beside":[1],"cannons":[{"id":11,"level":1},{"id":13,"level":2}],
          "triggers":[{"id":22003,"level":1},{"id":23010,"level":1},{"id":24000,"level":1},{"id":22010,"level":1}]}}
        """;

    const string InBattle = """
        local info = getPlayerBattleInfo(0)
        local card = getMagicInfoByIndex(1, nil, 0)
        return table.concat({ getHeroDataByFormationAndIndex(2, 1).id, getHeroDataByFormationAndIndex(2, 2).id, card.id, card.passiveCard.id,
          getFairyDataByIndex(2).unitData.name, getCannon(nil).id, info.triggerData1.magicData.id }, " ")
        """;

    [Fact]
    public void NobodyStandsInTheFountain()
    {
        using var game = new GameRun();
        Edition.Skin = Skin.None;
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", Progress);
        game.StartServices().Start().LogIn("Ada");
        game.Script("Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = 1 })");
        game.Until(() => game.Script("return Player.buildings[1].level") is 2.0, "the hall has grown");
        game.Script("Network.Place('guards', 10204, 3)");
        game.Until(() => game.Script("return Player.buildings[3].guards[1]") is double, "somebody guards the heroes' hall");
        for (var visit = 0; visit < 30; visit++)
        {
            game.Script("Game.EnterTown()");
            game.UntilScreen("MainPanel");
            GameRun.Frames(20);
            Assert.All(MainSenceManager.Instance!.herosList,
                static hero => Assert.True(NavigationArea.Current!.IsFree(hero.Transform.Position)));
        }
        // Nobody walks through it either.
        const float basin = 3f;
        var fountain = MainSenceManager.Instance!.Transform.Find("Street")!.Find("fountain")!.Position;
        for (var look = 0; look < 400; look++)
        {
            GameRun.Frames(10);
            Assert.All(MainSenceManager.Instance!.herosList,
                hero => Assert.True(Space.Length(hero.Transform.Position - fountain) > basin, $"{hero.heroId} is in it"));
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>Raises the hall by its button, while a finger keeps dragging on the screen.</summary>
    [Theory]
    [InlineData(Skin.None)]
    [InlineData(Skin.SkyKorvane)]
    public void ARaisedHallIsCelebratedOnceAndTheTownWorksAgain(Skin edition)
    {
        using var game = new GameRun();
        Edition.Skin = edition;
        SafeFile.Write(game.ServiceFolder + "/progress.json", """{"Ada":{"gold":5000,"stage":{"difficulty":1,"big":2,"small":20}}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Player.guide[30] = true Screen.Top():ShowTown(true) HandleBuildingModelClick(1)");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Raise");
        foreach (var button in GameRun.Child("GrowPanel/Leaves/One/Raise").Components.OfType<IClickable>().ToArray())
            button.OnClick();
        game.Until(() => game.Script("return Player.buildings[1].level") is 2.0, "the hall has grown");
        for (var drag = 0; drag < 10; drag++)
            foreach (var (y, down) in new[] { (900f, true), (600f, true), (300f, true), (300f, false) })
            {
                Input.ReportPointer(new(360f, y), down);
                GameRun.Frames(2);
            }
        GameRun.Frames((int)(7f / Clock.Step));
        Assert.True(GameRun.IsOpen("MainPanel"));
        Assert.Equal(2.0, game.Script("return Player.buildings[1].level"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Two fingers that were lifted together mustn't keep holding the street.</summary>
    [Fact]
    public void TheStreetStaysWhereItIsWhileAFingerDragsOnABar()
    {
        using var game = new GameRun().WithPlayer("Ada", 12);
        Edition.Skin = Skin.None;
        game.StartServices().Start().LogIn("Ada");
        game.Script("Screen.Top():ShowTown(true)");
        GameRun.Frames(60);
        var button = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child("MainPanel/Ways/Way3").Transform.Position);
        Vector2 bar = new(button.X, button.Y), street = new(300f, 900f), beside = new(420f, 600f);
        foreach (var (phase, way) in new[] { (TouchPhase.Began, 0f), (TouchPhase.Moved, 60f), (TouchPhase.Ended, 60f) })
        {
            Input.ReportFinger(0, street with { Y = street.Y - way }, phase);
            Input.ReportFinger(9, beside with { Y = beside.Y + way }, phase);
            GameRun.Frames(3);
        }
        var eye = MainSenceManager.Instance!.mainCamera.Transform;
        var before = eye.LocalPosition;
        Input.ReportPointer(bar, true);
        GameRun.Frames(2);
        Input.ReportPointer(bar + new Vector2(0f, 90f), true);
        GameRun.Frames(2);
        Assert.Equal(before, eye.LocalPosition);
        Assert.Empty(game.Errors);
    }

    /// <summary>Cards are four times as strong against the world's boss, but a card's storm has the same strength in all battles.</summary>
    [Theory]
    [InlineData(4, false)]
    [InlineData(353, true)]
    public void ACardTellsHowStrongItIsInABattle(int card, bool isAsEverywhere)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        string Told(int magic) =>
            (string)game.Script($"return Kinds.cards.Abilities({{ id = {card}, level = 1, magic = {magic} }})[1].text")!;
        Assert.Equal(isAsEverywhere, Told(1) == Told(4));
    }

    [Theory]
    [InlineData(13, 22, "raiseTo", 23, 2)]
    [InlineData(13, 23, "levelFirst", 14, 2)]
    [InlineData(120, 121, "raiseTo", 122, 1)]
    [InlineData(120, 130, "highest", 0, 0)]
    public void AThingFarAboveThePlayersLevelSaysWhyItWaits(int player, int gun, string text, int level, int promises)
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            $$$"""{"Ada":{"level":{{{player}}},"equipment":[{"id":1,"level":{{{gun}}}}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Screen.Open('GrowPanel', { way = Growth.ForgeWay, id = 1 })");
        game.UntilScreen("GrowPanel");
        Assert.Equal(game.Says(text, level), GameRun.Text("GrowPanel/Leaves/One/Raise/Label"));
        Assert.Equal(1.0 + promises, game.Script("return #Kinds.equipment.Abilities(Kinds.equipment.All()[1])"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ANewLevelIsCelebratedOnceAndNotAtEveryLaterVisit()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            """{"Ada":{"level":12,"gold":5000,"stage":{"difficulty":1,"big":2,"small":20},"buildings":[{"id":1,"level":3},{"id":2,"level":1}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Screen.Open('GrowPanel', { way = Growth.TownWay, id = 2 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Raise");
        game.Until(() => GameRun.Child("GrowPanel/Leaves/One/Sign/Dust").Active, "the wall's new level is celebrated");
        game.Script("Screen.Close(Screen.Top())");
        GameRun.Frames(60);
        game.Script("Screen.Open('GrowPanel', { way = Growth.TownWay, id = 1 })");
        game.UntilScreen("GrowPanel");
        Assert.False(GameRun.Child("GrowPanel/Leaves/One/Sign/Dust").Active);
        Assert.Empty(game.Errors);
    }

    /// <summary>Late in the campaign, heroes, fairies and cannons join at a higher level, which their pages have to show.</summary>
    [Fact]
    public void MissingHeroesAreShownAtTheLevelAtWhichTheyJoin()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json", """{"Ada":{"seasoned":60,"heroes":[{"id":10002,"level":50}],"fairies":[{"id":1,"level":30}],"cannons":[{"id":11,"level":9}]}}""");
        game.StartServices().Start().LogIn("Ada");
        Assert.Equal("heroes 42 fairies 30 cannons 9", game.Script("""
            local told = {}
            for _, list in ipairs { "heroes", "fairies", "cannons" } do
              local all = Kinds[list].All()
              told[#told + 1] = list .. " " .. all[#all].level
            end
            return table.concat(told, " ")
            """));
    }

    [Fact]
    public void TheChosenHeroesCardsAndCannonAreUsedInBattle()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", Progress);
        game.StartServices().Start().LogIn("Ada");

        // As the player does it: first the hero in the list, then the place.
        game.Click("MainPanel/Ways/Way2");
        game.UntilScreen("GrowPanel");
        game.Script("Screen.Top():Choose(10001)");
        game.Click("GrowPanel/Leaves/One/Use");
        game.Click("GrowPanel/Leaves/All/Spots/Field/Place1/Who");
        game.Until(() => game.Script("return Player.formation[1]") is 10001.0, "the hero has his place");

        // A fairy flies to a free place by herself.
        game.Script("Town.Open() Screen.Open('GrowPanel', { way = Growth.FairiesWay, id = 4 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Use");
        game.Until(() => game.Script("return Player.beside[2]") is 4.0, "the fairy has her place");
        game.Script("""
            Network.Place("hand", 310, 1) Spots.Put(Spots.hand, 3, 6) Spots.Put(Spots.hand, 1, 6) Network.Place("cannon", 13, 1)
            Network.Place("fitted", 22010, 1) Network.Place("formation", 10002, 3) Network.Place("guards", 10204, 3)
            Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = 1 })
            """);
        game.Until(() => game.Script("return Player.buildings[1].level") is 2.0, "the hall has grown");
        Assert.Equal("10001 10002 310 1 Breeze 13 22010", game.Script(InBattle));
        Assert.Equal(4700.0, game.Script("return Player.gold"));
        // One card stands behind the five of the hand, and the next one can only stand beside it.
        Assert.Equal(7.0, game.Script("return Spots.Count(Spots.hand)"));

        // The cards' page opens at a card of the hand, which is worth raising before the next battle.
        game.Script("Town.Open() Screen.Open('GrowPanel', { way = Growth.CardsWay })");
        game.UntilScreen("GrowPanel");
        Assert.True(game.Script("return Screen.Top().one.place ~= nil") is true);

        // Whoever takes a card into the hand is told to tap a place, also if the card can work behind another one.
        game.Script("Town.Open() Screen.Open('GrowPanel', { way = Growth.CardsWay, id = 1 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Use");
        Assert.Equal(game.Says("putHint", game.Script("return GetTableData('CardConfig', 1, 'name')")!),
            GameRun.Text("GrowPanel/Leaves/All/Spots/Hint"));

        // A hero whom the player doesn't have yet shows the stage where he is won, and leads there.
        game.Script("Town.Open() Screen.Open('GrowPanel', { way = 2, id = 10304 })");
        game.UntilScreen("GrowPanel");
        Assert.Equal(game.Says("wonAt", "Meadow 5"), GameRun.Text("GrowPanel/Leaves/One/Raise/Label"));
        game.Click("GrowPanel/Leaves/One/Raise");
        game.UntilScreen("BattleCard");

        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        game.Click("LoginPanel/Start");
        game.UntilScreen("MainPanel");
        Assert.Equal("10001 10002 310 1 Breeze 13 22010", game.Script(InBattle));
        Assert.Equal("2 10204", game.Script("return Player.buildings[1].level .. ' ' .. Player.buildings[3].guards[1]"));
        Assert.True(game.Script("return NewOwnHero(10001, 1, false).hp / NewHero(10001, 1, false).hp") is > 1.029 and < 1.031);
        Assert.Empty(game.Errors);
    }

    /// <summary>A player who never changes his line-up mustn't have heroes in rows that halve their strength.</summary>
    [Fact]
    public void ANewPlayersHeroesStandInTheirStrongRows()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Equal("9 0", game.Script("""
            local misplaced = 0
            for place, id in ipairs(Player.nine) do misplaced = misplaced + (Plans.IsMisplaced(id, place) and 1 or 0) end
            return #Player.nine .. " " .. misplaced
            """));
    }

    /// <summary>The new places count even if the battle begins before the service has answered, or between two of its answers.</summary>
    [Fact]
    public void AHeroPlacedJustBeforeABattleFightsInIt()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        int[] own = [10002, 10204, 10301, 10004, 10005, 10110, 10207, 10010, 10401, 10304, 10003];
        var heroes = string.Join(", ", own.Select(static id => $$"""{ "id": {{id}}, "level": 1 }"""));
        File.WriteAllText(game.ServiceFolder + "/progress.json", $$"""{ "Ada": { "heroes": [{{heroes}}] } }""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("""
            local before = { table.unpack(Player.nine) }
            Spots.Put(Spots.nine, 10304, 1) Spots.Put(Spots.nine, 10003, 2) Spots.Put(Spots.nine, 10010, 1)
            Player.Take { nine = before }
            """);
        game.Fight(BattleMode.Adventure);
        game.UntilBattle();
        Assert.Equal([10010, 10003, 10110, 10005, 10207, 10304, 10204, 10004, 10401],
            BattleManager.Instance!.heros.Take(9).Select(static hero => hero!.armyID));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A hero's button shows his place among the five at the wall. Advice after a defeat names only heroes who fought, and a trigger's
    /// button names the one that it would replace.
    /// </summary>
    [Fact]
    public void ButtonsNameAThingsPlaceOrWhatItWouldReplace()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", """
            {"Ada":{"triggers":[{"id":22003,"level":1},{"id":22009,"level":1},{"id":24000,"level":1}],"fitted":[22003],
              "sets":[{"id":200018,"level":1},{"id":200101,"level":1},{"id":200103,"level":1}],"worn":[200103,200018]}}
            """);
        game.StartServices().Start().LogIn("Ada");
        game.Script("""
            sixth = Player.formation[6]
            Player.nine = { sixth, Player.formation[1] }
            function Fights(isForNine)
              local names = {}
              for _, one in ipairs(Growth.Fighting(2, isForNine)) do names[one.id] = true end
              return names[sixth] == true
            end
            Screen.Open('GrowPanel', { way = 2, id = sixth })
            """);
        game.UntilScreen("GrowPanel");
        Assert.Equal((false, true), (game.Script("return Fights(false)"), game.Script("return Fights(true)")));
        // After a defeat of the nine, the hero who fell first is advised first, if he can be raised.
        game.Script("for _, hero in ipairs(Player.heroes) do hero.priceOfAll = 1 end");
        Assert.Equal(game.Script("return Player.nine[2]"),
            game.Script("BattleTeam.fallen = Player.nine[2] return Growth.Fighting(2, true)[1].id"));
        Assert.Equal(game.Says("intoTeam"), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));
        // The fifth hero of the formation stands fourth from the left.
        game.Script("Screen.Top():Choose(Player.formation[5])");
        Assert.Equal(game.Says("inTeam", 4), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));

        game.Script("Screen.Top():Show({ way = 4, tab = 2, id = 22009 })");
        Assert.Equal(game.Says("fitFor", "Frost"), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));
        game.Script("Screen.Top():Choose(22003)");
        Assert.Equal(game.Says("fitted"), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));
        game.Script("Screen.Top():Choose(24000)");
        Assert.Equal(game.Says("fitIt"), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));
        // The hero's set was put on last; the commander's makes room all the same.
        game.Script("Screen.Top():Show({ way = 4, tab = 4, id = 200101 })");
        Assert.Equal(game.Says("fitFor", "Double Charge"), GameRun.Text("GrowPanel/Leaves/One/Use/Label"));
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// If a prize says that there is enough for a next level, the page to which it leads can buy one. Dust without enough gold doesn't say
    /// so.
    /// </summary>
    [Fact]
    public void APrizeThatIsEnoughForALevelLeadsWhereItCanBeBought()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        for (var stage = 2; stage <= 7; stage++)
        {
            Bot.Advance(game, stage, buys: stage == 5);
            Assert.Equal("", game.Script("""
                local wrong = {}
                for _, item in ipairs { 1, 101, 102, 103, 104 } do
                  local text, step = Growth.UseOf(item)
                  for _, one in ipairs(step and Growth.kinds[step.way].All() or {}) do
                    wrong[#wrong + 1] = one.id == step.id and not Growth.kinds[step.way].Price(one).can and text or nil
                  end
                end
                return table.concat(wrong, ", ")
                """));
        }
        game.Script("for _, hero in ipairs(Player.heroes) do hero.priceOfAll = 0 end for _, item in ipairs(Player.items) do item.num = 999 end");
        Assert.Null(game.Script("return (Growth.UseOf(101))"));
        Assert.Empty(game.Errors);
    }

    /// <summary>A second tap before the dice are shown mustn't cost another throw.</summary>
    [Fact]
    public void TwoTapsThrowTheDiceOnce()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", """
            {"Ada":{"throws":15,"buildings":[{"id":1,"level":3,"guards":[]},{"id":6,"level":1,"guards":[]}]}}
            """);
        game.StartServices().Start().LogIn("Ada");
        // While the dice's house is closed, the player can't throw them.
        Assert.Equal(false,
            game.Script("Player.buildings[6].level = 0 local price = Kinds.dice.Price() Player.buildings[6].level = 1 return price.can"));
        game.Script("Screen.Open('GrowPanel', { way = 7 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Raise");
        Assert.True(GameRun.Child("DicePanel/Shade").ActiveInHierarchy);
        game.Click("GrowPanel/Leaves/One/Raise");
        game.UntilScreen("PrizePanel");
        Assert.Equal("2", GameRun.Text("GrowPanel/Leaves/One/Facts/Fact1/Now"));
        GameRun.Frames(300);
        Assert.Equal(2.0, game.Script("return Player.throws"));
        // A die that comes to rest leaning on another one logs this error, and is thrown again.
        Assert.All(game.Errors, static error => Assert.StartsWith("no such surface", error));
    }

    /// <summary>The throw's answer is applied after the dice have rolled, when the newer answer to the raise has come.</summary>
    [Fact]
    public void AnUpgradeMadeDuringADiceRollIsKept()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            """{"Ada":{"throws":5,"buildings":[{"id":1,"level":3,"guards":[]},{"id":6,"level":1,"guards":[]}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Network.Send(ProtoMsgDefine.C2S_BELIEF_GO, {}) Kinds.heroes.Raise(Player.heroes[1])");
        game.UntilScreen("PrizePanel");
        Assert.Equal(2.0, game.Script("return Player.heroes[1].level"));
    }

    [Fact]
    public void AHallThatOpensNothingSaysWhatItsLevelBrings()
    {
        using var game = new GameRun();
        var town = string.Join(',', Enumerable.Range(1, 13).Select(static id => $$"""{"id":{{id}},"level":9,"guards":[]}"""));
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            $$$"""{"Ada":{"gold":50000,"stage":{"difficulty":1,"big":15,"small":141},"buildings":[{{{town}}}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Screen.Open('GrowPanel', { way = Growth.TownWay, id = 1 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Raise");
        var gain = $"{game.Says("houseLimit")} 9 → 10";
        game.Until(() => GameRun.Text("GrowPanel/Leaves/One/Does").Contains(gain, StringComparison.Ordinal), "the gain is told");
        Assert.Empty(game.Errors);
    }

    /// <summary>The second tap comes before the player can have read the new price.</summary>
    [Fact]
    public void TwoTapsRaiseAHouseOnce()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            """{"Ada":{"gold":5000,"buildings":[{"id":1,"level":3,"guards":[]},{"id":3,"level":1,"guards":[]}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Script("Screen.Open('GrowPanel', { way = 2, tab = 4 })");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Leaves/One/Raise");
        game.Until(() => game.Script("return Player.buildings[3].level") is 2.0, "it has grown");
        game.Click("GrowPanel/Leaves/One/Raise");
        Assert.Equal(false, game.Script("return Network.Awaits(ProtoMsgDefine.C2S_BELIEF_BUILD)"));
        Assert.Empty(game.Errors);
    }

    /// <summary>After an answer, however late, the button offers another step, and the player may be tapping already.</summary>
    [Fact]
    public void AQuickSecondTapDoesntBuyTheNextLevel()
    {
        const string Better = "BattleCard/Leaves/Own/Better";
        using var game = new GameRun().WithPlayer("Ada", 3).StartServices().Start();
        game.LogIn("Ada");
        game.Script("""
            Screen.Open('BattleCard', { battle = 1 })
            Raise = Kinds.heroes.Raise
            Kinds.heroes.Raise = function(one) Asked = one end
            """);
        game.UntilScreen("BattleCard");
        game.Click(Better);
        GameRun.Frames(60);
        game.Script("Kinds.heroes.Raise = Raise Raise(Asked)");
        game.Until(() => game.Script("return Player.Own('heroes', Asked.id).level") is 2.0, "he is raised");
        Assert.True(GameRun.Child(Better).Active);
        game.Click(Better);
        Assert.Equal(false, game.Script("return Network.Awaits(ProtoMsgDefine.C2S_CARD_STRENGTHEN)"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The server has to answer a refused request, too: the game waits for the answer before it sends another one.</summary>
    [Fact]
    public void ARepeatedTapWithoutConnectionPaysOnce()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json", """{"Ada":{"gold":5000,"stage":{"difficulty":1,"big":20,"small":200},"buildings":[{"id":1,"level":9,"guards":[]},{"id":3,"level":1,"guards":[]}]}}""");
        game.StartServices().Start().LogIn("Ada");
        game.StopServices();
        game.Until(() => game.Script("return Network.isIn") is false, "the connection is lost");
        game.Script("for _, id in ipairs { 3, 3, 1 } do Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = id }) end");
        game.StartServices().Script("Network.Login('Ada')");
        game.Until(() => game.Script("return Network.isIn and not Network.Awaits(ProtoMsgDefine.C2S_BELIEF_BUILD)") is true,
            "all is answered");
        Assert.Equal("2 4900", game.Script("return Player.buildings[3].level .. ' ' .. Player.gold"));
    }

    [Fact]
    public void NoHouseOpensWhileTheStreetCelebrates()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("Town.Open() Game.HideMainPanel() HandleBuildingModelClick(9)");
        GameRun.Frames(30);
        game.Script("Game.ShowMainPanel(2)");
        Assert.True(GameRun.Child("MainPanel").Active);
        game.Script("HandleBuildingModelClick(9)");
        game.UntilScreen("GrowPanel");
        Assert.Empty(game.Errors);
    }

    /// <summary>Heroes at the wall add some of their life to it: the town and the battle have to show the same sum.</summary>
    [Fact]
    public void TheTownAndTheBattleShowTheSameLifeOfTheWall()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json", """
            {"Ada":{"gold":5000,"stage":{"difficulty":1,"big":2,"small":13},"equipment":[{"id":1,"level":1},{"id":2,"level":9}],
              "heroes":[{"id":10002,"level":7},{"id":10204,"level":8},{"id":10001,"level":3},{"id":10301,"level":12}],"formation":[10002,10204,10001,10301],
              "buildings":[{"id":1,"level":3,"guards":[]},{"id":2,"level":2,"guards":[10005]},{"id":3,"level":2,"guards":[]}]}}
            """);
        game.StartServices().Start().LogIn("Ada");
        const string told = """
            local armour, wall = Kinds.equipment.All()[2], Kinds.buildings.All()[Houses.Wall]
            return ("%.3f %.3f"):format(Kinds.equipment.Facts(armour)[1].now, Kinds.buildings.Facts(wall)[2].now)
            """;
        var inTown = game.Script(told);
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var life = BattleManager.Instance.wall!.MaxHP;
        Assert.Equal(FormattableString.Invariant($"{life:F3} {life:F3}"), inTown);
        Assert.Equal(inTown, game.Script(told));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AHouseAtItsLastLevelStillSaysWhatItLifts()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json", """
            {"Ada":{"stage":{"difficulty":1,"big":12,"small":120},"heroes":[{"id":10002,"level":7},{"id":10204,"level":8}],"formation":[10002,10204],
              "buildings":[{"id":1,"level":10,"guards":[]},{"id":2,"level":10,"guards":[]},{"id":3,"level":10,"guards":[]},{"id":4,"level":10,"guards":[]}]}}
            """);
        game.StartServices().Start().LogIn("Ada");
        Assert.Equal("2 3 2", game.Script("""
            local counts = {}
            for id = 2, 4 do
              local facts = Kinds.buildings.Facts(Kinds.buildings.All()[id])
              counts[#counts + 1] = facts[#facts].next == nil and #facts or "next"
            end
            return table.concat(counts, " ")
            """));
        Assert.Empty(game.Errors);
    }
}
