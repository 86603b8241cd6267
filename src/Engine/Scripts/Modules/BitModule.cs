namespace Quillmark.Engine;

using Lua;

/// <summary>Operations on 32 bits. Numbers are wrapped to 32 bits first; results are signed.</summary>
static class BitModule
{
    public static void Open(ScriptHost host)
    {
        var bit = new LuaTable();
        void Add(string name, Func<LuaFunctionExecutionContext, int> compute) =>
            bit[name] = new LuaFunction(name, (c, _) => new(c.Return(compute(c))));
        void Fold(string name, Func<int, int, int> combine) => Add(name, c =>
        {
            var result = Int(c, 0);
            for (var i = 1; i < c.ArgumentCount; i++)
                result = combine(result, Int(c, i));
            return result;
        });

        Add("tobit", static c => Int(c, 0));
        Add("bnot", static c => ~Int(c, 0));
        Fold("band", static (a, b) => a & b);
        Fold("bor", static (a, b) => a | b);
        Fold("bxor", static (a, b) => a ^ b);
        Add("lshift", static c => Int(c, 0) << (Int(c, 1) & 31));
        Add("rshift", static c => (int)((uint)Int(c, 0) >> (Int(c, 1) & 31)));
        Add("arshift", static c => Int(c, 0) >> (Int(c, 1) & 31));
        Add("rol", static c => (int)uint.RotateLeft((uint)Int(c, 0), Int(c, 1) & 31));
        Add("ror", static c => (int)uint.RotateRight((uint)Int(c, 0), Int(c, 1) & 31));
        Add("bswap", static c => System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(Int(c, 0)));
        bit["tohex"] = new LuaFunction("tohex", static (c, _) =>
        {
            // A negative count asks for capital letters.
            var digits = c.HasArgument(1) ? Int(c, 1) : 8;
            var count = Math.Clamp(Math.Abs((long)digits), 0, 8);
            var text = Int(c, 0).ToString(digits < 0 ? "X8" : "x8");
            return new(c.Return(text[(int)(8 - count)..]));
        });
        host.AddModule("bit", bit);
        host.Globals["bit"] = bit;
    }

    static int Int(LuaFunctionExecutionContext c, int index)
    {
        var number = c.GetArgument<double>(index);
        if (!double.IsFinite(number))
            return 0;
        // Numbers beyond 32 bits wrap around; halves are rounded to the even neighbour.
        return unchecked((int)(long)Math.IEEERemainder(Math.Round(number), 4294967296d));
    }
}
