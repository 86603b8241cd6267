namespace Quillmark.Engine;

using Lua;

/// <summary>Reads messages into scripts' tables.</summary>
sealed class ProtoDecoder(ProtoState state)
{
    /// <summary>What a hook makes of the message, or else its table.</summary>
    public LuaValue Read(WireReader reader, ProtoType type, LuaTable? into = null)
    {
        var table = into ?? ProtoDefaults.NewMessage(state, type);
        while (reader.HasMore)
        {
            var start = reader.At;
            var number = reader.Tag(out var wire);
            if (type.Find(number) is not { IsUsable: true } field)
                reader.Skip(wire, number);
            else if (field.IsRepeated)
                ReadRepeated(ref reader, field, wire, start, table);
            else if (wire != field.Wire)
                throw Mismatch(field, wire, start);
            else
            {
                // A message may come in several pieces.
                table[field.Key] = field.Kind != ProtoKind.Message ? ReadValue(ref reader, field)
                    : Read(reader.Part(), field.Type!, table[field.Key].TryRead<LuaTable>(out var begun) ? begun : null);
                if (field.OneOf is { } group)
                    table[group.Name] = field.Key;
            }
        }
        return Hooked(type, table);
    }

    /// <summary>Numbers may come in one piece or one by one, whatever their description says.</summary>
    void ReadRepeated(ref WireReader reader, ProtoField field, Wire wire, int start, LuaTable message)
    {
        if (!message[field.Key].TryRead<LuaTable>(out var list))
            message[field.Key] = list = ProtoDefaults.NewContainer(state, field);
        if (wire != Wire.Bytes && wire != field.Wire)
            throw Mismatch(field, wire, start);
        if (field.IsMap)
            ReadEntry(reader.Part(), field.Type!, list);
        else if (field.Kind == ProtoKind.Message)
            list[list.ArrayLength + 1] = Read(reader.Part(), field.Type!);
        else if (wire == field.Wire)
            list[list.ArrayLength + 1] = ReadValue(ref reader, field);
        else
            for (var packed = reader.Part(); packed.HasMore;)
                list[list.ArrayLength + 1] = ReadValue(ref packed, field);
    }

    /// <summary>An entry is a message of a key and a value. What it leaves out is zero, or empty.</summary>
    void ReadEntry(WireReader reader, ProtoType type, LuaTable map)
    {
        var entry = new LuaTable();
        Read(reader, type, entry);
        map[Part("key")] = Part("value");

        LuaValue Part(string name) => entry[name] is { Type: not LuaValueType.Nil } read ? read
            : type.Find(name) is not { } field ? throw new ScriptException($"type '{type.Name}' has no field '{name}'")
            : field is { Kind: ProtoKind.Message, IsUsable: true } ? Read(new WireReader([]), field.Type!)
            : ProtoDefaults.Of(state, field, hasZero: true);
    }

    LuaValue ReadValue(ref WireReader reader, ProtoField field)
    {
        var value = WireValues.Read(ref reader, field.Kind, state.LongNumbers);
        if (field.Kind != ProtoKind.Enum || field.Type is not { } type)
            return value;
        return Hooked(type, !state.EnumAsValue && type.Find((int)value.Read<double>()) is { } name ? name.Key : value);
    }

    LuaValue Hooked(ProtoType type, LuaValue value) => state.UseDecodeHooks ? state.RunHook(type.DecodeHook, value) : value;

    static WireException Mismatch(ProtoField field, Wire wire, int at) => new($"type mismatch for field '{field.Name}'", at,
        $", {field.Wire.Name()} expected for type {field.Kind.Name()}, got {wire.Name()}");
}
