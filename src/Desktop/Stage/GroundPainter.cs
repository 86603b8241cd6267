namespace Quillmark.Desktop;

using SkiaSharp;

/// <summary>
/// Paints grass, road and flagstones pixel by pixel: three flat tones with crisp borders, as if cut from felt, then plants and pebbles
/// stamped with a few strokes.
/// </summary>
static class GroundPainter
{
    static readonly Vector3 shade = new(0.62f, 0.58f, 0.82f);

    /// <summary>
    /// Width and height in pixels; scale is pixels per figure height across, tilt how much depth is shortened; origin is the pixel of the
    /// battle view's upper left corner.
    /// </summary>
    public static SKBitmap Paint(MapText map, int width, int height, float scale, float tilt, Vector2 origin)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var heights = new float[width * height];
        var colours = new Vector3[width * height];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
                (colours[y * width + x], heights[y * width + x]) = ColourAt(map, (x - origin.X) / scale, (y - origin.Y) / (scale * tilt));
        });
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (var x = 0; x < width; x++)
            {
                var colour = Emboss(map, colours, heights, width, height, x, y) * Clouds(map, (x - origin.X) / scale, (y - origin.Y) / (scale * tilt));
                float u = x / (float)width - 0.5f, v = y / (float)height - 0.5f;
                colour *= Vector3.Lerp(Vector3.One, new Vector3(0.62f, 0.56f, 0.80f), Pose.Smooth(0.34f, 0.80f, MathF.Sqrt(u * u * 1.25f + v * v * 0.9f)) * 0.75f);
                colour = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255f;
                var at = (y * width + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, 255);
            }
        });
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, bitmap.GetPixels(), pixels.Length);
        Stamp(bitmap, map, scale, tilt, origin);
        return bitmap;
    }

    public static float RoadAt(MapText map, float z) =>
        map.RoadMiddle + map.RoadSwing * MathF.Sin(z * map.RoadLength + map.RoadPhase) * Math.Clamp((15.2f - z) / 5f, 0f, 1f);

    static (Vector3 Colour, float Height) ColourAt(MapText map, float x, float z)
    {
        var halfWidth = map.RoadWidth + 0.25f * MathF.Sin(z * 0.9f) + MathF.Max(0f, z - 13.2f) * 2.4f;
        var wobble = (Noise.Layers(x * 1.3f, z * 1.3f, 11, 3) - 0.5f) * 0.82f;
        var onRoad = Pose.Smooth(-0.02f, 0.02f, (halfWidth - MathF.Abs(x - RoadAt(map, z))) * 0.8f + wobble);

        var n = Noise.Layers(x * 0.55f + 3f, z * 0.55f, 3) + 0.05f * (Noise.Value(x * 9f, z * 9f, 5) - 0.5f);
        var grass = Vector3.Lerp(Vector3.Lerp(map.Grass[0], map.Grass[1], Pose.Smooth(0.455f, 0.465f, n)), map.Grass[2], Pose.Smooth(0.575f, 0.585f, n));
        grass *= 1f - 0.07f * (1f - MathF.Min(1f, MathF.Min(MathF.Abs(n - 0.452f), MathF.Abs(n - 0.572f)) / 0.006f));
        grass *= 0.975f + 0.05f * Noise.Value(x * 26f, z * 9f, 8);

        var road = Vector3.Lerp(map.Road[0], map.Road[1], Pose.Smooth(0.48f, 0.50f, Noise.Layers(x * 1.1f, z * 1.1f, 21, 3)));
        road *= 0.97f + 0.06f * Noise.Value(x * 30f, z * 30f, 9);
        var height = 1f - onRoad * 0.9f;

        // Flagstones before the gate and around the place where the enemy comes from.
        var paved = Math.Clamp((z - 11.5f) / 3.5f, 0f, 1f) + (z < 4.4f ? Math.Clamp((4.6f - z) / 3f, 0f, 1f) * 0.7f : 0f);
        if (paved > 0f)
        {
            var (edge, cell) = Noise.Cells(x * 2.1f, z * 2.1f, 31);
            var kept = Pose.Smooth(0.42f, 0.40f, Noise.Layers(x * 0.9f, z * 0.9f, 41, 2) * 0.9f + (1f - paved) * 0.6f - 0.12f);
            var onStone = Pose.Smooth(0.07f, 0.11f, edge) * kept;
            var stone = map.Stone * (0.90f + 0.17f * cell) * (0.97f + 0.06f * Noise.Value(x * 18f, z * 18f, 7));
            if (cell > 0.6f)
                stone *= new Vector3(1.04f, 1f, 0.93f);
            road = Vector3.Lerp(road * (1f - 0.20f * kept), stone, onStone);
            height += onRoad * onStone * 0.28f;
        }
        return (Vector3.Lerp(grass, road, onRoad), height);
    }

    /// <summary>The grass casts a lip of shadow on the road; the far side catches the light.</summary>
    static Vector3 Emboss(MapText map, Vector3[] colours, float[] heights, int width, int height, int x, int y)
    {
        float At(int dx, int dy) => heights[Math.Clamp(y + dy, 0, height - 1) * width + Math.Clamp(x + dx, 0, width - 1)];
        var own = heights[y * width + x];
        var above = 0f;
        for (var step = 1; step <= 5; step++)
            above = MathF.Max(above, At(-step, -step) - step * 0.02f);
        var colour = colours[y * width + x];
        colour = Vector3.Lerp(colour, colour * shade, Math.Clamp((above - own) * 1.6f, 0f, 1f) * 0.62f);
        var slope = At(2, 2) - At(-2, -2);
        if (slope < -0.12f && own > 0.5f)
            colour = Vector3.Lerp(colour, colour * map.Edge * 1.35f, 0.55f * Math.Clamp(-slope * 1.2f, 0f, 1f));
        return slope > 0.08f ? colour * (1f + 0.10f * Math.Clamp(slope, 0f, 1f)) : colour;
    }

    static Vector3 Clouds(MapText map, float x, float z) =>
        Vector3.Lerp(new Vector3(0.80f, 0.78f, 0.92f), map.Light, Pose.Smooth(0.40f, 0.50f, Noise.Layers(x * 0.22f + 9f, z * 0.22f + 4f, 77, 2)));

    static void Stamp(SKBitmap bitmap, MapText map, float scale, float tilt, Vector2 origin)
    {
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true };
        var random = new Random(3);
        var unit = scale / 152f;
        static SKColor Tone(Vector3 c) => new((byte)(Math.Clamp(c.X, 0f, 1f) * 255f), (byte)(Math.Clamp(c.Y, 0f, 1f) * 255f), (byte)(Math.Clamp(c.Z, 0f, 1f) * 255f));
        SKColor[] petals = [SKColor.Parse("FFF2D0"), SKColor.Parse("F7A5B8"), SKColor.Parse("FFD25E"), SKColor.Parse("B9A8F0")];
        foreach (var place in Enumerable.Range(0, 800).Select(_ => new Vector2(random.NextSingle() * bitmap.Width, random.NextSingle() * bitmap.Height)).OrderBy(static p => p.Y))
        {
            var world = (place - origin) / new Vector2(scale, scale * tilt);
            var isOnRoad = MathF.Abs(world.X - RoadAt(map, world.Y)) < map.RoadWidth + 0.25f || world.Y > 14f;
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
