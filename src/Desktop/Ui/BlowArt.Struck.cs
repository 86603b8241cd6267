namespace Quillmark.Desktop;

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
        var (pieces, breadth) = of.Growth switch { Growth.Plume => (17, 17f), Growth.Crystal => (17, 15f), Growth.Splinter => (17, 11f), _ => (25, 11f) };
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

    /// <summary>As on a poster: one in another, all around him.</summary>
    static void DrawStar(StringBuilder svg, in Matter of)
    {
        const int points = 15;
        const float reach = 96f;
        foreach (var (colour, line, size) in ((string, float, float)[])[(Ink, 7f, 1f), (of.Deep, 0f, 1f), (of.Light, 0f, 0.87f), (of.Full, 0f, 0.77f)])
        {
            Begin(svg, colour, line);
            svg.Append("<path d='");
            for (var i = 0; i < 2 * points; i++)
            {
                var angle = i * MathF.PI / points;
                Add(svg, i == 0 ? 'M' : 'L', Off(angle, reach * size * (i % 2 == 0 ? 0.9f + 0.1f * Noise.At(i, 1, 11) : 0.66f)));
            }
            svg.Append("Z'/></g>");
        }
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
