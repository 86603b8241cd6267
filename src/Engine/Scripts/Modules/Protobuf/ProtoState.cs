namespace Quillmark.Engine;

using Lua;

enum DefaultValues
{
    /// <summary>Copied in version 3, none in version 2.</summary>
    Auto,
    None,
    Copied,
    Metatable,
}

/// <summary>The types that scripts have loaded, and their options. Scripts may keep several states and switch between them.</summary>
sealed class ProtoState(ScriptHost host) : ILuaUserData
{
    readonly Dictionary<string, ProtoType> types = new(StringComparer.Ordinal);

    public ScriptHost Host => host;

    public bool EnumAsValue { get; private set; }
    public LongNumbers LongNumbers { get; private set; }
    public DefaultValues DefaultValues { get; private set; }
    public bool UseDecodeHooks { get; private set; }
    public bool UseEncodeHooks { get; private set; }
    public bool EncodeDefaults { get; private set; }
    public bool DecodeEmptyArrays { get; private set; }
    public bool DecodeEmptyMessages { get; private set; }

    /// <summary>Metatables of all decoded arrays and maps.</summary>
    public LuaTable? ArrayDefaults { get; set; }
    public LuaTable? MapDefaults { get; set; }

    public IEnumerable<ProtoType> Types => types.Values.Where(static type => type.IsLoaded);

    LuaTable? ILuaUserData.Metatable { get; set; }

    Span<LuaValue> ILuaUserData.UserValues => default;

    /// <summary>Returns a loaded type, or null. The name's leading dot may be left out.</summary>
    public ProtoType? Find(string name) => types.GetValueOrDefault(name.TrimStart('.')) is { IsLoaded: true } type ? type : null;

    /// <summary>Returns the type of this name, and creates it when it is first mentioned.</summary>
    public ProtoType Declare(string name)
    {
        var key = name.TrimStart('.');
        return types.TryGetValue(key, out var known) ? known : types[key] = new ProtoType("." + key);
    }

    public void Clear() => types.Clear();

    /// <summary>Returns the hook's result for a value, or the value itself if there is none.</summary>
    public LuaValue RunHook(LuaValue hook, LuaValue value) =>
        hook.Type != LuaValueType.Nil && host.RunRaw(hook, [value]) is [{ Type: not LuaValueType.Nil } other, ..] ? other : value;

    public void SetOption(string option)
    {
        switch (option)
        {
            case "enum_as_name" or "enum_as_value":
                EnumAsValue = option == "enum_as_value";
                break;
            case "int64_as_number":
                LongNumbers = LongNumbers.Number;
                break;
            case "int64_as_string":
                LongNumbers = LongNumbers.Text;
                break;
            case "int64_as_hexstring":
                LongNumbers = LongNumbers.Hex;
                break;
            case "auto_default_values":
                DefaultValues = DefaultValues.Auto;
                break;
            case "no_default_values":
                DefaultValues = DefaultValues.None;
                break;
            case "use_default_values":
                DefaultValues = DefaultValues.Copied;
                break;
            case "use_default_metatable":
                DefaultValues = DefaultValues.Metatable;
                break;
            case "enable_hooks" or "disable_hooks":
                UseDecodeHooks = option == "enable_hooks";
                break;
            case "enable_enchooks" or "disable_enchooks":
                UseEncodeHooks = option == "enable_enchooks";
                break;
            case "encode_default_values" or "no_encode_default_values":
                EncodeDefaults = option == "encode_default_values";
                break;
            case "decode_default_array" or "no_decode_default_array":
                DecodeEmptyArrays = option == "decode_default_array";
                break;
            case "decode_default_message" or "no_decode_default_message":
                DecodeEmptyMessages = option == "decode_default_message";
                break;
            case "encode_order" or "no_encode_order":
                // Without effect: fields are always written in the order of their numbers.
                break;
            default:
                throw new ScriptException($"invalid option '{option}'");
        }
        // Default values depend on the options.
        foreach (var type in types.Values)
            type.OwnDefaults = null;
    }
}
