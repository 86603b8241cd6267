namespace Quillmark.Desktop;

/// <summary>
/// A great blow as a painter shows it, with the pictures of <see cref="BlowArt"/>: it leaves the weapon's mark on the body, bursts out of it on the far side,
/// and pieces fly. All that it draws is gone after half a second. Sizes are in pixels.
/// </summary>
sealed class Blows(Pictures pictures)
{
    /// <summary>Seconds until what bursts draws together, and until it is gone.</summary>
    const float Whole = 0.42f, Gone = 0.55f;

    /// <summary>Before somebody is drawn himself: the force of the blow leaves him on the far side.</summary>
    public void DrawBurst(Vector2 middle, Vector2 way, float reach, string matter, string mark, float age)
    {
        // Where the drawings begin, and how far they reach.
        const float from = 100f / 256f, fan = 146f / 256f, lance = 242f / 256f;
        if (age is < 0f or > Gone || way == Vector2.Zero)
            return;
        var turn = MathF.Atan2(way.Y, way.X) * Space.RadToDeg;
        var size = reach * (1.04f + 0.3f * age - 0.5f * MathF.Exp(-28f * age)) * (1f - 0.7f * Pose.Smooth(Whole, Gone, age));
        if (mark == "thrust")
            Draw("thrust", middle - Vector2.Normalize(way) * (0.2f * reach), size * 1.45f / lance, turn, 0f);
        Draw("burst", middle, size * (mark == "thrust" ? 0.82f : 1f) / fan, turn, from);

        void Draw(string thing, Vector2 place, float width, float turn, float anchor) =>
            Blows.Draw(Get(thing, matter), place, width, turn, new Vector2(anchor, 0.5f), 1f);
    }

    /// <summary>On whom it strikes, and below the weapon. The side is where the blow goes, 1 to the right.</summary>
    public void DrawMark(string mark, Vector2 place, float side, float size, string matter, float age, float share)
    {
        var flare = 1f + 0.5f * MathF.Exp(-20f * age);
        var turn = side * 18f;
        // It lies on the body, not before it.
        var (ahead, broad) = mark == "cut" ? (0.5f, new Vector2(2.3f, 0.86f)) : (0.85f, new Vector2(1.8f, 1.27f));
        if (mark is "cut" or "claws")
            Draw(Get(mark, matter), place + new Vector2(side * ahead * size, 0f), new Vector2(side * flare, share) * size * broad, turn, new Vector2(0.5f), 1f);
        if (mark != "claws")
            Draw(Get("hit", matter), place, size * flare * (0.4f + 0.6f * share) * (mark == "cut" ? 1.1f : 1.5f), turn, new Vector2(0.5f), 1f);
    }

    /// <summary>The ground below a heavy blow.</summary>
    public void DrawGround(Vector2 place, float width, string matter, float age)
    {
        if (age is >= 0f and < Gone)
            Draw(Get("ground", matter), place, width * (1.1f - 0.6f * MathF.Exp(-16f * age)), 0f, new Vector2(0.5f, 74f / 136f),
                1f - Pose.Smooth(Whole, Gone, age));
    }

    /// <summary>Where a shot lands: fire, then smoke that rolls on.</summary>
    public void DrawBall(Vector2 place, float size, string matter, float age)
    {
        if (age is < 0f or > Gone)
            return;
        var smoke = Pose.Smooth(Whole, Gone, age);
        Draw(Get(age < Whole ? "ball" : "smoke", matter), place - new Vector2(0f, 0.2f * size * smoke),
            size * (1.05f - 0.5f * MathF.Exp(-30f * age) + 0.2f * smoke), age * 60f, new Vector2(0.5f), 1f - Pose.Smooth(Whole, Gone, age));
    }

    /// <summary>Around whoever swings it: from behind him, before his feet, to where it strikes.</summary>
    public void DrawSwing(Vector2 middle, Vector2 tip, string matter, float share)
    {
        const float radius = 120f / 256f, flat = 0.62f;
        var reach = tip.X - middle.X;
        var picture = Get("swing", matter);
        if (share > 0f && !picture.IsEmpty)
            Draw(picture, new Vector2(middle.X, tip.Y), new Vector2(reach / radius, MathF.Abs(reach) * flat / radius * picture.Height / picture.Width), 0f,
                new Vector2(0.5f, 8f / 136f), share);
    }

    /// <summary>What flies off to both sides of a blow's way, and comes down; never up, where his face is.</summary>
    public void DrawPieces(in Dent dent, float size, string matter)
    {
        const int pieces = 6;
        const float lasts = 0.5f, far = 0.6f, fall = 0.4f;
        // Lightning has none.
        if (matter == "storm" || dent.Age is < 0f or > lasts || dent.Way == Vector2.Zero)
            return;
        var (ahead, flown) = (MathF.Atan2(dent.Way.Y, dent.Way.X), dent.Age / lasts);
        for (var i = 0; i < pieces; i++)
        {
            var chance = Noise.At(i, 4, 12);
            var (sin, cos) = MathF.SinCos(ahead + (i % 2 == 0 ? 1f : -1f) * (0.7f + 1.2f * i / pieces));
            var way = far * (0.5f + 0.7f * chance) * (0.3f + 0.7f * MathF.Sqrt(flown));
            var at = dent.Place + size * (new Vector2(cos, 0.7f * MathF.Abs(sin)) * way + new Vector2(0f, fall * flown * flown));
            Draw(Get("bit", matter), at, size * 0.19f * (0.6f + 0.7f * chance) * (1f - flown * flown),
                (MathF.Atan2(MathF.Abs(sin) + flown, cos) + MathF.PI) * Space.RadToDeg, new Vector2(0.5f), 1f);
        }
    }

    /// <summary>A burning head, and its trail from where it was fired. It flickers.</summary>
    public void DrawShot(Vector2 from, Vector2 to, float size, string matter, float seconds)
    {
        const float head = 206f / 256f, longest = 0.99f;
        var way = to - from;
        if (way.LengthSquared() < 1f)
            return;
        var (turn, flicker, picture) = (MathF.Atan2(way.Y, way.X) * Space.RadToDeg, (int)(seconds * 18f) % 2 == 0 ? 1f : -1f, Get("shot", matter));
        DrawFlash(from, to, size * 1.3f, matter);
        Draw(picture, to, new Vector2(MathF.Max(size * 1.5f, way.Length() * longest / head), size * flicker), turn, new Vector2(head, 0.5f), 1f);
    }

    /// <summary>Out of a muzzle, or a beast's jaws.</summary>
    public void DrawFlash(Vector2 from, Vector2 to, float size, string matter) =>
        Draw(Get("burst", matter), from, size, MathF.Atan2(to.Y - from.Y, to.X - from.X) * Space.RadToDeg, new Vector2(100f / 256f, 0.5f), 1f);

    /// <summary>Light on the ground, warm or cold.</summary>
    public void DrawPool(Vector2 place, float width, Vector4 light, float share)
    {
        var pool = pictures.Get("p.dot", 2f).Centred;
        if (share > 0f)
            SpriteBatch.Draw(pool, place, new Vector2(width, width * 0.45f) / pool.Width, 0f, light with { W = share }, Paint.Glow);
    }

    Sprite Get(string thing, string matter) => pictures.Get($"blow.{thing}.{matter}", thing == "burst" ? 2f : 1.5f);

    static void Draw(in Sprite picture, Vector2 place, float width, float turn, Vector2 anchor, float share) =>
        Draw(picture, place, new Vector2(width, width * picture.Height / MathF.Max(1f, picture.Width)), turn, anchor, share);

    static void Draw(in Sprite picture, Vector2 place, Vector2 size, float turn, Vector2 anchor, float share)
    {
        if (!picture.IsEmpty)
            SpriteBatch.Draw(picture with { Anchor = anchor * new Vector2(picture.Width, picture.Height) }, place, size / new Vector2(picture.Width, picture.Height),
                turn, Vector4.One with { W = share });
    }
}
