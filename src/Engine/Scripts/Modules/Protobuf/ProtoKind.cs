namespace Quillmark.Engine;

/// <summary>Kinds of values, numbered as in descriptors.</summary>
enum ProtoKind
{
    None, Double, Float, Int64, UInt64, Int32, Fixed64, Fixed32, Bool, String, Group, Message, Bytes, UInt32, Enum,
    SFixed32, SFixed64, SInt32, SInt64,
}

static class ProtoKinds
{
    /// <summary>The letter of each kind in the formats for single values.</summary>
    const string letters = "?FfIUiXxbtgSsuvyYjJ";

    static readonly string[] wires = ["varint", "64bit", "bytes", "gstart", "gend", "32bit"];
    static readonly string[] names = [.. Enum.GetNames<ProtoKind>().Select(static name => name.ToLowerInvariant())];

    public static string Name(this ProtoKind kind) => names[(int)kind];

    public static string Name(this Wire wire) => wires[(int)wire];

    public static char Letter(this ProtoKind kind) => letters[(int)kind];

    /// <summary>Returns a kind by its name, or by the name of its wire type.</summary>
    public static ProtoKind ByName(string name) => name switch
    {
        "varint" => ProtoKind.Enum,
        "64bit" => ProtoKind.Fixed64,
        "32bit" => ProtoKind.Fixed32,
        _ => (ProtoKind)Math.Max(0, Array.IndexOf(names, name)),
    };

    /// <summary>Returns a kind by its letter, or None if it has another meaning.</summary>
    public static ProtoKind ByLetter(char letter) => letter switch
    {
        'v' => ProtoKind.UInt64,
        'd' => ProtoKind.Fixed32,
        'q' => ProtoKind.Fixed64,
        '?' => ProtoKind.None,
        _ => (ProtoKind)Math.Max(0, letters.IndexOf(letter)),
    };

    public static Wire Wire(this ProtoKind kind) => kind switch
    {
        ProtoKind.Double or ProtoKind.Fixed64 or ProtoKind.SFixed64 => Engine.Wire.Fixed64,
        ProtoKind.Float or ProtoKind.Fixed32 or ProtoKind.SFixed32 => Engine.Wire.Fixed32,
        ProtoKind.String or ProtoKind.Bytes or ProtoKind.Message => Engine.Wire.Bytes,
        ProtoKind.Group => Engine.Wire.GroupStart,
        _ => Engine.Wire.Varint,
    };
}
