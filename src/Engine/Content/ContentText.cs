namespace Quillmark.Engine;

using System.Globalization;

/// <summary>
/// Reads the content's text files: one entry a line, split at blanks; // begins a comment. Mistakes are reported with file and line.
/// </summary>
public static class ContentText
{
    /// <summary>Returns the lines of content/Folder/file, without comments and empty lines.</summary>
    public static IEnumerable<TextLine> Read(string folder, string file) =>
        Lines(File.ReadLines($"{folder}/{file}"), $"content/{Path.GetFileName(folder)}/{file}");

    public static IEnumerable<TextLine> Lines(IEnumerable<string> lines, string file)
    {
        var number = 0;
        foreach (var line in lines)
        {
            number++;
            var comment = line.IndexOf("//", StringComparison.Ordinal);
            var text = (comment < 0 ? line : line[..comment]).Trim();
            if (text != "")
                yield return new TextLine(text, text.Split(' ', StringSplitOptions.RemoveEmptyEntries), file, number);
        }
    }
}

/// <param name="Text">The line without its comment and the blanks around it.</param>
public readonly record struct TextLine(string Text, string[] Words, string File, int Number)
{
    /// <summary>Returns a word that the line must have.</summary>
    public string this[int word] => word < Words.Length ? Words[word] : throw Mistake($"\"{Text}\" wants more words");

    public ContentException Mistake(string message) => new(File, Number, message);

    public float NumberAt(int word) => NumberOf(this[word]);

    public float NumberOf(string text) => float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number
        : throw Mistake($"expected a number, not \"{text}\"");

    public Vector3 ColourOf(string hex) =>
        uint.TryParse(hex, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var v) && hex.Length == 6
            ? new Vector3(v >> 16, v >> 8 & 255, v & 255) / 255f : throw Mistake($"expected a colour like F0BE92, not \"{hex}\"");

    /// <summary>Parses "1,2,3". A single number stands for all three; if only the last one is missing, it equals the first.</summary>
    public Vector3 VectorOf(string text)
    {
        var parts = text.Split(',');
        var x = NumberOf(parts[0]);
        return parts.Length == 1 ? new Vector3(x)
            : new Vector3(x, NumberOf(parts[1]), parts.Length > 2 ? NumberOf(parts[2]) : x);
    }

    /// <summary>Returns the words from an index on, each of the form "name=value".</summary>
    public IEnumerable<(string Name, string Value)> SettingsFrom(int word)
    {
        foreach (var setting in Words[word..])
            yield return setting.Split('=', 2) is [var name, var value] ? (name, value)
                : throw Mistake($"expected name=value, not \"{setting}\"");
    }
}
