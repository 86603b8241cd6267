namespace Quillmark.Engine;

using System.Buffers.Binary;

/// <summary>How a value is stored: the lowest three bits of its tag.</summary>
enum Wire
{
    Varint, Fixed64, Bytes, GroupStart, GroupEnd, Fixed32,
}

/// <summary>Thrown for damaged data. Offsets count from 1, as in scripts.</summary>
sealed class WireException(string problem, int at, string more = "") : FormatException($"{problem} at offset {at + 1}{more}")
{
    public int At => at;
}

/// <summary>Reads the wire format of messages from a range of bytes.</summary>
struct WireReader(byte[] data, int at, int end, int depth = 0)
{
    /// <summary>Maximum depth of nested messages: deeper ones are damaged data, or a table that contains itself.</summary>
    public const int Deepest = 500;

    readonly byte[] data = data;

    public int At = at;
    public readonly int End = end;

    public WireReader(byte[] data) : this(data, 0, data.Length) { }

    public readonly bool HasMore => At < End;

    public readonly ReadOnlySpan<byte> Rest => data.AsSpan(At, End - At);

    /// <summary>Reads the number of the next field, and how its value is stored.</summary>
    public int Tag(out Wire wire)
    {
        var start = At;
        var tag = Varint();
        wire = (Wire)(tag & 7);
        return tag is >= 8 and <= uint.MaxValue && wire <= Wire.Fixed32 ? (int)(tag >> 3)
            : throw new WireException($"invalid tag {tag}", start);
    }

    public ulong Varint()
    {
        var value = 0UL;
        for (int i = At, shift = 0; i < End && shift < 70; i++, shift += 7)
        {
            value |= (ulong)(data[i] & 0x7F) << shift;
            if (data[i] < 0x80)
            {
                At = i + 1;
                return value;
            }
        }
        throw new WireException("invalid varint value", At);
    }

    public uint Fixed32() => BinaryPrimitives.ReadUInt32LittleEndian(Next(4, "invalid fixed32 value"));

    public ulong Fixed64() => BinaryPrimitives.ReadUInt64LittleEndian(Next(8, "invalid fixed64 value"));

    /// <summary>Reads bytes with their length in front.</summary>
    public ReadOnlySpan<byte> Bytes()
    {
        var start = At;
        var length = Varint();
        if (length > (ulong)(End - At))
            throw new WireException($"invalid bytes length: {length}", start);
        return Next((int)length);
    }

    /// <summary>Returns a reader for the next bytes, which have their length in front.</summary>
    public WireReader Part()
    {
        if (depth == Deepest)
            throw new WireException("messages nested too deep", At);
        var length = Bytes().Length;
        return new WireReader(data, At - length, At, depth + 1);
    }

    /// <summary>Returns a reader for a range of positions that count from start.</summary>
    public readonly WireReader Part(int start, Range places) => new(data, start + places.Start.Value, start + places.End.Value, depth + 1);

    public ReadOnlySpan<byte> Next(int count, string problem = "unfinished bytes")
    {
        if (count < 0 || count > End - At)
            throw new WireException(problem, At);
        At += count;
        return data.AsSpan(At - count, count);
    }

    public void Skip(Wire wire, int number)
    {
        switch (wire)
        {
            case Wire.Varint:
                Varint();
                break;
            case Wire.Fixed64:
                Next(8);
                break;
            case Wire.Bytes:
                Bytes();
                break;
            case Wire.Fixed32:
                Next(4);
                break;
            default:
                SkipGroups(wire, number);
                break;
        }
    }

    /// <summary>Skips a group, with all groups within it.</summary>
    void SkipGroups(Wire wire, int number)
    {
        var open = new Stack<int>();
        while (true)
        {
            if (wire == Wire.GroupStart)
                open.Push(number);
            else if (wire != Wire.GroupEnd)
                Skip(wire, number);
            else if (!open.TryPop(out var begun) || begun != number)
                throw new WireException($"unexpected end of group {number}", At);
            if (open.Count == 0)
                return;
            number = Tag(out wire);
        }
    }
}
