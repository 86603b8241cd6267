namespace Quillmark.Engine;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

/// <summary>
/// A drawn picture: its size in units, and the border that keeps its size when it is stretched. Its SVG is written when it is asked for:
/// what was rasterised in an earlier run never is.
/// </summary>
public sealed class PictureSource(string name, int width, int height, int slice, Func<string> draw)
{
    string? svg;

    public string Name => name;
    public int Width => width;
    public int Height => height;
    public int Slice => slice;
    public string Svg => svg ??= draw();
}

/// <summary>
/// The interface's pictures by name, from content/Pictures. Icons are put together from their name: see PictureBook.Icons.cs.
/// </summary>
public sealed partial class PictureBook
{
    static readonly Dictionary<string, string> palette = new()
    {
        ["ink"] = "2B1B3D", ["night"] = "241A47", ["lacquer1"] = "54418C", ["lacquer2"] = "33265F", ["brass1"] = "FFE7A6",
        ["brass2"] = "F2B843", ["brass3"] = "B0662A", ["cream"] = "FFF3DA", ["paper"] = "F6E3C0", ["red"] = "E8564A",
        ["blue"] = "3FA0E8", ["gold"] = "F7B733", ["green"] = "55B86A", ["violet"] = "9A66DB", ["teal"] = "2FB0A5", ["grey"] = "8C86A0",
        ["pink"] = "E87FB0", ["steel"] = "7C88A8",
        // From common to the rarest.
        ["r0"] = "B9B3C6", ["r1"] = "63C46F", ["r2"] = "4FA6EE", ["r3"] = "A56BE8", ["r4"] = "F7B733", ["r5"] = "F0604E",
        ["r6"] = "F07FC0", ["r7"] = "35C4BE", ["r8"] = "FFF3DA", ["r9"] = "8A6BFF",
    };

    /// <summary>Colour of a round button by what it does.</summary>
    static readonly Dictionary<string, string> colourOf = new()
    {
        ["pause"] = "blue", ["fast"] = "gold", ["close"] = "red", ["plus"] = "green", ["play"] = "green", ["skip"] = "violet",
        ["gear"] = "steel", ["back"] = "violet", ["home"] = "teal", ["chat"] = "teal", ["mail"] = "blue", ["gift"] = "red",
        ["shop"] = "gold", ["person"] = "teal", ["people"] = "blue", ["podium"] = "gold", ["trophy"] = "gold", ["list"] = "green",
        ["bag"] = "gold", ["map"] = "green", ["info"] = "blue", ["question"] = "blue", ["refresh"] = "green", ["sound"] = "blue",
        ["mute"] = "grey", ["music"] = "violet", ["search"] = "steel", ["calendar"] = "red", ["globe"] = "blue", ["door"] = "red",
        ["check"] = "green", ["minus"] = "steel", ["swords"] = "red", ["trash"] = "red",
    };

    readonly Dictionary<string, string> symbols = [];
    readonly Dictionary<string, PictureSource> pictures = [];
    readonly Dictionary<string, string> otherNames = [];

    static PictureBook? shared;

    static PictureBook() => World.OnReset(static () => shared = null);

    /// <summary>The game's own, from its assets.</summary>
    public static PictureBook Shared => shared ??= Load(Device.AssetsPath + "/Pictures");

    public IReadOnlyCollection<string> Names => pictures.Keys;
    public IReadOnlyCollection<string> Symbols => symbols.Keys;

    public static PictureBook Load(string folder)
    {
        var book = new PictureBook();
        if (!Directory.Exists(folder))
        {
            Log.Error($"There are no pictures in {folder}: is the content packed?");
            return book;
        }
        foreach (var line in File.ReadAllLines(folder + "/symbols.txt"))
            if (!line.StartsWith("//") && line.IndexOf(' ') is > 0 and var space)
                book.symbols[line[..space]] = line[(space + 1)..];
        // Blades, feathers and crests of the figures serve as symbols, too.
        if (File.Exists(folder + "/../Figures/parts.txt"))
            foreach (var line in File.ReadLines(folder + "/../Figures/parts.txt"))
                if (line.Split(' ', 3) is ["path", var name, var path])
                    book.symbols.TryAdd(name, path);
        if (File.Exists(folder + "/names.txt"))
            foreach (var line in File.ReadLines(folder + "/names.txt"))
                if (line.Split(" = ") is [var name, var picture])
                    book.AddName(name, picture);
        var lines = File.ReadAllLines(folder + "/frames.txt");
        for (var i = 0; i < lines.Length; i++)
            if (lines[i].Length > 0 && !lines[i].StartsWith("//"))
                book.Read(lines[i], "content/Pictures/frames.txt", i + 1);
        return book;
    }

    /// <summary>Lets a name that the game asks for, such as a card's number, stand for a picture, an icon or a portrait.</summary>
    public void AddName(string name, string picture) => otherNames[name] = picture;

    /// <summary>The picture that a name stands for; mostly itself.</summary>
    public string Resolve(string name) => otherNames.GetValueOrDefault(name, name);

    public PictureSource? Find(string name)
    {
        name = Resolve(name);
        if (pictures.TryGetValue(name, out var known))
            return known;
        return name.StartsWith("icon:", StringComparison.Ordinal) ? pictures[name] = MakeIcon(name) : null;
    }

    /// <summary>A colour of the palette, or a hex one, mixed with light (+) or dark (-) by percent.</summary>
    public static string Colour(string word)
    {
        var match = ColourWord().Match(word);
        var hex = palette.GetValueOrDefault(match.Groups[1].Value, match.Groups[1].Value.TrimStart('#'));
        if (!match.Groups[2].Success)
            return "#" + hex;
        var amount = int.Parse(match.Groups[2].ValueSpan, CultureInfo.InvariantCulture) / 100f;
        var towards = TemplateReader.ParseColour(amount > 0f ? "FFF1C9" : "2A1450");
        var mixed = Vector4.Lerp(TemplateReader.ParseColour(hex), towards, MathF.Abs(amount)) * 255f;
        return $"#{(int)mixed.X:X2}{(int)mixed.Y:X2}{(int)mixed.Z:X2}";
    }

    /// <summary>Premultiplied RGBA pixels.</summary>
    public static byte[] Rasterise(string svg, int width, int height)
    {
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        using var source = new SKSvg();
        if (source.FromSvg(svg) is { } picture)
        {
            var size = picture.CullRect;
            canvas.Scale(width / size.Width, height / size.Height);
            canvas.Translate(-size.Left, -size.Top);
            canvas.DrawPicture(picture);
        }
        canvas.Flush();
        return bitmap.GetPixelSpan().ToArray();
    }

    void Read(string line, string file, int number)
    {
        var colon = line.IndexOf(" : ", StringComparison.Ordinal);
        var head = line[..Math.Max(0, colon)].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (head.Length < 3 || !int.TryParse(head[1], out var width) || !int.TryParse(head[2], out var height))
            throw new ContentException(file, number, "expected \"name width height : drawing\"");
        var slice = head.FirstOrDefault(static w => w.StartsWith("slice=")) is { } border ? int.Parse(border[6..]) : 0;
        var variants = Array.IndexOf(head, "for") is > 0 and var at ? head[at + 1].Split(',') : [""];
        foreach (var variant in variants)
        {
            var name = head[0].Replace("*", variant);
            pictures[name] = new PictureSource(name, width, height, slice, () => Draw(variant));
        }

        string Draw(string variant)
        {
            try
            {
                return Document(width, height, Expand(line[(colon + 3)..], variant));
            }
            catch (Exception e) when (e is KeyNotFoundException or FormatException or IndexOutOfRangeException)
            {
                throw new ContentException(file, number, $"{head[0]}: {e.Message}");
            }
        }
    }

    string Expand(string drawing, string variant)
    {
        drawing = ColourMark().Replace(drawing, match =>
        {
            var word = match.Groups[1].Value;
            if (word.StartsWith("path:"))
                return symbols[word[5..].Replace("*", variant)];
            if (word.StartsWith("of:*"))
                word = colourOf.GetValueOrDefault(variant, "violet") + word[4..];
            return Colour(word.Replace("*", variant));
        });
        return ShortForm().Replace(drawing.Replace("[s * ", $"[s {variant} "), match =>
        {
            var words = match.Groups[2].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            static string Fill(string word) => word is "brass" or "lacquer" or "paper" ? $"url(#{word})" : word;
            return match.Groups[1].Value switch
            {
                "r" => $"<rect x='{words[0]}' y='{words[1]}' width='{words[2]}' height='{words[3]}' rx='{words[4]}' fill='{Fill(words[5])}' "
                    + string.Join(' ', words[6..]) + "/>",
                "c" => $"<circle cx='{words[0]}' cy='{words[1]}' r='{words[2]}' fill='{Fill(words[3])}' {string.Join(' ', words[4..])}/>",
                _ => Symbol(words[0], Number(words[1]), Number(words[2]), Number(words[3]), Fill(words[4]), words[5], Number(words[6])),
            };
        });

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>Filled shape with a stroke of ink, and the same again lower as a drop shadow.</summary>
    string Symbol(string name, float x, float y, float size, string fill, string ink, float stroke)
    {
        var path = symbols.GetValueOrDefault(name) ?? throw new FormatException($"there is no symbol \"{name}\"");
        return string.Create(CultureInfo.InvariantCulture, $"<g transform='translate({x - size / 2f} {y - size / 2f}) scale({size / 64f})'>"
            + $"<g fill='{ink}' stroke='{ink}' stroke-width='{stroke}' stroke-linejoin='round'>"
            + $"<path d='{path}' transform='translate(2 5)' opacity='.55'/><path d='{path}'/></g>"
            + $"<path d='{path}' fill='{fill}' fill-rule='evenodd'/></g>");
    }

    static string Document(int width, int height, string body) =>
        $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}' viewBox='0 0 {width} {height}'><defs>"
        + Gradient("brass", (0, Colour("brass1")), (45, Colour("brass2")), (100, Colour("brass3")))
        + Gradient("lacquer", (0, Colour("lacquer1")), (100, Colour("lacquer2")))
        + Gradient("paper", (0, "#FFF6E2"), (100, "#F1D9B0")) + $"</defs>{body}</svg>";

    /// <summary>From above downwards; places in percent.</summary>
    static string Gradient(string id, params ReadOnlySpan<(int Place, string Colour)> stops) =>
        $"<linearGradient id='{id}' x1='0' y1='0' x2='0' y2='1'>{Stops(stops)}</linearGradient>";

    static string Stops(ReadOnlySpan<(int Place, string Colour)> stops)
    {
        var text = new StringBuilder();
        foreach (var (place, colour) in stops)
            text.Append(CultureInfo.InvariantCulture, $"<stop offset='{place}%' stop-color='{colour}'/>");
        return text.ToString();
    }

    [GeneratedRegex(@"^(#?\w+?)([+-]\d+)?$")]
    private static partial Regex ColourWord();

    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex ColourMark();

    [GeneratedRegex(@"\[([rcs]) ([^\]]+)\]")]
    private static partial Regex ShortForm();
}
