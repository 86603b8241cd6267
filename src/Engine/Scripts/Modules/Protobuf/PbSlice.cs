namespace Quillmark.Engine;

using Lua;

/// <summary>"pb.slice": reads bytes, with nested views of the parts within them.</summary>
sealed class PbSlice(LuaTable metatable) : ILuaUserData, IScriptBytes
{
    /// <summary>Start and reader of each nested view; the last view is the open one.</summary>
    readonly List<(int Start, WireReader Reader)> views = [];

    /// <summary>The unread bytes of the open view.</summary>
    public byte[] Bytes => views[^1].Reader.Rest.ToArray();

    public LuaTable? Metatable { get; set; } = metatable;

    public Span<LuaValue> UserValues => default;

    public static LuaTable Open(PbModule module)
    {
        var methods = PbLibrary.MakeClass("pb.Slice", static (data, metatable) =>
        {
            var slice = new PbSlice(metatable);
            slice.Reset(data);
            return slice;
        });
        methods.Add("reset", static c => c.Return(c.GetArgument<PbSlice>(0).Reset(c.Arguments[1..])));
        methods.Add("delete", static c => c.Return(c.GetArgument<PbSlice>(0).Reset([])));
        methods.Add("result", PbBuffer.Result);
        methods.Add("tohex", PbBuffer.ToHex);
        methods.Add("level", static c =>
        {
            var views = c.GetArgument<PbSlice>(0).views;
            if (!c.HasArgument(1))
                return c.Return(views.Count);
            var level = PbLibrary.Whole(c.Arguments, 1, 0);
            if (level < 1 || level > views.Count)
                return c.Return();
            var (start, reader) = views[level - 1];
            return c.Return(reader.At + 1, start + 1, reader.End);
        });
        methods.Add("enter", static c => c.Return(c.GetArgument<PbSlice>(0).Enter(c.Arguments[1..])));
        methods.Add("leave", static c =>
        {
            var slice = c.GetArgument<PbSlice>(0);
            var count = PbLibrary.Whole(c.Arguments, 1, 1);
            if (count < 0 || count > slice.views.Count)
                throw new ScriptException($"can not leave {count} levels of {slice.views.Count}");
            // The outermost view stays.
            var left = Math.Max(1, slice.views.Count - count);
            slice.views.RemoveRange(left, slice.views.Count - left);
            return c.Return(LuaValue.FromUserData(slice), slice.views.Count);
        });
        methods.Add("unpack", c =>
        {
            if (!c.GetArgument(0).TryRead<PbSlice>(out var slice))
                return c.Return(
                    PbFormat.Unpack(PbLibrary.Bytes(c.Arguments, 0), c.GetArgument<string>(1), c.Arguments[2..], module.LongNumbers));
            var (start, reader) = slice.views[^1];
            var read = PbFormat.Unpack(ref reader, start, c.GetArgument<string>(1), c.Arguments[2..], module.LongNumbers);
            slice.views[^1] = (start, reader);
            return c.Return(read);
        });
        return methods;
    }

    LuaValue Reset(ReadOnlySpan<LuaValue> data)
    {
        var bytes = data.IsEmpty ? [] : PbLibrary.Bytes(data, 0);
        views.Clear();
        views.Add((0, new WireReader(bytes[PbLibrary.Range(data, 1, bytes.Length)])));
        return LuaValue.FromUserData(this);
    }

    /// <summary>Opens a view of the next value, which has its length in front, or of a range of the current view.</summary>
    LuaValue Enter(ReadOnlySpan<LuaValue> places)
    {
        var (start, reader) = views[^1];
        var inner = places.IsEmpty ? reader.Part() : reader.Part(start, PbLibrary.Range(places, 0, reader.End - start));
        views[^1] = (start, reader);
        views.Add((inner.At, inner));
        return LuaValue.FromUserData(this);
    }
}
