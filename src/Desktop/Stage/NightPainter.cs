namespace Quillmark.Desktop;

/// <summary>
/// Draws a field at night. The ground is deep blue, except where a light falls. Of an enemy in the dark only eyes are seen, which don't
/// tell how large he is.
/// </summary>
sealed class NightPainter(Pictures pictures)
{
    const int Corners = 40;

    /// <summary>Tints of the ground: in the dark at any hour, at a light's edge, and in the light.</summary>
    public static readonly Vector4 Tone = new(0.17f, 0.24f, 0.66f, 1f);
    static readonly Vector4 dusk = new(0.60f, 0.64f, 0.82f, 1f), light = new(1f, 0.96f, 0.86f, 1f);
    static readonly Vector4 warm = new(1f, 0.76f, 0.36f, 0.16f), shape = new(0.10f, 0.09f, 0.25f, 0.78f);
    static readonly Vector4[] eyeColours =
        [new(1f, 0.86f, 0.36f, 1f), new(0.62f, 1f, 0.52f, 1f), new(1f, 0.52f, 0.42f, 1f), new(0.72f, 0.92f, 1f, 1f)];

    /// <summary>Draws the lit ground in two steps with clear edges, all outer steps first: so lights that overlap merge.</summary>
    public void DrawLights(in Sprite ground, Vector2 corner, Vector2 size, View view)
    {
        if (Darkness.Current is not { Lights: var lights })
            return;
        DrawRounds(ground, 1f, dusk);
        DrawRounds(ground, 0.84f, light);
        var glow = pictures.Get("p.dot", 4f).Centred;
        foreach (var (place, reach) in lights)
            SpriteBatch.Draw(glow, view.ToPixels(place),
                new Vector2(2f, 1.5f) * ((view.ToPixels(place + Vector3.UnitZ * reach) - view.ToPixels(place)).X / glow.Width),
                0f, warm, Paint.Glow);

        void DrawRounds(in Sprite ground, float share, Vector4 colour)
        {
            var alight = 0;
            foreach (var (place, reach) in lights)
            {
                var flicker = 1f + 0.02f * MathF.Sin(view.Seconds * 11f + ++alight * 2f);
                var middle = Of(place);
                var last = Of(Edge(0));
                for (var i = 1; i <= Corners; i++)
                {
                    var next = Of(Edge(i));
                    SpriteBatch.Wedge(ground, middle, last, next, colour, Paint.Normal);
                    last = next;
                }

                Vector3 Edge(int i)
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.Tau / Corners);
                    return place + new Vector3(cos, 0f, sin) * (reach * share * flicker);
                }
            }
        }

        (Vector2, Vector2) Of(Vector3 place) => (view.ToPixels(place), (view.ToPixels(place) - corner) / size);
    }

    /// <summary>Draws an enemy in the dark: a silhouette of random size, with eyes of a random kind.</summary>
    public void DrawEyes(Shown it, float dark, float seconds)
    {
        var who = (int)(it.Gait * 997f);
        float own = Noise.At(who, 1, 5), seems = 0.7f + 1.1f * Noise.At(who, 2, 5);
        var foot = it.Place;
        SpriteBatch.Draw(it.Sprite, foot, new Vector2(it.Scale * seems), 0f, shape with { W = shape.W * dark }, Paint.Silhouette);
        var eyes = pictures.Get(own < 0.5f ? "p.glare" : "p.gaze", 1.5f).Centred;
        var size = it.Height * seems;
        var middle = foot - new Vector2(0f, size * 0.62f);
        var colour = eyeColours[(int)(own * 97f) % eyeColours.Length] with { W = dark };
        var blink = (seconds * 0.3f + own * 7f) % 1f < 0.04f ? 0.15f : 1f;
        var glow = pictures.Get("p.dot", 2f).Centred;
        SpriteBatch.Draw(glow, middle, new Vector2(size * 1.1f / glow.Width), 0f, colour with { W = 0.35f * dark }, Paint.Glow);
        SpriteBatch.Draw(eyes, middle, new Vector2(1f, blink) * (size * 0.5f / eyes.Width), 0f, colour);
    }
}
