namespace Quillmark.Pack;

/// <summary>Makes the game's sounds from content/Sound: one job per song and per effect, each made again only when its text changes.</summary>
static class SoundBuilder
{
    const string InstrumentFile = "instruments.txt";
    const string EffectFile = "effects.txt";

    /// <summary>Name, the text that it depends on, and how to make it.</summary>
    public static IEnumerable<(string Name, string Text, Func<byte[]> Make)> Jobs(string folder)
    {
        if (!Directory.Exists(folder))
            yield break;
        var instruments = new Lazy<Dictionary<string, Instrument>>(() => Instrument.Load(Path.Combine(folder, InstrumentFile)));
        var voices = File.ReadAllText(Path.Combine(folder, InstrumentFile));
        foreach (var (text, line) in File.ReadAllLines(Path.Combine(folder, EffectFile)).Select(static (l, i) => (l.Split("//")[0].Trim(), i + 1)))
            if (text != "")
                yield return (text.Split(' ')[0], text + voices, () =>
                {
                    try
                    {
                        var effect = EffectText.Parse(text);
                        return AudioClip.Pack([.. Enumerable.Range(0, EffectText.Versions)
                            .Select(v => Qoa.Encode(Mixer.ToPcm([effect.Render(v, instruments.Value)]), 1, Synth.Rate, isLoop: false))]);
                    }
                    catch (FormatException e) when (e is not ContentException)
                    {
                        throw new ContentException($"content/Sound/{EffectFile}", line, e.Message);
                    }
                });
        foreach (var file in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal))
        {
            if (Path.GetFileName(file) is InstrumentFile or EffectFile)
                continue;
            var whole = File.ReadAllText(file);
            foreach (var name in whole.Split('\n').Where(static l => l.StartsWith("song ")).Select(static l => l.Split(' ')[1]))
                yield return (name, whole + voices, () =>
                {
                    var song = Song.Load(file).First(s => s.Name == name);
                    return AudioClip.Pack([Qoa.Encode(Mixer.ToPcm(Mixer.Render(song, instruments.Value)), 2, Synth.Rate, song.IsLoop)]);
                });
        }
    }
}
