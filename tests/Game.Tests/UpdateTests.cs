namespace Quillmark.Game.Tests;

using System.IO.Compression;
using System.Text.RegularExpressions;

/// <summary>Updates over real HTTP: the player ends with the old version or the new one, never with a mixture.</summary>
public sealed class UpdateTests
{
    const string MottoBundle = "Android/lua/64/data/texts.lua" + AssetBundle.Extension;

    static byte[] TextsWith(string motto)
    {
        var old = File.ReadAllText(Path.Combine(Device.AssetsPath, "../../content/Scripts/Data/Texts.lua"));
        return AssetBundle.Write([new AssetEntry("texts.lua", "data/texts.lua", AssetKind.Text,
            System.Text.Encoding.UTF8.GetBytes(Regex.Replace(old, """(?<=motto = t\(")[^"]*""", motto)))]);
    }

    static void Publish(GameRun game, int version, string path, byte[] bytes) =>
        SafeFile.Write($"{game.ServiceFolder}/updates/{version}/{path}", bytes);

    [Fact]
    public void AnnouncedUpdateIsConfirmedFetchedAndUsed()
    {
        using var game = new GameRun();
        Publish(game, 7, MottoBundle, TextsWith("The new wall!"));
        Publish(game, 7, "Extra/#1 is 50%41.txt", "odd"u8.ToArray());
        Publish(game, 7, "Extra/secret.txtaes", AESTool.AesEncrypt("hidden"u8.ToArray(), AppConst.AESpassword));
        using (var zip = new MemoryStream())
        {
            using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
                foreach (var (name, text) in new[] { ("a/one.txt", "1"), ("../../out.txt", "never") })
                    using (var entry = archive.CreateEntry(name).Open())
                        entry.Write(System.Text.Encoding.UTF8.GetBytes(text));
            Publish(game, 7, "Extra/pack.zip", zip.ToArray());
        }
        File.WriteAllText($"{game.ServiceFolder}/updates/7/message.txt", "Seven is here");
        game.StartServices().Start();

        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        Assert.Contains("Seven is here", GameRun.Text("GeneralPopUpPanel/View/Content"));
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");

        var store = AssetBundleUtility.FileFolder;
        Assert.Equal("The new wall!", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("7", File.ReadAllText(store + "/version.txt"));
        Assert.Equal("odd", File.ReadAllText(store + "/Extra/#1 is 50%41.txt"));
        Assert.Equal("hidden", File.ReadAllText(store + "/Extra/secret.txt"));
        Assert.Equal("1", File.ReadAllText(store + "/Extra/a/one.txt"));
        Assert.False(File.Exists(store + "/Extra/pack.zip"));
        Assert.False(File.Exists(Path.Combine(store, "Extra/../../out.txt")));

        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        Assert.Equal("The new wall!", GameRun.Text("LoginPanel/Motto"));
    }

    /// <summary>Also if an update has files that haven't changed, or writes its number in another way.</summary>
    [Fact]
    public void MissedUpdatesAreAllFetchedAndEachFileOnce()
    {
        using var game = new GameRun();
        Publish(game, 2, MottoBundle, TextsWith("Second"));
        Publish(game, 3, MottoBundle, TextsWith("Second"));
        Publish(game, 3, "Extra/third.txt", "3"u8.ToArray());
        foreach (var name in new[] { "file.txt", "fileDLC.txt", "version.txt" })
            Publish(game, 3, name, File.ReadAllBytes($"{Device.AssetsPath}/{name}"));
        Directory.Move($"{game.ServiceFolder}/updates/3", $"{game.ServiceFolder}/updates/03");
        game.StartServices().Start();
        var (real, fetched) = (Http.Transport, 0);
        Http.Transport = (message, cancel) =>
        {
            fetched += message.RequestUri!.AbsolutePath.EndsWith(MottoBundle) ? 1 : 0;
            return real(message, cancel);
        };
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the updates are announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("Second", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("3", File.ReadAllText(AssetBundleUtility.FileFolder + "/Extra/third.txt"));
        Assert.Equal((3, 1), (AssetBundleUtility.ReadVersion(), fetched));
    }

    /// <summary>Running scripts can't be replaced, so the game starts again.</summary>
    [Fact]
    public void AnUpdateThatAScriptAsksForRestartsTheGame()
    {
        using var game = new GameRun().StartServices().Start();
        game.LogIn("Ada");
        Publish(game, 7, MottoBundle, TextsWith("The new wall!"));
        game.Script("LuaHelper.GetGameManager():CheckResVersion()");
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("The new wall!", GameRun.Text("LoginPanel/Motto"));
        game.LogIn("Ada");
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData("damaged")]
    [InlineData("gone")]
    public void BrokenUpdateKeepsTheOldVersionAndGoesOnLater(string fault)
    {
        using var game = new GameRun();
        Publish(game, 2, MottoBundle, TextsWith("Second"));
        Publish(game, 2, "Extra/big.bin", new byte[100_000]);
        game.StartServices().Start();
        var isBroken = true;
        var real = Http.Transport;
        Http.Transport = async (message, cancel) =>
        {
            var answer = await real(message, cancel);
            if (!isBroken || !message.RequestUri!.AbsolutePath.EndsWith("big.bin"))
                return answer;
            return fault == "gone" ? new HttpResponseMessage(System.Net.HttpStatusCode.NotFound)
                : new HttpResponseMessage { Content = new ByteArrayContent(new byte[99]) };
        };

        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.Until(static () => Managers.Game!.RecentState == GameManager.ABState.Error, "the fault is told");
        // Trying again doesn't help as long as the download is broken.
        for (var i = 0; i < 4; i++)
        {
            game.Click("GeneralPopUpPanel/One/Ok");
            game.Until(static () => Managers.Game!.RecentState == GameManager.ABState.Error, "the fault is told again");
        }
        Assert.False(File.Exists(AssetBundleUtility.FileFolder + "/version.txt"));
        Assert.False(File.Exists(AssetBundleUtility.FileFolder + "/Extra/big.bin"));

        // The files that have arrived stay apart until the update is complete.
        Assert.False(File.Exists($"{AssetBundleUtility.FileFolder}/{MottoBundle}"));
        Assert.True(File.Exists($"{StagedUpdate.Folder}/{MottoBundle}"));

        isBroken = false;
        game.Until(static () => !LoadingManager.Instance.IsInputBreak && GeneralPopUpPanel.Instance!.SceneObject.Active,
            "the message stands");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("Second", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("2", File.ReadAllText(AssetBundleUtility.FileFolder + "/version.txt"));
    }

    [Theory]
    [InlineData("<html>Welcome</html>", "This is no list of files")]
    [InlineData("\n", null)]
    public void AnInvalidListOfFilesIsReportedUnlessItIsEmpty(string answer, string? error)
    {
        using var game = new GameRun();
        Http.Transport = (_, _) => Task.FromResult(new HttpResponseMessage { Content = new StringContent(answer) });
        var told = "";
        new FileUpdateMgr().Init("http://localhost/", "", _ => told = null, (message, _) => told = message);
        game.Until(() => told != "", "the list is here");
        Assert.Equal(error, told);
    }

    /// <summary>The player is asked before the downloads are deleted, if the screen that asks isn't damaged itself.</summary>
    [Theory]
    [InlineData("Android/Android", "half", false)]
    [InlineData("Android/prefabs/ui/gui.qb", "empty", false)]
    [InlineData("Android/prefabs/ui/gui.qb", "altered", false)]
    [InlineData("Android/prefabs/ui/loginpanel.qb", "zeros", true)]
    [InlineData("Android/prefabs/ui/battleuimanagernew.qb", "half", true)]
    [InlineData("Android/lua/64/main.lua.qb", "altered", true)]
    [InlineData(MottoBundle, "half", true)]
    public void DamagedDownloadsAreReplacedAndTheProgressIsKept(string file, string damage, bool asks)
    {
        using var game = new GameRun().WithPlayer("Ada", 3);
        if (file != MottoBundle)
            Publish(game, 2, file, File.ReadAllBytes($"{Device.AssetsPath}/{file}"));
        Publish(game, 2, MottoBundle, TextsWith("Second"));
        game.StartServices().Start();
        TakeUpdate();
        game.LogIn("Ada");
        Preferences.Set("own", "kept");
        var stored = $"{AssetBundleUtility.FileFolder}/{file}";
        var sound = File.ReadAllBytes(stored);
        File.WriteAllBytes(stored, damage switch
        {
            "half" => sound[..(sound.Length / 2)],
            "empty" => [],
            "zeros" => new byte[sound.Length],
            _ => [.. sound[..(sound.Length / 2)], (byte)(sound[sound.Length / 2] ^ 0x55), .. sound[(sound.Length / 2 + 1)..]],
        });

        game.StartProcessAgain();
        if (file.Contains("battle"))
        {
            game.LogIn("Ada");
            game.Fight(BattleMode.Normal);
        }
        if (asks)
        {
            game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the player is asked");
            Assert.Contains(LocalizationManager.Get(32), GameRun.Text("GeneralPopUpPanel/View/Content"));
            game.Click("GeneralPopUpPanel/Two/Confirm");
        }
        TakeUpdate();
        Assert.Equal(sound, File.ReadAllBytes(stored));
        Assert.Equal("kept", Preferences.GetString("own"));
        game.LogIn("Ada");
        Assert.Equal(3d, game.Script("return Player.stage.small"));

        void TakeUpdate()
        {
            game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true } && GameRun.IsOpen("GeneralPopUpPanel")
                && GameRun.Text("GeneralPopUpPanel/View/Content").Contains(LocalizationManager.Get(4)), "the update is announced");
            game.Click("GeneralPopUpPanel/One/Ok");
            game.UntilScreen("LoginPanel");
            Assert.Equal("Second", GameRun.Text("LoginPanel/Motto"));
        }
    }

    [Fact]
    public void AnUpdateThatIsPublishedDamagedIsFetchedTwiceAndNoMore()
    {
        using var game = new GameRun();
        Publish(game, 2, "Android/prefabs/ui/gui.qb", "damaged"u8.ToArray());
        game.StartServices().Start();
        for (var time = 0; time < 2; time++)
        {
            game.UntilScreen("GeneralPopUpPanel");
            game.Click("GeneralPopUpPanel/One/Ok");
            game.Until(static () => World.FindWithTag("GUIRoot") == null, "there is no interface");
        }
        game.Until(() => game.Errors.Any(static e => e.Contains("Install the game again")), "it gives up");
    }

    [Fact]
    public void AGameWithoutItsOwnFilesGivesUp()
    {
        using var game = new GameRun();
        var packaged = Directory.CreateDirectory(game.Home + "/packaged/Android/map").Parent!;
        File.Copy($"{Device.AssetsPath}/Android/map/veryfirstscene.qb", packaged + "/map/veryfirstscene.qb");
        File.Copy($"{Device.AssetsPath}/builtin.qb", packaged + "/../builtin.qb");
        Device.AssetsPath = packaged.Parent!.FullName;
        SafeFile.Write($"{AssetBundleUtility.GetAssetBundleFolder()}/Android", "damaged");
        game.StartServices().Start();
        game.Until(() => game.Errors.Any(static e => e.Contains("Install the game again")), "it says so");
        GameRun.Frames(100);
        Assert.Single(game.Errors, static e => e.Contains("Install the game again"));
    }

    [Fact]
    public void ClearingTheDownloadsDuringAnUpdateRestartsTheGame()
    {
        using var game = new GameRun();
        Publish(game, 2, MottoBundle, TextsWith("Second"));
        Publish(game, 2, "Extra/big.bin", new byte[100_000]);
        game.StartServices().Start();
        var real = Http.Transport;
        var late = new TaskCompletionSource();
        Http.Transport = async (message, cancel) =>
        {
            if (message.RequestUri!.AbsolutePath.EndsWith("big.bin"))
                await late.Task;
            return await real(message, cancel);
        };
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.Until(static () => File.Exists($"{StagedUpdate.Folder}/{MottoBundle}"), "a part of it is here");
        var first = Managers.Game;
        game.Click("Update/Clean");
        game.Click("GeneralPopUpPanel/Two/Confirm");
        Assert.False(Directory.Exists(StagedUpdate.Folder));
        late.SetResult();
        game.Until(() => Managers.Game is { } second && second != first
            && GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "it is announced again");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("Second", GameRun.Text("LoginPanel/Motto"));
        Assert.Empty(game.Errors);
    }

    /// <summary>Version 3 of the application changed a file, and the update changes it back.</summary>
    [Fact]
    public void AnUpdateCanBringBackAnOlderFile()
    {
        using var game = new GameRun();
        var packaged = Directory.CreateDirectory(game.Home + "/packaged").FullName;
        foreach (var entry in Directory.GetFileSystemEntries(Device.AssetsPath))
            if (Path.GetFileName(entry) != AssetBundleUtility.versionFileName)
                Directory.CreateSymbolicLink($"{packaged}/{Path.GetFileName(entry)}", entry);
        var texts = TextsWith("As before");
        SafeFile.Write($"{packaged}/version.txt", "3");
        SafeFile.Write($"{AssetBundleUtility.FileFolder}/version.txt", "2");
        SafeFile.Write($"{AssetBundleUtility.FileFolder}/{MottoBundle}", texts);
        Publish(game, 4, MottoBundle, texts);
        Device.AssetsPath = packaged;
        game.StartServices().Start();
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("As before", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal(4, AssetBundleUtility.ReadVersion());
    }

    [Fact]
    public void EndlessAnnouncementsOfAnUpdateAreReported()
    {
        using var game = new GameRun();
        Publish(game, 2, MottoBundle, TextsWith("Second"));
        game.StartServices().Start();
        var real = Http.Transport;
        Http.Transport = (message, cancel) =>
        {
            if (message.RequestUri!.AbsolutePath == "/ResVersion")
                message.Content = new FormUrlEncodedContent([KeyValuePair.Create("resversion", "0")]);
            return real(message, cancel);
        };
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.Until(static () => Managers.Game!.RecentState == GameManager.ABState.Error, "the fault is told");
        Assert.Equal("2", File.ReadAllText(AssetBundleUtility.FileFolder + "/version.txt"));
    }

    [Fact]
    public void DamagedArchiveIsReportedWhereverItIsDamaged()
    {
        using var game = new GameRun();
        using var zip = new MemoryStream();
        using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var name in new[] { "a/one.txt", "two.txt" })
                using (var entry = archive.CreateEntry(name).Open())
                    entry.Write(new byte[500]);
        var (whole, path) = (zip.ToArray(), game.Home + "/pack.zip");
        bool Unzip(byte[] bytes)
        {
            File.WriteAllBytes(path, bytes);
            return Quillmark.ZipFile.Unzip(path, game.Home + "/unpacked");
        }

        Assert.True(Unzip(whole));
        var altered = whole.ToArray();
        altered[whole.AsSpan().IndexOf("a/one.txt"u8) + 11] ^= 0x10;
        Assert.False(Unzip(altered));
        for (var at = 0; at < whole.Length; at += 3)
        {
            Assert.False(Unzip(whole[..at]));
            // Some changed bytes do no harm, but none may crash the process.
            var changed = whole.ToArray();
            changed[at] ^= 0xFF;
            Unzip(changed);
        }
    }

    [Theory]
    [InlineData("./a/one.txt", "a/one.txt", true)]
    [InlineData("a//b/../one.txt", "a/one.txt", true)]
    [InlineData("a\\one.txt", "a/one.txt", true)]
    [InlineData("../one.txt", null, true)]
    [InlineData("a/../../one.txt", null, true)]
    [InlineData("C:\\one.txt", null, true)]
    [InlineData("a/one:txt", null, false)]
    public void EntriesOfAnArchiveAreStoredHoweverTheirNamesAreWritten(string name, string? stored, bool isSound)
    {
        using var game = new GameRun();
        var (path, folder) = (game.Home + "/pack.zip", game.Home + "/inner/unpacked");
        using (var archive = System.IO.Compression.ZipFile.Open(path, ZipArchiveMode.Create))
            archive.CreateEntry(name);
        Directory.CreateDirectory(folder);
        Assert.Equal(isSound, Quillmark.ZipFile.Unzip(path, folder));
        Assert.Equal(stored == null ? [] : [stored], Directory.GetFiles(game.Home + "/inner", "*", SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/')));
    }

    [Fact]
    public void PackagedFilesAreInstalledWhereTheyAreToBeCopied()
    {
        using var game = new GameRun();
        var (store, packaged) = (AssetBundleUtility.FileFolder, game.Home + "/packaged");
        using (var zip = new MemoryStream())
        {
            using (var archive = new ZipArchive(zip, ZipArchiveMode.Create, leaveOpen: true))
                archive.CreateEntry("inner/empty.txt");
            SafeFile.Write(packaged + "/a/pack.zip", zip.ToArray());
        }
        SafeFile.Write(packaged + "/b.txtaesaes",
            AESTool.AesEncrypt(AESTool.AesEncrypt("hidden"u8.ToArray(), AppConst.AESpassword), AppConst.AESpassword));
        SafeFile.Write(packaged + "/file.txt", "-|a/pack.zip|1\r\n\r\n - | b.txtaesaes | 1\r\n");
        SafeFile.Write(packaged + "/version.txt", "3\n");
        (Device.AssetsPath, AppConst.dontMoveMode) = (packaged, false);

        var installed = new List<int>();
        var installer = new FileLocalMgr();
        installer.GetVersionNum(() => installer.Init(() =>
        {
            installer.DoDecompressFile();
            installer.Finish();
        }, installed.Add, (error, _) => Assert.Fail(error)));
        game.Until(() => installed.Count > 0, "the files are installed");
        Assert.Equal([3], installed);
        Assert.Equal(3, AssetBundleUtility.ReadVersion());
        Assert.Equal(["a/inner/empty.txt", "b.txt", "file.txt", "version.txt"],
            Directory.GetFiles(store, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(store, file).Replace('\\', '/'))
                .Order(StringComparer.Ordinal));
        Assert.Equal("hidden", File.ReadAllText(store + "/b.txt"));
    }

    [Fact]
    public void AnInterruptedInstallationIsFinishedAtTheNextStart()
    {
        using var game = new GameRun();
        SafeFile.Write($"{AssetBundleUtility.FileFolder}/version.txt", "4");
        SafeFile.Write($"{StagedUpdate.Folder}/{MottoBundle}", TextsWith("Five"));
        SafeFile.Write($"{StagedUpdate.Folder}/version.txt", "5");
        SafeFile.Write(StagedUpdate.Complete, "");
        game.StartServices().Start();
        game.UntilScreen("LoginPanel");
        Assert.Equal("Five", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal(5, AssetBundleUtility.ReadVersion());
        Assert.False(Directory.Exists(StagedUpdate.Folder));
        Assert.False(File.Exists(StagedUpdate.Complete));
    }

    [Fact]
    public void AnUpdateThatCantBeInstalledIsReportedAndTriedAgain()
    {
        using var game = new GameRun();
        SafeFile.Write($"{StagedUpdate.Folder}/version.txt", "5");
        SafeFile.Write(StagedUpdate.Complete, "");
        // A file in the place of the store's folder makes the update fail.
        File.WriteAllText(AssetBundleUtility.FileFolder, "");
        game.StartServices().Start();
        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the fault is told");
        Assert.Equal(GameManager.ABState.Error, Managers.Game!.RecentState);
        File.Delete(AssetBundleUtility.FileFolder);
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal(5, AssetBundleUtility.ReadVersion());
        Assert.False(Directory.Exists(StagedUpdate.Folder));
    }

    /// <summary>The files of the old store, of the update, and of the new store. The application has version 3 of Android/a.</summary>
    [Theory]
    [InlineData("version.txt=2 x/data=old", "version.txt=4 x/data/in=new", "version.txt=4 x/data/in=new")]
    [InlineData("version.txt=2 x/data/in=old", "version.txt=4 x/data=new", "version.txt=4 x/data=new")]
    [InlineData("version.txt=2", "version.txt=4 complete=new", "complete=new version.txt=4")]
    [InlineData("Android/a=old Android/own=old version.txt=2", "version.txt=4 b=new", "Android/own=old b=new version.txt=4")]
    [InlineData("Android/a=old version.txt=3", "version.txt=4 b=new", "Android/a=old b=new version.txt=4")]
    [InlineData("Android/a=old", "version.txt=4 b=new", "Android/a=old b=new version.txt=4")]
    public void AnInstalledUpdateReplacesTheOldFiles(string before, string update, string after)
    {
        using var game = new GameRun();
        Device.AssetsPath = game.Home + "/packaged";
        SafeFile.Write($"{Device.AssetsPath}/Android/a", "packaged");
        Lay(AssetBundleUtility.FileFolder, before);
        Lay(StagedUpdate.Folder, update);
        Assert.True(StagedUpdate.MoveIn(packagedVersion: 3));
        Assert.Equal(before, Read());

        SafeFile.Write(StagedUpdate.Complete, "");
        Assert.True(StagedUpdate.MoveIn(packagedVersion: 3));
        Assert.Equal(after, Read());
        Assert.False(Directory.Exists(StagedUpdate.Folder));

        static void Lay(string folder, string files)
        {
            foreach (var file in files.Split(' '))
                SafeFile.Write($"{folder}/{file.Split('=')[0]}", file.Split('=')[1]);
        }

        string Read() => string.Join(' ', Directory.GetFiles(AssetBundleUtility.FileFolder, "*", SearchOption.AllDirectories)
            .Select(static file =>
                $"{Path.GetRelativePath(AssetBundleUtility.FileFolder, file).Replace('\\', '/')}={File.ReadAllText(file)}")
            .Order(StringComparer.OrdinalIgnoreCase));
    }

    [Fact]
    public void OptionalFilesComeWhenAskedFor()
    {
        using var game = new GameRun();
        foreach (var name in new[] { "extra", "more" })
            SafeFile.Write($"{game.ServiceFolder}/optional/Android/sound/{name}{AssetBundle.Extension}", AssetBundle.Write([]));
        game.StartServices().Start();
        game.UntilScreen("LoginPanel");
        var resources = Managers.Resources!;
        game.Until(() => resources.CheckDlcObjectState("Sound/extra") == 3, "the list of optional files is here");
        var heard = new List<string>();
        resources.SetDlcDownloadFunction(name =>
        {
            heard.Add(name);
            throw new InvalidOperationException("Whoever listens can't hold up the next file");
        });
        resources.DownloadDlcAll();
        Assert.Equal(1, resources.CheckDlcObjectState("Sound/extra"));
        game.Until(() => heard.Count == 2, "both files are stored");
        Assert.Equal(0, resources.CheckDlcObjectState("Sound/extra"));
        Assert.Equal("sound/extra" + AssetBundle.Extension, heard[0]);
        Assert.True(File.Exists($"{AssetBundleUtility.FileFolder}/Android/sound/extra{AssetBundle.Extension}"));
        Assert.Equal(-1, resources.CheckDlcObjectState("Sound/unknown"));
        Assert.Equal("Android/" + heard[0],
            game.Script("for _, file in pairs(LuaHelper.GetResManager().dlc.dic) do return file.path end"));
    }

    [Fact]
    public void CancelledOrForgedListOfOptionalFilesIsNotAskedForAgain()
    {
        using var game = new GameRun();
        game.StartServices().Start();
        game.UntilScreen("LoginPanel");
        var requests = 0;
        Http.Transport = (_, _) =>
        {
            var isThere = Interlocked.Increment(ref requests) == 3;
            return Task.FromResult(new HttpResponseMessage(isThere ? System.Net.HttpStatusCode.OK : System.Net.HttpStatusCode.NotFound));
        };
        var optional = Managers.Resources!.dlc;
        optional.Init("http://localhost/optional/", "");
        optional.DownloadConfig();
        game.Until(() => optional.www == null, "the request has failed");
        optional.CancelAll();
        GameRun.Frames(10);
        Assert.Null(optional.www);
        Assert.Equal(1, requests);

        optional.Init("http://localhost/optional/", "another digest");
        optional.DownloadConfig();
        game.Until(() => requests == 3 && optional.www == null, "it was asked for once more, and came");
        GameRun.Frames(10);
        Assert.Null(optional.www);
        Assert.Equal(3, requests);
    }

    [Theory]
    [InlineData("../outside", null)]
    [InlineData("/etc/passwd", null)]
    [InlineData("C:/windows", null)]
    [InlineData("a/../../b", null)]
    [InlineData("a\\b", null)]
    [InlineData("a//b", null)]
    [InlineData("", null)]
    [InlineData("Android/a.qb", "/store/Android/a.qb")]
    public void PathsOutsideOfTheStoreAreRejected(string relative, string? expected) =>
        Assert.Equal(expected, StorePath.Resolve("/store", relative));
}
