namespace Quillmark.Desktop;

using System.Globalization;

/// <summary>The kind of body, which decides how a figure moves: the rigs of content/Figures.</summary>
enum Rig : byte
{
    Human,
    Blob,
    Quad,
    Crawl,
    Fly,
    Ball,

    /// <summary>Keeps still: houses and other things.</summary>
    Static,
}

/// <summary>A figure as its text describes it, before it has a mesh.</summary>
sealed class FigureText(string name, string kind)
{
    public string Name { get; private set; } = name;

    /// <summary>"hero", "monster" or "prop".</summary>
    public string Kind => kind;
    public Rig Rig;

    /// <summary>Whole height (a hero is about 1), width of body and limbs, size of the head.</summary>
    public float Height = 1f, Bulk = 1f, Head = 1f;

    /// <summary>Length added to the neck.</summary>
    public float Neck;

    /// <summary>Length added to the legs, so that they show below a coat.</summary>
    public float Legs;

    /// <summary>The pivot of a gun that is mounted on a machine. The pilot has a hand on the gun.</summary>
    public Vector3? Mount;

    /// <summary>Height at which the figure floats.</summary>
    public float Hover;

    /// <summary>Degrees by which the arms stand out from the body.</summary>
    public float Arm = 34f;

    /// <summary>Radius of the contact shadow.</summary>
    public float Radius = 0.28f;

    /// <summary>How far the figure lights its surroundings at night.</summary>
    public float Lamp;

    /// <summary>Whether the figure lights the ground of a painting, and whether a halo is around it.</summary>
    public bool LightsGround, HasHalo;

    /// <summary>Factor for the width of the shadow on a painting: a tree is broader above than at its foot.</summary>
    public float Shade = 1f;

    /// <summary>Share of a growth that is drawn: a commander in his burst is twice as large, which would hide the field.</summary>
    public float Swell = 1f;

    /// <summary>Whether the figure lies flat on the ground, so that units walk on it and it hides none.</summary>
    public bool Lies;

    /// <summary>Whether the figure has a rider, whose face its portrait shows.</summary>
    public bool IsRidden;

    /// <summary>Where a portrait finds the face, as a share of the height. 0 means: where all figures of this rig have it.</summary>
    public float Face;

    /// <summary>The most degrees that the figure turns away from the viewer. Heroes never show a plain back.</summary>
    public float Turn = kind == "hero" ? 118f : 180f;
    public string Attack = "swing";

    public bool IsArcher => Attack == "shoot";

    /// <summary>Whether the archer has a bow in the off hand; otherwise there is a gun in the weapon hand.</summary>
    public bool HasBow => IsArcher && Parts.Exists(static part => part.Line.Words[0] == "off");

    /// <summary>Whether the jaws are always open, so that the figure needs no other open mouth.</summary>
    public bool Gapes;

    /// <summary>Whether a great blow lifts the hat off the head.</summary>
    public bool HasLooseHat;

    /// <summary>Whether the figure wears the crown of the most dangerous enemy, and whether it has a crown of its own.</summary>
    public bool HasCrown, IsKing;

    /// <summary>Whether the figure holds a shield, whose face is turned to the viewer.</summary>
    public bool HasShield;

    /// <summary>Whether the weapon is broad and flat. Its face is turned to the viewer in every swing.</summary>
    public bool HasFlatWeapon;

    /// <summary>Whether the off hand holds something other than a bow.</summary>
    public bool HasSecond => !HasBow && Parts.Exists(static part => part.Line.Words[0] == "off");

    /// <summary>Whether both hands are empty.</summary>
    public bool IsUnarmed => !Parts.Exists(static part => part.Line.Words[0] is "wpn" or "off");

    /// <summary>Whether the weapon is as large as the head: raised like a sword, it would hide the face.</summary>
    public bool Lugs;

    /// <summary>Whether the weapon is thick near the hand.</summary>
    public bool HoldsShort;

    /// <summary>Whether a stiff skirt is around the legs, which come out below it.</summary>
    public bool HasGown;

    /// <summary>The mark of the figure's blows: "cut", "crush", "thrust" or "claws". The weapon's kit or the figure sets it.</summary>
    public string Mark
    {
        get => field ?? (Rig is Rig.Quad or Rig.Crawl or Rig.Fly ? "claws" : "cut");
        set;
    }

    /// <summary>What the figure is made of: bits of it fly off at a blow (picture "bit.…"). Empty for cloth.</summary>
    public string Made = "";
    public Dictionary<string, Vector3> Palette { get; private set; } = [];
    public List<PartLine> Parts { get; private set; } = [];

    /// <summary>Parts of what the figure has between its teeth.</summary>
    public IReadOnlyList<PartLine> Mouthful { get; private set; } = [];

    /// <summary>
    /// Returns a copy in other clothes: blue becomes red, red green, gold the colour of the sea, and violet green, as it would turn to mud.
    /// Skin, hair and steel stay.
    /// </summary>
    public FigureText InOtherCloth(string name)
    {
        var twin = Copy(name, []);
        foreach (var (part, colour) in Palette)
            if (part is "main" or "trim" or "red" or "gold" or "dark")
                twin.Palette[part] = colour.Z > colour.X && colour.X > colour.Y
                    ? new Vector3(colour.Y, colour.Z, colour.X)
                    : new Vector3(colour.Z, colour.X, colour.Y);
        return twin;
    }

    public FigureText With(string name, IEnumerable<PartLine> around)
    {
        var (adorned, size) = (Copy(name, []), Radius > 0f ? Radius : 1f);
        adorned.Parts.AddRange(around.Select(part => part with { Shift = part.Shift * size, Size = part.Size * size }));
        return adorned;
    }

    public FigureText Copy(string name, IReadOnlyList<PartLine> mouthful)
    {
        var copy = (FigureText)MemberwiseClone();
        (copy.Name, copy.Mouthful, copy.Palette, copy.Parts) = (name, mouthful, new(Palette), [.. Parts]);
        return copy;
    }
}

/// <summary>A part's line, with the place and size that its kit has in the figure.</summary>
readonly record struct PartLine(TextLine Line)
{
    public Vector3 Shift { get; init; }
    public float Size { get; init; } = 1f;
}

/// <summary>
/// Reads content/Figures. One line is one thing:
/// <code>
/// base skin=F0BE92 ..          colours that every figure begins with
/// path leaf M32 2 C ..         an outline in a box of 64, for plates and icons
/// rig human                    then lines "joint parent x,y,z"
/// kit face                     then part lines, to be used by many
/// kit wpn.hammer mark=crush    a weapon, and what its blows leave
/// kit wpn.fan short=yes        a weapon that is thick near the hand, and would hide the face of a struck figure
/// kit mb.owl made=feather      a body, and what it is made of
/// kit mx.crown hat=loose       a hat that a great blow lifts off the head
/// hero name crown=own          a figure with its own crown, which gets no other one as a leader
/// kit off.round shield=yes     a shield, whose face is turned to the viewer in a fight
/// hero name h=1.04 bulk=1.1 atk=swing      (or monster, prop)
/// prop name shade=1.5          a shadow that is broader than the foot, as that of a tree
/// prop name light=halo         lights the ground of a painting; light=open does so without a halo
///  pal main=C93C4A trim=F3BE4E             its own colours
///  use legs body.mail arms face            kits
///  use window@-.7,.8,.7 window@.7,.8,.7*.8  kits at a place and in a size
///  head ball .5,.4,.4 @0,.2,0 $metal       parts: joint, shape, numbers, @place, ^turn, $colour, flags
///  head plate wing .3,.3 $white uncrowned   a part that is left out when the figure wears a crown
/// </code>
/// </summary>
sealed class FigureBook
{
    readonly Dictionary<string, List<PartLine>> kits = [];
    readonly Dictionary<string, TextLine> kitLines = [];
    readonly Dictionary<string, FigureText> figures = [];
    readonly Dictionary<string, Figure?> built = [];
    readonly Dictionary<string, Vector3> baseColours = [];

    /// <summary>Separates a figure's name from that of the kit in its mouth.</summary>
    const char MouthfulMark = '&';

    /// <summary>Separates a house's name from that of the kit around it, which is scaled to the house's width.</summary>
    const char Adorned = '+';

    /// <summary>Follows the name of a figure that wears the crown.</summary>
    public const char Crowned = '^';

    public Dictionary<string, string> Paths { get; } = [];
    public Dictionary<Rig, List<PartLine>> Rigs { get; } = [];
    public IReadOnlyDictionary<string, FigureText> Figures => figures;

    /// <summary>Returns the parts of a kit, or none if there is no such kit.</summary>
    public IReadOnlyList<PartLine> Kit(string name) => kits.GetValueOrDefault(name) ?? [];

    /// <summary>The parts of the crown, for a ring with a radius of 1.</summary>
    public IReadOnlyList<PartLine> Crown => kits.GetValueOrDefault("crown") ?? [];

    /// <summary>Returns a figure, always the same instance for a name. Null, with one line in the log, if there is none.</summary>
    public Figure? Find(string name)
    {
        if (built.TryGetValue(name, out var known))
            return known;
        built[name] = null;
        var (who, mouthful) = name.Split(MouthfulMark) is [var first, var kit] ? (first, kits.GetValueOrDefault(kit)) : (name, null);
        (who, var hasCrown) = (who.TrimEnd(Crowned), who.EndsWith(Crowned));
        (who, var around) = who.Split(Adorned) is [var house, var dress] ? (house, kits.GetValueOrDefault(dress)) : (who, null);
        var text = figures.GetValueOrDefault(who.TrimEnd(FigureRenderer.Twin[0]));
        if (text == null)
        {
            if (name != "")
                Log.Error($"There is no figure \"{name}\"");
            return null;
        }
        try
        {
            if (who != text.Name)
                text = text.InOtherCloth(who);
            if (around != null)
                text = text.With(name, around);
            if (hasCrown)
            {
                text = text.Copy(who + Crowned, []);
                text.HasCrown = true;
                text.Parts.RemoveAll(static part => part.Line.Words.Contains("uncrowned"));
            }
            return built[name] = new Figure(mouthful == null ? text : text.Copy(name, mouthful), this);
        }
        catch (ContentException mistake)
        {
            Log.Error(mistake.Message);
            return null;
        }
    }

    /// <summary>Returns the figure with a kit between its teeth; null while that mesh is built.</summary>
    public Figure? FindBiting(Figure free, string kit)
    {
        // Called in each picture: the last answer is kept.
        if (free.WithMouthful.Kit != kit)
            free.WithMouthful = (kit, Find($"{free.Text.Name}{MouthfulMark}{kit}"));
        return free.WithMouthful.Figure is { } figure && figure.Prepare() ? figure : null;
    }

    /// <summary>Returns the figure with the crown on; null while that mesh is built, and for a figure with its own crown.</summary>
    public Figure? FindCrowned(Figure free) =>
        !free.Text.IsKing && (free.Crowned ??= Find(free.Text.Name + Crowned)) is { } figure && (Novelty.Waits || figure.Prepare())
            ? figure : null;

    /// <summary>Releases all meshes. Those that are needed again are built again.</summary>
    public void Forget()
    {
        foreach (var figure in built.Values)
            figure?.Forget();
    }

    public static FigureBook Load(string folder)
    {
        var book = new FigureBook();
        // Parts first: the other files build on them.
        foreach (var file in Directory.GetFiles(folder, "*.txt").OrderBy(static f => !Path.GetFileName(f).StartsWith("parts"))
            .ThenBy(static f => f, StringComparer.Ordinal))
            book.Read(ContentText.Read(folder, Path.GetFileName(file)));
        return book;
    }

    public void Read(IEnumerable<TextLine> lines)
    {
        List<PartLine>? target = null;
        FigureText? figure = null;
        foreach (var line in lines)
        {
            var words = line.Words;
            switch (words[0])
            {
                case "base":
                    ReadColours(line, baseColours);
                    break;
                case "path":
                    Paths[words[1]] = string.Join(' ', words[2..]);
                    break;
                case "kit":
                    (figure, target) = (null, kits[line[1]] = []);
                    kitLines[line[1]] = line;
                    break;
                case "rig":
                    (figure, target) = (null, Rigs[RigOf(line, line[1])] = []);
                    break;
                case "hero" or "monster" or "prop":
                    figure = new FigureText(line[1], words[0]);
                    foreach (var (name, colour) in baseColours)
                        figure.Palette[name] = colour;
                    ReadMeasures(line, figure);
                    figures[figure.Name] = figure;
                    target = figure.Parts;
                    break;
                case "pal":
                    ReadColours(line, (figure ?? throw line.Mistake("\"pal\" belongs under a hero, monster or prop")).Palette);
                    break;
                case "use":
                    foreach (var word in words[1..])
                    {
                        if (figure != null && kitLines.TryGetValue(word, out var kit))
                            ReadMeasures(kit, figure);
                        (target ?? throw line.Mistake("\"use\" belongs under a figure or kit")).AddRange(Use(line, word));
                    }
                    break;
                default:
                    (target ?? throw line.Mistake($"expected kit, rig, hero, monster, prop, path or base, not \"{words[0]}\""))
                        .Add(new PartLine(line));
                    break;
            }
        }
    }

    /// <summary>Returns the parts of "kit", "kit@x,y,z" or "kit@x,y,z*size".</summary>
    IEnumerable<PartLine> Use(TextLine line, string word)
    {
        var parts = word.Split('@', '*');
        var kit = kits.GetValueOrDefault(parts[0])
            ?? throw line.Mistake($"there is no kit \"{parts[0]}\"; there are {string.Join(", ", kits.Keys)}");
        if (parts.Length == 1)
            return kit;
        var place = parts[1].Split(',').Select(line.NumberOf).ToArray();
        if (place.Length != 3)
            throw line.Mistake($"expected a place like @1,0,.5, not \"{parts[1]}\"");
        var shift = new Vector3(place[0], place[1], place[2]);
        var size = parts.Length > 2 ? line.NumberOf(parts[2]) : 1f;
        return kit.Select(part => part with { Shift = part.Shift * size + shift, Size = part.Size * size });
    }

    static void ReadColours(TextLine line, Dictionary<string, Vector3> colours)
    {
        foreach (var (name, colour) in line.SettingsFrom(1))
            colours[name] = line.ColourOf(colour);
    }

    static Rig RigOf(TextLine line, string name) => Enum.TryParse<Rig>(name, ignoreCase: true, out var rig) ? rig
        : throw line.Mistake($"there is no rig \"{name}\"; there are {string.Join(", ", Enum.GetNames<Rig>()).ToLowerInvariant()}");

    /// <summary>The settings that a figure's or kit's head line may have.</summary>
    static readonly Dictionary<string, Action<FigureText, TextLine, string>> measures = new()
    {
        ["rig"] = static (figure, line, value) => figure.Rig = RigOf(line, value),
        ["atk"] = static (figure, _, value) => figure.Attack = value,
        ["gapes"] = static (figure, _, value) => figure.Gapes = value == "yes",
        ["hat"] = static (figure, _, value) => figure.HasLooseHat = value == "loose",
        ["crown"] = static (figure, _, value) => figure.IsKing = value == "own",
        ["shield"] = static (figure, _, value) => figure.HasShield = value == "yes",
        ["flat"] = static (figure, _, value) => figure.HasFlatWeapon = value == "yes",
        ["lugs"] = static (figure, _, value) => figure.Lugs = value == "yes",
        ["short"] = static (figure, _, value) => figure.HoldsShort = value == "yes",
        ["gown"] = static (figure, _, value) => figure.HasGown = value == "yes",
        ["mark"] = static (figure, _, value) => figure.Mark = value,
        // The first kit counts: a pilot is struck as his plane is.
        ["made"] = static (figure, _, value) => figure.Made = figure.Made == "" ? value : figure.Made,
        ["h"] = static (figure, line, value) => figure.Height = line.NumberOf(value),
        ["bulk"] = static (figure, line, value) => figure.Bulk = line.NumberOf(value),
        ["swell"] = static (figure, line, value) => figure.Swell = line.NumberOf(value),
        ["lies"] = static (figure, _, value) => figure.Lies = value == "yes",
        ["ridden"] = static (figure, _, value) => figure.IsRidden = value == "yes",
        ["turn"] = static (figure, line, value) => figure.Turn = line.NumberOf(value),
        ["head"] = static (figure, line, value) => figure.Head = line.NumberOf(value),
        ["neck"] = static (figure, line, value) => figure.Neck = line.NumberOf(value),
        ["legs"] = static (figure, line, value) => figure.Legs = line.NumberOf(value),
        ["mount"] = static (figure, line, value) => figure.Mount = line.VectorOf(value),
        ["hover"] = static (figure, line, value) => figure.Hover = line.NumberOf(value),
        ["face"] = static (figure, line, value) => figure.Face = line.NumberOf(value),
        ["arm"] = static (figure, line, value) => figure.Arm = line.NumberOf(value),
        ["r"] = static (figure, line, value) => figure.Radius = line.NumberOf(value),
        ["lamp"] = static (figure, line, value) => figure.Lamp = line.NumberOf(value),
        ["shade"] = static (figure, line, value) => figure.Shade = line.NumberOf(value),
        ["light"] = static (figure, _, value) => (figure.LightsGround, figure.HasHalo) = (value is "open" or "halo", value == "halo"),
    };

    static void ReadMeasures(TextLine line, FigureText figure)
    {
        foreach (var (name, value) in line.SettingsFrom(2))
            if (measures.TryGetValue(name, out var set))
                set(figure, line, value);
            else
                throw line.Mistake($"a figure has no \"{name}\"; it has {string.Join(", ", measures.Keys)}");
    }
}
