namespace Quillmark.Engine.Tests;

using Quillmark.Pack;

public sealed class CountingComponent : Component
{
    public int Number;
    public string Word = "";
    public Vector4 Colour;
    public SceneObject? Other;
    public CountingComponent? Friend;
    public List<CountingRow> Rows = [];
    public float[] Steps = [];
}

[TemplateData]
public sealed class CountingRow
{
    public string Key = "";
    public SceneObject? Thing;
}

/// <summary>The way from the source folder through bundles to live objects, also with damaged input.</summary>
public sealed class ContentTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quill").FullName;
    readonly List<string> errors = [];

    public ContentTests()
    {
        World.Reset();
        ComponentTypes.Register(typeof(ContentTests).Assembly);
        Log.Written += Note;
        Device.PersistentPath = folder + "/home";
    }

    public void Dispose()
    {
        Log.Written -= Note;
        World.Reset();
        Directory.Delete(folder, recursive: true);
    }

    void Note(LogLevel level, string message, Exception? cause)
    {
        if (level == LogLevel.Error)
            errors.Add(message);
    }

    /// <summary>Acts after a moment, not on one of the pool's threads: all of them may be busy.</summary>
    static void Later(Action act) => new Thread(() =>
    {
        Thread.Sleep(100);
        act();
    }).Start();

    void Source(string path, string text)
    {
        var file = Path.Combine(folder, "content", path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }

    Packer Pack(out int built)
    {
        var packer = new Packer(folder + "/content", folder + "/out");
        built = packer.Run();
        return packer;
    }

    [Fact]
    public void A_template_with_parts_travels_through_a_bundle_and_only_changes_are_packed_again()
    {
        Source("Templates/_Row.xml", """<Object name="{name}"><CountingComponent Word="{word=none}"/></Object>""");
        Source("Templates/Prefabs/UI/Board.xml", """
            <Object name="Board" position="1 2 3">
              <CountingComponent Number="7" Colour="#ff0000" Other="#Second" Friend="#First" Steps="0.5;1">
                <Rows><Row Key="a" Thing="#First"/><Row Key="b"/></Rows>
              </CountingComponent>
              <Use part="Row" name="First" word="hello"/>
              <Use part="Row" name="Second"><Object name="Inner"/></Use>
            </Object>
            """);
        Source("Scripts/Main.lua", "return 1");
        Source("Scripts/Data/Units.lua", "return {}");
        Assert.Empty(Pack(out var built).Mistakes);
        Assert.Equal(5, built);
        Pack(out built);
        Assert.Equal(0, built);

        var bundle = AssetBundle.Open(folder + "/out/Android/prefabs/ui/board.qb")!;
        Assert.Null(AssetBundle.Open(folder + "/out/Android/prefabs/ui/board.qb"));
        var live = bundle.Load<SceneObject>("board")!.Copy();
        var board = live.Get<CountingComponent>()!;
        Assert.Equal(("Board", 7, new Vector4(1, 0, 0, 1), "hello"), (live.Name, board.Number, board.Colour, board.Friend!.Word));
        Assert.Same(live.Transform.Find("First")!.SceneObject, board.Rows[0].Thing);
        Assert.Same(live.Transform.Find("Second")!.SceneObject, board.Other);
        Assert.NotNull(live.Transform.Find("Second/Inner"));
        Assert.Equal([0.5f, 1f], board.Steps);

        var template = bundle.Load("board");
        bundle.Unload(withObjects: true);
        Assert.False(template.Exists());
        Assert.True(live.Exists());
    }

    [Theory]
    [InlineData("<Object>\n<Countingcomponnent/></Object>", "(2)", "did you mean CountingComponent")]
    [InlineData("<Object>\n<CountingComponent Numbr='1'/></Object>", "(2)", "did you mean Number")]
    [InlineData("<Object>\n\n<CountingComponent Number='x'/></Object>", "(3)", "not \"x\"")]
    [InlineData("<Object>\n<CountingComponent Other='#Missing'/></Object>", "(2)", "no object \"Missing\"")]
    [InlineData("<Object><CountingComponent>\n<Number>7</Number></CountingComponent></Object>", "(2)", "as an attribute")]
    [InlineData("<Object>\n<Object>\n</Object>", "(3)", "")]
    [InlineData("<Object>\n<Use part='Nothing'/></Object>", "(2)", "no part \"Nothing\"")]
    public void A_mistake_names_its_place_and_what_was_expected(string xml, string line, string expected)
    {
        Source("Templates/Bad.xml", xml);
        var mistake = Assert.Single(Pack(out _).Mistakes);
        Assert.StartsWith("content/Templates/Bad.xml" + line, mistake);
        Assert.Contains(expected, mistake);
    }

    /// <summary>The list says what to pack, so a mistake in it mustn't delete what was packed before.</summary>
    [Fact]
    public void A_mistake_in_a_list_names_its_place_and_deletes_nothing()
    {
        Source("Particles/cards.txt", "effect flame");
        Source("Particles/names.txt", "smoke");
        Assert.Empty(Pack(out _).Mistakes);
        Source("Particles/cards.txt", "effect flame\neffect");
        Assert.StartsWith("content/Particles/cards.txt(2)", Assert.Single(Pack(out _).Mistakes));
        foreach (var name in (string[])["flame", "smoke"])
            Assert.True(File.Exists($"{folder}/out/Android/prefabs/particles/{name}.qb"));
    }

    [Fact]
    public void A_damaged_bundle_logs_one_line_and_a_missing_one_none()
    {
        var good = AssetBundle.Write([new AssetEntry("a", "a", AssetKind.Text, new byte[5000])]);
        var random = new Random(1);
        for (var i = 0; i < 200; i++)
        {
            var bad = good.ToArray();
            bad[random.Next(bad.Length)] ^= (byte)random.Next(1, 256);
            var file = $"{folder}/{i}.qb";
            File.WriteAllBytes(file, i % 2 == 0 ? bad : good[..random.Next(good.Length)]);
            errors.Clear();
            AssetBundle.Open(file)?.Load("a");
            Assert.True(errors.Count <= 1);
        }
        errors.Clear();
        Assert.Null(AssetBundle.Open(folder + "/nowhere.qb"));
        Assert.Empty(errors);
        // A bundle of sounds isn't compressed: these bytes are the length of the first sound's name.
        var noise = AssetBundle.Write([new AssetEntry("a", "a", AssetKind.Sound, new byte[50])]);
        noise.AsSpan(13, 5).Fill(255);
        File.WriteAllBytes(folder + "/noise.qb", noise);
        Assert.Null(AssetBundle.Open(folder + "/noise.qb"));
        Assert.Null(AssetBundle.OpenAsync(folder + "/noise.qb").FinishNow());
        Assert.Equal(2, errors.Count);
    }

    [Fact]
    public void A_bundle_that_another_program_holds_for_a_moment_is_waited_for()
    {
        var file = folder + "/held.qb";
        File.WriteAllBytes(file, AssetBundle.Write([new AssetEntry("a", "a", AssetKind.Text, new byte[5])]));
        var other = File.Open(file, FileMode.Open, FileAccess.Read, FileShare.None);
        Later(other.Dispose);
        Assert.NotNull(AssetBundle.Open(file));
        Assert.Empty(errors);
    }

    [Fact]
    public void Preferences_survive_a_restart_and_a_damaged_file()
    {
        Preferences.Set("Language", "KO");
        Preferences.Set("Volume", 0.25f);
        Preferences.Save();
        World.Reset();
        Device.PersistentPath = folder + "/home";
        Assert.Equal(("KO", 0.25f, 3), (Preferences.GetString("Language"), Preferences.GetFloat("Volume"), Preferences.GetInt("None", 3)));

        File.WriteAllText(folder + "/home/preferences.json", "{ broken");
        World.Reset();
        Device.PersistentPath = folder + "/home";
        Assert.Equal("EN", Preferences.GetString("Language", "EN"));
        Assert.Single(errors);
        Assert.True(File.Exists(folder + "/home/preferences.bad"));
    }

    [Fact]
    public void Preferences_that_another_program_holds_are_never_replaced()
    {
        Preferences.Set("Receipt", "paid");
        Preferences.Save();
        var home = Device.PersistentPath;
        World.Reset();
        Device.PersistentPath = home;
        using (File.Open(home + "/preferences.json", FileMode.Open, FileAccess.Read, FileShare.None))
        {
            Preferences.Set("Language", "KO");
            Preferences.Save();
        }
        Preferences.Save();
        World.Reset();
        Device.PersistentPath = home;
        Assert.Equal(("paid", "KO"), (Preferences.GetString("Receipt"), Preferences.GetString("Language")));
    }

    /// <summary>A game that waits for another one to end has already read the preferences, for its language.</summary>
    [Fact]
    public void Preferences_that_another_game_saved_meanwhile_are_kept()
    {
        Assert.False(Preferences.Has("Volume"));
        File.WriteAllText(Directory.CreateDirectory(Device.PersistentPath) + "/preferences.json", """{"Volume":"0.25"}""");
        using var home = HomeLock.Take(Device.PersistentPath);
        Preferences.Set("Language", "KO");
        Preferences.Save();
        Assert.Contains("0.25", File.ReadAllText(Device.PersistentPath + "/preferences.json"));
    }

    /// <summary>On Windows a virus scanner may keep a file open for a moment. Here a folder in the file's place does the same.</summary>
    [Fact]
    public void A_file_blocked_for_a_moment_is_replaced_afterwards()
    {
        var way = Directory.CreateDirectory(folder + "/progress.json");
        Later(way.Delete);
        SafeFile.Write(way.FullName, "new");
        Assert.Equal("new", File.ReadAllText(way.FullName));
    }

    [Fact]
    public void Only_own_unfinished_files_are_deleted()
    {
        foreach (var name in (string[])[".notes.new", ".progress.json.0123456789abcdef0123456789abcdef.new"])
            File.WriteAllText($"{folder}/{name}", "");
        SafeFile.DeleteLeftovers(folder);
        Assert.Equal([".notes.new"], Directory.GetFiles(folder, ".*").Select(Path.GetFileName));
    }

    [Fact]
    public void A_log_that_cant_be_written_stops_nothing()
    {
        var heard = new List<string>();
        void Hear(Engine.LogLevel level, string message, Exception? cause) => heard.Add(message);
        var before = Console.Out;
        using var closed = new StreamWriter(new FullDisk()) { AutoFlush = true };
        Console.SetOut(closed);
        Log.Written += Hear;
        try
        {
            Log.Info("Anybody?");
        }
        finally
        {
            Log.Written -= Hear;
            Console.SetOut(before);
        }
        Assert.Contains("Anybody?", heard);
    }

    sealed class FullDisk : MemoryStream
    {
        public override void Write(ReadOnlySpan<byte> buffer) => throw new IOException("No space left on device");
        public override void Write(byte[] buffer, int offset, int count) => throw new IOException("No space left on device");
    }

    [Fact]
    public void Only_one_game_at_a_time_holds_a_home_folder()
    {
        using (var first = HomeLock.Take(folder + "/one"))
        {
            Assert.NotNull(first);
            Assert.Null(HomeLock.Take(folder + "/one"));
        }
        using var next = HomeLock.Take(folder + "/one");
        Assert.NotNull(next);
    }
}
