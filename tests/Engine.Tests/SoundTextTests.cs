namespace Quillmark.Engine.Tests;

using Quillmark.Pack;

/// <summary>Sounds written as text: mistakes are reported, the same text gives the same sound, and loops don't click.</summary>
public sealed class SoundTextTests : IDisposable
{
    const string Song = """
        song tick key=c bpm=240 form=A loud=-20 room=.2,4000
        tune lead bell 0 oct=4
        beat tap knock -6
        [A]
        chords | I | V
        lead | 1 3 5 8 | 5--- | 
        tap | ..x...x.
        """;

    readonly string folder = Directory.CreateTempSubdirectory("quill").FullName;

    public SoundTextTests()
    {
        World.Reset();
        Source("instruments.txt", """
            // two are enough
            bell tone 1:0:1.5 2:-12:.5
            knock noise lp=900 d=.05
            """);
        Source("effects.txt", "ding -20: bell c5 g5 step=.05");
        Source("tick.txt", Song);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void Source(string file, string text)
    {
        Directory.CreateDirectory(folder + "/content/Sound");
        File.WriteAllText($"{folder}/content/Sound/{file}", text);
    }

    string[] Pack(out int built)
    {
        var packer = new Packer(folder + "/content", folder + "/out");
        built = packer.Run();
        return [.. packer.Mistakes];
    }

    byte[] Made(string name) => File.ReadAllBytes($"{folder}/out/Android/sound/{name}{AssetBundle.Extension}");

    [Theory]
    [InlineData("effects.txt", "\nding -20: bell c5\nbong -20: gong c5", 3, "gong")]
    [InlineData("effects.txt", "ding -20: bell h5", 1, "h5")]
    [InlineData("effects.txt", "ding: bell c5", 1, "loudness")]
    [InlineData("instruments.txt", "bell tone 1:0:1.5\nknock noise lp=high", 2, "high")]
    [InlineData("tick.txt", "song tick key=c form=A\ntune lead bell 0\n[A]\nchords | I\nlead | 1 2 3 4 5 6 7", 5, "7 steps")]
    [InlineData("tick.txt", "song tick key=c form=A\ntune lead bell 0\n[A]\nchords | I\nled | 1", 5, "led")]
    [InlineData("tick.txt", "song tick key=c form=A\ntune lead bell 0\n[A]\nchords | Q\nlead | 1", 4, "Q")]
    [InlineData("tick.txt", "// a song\nsong tick key=c form=A\ntune lead gong 0\n[A]\nchords | I\nlead | 1", 2, "gong")]
    public void MistakesNameFileAndLine(string file, string text, int line, string about)
    {
        Source(file, text);
        Assert.Contains(Pack(out _), mistake => mistake.StartsWith($"content/Sound/{file}({line}): ") && mistake.Contains(about));
    }

    [Fact]
    public void OnlyChangedSoundsAreBuiltAgainAndTheSameTextGivesTheSameBits()
    {
        Assert.Empty(Pack(out var built));
        var (ding, tick) = (Made("ding"), Made("tick"));
        Pack(out built);
        Assert.Equal(0, built);

        // Only the song uses the knock.
        Source("instruments.txt", "bell tone 1:0:1.5 2:-12:.5\nknock noise lp=500 d=.05");
        Pack(out built);
        Assert.Equal(1, built);
        Assert.NotEqual(tick, Made("tick"));

        Source("instruments.txt", "bell tone 1:0:1.5 2:-12:.5\nknock noise lp=900 d=.05");
        Source("effects.txt", "ding -20: bell c5 g5 step=.05\ndong -20: bell c4");
        Pack(out built);
        Assert.Equal(2, built);
        Assert.Equal(tick, Made("tick"));
        File.Delete($"{folder}/out/Android/sound/ding{AssetBundle.Extension}");
        Pack(out built);
        Assert.Equal(ding, Made("ding"));
    }

    [Fact]
    public void LoopsCloseWithoutAClick()
    {
        Assert.Empty(Pack(out _));
        var clip = AssetBundle.Open($"{folder}/out/Android/sound/tick{AssetBundle.Extension}")!.Load<AudioClip>("tick")!;
        var wave = clip.Decode(0, out var channels, out _)!.Where((_, i) => i % channels == 0).Select(static s => s / 32768f).ToArray();
        // The last bell still rings when the song begins again.
        Assert.True(Math.Abs(wave[^1]) > 1e-3);
        Assert.True(SoundCheck.Seam(wave) < 1, "the loop clicks");
        Assert.True(SoundCheck.Seam(wave[..^100]) > 1, "a cut loop would be noticed");
    }

    [Fact]
    public void CheckMarksWhatIsTooLoud()
    {
        File.Delete(folder + "/content/Sound/tick.txt");
        Source("effects.txt", "ding -20: bell c5\nbang -9: bell c4 | bell g4");
        Assert.Empty(Pack(out _));
        var sheet = new StringWriter();
        Assert.Equal(1, SoundCheck.Run(folder + "/out/Android/sound", sheet));
        Assert.Contains(sheet.ToString().Split('\n'), static l => l.StartsWith("bang") && l.Contains("too loud"));
    }
}
