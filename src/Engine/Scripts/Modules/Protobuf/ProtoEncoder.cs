namespace Quillmark.Engine;

using Lua;

/// <summary>Writes a script's table as a message: the fields that its type knows, by number.</summary>
sealed class ProtoEncoder(ProtoState state, WireWriter writer)
{
    int depth;

    public void Write(ProtoType type, LuaValue message, ProtoField? holder = null)
    {
        var table = TableOf(Hooked(type, message), holder);
        if (++depth > WireReader.Deepest)
            throw new ScriptException($"messages nested too deep in type '{type.Name}'");
        foreach (var field in type.Fields)
        {
            if (!table.TryGetValue(field.Key, out var value) || value.Type == LuaValueType.Nil || !field.IsUsable)
                continue;
            if (field.IsMap)
                WriteMap(field, TableOf(value, field));
            else if (!field.IsRepeated)
                WriteField(field, value, SkipsNothing(field));
            else if (field.IsPacked)
                WritePacked(field, TableOf(value, field));
            else
                for (var (i, list) = (1, TableOf(value, field)); list[i] is { Type: not LuaValueType.Nil } item; i++)
                    WriteField(field, item);
        }
        depth--;
    }

    void WriteMap(ProtoField field, LuaTable map)
    {
        var (keyField, valueField) = (field.Type!.Find(1), field.Type.Find(2));
        foreach (var (key, value) in map)
        {
            if (value.Type == LuaValueType.Nil || keyField == null || valueField == null)
                continue;
            writer.Tag(field.Number, Wire.Bytes);
            var start = writer.Length;
            WriteField(keyField, key);
            WriteField(valueField, value);
            writer.LengthSince(start);
        }
    }

    /// <summary>Whether zero and empty values are left out: a reader can't tell them from absent ones.</summary>
    bool SkipsNothing(ProtoField field) => !field.HasPresence && !state.EncodeDefaults;

    void WritePacked(ProtoField field, LuaTable list)
    {
        if (list[1].Type == LuaValueType.Nil && SkipsNothing(field))
            return;
        writer.Tag(field.Number, Wire.Bytes);
        var start = writer.Length;
        for (var i = 1; list[i] is { Type: not LuaValueType.Nil } item; i++)
            WriteValue(field, item);
        writer.LengthSince(start);
    }

    void WriteField(ProtoField field, LuaValue value, bool skipsZero = false)
    {
        var before = writer.Length;
        writer.Tag(field.Number, field.Wire);
        var start = writer.Length;
        WriteValue(field, value);
        // Zeros of any kind and empty texts consist only of zero bytes.
        if (skipsZero && !writer.Written[start..].ContainsAnyExcept((byte)0))
            writer.CutTo(before);
    }

    void WriteValue(ProtoField field, LuaValue value)
    {
        if (field.Kind == ProtoKind.Message)
        {
            var start = writer.Length;
            Write(field.Type!, value, field);
            writer.LengthSince(start);
        }
        else if (field.Kind == ProtoKind.Enum)
            WriteEnum(field, field.Type == null ? value : Hooked(field.Type, value));
        else
            WireValues.Write(writer, field.Kind, value, field);
    }

    void WriteEnum(ProtoField field, LuaValue value)
    {
        if (value.Type == LuaValueType.String && !value.Read<string>().StartsWith('#'))
            value = field.Type?.Find(value.Read<string>())?.Number
                ?? throw new ScriptException($"can not encode unknown enum '{value}' at field '{field.Name}'");
        if (value.Type is not (LuaValueType.Number or LuaValueType.String))
            throw new ScriptException($"number/string expected at field '{field.Name}', got {ScriptConvert.Describe(value)}");
        WireValues.Write(writer, ProtoKind.Enum, value, field);
    }

    LuaValue Hooked(ProtoType type, LuaValue value) => state.UseEncodeHooks ? state.RunHook(type.EncodeHook, value) : value;

    static LuaTable TableOf(LuaValue value, ProtoField? field) => value.Type == LuaValueType.Table ? value.Read<LuaTable>()
        : throw new ScriptException(
            $"table expected{(field == null ? "" : $" at field '{field.Name}'")}, got {ScriptConvert.Describe(value)}");
}
