namespace Quillmark.Desktop;

/// <summary>
/// Draws each text that hasn't changed for a while as one sprite, instead of three for every letter. Most texts of a battle never
/// change.
/// </summary>
sealed class Inscriptions : IDisposable
{
    const int Size = 1024;

    /// <summary>For how many pictures a text must stay the same to get a sprite, and how many get one in the same picture.</summary>
    const int Still = 20, MostAtOnce = 3;

    readonly Dictionary<Label, Text> texts = [];
    Canvas? page;
    int column, row, rowEnd, written;

    /// <summary>A text as it was last drawn, and its sprite, if any. The corner is the sprite's upper left one in the window.</summary>
    readonly record struct Text(Lettering.Appearance Looks, int Seen, Sprite Sprite = default, Vector2 Corner = default);

    public void BeginDrawing() => written = 0;

    public void Draw(in Lettering lettering)
    {
        if (!lettering.IsPlain)
        {
            lettering.Draw();
            return;
        }
        var (label, looks) = (lettering.Label, lettering.Looks);
        var text = texts.GetValueOrDefault(label);
        if (text.Looks != looks)
            text = new Text(looks, 0);
        if (text.Sprite.IsEmpty && text.Seen >= Still && written < MostAtOnce)
        {
            written++;
            text = Write(text, lettering);
        }
        texts[label] = text with { Seen = text.Seen + 1 };
        if (text.Sprite.IsEmpty)
            lettering.Draw();
        else
            SpriteBatch.Draw(text.Sprite, text.Corner);
    }

    /// <summary>Forgets all texts. Called between two scenes, and when the page is full.</summary>
    public void Forget()
    {
        texts.Clear();
        (column, row, rowEnd) = (0, 0, 0);
        page?.Draw(static () => Canvas.Clear(default));
    }

    public void Dispose() => page?.Dispose();

    Text Write(in Text text, Lettering lettering)
    {
        var (min, max) = lettering.Bounds;
        var corner = new Vector2(MathF.Floor(min.X), MathF.Floor(min.Y)) - Vector2.One;
        var size = new Vector2(MathF.Ceiling(max.X), MathF.Ceiling(max.Y)) + Vector2.One - corner;
        // A text that is too large, or has nothing to see, is tried again later.
        if (size is not { X: > 0f and <= Size, Y: > 0f and <= Size })
            return text with { Seen = 0 };
        if (column + size.X > Size)
            (column, row) = (0, rowEnd);
        if (row + size.Y > Size)
            Forget();
        page ??= new Canvas(Size, Size);
        var place = new Vector2(column, row);
        page.Draw(() =>
        {
            SpriteBatch.Begin();
            lettering.Draw(corner - place);
            SpriteBatch.End();
        });
        (column, rowEnd) = (column + (int)size.X, Math.Max(rowEnd, row + (int)size.Y));
        return text with { Sprite = new Sprite(page.Texture, place.X, place.Y, size.X, size.Y), Corner = corner };
    }
}
