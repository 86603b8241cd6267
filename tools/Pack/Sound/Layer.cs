namespace Quillmark.Pack;

using System.Globalization;

/// <summary>A small, fast random generator with the same results on every machine.</summary>
sealed class Dice(uint seed)
{
    uint state = seed * 2654435761u + 0x9E3779B9u | 1;

    public double Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return state / 4294967296.0;
    }

    public double Around(double reach) => (Next() * 2 - 1) * reach;

    public double Bell(double sigma) => (Next() + Next() + Next() - 1.5) * 2 * sigma;

    public static int HashOf(string text) => text.Aggregate(17, static (hash, c) => hash * 31 + c & 0x7fffffff);
}

/// <summary>A value that may move over the length of a sound: "400>2400>600"; "6x" is six times the note's pitch.</summary>
readonly struct Curve(double[] points, bool isRelative)
{
    public bool IsStill => points.Length == 1;

    public double At(double share, double pitch)
    {
        var unit = isRelative ? pitch : 1;
        if (points.Length == 1)
            return points[0] * unit;
        var place = Math.Clamp(share, 0, 1) * (points.Length - 1);
        var i = Math.Min((int)place, points.Length - 2);
        return points[i] * Math.Pow(points[i + 1] / points[i], place - i) * unit;
    }

    public static Curve Parse(string text) => new([.. text.TrimEnd('x').Split('>').Select(Notation.Pitch)], text.EndsWith('x'));
}

static class Notation
{
    public static double Number(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
        : throw new FormatException($"expected a number, not \"{text}\"");

    /// <summary>Returns the frequency for a number such as "440", or for a note such as "c#5"; a4 is 440 Hz.</summary>
    public static double Pitch(string text)
    {
        var step = text == "" ? -1 : "c d ef g a b".IndexOf(char.ToLowerInvariant(text[0]));
        if (step < 0 || text[0] == ' ')
            return Number(text);
        var i = 1;
        for (; i < text.Length && text[i] is ('#' or 'b'); i++)
            step += text[i] == '#' ? 1 : -1;
        return PitchOf(step + 12 * ((int)Number(text[i..]) + 1));
    }

    public static double PitchOf(int midi) => 440 * Math.Pow(2, (midi - 69) / 12.0);

    public static int MidiOf(double pitch) => (int)Math.Round(69 + 12 * Math.Log2(pitch / 440));

    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);
}

/// <summary>One source with its shape: "tone 1:0:.9 4:-18:.2 a=.002". Instruments and effects are lists of layers.</summary>
sealed class Layer
{
    readonly Dictionary<string, string> options = [];

    /// <summary>tone, saw, noise, pluck, or an instrument's name.</summary>
    public string Kind { get; private set; } = "";

    /// <summary>Each partial's ratio to the pitch, its loudness in dB, and the seconds until it has faded.</summary>
    public List<(double Ratio, double Level, double Seconds)> Partials { get; } = [];

    public static Layer Parse(string text)
    {
        var layer = new Layer();
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var equals = word.IndexOf('=');
            if (layer.Kind == "")
                layer.Kind = word;
            else if (equals > 0)
                layer.options[word[..equals]] = word[(equals + 1)..];
            else if (char.IsLetter(word[0]))
                layer.options[word] = "1";
            else
            {
                var parts = word.Split(':');
                layer.Partials.Add((Notation.Number(parts[0]),
                    parts.Length > 1 ? Notation.Number(parts[1]) : 0, parts.Length > 2 ? Notation.Number(parts[2]) : 0));
            }
        }
        if (layer.Partials.Count == 0)
            layer.Partials.Add((1, 0, 0));
        return layer;
    }

    public bool Has(string name) => options.ContainsKey(name);
    public double Number(string name, double otherwise) => options.TryGetValue(name, out var text) ? Notation.Number(text) : otherwise;
    public double[]? List(string name) => options.TryGetValue(name, out var text) ? [.. text.Split(',').Select(Notation.Number)] : null;
    public Curve? Curve(string name) => options.TryGetValue(name, out var text) ? Pack.Curve.Parse(text) : null;
    public string? Word(string name) => options.GetValueOrDefault(name);
}

/// <summary>A named voice: some layers that sound together.</summary>
sealed record Instrument(string Name, Layer[] Layers)
{
    public static Dictionary<string, Instrument> Load(string file)
    {
        var all = new Dictionary<string, Instrument>();
        foreach (var line in ContentText.Read(Path.GetDirectoryName(file)!, Path.GetFileName(file)))
            try
            {
                var name = line[0];
                all[name] = new Instrument(name, [.. line.Text[name.Length..].Split('|').Select(Layer.Parse)]);
                // Playing a short note reports mistakes here instead of in the songs.
                foreach (var layer in all[name].Layers)
                    Synth.Render(layer, 440, 0.01, 1, new Dice(1));
            }
            catch (Exception e) when (e is FormatException or ArgumentException)
            {
                throw line.Mistake(e.Message);
            }
        return all;
    }
}
