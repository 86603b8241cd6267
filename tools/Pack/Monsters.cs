namespace Quillmark.Pack;

using System.Globalization;

/// <summary>Makes the kinds of each family of monsters: the family's figure in the kind's colour, with its ornament on top.</summary>
static class Monsters
{
    /// <summary>What a new thing begins with; all other lines belong to the one above.</summary>
    static readonly string[] begins = ["hero", "monster", "prop", "kit", "rig", "base", "path"];

    /// <summary>Colours this many degrees from the body's turn along with it; others, like moss or spots, stay.</summary>
    const float Akin = 40f;

    static readonly string[] kept = ["eye", "white", "glow", "metal"];

    /// <summary>Figure lines like those of content/Figures.</summary>
    public static List<string> Kinds(TextLine[] figures, TextLine[] kinds)
    {
        var made = new List<string>();
        foreach (var family in kinds.Where(static line => line.Words[0] == "families").SelectMany(static line => line.Words[1..]))
        {
            var head = Array.FindIndex(figures, line => line.Words is ["monster", var name, ..] && name == family);
            if (head < 0)
                throw kinds[0].Mistake($"there is no monster \"{family}\"");
            foreach (var kind in kinds.Where(static line => line.Words[0] != "families"))
            {
                if (kind.Words is not [var name, var ornament, var colour])
                    throw kind.Mistake($"expected name, ornament and colour, not \"{kind.Text}\"");
                made.Add(figures[head].Text.Replace(family, $"{family}_{name}"));
                foreach (var part in figures[(head + 1)..].TakeWhile(static line => !begins.Contains(line.Words[0])))
                    made.Add(part.Words[0] == "pal" ? Coloured(part, colour) : part.Text);
                var own = $"{ornament}.{family}";
                made.Add("use " + (figures.Any(line => line.Words is ["kit", var kit, ..] && kit == own) ? own : ornament));
            }
        }
        return made;
    }

    /// <summary>"pal main=35BFD6 ..." with its first colour, the body's, replaced and those akin to it moved by as much.</summary>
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
            // Stone in any colour stays duller than slime.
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
