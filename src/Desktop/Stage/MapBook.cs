namespace Quillmark.Desktop;

using System.Globalization;

/// <summary>A ground as content/Maps describes it.</summary>
sealed class MapText
{
    public string Name = "";
    public Vector3[] Grass = [], Road = [];
    public Vector3 Edge, Stone, Light = Vector3.One;

    /// <summary>The colours of the light in which one fights, and of the shade beside it. Null for those of the day.</summary>
    public Vector3? Glow, Dusk;

    /// <summary>What drifts through the air.</summary>
    public string Air = "none";
    public float RoadMiddle = 4.7f, RoadSwing = 1f, RoadLength = 0.4f, RoadPhase, RoadWidth = 1f;

    /// <summary>Degrees from which the ground is seen.</summary>
    public float Pitch = 50f;

    /// <summary>The road widens towards a wall's gate at the lower edge; else it runs on, paved all the way.</summary>
    public bool HasGate = true;

    /// <summary>Grass, flowers and pebbles.</summary>
    public bool HasPlants = true;

    /// <summary>How far lamps light up their surroundings.</summary>
    public float Lamps = 0.3f;

    /// <summary>Drawings in pixels of the view, from content/Maps: one that is all there is, like a stage's set, and one that only lies on the ground. Null for most places.</summary>
    public string? Set, Floor;

    /// <summary>Pixel row of the view where the ground ends and the sky begins.</summary>
    public float Horizon = float.MinValue;

    /// <summary>A street goes on for so many views, one below the other; each is a painting of its own.</summary>
    public int Parts = 1;

    /// <summary>Pixel rows of the view at which a street's wall may stand: it moves outwards.</summary>
    public float[] Ramparts = [];
    public Vector3[] Sky = [], Hills = [];
    public float HillHeight = 1f;
    public (Vector2 Place, float Radius, bool HasRays) Sun = (new Vector2(565f, 131f), 29f, false);
    public List<(Vector2 From, Vector2 To, float Width)> Lanes = [];
    public List<(string Kind, Vector2 Place, Vector2 Size)> Pools = [];
    public List<(string Figure, Vector2 Place, float Size)> Props = [];

    /// <summary>Somebody fights here: all but streets, and what one only looks at.</summary>
    public bool HasStage => Parts == 1 && Shadow != default;

    /// <summary>Laid over the ground: its middle, and half of its width and height.</summary>
    public (Vector2 Place, Vector2 Size, Vector3 Colour, Vector3 Hem)? Cloth;
    public List<(string Figure, int Count, float Size)> Scattered = [];

    /// <summary>In place of a ground there are clouds far below, and they pass.</summary>
    public bool IsSky;

    /// <summary>What passes below those who fly, the farthest first. Depths: 0 far below, 1 as near as the fighters, more above them.</summary>
    public (string Figure, Vector2 Place, float Size, float Depth)[] Drifting = [];

    /// <summary>Where the ground ends in a cliff, and what lies below. Null where it goes on for ever.</summary>
    public DeepText? Deep;

    /// <summary>Light that falls on a part of the ground.</summary>
    public List<(Vector3 Colour, float Strength, Vector2 Place, Vector2 Size)> Lights = [];

    /// <summary>Light that one sees in the air, and where it comes from.</summary>
    public List<(Vector3 Colour, float Strength, Vector2 From)> Rays = [];

    /// <summary>How far the shadow of something reaches for each height of it, across and towards whoever looks. None where light comes from everywhere.</summary>
    public Vector2 Shadow = new(1.5f, 0.35f);

    /// <summary>Air that has a colour: full at one row, and nothing at the other.</summary>
    public List<(Vector4 Colour, float From, float To)> Hazes = [];

    /// <summary>Who stands or floats beside the fight, and moves, unless he stands firm.</summary>
    public List<(string Figure, Vector2 Place, float Size, bool IsFirm)> Onlookers = [];

    /// <summary>What stands between the fight and who looks at it.</summary>
    public List<(string Figure, Vector2 Place, float Size)> Near = [];

    /// <summary>What the land's tale is about: it stands on the player's wall.</summary>
    public (string Figure, Vector2 Place, float Size, string Robbed, string Won)? Prize;

    /// <summary>Paintings that are likely to be seen soon after this one.</summary>
    public string[] Next = [];

    /// <summary>Another place of the same land.</summary>
    public MapText Elsewhere(string name)
    {
        var place = (MapText)MemberwiseClone();
        (place.Name, place.Next) = (name, []);
        return place;
    }

    /// <summary>The same ground with what another map has on it, and in its light. Whatever stood in the way is put aside.</summary>
    public MapText With(MapText party)
    {
        const float room = 95f;
        var dressed = (MapText)MemberwiseClone();
        var brought = party.Props.FindAll(p => GroundPainter.OnGround(this, p.Place) >= 0f);
        dressed.Props = [.. Props.Where(own => !brought.Exists(p => Vector2.Distance(p.Place, own.Place) < room * p.Size)), .. brought];
        (dressed.Onlookers, dressed.Near, dressed.Prize) = (party.Onlookers.FindAll(p => GroundPainter.OnGround(this, p.Place) >= 0f), party.Near, party.Prize);
        (dressed.Cloth, dressed.Rays) = (party.Cloth, party.Rays);
        dressed.HasPlants &= party.HasPlants;
        (dressed.Light, dressed.Glow, dressed.Dusk) = (Light * party.Light, party.Glow, party.Dusk);
        return dressed;
    }

    /// <summary>The road goes on, and what grows beside it goes on, too. What there is only one of stays alone.</summary>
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
/// The ground reaches a rim beyond the road, in heights of a figure, and breaks off; the cliff is so many pixels high. Tones from the lowest.
/// </summary>
sealed record DeepText(string Kind, float Rim, float Height, Vector3[] Tones, Vector3 Cliff);

/// <summary>What an hour does to the colours, and how bright the lamps are then.</summary>
readonly record struct HourText(float Hour, Vector3 Tone, float Lamps);

sealed class WallText
{
    public Dictionary<string, Vector3> Palette = [];
}

static class MapBook
{
    public static (Dictionary<string, MapText> Maps, Dictionary<string, WallText> Walls, List<HourText> Hours) Load(string folder)
    {
        var hours = new List<HourText>();
        var maps = new Dictionary<string, MapText>();
        var walls = new Dictionary<string, WallText>();
        MapText? map = null;
        var own = new HashSet<string>();
        foreach (var line in ContentText.Read(folder, "maps.txt"))
        {
            var words = line.Words;
            float Number(int at) => line.NumberAt(at);
            // The first line of its kind takes the place of all that another map has given.
            List<T> Own<T>(List<T> list) => own.Add(words[0]) ? [] : list;
            switch (words[0])
            {
                case "map":
                    var place = ReadMap(line, maps, folder);
                    // The places of a land stand in the order in which one comes there.
                    if (map is { Next: [] } && words[2].StartsWith("like=", StringComparison.Ordinal))
                        map.Next = ["ground:" + place.Name];
                    maps[place.Name] = map = place;
                    own.Clear();
                    break;
                case "wall":
                    walls[words[1]] = ReadWall(line);
                    break;
                case "hour":
                    hours.Add(new HourText(Number(1), line.ColourOf(words[2]), Number(3)));
                    break;
                case "road" when map != null:
                    (map.RoadMiddle, map.RoadSwing, map.RoadLength, map.RoadPhase, map.RoadWidth) =
                        (Number(1), Number(2), Number(3), Number(4), Number(5));
                    break;
                case "lane" when map != null:
                    (map.Lanes = Own(map.Lanes)).Add((new Vector2(Number(1), Number(2)), new Vector2(Number(3), Number(4)), Number(5)));
                    break;
                case "pool" when map != null && words[1] == "none":
                    map.Pools = [];
                    break;
                case "pool" when map != null:
                    (map.Pools = Own(map.Pools)).Add((words[1], new Vector2(Number(2), Number(3)), new Vector2(Number(4), Number(5))));
                    break;
                case "sky" when map != null:
                    map.Horizon = Number(1);
                    (map.Sky, map.Hills, map.HillHeight) =
                        (Colours(line, words[2]), Colours(line, words[3]), words.Length > 4 ? Number(4) : 1f);
                    break;
                case "sun" when map != null:
                    map.Sun = (new Vector2(Number(1), Number(2)), Number(3), words.Contains("rays"));
                    break;
                case "prop" when map != null:
                    map.Props = Own(map.Props);
                    for (var i = 0; i < (words.Length > 5 ? (int)Number(5) : 1); i++)
                        map.Props.Add((words[1], new Vector2(Number(2), Number(3)) + (i == 0 ? default : i * new Vector2(Number(6), Number(7))), Number(4)));
                    break;
                case "drift" when map != null:
                    map.Drifting = [.. map.Drifting.Append((words[1], new Vector2(Number(2), Number(3)), Number(4), Number(5)))
                        .OrderBy(static d => d.Item4)];
                    break;
                case "haze" when map != null:
                    (map.Hazes = Own(map.Hazes)).Add((new Vector4(line.ColourOf(words[1]), Number(2)), Number(3), Number(4)));
                    break;
                case "deep" when map != null:
                    map.Deep = new DeepText(words[1], Number(2), Number(3), Colours(line, words[4]), line.ColourOf(words[5]));
                    break;
                case "light" when map != null:
                    (map.Lights = Own(map.Lights)).Add((line.ColourOf(words[1]), Number(2), new Vector2(Number(3), Number(4)), new Vector2(Number(5), Number(6))));
                    break;
                case "rays" when map != null:
                    (map.Rays = Own(map.Rays)).Add((line.ColourOf(words[1]), Number(2), new Vector2(Number(3), Number(4))));
                    break;
                case "cloth" when map != null:
                    map.Cloth = (new Vector2(Number(1), Number(2)), new Vector2(Number(3), Number(4)), line.ColourOf(words[5]), line.ColourOf(words[6]));
                    break;
                case "onlooker" when map != null:
                    (map.Onlookers = Own(map.Onlookers)).Add((words[1], new Vector2(Number(2), Number(3)), Number(4), words.Length > 5 && words[5] == "firm"));
                    break;
                case "near" when map != null:
                    (map.Near = Own(map.Near)).Add((words[1], new Vector2(Number(2), Number(3)), Number(4)));
                    break;
                case "prize" when map != null:
                    map.Prize = (words[1], new Vector2(Number(2), Number(3)), Number(4), words.ElementAtOrDefault(5) ?? words[1], words.ElementAtOrDefault(6) ?? words[1]);
                    break;
                case "next" when map != null:
                    map.Next = words[1..];
                    break;
                case "ramparts" when map != null:
                    map.Ramparts = [.. words.Skip(1).Select((_, i) => Number(i + 1))];
                    break;
                case "scatter" when map != null:
                    (map.Scattered = Own(map.Scattered)).Add((words[1], (int)Number(2), Number(3)));
                    break;
                default:
                    throw line.Mistake($"expected map, road, lane, pool, sky, sun, prop, drift, deep, light, rays, cloth, haze, onlooker, near, prize, scatter, ramparts, next, wall or hour, not \"{words[0]}\"");
            }
        }
        return (maps, walls, hours);
    }

    static MapText ReadMap(TextLine line, Dictionary<string, MapText> others, string folder)
    {
        var map = new MapText { Name = line.Words[1] };
        foreach (var (name, value) in line.SettingsFrom(2))
            switch (name)
            {
                case "like": map = (others.GetValueOrDefault(value) ?? throw line.Mistake($"there is no map \"{value}\" above")).Elsewhere(map.Name); break;
                case "grass": map.Grass = Colours(line, value); break;
                case "road": map.Road = Colours(line, value); break;
                case "edge": map.Edge = line.ColourOf(value); break;
                case "stone": map.Stone = line.ColourOf(value); break;
                case "light":
                    var parts = value.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
                    map.Light = new Vector3(parts[0], parts[1], parts[2]);
                    break;
                case "shadow":
                    var way = value.Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
                    map.Shadow = new Vector2(way[0], way[1]);
                    break;
                case "glow": map.Glow = line.ColourOf(value); break;
                case "dusk": map.Dusk = line.ColourOf(value); break;
                case "air": map.Air = value; break;
                case "isles":
                    map.Drifting = (others.GetValueOrDefault(value) ?? throw line.Mistake($"there is no map \"{value}\" above")).Drifting;
                    break;
                case "pitch": map.Pitch = line.NumberOf(value); break;
                case "sky": map.IsSky = value != "none"; break;
                case "gate": map.HasGate = value != "none"; break;
                case "parts": map.Parts = (int)line.NumberOf(value); break;
                case "floor" when value == "none": map.Floor = null; break;
                case "set" or "floor":
                    var drawing = File.Exists($"{folder}/{value}.svg") ? File.ReadAllText($"{folder}/{value}.svg") : throw line.Mistake($"there is no {value}.svg beside this file");
                    (name == "set" ? ref map.Set : ref map.Floor) = drawing;
                    break;
                case "plants": map.HasPlants = value != "none"; break;
                case "lamps": map.Lamps = line.NumberOf(value); break;
                default: throw line.Mistake($"a map has no \"{name}\"; it has like, grass, road, edge, stone, light, shadow, glow, dusk, air, sky, isles, pitch, gate, parts, set, floor, plants, lamps");
            }
        return map.Grass.Length == 3 && map.Road.Length == 2 ? map
            : throw line.Mistake("a map wants three colours of grass and two of road");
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
