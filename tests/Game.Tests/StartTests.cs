namespace Quillmark.Game.Tests;

using System.Net.Sockets;

/// <summary>The way from the title to the main screen and back.</summary>
public sealed class StartTests
{
    [Fact]
    public void NewPlayerComesToTheTownAndFindsEverythingAgain()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Assert.Equal("Ada", GameRun.Text("MainPanel/Top/Name"));
        Assert.Equal(game.Says("battles"), GameRun.Text("MainPanel/Ways/Way1/Label"));

        game.Click("MainPanel/Top/Settings");
        game.UntilScreen("SettingPanel");
        game.Click("SettingPanel/Lang3");
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.UntilScreen("LoginPanel");
        Assert.Equal(Lang.CT, AppConst.lang);
        var motto = (string)game.Script("return GetTableData('TextConfig', 'motto', 'CT')")!;
        Assert.Equal(motto, GameRun.Text("LoginPanel/Motto"));

        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        Assert.Equal(motto, GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("Ada", GameRun.Child("LoginPanel/Name").Get<TextInput>()!.Value);
        // With an empty name the last player logs in, not a new one.
        GameRun.Child("LoginPanel/Name").Get<TextInput>()!.Value = "";
        game.Click("LoginPanel/Start");
        game.UntilScreen("MainPanel");
        Assert.Equal("Ada", GameRun.Text("MainPanel/Top/Name"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ATapBesideAnExplanationClosesItButNotAQuestion()
    {
        using var game = new GameRun().StartServices().Start().LogIn("Ada");
        game.Click("MainPanel/Top/Coins");
        game.Click("GeneralPopUpPanel/Shade");
        game.Until(static () => !GeneralPopUpPanel.Instance!.SceneObject.Active, "the explanation closes");
        game.Click("MainPanel/Top/Settings");
        game.UntilScreen("SettingPanel");
        // A double tap on the button that opens the settings doesn't close them again.
        game.Click("SettingPanel/Shade");
        game.Click("SettingPanel/Lang3");
        game.Click("GeneralPopUpPanel/Shade");
        GameRun.Frames(60);
        Assert.True(GameRun.IsOpen("GeneralPopUpPanel"));
        game.Click("GeneralPopUpPanel/Two/Cancel");
        game.Click("SettingPanel/Shade");
        game.Until(static () => !GameRun.IsOpen("SettingPanel"), "the settings close");
    }

    /// <summary>Enter leads into a battle and out of it, but does nothing during the fight.</summary>
    [Fact]
    public void EnterPressesTheHighlightedButton()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        // While the name's field has the focus, Enter confirms the name and logs in.
        GameRun.Child("LoginPanel/Name").Get<TextInput>()!.OnClick();
        Press(Key.Enter);
        game.UntilScreen("MainPanel");
        Press(Key.Enter);
        game.UntilScreen("BattleCard");
        Press(Key.Enter);
        game.UntilBattle();
        Press(Key.Enter);
        Assert.False(GeneralPopUpPanel.Instance!.SceneObject.Active);
        Assert.False(BattleTLCManager.Instance!.interruption);

        game.Click("BattleUIManagerNew/Top/Return");
        game.UntilScreen("GeneralPopUpPanel");
        Press(Key.Escape);
        game.Until(static () => !GeneralPopUpPanel.Instance!.SceneObject.Active, "he stays");
        Assert.True(GameRun.IsOpen("BattleUIManagerNew"));

        var battle = BattleManager.Instance!;
        BattleCore.HandlePackage(battle.wall!, new DamagePackage(battle.wall!, 1e9, DamageType.Real));
        game.Until(() => GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()
            is { tweening: false, cover.Active: false, SceneObject.ActiveInHierarchy: true }, "the battle is over");
        Press(Key.Enter);
        game.UntilScreen("BattleCard");
        Assert.Empty(game.Errors);

        static void Press(Key key)
        {
            Input.ReportKey(key, true);
            GameRun.Frames(2);
            Input.ReportKey(key, false);
            GameRun.Frames(2);
        }
    }

    [Fact]
    public void NoScreenHasTwoButtonsForEnter()
    {
        using var game = new GameRun().WithPlayer("Ada", 60).StartServices().Start();
        game.LogIn("Ada");
        Look("MainPanel", 1);
        for (var group = 1; group <= 4; group++)
        {
            game.Click($"MainPanel/Leaves/Others/Groups/Group{group}");
            Look("MainPanel", 1);
        }
        foreach (var battle in ModeRules.Modes)
            Open("BattleCard", $"{{ battle = {(int)battle + 1} }}", 1);
        for (var way = 2; way <= 7; way++)
            Open("GrowPanel", $"{{ way = {way} }}", 0);
        Open("SettingPanel", "nil", 0);
        Open("PrizePanel", "{ title = '', items = { { id = 1, num = 5 } } }", 1);
        Assert.Empty(game.Errors);

        void Open(string screen, string args, int least)
        {
            game.Script($"Screen.Open('{screen}', {args})");
            game.UntilScreen(screen);
            Look($"{screen} {args}", least);
            game.Script("Screen.Top():Close()");
            game.Until(() => !GameRun.IsOpen(screen), screen + " is closed");
        }

        static void Look(string screen, int least)
        {
            GameRun.Frames(60);
            var buttons = World.FindWithTag("GUIRoot")!.GetAllInChildren<Shortcut>()
                .Where(static key => key.Key == Key.Enter && key.CanBeReached).ToArray();
            Assert.True(buttons.Length >= least && buttons.Length <= 1,
                $"{screen}: {string.Join(", ", buttons.Select(static key => key.SceneObject.Name))}");
        }
    }

    [Fact]
    public void EveryScreenHasTheFontOfThePlayersLanguage()
    {
        using var game = new GameRun().StartServices();
        Preferences.Set(AppConst.PrefsLang, nameof(Lang.CT));
        game.Start().UntilScreen("LoginPanel");
        var texts = GameRun.Child("LoginPanel").GetAllInChildren<Label>();
        Assert.NotEmpty(texts);
        Assert.All(texts, static text => Assert.Equal("zh-Hant", text.Font.OrNull()?.Language ?? FontBook.DefaultLanguage));
    }

    [Fact]
    public void MissingEditionSettingsAreReportedToThePlayer()
    {
        using var game = new GameRun("ru");
        var assets = Device.AssetsPath;
        Device.AssetsPath = game.Home;
        Assert.Equal("", AppConst.SocketAddressManager);
        Device.AssetsPath = assets;
        game.Start();
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "a box is open");
        Assert.Contains("Файл игры повреждён", GeneralPopUpPanel.Instance!.contentLabel.Text);
        Assert.Single(game.Errors);
    }

    [Fact]
    public void RestartLeavesNothingBehind()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        var (objects, panels) = Count();
        for (var i = 0; i < 3; i++)
        {
            Util.ReStartGame();
            game.Until(static () => !GameManager.initialize, "the game starts again");
            game.UntilScreen("LoginPanel");
        }
        Assert.Equal((objects, panels), Count());
        Assert.Empty(game.Errors);

        static (int, int) Count() => (World.Roots.Sum(static r => r.GetAllInChildren<Transform>(includeInactive: true).Count),
            Panel.All.Count);
    }

    [Fact]
    public void EveryBattleCanBeOpenedAndLeft()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        foreach (var mode in ModeRules.Modes)
        {
            game.Fight(mode);
            game.UntilScreen("BattleUIManagerNew");
            Assert.Equal((mode, "BattleSence", SceneType.BattleScene), (GameData.BattleMode, World.SceneName, LoadingManager.CurrentScene));
            Assert.NotNull(Camera.Main);
            game.Click("BattleUIManagerNew/Top/Return");
            game.Click("GeneralPopUpPanel/Two/Confirm");
            game.Until(static () => GameRun.IsOpen("MainPanel"), $"the player is back from {mode}");
            Assert.Null(BattleUIManager.Instance);
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>The server sends only the next stage's gold; for earlier stages the card has to compute it.</summary>
    [Fact]
    public void AWonStagePaysTheGoldThatItPaidBefore()
    {
        using var game = new GameRun().WithPlayer("Ada", 57).StartServices().Start();
        game.LogIn("Ada");
        var again = game.Script("Battles.Choose(23) return Battles.Prizes(1)[1].num");
        game.StopServices();
        game.WithPlayer("Ada", 23).StartProcessAgain();
        game.LogIn("Ada");
        Assert.Equal(game.Script("return Battles.Prizes(1)[1].num"), again);
    }

    /// <summary>
    /// After the last land the next stage is the first one of a harder difficulty. After the hardest one the result says that there is none
    /// left, and leads to the town.
    /// </summary>
    [Theory]
    [InlineData(1, "landsAnew", "next", "BattleCard/Leaves/Foe/Sign/Choice", "Hard · Meadow")]
    [InlineData(3, "landsEnd", "town", "MainPanel/Leaves/Next/Sign/Land", "Nightmare · Last Gate")]
    public void TheLastLandLeadsToTheFirstOneOfAHarderDifficulty(int difficulty, string told, string button, string place, string next)
    {
        using var game = new GameRun().WithPlayer("Ada", 200, difficulty).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () =>
        {
            if (BattleManager.Instance is { started: true, ended: false } battle)
                foreach (var foe in battle.allUnitList.Where(static unit => unit is { IsDead: false, prepareing: false, isMyCamp: false })
                    .ToArray())
                    BattleCore.HandlePackage(foe, new DamagePackage(battle.protagonist!.theUnit, 1e12, DamageType.Real));
            return GameRun.Child(Result).Get<BattleResultUIManager>() is { tweening: false, SceneObject.ActiveInHierarchy: true };
        }, "the last lord has fallen");
        Assert.Equal(game.Says("landsWon"), GameRun.Text($"{Result}/Content/Win/Text"));
        // A new level may stand above it.
        Assert.EndsWith(game.Says(told, "Hard"), GameRun.Text($"{Result}/Content/Stack/Tips/Text"));
        Assert.Equal(game.Says(button), GameRun.Text($"{Result}/GoOn/Label"));
        game.Click($"{Result}/GoOn");
        game.UntilScreen(place.Split('/')[0]);
        Assert.Equal(next, GameRun.Text(place));
        Assert.Empty(game.Errors);
    }

    /// <summary>At a harder difficulty the stages' numbers begin anew, but the player is no beginner again.</summary>
    [Fact]
    public void AHarderDifficultyIsNoNewBeginning()
    {
        using var game = new GameRun().WithPlayer("Ada", 200).StartServices().Start();
        game.LogIn("Ada");
        const string Rival = "return getPlayerBattleInfo(3).unitData.atk";
        var before = (double)game.Script(Rival)!;
        game.Script("Player.stage = { difficulty = 2, big = 1, small = 1 }");
        Assert.True((double)game.Script(Rival)! >= before, "the rival in the sky has become weaker");
        var tips = Enumerable.Range(0, 12).Select(_ => game.Script("return GetLoadingTips()"));
        Assert.DoesNotContain(game.Says("tip3"), tips);
    }

    [Fact]
    public void AMissingServerIsReportedAndCanBeTriedAgain()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        game.StopServices();
        game.Click("LoginPanel/Start");
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "a message says so");
        game.StartServices();
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("MainPanel");

        // The server stops while the game is running.
        game.StopServices();
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "the lost connection is told");
        game.StartServices();
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.Until(static () => Managers.Network!.IsConnected && !LoadingManager.Instance.IsInputBreak,
            "the connection stands again");
        Assert.Equal("Quill", GameRun.Text("MainPanel/Top/Name"));
    }

    [Fact]
    public void ReportsMadeWithoutConnectionCountExactlyOnce()
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        void Reconnect()
        {
            // The message about the last disconnection may still be closing.
            game.UntilScreen("GeneralPopUpPanel");
            game.StartServices();
            game.Click("GeneralPopUpPanel/Two/Confirm");
        }

        GoOnAlone(game);
        game.Script("Network.SendDamageLadderEnd(1000)");
        Reconnect();
        game.Until(() => game.Script("return Player.gold") is 600d, "the reward has come");

        // The server stops while a report or its answer is on the way.
        for (var gold = 700d; gold <= 900d; gold += 100d)
        {
            game.Script("Network.SendDamageLadderEnd(1000)");
            Thread.Sleep(gold == 700d ? 0 : 10);
            game.StopServices();
            Reconnect();
            game.Until(() => game.Script("return Player.gold") is double now && now >= gold && game.Script("return Network.isIn") is true,
                "the reward has come");
            GameRun.Frames(5);
            Assert.Equal(gold, game.Script("return Player.gold"));
        }
    }

    /// <summary>What the player has won but not looked at must still be marked as new after a restart, also under another name.</summary>
    [Fact]
    public void NewThingsStayMarkedAsNewAfterARestart()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, { mode = 'normal', stage = { difficulty = 1, big = 1, small = 1 }, stars = 3 })");
        game.Until(() => game.Script("return Player.newest") != null, "he has won something");
        var won = game.Script("return Player.newest.id");
        game.Script("Network.Send(ProtoMsgDefine.C2S_CREATECHAR, { name = 'Eve' })");
        game.Until(() => game.Script("return Network.name") is "Eve", "the player has another name");
        game.StartProcessAgain();
        game.LogIn("Eve");
        Assert.Equal(won, game.Script("return Player.newest.id"));

        // A replay of a battle that began before the player looked doesn't make them new again.
        game.Script("Player.Remember() Player.Meet(Player.newest.list, Player.newest.id) Player.Recall() Player.Return()");
        Assert.Null(game.Script("return Player.newest"));
        game.StartProcessAgain();
        game.LogIn("Eve");
        Assert.Null(game.Script("return Player.newest"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void UnsentReportsAreSentOnceAfterTheNextLogin()
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        GoOnAlone(game);
        game.Script("for _ = 1, 12 do Network.SendDamageLadderEnd(1000) end");
        game.StartProcessAgain();
        game.LogIn("Grace");
        game.StartProcessAgain();
        game.LogIn("Ada");
        game.UntilScreen("PrizePanel");
        game.Click("PrizePanel/Leaves/Gains/Ways/Next");
        game.StartProcessAgain();
        game.LogIn("Ada");
        // Some answers may have come after the player had left.
        game.Until(static () => !Preferences.Has("Unsent|Ada"), "all his reports are answered");
        Assert.Equal(1700d, game.Script("return Player.gold"));
    }

    /// <summary>The answers to a raised hall, a new guard and a throw come after the login, before the town has loaded.</summary>
    [Fact]
    public void UnansweredRequestsOfTheTownCountAfterTheNextLogin()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json", """{"Ada":{"throws":4,"stage":{"difficulty":1,"big":1,"small":3}}}""");
        game.StartServices().Start();
        game.LogIn("Ada");
        GoOnAlone(game);
        game.Script("""
            Network.SendDamageLadderEnd(1000)
            Network.Send(ProtoMsgDefine.C2S_BELIEF_BUILD, { id = 1 })
            Network.Place("guards", Player.heroes[1].id, 3)
            Network.Send(ProtoMsgDefine.C2S_BELIEF_GO, {})
            """);
        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        game.Script("Network.Login('Ada')");
        game.Until(() => game.Script("return Network.isIn") is true, "he is in");
        // On a busy machine the town could load before the server has answered the throw, the last request.
        Assert.True(SpinWait.SpinUntil(() => File.ReadAllText(game.ServiceFolder + "/progress.json").Contains("\"throws\":0"), 10000));
        game.UntilScreen("PrizePanel");
        Assert.Equal("2 1 0",
            game.Script("return Player.buildings[1].level .. ' ' .. #Player.buildings[3].guards .. ' ' .. Player.throws"));
        Assert.Null(World.FindWithTag("GUIRoot")!.Transform.Find("DicePanel"));
        Assert.StartsWith("Connection was closed", Assert.Single(game.Errors));
    }

    /// <summary>
    /// The new name is stored for the next login, though its answer comes while another request is waiting. With the old name a new player
    /// would start.
    /// </summary>
    [Fact]
    public void ARenamedPlayerLogsInByHisNewName()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("Network.Send(ProtoMsgDefine.C2S_CREATECHAR, { name = 'Bob' }) Network.Place('formation', Player.formation[1], 2)");
        game.Until(() => game.Script("return Player.name") is "Bob", "he has it");
        Assert.Equal("Bob", game.Script("return Preferences.GetString(Network.NameKey, '')"));

        // The main screen shows the new name, whichever way the settings were closed.
        game.Click("MainPanel/Top/Name");
        game.UntilScreen("SettingPanel");
        game.Script("Screen.Top().input.Value = 'Carl' Screen.Top():TakeName() Screen.Top():TakeName()");
        game.Until(() => game.Script("return Player.name") is "Carl", "he has another one");
        game.Script("Screen.Top().input.Value = 'Half' Game.BackPanel()");
        Assert.Equal("Carl", GameRun.Text("MainPanel/Top/Name"));

        // As if the connection had been lost before the answer came: the game logs in by the old name, and learns the new one from the
        // server.
        game.Until(() => game.Script("return Network.Awaits(ProtoMsgDefine.C2S_CREATECHAR)") is false, "both taps are answered");
        game.Script("Network.isIn = false Network.Login('Bob')");
        game.Until(() => game.Script("return Network.isIn") is true, "he is in again");
        Assert.Equal("Carl", game.Script("return Player.name"));
    }

    /// <summary>Other users of the machine can reach the server's port. It answers only the game's two kinds of clients.</summary>
    [Fact]
    public void TheServerAnswersOnlyClientsOfItsOwnGame()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        using var other = new TcpClient("127.0.0.1", AppConst.SocketPortGame);
        other.GetStream().Write([0, ProtoMsgDefine.C2S_HEARTBEAT, 0, 0]);
        Assert.Equal(-1, other.GetStream().ReadByte());

        var (own, answer) = (new Client(), (ProtoMessage?)null);
        own.Connect("127.0.0.1", AppConst.SocketPortGame);
        own.Send(ProtoMsgDefine.C2S_HEARTBEAT, []);
        SpinWait.SpinUntil(() => (answer = own.Receive()) != null, 10000);
        Assert.Equal(ProtoMsgDefine.S2C_REALTIME, answer?.type);
        own.Close();

        Assert.Equal((double)ProtoMsgDefine.S2C_REALTIME, game.Script("""
            local own = require('socket.core').tcp()
            own:settimeout(10)
            own:connect(AppConst.SocketAddressGame, AppConst.SocketPortGame)
            own:send(string.char(0, ProtoMsgDefine.C2S_HEARTBEAT, 0, 0))
            return (own:receive(2) or ''):byte(2)
            """));
    }

    [Fact]
    public void LateAnswerDoesNotEndTheNextBattle()
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        game.Script("""
            Heard = {}
            local handler = NetReceiverHandler
            NetReceiverHandler = setmetatable({ HandleDamageLadderBattleEnd = function(damage) Heard[#Heard + 1] = damage end }, { __index = handler })
            """);
        void Fight()
        {
            game.Fight(BattleMode.DamageLadder);
            game.UntilScreen("BattleUIManagerNew");
        }

        Fight();
        GoOnAlone(game);
        game.Script("Network.SendDamageLadderEnd(1000)");
        game.Click("GeneralPopUpPanel/Two/Cancel");
        BattleUIManager.Instance!.BackToMainScene(2);
        game.UntilScreen("MainPanel");
        Fight();
        game.StartServices();
        game.Script("Network.SendDamageLadderEnd(2000)");
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.Until(() => game.Script("return Player.gold") is 700d, "both rewards have come");
        Assert.Equal("2000", game.Script("return table.concat(Heard, ' ')"));
    }

    [Fact]
    public void TheWorldsBossKeepsItsWoundsWhenTheWindowIsClosed()
    {
        using var game = new GameRun().WithPlayer("Ada", 10).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.WorldPVE);
        game.Until(static () => BattleManager.Instance is { started: true, boss: not null }, "the boss is there");
        BattleManager.Instance.boss!.HP = BattleManager.Instance.boss.MaxHP / 2;
        game.StartProcessAgain();
        game.LogIn("Ada");
        game.Until(() => game.Script("return Player.worldBossLeft < .6") is true, "what was done counts");
        game.UntilScreen("PrizePanel");

        // A player who leaves the battle at once has won nothing, so no prizes are shown.
        game.Click("PrizePanel/Leaves/Gains/Ways/Next");
        game.Fight(BattleMode.WorldPVE);
        game.UntilBattle();
        game.StartProcessAgain();
        game.LogIn("Ada");
        game.Until(static () => !Preferences.Has("Unsent|Ada"), "his report is answered");
        GameRun.Frames(60);
        Assert.False(GameRun.IsOpen("PrizePanel"));
    }

    [Fact]
    public void TheWorldsBossStaysTheSameUntilItFalls()
    {
        const int last = 18;
        using var game = new GameRun().WithPlayer("Ada", last).StartServices().Start();
        game.LogIn("Ada");
        string Boss() =>
            (string)game.Script($"return GetTableData('MonsterConfig', Battles.Foe({(int)BattleMode.WorldPVE + 1}).ids[1], 'name')")!;
        var wounded = Boss();
        game.Script("Network.SendWorldPVEBattleEnd(false, .5)");
        Bot.Advance(game, last + 1, buys: false);
        Assert.Equal(wounded, Boss());
        game.Script("Network.SendWorldPVEBattleEnd(true, 0)");
        game.Until(() => Boss() != wounded, "another one comes");
        string SoFar() => (string)game.Script($"return Battles.Best({(int)BattleMode.WorldPVE + 1})")!;
        Assert.Equal(game.Says("broughtDown", 1), SoFar());
        game.Script("Network.SendWorldPVEBattleEnd(false, .6)");
        game.Until(() => SoFar() == game.Says("woundsOfOne", 40), "its card shows its wounds");
    }

    /// <summary>The boss fell without a connection, and the player left the battle or closed the game.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABossKilledWithoutConnectionCountsAfterTheBattle(bool endsGame)
    {
        // The gold that other enemies would have dropped.
        const double carried = 60;
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        var promised = game.Script("return Player.prizes.normal.items[1].num");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        game.UntilBattle();
        var before = (double)game.Script("return Player.gold")!;
        GoOnAlone(game);
        BattleManager.Instance.starRemain = 3;
        BattleManager.Instance.BossBeated();
        if (endsGame)
        {
            game.StartProcessAgain();
            game.LogIn("Ada");
        }
        else
        {
            // The message about the last disconnection may still be closing.
            game.UntilScreen("GeneralPopUpPanel");
            game.Click("GeneralPopUpPanel/Two/Cancel");
            BattleUIManager.Instance!.BackToMainScene(2);
            game.UntilScreen("MainPanel");
            game.StartServices();
            game.Script("Network.Login('Ada')");
        }
        game.UntilScreen("PrizePanel");
        Assert.Equal("2 3 4", game.Script("return Player.stage.small .. ' ' .. Player.stars['1-1'] .. ' ' .. Player.untilThrow"));
        Assert.Equal(before + (double)promised! - carried, game.Script("return Player.gold"));
        Assert.Equal(true, game.Script("return Player.cards[2] ~= nil"));
        Assert.StartsWith("Connection was closed", Assert.Single(game.Errors));
    }

    /// <summary>The player leaves while the battle still waits for the answer to an earlier report before it sends the victory.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABossCountsIfThePlayerLeavesBeforeTheVictoryIsSent(bool endsGame)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        game.Until(() => battle.gains.reportingGains == null, "nothing is on its way");
        battle.gains.PrepareToReport();
        battle.BossBeated();
        game.Until(() => battle.bossGEData == null, "the server has said what he leaves");
        if (endsGame)
        {
            game.StartProcessAgain();
            game.LogIn("Ada");
        }
        else
        {
            game.Script("BattleHud.current:Leave()");
            game.UntilScreen("MainPanel");
            game.Script("Network.Send(ProtoMsgDefine.C2S_STAGE_BATTLEEND, { mode = 'gains' })");
        }
        game.UntilScreen("PrizePanel");
        Assert.Equal("2 4", game.Script("return Player.stage.small .. ' ' .. Player.untilThrow"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The player leaves while the last blow is still being shown.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AChallengeIsWonAsSoonAsItsBossFalls(bool endsGame)
    {
        using var game = new GameRun().WithPlayer("Ada", 10).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Hard);
        game.UntilBattle();
        var step = game.Script("return Player.steps.hard");
        BattleManager.Instance.boss!.KillDirectly(BattleManager.Instance.managerProxy, false, true, true);
        game.Until(static () => BattleManager.Instance.ended, "he falls");
        if (endsGame)
        {
            game.StartProcessAgain();
            game.LogIn("Ada");
        }
        else
            game.Script("BattleHud.current:Leave()");
        game.Until(() => game.Script("return Player.best.hard") is { } best && best.Equals(step), "his fall counts");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The town loads before the result can be seen, so it has to show the prizes. The service answers on the way there, or only in the
    /// town.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LeavingBeforeTheResultShowsItsPrizesInTheTown(bool isAnsweredThere)
    {
        using var game = new GameRun().WithPlayer("Ada", 10).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Hero);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        if (isAnsweredThere)
            GoOnAlone(game);
        foreach (var foe in battle.unitList.FindAll(unit => unit.camp == battle.enemyCamp))
            foe.KillDirectly(battle.managerProxy, false, true, true);
        game.Until(() => battle.ended, "it is won");
        var result = GameRun.Child("BattleUIManagerNew/Result");
        game.Script("Player.rivals.hero.areBeaten = true BattleHud.current:Leave()");
        if (isAnsweredThere)
        {
            game.UntilScreen("MainPanel");
            game.StartServices().Script("Network.Login('Ada')");
        }
        game.Until(() => game.Script("return Network.last.answer ~= nil") is true, "the answer comes");
        Assert.True(result.IsDestroyed || !result.Active);
        game.UntilScreen("PrizePanel");
        Assert.Equal(false, game.Script("return Player.rivals.hero ~= nil and Player.rivals.hero.areBeaten == true"));
        Assert.All(game.Errors, static error => Assert.StartsWith("Connection was closed", error));
    }

    [Fact]
    public void LeavingAReplayShowsNoResult()
    {
        using var game = new GameRun().WithPlayer("Ada", 10).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Hard);
        game.UntilBattle();
        GameData.battleSended = true;
        BattleManager.Instance.boss!.KillDirectly(BattleManager.Instance.managerProxy, false, true, true);
        game.Until(static () => BattleManager.Instance.ended, "he falls");
        game.Script("BattleHud.current:Leave()");
        GameRun.Frames(5);
        Assert.False(GameRun.Child("BattleUIManagerNew/Result").Active);
    }

    /// <summary>The player was warned of that when he was asked whether to leave.</summary>
    [Theory]
    [InlineData(BattleMode.Hero, false)]
    [InlineData(BattleMode.Hero, true)]
    [InlineData(BattleMode.SkyPVP, true)]
    public void LeavingAMatchLosesIt(BattleMode mode, bool endsGame)
    {
        using var game = new GameRun().WithPlayer("Ada", 60).StartServices().Start();
        game.LogIn("Ada").Fight(mode);
        game.UntilBattle();
        Assert.Equal(true, game.Script("return BattleHud.IsAtStake()"));
        if (endsGame)
        {
            game.StartProcessAgain();
            game.LogIn("Ada");
        }
        else
            game.Script("BattleHud.current:Leave()");
        game.Until(() => game.Script($"return Player.scores[Battles[{(int)mode + 1}].mode]") is 985.0, "the defeat counts");
        Assert.Empty(game.Errors);
    }

    /// <summary>The player restarts the game in the settings during a battle, for example for another language.</summary>
    [Theory]
    [InlineData(BattleMode.Normal, "restartInBattle")]
    [InlineData(BattleMode.GuardWall, "restartInBattle")]
    [InlineData(BattleMode.WorldPVE, "restartQuestion")]
    [InlineData(BattleMode.DamageLadder, "restartQuestion")]
    public void RestartingDuringABattleTellsWhetherItIsLost(BattleMode mode, string told)
    {
        using var game = new GameRun().WithPlayer("Ada", 10).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(mode);
        game.Until(() => BattleManager.Instance is { started: true } battle
            && (mode != BattleMode.WorldPVE || battle.boss != null), "the battle begins");
        if (BattleManager.Instance!.boss is { } boss)
            boss.HP = boss.MaxHP / 2;
        game.Script("Screen.Open('SettingPanel')");
        game.UntilScreen("SettingPanel");
        game.Click("SettingPanel/Restart");
        UntilTold(game, told);
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.UntilScreen("LoginPanel");
        game.LogIn("Ada");
        game.Until(() => told == "restartInBattle"
            || game.Script("return Player.worldBossLeft < .6 or Player.best.damageLadder ~= nil") is true, "what was done counts");
    }

    [Fact]
    public void AnotherLanguageCanBeChosenAtTheTitle()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        game.Click("LoginPanel/Settings");
        game.UntilScreen("SettingPanel");
        game.Click("SettingPanel/Lang2");
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "he is asked");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ClosingTheGameSavesUnsentReportsEvenIfGivingUpFails()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("BattleHud.GiveUp = error Network.SendDamageLadderEnd(1000)");
        World.TellQuit();
        Assert.True(Preferences.Has("Unsent|Ada"));
    }

    [Fact]
    public void AMessageAboutTheServerLeavesNoBattlePaused()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.DamageLadder);
        game.UntilScreen("BattleUIManagerNew");
        GoOnAlone(game);

        game.Click("BattleUIManagerNew/Top/Return");
        Assert.True(BattleTLCManager.Instance!.interruption);
        Managers.Network!.StartLoginManager();
        game.Until(static () => GeneralPopUpPanel.Instance!.oneButtonRoot.Active, "the server is missed again");
        Assert.False(BattleTLCManager.Instance!.interruption);
    }

    [Fact]
    public void OddMessagesDontDamageTheProgress()
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        game.Script("""
            local pb, manager = require "pb", Managers.Network
            local function report(message) manager:SendSocketMessage(ProtoMsgDefine.C2S_STAGE_BATTLEEND, pb.encode("BattleReport", message)) end
            report { mode = "worldPVE", left = 0/0 }
            report { mode = "gains", gains = { exp = 0/0, items = { { id = 1, num = -2^63 } } } }
            report { mode = "damageLadder", damage = math.huge, number = -1 }
            for _, odd in ipairs { "{}", "\18\255", "\8", ("\42\255\255\3"):rep(9) } do
              for _, id in ipairs { ProtoMsgDefine.C2S_STAGE_BATTLEEND, ProtoMsgDefine.C2S_LOGIN, 4711 } do manager:SendSocketMessage(id, odd) end
              Network.OnSocket(ProtoMsgDefine.S2C_BATTLE_PVE_RESULT, { ReadBuffer = function() return odd end })
            end
            for _, text in ipairs { ("a"):rep(199) .. "😀", "\255" } do
              manager:SendSocketMessage(ProtoMsgDefine.C2S_SEND_CHAT, pb.encode("Say", { text = text }))
            end
            """);
        game.Script("Network.SendDamageLadderEnd(1000)");
        game.Until(() => game.Script("return Player.gold") is 600d, "the reward has come");
        game.StartProcessAgain();
        game.LogIn("Ada");
        Assert.Equal(600d, game.Script("return Player.gold"));
    }

    /// <summary>What a power cut, a full disk or an editor may leave of a file; null if the file is gone.</summary>
    static readonly Func<string, string?>[] damages =
    [
        static sound => sound[..(sound.Length / 2)], static _ => "", static sound => new string('\0', sound.Length), static _ => null,
        static sound => sound + "?", static sound => sound.Replace("\"gold\":600", "\"gold\":\"much\""),
    ];

    [Fact]
    public void DamagedProgressIsRestoredFromItsCopy()
    {
        using var game = StartWithGold(out var files);
        var (aside, sound) = (0, File.ReadAllText(files[0]));
        foreach (var damage in damages)
        {
            game.StopServices();
            var damaged = damage(sound);
            Damage(files[0], damaged);
            game.StartProcessAgain();
            game.LogIn("Ada");
            Assert.Equal(600d, game.Script("return Player.gold"));
            UntilTold(game, "progressFromCopy");
            if (damaged != null)
                Assert.Equal(damaged, File.ReadAllText($"{files[0]}.damaged{(++aside > 1 ? aside : "")}"));

            // The message comes only once. If the copy alone is damaged, nothing is lost and there is no message.
            game.StopServices();
            Damage(files[1], damaged);
            game.StartProcessAgain();
            game.LogIn("Ada");
            GameRun.Frames(60);
            Assert.False(GeneralPopUpPanel.Instance!.SceneObject.Active);
            Assert.Equal(600d, game.Script("return Player.gold"));
            game.Until(() => File.Exists(files[1]) && File.ReadAllText(files[1]) == sound, "the copy is sound again");
        }
    }

    [Fact]
    public void DamagedProgressWithADamagedCopyIsKeptAndReported()
    {
        using var game = StartWithGold(out var files);
        game.StopServices();
        foreach (var file in files)
            File.WriteAllText(file, file);
        // A start that ends at the title doesn't show the message yet.
        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        game.StartProcessAgain();
        game.LogIn("Ada");
        UntilTold(game, "progressLost");
        Assert.Equal(500d, game.Script("return Player.gold"));
        foreach (var file in files)
            Assert.Equal(file, File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void ACopyThatCantBeWrittenDoesntStopTheGame()
    {
        using var game = StartWithGold(out var files);
        File.Delete(files[1]);
        Directory.CreateDirectory(files[1]);
        // Writing the copy is tried again for a second, but not for each report.
        var tries = 0;
        Log.Written += Count;
        game.Script("for _ = 1, 6 do Network.SendDamageLadderEnd(1000) end");
        game.Until(() => game.Script("return Player.gold") is 1200d, "the rewards have come");
        Assert.Contains("1200", File.ReadAllText(files[0]));
        game.StopServices();
        Log.Written -= Count;
        Assert.InRange(tries, 1, 3);

        void Count(Engine.LogLevel level, string message, Exception? cause) => tries += message.Contains("without a copy") ? 1 : 0;
    }

    [Fact]
    public void OnePlayersDamagedRecordIsKeptAndTheOthersCanPlay()
    {
        const string Eve = "{\"name\":\"Eva\",\"gold\":\"much\",\"mine\":[1,2.5,null]}";
        using var game = StartWithGold(out var files);
        game.StopServices();
        var damaged = File.ReadAllText(files[0])[..^1] + ",\"Bob\":5,\"Eve\":" + Eve + "}";
        foreach (var file in files)
            File.WriteAllText(file, damaged);
        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        // Eve's damaged record has another name in it, Eva. Both names lead to it.
        foreach (var name in new[] { "Bob", "Eve", "Eva" })
        {
            GameRun.Child("LoginPanel/Name").Get<TextInput>()!.Value = name;
            game.Click("LoginPanel/Start");
            UntilTold(game, "recordDamaged");
            game.Click("GeneralPopUpPanel/Two/Cancel");
            game.Until(static () => !GeneralPopUpPanel.Instance!.SceneObject.Active, "the message is gone");
        }
        game.LogIn("Ada");
        Assert.Equal(600d, game.Script("return Player.gold"));
        Assert.Contains(Eve, File.ReadAllText(files[0]));
        Assert.Contains("\"Bob\":5", File.ReadAllText(files[0]));
        Assert.Empty(Directory.GetFiles(game.ServiceFolder, "*.damaged*"));
    }

    /// <summary>Progress with things that this version doesn't know used to lead into a town that ignored all input.</summary>
    [Theory]
    [InlineData("\"heroes\":[{\"id\":19999,\"level\":1}]")]
    [InlineData("\"stage\":{\"difficulty\":1,\"big\":21,\"small\":201}")]
    [InlineData("\"cards\":[{\"id\":1999,\"level\":1}],\"passives\":[1999]")]
    public void ProgressOfANewerVersionIsReportedAndKept(string progress)
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", $"{{\"Eve\":{{{progress}}}}}");
        game.StartServices().Start().UntilScreen("LoginPanel");
        GameRun.Child("LoginPanel/Name").Get<TextInput>()!.Value = "Eve";
        game.Click("LoginPanel/Start");
        UntilTold(game, "recordNewer");
        game.Click("GeneralPopUpPanel/Two/Cancel");
        game.LogIn("Ada");
        Assert.Contains(progress, File.ReadAllText(game.ServiceFolder + "/progress.json"));
    }

    /// <summary>Starts with Ada, who has won gold; files are the one with the progress and its copy.</summary>
    static GameRun StartWithGold(out string[] files)
    {
        var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        game.Script("Network.SendDamageLadderEnd(1000)");
        game.Until(() => game.Script("return Player.gold") is 600d, "the reward has come");
        string[] both = files = [game.ServiceFolder + "/progress.json", game.ServiceFolder + "/progress.copy.json"];
        game.Until(() => File.Exists(both[1]) && File.ReadAllText(both[1]).Contains("600"), "the copy has it, too");
        return game;
    }

    static void Damage(string file, string? text)
    {
        if (text == null)
            File.Delete(file);
        else
            File.WriteAllText(file, text);
    }

    [Theory]
    [InlineData("5")]
    [InlineData("{'servers':5}")]
    [InlineData("{'servers':[{'id':1,'host':'127.0.0.1','port':'x'}]}")]
    public void AnInvalidListOfServersIsReported(string answer)
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        game.Script($"Network.name = 'Ada' Network.ReceiveServerList([[{answer.Replace('\'', '"')}]])");
        UntilTold(game, "noServer");
    }

    [Fact]
    public void AServerThatDoesntAnswerIsReported()
    {
        using var game = new GameRun().StartServices().Start();
        game.UntilScreen("LoginPanel");
        game.Script("Network.name, AppConst.SocketPortGame = 'Ada', 1 Network.Connect()");
        UntilTold(game, "noServer");
        Assert.False(Managers.Network!.IsConnected);
    }

    [Fact]
    public void ARewardIsShownOnlyAfterItWasSaved()
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        var progress = game.ServiceFolder + "/progress.json";
        game.Script("Network.SendDamageLadderEnd(1000)");
        game.Until(() => game.Script("return Player.gold") is 600d, "everything has been saved");
        File.Delete(progress);
        // A folder in the file's place makes writing fail, whatever rights the user has.
        Directory.CreateDirectory(progress);
        game.Script("Network.SendDamageLadderEnd(1000)");
        UntilTold(game, "cantSave");
        Assert.Equal(600d, game.Script("return Player.gold"));

        Directory.Delete(progress);
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.Until(() => game.Script("return Player.gold") is 700d, "the reward has come after all, once");
        Assert.Contains("700", File.ReadAllText(progress));
        game.StopServices();
        Assert.Empty(Directory.GetFiles(game.ServiceFolder, ".*.new"));
    }

    [Theory]
    [InlineData("progress.json")]
    [InlineData("progress.copy.json")]
    public void ProgressLockedByAnotherProgramIsNeverReplaced(string held)
    {
        using var game = new GameRun().WithPlayer("Ada", 2).StartServices().Start();
        game.LogIn("Ada");
        game.Script("Network.SendDamageLadderEnd(1000)");
        game.Until(() => game.Script("return Player.gold") is 600d, "the reward has come");
        game.StopServices();
        if (held != "progress.json")
            File.WriteAllText(game.ServiceFolder + "/progress.json", "");
        using (File.Open($"{game.ServiceFolder}/{held}", FileMode.Open, FileAccess.Read, FileShare.None))
        {
            game.StartProcessAgain();
            game.Until(() => game.Errors.Any(static e => e.Contains("can't be read")), "the server has given up");
            game.UntilScreen("LoginPanel");
            GameRun.Child("LoginPanel/Name").Get<TextInput>()!.Value = "Ada";
            game.Click("LoginPanel/Start");
            UntilTold(game, "cantRead");
        }
        game.Click("GeneralPopUpPanel/Two/Confirm");
        game.UntilScreen("MainPanel");
        Assert.Equal(600d, game.Script("return Player.gold"));
    }

    static void UntilTold(GameRun game, string text)
    {
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "a box is open");
        Assert.Contains((string)game.Script($"return Texts.Get('{text}', '{game.ServiceFolder}')")!,
            GeneralPopUpPanel.Instance!.contentLabel.Text);
    }

    /// <summary>Stops the server, and declines to connect again.</summary>
    static void GoOnAlone(GameRun game)
    {
        game.StopServices();
        game.Until(static () => GeneralPopUpPanel.Instance!.SceneObject.Active, "the lost connection is told");
        game.Click("GeneralPopUpPanel/Two/Cancel");
        game.Until(static () => !GeneralPopUpPanel.Instance!.SceneObject.Active, "the message is gone");
    }

    [Fact]
    public void PrizesThatDontFitComeOnAnotherPage()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("Network.KeepForTown { { id = 1, num = 5 }, { id = 2, num = 5 }, { id = 101, num = 5 }, { id = 102, num = 5 }, { id = 103, num = 5 }, { id = 104, num = 5 } }");
        for (var leaf = 0; leaf < 2; leaf++)
        {
            game.UntilScreen("PrizePanel");
            game.Until(static () => GameRun.Child("PrizePanel/Leaves/Gains/List/Rows/Row1").Active, "its first prize is there");
            game.Click("PrizePanel/Leaves/Gains/Ways/Next");
            game.UntilScreen("MainPanel");
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>A player who goes on to the next battle gets its card at the same time as his prizes.</summary>
    [Fact]
    public void WaitingPrizesAreShownAboveTheNextBattlesCard()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script("Screen.Open('BattleCard', { battle = 1 }) Network.KeepForTown { { id = 1, num = 5 } }");
        game.UntilScreen("PrizePanel");
        var prizes = GameRun.Child("PrizePanel").Get<Panel>()!;
        Assert.All(GameRun.Child("BattleCard").GetAllInChildren<Panel>(includeInactive: true),
            panel => Assert.True(panel.Depth < prizes.Depth, panel.SceneObject.Name));
    }
}
