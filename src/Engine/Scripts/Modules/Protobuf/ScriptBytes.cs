namespace Quillmark.Engine;

using System.Text;
using Lua;

/// <summary>A script's object that stands for bytes.</summary>
interface IScriptBytes
{
    byte[] Bytes { get; }
}

/// <summary>Scripts hold bytes as text, one in each character.</summary>
public static class ScriptBytes
{
    public static string ToText(ReadOnlySpan<byte> bytes) => Encoding.Latin1.GetString(bytes);

    /// <summary>Returns the bytes of a text; one with characters above 255 becomes UTF-8.</summary>
    public static byte[] ToBytes(string text) =>
        (text.AsSpan().ContainsAnyExceptInRange('\0', '\u00FF') ? Encoding.UTF8 : Encoding.Latin1).GetBytes(text);

    /// <summary>Returns the bytes that a value stands for, or null.</summary>
    internal static byte[]? Of(LuaValue value) => value.Type switch
    {
        LuaValueType.String => ToBytes(value.Read<string>()),
        LuaValueType.Number => ToBytes(value.ToString()),
        LuaValueType.UserData => (value.Read<ILuaUserData>() as IScriptBytes)?.Bytes,
        _ => null,
    };
}
