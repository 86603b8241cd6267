namespace Quillmark.Engine;

using System.Buffers.Binary;
using System.Text;

/// <summary>Writes the wire format of messages.</summary>
sealed class WireWriter
{
    byte[] bytes = new byte[256];

    public int Length { get; private set; }

    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, Length);

    public void CutTo(int length) => Length = length;

    public void Varint(ulong value)
    {
        if (Length + 10 > bytes.Length)
            Grow(10);
        for (; value >= 0x80; value >>= 7)
            bytes[Length++] = (byte)(value | 0x80);
        bytes[Length++] = (byte)value;
    }

    public void Fixed32(uint value) => BinaryPrimitives.WriteUInt32LittleEndian(Space(4), value);

    public void Fixed64(ulong value) => BinaryPrimitives.WriteUInt64LittleEndian(Space(8), value);

    public void Raw(ReadOnlySpan<byte> value) => value.CopyTo(Space(value.Length));

    /// <summary>Writes a text as UTF-8, with its length in front.</summary>
    public void Text(string value)
    {
        var count = Encoding.UTF8.GetByteCount(value);
        Varint((uint)count);
        Encoding.UTF8.GetBytes(value, Space(count));
    }

    public void Tag(int number, Wire wire) => Varint((uint)number << 3 | (uint)wire);

    /// <summary>Inserts the length of all that has been written since a position in front of it.</summary>
    public void LengthSince(int start)
    {
        var count = Length - start;
        Varint((uint)count);
        Span<byte> length = stackalloc byte[Length - start - count];
        bytes.AsSpan(start + count, length.Length).CopyTo(length);
        bytes.AsSpan(start, count).CopyTo(bytes.AsSpan(start + length.Length));
        length.CopyTo(bytes.AsSpan(start));
    }

    Span<byte> Space(int count)
    {
        if (Length + count > bytes.Length)
            Grow(count);
        Length += count;
        return bytes.AsSpan(Length - count, count);
    }

    void Grow(int count) => Array.Resize(ref bytes, Math.Max(Length + count, bytes.Length * 2));
}
