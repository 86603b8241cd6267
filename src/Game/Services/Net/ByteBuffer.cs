namespace Quillmark;

using System.Buffers.Binary;
using System.Text;

/// <summary>
/// Reads and writes the bytes of messages for the scripts. Whole numbers are little-endian, the others big-endian. A raw script string
/// holds one byte in each character.
/// </summary>
public sealed class ByteBuffer
{
    readonly bool isReading;
    byte[]? open;
    int length;
    int position;

    public ByteBuffer() => open = new byte[64];

    /// <summary>A buffer that reads the data from its start; without data, an empty buffer to write to.</summary>
    public ByteBuffer(byte[]? data)
    {
        open = data ?? new byte[64];
        (isReading, length) = (data != null, data?.Length ?? 0);
    }

    public void WriteByte(byte value) => Space(1)[0] = value;
    public void WriteShort(ushort value) => BinaryPrimitives.WriteUInt16LittleEndian(Space(2), value);
    public void WriteInt(int value) => BinaryPrimitives.WriteInt32LittleEndian(Space(4), value);
    public void WriteLong(long value) => BinaryPrimitives.WriteInt64LittleEndian(Space(8), value);
    public void WriteFloat(float value) => BinaryPrimitives.WriteSingleBigEndian(Space(4), value);
    public void WriteDouble(double value) => BinaryPrimitives.WriteDoubleBigEndian(Space(8), value);

    public void WriteString(string value)
    {
        var bytes = Encoding.UTF8.GetBytes(value);
        if (bytes.Length > ushort.MaxValue)
            throw new InvalidDataException($"a text of {bytes.Length} bytes is too long for a message");
        WriteShort((ushort)bytes.Length);
        bytes.CopyTo(Space(bytes.Length));
    }

    public void WriteBytes(byte[] value)
    {
        WriteInt(value.Length);
        value.CopyTo(Space(value.Length));
    }

    public void WriteBuffer(string raw) => WriteBytes(ScriptBytes.ToBytes(raw));

    public byte ReadByte() => Next(1)[0];
    public ushort ReadShort() => BinaryPrimitives.ReadUInt16LittleEndian(Next(2));
    public int ReadInt() => BinaryPrimitives.ReadInt32LittleEndian(Next(4));
    public long ReadLong() => BinaryPrimitives.ReadInt64LittleEndian(Next(8));
    public float ReadFloat() => BinaryPrimitives.ReadSingleBigEndian(Next(4));
    public double ReadDouble() => BinaryPrimitives.ReadDoubleBigEndian(Next(8));
    public string ReadString() => Encoding.UTF8.GetString(Next(ReadShort()));
    public byte[] ReadBytes() => Next(ReadInt()).ToArray();

    /// <summary>Returns all bytes, whatever was read already.</summary>
    public string ReadBuffer() => ScriptBytes.ToText(Content.AsSpan(0, length));

    public byte[] ToBytes() => Content[..length];

    public void Flush() { }

    /// <summary>Closes the buffer for good: later reads and writes throw.</summary>
    public void Close() => open = null;

    byte[] Content => open ?? throw new ObjectDisposedException(nameof(ByteBuffer));

    Span<byte> Space(int count)
    {
        if (isReading)
            throw new InvalidOperationException("this buffer is for reading");
        if (length + count > Content.Length)
            Array.Resize(ref open, Math.Max(length + count, Content.Length * 2));
        length += count;
        return Content.AsSpan(length - count, count);
    }

    /// <summary>Returns the next bytes. The count comes from the message and may be wrong, so it is checked.</summary>
    ReadOnlySpan<byte> Next(int count)
    {
        if (!isReading)
            throw new InvalidOperationException("this buffer is for writing");
        if (count < 0 || count > length - position)
            throw new InvalidDataException($"the message ends before its next {count} bytes");
        position += count;
        return Content.AsSpan(position - count, count);
    }
}
