namespace Quillmark.Engine;

/// <summary>
/// A picture by its source: SVG text or PNG bytes. The window rasterises it once, as large as it is shown. A source may also name
/// something that the window paints itself, such as a map's ground.
/// </summary>
public sealed class Texture : EngineObject
{
    public Texture(string name, byte[] bytes)
    {
        (Name, Bytes) = (name, bytes);
        (Width, Height) = PictureSize.Read(bytes);
        if (bytes.AsSpan().StartsWith("paint "u8))
            Painting = System.Text.Encoding.UTF8.GetString(bytes)[6..].Trim();
    }

    public byte[] Bytes { get; }

    /// <summary>Name of a picture that the window paints itself, from a source of one line such as "paint ground:meadow".</summary>
    public string Painting { get; } = "";

    /// <summary>Own size in UI units; 0 when the source doesn't tell.</summary>
    public int Width { get; }
    public int Height { get; }
}

/// <summary>Reads how large a picture is without decoding it.</summary>
static class PictureSize
{
    public static (int Width, int Height) Read(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length > 24 && bytes[1] == 'P' && bytes[2] == 'N' && bytes[3] == 'G')
            return (Big(bytes[16..]), Big(bytes[20..]));
        var head = System.Text.Encoding.UTF8.GetString(bytes[..Math.Min(bytes.Length, 600)]);
        return (Attribute(head, "width"), Attribute(head, "height"));

        static int Big(ReadOnlySpan<byte> b) => System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(b);
    }

    static int Attribute(string svg, string name)
    {
        var match = System.Text.RegularExpressions.Regex.Match(svg, $"<svg[^>]*\\s{name}=[\"'](\\d+)");
        return match.Success ? int.Parse(match.Groups[1].ValueSpan) : 0;
    }
}
