namespace Quillmark.Engine;

/// <summary>A text. Its letters are placed again only after a change.</summary>
public class Label : Widget
{
    string text = "";
    float fontSize = 30f;
    TextAlignment alignment = TextAlignment.Center;
    TextOverflow overflow = TextOverflow.ShrinkToFit;
    FontAsset? font;
    readonly List<Glyph> glyphs = [];
    bool isPlaced, isPlacing;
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

    public FontAsset? Font
    {
        get => font;
        set => Change(ref font, value);
    }

    /// <summary>Whether the letters have an outline; dark text on paper has none.</summary>
    public bool HasOutline { get; set; } = true;
    public Vector4 OutlineColor { get; set; } = new(0.169f, 0.106f, 0.239f, 1f);

    /// <summary>Whether the upper and lower half of the letters have their own colours, which multiply the text's.</summary>
    public bool HasGradient { get; set; }
    public Vector4 GradientTop { get; set; } = Vector4.One;
    public Vector4 GradientBottom { get; set; } = new(1f, 0.82f, 0.52f, 1f);
    public bool IsGray { get; set; }

    internal override string? Material => text == "" ? null : "text";

    /// <summary>The placed letters, in units to the right and down from the upper left corner of the text's box.</summary>
    [RunTime]
    public IReadOnlyList<Glyph> Glyphs
    {
        get
        {
            Place();
            return glyphs;
        }
    }

    /// <summary>The font size after shrinking.</summary>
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
        if (!isPlacing)
            Change();
    }

    /// <summary>Places a text that determines its widget's size at once, as the size may be read next.</summary>
    void Change()
    {
        isPlaced = false;
        if (overflow is TextOverflow.ResizeFreely or TextOverflow.ResizeHeight)
            Place();
    }

    void Change<T>(ref T field, T value)
    {
        if (Changes(ref field, value))
            Change();
    }

    void Place()
    {
        if (isPlaced)
            return;
        (isPlaced, isPlacing) = (true, true);
        shownSize = fontSize;
        var cutsWord = Place(text, shownSize);
        switch (overflow)
        {
            case TextOverflow.ResizeFreely:
                (Width, Height) = ((int)MathF.Ceiling(textSize.X), (int)MathF.Ceiling(textSize.Y));
                break;
            case TextOverflow.ResizeHeight:
                Height = (int)MathF.Ceiling(textSize.Y);
                break;
            case TextOverflow.ShrinkToFit:
                // Smaller letters read better than a word cut in two.
                while (shownSize > SmallestSize && (cutsWord || textSize.X > Width + 0.5f || textSize.Y > Height + 0.5f && LineCount > 1
                    || shownSize * 1.05f > Height))
                {
                    shownSize = MathF.Max(SmallestSize, shownSize * 0.95f);
                    cutsWord = Place(text, shownSize);
                }
                break;
            case TextOverflow.Clamp:
                var room = RoomForLines() * shownSize * TextLayout.LineHeight;
                glyphs.RemoveAll(glyph => glyph.Y > room);
                textSize.Y = MathF.Min(textSize.Y, room);
                break;
            case TextOverflow.Ellipsis:
                ShortenWithDots();
                break;
        }
        isPlacing = false;
    }

    const float SmallestSize = 8f;

    int LineCount => (int)MathF.Round(textSize.Y / (shownSize * TextLayout.LineHeight));

    int RoomForLines() => Math.Max(1, (int)(Height / (shownSize * TextLayout.LineHeight) + 0.2f));

    bool Place(string shown, float size)
    {
        var language = font.OrNull()?.Language ?? FontBook.DefaultLanguage;
        var room = overflow == TextOverflow.ResizeFreely ? 0f : Width;
        textSize = TextLayout.Place(glyphs, shown, language, size, room, alignment, out var cutsWord);
        return cutsWord;
    }

    void ShortenWithDots()
    {
        var lines = RoomForLines();
        if (LineCount <= lines)
            return;
        var plain = TextLayout.WithoutMarkup(text);
        int fits = 0, tooLong = plain.Length;
        while (tooLong - fits > 1)
        {
            var middle = (fits + tooLong) / 2;
            Place(plain.AsSpan(0, middle).TrimEnd().ToString() + "...", shownSize);
            if (LineCount <= lines)
                fits = middle;
            else
                tooLong = middle;
        }
        Place(plain.AsSpan(0, fits).TrimEnd().ToString() + "...", shownSize);
    }
}

/// <summary>
/// A text drawn by the separate text renderer: it lies above all widgets of its panel, takes the panel's alpha and clipping, and has a
/// named style (its material).
/// </summary>
public sealed class TextMesh : Label
{
    /// <summary>The material's name: font asset, three characters, style.</summary>
    public string SharedMaterial { get; set; } = "";

    public int SortingOrder { get; set; }

    [RunTime] public PropertyBlock Properties { get; } = new();

    internal override string? Material => null;
}
