namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;

/// <summary>Parses one megabyte of JSON with a grammar in "lpeg": once only to check it, once to read it into tables.</summary>
public class PatternBench
{
    readonly ScriptHost host = new(static _ => null);

    [GlobalSetup]
    public void SetUp() => host.DoString("""
        local m = require('lpeg')
        m.setmaxstack(100000)
        local V, space = m.V, m.S(' \t\r\n')^0
        local function grammar(text, number, object, array)
            local word = '"' * text((1 - m.S('"\\') + '\\' * m.P(1))^0) * '"' * space
            local digits = m.R('09')^1
            return m.P{ space * V'value' * -1,
                value = V'object' + V'array' + word + number(m.P'-'^-1 * digits * ('.' * digits)^-1 * (m.S'eE' * m.S'+-'^-1 * digits)^-1) * space
                    + (m.P'true' * m.Cc(true) + 'false' * m.Cc(false) + 'null' * m.Cc('null')) * space,
                object = object('{' * space * (V'pair' * (',' * space * V'pair')^0)^-1 * '}') * space,
                pair = array == m.Ct and m.Cg(word * ':' * space * V'value') or word * ':' * space * V'value',
                array = array('[' * space * (V'value' * (',' * space * V'value')^0)^-1 * ']') * space,
            }
        end
        local function as(p) return p end
        local check = grammar(as, as, as, as)
        local read = grammar(m.C, function(p) return p / tonumber end, function(p) return m.Cf(m.Ct('') * p, rawset) end, m.Ct)
        local row = '{"id": 10045, "name": "Xuanwu of the north", "hp": 17280.5, "skills": [101, 102, 103], '
            .. '"isBoss": false, "look": {"size": 1.5, "tint": "#ffaa00"}}'
        local text = '[' .. (row .. ',\n'):rep(math.floor(1000000 / #row)) .. row .. ']'
        local deep = ('['):rep(1000) .. (']'):rep(1000)
        function Check() assert(check:match(text) ~= nil) end
        function Read() assert(read:match(text)[6000].look.size == 1.5) end
        function Deep() assert(read:match(deep)) end
        """);

    [Benchmark]
    public void CheckMegabyte() => host.Call("Check");

    [Benchmark]
    public void ReadMegabyte() => host.Call("Read");

    [Benchmark]
    public void ReadThousandLevels() => host.Call("Deep");
}
