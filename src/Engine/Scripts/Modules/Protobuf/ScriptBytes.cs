namespace Quillmark.Engine;

using System.Text;
using Lua;

/// <summary>Something in a script's hand that stands for bytes.</summary>
interface IScriptBytes
{
    byte[] Bytes { get; }
}

/// <summary>Scripts hold bytes as text, one in each character.</summary>
public static class ScriptBytes
{
    public static string ToText(ReadOnlySpan<byte> bytes) => Encoding.Latin1.GetString(bytes);

    /// <summary>Words with characters that are no bytes become UTF-8.</summary>
    public static byte[] ToBytes(string text) =>
        (text.AsSpan().ContainsAnyExceptInRange('\0', '\u00FF') ? Encoding.UTF8 : Encoding.Latin1).GetBytes(text);

    /// <summary>Null for what stands for no bytes.</summary>
    internal static byte[]? Of(LuaValue value) => value.Type switch
    {
        LuaValueType.String => ToBytes(value.Read<string>()),
        LuaValueType.Number => ToBytes(value.ToString()),
        LuaValueType.UserData => (value.Read<ILuaUserData>() as IScriptBytes)?.Bytes,
        _ => null,
    };
}
