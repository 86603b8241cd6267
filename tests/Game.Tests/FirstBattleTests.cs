namespace Quillmark.Game.Tests;

using System.Text.RegularExpressions;

/// <summary>The HUD, the lessons and the results in a new player's first battles.</summary>
public sealed class FirstBattleTests : IDisposable
{
    const string Hud = "BattleUIManagerNew";

    readonly GameRun game = new GameRun().StartServices().Start();

    public FirstBattleTests()
    {
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen(Hud);
        game.UntilBattle();
    }

    static UnitSkill4001? Doors => BattleManager.Instance.Land as UnitSkill4001;

    static bool IsPaused => BattleTLCManager.Instance!.interruption;

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("Drawer/Base/Lists/Tabs/Tab2")]
    [InlineData("Drawer/Base/Lists/Tabs/Tab6")]
    [InlineData("Drawer/Help")]
    public void TheBattlePausesWhileAListOrTheHelpIsOpen(string button)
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

        // When the battle goes on, the screen that covers the cards must close.
        game.Click($"{Hud}/{button}");
        game.Until(static () => IsPaused, "the battle waits again");
        GameRun.Frames(10);
        Press(Key.Space);
        GameRun.Frames(30);
        Assert.False(IsPaused);
        Assert.True(GameRun.Child($"{Hud}/Drawer/Magic").Active);

        // If the player had paused the battle himself, it stays paused.
        Press(Key.Space);
        game.Click($"{Hud}/{button}");
        GameRun.Frames(30);
        Press(Key.Escape);
        GameRun.Frames(60);
        Assert.True(IsPaused);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void EscapeInTheChatDoesntAskWhetherToLeave()
    {
        var chat = ((BattleUIManager)BattleUIManager.Instance!).barrageManager;
        chat.OnBarrageWriteBtnClick();
        Press(Key.Escape);
        GameRun.Frames(10);
        Assert.Equal((false, false), (chat.mask.Active, GeneralPopUpPanel.Instance!.SceneObject.Active));
    }

    /// <summary>While a list is open, the player still sees his mana and his cards. A tap on one of them only closes the list.</summary>
    [Fact]
    public void ATapOnACardAboveAnOpenListOnlyClosesTheList()
    {
        var commander = BattleManager.Instance.protagonist!;
        commander.mana = 42;
        game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab2");
        game.Until(static () => IsPaused, "the battle waits");
        GameRun.Frames(30);
        Assert.StartsWith("42", GameRun.Text($"{Hud}/Drawer/Held/Mana/Text"), StringComparison.Ordinal);
        Assert.Equal(Math.Ceiling(commander.magicCards[0]!.Cost), double.Parse(GameRun.Text($"{Hud}/Drawer/Held/Card1/Cost/Number")));
        var (mana, waited) = (commander.mana, commander.magicCards[0]!.accTimeForCD);

        game.Click($"{Hud}/Drawer/Held/Card1");
        game.Until(static () => !IsPaused, "the battle goes on");
        GameRun.Frames(10);
        Assert.Equal((true, false), (GameRun.Child($"{Hud}/Drawer/Magic").Active, GameRun.Child($"{Hud}/Drawer/Held").Active));
        Assert.True(commander.mana >= mana && commander.magicCards[0]!.accTimeForCD >= waited);
        Assert.Empty(game.Errors);
    }

    /// <summary>The boss's speech bubble covers neither the locks on his door, nor a hint, nor a sign that can be tapped, nor his name.</summary>
    [Fact]
    public void ASpeechBubbleCoversNothingToTap()
    {
        var (hud, spoken) = ((BattleUIManager)BattleUIManager.Instance!, 0);
        BattleManager.Instance.StartSummonBoss();
        game.Until(static () => Doors!.Advice != null && Doors.ToTap.Any(), "he has the door");
        const string line = "This door was here before you, and so was I.";
        hud.BossTalk(line, 30f);
        var words = hud.bossTalkRoot.Get<Widget>()!;
        game.Until(() => words.Transform.LocalScale != Vector3.Zero, "he is seen");
        // Puts a sign where the bubble was, and another one where it would be on the boss's other side.
        UIFollow.Place(words.Transform, hud.bossTalkLastPos, Vector3.Zero);
        var mouth = words.Transform.LocalPosition;
        hud.UpdateBossTalkInfo();
        var place = words.Transform.LocalPosition;
        // Puts a hint there.
        var (hint, band) = (GameRun.Child($"{Hud}/Moments/Hint"), GameRun.Child($"{Hud}/Moments/Hint/Band"));
        (hint.Active, band.Active, band.Transform.Position) = (true, true, words.Transform.Position);
        hud.UpdateBossTalkInfo();
        Assert.False(words.Contains(band.Transform.Position));
        hint.Active = false;
        foreach (var x in (float[])[place.X, 2f * mouth.X - place.X])
        {
            var sign = new SceneObject("Sign") { Layer = words.SceneObject.Layer };
            sign.Transform.SetParent(words.Transform.Parent, false);
            sign.Transform.LocalPosition = place with { X = x };
            (sign.Add<Widget>().Width, sign.Get<Widget>()!.Height) = (90, 90);
            sign.Add<TouchArea>();
            sign.Add<Button>();
        }
        hud.BossTalk(line, 30f);
        for (var frame = 0; frame < 200 && hud.bossTalkRoot.Active; frame++)
        {
            World.Frame();
            if (words.Transform.LocalScale == Vector3.Zero)
                continue;
            spoken++;
            Assert.DoesNotContain(BattleManager.Instance.Land!.ToTap, thing => words.Contains(UIRoot.FromWorld(
                Vector3.Lerp(thing.modelPoints!.Seen(SocketName.Root), thing.modelPoints.Seen(SocketName.Top), 0.5f))));
            Assert.DoesNotContain(hud.SceneObject.GetAllInChildren<Button>(), button => button.Get<Widget>() is { Height: < 200 } sign
                && words.Contains(sign.Transform.TransformPoint(sign.LocalCenter)));
            Assert.False(words.Contains(hud.bossNameLabel.Transform.Position));
        }
        Assert.True(spoken > 50, $"{spoken}");
        Assert.Empty(game.Errors);
    }

    /// <summary>The first battle teaches shooting and cards, each later one a single new thing. The HUD is always complete.</summary>
    [Fact]
    public void EachBattleTeachesOneNewThingAndNoneHidesAnything()
    {
        string[] parts =
        [
            "Drawer/Head/Level", "Drawer/Head/Fold/Collapse", "Drawer/Magic/Growth/Exp/Text", "Drawer/Rate/Clicks", "Effects/Chips",
            .. Enumerable.Range(1, 6).Select(static i => $"Drawer/Base/Lists/Tabs/Tab{i}"),
            .. Enumerable.Range(1, 5).Select(static i => $"Drawer/Magic/Card{i}")
        ];
        Assert.All(parts, static part => Assert.True(GameRun.Child($"{Hud}/{part}").ActiveInHierarchy, part));
        Hint("hintShoot");
        BattleManager.Instance.protagonist!.Tap(new Vector3(-10f, 0f, 0f));
        Hint("hintCard");
        BattleManager.Instance.protagonist!.UseMagic(0, new Vector3(-10f, 0f, 0f));
        game.Until(() => game.Script("return Player.guide[32]") is true, "the card is learned");
        game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab3");
        Assert.Equal("Win Meadow 2 first", GameRun.Text($"{Hud}/Moments/Description"));

        Bot.GoHome(game);
        Bot.Advance(game, 2, buys: false);
        BeginAnother(BattleMode.Normal);
        Hint("hintRaise");
        game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab2");
        ((BattleUIManager)BattleUIManager.Instance!).heroStrengthenItems[0].LvUpBtnClick();
        game.Until(() => game.Script("return Player.guide[33]") is true, "he has raised one");

        // A card that is raised during a battle is at once as strong as the list says.
        var card = BattleManager.Instance.protagonist!.magicCards[0]!;
        var strength = card.value1;
        game.Script($"Player.Own('cards', {card.id}).level = 5 NetReceiverHandler.HandleTreasureLvUped()");
        Assert.Equal(game.Script("return (getMagicValuesByIndex(1))"), card.value1);
        Assert.True(card.value1 > strength);

        BeginAnother(BattleMode.Normal);
        Reads((string)game.Script("return BattleHints.TellCard(102)")!);
        BattleManager.Instance.protagonist!.UseMagic(1, new Vector3(-10f, 0f, 0f));
        game.Until(() => game.Script("return Player.guide[42]") is true, "the new card is learned");
        BeginAnother(BattleMode.Normal);
        Hint("hintDrag");
        Assert.Empty(game.Errors);
    }

    /// <summary>A script of a lesson mustn't fail in a land that the player sees for the first time, with or without a cannon.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(5)]
    public void NoLessonFailsInANewLand(int stage)
    {
        Bot.GoHome(game);
        Bot.Advance(game, stage, buys: false);
        BeginAnother(BattleMode.Normal);
        for (var look = 0; look < 40; look++)
        {
            GameRun.Frames(30);
            if (BattleManager.Instance is { ended: false, Land.Aim: { } place, protagonist: { } commander })
                commander.Tap(place);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>The hint to tap the door is shown before the door can be hit, and mustn't disappear while it can.</summary>
    [Fact]
    public void AHintIsShownWhileItCanBeFollowed()
    {
        Bot.GoHome(game);
        Bot.Advance(game, 6, buys: false);
        game.Script("Player.guide[48] = true");
        BeginAnother(BattleMode.Normal);
        game.Until(static () => Doors is { IsCarried: true, IsRipe: true }, "the door shines");
        Hint("hintOil");
        Assert.True(BattleManager.Instance.Land!.IsRipe);
    }

    [Fact]
    public void TheFirstBattleOfAModeExplainsItOnce()
    {
        BeginAnother(BattleMode.Hard);
        var help = game.Says("hintTeam");
        game.Until(() => GameRun.Text($"{Hud}/Team/Told/Text") == help, "the help comes");
        BeginAnother(BattleMode.Hard);
        GameRun.Frames(60);
        Assert.NotEqual(help, GameRun.Text($"{Hud}/Team/Told/Text"));
    }

    [Fact]
    public void TheFirstBossTeachesToAimACard()
    {
        BattleManager.Instance.StartSummonBoss();
        Hint("hintBoss");
    }

    /// <summary>A player who moves a card back to its place and then taps another one hasn't learnt to aim.</summary>
    [Fact]
    public void OnlyACardDraggedOntoTheFieldTeachesToAim() => Assert.Equal("true false", game.Script("""
        local card = { useRecord = { Count = 0 }, accTimeForCD = 0, CD = 10 }
        local icon, battle = { pressed = true }, { protagonist = { magicCards = { card } } }
        local function uses(isCarried)
          icon.IsTouchMoved, card.useRecord.Count = isCarried, 0
          BattleHints.HasDragged(battle, { magicIcons = { icon } })
          card.useRecord.Count = 1
          return tostring(BattleHints.HasDragged(battle, { magicIcons = { icon } }))
        end
        return uses(true) .. " " .. uses(false)
        """));

    /// <summary>A lesson that was read twice rests for some battles. What the player does meanwhile counts, so that it doesn't come again.</summary>
    [Fact]
    public void ACardDraggedWhileTheLessonRestsTeachesToAim()
    {
        game.Script("for _ = 1, 2 do BattlePeace.Remember('hintBoss') end");
        var card = ((BattleUIManager)BattleUIManager.Instance!).magicIcons[0];
        game.Until(() => BattleManager.Instance.StageTime > 5f && card.readyGo!.Active, "it is ready");
        var from = UIRoot.Current!.Camera!.WorldToScreen(card.Transform.Position);
        Vector2[] way = [new(from.X, from.Y), new Vector2(Screen.Width, Screen.Height) / 2f];
        foreach (var place in way)
        {
            Input.ReportPointer(place, true);
            GameRun.Frames(20);
        }
        Input.ReportPointer(way[1], false);
        game.Until(() => game.Script("return Player.guide[37]") is true, "it is learned");
    }

    [Fact]
    public void DecliningToLeaveAlsoEndsAnEarlierPause()
    {
        Press(Key.Space);
        GameRun.Frames(10);
        Assert.True(IsPaused);
        game.Click($"{Hud}/Top/Return");
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "he is asked");
        game.Click("GeneralPopUpPanel/Two/Cancel");
        GameRun.Frames(30);
        Assert.False(IsPaused);
        Assert.False(GameRun.Child($"{Hud}/Paused").Active);
    }

    [Fact]
    public void EscapeAndEnterLeaveTheBattle()
    {
        Press(Key.Escape);
        game.UntilScreen("GeneralPopUpPanel");
        Press(Key.Enter);
        game.UntilScreen("MainPanel");
    }

    /// <summary>The cannon fires only once in a battle, so a shot behind the question would be lost.</summary>
    [Fact]
    public void AHeldCannonDoesntFireBehindAQuestion()
    {
        var cannon = BattleManager.Instance.protagonist!.cannon = new Cannon { canUse = true };
        game.Until(static () => GameRun.Child($"{Hud}/Drawer/Guns/Cannon").Active, "it is offered");
        Input.ReportKey(Key.C, true);
        GameRun.Frames(3);
        Input.ReportPointer(new Vector2(Screen.Width, Screen.Height) / 2f, false);
        GameRun.Frames(3);
        Press(Key.Escape);
        Input.ReportKey(Key.C, false);
        GameRun.Frames(3);
        Assert.Equal((true, false), (GeneralPopUpPanel.Instance!.SceneObject.Active, cannon.used));
    }

    [Fact]
    public void EscapeAndATapLeaveTheBattle()
    {
        Press(Key.Escape);
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "he is asked");
        GameRun.Frames(30);
        var place = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child("GeneralPopUpPanel/Two/Confirm").Transform.Position);
        foreach (var isDown in new[] { true, false })
        {
            Input.ReportPointer(new Vector2(place.X, place.Y), isDown);
            GameRun.Frames(3);
        }
        game.UntilScreen("MainPanel");
    }

    [Fact]
    public void TheQuestionWhetherToLeaveClosesOnTheWayHome()
    {
        Press(Key.Escape);
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "he is asked");
        // Late answers try to lead home once more, the second one while the town is loading.
        BattleUIManager.Instance!.BackToMainScene(2);
        BattleUIManager.Instance.BackToMainScene(2);
        game.UntilScreen("MainPanel");
        Assert.Equal(1.0, game.Script("return #Screen.open"));
        Assert.False(GeneralPopUpPanel.Instance!.SceneObject.Active);
        Press(Key.Escape);
        Assert.Empty(game.Errors);
    }

    /// <summary>The question pauses the battle, and the message has to stay for the rest of its time.</summary>
    [Fact]
    public void AMessageStaysForTheRestOfItsTimeAfterAPause()
    {
        game.Script("BattleAlarm.Cheer('Well done')");
        GameRun.Frames(50);
        Press(Key.Escape);
        GameRun.Frames(500);
        GeneralPopUpPanel.Instance!.OnCancelBtnClicked();
        GameRun.Frames(50);
        Assert.True(GameRun.Child($"{Hud}/Drawer/Alarm").Active);
        Assert.Equal("Well done", GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
        GameRun.Frames(120);
        Assert.NotEqual("Well done", GameRun.Child($"{Hud}/Drawer/Alarm").Active ? GameRun.Text($"{Hud}/Drawer/Alarm/Text") : "");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void PraiseWaitsUntilTheLineBeforeItCouldBeRead()
    {
        game.Script("BattleAlarm.Cheer('Well done')");
        game.Script("BattleAlarm.Cheer('Better still')");
        GameRun.Frames(50);
        Assert.Equal("Well done", GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
        GameRun.Frames(30);
        Assert.Equal("Better still", GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
    }

    [Fact]
    public void TheWallTellsWhenItIsStruckWhenItIsWeakAndWhenItIsMended()
    {
        var wall = BattleManager.Instance.wall!;
        var hero = BattleManager.Instance.heros[0]!;
        // Only the test may damage the wall.
        static void Disarm(BattleUnit unit) => unit.events.On(Ev.CantAttack, _ => !unit.isMyCamp);
        BattleManager.Instance.unitList.ForEach(Disarm);
        BattleManager.Instance.events.On(Ev.UnitCreate, Disarm);
        // Frey rises from his first fall by himself, so that it is neither told nor remembered.
        hero.RemoveHP(1e12, wall);
        game.Until(() => hero.IsDead, "he falls");
        game.Until(() => Stands() && !hero.IsDead, "he rises");
        Assert.NotEqual(game.Says("heroFallen", hero.unitName), GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
        Assert.Null(game.Script("return Growth.fallen"));
        hero.RemoveHP(1e12, wall);
        Tells(game.Says("heroFallen", hero.unitName));
        Assert.Equal((double)hero.armyID, game.Script("return Growth.fallen.id"));
        // A little damage, as by an arrow, is no alarm.
        wall.HP = wall.MaxHP * 0.95;
        GameRun.Frames(60);
        Assert.NotEqual(game.Says("wallStruck"), GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
        // Without lessons, only alarms are shown.
        game.Script("for lesson = 1, 77 do Player.guide[lesson] = true end");
        static List<BattleUnit> Foes() => BattleManager.Instance.unitList.FindAll(static unit => !unit.isMyCamp);
        Alarm(0.9, game.Says("wallStruck"));
        Alarm(0.4, game.Says("wallWeak"));
        wall.HP = wall.MaxHP;
        GameRun.Frames(20);
        Assert.False(GameRun.Child($"{Hud}/Drawer/Alarm").Active);
        wall.HP = wall.MaxHP * 0.5;
        // Neither a new level nor the boss may push the alarm aside.
        game.Script("Player.level = Player.level + 1");
        // Somebody may have called the hero back meanwhile.
        hero.RemoveHP(1e12, wall);
        BattleManager.Instance.StartSummonBoss();
        Tells(game.Says("wallMended"));
        // A wall can have one revival.
        BattleManager.Instance.canWallRebornOnce = true;
        wall.RemoveHP(1e12, hero);
        var risen = game.Says("lastChance");
        game.Until(() => GameRun.Child($"{Hud}/Moments/Deed").Active && GameRun.Text($"{Hud}/Moments/Deed/Text") == risen, "it rises");

        void Alarm(double left, string text)
        {
            game.Until(() => Stands() && game.Script("return BattlePeace.HasRoom(BattlePeace.Wish)") is true
                && Foes().Count > 1, "there is room for it");
            foreach (var foe in Foes())
                foe.transform.position = foe.transform.position with { X = wall.position.X - 3f };
            wall.HP = wall.MaxHP * left;
            Tells(text);
        }

        void Tells(string text) =>
            game.Until(() => Stands() && GameRun.Child($"{Hud}/Drawer/Alarm").Active
                && GameRun.Text($"{Hud}/Drawer/Alarm/Text") == text, text);

        // Keeps the wall standing, whatever the enemies do to it.
        bool Stands() => (wall.HP = Math.Max(wall.HP, wall.MaxHP * 0.3)) > 0;
    }

    /// <summary>The celebration comes soon even if other messages wait, but not while a boss enters.</summary>
    [Fact]
    public void ANewLevelIsCelebratedSoon()
    {
        game.Script("""
            Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, { mode = 'gains', gains = { exp = Player.levelUpExp, items = {} } })
            """);
        game.Until(() => game.Script("return Player.level") is 2.0, "the level is reached");
        var from = Clock.Now;
        game.Until(static () => GameRun.Child($"{Hud}/Moments/Level").Active, "it is celebrated");
        Assert.InRange(Clock.Now - from, 0f, 5f);
        Assert.Equal(game.Says("levelReached", 2), GameRun.Text($"{Hud}/Moments/Level/Words/In/Name"));
        Assert.Equal(game.Says("levelBrings", game.Script("return Player.levelGift")!), GameRun.Text($"{Hud}/Moments/Level/Words/Gift/Text"));
        Assert.False(IsPaused);
        Assert.Empty(game.Errors);
    }

    /// <summary>A player who does nothing while his wall suffers sees one request at a time, long enough to read it.</summary>
    [Fact]
    public void RequestsToThePlayerComeOneAtATime()
    {
        Bot.GoHome(game);
        Bot.Advance(game, 4, buys: false);
        BeginAnother(BattleMode.Normal);
        var (together, lines, last, since) = (0, 0, "", 0);
        for (var frame = 0; frame < 2000 && BattleManager.Instance is { ended: false, boss: null }; frame++)
        {
            World.Frame();
            var (sign, hint) = (GameRun.Child($"{Hud}/Drawer/Alarm"), GameRun.Child($"{Hud}/Moments/Hint"));
            together = sign.Active && hint.Active ? together + 1 : 0;
            Assert.True(together < 10, $"{GameRun.Text($"{Hud}/Drawer/Alarm/Text")} {GameRun.Text($"{Hud}/Moments/Hint/Band/Text")}");
            var line = sign.Active ? Regex.Replace(GameRun.Text($"{Hud}/Drawer/Alarm/Text"), "[0-9]", "") : "";
            if (line == last)
                continue;
            Assert.True(line == "" || last == "" || frame - since > 100, $"{last} gave way to {line}");
            (lines, last, since) = (lines + (line != "" ? 1 : 0), line, frame);
        }
        Assert.InRange(lines, 1, 7);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A hint for what the player can do right now is shown first, even if he has read it before. The hint for the cannon comes twice at
    /// most.
    /// </summary>
    [Fact]
    public void AHintThatCanBeFollowedNowComesFirst()
    {
        Bot.GoHome(game);
        Bot.Advance(game, 3, buys: false);
        BeginAnother(BattleMode.Normal);
        game.Script("BattlePeace.Remember('hintShieldNow') BattlePeace.Remember('hintShieldNow')");
        game.Until(static () => Doors!.Advice != null, "they have his door");
        var (since, cannons, last, cannon) = (Clock.Now, 0, "", game.Says("hintCannon"));
        Hint("hintShieldNow");
        Assert.InRange(Clock.Now - since, 0f, 5f);
        for (var frame = 0; frame < 2000 && BattleManager.Instance is { ended: false, boss: null }; frame++)
        {
            World.Frame();
            var hint = GameRun.Child($"{Hud}/Moments/Hint").Active ? GameRun.Text($"{Hud}/Moments/Hint/Band/Text") : "";
            cannons += hint != last && hint == cannon ? 1 : 0;
            last = hint;
        }
        Assert.InRange(cannons, 0, 2);
        Assert.Empty(game.Errors);
    }

    /// <summary>A message may speak of marked enemies only while marks are shown, also when a boss has the door.</summary>
    [Fact]
    public void MessagesSpeakOfMarksOnlyWhileTheyAreShown()
    {
        Bot.GoHome(game);
        Bot.Advance(game, 4, buys: false);
        BeginAnother(BattleMode.Normal);
        GameRun.Frames(300);
        BattleManager.Instance.StartSummonBoss();
        game.Until(static () => Doors!.Advice != null, "he has the door");
        game.Script("BattlePeace.Remember('hintEmbraceNow') BattlePeace.Remember('hintEmbraceNow')");
        // Reports enough enemies who damage the wall.
        game.Script("""
            function Strike()
              local strikers = {}
              for _, unit in pairs(BattleManager.Instance.unitList) do
                if not unit.isMyCamp and not unit.isBoss and not unit.IsDead then
                  strikers[strikers[0] and #strikers + 1 or 0] = unit
                end
              end
              if #strikers > 0 then
                BattleAlarm.Breach(strikers, false, 20)
              end
            end
            """);
        var without = 0;
        string[] marked = [game.Says("marksMean"), game.Says("wallMarked"), game.Says("wallStormed", "", 20)];
        for (var frame = 0; frame < 600 && BattleManager.Instance is { ended: false }; frame++)
        {
            BattleManager.Instance.wall!.HP = BattleManager.Instance.wall.MaxHP / 2;
            game.Script("Strike()");
            World.Frame();
            var isCalled = GameRun.Child($"{Hud}/Drawer/Alarm").Active && marked.Contains(GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
            without = isCalled && !Enumerable.Range(1, 3).Any(i => GameRun.Child($"{Hud}/Field/Runners/Mark{i}").Active) ? without + 1 : 0;
            Assert.True(without < 3, GameRun.Text($"{Hud}/Drawer/Alarm/Text"));
        }
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ArmourUpgradedDuringThePauseStrengthensTheWallAtOnce()
    {
        var wall = BattleManager.Instance.wall!;
        game.Script("Player.stage.small = 4 BattleHud.current:ShowOwn()");
        game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab1");
        game.Until(static () => IsPaused, "the battle waits");
        var (hp, most) = (wall.HP, wall.MaxHP);
        ((BattleUIManager)BattleUIManager.Instance!).equipStrengthenItems.Single(static row => row.data!.id == 2).LvUpBtnClick();
        game.Until(() => wall.MaxHP > most, "the wall is stronger");
        Assert.Equal(wall.MaxHP - most, wall.HP - hp, 6);
        Assert.True(IsPaused);
    }

    /// <summary>The next stage doesn't start by itself. If the player changes his team on its card, a new battle starts.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheNextStageWaitsUntilItsCardWasRead(bool changesSides)
    {
        var (battle, hud) = (BattleManager.Instance, (BattleUIManager)BattleUIManager.Instance!);
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 2, 0, 100, 0));
        game.Until(() => !hud.resultRoot.tweening, "the stars are counted");
        hud.resultRoot.OnContinueBtnClick();
        game.UntilScreen("BattleCard");
        game.Until(static () => IsPaused, "the battle waits");
        var step = battle.fixedNum;
        GameRun.Frames(120);
        Assert.Equal(step, battle.fixedNum);

        if (changesSides)
            game.Script("Spots.Put(Spots.wall, Player.formation[6], 1)");
        game.Click("BattleCard/Leaves/Own/Fight");
        if (changesSides)
            game.Until(() => BattleManager.Instance.Exists() && BattleManager.Instance != battle
                && BattleManager.Instance.started, "another battle begins");
        else
            game.Until(() => battle.fixedNum > step + 50, "the fight goes on");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheFirstVictoryLeadsToTheNextStagesCardByItself()
    {
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        hud.resultRoot.fastGoOn = true;
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 2, 0, 100, 0));
        game.UntilScreen("BattleCard");
        Assert.True(hud.resultRoot.wentOnAlone);
        Assert.Empty(game.Errors);
    }

    /// <summary>Who goes on automatically has time to open a chest.</summary>
    [Theory]
    [InlineData(6, 3)]
    [InlineData(9, 6)]
    public void AResultWithAChestToOpenStaysLonger(int starsBefore, int seconds)
    {
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        hud.resultRoot.fastGoOn = true;
        game.Script($"Player.starsBefore = {{ ['1-2'] = {starsBefore} }}");
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 1, 0, 100, 0));
        game.Until(() => !hud.resultRoot.tweening, "the stars are counted");
        GameRun.Frames(3);
        Assert.InRange(hud.resultRoot.restTimeFastGoOn, seconds - 0.5f, seconds);
        Assert.Empty(game.Errors);
    }

    /// <summary>On the next stage's card, a card can move from behind another one into the hand. It mustn't stay there, too.</summary>
    [Fact]
    public void ACardMovedFromBehindAnotherOneIsNoLongerThere()
    {
        const string Behind = " BattleHud.current:TakeNews() local card = BattleManager.Instance.protagonist.magicCards[0].passiveCard return card and card.id";
        Assert.Equal(game.Script("return Player.hand[2]"), game.Script("Player.passives = { Player.hand[2] }" + Behind));
        Assert.Null(game.Script("Player.passives = {}" + Behind));
    }

    /// <summary>Here a hero was raised on the next stage's card while another card was in the hand.</summary>
    [Fact]
    public void ACardThatReturnsToTheHandKeepsItsStrength() => Assert.Equal(1.0, game.Script("""
        Player.cards[2] = { id = 5, level = 9 }
        Player.hand = { 5 }
        NetReceiverHandler.HandleHeroLvUped()
        Player.hand = { 4 }
        BattleHud.current:TakeNews()
        local commander = BattleManager.Instance.protagonist
        return commander.magicCards[0].value1 / getMagicInfoByIndex(1, commander, 0).value1
        """));

    /// <summary>In a wide window the bar is larger. It swells while a burst is announced.</summary>
    [Fact]
    public void TheBurstBarIsAsLargeAfterABurstAsBefore()
    {
        Screen.Resize(1920, 1080);
        GameRun.Frames(30);
        var (commander, bar) = (BattleManager.Instance.protagonist!, GameRun.Child($"{Hud}/Field/Bursts/Own").Transform);
        var before = bar.LocalScale;
        commander.EnterBurstMode(1f);
        game.Until(() => bar.LocalScale.X > before.X, "the burst is announced");
        game.Until(() => !commander.inBurstMode, "the burst ends");
        GameRun.Frames(60);
        Assert.Equal(before, bar.LocalScale);
        Screen.Resize(720, 1280);
    }

    /// <summary>With all possible signs on the screen, and an open list that takes most of the room.</summary>
    [Fact]
    public void TheHelpHasRoomForAllSignsAtOnce()
    {
        game.Script("""
            Player.stage = { difficulty = 2, big = 1, small = 1 }
            BattleHud.current:Find('Chat').Active = true
            BattleHud.current:ShowRule('Rule', GetTableData('StageSmallConfig', 12), '', true)
            BattleHud.current:ShowRule('Land', GetTableData('RuleConfig', 4004), '', true)
            """);
        game.Click($"{Hud}/Drawer/Base/Lists/Tabs/Tab2");
        GameRun.Frames(30);
        game.Click($"{Hud}/Drawer/Help");
        GameRun.Frames(30);
        var paper = GameRun.Child($"{Hud}/Explain/Container/Paper");
        foreach (var sign in (string[])["Burst", "Rate", "Rule", "Land", "Talk", "Chat"])
            Assert.True(paper.Transform.Find($"Signs/{sign}")!.SceneObject.Active, sign);
        Assert.InRange(paper.Transform.LocalPosition.Y + paper.Get<Picture>()!.Height * paper.Transform.LocalScale.Y / 2f, 0f,
            UIRoot.ScreenSize.Y / 2f);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A second tap while the screen fades would open the main screen twice. It also mustn't open the settings, whose button is in the same
    /// corner.
    /// </summary>
    [Fact]
    public void ASecondTapOnTheWayHomeDoesNothing()
    {
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 2, 0, 100, 0));
        game.Until(() => !hud.resultRoot.tweening && GameRun.Child($"{Hud}/Result/Home").Get<Button>()!.IsAvailable, "one may leave");
        var corner = UIRoot.Current!.Camera!.WorldToScreen(GameRun.Child($"{Hud}/Result/Home").Transform.Position);
        for (var tap = 0; tap < 3; tap++)
        {
            Input.ReportPointer(new(corner.X, corner.Y), true);
            GameRun.Frames(2);
            Input.ReportPointer(new(corner.X, corner.Y), false);
            GameRun.Frames(2);
        }
        game.UntilScreen("MainPanel");
        game.Click("MainPanel/Top/Settings");
        GameRun.Frames(60);
        Assert.False(GameRun.IsOpen("SettingPanel"));
        Assert.Equal(1.0, game.Script("return #Screen.open"));

        game.Click("MainPanel/Top/Settings");
        game.UntilScreen("SettingPanel");
        game.Click("SettingPanel/Window/Close");
        game.Click("MainPanel/Ways/Way1");
        Assert.True(GameRun.Child("MainPanel/Leaves").Active);
        Assert.Empty(game.Errors);
    }

    /// <summary>A player who lost while his gate was open hasn't learnt how to close it.</summary>
    [Fact]
    public void ADefeatTeachesNoLesson()
    {
        game.Until(static () =>
        {
            BattleManager.Instance.wall!.HP = BattleManager.Instance.wall.MaxHP;
            return Doors!.IsGateOpen;
        }, "they have his door");
        Hint("hintGate");
        game.Until(static () =>
        {
            BattleManager.Instance.wall!.RemoveHP(1e12, BattleManager.Instance.wall);
            return BattleManager.Instance.ended;
        }, "the wall falls");
        BeginAnother(BattleMode.Normal);
        game.Until(static () => BattleManager.Instance.BattleTime > 4.4, "lessons are told again");
        Assert.Null(game.Script("return Player.guide[49]"));
    }

    /// <summary>Later results name the hero, too, until the player has opened his page or taken him into a battle. His last shards bring him as well.</summary>
    [Fact]
    public void AResultNamesANewHeroAsLongAsHeIsNew()
    {
        const string odin = "{ list = 'heroes', id = 10001 }";
        var told = game.Says("heroWaits", "Odin");
        Assert.Equal((told, told), (News("{ id = 110001, num = 1 }", odin), News("", odin)));
        Assert.NotEqual(told, News("", "nil"));
        game.Script("table.insert(Player.heroes, { id = 10001, level = 1 })");
        Assert.Equal(told, News("{ id = 10001, num = 10 }", "nil"));

        string News(string prizes, string news)
        {
            game.Script($"Network.last, Player.newest = {{ report = {{ stars = 3 }}, answer = {{ items = {{ {prizes} }} }} }}, {news}");
            ((BattleUIManager)BattleUIManager.Instance!).EndGameForNormalBattle(true, 3, new BattleGainData(),
                new NormalBattleInfo(1, 1, 2, 0, 100, 0));
            GameRun.Frames(2);
            return GameRun.Text($"{Hud}/Result/Home/News/Text");
        }
    }

    /// <summary>The text comes once, however often the player taps meanwhile.</summary>
    [Fact]
    public void ATapOnAClosedChestTellsWhatOpensIt()
    {
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 2, 0, 100, 0));
        game.Until(() => !hud.resultRoot.cover.Active, "the stars are counted");
        var line = GameRun.Child("Line/Text");
        Assert.False(line.Active);
        var chest = UIRoot.Current!.Camera!.WorldToScreen(hud.resultRoot.chests[1].Transform.Position);
        for (var tap = 0; tap < 3; tap++)
        {
            Input.ReportPointer(new(chest.X, chest.Y), true);
            GameRun.Frames(2);
            Input.ReportPointer(new(chest.X, chest.Y), false);
            GameRun.Frames(2);
        }
        Assert.Equal((true, BattleCore.LocalizationText(685)), (line.ActiveInHierarchy, line.Get<Label>()!.Text));
        var told = Clock.Now;
        game.Until(() => !line.Active, "it has been read");
        Assert.InRange(Clock.Now - told, 1.5, 3);
        Assert.Empty(game.Errors);
    }

    /// <summary>The prizes are shown at once instead of when the player comes home.</summary>
    [Fact]
    public void AChestThatIsOpenedOnTheResultShowsWhatWasInIt()
    {
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        game.Script("""
            for small = 1, 5 do
              Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, { mode = 'normal', stage = { difficulty = 1, big = 1, small = small }, stars = 3 })
            end
            """);
        game.Until(() => game.Script("return Battles.StarsOf(Player.stars, 1, 1)") is 15.0, "the stars are there");
        hud.EndGameForNormalBattle(true, 3, new BattleGainData(), new NormalBattleInfo(1, 1, 2, 0, 100, 0));
        game.Until(() => !hud.resultRoot.tweening, "the stars are counted");
        hud.resultRoot.OnChest1Click();
        game.UntilScreen("PrizePanel");
        Assert.Equal(game.Says("chestOpen"), GameRun.Text("PrizePanel/Leaves/Gains/Title"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The thieves drop the door at a tap, but this boss loses it only by its chain: the result has to explain that.</summary>
    [Fact]
    public void ADefeatExplainsHowThatBossLosesTheDoor()
    {
        var battle = MeetBossAfter(4, "hintEmbrace");
        // The boss would drop the door if the wall were revived, so the wall is struck until the battle is lost.
        game.Until(() =>
        {
            battle.wall!.RemoveHP(1e12, battle.boss!);
            return battle.ended;
        }, "the wall falls");
        game.Until(static () => GameRun.Child($"{Hud}/Result").ActiveInHierarchy, "it is lost");
        GameRun.Frames(60);
        Assert.Contains(game.Says("hintEmbrace"), GameRun.Text($"{Hud}/Result/Content/Stack/Hint/Text"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Heroes and fairies shoot at the cubs, too. A tap that comes just after a cub has fallen still counts.</summary>
    [Fact]
    public void ATapOnACubThatHasJustFallenStillTakesALock()
    {
        var battle = MeetBossAfter(3, "hintBrood");
        for (var locks = 3; locks > 0; locks--)
        {
            game.Until(() => battle.Land!.Aim != null, "a cub comes");
            var place = battle.Land!.Aim!.Value;
            if (locks == 1)
            {
                battle.unitList.Find(unit => unit.position == place)!.RemoveHP(1e12, battle.heros[0]!);
                GameRun.Frames(10);
            }
            Assert.NotNull(Doors!.Advice);
            battle.protagonist!.Tap(place);
            GameRun.Frames(20);
        }
        Assert.Null(Doors!.Advice);

        // The player has done it, so the lesson doesn't come again.
        Assert.Equal(true, game.Script("return Player.guide[75]"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void TheBossClockIsGoneOnceHeHasFallen()
    {
        var (battle, clock) = (BattleManager.Instance, GameRun.Child($"{Hud}/BossPlate/Stars/Whole"));
        game.UntilBoss();
        battle.bossSummonedTime = BattleConst.NormalBattleTime - 20;
        game.Until(() => clock.ActiveInHierarchy, "his last seconds are counted");
        game.Until(() =>
        {
            battle.boss!.RemoveHP(1e12, battle.heros[0]!);
            return battle.ended;
        }, "he falls");
        GameRun.Frames(10);
        Assert.False(clock.ActiveInHierarchy);
    }

    void Hint(string name) => Reads(game.Says(name));

    void Reads(string text) => game.Until(() => GameRun.Child($"{Hud}/Moments/Hint").Active
        && GameRun.Text($"{Hud}/Moments/Hint/Band/Text") == text, text);

    /// <summary>Starts the stage after so many won ones, and waits until its boss holds the door and this advice applies.</summary>
    BattleManager MeetBossAfter(int stages, string advice)
    {
        Bot.GoHome(game);
        Bot.Advance(game, stages, buys: false);
        BeginAnother(BattleMode.Normal);
        var battle = BattleManager.Instance;
        battle.StartSummonBoss();
        game.Until(() => Doors!.Advice == advice, "he has the door");
        return battle;
    }

    void BeginAnother(BattleMode mode)
    {
        var last = BattleManager.Instance;
        game.Fight(mode);
        game.Until(() => BattleManager.Instance.Exists() && BattleManager.Instance != last
            && BattleManager.Instance.started, "the next one begins");
    }

    static void Press(Key key)
    {
        Input.ReportKey(key, true);
        GameRun.Frames(3);
        Input.ReportKey(key, false);
        GameRun.Frames(3);
    }
}
