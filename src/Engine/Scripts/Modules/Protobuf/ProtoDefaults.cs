namespace Quillmark.Engine;

using System.Globalization;
using System.Text.RegularExpressions;
using Lua;

/// <summary>The values that absent fields have.</summary>
static partial class ProtoDefaults
{
    /// <summary>Returns the defaults of a type; the table can also be the metatable of messages.</summary>
    public static LuaTable Of(ProtoState state, ProtoType type)
    {
        if ((type.GivenDefaults ?? type.OwnDefaults) is { } known)
            return known;
        var table = type.OwnDefaults = new LuaTable(0, type.Fields.Length);
        foreach (var field in type.Fields)
            if (!field.IsRepeated && field.OneOf == null)
                table[field.Key] = Of(state, field, hasZero: type.IsProto3 && !field.HasPresence);
        table["__index"] = table;
        return table;
    }

    /// <summary>Returns the default of a field, or nil if it has none.</summary>
    public static LuaValue Of(ProtoState state, ProtoField field, bool hasZero)
    {
        var text = field.Default ?? (hasZero ? "" : null);
        if (text == null)
            return LuaValue.Nil;
        switch (field.Kind)
        {
            case ProtoKind.Message or ProtoKind.Group or ProtoKind.None:
                return LuaValue.Nil;
            case ProtoKind.String:
                return text;
            case ProtoKind.Bytes:
                return Unescape(text);
            case ProtoKind.Bool:
                return text == "true" ? true : text is "false" or "" ? false : LuaValue.Nil;
            case ProtoKind.Enum:
                return EnumOf(state, field.Type, text);
            case ProtoKind.Double or ProtoKind.Float:
                return NumberOf(text);
            case ProtoKind.UInt64 or ProtoKind.Fixed64:
                return WireValues.FromLong(text == "" ? 0 : WireValues.ToULong(text, field), state.LongNumbers);
            default:
                return WireValues.FromLong(text == "" ? 0 : WireValues.ToLong(text, field), state.LongNumbers);
        }
    }

    /// <summary>Returns an enum's default by its name; an empty text means zero.</summary>
    static LuaValue EnumOf(ProtoState state, ProtoType? type, string text)
    {
        var value = text == "" ? type?.Find(0) : type?.Find(text);
        return value == null ? text == "" ? 0 : LuaValue.Nil : state.EnumAsValue ? value.Number : value.Key;
    }

    static LuaValue NumberOf(string text) => text switch
    {
        "" => 0,
        "inf" => double.PositiveInfinity,
        "-inf" => double.NegativeInfinity,
        _ => double.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : LuaValue.Nil,
    };

    /// <summary>Descriptors escape bytes as the language C does.</summary>
    static string Unescape(string text) => Escape().Replace(text, static match => match.Value[1] switch
    {
        'n' => "\n",
        'r' => "\r",
        't' => "\t",
        'a' => "\a",
        'b' => "\b",
        'f' => "\f",
        'v' => "\v",
        'x' => ((char)Convert.ToInt32(match.Value[2..], 16)).ToString(),
        >= '0' and <= '7' => ((char)Convert.ToInt32(match.Value[1..], 8)).ToString(),
        var other => other.ToString(),
    });

    [GeneratedRegex(@"\\([0-7]{1,3}|x[0-9a-fA-F]{1,2}|.)", RegexOptions.Singleline)]
    private static partial Regex Escape();
}
