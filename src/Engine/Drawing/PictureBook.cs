namespace Quillmark.Engine;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

/// <summary>A drawn picture: its SVG, its size in units, and the border that keeps its size when it is stretched.</summary>
public sealed record PictureSource(string Name, string Svg, int Width, int Height, int Slice);

/// <summary>
/// The interface's pictures by name, from content/Pictures. "icon:flame/red/round/3/up" puts an icon together: symbol, colour,
/// frame (round, item, hex, shield, or plain for none), rarity of the trim (0 to 9), corner badge; whatever is left out takes its usual value.
/// </summary>
public sealed partial class PictureBook
{
    static readonly Dictionary<string, string> palette = new()
    {
        ["ink"] = "2B1B3D", ["night"] = "241A47", ["lacquer1"] = "54418C", ["lacquer2"] = "33265F", ["brass1"] = "FFE7A6", ["brass2"] = "F2B843",
        ["brass3"] = "B0662A", ["cream"] = "FFF3DA", ["paper"] = "F6E3C0", ["red"] = "E8564A", ["blue"] = "3FA0E8", ["gold"] = "F7B733",
        ["green"] = "55B86A", ["violet"] = "9A66DB", ["teal"] = "2FB0A5", ["grey"] = "8C86A0", ["pink"] = "E87FB0", ["steel"] = "7C88A8",
        // From common to the rarest.
        ["r0"] = "B9B3C6", ["r1"] = "63C46F", ["r2"] = "4FA6EE", ["r3"] = "A56BE8", ["r4"] = "F7B733", ["r5"] = "F0604E", ["r6"] = "F07FC0",
        ["r7"] = "35C4BE", ["r8"] = "FFF3DA", ["r9"] = "8A6BFF",
    };

    /// <summary>Colour of a round button by what it does.</summary>
    static readonly Dictionary<string, string> colourOf = new()
    {
        ["pause"] = "blue", ["fast"] = "gold", ["close"] = "red", ["plus"] = "green", ["play"] = "green", ["skip"] = "violet", ["gear"] = "steel",
        ["back"] = "violet", ["home"] = "teal", ["chat"] = "teal", ["mail"] = "blue", ["gift"] = "red", ["shop"] = "gold", ["person"] = "teal",
        ["people"] = "blue", ["podium"] = "gold", ["trophy"] = "gold", ["list"] = "green", ["bag"] = "gold", ["map"] = "green", ["info"] = "blue",
        ["question"] = "blue", ["refresh"] = "green", ["sound"] = "blue", ["mute"] = "grey", ["music"] = "violet", ["search"] = "steel",
        ["calendar"] = "red", ["globe"] = "blue", ["door"] = "red", ["check"] = "green", ["minus"] = "steel", ["swords"] = "red", ["trash"] = "red",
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
        var mixed = Vector4.Lerp(TemplateReader.ParseColour(hex), TemplateReader.ParseColour(amount > 0f ? "FFF1C9" : "2A1450"), MathF.Abs(amount)) * 255f;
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
            try
            {
                var name = head[0].Replace("*", variant);
                pictures[name] = new PictureSource(name, Document(width, height, Expand(line[(colon + 3)..], variant)), width, height, slice);
            }
            catch (Exception e) when (e is KeyNotFoundException or FormatException or IndexOutOfRangeException)
            {
                throw new ContentException(file, number, $"{head[0]}: {e.Message}");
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
                "r" => $"<rect x='{words[0]}' y='{words[1]}' width='{words[2]}' height='{words[3]}' rx='{words[4]}' fill='{Fill(words[5])}' {string.Join(' ', words[6..])}/>",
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
            + $"<path d='{path}' transform='translate(2 5)' fill='{ink}' stroke='{ink}' stroke-width='{stroke}' stroke-linejoin='round' opacity='.55'/>"
            + $"<path d='{path}' fill='{ink}' stroke='{ink}' stroke-width='{stroke}' stroke-linejoin='round'/><path d='{path}' fill='{fill}' fill-rule='evenodd'/></g>");
    }

    PictureSource MakeIcon(string name)
    {
        var words = name[5..].Split('/');
        string Word(int i, string otherwise) => words.Length > i && words[i] != "" ? words[i] : otherwise;
        var symbol = symbols.ContainsKey(words[0]) ? words[0] : "star";
        var (colour, frame) = (Word(1, "violet"), Word(2, "round"));
        var trim = Word(3, "") is { Length: 1 } level && char.IsDigit(level[0]) ? Colour("r" + level) : "url(#brass)";
        string Shape(float i) => frame switch
        {
            "item" => Make($"<rect x='{1 + i}' y='{1 + i}' width='{78 - 2 * i}' height='{78 - 2 * i}' rx='{MathF.Max(6f, 18f - i * 0.8f)}'"),
            "hex" => Make($"<path d='M40 {1 + i} L{76 - i * 0.9f} {20 + i * 0.45f} V{60 - i * 0.45f} L40 {79 - i} L{4 + i * 0.9f} {60 - i * 0.45f} V{20 + i * 0.45f} Z' stroke-linejoin='round'"),
            "shield" => Make($"<path d='M40 {1 + i} C52 {8 + i * 0.7f} 64 {9 + i * 0.7f} {77 - i} {8 + i} C{78 - i} 46 64 70 40 {79 - i * 1.1f} C16 70 {2 + i} 46 {3 + i} {8 + i} C16 {9 + i * 0.7f} 28 {8 + i * 0.7f} 40 {1 + i} Z'"),
            _ => Make($"<circle cx='40' cy='40' r='{39 - i}'"),
        };
        static string Make(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
        if (frame == "plain")
            // The thing itself, for slots that have a frame already: light above, its colour below, a glint on top.
            return new PictureSource(name, Document(80, 80, $"<defs><linearGradient id='s' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='{Colour(colour + "+70")}'/>"
                + $"<stop offset='.46' stop-color='{Colour(colour + "+38")}'/><stop offset='.5' stop-color='{Colour(colour)}'/><stop offset='1' stop-color='{Colour(colour + "-28")}'/></linearGradient></defs>"
                + Symbol(symbol, 40f, 38f, 62f, "url(#s)", Colour("ink"), 7f)), 80, 80, 0);
        var body = new StringBuilder()
            .Append($"<defs><radialGradient id='g' cx='.5' cy='.38' r='.7'><stop offset='0' stop-color='{Colour(colour + "+45")}'/><stop offset='.5' stop-color='{Colour(colour)}'/><stop offset='1' stop-color='{Colour(colour + "-60")}'/></radialGradient>")
            .Append($"<linearGradient id='s' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='#FFFDF2'/><stop offset='.5' stop-color='#FFF3D2'/><stop offset='.54' stop-color='{Colour(colour + "+62")}'/><stop offset='1' stop-color='{Colour(colour + "+45")}'/></linearGradient></defs>")
            .Append(Shape(0f)).Append($" fill='{Colour("ink")}'/>").Append(Shape(2.5f)).Append($" fill='{trim}'/>")
            .Append(Shape(7f)).Append($" fill='{Colour("ink")}'/>").Append(Shape(8.5f)).Append(" fill='url(#g)'/>")
            .Append(Symbol(symbol, 40f, 40f, frame == "shield" ? 36f : 41f, "url(#s)", Colour(colour + "-82"), 7f));
        if (Word(4, "") is { Length: > 0 } badge && symbols.ContainsKey(badge))
            body.Append(Expand($"[c 64 64 15 {{ink}}][c 64 64 12.5 {{{(badge == "up" ? "green" : badge == "glass" ? "blue" : badge == "plus" ? "red" : "gold")}}}][s {badge} 64 64 15 {{cream}} {{ink}} 8]", ""));
        return new PictureSource(name, Document(80, 80, body.ToString()), 80, 80, 0);
    }

    static string Document(int width, int height, string body) =>
        $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}' viewBox='0 0 {width} {height}'><defs>"
        + Gradient("brass", Colour("brass1"), Colour("brass2"), Colour("brass3")) + Gradient("lacquer", Colour("lacquer1"), "", Colour("lacquer2"))
        + Gradient("paper", "#FFF6E2", "", "#F1D9B0") + $"</defs>{body}</svg>";

    static string Gradient(string id, string top, string middle, string bottom) =>
        $"<linearGradient id='{id}' x1='0' y1='0' x2='0' y2='1'><stop offset='0' stop-color='{top}'/>"
        + (middle == "" ? "" : $"<stop offset='.45' stop-color='{middle}'/>") + $"<stop offset='1' stop-color='{bottom}'/></linearGradient>";

    [GeneratedRegex(@"^(#?\w+?)([+-]\d+)?$")]
    private static partial Regex ColourWord();

    [GeneratedRegex(@"\{([^{}]+)\}")]
    private static partial Regex ColourMark();

    [GeneratedRegex(@"\[([rcs]) ([^\]]+)\]")]
    private static partial Regex ShortForm();
}
