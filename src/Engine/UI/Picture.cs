namespace Quillmark.Engine;

public enum PictureStyle
{
    /// <summary>Stretched as a whole.</summary>
    Simple,

    /// <summary>Keeps the picture's border, stretches its middle.</summary>
    Sliced,

    Tiled,

    /// <summary>Stretched, and cut off by <see cref="Picture.FillAmount"/>.</summary>
    Filled,
}

public enum FillDirection
{
    Horizontal,
    Vertical,

    /// <summary>Clockwise from the top.</summary>
    Radial,
}

/// <summary>Maps the names that the game asks for to the interface's pictures.</summary>
public sealed class Atlas : Component
{
    /// <summary>The picture's name, with "{0}" for the name that the game asks for.</summary>
    public string Pattern { get; set; } = "{0}";

    public string Resolve(string name) => Pattern.Replace("{0}", name);

    /// <summary>Assigns a picture to a name: the game asks for cards, heroes and items by their numbers.</summary>
    public static void SetPicture(string name, string picture) => PictureBook.Shared.AddName(name, picture);
}

/// <summary>Shows a picture by name. An unknown name draws nothing.</summary>
public sealed class Picture : Widget
{
    string spriteName = "";
    string? resolvedName;
    Atlas? atlas;

    public string SpriteName
    {
        get => spriteName;
        set
        {
            if (spriteName == value)
                return;
            var wasEmpty = spriteName == "";
            (spriteName, resolvedName) = (value ?? "", null);
            if (wasEmpty != (spriteName == ""))
                Panel?.MarkStale();
        }
    }

    public Atlas? Atlas
    {
        get => atlas;
        set => (atlas, resolvedName) = (value, null);
    }

    public PictureStyle Style { get; set; }
    public FillDirection FillDirection { get; set; }

    /// <summary>The share that is shown, 0 to 1, when filled or sliced.</summary>
    public float FillAmount { get; set; } = 1f;

    /// <summary>Fills from the right, from the top, or counterclockwise.</summary>
    public bool FillsBackwards { get; set; }

    /// <summary>Name of the picture to draw, after the mappings of the atlas and of the picture book.</summary>
    public string ResolvedName => resolvedName ??= PictureBook.Shared.Resolve(atlas.OrNull()?.Resolve(spriteName) ?? spriteName);

    internal override string? Material => spriteName == "" ? null : "pictures";

    /// <summary>The value last given to <see cref="SetGray"/>.</summary>
    public bool gray;
    public bool IsGray => gray;

    /// <summary>Whether the colour marks the picture as grey, by invisible thousandths. Copies and fades keep the mark.</summary>
    public bool LooksGray => IsGrayColour(Color);

    public void SetGray(bool gray, bool children = false)
    {
        this.gray = gray;
        Color = GrayColour(Color, gray);
        foreach (var text in SceneObject.GetAllInChildren<TextMesh>())
        {
            text.IsGray = gray;
            text.Properties.Set(ShaderProperty.IsGray, gray ? 1f : 0f);
        }
        if (children)
            foreach (var label in SceneObject.GetAllInChildren<Label>(includeInactive: true))
                label.IsGray = gray;
    }

    /// <summary>Resizes the widget to the picture's own size.</summary>
    public void MakePixelPerfect()
    {
        if (PictureBook.Shared.Find(ResolvedName) is { } source)
            (Width, Height) = (source.Width, source.Height);
    }

    static Vector4 GrayColour(Vector4 colour, bool gray)
    {
        static float Whole(float value) => MathF.Max(1f, MathF.Round(value * 100f, MidpointRounding.ToEven)) / 100f;
        var plain = new Vector4(Whole(colour.X), Whole(colour.Y), Whole(colour.Z), colour.W);
        return gray ? plain - new Vector4(0.001f, 0.002f, 0.003f, 0f) : plain;
    }

    static bool IsGrayColour(Vector4 colour)
    {
        // All three channels lie exactly on a thousandth, which ordinary colours hardly ever do.
        static bool Ends(float value, int thousandths)
        {
            var whole = MathF.Round(value * 1000f);
            return MathF.Abs(value * 1000f - whole) < 0.02f && ((int)whole + thousandths) % 10 == 0;
        }
        return Ends(colour.X, 1) && Ends(colour.Y, 2) && Ends(colour.Z, 3);
    }
}

/// <summary>
/// Shows a texture, a painting that the window draws by its name ("portrait:bronze_guard"), or the middle of a camera's view.
/// </summary>
public sealed class TextureWidget : Widget
{
    Texture? texture;
    string painting = "";
    float down = 0.07f;
    Camera? view;

    public Texture? Texture
    {
        get => texture;
        set => Change(ref texture, value);
    }

    public string Painting
    {
        get => painting;
        set => Change(ref painting, value);
    }

    /// <summary>Visible part of a painting that is taller than the widget: 0 is its upper end, 1 its lower one.</summary>
    public float Down
    {
        get => down;
        set => Change(ref down, value);
    }

    public Camera? View
    {
        get => view;
        set
        {
            Change(ref view, value);
            if (value != null)
                value.IsForWidgets = true;
        }
    }

    internal override string? Material => view != null ? "view" : texture != null ? texture.Name : painting == "" ? null : painting;

    void Change<T>(ref T field, T value)
    {
        if (Changes(ref field, value))
            Panel?.MarkStale();
    }
}
