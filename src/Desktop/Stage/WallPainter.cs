namespace Quillmark.Desktop;

/// <summary>
/// Draws the player's wall with its damage, and its fall, stone by stone from where it was struck last. Its towers stay. Sizes are pixels
/// of a view of 720 x 1280; rows are counted from the top of the wall's painting.
/// </summary>
sealed class WallPainter(Pictures pictures)
{
    /// <summary>The number of merlons that the wall has lost below a share of its life.</summary>
    static readonly (float Soundness, int Lost)[] states = [(0.15f, 8), (0.42f, 5), (0.75f, 2)];

    /// <summary>The order in which merlons are lost.</summary>
    static readonly int[] order = [6, 1, 4, 8, 2, 5, 0, 7, 3];

    const float Height = Paintings.WallBottom - Paintings.WallTop, Parapet = 80f;
    const float FirstMerlon = 137.2f, MerlonStep = 61.44f, Left = 106.5f, Right = 650f, StoneWidth = 41f;

    /// <summary>The rows at which each course of stones begins and the last one ends.</summary>
    static readonly float[] courses = [Parapet, 102f, 120f, 137f, 154f, 169f, 184f, Height];

    static readonly Vector2[] cracks =
        [new(250f, 118f), new(470f, 108f), new(150f, 138f), new(560f, 134f), new(330f, 128f), new(410f, 146f)];

    readonly float[] lostAt = new float[order.Length];

    /// <summary>When the wall fell, and when it began to rise again; -1 for never.</summary>
    float fellAt = -1f, risesAt = -1f;

    /// <summary>The most merlons lost so far: each state is heard once, even if the wall is half mended in between.</summary>
    int mostLost;

    Sprite wall;
    Vector2 corner;
    float zoom, seconds;

    /// <summary>Seconds since the wall fell; 0 while it stands. Runs backwards while the wall rises.</summary>
    public float FallenFor => fellAt < 0f ? 0f : risesAt < 0f ? seconds - fellAt : risesAt - fellAt - (seconds - risesAt) * Leap;

    /// <summary>How much faster the wall rises than it fell, and seconds after which its fall was another battle's.</summary>
    const float Leap = 1.6f, Longest = 2f;

    /// <summary>
    /// Draws the wall, whose upper left corner is given. Soundness is its life from 0 to 1, wound the column where it was struck last. The
    /// callback draws what lies on its stones, below the flames.
    /// </summary>
    public void Draw(in Sprite wall, Vector2 corner, float zoom, float soundness, float wound, Vector4 colour, float seconds,
        Action drawOnStones)
    {
        (this.wall, this.corner, this.zoom, this.seconds) = (wall, corner, zoom, seconds);
        DrawOn(colour);
        FallOrRise(soundness);
        if (fellAt >= 0f)
        {
            DrawTowers(colour);
            DrawFall(wound, FallenFor, colour);
            return;
        }
        var lost = Array.Find(states, s => soundness < s.Soundness).Lost;
        if (lost > mostLost)
            Audio.PlayNamed?.Invoke("wall_crack", Vector3.Zero);
        mostLost = lost == 0 ? 0 : Math.Max(lost, mostLost);
        if (lost == 0)
        {
            Array.Fill(lostAt, seconds);
            Strip(-Paintings.Origin.X, 0f, Paintings.Width, Height, colour);
            drawOnStones();
            return;
        }
        DrawTowers(colour);
        DrawDamage(lost, colour, drawOnStones);
    }

    void FallOrRise(float soundness)
    {
        if (soundness <= 0f)
            (fellAt, risesAt) = (fellAt < 0f ? seconds : fellAt, -1f);
        else if (fellAt >= 0f)
        {
            risesAt = risesAt < 0f ? seconds : risesAt;
            if (FallenFor is <= 0f or > Longest)
                fellAt = risesAt = -1f;
        }
    }

    void DrawTowers(Vector4 colour)
    {
        Strip(-Paintings.Origin.X, 0f, Left + Paintings.Origin.X, Height, colour);
        Strip(Right, 0f, Paintings.Width - Paintings.Origin.X - Right, Height, colour);
    }

    /// <summary>Draws the damaged wall between the towers: gaps in place of merlons, cracks and flames.</summary>
    void DrawDamage(int lost, Vector4 colour, Action drawOnStones)
    {
        for (var i = lost; i < order.Length; i++)
            lostAt[order[i]] = seconds;
        // In the last state the whole parapet sways.
        var sway = lost == 8 ? MathF.Sin(seconds * 31f) * 0.8f : 0f;
        Strip(Left, Parapet, Right - Left, Height - Parapet, colour, sway);
        Sprite gap = pictures.Get("wall.gap", zoom * 1.5f), crack = pictures.Get("wall.crack", zoom * 1.5f);
        for (var i = 0; i < order.Length; i++)
        {
            var x = FirstMerlon + MerlonStep * i - MerlonStep / 2f;
            var from = MathF.Max(x, Left);
            if (lostAt[i] == seconds)
                Strip(from, 0f, MathF.Min(x + MerlonStep, Right) - from, Parapet, colour, sway);
            else
                Put(gap, x + 3f, 55f, 55f, 33f);
        }
        for (var i = 0; i < Math.Min(lost, cracks.Length); i++)
            Put(crack, cracks[i].X, cracks[i].Y, 46f, 54f);
        drawOnStones();
        // From the second state on it burns.
        var fire = pictures.Get("p.fire", zoom * 1.5f);
        for (var i = 0; i < lost - 3; i++)
        {
            var high = 44f + 12f * MathF.Sin(seconds * (11f + i) + i * 2f) + 5f * MathF.Sin(seconds * 23f + i);
            Put(fire, cracks[i].X - 4f, cracks[i].Y + 22f - high, 34f, high);
        }
        for (var i = 0; i < order.Length; i++)
            if (seconds - lostAt[i] is > 0f and < 0.7f and var age)
                DrawStone(FirstMerlon + MerlonStep * i - 20f, 58f, 40f, 22f, age / 0.7f, new Vector2(14f * (i % 3 - 1), -46f), 60f,
                    i, colour);
    }

    /// <summary>Continues the wall in a wide window, with pieces without towers whose merlons keep their distance.</summary>
    void DrawOn(Vector4 colour)
    {
        const float piece = MerlonStep * 8f, end = Paintings.Width - 160f,
            rightFrom = end - MerlonStep * 12f, leftFrom = -160f + MerlonStep * 13f - piece;
        for (var aside = 0f; corner.X - aside * zoom > 0f; aside += piece)
        {
            Put(Part(leftFrom, 0f, piece, Height), -160f - aside - piece, 0f, piece, Height, colour);
            Put(Part(rightFrom, 0f, piece, Height), end + aside, 0f, piece, Height, colour);
        }
    }

    void DrawFall(float wound, float age, Vector4 colour)
    {
        Put(pictures.Get("shadow", 2f), Left - 60f, 90f, Right - Left + 120f, 130f);
        for (var i = 0; i < order.Length; i++)
            if (lostAt[i] >= fellAt - Clock.Step * 2f)
                DrawStone(FirstMerlon + MerlonStep * i - 21f, 52f, 42f, 28f,
                    Math.Clamp((age - MathF.Abs(FirstMerlon + MerlonStep * i - wound) / 1100f) / 0.5f, 0f, 1f),
                    new Vector2(30f * (i % 3 - 1), 96f - 13f * (i % 4)), 90f, i, colour);
        for (var row = 0; row < courses.Length - 1; row++)
            for (var (column, x) = (0, Left - row % 2 * StoneWidth / 2f); x < Right; column++, x += StoneWidth)
            {
                float from = MathF.Max(x, Left), to = MathF.Min(x + StoneWidth, Right), chance = Noise.At(row, column, 17);
                // The fall runs along the wall from the wound, and upper courses fall first.
                var late = MathF.Abs(x - wound) / 1100f + 0.03f + row * 0.035f + chance * 0.06f;
                // All stones come to lie between the wall's inner and outer foot.
                var way = new Vector2((Noise.At(column, row, 18) - 0.5f) * 90f, 112f + 72f * chance - courses[row]);
                DrawStone(from, courses[row], to - from, courses[row + 1] - courses[row], Math.Clamp((age - late) / 0.42f, 0f, 1f), way,
                    26f + 60f * Noise.At(column, row, 19) * (1f - row * 0.09f), row * 31 + column, colour);
            }
        var puff = pictures.Get("p.puff", 3f).Centred;
        for (var i = 0; i < 22; i++)
        {
            var x = Left + (Right - Left) * (i + 0.5f) / 22f;
            var life = (age - MathF.Abs(x - wound) / 1100f) / (0.7f + 0.4f * Noise.At(i, 1, 20));
            if (life is <= 0f or >= 1f)
                continue;
            var at = new Vector2(x + Paintings.Origin.X + (Noise.At(i, 2, 20) - 0.5f) * 50f * life,
                165f - 95f * life * (0.5f + Noise.At(i, 3, 20)));
            SpriteBatch.Draw(puff, corner + at * zoom, new Vector2((0.7f + 1.5f * MathF.Sqrt(life)) * zoom * 56f / puff.Width),
                i * 50f + life * 40f, new Vector4(0.95f, 0.88f, 0.80f, MathF.Min(1f, (1f - life) * 1.6f)));
        }
    }

    /// <summary>Draws a stone on its way from its place in the wall (share 0) to where it comes to lie (share 1).</summary>
    void DrawStone(float x, float y, float width, float height, float share, Vector2 way, float arch, int number, Vector4 colour)
    {
        if (share <= 0f)
        {
            Strip(x, y, width, height, colour);
            return;
        }
        var stone = Part(x, y, width, height).Centred;
        var at = new Vector2(x + width / 2f + Paintings.Origin.X, y + height / 2f) + way * share;
        at.Y -= arch * 4f * share * (1f - share);
        var light = 1f - 0.18f * share;
        SpriteBatch.Draw(stone, corner + at * zoom, new Vector2(width * zoom / stone.Width * (1f - 0.12f * share)),
            (Noise.At(number, 5, 21) - 0.5f) * 320f * share, colour * new Vector4(light, light, light, 1f));
    }

    void Strip(float x, float y, float width, float height, Vector4 colour, float aside = 0f) =>
        Put(Part(x, y, width, height), x + aside, y, width, height, colour);

    void Put(in Sprite sprite, float x, float y, float width, float height, Vector4? colour = null) =>
        SpriteBatch.Fill(sprite, corner.X + (x + Paintings.Origin.X) * zoom, corner.Y + y * zoom, width * zoom, height * zoom, colour);

    Sprite Part(float x, float y, float width, float height)
    {
        var step = wall.Width / Paintings.Width;
        return wall with
        {
            X = wall.X + (x + Paintings.Origin.X) * step, Y = wall.Y + y * step, Width = width * step, Height = height * step,
        };
    }
}
