namespace Quillmark.Engine;

using System.Globalization;
using System.Text;
using Lua;

/// <summary>"cjson" and "cjson.safe": convert script tables to JSON text and back.</summary>
sealed class JsonModule
{
    /// <summary>Stands for null in tables.</summary>
    static readonly ScriptObject nullObject = new("null",
        new LuaTable { ["__tostring"] = new LuaFunction("tostring", static (c, _) => new(c.Return("null"))) });
    static readonly LuaValue nullValue = LuaValue.FromUserData(nullObject);

    bool sparseConvert, keepBuffer = true;
    int sparseRatio = 2, sparseSafe = 10, encodeDepth = 1000, decodeDepth = 1000, precision = 14;

    /// <summary>For NaN and infinity: "off" refuses them, "on" accepts them, "null" writes null.</summary>
    string encodeInvalid = "off", decodeInvalid = "on";

    public static void Open(ScriptHost host)
    {
        host.AddModule("cjson", new JsonModule().Make(isSafe: false));
        host.AddModule("cjson.safe", new JsonModule().Make(isSafe: true));
    }

    LuaTable Make(bool isSafe)
    {
        var module = new LuaTable { ["null"] = nullValue, ["_NAME"] = "cjson", ["_VERSION"] = "2.1" };
        void Add(string name, Func<LuaFunctionExecutionContext, LuaValue> run) =>
            module[name] = new LuaFunction(name, (c, _) => new(c.Return(run(c))));
        void AddGuarded(string name, Func<LuaFunctionExecutionContext, LuaValue> run) => module[name] = new LuaFunction(name, (c, _) =>
        {
            try
            {
                return new(c.Return(run(c)));
            }
            catch (FormatException e)
            {
                return isSafe ? new(c.Return(LuaValue.Nil, e.Message)) : throw new ScriptException(e.Message);
            }
        });

        AddGuarded("encode", c =>
        {
            var text = new StringBuilder();
            Write(text, c.GetArgument(0), 1);
            return text.ToString();
        });
        AddGuarded("decode", c => new Reader(c.GetArgument<string>(0), this).ReadAll());
        Add("new", _ => new JsonModule().Make(isSafe));
        module["encode_sparse_array"] = new LuaFunction("encode_sparse_array", (c, _) =>
        {
            sparseConvert = Option(c, 0, sparseConvert);
            sparseRatio = Option(c, 1, sparseRatio, 0, int.MaxValue);
            sparseSafe = Option(c, 2, sparseSafe, 0, int.MaxValue);
            return new(c.Return(sparseConvert, sparseRatio, sparseSafe));
        });
        Add("encode_max_depth", c => encodeDepth = Option(c, 0, encodeDepth, 1, int.MaxValue));
        Add("decode_max_depth", c => decodeDepth = Option(c, 0, decodeDepth, 1, int.MaxValue));
        Add("encode_number_precision", c => precision = Option(c, 0, precision, 1, 17));
        Add("encode_keep_buffer", c => keepBuffer = Option(c, 0, keepBuffer));
        Add("encode_invalid_numbers", c => Shown(encodeInvalid = Option(c, 0, encodeInvalid, allowsNull: true)));
        Add("decode_invalid_numbers", c => Shown(decodeInvalid = Option(c, 0, decodeInvalid, allowsNull: false)));
        return module;
    }

    static LuaValue Shown(string option) => option == "null" ? "null" : option == "on";

    static bool Option(LuaFunctionExecutionContext c, int index, bool now)
    {
        var value = ScriptCalls.Argument(c, index);
        return value.Type == LuaValueType.Nil ? now : value.TryRead<string>(out var word) ? word == "on" : value.ToBoolean();
    }

    static int Option(LuaFunctionExecutionContext c, int index, int now, int min, int max)
    {
        var value = ScriptCalls.Argument(c, index);
        if (value.Type == LuaValueType.Nil)
            return now;
        var number = value.Read<double>();
        return number >= min && number <= max ? (int)number
            : throw new ScriptException($"expected a whole number from {min} to {max}, got {number}");
    }

    static string Option(LuaFunctionExecutionContext c, int index, string now, bool allowsNull)
    {
        var value = ScriptCalls.Argument(c, index);
        if (value.Type == LuaValueType.Nil)
            return now;
        if (value.TryRead<string>(out var word))
            return word is "on" or "off" || allowsNull && word == "null" ? word
                : throw new ScriptException($"expected on or off, got \"{word}\"");
        return value.ToBoolean() ? "on" : "off";
    }

    void Write(StringBuilder text, LuaValue value, int depth)
    {
        switch (value.Type)
        {
            case LuaValueType.Nil:
                text.Append("null");
                break;
            case LuaValueType.Boolean:
                text.Append(value.Read<bool>() ? "true" : "false");
                break;
            case LuaValueType.Number:
                WriteNumber(text, value.Read<double>());
                break;
            case LuaValueType.String:
                WriteString(text, value.Read<string>());
                break;
            case LuaValueType.Table:
                if (depth > encodeDepth)
                    throw new FormatException($"Cannot serialise, excessive depth ({depth})");
                WriteTable(text, value.Read<LuaTable>(), depth);
                break;
            case LuaValueType.UserData when ReferenceEquals(value.Read<ILuaUserData>(), nullObject):
                text.Append("null");
                break;
            default:
                throw new FormatException($"Cannot serialise {ScriptConvert.Describe(value)}: type not supported");
        }
    }

    void WriteTable(StringBuilder text, LuaTable table, int depth)
    {
        var length = ArrayLength(table);
        if (length > 0)
        {
            text.Append('[');
            for (var i = 1; i <= length; i++)
            {
                if (i > 1)
                    text.Append(',');
                Write(text, table[i], depth + 1);
            }
            text.Append(']');
            return;
        }
        text.Append('{');
        var isFirst = true;
        foreach (var (key, value) in table)
        {
            if (value.Type == LuaValueType.Nil)
                continue;
            if (!isFirst)
                text.Append(',');
            isFirst = false;
            if (key.Type == LuaValueType.Number)
            {
                text.Append('"');
                WriteNumber(text, key.Read<double>());
                text.Append('"');
            }
            else if (key.Type == LuaValueType.String)
                WriteString(text, key.Read<string>());
            else
                throw new FormatException("Cannot serialise table: table key must be a number or string");
            text.Append(':');
            Write(text, value, depth + 1);
        }
        text.Append('}');
    }

    /// <summary>Returns the highest index of an array, or 0 for an object. A sparse array is refused or written as an object.</summary>
    int ArrayLength(LuaTable table)
    {
        int max = 0, count = 0;
        foreach (var (key, value) in table)
        {
            if (value.Type == LuaValueType.Nil)
                continue;
            // Only keys that are numbers count: a text like "101" could be read as one, too.
            var index = key.Type == LuaValueType.Number ? key.Read<double>() : 0;
            if (index < 1 || index != Math.Floor(index) || index > int.MaxValue)
                return 0;
            max = Math.Max(max, (int)index);
            count++;
        }
        if (sparseRatio > 0 && max > count * (long)sparseRatio && max > sparseSafe)
            return sparseConvert ? 0 : throw new FormatException("Cannot serialise table: excessively sparse array");
        return max;
    }

    void WriteNumber(StringBuilder text, double number)
    {
        if (double.IsFinite(number))
        {
            var shown = number.ToString("G" + precision, CultureInfo.InvariantCulture).Replace("E", "e");
            text.Append(shown);
        }
        else if (encodeInvalid == "null")
            text.Append("null");
        else if (encodeInvalid == "on")
            text.Append(double.IsNaN(number) ? "NaN" : number > 0 ? "Infinity" : "-Infinity");
        else
            throw new FormatException("Cannot serialise number: must not be NaN or Infinity");
    }

    static void WriteString(StringBuilder text, string value)
    {
        text.Append('"');
        foreach (var c in value)
            _ = c switch
            {
                '"' => text.Append("\\\""),
                '\\' => text.Append("\\\\"),
                '/' => text.Append("\\/"),
                '\b' => text.Append("\\b"),
                '\f' => text.Append("\\f"),
                '\n' => text.Append("\\n"),
                '\r' => text.Append("\\r"),
                '\t' => text.Append("\\t"),
                < ' ' or '\u007f' => text.Append("\\u").Append(((int)c).ToString("x4")),
                _ => text.Append(c),
            };
        text.Append('"');
    }

    ref struct Reader(string text, JsonModule options)
    {
        int at;

        public LuaValue ReadAll()
        {
            var value = ReadValue(1);
            SkipSpace();
            return at == text.Length ? value : throw Expected("the end");
        }

        LuaValue ReadValue(int depth)
        {
            SkipSpace();
            if (at == text.Length)
                throw Expected("value");
            switch (text[at])
            {
                case '{':
                    return ReadObject(depth);
                case '[':
                    return ReadArray(depth);
                case '"':
                    return ReadString();
                case 't' when Take("true"):
                    return true;
                case 'f' when Take("false"):
                    return false;
                case 'n' when Take("null"):
                    return nullValue;
                default:
                    return ReadNumber();
            }
        }

        LuaValue ReadObject(int depth)
        {
            CheckDepth(depth);
            var table = new LuaTable();
            at++;
            SkipSpace();
            if (Take("}"))
                return table;
            while (true)
            {
                SkipSpace();
                if (at == text.Length || text[at] != '"')
                    throw Expected("object key string");
                var key = ReadString();
                SkipSpace();
                if (!Take(":"))
                    throw Expected("colon");
                table[key] = ReadValue(depth + 1);
                SkipSpace();
                if (Take("}"))
                    return table;
                if (!Take(","))
                    throw Expected("comma or object end");
            }
        }

        LuaValue ReadArray(int depth)
        {
            CheckDepth(depth);
            var table = new LuaTable();
            at++;
            SkipSpace();
            if (Take("]"))
                return table;
            for (var i = 1; ; i++)
            {
                table[i] = ReadValue(depth + 1);
                SkipSpace();
                if (Take("]"))
                    return table;
                if (!Take(","))
                    throw Expected("comma or array end");
            }
        }

        string ReadString()
        {
            var end = ++at;
            while (end < text.Length && text[end] is not ('"' or '\\') && text[end] >= ' ')
                end++;
            if (end < text.Length && text[end] == '"')
            {
                var plain = text[at..end];
                at = end + 1;
                return plain;
            }
            var result = new StringBuilder();
            while (at < text.Length)
            {
                var c = text[at++];
                if (c == '"')
                    return result.ToString();
                if (c < ' ')
                    throw Expected("string without control characters");
                if (c != '\\')
                {
                    result.Append(c);
                    continue;
                }
                if (at == text.Length)
                    break;
                c = text[at++];
                if (c == 'u')
                {
                    if (at + 4 > text.Length || !ushort.TryParse(text.AsSpan(at, 4), NumberStyles.AllowHexSpecifier,
                        CultureInfo.InvariantCulture, out var code))
                        throw Expected("four hexadecimal digits");
                    result.Append((char)code);
                    at += 4;
                }
                else
                    result.Append("\"\\/bfnrt".IndexOf(c) is >= 0 and var escape ? "\"\\/\b\f\n\r\t"[escape]
                        : throw Expected("escape code"));
            }
            throw Expected("string end");
        }

        LuaValue ReadNumber()
        {
            var start = at;
            while (at < text.Length && (char.IsAsciiLetterOrDigit(text[at]) || text[at] is '-' or '+' or '.'))
                at++;
            var word = text.AsSpan(start, at - start);
            if (word.Length > 0 && (char.IsAsciiDigit(word[^1]) || word[^1] == '.')
                && double.TryParse(word, NumberStyles.Float & ~NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number))
                return number;
            var isNegative = word.StartsWith("-");
            var name = isNegative ? word[1..] : word;
            if (options.decodeInvalid == "on")
            {
                if (name.Equals("nan", StringComparison.OrdinalIgnoreCase))
                    return double.NaN;
                if (name.Equals("inf", StringComparison.OrdinalIgnoreCase) || name.Equals("infinity", StringComparison.OrdinalIgnoreCase))
                    return isNegative ? double.NegativeInfinity : double.PositiveInfinity;
            }
            at = start;
            throw Expected("value");
        }

        void CheckDepth(int depth)
        {
            if (depth > options.decodeDepth)
                throw new FormatException($"Found too many nested data structures ({depth}) at character {at + 1}");
        }

        bool Take(string word)
        {
            if (string.CompareOrdinal(text, at, word, 0, word.Length) != 0)
                return false;
            at += word.Length;
            return true;
        }

        void SkipSpace()
        {
            while (at < text.Length && text[at] is (' ' or '\t' or '\n' or '\r'))
                at++;
        }

        readonly FormatException Expected(string what) =>
            new($"Expected {what} but found {(at >= text.Length ? "the end" : $"'{text[at]}'")} at character {at + 1}");
    }
}
