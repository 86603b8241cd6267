namespace Quillmark.Pack;

using System.Numerics;

/// <summary>
/// Measures all packed sounds, and writes a line for each, with marks for what is out of bounds. Effects are measured by their loudest
/// eighth of a second, music as a whole. Each effect is compared with all others: an ear has to tell them apart.
/// </summary>
static class SoundCheck
{
    const double HighestPeak = -1;

    /// <summary>The allowed loudness in LUFS. Rare effects may be loud, but those that are heard all the time have to be soft.</summary>
    static readonly (double Least, double Most) effects = (-23.5, -15.5), music = (-21.5, -18.5);

    /// <summary>The least difference between two effects in decibels, over all pitches and moments.</summary>
    const double LeastDifference = 5;

    /// <summary>Parts of a sound that are so many decibels below its strongest moment can't be heard.</summary>
    const double Deepest = -40;

    /// <summary>Writes the report, and returns how many sounds are out of bounds.</summary>
    public static int Run(string assets, TextWriter output)
    {
        var marked = 0;
        var shapes = new Dictionary<string, double[]>();
        output.WriteLine("sound          versions  seconds   LUFS   peak   seam   KB  most like it");
        var lines = new List<(string Name, string Text, string[] Marks)>();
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
                if (version == 0 && !isMusic)
                    shapes[name] = Shape(sound[0]);
            }
            var highest = 20 * Math.Log10(peak);
            var (least, most) = isMusic ? music : effects;
            var marks = new[]
            {
                (loudness < least, "too soft"), (loudness > most, "too loud"), (highest > HighestPeak, "peak too high"),
                (seam > 1, "the seam clicks"),
            }.Where(static m => m.Item1).Select(static m => m.Item2).ToArray();
            var size = new FileInfo(file).Length / 1024;
            lines.Add((name, FormattableString.Invariant($"{name,-16}{clip.Versions,7}{clip.Length,9:0.00}{loudness,7:0.0}{highest,7:0.0}")
                + FormattableString.Invariant($"{seam,7:0.00}{size,5}"), marks));
        }
        foreach (var (name, text, marks) in lines)
        {
            var (like, difference) = MostLike(name, shapes);
            string[] all = difference < LeastDifference ? [.. marks, "too much alike"] : marks;
            marked += all.Length > 0 ? 1 : 0;
            output.WriteLine(FormattableString.Invariant($"{text}  {like,-14}{difference,5:0.0}  {string.Join(", ", all)}"));
        }
        return marked;
    }

    static (string Name, double Difference) MostLike(string name, Dictionary<string, double[]> shapes) =>
        !shapes.TryGetValue(name, out var own) ? ("", double.PositiveInfinity)
            : shapes.Where(other => other.Key != name).Select(other => (other.Key, Difference(own, other.Value)))
                .DefaultIfEmpty(("", double.PositiveInfinity)).MinBy(static other => other.Item2);

    /// <summary>Returns the difference where at least one of the two sounds can be heard.</summary>
    static double Difference(double[] one, double[] other) =>
        Math.Sqrt(one.Zip(other).Where(static pair => pair.First > Deepest || pair.Second > Deepest)
            .Average(static pair => (pair.First - pair.Second) * (pair.First - pair.Second)));

    /// <summary>
    /// Returns what an ear remembers of a sound: the strength of each third of an octave in each twentieth of a second, for 1.2 seconds, in
    /// decibels below the strongest one.
    /// </summary>
    internal static double[] Shape(float[] wave)
    {
        const int window = 2048, moments = 24, bands = 20;
        const double lowest = 80;
        var energy = new double[moments * bands];
        var data = new Complex[window];
        for (var moment = 0; moment < moments; moment++)
        {
            var start = moment * Synth.Rate / 20;
            for (var i = 0; i < window; i++)
                data[i] = start + i < wave.Length ? wave[start + i] * (0.5 - 0.5 * Math.Cos(Math.Tau * i / window)) : 0;
            Mixer.Transform(data, isInverse: false);
            for (var i = 1; i < window / 2; i++)
            {
                var band = (int)Math.Floor(3 * Math.Log2(i * (double)Synth.Rate / window / lowest));
                if (band is >= 0 and < bands)
                    energy[moment * bands + band] += data[i].Real * data[i].Real + data[i].Imaginary * data[i].Imaginary;
            }
        }
        var strongest = energy.Max() + 1e-12;
        return [.. energy.Select(e => Math.Max(Deepest, 10 * Math.Log10(e / strongest + 1e-12)))];
    }

    /// <summary>
    /// Compares the bend of the wave from its end to its start with the sharpest one within 0.1 s around it. Above 1, it is heard as a
    /// click.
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
