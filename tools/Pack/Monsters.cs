namespace Quillmark.Pack;

using System.Globalization;

/// <summary>Makes the kinds of each family of monsters: the family's figure in other colours, with an ornament on top.</summary>
static class Monsters
{
    /// <summary>Grass is between these degrees: a monster of its colour would vanish on it.</summary>
    const float GrassFrom = 75f, GrassTo = 155f;

    static readonly string[] kept = ["eye", "white", "glow", "metal"];

    /// <summary>Figure lines like those of content/Figures.</summary>
    public static List<string> Kinds(string[] figures, string[] kinds)
    {
        var made = new List<string>();
        var families = kinds.FirstOrDefault(static l => l.StartsWith("families ", StringComparison.Ordinal))?.Split(' ')[1..] ?? [];
        foreach (var family in families)
        {
            var head = Array.FindIndex(figures, l => l.StartsWith($"monster {family} ", StringComparison.Ordinal));
            if (head < 0)
                throw new ContentException("content/Characters/kinds.txt", 0, $"there is no monster \"{family}\"");
            foreach (var kind in kinds.Where(static l => l.Length > 0 && !l.StartsWith("//") && !l.StartsWith("families ")))
            {
                if (kind.Split(' ') is not [var name, var ornament, var turn])
                    throw new ContentException("content/Characters/kinds.txt", 0, $"expected name, ornament and degrees, not \"{kind}\"");
                var degrees = float.Parse(turn, CultureInfo.InvariantCulture);
                made.Add(figures[head].Replace(family, $"{family}_{name}"));
                for (var i = head + 1; i < figures.Length && figures[i].StartsWith(' '); i++)
                    made.Add(figures[i].StartsWith(" pal ", StringComparison.Ordinal) ? Turned(figures[i], degrees) : figures[i]);
                if (ornament != "-")
                    made.Add(" use " + ornament);
            }
        }
        return made;
    }

    /// <summary>" pal main=35BFD6 ..." with every colour turned around the wheel.</summary>
    static string Turned(string palette, float degrees) => string.Join(' ', palette.Split(' ').Select(word =>
        word.Split('=') is [var name, var colour] && !kept.Contains(name) ? $"{name}={Turn(Convert.ToInt32(colour, 16), degrees):X6}" : word));

    static int Turn(int colour, float degrees)
    {
        float r = colour >> 16, g = colour >> 8 & 255, b = colour & 255;
        var (low, high) = (MathF.Min(r, MathF.Min(g, b)), MathF.Max(r, MathF.Max(g, b)));
        if (high == low)
            return colour;
        var hue = 60f * (high == r ? (g - b) / (high - low) : high == g ? 2f + (b - r) / (high - low) : 4f + (r - g) / (high - low));
        hue = ((hue + degrees) % 360f + 360f) % 360f;
        if (hue is > GrassFrom and < GrassTo)
            hue += GrassTo - GrassFrom;
        return Channel(5f) << 16 | Channel(3f) << 8 | Channel(1f);

        int Channel(float offset)
        {
            var k = (offset + hue / 60f) % 6f;
            return (int)MathF.Round(high - (high - low) * Math.Clamp(MathF.Min(k, 4f - k), 0f, 1f));
        }
    }
}
