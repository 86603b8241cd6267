namespace Quillmark.Pack;

using System.Globalization;

/// <summary>Makes new figures from others: a body in another colour and size, with something on it that tells them apart.</summary>
static class Figures
{
    /// <summary>The words with which an entry begins. All other lines belong to the entry above them.</summary>
    static readonly string[] begins = ["hero", "monster", "prop", "kit", "rig", "base", "path"];

    /// <summary>Colours whose hue is within this many degrees of the body's turn along with it. Others, like moss or spots, stay.</summary>
    const float Akin = 40f;

    static readonly string[] kept = ["eye", "white", "glow", "metal"];

    /// <summary>Returns figure lines like those of content/Figures, made from lines of "name body colour", measures and kits.</summary>
    public static List<string> Kinds(TextLine[] figures, TextLine[] kinds)
    {
        var made = new List<string>();
        var heads = figures.Index().Where(static line => line.Item.Words is ["monster", _, ..])
            .ToDictionary(static line => line.Item[1], static line => line.Index);
        var kits = figures.Where(static line => line.Words[0] == "kit").Select(static line => line[1]).ToHashSet();
        foreach (var kind in kinds)
        {
            if (kind.Words is not [var name, var body, var colour, .. var more])
                throw kind.Mistake($"expected name, body and colour, not \"{kind.Text}\"");
            if (!heads.TryGetValue(body, out var head))
                throw kind.Mistake($"there is no monster \"{body}\"");
            var measures = more.Where(static word => word.Contains('='));
            made.Add($"monster {name} {string.Join(' ', figures[head].Words[2..].Where(old => !measures.Any(own => IsSame(own, old))).Concat(measures))}");
            foreach (var part in figures[(head + 1)..].TakeWhile(static line => !begins.Contains(line.Words[0])))
                made.Add(part.Words[0] == "pal" ? Coloured(part, colour) : part.Text);
            var ornaments = more.Where(static word => !word.Contains('='))
                .Select(kit => kits.Contains($"{kit}.{body}") ? $"{kit}.{body}" : kit);
            made.AddRange(ornaments.Select(kit => kits.Contains(kit) ? "use " + kit : throw kind.Mistake($"there is no kit \"{kit}\"")));
        }
        return made;

        static bool IsSame(string one, string other) => one.Split('=')[0] == other.Split('=')[0];
    }

    /// <summary>Returns a palette like "pal main=35BFD6 ..." for another body colour. Colours akin to it change by as much.</summary>
    static string Coloured(TextLine palette, string colour)
    {
        var words = palette.Words[1..];
        Vector3 old = Read(words[0].Split('=')[1]), body = Read(colour);
        return $"pal body={colour} " + string.Join(' ', words.Select(word =>
        {
            var (name, own) = (word.Split('=')[0], Read(word.Split('=')[1]));
            var away = MathF.Abs(own.X - old.X) % 360f;
            if (kept.Contains(name) || MathF.Min(away, 360f - away) > Akin)
                return word;
            // Dull colours, like those of stone, stay duller than others.
            var strength = MathF.Min(own.Y * body.Y / old.Y, MathF.Min(own.Y + 0.33f, 0.95f));
            var moved = new Vector3((own.X + body.X - old.X + 720f) % 360f, strength, MathF.Min(own.Z * body.Z / old.Z, 1f));
            return $"{name}={Write(moved)}";
        }));
    }

    /// <summary>Hue in degrees, saturation and brightness of a colour like 35BFD6.</summary>
    static Vector3 Read(string hex)
    {
        var colour = int.Parse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        float r = colour >> 16, g = colour >> 8 & 255, b = colour & 255;
        var (low, high) = (MathF.Min(r, MathF.Min(g, b)), MathF.Max(r, MathF.Max(g, b)));
        if (high == low)
            return new Vector3(0f, 0f, high / 255f);
        var hue = 60f * (high == r ? (g - b) / (high - low) : high == g ? 2f + (b - r) / (high - low) : 4f + (r - g) / (high - low));
        return new Vector3((hue + 360f) % 360f, (high - low) / high, high / 255f);
    }

    static string Write(Vector3 colour)
    {
        return $"{Channel(5f) << 16 | Channel(3f) << 8 | Channel(1f):X6}";

        int Channel(float offset)
        {
            var k = (offset + colour.X / 60f) % 6f;
            return (int)MathF.Round(255f * colour.Z * (1f - colour.Y * Math.Clamp(MathF.Min(k, 4f - k), 0f, 1f)));
        }
    }
}
