namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

// The gun's missiles. Each magic has an outline that is known without its colours: a burning ball, a lance of ice, a skull.

static partial class BlowArt
{
    static void DrawMissile(StringBuilder svg, string name, in Matter of)
    {
        switch (name)
        {
            case "ice" or "water" or "foam": DrawLance(svg, of); break;
            case "storm" or "bluestorm": DrawFork(svg, of); break;
            case "light" or "dawn": DrawStars(svg, of); break;
            case "dark" or "soul": DrawHair(svg, of); break;
            case "earth" or "autumn": DrawBoulder(svg, of); break;
            case "steel" or "flint": DrawBomb(svg, of); break;
            case "fury": DrawThree(svg, of); break;
            default: DrawFireball(svg, of); break;
        }
    }

    /// <summary>A ball whose flames are torn back.</summary>
    static void DrawFireball(StringBuilder svg, in Matter of)
    {
        const int tongues = 7;
        var head = new Vector2(204f, 64f);
        foreach (var (length, broad, colour, line) in Layers(of))
        {
            Begin(svg, colour, line);
            Circle(svg, head + new Vector2(8f * (1f - broad), 0f), 8f + 34f * broad);
            for (var i = 0; i < tongues; i++)
            {
                var side = i / (tongues - 1f) * 2f - 1f;
                var far = 190f - 110f * MathF.Abs(side) - (i % 2 == 0 ? 0f : 26f);
                Tongue(svg, Growth.Flame, head, MathF.PI + 1.2f * side, 14f, Space.Lerp(14f, far, length), 20f * broad, i);
            }
            svg.Append("</g>");
        }
    }

    /// <summary>Three balls, far enough apart to be counted, and to show the target between them.</summary>
    static void DrawThree(StringBuilder svg, in Matter of)
    {
        const float thick = 9f;
        foreach (var (head, size, tail) in ((Vector2, float, float)[])
            [(new(170f, 21f), 15f, 138f), (new(170f, 107f), 15f, 138f), (new(222f, 64f), 19f, 208f)])
            // Without the white-hot core, which would outshine the target.
            foreach (var (length, broad, colour, line) in Layers(of)[..4])
            {
                var (round, far) = (size * broad, tail * length);
                Begin(svg, colour, line > 0f ? thick : 0f);
                svg.Append("<path d='");
                Add(svg, 'M', head + new Vector2(0f, -round));
                // Around the head, to the flame that is torn off below, and to the tip of the tail.
                foreach (var (a, b, to) in ((Vector2, Vector2, Vector2)[])
                    [(new(1.3f * round, -round), new(1.3f * round, round), new(0f, round)),
                    (new(-0.35f * far, 1.05f * round), new(-0.5f * far, 0.2f * round), new(-0.72f * far, 0.75f * round)),
                    (new(-0.66f * far, 0.1f * round), new(-0.85f * far, 0f), new(-far, -0.1f * round)),
                    (new(-0.75f * far, -0.35f * round), new(-0.6f * far, -0.9f * round), new(0f, -round))])
                {
                    Add(svg, 'C', head + a);
                    Add(svg, ' ', head + b);
                    Add(svg, ' ', head + to);
                }
                svg.Append("Z'/></g>");
            }
    }

    /// <summary>One long crystal, and splinters that fly with it; each is lit from above.</summary>
    static void DrawLance(StringBuilder svg, in Matter of)
    {
        foreach (var (x, y, size, turn) in ((float, float, float, float)[])
            [(74f, 26f, 0.34f, 7f), (88f, 104f, 0.38f, -6f), (128f, 64f, 1f, 0f)])
        {
            svg.Append(CultureInfo.InvariantCulture, $"<g transform='translate({x} {y}) rotate({turn}) scale({size})'>");
            Shape(svg, Ink, 9f / size, (122f, 0f), (66f, -25f), (-64f, -18f), (-120f, 0f), (-64f, 18f), (66f, 25f));
            Shape(svg, of.Full, 0f, (122f, 0f), (66f, -25f), (-64f, -18f), (-120f, 0f), (-64f, 18f), (66f, 25f));
            Shape(svg, of.Deep, 0f, (122f, 0f), (66f, 25f), (-64f, 18f), (-120f, 0f), (50f, 7f));
            Shape(svg, of.Light, 0f, (122f, 0f), (66f, -25f), (-64f, -18f), (-36f, -7f), (50f, -5f));
            Shape(svg, of.Core, 0f, (106f, -5f), (64f, -21f), (-16f, -17f), (42f, -9f));
            svg.Append("</g>");
        }
    }

    /// <summary>One bolt, pointed at both ends.</summary>
    static void DrawFork(StringBuilder svg, in Matter of)
    {
        foreach (var (colour, line) in ((string, float)[])[(Ink, 24f), (of.Deep, 15f), (of.Full, 0f)])
            Shape(svg, colour, line, (14f, 68f), (142f, 22f), (136f, 54f), (242f, 62f), (102f, 106f), (108f, 75f));
        Shape(svg, of.Core, 0f, (56f, 62f), (129f, 35f), (122f, 64f), (200f, 67f), (115f, 93f), (121f, 65f));
    }

    /// <summary>A swarm of stars, the largest one ahead.</summary>
    static void DrawStars(StringBuilder svg, in Matter of)
    {
        foreach (var (x, y, size, turn) in ((float, float, float, float)[])
            [(18f, 66f, 11f, 0.4f), (56f, 40f, 15f, 0.1f), (76f, 84f, 18f, 0.8f), (120f, 46f, 22f, 0.5f),
            (146f, 94f, 18f, 0.9f), (206f, 64f, 42f, 0f)])
            foreach (var (colour, line, share) in ((string, float, float)[])
                [(Ink, 9f, 1f), (of.Full, 0f, 1f), (of.Light, 0f, 0.66f), (of.Core, 0f, 0.4f)])
            {
                const int corners = 10;
                var points = new (float, float)[corners];
                for (var i = 0; i < corners; i++)
                {
                    var (sin, cos) = MathF.SinCos(turn + i * MathF.Tau / corners);
                    var far = size * share * (i % 2 == 0 ? 1f : 0.5f);
                    points[i] = (x + far * cos, y + far * sin);
                }
                Shape(svg, colour, line, points);
            }
    }

    /// <summary>The flames of a skull. The skull is a picture of its own, which stays upright however it flies.</summary>
    static void DrawHair(StringBuilder svg, in Matter of)
    {
        var head = new Vector2(200f, 64f);
        foreach (var (length, broad, colour, line) in Layers(of)[..4])
        {
            Begin(svg, colour, line);
            Circle(svg, head, 20f + 30f * broad);
            for (var i = 0; i < 5; i++)
                Tongue(svg, Growth.Flame, head, MathF.PI + 0.3f * (i - 2), 14f,
                    Space.Lerp(14f, 186f - 32f * MathF.Abs(i - 2f), length), 22f * broad, i);
            svg.Append("</g>");
        }
    }

    /// <summary>A skull that looks at the viewer.</summary>
    static void DrawSkull(StringBuilder svg, in Matter of)
    {
        svg.Append("<g transform='translate(80 84)'>");
        foreach (var (colour, line) in ((string, float)[])[(Ink, 10f), ("#F4E8FF", 0f)])
        {
            Begin(svg, colour, line);
            svg.Append("<path d='M0 -78 C46 -78 74 -46 72 -8 C71 14 58 24 46 32 L44 62 L28 54 L16 68 L0 56 L-16 68 L-28 54 L-44 62 L-46 32 C-58 24 -71 14 -72 -8 C-74 -46 -46 -78 0 -78 Z'/></g>");
        }
        svg.Append("<path d='M-72 -8 C-74 -36 -58 -60 -38 -70 C-60 -30 -50 14 -20 30 L-16 68 L-28 54 L-44 62 L-46 32 C-58 24 -71 14 -72 -8 Z' fill='#C8A8E8'/>");
        Begin(svg, Ink, 0f);
        svg.Append("<path d='M-58 -28 L-10 -8 C-10 14 -24 22 -38 18 C-56 12 -62 -8 -58 -28 Z'/><path d='M58 -28 L10 -8 C10 14 24 22 38 18 C56 12 62 -8 58 -28 Z'/>")
            .Append("<path d='M0 10 L-9 26 L9 26 Z'/><path d='M-34 36 L34 36 L30 47 L-30 47 Z'/></g>");
        Begin(svg, of.Light, 0f);
        Circle(svg, new Vector2(-33f, 0f), 10f);
        Circle(svg, new Vector2(33f, 0f), 10f);
        svg.Append("</g></g>");
    }

    /// <summary>A boulder, torn out of the ground with the plants on it.</summary>
    static void DrawBoulder(StringBuilder svg, in Matter of)
    {
        var middle = new Vector2(196f, 64f);
        foreach (var (length, broad, colour, line) in Layers(of)[..4])
        {
            Begin(svg, colour, line);
            for (var i = 0; i < 7; i++)
                Tongue(svg, Growth.Leaf, middle, MathF.PI + 0.26f * (i - 3), 30f,
                    Space.Lerp(30f, (i % 2 == 0 ? 150f : 184f) - 24f * MathF.Abs(i - 3f), length), 12f * broad, i);
            svg.Append("</g>");
        }
        svg.Append("<g transform='translate(104 9) scale(0.57)'>");
        foreach (var (colour, line) in ((string, float)[])[(Ink, 16f), ("#9A7A72", 0f)])
            Shape(svg, colour, line, (246f, 92f), (226f, 44f), (178f, 14f), (118f, 26f), (84f, 74f), (92f, 134f),
                (138f, 176f), (196f, 172f), (234f, 142f));
        Shape(svg, "#CDB09A", 0f, (238f, 88f), (220f, 50f), (178f, 22f), (124f, 32f), (104f, 66f), (150f, 84f), (204f, 62f));
        Shape(svg, "#6A4E60", 0f, (92f, 134f), (138f, 176f), (196f, 172f), (234f, 142f), (196f, 146f), (142f, 138f));
        Shape(svg, "#F0DCC0", 0f, (212f, 52f), (178f, 28f), (130f, 36f), (160f, 46f));
        Begin(svg, "none", 0f);
        svg.Append(CultureInfo.InvariantCulture, $"<path d='M150 84 L166 116 L148 140 M166 116 L196 122' stroke='{Ink}' stroke-width='8' stroke-linecap='round' stroke-linejoin='round'/></g></g>");
    }

    /// <summary>A round black bomb with a burning fuse.</summary>
    static void DrawBomb(StringBuilder svg, in Matter of)
    {
        var middle = new Vector2(202f, 66f);
        Begin(svg, Ink, 10f);
        Circle(svg, middle, 44f);
        svg.Append("</g>");
        foreach (var (colour, aside, size) in ((string, float, float)[])
            [("#3C3A66", 0f, 44f), ("#565A94", 6f, 35f), ("#8C9AD0", 17f, 14f), ("#FFFFFF", 19f, 7f)])
        {
            Begin(svg, colour, 0f);
            Circle(svg, middle + new Vector2(aside, -aside), size);
            svg.Append("</g>");
        }
        foreach (var (colour, width) in ((string, float)[])[(Ink, 20f), ("#F2C04A", 9f)])
            svg.Append(CultureInfo.InvariantCulture,
                $"<path d='M162 46 C146 36 138 54 116 50' fill='none' stroke='{colour}' stroke-width='{width}' stroke-linecap='round'/>");
        foreach (var (length, broad, colour, line) in Layers(of))
        {
            Begin(svg, colour, line);
            for (var i = 0; i < 9; i++)
                Tongue(svg, Growth.Ray, new Vector2(108f, 50f), i * MathF.Tau / 9f, 4f,
                    Space.Lerp(4f, i == 4 ? 92f : i % 2 == 0 ? 38f : 28f, length), 9f * broad, i);
            svg.Append("</g>");
        }
    }

    static void Shape(StringBuilder svg, string colour, float line, params ReadOnlySpan<(float X, float Y)> corners)
    {
        Begin(svg, colour, line);
        svg.Append("<path d='");
        for (var i = 0; i < corners.Length; i++)
            Add(svg, i == 0 ? 'M' : 'L', new Vector2(corners[i].X, corners[i].Y));
        svg.Append("Z'/></g>");
    }
}
