namespace Quillmark.Game.Tests;

/// <summary>The battles that the main screen offers, and the card that is shown before each of them.</summary>
public sealed class WaysIntoBattleTests : IDisposable
{
    const string Groups = "MainPanel/Leaves/Others/Groups", Rows = "MainPanel/Leaves/Others/List/Rows",
        Fight = "BattleCard/Leaves/Own/Fight";

    readonly GameRun game = new GameRun().StartServices().Start().LogIn("Ada");

    public void Dispose() => game.Dispose();

    [Fact]
    public void AWonStageCanBeFoughtAgainForItsStars()
    {
        game.Script("Player.stage = { difficulty = 1, big = 2, small = 12 } Player.stars = { ['1-1'] = 3, ['1-2'] = 1 } Screen.Top():Show()");
        game.Click("MainPanel/Leaves/Next/Steps/Step3"); // a stage can't be skipped
        Assert.Equal(12.0, game.Script("return Battles.Stage().small"));
        game.Click("MainPanel/Leaves/Next/Sign/LandBefore");
        Assert.Equal("Meadow", GameRun.Text("MainPanel/Leaves/Next/Sign/Land"));
        Assert.Equal(2.0, game.Script("return Battles.Stage().small"));
        game.Click("MainPanel/Leaves/Next/Go");
        game.UntilScreen("BattleCard");
        game.Click(Fight);
        game.Until(static () => GameData.normalBattleInfo?.smallStageID == 2, "its battle begins");

        // After a defeat the same stage is offered again.
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () =>
        {
            if (BattleManager.Instance is { started: true, ended: false } battle)
                battle.wall!.RemoveHP(1e12, battle.wall);
            return BattleManager.Instance is { ended: true }
                && GameRun.Child(Result).Get<BattleResultUIManager>() is { tweening: false, SceneObject.ActiveInHierarchy: true };
        }, "it is lost");
        game.Click($"{Result}/GoOn");
        game.UntilScreen("BattleCard");
        Assert.Equal(2.0, game.Script("return Battles.Stage().small"));
        Assert.Empty(game.Errors);
    }

    /// <summary>If the window loses the focus or the player closes the card while he drags a hero, the line-up stays the same.</summary>
    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void AHeroStandsWhereHeIsPutDown(bool losesWindow, bool leaves, bool moves)
    {
        game.Script("Screen.Open('BattleCard', { battle = 1 })");
        game.UntilScreen("BattleCard");
        GameRun.Frames(20);
        var before = LineUp();
        Vector2 from = PlaceOf(1), to = PlaceOf(2);
        Input.ReportPointer(from, true);
        GameRun.Frames(2);
        Input.ReportPointer(to, true);
        GameRun.Frames(2);
        if (losesWindow)
            Input.LetGo();
        Input.ReportKey(Key.Escape, leaves);
        GameRun.Frames(2);
        Input.ReportPointer(to, false);
        GameRun.Frames(2);
        Assert.Equal(moves, LineUp() != before);
        Assert.Empty(game.Errors);

        string LineUp() => (string)game.Script("return table.concat(Player.formation, ' ')")!;
        static Vector2 PlaceOf(int i)
        {
            var seen = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child($"BattleCard/Leaves/Own/Field/Place{i}/Who").Transform.Position);
            return new Vector2(seen.X, seen.Y);
        }
    }

    /// <summary>Each difficulty has the same lands with stronger enemies, so the main screen has to name the difficulty.</summary>
    [Fact]
    public void TheMainScreenNamesAHarderDifficulty()
    {
        game.Script("Player.stage = { difficulty = 2, big = 1, small = 1 } Screen.Top():Show()");
        Assert.Equal("Hard · Meadow", GameRun.Text("MainPanel/Leaves/Next/Sign/Land"));
        Assert.Equal($"Pack Leader · {game.Says("level", 60)}", GameRun.Text("MainPanel/Leaves/Next/Sign/Boss"));
    }

    /// <summary>The player can still go back to the chests and the missing stars of the difficulty before.</summary>
    [Fact]
    public void TheFirstLandOfADifficultyLeadsBackToTheOneBefore()
    {
        game.Script("Player.stage = { difficulty = 3, big = 1, small = 2 } Player.stars['2-199'] = 3 Screen.Top():Show()");
        foreach (var (arrow, land, stage) in new[]
        {
            ("LandBefore", "Hard · Last Gate", "2 191"), ("LandAfter", "Nightmare · Meadow", "3 2"),
            ("LandBefore", "Hard · Last Gate", "2 191"), ("LandBefore", "Hard · Cinder Plain", "2 181"),
            ("LandAfter", "Hard · Last Gate", "2 191"), ("LandAfter", "Nightmare · Meadow", "3 2"),
        })
        {
            game.Click($"MainPanel/Leaves/Next/Sign/{arrow}");
            Assert.Equal(land, GameRun.Text("MainPanel/Leaves/Next/Sign/Land"));
            Assert.Equal(stage, game.Script("return Battles.Stage().difficulty .. ' ' .. Battles.Stage().small"));
        }
        game.Script("for small = 1, 10 do Player.stars['1-' .. small] = 3 end Screen.Top():Show()");
        Assert.True(GameRun.Child("MainPanel/Leaves/Next/Sign/LandBefore/New").Active);
        game.Click("MainPanel/Leaves/Next/Sign/LandBefore");
        game.Click("MainPanel/Leaves/Next/Steps/Step9");
        game.Click("MainPanel/Leaves/Next/Go");
        game.UntilScreen("BattleCard");
        game.Click(Fight);
        game.Until(static () => GameData.normalBattleInfo is { difficulty: 2, smallStageID: 199 }, "its battle begins");
        Assert.Empty(game.Errors);
    }

    /// <summary>Each of the first stages opens one more page. The pages of things that the player hasn't got yet aren't shown.</summary>
    [Fact]
    public void TheFirstVictoriesOpenOneHouseAfterTheOther()
    {
        for (var stage = 1; stage <= 5; stage++)
        {
            game.Script($"Player.stage.small = {stage} Screen.Top():Show()");
            for (var way = 2; way <= 5; way++)
                Assert.Equal(way <= Math.Max(2, stage), GameRun.Child($"MainPanel/Ways/Way{way}").Active);
        }
    }

    /// <summary>The main screen names a new card until the player has looked at it, and then a step that one tap takes.</summary>
    [Fact]
    public void TheMainScreenLeadsToTheNextThing()
    {
        game.Script("""
            Player.guide[30] = true
            local cards = { table.unpack(Player.cards) }
            cards[#cards + 1] = { id = 2, level = 1, price = 3, priceOfAll = 0 }
            Player.Take { cards = cards }
            Player.stage.small = 3
            Screen.Top():Show()
            """);
        Assert.Equal("Healing Rain", GameRun.Text("MainPanel/Call/Row/Name"));
        game.Click("MainPanel/Call/Row/Go");
        game.UntilScreen("GrowPanel");
        game.Click("GrowPanel/Top/Close");
        Assert.Equal("Frey", GameRun.Text("MainPanel/Call/Row/Name"));
        game.Until(static () => !GameRun.IsOpen("GrowPanel"), "the page is closed");
        // The answer to another request comes first.
        game.Script("Network.Place('formation', Player.formation[1], 1)");
        game.Click("MainPanel/Call/Row/Go");
        game.Until(() => game.Script("return Player.heroes[1].level") is 2.0, "he is raised");
        Assert.StartsWith($"{game.Says("level", 2)}!", GameRun.Text("MainPanel/Call/Row/Text"));
        // Its button is gone for a moment: a second tap opens neither the house behind it nor the next hero's page.
        var place = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child("MainPanel/Call").Transform.Position);
        game.Until(() => Touch.Find(new(place.X, place.Y))?.Name == "Ground", "the hint takes the taps");
        game.Click("MainPanel/Call/Ground");
        // The main screen is still on top, and its open list stays open when something is raised.
        game.Click($"{Groups}/Group2");
        game.Script("Screen.TellGrown()");
        Assert.Equal(2.0, game.Script("return Screen.Top().group"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void BattlesOpenAsTheCampaignGoesOn()
    {
        Assert.Equal(game.Says("opensAfter", "Meadow 2"), GameRun.Text($"{Groups}/Group2/Opens"));
        game.Click($"{Groups}/Group2");
        Assert.Equal(game.Says("opensAfter", "Meadow 2"), GameRun.Text($"{Rows}/Row1/Aim"));
        game.Click($"{Rows}/Row1");
        game.UntilScreen("BattleCard");
        Assert.False(GameRun.Child(Fight).Get<Button>()!.IsAvailable);
        Assert.Equal(game.Says("opensAfter", "Meadow 2"), GameRun.Text($"{Fight}/Label"));
        game.Click(Fight);
        Assert.False(LoadingManager.Instance.IsInputBreak);
        game.Click("BattleCard/Leaves/Foe/Sign/Close");

        game.Script("Player.stage = { difficulty = 1, big = 1, small = 3 } Screen.Top():Show()");
        Assert.Equal("", GameRun.Text($"{Groups}/Group2/Opens"));
        Assert.Equal(game.Says("opensAfter", "Meadow 3"), GameRun.Text($"{Groups}/Group3/Opens"));
        game.Click($"{Groups}/Group2");
        Assert.Equal(game.Script("return Battles.Aim(2)"), GameRun.Text($"{Rows}/Row1/Aim"));
        Assert.Equal(game.Says("opensAfter", "Meadow 7"), GameRun.Text($"{Rows}/Row2/Aim"));
        game.Click($"{Rows}/Row1");
        game.UntilScreen("BattleCard");
        Assert.True(GameRun.Child(Fight).Get<Button>()!.IsAvailable);
        Assert.Empty(game.Errors);
    }

    /// <summary>The first tap only shows the hint, and the second one changes the line-up.</summary>
    [Fact]
    public void TheFirstTapShowsAHintAndTheSecondOneFollowsIt()
    {
        game.Script("""
            Player.stage = { difficulty = 1, big = 1, small = 5 }
            -- Those who fight from near stand behind the others.
            local function isNear(id) local role = GetTableData('HeroConfig', id, 'role') return role == 'guard' or role == 'blade' end
            table.sort(Player.nine, function(a, b) return not isNear(a) and isNear(b) end)
            Screen.Open('BattleCard', { battle = 2 })
            """);
        game.UntilScreen("BattleCard");
        const string Hint = "BattleCard/Leaves/Own/Advice", Line = "BattleCard/Leaves/Own/Hint";
        string LineUp() => (string)game.Script("return table.concat(Player.nine, ' ')")!;
        var before = LineUp();
        Assert.StartsWith(game.Says("lackRow"), GameRun.Text(Line));
        Assert.Equal("½", GameRun.Text("BattleCard/Leaves/Own/Field/Place1/Strength"));
        Assert.Equal(game.Says("hint"), GameRun.Text($"{Hint}/Label"));

        game.Click(Hint);
        Assert.Equal(before, LineUp());
        Assert.Equal(game.Script("return Plans.Name(Screen.Top().change)"), GameRun.Text($"{Hint}/Label"));
        // A new hero or card that the player puts into his team no longer counts as unseen.
        game.Script("Player.newest = { list = 'heroes', id = Screen.Top().change.id }");
        game.Click(Hint);
        Assert.NotEqual(before, LineUp());
        Assert.Null(game.Script("return Player.newest"));
        Assert.Null(game.Script("Player.newest = { list = 'cards', id = 4 } Hand.Swap(4) return Player.newest"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The places that a hint was about are no longer marked before another kind of battle.</summary>
    [Fact]
    public void AHintsMarksGoWithIt()
    {
        game.Script("""
            Player.stage = { difficulty = 1, big = 1, small = 5 }
            local function heals(id) return GetTableData('HeroConfig', id, 'role') == 'healer' end
            table.sort(Player.nine, function(a, b) return heals(a) and not heals(b) end)
            Screen.Open('BattleCard', { battle = 2 })
            """);
        game.UntilScreen("BattleCard");
        game.Click("BattleCard/Leaves/Own/Advice");
        const string Marked = """
            local screen, marked = Screen.Top(), 0
            for i = 1, 5 do
              marked = marked + (screen:Find('Leaves/Own/Field/Place' .. i, 'Picture').SpriteName == 'place.told' and 1 or 0)
            end
            return marked
            """;
        Assert.NotEqual(0.0, game.Script(Marked));
        game.Script("Screen.Top():Show({ battle = 1 })");
        Assert.Equal(0.0, game.Script(Marked));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AWonChallengeCanBeChosenAgain()
    {
        game.Script("""
            Player.stage = { difficulty = 1, big = 2, small = 12 }
            Player.steps.hard, Player.best.hard, Player.stars = 5, 3, { ['hard-3'] = 2 }
            Screen.Open('BattleCard', { battle = 2 })
            """);
        game.UntilScreen("BattleCard");
        Assert.False(GameRun.Child("BattleCard/Leaves/Foe/Sign/After").Active);
        game.Click("BattleCard/Leaves/Foe/Sign/Before"); // passes over step 4, which was skipped
        Assert.Equal($"{game.Script("return Battles.Name(2)")} 3", GameRun.Text("BattleCard/Leaves/Foe/Sign/Title"));
        Assert.Equal(2.0, game.Script("return Battles.Stars(2)"));
        game.Click("BattleCard/Leaves/Foe/Sign/After");
        Assert.Equal($"{game.Script("return Battles.Name(2)")} 5", GameRun.Text("BattleCard/Leaves/Foe/Sign/Title"));
        // When all steps are won, the last one can be fought again for its full prize.
        Assert.Equal(true,
            game.Script("Player.best.hard = Player.steps.hard Battles.ChooseStep(2, Player.steps.hard) return #Battles.Prizes(2) > 1"));
        Assert.Empty(game.Errors);
    }

    /// <summary>A tap on any part of a button counts for the button, as on the prize in a mode's row.</summary>
    [Fact]
    public void NoPictureOnAButtonKeepsItsTaps()
    {
        game.Script("""
            Player.stage = { difficulty = 1, big = 4, small = 40 }
            Screen.Top():Show { group = 1 }
            Screen.Open('GrowPanel', { way = Growth.HeroesWay })
            Screen.Open('BattleCard', { battle = 1 })
            Screen.Open('SettingPanel')
            """);
        game.UntilScreen("SettingPanel");
        Assert.True(GameRun.Child(Rows + "/Row1/Prize").ActiveInHierarchy);
        Assert.Empty(TouchArea.All.Where(static area => area.Get<Button>() == null && area.Get<TouchListener>() == null
            && area.Transform.Parent!.SceneObject.GetInParents<Button>() != null).Select(static area => area.Name));
    }

    /// <summary>At midnight the day's rule changes, but not for a card that is open.</summary>
    [Fact]
    public void AnOpenCardKeepsItsRuleAtMidnight()
    {
        game.Script("Screen.Open('BattleCard', { battle = Battles.numbers.guild })");
        game.UntilScreen("BattleCard");
        var told = game.Script("return Battles.Rule(Battles.numbers.guild)");
        Assert.Equal(told, game.Script("Player.day = Player.day + 1 return Battles.Rule(Battles.numbers.guild)"));
    }

    /// <summary>Sif is a healer and belongs at the back, Frey is a guard and belongs in front.</summary>
    [Fact]
    public void AHeroInTheWrongRowHasHalfOfHisStrength() => Assert.Equal("0.5 1 1 0.5", game.Script("""
        local function lifeAt(id, place)
          for i = 1, 9 do
            Player.nine[i] = i == place and id or nil
          end
          return NewFielded(2, place).hp / NewOwnHero(id, Player.HeroOf(id).level).hp
        end
        return ('%g %g %g %g'):format(lifeAt(10005, 1), lifeAt(10005, 7), lifeAt(10002, 1), lifeAt(10002, 9))
        """));

    /// <summary>All nine heroes of a team have in common what the arena's card says.</summary>
    [Fact]
    public void EachArenaHasOpponentsOfItsOwn() => Assert.Null(game.Script("""
        local heroes = GetTableData("HeroConfig")
        for mode, courts in pairs(GetTableData("RivalConfig")) do
          for i, court in ipairs(courts) do
            for number = 1, 30 do
              local team = TeamByNumber(number, 10, court)
              for place = 1, 9 do
                if not team[place] or not court.takes(heroes[team[place].id]) then
                  return ("%s %d: %d of team %d"):format(mode, i, place, number)
                end
              end
            end
          end
        end
        """));
}
