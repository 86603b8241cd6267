namespace Quillmark.Desktop;

/// <summary>
/// Draws how beaten figures vanish. Each is pressed flat for a moment, then turns into a round cloud, out of which fly bits of its material
/// in its own colours, and a few stars. A leader has a larger cloud with more bits, which lasts longer.
/// </summary>
sealed class Puffs(Pictures pictures)
{
    const float Life = 0.4f, GreatLife = 0.7f;

    /// <summary>Seconds between the last blow and the cloud: for most figures, and for leaders, who fall over first.</summary>
    const float Whole = 0.12f, Falls = 0.3f;

    static readonly Vector4 line = ColourOf("#6A527C"), shade = ColourOf("#D9C6DC"), light = ColourOf("#FFF8E8");

    /// <summary>A cloud. Middle is the figure's, relative to its feet; Unit was the pixels per unit when it began.</summary>
    readonly record struct Puff(Vector3 Place, Vector2 Middle, float Size, float Unit, float Began, bool IsGreat, int Seed, string Bit,
        Vector3 Main, Vector3 Trim);

    readonly List<Puff> puffs = [];
    int count;

    /// <summary>Called for a beaten figure in each frame. Returns whether it has vanished, and only its cloud is left.</summary>
    public bool Pop(Shown it, View view)
    {
        if (it.BeatenAt is not { } beaten)
        {
            it.BeatenAt = beaten = view.Seconds;
            // Ask for the sprites early: drawing them for the first time takes a moment.
            foreach (var name in (ReadOnlySpan<string>)["bit.disc", "bit.star", BitOf(it)])
                Get(name);
        }
        if (view.Seconds < beaten + DelayOf(it) || it.IsGone)
            return it.IsGone;
        it.IsGone = true;
        var palette = it.Figure.Text.Palette;
        puffs.Add(new Puff(view.ToWorld(it.Place), it.Middle - it.Place, it.Size, view.Unit, view.Seconds, it.Actor.Leads, ++count,
            BitOf(it), palette["main"], palette["trim"]));
        // The cloud is drawn from the next frame on, and the figure until then.
        return false;
    }

    static float DelayOf(Shown it) => it.Actor.Leads ? Falls : Whole;

    /// <summary>Returns the scale of a beaten figure, which is pressed flat just before it vanishes.</summary>
    public static Vector2 PressOn(Shown it, float seconds)
    {
        const float broader = 0.34f, lower = 0.46f;
        var pressed = it.BeatenAt is { } beaten ? 1f - Pose.Smooth(0f, Whole, beaten + DelayOf(it) - seconds) : 0f;
        return new Vector2(1f + broader * pressed, 1f - lower * pressed);
    }

    public void Draw(View view)
    {
        for (var i = puffs.Count - 1; i >= 0; i--)
        {
            var puff = puffs[i];
            var share = (view.Seconds - puff.Began) / (puff.IsGreat ? GreatLife : Life);
            if (share is < 0f or >= 1f)
            {
                puffs.RemoveAt(i);
                continue;
            }
            var nearer = view.Unit / puff.Unit;
            var middle = view.ToPixels(puff.Place) + puff.Middle * nearer;
            DrawCloud(puff, middle, puff.Size * nearer, share);
            DrawBits(puff, middle, puff.Size * nearer, share);
        }
    }

    /// <summary>Draws a cloud, which shrinks as it rises, some of its small clouds before the others. Nothing of it fades.</summary>
    void DrawCloud(in Puff puff, Vector2 middle, float size, float share)
    {
        const float thick = 0.022f, comes = 0.12f, lit = 0.8f, aside = 0.16f, tinge = 0.3f, rise = 0.14f;
        var (clouds, seed) = (puff.IsGreat ? 13 : 9, puff.Seed);
        var disc = Get("bit.disc");
        if (disc.IsEmpty)
            return;
        var opened = 1f - (1f - share) * (1f - share) * (1f - share);
        var full = 0.7f + 0.3f * Pose.Smooth(0f, comes, share);
        var heart = 0.27f * full * (1f - Pose.Smooth(0.2f, 0.8f, share));
        var own = Vector4.Lerp(shade, new Vector4(puff.Main, 1f), tinge);
        // Layers from the back: outline, colour and light of all small clouds, then colour and light of some again, which lie in front.
        for (var layer = 0; layer < 5; layer++)
        {
            var (isFront, isLit) = (layer > 2, layer is 2 or 4);
            if (!isFront)
                Draw(middle - new Vector2(0f, rise * share * size), heart);
            for (var i = 0; i < clouds; i += isFront ? 3 : 1)
            {
                float Chance(int of) => Noise.At(i, of, seed);
                var (sin, cos) = MathF.SinCos((i + 0.7f * Chance(1)) * MathF.Tau / clouds);
                var left = 1f - Pose.Smooth(0.3f, 0.7f + 0.3f * Chance(7), share);
                // Small clouds move together as they shrink: apart, they would look like pearls.
                var far = (0.15f + 0.15f * opened) * (0.65f + 0.7f * Chance(2)) * (0.3f + 0.7f * left);
                Draw(middle + new Vector2(cos * far, 0.86f * sin * far - rise * share) * size, (0.11f + 0.1f * Chance(3)) * full * left);
            }

            void Draw(Vector2 place, float radius)
            {
                if (radius < 0.01f)
                    return;
                var shown = layer == 0 ? radius + thick : isLit ? lit * radius : radius;
                SpriteBatch.Draw(disc, place - new Vector2(isLit ? aside * radius * size : 0f), 2f * shown * size / disc.Width, 0f,
                    (layer == 0 ? line : isLit ? light : own));
            }
        }
    }

    /// <summary>Draws bits and stars, which fly up and out, and then fall a little.</summary>
    void DrawBits(in Puff puff, Vector2 middle, float size, float share)
    {
        const float open = 2.5f, falls = 0.26f;
        var (bits, stars) = puff.IsGreat ? (10, 4) : (5, 2);
        var (own, star) = (Get(puff.Bit), Get("bit.star"));
        var flown = 0.25f + 0.75f * (1f - (1f - share) * (1f - share));
        var left = Pose.Smooth(-0.1f, 0.15f, share) * (1f - Pose.Smooth(0.6f, 1f, share));
        for (var i = 0; i < bits + stars; i++)
        {
            var isStar = i >= bits;
            var along = isStar ? (i - bits + 0.5f) / stars : (i + 0.5f) / bits;
            var (sin, cos) = MathF.SinCos(open * (along - 0.5f) + 0.5f * (Noise.At(i, 4, puff.Seed) - 0.5f));
            var far = 0.26f + 0.56f * Noise.At(i, 5, puff.Seed);
            var place = middle + new Vector2(sin * far * flown, -cos * far * flown + falls * share * share) * size;
            var (picture, high) = isStar ? (star, 0.19f) : (own, 0.15f + 0.07f * Noise.At(i, 6, puff.Seed));
            if (!picture.IsEmpty)
                SpriteBatch.Draw(picture, place, (puff.IsGreat ? 0.7f : 1f) * high * size * left / picture.Height,
                    i * 67f + MathF.Sign(sin) * 260f * flown, new Vector4(isStar ? Vector3.One : i % 3 == 2 ? puff.Trim : puff.Main, 1f));
        }
    }

    Sprite Get(string name) => pictures.Get(name, 2f).Centred;

    static string BitOf(Shown it) => it.Figure.Text.Made is not "" and var made ? $"bit.{made}" : "bit.cloth";

    static Vector4 ColourOf(string code) => TemplateReader.ParseColour(code);
}
