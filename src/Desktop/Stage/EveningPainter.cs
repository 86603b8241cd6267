namespace Quillmark.Desktop;

using Raylib_cs;

/// <summary>
/// Evening and night in a street. The light on the ground is painted into a copy of it, once for each step of the clock, so that a frame at
/// night takes no longer than by day. Figures are lit by the light at their place, most strongly at the foot.
/// </summary>
sealed class EveningPainter(Pictures pictures, FigureCache figures, List<HourText> hours) : IDisposable
{
    /// <summary>Pixels of the ground for a pixel of its light.</summary>
    const int Coarseness = 4;

    static readonly Vector3 lampLight = new(1f, 0.76f, 0.42f);

    readonly Dictionary<int, (Canvas Canvas, int Version)> grounds = [];
    readonly List<(Vector2 Place, float Radius)> lamps = [];
    Canvas? light;
    int version;

    /// <summary>Tint of all colours at the current hour.</summary>
    public Vector3 Tone { get; private set; } = Vector3.One;

    /// <summary>How bright the lamps are.</summary>
    public float Lamps { get; private set; }

    public bool IsDay => Lamps == 0f && Tone == Vector3.One;

    /// <summary>Reads the clock, and finds the lamps of the given houses on the screen. Without houses it is day.</summary>
    public void Begin(IEnumerable<(string Figure, Vector2 Place, float PixelsPerHeight)>? houses)
    {
        lamps.Clear();
        (Tone, Lamps) = houses == null ? (Vector3.One, 0f) : Now();
        if (houses == null || IsDay)
            return;
        var hash = new HashCode();
        hash.Add((Tone, Lamps));
        foreach (var (name, place, size) in houses)
            if (figures.Find(name) is { Text.Lamp: > 0f and var reach })
            {
                lamps.Add((place + new Vector2(0f, size * 0.12f), reach * size * 1.25f));
                hash.Add(name);
            }
        version = hash.ToHashCode();
    }

    /// <summary>The light on a figure's upper end. Heroes have more of it, so that they are never lost in the dark.</summary>
    public Vector4 Above(Figure figure, Vector2 place) =>
        figure.Text.Kind == "hero" ? At(figure, place) : new Vector4(Vector3.Lerp(Tone, At(place), 0.25f), 1f);

    /// <summary>The light on a figure's foot.</summary>
    public Vector4 At(Figure figure, Vector2 place) =>
        new(Vector3.Lerp(At(place), Vector3.One, figure.Text.Kind == "hero" ? 0.3f : 0f), 1f);

    /// <summary>Draws the windows and lamps of a house over its darkened sprite, and its halo if it has one.</summary>
    public void DrawLamps(Shown house, Vector2 place, Vector2 scale)
    {
        SpriteBatch.Draw(figures.GetLamps(house.Figure, 0f), place, scale, 0f, new Vector4(1f, 1f, 1f, Lamps));
        if (!house.Figure.Text.HasHalo)
            return;
        var halo = pictures.Get("p.dot", 4f).Centred;
        SpriteBatch.Draw(halo, place - new Vector2(0f, house.Height * 0.86f), new Vector2(house.Height * 1.5f / halo.Width), 0f,
            new Vector4(1f, 0.78f, 0.42f, 0.5f * Lamps), Desktop.Paint.Glow);
    }

    Vector3 At(Vector2 place)
    {
        var sum = 0f;
        foreach (var (lamp, radius) in lamps)
        {
            var way = (place - lamp) / new Vector2(1f, 0.66f);
            sum += MathF.Max(0f, 1f - way.LengthSquared() / (radius * radius));
        }
        return Vector3.Min(Vector3.One, Tone + lampLight * (MathF.Min(1f, sum) * 0.62f * Lamps));
    }

    /// <summary>
    /// Returns a part of the street's ground in the light of the hour, or an empty sprite if that has to wait for another frame. Corner and
    /// zoom tell where the ground lies on the screen.
    /// </summary>
    public Sprite Light(Sprite ground, int part, Vector2 corner, float zoom)
    {
        if (IsDay || ground.IsEmpty)
            return ground;
        int width = (int)ground.Width, height = (int)ground.Height;
        var (canvas, painted) = grounds.GetValueOrDefault(part);
        if (canvas?.Width != width)
        {
            if (!Novelty.TakeTurn())
                return default;
            canvas?.Dispose();
            (canvas, painted) = (new Canvas(width, height), 0);
        }
        if (painted != version)
            Paint(canvas, ground, corner, width / (Paintings.Width * zoom));
        grounds[part] = (canvas, version);
        return ground with { Texture = canvas.Texture };
    }

    void Paint(Canvas canvas, Sprite ground, Vector2 corner, float scale)
    {
        int width = canvas.Width / Coarseness, height = canvas.Height / Coarseness;
        Canvas.Fit(ref light, width, height);
        light.Draw(() =>
        {
            Canvas.Clear(new Vector4(Tone, 1f));
            SpriteBatch.Begin();
            var dot = pictures.Get("p.dot", 4f).Centred;
            foreach (var (place, radius) in lamps)
                SpriteBatch.Draw(dot, (place - corner) * scale / Coarseness,
                    new Vector2(2f, 1.32f) * radius * scale / Coarseness / dot.Width, 0f, new Vector4(lampLight, Lamps),
                    Desktop.Paint.Glow);
            SpriteBatch.End();
        });
        canvas.Draw(() =>
        {
            SpriteBatch.Begin();
            SpriteBatch.FillOpaque(new Sprite(ground.Texture, 0f, 0f, canvas.Width, canvas.Height), 0f, 0f, canvas.Width, canvas.Height);
            SpriteBatch.Light(new Sprite(light.Texture, 0f, 0f, width, height), 0f, 0f, canvas.Width, canvas.Height);
            SpriteBatch.End();
        });
    }

    /// <summary>Interpolates between the hours in content/Maps, in steps: each change of the light paints the ground anew.</summary>
    (Vector3 Tone, float Lamps) Now()
    {
        var hour = MathF.Round((Daylight.Current?.Hour ?? 12f) * 10f) / 10f;
        var next = hours.FindIndex(h => h.Hour > hour);
        if (next <= 0)
            return (Vector3.One, 0f);
        var (a, b) = (hours[next - 1], hours[next]);
        var share = (hour - a.Hour) / (b.Hour - a.Hour);
        return (Vector3.Lerp(a.Tone, b.Tone, share), a.Lamps + (b.Lamps - a.Lamps) * share);
    }

    public void Dispose()
    {
        light?.Dispose();
        foreach (var (canvas, _) in grounds.Values)
            canvas.Dispose();
        grounds.Clear();
        light = null;
    }
}
