namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

// What bursts out of somebody whom a shot strikes: most of it on the far side, to the right. His body hides where it begins.

static partial class BlowArt
{
    static readonly Vector2 heart = new(100f, 128f);

    /// <summary>How far something reaches that leaves him at some angle.</summary>
    static float ReachAt(float angle) => Space.Lerp(70f, 146f, MathF.Pow(0.5f + 0.5f * MathF.Cos(angle), 0.8f));

    static Vector2 Off(float angle, float far) => heart + new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * far;

    /// <summary>Each piece for itself: short ones behind long ones.</summary>
    static void DrawWreath(StringBuilder svg, in Matter of)
    {
        var (pieces, breadth) = of.Growth switch { Growth.Plume => (17, 17f), Growth.Crystal => (17, 15f), Growth.Splinter => (13, 14f), _ => (25, 11f) };
        for (var i = 0; i < 2 * pieces; i++)
        {
            var (piece, isLong) = (i % pieces, i >= pieces);
            if (piece % 2 == 0 != isLong)
                continue;
            var angle = (piece - pieces / 2 + 0.5f * (Noise.At(piece, 3, 7) - 0.5f)) * 4.4f / pieces;
            var far = ReachAt(angle) * (isLong ? 1f : 0.78f) * (0.86f + 0.14f * Noise.At(piece, 4, 7));
            var half = breadth * (0.8f + 0.4f * Noise.At(piece, 5, 7));
            foreach (var (length, broad, colour, line) in ((float, float, string, float)[])
                [(1f, 1f, Ink, 7f), (1f, 1f, of.Deep, 0f), (0.93f, 0.78f, of.Full, 0f), (0.80f, 0.36f, of.Light, 0f)])
            {
                Begin(svg, colour, line);
                Tongue(svg, of.Growth, heart, angle, 30f, 30f + (far - 30f) * length, half * broad, piece);
                svg.Append("</g>");
            }
        }
    }

    /// <summary>Clouds of it, out of which something stands.</summary>
    static void DrawDust(StringBuilder svg, in Matter of)
    {
        const int stalks = 19, puffs = 11;
        foreach (var (colour, line) in ((string, float)[])[(Ink, 6f), (of.Deep, 0f)])
        {
            Begin(svg, colour, line);
            for (var i = 0; i < stalks; i++)
            {
                var angle = (i - stalks / 2 + 0.9f * (Noise.At(i, 1, 9) - 0.5f)) * 4.6f / stalks;
                Tongue(svg, of.Growth, heart, angle, 30f, ReachAt(angle) * (0.84f + 0.16f * Noise.At(i, 2, 9)), 24f, i);
            }
            svg.Append("</g>");
        }
        foreach (var (colour, line) in ((string, float)[])[(Ink, 7f), (of.Light, 0f)])
        {
            Begin(svg, colour, line);
            Circle(svg, heart, 62f);
            for (var i = 0; i < puffs && line > 0f; i++)
                Puff(i, 1f, 0f);
            svg.Append("</g>");
        }
        // Each is round for itself, and lit from where it bursts; those that fly farthest lie before the others.
        for (var i = 0; i < puffs; i++)
            foreach (var (colour, share, inwards) in ((string, float, float)[])[(of.Full, 1f, 0f), (of.Light, 0.86f, 0.12f), (of.Core, 0.56f, 0.28f)])
            {
                Begin(svg, colour, 0f);
                Puff(i % 2 == 0 ? i / 2 : puffs - 1 - i / 2, share, inwards);
                svg.Append("</g>");
            }

        void Puff(int i, float share, float inwards)
        {
            var angle = (i - puffs / 2 + 0.4f * (Noise.At(i, 3, 9) - 0.5f)) * 4.9f / puffs;
            var size = ReachAt(angle) * (0.14f + 0.13f * Noise.At(i, 4, 9));
            Circle(svg, Off(angle, ReachAt(angle) * 0.54f - inwards * size), share * size);
        }
    }

    /// <summary>
    /// As on a poster: rays of light all around him, long ones before short ones, each lit from one side. Between their tips flies what he is made of: rags, and off
    /// the people of a circus their cards and stars.
    /// </summary>
    static void DrawStar(StringBuilder svg, in Matter of, bool isCircus)
    {
        const int rays = 13, pieces = 13;
        const float reach = 97f, root = 0.62f;
        foreach (var (isLong, lit, shaded) in ((bool, string, string)[])[(false, of.Full, of.Deep), (true, of.Light, of.Full)])
            for (var outline = 1; outline >= 0; outline--)
                for (var i = 0; i < rays; i++)
                {
                    var angle = (i + (isLong ? 0f : 0.5f) + 0.24f * (Noise.At(i, 1, 11) - 0.5f)) * MathF.Tau / rays;
                    var far = reach * (isLong ? 0.84f + 0.14f * Noise.At(i, 2, 11) : 0.72f + 0.1f * Noise.At(i, 3, 11));
                    var half = isLong ? 0.19f : 0.27f;
                    var (tip, left, right) = (Off(angle, far), Off(angle - half, root * reach), Off(angle + half, root * reach));
                    if (outline == 1)
                        Facet(svg, Ink, 5f, heart, left, tip, right);
                    else
                    {
                        Facet(svg, lit, 0f, heart, left, tip);
                        Facet(svg, shaded, 0f, heart, tip, right);
                    }
                }
        for (var i = 0; i < pieces; i++)
        {
            var angle = (i + 0.5f + 0.5f * (Noise.At(i, 4, 11) - 0.5f)) * MathF.Tau / pieces;
            var place = Off(angle, reach * (0.74f + 0.12f * Noise.At(i, 5, 11)));
            svg.Append(CultureInfo.InvariantCulture, $"<g transform='translate({place.X:0.#} {place.Y:0.#}) rotate({360f * Noise.At(i, 6, 11):0}) scale({0.85f + 0.3f * Noise.At(i, 7, 11):0.##})'>");
            switch (isCircus ? i % 3 : 2)
            {
                case 0:
                    DrawCard(svg, isHeart: i % 2 == 0);
                    break;
                case 1:
                    DrawLittleStar(svg);
                    break;
                default:
                    DrawRag(svg, isCircus ? ("#E2324A", "#A31C4E") : (of.Light, of.Full));
                    break;
            }
            svg.Append("</g>");
        }
    }

    static void DrawCard(StringBuilder svg, bool isHeart)
    {
        svg.Append(CultureInfo.InvariantCulture, $"<rect x='-7.5' y='-10.5' width='15' height='21' rx='2.4' fill='#FFF8EC' stroke='{Ink}' stroke-width='2.6'/>")
            .Append("<path d='M2 -9.2 H5 Q6.2 -9.2 6.2 -8 V8 Q6.2 9.2 5 9.2 H-5 Z' fill='#E3D3E6'/>")
            .Append(isHeart ? "<path d='M0 6 C-9 -1 -4 -7 0 -2.6 C4 -7 9 -1 0 6 Z' fill='#E2324A'/>" : "<path d='M0 -7 L4.8 0 L0 7 L-4.8 0 Z' fill='#E2324A'/>");
    }

    static void DrawLittleStar(StringBuilder svg)
    {
        const int corners = 10;
        Span<Vector2> edge = stackalloc Vector2[corners];
        for (var i = 0; i < corners; i++)
            edge[i] = new Vector2(MathF.Sin(i * MathF.Tau / corners), -MathF.Cos(i * MathF.Tau / corners)) * (i % 2 == 0 ? 10f : 4.8f);
        Facet(svg, Ink, 5f, edge);
        Facet(svg, "#FFC93A", 0f, edge);
        // Each point has a side in the light.
        for (var i = 0; i < corners; i += 2)
            Facet(svg, "#FFF0A8", 0f, Vector2.Zero, edge[i], edge[(i + corners - 1) % corners]);
    }

    /// <summary>Torn off, and curled.</summary>
    static void DrawRag(StringBuilder svg, (string Lit, string Shaded) colours) => svg
        .Append(CultureInfo.InvariantCulture, $"<path d='M-11 -3 Q-4 -9 2 -4 T12 -5 L9 0 L12 4 Q5 9 -1 4 T-11 5 L-8 1 Z' fill='{colours.Lit}' stroke='{Ink}' stroke-width='2.6' stroke-linejoin='round'/>")
        .Append(CultureInfo.InvariantCulture, $"<path d='M-1 4 Q-4 1 2 -4 Q5 -1 5 5.6 Q2 6 -1 4 Z' fill='{colours.Shaded}'/>");

    static void Facet(StringBuilder svg, string colour, float line, params ReadOnlySpan<Vector2> corners)
    {
        Begin(svg, colour, line);
        svg.Append("<path d='");
        for (var i = 0; i < corners.Length; i++)
            Add(svg, i == 0 ? 'M' : 'L', corners[i]);
        svg.Append("Z'/></g>");
    }

    /// <summary>The air itself: all of it points at him.</summary>
    static void DrawDarts(StringBuilder svg, in Matter of)
    {
        const int darts = 23;
        foreach (var (colour, line) in ((string, float)[])[(of.Deep, 4f), (of.Light, 0f)])
        {
            Begin(svg, colour, line);
            for (var i = 0; i < darts; i++)
            {
                var angle = (i - darts / 2 + 0.5f * (Noise.At(i, 1, 13) - 0.5f)) * 4.8f / darts;
                Tongue(svg, Growth.Ray, Off(angle, ReachAt(angle)), angle + MathF.PI, 0f, ReachAt(angle) * (0.2f + 0.24f * Noise.At(i, 2, 13)), 2f + 3.4f * Noise.At(i, 3, 13), i);
            }
            svg.Append("</g>");
        }
    }

    /// <summary>Dust that leaves the ground all around him, as one sees it from above: less of it behind him.</summary>
    static void DrawRing(StringBuilder svg, in Matter of)
    {
        const int puffs = 24;
        foreach (var (colour, line, more, up) in ((string, float, float, float)[])
            [(of.Deep, 5f, 0f, 0f), (of.Full, 0f, 0f, 0f), (of.Light, 0f, -3f, 3f), (of.Core, 0f, -8f, 5f)])
        {
            Begin(svg, colour, line);
            for (var i = 0; i < puffs; i++)
            {
                var (sin, cos) = MathF.SinCos((i + 0.6f * Noise.At(i, 1, 15)) * MathF.Tau / puffs);
                var size = (11f + 3f * sin) * (0.6f + 0.7f * Noise.At(i, 2, 15)) + more;
                if (size > 1f)
                    Circle(svg, new Vector2(128f + 106f * cos, 70f + 30f * sin - 14f * Noise.At(i, 3, 15) - up), size);
            }
            svg.Append("</g>");
        }
    }
}
