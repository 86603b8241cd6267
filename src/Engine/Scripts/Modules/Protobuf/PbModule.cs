namespace Quillmark.Engine;

using Lua;

/// <summary>"pb": encodes and decodes protocol buffers, versions 2 and 3.</summary>
sealed class PbModule(ScriptHost host)
{
    ProtoState state = new(host);

    public LongNumbers LongNumbers => state.LongNumbers;

    public static void Open(ScriptHost host)
    {
        var module = new PbModule(host);
        var pb = new LuaTable();
        module.AddMessages(pb);
        module.AddTypes(pb);
        module.AddSettings(pb);
        host.AddModule("pb", pb);
        host.AddModule("pb.buffer", PbBuffer.Open());
        host.AddModule("pb.slice", PbSlice.Open(module));
        host.AddModule("pb.conv", PbConv.Open(module));
    }

    void AddMessages(LuaTable pb)
    {
        pb.Add("load", Load);
        pb.Add("encode", c => c.Return(Into(c.Arguments.At(2), Encode(TypeOf(c), c.GetArgument(1)))));
        pb.Add("decode", c => c.Return(
            Decode(TypeOf(c), c.Arguments.At(1), c.Arguments.At(2).TryRead<LuaTable>(out var into) ? into : null)));
        // Packs a message's values in the order of their fields. A name that is no type is a format for single values.
        pb.Add("pack", c =>
        {
            var name = c.GetArgument<string>(0);
            if (state.Find(name) is not { } type)
                return c.Return(PbFormat.Pack(name, c.Arguments[1..]));
            var (message, first) = (new LuaTable(), c.Arguments.At(1).TryRead<PbBuffer>(out _) ? 2 : 1);
            for (var i = 0; i < type.Fields.Length; i++)
                message[type.Fields[i].Key] = c.Arguments.At(first + i);
            return c.Return(Into(c.Arguments.At(1), Encode(type, message)));
        });
        pb.Add("unpack", c =>
        {
            var (data, name) = (c.GetArgument(0), c.GetArgument(1));
            // Some scripts name the type first, as for "decode".
            if (data.TryRead<string>(out var first) && state.Find(first) != null && state.Find(name.ToString()) == null)
                (data, name) = (name, data);
            if (state.Find(name.ToString()) is not { } type)
                return c.Return(PbFormat.Unpack(PbLibrary.Bytes(c.Arguments, 0), c.GetArgument<string>(1), c.Arguments[2..], LongNumbers));
            var message = Decode(type, data).Read<LuaTable>();
            return c.Return([.. type.Fields.Select(field => message[field.Key])]);
        });
        pb.Add("tohex", PbBuffer.ToHex);
        pb.Add("fromhex", static c => c.Return(ScriptBytes.ToText(Convert.FromHexString(string.Concat(
            c.GetArgument<string>(0).Where(static digit => !char.IsWhiteSpace(digit)))))));
        pb.Add("result", PbBuffer.Result);
    }

    void AddTypes(LuaTable pb)
    {
        pb.Add("types", c => c.Return(Iterate(state.Types, Describe)));
        pb.Add("type", c => c.Return(Describe(state.Find(c.GetArgument<string>(0)))));
        pb.Add("fields", c => c.Return(Iterate(state.Find(c.GetArgument<string>(0))?.Fields ?? [], Describe)));
        pb.Add("field", c => c.Return(Describe(FieldOf(c))));
        pb.Add("enum", c => c.Return(FieldOf(c) is not { } value ? LuaValue.Nil
            : c.GetArgument(1).Type == LuaValueType.Number ? value.Key : value.Number));
        pb.Add("typefmt", c =>
        {
            var word = c.GetArgument<string>(0);
            if (state.Find(word) is { } type)
                return c.Return(type.IsEnum ? "v" : "message");
            var kind = word.Length == 1 ? ProtoKinds.ByLetter(word[0]) : ProtoKinds.ByName(word);
            return c.Return(kind == ProtoKind.None ? throw new ScriptException($"there is no type '{word}'")
                : word.Length == 1 ? kind.Name() : kind.Letter().ToString());
        });
        pb.Add("clear", c =>
        {
            if (c.Arguments.At(0).Type == LuaValueType.Nil)
                state.Clear();
            else if (c.Arguments.At(1).Type == LuaValueType.Nil)
                state.Find(c.GetArgument<string>(0))?.Unload();
            else if (FieldOf(c) is { } field)
                state.Find(c.GetArgument<string>(0))!.Remove(field);
            return c.Return();
        });
    }

    void AddSettings(LuaTable pb)
    {
        pb.Add("option", c =>
        {
            state.SetOption(c.GetArgument<string>(0));
            return c.Return();
        });
        pb.Add("state", c =>
        {
            var before = LuaValue.FromUserData(state);
            if (c.ArgumentCount > 0)
                state = c.GetArgument(0).Type == LuaValueType.Nil ? new ProtoState(host) : c.GetArgument<ProtoState>(0);
            return c.Return(before);
        });
        pb.Add("defaults", c => c.Return(Defaults(c)));
        pb.Add("hook", c => Hook(c, ref TypeOf(c).DecodeHook));
        pb.Add("encode_hook", c => Hook(c, ref TypeOf(c).EncodeHook));
    }

    /// <summary>Loads a compiled descriptor set; returns whether it was valid, and the position reached.</summary>
    int Load(LuaFunctionExecutionContext c)
    {
        var data = PbLibrary.Bytes(c.Arguments, 0);
        try
        {
            // Tried in a separate state first: a damaged set must not be loaded in part.
            new ProtoLoader(new ProtoState(host)).Read(new WireReader(data));
            new ProtoLoader(state).Read(new WireReader(data));
            return c.Return(true, data.Length + 1);
        }
        catch (WireException e)
        {
            return c.Return(false, e.At + 1);
        }
    }

    ReadOnlySpan<byte> Encode(ProtoType type, LuaValue message)
    {
        var writer = new WireWriter();
        new ProtoEncoder(state, writer).Write(type, message);
        return writer.Written;
    }

    /// <summary>Appends the bytes to a buffer and returns it; without one, returns them as text.</summary>
    static LuaValue Into(LuaValue buffer, ReadOnlySpan<byte> bytes)
    {
        if (!buffer.TryRead<PbBuffer>(out var known))
            return ScriptBytes.ToText(bytes);
        known.Writer.Raw(bytes);
        return buffer;
    }

    LuaValue Decode(ProtoType type, LuaValue data, LuaTable? into = null)
    {
        var bytes = data.Type == LuaValueType.Nil ? [] : ScriptBytes.Of(data) ?? throw WireValues.Unfit("string", data);
        return new ProtoDecoder(state).Read(new WireReader(bytes), type, into);
    }

    /// <summary>Returns the defaults of a type, or of all arrays or maps, and replaces them if there is another argument.</summary>
    LuaTable Defaults(LuaFunctionExecutionContext c)
    {
        var given = c.Arguments.At(1).TryRead<LuaTable>(out var table) ? table : null;
        var isSet = c.ArgumentCount > 1;
        LuaTable before;
        switch (c.GetArgument<string>(0))
        {
            case ['*', 'a', ..]:
                before = state.ArrayDefaults ??= new LuaTable();
                state.ArrayDefaults = isSet ? given : before;
                return before;
            case ['*', 'm', ..]:
                before = state.MapDefaults ??= new LuaTable();
                state.MapDefaults = isSet ? given : before;
                return before;
            default:
                var type = TypeOf(c);
                before = ProtoDefaults.Of(state, type);
                if (isSet)
                    (type.GivenDefaults, type.OwnDefaults) = (given, null);
                return before;
        }
    }

    ProtoType TypeOf(LuaFunctionExecutionContext c) =>
        state.Find(c.GetArgument<string>(0)) ?? throw new ScriptException($"type '{c.GetArgument<string>(0)}' does not exists");

    /// <summary>Returns the field that the arguments name or number.</summary>
    ProtoField? FieldOf(LuaFunctionExecutionContext c) => state.Find(c.GetArgument<string>(0)) is not { } type ? null
        : c.GetArgument(1).Type == LuaValueType.Number ? type.Find((int)c.GetArgument<double>(1)) : type.Find(c.GetArgument<string>(1));

    /// <summary>Returns the current hook, and sets another one if it is given.</summary>
    static int Hook(LuaFunctionExecutionContext c, ref LuaValue hook)
    {
        var before = hook;
        if (c.ArgumentCount > 1)
            hook = c.GetArgument(1) is { Type: LuaValueType.Function or LuaValueType.Nil } given ? given
                : throw new ScriptException($"function expected, got {ScriptConvert.Describe(c.GetArgument(1))}");
        return c.Return(before);
    }

    static LuaValue[] Describe(ProtoType? type) => type == null ? [LuaValue.Nil]
        : [type.Name, type.BaseName, type.IsEnum ? "enum" : type.IsMap ? "map" : "message"];

    static LuaValue[] Describe(ProtoField? field) => field == null ? [LuaValue.Nil] :
    [
        field.Name, field.Number, field.Type?.Name ?? field.Kind.Name(), field.Default ?? LuaValue.Nil,
        field.IsPacked ? "packed" : field.IsRepeated ? "repeated" : "optional",
        .. field.OneOf is { } group ? new LuaValue[] { group.Name, group.Index } : [],
    ];

    static LuaValue Iterate<T>(IEnumerable<T> things, Func<T, LuaValue[]> describe)
    {
        // Scripts may load or clear types meanwhile: the queue keeps all that were there.
        var left = new Queue<T>(things);
        return new LuaFunction("next", (c, _) => new(left.TryDequeue(out var next) ? c.Return(describe(next)) : c.Return(LuaValue.Nil)));
    }
}
