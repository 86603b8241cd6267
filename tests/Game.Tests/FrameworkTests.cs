namespace Quillmark.Game.Tests;

/// <summary>Tests managers and helpers that scripts and battles use, in the running application.</summary>
public sealed class FrameworkTests : IDisposable
{
    readonly GameRun game = new GameRun().StartServices().Start();

    public FrameworkTests() => game.UntilScreen("LoginPanel");

    public void Dispose() => game.Dispose();

    sealed class Ear : View
    {
        public List<string> Heard { get; } = [];
        public override void OnMessage(Message message) => Heard.Add($"{message.Name} {message.Body}");
    }

    sealed class Answer : ControllerCommand
    {
        public static int Runs;
        public override void Execute(Message message) => Runs++;
    }

    [Fact]
    public void MessagesReachTheCommandElseTheViews()
    {
        var ear = new SceneObject("ear").Add<Ear>();
        var bus = Controller.Instance;
        bus.RegisterViewCommand(ear, "News", "Other");
        bus.RegisterViewCommand(ear, "News");
        AppFacade.Instance.SendMessageCommand("News", 1);
        bus.RegisterCommand<Answer>("News");
        AppFacade.Instance.SendMessageCommand("News", 2);
        AppFacade.Instance.SendMessageCommand("News", 3);
        Assert.Equal(2, Answer.Runs);
        bus.RemoveCommand("News");
        ear.SceneObject.DestroyNow();
        AppFacade.Instance.SendMessageCommand("News", 4);
        Assert.Equal(["News 1"], ear.Heard);
    }

    [Fact]
    public void BundlesCountTheirUsersAndCloseWhenNobodyIsLeft()
    {
        var name = "textures/unit/moon_archer" + AppConst.ExtName;
        (AppConst.releaseABMode, AppConst.abCacheNum) = (true, 1);
        var resources = Managers.Resources!;
        var texture = resources.LoadTexture("Unit/moon_archer")!;
        Assert.Same(texture, resources.LoadTexture("Unit/moon_archer"));
        resources.UnloadObject(name);
        Assert.True(texture.Exists());
        resources.UnloadObject(name);
        Assert.True(texture.Exists());
        // Releasing another texture removes the first one from the cache of released textures.
        resources.LoadTexture("Unit/frost_tsarina");
        resources.UnloadObject("textures/unit/frost_tsarina" + AppConst.ExtName);
        Assert.False(texture.Exists());
        Assert.NotSame(texture, resources.LoadTexture("Unit/moon_archer"));
        Assert.Null(resources.LoadTexture("Unit/nobody"));
        Assert.Null(resources.LoadAudioClip("../textures/unit/moon_archer"));
    }

    [Fact]
    public void LoadsAtTheSameTimeShareOneBundle()
    {
        var resources = Managers.Resources!;
        var found = new List<Texture?>();
        resources.StartRoutine(resources.LoadTextureAsync("Unit/thunder_drummer", found.Add));
        resources.StartRoutine(resources.LoadTextureAsync("Unit/thunder_drummer", found.Add));
        var now = resources.LoadTexture("Unit/thunder_drummer");
        game.Until(() => found.Count == 2, "both are loaded");
        Assert.NotNull(now);
        Assert.All(found, texture => Assert.Same(now, texture));
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void PoolsLendCopiesAndTakeEachBackOnce()
    {
        var pools = Managers.Pools!;
        var first = pools.Get("Prefabs/Particles/Hero_Ares_Skill02", false);
        Assert.Equal((false, null as Transform), (first.Active, first.Transform.Parent));
        var second = pools.Get("Prefabs/Particles/Hero_Ares_Skill02", false);
        Assert.NotSame(first, second);
        pools.Release("Prefabs/Particles/Hero_Ares_Skill02", false, first);
        pools.Release("Prefabs/Particles/Hero_Ares_Skill02", false, first);
        Assert.Same(first, pools.Get("Prefabs/Particles/Hero_Ares_Skill02", false));
        Assert.NotSame(first, pools.Get("Prefabs/Particles/Hero_Ares_Skill02", false));
        Assert.Single(game.Errors);

        Assert.Equal("Prefabs/Nothing", pools.Get("Prefabs/Nothing", false).Name);
        pools.ClearAllPools();
        Assert.Null(pools.GetPool("Prefabs/Particles/Hero_Ares_Skill02"));
    }

    [Theory]
    [InlineData("xDAMNx", "x****x", true)]
    [InlineData("d<amn", "*<***", true)]
    [InlineData("fine", "fine", false)]
    [InlineData("a<b", "a<b", false)]
    public void ForbiddenWordsAreMaskedWhereTheyStand(string text, string expected, bool isMasked)
    {
        Assert.Equal(isMasked, KeywordsFilterManager.Instance.FilterIllegalityWords(text, out var masked));
        Assert.Equal(expected, masked);
        Assert.Equal($"{(isMasked ? "true" : "false")} {expected}", game.Script($"""
            local isMasked, masked = KeywordsFilterManager.Instance:FilterIllegalityWords('{text}', nil)
            return tostring(isMasked) .. ' ' .. masked
            """));
        Assert.Equal(isMasked || text.Contains('<'), KeywordsFilterManager.Instance.ContainIllegalityWords(text));
    }

    [Fact]
    public void ReceiptsAreKeptUntilTheServerHasThem()
    {
        const string Listen = """
            Sent = {}
            function Network.SendReceiptValidating(kind, data, order, key) Sent[#Sent + 1] = order end
            """;
        game.Script(Listen);
        Preferences.Set("Language", "EN");
        BillManager.ReceiveBill("b0", 1, "paid", "early", null);
        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        game.Script(Listen);
        BillManager.Init(3, 42);
        foreach (var (id, order) in new[] { ("b1", "first"), ("b2", "second"), ("Language", "third"), ("a;b", "fourth"), ("", "fifth") })
            BillManager.ReceiveBill(id, 1, "paid", order, null);
        BillManager.FinishBill("b1");
        BillManager.FinishBill("Language");
        Assert.False(Preferences.Has("b1"));
        Assert.Equal("EN", Preferences.GetString("Language"));
        BillManager.Init(3, 43);
        game.Script("Sent = {}");
        BillManager.Init(3, 42);
        Assert.Equal("early second fourth fifth", game.Script("return table.concat(Sent, ' ')"));
    }

    [Fact]
    public void APurchaseReportedByTheHostIsStoredByTheServer()
    {
        NativeHost.Send(string.Join('\u534D', "Receipt", "order 7", "1", "paid", "key"));
        game.Until(static () => Preferences.Has("order 7"), "the receipt is kept");
        game.LogIn("Ada");
        game.Until(static () => !Preferences.Has("order 7"), "the server has it");
        Assert.Contains("order 7", File.ReadAllText(game.ServiceFolder + "/progress.json"));
        Assert.Empty(game.Errors);
    }

    /// <summary>One edition waits for the host's device data before it starts.</summary>
    [Theory]
    [InlineData(SDKChannelType.Android_Korvane)]
    [InlineData(SDKChannelType.Android_Drusk)]
    public void APurchaseReportedDuringARestartIsKept(SDKChannelType edition)
    {
        AppConst.channel.ChannelType = edition;
        game.Script("Util.ReStartGame()");
        NativeHost.Send(string.Join('\u534D', "Receipt", "order 8", "1", "paid", "key"));
        game.Until(static () => Preferences.Has("order 8"), "the receipt is kept");
    }

    [Fact]
    public void BracketsInAPlayersNameAreText()
    {
        game.LogIn("[ff0000]");
        Assert.Equal("[\u200Bff0000]", TextLayout.WithoutMarkup(GameRun.Text("MainPanel/Top/Name")));
    }

    [Fact]
    public void TestScenesPlayTheStatesThatModelsHave()
    {
        var thing = new SceneObject("model");
        var (animator, test) = (thing.Add<Animator>(), thing.Add<TestAnimator>());
        test.skillId = 3;
        GameRun.Frames(20);
        Assert.Equal((BattleConst.AnimAtorParamName.skills[2], 0), (animator.State, test.skillId));
    }

    [Fact]
    public void DeviceDataThatTheHostLeavesOutStaysUnknown()
    {
        BuryingPoint.Init(["GetNativeInfosCallback", "device", "mac"]);
        var info = BuryingPoint.cDeviceInfo;
        Assert.Equal(("device", "mac", "None", "None"), (info.udid, info.mac_address, info.imei, info.netcode));
    }

    [Fact]
    public void ScreensBlockTouchesWhileTheyOpenAndKeepTheirInstance()
    {
        game.Script("Screen.Open('SettingPanel')");
        Assert.True(LoadingManager.Instance.IsInputBreak);
        game.UntilScreen("SettingPanel");
        var first = LuaComponent.Get(GameRun.Child("SettingPanel"), "SettingPanel");
        // A key changes the setting, too.
        foreach (var isFull in new[] { true, false })
        {
            Display.IsFullScreen = isFull;
            GameRun.Frames(2);
            Assert.Equal(isFull, GameRun.Child("SettingPanel/Choice1").Get<Toggle>()!.Value);
        }
        game.Click("SettingPanel/Window/Close");
        game.Until(static () => World.FindWithTag("GUIRoot")!.Transform.Find("SettingPanel") == null, "it is back in its pool");
        game.Script("Screen.Open('SettingPanel')");
        game.UntilScreen("SettingPanel");
        Assert.Equal(first, LuaComponent.Get(GameRun.Child("SettingPanel"), "SettingPanel"));

        // A screen that doesn't exist must not block the player's input.
        game.Script("Missing = Screen.Define('Missing') Screen.Open('Missing')");
        game.Until(static () => !LoadingManager.Instance.IsInputBreak, "touches count again");
    }

    [Fact]
    public void ASceneLoadThatAScriptBreaksOffUncoversTheScreen()
    {
        game.Script("LoadingManager.Instance:StartLoadEmptyScene(function() error('the town fell') end)");
        Assert.True(LoadingManager.Instance.IsInputBreak);
        game.Until(static () => !LoadingManager.Instance.IsInputBreak, "the player may touch something");
        Assert.Equal(AppConst.emptySceneName, World.SceneName);
        Assert.Contains("the town fell", Assert.Single(game.Errors));
    }

    [Theory]
    [InlineData("Game.SetSenceState = function() error('fell') end")]
    [InlineData("SetLoadingTexture = function() error('fell') end")]
    public void ASceneLoadGoesOnWhenAScriptFails(string mistake)
    {
        game.Script(mistake);
        game.Script("LoadingManager.Instance:StartLoadEmptyScene()");
        game.Until(static () => !LoadingManager.Instance.IsInputBreak, "the player may touch something");
        Assert.Equal(AppConst.emptySceneName, World.SceneName);
        Assert.NotEmpty(game.Errors);
    }

    [Fact]
    public void ScriptsDownloadOnlyIntoThePlayersFolderAndHearOfFailures()
    {
        Http.Transport = static (_, _) => Task.FromResult(new HttpResponseMessage { Content = new ByteArrayContent([1, 2, 3]) });
        var ends = new List<object?>();
        void Download(string address, string file) => Managers.Threads!.AddEvent(
            new ThreadEvent { Key = NotiConst.UPDATE_DOWNLOAD, evParams = [address, file] },
            news => ends.AddRange(news.evName == NotiConst.UPDATE_DOWNLOAD ? [news.evParam] : []));
        var (inside, outside) = (game.Home + "/New/file", game.Home + "/../" + Guid.NewGuid());
        Download("http://", inside);
        Download("http://files/one", outside);
        Download("http://files/one", inside);
        game.Until(() => ends.Count == 3, "all have ended");
        Assert.Equal([null, null, inside], ends);
        Assert.Equal([1, 2, 3], File.ReadAllBytes(inside));
        Assert.False(File.Exists(outside));
    }

    /// <summary>The player may have deleted all downloads meanwhile.</summary>
    [Fact]
    public void ADownloadFromBeforeARestartIsNotStored()
    {
        var (usual, answer, isAsked) = (Http.Transport, new TaskCompletionSource<HttpResponseMessage>(), false);
        Http.Transport = (message, cancel) =>
        {
            if (message.RequestUri!.Host != "files")
                return usual(message, cancel);
            isAsked = true;
            return answer.Task;
        };
        var file = game.Home + "/New/file";
        Managers.Threads!.AddEvent(new ThreadEvent { Key = NotiConst.UPDATE_DOWNLOAD, evParams = ["http://files/one", file] }, null);
        game.Until(() => isAsked, "it is under way");
        Util.ReStartGame();
        answer.SetResult(new HttpResponseMessage { Content = new ByteArrayContent([1, 2, 3]) });
        game.UntilScreen("LoginPanel");
        Assert.False(File.Exists(file));
    }

    [Fact]
    public void ALogListenerMayFailAndDoesntHearItself()
    {
        game.Script("""
            Heard = {}
            Util.AddLogMessage(function(message)
              Heard[#Heard + 1] = message
              Util.LogWarning('noted')
              error('the listener fell')
            end)
            """);
        Util.LogWarning("one");
        Util.LogWarning("two");
        Util.RemoveLogMessage();
        Util.LogWarning("three");
        Assert.Equal("one two", game.Script("return table.concat(Heard, ' ')"));
        Assert.Equal(2, game.Errors.Count);
    }

    [Fact]
    public void TextFilesBecomeUtf8OrStayAsTheyAre()
    {
        var file = game.Home + "/text";
        File.WriteAllBytes(file, [0xFF, 0xFE, 0xE9, 0]);
        EncodingType.ChangeEncodingToUTF8(file);
        Assert.Equal([0xEF, 0xBB, 0xBF, 0xC3, 0xA9], File.ReadAllBytes(file));
        File.WriteAllBytes(file, [0xE9, 0x41]);
        Assert.ThrowsAny<ArgumentException>(() => EncodingType.ChangeEncodingToUTF8(file));
        Assert.Equal([0xE9, 0x41], File.ReadAllBytes(file));
        FileUtility.Delete(game.Home + "/nowhere/file");
    }

    [Fact]
    public void RegistrationIsSignedAndAnswered()
    {
        game.Script("""
            Heard = {}
            LoginPanelComponent = {
              ReceiveRegisterSuccess = function(account) Heard[#Heard + 1] = account end,
              ErrorMessage = function(text) Heard[#Heard + 1] = text end,
            }
            """);
        foreach (var password in new[] { "secret", "secret", "x" })
        {
            var before = game.Script("return #Heard");
            Managers.Player!.RegisterAccount("ada", password);
            game.Until(() => !Equals(game.Script("return #Heard"), before), "the service has answered");
        }
        Assert.Equal("ada|This name is taken|A name and a password of at least 4 characters, please",
            game.Script("return table.concat(Heard, '|')"));
        Assert.DoesNotContain("secret", File.ReadAllText(game.ServiceFolder + "/accounts.json"));
    }

    [Theory]
    [InlineData("zh", Lang.CT, -1, Lang.CT)]
    [InlineData("zh", Lang.EN, -1, Lang.CH)]
    [InlineData("ko", Lang.EN, 5, Lang.EN)]
    [InlineData("ja", Lang.EN, -1, Lang.JA)]
    [InlineData("fr", Lang.TR, -1, Lang.TR)]
    public void LanguageFollowsTheDeviceWhereTheEditionHasIt(string device, Lang own, int offered, Lang expected)
    {
        Preferences.Delete(AppConst.PrefsLang);
        (AppConst.channel.lang, AppConst.channel.langs) = (own, (Lang)offered);
        Assert.Equal(expected, Main.ChooseLanguage(device));
        Preferences.Set(AppConst.PrefsLang, "RU");
        Assert.Equal(Lang.RU, Main.ChooseLanguage(device));
    }
}
