namespace Quillmark.Engine;

using Lua;

/// <summary>"pb.conv": converts numbers to their form in messages, and back.</summary>
static class PbConv
{
    public static LuaTable Open(PbModule pb)
    {
        var module = new LuaTable();
        void Add(string name, Func<LuaValue, LuaValue> convert) => module.Add(name, c => c.Return(convert(c.GetArgument(0))));
        Add("encode_int32", static value => (int)WireValues.ToLong(value));
        Add("decode_int32", static value => (int)WireValues.ToLong(value));
        Add("encode_uint32", static value => (uint)WireValues.ToLong(value));
        Add("decode_uint32", static value => (uint)WireValues.ToLong(value));
        Add("encode_sint32", static value => WireValues.ToZigZag((int)WireValues.ToLong(value)));
        Add("decode_sint32", static value => (int)WireValues.FromZigZag((uint)WireValues.ToLong(value)));
        Add("encode_sint64", value => Exact(WireValues.ToZigZag(WireValues.ToLong(value))));
        Add("decode_sint64", value => WireValues.FromLong(WireValues.FromZigZag(WireValues.ToULong(value)), pb.LongNumbers));
        Add("encode_float", static value => BitConverter.SingleToUInt32Bits((float)WireValues.ToNumber(value)));
        Add("decode_float", static value => BitConverter.UInt32BitsToSingle((uint)WireValues.ToLong(value)));
        Add("encode_double", value => Exact(BitConverter.DoubleToUInt64Bits(WireValues.ToNumber(value))));
        Add("decode_double", static value => BitConverter.UInt64BitsToDouble(WireValues.ToULong(value)));
        return module;

        // Bits that a script's number can't hold come as text in any case: they have to become the same number again.
        LuaValue Exact(ulong bits) => WireValues.FromLong(bits,
            pb.LongNumbers == LongNumbers.Number && (ulong)(double)bits != bits ? LongNumbers.Text : pb.LongNumbers);
    }
}
