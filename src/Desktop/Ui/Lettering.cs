namespace Quillmark.Desktop;

/// <summary>
/// A label's text as it is drawn: its letters, the map from its units to pixels, its upper left corner in these units, the scale of the
/// letters, the rotation in degrees, and the alpha.
/// </summary>
readonly struct Lettering(Label label, Glyphs.Font letters, UiPainter.PixelMap map, Vector2 corner, float fit, float turn, float alpha)
{
    public Label Label => label;

    /// <summary>Whether the text can be kept as a sprite: it is opaque and not rotated.</summary>
    public bool IsPlain => alpha == 1f && turn == 0f;

    /// <summary>All that can change how the text looks.</summary>
    public Appearance Looks => new(label.Text, letters, map.At(corner.X, corner.Y),
        map.At(corner.X + label.TextSize.X, corner.Y - label.TextSize.Y), fit,
        label.Color, label.HasOutline ? label.OutlineColor : default,
        label.HasGradient ? (label.GradientTop, label.GradientBottom) : default, label.IsGray);

    public readonly record struct Appearance(string Text, Glyphs.Font Letters, Vector2 From, Vector2 To, float Fit,
        Vector4 Colour, Vector4 Outline,
        (Vector4 Top, Vector4 Bottom) Gradient, bool IsGray);

    /// <summary>The text's bounds in pixels.</summary>
    public (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            foreach (var glyph in label.Glyphs)
                if (letters.Get(glyph.Letter, label.HasOutline) is { IsEmpty: false } letter)
                {
                    var from = At(glyph) - letter.Anchor * fit;
                    (min, max) = (Vector2.Min(min, from), Vector2.Max(max, from + new Vector2(letter.Width, letter.Height) * fit));
                }
            return (min, max);
        }
    }

    /// <summary>Draws the text, moved that many pixels to the left and up.</summary>
    public void Draw(Vector2 aside = default)
    {
        var gray = label.IsGray ? Paint.Grey : Paint.Normal;
        if (label.HasOutline)
        {
            var ink = label.OutlineColor with { W = alpha * label.OutlineColor.W };
            foreach (var glyph in label.Glyphs)
                if (letters.Get(glyph.Letter, isInk: true) is { IsEmpty: false } around)
                    SpriteBatch.Draw(around, At(glyph) - aside, new Vector2(fit), -turn, ink, gray);
        }
        // The lower half is a little warmer, or as the gradient says. Plain text on paper has one colour.
        var hasHalves = label.HasGradient || label.HasOutline;
        var (light, dark) = label.HasGradient ? (label.GradientTop, label.GradientBottom)
            : (Vector4.One, new Vector4(1f, 0.93f, 0.80f, 1f));
        foreach (var glyph in label.Glyphs)
        {
            if (letters.Get(glyph.Letter, isInk: false) is not { IsEmpty: false } letter)
                continue;
            var (colour, place) = ((glyph.Colour ?? label.Color) with { W = alpha }, At(glyph) - aside);
            if (!hasHalves)
            {
                SpriteBatch.Draw(letter, place, new Vector2(fit), -turn, colour, gray);
                continue;
            }
            var half = MathF.Floor(letter.Height * 0.52f);
            var (upper, lower) = (letter with { Height = half }, letter with
            {
                Y = letter.Y + half,
                Height = letter.Height - half,
                Anchor = letter.Anchor - new Vector2(0f, half),
            });
            SpriteBatch.Draw(upper, place, new Vector2(fit), -turn, colour * light, gray);
            SpriteBatch.Draw(lower, place, new Vector2(fit), -turn, colour * dark, gray);
        }
    }

    Vector2 At(in Glyph glyph)
    {
        var p = map.At(corner.X + glyph.X, corner.Y - glyph.Y);
        return turn == 0f ? new Vector2(MathF.Round(p.X), MathF.Round(p.Y)) : p;
    }
}
