namespace Quillmark.Desktop;

/// <summary>Shots, hits and flames, with the pictures of <see cref="BlowArt"/>. Sizes are in pixels.</summary>
sealed class Blows(Pictures pictures)
{
    const string Fury = "fury";

    /// <summary>
    /// The material of a shot: its element's, but ice for water, steel without an element, and golden fire in a commander's burst.
    /// </summary>
    static string PowderOf(Actor gunner) => gunner.Rages ? Fury : gunner.Element == 0 ? "steel"
        : Throws.LookOf(gunner.Element).Matter is var matter && matter == "water" ? "ice" : matter;

    /// <summary>
    /// Draws a shot with its tip at a place, pointing away from the muzzle. Near the muzzle it is smaller, but of the same shape.
    /// </summary>
    public void DrawShot(Actor gunner, Vector2 muzzle, Vector2 tip)
    {
        const float longest = 0.09f, ofWay = 0.85f, broad = 0.5f, end = 248f / 256f, face = 56f / 256f, skull = 96f / 256f;
        var (way, matter) = (tip - muzzle, PowderOf(gunner));
        var far = way.Length();
        if (far < 1f)
            return;
        var (length, turn) = (MathF.Min(longest * Screen.Height, ofWay * far), MathF.Atan2(way.Y, way.X) * Space.RadToDeg);
        // Mirrored if it flies to the left, so that its upper side stays up.
        var upright = way.X < -MathF.Abs(way.Y) ? -broad : broad;
        Draw("missile", matter, tip, new Vector2(length, upright * length), turn, new Vector2(end, 0.5f));
        if (matter == "dark")
            Draw("skull", matter, tip - way / far * (face * length), new Vector2(skull * length), 0f, new Vector2(0.5f));
    }

    /// <summary>Draws a hit, which is larger in its first moment.</summary>
    public void DrawHit(Vector2 place, float size, string matter, float age) =>
        Draw("hit", matter, place, new Vector2(size * (1f + 0.4f * MathF.Exp(-20f * age))), place.X, new Vector2(0.5f));

    /// <summary>Draws flickering flames behind a commander in his burst.</summary>
    public void DrawFlames(Shown gunner, float seconds)
    {
        const float high = 1.65f, low = 0.1f, flickers = 9f;
        var lick = (int)(seconds * flickers) % 2 == 0 ? 1f : -1f;
        Draw("burst", Fury, gunner.Middle + new Vector2(0f, low * gunner.Tall), new Vector2(gunner.Tall * high * (1f + 0.05f * lick)),
            MathF.Atan2(-1f, 0.12f * lick) * Space.RadToDeg, new Vector2(100f / 256f, 0.5f), gunner.Presence);
    }

    void Draw(string thing, string matter, Vector2 place, Vector2 size, float turn, Vector2 anchor, float share = 1f)
    {
        var picture = pictures.Get($"blow.{thing}.{matter}", thing == "burst" ? 2f : 1.5f);
        if (!picture.IsEmpty)
            SpriteBatch.Draw(picture with { Anchor = anchor * new Vector2(picture.Width, picture.Height) }, place,
                size / new Vector2(picture.Width, picture.Height), turn, Vector4.One with { W = share });
    }
}
