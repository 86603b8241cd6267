namespace Quillmark.Pack;

using System.Globalization;
using System.Xml.Linq;

/// <summary>Makes the model of a unit: its figure, its animator, and sockets for effects.</summary>
static class Character
{
    const float UnitsPerHeight = 3f;

    /// <summary>The places of the sockets: to the side, up and ahead, as shares of the figure's height.</summary>
    static readonly (string Name, float X, float Y, float Z)[] sockets =
    [
        ("Fx-Head", 0f, 0.8f, 0f), ("Fx-Chest", 0f, 0.5f, 0f), ("Fx-Top", 0f, 1.05f, 0f), ("Fx-Mid", 0f, 0.45f, 0f),
        ("Fx-Feet", 0f, 0f, 0f), ("Fx-Weapon", 0.24f, 0.5f, 0.2f), ("Fx-LHand", -0.24f, 0.35f, 0.1f), ("Fx-RHand", 0.24f, 0.35f, 0.1f),
    ];

    /// <summary>Returns the model for a figure's first line, such as "hero name h=1.04 hover=.5 atk=swing".</summary>
    public static XElement Model(TextLine line)
    {
        var (height, hover) = (Number("h=", 1f), Number("hover=", 0f));
        var name = line[1];
        return new XElement("Object", new XAttribute("name", name),
            new XElement("FigureRenderer", new XAttribute("Figure", name), new XAttribute("UnitsPerHeight", UnitsPerHeight)),
            new XElement("Animator", new XAttribute("AttackStyle", Word("atk=") ?? "swing")),
            new XElement("ModelPoints"),
            sockets.Select(s => new XElement("Object", new XAttribute("name", s.Name),
                new XAttribute("position", Place(s.X * height, s.Y * height + hover, s.Z * height)))));

        static string Place(float x, float y, float z) =>
            string.Create(CultureInfo.InvariantCulture, $"{x * UnitsPerHeight:0.##},{y * UnitsPerHeight:0.##},{z * UnitsPerHeight:0.##}");

        string? Word(string key) => line.Words.FirstOrDefault(w => w.StartsWith(key, StringComparison.Ordinal))?[key.Length..];

        float Number(string key, float otherwise) => Word(key) is { } text ? float.Parse(text, CultureInfo.InvariantCulture) : otherwise;
    }
}
