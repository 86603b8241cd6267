namespace Quillmark.Engine;

using System.Runtime.CompilerServices;
using Lua;

/// <summary>Reads messages into scripts' tables.</summary>
sealed class ProtoDecoder(ProtoState state)
{
    /// <summary>Maximum number of fields in decoded messages: with default values, a few bytes can stand for millions.</summary>
    const int MostFields = 5_000_000;

    int fields;

    /// <summary>Reads a message; returns its table, or what its hook makes of it.</summary>
    public LuaValue Read(WireReader reader, ProtoType type, LuaTable? into = null)
    {
        var table = into ?? NewMessage(type);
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
                // A message may come in several pieces, which are merged.
                table[field.Key] = field.Kind != ProtoKind.Message ? ReadValue(ref reader, field)
                    : Read(reader.Part(), field.Type!, table[field.Key].TryRead<LuaTable>(out var begun) ? begun : null);
                if (field.OneOf is { } group)
                    table[group.Name] = field.Key;
            }
        }
        return Hooked(type, table);
    }

    /// <summary>Creates the table of a message, with its default values.</summary>
    LuaTable NewMessage(ProtoType type)
    {
        if ((fields += type.Fields.Length) > MostFields)
            throw new ScriptException($"message too big in type '{type.Name}'");
        var table = new LuaTable(0, type.Fields.Length);
        var mode = state.DefaultValues != DefaultValues.Auto ? state.DefaultValues
            : type.IsProto3 ? DefaultValues.Copied : DefaultValues.None;
        var defaults = mode == DefaultValues.None ? null : ProtoDefaults.Of(state, type);
        if (mode == DefaultValues.Metatable)
        {
            table.Metatable = defaults;
            if (!defaults!.ContainsKey("__index"))
                defaults["__index"] = defaults;
        }
        type.IsBeingFilled = true;
        try
        {
            foreach (var field in type.Fields)
                if (field.IsRepeated)
                {
                    if (defaults != null || state.DecodeEmptyArrays)
                        table[field.Key] = NewContainer(field);
                }
                else if (field.Kind == ProtoKind.Message)
                {
                    if (!state.DecodeEmptyMessages || field is not { OneOf: null, Type: { IsLoaded: true, IsBeingFilled: false } inner })
                        continue;
                    RuntimeHelpers.EnsureSufficientExecutionStack();
                    table[field.Key] = NewMessage(inner);
                }
                else if (mode == DefaultValues.Copied && defaults!.TryGetValue(field.Key, out var value))
                    table[field.Key] = value;
        }
        finally
        {
            type.IsBeingFilled = false;
        }
        return table;
    }

    LuaTable NewContainer(ProtoField field) => new() { Metatable = field.IsMap ? state.MapDefaults : state.ArrayDefaults };

    /// <summary>Reads a value of a repeated field. Numbers may be packed or single, whatever the description says.</summary>
    void ReadRepeated(ref WireReader reader, ProtoField field, Wire wire, int start, LuaTable message)
    {
        if (!message[field.Key].TryRead<LuaTable>(out var list))
            message[field.Key] = list = NewContainer(field);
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

    /// <summary>Reads a map's entry: a message of a key and a value. A missing one is zero, or empty.</summary>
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
