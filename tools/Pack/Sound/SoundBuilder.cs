namespace Quillmark.Pack;

using System.Security.Cryptography;
using System.Text;

/// <summary>
/// Makes the game's sounds from content/Sound, with one job for each song and effect. A sound takes seconds, so it is made again only when
/// its own text, an instrument that it names or the synthesiser has changed.
/// </summary>
static class SoundBuilder
{
    const string InstrumentFile = "instruments.txt";
    const string EffectFile = "effects.txt";

    static readonly char[] ends = [' ', '=', ',', '|', '\n', '\r'];

    /// <summary>The hash of the synthesiser's source, which the project embeds into the program.</summary>
    static readonly string synthesiser = Hash(string.Concat(typeof(SoundBuilder).Assembly.GetManifestResourceNames()
        .Where(static n => n.StartsWith("Sound.")).Order(StringComparer.Ordinal).Select(static name =>
        {
            using var reader = new StreamReader(typeof(SoundBuilder).Assembly.GetManifestResourceStream(name)!);
            // Indentation and comments don't change a sound.
            return string.Concat(reader.ReadToEnd().Split('\n').Select(static l => l.Trim()).Where(static l => !l.StartsWith("//")));
        })));

    /// <summary>Returns each sound's name, a version that depends on all that goes into it, and a function that makes it.</summary>
    public static IEnumerable<(string Name, string Version, Func<byte[]> Make)> Jobs(string folder)
    {
        if (!Directory.Exists(folder))
            yield break;
        var instruments = new Lazy<Dictionary<string, Instrument>>(() => Instrument.Load(Path.Combine(folder, InstrumentFile)));
        var voices = File.ReadAllLines(Path.Combine(folder, InstrumentFile));
        string Version(string text)
        {
            var words = text.Split(ends).ToHashSet();
            return Hash(text + string.Join('\n', voices.Where(v => words.Contains(v.Split(' ')[0]))) + synthesiser);
        }
        foreach (var line in ContentText.Read(folder, EffectFile))
            yield return (line[0], Version(line.Text), () => MakeEffect(line, instruments.Value));
        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(file) is InstrumentFile or EffectFile)
                continue;
            var whole = File.ReadAllText(file);
            var version = Version(whole);
            foreach (var name in whole.Split('\n').Where(static l => l.StartsWith("song ")).Select(static l => l.Split(' ')[1]))
                yield return (name, version, () => MakeSong(file, name, instruments.Value));
        }
    }

    static byte[] MakeEffect(TextLine line, Dictionary<string, Instrument> instruments)
    {
        try
        {
            var effect = EffectText.Parse(line.Text);
            return AudioClip.Pack([.. Enumerable.Range(0, EffectText.Versions)
                .Select(v => Qoa.Encode(Mixer.ToPcm([effect.Render(v, instruments)]), 1, Synth.Rate, isLoop: false))]);
        }
        catch (Exception e) when (e is (FormatException or IndexOutOfRangeException) and not ContentException)
        {
            throw line.Mistake(e.Message);
        }
    }

    static byte[] MakeSong(string file, string name, Dictionary<string, Instrument> instruments)
    {
        var song = Song.Load(file).First(s => s.Name == name);
        try
        {
            return AudioClip.Pack([Qoa.Encode(Mixer.ToPcm(Mixer.Render(song, instruments)), 2, Synth.Rate, song.IsLoop)]);
        }
        catch (Exception e) when ((e is AggregateException { InnerException: { } inner } ? inner : e)
            is FormatException and not ContentException)
        {
            throw song.Line.Mistake((e.InnerException ?? e).Message);
        }
    }

    static string Hash(string text) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
