namespace Quillmark.Engine;

using Lua;

/// <summary>Helpers for the parts of "pb": they make functions and classes, and read arguments.</summary>
static class PbLibrary
{
    public static void Add(this LuaTable table, string name, Func<LuaFunctionExecutionContext, int> run) =>
        table[name] = new LuaFunction(name, (c, _) => new(run(c)));

    /// <summary>Makes a table that creates objects when it is called, or its "new". It holds their methods.</summary>
    public static LuaTable MakeClass(string name, Func<ReadOnlySpan<LuaValue>, LuaTable, ILuaUserData> create)
    {
        var methods = new LuaTable();
        var metatable = new LuaTable { ["__index"] = methods, ["__name"] = name };
        metatable.Add("__tostring", c => c.Return($"{name}: {c.GetArgument(0).GetHashCode():x8}"));
        metatable.Add("__len", static c => c.Return(Bytes(c.Arguments, 0).Length));
        methods.Add("new", c => c.Return(LuaValue.FromUserData(create(c.Arguments, metatable))));
        methods.Metatable = new LuaTable();
        methods.Metatable.Add("__call", c => c.Return(LuaValue.FromUserData(create(c.Arguments[1..], metatable))));
        return methods;
    }

    public static LuaValue At(this ReadOnlySpan<LuaValue> values, int index) => index < values.Length ? values[index] : LuaValue.Nil;

    /// <summary>Returns the bytes of a text, a buffer or a slice.</summary>
    public static byte[] Bytes(ReadOnlySpan<LuaValue> values, int index) =>
        ScriptBytes.Of(values.At(index)) ?? throw WireValues.Unfit("string", values.At(index));

    /// <summary>Returns the whole number at an index, or another one if there is none.</summary>
    public static int Whole(ReadOnlySpan<LuaValue> values, int index, int otherwise) =>
        values.At(index).Type == LuaValueType.Nil ? otherwise
            : (int)Math.Clamp(WireValues.ToLong(values[index]), int.MinValue, int.MaxValue);

    /// <summary>Returns the range between two positions as scripts count them: from 1, or from the end if negative.</summary>
    public static Range Range(ReadOnlySpan<LuaValue> values, int index, int length)
    {
        var (from, to) = (Whole(values, index, 1), Whole(values, index + 1, -1));
        var start = Math.Clamp(from < 0 ? length + from : from - 1, 0, length);
        return start..Math.Clamp(to < 0 ? length + to + 1 : to, start, length);
    }
}
