namespace Quillmark.Desktop;

/// <summary>
/// Figures that went to pieces. Each is cut from the sprite it was last seen as, with the back in the shade; the pieces whirl
/// away, hop once on the ground and fade.
/// </summary>
sealed class Shards
{
    const float Life = 1f, Gravity = 1500f;

    /// <summary>So many seconds one sees whom the last blow has struck; whoever leads falls over before all eyes.</summary>
    const float Whole = 0.12f, Falls = 0.3f;

    static readonly Vector4 back = new(0.66f, 0.58f, 0.74f, 1f);

    record struct Piece(Vector2 A, Vector2 B, Vector2 C, Vector2 Speed, float Turn, float Flip);

    /// <summary>With the pixels that a unit of the field took when it broke.</summary>
    sealed record Wreck(Sprite Sprite, Canvas? Own, Vector3 Place, float Scale, float Unit, float Began, Piece[] Pieces);

    readonly List<Wreck> wrecks = [];

    /// <summary>When each of them breaks; least for those who have.</summary>
    readonly Dictionary<Renderer, float> broken = [];
    int count;

    /// <summary>Once: whoever is gone to pieces already lies there. Whether he is gone.</summary>
    public bool Break(Renderer who, in StagePainter.Standing it, Vector3 place, float unit, float seconds)
    {
        if (!broken.TryGetValue(who, out var due) || seconds < due - Falls)
            broken[who] = due = seconds + (who is FigureRenderer { Leads: true } ? Falls : Whole);
        if (seconds < due)
            return false;
        if (due == float.MinValue)
            return true;
        broken[who] = float.MinValue;
        foreach (var one in broken.Keys)
            if (!one.Exists())
                broken.Remove(one);
        var fields = Math.Clamp((int)(it.Sprite.Height * it.Scale / 30f), 3, 5);
        // The camera comes near to who has led, and figures are painted anew for that: his last picture would go while his pieces still fly.
        var own = who is FigureRenderer { Leads: true } ? CopyOf(it.Sprite) : null;
        var sprite = own == null ? it.Sprite : it.Sprite with { Texture = own.Texture, X = 0f, Y = 0f };
        wrecks.Add(new Wreck(sprite, own, place, it.Scale, unit, seconds, Cut(it, fields, ++count)));
        return true;
    }

    static Canvas CopyOf(Sprite sprite)
    {
        var copy = new Canvas((int)MathF.Ceiling(sprite.Width), (int)MathF.Ceiling(sprite.Height));
        copy.Draw(() =>
        {
            SpriteBatch.Begin();
            SpriteBatch.Fill(sprite, 0f, 0f, sprite.Width, sprite.Height);
            SpriteBatch.End();
        });
        return copy;
    }

    public void Clear()
    {
        foreach (var wreck in wrecks)
            wreck.Own?.Dispose();
        wrecks.Clear();
    }

    public void Mend(Renderer who) => broken.Remove(who);

    public void Draw(float seconds, float unit, Func<Vector3, Vector2> toPixels)
    {
        for (var i = wrecks.Count - 1; i >= 0; i--)
        {
            var wreck = wrecks[i];
            var age = seconds - wreck.Began;
            if (age is < 0f or > Life)
            {
                wreck.Own?.Dispose();
                wrecks.RemoveAt(i);
                continue;
            }
            var (foot, nearer) = (toPixels(wreck.Place), unit / wreck.Unit);
            foreach (var piece in wreck.Pieces)
                Draw(wreck, piece, age, foot, nearer);
        }
    }

    static void Draw(Wreck wreck, in Piece piece, float age, Vector2 foot, float nearer)
    {
        var (sprite, scale) = (wreck.Sprite, wreck.Scale);
        var size = new Vector2(sprite.Width, sprite.Height);
        var middle = (piece.A + piece.B + piece.C) / 3f;
        var start = (middle * size - sprite.Anchor) * scale;
        // Where it comes down again it hops once, lower, and then lies.
        var (x, y) = (start.X + piece.Speed.X * age, start.Y + piece.Speed.Y * age + Gravity / 2f * age * age);
        // Some nearer, some further away.
        var ground = (MathF.Abs(piece.Speed.X * 7f) % 1f - 0.35f) * size.Y * scale * 0.5f;
        var landing = (-piece.Speed.Y
            + MathF.Sqrt(MathF.Max(0f, piece.Speed.Y * piece.Speed.Y - 2f * Gravity * (start.Y - ground)))) / Gravity;
        var (turn, flip) = (piece.Turn * MathF.Min(age, landing), MathF.Cos(piece.Flip * MathF.Min(age, landing)));
        if (age > landing)
        {
            const float hop = 0.22f;
            var after = MathF.Min(1f, (age - landing) / hop);
            x = start.X + piece.Speed.X * (landing + 0.4f * hop * after);
            y = ground - 22f * after * (1f - after) * 4f * 0.5f;
            flip = Space.Lerp(flip, flip < 0f ? -0.6f : 0.6f, after);
        }
        var (sin, cos) = MathF.SinCos(turn);
        var at = foot + new Vector2(x, y) * nearer;
        (Vector2, Vector2) Corner(Vector2 share)
        {
            var way = (share - middle) * size * (scale * nearer);
            way.X *= flip;
            return (at + new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos), share);
        }
        var light = flip < 0f ? back : Vector4.One;
        light.W = Math.Clamp((Life - age) / 0.4f, 0f, 1f) * (1f - Moment.Hush);
        SpriteBatch.Wedge(sprite, Corner(piece.A), Corner(piece.B), Corner(piece.C), light, Paint.Normal);
    }

    /// <summary>A crooked grid, each field cut once across.</summary>
    static Piece[] Cut(in StagePainter.Standing it, int fields, int seed)
    {
        var pieces = new Piece[fields * fields * 2];
        var force = MathF.Sqrt(it.Sprite.Height * it.Scale) * 24f;
        Vector2 Knot(int x, int y) => x == 0 || x == fields || y == 0 || y == fields ? new Vector2(x, y) / fields
            : new Vector2(x + (Noise.At(x, y, seed) - 0.5f) * 0.8f, y + (Noise.At(y, x, seed + 1) - 0.5f) * 0.8f) / fields;
        for (var i = 0; i < pieces.Length; i++)
        {
            int x = i / 2 % fields, y = i / 2 / fields;
            var (a, b, c, d) = (Knot(x, y), Knot(x, y + 1), Knot(x + 1, y + 1), Knot(x + 1, y));
            var (p, q, r) = i % 2 == 0 ? (a, b, c) : (a, c, d);
            var away = (p + q + r) / 3f - new Vector2(0.5f, 0.62f);
            float Chance(int of) => Noise.At(i, of, seed) - 0.5f;
            pieces[i] = new Piece(p, q, r, new Vector2(away.X * 2.2f + Chance(3) * 0.5f, away.Y * 1.1f - 1f + Chance(4) * 0.6f) * force,
                Chance(5) * 16f, 5f + 12f * Noise.At(i, 6, seed));
        }
        return pieces;
    }
}
