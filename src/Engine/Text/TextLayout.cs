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

    /// <summary>The text is cut off and ends in three dots.</summary>
    Ellipsis,
}

public readonly record struct Glyph(Rune Letter, float X, float Y, Vector4? Colour);

/// <summary>
/// A text as placed letters. Markup: [ff8800] opens a colour, [-] closes the last one; other brackets are text. Lines break where the
/// language allows it: between words, between Chinese and Japanese characters (but no line begins with a comma or ends with an opening
/// bracket), and at line feeds. Chinese and Japanese have no spaces: there a line ends where the letters show that a word does, unless it
/// would be less than a third full. Two to four lines are about equally long, so that no word stands alone on the last one; two Chinese or
/// Japanese sentences, or the halves of a Chinese one, have a line each where that isn't too uneven.
/// </summary>
public static class TextLayout
{
    public const float LineHeight = 1.22f;

    /// <summary>Characters that never begin a line.</summary>
    const string NeverFirst = "、。，．・：；？！゛゜ヽヾゝゞ々ー”’）〕］｝〉》」』】〗°′″℃％‰…—～,.!?:;)]}%»"
        + "ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ";

    /// <summary>Characters that never end a line.</summary>
    const string NeverLast = "（〔［｛〈《「『【〖“‘([{«$¥￥#＃";

    /// <summary>Chinese characters that belong to the word before them.</summary>
    const string Endings = "的了着著们們吗嗎呢吧";

    /// <summary>Chinese characters that begin a word, or are one.</summary>
    const string Beginnings = "在把被让讓你它就再都也与與每最更并並";

    /// <summary>Chinese characters that form one word with a following 在: now, and just now.</summary>
    const string Halves = "现現正";

    /// <summary>Hiragana after which a Japanese word goes on: polite prefixes, links within double verbs, and the small tsu.</summary>
    const string Links = "おごりちぎみびしえっ";

    /// <summary>
    /// Signs at which the first of two Chinese or Japanese lines ends, the best ones first, and how long the shorter line must then be as a
    /// share of the longer one. The Japanese comma isn't among them: it often follows the first word.
    /// </summary>
    static readonly (string Signs, float Share)[] Pauses = [("。！？", 1f / 3f), ("，：；", 0.5f)];

    [ThreadStatic] static List<(int From, int To, float Width)>? linesOfThread;

    /// <summary>y is the baseline, counted down from the text's upper edge. Max width 0 never breaks a line.</summary>
    public static (List<Glyph> Glyphs, Vector2 Size) Place(string text, string language, float size, float maxWidth,
        TextAlignment alignment)
    {
        var glyphs = new List<Glyph>(text.Length);
        return (glyphs, Place(glyphs, text, language, size, maxWidth, alignment, out _));
    }

    /// <summary>Places the letters into a reused list; cutsWord tells whether a word had to be cut in two.</summary>
    internal static Vector2 Place(List<Glyph> glyphs, string text, string language, float size, float maxWidth,
        TextAlignment alignment, out bool cutsWord)
    {
        // Fonts raise the three dots to the middle of the line, which is right only for Chinese and Japanese.
        if (!HasWideSigns(language))
            text = text.Replace("…", "...");
        var lines = linesOfThread ??= [];
        var widest = Break(lines, glyphs, text, language, size, maxWidth, out cutsWord, out var torn);
        if (maxWidth > 0f && !cutsWord && lines.Count is >= 2 and <= 4 and var count)
            widest = count == 2 && HasWideSigns(language) && EndAtPause(lines, glyphs, text, language, size, maxWidth) is > 0f and var parted
                ? parted
                : Balance(lines, glyphs, text, language, size, count, widest, torn);
        if (alignment != TextAlignment.Left)
        {
            var room = maxWidth > 0f ? maxWidth : widest;
            foreach (var (from, to, width) in lines)
                for (var i = from; i < to; i++)
                    glyphs[i] = glyphs[i] with { X = glyphs[i].X + (room - width) * (alignment == TextAlignment.Center ? 0.5f : 1f) };
        }
        return new Vector2(widest, lines.Count * size * LineHeight);
    }

    /// <summary>
    /// Ends the first of two lines at the pause that makes them most alike, if both fit then. Returns the widest line's width, or 0 if there is
    /// no such pause.
    /// </summary>
    static float EndAtPause(List<(int From, int To, float Width)> lines, List<Glyph> glyphs, string text, string language, float size,
        float maxWidth)
    {
        foreach (var (signs, share) in Pauses)
        {
            var (end, narrowest) = (0, float.MaxValue);
            for (var next = 1; next < text.Length; next++)
                if (signs.Contains(text[next - 1]) && !NeverFirst.Contains(text[next]))
                {
                    var widest = Break(lines, glyphs, text.Insert(next, "\n"), language, size, maxWidth, out _, out _);
                    if (lines.Count == 2 && widest < narrowest && MathF.Min(lines[0].Width, lines[1].Width) >= widest * share)
                        (end, narrowest) = (next, widest);
                }
            if (end > 0)
                return Break(lines, glyphs, text.Insert(end, "\n"), language, size, maxWidth, out _, out _);
        }
        return 0f;
    }

    /// <summary>Finds the narrowest width that needs no further line and tears no further word; returns the widest line's width.</summary>
    static float Balance(List<(int From, int To, float Width)> lines, List<Glyph> glyphs, string text, string language, float size,
        int count, float widest, int torn)
    {
        const float Closely = 0.04f;
        var (tooNarrow, enough) = (widest / count * 0.9f, widest);
        while (enough - tooNarrow > widest * Closely)
        {
            var room = (tooNarrow + enough) / 2f;
            Break(lines, glyphs, text, language, size, room, out var cutsWord, out var tornHere);
            if (cutsWord || tornHere > torn || lines.Count > count)
                tooNarrow = room;
            else
                enough = room;
        }
        return Break(lines, glyphs, text, language, size, enough, out _, out _);
    }

    /// <summary>
    /// Breaks the text into left-aligned lines. Returns the widest line's width; torn counts the lines that may end inside a word.
    /// </summary>
    static float Break(List<(int From, int To, float Width)> lines, List<Glyph> glyphs, string text, string language, float size,
        float maxWidth, out bool cutsWord, out int torn)
    {
        lines.Clear();
        glyphs.Clear();
        (cutsWord, torn) = (false, 0);
        Stack<Vector4>? colours = null;
        Vector4? colour = null;
        int lineStart = 0, breakAt = 0, wordAt = 0;
        float x = 0f, widest = 0f;
        for (var i = 0; i < text.Length;)
        {
            if (text[i] == '[' && ReadMark(text, i, ref colours) is > 0 and var length)
            {
                colour = colours!.TryPeek(out var open) ? open : null;
                i += length;
                continue;
            }
            if (!Rune.TryGetRuneAt(text, i, out var letter))
                letter = Rune.ReplacementChar;
            i += letter.Utf16SequenceLength;
            if (letter.Value is '\r' or 0x200B)
                continue;
            if (letter.Value == '\n')
            {
                EndLine(glyphs.Count);
                x = 0f;
                continue;
            }
            if (glyphs.Count > lineStart && MayBreak(glyphs[^1].Letter, letter))
                (breakAt, wordAt) = (glyphs.Count, EndsWord(glyphs[^1].Letter, letter, language) ? glyphs.Count : wordAt);
            var advance = AdvanceOf(ref letter, language) * size;
            // Spaces may hang over the edge, where they are invisible.
            if (maxWidth > 0f && x + advance > maxWidth + 0.01f && glyphs.Count > lineStart && letter.Value != ' ')
            {
                var start = StartOfNext(glyphs, lineStart, breakAt, wordAt, x, maxWidth, ref torn);
                cutsWord |= breakAt <= lineStart;
                var shift = start < glyphs.Count ? glyphs[start].X : x;
                EndLine(start);
                for (var moved = start; moved < glyphs.Count; moved++)
                    glyphs[moved] = glyphs[moved] with { X = glyphs[moved].X - shift, Y = Baseline(lines.Count, size) };
                x -= shift;
            }
            glyphs.Add(new Glyph(letter, x, Baseline(lines.Count, size), colour));
            x += advance;
        }
        EndLine(glyphs.Count);
        return widest;

        void EndLine(int end)
        {
            var last = end;
            while (last > lineStart && glyphs[last - 1].Letter.Value == ' ')
                last--;
            var width = last > lineStart ? glyphs[last - 1].X + FontBook.Advance(language, glyphs[last - 1].Letter) * size : 0f;
            widest = MathF.Max(widest, width);
            lines.Add((lineStart, end, width));
            lineStart = breakAt = wordAt = end;
        }
    }

    /// <summary>
    /// Returns where the next line begins: after a whole word, or at a possible break if the line would be short. Longer words are cut.
    /// </summary>
    static int StartOfNext(List<Glyph> glyphs, int lineStart, int breakAt, int wordAt, float x, float maxWidth, ref int torn)
    {
        var upToWord = wordAt < glyphs.Count ? glyphs[wordAt].X : x;
        if (wordAt > lineStart && (wordAt == breakAt || upToWord > maxWidth / 3f))
            return wordAt;
        torn++;
        return breakAt > lineStart ? breakAt : glyphs.Count;
    }

    /// <summary>Captions end in the wide Chinese colon; other languages get a narrow one and a space.</summary>
    static float AdvanceOf(ref Rune letter, string language)
    {
        if (letter.Value != '：' || HasWideSigns(language))
            return FontBook.Advance(language, letter);
        letter = new Rune(':');
        return FontBook.Advance(language, letter) + FontBook.Advance(language, new Rune(' '));
    }

    /// <summary>Escapes the brackets of a text that a player has written, so that they aren't read as colours.</summary>
    public static string AsWritten(string text) => text.Replace("[", "[\u200B");

    public static string WithoutMarkup(string text)
    {
        var result = new StringBuilder();
        Stack<Vector4>? colours = null;
        for (var i = 0; i < text.Length;)
            if (text[i] == '[' && ReadMark(text, i, ref colours) is > 0 and var length)
                i += length;
            else
                result.Append(text[i++]);
        return result.ToString();
    }

    static bool HasWideSigns(string language) => language == "ja" || language.StartsWith("zh", StringComparison.Ordinal);

    /// <summary>Whether a line may end between two letters. Korean breaks between words, as it is printed today.</summary>
    static bool MayBreak(Rune before, Rune after)
    {
        if (after.Value == ' ')
            return false;
        // A dash stays on the line of the word before it.
        if (before.Value == ' ')
            return after.Value != '—';
        if (IsOneOf(NeverFirst, after) || IsOneOf(NeverLast, before) || IsKatakana(before) && IsKatakana(after))
            return false;
        return IsIdeograph(before) || IsIdeograph(after) || before.Value is '-' or '/' && Rune.IsLetter(after);
    }

    /// <summary>
    /// Whether a word ends at a possible line break. A Japanese word ends in hiragana before another kind of letter, but a number stays with
    /// what it is a share of, as in 魔力の60%. A hyphen or a percent sign belongs to what follows.
    /// </summary>
    static bool EndsWord(Rune before, Rune after, string language)
    {
        if (before.Value is '-' or '%')
            return false;
        if (!IsIdeograph(before) && !IsIdeograph(after) || before.Value == ' ' || Rune.IsPunctuation(before))
            return true;
        if (IsHiragana(after))
            return before.Value == 'を';
        if (IsHiragana(before))
            return !IsOneOf(Links, before) && !(before.Value == 'の' && Rune.IsDigit(after));
        return IsOneOf(Endings, before) && !IsOneOf(Endings, after)
            || language != "ja" && IsOneOf(Beginnings, after) && !IsOneOf(Halves, before);
    }

    static bool IsOneOf(string set, Rune letter) => letter.IsBmp && set.Contains((char)letter.Value);

    static float Baseline(int line, float size) => (line * LineHeight + 0.98f) * size;

    /// <summary>Length of the mark at a bracket, 0 when it is plain text.</summary>
    static int ReadMark(string text, int at, ref Stack<Vector4>? colours)
    {
        if (string.CompareOrdinal(text, at, "[-]", 0, 3) == 0)
        {
            (colours ??= []).TryPop(out _);
            return 3;
        }
        var length = at + 7 < text.Length && text[at + 7] == ']' ? 8 : at + 9 < text.Length && text[at + 9] == ']' ? 10 : 0;
        for (var i = at + 1; i < at + length - 1; i++)
            if (!char.IsAsciiHexDigit(text[i]))
                return 0;
        if (length > 0)
            (colours ??= []).Push(TemplateReader.ParseColour(text.Substring(at + 1, length - 2)));
        return length;
    }

    /// <summary>Japanese writes foreign words in katakana; they read badly when cut in two.</summary>
    static bool IsKatakana(Rune letter) => letter.Value is >= 0x30A1 and <= 0x30FC;

    static bool IsHiragana(Rune letter) => letter.Value is >= 0x3041 and <= 0x309F;

    static bool IsIdeograph(Rune letter) =>
        letter.Value is >= 0x2E80 and <= 0x9FFF or >= 0xF900 and <= 0xFAFF or >= 0xFF00 and <= 0xFF60 or >= 0x20000;
}
