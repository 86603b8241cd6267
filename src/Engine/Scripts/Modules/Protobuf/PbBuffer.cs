namespace Quillmark.Engine;

using Lua;

/// <summary>"pb.buffer": a buffer of bytes that grows.</summary>
sealed class PbBuffer(LuaTable metatable) : ILuaUserData, IScriptBytes
{
    public WireWriter Writer { get; } = new();

    public byte[] Bytes => Writer.Written.ToArray();

    public LuaTable? Metatable { get; set; } = metatable;

    public Span<LuaValue> UserValues => default;

    public static LuaTable Open()
    {
        var methods = PbLibrary.MakeClass("pb.Buffer", static (texts, metatable) =>
        {
            var buffer = new PbBuffer(metatable);
            buffer.Reset(texts);
            return buffer;
        });
        methods.Add("reset", static c => c.Return(c.GetArgument<PbBuffer>(0).Reset(c.Arguments[1..])));
        methods.Add("delete", static c => c.Return(c.GetArgument<PbBuffer>(0).Reset([])));
        methods.Add("pack", static c =>
        {
            // Without a buffer, the packed bytes are returned.
            if (c.GetArgument(0).TryRead<string>(out var format))
                return c.Return(PbFormat.Pack(format, c.Arguments[1..]));
            var buffer = c.GetArgument<PbBuffer>(0);
            PbFormat.Pack(buffer.Writer, c.GetArgument<string>(1), c.Arguments[2..]);
            return c.Return(LuaValue.FromUserData(buffer));
        });
        methods.Add("result", Result);
        methods.Add("tohex", ToHex);
        return methods;
    }

    /// <summary>Returns the bytes of a text, buffer or slice: all, or a range.</summary>
    public static int Result(LuaFunctionExecutionContext c)
    {
        var bytes = PbLibrary.Bytes(c.Arguments, 0);
        return c.Return(ScriptBytes.ToText(bytes.AsSpan(PbLibrary.Range(c.Arguments, 1, bytes.Length))));
    }

    public static int ToHex(LuaFunctionExecutionContext c)
    {
        var bytes = PbLibrary.Bytes(c.Arguments, 0);
        return c.Return(string.Join(' ', bytes[PbLibrary.Range(c.Arguments, 1, bytes.Length)].Select(static b => b.ToString("X2"))));
    }

    LuaValue Reset(ReadOnlySpan<LuaValue> texts)
    {
        Writer.CutTo(0);
        for (var i = 0; i < texts.Length; i++)
            Writer.Raw(PbLibrary.Bytes(texts, i));
        return LuaValue.FromUserData(this);
    }
}
