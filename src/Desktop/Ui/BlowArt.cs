namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

/// <summary>
/// Draws the effects of a blow in the colours of its matter: ink outside, then a deep, a full and a light colour, and a white-hot core.
/// Everything flies to the right. A picture may have any size; the drawing is made for a box that is 256 wide.
/// </summary>
static partial class BlowArt
{
    const string Ink = "#2B1B3D";

    /// <summary>The colours from outside to the core, and the shape of the tongues.</summary>
    readonly record struct Matter(string Deep, string Full, string Light, string Core, Growth Growth);

    enum Growth
    {
        /// <summary>Curled, and pointed.</summary>
        Flame,
        Ray,
        Zigzag,

        /// <summary>With a drop at its end.</summary>
        Splash,

        /// <summary>All bent to one side.</summary>
        Hook,
        Leaf,

        /// <summary>Broadest in its middle.</summary>
        Crystal,
    }

    static readonly Dictionary<string, Matter> matters = new()
    {
        ["fire"] = new("#D8341F", "#FF8A1E", "#FFD84A", "#FFFDE8", Growth.Flame),
        ["fury"] = new("#E8521A", "#FFB81E", "#FFEE7A", "#FFFFF0", Growth.Flame),
        ["light"] = new("#2E7FD8", "#FFD83A", "#FFF3A0", "#FFFFFF", Growth.Ray),
        ["earth"] = new("#2C6A3C", "#62BC3C", "#D2EE6A", "#FFFFE6", Growth.Leaf),
        ["water"] = new("#1B5FC8", "#35AEF2", "#A8ECFF", "#FFFFFF", Growth.Splash),
        ["storm"] = new("#5B3FD8", "#FFD21E", "#FFF58A", "#FFFFFF", Growth.Zigzag),
        ["dark"] = new("#46148F", "#9A3FF0", "#E49AFF", "#FFF2FF", Growth.Hook),
        ["steel"] = new("#E06A14", "#FFB92E", "#FFF0A0", "#FFFFFF", Growth.Ray),
        ["ice"] = new("#2B74D6", "#74CDFB", "#DDF7FF", "#FFFFFF", Growth.Crystal),
    };

    /// <summary>Returns the SVG of a thing made of some matter, such as "burst fire".</summary>
    public static string Draw(string words)
    {
        var (thing, name, matter) = words.Split(' ') is [var first, var second] ? (first, second, matters[second])
            : throw new FormatException($"no blow is called \"{words}\"");
        var svg = new StringBuilder();
        switch (thing)
        {
            case "burst": DrawBurst(svg, matter); break;
            case "hit": DrawHit(svg, matter); break;
            case "missile": DrawMissile(svg, name, matter); break;
            case "skull": DrawSkull(svg, matter); break;
            default: throw new FormatException($"no blow has a \"{thing}\"");
        }
        return svg.ToString();
    }

    /// <summary>Returns the layers of a shape, each inside the one before: how long and broad it is, its colour and its line.</summary>
    static (float Long, float Broad, string Colour, float Line)[] Layers(in Matter of) =>
        [(1f, 1f, Ink, 6f), (1f, 1f, of.Deep, 0f), (0.86f, 0.78f, of.Full, 0f), (0.68f, 0.56f, of.Light, 0f), (0.48f, 0.34f, of.Core, 0f)];

    /// <summary>A fan of tongues that leaves the body on its far side.</summary>
    static void DrawBurst(StringBuilder svg, in Matter of)
    {
        const int tongues = 13;
        const float open = 1.8f, reach = 146f;
        var middle = new Vector2(100f, 128f);
        foreach (var (length, broad, colour, line) in Layers(of))
        {
            Begin(svg, colour, line);
            Circle(svg, middle, 20f + 34f * broad);
            for (var i = 0; i < tongues; i++)
            {
                var side = i / (tongues - 1f) * 2f - 1f;
                var far = reach * (1f - 0.5f * side * side) * (i % 2 == 0 ? 1f : 0.66f) * (0.9f + 0.2f * Noise.At(i, 1, 3));
                var angle = open * side + 0.1f * (Noise.At(i, 2, 3) - 0.5f);
                var half = (i % 2 == 0 ? 19f : 14f) * (of.Growth == Growth.Ray ? 1.4f : 1f) * broad;
                Tongue(svg, of.Growth, middle, angle, 26f, Space.Lerp(26f, far, length), half, i);
            }
            svg.Append("</g>");
        }
    }

    /// <summary>A star where the blow meets the body. It reaches farthest to both sides, as sparks do.</summary>
    static void DrawHit(StringBuilder svg, in Matter of)
    {
        const int tongues = 10;
        var middle = new Vector2(128f);
        // Zigzags would make no star.
        var growth = of.Growth == Growth.Zigzag ? Growth.Ray : of.Growth;
        foreach (var (length, broad, colour, line) in Layers(of))
        {
            Begin(svg, colour, line);
            Circle(svg, middle, 16f + 30f * broad);
            for (var i = 0; i < tongues; i++)
            {
                var angle = (i + 0.35f * (Noise.At(i, 5, 4) - 0.5f)) * MathF.Tau / tongues + MathF.PI / 2f;
                var far = (i % 5 == 0 ? 120f : i % 2 == 0 ? 96f : 74f) * (0.92f + 0.16f * Noise.At(i, 6, 4));
                Tongue(svg, growth, middle, angle, 20f, Space.Lerp(20f, far, length), (i % 5 == 0 ? 20f : 16f) * broad, i);
            }
            svg.Append("</g>");
        }
    }

    /// <summary>Adds a tongue that begins and ends at these distances from the middle.</summary>
    static void Tongue(StringBuilder svg, Growth growth, Vector2 middle, float angle, float near, float far, float half, int number)
    {
        var (sin, cos) = MathF.SinCos(angle);
        Vector2 ahead = new(cos, sin), aside = new(-sin, cos);
        var length = far - near;
        if (length <= 0f)
            return;
        Vector2 At(float along, float beside) => middle + ahead * (near + length * along) + aside * beside;
        svg.Append("<path d='");
        Add(svg, 'M', At(0f, half));
        switch (growth)
        {
            case Growth.Flame or Growth.Hook:
                var bend = length * (growth == Growth.Hook ? 0.30f : number % 2 == 0 ? 0.16f : -0.16f);
                Curve(At(0.3f, half * 1.25f - bend * 0.4f), At(0.62f, half * 0.5f - bend * 0.5f), At(1f, bend));
                Curve(At(0.7f, -half * 0.45f - bend * 0.6f), At(0.35f, -half * 1.25f - bend * 0.5f), At(0f, -half));
                break;
            case Growth.Splash:
                var drop = half * 0.7f;
                Curve(At(0.25f, half * 0.9f), At(0.52f, half * 0.42f), At(0.74f, drop * 0.7f));
                Curve(At(0.86f, drop * 1.5f), At(1f, drop), At(1f, 0f));
                Curve(At(1f, -drop), At(0.86f, -drop * 1.5f), At(0.74f, -drop * 0.7f));
                Curve(At(0.52f, -half * 0.42f), At(0.25f, -half * 0.9f), At(0f, -half));
                break;
            case Growth.Zigzag:
                var jag = half * 0.9f;
                Add(svg, 'L', At(0.38f, half * 0.5f + jag));
                Add(svg, 'L', At(0.42f, half * 0.35f - jag * 0.3f));
                Add(svg, 'L', At(0.70f, half * 0.2f + jag * 0.6f));
                Add(svg, 'L', At(0.70f, -jag * 0.1f));
                Add(svg, 'L', At(1f, 0f));
                Add(svg, 'L', At(0.62f, -half * 0.9f));
                Add(svg, 'L', At(0.60f, -half * 0.2f));
                Add(svg, 'L', At(0.30f, -half * 0.9f));
                Add(svg, 'L', At(0f, -half));
                break;
            case Growth.Leaf:
                var curl = half * (number % 2 == 0 ? 0.5f : -0.5f);
                Curve(At(0.2f, half * 0.4f), At(0.62f, half * 2.1f), At(1f, curl));
                Curve(At(0.66f, -half * 1.9f), At(0.2f, -half * 0.4f), At(0f, -half));
                break;
            case Growth.Crystal:
                Add(svg, 'L', At(0.52f, half * 1.2f));
                Add(svg, 'L', At(1f, 0f));
                Add(svg, 'L', At(0.60f, -half * 1.2f));
                Add(svg, 'L', At(0f, -half * 0.6f));
                break;
            default:
                Add(svg, 'L', At(0.34f, half * 0.82f));
                Add(svg, 'L', At(1f, 0f));
                Add(svg, 'L', At(0.34f, -half * 0.82f));
                Add(svg, 'L', At(0f, -half));
                break;
        }
        svg.Append("Z'/>");

        void Curve(Vector2 a, Vector2 b, Vector2 to)
        {
            Add(svg, 'C', a);
            Add(svg, ' ', b);
            Add(svg, ' ', to);
        }
    }

    static void Begin(StringBuilder svg, string colour, float line) => svg.Append(CultureInfo.InvariantCulture,
        $"<g fill='{colour}' stroke='{(line > 0f ? colour : "none")}' stroke-width='{line}' stroke-linejoin='round'>");

    static void Circle(StringBuilder svg, Vector2 middle, float radius) =>
        svg.Append(CultureInfo.InvariantCulture, $"<circle cx='{middle.X:0.#}' cy='{middle.Y:0.#}' r='{radius:0.#}'/>");

    static void Add(StringBuilder svg, char how, Vector2 place) =>
        svg.Append(CultureInfo.InvariantCulture, $"{how}{place.X:0.#} {place.Y:0.#}");
}
