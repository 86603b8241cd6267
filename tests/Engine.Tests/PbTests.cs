namespace Quillmark.Engine.Tests;

using System.Text;
using Quillmark.Pack;

/// <summary>The module "pb" as scripts use it, with types compiled from their text.</summary>
public sealed class PbTests
{
    const string older = """
        syntax = "proto2"; package town.east;
        enum Colour { RED = 1; BLUE = 2; GREY = -2; AZURE = 2; option allow_alias = true; }
        message Door { optional int32 width = 1 [default = 90]; optional Colour colour = 2 [default = BLUE]; optional string sign = 3; extensions 100 to 200; }
        message House {
            required string name = 1; repeated Door doors = 2; repeated int32 steps = 3; repeated sint32 turns = 4 [packed = true];
            optional group Old = 5 { optional int32 age = 1; } optional House annex = 6; optional bytes key = 7 [default = "\001\xff\n"];
            message Room { optional uint64 id = 1; } optional Room room = 8;
        }
        extend Door { optional double weight = 100; }
        """;

    const string newer = """
        syntax = "proto3";
        enum Mode { EASY = 0; HARD = 1; }
        message Deed {
            int32 id = 1; string name = 2; Mode mode = 3; repeated int32 items = 4; map<string, int32> best = 5; map<int32, Deed> parts = 6;
            oneof reward { int32 gold = 7; Deed next = 8; } optional int32 stars = 9; int64 time = 10; bytes raw = 11; bool win = 12; fixed64 seed = 13;
        }
        """;

    static readonly byte[][] sets = [ProtoCompiler.Compile("older.proto", older), ProtoCompiler.Compile("newer.proto", newer)];

    readonly ScriptHost host = new(static _ => null);

    public PbTests()
    {
        host.SetGlobal("sets", ScriptTable.New(host));
        for (var i = 0; i < sets.Length; i++)
            ((ScriptTable)host.GetGlobal("sets")!)[i + 1] = Encoding.Latin1.GetString(sets[i]);
        host.DoString("""
            pb, buffer, slice, conv = require 'pb', require 'pb.buffer', require 'pb.slice', require 'pb.conv'
            for _, set in ipairs(sets) do assert(pb.load(set)) end

            -- A table's content in the order of its keys.
            function show(value, ...)
                local text = type(value) == 'string' and "'" .. value .. "'" or tostring(value)
                if type(value) == 'table' then
                    local parts = {}
                    for k, v in pairs(value) do if k ~= '__index' then parts[#parts + 1] = tostring(k) .. '=' .. show(v) end end
                    table.sort(parts)
                    text = '{' .. table.concat(parts, ' ') .. '}'
                end
                return select('#', ...) > 0 and text .. ' ' .. show(...) or text
            end
            function raw(hex) return (hex:gsub('%s', ''):gsub('..', function(byte) return string.char(tonumber(byte, 16)) end)) end
            function failure(f, ...) return select(2, pcall(f, ...)) end
            """);
        // Absent fields stay absent, except where a case asks for them.
        host.DoString("pb.option 'no_default_values'");
    }

    string Show(string expressions) => (string)host.DoString($"return show({expressions})")[0]!;

    [Theory]
    [InlineData("town.east.House", "{name = 'ü', steps = {1, -1}, turns = {-1, 64}}",
        "0A 02 C3 BC 18 01 18 FF FF FF FF FF FF FF FF FF 01 22 03 01 80 01")]
    [InlineData("town.east.House", "{annex = {doors = {{colour = 'GREY', weight = 0.5}}}, key = '\\0\\255'}",
        "32 17 12 15 10 FE FF FF FF FF FF FF FF FF 01 A1 06 00 00 00 00 00 00 E0 3F 3A 02 00 FF")]
    [InlineData("town.east.House.Room", "{id = '#18446744073709551615'}", "08 FF FF FF FF FF FF FF FF FF 01",
        "{id=1.8446744073709552E+19}")]
    [InlineData(".Deed", "{id = 0, name = '', mode = 'EASY', items = {}, win = false, stars = 0, unknown = print}", "48 00", "{stars=0}")]
    [InlineData("Deed", "{mode = 1, items = {5, 300}, win = true, time = -2}",
        "18 01 22 03 05 AC 02 50 FE FF FF FF FF FF FF FF FF 01 60 01",
        "{items={1=5 2=300} mode='HARD' time=-2 win=true}")]
    [InlineData("Deed", "{best = {a = 0}, parts = {[7] = {gold = 0}}}", "2A 05 0A 01 61 10 00 32 06 08 07 12 02 38 00",
        "{best={a=0} parts={7={gold=0 reward='gold'}}}")]
    public void A_table_survives_encoding_and_decoding(string type, string table, string hex, string? decoded = null)
    {
        Assert.Equal($"'{hex}'", Show($"pb.tohex(pb.encode('{type}', {table}))"));
        Assert.Equal(decoded ?? Show(table), Show($"pb.decode('{type}', raw '{hex}')"));
    }

    [Theory]
    [InlineData("town.east.House", "1A 03 01 AC 02 18 05 20 02", "{steps={1=1 2=300 3=5} turns={1=1}}")] // packed and not, whatever the type says
    [InlineData("town.east.House", "2B 08 05 2C A3 06 AB 06 08 01 AC 06 A4 06 B8 06 07 0A 01 61", "{name='a'}")] // groups and unknown fields
    [InlineData("town.east.House", "32 03 0A 01 61 32 02 18 01", "{annex={name='a' steps={1=1}}}")] // a message in two pieces
    [InlineData("town.east.Door", "10 09", "{colour=9}")]
    [InlineData("Deed", "2A 00 32 02 08 01", "{best={=0} parts={1={}}}")] // an entry may lack its key or value
    [InlineData("Deed", "38 01 42 00", "{gold=1 next={} reward='next'}")]
    [InlineData("Deed", "08 FF FF FF FF 1F", "{id=-1}")]
    public void Messages_of_other_encoders_are_decoded(string type, string hex, string table) =>
        Assert.Equal(table, Show($"pb.decode('{type}', raw '{hex}')"));

    [Theory]
    [InlineData("pb.decode, 'Deed', '\\8'", "invalid varint value at offset 2")]
    [InlineData("pb.decode, 'Deed', '\\18\\5abc'", "invalid bytes length: 5 at offset 2")]
    [InlineData("pb.decode, 'Deed', '\\105\\1'", "invalid fixed64 value at offset 2")]
    [InlineData("pb.decode, 'Deed', '\\18\\0\\9'", "type mismatch for field 'id' at offset 3, varint expected for type int32, got 64bit")]
    [InlineData("pb.decode, 'Deed', '\\163\\6\\8\\1'", "invalid varint value at offset 5")]
    [InlineData("pb.decode, 'Deed', '\\7'", "invalid tag 7 at offset 1")]
    [InlineData("pb.decode, 'Nobody', ''", "type 'Nobody' does not exists")]
    [InlineData("pb.encode, 'Deed', {id = 'x'}", "number expected for field 'id', got string")]
    [InlineData("pb.encode, 'Deed', {id = 0/0}", "number has no integer representation: NaN")]
    [InlineData("pb.encode, 'Deed', {name = true}", "string expected for field 'name', got boolean")]
    [InlineData("pb.encode, 'Deed', {items = 5}", "table expected at field 'items', got number")]
    [InlineData("pb.encode, 'Deed', {mode = 'SOFT'}", "can not encode unknown enum 'SOFT' at field 'mode'")]
    [InlineData("pb.encode, 'Deed', endless", "messages nested too deep in type '.Deed'")]
    [InlineData("pb.option, 'odd'", "invalid option 'odd'")]
    [InlineData("pb.pack, '(v', 1", "unmatch '(' in format")]
    [InlineData("slice.unpack, '\\1\\255', 'vv'", "invalid varint value at offset 2")]
    public void Errors_say_what_is_wrong(string call, string error)
    {
        host.DoString("endless = {} endless.next = endless");
        Assert.Equal($"'{error}'", Show($"failure({call})"));
    }

    [Theory]
    [InlineData("auto_default_values", "town.east.Door", "{}")]
    [InlineData("auto_default_values", "Deed", "{best={} id=0 items={} mode='EASY' name='' parts={} raw='' seed=0 time=0 win=false}")]
    [InlineData("use_default_values", "town.east.Door", "{colour='BLUE' width=90}")]
    [InlineData("use_default_values", "town.east.House", "{doors={} key='\u0001\u00FF\n' steps={} turns={}}")]
    [InlineData("use_default_metatable", "town.east.Door", "{}")]
    [InlineData("decode_default_array", "town.east.House", "{doors={} steps={} turns={}}")]
    [InlineData("decode_default_message", "town.east.House", "{room={}}")]
    public void Absent_fields_get_the_values_that_the_option_names(string option, string type, string table)
    {
        Assert.Equal(table, Show($"pb.option '{option}', pb.decode '{type}'")[4..]);
        if (option == "use_default_metatable")
            Assert.Equal("90 'BLUE' nil", Show($"pb.decode('{type}').width, pb.decode('{type}').colour, pb.decode('{type}').sign"));
    }

    [Theory]
    [InlineData("pb.type 'town.east.House.Room'", "'.town.east.House.Room' 'Room' 'message'")]
    [InlineData("pb.type '.Deed.BestEntry'", "'.Deed.BestEntry' 'BestEntry' 'map'")]
    [InlineData("pb.type 'Nobody'", "nil")]
    [InlineData("pb.field('town.east.Door', 'colour')", "'colour' 2 '.town.east.Colour' 'BLUE' 'optional'")]
    [InlineData("pb.field('town.east.House', 4)", "'turns' 4 'sint32' nil 'packed'")]
    [InlineData("pb.field('town.east.House', 'steps')", "'steps' 3 'int32' nil 'repeated'")]
    [InlineData("pb.field('Deed', 'gold')", "'gold' 7 'int32' nil 'optional' 'reward' 0")]
    [InlineData("pb.field('Deed', 'stars')", "'stars' 9 'int32' nil 'optional'")]
    [InlineData("pb.enum('town.east.Colour', 'AZURE'), pb.enum('town.east.Colour', 2), pb.enum('town.east.Colour', 3)", "2 'AZURE' nil")]
    [InlineData("pb.pack('town.east.Door', 80, nil, 'x')", "'\bP\u001A\u0001x'")]
    [InlineData("pb.pack('town.east.Door', require 'pb.buffer'.new('a'), 80, nil, 'x'):result()", "'a\bP\u001A\u0001x'")]
    [InlineData("pb.unpack(pb.pack('town.east.Door', 80, nil, 'x'), 'town.east.Door')", "80 nil 'x' nil")]
    [InlineData("pb.load 'odd'", "false 1")]
    [InlineData("pb.load(sets[1]:sub(1, 60)), pb.load(sets[1] .. '\\10') == false, pb.load ''", "false true true 1")]
    [InlineData("buffer.new('a', 'b'):pack('(v(s))#', 1, 'x', 1):result()", "'a\u0006b\u0004\u0001\u0002\u0001x'")]
    [InlineData("pb.encode('Deed', {id = 1}, buffer 'x'):tohex()", "'78 08 01'")]
    [InlineData("slice.unpack('\\1\\2\\3abc', 'v*v@+c', 1, 2, 3)", "1 1 2 'abc'")]
    [InlineData("slice.unpack('\\1', 'vv'), pb.typefmt '.Deed', pb.typefmt 'sint32', pb.typefmt 't', pb.typefmt 'varint'",
        "1 'message' 'j' 'string' 'v'")]
    [InlineData("pb.encode('town.east.House', {steps = {}, turns = {}}), pb.encode('Deed', {mode = '#1'}), pb.fromhex '6F 6b'",
        "'\"\0' '\u0018\u0001' 'ok'")]
    [InlineData("pb.unpack(pb.pack('iIuUjJxyXYdqfFbsv', -1, -2, -1, 2, -3, -4, 5, -6, 7, -8, 9, 10, 0.5, 0.1, true, 'x', 300), 'iIuUjJxyXYdqfFbsv')",
        "-1 -2 4294967295 2 -3 -4 5 -6 7 -8 9 10 0.5 0.1 true 'x' 300")]
    [InlineData("conv.encode_sint32(-3), conv.decode_sint32(5), conv.encode_float(0.125), conv.decode_double(conv.encode_double(0.1))",
        "5 -3 1040187392 0.1")]
    public void Types_and_single_values_answer_as_scripts_expect(string call, string answer) => Assert.Equal(answer, Show(call));

    [Fact]
    public void Cleared_types_and_fields_are_left_out()
    {
        host.DoString("pb.clear('Deed', 'name') pb.clear 'Nobody' pb.clear('town.east.House.Room')");
        Assert.Equal("{id=1} {name='x'}", Show("pb.decode('Deed', pb.encode('Deed', {id = 1, name = 'x'})), "
            + "pb.decode('town.east.House', pb.encode('town.east.House', {name = 'x', room = {id = 2}}))"));
    }

    /// <summary>A few types that contain each other can make a message of any size or depth.</summary>
    [Theory]
    [InlineData("message A0 { optional int32 x = 1; }", 40, "message A{0} {{ optional A{1} a = 1; optional A{1} b = 2; }}",
        "message too big")]
    [InlineData("message A0 { optional int32 x = 1; }", 50_000, "message A{0} {{ optional A{1} a = 1; }}", "nsufficient")]
    public void Defaults_of_nested_messages_are_limited_in_size_and_depth(string first, int count, string next, string error)
    {
        var types = string.Concat(Enumerable.Range(1, count).Select(i => string.Format(next, i, i - 1)));
        host.SetGlobal("set", Encoding.Latin1.GetString(ProtoCompiler.Compile("deep.proto", "syntax = \"proto2\"; " + first + types)));
        host.DoString("assert(pb.load(set)) pb.option 'decode_default_message'");
        Assert.Contains(error, Show($"failure(pb.decode, 'A{count}', '')"));
    }

    [Fact]
    public void Numbers_beyond_a_scripts_own_come_as_text_and_go_back_whole()
    {
        const string message = "pb.decode('Deed', pb.encode('Deed', {time = '#-9007199254740993', seed = '#0xFFFFFFFFFFFFFFFF', id = 7}))";
        host.DoString("pb.option 'int64_as_string'");
        Assert.Equal("{id=7 seed='#18446744073709551615' time='#-9007199254740993'}", Show(message));
        host.DoString("pb.option 'int64_as_hexstring'");
        Assert.Equal("{id=7 seed='#0xFFFFFFFFFFFFFFFF' time='#-0x20000000000001'}", Show(message));
    }

    [Fact]
    public void Hooks_may_change_or_replace_what_passes_through_them()
    {
        host.DoString("""
            assert(pb.hook 'Deed' == nil)
            local function count(deed) deed.seen = true end
            pb.hook('Deed', count)
            assert(pb.hook 'Deed' == count)
            pb.hook('Mode', function(mode) return 'very ' .. mode end)
            pb.encode_hook('Deed', function(deed) return { id = deed.id + 1, mode = deed.mode, next = deed.next } end)
            bytes = pb.encode('Deed', { id = 1 })
            pb.option 'enable_hooks' pb.option 'enable_enchooks'
            """);
        Assert.Equal("{id=1 seen=true} {id=2 mode='very HARD' next={id=6 seen=true} reward='next' seen=true}",
            Show("pb.decode('Deed', bytes), pb.decode('Deed', pb.encode('Deed', {id = 1, mode = 'HARD', next = {id = 5}}))"));
    }

    [Fact]
    public void A_slice_enters_and_leaves_views()
    {
        host.DoString("s = slice '\\6\\1\\3abc\\7x'");
        Assert.Equal("8 1 1 1 8", Show("#s, s:level(), s:level(1)"));
        Assert.Equal("6 1 2 'abc'", Show("#s:enter(), s:unpack 'v', (s:enter()):level() - 1, s:result()"));
        Assert.Equal("1 120 0", Show("select(2, s:leave(2)), s:unpack 'v', #s"));
        Assert.Equal("'x' 0", Show("s:enter(8, 8):result(), #s:delete()"));
    }

    [Fact]
    public void States_keep_their_types_apart_and_a_type_can_be_loaded_again()
    {
        host.DoString("old = pb.state(nil)");
        Assert.Equal("nil nil", Show("pb.type 'Deed', pb.types()()"));
        host.DoString("pb.state(old) pb.clear 'town.east.Door'");
        Assert.Equal("nil {}", Show("pb.type 'town.east.Door', pb.decode('town.east.House', raw '12 02 08 05')"));
        host.DoString("pb.load(sets[1])");
        Assert.Equal("{doors={1={width=5}}}", Show("pb.decode('town.east.House', raw '12 02 08 05')"));
    }

    /// <summary>Flips every bit of some valid messages, on a small stack: at worst the module raises an error.</summary>
    [Fact]
    public void Broken_data_raises_errors_and_nothing_worse()
    {
        host.DoString("""
            local deep = {}
            for _ = 1, 490 do deep = { next = deep } end
            local plain = { id = 1, name = 'x', items = { 1, 2 }, best = { a = 1 }, parts = { { gold = 2 } }, seed = 1 }
            deeds = { pb.encode('Deed', deep), pb.encode('Deed', plain) }
            local function turned(bytes, i, by) return bytes:sub(1, i - 1) .. string.char(bit.bxor(bytes:byte(i), by)) .. bytes:sub(i + 1) end
            function try(bytes, step, read)
                for i = 1, #bytes, step do
                    for bit = 0, 7 do
                        local ok, e = pcall(read, turned(bytes, i, 2 ^ bit))
                        assert(ok or e:find ' at offset %d+', e)
                    end
                end
            end
            """);
        Exception? failure = null;
        var thread = new Thread(() => failure = Record.Exception(() => host.DoString("""
            assert(pb.decode('Deed', deeds[1]).next.next)
            try(deeds[1], 200, function(bytes) pb.decode('Deed', bytes) end)
            try(deeds[2], 1, function(bytes) pb.decode('Deed', bytes) end)
            pb.state(nil)
            try(sets[1], 3, pb.load)
            """)), 1 << 19);
        thread.Start();
        thread.Join();
        Assert.Null(failure);
    }
}
