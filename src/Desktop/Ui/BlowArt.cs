namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

/// <summary>
/// Paints what one sees of a blow, out of the matter that it is made of: ink outside, then a deep, a full and a light colour, and a white-hot core. All of
/// it goes to the right. A picture's size says how large; the drawing is made for a box that is 256 wide.
/// </summary>
static partial class BlowArt
{
    const string Ink = "#2B1B3D";

    /// <summary>From outside to the core; how its tongues grow; and the same in colours far from these, for whoever wears them himself.</summary>
    readonly record struct Matter(string Deep, string Full, string Light, string Core, Growth Growth, string? Other = null);

    /// <summary>A cake's.</summary>
    public const string Cream = "cream";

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
        ["fire"] = new("#D8341F", "#FF8A1E", "#FFD84A", "#FFFDE8", Growth.Flame, "bluefire"),
        ["fury"] = new("#E8521A", "#FFB81E", "#FFEE7A", "#FFFFF0", Growth.Flame),
        ["light"] = new("#2E7FD8", "#FFD83A", "#FFF3A0", "#FFFFFF", Growth.Ray, "dawn"),
        ["earth"] = new("#2C6A3C", "#62BC3C", "#D2EE6A", "#FFFFE6", Growth.Leaf, "autumn"),
        ["water"] = new("#1B5FC8", "#35AEF2", "#A8ECFF", "#FFFFFF", Growth.Splash, "foam"),
        ["storm"] = new("#5B3FD8", "#FFD21E", "#FFF58A", "#FFFFFF", Growth.Zigzag, "bluestorm"),
        ["dark"] = new("#46148F", "#9A3FF0", "#E49AFF", "#FFF2FF", Growth.Hook, "soul"),
        ["steel"] = new("#E06A14", "#FFB92E", "#FFF0A0", "#FFFFFF", Growth.Ray, "flint"),
        ["venom"] = new("#1F7038", "#6CC42A", "#CDF25E", "#FBFFDC", Growth.Splash, "gall"),
        ["bluefire"] = new("#1F3FC8", "#2FA4FF", "#A4F0FF", "#FFFFFF", Growth.Flame),
        ["dawn"] = new("#B0287A", "#FF7AB8", "#FFD0E4", "#FFFFFF", Growth.Ray),
        ["autumn"] = new("#A03A14", "#FFA62E", "#FFE48A", "#FFFFF0", Growth.Leaf),
        ["foam"] = new("#0F6A78", "#D4FFF4", "#FFFFFF", "#FFFFFF", Growth.Splash),
        ["bluestorm"] = new("#1B4FD8", "#6ADCFF", "#D4F8FF", "#FFFFFF", Growth.Zigzag),
        ["flint"] = new("#3A4A8C", "#BCD8FF", "#EEF6FF", "#FFFFFF", Growth.Ray),
        ["gall"] = new("#5A1A7A", "#C04AE8", "#F0B0FF", "#FFF4FF", Growth.Splash),
        ["clay"] = new("#B0482A", "#F4A25E", "#FFE0B0", "#FFFFFF", Growth.Crystal),
        ["ice"] = new("#2B74D6", "#74CDFB", "#DDF7FF", "#FFFFFF", Growth.Crystal, "glacier"),
        ["glacier"] = new("#1B2F86", "#2F6FD6", "#86C8F8", "#E4F8FF", Growth.Crystal),
        ["flash"] = new("#D9502A", "#FFF0D2", "#FFC23A", "#FFFFFF", Growth.Ray),
        ["smoke"] = new("#47378F", "#FFF3E0", "#FFC24A", "#FFFFFF", Growth.Ray),
        ["paint"] = new("#1F4E78", "#4E9FB0", "#C4E8DC", "#FFFFFF", Growth.Ray),
        ["circus"] = new("#173C7C", "#2AA5B8", "#B9F2E4", "#FFFFFF", Growth.Ray),
        ["milk"] = new("#2F62C8", "#F0FAFF", "#9CD4FF", "#FFFFFF", Growth.Splash),
        [Cream] = new("#FF8FBC", "#FFF0F6", "#FFF8FB", "#FFFFFF", Growth.Splash),
        ["soul"] = new("#127064", "#38D0A0", "#B4FFD4", "#FFFFFF", Growth.Flame, "gall"),
        ["stone"] = new("#6A5A86", "#B9A8C8", "#EFE4F2", "#FFFFFF", Growth.Crystal, "clay"),
    };

    /// <summary>The matter that bursts behind whom a shot strikes, by what he is made of.</summary>
    static readonly Dictionary<string, string?> stuffs = new()
    {
        ["straw"] = "flash",
        ["sack"] = "flash",
        ["wood"] = "flash",
        ["feather"] = "flash",
        ["fur"] = "flash",
        ["scale"] = "flash",
        ["machine"] = "smoke",
        ["ice"] = "ice",
        ["stone"] = "stone",
        ["cloth"] = "paint",
        ["circus"] = "circus",
        ["slime"] = "milk",
        // Nothing breaks off these.
        ["hide"] = null,
        ["shadow"] = null,
        ["iron"] = null,
        ["bone"] = null,
    };

    /// <summary>
    /// What one sees behind whoever is struck. Where nothing breaks off him it is the shot that bursts, as it does on a hero whom an enemy strikes: no ice makes
    /// flames. Nor does anything burst in his own colours, in which his outline would be lost, or in the land's, in which it would sink itself.
    /// </summary>
    public static string Behind(FigureText struck, string shot, bool isHostile, Vector3? ground = null)
    {
        const float clear = 0.85f, sunk = 0.42f;
        var (best, most) = (shot, 0f);
        foreach (var matter in (string?[])[isHostile || struck.Made == "" ? null : stuffs[struck.Made], shot])
            foreach (var one in (string?[])[matter, matter == null ? null : matters[matter].Other])
                if (one != null && most < clear && OffFrom(struck, one) is var off && off > most)
                    (best, most) = (one, off);
        return ground is { } land && OffLand(best) < sunk && (best == "flash" ? "smoke" : matters[best].Other ?? matters.FirstOrDefault(one => one.Value.Other == best).Key) is { } other
            && OffLand(other) > OffLand(best) ? other : best;

        float OffLand(string matter) => Vector3.Distance(land, TemplateReader.ParseColour(matters[matter].Deep).AsVector3());
    }

    /// <summary>How well somebody's outline shows before some matter: by its colour, and twice by how light it is. Of armour one sees the metal as well.</summary>
    static float OffFrom(FigureText struck, string matter)
    {
        var full = TemplateReader.ParseColour(matters[matter].Full).AsVector3();
        return struck.Made == "iron" ? MathF.Min(From("main"), From("metal")) : From("main");

        float From(string part) => Vector3.Distance(struck.Palette[part], full) + 2f * MathF.Abs(Vector3.Dot(struck.Palette[part] - full, Limelight.Eye));
    }

    /// <summary>Some thing made of some matter: "burst fire".</summary>
    public static string Draw(string words)
    {
        var (thing, name, matter) = words.Split(' ') is [var first, var second] ? (first, second, matters[second]) : throw new FormatException($"no blow is called \"{words}\"");
        var svg = new StringBuilder();
        switch (thing)
        {
            case "burst": DrawBurst(svg, matter); break;
            case "hit": DrawHit(svg, matter); break;
            case "claws": DrawCuts(svg, matter, [(118f, 42f, 88f, 13f, -7f), (128f, 90f, 112f, 16f, 0f), (138f, 138f, 88f, 13f, 7f)]); break;
            case "ground": DrawGround(svg, matter); break;
            case "smoke": DrawSmoke(svg, matter); break;
            case "shot": DrawShot(svg, matter); break;
            case "arrow": DrawArrow(svg, matter); break;
            case "missile": DrawMissile(svg, name, matter); break;
            case "skull": DrawSkull(svg, matter); break;
            case "star": DrawStar(svg, matter, isCircus: name == "circus"); break;
            default: throw new FormatException($"no blow has a \"{thing}\"");
        }
        return svg.ToString();
    }

    /// <summary>Each layer lies inside the one before: how long it is, how broad, and its colour.</summary>
    static (float Long, float Broad, string Colour, float Line)[] Layers(in Matter of) =>
        [(1f, 1f, Ink, 6f), (1f, 1f, of.Deep, 0f), (0.86f, 0.78f, of.Full, 0f), (0.68f, 0.56f, of.Light, 0f), (0.48f, 0.34f, of.Core, 0f)];

    /// <summary>A fan of tongues that leaves the body on the far side.</summary>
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

    /// <summary>Where it meets the body: it opens to both sides, as sparks do that a blade strikes from iron.</summary>
    static void DrawHit(StringBuilder svg, in Matter of)
    {
        const int tongues = 10;
        var middle = new Vector2(128f);
        // Crooked ones would be no star.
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

    /// <summary>Bright wounds: place, half length, half breadth and how they are turned.</summary>
    static void DrawCuts(StringBuilder svg, in Matter of, (float X, float Y, float Long, float Broad, float Turn)[] cuts)
    {
        foreach (var (length, broad, colour, line) in ((float, float, string, float)[])
            [(1f, 1f, Ink, 7f), (1f, 1f, of.Deep, 0f), (0.95f, 0.74f, of.Full, 0f), (0.9f, 0.5f, of.Core, 0f)])
        {
            Begin(svg, colour, line);
            foreach (var (x, y, half, thick, turn) in cuts)
            {
                var (l, b) = (half * length, thick * broad);
                svg.Append(CultureInfo.InvariantCulture, $"<path transform='translate({x} {y}) rotate({turn})' d='M{-l} {b * .3f} Q{-l * .2f} {-b * 1.9f} {l} {-b * .2f} ")
                    .Append(CultureInfo.InvariantCulture, $"Q{l * .3f} {b * 1.5f} {-l * .1f} {b} Q{-l * .6f} {b * .9f} {-l} {b * .3f} Z'/>");
            }
            svg.Append("</g>");
        }
    }

    /// <summary>Of broken ground, as one sees it from above.</summary>
    static Vector2 OnGround(float angle, float far) => new Vector2(128f, 76f) + new Vector2(MathF.Cos(angle), MathF.Sin(angle) * 0.4f) * far;

    /// <summary>Under a heavy blow the ground breaks: its cracks glow.</summary>
    static void DrawGround(StringBuilder svg, in Matter of)
    {
        const int cracks = 7;
        foreach (var (line, colour) in ((float, string)[])[(10f, Ink), (5.5f, of.Full), (2.4f, of.Core)])
        {
            svg.Append(CultureInfo.InvariantCulture, $"<g fill='none' stroke='{colour}' stroke-width='{line}' stroke-linejoin='round' stroke-linecap='round'>");
            for (var i = 0; i < cracks; i++)
            {
                var angle = (i + 0.5f * Noise.At(i, 1, 6)) * MathF.Tau / cracks;
                svg.Append("<path d='");
                Add(svg, 'M', OnGround(0f, 0f));
                for (var step = 1; step <= 4; step++)
                    Add(svg, 'L', OnGround(angle + (step % 2 == 0 ? 0.16f : -0.12f), step * (17f + 5f * Noise.At(i, 2, 6))));
                svg.Append("'/>");
            }
            svg.Append("</g>");
        }
    }

    /// <summary>It rolls away from where a shot has landed, lit from within.</summary>
    static void DrawSmoke(StringBuilder svg, in Matter of)
    {
        const int clouds = 9;
        var middle = new Vector2(128f);
        Vector2 At(int i, float far)
        {
            var (sin, cos) = MathF.SinCos((i + 0.7f * Noise.At(i, 7, 2)) * MathF.Tau / clouds);
            return middle + new Vector2(cos, sin) * (far * (0.82f + 0.3f * Noise.At(i, 9, 2)));
        }
        float Size(int i) => 17f + 25f * Noise.At(i, 8, 2);
        foreach (var (colour, far, more, line) in ((string, float, float, float)[])
            [(Ink, 74f, 0f, 10f), ("#54406A", 74f, 0f, 0f), ("#8A6C90", 71f, -6f, 0f), (of.Full, 64f, -9f, 0f)])
        {
            Begin(svg, colour, line);
            Circle(svg, middle, 70f);
            for (var i = 0; i < clouds; i++)
                Circle(svg, At(i, far), Size(i) + more);
            svg.Append("</g>");
        }
        // Each cloud for itself.
        for (var i = 0; i < clouds; i++)
        {
            var (place, size) = (At(i, 62f), Size(i) + 4f);
            foreach (var (colour, to, share) in ((string, float, float)[])
                [(Ink, 0f, 1.08f), ("#6B5480", 0f, 1f), (of.Full, -0.16f, 0.86f), ("#A48AA6", 0.06f, 0.78f), ("#D6C0CC", 0.1f, 0.5f)])
            {
                Begin(svg, colour, 0f);
                Circle(svg, place + (place - middle) / 62f * size * to - new Vector2(0f, size * MathF.Max(0f, to)), size * share);
                svg.Append("</g>");
            }
        }
    }

    /// <summary>A thick burning head; what it burns with stays behind.</summary>
    static void DrawShot(StringBuilder svg, in Matter of)
    {
        var head = new Vector2(206f, 64f);
        foreach (var (length, broad, colour, line) in Layers(of))
        {
            Begin(svg, colour, line);
            Circle(svg, head, 12f + 28f * broad);
            // Lightning is one crooked line.
            foreach (var (angle, far, half) in of.Growth == Growth.Zigzag ? [(0f, 204f, 25f)] : ((float, float, float)[])
                [(0f, 204f, 34f), (0.20f, 140f, 17f), (-0.22f, 156f, 17f), (0.44f, 84f, 13f), (-0.46f, 92f, 13f)])
                Tongue(svg, angle == 0f && of.Growth != Growth.Zigzag ? Growth.Ray : of.Growth, head, MathF.PI + angle, 8f, Space.Lerp(8f, far, length), half * broad, (int)far);
            svg.Append("</g>");
        }
    }

    /// <summary>As long as a man: a slim shaft, a sharp head and feathers. The air that it cuts bursts into light before it, and stays behind in streaks as long as its way.</summary>
    static void DrawArrow(StringBuilder svg, in Matter of)
    {
        foreach (var (length, broad, colour, line) in Layers(of))
            foreach (var (head, up, far, half) in ((float, float, float, float)[])[(160f, -40f, 100f, 7f), (176f, 40f, 130f, 7f), (242f, 0f, 236f, 30f)])
                Shape(svg, colour, line, (head, 64f + up), (head - 0.2f * far, 64f + up - half * broad), (head - far * length, 64f + up), (head - 0.2f * far, 64f + up + half * broad));
        foreach (var (colour, line) in ((string, float)[])[(Ink, 9f), (of.Deep, 0f)])
        {
            Shape(svg, colour, line, (18f, 60f), (222f, 60f), (222f, 68f), (18f, 68f));
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                Shape(svg, line > 0f ? colour : of.Core, line, (62f, 64f + 3f * side), (44f, 64f + 22f * side), (8f, 64f + 22f * side), (22f, 64f + 3f * side));
            Shape(svg, colour, line, (252f, 64f), (200f, 42f), (212f, 64f), (200f, 86f));
        }
    }

    /// <summary>From so far to so far from a middle.</summary>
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

    static void Add(StringBuilder svg, char how, Vector2 place) => svg.Append(CultureInfo.InvariantCulture, $"{how}{place.X:0.#} {place.Y:0.#}");
}
