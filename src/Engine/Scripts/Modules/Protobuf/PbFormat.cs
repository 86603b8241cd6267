namespace Quillmark.Engine;

using Lua;

/// <summary>Packs and unpacks single values; each letter of the format stands for one.</summary>
static class PbFormat
{
    public static string Pack(string format, ReadOnlySpan<LuaValue> values)
    {
        var writer = new WireWriter();
        Pack(writer, format, values);
        return ScriptBytes.ToText(writer.Written);
    }

    public static void Pack(WireWriter writer, string format, ReadOnlySpan<LuaValue> values)
    {
        var open = new Stack<int>();
        foreach (var letter in format)
            switch (letter)
            {
                case '(':
                    open.Push(writer.Length);
                    break;
                case ')':
                    writer.LengthSince(open.TryPop(out var start) ? start : throw new ScriptException("unexpected ')' in format"));
                    break;
                case '#':
                    var from = WireValues.ToLong(Take(ref values));
                    writer.LengthSince(from >= 0 && from <= writer.Length ? (int)from
                        : throw new ScriptException($"there are no {from} bytes to leave in front of a length"));
                    break;
                case 'c':
                    var value = Take(ref values);
                    writer.Raw(ScriptBytes.Of(value) ?? throw WireValues.Unfit("string", value));
                    break;
                default:
                    WireValues.Write(writer, KindOf(letter), Take(ref values));
                    break;
            }
        if (open.Count > 0)
            throw new ScriptException("unmatch '(' in format");
    }

    public static LuaValue[] Unpack(byte[] data, string format, ReadOnlySpan<LuaValue> values, LongNumbers longs)
    {
        var reader = new WireReader(data);
        return Unpack(ref reader, 0, format, values, longs);
    }

    /// <summary>Unpacks values. Positions count from the start of the view.</summary>
    public static LuaValue[] Unpack(ref WireReader reader, int start, string format, ReadOnlySpan<LuaValue> values, LongNumbers longs)
    {
        var read = new List<LuaValue>();
        foreach (var letter in format)
            switch (letter)
            {
                case '@':
                    read.Add(reader.At - start + 1);
                    break;
                case '*':
                    Go(ref reader, start, start + WireValues.ToLong(Take(ref values)) - 1);
                    break;
                case '+':
                    Go(ref reader, start, reader.At + WireValues.ToLong(Take(ref values)));
                    break;
                case var _ when !reader.HasMore:
                    // Scripts read on until they get nil.
                    return [.. read, LuaValue.Nil];
                case 'c':
                    read.Add(ScriptBytes.ToText(reader.Next((int)Math.Clamp(WireValues.ToLong(Take(ref values)), -1, int.MaxValue))));
                    break;
                default:
                    read.Add(WireValues.Read(ref reader, KindOf(letter), longs));
                    break;
            }
        return [.. read];
    }

    static void Go(ref WireReader reader, int start, long to) => reader.At = to >= start && to <= reader.End ? (int)to
        : throw new ScriptException($"there is no place {to - start + 1} in this view");

    static ProtoKind KindOf(char letter) =>
        ProtoKinds.ByLetter(letter) is not (ProtoKind.None or ProtoKind.Group or ProtoKind.Message) and var kind ? kind
        : throw new ScriptException($"invalid formater: '{letter}'");

    static LuaValue Take(ref ReadOnlySpan<LuaValue> values)
    {
        if (values.IsEmpty)
            throw new ScriptException("the format asks for more values than there are");
        var value = values[0];
        values = values[1..];
        return value;
    }
}
