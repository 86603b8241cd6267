namespace Quillmark.Game.Tests;

using System.IO.Compression;

/// <summary>Updates over real HTTP: the player ends with the old version or the new one, never with a mixture.</summary>
public sealed class UpdateTests
{
    const string MottoBundle = "Android/lua/64/data/texts.lua" + AssetBundle.Extension;

    static byte[] TextsWith(string motto)
    {
        var old = File.ReadAllText(Path.Combine(Device.AssetsPath, "../../content/Scripts/Data/Texts.lua"));
        return AssetBundle.Write([new AssetEntry("texts.lua", "data/texts.lua", AssetKind.Text, System.Text.Encoding.UTF8.GetBytes(old.Replace("Hold the wall!", motto)))]);
    }

    static void Publish(GameRun game, int version, string path, byte[] bytes) => SafeFile.Write($"{game.ServiceFolder}/updates/{version}/{path}", bytes);

    [Fact]
    public void AnnouncedUpdateIsConfirmedFetchedAndUsed()
    {
        using var game = new GameRun();
        Publish(game, 7, MottoBundle, TextsWith("The new wall!"));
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
        Assert.Contains("Seven is here", GameRun.Text("GeneralPopUpPanel/Content"));
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");

        var store = AssetBundleUtility.FileFolder;
        Assert.Equal("The new wall!", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("7", File.ReadAllText(store + "/version.txt"));
        Assert.Equal("hidden", File.ReadAllText(store + "/Extra/secret.txt"));
        Assert.Equal("1", File.ReadAllText(store + "/Extra/a/one.txt"));
        Assert.False(File.Exists(store + "/Extra/pack.zip"));
        Assert.False(File.Exists(Path.Combine(store, "Extra/../../out.txt")));

        game.StartProcessAgain();
        game.UntilScreen("LoginPanel");
        Assert.Equal("The new wall!", GameRun.Text("LoginPanel/Motto"));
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
            return fault == "gone" ? new HttpResponseMessage(System.Net.HttpStatusCode.NotFound) : new HttpResponseMessage { Content = new ByteArrayContent(new byte[99]) };
        };

        game.Until(static () => GeneralPopUpPanel.Instance is { SceneObject.Active: true }, "the update is announced");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.Until(static () => LuaHelper.GetGameManager()!.RecentState == GameManager.ABState.Error, "the fault is told");
        Assert.False(File.Exists(AssetBundleUtility.FileFolder + "/version.txt"));
        Assert.False(File.Exists(AssetBundleUtility.FileFolder + "/Extra/big.bin"));

        // What has arrived already doesn't show: the game would still be the old one.
        Assert.False(File.Exists($"{AssetBundleUtility.FileFolder}/{MottoBundle}"));
        Assert.True(File.Exists($"{StagedUpdate.Folder}/{MottoBundle}"));

        isBroken = false;
        game.Until(static () => !LoadingManager.Instance.IsInputBreak && GeneralPopUpPanel.Instance!.SceneObject.Active, "the message stands");
        game.Click("GeneralPopUpPanel/One/Ok");
        game.UntilScreen("LoginPanel");
        Assert.Equal("Second", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal("2", File.ReadAllText(AssetBundleUtility.FileFolder + "/version.txt"));
    }

    [Fact]
    public void MoveThatBrokeOffIsFinishedAtTheNextStart()
    {
        using var game = new GameRun();
        SafeFile.Write($"{AssetBundleUtility.FileFolder}/version.txt", "4");
        SafeFile.Write($"{StagedUpdate.Folder}/{MottoBundle}", TextsWith("Five"));
        SafeFile.Write($"{StagedUpdate.Folder}/version.txt", "5");
        SafeFile.Write($"{StagedUpdate.Folder}/complete", "");
        game.StartServices().Start();
        game.UntilScreen("LoginPanel");
        Assert.Equal("Five", GameRun.Text("LoginPanel/Motto"));
        Assert.Equal(5, AssetBundleUtility.ReadVersion());
        Assert.False(Directory.Exists(StagedUpdate.Folder));
    }

    [Fact]
    public void OptionalFilesComeWhenAskedFor()
    {
        using var game = new GameRun();
        SafeFile.Write($"{game.ServiceFolder}/optional/Android/sound/extra{AssetBundle.Extension}", AssetBundle.Write([]));
        game.StartServices().Start();
        game.UntilScreen("LoginPanel");
        var resources = LuaHelper.GetResManager()!;
        game.Until(() => resources.CheckDlcObjectState("Sound/extra") == 3, "the list of optional files is here");
        var heard = new List<string>();
        resources.SetDlcDownloadFunction(heard.Add);
        resources.DownloadDlcAll();
        Assert.Equal(1, resources.CheckDlcObjectState("Sound/extra"));
        game.Until(() => heard.Count > 0, "the file is stored");
        Assert.Equal(0, resources.CheckDlcObjectState("Sound/extra"));
        Assert.Equal("sound/extra" + AssetBundle.Extension, heard[0]);
        Assert.True(File.Exists($"{AssetBundleUtility.FileFolder}/Android/sound/extra{AssetBundle.Extension}"));
        Assert.Equal(-1, resources.CheckDlcObjectState("Sound/unknown"));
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
    public void NobodyNamesAPathOutsideOfTheStore(string relative, string? expected) => Assert.Equal(expected, StorePath.Resolve("/store", relative));
}
