namespace Quillmark.Engine;

using System.Text;

public enum TextAlignment
{
    Left,
    Center,
    Right,
}

/// <summary>What happens when a text doesn't fit its widget.</summary>
public enum TextOverflow
{
    /// <summary>Letters become smaller until it fits.</summary>
    ShrinkToFit,

    /// <summary>Lines that don't fit are left out.</summary>
    Clamp,

    /// <summary>The widget takes the text's size.</summary>
    ResizeFreely,

    /// <summary>The width stays, the height follows.</summary>
    ResizeHeight,
}

public readonly record struct Glyph(Rune Letter, float X, float Y, Vector4? Colour);

/// <summary>
/// A text as placed letters. Markup: [ff8800] opens a colour, [-] closes the last one; other brackets are text. Lines break at spaces,
/// between Chinese and Japanese characters, and at line feeds.
/// </summary>
public static class TextLayout
{
    public const float LineHeight = 1.22f;

    /// <summary>y is the baseline, counted down from the text's upper edge. Max width 0 never breaks a line.</summary>
    public static (List<Glyph> Glyphs, Vector2 Size) Place(string text, string language, float size, float maxWidth, TextAlignment alignment, float spacing = 0f)
    {
        var glyphs = new List<Glyph>();
        var lineStart = 0;
        var colours = new Stack<Vector4>();
        float x = 0f, widest = 0f;
        var line = 0;
        var breakAt = -1;

        void EndLine(int end, float width)
        {
            widest = MathF.Max(widest, width);
            lines.Add((lineStart, end, width));
            lineStart = end;
            line++;
        }

        lines.Clear();
        for (var i = 0; i < text.Length;)
        {
            if (text[i] == '[' && ReadMark(text, i, colours) is > 0 and var length)
            {
                i += length;
                continue;
            }
            if (!Rune.TryGetRuneAt(text, i, out var letter))
                letter = Rune.ReplacementChar;
            i += letter.Utf16SequenceLength;
            if (letter.Value == '\r')
                continue;
            if (letter.Value == '\n')
            {
                EndLine(glyphs.Count, x);
                (x, breakAt) = (0f, -1);
                continue;
            }
            var advance = FontBook.Advance(language, letter) * size + spacing;
            if (maxWidth > 0f && x + advance > maxWidth + 0.01f && glyphs.Count > lineStart && letter.Value != ' ')
            {
                // Back to the last place where a line may end; a word longer than the line is cut where it is.
                var start = breakAt > lineStart && !IsIdeograph(letter) ? breakAt : glyphs.Count;
                var shift = start < glyphs.Count ? glyphs[start].X : x;
                var end = start;
                while (end > lineStart && glyphs[end - 1].Letter.Value == ' ')
                    end--;
                EndLine(start, end > lineStart ? glyphs[end - 1].X + FontBook.Advance(language, glyphs[end - 1].Letter) * size : 0f);
                for (var moved = start; moved < glyphs.Count; moved++)
                    glyphs[moved] = glyphs[moved] with { X = glyphs[moved].X - shift, Y = Baseline(line, size) };
                x -= shift;
                breakAt = -1;
            }
            glyphs.Add(new Glyph(letter, x, Baseline(line, size), colours.Count > 0 ? colours.Peek() : null));
            x += advance;
            if (letter.Value is ' ' or '-' or '/' || IsIdeograph(letter))
                breakAt = glyphs.Count;
        }
        EndLine(glyphs.Count, x);

        if (alignment != TextAlignment.Left)
        {
            var room = maxWidth > 0f ? maxWidth : widest;
            foreach (var (from, to, width) in lines)
                for (var i = from; i < to; i++)
                    glyphs[i] = glyphs[i] with { X = glyphs[i].X + (room - width) * (alignment == TextAlignment.Center ? 0.5f : 1f) };
        }
        return (glyphs, new Vector2(widest, line * size * LineHeight));
    }

    public static string WithoutMarkup(string text)
    {
        var result = new StringBuilder();
        var colours = new Stack<Vector4>();
        for (var i = 0; i < text.Length;)
            if (text[i] == '[' && ReadMark(text, i, colours) is > 0 and var length)
                i += length;
            else
                result.Append(text[i++]);
        return result.ToString();
    }

    [ThreadStatic] static List<(int From, int To, float Width)>? linesOfThread;

    static List<(int From, int To, float Width)> lines => linesOfThread ??= [];

    static float Baseline(int line, float size) => (line * LineHeight + 0.98f) * size;

    /// <summary>Length of the mark at a bracket, 0 when it is plain text.</summary>
    static int ReadMark(string text, int at, Stack<Vector4> colours)
    {
        if (string.CompareOrdinal(text, at, "[-]", 0, 3) == 0)
        {
            colours.TryPop(out _);
            return 3;
        }
        var end = text.IndexOf(']', at);
        if (end - at is not (7 or 9))
            return 0;
        for (var i = at + 1; i < end; i++)
            if (!char.IsAsciiHexDigit(text[i]))
                return 0;
        colours.Push(TemplateReader.ParseColour(text[(at + 1)..end]));
        return end - at + 1;
    }

    static bool IsIdeograph(Rune letter) => letter.Value is >= 0x2E80 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFF60 or >= 0x20000;
}
