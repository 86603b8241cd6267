namespace Quillmark.Desktop;

/// <summary>
/// A great blow as a painter shows it, with the pictures of <see cref="BlowArt"/>: it leaves the weapon's mark on the body, bursts out of it on the far side,
/// and pieces fly. All that it draws is gone after half a second. Sizes are in pixels.
/// </summary>
sealed class Blows(Pictures pictures)
{
    /// <summary>Seconds until what bursts draws together, and until it is gone.</summary>
    const float Whole = 0.42f, Gone = 0.55f;

    /// <summary>Before somebody is drawn himself: it bursts all around him, half as wide and as high as that.</summary>
    public void DrawStruck(Vector2 middle, Vector2 half, string matter, float age)
    {
        if (age is >= 0f and <= Gone)
            Draw(pictures.Get($"blow.star.{matter}", 2.5f), middle,
                half / BlowArt.StarReach * ((1f - 0.5f * MathF.Exp(-28f * age)) * (1f - 0.7f * Pose.Smooth(Whole, Gone, age))), 0f, new Vector2(0.5f), 1f);
    }

    /// <summary>Before somebody is drawn himself: pieces of what he is made of, in his own colours, fly off him on the far side; or up, as far as they are turned there.</summary>
    public void DrawBits(in StagePainter.Standing struck, float side, float age, float up = 0f)
    {
        const int bits = 7;
        const float open = 1.3f, near = 0.36f, far = 0.2f, falls = 0.4f, edge = 0.03f;
        if (age > Gone)
            return;
        var text = struck.Figure.Text;
        var (name, isHis) = text.Made switch { "ice" => ("p.ice", false), "stone" => ("p.rock", false), "slime" => ("p.drop", false), _ => ("p.splinter", true) };
        var (picture, flown) = (pictures.Get(name, 2f).Centred, 1f - MathF.Exp(-9f * age));
        var (first, second) = ScrapsOf(text);
        for (var i = 0; i < bits; i++)
        {
            // Away from the blow, and more of them up than down.
            var (sin, cos) = MathF.SinCos(open * (2f * i / (bits - 1f) - 1.25f) - up);
            var way = new Vector2(side * cos, sin) * (near + far * (0.7f + 0.6f * Noise.At(i, 1, 17)) * flown) + new Vector2(0f, falls * age * age);
            var colour = new Vector4(isHis ? i % 3 == 2 ? second : first : Vector3.One, 1f - Pose.Smooth(Whole, Gone, age));
            var place = struck.Middle + way * struck.Size;
            place.X = Math.Clamp(place.X, edge * Screen.Width, (1f - edge) * Screen.Width);
            SpriteBatch.Draw(picture, place, struck.Size * (0.08f + 0.06f * Noise.At(i, 2, 17)) / picture.Height, i * 67f + side * 300f * flown, colour);
        }
    }

    /// <summary>Two colours of his that one sees on any ground: a pale scrap would be an empty outline.</summary>
    static (Vector3 First, Vector3 Second) ScrapsOf(FigureText text)
    {
        const float pale = 0.78f;
        var (main, trim, dark) = (text.Palette[text.Mount != null ? "hull" : "main"], text.Palette["trim"], text.Palette["dark"]);
        return (IsPale(main), IsPale(trim)) switch
        {
            (false, true) => (main, Vector3.Lerp(main, trim, 0.4f)),
            (true, false) => (trim, dark),
            (true, true) => (dark, Vector3.Lerp(dark, main, 0.4f)),
            _ => (main, trim),
        };

        static bool IsPale(Vector3 colour) => Vector3.Dot(colour, new Vector3(0.3f, 0.59f, 0.11f)) > pale;
    }

    /// <summary>Off a face into which a cake has flown: a few drops of cream, and beside it a whole piece, which slides down. So one knows at once what he has in his face.</summary>
    public void DrawCream(Vector2 face, float breadth, float age)
    {
        const float near = 0.75f, far = 0.35f, falls = 0.5f, large = 0.3f, piece = 0.92f, beside = 0.2f, slides = 0.35f, whole = 1.3f, gone = 1.5f;
        var flown = 1f - MathF.Exp(-14f * age);
        // Towards the middle of the picture there is more room.
        var side = face.X > Screen.Width / 2f ? -1f : 1f;
        var drop = pictures.Get("p.cream", 2f).Centred;
        foreach (var (i, way) in drops.Index())
            if (large * (1f - 0.25f * i) * (1f - Pose.Smooth(Whole, Gone, age)) is > 0f and var size)
                SpriteBatch.Draw(drop, face + new Vector2(side * way.X, way.Y + falls * age * age) * (near + far * flown) * breadth, size * breadth / drop.Width, i * 77f, Vector4.One);
        var cake = pictures.Get("p.cake", 2f).Centred;
        if (piece * (1f - Pose.Smooth(whole, gone, age)) is > 0f and var left)
            SpriteBatch.Draw(cake, face + new Vector2(side * (beside + near + far * flown), slides * age * age - 0.1f) * breadth, left * breadth / cake.Width, side * (14f + 10f * age), Vector4.One);
    }

    /// <summary>Where drops of cream fly, in breadths of the face; the piece flies to the right of it.</summary>
    static readonly Vector2[] drops = [new(-1.05f, -0.35f), new(0.75f, 0.75f), new(-0.8f, 0.6f)];

    /// <summary>On whom it strikes, and below the weapon. The side is where the blow goes, 1 to the right.</summary>
    public void DrawMark(string mark, Vector2 place, float side, float size, string matter, float age, float share)
    {
        var flare = 1f + 0.5f * MathF.Exp(-20f * age);
        var turn = side * 18f;
        // It lies on the body, not before it.
        if (mark == "claws")
            Draw(Get(mark, matter), place + new Vector2(side * 0.85f * size, 0f), new Vector2(side * flare * 1.8f, share * 1.27f) * size, turn, new Vector2(0.5f), Vector4.One);
        else
            Draw(Get("hit", matter), place, size * flare * (0.4f + 0.6f * share) * 1.6f, turn, new Vector2(0.5f), 1f);
    }

    /// <summary>The ground below a heavy blow.</summary>
    public void DrawGround(Vector2 place, float width, string matter, float age)
    {
        if (age is < 0f or >= Gone)
            return;
        var (middle, left) = (new Vector2(0.5f, 74f / 136f), 1f - Pose.Smooth(Whole, Gone, age));
        width *= 1.1f - 0.6f * MathF.Exp(-16f * age);
        var size = new Vector2(width, width * 136f / 256f);
        Draw(Get("ground", matter), place, size, 0f, middle, Vector4.One with { W = left });
    }

    /// <summary>
    /// What a gun fires, on its way or as it strikes: its tip is there, and what it leaves behind goes back to the muzzle. Over a short way it is smaller, but of
    /// the same shape, and over none at all one sees only where it strikes, as large as ever. The age is since it has struck; then only smoke is left, which rolls on.
    /// </summary>
    public void DrawMissile(Vector2 from, Vector2 to, float longest, string matter, float seconds, float? age = null, bool forks = true)
    {
        const float tip = 248f / 256f, broad = 0.5f, ofWay = 0.85f, contact = 0.5f, wake = 0.22f, inside = 0.08f, face = 56f / 256f, skull = 96f / 256f, least = 0.035f, clear = 0.066f, bolt = 0.6f, joined = 234f / 256f;
        const float slim = 0.62f, near = 0.8f, forked = 1.04f, apart = 0.44f, thin = 0.4f, besides = 0.6f;
        var way = to - from;
        var far = way.Length();
        if (far < 1f || age > Gone)
            return;
        var (length, hit) = (MathF.Min(longest, ofWay * far), contact * MathF.Min(longest, far));
        if (age > Whole)
        {
            var smoke = Pose.Smooth(Whole, Gone, age.Value);
            Draw(Get("smoke", matter), to - new Vector2(0f, 0.1f * length * smoke), hit * (0.9f + 0.2f * smoke), seconds * 60f, new Vector2(0.5f), 1f - smoke);
            return;
        }
        var (ahead, turn) = (way / far, MathF.Atan2(way.Y, way.X) * Space.RadToDeg);
        // Three at once have tails of their own, which go back to the muzzle.
        if (matter == Fury.Matter)
        {
            if (age is { } struck)
                DrawHit(to, clear * Screen.Height, matter, struck, seconds * 40f);
            Draw(Get("missile", matter), to + ahead * (inside * length), new Vector2(far, broad * MathF.Min(longest, far)), turn, new Vector2(tip, 0.5f), 1f);
            return;
        }
        // What has an upper side keeps it, to whichever side it flies. Where it strikes it is slim: on both sides of it one sees whom it has struck, with both his legs.
        var upright = (way.X < -MathF.Abs(way.Y) ? -broad : broad) * (age == null ? 1f : slim);
        var isSeen = length > least * Screen.Height;
        if (matter != "storm" && isSeen)
            DrawShot(from, to - ahead * (0.5f * length), wake * length, matter, seconds);
        if (age is { } since)
            DrawHit(to, MathF.Max(contact * longest, clear * Screen.Height), matter, since, seconds * 40f);
        if (!isSeen)
            return;
        // Lightning doesn't travel: one bolt is there from the muzzle to whom it strikes, however far that is.
        if (matter == "storm")
        {
            // Over a short way it is as broad as ever, and forks: so it runs over a giant's trunk to both sides, below his face.
            var isNear = age != null && far < near * longest;
            if (isNear && forks)
                foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                {
                    var there = from + Vector2.Transform(way * forked, Matrix3x2.CreateRotation(side * apart));
                    DrawHit(there, besides * clear * Screen.Height, matter, age!.Value, seconds * 40f);
                    Draw(Get("missile", matter), there, new Vector2(forked * far / joined, side * thin * far), turn + side * apart * Space.RadToDeg, new Vector2(tip, 0.5f), 1f);
                }
            Draw(Get("missile", matter), to, new Vector2(far / joined, isNear ? bolt * near * longest : bolt * MathF.Min(far, 1.5f * longest)), turn, new Vector2(tip, 0.5f), 1f);
            DrawFlash(from, to, 0.3f * MathF.Min(longest, far), matter);
            return;
        }
        var end = to + ahead * (inside * length);
        Draw(Get("missile", matter), end, new Vector2(length, upright * length), turn, new Vector2(tip, 0.5f), 1f);
        if (matter is "dark" or "soul")
            Draw(Get("skull", matter), end - ahead * (face * length), skull * length, 0f, new Vector2(0.5f), 1f);
    }

    /// <summary>What an isle fires: its tail goes back to it.</summary>
    public void DrawTail(Vector2 from, Vector2 tip, float breadth, string matter)
    {
        var way = tip - from;
        Draw(Get("shot", matter), tip, new Vector2(way.Length(), breadth), MathF.Atan2(way.Y, way.X) * Space.RadToDeg, new Vector2(248f / 256f, 0.5f), 1f);
    }

    /// <summary>A burning head, and its trail from where it was fired. It flickers. However long it is, it ends where it strikes: above that is a face.</summary>
    public void DrawShot(Vector2 from, Vector2 to, float size, string matter, float seconds, bool flashes = true)
    {
        const float tip = 248f / 256f, beyond = 0.3f, broad = 1.33f, flash = 0.5f;
        var way = to - from;
        if (way.LengthSquared() < 1f)
            return;
        var (turn, flicker, picture) = (MathF.Atan2(way.Y, way.X) * Space.RadToDeg, (int)(seconds * 18f) % 2 == 0 ? 1f : -1f, Get("shot", matter));
        // Over a short way the flash would hide where it comes from.
        if (flashes)
            DrawFlash(from, to, MathF.Min(1.3f * size, flash * way.Length()), matter);
        var length = way.Length() + beyond * size;
        Draw(picture, from + way * (length / way.Length()), new Vector2(MathF.Max(size * 1.5f, length / tip), broad * size * flicker), turn, new Vector2(tip, 0.5f), 1f);
    }

    /// <summary>Only what flies, and nothing behind it: its tip is there.</summary>
    public void DrawBall(Vector2 tip, Vector2 ahead, float length, string matter) =>
        Draw(Get("missile", matter), tip, new Vector2(length, length / 2f), MathF.Atan2(ahead.Y, ahead.X) * Space.RadToDeg, new Vector2(248f / 256f, 0.5f), 1f);

    /// <summary>A cloud out of which nothing shines any more.</summary>
    public void DrawSmoke(Vector2 place, float size) => Draw(pictures.Get("p.puff", 2f), place, size, 0f, new Vector2(0.5f), 1f);

    /// <summary>It sticks in whom it has struck.</summary>
    public void DrawArrow(Vector2 from, Vector2 to, float breadth, string matter)
    {
        const float tip = 250f / 256f;
        var way = to - from;
        Draw(pictures.Get($"blow.arrow.{matter}", 2.5f), to, new Vector2(way.Length() / tip, breadth), MathF.Atan2(way.Y, way.X) * Space.RadToDeg, new Vector2(tip, 0.5f), 1f);
    }

    /// <summary>Where something lands.</summary>
    public void DrawHit(Vector2 place, float size, string matter, float age, float turn = 0f) =>
        Draw(Get("hit", matter), place, size * (1f + 0.4f * MathF.Exp(-20f * age)), turn, new Vector2(0.5f), 1f);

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

    Sprite Get(string thing, string matter) => pictures.Get($"blow.{thing}.{matter}", thing is "hit" or "claws" or "ground" or "smoke" or "shot" or "missile" or "skull" ? 1.5f : 2f);

    static void Draw(in Sprite picture, Vector2 place, float width, float turn, Vector2 anchor, float share) =>
        Draw(picture, place, new Vector2(width, width * picture.Height / MathF.Max(1f, picture.Width)), turn, anchor, share);

    static void Draw(in Sprite picture, Vector2 place, Vector2 size, float turn, Vector2 anchor, float share) =>
        Draw(picture, place, size, turn, anchor, Vector4.One with { W = share });

    static void Draw(in Sprite picture, Vector2 place, Vector2 size, float turn, Vector2 anchor, Vector4 colour)
    {
        if (!picture.IsEmpty)
            SpriteBatch.Draw(picture with { Anchor = anchor * new Vector2(picture.Width, picture.Height) }, place, size / new Vector2(picture.Width, picture.Height),
                turn, colour);
    }
}
