namespace Quillmark.Desktop;

/// <summary>
/// The effects of content/Particles. The game also asks for names that have no effect of their own: one word of such a name selects the
/// effect, another one the element, which gives the colour.
/// </summary>
sealed class ParticleBook
{
    readonly Dictionary<string, List<(ParticleKind Kind, bool IsTinted)>> effects = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, Vector4> usualColours = new(StringComparer.OrdinalIgnoreCase);
    readonly List<(string Effect, string[] Words)> deeds = [];
    readonly List<Element> elements = [];
    readonly Dictionary<string, GroundPaint> grounds = [];
    readonly Dictionary<string, (Vector3 Deep, Vector3 Middle, Vector3 Light)> shades = [];
    readonly Dictionary<string, (string[] States, float Pace)> films = [];
    readonly Dictionary<string, ParticleKind[]> known = new(StringComparer.Ordinal);

    public ParticleBook(string folder)
    {
        List<(ParticleKind, bool)>? layers = null;
        // Sorted by name: effects refer to those of earlier files.
        foreach (var line in Directory.GetFiles(folder, "*.txt").Select(static f => Path.GetFileName(f)).Where(static f => f != "names.txt")
            .Order(StringComparer.Ordinal).SelectMany(file => ContentText.Read(folder, file)))
        {
            var words = line.Words;
            switch (words[0])
            {
                case "effect":
                    if (!effects.TryAdd(words[1], layers = []))
                        throw line.Mistake($"there is another effect \"{words[1]}\" above this line");
                    usualColours[words[1]] = words.Length > 2 ? new Vector4(line.ColourOf(words[2]), 1f) : Vector4.One;
                    break;
                case "shade":
                    shades[words[1]] = (line.ColourOf(line[2]), line.ColourOf(line[3]), line.ColourOf(line[4]));
                    break;
                case "ground":
                    grounds[words[1]] = ReadGround(line);
                    break;
                case "film":
                    var states = (int)line.NumberOf(words[1]);
                    foreach (var picture in words[3..])
                        films[picture] =
                            ([picture, .. Enumerable.Range(2, states - 1).Select(state => $"{picture}.{state}")], line.NumberOf(words[2]));
                    break;
                case "deed":
                    deeds.Add((Known(line, words[1]), words[2..]));
                    break;
                case "element":
                    elements.Add(ReadElement(line));
                    break;
                case "like":
                    (layers ?? throw line.Mistake("this belongs under an effect")).AddRange(ReadLikeness(line));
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

    /// <summary>Returns the layers of an effect, by its name or the words of another one. A colour may follow: "burst#ff8800".</summary>
    public ParticleKind[] Find(string name)
    {
        if (known.TryGetValue(name, out var kinds))
            return kinds;
        var colourAt = name.IndexOf('#');
        var plain = colourAt < 0 ? name : name[..colourAt];
        var (effect, colour) = usualColours.TryGetValue(plain, out var usual) ? (plain, usual) : Choose(plain);
        if (colourAt >= 0)
            colour = TemplateReader.ParseColour(name[colourAt..]);
        var layers = effects[effect].Select(layer =>
            Filmed(layer.IsTinted ? layer.Kind with { Color = colour * layer.Kind.Color } : layer.Kind));
        // An effect without a ground layer gets its element's, which shows the area that the effect is called for.
        return known[name] = effects[effect].Exists(static layer => layer.Kind.Ground != null) ? [.. layers]
            : [.. layers, new ParticleKind { Ground = ElementOf(Words(plain)).Ground, OnlyIfTold = true, Burst = 1, Life = 1.1f }];
    }

    ParticleKind Filmed(ParticleKind kind) =>
        films.TryGetValue(kind.Sprite, out var film) ? kind with { Film = film.States, Pace = film.Pace } : kind;

    /// <summary>Returns the effect that the words of a name select, and its colour.</summary>
    public (string Effect, Vector4 Colour) Choose(string name)
    {
        var words = Words(name);
        var element = ElementOf(words);
        foreach (var (effect, known) in deeds)
            if (Array.Exists(known, word => Occurs(word, words)))
                return (effect, element.Colour);
        // "Skill01" is the element's first skill effect, "Skill02" its second, and "Skill01_1" the effect where a skill arrives.
        var numbers = words.Where(static w => char.IsDigit(w[0])).ToArray();
        var number = numbers.Length == 0 ? 0 : numbers.Length > 1 ? 2 : numbers[0][^1] == '2' ? 1 : 0;
        return (element.Skills[Math.Min(number, element.Skills.Length - 1)], element.Colour);
    }

    Element ElementOf(List<string> words) => elements.First(e => e.Words.Length == 0 || Array.Exists(e.Words, word => Occurs(word, words)));

    /// <summary>Whether a word occurs in a name. A short word must stand alone: "an" is part of half of all names.</summary>
    static bool Occurs(string word, List<string> words) =>
        words.Exists(w => w == word || word.Length >= 4 && w.Contains(word, StringComparison.Ordinal));

    /// <summary>Splits a name into words: "Hero_ThunderGod_Skill01" into hero, thunder, god, thundergod, skill, 01.</summary>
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

    GroundPaint ReadGround(TextLine line)
    {
        // ground name pattern, a shade or its three colours, then its numbers
        var isShade = shades.TryGetValue(line[3], out var shade);
        if (!isShade)
            shade = (line.ColourOf(line[3]), line.ColourOf(line[4]), line.ColourOf(line[5]));
        var paint = new GroundPaint
        {
            Pattern = Enum.TryParse<GroundPattern>(line.Words[2], ignoreCase: true, out var pattern) ? pattern
                : throw line.Mistake($"there is no pattern \"{line.Words[2]}\""),
            Deep = shade.Deep,
            Middle = shade.Middle,
            Light = shade.Light,
        };
        foreach (var word in line.Words[(isShade ? 4 : 6)..])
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
                "solid" => paint with { IsSolid = value > 0f },
                _ => throw line.Mistake($"a ground has no \"{parts[0]}\""),
            };
        }
        return paint;
    }

    /// <summary>Returns a known ground's name. Adds "runes.fire": the ground "runes" in the colours of the shade "fire".</summary>
    string KnownGround(TextLine line, string name)
    {
        if (grounds.ContainsKey(name))
            return name;
        if (name.Split('.') is not [var like, var colours]
            || !grounds.TryGetValue(like, out var paint) || !shades.TryGetValue(colours, out var shade))
            throw line.Mistake($"there is no \"ground.{name}\" above this line");
        grounds[name] = paint with { Deep = shade.Deep, Middle = shade.Middle, Light = shade.Light };
        return name;
    }

    /// <summary>The changes of a "like" line to another effect's layers. Its picture replaces those marked "open".</summary>
    struct Likeness()
    {
        public string? Picture, Sound;
        public Vector4? Colour;
        public float At, Size = 1f, Many = 1f, Lasts = -1f;
        public bool IsAimed;

        /// <summary>Sets the picture of an open layer, with more detail and light if it is stretched over the ground.</summary>
        readonly void GiveSign(ParticleKind kind)
        {
            if (Picture == null)
                return;
            if (kind.Fits && Picture.StartsWith("icon:"))
                kind.Detail = 3f;
            kind.Sprite = kind.Fits ? Picture.Replace("/plain", "/light") : Picture;
            kind.Figure = Picture.StartsWith("figure.") ? Picture[7..] : null;
        }

        public readonly ParticleKind Of(ParticleKind like, bool isTinted)
        {
            var kind = like with { Delay = like.Delay + At, Rate = like.Rate * Many };
            if (kind.IsOpen)
            {
                GiveSign(kind);
                kind.IsAimed |= IsAimed;
            }
            if (isTinted && Colour is { } colour)
                kind.Color *= colour;
            if (!kind.Fits)
                kind.Size *= Size;
            if (kind.Burst > 1)
                kind.Burst = Math.Max(1, (int)MathF.Round(kind.Burst * Many));
            kind.Life = kind.Life < 0f ? Lasts : kind.Life;
            kind.Duration = kind.Duration < 0f ? Lasts : kind.Duration;
            return kind;
        }
    }

    /// <summary>Reads a "like" line, and returns the other effect's layers with its changes.</summary>
    IEnumerable<(ParticleKind, bool)> ReadLikeness(TextLine line)
    {
        var name = Known(line, line.Words[1]);
        var own = new Likeness();
        foreach (var word in line.Words[2..])
        {
            var parts = word.Split('=');
            switch (parts[0])
            {
                case "at": own.At = line.NumberOf(parts[1]); break;
                case "size": own.Size = line.NumberOf(parts[1]); break;
                case "many": own.Many = line.NumberOf(parts[1]); break;
                case "lasts": own.Lasts = line.NumberOf(parts[1]); break;
                case "sound": own.Sound = parts[1]; break;
                case "aim": own.IsAimed = true; break;
                case var _ when parts.Length > 1: throw line.Mistake($"a likeness has no \"{parts[0]}\"; see the head of the file");
                case { Length: 6 } when word.All(char.IsAsciiHexDigit): own.Colour = new Vector4(line.ColourOf(word), 1f); break;
                default: own.Picture = word; break;
            }
        }
        // The line's sound replaces only the first one of the other effect.
        var heard = Math.Max(0, effects[name].FindIndex(static layer => layer.Kind.Sound != null));
        foreach (var (i, (like, isTinted)) in effects[name].Index())
        {
            var kind = own.Of(like, isTinted);
            if (i == heard)
                kind.Sound = own.Sound ?? kind.Sound;
            yield return (kind, isTinted && own.Colour == null);
        }
    }

    /// <summary>The settings of a layer, by their names in the file.</summary>
    static readonly Dictionary<string, Action<ParticleKind, float>> words = new()
    {
        ["at"] = static (kind, value) => kind.Delay = value,
        ["burst"] = static (kind, value) => kind.Burst = (int)value,
        ["rate"] = static (kind, value) => kind.Rate = value,
        ["for"] = static (kind, value) => kind.Duration = value,
        ["life"] = static (kind, value) => kind.Life = value,
        ["speed"] = static (kind, value) => kind.Speed = value,
        ["rise"] = static (kind, value) => kind.Rise = value,
        ["ahead"] = static (kind, value) => kind.Ahead = value,
        ["fall"] = static (kind, value) => kind.Gravity = value,
        ["spread"] = static (kind, value) => kind.Spread = value,
        ["wide"] = static (kind, value) => kind.Breadth = value,
        ["up"] = static (kind, value) => kind.Height = value,
        ["orbit"] = static (kind, value) => kind.Orbit = value,
        ["size"] = static (kind, value) => kind.Size = value,
        ["most"] = static (kind, value) => kind.Most = value,
        ["grow"] = static (kind, value) => kind.Grow = value,
        ["spin"] = static (kind, value) => kind.Spin = value,
        ["swell"] = static (kind, _) => kind.Swells = true,
        ["faint"] = static (kind, value) => kind.Color.W = value,
        ["ring"] = static (kind, _) => kind.IsRing = true,
        ["glow"] = static (kind, _) => kind.Glows = true,
        ["flat"] = static (kind, _) => kind.Flat = true,
        ["mark"] = static (kind, _) => kind.Flat = kind.IsMark = true,
        ["turn"] = static (kind, _) => kind.IsTurned = true,
        ["lean"] = static (kind, value) => kind.Lean = value,
        ["aim"] = static (kind, _) => kind.IsAimed = true,
        ["stand"] = static (kind, _) => kind.Stands = true,
        ["stay"] = static (kind, _) => kind.StaysBehind = true,
        ["inside"] = static (kind, _) => kind.Place = ParticlePlace.Inside,
        ["edge"] = static (kind, _) => kind.Place = ParticlePlace.Edge,
        ["front"] = static (kind, _) => kind.Place = ParticlePlace.Front,
        ["tile"] = static (kind, _) => kind.Place = ParticlePlace.Tiled,
        ["middle"] = static (kind, _) => kind.Place = ParticlePlace.Middle,
        ["row"] = static (kind, _) => kind.Place = ParticlePlace.Row,
        ["near"] = static (kind, _) => kind.Place = ParticlePlace.Near,
        ["fit"] = static (kind, _) => kind.Fits = true,
        ["after"] = static (kind, _) => kind.Follows = true,
        ["trail"] = static (kind, _) => kind.Follows = kind.IsTrail = true,
        ["land"] = static (kind, _) => kind.Lands = true,
        ["slant"] = static (kind, value) => kind.Slant = value,
        ["toss"] = static (kind, value) => (kind.IsTossed, kind.Gravity) = (true, value),
        ["roam"] = static (kind, value) => kind.Roam = value,
        ["wave"] = static (kind, value) => kind.Wave = value,
        ["open"] = static (kind, _) => kind.IsOpen = true,
        ["shake"] = static (kind, value) => kind.Shake = value,
    };

    (ParticleKind, bool) ReadLayer(TextLine line)
    {
        var (kind, isTinted) = (new ParticleKind { Sprite = line.Words[0] }, false);
        if (kind.Sprite.StartsWith("ground."))
            (kind.Ground, kind.Burst) = (KnownGround(line, kind.Sprite[7..]), 1);
        else if (kind.Sprite.StartsWith("figure."))
            kind.Figure = kind.Sprite[7..];
        foreach (var word in line.Words[1..])
        {
            var parts = word.Split('=');
            switch (parts[0])
            {
                case "tint": isTinted = true; break;
                case "colour": kind.Color = new Vector4(line.ColourOf(parts[1]), 1f); break;
                case "sound": kind.Sound = parts[1]; break;
                case "does": kind.Clip = Enum.TryParse<Clip>(parts[1], ignoreCase: true, out var clip) ? clip
                    : throw line.Mistake($"nobody can \"{parts[1]}\""); break;
                case var name when words.TryGetValue(name, out var say): say(kind, parts.Length == 2 ? line.NumberOf(parts[1]) : 0f); break;
                default: throw line.Mistake($"a layer has no \"{parts[0]}\"; see the head of the file");
            }
        }
        // The file gives the height of the throw. This gravity makes the particle land when its life ends.
        if (kind.IsTossed)
            kind.Gravity *= 8f / (kind.Life * kind.Life);
        return (kind, isTinted);
    }

    /// <summary>
    /// An element: its colour, the effects of its two skills and of their arrival, its ground, and the words that select it.
    /// </summary>
    sealed record Element(Vector4 Colour, string[] Skills, string Ground, string[] Words);
}
