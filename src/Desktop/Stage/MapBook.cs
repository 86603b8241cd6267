namespace Quillmark.Desktop;

/// <summary>A ground as content/Maps describes it.</summary>
sealed class MapText
{
    public string Name = "";
    public Vector3[] Grass = [], Road = [];
    public Vector3 Edge, Stone, Light = Vector3.One;

    /// <summary>Colours of the light on a fight and of the shade beside it; null for those of a usual day.</summary>
    public Vector3? Glow, Dusk;

    /// <summary>What drifts through the air.</summary>
    public string Air = "none";
    public float RoadMiddle = 4.7f, RoadSwing = 1f, RoadLength = 0.4f, RoadPhase, RoadWidth = 1f;

    /// <summary>Degrees from which the ground is seen, and the factor by which this shortens its depth.</summary>
    public float Pitch { get; set => (field, Tilt) = (value, MathF.Sin(value * Space.DegToRad)); }
    public float Tilt { get; private set; }

    public MapText() => Pitch = 50f;

    /// <summary>Whether the road widens towards a wall's gate at the lower edge. Otherwise it runs on, paved all the way.</summary>
    public bool HasGate = true;

    /// <summary>Whether grass, flowers and pebbles are painted.</summary>
    public bool HasPlants = true;

    /// <summary>How brightly lamps light up their surroundings.</summary>
    public float Lamps = 0.3f;

    /// <summary>The SVG text of a drawing on the ground, in pixels of the view; null for none.</summary>
    public string? Floor;

    /// <summary>Pixel row of the view where the ground ends and the sky begins.</summary>
    public float Horizon = float.MinValue;

    /// <summary>Number of views that a street is long, one below the other; each is a painting of its own.</summary>
    public int Parts = 1;

    /// <summary>Pixel rows of the view at which a street's wall may stand: it moves outwards when the town hall is raised.</summary>
    public float[] Ramparts = [];
    public Vector3[] Sky = [], Hills = [];
    public float HillHeight = 1f;
    public (Vector2 Place, float Radius, bool HasRays) Sun = (new Vector2(565f, 131f), 29f, false);
    public List<(Vector2 From, Vector2 To, float Width)> Lanes = [];
    public List<(string Kind, Vector2 Place, Vector2 Size)> Pools = [];
    public List<(string Figure, Vector2 Place, float Size)> Props = [];

    /// <summary>Whether fights take place here: not in streets, and not on grounds that are only looked at.</summary>
    public bool HasStage => Parts == 1 && Shadow != default;

    /// <summary>A cloth that lies on the ground: its middle, half of its width and height, and its colours.</summary>
    public (Vector2 Place, Vector2 Size, Vector3 Colour, Vector3 Hem)? Cloth;
    public List<(string Figure, int Count, float Size)> Scattered = [];

    /// <summary>Whether there is no ground, only clouds that pass far below.</summary>
    public bool IsSky;

    /// <summary>Things that pass in a sky, the farthest first. Depth is 0 far below, 1 at the fighters, and more above them.</summary>
    public (string Figure, Vector2 Place, float Size, float Depth)[] Drifting = [];

    /// <summary>The cliff in which the ground ends, and the deep below it; null for a ground without a cliff.</summary>
    public DeepText? Deep;

    /// <summary>Light that falls on a part of the ground.</summary>
    public List<(Vector3 Colour, float Strength, Vector2 Place, Vector2 Size)> Lights = [];

    /// <summary>Rays of light in the air, and where they come from.</summary>
    public List<(Vector3 Colour, float Strength, Vector2 From)> Rays = [];

    /// <summary>Length of a shadow per unit of height, across and towards the viewer; zero for light from everywhere.</summary>
    public Vector2 Shadow = new(1.5f, 0.35f);

    /// <summary>Coloured haze: dense at the row From, gone at the row To.</summary>
    public List<(Vector4 Colour, float From, float To)> Hazes = [];

    /// <summary>People who stand beside the fight and cheer, and things that float there, unless they are firm.</summary>
    public List<(string Figure, Vector2 Place, float Size, bool IsFirm)> Onlookers = [];

    /// <summary>Things in front of the fighters.</summary>
    public List<(string Figure, Vector2 Place, float Size)> Near = [];

    /// <summary>The object of the land's story, on the player's wall, with its figures when robbed and when won.</summary>
    public (string Figure, Vector2 Place, float Size, string Robbed, string Won)? Prize;

    /// <summary>Paintings that are likely to be seen soon after this one.</summary>
    public string[] Next = [];

    /// <summary>Returns a copy of this map for another place of the same land.</summary>
    public MapText Elsewhere(string name)
    {
        var place = (MapText)MemberwiseClone();
        (place.Name, place.Next) = (name, []);
        return place;
    }

    /// <summary>Returns this ground with the props, onlookers and light of another map. Props that are in their way are removed.</summary>
    public MapText With(MapText party)
    {
        const float room = 95f;
        var dressed = (MapText)MemberwiseClone();
        var brought = party.Props.FindAll(p => GroundPainter.OnGround(this, p.Place) >= 0f);
        dressed.Props = [.. Props.Where(own => !brought.Exists(p => Vector2.Distance(p.Place, own.Place) < room * p.Size)), .. brought];
        (dressed.Onlookers, dressed.Near, dressed.Prize) =
            (party.Onlookers.FindAll(p => GroundPainter.OnGround(this, p.Place) >= 0f), party.Near, party.Prize);
        (dressed.Cloth, dressed.Rays) = (party.Cloth, party.Rays);
        dressed.HasPlants &= party.HasPlants;
        (dressed.Light, dressed.Glow, dressed.Dusk) = (Light * party.Light, party.Glow, party.Dusk);
        return dressed;
    }

    /// <summary>Returns this map without a wall: road and props go on below, except for figures that occur only once.</summary>
    public MapText WithoutWall()
    {
        const float wall = 880f, onward = 700f;
        var open = (MapText)MemberwiseClone();
        open.HasGate = false;
        open.Props = [.. Props, .. Props.Where(p => p.Place.Y is > wall - onward and < 480f && p.Place.X is < 130f or > 590f)
            .Where(p => Props.Count(other => other.Figure == p.Figure) > 1)
            .Select(static p => (p.Figure, new Vector2(720f - p.Place.X, p.Place.Y + onward), p.Size))];
        return open;
    }
}

/// <summary>
/// A cliff in which a ground ends, Rim figure heights beyond the road and Height pixels high. Tones are those of the deep, from the lowest.
/// </summary>
sealed record DeepText(string Kind, float Rim, float Height, Vector3[] Tones, Vector3 Cliff);

/// <summary>The tint of all colours at an hour of the day, and the brightness of the lamps.</summary>
readonly record struct HourText(float Hour, Vector3 Tone, float Lamps);

sealed class WallText
{
    public Dictionary<string, Vector3> Palette = [];
}

static class MapBook
{
    /// <summary>Reads a line of a map. The first line of its kind replaces all entries that were copied from another map.</summary>
    delegate void Reader(MapText map, TextLine line, bool isFirst);

    static readonly Dictionary<string, Reader> lines = new()
    {
        ["road"] = static (map, line, _) => (map.RoadMiddle, map.RoadSwing, map.RoadLength, map.RoadPhase, map.RoadWidth) =
            (line.NumberAt(1), line.NumberAt(2), line.NumberAt(3), line.NumberAt(4), line.NumberAt(5)),
        ["lane"] = static (map, line, isFirst) => Add(ref map.Lanes, isFirst, (Place(line, 1), Place(line, 3), line.NumberAt(5))),
        ["pool"] = static (map, line, isFirst) =>
        {
            if (line[1] == "none")
                map.Pools = [];
            else
                Add(ref map.Pools, isFirst, (line[1], Place(line, 2), Place(line, 4)));
        },
        ["sky"] = static (map, line, _) => (map.Horizon, map.Sky, map.Hills, map.HillHeight) =
            (line.NumberAt(1), Colours(line, line[2]), Colours(line, line[3]), line.Words.Length > 4 ? line.NumberAt(4) : 1f),
        ["sun"] = static (map, line, _) => map.Sun = (Place(line, 1), line.NumberAt(3), line.Words.Contains("rays")),
        ["prop"] = static (map, line, isFirst) =>
        {
            var (count, step) = line.Words.Length > 5 ? ((int)line.NumberAt(5), Place(line, 6)) : (1, default);
            for (var i = 0; i < count; i++)
                Add(ref map.Props, isFirst && i == 0, (line[1], Place(line, 2) + i * step, line.NumberAt(4)));
        },
        ["drift"] = static (map, line, _) => map.Drifting = [.. map.Drifting
            .Append((line[1], Place(line, 2), line.NumberAt(4), line.NumberAt(5))).OrderBy(static d => d.Item4)],
        ["haze"] = static (map, line, isFirst) =>
            Add(ref map.Hazes, isFirst, (new Vector4(line.ColourOf(line[1]), line.NumberAt(2)), line.NumberAt(3), line.NumberAt(4))),
        ["deep"] = static (map, line, _) =>
            map.Deep = new DeepText(line[1], line.NumberAt(2), line.NumberAt(3), Colours(line, line[4]), line.ColourOf(line[5])),
        ["light"] = static (map, line, isFirst) =>
            Add(ref map.Lights, isFirst, (line.ColourOf(line[1]), line.NumberAt(2), Place(line, 3), Place(line, 5))),
        ["rays"] = static (map, line, isFirst) => Add(ref map.Rays, isFirst, (line.ColourOf(line[1]), line.NumberAt(2), Place(line, 3))),
        ["cloth"] = static (map, line, _) => map.Cloth = (Place(line, 1), Place(line, 3), line.ColourOf(line[5]), line.ColourOf(line[6])),
        ["onlooker"] = static (map, line, isFirst) =>
            Add(ref map.Onlookers, isFirst, (line[1], Place(line, 2), line.NumberAt(4), line.Words.ElementAtOrDefault(5) == "firm")),
        ["near"] = static (map, line, isFirst) => Add(ref map.Near, isFirst, (line[1], Place(line, 2), line.NumberAt(4))),
        ["prize"] = static (map, line, _) => map.Prize = (line[1], Place(line, 2), line.NumberAt(4),
            line.Words.ElementAtOrDefault(5) ?? line[1], line.Words.ElementAtOrDefault(6) ?? line[1]),
        ["next"] = static (map, line, _) => map.Next = line.Words[1..],
        ["ramparts"] = static (map, line, _) => map.Ramparts = [.. line.Words.Skip(1).Select((_, i) => line.NumberAt(i + 1))],
        ["scatter"] = static (map, line, isFirst) => Add(ref map.Scattered, isFirst, (line[1], (int)line.NumberAt(2), line.NumberAt(3))),
    };

    static void Add<T>(ref List<T> list, bool isFirst, T thing) => (list = isFirst ? [] : list).Add(thing);

    static Vector2 Place(TextLine line, int at) => new(line.NumberAt(at), line.NumberAt(at + 1));

    public static (Dictionary<string, MapText> Maps, Dictionary<string, WallText> Walls, List<HourText> Hours) Load(string folder)
    {
        var hours = new List<HourText>();
        var maps = new Dictionary<string, MapText>();
        var walls = new Dictionary<string, WallText>();
        MapText? map = null;
        var own = new HashSet<string>();
        foreach (var line in ContentText.Read(folder, "maps.txt"))
            switch (line.Words[0])
            {
                case "map":
                    var place = ReadMap(line, maps, folder);
                    // The places of a land stand in the order in which the player reaches them.
                    if (map is { Next: [] } && line[2].StartsWith("like=", StringComparison.Ordinal))
                        map.Next = ["ground:" + place.Name];
                    maps[place.Name] = map = place;
                    own.Clear();
                    break;
                case "wall":
                    walls[line[1]] = ReadWall(line);
                    break;
                case "hour":
                    hours.Add(new HourText(line.NumberAt(1), line.ColourOf(line[2]), line.NumberAt(3)));
                    break;
                case var kind when map != null && lines.TryGetValue(kind, out var read):
                    read(map, line, own.Add(kind));
                    break;
                default:
                    throw line.Mistake($"expected map, wall, hour, {string.Join(", ", lines.Keys)}, not \"{line.Words[0]}\"");
            }
        return (maps, walls, hours);
    }

    /// <summary>The settings in a map's first line, by name.</summary>
    static readonly Dictionary<string, Action<MapText, TextLine, string>> settings = new()
    {
        ["grass"] = static (map, line, value) => map.Grass = Colours(line, value),
        ["road"] = static (map, line, value) => map.Road = Colours(line, value),
        ["edge"] = static (map, line, value) => map.Edge = line.ColourOf(value),
        ["stone"] = static (map, line, value) => map.Stone = line.ColourOf(value),
        ["light"] = static (map, line, value) => map.Light = line.VectorOf(value),
        ["shadow"] = static (map, line, value) => map.Shadow = line.VectorOf(value).AsVector2(),
        ["glow"] = static (map, line, value) => map.Glow = line.ColourOf(value),
        ["dusk"] = static (map, line, value) => map.Dusk = line.ColourOf(value),
        ["air"] = static (map, _, value) => map.Air = value,
        ["pitch"] = static (map, line, value) => map.Pitch = line.NumberOf(value),
        ["sky"] = static (map, _, value) => map.IsSky = value != "none",
        ["gate"] = static (map, _, value) => map.HasGate = value != "none",
        ["parts"] = static (map, line, value) => map.Parts = (int)line.NumberOf(value),
        ["plants"] = static (map, _, value) => map.HasPlants = value != "none",
        ["lamps"] = static (map, line, value) => map.Lamps = line.NumberOf(value),
    };

    static MapText ReadMap(TextLine line, Dictionary<string, MapText> others, string folder)
    {
        var map = new MapText { Name = line[1] };
        foreach (var (name, value) in line.SettingsFrom(2))
            switch (name)
            {
                case "like": map = Other(value).Elsewhere(map.Name); break;
                case "isles": map.Drifting = Other(value).Drifting; break;
                case "floor": map.Floor = value == "none" ? null : Drawing(value); break;
                case var _ when settings.TryGetValue(name, out var set): set(map, line, value); break;
                default: throw line.Mistake($"a map has no \"{name}\"; it has like, isles, floor, {string.Join(", ", settings.Keys)}");
            }
        return map.Grass.Length == 3 && map.Road.Length == 2 ? map
            : throw line.Mistake("a map wants three colours of grass and two of road");

        MapText Other(string like) => others.GetValueOrDefault(like) ?? throw line.Mistake($"there is no map \"{like}\" above");

        string Drawing(string file) => File.Exists($"{folder}/{file}.svg") ? File.ReadAllText($"{folder}/{file}.svg")
            : throw line.Mistake($"there is no {file}.svg beside this file");
    }

    static WallText ReadWall(TextLine line)
    {
        var wall = new WallText();
        foreach (var (name, value) in line.SettingsFrom(2))
        {
            var colours = Colours(line, value);
            for (var i = 0; i < colours.Length; i++)
                wall.Palette[colours.Length == 1 ? name : $"{name}{i + 1}"] = colours[i];
        }
        return wall;
    }

    static Vector3[] Colours(TextLine line, string list) => [.. list.Split(',').Select(c => line.ColourOf(c))];
}
