namespace Quillmark.Desktop;

using System.Globalization;
using System.Runtime.InteropServices;
using SkiaSharp;
using Raylib_cs;

/// <summary>
/// Large images that are painted once and then copied to the screen: grounds with their props, and walls. They are cached on disk. Sizes
/// are in pixels of a battle view of 720 x 1280, times the scale.
/// </summary>
sealed class Paintings : IDisposable
{
    /// <summary>Size of a painting: larger than the view, for tall and for wide windows.</summary>
    public const int Width = 1040, Height = 1640;
    public const float ViewHeight = 1280f;

    /// <summary>Where the view's upper left corner lies in the painting.</summary>
    public static readonly Vector2 Origin = new((Width - 720) / 2f, (Height - 1280) / 2f);

    /// <summary>Pixels of the view for a unit of the field, and for a figure height of 1.</summary>
    public const float PixelsPerUnit = 25.6f, PixelsPerHeight = 76.8f;
    const float WallPitch = 50f;

    /// <summary>The rows of the view that a wall's painting covers.</summary>
    public const float WallTop = 850f, WallBottom = 1080f;

    /// <summary>Feet of the towers with the flags, in the view.</summary>
    public static readonly Vector2[] Turrets = [new(22f, 1022f), new(698f, 1022f)];

    /// <summary>Pixel row of the wall's outer foot in the view.</summary>
    const float WallFoot = 1056f;

    static readonly Vector3 rim = new(0.14f, 0.12f, 0.06f);
    static readonly Vector4 longShadow = new(0.12f, 0.07f, 0.26f, 0.08f);

    readonly FigureCache figures;
    readonly Pictures pictures;

    /// <summary>
    /// Paintings kept in memory: a street of three parts, its wall, and a ground for the interface. Others are read from disk again. The
    /// parts beside the view don't count.
    /// </summary>
    const int MostKept = 5;

    readonly Dictionary<(MapText Map, int Part), Task<SKBitmap>> grounds = [];
    readonly Dictionary<(MapText Map, int Part), Canvas> sketches = [];

    /// <summary>Frames after which an unused painting is dropped.</summary>
    const int Remembered = 100;

    /// <summary>The paintings in memory, the least recently used first. Seen is the frame in which a painting was last used.</summary>
    readonly List<(string Key, Canvas Canvas, int Seen, bool IsBeside)> painted = [];
    int frame;
    readonly Pose still = new();
    readonly DrawnStore store = new("paintings", SpriteSheet.Fingerprint(Device.AssetsPath + "/Maps", Device.AssetsPath + "/Figures"));
    readonly Dictionary<string, Task<PixelBlock?>> reading = [];

    public Paintings(FigureCache figures, Pictures pictures)
    {
        (this.figures, this.pictures) = (figures, pictures);
        (Maps, Walls, Hours) = MapBook.Load(Device.AssetsPath + "/Maps");
        foreach (var land in Maps.Values.Where(static m => m.HasGate && !m.IsSky).ToArray())
            Maps[land.Name + Open] = land.WithoutWall();
    }

    public Dictionary<string, MapText> Maps { get; }
    public Dictionary<string, WallText> Walls { get; }
    public List<HourText> Hours { get; }

    /// <summary>The map of "ground:name", or the first map for an unknown name; null for other paintings.</summary>
    public MapText? MapOf(string painting) =>
        !painting.StartsWith("ground:", StringComparison.Ordinal) ? null
            : Maps.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(painting.AsSpan(7), out var map) ? map
            : Dress(painting[7..]) ?? Maps.Values.First();

    /// <summary>The map for a name such as "meadow-feast": the ground "meadow", decorated with the map "feast".</summary>
    MapText? Dress(string name) =>
        name.LastIndexOf('-') is > 0 and var dash
            && Maps.TryGetValue(name[..dash], out var map) && Maps.TryGetValue(name[(dash + 1)..], out var party)
            ? Maps[name] = map.With(party) : null;

    /// <summary>Suffix of a map's name for its variant without a wall.</summary>
    const string Open = "-open";

    readonly Dictionary<(string Painting, bool HasWall, string Party), string> todays = [];

    /// <summary>Returns the name of the picture's painting, with suffixes for a missing wall and for a party.</summary>
    public string PaintingOf(PictureRenderer picture)
    {
        var (painting, hasWall, party) = (picture.Painting, picture.HasWall, picture.PartyMap);
        if (!todays.TryGetValue((painting, hasWall, party), out var today))
            todays[(painting, hasWall, party)] = today = painting
                + (!hasWall && MapOf(painting) is { HasGate: true, IsSky: false } ? Open : "") + (party == "" ? "" : $"-{party}");
        return today;
    }

    public WallText WallOf(string painting) => Walls.GetValueOrDefault(painting[(painting.IndexOf(':') + 1)..]) ?? Walls.Values.First();

    /// <summary>
    /// Returns the painting "ground:meadow" or "wall:stone", or the first ground or wall for an unknown name. A new ground takes about a
    /// second in the background; until then the sprite is empty, or the painting for the window's former size. Part numbers count the
    /// ground's own parts first, then those to its left, then those to its right, then the same again below.
    /// </summary>
    public Sprite Get(string name, float scale = 1f, int part = 0)
    {
        var key = KeyOf(name, scale, part);
        var place = painted.FindIndex(p => p.Key == key);
        if (place < 0 && !Novelty.Waits && Read(key) is { } read && (!read.IsCompleted || !Novelty.TakeTurn()))
            return FormerOf(key);
        var canvas = place >= 0 ? painted[place].Canvas : Load(key) ?? Make(name, key, scale, part);
        if (canvas == null)
            return FormerOf(key);
        if (place >= 0)
            painted.RemoveAt(place);
        painted.Add((key, canvas, frame, MapOf(name) is { } map && part >= map.Parts));
        return new Sprite(canvas.Texture, 0f, 0f, canvas.Width, canvas.Height);
    }

    /// <summary>Returns the painting for the window's former size if it is in memory, else an empty sprite.</summary>
    Sprite FormerOf(string key)
    {
        var former = painted.Find(p => p.Key.StartsWith(key[..(key.IndexOf('@') + 1)], StringComparison.Ordinal)).Canvas;
        return former == null ? default : new Sprite(former.Texture, 0f, 0f, former.Width, former.Height);
    }

    /// <summary>Returns a blurred ground without props. It is quick to paint and stands in for a painting that isn't ready yet.</summary>
    public Sprite SketchOf(MapText map, int part = 0)
    {
        const int coarse = 8, soft = 4;
        if (!sketches.TryGetValue((map, part), out var sketch))
        {
            using var _ = Cost.Of("sketch", map.Name);
            using var ground = GroundPainter.Paint(map, Width / coarse, Height / coarse, PixelsPerHeight / coarse,
                OriginOf(map, part) / coarse);
            // The deep below a cliff has an alpha of 0 and would be drawn black.
            foreach (ref var pixel in MemoryMarshal.Cast<byte, uint>(ground.GetPixelSpan()))
                pixel |= 0xFF000000;
            using var smooth = ground.Resize(new SKSizeI(ground.Width * soft, ground.Height * soft),
                new SKSamplingOptions(new SKCubicResampler(1f, 0f)));
            sketches[(map, part)] = sketch = new Canvas(smooth.Width, smooth.Height, pixels: smooth.GetPixelSpan());
        }
        return new Sprite(sketch.Texture, 0f, 0f, sketch.Width, sketch.Height);
    }

    /// <summary>Called once per frame: stops work that nobody asks for any more, and drops a painting that has long been unused.</summary>
    public void BeginDrawing()
    {
        frame++;
        if (work?.Seen < frame - 2)
            StopWork();
        if (painted.Count == 0 || painted[0].Seen > frame - Remembered)
            return;
        painted[0].Canvas.Dispose();
        painted.RemoveAt(0);
    }

    /// <summary>Returns a painting that may soon be in sight, or an empty sprite while it isn't read from disk. Never paints one.</summary>
    public Sprite Prepare(string name, float scale, int part) =>
        KeyOf(name, scale, part) is var key && (painted.Exists(p => p.Key == key) || Read(key) is { IsCompleted: true })
            ? Get(name, scale, part) : default;

    /// <summary>Starts to read or to paint what the first frame shows, while the window opens.</summary>
    public void Begin()
    {
        const string title = "title", wall = "wall:stone";
        if (Read(KeyOf("ground:" + title, 1f, 0)) == null)
            BeginGround(Maps[title], 0);
        Read(KeyOf(wall, 1f, 0));
    }

    /// <summary>
    /// Paints grounds that will soon be seen, one at a time, and stores them on disk. Includes the parts beside the view for a wide window,
    /// and the parts below it if asked. Returns whether all of them are there.
    /// </summary>
    public bool Foresee(ReadOnlySpan<string> names, float scale, bool isWide, bool goesBelow = false)
    {
        if (Novelty.Waits)
            return true;
        for (var side = 0; side <= RightSide + (goesBelow ? SidesPerRow : 0); side++)
            foreach (var name in names)
            {
                if (AsideOf(side) != 0 && !isWide)
                    continue;
                var parts = MapOf(name)?.Parts ?? 1;
                for (var part = side * parts; part < (side + 1) * parts; part++)
                    if (KeyOf(name, scale, part) is var key && !foreseen.Contains(key) && !store.TryFind(key, out _))
                    {
                        Get(name, scale, part);
                        // Each is painted only once, even if the disk has no room for it.
                        if (painted.Exists(p => p.Key == key))
                            foreseen.Add(key);
                        return false;
                    }
            }
        return true;
    }

    readonly HashSet<string> foreseen = [];

    static string KeyOf(string name, float scale, int part) =>
        string.Create(CultureInfo.InvariantCulture, $"{name}{(part == 0 ? "" : $".{part}")}@{scale}");

    /// <summary>Starts to paint the ground without its props on other threads. Returns whether it is painted already.</summary>
    bool BeginGround(MapText map, int part)
    {
        if (grounds.TryGetValue((map, part), out var growing))
            return growing.IsCompleted;
        // Ground pixels per pixel of the painting. Nobody walks beside the view: fewer will do there, and are ready sooner.
        var fineness = part < map.Parts ? 2 : 1;
        // One at a time: each takes several threads.
        if (Novelty.Waits || grounds.Values.All(static other => other.IsCompleted))
            grounds[(map, part)] = Task.Run(() =>
                GroundPainter.Paint(map, Width * fineness, Height * fineness, PixelsPerHeight * fineness, OriginOf(map, part) * fineness));
        return false;
    }

    /// <summary>
    /// Frees the last scene's paintings and unfinished work between two scenes. Paintings that aren't on disk yet stay: they would have to
    /// be painted again.
    /// </summary>
    public void Forget()
    {
        StopWork();
        ForgetSketches();
        foreach (var kept in painted.Where(p => store.TryFind(p.Key, out _)).ToArray())
        {
            kept.Canvas.Dispose();
            painted.Remove(kept);
        }
        foreach (var (key, read) in reading.Where(static pair => pair.Value.IsCompleted).ToArray())
        {
            read.Result?.Dispose();
            reading.Remove(key);
        }
        foreach (var (key, ground) in grounds.Where(static pair => pair.Value.IsCompleted).ToArray())
        {
            ground.Result.Dispose();
            grounds.Remove(key);
        }
    }

    void ForgetSketches()
    {
        foreach (var sketch in sketches.Values)
            sketch.Dispose();
        sketches.Clear();
    }

    public void Dispose()
    {
        StopWork();
        ForgetSketches();
        foreach (var (_, canvas, _, _) in painted)
            canvas.Dispose();
    }

    Canvas? Load(string key)
    {
        if (Read(key) is not { } read || !store.TryFind(key, out var kept))
            return null;
        using var _ = Cost.Of("upload", key);
        reading.Remove(key);
        using var pixels = read.GetAwaiter().GetResult();
        if (pixels == null)
            return null;
        var canvas = NewCanvas(kept.Width, kept.Height);
        canvas.Write(pixels.Pixels);
        return canvas;
    }

    /// <summary>Reads a painting's pixels on another thread. Null if it is in memory already, or isn't on disk.</summary>
    Task<PixelBlock?>? Read(string key)
    {
        if (reading.TryGetValue(key, out var read) || painted.Exists(p => p.Key == key) || !store.TryFind(key, out var kept))
            return read;
        return reading[key] = Task.Run(() =>
        {
            var pixels = new PixelBlock(kept.Bytes);
            if (store.Read(kept, pixels.Pixels))
                return pixels;
            pixels.Dispose();
            return null;
        });
    }

    /// <summary>Returns a canvas that may still hold the pixels of a dropped painting.</summary>
    Canvas NewCanvas(int width, int height)
    {
        if (painted.Count(static p => !p.IsBeside) < MostKept)
            return new Canvas(width, height);
        var oldest = painted[0].Canvas;
        painted.RemoveAt(0);
        if (oldest.Width == width && oldest.Height == height)
            return oldest;
        oldest.Dispose();
        return new Canvas(width, height);
    }

    /// <summary>Sides of a ground: left and right of the view. Adding SidesPerRow gives the same side one painting lower.</summary>
    public const int LeftSide = 1, RightSide = 2, SidesPerRow = 3;

    /// <summary>How many paintings to the right of the view a side lies: -1, 0 or 1.</summary>
    public static int AsideOf(int side) => (side % SidesPerRow) switch { LeftSide => -1, RightSide => 1, _ => 0 };

    /// <summary>Where the upper left corner of the ground's first view lies, in pixels of one of its parts.</summary>
    static Vector2 OriginOf(MapText map, int part) =>
        Origin + new Vector2(-AsideOf(part / map.Parts) * Width,
            -(part % map.Parts) * ViewHeight - part / map.Parts / SidesPerRow * Height);

    /// <summary>The painting in progress, at most one, and the frame that asked for it last.</summary>
    (string Key, IEnumerator<Canvas?> Bands, int Seen)? work;

    /// <summary>Paints one band per frame, as a whole painting would take too long. Null until the last band is done.</summary>
    Canvas? Make(string name, string key, float scale, int part)
    {
        if (work?.Key != key)
        {
            // BeginGround comes first: it starts to paint the ground even while another painting is in progress.
            if (MapOf(name) is { } map && !BeginGround(map, part) && !Novelty.Waits || work != null && !Novelty.Waits)
                return null;
            StopWork();
        }
        else if (work?.Seen == frame && !Novelty.Waits)
            return null;
        var bands = work?.Bands ?? Paint(name, key, scale, part).GetEnumerator();
        work = (key, bands, frame);
        using var _ = Cost.Of("painting", key);
        do
            bands.MoveNext();
        while (bands.Current == null && Novelty.Waits);
        var result = bands.Current;
        if (result != null)
            StopWork();
        return result;
    }

    void StopWork()
    {
        work?.Bands.Dispose();
        work = null;
    }

    /// <summary>Pixels that a prop reaches above and below its foot at most: the tallest tree, the widest ring on the ground.</summary>
    const float Tallest = 260f, Deepest = 180f;

    /// <summary>A prop or a piece of a wall, and where its foot stands in the painting.</summary>
    readonly record struct Thing(Figure Figure, Vector2 Foot, float Size = 1f, float Yaw = 0f);

    /// <summary>
    /// Rows of a painting on a larger canvas: scaling them down smooths edges without multisampling. High resolutions need less of it.
    /// </summary>
    readonly record struct Band(Canvas Canvas, float Top, float Scale)
    {
        public Vector2 At(Vector2 place) => (place - new Vector2(0f, Top)) * Scale;
    }

    /// <summary>Yields null after each band, and the finished painting at the end.</summary>
    IEnumerable<Canvas?> Paint(string name, string key, float scale, int part)
    {
        // The edge is for texture filtering, which reads rows beyond the band when it is scaled down.
        const int rowsInBand = 205, edge = 2;
        var map = MapOf(name);
        var things = map == null ? PartsOf(WallOf(name)) : PropsOf(map, part);
        while (!AreReady(things) && !Novelty.Waits)
            yield return null;
        using var ground = map == null ? null : grounds[(map, part)].Result;
        if (map != null)
            grounds.Remove((map, part));
        var fine = scale > 1f ? scale * 1.5f : 2f;
        var height = map == null ? WallBottom - WallTop : Height;
        var result = NewCanvas((int)(Width * scale), (int)(height * scale));
        var isWhole = false;
        try
        {
            yield return null;
            using var large = new Canvas((int)(Width * fine), (int)((rowsInBand + 2 * edge) * fine), hasDepth: true);
            using var floor = ground == null ? null : new Canvas(ground.Width, (rowsInBand + 2 * edge) * (ground.Width / Width));
            var hasShadows = map is { Shadow: { X: not 0f } };
            using var shapes = hasShadows ? NewShadows(hasDepth: true) : null;
            using var shadows = hasShadows ? NewShadows() : null;

            static Canvas NewShadows(bool hasDepth = false) =>
                new(Width / Softness + 2 * ShadowMargin, rowsInBand / Softness + 2 * ShadowMargin + 2, hasDepth);

            for (var top = 0; top < height; top += rowsInBand)
            {
                yield return null;
                var band = new Band(large, top - edge, fine);
                if (shadows != null)
                    DrawShadows(shapes!, shadows, top, things, map!);
                large.Draw(() =>
                {
                    Canvas.Clear(default);
                    if (map != null)
                        PaintFloor(band, map, ground!, floor!, shadows, things);
                    DrawMeshes(band, things, map?.Pitch ?? WallPitch);
                    // A sky moves below its hazes, so Scenery draws those in each frame.
                    if (map is not { IsSky: false })
                        return;
                    SpriteBatch.Begin();
                    Scenery.DrawHazes(pictures, map, band.At(OriginOf(map, part)), fine, 0f, large.Width,
                        band.At(new Vector2(0f, height)).Y);
                    PaintRays(map, band.At(OriginOf(map, part)), fine);
                    SpriteBatch.End();
                });
                result.Draw(() => Copy(new Sprite(large.Texture, 0, edge * fine, large.Width, rowsInBand * fine), top * scale, result.Width,
                    rowsInBand * scale));
            }
            yield return null;
            store.Keep([(key, new Sprite(result.Texture, 0f, 0f, result.Width, result.Height))], result.ReadPixels(), result.Width);
            isWhole = true;
        }
        finally
        {
            if (!isWhole)
                result.Dispose();
            // The meshes of a wall are used only here.
            if (map == null)
                foreach (var thing in things)
                    thing.Figure.Forget();
        }
        yield return result;
    }

    static void Copy(in Sprite from, float top, float width, float height)
    {
        SpriteBatch.Begin();
        SpriteBatch.FillOpaque(from, 0f, top, width, height);
        SpriteBatch.End();
    }

    /// <summary>Whether all meshes are built; starts to build missing ones in parallel.</summary>
    static bool AreReady(Thing[] things)
    {
        var areReady = true;
        foreach (var thing in things)
            areReady &= thing.Figure.Prepare();
        return areReady;
    }

    Thing[] PropsOf(MapText map, int part)
    {
        // A prop beside the painting may throw its shadow into it.
        var widest = 160f + MathF.Abs(map.Shadow.X) * Tallest;
        var origin = OriginOf(map, part);
        return [.. from prop in map.Props.Concat(StandingFree(map))
            let foot = prop.Place + origin
            where foot.Y is > -Deepest and < Height + Tallest && foot.X > -widest && foot.X < Width + widest
            orderby foot.Y
            let figure = figures.Find(prop.Figure)
            where figure != null
            let yaw = Math.Clamp(Noise.At((int)prop.Place.X, (int)prop.Place.Y, 5) * 50f - 25f, -figure.Text.Turn, figure.Text.Turn)
            select new Thing(figure, foot, prop.Size, yaw)];
    }

    /// <summary>The scattered props, except those that would stand in another one or behind a street's wall.</summary>
    IEnumerable<(string Figure, Vector2 Place, float Size)> StandingFree(MapText map)
    {
        float RadiusOf(string figure, float size) => (figures.Find(figure)?.Text.Radius ?? 0f) * size * PixelsPerHeight;
        List<(Vector2 Place, float Radius)> taken = [.. map.Props.Select(prop => (prop.Place, RadiusOf(prop.Figure, prop.Size)))];
        foreach (var prop in Scatter(map))
        {
            var radius = RadiusOf(prop.Figure, prop.Size);
            if (IsCutByRampart(map, prop.Place, prop.Size)
                || taken.Exists(other => ((prop.Place - other.Place) / new Vector2(1f, map.Tilt)).Length() < radius + other.Radius))
                continue;
            taken.Add((prop.Place, radius));
            yield return prop;
        }
    }

    /// <summary>Of long shadows: pixels per shadow pixel, shadow pixels beyond a band, and copies that make edges soft.</summary>
    const int Softness = 2, ShadowMargin = 6, ShadowLayers = 7;

    /// <summary>
    /// Draws the long shadows that a low light throws. The shapes are drawn several times with small offsets, which makes their edges soft.
    /// </summary>
    void DrawShadows(Canvas shapes, Canvas shadows, float top, Thing[] things, MapText map)
    {
        var band = new Band(shapes, top - ShadowMargin * Softness, 1f / Softness);
        shapes.Draw(() =>
        {
            Canvas.Clear(default);
            // A brazier's shadow would be a dark spot, far from the brazier's thin foot.
            DrawMeshes(band, [.. from thing in things where thing.Figure.Text is { Radius: > 0f, Name: not "brazier" }
                select thing with { Foot = thing.Foot + new Vector2(ShadowMargin * Softness, 0f) }], map.Pitch, map.Shadow);
        });
        shadows.Draw(() =>
        {
            Canvas.Clear(default);
            SpriteBatch.Begin();
            for (var i = 0; i < ShadowLayers; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / ShadowLayers);
                SpriteBatch.Fill(new Sprite(shapes.Texture, 0f, 0f, shapes.Width, shapes.Height), 2f * cos, 1.25f * sin,
                    shapes.Width, shapes.Height, longShadow, Desktop.Paint.Silhouette);
            }
            SpriteBatch.End();
        });
    }

    /// <summary>Draws rays of light in the air, some wide and some narrow, which end above the lower edge.</summary>
    void PaintRays(MapText map, Vector2 view, float scale)
    {
        const int count = 5;
        const float spread = 13f, length = 1250f;
        var ray = pictures.Get("p.dot", 4f).Centred;
        foreach (var (colour, strength, from) in map.Rays)
        {
            var straight = new Vector2(360f, 640f) - from;
            for (var i = 0; i < count; i++)
            {
                var angle = MathF.Atan2(-straight.X, straight.Y) / Space.DegToRad
                    + (i - (count - 1) / 2f + 0.5f * Noise.At(i, 3, 7)) * spread;
                var (sin, cos) = MathF.SinCos(angle * Space.DegToRad);
                var size = new Vector2(50f + 100f * Noise.At(i, 1, 7), length * (0.8f + 0.4f * Noise.At(i, 2, 7)));
                // The outermost rays are wider and fainter, so that the light has no visible edge.
                var isOuter = i is 0 or count - 1;
                size.X *= isOuter ? 2f : 1f;
                SpriteBatch.Draw(ray, view + (from + new Vector2(-sin, cos) * size.Y * 0.46f) * scale, size * scale / ray.Width, angle,
                    new Vector4(colour, isOuter ? 0.5f * strength : strength), Desktop.Paint.Glow);
            }
        }
    }

    /// <summary>Draws the ground with the shadows and lights of the props, which are drawn later.</summary>
    void PaintFloor(in Band band, MapText map, SKBitmap ground, Canvas floor, Canvas? shadows, Thing[] things)
    {
        var (canvas, _, scale) = band;
        var fineness = ground.Width / Width;
        var row = Math.Clamp((int)(band.Top * fineness), 0, ground.Height - floor.Height);
        floor.Write(ground.GetPixelSpan().Slice(row * ground.RowBytes, floor.Height * ground.RowBytes));
        Copy(new Sprite(floor.Texture, 0, band.Top * fineness - row, floor.Width, floor.Height), 0f, canvas.Width, canvas.Height);
        SpriteBatch.Begin();
        if (shadows != null)
        {
            SpriteBatch.Fill(new Sprite(shadows.Texture, 0f, 0f, shadows.Width, shadows.Height),
                -ShadowMargin * Softness * scale, (2 - ShadowMargin * Softness) * scale,
                shadows.Width * Softness * scale, shadows.Height * Softness * scale);
            // No shadow reaches the deep below a cliff: paint over them there.
            if (map.Deep != null)
                SpriteBatch.FillWhereClear(new Sprite(floor.Texture, 0f, band.Top * fineness - row, floor.Width, floor.Height),
                    0f, 0f, canvas.Width, canvas.Height);
        }
        var shadow = pictures.Get("shadow", 2f);
        foreach (var (figure, foot, size, _) in things)
        {
            if (figure.Text.Radius == 0f)
                continue;
            var wide = size * scale * figure.Text.Shade;
            var at = band.At(foot) + new Vector2(7f, -3f) * wide;
            SpriteBatch.Fill(shadow, at.X - 45f * wide, at.Y - 21f * wide, 90f * wide, 42f * wide);
        }
        // Lamps light the ground, not the props on it.
        var light = pictures.Get("p.dot", 4f).Centred;
        foreach (var (figure, foot, size, _) in things)
            if (figure.Text.LightsGround || map.Parts == 1 && figure.Text.Lamp > 0f)
                SpriteBatch.Draw(light, band.At(foot), new Vector2(2.4f, 1.7f) * scale * size, 0f,
                    new Vector4(1f, 0.66f, 0.30f, map.Lamps * 0.6f), Desktop.Paint.Glow);
        SpriteBatch.End();
    }

    /// <summary>Distance from a street's middle beyond which only wide windows show anything.</summary>
    const float BesideStreet = 435f;

    /// <summary>Random trees and stones around the field, which only tall and wide windows show.</summary>
    static IEnumerable<(string Figure, Vector2 Place, float Size)> Scatter(MapText map)
    {
        var random = new Random(7);
        var further = (map.Parts - 1) * ViewHeight;
        foreach (var (figure, count, size) in map.Scattered)
            for (var i = 0; i < count; i++)
            {
                Vector2 place;
                do
                    place = new Vector2(random.NextSingle() * (Width + 60) - 30f, random.NextSingle() * (Height + 40 + further)) - Origin;
                while (place.X is > -20f and < 740f && place.Y > 110f && place.Y < 1300f + further || place.Y < map.Horizon + 30f
                    || map.Pools.Exists(pool => ((place - pool.Place) / pool.Size).Length() < 1.15f)
                    || GroundPainter.OnGround(map, place) < 0.3f);
                var own = size * (0.85f + 0.3f * random.NextSingle());
                if (!IsInWay(map, place)
                    && (map.Parts == 1 || MathF.Abs(place.X - 360f) < BesideStreet || GroundPainter.IsGrass(map, place)))
                    yield return (figure, place, own);
            }
        foreach (var (figure, count, size) in map.Scattered)
            for (var i = 0; i < count * (map.Parts == 1 ? 3 : 16); i++)
            {
                var aside = (i % 2 == 0 ? -1f : 1f) * (0.5f + random.NextSingle()) * Width;
                var place = new Vector2(360f + aside, random.NextSingle() * (Height + further) - Origin.Y);
                if (GroundPainter.IsGrass(map, place) && (map.Parts == 1 || IsInGrove(map, place)))
                    yield return (figure, place, size * (0.85f + 0.3f * random.NextSingle()));
            }
    }

    /// <summary>Whether a prop would stand where a fight without a wall may go on, below the field.</summary>
    static bool IsInWay(MapText map, Vector2 place) =>
        map is { Parts: 1, HasGate: false } && place.Y > ViewHeight && MathF.Abs(place.X - 360f) < 330f;

    /// <summary>Whether trees may grow here: in few places beside a street, in more farther out, and never close to a prop.</summary>
    static bool IsInGrove(MapText map, Vector2 place)
    {
        const float room = 95f;
        var open = 0.58f - 0.20f * Pose.Smooth(650f, 1050f, MathF.Abs(place.X - 360f));
        return Noise.Value(place.X * 0.0048f, place.Y * 0.0070f, 27) > open
            && !map.Props.Exists(p => Vector2.Distance(p.Place, place) < room * p.Size);
    }

    /// <summary>Whether a street's wall would hide the top of a prop here. Near the street, props have their own places.</summary>
    public static bool IsCutByRampart(MapText map, Vector2 foot, float size)
    {
        const float tall = 110f;
        return MathF.Abs(foot.X - 360f) > BesideStreet && Array.Exists(map.Ramparts, row => foot.Y > row && foot.Y < row + tall * size);
    }

    Thing[] PartsOf(WallText wall)
    {
        // One long wall in several meshes. They may be cut anywhere, as the joints of its rows are staggered.
        var parts = WallParts(14.4f).OrderBy(static p => p.X).Chunk(60)
            .Select((piece, number) =>
                (Build(wall, $"wall{number}", piece.Select(static p => p.Line)), Foot: new Vector2(-200f, WallFoot)));
        var turrets = Turrets.Select((foot, number) => (Build(wall, $"turret{number}", TurretParts(number + 1)), Foot: foot));
        return [.. parts.Concat(turrets).Select(part => new Thing(part.Item1, part.Foot + new Vector2(Origin.X, -WallTop)))];
    }

    /// <summary>Draws the things' meshes; with a shadow's length per unit of height, flattened to their shadows.</summary>
    void DrawMeshes(in Band band, Thing[] things, float pitch, Vector2 shadow = default)
    {
        var (canvas, _, scale) = band;
        var pixels = PixelsPerHeight * scale;
        var sin = MathF.Sin(pitch * Space.DegToRad);
        Span<Vector4> joints = stackalloc Vector4[Figure.Joints * 3];
        still.Reset();
        FigureShader.Begin(pitch, new Vector4(2f * pixels / canvas.Width, -2f * pixels / canvas.Height, -1f, -1f), 0.012f,
            FigureShader.BuildingShade);
        foreach (var (figure, foot, size, yaw) in things)
        {
            var at = band.At(foot);
            if (at.Y < -Deepest * scale || at.Y > canvas.Height + Tallest * scale)
                continue;
            still.Write(figure, yaw, new Vector3(at.X / pixels, 0f, at.Y / pixels / sin), size, joints);
            for (var joint = 0; shadow != default && joint < joints.Length; joint += 3)
            {
                var height = joints[joint + 1];
                (joints[joint], joints[joint + 1], joints[joint + 2]) =
                    (joints[joint] + height * shadow.X, height * 0.001f, joints[joint + 2] + height * shadow.Y);
            }
            FigureShader.Draw(figure, joints, shadow == default ? 1.2f * scale / pixels : 0f, rim);
        }
        FigureShader.End();
    }

    Figure Build(WallText wall, string name, IEnumerable<string> lines)
    {
        var text = new FigureText(name, "prop") { Rig = Rig.Static };
        foreach (var (colour, value) in wall.Palette)
            text.Palette[colour] = value;
        text.Palette["wood"] = new Vector3(0.60f, 0.37f, 0.24f);
        text.Palette["gold"] = new Vector3(0.97f, 0.77f, 0.27f);
        text.Parts.AddRange(ContentText.Lines(lines, name).Select(static line => new PartLine(line)));
        return new Figure(text, figures.Book);
    }

    /// <summary>Returns the stones, walkway, parapet and merlons of a wall, each with its place along the wall.</summary>
    static List<(float X, string Line)> WallParts(float width)
    {
        var lines = new List<(float, string)>();
        var random = new Random(9);
        float Jitter(float by) => (random.NextSingle() - 0.5f) * by;
        string Stone() => "$stones" + random.Next(1, 4);
        void Add(float x, FormattableString line) => lines.Add((x, line.ToString(CultureInfo.InvariantCulture)));
        const int rows = 4;
        for (var y = 0; y < rows; y++)
            for (var x = -y % 2 * 0.22f; x < width;)
            {
                var stone = 0.40f + Jitter(0.14f);
                Add(x, $"root box {stone - 0.018f},{1f / rows - 0.018f},.16 r=.035 @{x + stone / 2f},{(y + 0.5f) / rows},{-0.06f + Jitter(0.025f)} {Stone()}");
                x += stone;
            }
        for (var z = 0; z < 3; z++)
            for (var x = -z % 2 * 0.2f; x < width;)
            {
                var slab = 0.42f + Jitter(0.16f);
                Add(x, $"root box {slab - 0.02f},.08,.27 r=.025 @{x + slab / 2f},{1f + Jitter(0.012f)},{-0.17f - z * 0.285f} $walk{random.Next(1, 3)}");
                x += slab;
            }
        for (var x = 0f; x < width; x += 0.36f)
            Add(x, $"root box .345,.26,.17 r=.035 @{x + 0.18f},1.10,-1.02 {Stone()}");
        for (var x = 0.16f; x < width; x += 0.80f)
        {
            Add(x, $"root box .46,.28,.22 r=.045 @{x + 0.23f},1.34,-1.02 {Stone()}");
            Add(x, $"root box .52,.07,.28 r=.025 @{x + 0.23f},1.50,-1.02 $cap");
        }
        return lines;
    }

    static List<string> TurretParts(int seed)
    {
        var lines = new List<string>();
        var random = new Random(seed);
        string Stone() => "$stones" + random.Next(1, 4);
        void Add(FormattableString line) => lines.Add(line.ToString(CultureInfo.InvariantCulture));
        const float top = 1.75f;
        const int rows = 7;
        for (var y = 0; y < rows; y++)
            for (var i = 0; i < 9; i++)
            {
                var turn = (i + y % 2 * 0.5f) * 40f;
                var (sin, cos) = MathF.SinCos(turn * Space.DegToRad);
                Add($"root box .38,{top / rows - 0.015f},.16 r=.035 @{sin * 0.52f},{(y + 0.5f) * top / rows},{cos * 0.52f} ^0,{turn},0 {Stone()}");
            }
        Add($"root lathe .0:-.05 .68:-.05 .72:0 .68:.07 .0:.07 @0,{top},0 $cap");
        for (var i = 0; i < 7; i++)
        {
            var turn = (i + 0.5f) * 360f / 7f;
            var (sin, cos) = MathF.SinCos(turn * Space.DegToRad);
            Add($"root box .30,.26,.16 r=.04 @{sin * 0.60f},{top + 0.18f},{cos * 0.60f} ^0,{turn},0 {Stone()}");
        }
        Add($"root tube 0,{top},0,.035 0,{top + 1.25f},0,.03 $wood");
        Add($"root ball .10,.10,.10 @0,{top + 1.28f},0 $gold metal");
        return lines;
    }
}
