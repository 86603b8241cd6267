namespace Quillmark.Desktop;

using System.Runtime.InteropServices;
using SkiaSharp;
using Svg.Skia;

/// <summary>
/// Paints grass, road and flagstones pixel by pixel: three flat tones with crisp borders, as if cut from felt, then plants and pebbles
/// stamped with a few strokes.
/// </summary>
static class GroundPainter
{
    const int BandRows = 64;

    /// <summary>Relief height of the deep: lower than the ground, so that the ground's edge catches the light.</summary>
    const float Far = 0.4f;

    static readonly Vector3 shade = new(0.62f, 0.58f, 0.82f);

    /// <summary>Colours of the kinds of pools: deep, shallow, shore.</summary>
    static readonly Dictionary<string, Vector3[]> pools = new()
    {
        ["water"] = [new(0.25f, 0.57f, 0.78f), new(0.39f, 0.72f, 0.87f), new(0.90f, 0.97f, 0.94f)],
        ["ice"] = [new(0.60f, 0.78f, 0.93f), new(0.76f, 0.89f, 0.98f), new(1f, 1f, 1f)],
        ["lava"] = [new(0.96f, 0.42f, 0.14f), new(1f, 0.72f, 0.28f), new(0.30f, 0.12f, 0.20f)],
        ["moonwater"] = [new(0.17f, 0.34f, 0.56f), new(0.26f, 0.50f, 0.68f), new(0.52f, 0.84f, 0.84f)],
        ["ink"] = [new(0.13f, 0.09f, 0.28f), new(0.24f, 0.17f, 0.45f), new(0.44f, 0.34f, 0.66f)],
        ["bog"] = [new(0.15f, 0.22f, 0.17f), new(0.25f, 0.34f, 0.20f), new(0.58f, 0.66f, 0.34f)],
    };

    /// <summary>
    /// Paints a ground of this size in pixels. Scale is pixels per figure height across, origin the pixel of the view's upper left corner.
    /// </summary>
    public static SKBitmap Paint(MapText map, int width, int height, float scale, Vector2 origin)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        if (map.IsSky)
        {
            PaintClouds(bitmap, map, scale / Paintings.PixelsPerHeight);
            return bitmap;
        }
        var stage = StageLight(map);
        // Band by band: a buffer of colours and heights for the whole ground would take four times the bitmap's memory.
        var stride = width * 4;
        var picture = bitmap.GetPixels();
        // A running game needs the other cores.
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Novelty.Waits ? -1 : Math.Max(1, Environment.ProcessorCount / 2) };
        Parallel.For(0, (height + BandRows - 1) / BandRows, cores, () => new Band(width), (number, _, band) =>
        {
            var first = number * BandRows;
            var end = Math.Min(first + BandRows, height);
            band.Top = Math.Max(0, first - Band.Above);
            band.Rows = Math.Min(end + Band.Below, height) - band.Top;
            for (var y = band.Top; y < band.Top + band.Rows; y++)
                for (var x = 0; x < width; x++)
                    band[x, y] = ColourAt(map, (x - origin.X) / scale, (y - origin.Y) / (scale * map.Tilt));
            for (var y = first; y < end; y++)
            {
                Span<byte> pixels;
                unsafe
                {
                    pixels = new Span<byte>((byte*)picture + y * stride, stride);
                }
                for (var x = 0; x < width; x++)
                {
                    var colour = Emboss(map, band, x, y) * Clouds(map, (x - origin.X) / scale, (y - origin.Y) / (scale * map.Tilt))
                        * LightAt(map, stage, (new Vector2(x, y) - origin) * (Paintings.PixelsPerHeight / scale), y / (float)height);
                    colour = (map.HasStage ? Softened(colour) : Vector3.Clamp(colour, Vector3.Zero, Vector3.One)) * 255f;
                    var at = x * 4;
                    // An alpha of 0 marks the deep, on which no shadow falls.
                    var isFar = map.Deep != null && band[x, y].Height == Far;
                    (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) =
                        ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, isFar ? (byte)0 : (byte)255);
                }
            }
            return band;
        }, static band => band.Dispose());
        if (map.HasPlants)
            Stamp(bitmap, map, scale, origin);
        if (map.Sky.Length > 0)
            PaintSky(bitmap, map, scale / Paintings.PixelsPerHeight, origin);
        if (map.Floor != null)
            PaintDrawing(bitmap, map, map.Floor, scale / Paintings.PixelsPerHeight, origin);
        return bitmap;
    }

    /// <summary>Light at a pixel of the view, which is darker at the edges. Down is its row as a share of the painting.</summary>
    static Vector3 LightAt(MapText map, Vector3 stage, Vector2 view, float down)
    {
        var light = Vector3.One;
        foreach (var (colour, strength, place, size) in map.Lights)
            light *= Vector3.Lerp(Vector3.One, colour * 2f, strength * Pose.Smooth(1f, 0f, ((view - place) / size).Length()));
        if (map.HasStage)
            light *= Vector3.Lerp(Vector3.One, stage, Pose.Smooth(1f, 0.1f, ((view - StagePlace) / StageSize).Length()));
        var away = new Vector2((view.X + Paintings.Origin.X) / Paintings.Width, down) - new Vector2(0.5f);
        // A street's parts meet above and below: it gets darker only to the sides, and not any further beside the view.
        if (map.Parts > 1)
            away = new Vector2(Math.Clamp(away.X, -0.5f, 0.5f), 0f);
        return light * Vector3.Lerp(Vector3.One, new Vector3(0.62f, 0.56f, 0.80f),
            Pose.Smooth(0.34f, 0.80f, MathF.Sqrt(away.X * away.X * 1.25f + away.Y * away.Y * 0.9f)) * 0.75f);
    }

    /// <summary>Paints a map's SVG drawing in the map's colours. Beside the view, the drawing's edge is mirrored.</summary>
    static void PaintDrawing(SKBitmap bitmap, MapText map, string text, float zoom, Vector2 origin)
    {
        (string Name, Vector3 Colour)[] colours =
            [("grass1", map.Grass[0]), ("grass2", map.Grass[1]), ("grass3", map.Grass[2]), ("road1", map.Road[0]), ("road2", map.Road[1]),
            ("edge", map.Edge), ("stone", map.Stone), ("glow", map.Glow ?? Vector3.One)];
        text = colours.Aggregate(text, static (text, own) => text.Replace($"{{{own.Name}}}", $"#{(uint)Tone(own.Colour) & 0xFFFFFF:X6}"));
        using var source = new SKSvg();
        var drawing = source.FromSvg(text) ?? throw new InvalidDataException($"a drawing of {map.Name} can't be drawn");
        using var canvas = new SKCanvas(bitmap);
        canvas.Scale(zoom);
        var aside = origin.X / zoom - Paintings.Origin.X;
        if (aside == 0f)
        {
            canvas.DrawPicture(drawing);
            return;
        }
        canvas.Translate(aside, 0f);
        var edge = SKRect.Create(aside > 0f ? 0f : Paintings.Width - Paintings.Origin.X, 0f, Paintings.Origin.X, Paintings.Height);
        using var paint = new SKPaint
        {
            Shader = drawing.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Clamp, SKMatrix.CreateTranslation(edge.Left, 0f), edge)
        };
        canvas.DrawPaint(paint);
    }

    /// <summary>Middle and half size of the fighting area, in pixels of the view.</summary>
    static readonly Vector2 StagePlace = new(360f, 610f), StageSize = new(380f, 520f);

    /// <summary>The factor by which light brightens the fighting area: more for a dark ground than for a bright one.</summary>
    static Vector3 StageLight(MapText map)
    {
        const float bright = 0.80f, most = 1.35f, hue = 0.3f;
        var glow = map.Glow ?? new Vector3(1f, 0.92f, 0.76f);
        var gain = Math.Clamp(bright / Vector3.Dot((map.Grass[1] + map.Road[0]) / 2f, Limelight.Eye), 1f, most);
        return Vector3.Lerp(Vector3.One, glow / Vector3.Dot(glow, Limelight.Eye), hue) * gain;
    }

    /// <summary>Compresses bright colours but keeps their hue, so that the ground is never as bright as the fighters.</summary>
    static Vector3 Softened(Vector3 colour)
    {
        const float knee = 0.72f, room = 0.24f, richness = 1.16f;
        colour = Vector3.Max(Vector3.Zero, Vector3.Lerp(new Vector3(Vector3.Dot(colour, Limelight.Eye)), colour, richness));
        var over = MathF.Max(colour.X, MathF.Max(colour.Y, colour.Z));
        return over <= knee ? colour : colour * ((knee + room * (1f - MathF.Exp((knee - over) / room))) / over);
    }

    /// <summary>Distance of a pixel from the cliff's edge in figure heights: positive on the ground, negative over the deep.</summary>
    public static float OnGround(MapText map, Vector2 view)
    {
        var ground = OnGround(map, view.X / Paintings.PixelsPerHeight, view.Y / (Paintings.PixelsPerHeight * map.Tilt));
        return map.Cloth is (var middle, var half, _, _) && half - Vector2.Abs(view - middle) is var inside
            ? MathF.Max(ground, MathF.Min(inside.X, inside.Y) / Paintings.PixelsPerHeight) : ground;
    }

    static float OnGround(MapText map, float x, float z) => map.Deep is not { } deep ? float.MaxValue
        : OnRoad(map, x, z) + deep.Rim
            + 0.5f * (Noise.Value(x * 1.1f, z * 1.1f, 83) - 0.5f) + 0.12f * (Noise.Value(x * 4f, z * 4f, 84) - 0.5f);

    /// <summary>Whether neither road nor water nor sky is near a pixel of the view.</summary>
    public static bool IsGrass(MapText map, Vector2 view)
    {
        float x = view.X / Paintings.PixelsPerHeight, z = view.Y / (Paintings.PixelsPerHeight * map.Tilt);
        return OnGround(map, x, z) > 0.25f && OnRoad(map, x, z) < -0.5f && InPool(map, x, z).Depth < -0.4f && view.Y > map.Horizon + 20f;
    }

    /// <summary>Distance from the road's edge, positive on the road. Distance and place are in figure heights.</summary>
    static float OnRoad(MapText map, float x, float z)
    {
        var towardsGate = map.HasGate ? Math.Clamp((15.2f - z) / 5f, 0f, 1f) : 1f;
        var middle = map.RoadMiddle + map.RoadSwing * MathF.Sin(z * map.RoadLength + map.RoadPhase) * towardsGate;
        var halfWidth = map.RoadWidth + 0.25f * MathF.Sin(z * 0.9f) + (map.HasGate ? MathF.Max(0f, z - 13.2f) * 2.4f : 0f);
        const float broad = 300f;
        var inside = halfWidth - MathF.Abs(x - middle);
        foreach (var (from, to, width) in map.Lanes)
        {
            Vector2 a = Depth(from), b = Depth(to), p = new Vector2(x, z) - a, way = b - a;
            var along = way == Vector2.Zero ? 0f : Math.Clamp(Vector2.Dot(p, way) / way.LengthSquared(), 0f, 1f);
            // A broad lane gets a ragged edge: a wide window would show a straight line.
            var ragged = width > broad ? 2.5f * (Noise.Value(x * 0.5f, z * 0.5f, 97) - 0.5f) : 0f;
            inside = MathF.Max(inside, width / Paintings.PixelsPerHeight - (p - way * along).Length() + ragged);
        }
        return inside;

        Vector2 Depth(Vector2 view) => new Vector2(view.X, view.Y / map.Tilt) / Paintings.PixelsPerHeight;
    }

    static (float Depth, Vector3[] Colours) InPool(MapText map, float x, float z)
    {
        var view = new Vector2(x, z * map.Tilt) * Paintings.PixelsPerHeight;
        (float Depth, Vector3[] Colours) deepest = (-1f, []);
        foreach (var (kind, place, size) in map.Pools)
        {
            var depth = (1f - ((view - place) / size).Length()) * MathF.Min(size.X, size.Y * 2f) / Paintings.PixelsPerHeight;
            if (depth > deepest.Depth)
                deepest = (depth, pools.GetValueOrDefault(kind) ?? pools["water"]);
        }
        return deepest;
    }

    /// <summary>The colour beyond the ground's edge: first a stone cliff that gets darker downwards, then the deep.</summary>
    static Vector3 BelowGround(DeepText deep, MapText map, float x, float z, float outside)
    {
        var tall = deep.Height / (Paintings.PixelsPerHeight * map.Tilt);
        var down = 0f;
        for (var next = outside; down < tall && next > 0.01f; next = -OnGround(map, x, z - down))
            down += MathF.Max(0.03f, next * 0.7f);
        // Wide folds, cut into flat tones like the grass.
        var fold = Noise.Layers(x * 0.34f, z * 0.7f, 91);
        var colour = Vector3.Lerp(Vector3.Lerp(deep.Tones[0], deep.Tones[1], Pose.Smooth(0.44f, 0.455f, fold)), deep.Tones[2],
            Pose.Smooth(0.58f, 0.595f, fold));
        if (deep.Kind == "clouds")
        {
            // Billows of clouds, lit from one side and dark in between.
            var here = DomeAt(x, z);
            var lit = Math.Clamp(0.05f + 1.1f * (fold - 0.4f) + 0.6f * here + 0.9f * (here - DomeAt(x - 0.12f, z - 0.18f)), 0f, 1f);
            colour = lit < 0.5f ? Vector3.Lerp(deep.Tones[0], deep.Tones[1], lit * 2f)
                : Vector3.Lerp(deep.Tones[1], deep.Tones[2] * 1.08f, lit * 2f - 1f);
        }
        if (down >= tall)
            return colour;
        var (gap, stone, _) = Noise.Cells(x * 2.3f, (z - down) * 0.4f + down * 2.6f, 95);
        var cliff = deep.Cliff * (0.86f + 0.2f * stone) * (gap < 0.08f ? 0.72f : 1f);
        var depth = down / tall;
        return Vector3.Lerp(cliff * Vector3.Lerp(Vector3.One, shade, depth), colour, depth * depth);
    }

    /// <summary>Height of the clouds at a place: round billows of three sizes, with creases between them.</summary>
    static float DomeAt(float x, float z) =>
        0.60f * Billow(x * 0.6f, z * 0.85f, 98) + 0.28f * Billow(x * 1.4f + 5f, z * 2f, 99) + 0.12f * Billow(x * 3.1f, z * 4.3f, 100);

    static float Billow(float x, float z, int seed) => MathF.Sqrt(MathF.Abs(2f * Noise.Value(x, z, seed) - 1f));

    static (Vector3 Colour, float Height) ColourAt(MapText map, float x, float z)
    {
        if (map.Cloth is { } cloth
            && ClothAt(cloth.Place, cloth.Size, cloth.Colour, cloth.Hem,
                new Vector2(x, z * map.Tilt) * Paintings.PixelsPerHeight) is { } cloths)
            return (cloths, 0.95f);
        if (map.Deep is { } deep && OnGround(map, x, z) is < 0f and var beyond)
            return (BelowGround(deep, map, x, z, -beyond), Far);
        var wobble = (Noise.Layers(x * 1.3f, z * 1.3f, 11, 3) - 0.5f) * 0.82f;
        var onRoad = Pose.Smooth(-0.02f, 0.02f, OnRoad(map, x, z) * 0.8f + wobble);

        var n = Noise.Layers(x * 0.55f + 3f, z * 0.55f, 3) + 0.05f * (Noise.Value(x * 9f, z * 9f, 5) - 0.5f);
        var grass = Vector3.Lerp(Vector3.Lerp(map.Grass[0], map.Grass[1], Pose.Smooth(0.455f, 0.465f, n)), map.Grass[2],
            Pose.Smooth(0.575f, 0.585f, n));
        grass *= 1f - 0.07f * (1f - MathF.Min(1f, MathF.Min(MathF.Abs(n - 0.452f), MathF.Abs(n - 0.572f)) / 0.006f));
        grass *= 0.975f + 0.05f * Noise.Value(x * 26f, z * 9f, 8);

        var road = Vector3.Lerp(map.Road[0], map.Road[1], Pose.Smooth(0.48f, 0.50f, Noise.Layers(x * 1.1f, z * 1.1f, 21, 3)));
        road *= 0.97f + 0.06f * Noise.Value(x * 30f, z * 30f, 9);
        var height = 1f - onRoad * 0.9f;

        // Flagstones before the gate and where the enemies come from. A road without a gate is paved everywhere.
        var paved = 1f;
        if (map.HasGate)
            paved = Math.Clamp((z - 11.5f) / 3.5f, 0f, 1f) + (z < 4.4f ? Math.Clamp((4.6f - z) / 3f, 0f, 1f) * 0.7f : 0f);
        if (paved > 0f)
        {
            var (edge, cell, _) = Noise.Cells(x * 2.1f, z * 2.1f, 31);
            var kept = Pose.Smooth(0.42f, 0.40f, Noise.Layers(x * 0.9f, z * 0.9f, 41, 2) * 0.9f + (1f - paved) * 0.6f - 0.12f);
            var onStone = Pose.Smooth(0.07f, 0.11f, edge) * kept;
            var stone = map.Stone * (0.90f + 0.17f * cell) * (0.97f + 0.06f * Noise.Value(x * 18f, z * 18f, 7));
            if (cell > 0.6f)
                stone *= new Vector3(1.04f, 1f, 0.93f);
            road = Vector3.Lerp(road * (1f - 0.20f * kept), stone, onStone);
            height += onRoad * onStone * 0.28f;
        }
        var colour = Vector3.Lerp(grass, road, onRoad);

        var (depth, tones) = InPool(map, x, z);
        depth += wobble * 0.55f;
        if (tones.Length == 0 || depth <= -0.12f)
            return (colour, height);
        // The shore, then two flat tones with a crisp border.
        colour = Vector3.Lerp(colour, Vector3.Lerp(colour, tones[2], 0.5f), Pose.Smooth(-0.12f, -0.10f, depth));
        var fluid = Vector3.Lerp(tones[1], tones[0],
            Pose.Smooth(0.16f, 0.19f, depth + 0.10f * (Noise.Layers(x * 2.3f, z * 2.3f, 61, 2) - 0.5f)));
        // Waves far from the shore: a few long strokes.
        var wave = MathF.Abs(Noise.Layers(x * 0.8f, z * 3.4f, 71, 2) - 0.5f);
        fluid = Vector3.Lerp(fluid, tones[1], Pose.Smooth(0.012f, 0.006f, wave) * Pose.Smooth(0.8f, 1.4f, depth) * 0.8f);
        fluid = Vector3.Lerp(tones[2], fluid, Pose.Smooth(0.03f, 0.045f, depth));
        var wet = Pose.Smooth(-0.01f, 0.01f, depth);
        return (Vector3.Lerp(colour, fluid, wet), height * (1f - wet) + 0.35f * wet);
    }

    /// <summary>
    /// The colour of a cloth on the ground, or null outside of it. It has a scalloped hem, soft folds and chequered sides; the middle,
    /// where fighters stand, is plain with a few embroidered diamonds.
    /// </summary>
    static Vector3? ClothAt(Vector2 middle, Vector2 half, Vector3 colour, Vector3 hemColour, Vector2 view)
    {
        const float scallop = 34f, check = 28f, depth = 0.77f, runner = 84f, diamond = 56f;
        var way = Vector2.Abs(view - middle);
        var hem = new Vector2(MathF.Abs(MathF.Sin(view.Y * MathF.PI / scallop)),
            MathF.Abs(MathF.Sin((view.X - middle.X) * MathF.PI / scallop))) * 9f;
        var inside = MathF.Min(half.X + hem.X - way.X, half.Y + hem.Y - way.Y);
        if (inside < 0f)
            return null;
        float across = MathF.Floor((view.X - middle.X) / check), down = MathF.Floor((view.Y - middle.Y) / (check * depth));
        var threads = (((int)across & 1) + ((int)down & 1)) / 2f;
        var dyed = Vector3.Lerp(colour, hemColour, 0.62f);
        // Distance from the middle of the nearest diamond, 1 at its edge.
        var stitch = (way.X + MathF.Abs((view.Y - middle.Y) / depth
            - diamond * 2f * MathF.Round((view.Y - middle.Y) / depth / (diamond * 2f)))) / diamond;
        colour = way.X > runner + 8f ? Vector3.Lerp(colour, dyed, threads) : way.X > runner ? gold
            : stitch is < 0.34f or > 0.66f and < 0.78f ? Vector3.Lerp(colour, dyed, 0.6f) : colour;
        colour = inside switch { < 4f => hemColour * 0.65f, < 22f or >= 27f and < 36f => hemColour, < 27f => gold, _ => colour };
        var wave = Noise.Layers(view.X * 0.011f + view.Y * 0.004f, view.Y * 0.0035f, 97, 3) - 0.5f;
        var crease = MathF.Min(MathF.Abs(way.X - half.X * 0.5f), MathF.Abs(way.Y - half.Y * 0.5f));
        return colour * (1f + 0.55f * wave - 0.07f * Pose.Smooth(5f, 0f, crease));
    }

    static readonly Vector3 gold = new(0.96f, 0.76f, 0.32f);

    /// <summary>
    /// Paints a sea of clouds from above: banks of round lobes lit from one side, the farthest first. The bitmap tiles without a seam.
    /// </summary>
    static void PaintClouds(SKBitmap bitmap, MapText map, float zoom)
    {
        const int banks = 34, lobes = 13;
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(Tone(map.Grass[0]));
        var random = new Random(5);
        float Between(float least, float most) => least + (most - least) * random.NextSingle();
        // Shades a lobe with a radius of 1, lit from the upper left. The canvas is moved and scaled for each lobe.
        using var shading = new SKPaint { IsAntialias = true };
        for (var bank = 0; bank < banks; bank++)
        {
            // Deep banks are nearly as blue as the air between them.
            var near = bank / (banks - 1f);
            Vector3 lit = Vector3.Lerp(map.Grass[1], Vector3.Lerp(map.Grass[2], Vector3.One, 0.6f), near),
                middleTone = Vector3.Lerp(map.Grass[0], map.Grass[2], 0.25f + 0.5f * near),
                shaded = Vector3.Lerp(map.Grass[0], map.Edge, 0.35f);
            using var shader = SKShader.CreateRadialGradient(new SKPoint(-0.3f, -0.55f), 1.75f,
                [Tone(lit), Tone(Vector3.Lerp(lit, middleTone, 0.35f)), Tone(middleTone), Tone(shaded)],
                [0f, 0.32f, 0.62f, 1f], SKShaderTileMode.Clamp);
            shading.Shader = shader;
            // The golden ratio keeps consecutive banks in distant rows.
            var middle = new Vector2(Between(0f, Paintings.Width), bank * 0.618f % 1f * Paintings.Height);
            var half = Between(100f, 200f) * (0.6f + 0.5f * near);
            var parts = new (Vector2 Place, float Size)[lobes];
            for (var i = 0; i < lobes; i++)
            {
                var along = Between(-1f, 1f);
                var high = 1f - along * along;
                parts[i] = (middle + new Vector2(along, Between(-0.30f, 0.10f) * high) * half,
                    half * (0.16f + 0.26f * high) * Between(0.75f, 1.15f));
            }
            foreach (var (place, size) in parts.OrderBy(static p => p.Place.Y))
                for (var turn = 0; turn < 9; turn++)
                {
                    var at = place + new Vector2((turn % 3 - 1) * Paintings.Width, (turn / 3 - 1) * Paintings.Height);
                    if (at.X < -size || at.Y < -size || at.X > Paintings.Width + size || at.Y > Paintings.Height + size)
                        continue;
                    canvas.Save();
                    canvas.Translate(at.X * zoom, at.Y * zoom);
                    canvas.Scale(size * zoom, size * 0.82f * zoom);
                    canvas.DrawCircle(0f, 0f, 1f, shading);
                    canvas.Restore();
                }
        }
    }

    /// <summary>Paints the air in the map's tones, the sun, and flat hills one behind the other.</summary>
    static void PaintSky(SKBitmap bitmap, MapText map, float zoom, Vector2 origin)
    {
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        var ground = map.Horizon * zoom + origin.Y;
        canvas.ClipRect(new SKRect(0f, 0f, bitmap.Width, ground));
        var steps = map.Sky.Select((_, i) => 0.1f + 0.9f * i / (map.Sky.Length - 1)).ToArray();
        paint.Shader = SKShader.CreateLinearGradient(new SKPoint(0f, 0f), new SKPoint(0f, ground), [.. map.Sky.Select(Tone)], steps,
            SKShaderTileMode.Clamp);
        canvas.DrawRect(0f, 0f, bitmap.Width, ground, paint);
        paint.Shader = null;
        var (place, radius, hasRays) = map.Sun;
        var sun = new SKPoint(place.X * zoom + origin.X, place.Y * zoom + origin.Y);
        if (hasRays)
            PaintRays(canvas, paint, sun, zoom, ground);
        foreach (var (size, alpha) in new[] { (1.4f, 70), (1f, 230) })
        {
            paint.Color = SKColor.Parse("FFF3CC").WithAlpha((byte)alpha);
            canvas.DrawCircle(sun, radius * size * zoom, paint);
        }
        for (var layer = 0; layer < map.Hills.Length; layer++)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(0f, ground + 1f);
            for (var x = 0f; x <= bitmap.Width + 12f; x += 6f)
            {
                var across = (x - origin.X) / zoom * 0.0065f * (1f + layer * 0.5f) + layer * 9f;
                var height = 47f - layer * 22f + 35f * Noise.Layers(across, layer * 3.1f, 50 + layer, 3);
                builder.LineTo(x, ground - height * map.HillHeight * zoom);
            }
            builder.LineTo(bitmap.Width + 12f, ground + 1f);
            builder.Close();
            using var path = builder.Detach();
            paint.Color = Tone(map.Hills[layer]);
            canvas.DrawPath(path, paint);
        }
        if (map.HasStage)
            PaintMist(bitmap, canvas, paint, ground, 34f * zoom);
    }

    /// <summary>Paints mist above the horizon, in the colours of the ground below it.</summary>
    static void PaintMist(SKBitmap bitmap, SKCanvas canvas, SKPaint paint, float ground, float high)
    {
        const int wide = 8, samples = 12;
        for (var x = 0; x < bitmap.Width; x += wide)
        {
            var colour = Vector3.Zero;
            for (var i = 0; i < samples; i++)
            {
                var pixel = bitmap.GetPixel(Math.Clamp(x + (i - samples / 2) * 3 * wide, 0, bitmap.Width - 1), (int)ground + 2 + i * 2);
                colour += new Vector3(pixel.Red, pixel.Green, pixel.Blue) / (255f * samples);
            }
            using var shader = SKShader.CreateLinearGradient(new SKPoint(0f, ground - high), new SKPoint(0f, ground),
                [Tone(colour).WithAlpha(0), Tone(colour)], SKShaderTileMode.Clamp);
            paint.Shader = shader;
            canvas.DrawRect(x, ground - high, wide, high + 1f, paint);
        }
        paint.Shader = null;
    }

    /// <summary>Paints rays around a low sun, and the first stars.</summary>
    static void PaintRays(SKCanvas canvas, SKPaint paint, SKPoint sun, float zoom, float ground)
    {
        const int rays = 14;
        paint.Color = SKColor.Parse("FFF3C8").WithAlpha(36);
        for (var i = 0; i < rays; i++)
        {
            using var builder = new SKPathBuilder();
            builder.MoveTo(sun);
            foreach (var edge in new[] { 0f, 0.22f })
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / rays + edge);
                builder.LineTo(sun.X + cos * 1800f * zoom, sun.Y + sin * 1800f * zoom);
            }
            builder.Close();
            using var path = builder.Detach();
            canvas.DrawPath(path, paint);
        }
        var random = new Random(3);
        for (var i = 0; i < 90; i++)
        {
            paint.Color = SKColors.White.WithAlpha((byte)random.Next(60, 220));
            canvas.DrawCircle(random.NextSingle() * canvas.LocalClipBounds.Width, random.NextSingle() * ground * 0.45f,
                (0.8f + 1.6f * random.NextSingle()) * zoom, paint);
        }
    }

    static SKColor Tone(Vector3 c) => new((byte)(Math.Clamp(c.X, 0f, 1f) * 255f), (byte)(Math.Clamp(c.Y, 0f, 1f) * 255f),
        (byte)(Math.Clamp(c.Z, 0f, 1f) * 255f));

    /// <summary>Shades a pixel by the heights around it: grass casts a narrow shadow, and edges catch the light.</summary>
    static Vector3 Emboss(MapText map, Band band, int x, int y)
    {
        var (colour, own) = band[x, y];
        var above = 0f;
        for (var step = 1; step <= Band.Above; step++)
            above = MathF.Max(above, band.HeightAt(x - step, y - step) - step * 0.02f);
        colour = Vector3.Lerp(colour, colour * shade, Math.Clamp((above - own) * 1.6f, 0f, 1f) * 0.62f);
        var slope = band.HeightAt(x + Band.Below, y + Band.Below) - band.HeightAt(x - 2, y - 2);
        if (slope < -0.12f && own > 0.5f)
            colour = Vector3.Lerp(colour, colour * map.Edge * 1.35f, 0.55f * Math.Clamp(-slope * 1.2f, 0f, 1f));
        return slope > 0.08f ? colour * (1f + 0.10f * Math.Clamp(slope, 0f, 1f)) : colour;
    }

    /// <summary>Unlit colours and heights of some rows, with the rows above and below that Emboss reads.</summary>
    sealed unsafe class Band(int width) : IDisposable
    {
        public const int Above = 5, Below = 2;

        readonly (Vector3 Colour, float Height)* points =
            ((Vector3, float)*)NativeMemory.Alloc((nuint)(width * (Above + BandRows + Below) * sizeof((Vector3, float))));

        public int Top { get; set; }
        public int Rows { get; set; }

        public ref (Vector3 Colour, float Height) this[int x, int y] => ref points[(y - Top) * width + x];

        /// <summary>The height at a pixel; beyond the buffer's edge, that of the edge.</summary>
        public float HeightAt(int x, int y) => this[Math.Clamp(x, 0, width - 1), Math.Clamp(y, Top, Top + Rows - 1)].Height;

        public void Dispose() => NativeMemory.Free(points);
    }

    static Vector3 Clouds(MapText map, float x, float z) =>
        // The shadows of clouds are lighter on a street.
        Vector3.Lerp(map.Parts > 1 ? new Vector3(0.92f, 0.89f, 0.95f) : new Vector3(0.80f, 0.78f, 0.92f), map.Light,
            Pose.Smooth(0.40f, 0.50f, Noise.Layers(x * 0.22f + 9f, z * 0.22f + 4f, 77, 2)));

    static void Stamp(SKBitmap bitmap, MapText map, float scale, Vector2 origin)
    {
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        var size = new Vector2(bitmap.Width, bitmap.Height);
        if (map.Parts == 1)
        {
            Stamp(canvas, paint, map, scale, origin, new Random((int)(origin.X / scale)), 800, Vector2.Zero, size);
            return;
        }
        // A street's parts overlap: the random seed belongs to a stretch of it, so that both parts show the same plants. The parts beside
        // it repeat the middle's plants, some of which reach over the edge, and keep their own away from that edge.
        const int perStretch = 75;
        var (stretch, edge) = (scale * 2f, scale * 0.2f);
        var aside = MathF.Round((Paintings.Origin.X - origin.X * Paintings.PixelsPerHeight / scale) / Paintings.Width);
        for (var i = (int)(-origin.Y / stretch) - 2; i * stretch + origin.Y < size.Y; i++)
        {
            var top = i * stretch + origin.Y;
            Stamp(canvas, paint, map, scale, origin, new Random(i + 1000), perStretch, new Vector2(-aside * size.X, top),
                size with { Y = stretch });
            if (aside != 0f)
                Stamp(canvas, paint, map, scale, origin, new Random(i + 1000 + 500 * (int)aside), perStretch,
                    new Vector2(aside > 0f ? edge : 0f, top), new Vector2(size.X - edge, stretch));
        }
    }

    static void Stamp(SKCanvas canvas, SKPaint paint, MapText map, float scale, Vector2 origin, Random random, int count,
        Vector2 corner, Vector2 extent)
    {
        var unit = scale / 152f;
        SKColor[] petals = [SKColor.Parse("FFF2D0"), SKColor.Parse("F7A5B8"), SKColor.Parse("FFD25E"), SKColor.Parse("B9A8F0")];
        foreach (var place in Enumerable.Range(0, count)
            .Select(_ => corner + new Vector2(random.NextSingle() * extent.X, random.NextSingle() * extent.Y)).OrderBy(static p => p.Y))
        {
            var world = (place - origin) / new Vector2(scale, scale * map.Tilt);
            var isOnRoad = OnRoad(map, world.X, world.Y) > -0.25f;
            if (InPool(map, world.X, world.Y).Depth > -0.35f || OnGround(map, world.X, world.Y) < 0.15f)
                continue;
            var chance = random.NextSingle();
            var size = (0.75f + 0.6f * random.NextSingle()) * unit;
            if (isOnRoad && chance > 0.22f)
                continue;
            var (x, y) = (place.X, place.Y);
            paint.Style = SKPaintStyle.Fill;
            paint.Color = new SKColor(40, 30, 70, 50);
            canvas.DrawOval(x + 2f * size, y + size, 6f * size, 2.4f * size, paint);
            if (isOnRoad || chance > 0.86f)
            {
                paint.Color = Tone(map.Stone * new Vector3(0.75f, 0.73f, 0.87f));
                canvas.DrawOval(x, y - 1.6f * size, 5f * size, 3.6f * size, paint);
                paint.Color = Tone(map.Stone * 1.04f);
                canvas.DrawOval(x - 0.8f * size, y - 2.6f * size, 3.6f * size, 2.1f * size, paint);
            }
            else if (chance < 0.62f)
            {
                paint.Style = SKPaintStyle.Stroke;
                paint.StrokeCap = SKStrokeCap.Round;
                paint.StrokeWidth = 2.6f * size;
                for (var blade = -1; blade <= 1; blade++)
                {
                    paint.Color = Tone(blade == 1 ? map.Grass[2] * 1.14f : map.Grass[0] * 0.86f);
                    using var builder = new SKPathBuilder();
                    builder.MoveTo(x + blade * 1.6f * size, y);
                    builder.QuadTo(x + blade * 2.2f * size, y - 5f * size, x + blade * 5f * size, y - (blade == 0 ? 10f : 7.5f) * size);
                    using var path = builder.Detach();
                    canvas.DrawPath(path, paint);
                }
            }
            else
            {
                paint.Color = Tone(map.Grass[0] * 0.75f);
                canvas.DrawOval(x, y - size, 4f * size, 2f * size, paint);
                paint.Color = petals[random.Next(petals.Length)];
                for (var petal = 0; petal < 5; petal++)
                {
                    var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5f);
                    canvas.DrawCircle(x + cos * 2.6f * size, y - 4f * size + sin * 2.1f * size, 1.9f * size, paint);
                }
                paint.Color = SKColor.Parse("F2A93B");
                canvas.DrawCircle(x, y - 4f * size, 1.5f * size, paint);
            }
        }
    }
}
