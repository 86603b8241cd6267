namespace Quillmark.Engine;

using System.Globalization;
using System.Text;
using Lua;

/// <summary>string.format for older scripts: integer formats cut off a fraction instead of refusing the number.</summary>
static class TextFormat
{
    public static LuaFunction Make(ScriptHost host)
    {
        var tostring = host.Globals["tostring"];
        return new("format", (c, _) =>
        {
            var format = c.GetArgument<string>(0);
            var text = new StringBuilder(format.Length + 16);
            var next = 1;
            for (var i = 0; i < format.Length; i++)
            {
                if (format[i] != '%')
                    text.Append(format[i]);
                else if (++i < format.Length && format[i] == '%')
                    text.Append('%');
                else
                {
                    var place = Place.Read(format, ref i);
                    if (next >= c.ArgumentCount)
                        throw new ScriptException($"format \"{format}\" needs more than {c.ArgumentCount - 1} values");
                    var value = c.GetArgument(next);
                    if (place.Kind == 's' && value.Type is not (LuaValueType.String or LuaValueType.Number))
                        value = host.RunRaw(tostring, [value])[0];
                    text.Append(place.Write(value, next++));
                }
            }
            return new(c.Return(text.ToString()));
        });
    }

    readonly record struct Place(char Kind, string Flags, int Width, int Precision)
    {
        public static Place Read(string format, ref int at)
        {
            var start = at;
            while (at < format.Length && "-+ #0".Contains(format[at]))
                at++;
            var flags = format[start..at];
            var width = ReadNumber(format, ref at);
            var precision = -1;
            if (at < format.Length && format[at] == '.')
            {
                at++;
                precision = ReadNumber(format, ref at);
            }
            return at < format.Length && "diucoxXeEfgGqs".Contains(format[at]) ? new Place(format[at], flags, width, precision)
                : throw new ScriptException($"format \"{format}\" has an unknown place at character {start + 1}");
        }

        static int ReadNumber(string format, ref int at)
        {
            var number = 0;
            for (; at < format.Length && char.IsAsciiDigit(format[at]); at++)
                number = Math.Min(99, number * 10 + format[at] - '0');
            return number;
        }

        public string Write(LuaValue value, int index)
        {
            if (Kind == 'q')
                return Quote(value.ToString());
            if (Kind == 's')
            {
                var shown = value.ToString();
                return Pad(Precision >= 0 && Precision < shown.Length ? shown[..Precision] : shown, isNumber: false);
            }
            if (!value.TryRead<double>(out var number) && !(value.TryRead<string>(out var digits)
                && double.TryParse(digits, NumberStyles.Float, CultureInfo.InvariantCulture, out number)))
                throw new ScriptException($"value {index} of format: expected a number, got {ScriptConvert.Describe(value)}");
            if (Kind == 'c')
                return Pad(((char)(int)number).ToString(), isNumber: false);
            if (!double.IsFinite(number))
                return Pad(double.IsNaN(number) ? "nan" : number > 0 ? "inf" : "-inf", isNumber: false);
            var text = Kind switch
            {
                'd' or 'i' or 'u' => Whole((Math.Truncate(number) + 0d).ToString("F0", CultureInfo.InvariantCulture)),
                'x' => Whole(((long)number).ToString("x")),
                'X' => Whole(((long)number).ToString("X")),
                'o' => Whole(Convert.ToString((long)number, 8)),
                'f' => number.ToString("F" + Digits, CultureInfo.InvariantCulture),
                'e' or 'E' => Exponential(number, Digits),
                _ => General(number),
            };
            if (text[0] != '-' && Kind is not ('x' or 'X' or 'o' or 'u'))
                text = Flags.Contains('+') ? "+" + text : Flags.Contains(' ') ? " " + text : text;
            return Pad(char.IsUpper(Kind) ? text.ToUpperInvariant() : text, isNumber: true);
        }

        int Digits => Precision < 0 ? 6 : Precision;

        string Whole(string digits) => Precision <= 0 ? digits
            : digits[0] == '-' ? "-" + digits[1..].PadLeft(Precision, '0') : digits.PadLeft(Precision, '0');

        static string Exponential(double number, int digits) =>
            number.ToString(digits == 0 ? "0e+00" : "0." + new string('0', digits) + "e+00", CultureInfo.InvariantCulture);

        string General(double number)
        {
            var digits = Math.Max(1, Digits);
            var exponential = Exponential(number, digits - 1);
            var exponentAt = exponential.IndexOf('e');
            var exponent = int.Parse(exponential.AsSpan(exponentAt + 1), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
            if (exponent >= -4 && exponent < digits)
                return Trim(number.ToString("F" + (digits - 1 - exponent), CultureInfo.InvariantCulture));
            return Trim(exponential[..exponentAt]) + exponential[exponentAt..];
        }

        string Trim(string number) => Flags.Contains('#') || !number.Contains('.') ? number : number.TrimEnd('0').TrimEnd('.');

        string Pad(string text, bool isNumber)
        {
            if (text.Length >= Width)
                return text;
            if (Flags.Contains('-'))
                return text.PadRight(Width);
            if (!isNumber || !Flags.Contains('0'))
                return text.PadLeft(Width);
            var sign = text[0] is '-' or '+' or ' ' ? 1 : 0;
            return text[..sign] + text[sign..].PadLeft(Width - sign, '0');
        }

        static string Quote(string text) =>
            $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"").Replace("\n", "\\\n").Replace("\r", "\\r").Replace("\0", "\\000")}\"";
    }
}
