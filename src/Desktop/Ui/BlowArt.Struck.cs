namespace Quillmark.Desktop;

using System.Globalization;
using System.Text;

// What bursts behind somebody whom a shot strikes: one star all around him, alike on both sides. His body hides its midst.

static partial class BlowArt
{
    static readonly Vector2 heart = new(128f);

    /// <summary>How far all of it reaches, from its midst.</summary>
    public const float StarReach = 120f / 256f;

    static Vector2 Off(float angle, float far) => heart + new Vector2(MathF.Sin(angle), -MathF.Cos(angle)) * far;

    /// <summary>As in a comic: jagged, one star in another. Between the points of a circus's fly its cards and stars.</summary>
    static void DrawStar(StringBuilder svg, in Matter of, bool isCircus)
    {
        const int points = 18, pieces = 12;
        const float reach = 115f, notch = 0.72f;
        foreach (var (colour, line, size) in ((string, float, float)[])[(Ink, 6.5f, 1f), (of.Deep, 0f, 1f), (of.Light, 0f, 0.865f), (of.Full, 0f, 0.78f)])
        {
            Begin(svg, colour, line);
            svg.Append("<path d='");
            for (var i = 0; i < 2 * points; i++)
            {
                // Its left side is its right one.
                var (point, isTip) = (Math.Min(i, 2 * points - i), i % 2 == 0);
                var far = isTip ? (point % 4 == 0 ? 1f : 0.88f) - 0.06f * Noise.At(point, 1, 11) : notch;
                if (of.Growth != Growth.Splash)
                    Add(svg, i == 0 ? 'M' : 'L', Off(i * MathF.PI / points, reach * size * far));
                else if (isTip)
                    Lobe(i, reach * size, far);
            }
            svg.Append("Z'/></g>");
        }
        for (var i = 0; i < pieces && isCircus; i++)
        {
            var place = Off((i + 0.5f) * MathF.Tau / pieces, reach * (0.84f + 0.06f * Noise.At(i, 5, 11)));
            svg.Append(CultureInfo.InvariantCulture, $"<g transform='translate({place.X:0.#} {place.Y:0.#}) rotate({360f * Noise.At(i, 6, 11):0})'>");
            if (i % 2 == 0)
                DrawCard(svg, isHeart: i % 4 == 0);
            else
                DrawLittleStar(svg);
            svg.Append("</g>");
        }

        // What is soft has round ends, from one notch to the next.
        void Lobe(int i, float size, float far)
        {
            const float round = 0.9f;
            var bulge = (far - 0.25f * notch) / 0.75f;
            if (i == 0)
                Add(svg, 'M', Off(-MathF.PI / points, size * notch));
            Add(svg, 'C', Off((i - round) * MathF.PI / points, size * bulge));
            Add(svg, ' ', Off((i + round) * MathF.PI / points, size * bulge));
            Add(svg, ' ', Off((i + 1) * MathF.PI / points, size * notch));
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

    static void Facet(StringBuilder svg, string colour, float line, params ReadOnlySpan<Vector2> corners)
    {
        Begin(svg, colour, line);
        svg.Append("<path d='");
        for (var i = 0; i < corners.Length; i++)
            Add(svg, i == 0 ? 'M' : 'L', corners[i]);
        svg.Append("Z'/></g>");
    }
}
