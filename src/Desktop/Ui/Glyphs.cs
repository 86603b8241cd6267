namespace Quillmark.Desktop;

using System.Text;
using SkiaSharp;

/// <summary>
/// Letters as sprites: one for the ink around a letter and one for the letter itself, each drawn once per size.
/// </summary>
sealed class Glyphs : IDisposable
{
    readonly SpriteSheet sheet = new("glyphs", SpriteSheet.Fingerprint("2"), 32 << 20, SpriteSheet.LargePage);
    readonly Dictionary<(string Language, int Size), Font> fonts = [];

    public Glyphs() => sheet.Dropped += _ => fonts.Clear();

    /// <summary>Returns the letters of one size. Don't keep the font: it is dropped when the sheet makes room.</summary>
    public Font Of(string language, int size)
    {
        if (!fonts.TryGetValue((language, size), out var font))
            fonts[(language, size)] = font = new Font(this, language, size);
        return font;
    }

    public sealed class Font(Glyphs owner, string language, int size)
    {
        readonly Dictionary<int, Sprite> inks = [], fills = [];

        /// <summary>Returns a white letter, to be tinted. Its anchor lies on the baseline at the letter's left edge.</summary>
        public Sprite Get(Rune letter, bool isInk)
        {
            var known = isInk ? inks : fills;
            if (known.TryGetValue(letter.Value, out var sprite))
                return sprite;
            var name = $"{language}/{letter.Value:x}/{size}/{(isInk ? "ink" : "fill")}";
            var face = FontBook.FaceOf(language, letter);
            return known[letter.Value] = owner.sheet.GetNow(name, () => Draw(face, letter, size, isInk));
        }
    }

    public void Dispose() => sheet.Dispose();

    static Drawing Draw(SKTypeface face, Rune letter, int size, bool isInk)
    {
        using var font = new SKFont(face, size);
        (font.Edging, font.Subpixel, font.Hinting) = (SKFontEdging.Antialias, true, SKFontHinting.None);
        using var path = font.GetTextPath(letter.ToString(), new SKPoint(0f, 0f));
        var bounds = path.Bounds;
        if (bounds.Width <= 0f || bounds.Height <= 0f)
            return default;
        var stroke = MathF.Max(2.4f, size * 0.20f) * 1.35f;
        var drop = MathF.Max(1f, size * 0.085f);
        var margin = (int)MathF.Ceiling(isInk ? stroke / 2f + drop : 1f) + 1;
        int left = (int)MathF.Floor(bounds.Left) - margin, top = (int)MathF.Floor(bounds.Top) - margin;
        int width = (int)MathF.Ceiling(bounds.Right) + margin - left, height = (int)MathF.Ceiling(bounds.Bottom) + margin - top;

        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeJoin = SKStrokeJoin.Round };
        if (isInk)
        {
            // Drawn twice: the second one lower, as a lip of shadow.
            (paint.Style, paint.StrokeWidth) = (SKPaintStyle.StrokeAndFill, stroke);
            canvas.DrawPath(path, paint);
            canvas.Translate(0f, drop);
        }
        canvas.DrawPath(path, paint);
        canvas.Flush();
        return new Drawing(width, height, bitmap.GetPixelSpan().ToArray(), new Vector2(-left, -top));
    }
}
