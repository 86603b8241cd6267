namespace Quillmark.Engine;

/// <summary>
/// What the interface's widgets know of a drawn picture: its size in units, and the border that keeps its size when it is stretched.
/// </summary>
/// <param name="Drawing">The text in content/Pictures, with * for the variant; null for icons, which are drawn from their name.</param>
public sealed record PictureSource(string Name, int Width, int Height, int Slice = 0, string? Drawing = null, string Variant = "",
    TextLine Line = default);

/// <summary>The interface's pictures by name, from content/Pictures. The window draws them.</summary>
public sealed class PictureBook
{
    const int IconSize = 80;

    readonly Dictionary<string, PictureSource> pictures = [];
    readonly Dictionary<string, string> otherNames = [];

    static PictureBook? shared;

    static PictureBook() => World.OnReset(static () => shared = null);

    /// <summary>The game's pictures, from its assets.</summary>
    public static PictureBook Shared => shared ??= Load(Device.AssetsPath + "/Pictures");

    public IReadOnlyCollection<string> Names => pictures.Keys;

    public static PictureBook Load(string folder)
    {
        var book = new PictureBook();
        if (!Directory.Exists(folder))
        {
            Log.Error($"There are no pictures in {folder}: is the content packed?");
            return book;
        }
        if (File.Exists(folder + "/names.txt"))
            foreach (var line in ContentText.Read(folder, "names.txt"))
                if (line.Text.Split(" = ") is [var name, var picture])
                    book.AddName(name, picture);
        foreach (var line in ContentText.Read(folder, "frames.txt"))
            book.Read(line);
        return book;
    }

    /// <summary>Lets a name that the game asks for, such as a card's number, stand for a picture, an icon or a portrait.</summary>
    public void AddName(string name, string picture) => otherNames[name] = picture;

    /// <summary>Returns the picture that a name stands for: by default the name itself.</summary>
    public string Resolve(string name) => otherNames.GetValueOrDefault(name, name);

    public PictureSource? Find(string name)
    {
        name = Resolve(name);
        if (pictures.TryGetValue(name, out var known))
            return known;
        return name.StartsWith("icon:", StringComparison.Ordinal) ? pictures[name] = new PictureSource(name, IconSize, IconSize) : null;
    }

    void Read(TextLine line)
    {
        var colon = line.Text.IndexOf(" : ", StringComparison.Ordinal);
        var head = line.Text[..Math.Max(0, colon)].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (head.Length < 3 || !int.TryParse(head[1], out var width) || !int.TryParse(head[2], out var height))
            throw line.Mistake("expected \"name width height : drawing\"");
        var slice = head.FirstOrDefault(static w => w.StartsWith("slice=")) is { } border ? int.Parse(border[6..]) : 0;
        var variants = Array.IndexOf(head, "for") is > 0 and var at ? head[at + 1].Split(',') : [""];
        foreach (var variant in variants)
        {
            var name = head[0].Replace("*", variant);
            pictures[name] = new PictureSource(name, width, height, slice, line.Text[(colon + 3)..], variant, line);
        }
    }
}
