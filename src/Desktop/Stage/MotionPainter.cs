namespace Quillmark.Desktop;

/// <summary>
/// Draws what moves on a painted ground: grass, water, lamps, fires, portals, flags, and what drifts through the air. Places are pixels of
/// a view of 720 x 1280, as in content/Maps.
/// </summary>
sealed class MotionPainter(Pictures pictures, FigureBook book)
{
    const int Tufts = 64;
    const int FlagStrips = 9;

    static readonly Vector4 lampLight = new(1f, 0.80f, 0.38f, 1f);
    static readonly Vector4 portalLight = new(0.74f, 0.50f, 1f, 1f);

    static readonly Dictionary<string, (string Sprite, int Count, Vector2 Speed, float Sway, float Size, Vector4 Colour,
        Paint Paint)> airs = new()
    {
        ["leaves"] = ("p.leaf", 7, new Vector2(-34f, 46f), 30f, 0.42f, new Vector4(1f, 1f, 1f, 0.9f), Paint.Normal),
        ["maples"] = ("p.leaf", 12, new Vector2(-44f, 50f), 36f, 0.44f, new Vector4(1f, 0.62f, 0.40f, 0.95f), Paint.Normal),
        ["petals"] = ("p.petal", 16, new Vector2(-40f, 44f), 40f, 0.42f, new Vector4(1f, 1f, 1f, 0.95f), Paint.Normal),
        ["rain"] = ("p.streak", 46, new Vector2(-190f, 980f), 0f, 0.6f, new Vector4(0.80f, 0.88f, 1f, 0.45f), Paint.Normal),
        ["wind"] = ("p.streak", 12, new Vector2(0f, 760f), 4f, 1f, new Vector4(1f, 1f, 1f, 0.3f), Paint.Normal),
        ["sand"] = ("p.streak", 16, new Vector2(-210f, 14f), 8f, 0.55f, new Vector4(1f, 0.92f, 0.72f, 0.35f), Paint.Normal),
        ["snow"] = ("p.dot", 40, new Vector2(-20f, 70f), 16f, 0.34f, new Vector4(1f, 1f, 1f, 0.9f), Paint.Normal),
        ["embers"] = ("p.dot", 26, new Vector2(10f, -52f), 18f, 0.26f, new Vector4(1f, 0.55f, 0.2f, 1f), Paint.Glow),
        ["fireflies"] = ("p.dot", 22, new Vector2(8f, -10f), 40f, 0.36f, new Vector4(0.75f, 1f, 0.6f, 1f), Paint.Glow),
        ["blizzard"] = ("p.dot", 90, new Vector2(-430f, 250f), 30f, 0.42f, new Vector4(1f, 1f, 1f, 0.9f), Paint.Normal),
        ["sandstorm"] = ("p.streak", 60, new Vector2(-640f, 36f), 12f, 1.1f, new Vector4(1f, 0.88f, 0.62f, 0.45f), Paint.Normal),
        ["ash"] = ("p.dot", 44, new Vector2(-34f, 46f), 24f, 0.34f, new Vector4(0.50f, 0.44f, 0.50f, 0.9f), Paint.Normal),
        ["bubbles"] = ("p.bubble", 22, new Vector2(8f, -58f), 28f, 0.7f, new Vector4(0.92f, 1f, 1f, 0.85f), Paint.Normal),
        ["sparks"] = ("p.dot", 26, new Vector2(6f, -26f), 30f, 0.42f, new Vector4(1f, 0.78f, 0.42f, 0.9f), Paint.Glow),
        ["butterflies"] = ("p.butterfly", 6, new Vector2(22f, -14f), 70f, 0.6f, Vector4.One, Paint.Normal),
    };

    readonly Dictionary<MapText, (Vector2 Place, float Size)[]> grass = [];

    /// <summary>Places of clouds, waves or eyes in the deep of a map, as far as the widest window shows.</summary>
    readonly Dictionary<MapText, Vector2[]> deeps = [];

    /// <summary>Tint of all colours at the current hour.</summary>
    public Vector4 Tone { get; set; } = Vector4.One;

    /// <summary>Draws what moves on a ground. Corner is that of the painting's view on the screen, zoom its scale.</summary>
    public void DrawGround(MapText map, Vector2 corner, float zoom, float seconds)
    {
        if (map.Sky.Length > 0 && !map.Sun.HasRays)
            DrawClouds(corner, zoom, seconds);
        if (map.HasPlants)
            DrawGrass(map, corner, zoom, seconds);
        if (map.Deep != null)
            DrawDeep(map, map.Deep.Kind, corner, zoom, seconds);
        foreach (var (kind, place, size) in map.Pools)
            DrawPool(kind, corner + place * zoom, size * zoom, zoom, seconds);
        foreach (var (figure, place, size) in map.Props)
            Enliven(map, figure, place, size, corner, zoom, seconds);
    }

    /// <summary>Draws the light, fire, water or steam of a prop whose foot is at the place.</summary>
    public void Enliven(MapText map, string figure, Vector2 place, float size, Vector2 corner, float zoom, float seconds)
    {
        Vector2 At(float above) => corner + (place - new Vector2(0f, above * size)) * zoom;
        switch (figure)
        {
            case "lantern":
                var flicker = 0.08f + 0.03f * MathF.Sin(seconds * 7f + place.X) + 0.03f * MathF.Sin(seconds * 17f + place.Y);
                Glow(At(50f), 60f * size * zoom,
                    lampLight with { W = flicker + map.Lamps * 0.5f + (1f - Tone.Y) * 0.7f });
                break;
            case "brazier":
                DrawFire(At(40f), size * zoom, seconds + place.X);
                break;
            case "rift":
                DrawPortal(At(35f), size * zoom, seconds);
                break;
            case "geyser":
                DrawGeyser(At(10f), size * zoom, seconds + place.X);
                break;
            case "fountain":
                DrawFountain(At(62f), size * zoom, seconds);
                break;
            case "stove":
                Glow(At(30f), 74f * size * zoom, lampLight with { W = 0.34f + 0.08f * MathF.Sin(seconds * 9f) });
                DrawSmoke(At(126f), size * zoom, seconds);
                break;
        }
    }

    void DrawSmoke(Vector2 place, float zoom, float seconds)
    {
        const int puffs = 5;
        var puff = pictures.Get("p.puff", 1f).Centred;
        for (var i = 0; i < puffs; i++)
        {
            var rise = (seconds * 0.3f + (float)i / puffs) % 1f;
            SpriteBatch.Draw(puff, place - new Vector2(14f * rise + 4f * MathF.Sin(rise * 6f + i), 66f * rise) * zoom,
                new Vector2((0.3f + 0.7f * rise) * zoom), i * 70f + rise * 40f,
                new Vector4(1f, 1f, 1f, 0.8f * MathF.Min(1f, (1f - rise) * 2f)));
        }
    }

    /// <summary>Offset from a turret's foot to its flag's upper corner, and the flag's size.</summary>
    public static readonly Vector2 Flag = new(2f, -146f), Cloth = new(60f, 48f);

    /// <summary>Draws the flags in narrow strips, which wave one after the other.</summary>
    public void DrawFlags(WallText wall, Vector2 corner, float zoom, float seconds)
    {
        Sprite cloth = pictures.Get("flag.cloth", 2f * zoom), sign = pictures.Get("flag.sign", 2f * zoom);
        var colour = wall.Palette.GetValueOrDefault("flag", Vector3.One);
        foreach (var foot in Paintings.Turrets)
        {
            var pole = corner + (foot + Flag) * zoom;
            DrawWaving(cloth, pole, Cloth * zoom, new Vector4(colour, 1f), seconds * 4.2f + foot.X);
            DrawWaving(sign, pole, Cloth * zoom, Vector4.One, seconds * 4.2f + foot.X);
        }
    }

    public void DrawAir(string air, float seconds)
    {
        if (!airs.TryGetValue(air, out var kind))
            return;
        var sprite = pictures.Get(kind.Sprite, 1f).Centred;
        var zoom = Screen.Height / Paintings.ViewHeight;
        for (var i = 0; i < kind.Count; i++)
        {
            float own = Noise.At(i, 1, 3), speed = 0.7f + 0.6f * own, time = seconds * speed;
            var x = Wrap(Noise.At(i, 2, 3) * Screen.Width + kind.Speed.X * zoom * time + MathF.Sin(time * 1.7f + i) * kind.Sway * zoom,
                Screen.Width);
            var y = Wrap(Noise.At(i, 3, 3) * Screen.Height + kind.Speed.Y * zoom * time
                + MathF.Sin(time * 2.3f + i) * kind.Sway * 0.3f * zoom, Screen.Height);
            var size = new Vector2(kind.Size * (0.7f + 0.6f * own) * zoom);
            var glimmer = kind.Paint == Paint.Glow ? 0.45f + 0.55f * MathF.Sin(time * 3f + i * 2f) : 1f;
            var turn = time * 60f + i * 40f;
            if (kind.Sprite == "p.streak")
                turn = MathF.Atan2(kind.Speed.Y, kind.Speed.X) * Space.RadToDeg;
            else if (kind.Sprite == "p.butterfly")
                (turn, size.X) = (MathF.Sin(time * 2f + i) * 20f, size.X * (0.35f + 0.65f * MathF.Abs(MathF.Sin(time * 13f))));
            SpriteBatch.Draw(sprite, new Vector2(x, y), size, turn, kind.Colour with { W = kind.Colour.W * MathF.Max(0f, glimmer) },
                kind.Paint);
        }

        static float Wrap(float value, float size)
        {
            const float margin = 90f;
            var span = size + 2f * margin;
            return ((value + margin) % span + span) % span - margin;
        }
    }

    /// <summary>Draws a flock of birds that crosses the street now and then, with its shadows.</summary>
    public void DrawBirds(float seconds)
    {
        const int flock = 5;
        const float pause = 11f, flight = 6f;
        var round = (int)(seconds / pause);
        var way = (seconds - round * pause) / flight;
        if (way >= 1f)
            return;
        var zoom = Screen.Height / Paintings.ViewHeight;
        var bird = pictures.Get("p.bird", zoom).Centred;
        var isFromLeft = Noise.At(round, 1, 91) > 0.5f;
        for (var i = 0; i < flock; i++)
        {
            // The flock is a wedge with the first bird ahead.
            float back = (i + 1) / 2 * 46f, aside = (i % 2 == 0 ? 1f : -1f) * (i + 1) / 2 * 34f;
            var x = (way * 1.5f - 0.2f) * Screen.Width - back * zoom;
            var y = (300f + 700f * Noise.At(round, 2, 91) - way * 260f + aside + back * 0.3f + 6f * MathF.Sin(seconds * 2f + i)) * zoom;
            var at = new Vector2(isFromLeft ? x : Screen.Width - x, y);
            // A bird beats its wings for a while, then glides.
            var beat = MathF.Sin(seconds * 1.3f + i) > -0.2f ? 0.5f + 0.5f * MathF.Cos(seconds * 15f + i * 1.7f) : 0.9f;
            var size = new Vector2(0.55f + 0.45f * beat, 1f) * 0.7f * zoom;
            var heading = isFromLeft ? 72f : -72f;
            SpriteBatch.Draw(bird, at + new Vector2(70f, 150f) * zoom, size, heading, new Vector4(0.14f, 0.09f, 0.23f, 0.2f),
                Paint.Silhouette);
            SpriteBatch.Draw(bird, at, size, heading);
        }
    }

    void DrawClouds(Vector2 corner, float zoom, float seconds)
    {
        var sprite = pictures.Get("p.cloud", zoom).Centred;
        for (var i = 0; i < 5; i++)
        {
            const float margin = 160f;
            var x = (i * 223f + seconds * (4f + i * 1.3f)) % (720f + 2f * margin) - margin;
            SpriteBatch.Draw(sprite, corner + new Vector2(x, 36f + i * 37 % 92) * zoom,
                new Vector2((0.55f + i * 0.17f % 0.5f) * zoom * 100f / sprite.Width * 1.2f), 0f, Tone);
        }
    }

    void DrawGrass(MapText map, Vector2 corner, float zoom, float seconds)
    {
        if (!grass.TryGetValue(map, out var places))
            grass[map] = places = [.. Grow(map)];
        var sprite = pictures.Get("p.tuft", 1f);
        var tint = new Vector4(Vector3.Clamp(map.Grass[2] * map.Light * 1.12f, Vector3.Zero, Vector3.One), 1f) * Tone;
        foreach (var (place, size) in places)
        {
            var foot = corner + place * zoom;
            // Gusts run across the field.
            var gust = MathF.Sin(seconds * 1.9f - place.X * 0.011f - place.Y * 0.004f);
            var lean = (gust * gust * gust * 4f + MathF.Sin(seconds * 5f + place.X) * 0.8f + 1f) * size * zoom;
            float half = 11f * size * zoom, height = 17f * size * zoom;
            SpriteBatch.Quad(sprite, foot + new Vector2(lean - half, -height), foot - new Vector2(half, 0f), foot + new Vector2(half, 0f),
                foot + new Vector2(lean + half, -height), tint);
        }
    }

    /// <summary>Whether a prop covers a tuft of grass. Away is the way from the tuft to the prop's foot.</summary>
    bool Hides(string figure, Vector2 away, float size)
    {
        var isWide = figure is "rift" or "fountain" or "peak" || book.Figures.GetValueOrDefault(figure)?.Radius >= 0.5f;
        var (up, room) = isWide ? (36f, 115f) : (22f, 66f);
        return (away - new Vector2(0f, up * size)).Length() < room * size;
    }

    /// <summary>Returns random places and sizes for tufts of grass, beside road, water and props.</summary>
    IEnumerable<(Vector2, float)> Grow(MapText map)
    {
        var random = new Random(11);
        for (int i = 0, left = Tufts; i < 1000 && left > 0; i++)
        {
            var place = new Vector2(random.NextSingle() * 720f, 110f + random.NextSingle() * 900f);
            var size = 0.75f + 0.5f * random.NextSingle();
            if (!GroundPainter.IsGrass(map, place) || map.Props.Exists(p => Hides(p.Figure, p.Place - place, p.Size)))
                continue;
            left--;
            yield return (place, size);
        }
    }

    /// <summary>Draws what moves in the deep: clouds, waves, or eyes that open in the dark.</summary>
    void DrawDeep(MapText map, string kind, Vector2 corner, float zoom, float seconds)
    {
        if (!deeps.TryGetValue(map, out var places))
            deeps[map] = places = [.. PlacesInDeep(map)];
        var picture = kind switch { "clouds" => "p.cloud", "sea" => "p.ripple", _ => "p.watcher" };
        var sprite = pictures.Get(picture, 1f).Centred;
        for (var i = 0; i < places.Length; i++)
        {
            var own = Noise.At(i, 3, 87);
            var time = seconds * (0.10f + 0.06f * own) + own * 9f;
            var age = time - MathF.Floor(time);
            var strength = MathF.Sin(age * MathF.PI);
            var at = corner + places[i] * zoom;
            if (at.X < -60f || at.X > Screen.Width + 60f)
                continue;
            switch (kind)
            {
                case "clouds":
                    SpriteBatch.Draw(sprite, at + new Vector2((age - 0.5f) * 90f * zoom, 0f), new Vector2(1.2f + own) * zoom, 0f,
                        Tone * new Vector4(map.Light, strength * 0.8f));
                    break;
                case "sea":
                    SpriteBatch.Draw(sprite, at + new Vector2(24f * age * zoom, 0f), new Vector2(0.8f + age, 0.7f + 0.4f * age) * zoom, 0f,
                        Tone with { W = strength * 0.8f });
                    break;
                default:
                    // The eyes open, blink twice and close.
                    var lids = MathF.Min(1f, MathF.Min(age - 0.3f, 0.9f - age) * 16f) * MathF.Min(1f, MathF.Abs(MathF.Sin(age * 11f)) * 5f);
                    if (lids > 0f)
                        SpriteBatch.Draw(sprite, at, new Vector2(1f, lids) * (0.6f + 0.6f * own) * zoom);
                    break;
            }
        }
    }

    /// <summary>Returns random places in the deep, apart from each other and clear of the ground.</summary>
    static IEnumerable<Vector2> PlacesInDeep(MapText map)
    {
        var random = new Random(17);
        var found = new List<Vector2>();
        for (var i = 0; i < 2700 && found.Count < 100; i++)
        {
            var place = new Vector2((random.NextSingle() * 3f - 1f) * Paintings.Width, random.NextSingle() * Paintings.Height)
                - Paintings.Origin;
            if (GroundPainter.OnGround(map, place) > -0.45f
                || GroundPainter.OnGround(map, place - new Vector2(0f, map.Deep!.Height * 0.6f)) > 0f
                || found.Exists(p => (p - place).Length() < 85f))
                continue;
            found.Add(place);
            yield return place;
        }
    }

    void DrawPool(string kind, Vector2 middle, Vector2 size, float zoom, float seconds)
    {
        var count = Math.Clamp((int)(size.X * size.Y / (700f * zoom * zoom)), 2, 9);
        var isHot = kind == "lava";
        var sprite = pictures.Get(isHot ? "p.dot" : "p.ripple", 1f).Centred;
        for (var i = 0; i < count; i++)
        {
            var time = seconds * (isHot ? 0.45f : 0.28f) + i / (float)count;
            var round = (int)time;
            var age = time - round;
            var (sin, cos) = MathF.SinCos(Noise.At(i, round, 81) * MathF.Tau);
            var at = middle + new Vector2(cos, sin) * size * 0.62f * MathF.Sqrt(Noise.At(i, round, 82));
            var strength = MathF.Sin(age * MathF.PI);
            if (isHot)
                SpriteBatch.Draw(sprite, at, new Vector2(1.5f, 0.9f) * zoom, 0f, new Vector4(1f, 0.62f, 0.22f, strength * 0.55f),
                    Paint.Glow);
            else
                SpriteBatch.Draw(sprite, at + new Vector2(6f * age * zoom, 0f), new Vector2(0.5f + age * 0.6f, 0.5f + age * 0.3f) * zoom,
                    0f, Tone with { W = strength * 0.75f });
        }
    }

    void DrawFire(Vector2 place, float zoom, float seconds)
    {
        Glow(place - new Vector2(0f, 6f * zoom), (150f + 14f * MathF.Sin(seconds * 9f)) * zoom, new Vector4(1f, 0.55f, 0.20f, 0.40f));
        var flame = pictures.Get("p.flame", 1f);
        flame = flame with { Anchor = new Vector2(flame.Width / 2f, flame.Height) };
        for (var i = 0; i < 3; i++)
        {
            var lick = MathF.Sin(seconds * (8f + i) + i * 2.1f);
            SpriteBatch.Draw(flame, place + new Vector2((i - 1) * 8f, i == 1 ? 2f : 0f) * zoom,
                new Vector2(0.52f - 0.05f * lick, (i == 1 ? 0.78f : 0.55f) + 0.10f * lick) * zoom, lick * 5f);
        }
    }

    void DrawPortal(Vector2 place, float zoom, float seconds)
    {
        Glow(place, (190f + 16f * MathF.Sin(seconds * 2f)) * zoom, portalLight with { W = 0.34f });
        Sprite swirl = pictures.Get("p.swirl", 2f).Centred, dot = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.DrawFlat(swirl, place, new Vector2(88f, 70f) * zoom / swirl.Width, -seconds * 63f, new Vector4(0.93f, 0.76f, 1f, 0.95f),
            Paint.Glow);
        SpriteBatch.DrawFlat(swirl, place, new Vector2(54f, 42f) * zoom / swirl.Width, -seconds * 132f, new Vector4(1f, 0.95f, 1f, 0.9f),
            Paint.Glow);
        for (var i = 0; i < 8; i++)
        {
            var age = (seconds * 0.5f + i * 0.125f) % 1f;
            var (sin, cos) = MathF.SinCos(i * 2.4f + age * 3f);
            // Sparks are sucked in from the rim.
            SpriteBatch.Draw(dot, place + new Vector2(cos * 66f, sin * 52f) * (1f - age) * zoom, new Vector2(0.34f * zoom), 0f,
                portalLight with { W = MathF.Sin(age * MathF.PI) }, Paint.Glow);
        }
    }

    void DrawFountain(Vector2 place, float zoom, float seconds)
    {
        var drop = pictures.Get("p.dot", 1f).Centred;
        for (var i = 0; i < 14; i++)
        {
            var age = (seconds * 0.9f + i / 14f) % 1f;
            var side = (Noise.At(i, 4, 7) - 0.5f) * 2f;
            var at = place + new Vector2(side * 44f * age, -34f * age + 82f * age * age) * zoom;
            SpriteBatch.Draw(drop, at, new Vector2(0.26f * zoom), 0f, new Vector4(0.80f, 0.97f, 1f, 0.9f * (1f - age * age)));
        }
    }

    /// <summary>Draws a geyser, which steams all the time and erupts every few seconds.</summary>
    void DrawGeyser(Vector2 place, float zoom, float seconds)
    {
        const float round = 6.5f, outbreak = 2.2f, height = 150f;
        var age = seconds % round;
        var power = age < outbreak ? MathF.Sin(age / outbreak * MathF.PI) : 0f;
        Sprite drop = pictures.Get("p.dot", 1f).Centred, steam = pictures.Get("p.puff", 1f).Centred;
        for (var i = 0; i < 5; i++)
        {
            var rise = (seconds * 0.4f + i / 5f) % 1f;
            SpriteBatch.Draw(steam, place - new Vector2(8f * MathF.Sin(rise * 5f + i), (20f + (60f + height * power) * rise)) * zoom,
                new Vector2((0.25f + 0.5f * rise) * (0.7f + power)) * zoom, 0f, Tone with { W = 0.5f * (1f - rise) });
        }
        for (var i = 0; i < 18 && power > 0f; i++)
        {
            var flight = (seconds * 1.3f + i / 18f) % 1f;
            var at = place + new Vector2((Noise.At(i, 5, 7) - 0.5f) * 70f * flight, -4f * height * power * flight * (1f - flight)) * zoom;
            SpriteBatch.Draw(drop, at, new Vector2(0.55f, 0.8f) * zoom, 0f, new Vector4(0.85f, 0.98f, 1f, 1f));
        }
    }

    void Glow(Vector2 place, float size, Vector4 colour)
    {
        var dot = pictures.Get("p.dot", 2f).Centred;
        SpriteBatch.Draw(dot, place, new Vector2(size / dot.Width), 0f, colour, Paint.Glow);
    }

    static void DrawWaving(in Sprite sprite, Vector2 corner, Vector2 size, Vector4 colour, float wave)
    {
        for (var i = 0; i < FlagStrips; i++)
        {
            float from = i / (float)FlagStrips, to = (i + 1f) / FlagStrips;
            Vector2 a = corner + new Vector2(from * size.X, Lift(from)), b = corner + new Vector2(to * size.X, Lift(to));
            var light = 1f + 0.16f * from * MathF.Cos(wave - from * 5f);
            var strip = sprite with { X = sprite.X + sprite.Width * from, Width = sprite.Width / FlagStrips };
            SpriteBatch.Quad(strip, a, a + new Vector2(0f, size.Y), b + new Vector2(0f, size.Y), b,
                new Vector4(colour.X * light, colour.Y * light, colour.Z * light, colour.W));
        }

        float Lift(float along) => MathF.Sin(wave - along * 5f) * along * size.Y * 0.13f;
    }
}
