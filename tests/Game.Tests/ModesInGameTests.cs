namespace Quillmark.Game.Tests;

/// <summary>Battles in the whole game, with its scenes, scripts, tables and server.</summary>
public sealed class ModesInGameTests
{
    [Fact]
    public void EveryBattleIsFoughtToItsResult()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        foreach (var mode in ModeRules.Modes)
        {
            var step = game.Script($"return Battles.Step({(int)mode + 1})");
            game.Fight(mode);
            game.UntilScreen("BattleUIManagerNew");
            game.Until(static () => BattleManager.Instance.started, $"{mode} starts");
            // As if the answer to an earlier victory came only now.
            if (step != null)
                game.Script($"Player.steps[Battles[{(int)mode + 1}].mode] = {step} + 1");
            GameRun.Frames(100);
            GameData.jumping = GameData.onlyLogic = true;
            var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
            game.Until(() => result.SceneObject.Active && !result.tweening, $"{mode} has its result");
            GameData.jumping = GameData.onlyLogic = false;
            if (step != null)
                Assert.Equal(step,
                    game.Script("local report = Network.last.report return report.stage and report.stage.small or report.id"));
            if (mode == BattleMode.Normal)
                result.OnRaiseBtn1Click(); // the other button would lead to the next stage
            else
                result.OnLeaveBtnClick();
            game.Until(static () => GameRun.IsOpen("MainPanel"), $"the player is back from {mode}");
            if (mode is not (BattleMode.Normal or BattleMode.DamageLadder or BattleMode.WorldPVE))
                game.Until(static () => GameRun.IsOpen("BattleCard"), $"the next {mode} is offered");
        }
        Assert.Empty(game.Errors);
    }

    /// <summary>The camera follows a hero who leaps away: nobody is out of view for more than half a second.</summary>
    [Theory]
    [InlineData(BattleMode.GodTower)]
    [InlineData(BattleMode.WorldPVP)]
    public void TheCameraKeepsAllFightersOfATeamBattleInView(BattleMode mode)
    {
        const int moment = 25;
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada").Fight(mode);
        game.UntilBattle();
        var lost = new Dictionary<BattleUnit, int>();
        for (var frame = 0; frame < 1500 && !BattleManager.Instance.ended; frame++)
        {
            GameRun.Frames(1);
            var free = Hud.Free.InWindow;
            foreach (var unit in BattleManager.Instance.unitList)
                if (unit is { isHero: true, isPhantom: false, modelPoints: { } model })
                {
                    Vector3 foot = Camera.Main!.WorldToScreen(model.Seen(SocketName.Root)),
                        head = Camera.Main.WorldToScreen(model.Seen(SocketName.Top));
                    var isSeen = foot.X > 0f && foot.X < Screen.Width && Screen.Height - foot.Y < free.Foot
                        && Screen.Height - head.Y > free.Top;
                    lost[unit] = isSeen ? 0 : lost.GetValueOrDefault(unit) + 1;
                    Assert.True(lost[unit] < moment, $"frame {frame}: {unit.unitName} at {foot}");
                }
        }
        Assert.NotEmpty(lost);
    }

    /// <summary>When a hero leaps out of view, the camera zooms out only as far as it needs to show him.</summary>
    [Fact]
    public void TheCameraZoomsOutOnlyAsFarAsNeeded()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.WorldPVP);
        game.UntilBattle();
        var (hero, widest) = (BattleManager.Instance.unitList[0], 1f);
        var home = hero.transform.position;
        for (var frame = 0; frame < 300; frame++)
        {
            hero.transform.position = frame < 60 ? new Vector3(24f, 0f, 0f) : home;
            GameRun.Frames(1);
            widest = MathF.Min(widest, Camera.Main!.Shot.Zoom);
        }
        Assert.InRange(widest, 0.69f, 0.95f);
    }

    /// <summary>A close-up of a boss at the wall shows no ground behind the wall that isn't visible otherwise.</summary>
    [Fact]
    public void NoCloseUpShowsWhatLiesBehindTheWall()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var lowest = 0f;
        while (Down() < Hud.Free.InWindow.Foot)
            lowest += 0.1f;
        Moment.Pass(0f);
        Moment.CloseIn(new Vector3(14f, 0f, 0f), 1.4f, 9f);
        GameRun.Frames(100);
        Assert.InRange(Camera.Main!.Shot.Zoom, 1.2f, 1.4f);
        Assert.InRange(Down(), Hud.Free.InWindow.Foot - 1f, Screen.Height);

        float Down() => Screen.Height - Camera.Main!.WorldToScreen(new Vector3(lowest, 0f, 0f)).Y;
    }

    [Fact]
    public void TheChosenRivalsFightAndTheStripCrownsTheBestHero()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script($"Player.stage = {{ difficulty = 1, big = 3, small = 26 }} Screen.Open('BattleCard', {{ battle = {(int)BattleMode.Hero + 1} }})");
        game.UntilScreen("BattleCard");
        string Names() => string.Join(' ', Enumerable.Range(1, 9).Select(static i =>
            GameRun.Child($"BattleCard/Leaves/Foe/Team/Who{i}").Get<Picture>()!.SpriteName).Order());
        var first = Names();
        game.Click("BattleCard/Leaves/Foe/Sign/After");
        var chosen = Names();
        Assert.NotEqual(first, chosen);
        game.Click("BattleCard/Leaves/Own/Fight");
        game.UntilBattle();
        Assert.Equal(chosen, string.Join(' ', BattleManager.Instance.heros.Where(static hero => hero is { isMyCamp: false })
            .Select(static hero => "figure:" + hero!.ud.prefabName).Order()));

        GameRun.Frames(500);
        BattleTLCManager.Instance!.interruption = true;
        GameRun.Frames(20);
        var strip = GameRun.Child("BattleUIManagerNew/Team/Heroes").Transform.Children.Where(static place => place.SceneObject.Active)
            .ToArray();
        var best = Assert.Single(strip, static place => place.Find("Crown")!.SceneObject.Active);
        var carries = BattleManager.Instance.heros.OfType<BattleUnit>().Where(static hero => hero.isMyCamp)
            .MaxBy(static hero => Math.Max(hero.record.causeDamageTotal, hero.record.causeRecoverTotal))!;
        Assert.Equal(9, strip.Length);
        Assert.Equal(carries.icon, best.Find("Icon")!.SceneObject.Get<Picture>()!.SpriteName);
        game.Click("BattleUIManagerNew/Team/Heroes/" + best.Name);
        Assert.StartsWith(carries.unitName, GameRun.Text("BattleUIManagerNew/Team/Told/Text"));
        Assert.Empty(game.Errors);
    }

    /// <summary>When a raise makes the list scroll, the next taps on the same spot don't raise another hero.</summary>
    [Fact]
    public void ATapRaisesNobodyRightAfterTheListHasScrolled()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        // The Star Dust is enough for the first level of both heroes, but not for the second one of either.
        File.WriteAllText(game.ServiceFolder + "/progress.json", """
            {"Ada":{"stage":{"difficulty":1,"big":1,"small":5},"formation":[10002,10004],"gold":1000,"items":{"101":6},
              "heroes":[{"id":10002,"level":1},{"id":10004,"level":1}]} }
            """);
        game.StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        game.Click("BattleUIManagerNew/Drawer/Base/Lists/Tabs/Tab2");
        var hud = (BattleUIManager)BattleUIManager.Instance!;
        hud.heroStrengthenItems[0].LvUpBtnClick();
        game.Until(() => hud.lastItemIndex == 1, "the list scrolls to the other hero");
        hud.heroStrengthenItems[1].LvUpBtnClick();
        Assert.Equal(false, game.Script("return Network.Awaits(ProtoMsgDefine.C2S_CARD_STRENGTHEN)"));
        GameRun.Frames(90);
        hud.heroStrengthenItems[1].LvUpBtnClick();
        Assert.Equal(true, game.Script("return Network.Awaits(ProtoMsgDefine.C2S_CARD_STRENGTHEN)"));
    }

    [Fact]
    public void AdviceReplacesTheWeakestHeroWhomTheTeamCanSpare()
    {
        const int frey = 10002, loki = 10004, wukong = 10301, odin = 10001;
        const int apollo = 10204;
        int[] others = [10005, 10110, 10207, 10010, 10401, 10304];
        static string Levels(int level, params int[] ids) => string.Join(',', ids.Select(id => $$"""{"id":{{id}},"level":{{level}} }"""));
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", $$"""
            {"Ada":{"stage":{"difficulty":1,"big":3,"small":26},"formation":[{{frey}},{{apollo}},{{loki}},{{string.Join(',', others)}}],
              "heroes":[{{Levels(1, frey)}},{{Levels(2, loki)}},{{Levels(9, wukong)}},{{Levels(1, apollo)}},{{Levels(8, [odin, .. others])}}] } }
            """);
        game.StartServices().Start().LogIn("Ada");
        game.Script($"Player.newest = {{ list = 'heroes', id = {wukong} }} Screen.Top():Show() Screen.Open('BattleCard', {{ battle = {(int)BattleMode.Normal + 1} }})");
        game.UntilScreen("BattleCard");
        Assert.Equal(game.Says("letFightFor", "Sun Wukong", 9, "Loki"), GameRun.Text("BattleCard/Leaves/Own/Better/Label"));
        game.Click("BattleCard/Leaves/Own/Better");
        // Apollo is weaker than Loki, but a blade in his place on the wall would reach nobody.
        game.Until(() => game.Script("return Player.formation[3]") is (double)wukong, "he has Loki's place");
        // Odin is far stronger than Frey, but without Frey the team would have no guard.
        Assert.DoesNotContain("Odin", GameRun.Text("BattleCard/Leaves/Own/Better/Label"));
        // A second tap mustn't pay for the step that the button offers by now.
        Assert.Equal(true, game.Script("return Screen.Top().step ~= nil"));
        game.Click("BattleCard/Leaves/Own/Better");
        Assert.Equal(false, game.Script("return Network.Awaits(ProtoMsgDefine.C2S_CARD_STRENGTHEN)"));
        // The main screen's advice was to look at Sun Wukong, who has just been put into the team.
        game.Click("BattleCard/Leaves/Foe/Sign/Close");
        Assert.NotEqual("Sun Wukong", GameRun.Text("MainPanel/Call/Row/Name"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The card reports an archer in front and a guard at the back. After a defeat the opponents are the same.</summary>
    [Fact]
    public void ADefeatExplainsABadLineUpAndKeepsTheOpponents()
    {
        const int mode = (int)BattleMode.Hero + 1, apollo = 10204;
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script($$"""
            for place, id in ipairs(Player.nine) do Player.HeroOf(id).level = 5 end
            Spots.Put(Spots.nine, {{apollo}}, 1)
            Foes = table.concat(Battles.Foe({{mode}}).ids, " ")
            Battles.Start({{mode}})
            """);
        game.UntilScreen("BattleUIManagerNew");
        game.UntilBattle();
        // The advice names the hero who fell first, so the test decides who that is.
        var own = BattleManager.Instance!.heros.OfType<BattleUnit>().Where(static hero => hero.isMyCamp).ToArray();
        own.Single(static hero => hero.armyID == apollo).RemoveHP(1e12, own[0]);
        game.Until(() => game.Script("return BattleTeam.fallen") is (double)apollo, "his fall is seen");
        foreach (var hero in own)
            hero.HP = Math.Min(hero.HP, 1);
        const string strip = "BattleUIManagerNew/Result/Card/Row";
        game.Until(() => GameRun.Child(strip).ActiveInHierarchy, "the advice is there");
        Assert.Matches("^Swap (.+ and Apollo|Apollo and .+)$", GameRun.Text(strip + "/Name"));
        game.Click(strip + "/Go");
        game.UntilScreen("BattleCard");
        Assert.Equal(game.Script("return Foes"), game.Script($"return table.concat(Battles.Foe({mode}).ids, ' ')"));
        Assert.NotEqual((double)apollo, game.Script("return Player.nine[1]"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AfterAVictoryNoneOfTheLastThreeTeamsIsOfferedAgain()
    {
        const int mode = (int)BattleMode.Hero + 1;
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        var before = Offered();
        for (var victory = 1; victory <= 20; victory++)
        {
            game.Script("Battles.MeetOthers('hero')");
            var next = Offered();
            Assert.Empty(before.Intersect(next));
            before = next;
        }

        string[] Offered() => [.. Enumerable.Range(1, 3).Select(_ =>
            (string)game.Script($"local ids = Battles.Foe({mode}).ids Battles.TurnRival({mode}, 1) return table.concat(ids, ' ')")!)];
    }

    /// <summary>A tap on a hero among the prizes leads to his page, where the player can put him into the team.</summary>
    [Fact]
    public void ATapOnAWonHeroLeadsToHisPage()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Hard);
        game.UntilScreen("BattleUIManagerNew");
        game.UntilBattle();
        GameData.jumping = GameData.onlyLogic = true;
        var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
        game.Until(() => result.SceneObject.Active && !result.tweening, "the result is there");
        GameData.jumping = GameData.onlyLogic = false;
        // The other prizes only say what they are good for.
        game.Script("Player.gold = 1e9 Player.buildings[1].price, Player.buildings[1].needs = 5, 0 PopupItemDetailByC_Item(NewItem(1, 7))");
        GameRun.Frames(60);
        Assert.Contains(game.Says("enoughFor", game.Says("yourPiece", game.Says("houseHall"))),
            GeneralPopUpPanel.Instance!.contentLabel.Text);
        game.Click("GeneralPopUpPanel/Two/Cancel");
        GameRun.Frames(60);
        Assert.True(result.SceneObject.Active);
        Assert.Equal("", game.Script("""
            local silent = {}
            for id, item in pairs(GetTableData('ItemConfig')) do
              local isWon = item.list and (item.list ~= 'triggers' or GetTableData('TriggerConfig', item.thing, 'description'))
              if isWon and (Kinds.DeedOf(item) or '{'):find('[{}]') then
                silent[#silent + 1] = id
              end
            end
            return table.concat(silent, ' ')
            """));
        game.Script("Won = Player.nine[2] PopupItemDetailByC_Item(NewItem(100000 + Won, 1))");
        game.UntilScreen("GrowPanel");
        Assert.Equal(game.Script("return GetTableData('HeroConfig', Won, 'name')"), GameRun.Text("GrowPanel/Leaves/One/Sign/Name"));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ALostStepNamesItsBossAndTheLevelsGainedSince()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        string Note() => (string)game.Script($"local _, text = Battles.Note({(int)BattleMode.Hard + 1}) return text")!;
        var before = Note();
        game.Script($"Battles.Lost({(int)BattleMode.Hard + 1}, 'Old Fang')");
        Assert.Equal(before, Note());
        game.Script("local hero = Player.HeroOf(Player.nine[1]) hero.level = hero.level + 3");
        Assert.Equal(game.Says("lastTryStronger", "Old Fang", 3), game.Script($"return Battles.SinceLast({(int)BattleMode.Hard + 1})"));
        // The card still shows the battle's rule.
        Assert.Equal(before, Note());
        game.Script($"Battles.Lost({(int)BattleMode.Hard + 1}, nil)");
        Assert.Equal(before, Note());
    }

    /// <summary>Each mode uses only some of the player's things, and only their new levels count since the last try.</summary>
    [Theory]
    [InlineData(BattleMode.GuardWall, "heroes", "fairies")]
    [InlineData(BattleMode.Hunt, "cards", "fairies")]
    [InlineData(BattleMode.ClimbTower, "fairies", "cards")]
    public void OnlyLevelsOfThingsThatTheModeUsesCountAsGained(BattleMode mode, string along, string atHome)
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        string Note() =>
            (string)game.Script($"local _, text = Battles.Note({(int)mode + 1}) return Battles.SinceLast({(int)mode + 1}) or text")!;
        game.Script($$"""
            Player.hand, Player.cards = { 4 }, { { id = 4, level = 1 }, { id = 5, level = 1 } }
            Player.beside, Player.fairies = { 1 }, { { id = 1, level = 1 } }
            Battles.Lost({{(int)mode + 1}}, "Old Fang")
            """);
        var before = Note();
        game.Script($"Player.{atHome}[1].level, Player.cards[2].level = 9, 9");
        Assert.Equal(before, Note());
        game.Script($"Player.{along}[1].level = Player.{along}[1].level + 2");
        Assert.Equal(game.Says("lastTryStronger", "Old Fang", 2), Note());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyADefeatSaysThatTheBossStoppedThePlayer(bool isLeft)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Hunt);
        game.UntilScreen("BattleUIManagerNew");
        game.Until(static () => BattleManager.Instance is { started: true, boss: not null }, "the boss is there");
        var name = BattleManager.Instance.boss!.unitName;
        if (isLeft)
            game.Script("BattleHud.current:Leave()");
        else
            BattleManager.Instance.SendHuntBattleEnd(false);
        var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
        game.Until(() => result.SceneObject.Active, "the result comes");
        game.Until(() => !result.tweening, "the result is there");
        var note = (string?)game.Script($"local _, text = Battles.Note({(int)BattleMode.Hunt + 1}) return text") ?? "";
        Assert.Equal(!isLeft, note.StartsWith($"{name} stopped you.", StringComparison.Ordinal));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void InADuelEachKeepsToHisHalf()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.SkyPVP);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var (own, rival) = (battle.protagonist!.theUnit, battle.protagonistE!.theUnit);
        BattleInput.Source = _ => new BattleInput(false, false, false, true, rival.position, false);
        var nearest = float.MaxValue;
        for (var frame = 0; frame < 300; frame++)
        {
            World.Frame();
            nearest = MathF.Min(nearest, own.position.X - rival.position.X);
        }
        Assert.InRange(nearest, 15f, 30f);
        // In a duel the text speaks of the player's life, not of a wall.
        game.Script("BattleAlarm.Breach({ [0] = BattleManager.Instance.protagonistE.theUnit }, false, 9)");
        Assert.Equal(game.Says("lifeBreach", rival.unitName, 9), GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text"));
        // Further damage changes the number in the text.
        game.Script("BattleAlarm.Deepen(38)");
        Assert.Equal(game.Says("lifeBreach", rival.unitName, 38), GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Leaving the lane is more urgent than the hint whom to shoot.</summary>
    [Fact]
    public void APlayerHitInALaneOfTheSkyIsToldToLeaveIt()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.SkyPVE);
        game.Until(static () => BattleManager.Instance is { started: true, Land.IsUnderFire: true }, "a lane is marked");
        game.Script("BattleAlarm.Breach({ [0] = BattleManager.Instance.protagonist.theUnit }, true, 9)");
        Assert.Equal(game.Says("lifeBurnt", 9), GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text"));
    }

    /// <summary>While a boss of the desert holds up his mirror, a shot at him would strike the wall.</summary>
    [Fact]
    public void NobodyIsToldToShootABossBehindHisMirror()
    {
        using var game = new GameRun().WithPlayer("Ada", 26).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        battle.StartSummonBoss();
        game.Until(() => battle.boss is { prepareing: false }, "the boss is here");
        battle.boss!.HP = 1e12;
        game.Until(() => battle.Land!.News is { Text: "mirrorUp" }, "he lifts his mirror");
        game.Script("BattleAlarm.Breach({ [0] = BattleManager.Instance.boss }, true, 9)");
        Assert.NotEqual(game.Says("wallBreach", battle.boss.unitName, 9), Line());
        // He is warned at once, even if another line has only just appeared.
        game.Script("BattlePeace.Speak(BattlePeace.Now)");
        game.Until(() => battle.Land!.News == null || Line() == game.Says("mirrorUp"), "the mirror is down, or told of");
        Assert.Equal(game.Says("mirrorUp"), Line());

        static string Line() => GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text");
    }

    /// <summary>During a burst the rival can't steer, and after it he suffers more damage.</summary>
    [Fact]
    public void ARivalCantSteerInHisBurstAndSuffersMoreAfterIt()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.SkyPVP);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var rival = battle.protagonistE!;
        // The duel has to last until the rival has reloaded.
        battle.wall!.HP = battle.wall.baseHP = battle.wallE!.HP = battle.wallE.baseHP = 1e6;
        var pace = rival.moveSpd;
        double Suffered()
        {
            var before = battle.wallE.HP;
            BattleCore.HandlePackage(battle.wallE, new DamagePackage(battle.protagonist!.theUnit, 10, DamageType.Direct));
            return Math.Round(before - battle.wallE.HP, 3);
        }
        var usual = Suffered();
        game.Until(() => rival.inBurstMode, "his gun rages");
        game.Until(() => rival.moveSpd < pace, "he can't steer");
        game.Until(() => rival.aa.cantShoot, "he has fired all he had");
        Assert.Equal((pace, usual * 3), (rival.moveSpd, Suffered()));
        game.Until(() => !rival.aa.cantShoot, "he has loaded again");
        Assert.Equal(usual, Suffered());
        Assert.Equal(1.0, game.Script("return BattleChances.given"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The gun fires only forward, so an enemy who has attacked the flyer mustn't stay behind it.</summary>
    [Fact]
    public void EnemiesInTheSkyReturnBeforeTheGunAfterAnAttack()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.SkyPVE);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var gunner = battle.protagonist!.theUnit;
        gunner.events.On(Ev.CauseDamagePct, static (_, _) => -1);
        var moth = battle.CreateOneUnit(2, gunner.position + new Vector3(2f, 0f, 3f), Quaternion.Identity,
            BattleCore.GetUnitData(1121)!, true, null, false)!;
        moth.HP = moth.baseHP = 1e9;
        game.Until(() => battle.wall!.HP < battle.wall.MaxHP, "it strikes");
        game.Until(() => moth.position.X < gunner.position.X - 10f, "it is before the gun");
        Assert.Empty(game.Errors);
    }

    /// <summary>A player who holds his finger on the boss keeps him before the gun, and his shots hit.</summary>
    [Theory]
    [InlineData("Night Wing", 2)]
    [InlineData("Moon Unicorn", 8)]
    public void ABossInTheSkyStaysBeforeTheGun(string name, int stage)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Script($"LoadingManager.Instance:StartSkyPVEBattle(NewStage {{ difficulty = 1, big = 1, small = {stage} }}, nil)");
        game.UntilBattle();
        var battle = BattleManager.Instance;
        // Other enemies would catch the shots.
        battle.summonTrigger = false;
        battle.SummonSkyPVEBoss();
        var (boss, gunner, nearest) = (battle.boss!, battle.protagonist!.theUnit, float.MaxValue);
        Assert.Equal(name, boss.unitName);
        boss.HP = boss.baseHP = battle.wall!.HP = battle.wall.baseHP = 1e9;
        BattleInput.Source = _ =>
        {
            nearest = MathF.Min(nearest, gunner.position.X - boss.position.X);
            return new BattleInput(false, false, false, true, boss.position, false);
        };
        var blows = 0;
        boss.events.On(Ev.AfterCauseDamage, (_, _, _) => blows++);
        game.Until(() => blows > 5, "he strikes");
        Assert.True(nearest > 10f, $"{nearest}");
        Assert.True(boss.baseHP - boss.HP > 100, $"{boss.baseHP - boss.HP}");
        Assert.Empty(game.Errors);
    }

    /// <summary>One enemy of the feast is as strong as several of the campaign, and counts for as much progress.</summary>
    [Fact]
    public void AnEnemyOfTheFeastCountsForSeveral()
    {
        using var game = new GameRun().WithPlayer("Ada", 26).StartServices().Start();
        game.LogIn("Ada");
        const int moth = 1152;
        UnitData Moth() => BattleCore.GetUnitData(moth)!;
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        double Number(string field) => Convert.ToDouble(game.Script($"return {field}"));
        var (one, stage) = (Moth(), Number("Battles.StageStrengthFactor(GameData.normalBattleInfo)"));
        // In some lands a kill counts for less progress toward the boss.
        var kills = Number("GetTableData('StageBigConfig', GameData.normalBattleInfo.bigStageID, 'kills')");
        game.Fight(BattleMode.GuardWall);
        game.Until(static () => BattleManager.Instance is { started: true }
            && GameData.BattleMode == BattleMode.GuardWall, "the feast begins");
        // On some days, a rule makes all enemies of the feast weaker.
        var might = Number("Battles.StrengthFactor(Battles.Now()) * Battles.EvenFactor(Battles.Now())")
            * Number("(GetTableData('FoesShare')[Rules.Now()] or 1)");
        double Share(int i) => Number($"Battles.Current().foes[{i}] / Battles[1].foes[{i}]") * might / stage;
        // From here on the same row gives the enemy's strength at the feast.
        var (great, many) = (Moth(), Number("Battles.Current().many"));
        Assert.Equal(one.hp * Share(1) * many, great.hp, precision: 6);
        Assert.Equal(one.atk * Share(2) * many, great.atk, precision: 6);
        Assert.Equal(one.progress / kills * many, great.progress, precision: 6);
    }

    /// <summary>Some bosses leave an egg or parts of themselves, which have to be killed, too. The closing scene is still about the boss.</summary>
    [Theory]
    [InlineData(62)]
    [InlineData(132)]
    public void TheClosingSceneShowsTheBossHimself(int stage)
    {
        using var game = new GameRun().WithPlayer("Ada", stage).StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var boss = game.UntilBoss();
        var figure = boss.modelPoints!.Figure!.Figure;
        boss.RemoveHP(1e12, battle.heros[0]!);
        game.Until(() => boss.modelPoints == null, "his body is gone");
        game.Until(() =>
        {
            battle.boss!.RemoveHP(1e12, battle.heros[0]!);
            return battle.ended;
        }, "he and what he leaves have fallen");
        Assert.NotEmpty(battle.formerBosses);
        Assert.Equal(figure, Moment.Ending?.Who);
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// Whatever a land asks the player to tap while its boss fights, a tap on it counts wherever one sees it, not only at its feet. In the
    /// dark of stage 113, nothing but the boss's eyes shows where he is. In stage 4 the boss holds the player's door, but only a tap on its
    /// chain counts: there the door mustn't be highlighted.
    /// </summary>
    [Fact]
    public void ATapOnTheHeadOfWhatABossesLandAsksForMeansIt()
    {
        const int lands = 20, third = 3, ofChain = 4;
        const float fight = 12f, near = 3f, head = 0.8f;
        var deaf = new List<string>();
        foreach (var stage in Enumerable.Range(0, lands).Select(static land => 10 * land + third).Append(ofChain))
        {
            using var game = new GameRun().WithPlayer("Ada", stage).StartServices().Start().LogIn("Ada");
            game.Fight(BattleMode.Normal);
            game.UntilBattle();
            var (battle, end) = (BattleManager.Instance, float.MaxValue);
            battle.Progress = battle.progressNeed;
            var (asked, heard, last, feats) = (new HashSet<string>(), new HashSet<string>(), "", 0);
            var hand = Bot.Hand(battle, 25, Aims.Deed);
            BattleInput.Source = step =>
            {
                var input = hand(step);
                if (!input.Starts || battle.boss is not { prepareing: false } || battle.Land?.Aim is not { } aim
                    || (battle.Land.Asked ?? FigureAt(battle, aim)) is not { modelPoints: { } figure } unit)
                    return input;
                var (feet, hat) = (figure.Seen(SocketName.Root), figure.OverHat);
                var place = Vector3.Lerp(Camera.Main!.WorldToScreen(feet), Camera.Main.WorldToScreen(hat), head);
                var tap = BattleInput.Of(new TouchPoint(0, new Vector2(place.X, place.Y), TouchPhase.Began), isFirstStep: true);
                asked.Add(last = $"{stage}: {(unit == battle.boss ? "the boss" : unit.unitName)}");
                var point = tap.Meant ?? tap.Point;
                if (BattleCore.GetDistance(point, aim) < near || battle.Land.TargetAt(point, near) == unit)
                    heard.Add(last);
                return tap;
            };
            while (!battle.ended && battle.BattleTime < end)
            {
                if (end == float.MaxValue && battle.boss is { prepareing: false })
                    end = battle.BattleTime + fight;
                foreach (var one in new[] { battle.wall, battle.boss })
                    if (one is { IsDead: false })
                        BattleCore.HandlePackage(one, new RecoverPackage(one, one.MaxHP));
                GameRun.Frames(1);
                // Some lands know that a tap on something tall hits the ground behind it.
                if (battle.Land!.Feats > feats)
                {
                    feats = battle.Land.Feats;
                    heard.Add(last);
                }
            }
            deaf.AddRange(asked.Except(heard));
            Assert.Empty(game.Errors);
        }
        Assert.Empty(deaf);
    }

    /// <summary>The weathercock stands on a pole, far above its figure's height. A tap on its comb means it, too.</summary>
    [Fact]
    public void ATapOnTheTopOfAThingMeansItHoweverTallItIsDrawn()
    {
        const int ridge = 163;
        const float tall = 2.5f;
        using var game = new GameRun().WithPlayer("Ada", ridge).StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var land = BattleManager.Instance.Land!;
        game.Until(() => land is { IsRipe: true, Thing: not null }, "the weathercock waits for a shot");
        var figure = land.Thing!.modelPoints!;
        figure.Actor.Hat = tall;
        var comb = Camera.Main!.WorldToScreen(Vector3.Lerp(figure.Seen(SocketName.Root), figure.OverHat, tall));
        var tap = BattleInput.Of(new TouchPoint(0, new Vector2(comb.X, comb.Y), TouchPhase.Began), isFirstStep: true);
        Assert.Equal(land.Thing.position, tap.Meant);
    }

    /// <summary>In the peak challenge, a plate below the upper strip tells what a victory is worth. It must not hide the boss's head.</summary>
    [Fact]
    public void TheFieldOfThePeakIsFreeOnlyBelowThePlateWithItsGoals()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.PeakHard);
        game.UntilBattle();
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Goals/Plate").ActiveInHierarchy, "the goals are shown");
        GameRun.Frames(2);
        Assert.True(FootOf("News") <= FootOf("Goals/Plate"));

        static float FootOf(string name)
        {
            var widget = GameRun.Child("BattleUIManagerNew/" + name).Get<Widget>()!;
            return widget.Transform.TransformPoint(new Vector3(widget.LocalRect.Min, 0f)).Y;
        }
    }

    /// <summary>Returns the fighter, or the thing to tap, that stands at this place.</summary>
    static BattleUnit? FigureAt(BattleManager battle, Vector3 place) => battle.unitList.Concat(battle.normalSpecialList)
        .FirstOrDefault(unit => unit is { isHero: false, modelPoints.Actor: { IsToTap: true } or { Part: not Part.Thing } }
            && BattleCore.GetDistance(unit.position, place) < 0.6f);

    /// <summary>A boss of the Slime Springs strikes the wall unless the player turns the sign for him in time.</summary>
    [Fact]
    public void WhatTheLandAsksForIsToldBeforeTheMendedWall()
    {
        using var game = new GameRun().WithPlayer("Ada", 93).StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        // Without lessons, only alarms are shown.
        game.Script("for lesson = 1, 77 do Player.guide[lesson] = true end");
        var wall = BattleManager.Instance.wall!;
        wall.HP = wall.MaxHP * 0.9;
        game.UntilBoss();
        const string alarm = "BattleUIManagerNew/Drawer/Alarm";
        game.Until(static () => GameRun.Child(alarm).Active, "something is called out");
        Assert.Equal(game.Says("bossSeat"), GameRun.Text($"{alarm}/Text"));
    }

    /// <summary>The world's boss has a giant's life, but whom he calls can be shot before there are enough of them to destroy the wall.</summary>
    [Fact]
    public void HelpersOfTheWorldsBossAreNoGiants()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.WorldPVE);
        game.UntilBattle();
        const int moth = 1152;
        var helper = BattleCore.GetUnitData(moth)!;
        var usual = Convert.ToDouble(game.Script($"local row = GetTableData('MonsterConfig', {moth}) return row.hp / row.atk"));
        Assert.Equal(usual, helper.hp / helper.atk, precision: 6);
    }

    /// <summary>A card of advice leads to the thing that it names, and the green button to the next opponent's card.</summary>
    [Theory]
    [InlineData("Hint/Way2", "GrowPanel")]
    [InlineData("Buttons/Button2", "BattleCard")]
    public void TheButtonsAfterADefeatOpenTheirScreens(string button, string screen)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Hard);
        game.UntilScreen("BattleUIManagerNew");
        game.Until(static () => BattleManager.Instance.started, "the battle starts");
        var battle = BattleManager.Instance;
        foreach (var hero in battle.unitList.Where(unit => unit.camp == battle.myCamp).ToList())
            hero.RemoveHP(1e12, battle.boss!);
        var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
        game.Until(() => result.SceneObject.Active && !result.tweening && !result.cover.Active, "the result takes a tap");
        Assert.Contains("%", GameRun.Text("BattleUIManagerNew/Result/Content/Stack/Hint/Text"));
        game.Click("BattleUIManagerNew/Result/Content/Stack/" + button);
        game.UntilScreen(screen);
        Assert.Empty(game.Errors);
    }

    /// <summary>The advice names the hero who fell first, then the thing that helps most in this mode, not the cheapest one.</summary>
    [Fact]
    public void AdviceAfterADefeatNamesWhatHelpsMostInThatMode()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json",
            """{"Ada":{"stage":{"difficulty":1,"big":1,"small":8},"gold":950,"items":{"101":45,"102":0,"103":0,"104":9}}}""");
        game.StartServices().Start().LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        game.Until(static () => BattleManager.Instance is { started: true, BattleTime: > 2f }, "they fight");
        var fallen = BattleManager.Instance.heros.Last(static hero => hero is { isMyCamp: true })!;
        fallen.RemoveHP(1e12, fallen);
        game.Until(() => game.Script("return Growth.fallen and Growth.fallen.id") is double id && id == fallen.armyID, "his fall is seen");
        Assert.Equal((double)fallen.armyID, game.Script("return Growth.Best().id"));
        game.Script("Growth.kinds[2].Raise(Growth.Best())");
        game.Until(() => game.Script("return Growth.Best().id") is double id && id != fallen.armyID, "he is raised");
        Assert.Equal(2.0, game.Script("return Growth.Best().way"));
        game.Script("for _, hero in ipairs(Player.heroes) do hero.priceOfAll = 0 end");
        Assert.Null(game.Script("return Growth.Best()"));
        // Armour helps the wall, but no boss falls sooner for it.
        game.Script("Player.equipment[2].priceOfAll = 1");
        Assert.Equal(2.0, game.Script("return Growth.Best().id"));
        Assert.Null(game.Script("return Growth.Best(true)"));
        // Nobody can be raised: whoever needs least comes first, not the one who fell.
        game.Script($"local hero = Player.HeroOf({fallen.armyID}) hero.level = 9 Growth.fallen = {{ id = hero.id, level = 9 }}");
        Assert.NotEqual((double)fallen.armyID, game.Script("return Growth.Fighting(2)[1].id"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The house leads to the town, and a prize with which a hero can be raised leads to that hero's page.</summary>
    [Theory]
    [InlineData("Home", "MainPanel", "return Screen.Top().isInTown")]
    [InlineData("Dust", "GrowPanel", "return Screen.Top().one.id == Player.formation[1]")]
    public void AVictoryLeadsToTheTownOrToAPossibleUpgrade(string way, string screen, string isThere)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        game.UntilBattle();
        BattleManager.Instance.starRemain = 3;
        BattleManager.Instance.BossBeated();
        var result = GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!;
        game.Until(() => result.SceneObject.Active && !result.tweening && !result.cover.Active, "the result takes a tap");
        if (way == "Home")
            game.Click("BattleUIManagerNew/Result/Home");
        else
        {
            result.props.First(static slot => slot.data is { id: 101 }).OnClick();
            game.Click("GeneralPopUpPanel/Two/Confirm");
        }
        game.UntilScreen(screen);
        Assert.True(game.Script(isThere) is true);
        Assert.Empty(game.Errors);
    }

    /// <summary>The player fights a won stage again, goes on to the next one, which he has won, too, and loses it: he isn't led to the newest.</summary>
    [Fact]
    public void AStageLostAfterAVictoryIsOfferedAgain()
    {
        const string Result = "BattleUIManagerNew/Result";
        using var game = new GameRun().WithPlayer("Ada", 12).StartServices().Start();
        game.LogIn("Ada").Script("Battles.Choose(7)");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        battle.starRemain = 3;
        battle.BossBeated();
        GoOn();
        game.Click("BattleCard/Leaves/Own/Fight");
        game.Until(() => battle is { ended: false, StageTime: > 1f }, "the next stage runs");
        battle.wall!.RemoveHP(1e12, battle.wall);
        game.Until(() => battle.ended, "it is lost");
        GoOn();
        Assert.Equal(8.0, game.Script("return Battles.Stage().small"));
        Assert.Empty(game.Errors);

        void GoOn()
        {
            game.Until(static () => GameRun.Child(Result) is { ActiveInHierarchy: true } result
                && result.Get<BattleResultUIManager>() is { tweening: false, cover.Active: false }, "the result takes a tap");
            game.Click($"{Result}/GoOn");
            game.UntilScreen("BattleCard");
        }
    }

    [Fact]
    public void ACardIsAimedAndUsedWhereTheFingerLetsGo()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        // The card in the second place is aimed with a circle.
        game.Script("Player.cards[2], Player.hand[2] = { id = 4, level = 1 }, 4");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        game.Until(static () => BattleManager.Instance.started, "the battle starts");
        var battle = BattleManager.Instance;
        var place = battle.protagonist!.magicCards.FindIndex(static card => card is { markerType: MarkerType.Circle });
        var card = battle.protagonist.magicCards[place]!;
        game.Until(() => card.accTimeForCD >= card.CD && battle.protagonist.mana >= card.Cost, "the card is ready");

        var icon = GameRun.Child($"BattleUIManagerNew/Drawer/Magic/Card{place + 1}").Transform.Position;
        var from = UIRoot.Current!.Camera!.WorldToScreen(icon);
        Input.ReportPointer(new Vector2(from.X, from.Y), true);
        GameRun.Frames(3);
        var to = Camera.Main!.WorldToScreen(new Vector3(-10f, 0f, 2f));
        Input.ReportPointer(new Vector2(to.X, to.Y), true);
        GameRun.Frames(3);
        var marker = battle.markers[(int)MarkerType.Circle - 1];
        Assert.True(marker.Active);
        Assert.True(Vector3.Distance(new Vector3(-10f, 0f, 2f), marker.Transform.Position) < 0.1f);

        Input.ReportPointer(new Vector2(to.X, to.Y), false);
        GameRun.Frames(3);
        Assert.False(marker.Active);
        Assert.Single(card.useRecord);
        // The finger that lets go of a card doesn't fire the gun.
        Assert.Empty(battle.protagonist.shootTimes);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ACardCoversTheGroundThatItMarks()
    {
        // These three work beyond their marker: a sword that guards, a star's burst, and a whirlpool that grows.
        int[] others = [354, 377, 383];
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var (place, wrong, seen) = (new Vector3(-10f, 0f, 0f), new List<string>(), 0);
        foreach (var id in ShippedRows.Ids(game, "CardConfig"))
        {
            game.Script($"Player.hand[1], Player.cards[1] = {id}, {{ id = {id}, level = 1 }}");
            if (BattleCore.GetMagicCardWithProtagonist(1, battle.protagonist!, 0) is not { markerType: MarkerType.Circle } card
                || others.Contains(id))
                continue;
            place.Z += 0.01f;
            var effect = battle.UseMagic(card, place);
            GameRun.Frames(15);
            foreach (var system in Renderer.Running.OfType<ParticleSystem>())
                if (system is { IsPlayers: true, Area.Shape: AreaShape.Circle } && system.Area.Place == place && ++seen > 0
                    && system.Area.Size != card.markerRadius)
                    wrong.Add($"{id} {card.name} marks {card.markerRadius} and covers {system.Area.Size}");
            effect?.RemoveSelf();
        }
        Assert.Empty(wrong.Distinct());
        Assert.True(seen > 40);
    }

    /// <summary>Held over the field, a card that isn't aimed marks the units that it helps or hits.</summary>
    [Fact]
    public void ACardWithoutAnAimMarksTheUnitsThatItAffects()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.Until(static () => BattleManager.Instance is { started: true } field
            && field.unitList.Exists(static unit => !unit.isMyCamp && !unit.prepareing), "an enemy comes");
        var battle = BattleManager.Instance;
        var signs = battle.markers[(int)MarkerType.None - 1].Transform.Children;
        (bool IsWall, int People) Shown(string? helps)
        {
            battle.ShowMeant(new Card { master = battle.protagonist, helps = helps }, isReady: true);
            return (signs[0].SceneObject.Active, signs.Skip(1).Count(static sign => sign.SceneObject.Active));
        }

        Assert.Equal((true, 0), Shown("wall"));
        Assert.Equal((false, 1), Shown("commander"));
        Assert.Equal((false, battle.heros.Count(static hero => hero != null)), Shown("heroes"));
        Assert.Equal((false, battle.campUnitsDic[battle.enemyCamp].Count(static unit => !unit.prepareing)), Shown(null));
    }

    [Fact]
    public void TheCannonFiresOnce()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilScreen("BattleUIManagerNew");
        var button = GameRun.Child("BattleUIManagerNew/Drawer/Guns/Cannon");
        game.Until(() => button.Active, "the cannon is ready");
        var cannon = BattleManager.Instance.protagonist!.cannon!;
        game.Click("BattleUIManagerNew/Drawer/Guns/Cannon");
        game.Until(() => cannon.used && !button.Active, "the cannon has fired");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void AReusedModelHasTheUsualSortingOrder()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var path = BattleCore.GetUnitData(1013)!.prefabName;
        var lifted = battle.CreateUnitGO(path, 0);
        lifted.Get<ModelPoints>()!.Figure!.SortingOrder = 3;
        battle.ReleaseUnit(path, lifted);
        Assert.Equal(0, battle.CreateUnitGO(path, 0).Get<ModelPoints>()!.Figure!.SortingOrder);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ChestsDontPileUp()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        static int Chests() => Renderer.Running.Count(static one => one is FigureRenderer { Figure: "chest_silver" });
        static void Seconds(float seconds) => GameRun.Frames((int)(seconds / Clock.Step));
        var before = Chests();
        for (var i = 0; i < 8; i++)
            battle.StartRoutine(battle.ShowChest(new DropGroup([new C_Item { id = 1, chestLevel = 2 }], -1),
                new Vector3(i * 0.2f, 0f, 0f), false));
        Seconds(1f);
        Assert.Equal(3, Chests() - before);
        Seconds(1f);
        Assert.Equal(0, Chests() - before);
        // A later chest has its full size.
        Seconds(1f);
        battle.StartRoutine(battle.ShowChest(new DropGroup([new C_Item { id = 1, chestLevel = 2 }], -1), default, false));
        Seconds(1f);
        Assert.Equal(1f,
            Assert.Single(Renderer.Running, static one => one is FigureRenderer { Figure: "chest_silver" }).Transform.Scale.X, 0.01f);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void HitsOfTheShippedContentAreFeltAndSeen()
    {
        // The first stages are made easier for new players.
        using var game = new GameRun().WithPlayer("Ada", 26).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var hero = battle.unitList.Find(static unit => unit is { camp: 1, isHero: true })!;
        var boss = Enemy(3001);
        boss.HP = 1e9;

        double Deal(bool isCritical) => BattleCore.HandlePackage(boss, new DamagePackage(hero)
        {
            canDirectHit = false, ignoreDodge = true, ignoreBlock = true, canCritical = isCritical, criticalExtraRate = 2,
        });
        var plain = Deal(false);
        Assert.InRange(Deal(true), plain * 1.5, plain * 4);
        Assert.True(boss.LabelPlace.Y > boss.positionMid.Y + 0.5f, "numbers stand at the boss's knees");

        var particles = battle.particleDic.Count;
        battle.wall!.CauseDamage(1, DamageType.Physics, false, boss.transform, boss);
        Assert.Equal(particles + 1, battle.particleDic.Count);

        // Both die in the tick in which the boss is announced. The first one usually splits into smaller enemies.
        boss.RemoveDirectly();
        foreach (var id in (int[])[1011, 1012])
            Enemy(id).RemoveHP(1e9, hero);
        battle.StartSummonBoss();
        GameRun.Frames(10);
        Assert.DoesNotContain(battle.unitList, static unit => unit.camp == 2);
        Assert.Empty(game.Errors);

        BattleUnit Enemy(int id) => battle.CreateOneUnit(2, new Vector3(0f, 0.1f, 0f), Quaternion.Identity,
            BattleCore.GetUnitData(id)!, true,
            null, false)!;
    }

    /// <summary>These rules set the life of the wall or of the heroes, whatever levels they have.</summary>
    [Theory]
    [InlineData(20307)]
    [InlineData(20313)]
    [InlineData(20319)]
    public void AnUpgradeDuringABattleKeepsTheDaysRule(int rule)
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        game.Script($"repeat Player.day = Player.day + 1 until Battles.Rule(Battles.numbers.guild) == {rule}");
        game.Fight(BattleMode.Guild);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var before = Lives();
        // Neither a dead hero nor a weak phantom may change what the rule gives to the others.
        var fallen = battle.heros[0]!;
        fallen.KillDirectly(battle.managerProxy, false, true, false);
        var copy = fallen.ud.Clone();
        copy.hp = 1;
        battle.CreateUnitPhantom(1, Vector3.Zero, Quaternion.Identity, copy, true);
        GameRun.Frames(20);
        game.Script("NetReceiverHandler.HandleHeroLvUped()");
        Assert.Equal(before, Lives());

        double[] Lives() => [.. battle.heros.Append(battle.wall).Select(static unit => unit!.baseHP)];
    }

    /// <summary>
    /// On days when heroes, gun or fairies rest, they do nothing for the whole battle, also after the player has been to his things. Only a
    /// burst still has each fairy fire once.
    /// </summary>
    [Theory]
    [InlineData(20301)]
    [InlineData(20302)]
    [InlineData(20304)]
    public void WhatRestsTodayDoesNothing(int rule)
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        game.Script($$"""
            repeat Player.day = Player.day + 1 until Battles.Rule(Battles.numbers.guild) == {{rule}}
            Player.triggers = { { id = 24000, level = 1 } }
            Player.fitted[3] = 24000
            """);
        game.Fight(BattleMode.Guild);
        game.UntilBattle();
        var (battle, deeds) = (BattleManager.Instance, new Dictionary<int, int> { [20301] = 0, [20302] = 0, [20304] = 0 });
        var commander = battle.protagonist!;
        foreach (var hero in battle.heros)
            hero?.events.On(Ev.AfterCauseDamage, (_, _, _) => deeds[20301]++);
        commander.aa.events.On(Ev.Shoot, (_, _) => deeds[20302]++);
        foreach (var fairy in new[] { commander.fairyLeft, commander.fairyRight })
            fairy!.events.On(Ev.Shoot, (_, _) => deeds[20304] += commander.inBurstMode ? 0 : 1);
        BattleInput.Source = Bot.Hand(battle, 25);
        GameRun.Frames(200);
        game.Script("Commander.TakeNews(BattleManager.Instance.protagonist)");
        GameRun.Frames(400);
        Assert.Equal([rule], deeds.Where(static deed => deed.Value == 0).Select(static deed => deed.Key));
        // The display announces no burst of a gun that doesn't shoot.
        Assert.Equal(rule != 20302, Hud.OfBattle!.burstBar.SceneObject.Active);
        Assert.Empty(game.Errors);
    }

    /// <summary>In a hunt the gun fires only by itself, and with this magic only in a burst. The player sees how the burst fills.</summary>
    [Fact]
    public void TheBurstBarOfAGunThatWaitsForTheBurstIsShown()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        game.Script("Player.triggers = { { id = 24020, level = 1 } } Player.fitted[3] = 24020");
        game.Fight(BattleMode.Hunt);
        game.UntilBattle();
        GameRun.Frames(100);
        Assert.False(BattleManager.Instance.protagonist!.inBurstMode);
        Assert.True(Hud.OfBattle!.burstBar.SceneObject.Active);
    }

    /// <summary>The countdown starts with the fight, not when the battle has loaded.</summary>
    [Fact]
    public void TheDaysTimeLimitStartsWithTheFight()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        game.Script("repeat Player.day = Player.day + 1 until Battles.Rule(Battles.numbers.guardWall) == Rules.Sundown");
        game.Fight(BattleMode.GuardWall);
        game.UntilBattle();
        GameRun.Frames(10);
        Assert.Equal(game.Says("seconds", (double)game.Script("return Rules.Dusk()")!), GameRun.Text("BattleUIManagerNew/Rule/Left"));
    }

    [Fact]
    public void TheFirstFallenHeroIsForgottenInTheNextStage()
    {
        using var game = new GameRun().WithPlayer("Ada", 34).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        battle.heros[0]!.KillDirectly(battle.managerProxy, false, true, false);
        game.Until(() => game.Script("return Growth.fallen ~= nil") is true, "his fall is seen");
        Hud.OfBattle!.resultRoot.wentOnAlone = true;
        battle.StartNextStage(GameData.normalBattleInfo!);
        game.Until(() => game.Script("return Growth.fallen == nil") is true, "nobody has fallen in the next stage");
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// A player who shoots where the land asks for it sees what that does before the boss comes: the land wounds or fells enemies. In the
    /// dark land, his flares only wake them.
    /// </summary>
    [Fact]
    public void EachLandFightsForThePlayerWhoDoesWhatItAsksFor()
    {
        const int stages = 200, third = 3, dark = 113;
        var idle = new List<int>();
        for (var stage = third; stage <= stages; stage += 10)
        {
            using var game = new GameRun().WithPlayer("Ada", stage).StartServices().Start();
            game.LogIn("Ada").Fight(BattleMode.Normal);
            game.Until(static () => BattleManager.Instance is { started: true, Land: not null }, $"stage {stage} begins");
            var (battle, hud, sources) = (BattleManager.Instance, new LandHud(), new HashSet<BattleUnit>());
            BattleUIManager.Instance = hud;
            BattleInput.Source = Bot.Hand(battle, 25, Aims.Deed);
            while (battle is { boss: null, ended: false } && (battle.Land!.Answers == 0 || hud.Deeds == 0 && stage != dark))
            {
                // A land strikes in the name of the wall or of its own thing.
                foreach (var source in new[] { battle.wall, battle.Land.Thing })
                    if (source != null && sources.Add(source))
                        source.events.On(Ev.AfterCauseDamage, (_, _, _) => hud.Deeds++);
                GameRun.Frames(1);
            }
            if (battle.boss != null || battle.ended)
                idle.Add(stage);
            Assert.Empty(game.Errors);
        }
        Assert.Empty(idle);
    }

    /// <summary>A player who faces each isle and leaves each lane, as he is told, frees all of them before they fly on.</summary>
    [Fact]
    public void APlayerWhoFliesAsToldFreesAllIsles()
    {
        const int isles = 4, stage = 60;
        using var game = new GameRun().WithPlayer("Ada", stage).StartServices().Start().LogIn("Ada");
        game.Script($$"""
            for _, list in ipairs { "equipment", "fairies", "triggers" } do
              for _, thing in ipairs(Player[list]) do
                thing.level = Player.DueLevel({{stage}})
              end
            end
            """);
        game.Fight(BattleMode.SkyPVE);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        BattleInput.Source = Bot.Hand(battle, 25, Aims.Thoughtful);
        while (battle is { boss: null, ended: false })
        {
            BattleCore.HandlePackage(battle.wall!, new RecoverPackage(battle.wall!, battle.wall!.MaxHP));
            GameRun.Frames(1);
        }
        Assert.Equal(isles, battle.Land!.Deeds);
        Assert.Empty(game.Errors);
    }

    sealed class LandHud : SilentHud
    {
        public int Deeds;

        public override void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled) =>
            Deeds += type == LabelKind.Way ? 1 : 0;
    }

    /// <summary>The first land of a harder round doesn't treat the player as a beginner: the next stage starts without its card.</summary>
    [Fact]
    public void InAHarderRoundTheNextStageStartsWithoutItsCard()
    {
        using var game = new GameRun().WithPlayer("Ada", 2, difficulty: 2).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        Hud.OfBattle!.resultRoot.wentOnAlone = true;
        BattleManager.Instance.StartNextStage(GameData.normalBattleInfo!);
        game.Until(static () => BattleManager.Instance.StageTime > 1f, "the next stage runs");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void OpeningTheChatLineSelectsIt()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        game.Click("BattleUIManagerNew/Chat/Signs/Write");
        game.Until(static () => Touch.Line != null, "the cursor is in the line");
        Assert.Empty(game.Errors);
    }

    /// <summary>Without an answer, the battle starts by itself.</summary>
    [Fact]
    public void ContinuingAutomaticallyStillOffersAChoiceOfPrizes()
    {
        using var game = new GameRun().WithPlayer("Ada", 12).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        Hud.OfBattle!.resultRoot.wentOnAlone = true;
        BattleManager.Instance.StartNextStage(GameData.normalBattleInfo!);
        game.UntilScreen("BattleCard");
        Assert.True(GameRun.Child("BattleCard/Leaves/Foe/Wishes").Active);
        game.Until(static () => BattleManager.Instance.StageTime > 1f, "the next stage runs");
        Assert.Empty(game.Errors);
    }

    /// <summary>The card begins no fight by itself: its button has no count.</summary>
    [Fact]
    public void InTheFirstLandTheNextStagesCardWaitsForThePlayer()
    {
        using var game = new GameRun().WithPlayer("Ada", 7).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        Hud.OfBattle!.resultRoot.wentOnAlone = true;
        BattleManager.Instance.StartNextStage(GameData.normalBattleInfo!);
        game.UntilScreen("BattleCard");
        GameRun.Frames(10);
        Assert.Equal(game.Says("go"), GameRun.Text("BattleCard/Leaves/Own/Fight/Label"));
        Assert.Empty(game.Errors);
    }

    /// <summary>In a new stage no lesson comes before the stage's name, and cards that were used in the last stage don't count.</summary>
    [Fact]
    public void ANewStageStartsItsLessonsAndCardCountsAnew()
    {
        using var game = new GameRun().WithPlayer("Ada", 16).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var cards = battle.protagonist!.magicCards.OfType<Card>().ToArray();
        cards[0].useRecord.Add((1, battle.BattleTime));
        GameRun.Frames(2);
        Hud.OfBattle!.resultRoot.wentOnAlone = true;
        battle.StartNextStage(GameData.normalBattleInfo!);
        // By then the last stage's hint has disappeared.
        for (GameRun.Frames(20); battle.StageTime < 1f; World.Frame())
            Assert.False(GameRun.Child("BattleUIManagerNew/Moments/Hint").Active, $"{battle.StageTime}");
        (battle.ended, battle.protagonist.mana, cards[0].accTimeForCD) = (true, 100, 1e3f);
        Assert.Equal(game.Says("noCards"), game.Script("return BattleResult.Missed()"));
        Assert.Empty(game.Errors);
    }

    /// <summary>The player had no time left to answer the boss, so the result mustn't say that he has missed the chance.</summary>
    [Fact]
    public void AChanceCutOffByTheEndDoesntCountAsMissed()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Guild);
        game.UntilBattle();
        game.Until(() => game.Script("return BattleChances.given") is 1.0, "it swells");
        BattleManager.Instance.battleRestTime = 0.01f;
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result is there");
        Assert.Equal(game.Says("mustSwell"), GameRun.Text("BattleUIManagerNew/Result/Content/Plan/Text"));
    }

    /// <summary>
    /// This includes the card behind the first one and the third fairy. In modes where cards are stronger, the amulet raises that strength,
    /// too.
    /// </summary>
    [Fact]
    public void AnUpgradeDuringABattleIsAsStrongAsInTheNextOne()
    {
        using var game = new GameRun();
        Directory.CreateDirectory(game.ServiceFolder);
        File.WriteAllText(game.ServiceFolder + "/progress.json", """
            {"Ada":{"stage":{"difficulty":1,"big":3,"small":26},"level":1,"gold":900000,"items":{"102":9999,"103":9999,"104":9999},
              "cards":[{"id":4,"level":1},{"id":5,"level":1}],"hand":[4],"passives":[5],
              "fairies":[{"id":1,"level":1},{"id":2,"level":1},{"id":3,"level":1}],"beside":[1,2,3]}}
            """);
        game.StartServices().Start().LogIn("Ada").Fight(BattleMode.WorldPVE);
        game.UntilBattle();
        // The help that a player gets against a boss of a much higher level strengthens his cards, too.
        GameRun.Frames(10);
        var before = Shares();
        Assert.NotEqual("1.00 1.00 1.00", before);
        game.Script("""
            for what, id in pairs { equipment = 4, cards = 5, fairies = 3 } do
              Network.Send(ProtoMsgDefine.C2S_CARD_STRENGTHEN, { what = what, id = id, levels = 1 })
            end
            """);
        game.Until(() => game.Script("return Player.equipment[4].level + Player.cards[2].level + Player.fairies[3].level") is 6.0,
            "all three are raised");
        Assert.Equal(before, Shares());

        string Shares() => (string)game.Script("""
            local commander = BattleManager.Instance.protagonist
            local card, due = commander.magicCards[0], getMagicInfoByIndex(1, commander, 0)
            return ("%.2f %.2f %.2f"):format(card.magicPower / due.magicPower, card.passiveCard.value1 / due.passiveCard.value1,
              commander.fairyLeft2.theUnit.baseATK / getFairyDataByIndex(3).unitData.atk)
            """)!;
    }

    /// <summary>Against the world's boss cards are stronger, except for the storm that this one calls.</summary>
    [Fact]
    public void ACardsDescriptionIsTheSameInBattleAndTown()
    {
        using var game = new GameRun();
        SafeFile.Write(game.ServiceFolder + "/progress.json",
            """{"Ada":{"level":120,"stage":{"difficulty":1,"big":9,"small":90},"cards":[{"id":353,"level":1}],"hand":[353]}}""");
        game.StartServices().Start().LogIn("Ada");
        var promise = (string)game.Script("return Kinds.cards.Abilities({ id = 353, level = 1, magic = Battles[Battles.numbers.worldPVE].magic })[1].text")!;
        game.Fight(BattleMode.WorldPVE);
        game.UntilBattle();
        var hud = Hud.OfBattle!;
        hud.ShowMagicDesc(BattleManager.Instance.protagonist!.magicCards[0]!);
        hud.UpdateShowCardInfo();
        Assert.EndsWith(promise, hud.magicDescLabel.Text);
    }

    /// <summary>The result says at the top what happened, and doesn't repeat it below.</summary>
    [Theory]
    [InlineData(BattleMode.Hunt, "wallFell", "Hint/Text")]
    [InlineData(BattleMode.GuardWall, "wallFell", "Hint/Text")]
    [InlineData(BattleMode.WorldPVE, "wallFell", "World/Text")]
    [InlineData(BattleMode.SkyPVE, "youFell", "Rewards/None")]
    public void ADefeatSaysOnceWhatHappened(BattleMode mode, string happened, string lesson)
    {
        using var game = new GameRun().WithPlayer("Ada", 60).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(mode);
        game.UntilBattle();
        var wall = BattleManager.Instance.wall!;
        BattleCore.HandlePackage(wall, new DamagePackage(wall, 1e12, DamageType.Real));
        const string Result = "BattleUIManagerNew/Result/Content";
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result comes");
        var what = game.Says(happened, "").Trim();
        Assert.StartsWith(what, GameRun.Text($"{Result}/Plan/Text"));
        Assert.DoesNotContain(what, GameRun.Text($"{Result}/Stack/{lesson}"));
        Assert.Empty(game.Errors);
    }

    /// <summary>In the last stage of a land the wall would rise again, and the fight would go on.</summary>
    [Fact]
    public void ALostStageNamesItsLootAndANewLevel()
    {
        using var game = new GameRun().WithPlayer("Ada", 39).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        game.Script("""
            Player.level = Player.level - 1
            BattleResult.BeginStage()
            Player.level = Player.level + 1
            for _ = 1, 2 do BattleManager.Instance.gains.reportedGains:AddDrop(NewItem(1, 170)) end
            """);
        var wall = BattleManager.Instance.wall!;
        BattleCore.HandlePackage(wall, new DamagePackage(wall, 1e12, DamageType.Real));
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result comes");
        var lines = Hud.OfBattle!.resultRoot.tipsLabel.Text.Split('\n');
        Assert.StartsWith((string)game.Script("return Texts.Get('levelReached', Player.level)")!, lines[0]);
        Assert.Equal(game.Says("lootKept", "Gold 340"), lines[1]);
        Assert.Empty(game.Errors);
    }

    /// <summary>Stage 61 brings a card. Its strip takes the place of the advice, but not of the new level and its gift.</summary>
    [Fact]
    public void ANewLevelIsToldBesideAWonCard()
    {
        using var game = new GameRun().WithPlayer("Ada", 61).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        game.Script("Player.level = Player.level - 1 BattleResult.BeginStage() Player.level = Player.level + 1");
        var battle = BattleManager.Instance;
        battle.StartSummonBoss();
        game.Until(() => battle.boss is { prepareing: false }, "the boss is here");
        battle.boss!.RemoveHP(1e12, battle.heros[0]!);
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result/Card").Active, "the card is offered");
        var told = Hud.OfBattle!.resultRoot.tipsLabel;
        Assert.StartsWith((string)game.Script("return Texts.Get('levelReached', Player.level)")!, told.Text);
        Assert.Equal(1f, told.Transform.Parent!.Get<Widget>()!.Alpha);

        // After the swap the count-down stops, so that the player can read the button that swaps back.
        Assert.True(Hud.OfBattle.resultRoot.fastGoOnToggle.Value);
        game.Click("BattleUIManagerNew/Result/Card/Row/Go");
        Assert.False(Hud.OfBattle.resultRoot.fastGoOnToggle.Value);
        Assert.Empty(game.Errors);
    }

    /// <summary>A fallen boss often brings a level. The result tells of it, so the next stage doesn't celebrate it once more.</summary>
    [Fact]
    public void TheNextStageDoesNotCelebrateWhatTheResultHasTold()
    {
        using var game = new GameRun().WithPlayer("Ada", 2, difficulty: 2).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.Normal);
        game.UntilBattle();
        var battle = BattleManager.Instance;
        var level = Level();
        game.UntilBoss().RemoveHP(1e12, battle.heros[0]!);
        game.Until(() => battle.ended && Level() > level, "the fallen boss brings a level");
        game.Until(() => battle is { ended: false, StageTime: < 1f }, "the next stage begins by itself");
        game.Until(() =>
        {
            Assert.False(GameRun.Child("BattleUIManagerNew/Moments/Level").Active);
            return battle.StageTime > 6f;
        }, "a celebration would have come");
        Assert.Empty(game.Errors);

        int Level() => Convert.ToInt32(game.Script("return Player.level"));
    }

    /// <summary>A feast can't be fought again, so its result doesn't ask for missing stars, but tells how long the boss has lasted.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void AWonFeastAsksForNoStars(int stars)
    {
        using var game = new GameRun().WithPlayer("Ada", 60).StartServices().Start();
        game.LogIn("Ada").Fight(BattleMode.GuardWall);
        game.UntilBattle();
        (BattleManager.Instance.starRemain, BattleManager.Instance.bossSummonedTime) = (stars, 19.2f);
        BattleManager.Instance.boss = BattleManager.Instance.wall;
        BattleManager.Instance.SendGardWallBattleEnd(true);
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result comes");
        var won = (string)game.Script("return Rules.OfBoss('won')")!;
        var told = stars == 3 ? BattleCore.LocalizationText(667) : game.Says("bossFell", BattleManager.Instance.boss!.unitName, 20);
        Assert.Equal(won + "\n" + told, Hud.OfBattle!.resultRoot.starLabel.Text);
        Assert.Empty(game.Errors);
    }

    /// <summary>An update can replace any skill by a script, also a land's. Then the battle has no object of the land's class.</summary>
    [Theory]
    [InlineData(BattleMode.Hunt, 4050)]
    [InlineData(BattleMode.SkyPVE, 4040)]
    [InlineData(BattleMode.DamageLadder, 4070)]
    public void TheResultAlsoComesIfAScriptReplacesTheLand(BattleMode mode, int land)
    {
        using var game = new GameRun().WithPlayer("Ada", 60).StartServices().Start();
        game.LogIn("Ada");
        game.Script($$"""
            UnitSkill{{land}} = { New = function() return {} end }
            ScriptedSkills[1][{{land}}] = true
            """);
        game.Fight(mode);
        game.UntilBattle();
        Assert.Null(BattleManager.Instance.Land);
        BattleManager.Instance.battleRestTime = 0.01f;
        game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result comes");
        Assert.Empty(game.Errors);
    }

    /// <summary>An arena may show the player's team on the other side. Later battles must not change by that.</summary>
    [Fact]
    public void ABattleIsTheSameWhateverWasFoughtBefore()
    {
        using var game = new GameRun().WithPlayer("Ada", 90).StartServices().Start();
        game.LogIn("Ada");
        var (first, luck) = (Strengths(), Begin(BattleMode.Adventure).Seed);
        Begin(BattleMode.PeakHero);
        Assert.Equal(first, Strengths());
        Assert.NotEqual(luck, Begin(BattleMode.Adventure).Seed);

        (double, double) Strengths()
        {
            var battle = Begin(BattleMode.WorldPVE);
            GameRun.Frames(30);
            return (battle.boss!.MaxHP, battle.wall!.MaxHP);
        }

        BattleManager Begin(BattleMode mode)
        {
            var last = BattleManager.Instance;
            game.Fight(mode);
            game.Until(() => BattleManager.Instance is { started: true } battle && battle != last, $"{mode} starts");
            return BattleManager.Instance;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NeitherAFallenHeroNorACalledMonsterCelebratesTheVictory(bool isHero)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.GodTower);
        game.Until(static () => BattleManager.Instance is { started: true, boss: not null }, "the battle starts");
        var battle = BattleManager.Instance;
        var best = isHero ? battle.heros[0]! : battle.CreateOneUnit(battle.myCamp, battle.centerPosition, Quaternion.Identity,
            BattleCore.GetUnitData(battle.boss!.armyID)!, true, null, false)!;
        BattleCore.HandlePackage(battle.boss!, new DamagePackage(best, battle.boss!.HP * 0.9, DamageType.Real));
        if (isHero)
            best.KillDirectly(battle.managerProxy, false, true, false);
        battle.boss.RemoveHP(1e12, best);
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () => GameRun.Child(Result).Active, "the result comes");
        Assert.Same(best, battle.GetDamageMaker(true));
        Assert.NotEqual(game.Script($"return Parts.Unit({best.armyID}).figure"),
            GameRun.Child($"{Result}/Who/Figures/Figure").Get<FigureRenderer>()!.Figure);
    }

    [Fact]
    public void ACommanderWhoDealtMostStandsInThePictureOfTheVictory()
    {
        using var game = new GameRun().WithPlayer("Ada", 40).StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Guild);
        game.Until(static () => BattleManager.Instance is { started: true, boss: not null }, "the battle starts");
        var battle = BattleManager.Instance;
        var commander = battle.protagonist!.theUnit;
        BattleCore.HandlePackage(battle.boss!, new DamagePackage(commander, battle.boss!.HP * 0.9, DamageType.Real));
        battle.boss.RemoveHP(1e12, commander);
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () => GameRun.Child(Result).Active, "the result comes");
        Assert.Same(commander, battle.GetDamageMaker(true));
        Assert.Equal(game.Script($"return Parts.Unit({commander.armyID}).figure"),
            GameRun.Child($"{Result}/Who/Figures/Figure").Get<FigureRenderer>()!.Figure);
    }

    [Fact]
    public void TheFiguresOfAResultMoveAlongInAWindowOfAnotherShape()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.Hard);
        game.Until(static () => BattleManager.Instance is { started: true, boss: not null }, "the battle starts");
        BattleManager.Instance.boss!.RemoveHP(1e12, BattleManager.Instance.heros[0]!);
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () => GameRun.Child(Result).Active, "the result comes");
        GameRun.Frames(100);
        var who = GameRun.Child(Result + "/Who").Transform;
        var before = who.LocalPosition;
        Screen.Resize(1920, 1080);
        GameRun.Frames(30);
        Assert.Equal(GameRun.Child(Result + "/Content").Transform.LocalPosition.X, who.LocalPosition.X, 1f);
        Screen.Resize(720, 1280);
        GameRun.Frames(30);
        Assert.Equal(before, who.LocalPosition);
    }

    /// <summary>Marks that are passed together with the goal, or soon after it, don't hide that the hunt is won.</summary>
    [Fact]
    public void AHuntNamesItsNextPrizeAsLongAsThereIsOne()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(BattleMode.GuildHunt);
        game.UntilBattle();
        const string Next = "BattleUIManagerNew/Drawer/Base/Hunt/Row/Need";
        BattleManager.Instance.huntScore = 470;
        game.Until(static () => GameRun.Text(Next).Contains("480", StringComparison.Ordinal), "the last one is named");
        Assert.Equal(game.Script("return Texts.Get('scoreWon')"), GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text"));
        Assert.True(GameRun.Child(Next).Active);
        BattleManager.Instance.huntScore = 480;
        game.Until(static () => !GameRun.Child(Next).Active, "no other is named");
        Assert.Equal(game.Script("return Texts.Get('scoreWon')"), GameRun.Text("BattleUIManagerNew/Drawer/Alarm/Text"));
    }

    /// <summary>Modes that count points have no defeat, however few the points are.</summary>
    [Theory]
    [InlineData(BattleMode.DamageLadder)]
    [InlineData(BattleMode.GuildHunt)]
    public void ModesThatCountPointsHaveNoDefeat(BattleMode mode)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(mode);
        game.Until(static () => BattleManager.Instance is { started: true } fight
            && fight.unitList.Exists(unit => unit.camp == fight.enemyCamp), "somebody is there");
        var battle = BattleManager.Instance;
        BattleCore.HandlePackage(battle.wall!,
            new DamagePackage(battle.unitList.Find(unit => unit.camp == battle.enemyCamp)!, 1, DamageType.Real));
        battle.battleRestTime = 0.01f;
        const string Result = "BattleUIManagerNew/Result";
        game.Until(static () => GameRun.Child(Result).Active, "the result comes");
        Assert.Equal((true, false, game.Says("wellFought")),
            (GameRun.Child($"{Result}/Content/Win").Active, GameRun.Child($"{Result}/Content/Lose").Active,
                GameRun.Text($"{Result}/Content/Win/Text")));
        // Nor does the mode's card name the enemy who hit the wall as the one who stopped the player.
        Assert.Null(game.Script($"return Battles.Note({(int)mode + 1})"));

        // Leaving the result offers another battle only in the mode that has a next step.
        Hud.OfBattle!.resultRoot.OnLeaveBtnClick();
        game.UntilScreen("MainPanel");
        GameRun.Frames(60);
        Assert.Equal(mode == BattleMode.GuildHunt, GameRun.IsOpen("BattleCard"));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(BattleMode.Hero)]
    [InlineData(BattleMode.Adventure)]
    [InlineData(BattleMode.Hard)]
    [InlineData(BattleMode.WorldPVP)]
    [InlineData(BattleMode.GodTower)]
    public void AReplayIsTheSameBattleWhateverHasBeenWonSince(BattleMode mode)
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        game.Fight(mode);
        var first = EndOf(static () => { });
        game.Script("""
            for mode, step in pairs(Player.steps) do Player.steps[mode] = step + 1 end
            for _, house in pairs(Player.buildings) do house.level = house.level + 5 end
            Player.stage, Player.day = { difficulty = 1, big = 4, small = 40 }, Player.day + 1
            """);
        BattleUIManager.Instance!.ReStart();
        Assert.Equal(first, EndOf(static () => GameData.battleSpeed = 3));
        Assert.Equal(40.0, game.Script("return Player.stage.small"));
        BattleUIManager.Instance!.ReStart();
        Assert.Equal(first, EndOf(static () => GameData.jumping = GameData.onlyLogic = true));

        (int Step, ulong Digest, string Title, string Result) EndOf(Action setSpeed)
        {
            var old = BattleManager.Instance;
            game.Until(() => BattleManager.Instance is { started: true } battle && battle != old, "the battle starts");
            GameRun.Frames(50);
            setSpeed();
            game.Until(static () => BattleManager.Instance.ended, "the battle ends");
            var (step, digest) = (BattleManager.Instance.fixedNum, BattleDigest.Of(BattleManager.Instance));
            game.Until(static () => GameRun.Child("BattleUIManagerNew/Result").Active, "the result comes");
            return (step, digest, GameRun.Text("BattleUIManagerNew/Top/Mode"),
                Shown(GameRun.Child("BattleUIManagerNew/Result").Get<BattleResultUIManager>()!));
        }

        // The visible sections, the place or score, and the prizes.
        static string Shown(BattleResultUIManager result) => string.Join(" ", [
            .. result.table.Transform.Children.Where(static section => section.SceneObject.Active)
                .Select(static section => section.SceneObject.Name),
            result.heroRoot.Active ? result.heroLabel.Text : "",
            .. result.props.Where(static prize => prize.SceneObject.Active)
                .Select(static prize => prize.SceneObject.GetAllInChildren<Label>()[0].Text)]);
    }
}
