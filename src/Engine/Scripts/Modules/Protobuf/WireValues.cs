namespace Quillmark.Engine;

using System.Globalization;
using System.Text;
using System.Text.Unicode;
using Lua;

/// <summary>How scripts get numbers that their own can't hold exactly.</summary>
enum LongNumbers
{
    Number, Text, Hex,
}

/// <summary>Converts single values between the wire format and scripts.</summary>
static class WireValues
{
    public static LuaValue Read(ref WireReader reader, ProtoKind kind, LongNumbers longs) => kind switch
    {
        ProtoKind.Double => BitConverter.UInt64BitsToDouble(reader.Fixed64()),
        ProtoKind.Float => BitConverter.UInt32BitsToSingle(reader.Fixed32()),
        ProtoKind.Int64 => FromLong((long)reader.Varint(), longs),
        ProtoKind.UInt64 => FromLong(reader.Varint(), longs),
        ProtoKind.Int32 or ProtoKind.Enum => (int)reader.Varint(),
        ProtoKind.Fixed64 => FromLong(reader.Fixed64(), longs),
        ProtoKind.Fixed32 => reader.Fixed32(),
        ProtoKind.Bool => reader.Varint() != 0,
        ProtoKind.String => ReadText(reader.Bytes()),
        ProtoKind.Bytes => ScriptBytes.ToText(reader.Bytes()),
        ProtoKind.UInt32 => (uint)reader.Varint(),
        ProtoKind.SFixed32 => (int)reader.Fixed32(),
        ProtoKind.SFixed64 => FromLong((long)reader.Fixed64(), longs),
        ProtoKind.SInt32 => (int)FromZigZag((uint)reader.Varint()),
        ProtoKind.SInt64 => FromLong(FromZigZag(reader.Varint()), longs),
        _ => throw new ArgumentOutOfRangeException(nameof(kind)),
    };

    /// <summary>Writes a value. The field is named in the error when the value doesn't fit.</summary>
    public static void Write(WireWriter writer, ProtoKind kind, LuaValue value, ProtoField? field = null)
    {
        switch (kind)
        {
            case ProtoKind.Double:
                writer.Fixed64(BitConverter.DoubleToUInt64Bits(ToNumber(value, field)));
                break;
            case ProtoKind.Float:
                writer.Fixed32(BitConverter.SingleToUInt32Bits((float)ToNumber(value, field)));
                break;
            case ProtoKind.Int64:
                writer.Varint((ulong)ToLong(value, field));
                break;
            case ProtoKind.UInt64:
                writer.Varint(ToULong(value, field));
                break;
            case ProtoKind.Int32 or ProtoKind.Enum:
                writer.Varint((ulong)(int)ToLong(value, field));
                break;
            case ProtoKind.Fixed64:
                writer.Fixed64(ToULong(value, field));
                break;
            case ProtoKind.Fixed32 or ProtoKind.SFixed32:
                writer.Fixed32((uint)ToLong(value, field));
                break;
            case ProtoKind.Bool:
                writer.Varint(value.ToBoolean() ? 1u : 0u);
                break;
            case ProtoKind.String when value.Type == LuaValueType.String:
                writer.Text(value.Read<string>());
                break;
            case ProtoKind.String or ProtoKind.Bytes:
                var bytes = ScriptBytes.Of(value) ?? throw Unfit("string", value, field);
                writer.Varint((uint)bytes.Length);
                writer.Raw(bytes);
                break;
            case ProtoKind.UInt32:
                writer.Varint((uint)ToLong(value, field));
                break;
            case ProtoKind.SFixed64:
                writer.Fixed64((ulong)ToLong(value, field));
                break;
            case ProtoKind.SInt32:
                writer.Varint((uint)ToZigZag((int)ToLong(value, field)));
                break;
            case ProtoKind.SInt64:
                writer.Varint(ToZigZag(ToLong(value, field)));
                break;
        }
    }

    /// <summary>Converts an integer for scripts; one of up to 32 bits is always a number.</summary>
    public static LuaValue FromLong(long value, LongNumbers longs) =>
        longs == LongNumbers.Number || value is >= int.MinValue and <= uint.MaxValue ? value
            : value < 0 ? $"#-{Digits((ulong)-value, longs)}" : $"#{Digits((ulong)value, longs)}";

    public static LuaValue FromLong(ulong value, LongNumbers longs) =>
        longs == LongNumbers.Number || value <= uint.MaxValue ? value : $"#{Digits(value, longs)}";

    /// <summary>Converts a script's value to an integer; a number that is too high becomes the highest integer.</summary>
    public static long ToLong(LuaValue value, ProtoField? field = null) => value.Type == LuaValueType.Number
        ? (long)Finite(value.Read<double>()) : (long)ParseLong(value, field);

    public static ulong ToULong(LuaValue value, ProtoField? field = null) => value.Type != LuaValueType.Number ? ParseLong(value, field)
        : Finite(value.Read<double>()) is var number && number < 0 ? (ulong)(long)number : (ulong)number;

    public static double ToNumber(LuaValue value, ProtoField? field = null) => value.Type == LuaValueType.Number ? value.Read<double>()
        : value.Type == LuaValueType.String && value.TryRead<double>(out var number) ? number : throw Unfit("number", value, field);

    public static ulong ToZigZag(long value) => (ulong)(value << 1 ^ value >> 63);

    public static long FromZigZag(ulong value) => (long)(value >> 1) ^ -(long)(value & 1);

    public static ScriptException Unfit(string expected, LuaValue value, ProtoField? field = null) =>
        new($"{expected} expected{(field == null ? "" : $" for field '{field.Name}'")}, got {ScriptConvert.Describe(value)}");

    /// <summary>Reads UTF-8; other bytes become one character each.</summary>
    static string ReadText(ReadOnlySpan<byte> bytes) =>
        Utf8.IsValid(bytes) ? Encoding.UTF8.GetString(bytes) : ScriptBytes.ToText(bytes);

    static string Digits(ulong value, LongNumbers longs) => longs == LongNumbers.Hex ? $"0x{value:X}" : $"{value}";

    static double Finite(double number) =>
        double.IsFinite(number) ? number : throw new ScriptException($"number has no integer representation: {number}");

    /// <summary>Texts like "#-12" and "#0x1F", with the "#" or without.</summary>
    static ulong ParseLong(LuaValue value, ProtoField? field)
    {
        var digits = value.Type == LuaValueType.String ? value.Read<string>().AsSpan() : [];
        if (digits.StartsWith('#'))
            digits = digits[1..];
        var isNegative = digits.StartsWith('-');
        if (isNegative)
            digits = digits[1..];
        var isHex = digits.StartsWith("0x", StringComparison.OrdinalIgnoreCase);
        if (!ulong.TryParse(isHex ? digits[2..] : digits, isHex ? NumberStyles.AllowHexSpecifier : NumberStyles.None,
            CultureInfo.InvariantCulture, out var number))
            throw Unfit("number", value, field);
        return isNegative ? 0 - number : number;
    }
}
