namespace Quillmark.Engine;

/// <summary>A text. Placed anew only when something about it changed.</summary>
public class Label : Widget
{
    string text = "";
    float fontSize = 30f, spacing;
    TextAlignment alignment = TextAlignment.Center;
    TextOverflow overflow = TextOverflow.ShrinkToFit;
    FontAsset? font;
    List<Glyph>? glyphs;
    float shownSize;
    Vector2 textSize;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value)
                return;
            var wasEmpty = text == "";
            text = value;
            if (wasEmpty != (text == ""))
                Panel?.MarkStale();
            Change();
        }
    }

    public float FontSize
    {
        get => fontSize;
        set => Change(ref fontSize, value);
    }

    public TextAlignment Alignment
    {
        get => alignment;
        set => Change(ref alignment, value);
    }

    public TextOverflow Overflow
    {
        get => overflow;
        set => Change(ref overflow, value);
    }

    /// <summary>Units added behind each letter.</summary>
    public float Spacing
    {
        get => spacing;
        set => Change(ref spacing, value);
    }

    public FontAsset? Font
    {
        get => font;
        set => Change(ref font, value);
    }

    /// <summary>Ink around the letters; dark text on paper has none.</summary>
    public bool HasOutline { get; set; } = true;
    public Vector4 OutlineColor { get; set; } = new(0.169f, 0.106f, 0.239f, 1f);

    /// <summary>The lower half of the letters in another colour.</summary>
    public bool HasGradient { get; set; }
    public Vector4 GradientBottom { get; set; } = new(1f, 0.82f, 0.52f, 1f);
    public bool IsGray { get; set; }

    internal override string? Material => text == "" ? null : "text";

    /// <summary>The letters, from the upper left corner of the text's box down and right, in units.</summary>
    [RunTime]
    public IReadOnlyList<Glyph> Glyphs
    {
        get
        {
            Place();
            return glyphs!;
        }
    }

    /// <summary>After shrinking.</summary>
    public float ShownSize
    {
        get
        {
            Place();
            return shownSize;
        }
    }

    public Vector2 TextSize
    {
        get
        {
            Place();
            return textSize;
        }
    }

    public override (Vector2 Min, Vector2 Max) LocalRect
    {
        get
        {
            if (overflow is TextOverflow.ResizeFreely or TextOverflow.ResizeHeight)
                Place();
            return base.LocalRect;
        }
    }

    private protected override void Resized()
    {
        base.Resized();
        if (overflow != TextOverflow.ResizeFreely)
            glyphs = null;
    }

    /// <summary>A text that decides its widget's size does so at once: whoever asks for the width next gets the true one.</summary>
    void Change()
    {
        glyphs = null;
        if (overflow is TextOverflow.ResizeFreely or TextOverflow.ResizeHeight)
            Place();
    }

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Change();
    }

    void Place()
    {
        if (glyphs != null)
            return;
        var language = font.OrNull()?.Language ?? FontBook.DefaultLanguage;
        var room = overflow == TextOverflow.ResizeFreely ? 0f : Width;
        shownSize = fontSize;
        (glyphs, textSize) = TextLayout.Place(text, language, shownSize, room, alignment, spacing);
        switch (overflow)
        {
            case TextOverflow.ResizeFreely:
                (Width, Height) = ((int)MathF.Ceiling(textSize.X), (int)MathF.Ceiling(textSize.Y));
                break;
            case TextOverflow.ResizeHeight:
                var placed = glyphs;
                Height = (int)MathF.Ceiling(textSize.Y);
                glyphs = placed;
                break;
            case TextOverflow.ShrinkToFit:
                while (shownSize > 8f && (textSize.Y > Height + 0.5f && textSize.Y > shownSize * TextLayout.LineHeight + 0.5f || textSize.X > Width + 0.5f
                    || HasBrokenWord(glyphs) || shownSize * 1.05f > Height))
                {
                    shownSize = MathF.Max(8f, shownSize * 0.94f);
                    (glyphs, textSize) = TextLayout.Place(text, language, shownSize, room, alignment, spacing);
                }
                break;
            case TextOverflow.Clamp:
                var lines = Math.Max(1, (int)(Height / (shownSize * TextLayout.LineHeight) + 0.2f));
                glyphs.RemoveAll(glyph => glyph.Y > lines * shownSize * TextLayout.LineHeight);
                break;
        }
    }

    /// <summary>A word cut in two reads badly: smaller letters are better.</summary>
    static bool HasBrokenWord(List<Glyph> glyphs)
    {
        for (var i = 1; i < glyphs.Count; i++)
            if (glyphs[i].Y > glyphs[i - 1].Y && System.Text.Rune.IsLetter(glyphs[i].Letter) && System.Text.Rune.IsLetter(glyphs[i - 1].Letter)
                && glyphs[i].Letter.Value < 0x2E80 && glyphs[i - 1].Letter.Value < 0x2E80)
                return true;
        return false;
    }
}

/// <summary>
/// A text of the separate text renderer: lies above all widgets of its panel, takes the panel's alpha and clipping, and has a named
/// style (its material).
/// </summary>
public sealed class TextMesh : Label
{
    /// <summary>Font asset's name, three characters, style name.</summary>
    public string SharedMaterial { get; set; } = "";

    public int SortingOrder { get; set; }

    [RunTime] public PropertyBlock Properties { get; } = new();

    internal override string? Material => null;
}
