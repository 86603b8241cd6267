namespace Quillmark.Engine;

using System.Buffers.Binary;

/// <summary>How a value lies in the data: the lowest three bits of its tag.</summary>
enum Wire
{
    Varint, Fixed64, Bytes, GroupStart, GroupEnd, Fixed32,
}

/// <summary>Data that isn't what it claims to be. Offsets count from 1, as scripts count.</summary>
sealed class WireException(string problem, int at, string more = "") : FormatException($"{problem} at offset {at + 1}{more}")
{
    public int At => at;
}

/// <summary>Reads the wire format of messages from a part of some bytes.</summary>
struct WireReader(byte[] data, int at, int end, int depth = 0)
{
    /// <summary>Messages nested deeper are broken data, or a table that holds itself.</summary>
    public const int Deepest = 500;

    readonly byte[] data = data;

    public int At = at;
    public readonly int End = end;

    public WireReader(byte[] data) : this(data, 0, data.Length) { }

    public readonly bool HasMore => At < End;

    public readonly ReadOnlySpan<byte> Rest => data.AsSpan(At, End - At);

    /// <summary>The number of the next field, and how its value lies there.</summary>
    public int Tag(out Wire wire)
    {
        var start = At;
        var tag = Varint();
        wire = (Wire)(tag & 7);
        return tag is >= 8 and <= uint.MaxValue && wire <= Wire.Fixed32 ? (int)(tag >> 3) : throw new WireException($"invalid tag {tag}", start);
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

    /// <summary>Bytes with their length in front.</summary>
    public ReadOnlySpan<byte> Bytes()
    {
        var start = At;
        var length = Varint();
        if (length > (ulong)(End - At))
            throw new WireException($"invalid bytes length: {length}", start);
        return Next((int)length);
    }

    /// <summary>Bytes with their length in front, to be read in their turn.</summary>
    public WireReader Part()
    {
        if (depth == Deepest)
            throw new WireException("messages nested too deep", At);
        var length = Bytes().Length;
        return new WireReader(data, At - length, At, depth + 1);
    }

    /// <summary>From one place to another, counted from where this part begins.</summary>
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

    /// <summary>To the end of the group that begins here, past all within it.</summary>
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
