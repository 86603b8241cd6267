namespace Quillmark.Desktop;

/// <summary>The effects of content/Particles, and the rule that leads every effect name of the game to one of them.</summary>
sealed class ParticleBook
{
    readonly Dictionary<string, List<(ParticleKind Kind, bool IsTinted)>> effects = [];
    readonly List<(string[] Parts, string Effect, Vector4 Colour)> rules = [];
    readonly Dictionary<string, ParticleKind[]> known = [];

    public ParticleBook(string folder)
    {
        const string file = "content/Particles/effects.txt";
        var lines = File.ReadAllLines(folder + "/effects.txt");
        List<(ParticleKind, bool)>? layers = null;
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0] == "//")
                continue;
            var line = new PartLine(words, file, i + 1);
            if (words[0] == "effect")
                effects[words[1]] = layers = [];
            else if (words[0] == "name")
            {
                var equals = Array.IndexOf(words, "=");
                if (equals < 0 || !effects.ContainsKey(words[equals + 1]))
                    throw line.Mistake("expected \"name part part = effect colour\" with an effect from above");
                rules.Add((words[1..equals], words[equals + 1], words.Length > equals + 2 ? new Vector4(FigureBook.Colour(line, words[equals + 2]), 1f) : Vector4.One));
            }
            else
                (layers ?? throw line.Mistake("a layer belongs under an effect")).Add(ReadLayer(line));
        }
    }

    public IReadOnlyCollection<string> Names => effects.Keys;

    /// <summary>An effect's own name, or any name by the rule. A colour may follow: "burst#ff8800".</summary>
    public ParticleKind[] Find(string name)
    {
        if (known.TryGetValue(name, out var kinds))
            return kinds;
        var colourAt = name.IndexOf('#');
        var plain = (colourAt < 0 ? name : name[..colourAt]).ToLowerInvariant();
        var (effect, colour) = (plain, Vector4.One);
        if (!effects.ContainsKey(plain))
        {
            var rule = rules.First(r => r.Parts.Length == 0 || r.Parts.Any(plain.Contains));
            (effect, colour) = (rule.Effect, rule.Colour);
        }
        if (colourAt >= 0)
            colour = TemplateReader.ParseColour(name[colourAt..]);
        return known[name] = [.. effects[effect].Select(layer => layer.IsTinted ? layer.Kind with { Color = colour } : layer.Kind)];
    }

    static (ParticleKind, bool) ReadLayer(PartLine line)
    {
        var kind = new ParticleKind(line.Words[0]) { Sprite = line.Words[0], Life = 0.5f };
        var isTinted = false;
        foreach (var word in line.Words[1..])
        {
            var parts = word.Split('=');
            var value = parts.Length == 2 ? FigureBook.Number(line, parts[1]) : 0f;
            switch (parts[0])
            {
                case "burst": kind.Burst = (int)value; break;
                case "rate": kind.Rate = value; break;
                case "for": kind.Duration = value; break;
                case "life": kind.Life = value; break;
                case "speed": kind.Speed = value; break;
                case "rise": kind.Rise = value; break;
                case "fall": kind.Gravity = value; break;
                case "spread": kind.Spread = value; break;
                case "size": kind.Size = value; break;
                case "grow": kind.Grow = value; break;
                case "spin": kind.Spin = value; break;
                case "glow": kind.Glows = true; break;
                case "flat": kind.Flat = true; break;
                case "turn": kind.IsTurned = true; break;
                case "aim": kind.IsAimed = true; break;
                case "tint": isTinted = true; break;
                default: throw line.Mistake($"a layer has no \"{parts[0]}\"");
            }
        }
        return (kind, isTinted);
    }
}
