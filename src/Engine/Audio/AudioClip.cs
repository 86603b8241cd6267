namespace Quillmark.Engine;

using System.Buffers.Binary;

/// <summary>
/// A sound, or a few versions of it that take turns, so that a blow never sounds twice the same. Unpacked when it is first heard.
/// </summary>
public sealed class AudioClip : EngineObject
{
    readonly ReadOnlyMemory<byte>[] versions;

    /// <summary>Reads the number of versions, then length and data of each. The data isn't copied.</summary>
    public AudioClip(string name, ReadOnlyMemory<byte> content)
    {
        Name = name;
        var data = content.Span;
        versions = new ReadOnlyMemory<byte>[data.Length > 0 ? Math.Min((int)data[0], 8) : 0];
        var at = 1;
        for (var i = 0; i < versions.Length; i++)
        {
            var length = at + 4 <= data.Length ? BinaryPrimitives.ReadInt32LittleEndian(data[at..]) : -1;
            if (length < 0 || at + 4 + length > data.Length)
                throw new InvalidDataException($"the sound \"{name}\" is cut off");
            versions[i] = content.Slice(at + 4, length);
            at += 4 + length;
        }
    }

    public int Versions => versions.Length;

    /// <summary>Seconds.</summary>
    public float Length => versions.Length == 0 ? 0f : Qoa.LengthOf(versions[0].Span) / 44100f;

    public static byte[] Pack(IReadOnlyList<byte[]> versions)
    {
        using var stream = new MemoryStream();
        stream.WriteByte((byte)versions.Count);
        Span<byte> length = stackalloc byte[4];
        foreach (var version in versions)
        {
            BinaryPrimitives.WriteInt32LittleEndian(length, version.Length);
            stream.Write(length);
            stream.Write(version);
        }
        return stream.ToArray();
    }

    /// <summary>Interleaved samples, or null when the data is damaged. From any thread.</summary>
    public short[]? Decode(int version, out int channels, out int rate)
    {
        (channels, rate) = (0, 0);
        return version < versions.Length ? Qoa.Decode(versions[version].Span, out channels, out rate) : null;
    }
}
