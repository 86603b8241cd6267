namespace Quillmark.Pack;

/// <summary>
/// Listens to all packed sounds, since a text can't be heard: one line each, with a mark for what is out of bounds. Effects are weighed by
/// their loudest eighth of a second, music as a whole.
/// </summary>
static class SoundCheck
{
    const double HighestPeak = -1;

    /// <summary>The louder end is for what is rare, the softer for what is heard all the time.</summary>
    static readonly (double Least, double Most) effects = (-23.5, -15.5), music = (-21.5, -18.5);

    /// <summary>How many are out of bounds.</summary>
    public static int Run(string assets, TextWriter output)
    {
        var marked = 0;
        output.WriteLine("sound          versions  seconds   LUFS   peak   seam   KB");
        foreach (var file in Directory.GetFiles(assets, "*" + AssetBundle.Extension).Order(StringComparer.Ordinal))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (AssetBundle.Open(file)?.Load<AudioClip>(name) is not { } clip)
                throw new InvalidDataException($"{file} is no sound");
            var (loudness, peak, seam, isMusic) = (double.MinValue, 0.0, 0.0, false);
            for (var version = 0; version < clip.Versions; version++)
            {
                var sound = Channels(clip, version);
                isMusic = sound[0].Length > 20 * Synth.Rate;
                loudness = Math.Max(loudness, isMusic ? Mixer.Loudness(sound) : Mixer.Punch(sound));
                peak = Math.Max(peak, sound.Max(static c => c.Max(Math.Abs)));
                seam = Math.Max(seam, sound.Max(Seam));
            }
            var highest = 20 * Math.Log10(peak);
            var (least, most) = isMusic ? music : effects;
            var marks = new[]
            {
                (loudness < least, "too soft"), (loudness > most, "too loud"), (highest > HighestPeak, "peak too high"),
                (seam > 1, "the seam clicks"),
            }.Where(static m => m.Item1).Select(static m => m.Item2).ToArray();
            marked += marks.Length > 0 ? 1 : 0;
            var size = new FileInfo(file).Length / 1024;
            output.WriteLine(FormattableString.Invariant($"{name,-16}{clip.Versions,7}{clip.Length,9:0.00}{loudness,7:0.0}{highest,7:0.0}")
                + FormattableString.Invariant($"{seam,7:0.00}{size,5}  {string.Join(", ", marks)}"));
        }
        return marked;
    }

    /// <summary>
    /// The bend of the wave from the last samples to the first, against the sharpest within 0.1 s around: over 1 it is heard as a click.
    /// </summary>
    internal static double Seam(float[] wave)
    {
        var count = wave.Length;
        double Bend(int i) => Math.Abs(wave[(i + count) % count] - 2.0 * wave[(i + 1 + count) % count] + wave[(i + 2 + count) % count]);
        var sharpest = 1e-4;
        for (var i = 2; i < Synth.Rate / 20 && i < count / 2; i++)
            sharpest = Math.Max(sharpest, Math.Max(Bend(i), Bend(-i - 2)));
        return Math.Max(Bend(-2), Bend(-1)) / sharpest;
    }

    static float[][] Channels(AudioClip clip, int version)
    {
        var samples = clip.Decode(version, out var channels, out _) ?? throw new InvalidDataException($"{clip.Name} is damaged");
        return [.. Enumerable.Range(0, channels).Select(c =>
        {
            var wave = new float[samples.Length / channels];
            for (var i = 0; i < wave.Length; i++)
                wave[i] = samples[i * channels + c] / 32768f;
            return wave;
        })];
    }
}
