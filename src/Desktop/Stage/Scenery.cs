namespace Quillmark.Desktop;

/// <summary>
/// Draws what surrounds a battle without taking part: clouds and isles that pass in the sky, people who watch, balloons. Places are pixels
/// of a view of 720 x 1280, as in content/Maps.
/// </summary>
sealed partial class Scenery(FigureCache figures, FigureCache nearFigures, Pictures pictures)
{
    /// <summary>Speed of the sea of clouds and of the farthest things, as shares of the speed at the fighters' height.</summary>
    const float SlowestClouds = 0.12f, SlowestThing = 0.25f;

    /// <summary>Number of rays of light around a prize or a fallen boss after a victory.</summary>
    const int Rays = 10;

    /// <summary>Tint of people who watch: a little darker, so that they aren't taken for fighters.</summary>
    static readonly Vector4 aside = new(0.84f, 0.82f, 0.90f, 1f);

    /// <summary>Tint of things in front of the fighters.</summary>
    static readonly Vector4 shaded = new(0.42f, 0.40f, 0.58f, 1f);

    /// <summary>How far a thing in front of the fighters may reach into the view from the side, and up from its foot.</summary>
    static readonly Vector2 mostOfNear = new(120f, 150f);

    /// <summary>Opacity of things in front of the fighters, by their place on the map.</summary>
    readonly Dictionary<Vector2, float> nearness = [];

    public void BeginFight() => nearness.Clear();

    /// <summary>
    /// Draws clouds and isles. The painting is repeated; corner is its upper left corner on the screen, and passed the way flown in pixels
    /// of the view.
    /// </summary>
    public void DrawSky(MapText map, in Sprite painting, Vector2 corner, float zoom, float passed, Func<Vector2, Vector4> light)
    {
        float width = Paintings.Width * zoom, height = Paintings.Height * zoom;
        var shift = MathF.Round(passed * SlowestClouds * zoom % height);
        // Repeated to both sides as far as the window reaches.
        var beside = corner.X > 0f ? (int)MathF.Ceiling(corner.X / width) : 0;
        for (var column = -beside; column <= beside; column++)
            for (var row = shift > 0f ? -1 : 0; row <= 0; row++)
                SpriteBatch.DrawGround(painting, corner.X + column * width, corner.Y + shift + row * height, width, height,
                    Vector4.One, light);
        var view = corner + Paintings.Origin * zoom;
        DrawHazes(pictures, map, view, zoom, corner.X - beside * width, corner.X + (beside + 1) * width, corner.Y + height, light);
        DrawDrifting(map, view, zoom, passed, light);
    }

    /// <summary>
    /// Draws things that pass in the sky: those farther below are slower and paler. With a callback that tells whether a fighter is hidden,
    /// draws only those above the fighters, without it only those below.
    /// </summary>
    void DrawDrifting(MapText map, Vector2 view, float zoom, float passed, Func<Vector2, Vector4> light, Func<Vector4, bool>? hides = null)
    {
        const float above = 160f, span = Paintings.ViewHeight + 560f;
        var distance = new Vector4(Vector3.Lerp(map.Grass[1], map.Grass[2], 0.5f), 1f);
        foreach (var (name, place, size, depth) in map.Drifting)
            if (depth > 1f == (hides != null))
            {
                var down = (place.Y + passed * (SlowestThing + (1f - SlowestThing) * depth)) % span;
                var foot = view + new Vector2(place.X, down - above) * zoom;
                var tint = Vector4.Lerp(distance, new Vector4(map.Light, 1f), MathF.Min(1f, depth)) * light(foot);
                if (PictureBook.Shared.Find(name) != null)
                    SpriteBatch.Draw(pictures.Get(name, 2f).Centred, foot, new Vector2(size * zoom / 2f), 0f, tint);
                else if (figures.Find(name) is not { } figure)
                    continue;
                else if (hides != null)
                    DrawBefore(figure, place, foot, size * zoom, tint, hides, returns: 0.015f);
                else
                    Draw(figure, Clip.Idle, 0f, place.X % 50f - 25f, foot, size * zoom, tint, 0.3f * (1f - depth));
            }
    }

    /// <summary>
    /// Draws the things in front of the fighters, at the edges of a window of any width. The callback tells whether a part of the screen
    /// (left, top, right, bottom) covers a fighter.
    /// </summary>
    public void DrawNear(MapText map, Vector2 view, float zoom, float passed, Func<Vector2, Vector4> light, Func<Vector4, bool> hides)
    {
        const float width = 720f;
        DrawDrifting(map, view, zoom, passed, light, hides);
        foreach (var (name, place, size) in map.Near)
            if (figures.Find(name) is { } figure)
            {
                var isLeft = place.X < width / 2f;
                var foot = new Vector2(isLeft ? place.X * zoom : Screen.Width - (width - place.X) * zoom, view.Y + place.Y * zoom);
                // These don't come back once they have faded: a still thing that appears again would distract.
                DrawBefore(figure, place, foot, size * zoom, shaded, hides, returns: 0f, mostOfNear * zoom);
            }
    }

    /// <summary>
    /// Draws a thing in front of the fighters. It fades while it covers one, and returns is how fast it comes back. If it reaches farther
    /// into the view than most, it is moved outwards and down: of a tree, only the top is seen.
    /// </summary>
    void DrawBefore(Figure figure, Vector2 place, Vector2 foot, float size, Vector4 tint, Func<Vector4, bool> hides, float returns,
        Vector2? most = null)
    {
        const float leaves = 0.06f;
        // Larger than any fighter: an enlarged sprite would be a blur.
        nearFigures.ReachSize(figure, size * Paintings.PixelsPerHeight);
        var sprite = nearFigures.Get(figure, Clip.Idle, 0f, 0f);
        var scale = size * Paintings.PixelsPerHeight / nearFigures.SizeOf(figure);
        if (most is { } room)
        {
            var (left, right) = (foot.X - sprite.Anchor.X * scale, foot.X + (sprite.Width - sprite.Anchor.X) * scale);
            foot += new Vector2(foot.X < Screen.Width / 2f ? MathF.Min(0f, room.X - right) : MathF.Max(0f, Screen.Width - room.X - left),
                MathF.Max(0f, sprite.Anchor.Y * scale - room.Y));
        }
        var corner = foot - sprite.Anchor * scale;
        var isHiding = hides(new Vector4(corner, corner.X + sprite.Width * scale, corner.Y + sprite.Height * scale));
        var share = nearness.GetValueOrDefault(place, isHiding ? 0f : 1f);
        nearness[place] = share = Math.Clamp(share + (isHiding ? -leaves : returns), 0f, 1f);
        if (share > 0f)
            SpriteBatch.Draw(sprite, foot, new Vector2(scale), 0f, tint with { W = tint.W * share });
    }

    /// <summary>Draws a map's hazes. From the row where a haze is dense, it goes on to the painting's edge.</summary>
    public static void DrawHazes(Pictures pictures, MapText map, Vector2 view, float zoom, float left, float right, float bottom,
        Func<Vector2, Vector4>? light = null)
    {
        var white = pictures.Get("white").Inner;
        foreach (var (haze, from, to) in map.Hazes)
        {
            float full = view.Y + from * zoom, none = view.Y + to * zoom;
            // Haze in the distance isn't darkened as much as the ground before it.
            var colour = haze * Vector4.Lerp(Vector4.One, light?.Invoke(new Vector2((left + right) / 2f, full)) ?? Vector4.One, 0.4f);
            SpriteBatch.Quad(white, new Vector2(left, full), new Vector2(left, none), new Vector2(right, none), new Vector2(right, full),
                colour, Paint.Silhouette, 0f, colour with { W = 0f });
            var edge = from < to ? view.Y - Paintings.Origin.Y * zoom : bottom;
            SpriteBatch.Fill(white, left, edge, right - left, full - edge, colour, Paint.Silhouette);
        }
    }

    /// <summary>Draws people who watch and cheer now and then, and things that float, unless they are firm.</summary>
    public void DrawOnlookers(MapText map, Vector2 view, float zoom, float seconds, Func<Vector2, Vector4> light)
    {
        // Bright enough that their faces are seen in the shade, too.
        const float ownLight = 0.6f;
        foreach (var (name, place, size, isFirm) in map.Onlookers)
        {
            if (figures.Find(name) is not { } figure)
                continue;
            var own = Noise.At((int)place.Y, (int)place.X, 61);
            if (figure.Text.Rig == Rig.Static)
            {
                var afloat = isFirm ? default
                    : new Vector2(5f * MathF.Sin(seconds * 0.7f + own * 9f), 9f * MathF.Sin(seconds * 1.1f + own * 20f));
                Draw(figure, Clip.Idle, 0f, 0f, view + (place + afloat) * zoom, size * zoom,
                    Vector4.Lerp(light(view + place * zoom), Vector4.One, ownLight));
                continue;
            }
            // In few steps, as the fighters' sprites are more urgent.
            const float round = 6f, cheering = 4.2f, steps = 6f;
            var time = (seconds + own * round) % round;
            var clip = time < cheering ? Clip.Win : Clip.Idle;
            Draw(figure, clip, MathF.Floor(time / clip.Seconds() % 1f * steps) / steps, place.X < 360f ? 50f : -50f, view + place * zoom,
                size * zoom, aside * light(view + place * zoom));
        }
    }

    /// <summary>How far the prize has leapt onto the field, from 0 to 1, so many seconds after the victory.</summary>
    static float LeapOf(float wonFor) => Pose.Smooth(0f, 0.5f, wonFor) * Pose.Smooth(0f, 0.4f, MathF.Max(0f, Moment.CheerEnds - wonFor));

    /// <summary>Whether the prize has left the wall: then heroes are drawn over it.</summary>
    public static bool IsPrizeOnField(float wonFor) => LeapOf(wonFor) > 0.4f;

    /// <summary>
    /// Draws the prize, lighter than the wall on which it stands. Fallen is how far it has fallen with the wall, from 0 to 1.
    /// </summary>
    public void DrawPrize(string name, Vector2 place, float size, Vector2 view, float zoom, Vector4 colour, float fallen, float wonFor)
    {
        if (figures.Find(name) is not { } figure)
            return;
        if (wonFor > 0f)
        {
            // After a victory, the prize leaps onto the field, above the text of the story.
            const float grown = 1.6f, high = 60f;
            var share = LeapOf(wonFor);
            size *= 1f + grown * share;
            place = Vector2.Lerp(place, new Vector2(360f, 712f), share) - new Vector2(0f, 20f * share * MathF.Abs(MathF.Sin(wonFor * 5f)));
            DrawRays(view + (place - new Vector2(0f, high * size)) * zoom, share, zoom, wonFor);
        }
        Draw(figure, Clip.Idle, 0f, 0f, view + (place + new Vector2(0f, 70f * fallen * fallen)) * zoom, size * zoom,
                Vector4.Lerp(colour, Vector4.One, 0.75f) with { W = colour.W * (1f - fallen) });
    }

    /// <summary>Draws the rays of light after a victory.</summary>
    void DrawRays(Vector2 middle, float share, float zoom, float wonFor)
    {
        var ray = pictures.Get("ray", 1f);
        ray = ray with { Anchor = new Vector2(ray.Width / 2f, ray.Height) };
        for (var i = 0; i < Rays; i++)
            SpriteBatch.Draw(ray, middle, new Vector2(0.9f, 1.1f) * (share * zoom), i * 360f / Rays + wonFor * 50f,
                new Vector4(1f, 0.88f, 0.45f, 0.75f * share));
    }

    void Draw(Figure figure, Clip clip, float phase, float yaw, Vector2 foot, float size, Vector4 tint, float flash = 0f) =>
        SpriteBatch.Draw(figures.Get(figure, clip, phase, yaw), foot,
            new Vector2(size * Paintings.PixelsPerHeight / figures.PixelsPerHeight), 0f, tint, Paint.Normal, flash);
}
