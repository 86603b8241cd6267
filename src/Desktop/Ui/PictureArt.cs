namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

/// <summary>
/// Draws the pictures of content/Pictures, whose first lines explain their short forms, in the colours of its palette. Pictures that an
/// earlier run has rasterised are read from the disk instead.
/// </summary>
sealed partial class PictureArt
{
    readonly Dictionary<string, string> palette = [];

    /// <summary>Colours of round buttons, by what the button does.</summary>
    readonly Dictionary<string, string> buttonColours = [];

    public PictureArt(string folder)
    {
        foreach (var line in ContentText.Read(folder, "palette.txt"))
            if (line[0] == "colour")
                palette[line[1]] = line[2];
            else
                foreach (var button in line.Words[2..])
                    buttonColours[button] = line[1];
        foreach (var line in ContentText.Read(folder, "symbols.txt"))
            Symbols[line[0]] = string.Join(' ', line.Words[1..]);
        // Blades, feathers and crests of the figures serve as symbols, too.
        foreach (var line in ContentText.Read(folder + "/../Figures", "parts.txt").Where(static line => line[0] == "path"))
            Symbols.TryAdd(line[1], string.Join(' ', line.Words[2..]));
    }

    /// <summary>Outlines by their names, in a box of 64.</summary>
    public Dictionary<string, string> Symbols { get; } = [];

    public string Svg(PictureSource picture)
    {
        if (picture.Drawing is not { } drawing)
            return DrawIcon(picture.Name, picture.Width);
        try
        {
            return Document(picture.Width, picture.Height, Expand(drawing, picture.Variant));
        }
        catch (Exception e) when (e is KeyNotFoundException or FormatException or IndexOutOfRangeException)
        {
            throw picture.Line.Mistake($"{picture.Name}: {e.Message}");
        }
    }

    public byte[] Rasterise(PictureSource picture, int width, int height) => Rasterise(Svg(picture), width, height);

    /// <summary>Returns premultiplied RGBA pixels.</summary>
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

    /// <summary>Returns a colour of the palette, or a hex one, mixed with light (+) or dark (-) by percent.</summary>
    string Colour(string word)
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

    string Expand(string drawing, string variant)
    {
        drawing = ColourMark().Replace(drawing, match =>
        {
            var word = match.Groups[1].Value;
            if (word.StartsWith("path:"))
                return Symbols[word[5..].Replace("*", variant)];
            if (word.StartsWith("blow:"))
                return BlowArt.Draw(word[5..].Replace("*", variant));
            if (word.StartsWith("of:*"))
                word = buttonColours.GetValueOrDefault(variant, "violet") + word[4..];
            return Colour(word.Replace("*", variant));
        });
        return ShortForm().Replace(drawing.Replace("[s * ", $"[s {variant} "), match =>
        {
            var words = match.Groups[2].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            static string Fill(string word) => word is "brass" or "lacquer" or "paper" ? $"url(#{word})" : word;
            return match.Groups[1].Value switch
            {
                "r" =>
                    $"<rect x='{words[0]}' y='{words[1]}' width='{words[2]}' height='{words[3]}' rx='{words[4]}' fill='{Fill(words[5])}' "
                    + string.Join(' ', words[6..]) + "/>",
                "c" => $"<circle cx='{words[0]}' cy='{words[1]}' r='{words[2]}' fill='{Fill(words[3])}' {string.Join(' ', words[4..])}/>",
                _ => Symbol(words[0], Number(words[1]), Number(words[2]), Number(words[3]), Fill(words[4]), words[5], Number(words[6])),
            };
        });

        static float Number(string word) => float.Parse(word, CultureInfo.InvariantCulture);
    }

    /// <summary>A filled shape with a stroke of ink, and the same again lower as a drop shadow.</summary>
    string Symbol(string name, float x, float y, float size, string fill, string ink, float stroke)
    {
        var path = Symbols.GetValueOrDefault(name) ?? throw new FormatException($"there is no symbol \"{name}\"");
        return string.Create(CultureInfo.InvariantCulture, $"<g transform='translate({x - size / 2f} {y - size / 2f}) scale({size / 64f})'>"
            + $"<g fill='{ink}' stroke='{ink}' stroke-width='{stroke}' stroke-linejoin='round'>"
            + $"<path d='{path}' transform='translate(2 5)' opacity='.55'/><path d='{path}'/></g>"
            + $"<path d='{path}' fill='{fill}' fill-rule='evenodd'/></g>");
    }

    string Document(int width, int height, string body) =>
        $"<svg xmlns='http://www.w3.org/2000/svg' width='{width}' height='{height}' viewBox='0 0 {width} {height}'><defs>"
        + Gradient("brass", (0, Colour("brass1")), (45, Colour("brass2")), (100, Colour("brass3")))
        + Gradient("lacquer", (0, Colour("lacquer1")), (100, Colour("lacquer2")))
        + Gradient("paper", (0, "#FFF6E2"), (100, "#F1D9B0")) + $"</defs>{body}</svg>";

    /// <summary>A gradient from the top down; places are in percent.</summary>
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
