namespace Quillmark.Desktop;

/// <summary>
/// The effects of content/Particles, and the rule that leads every effect name of the game to one of them: a word of the name tells what
/// happens, another one whose element it is.
/// </summary>
sealed class ParticleBook
{
    readonly Dictionary<string, List<(ParticleKind Kind, bool IsTinted)>> effects = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Vector4> usualColours = new(StringComparer.OrdinalIgnoreCase);
    readonly List<(string Effect, string[] Words)> deeds = [];
    readonly List<Element> elements = [];
    readonly Dictionary<string, GroundPaint> grounds = [];
    readonly Dictionary<string, ParticleKind[]> known = new(StringComparer.Ordinal);

    public ParticleBook(string folder)
    {
        List<(ParticleKind, bool)>? layers = null;
        // By name, which is also the order in which they build on each other.
        foreach (var line in Directory.GetFiles(folder, "*.txt").Select(static f => Path.GetFileName(f)).Where(static f => f != "names.txt")
            .Order(StringComparer.Ordinal).SelectMany(file => ContentText.Read(folder, file)))
        {
            var words = line.Words;
            switch (words[0])
            {
                case "effect":
                    effects[words[1]] = layers = [];
                    usualColours[words[1]] = words.Length > 2 ? new Vector4(line.ColourOf(words[2]), 1f) : Vector4.One;
                    break;
                case "ground":
                    grounds[words[1]] = ReadGround(line);
                    break;
                case "deed":
                    deeds.Add((Known(line, words[1]), words[2..]));
                    break;
                case "element":
                    elements.Add(ReadElement(line));
                    break;
                default:
                    (layers ?? throw line.Mistake("a layer belongs under an effect")).Add(ReadLayer(line));
                    break;
            }
        }
        if (elements.Count == 0 || elements[^1].Words.Length > 0)
            throw new ContentException("content/Particles", 0, "the last element has no words: it takes every name that the others leave");
    }

    public IReadOnlyCollection<string> Names => effects.Keys;

    public GroundPaint GroundOf(string name) => grounds[name];

    /// <summary>An effect's own name, or any name by the rule. A colour may follow: "burst#ff8800".</summary>
    public ParticleKind[] Find(string name)
    {
        if (known.TryGetValue(name, out var kinds))
            return kinds;
        var colourAt = name.IndexOf('#');
        var plain = colourAt < 0 ? name : name[..colourAt];
        var (effect, colour) = usualColours.TryGetValue(plain, out var usual) ? (plain, usual) : Choose(plain);
        if (colourAt >= 0)
            colour = TemplateReader.ParseColour(name[colourAt..]);
        var layers = effects[effect].Select(layer => layer.IsTinted ? layer.Kind with { Color = colour * layer.Kind.Color } : layer.Kind);
        // Whatever else it does, it shows the ground that it is called for.
        return known[name] = effects[effect].Exists(static layer => layer.Kind.Ground != null) ? [.. layers]
            : [.. layers, new ParticleKind { Ground = ElementOf(Words(plain)).Ground, OnlyIfTold = true, Burst = 1, Life = 1.1f }];
    }

    /// <summary>Which effect a name of the game leads to, and in which colour.</summary>
    public (string Effect, Vector4 Colour) Choose(string name)
    {
        var words = Words(name);
        var element = ElementOf(words);
        foreach (var (effect, known) in deeds)
            if (Array.Exists(known, word => Occurs(word, words)))
                return (effect, element.Colour);
        // "Skill01" is the first of the element's own, "Skill02" the second; "Skill01_1" is what a skill does where it arrives.
        var numbers = words.Where(static w => char.IsDigit(w[0])).ToArray();
        var number = numbers.Length == 0 ? 0 : numbers.Length > 1 ? 2 : numbers[0][^1] == '2' ? 1 : 0;
        return (element.Skills[Math.Min(number, element.Skills.Length - 1)], element.Colour);
    }

    Element ElementOf(List<string> words) => elements.First(e => e.Words.Length == 0 || Array.Exists(e.Words, word => Occurs(word, words)));

    /// <summary>Short words count only when they stand alone: "an" is in half of all names.</summary>
    static bool Occurs(string word, List<string> words) =>
        words.Exists(w => w == word || word.Length >= 4 && w.Contains(word, StringComparison.Ordinal));

    /// <summary>"Hero_ThunderGod_Skill01" is hero, thunder, god, thundergod, skill, 01.</summary>
    static List<string> Words(string name)
    {
        var words = new List<string>();
        foreach (var part in name.Split('_', '-', ' ', '(', ')'))
        {
            var start = 0;
            for (var i = 1; i <= part.Length; i++)
                if (i == part.Length || char.IsDigit(part[i]) != char.IsDigit(part[i - 1]) || char.IsUpper(part[i])
                    && !char.IsUpper(part[i - 1]))
                {
                    words.Add(part[start..i].ToLowerInvariant());
                    start = i;
                }
            if (part.Length > 0 && words[^1].Length != part.Length && !char.IsDigit(part[^1]))
                words.Add(part.ToLowerInvariant());
        }
        return words;
    }

    string Known(TextLine line, string effect) => effects.ContainsKey(effect) ? effect
        : throw line.Mistake($"there is no effect \"{effect}\" above this line");

    Element ReadElement(TextLine line)
    {
        // element name colour first,second,arrival ground : words
        if (Array.IndexOf(line.Words, ":") != 5 || !grounds.ContainsKey(line.Words[4]))
            throw line.Mistake("expected \"element name colour skill,skill,arrival ground : word word\"");
        return new Element(new Vector4(line.ColourOf(line.Words[2]), 1f),
            [.. line.Words[3].Split(',').Select(e => Known(line, e))], line.Words[4], line.Words[6..]);
    }

    static GroundPaint ReadGround(TextLine line)
    {
        // ground name pattern deep middle light, then its numbers
        Vector3 Colour(int i) => line.ColourOf(line.Words[i]);
        var paint = new GroundPaint
        {
            Pattern = Enum.TryParse<GroundPattern>(line.Words[2], ignoreCase: true, out var pattern) ? pattern
                : throw line.Mistake($"there is no pattern \"{line.Words[2]}\""),
            Deep = Colour(3),
            Middle = Colour(4),
            Light = Colour(5),
        };
        foreach (var word in line.Words[6..])
        {
            var parts = word.Split('=');
            var value = line.NumberOf(parts[1]);
            paint = parts[0] switch
            {
                "turn" => paint with { Turn = value },
                "in" => paint with { Inwards = value },
                "ahead" => paint with { Ahead = value },
                "size" => paint with { Size = value },
                "rough" => paint with { Rough = value },
                "hole" => paint with { Hole = value },
                "faint" => paint with { Faint = value },
                _ => throw line.Mistake($"a ground has no \"{parts[0]}\""),
            };
        }
        return paint;
    }

    (ParticleKind, bool) ReadLayer(TextLine line)
    {
        var kind = new ParticleKind { Sprite = line.Words[0] };
        if (kind.Sprite.StartsWith("ground."))
            (kind.Ground, kind.Burst) = (grounds.ContainsKey(kind.Sprite[7..]) ? kind.Sprite[7..]
                : throw line.Mistake($"there is no \"{kind.Sprite}\" above this line"), 1);
        var isTinted = false;
        foreach (var word in line.Words[1..])
        {
            var parts = word.Split('=');
            var value = parts.Length == 2 && parts[0] is not ("colour" or "sound") ? line.NumberOf(parts[1]) : 0f;
            switch (parts[0])
            {
                case "at": kind.Delay = value; break;
                case "burst": kind.Burst = (int)value; break;
                case "rate": kind.Rate = value; break;
                case "for": kind.Duration = value; break;
                case "life": kind.Life = value; break;
                case "speed": kind.Speed = value; break;
                case "rise": kind.Rise = value; break;
                case "ahead": kind.Ahead = value; break;
                case "fall": kind.Gravity = value; break;
                case "spread": kind.Spread = value; break;
                case "wide": kind.Breadth = value; break;
                case "up": kind.Height = value; break;
                case "orbit": kind.Orbit = value; break;
                case "size": kind.Size = value; break;
                case "grow": kind.Grow = value; break;
                case "spin": kind.Spin = value; break;
                case "colour": kind.Color = new Vector4(line.ColourOf(parts[1]), 1f); break;
                case "faint": kind.Color.W = value; break;
                case "ring": kind.IsRing = true; break;
                case "glow": kind.Glows = true; break;
                case "flat": kind.Flat = true; break;
                case "turn": kind.IsTurned = true; break;
                case "aim": kind.IsAimed = true; break;
                case "stand": kind.Stands = true; break;
                case "stay": kind.StaysBehind = true; break;
                case "inside": kind.Place = ParticlePlace.Inside; break;
                case "edge": kind.Place = ParticlePlace.Edge; break;
                case "front": kind.Place = ParticlePlace.Front; break;
                case "fit": kind.Fits = true; break;
                case "after": kind.Follows = true; break;
                case "tint": isTinted = true; break;
                case "sound": kind.Sound = parts[1]; break;
                default: throw line.Mistake($"a layer has no \"{parts[0]}\"; see the head of the file");
            }
        }
        return (kind, isTinted);
    }

    /// <summary>Its colour, what its first and second skill and their arrival look like, its ground, and the words that lead to it.</summary>
    sealed record Element(Vector4 Colour, string[] Skills, string Ground, string[] Words);
}
