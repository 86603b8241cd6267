namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

/// <summary>
/// Draws icons. "icon:flame/red/round/3/up" is a symbol, its colour, a frame (round, item, hex, shield; plain for none, light for a sign on
/// the ground), the rarity that colours the trim (0 to 9), and a badge in the corner. Parts that are left out have their usual value.
/// </summary>
sealed partial class PictureArt
{
    string DrawIcon(string name, int size)
    {
        var words = name["icon:".Length..].Split('/');
        string Word(int i, string otherwise) => words.Length > i && words[i] != "" ? words[i] : otherwise;
        var symbol = Symbols.ContainsKey(words[0]) ? words[0] : "star";
        var (colour, frame, rarity, badge) = (Word(1, "violet"), Word(2, "round"), Word(3, ""), Word(4, ""));
        var body = new StringBuilder();
        if (frame == "plain")
            DrawPlain(body, symbol, colour);
        else if (frame == "light")
            DrawLight(body, symbol, colour);
        else
            DrawFramed(body, symbol, colour, frame, rarity is [>= '0' and <= '9'] ? Colour("r" + rarity) : "url(#brass)");
        if (Symbols.ContainsKey(badge))
        {
            var disc = badge switch { "up" => "green", "glass" => "blue", "plus" => "red", _ => "gold" };
            body.Append(Expand($"[c 64 64 15 {{ink}}][c 64 64 12.5 {{{disc}}}][s {badge} 64 64 15 {{cream}} {{ink}} 8]", ""));
        }
        return Document(size, size, body.ToString());
    }

    /// <summary>Draws the symbol alone, for slots that have a frame: light above, its own colour below.</summary>
    void DrawPlain(StringBuilder body, string symbol, string colour) => body
        .Append(Gradient("s", (0, Colour(colour + "+70")), (46, Colour(colour + "+38")), (50, Colour(colour)),
            (100, Colour(colour + "-28"))))
        .Append(Symbol(symbol, 40f, 38f, 62f, "url(#s)", Colour("ink"), 7f));

    /// <summary>Draws a flat bright shape with an edge of its colour.</summary>
    void DrawLight(StringBuilder body, string symbol, string colour) =>
        body.Append(Expand($"<path d='{{path:{symbol}}}' transform='translate(8 8)' "
        + $"fill='{{{colour}+78}}' fill-rule='evenodd' stroke='{{{colour}-12}}' stroke-width='2' stroke-linejoin='round'/>", ""));

    /// <summary>
    /// Draws, from outside in: ink, trim, ink, a shaded ground, and on it the symbol in cream, its lower half in the ground's light.
    /// </summary>
    void DrawFramed(StringBuilder body, string symbol, string colour, string frame, string trim) => body
        .Append("<radialGradient id='g' cx='.5' cy='.38' r='.7'>")
        .Append(Stops([(0, Colour(colour + "+45")), (50, Colour(colour)), (100, Colour(colour + "-60"))])).Append("</radialGradient>")
        .Append(Gradient("s", (0, "#FFFDF2"), (50, "#FFF3D2"), (54, Colour(colour + "+62")), (100, Colour(colour + "+45"))))
        .Append(Outline(frame, 0f)).Append($" fill='{Colour("ink")}'/>").Append(Outline(frame, 2.5f)).Append($" fill='{trim}'/>")
        .Append(Outline(frame, 7f)).Append($" fill='{Colour("ink")}'/>").Append(Outline(frame, 8.5f)).Append(" fill='url(#g)'/>")
        .Append(Symbol(symbol, 40f, 40f, frame == "shield" ? 36f : 41f, "url(#s)", Colour(colour + "-82"), 7f));

    /// <summary>Returns the frame's shape, that many units inside its edge. The element stays open, so that a fill can follow.</summary>
    static string Outline(string frame, float inside)
    {
        var i = inside;
        return frame switch
        {
            "item" =>
                Text($"<rect x='{1 + i}' y='{1 + i}' width='{78 - 2 * i}' height='{78 - 2 * i}' rx='{MathF.Max(6f, 18f - i * 0.8f)}'"),
            "hex" => Text($"<path d='M40 {1 + i} L{76 - i * 0.9f} {20 + i * 0.45f} V{60 - i * 0.45f} L40 {79 - i} ")
                + Text($"L{4 + i * 0.9f} {60 - i * 0.45f} V{20 + i * 0.45f} Z' stroke-linejoin='round'"),
            "shield" =>
                Text($"<path d='M40 {1 + i} C52 {8 + i * 0.7f} 64 {9 + i * 0.7f} {77 - i} {8 + i} C{78 - i} 46 64 70 40 {79 - i * 1.1f} ")
                + Text($"C16 70 {2 + i} 46 {3 + i} {8 + i} C16 {9 + i * 0.7f} 28 {8 + i * 0.7f} 40 {1 + i} Z'"),
            _ => Text($"<circle cx='40' cy='40' r='{39 - i}'"),
        };

        static string Text(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
    }
}
