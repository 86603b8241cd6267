namespace Quillmark.Engine.Tests;

public sealed class LpegTests : IDisposable
{
    readonly ScriptHost host = new(static _ => null);

    public LpegTests() => host.DoString("""
        m = require('lpeg')
        digit, letter, space = m.R('09'), m.R('az', 'AZ'), m.S(' \t\n')^0
        -- All results in one line, tables as lists with their named entries sorted behind.
        function show(v)
            if type(v) ~= 'table' then return tostring(v) end
            local words, names = {}, {}
            for i = 1, table.maxn(v) do words[i] = show(v[i]) end
            for k, w in pairs(v) do if type(k) ~= 'number' then names[#names + 1] = tostring(k) .. '=' .. show(w) end end
            table.sort(names)
            for _, n in ipairs(names) do words[#words + 1] = n end
            return '{' .. table.concat(words, ' ') .. '}'
        end
        function all(...)
            local words = {}
            for i = 1, select('#', ...) do words[i] = show((select(i, ...))) end
            return table.concat(words, ' ')
        end
        function list(...) return {...} end
        """);

    public void Dispose() => host.Dispose();

    [Theory]
    // Plain patterns and operators, also between a pattern and a string or number.
    [InlineData("m.match('ab', 'abc')", "3")]
    [InlineData("m.match(2, 'a'), m.match(2, 'ab'), m.match(-1, ''), m.match(-1, 'a')", "nil 3 1 nil")]
    [InlineData("m.match(true, ''), m.match(false, ''), m.type(m.P(1)), m.type('a'), m.P(digit) == digit", "1 nil pattern nil true")]
    [InlineData("(digit^1 * 'x' * 1):match('12x!')", "5")]
    [InlineData("('x' + digit):match('x'), (1 - digit):match('1'), (2 * digit):match('ab1')", "2 nil 4")]
    [InlineData("(#digit * 1):match('1'), (-digit * 1):match('1'), (-m.P('ab') * 1):match('ac')", "2 nil 2")]
    [InlineData("(digit^2):match('1'), (digit^2):match('123'), (digit^-2):match('123'), (m.P('ab')^-1):match('abab')", "nil 4 3 3")]
    [InlineData("(m.P('ab') + 'ac' + 'a'):match('ad'), ((m.P('a') + 'ab') * 'c'):match('abc')", "2 nil")]
    [InlineData("(1 * m.B('a') * 'b'):match('ab'), m.B(1):match('a'), (2 * m.B('ab')):match('ab')", "3 nil 3")]
    [InlineData("(3 * m.B{ 'x', x = m.P'aaa' }):match('aaab')", "4")]
    [InlineData("m.S(''):match('a'), m.R():match('a'), m.R('\\128\\255'):match('汉'), m.S('汉'):match('汉')", "nil nil 2 2")]
    [InlineData("m.locale().alpha:match('a'), m.locale({}).space:match('a'), (1 - m.locale().digit):match('é')", "2 nil 2")]
    [InlineData("m.match(m.C(1), 'abc', 2), m.match(m.C(1), 'abc', -1), m.match(m.C(1), 'abc', -9), m.match(m.Cp(), 'abc', 9)", "b c a 4")]
    [InlineData("m.utfR(0x4e00, 0x9fff):match('汉'), m.utfR(0x4e00, 0x9fff):match('\\230\\177\\137'), m.utfR(0, 0x10ffff):match('\\255')",
        "2 4 nil")]
    [InlineData("m.utfR(0x1F600, 0x1F64F):match('\\240\\159\\152\\128'), m.utfR(0, 0x10ffff):match('\\237\\160\\128'), m.utfR(0, 0x10ffff):match('\\192\\128')", "5 4 nil")]
    // Captures and the order of their values.
    [InlineData("m.C(m.C(1) * m.C(1)):match('ab')", "ab a b")]
    [InlineData("(m.Cp() * 1 * m.Cc(1, nil, 'x') * m.Carg(2)):match('a', 1, 7, 8)", "1 1 nil x 8")]
    [InlineData("m.Ct(m.C(1) * m.Cg(m.C(1) * m.Cc(5), 'n') * m.Cg(m.C(1) * 1) * m.Ct('')):match('abcd')", "{a c {} n=b}")]
    [InlineData("(m.Cg(1, 'n') * m.C(1) * m.Cb('n')):match('ab')", "b a")]
    [InlineData("(m.Cg('a', 'n') * m.C(m.Cg('b', 'n')) * m.Cb('n')):match('ab')", "b a")]
    [InlineData("m.Cs((digit / 'n' + m.P('x') / {x = 'y'} + m.P('-') / 0 + 1)^0):match('a1x-z')", "any-z")]
    [InlineData("m.Cs((m.Cs((m.P('a') / 'A' + letter)^1) / '<%0>' + 1)^0):match('ab ca')", "<ab> <ca>")]
    [InlineData("(m.C(letter) * m.C(digit) / '%2%1%0%%'):match('a1')", "1aa1%")]
    [InlineData("((m.C(1) * m.C(1)) / 2):match('ab'), (m.C(1) / 0):match('a'), (m.C(1) / {b = 1}):match('a')", "b 2 2")]
    [InlineData("(m.C(1)^3 / list):match('abc'), (m.P(2) / string.upper):match('ab'), (m.P(1) / function() end):match('a')",
        "{a b c} AB 2")]
    [InlineData("m.Cf(digit / tonumber * (',' * (digit / tonumber))^0, function(a, b) return a + b end):match('1,2,3')", "6")]
    [InlineData("(digit / tonumber * (',' * (digit / tonumber) % function(a, b) return a + b end)^0):match('1,2,3')", "6")]
    [InlineData("(m.Ct('') * ((m.C(1) * '=' * m.C(1) * m.P(',')^-1) % rawset)^0):match('a=1,b=2')", "{a=1 b=2}")]
    [InlineData("m.Ct(m.Cc(1) * (m.C(1) % function(a, b) return a .. b end)^0):match('xy')", "{1xy}")]
    [InlineData("(#m.C('a') * 1):match('a'), (-m.C('b') * m.C(1)):match('a')", "2 a")]
    // Match-time captures: position, values, the whole text without captures, failure.
    [InlineData("m.Cmt(m.C(1), function(s, i, c) return i + 1, c, s end):match('abc')", "a abc")]
    [InlineData("(m.Cmt(1, function(s, i, c) return c == 'b' end) + m.C(1)):match('ab')", "a")]
    [InlineData("(m.P(function(s, i) return #s + 1 end) * m.Cp()):match('abc')", "4")]
    [InlineData("(m.Cg(m.P('=')^0, 'n') * '[' * m.C((1 - m.Cmt(']' * m.C(m.P('=')^0) * ']' * m.Cb('n'), function(_, _, a, b) return a == b end))^0)):match('=[a]]b]=]c')", "a]]b")]
    // Grammars.
    [InlineData("m.P{ 'S', S = '(' * m.V('S')^0 * ')' }:match('(()())')", "7")]
    [InlineData("m.match({ m.C(m.V('a')) * m.V(2), 'x' * m.P(1), a = m.P('a')^0 }, 'aaxy')", "aa")]
    [InlineData("m.P{ m.P(m.P{ 'x' * m.V(1) + 'y' }) * m.V('z'), z = m.P('z') }:match('xxyz')", "5")]
    public void Patterns_match_and_capture_as_documented(string calls, string expected) =>
        Assert.Equal(expected, host.DoString($"return all({calls})")[0]);

    [Theory]
    [InlineData("m.P('')^0", "loop body may accept empty string")]
    [InlineData("(digit^0)^1", "loop body may accept empty string")]
    [InlineData("m.P{ m.V(1) }", "rule '1' may be left recursive")]
    [InlineData("m.P{ 'a', a = m.P('x')^-1 * m.V('b'), b = m.V('a') + 'y' }", "may be left recursive")]
    [InlineData("m.P{ 1 * m.V(2)^0, m.P('a')^0 }", "empty loop in rule '1'")]
    [InlineData("m.P{ m.V('x') }", "rule 'x' undefined in given grammar")]
    [InlineData("m.P{ m.V({}) }", "rule '(a table)' undefined in given grammar")]
    [InlineData("m.P{}", "grammar has no initial rule")]
    [InlineData("m.P{ 'x' }", "initial rule 'x' is not a pattern")]
    [InlineData("m.P{ m.P(1), x = 3 }", "rule 'x' is not a pattern")]
    [InlineData("m.match(m.V('x'), 'a')", "rule 'x' used outside a grammar")]
    [InlineData("m.match(m.Cb('x'), 'a')", "back reference 'x' not found")]
    [InlineData("m.match(m.Carg(1), 'a')", "absent extra argument #1")]
    [InlineData("m.match(m.C(1) / 3, 'a')", "no capture '3'")]
    [InlineData("m.match(m.C(1) / '%2', 'a')", "invalid capture index (2)")]
    [InlineData("m.match(m.Cs(m.P(1) / list), 'a')", "invalid replacement value (a table)")]
    [InlineData("m.match(m.Cmt(1, function() return 9 end), 'a')", "invalid position returned by match-time capture")]
    [InlineData("m.match(m.Cf('a', list), 'a')", "no initial value for fold capture")]
    [InlineData("m.match(m.P('a') % list, 'a')", "no previous value for accumulator capture")]
    [InlineData("m.setmaxstack(400) or m.match({ 'a' * m.V(1) * 'b' + 'c' }, ('a'):rep(500))", "stack overflow (current limit is 400)")]
    [InlineData("m.P('ab')^2000000000", "pattern too big")]
    [InlineData("(function() local p = m.P('ab') for _ = 1, 40 do p = p * p end return p end)()", "pattern too big")]
    [InlineData("m.B(m.C(1))", "pattern have captures")]
    [InlineData("m.B(m.P(1)^0)", "pattern may not have fixed length")]
    [InlineData("m.R('abc')", "range must have two characters")]
    [InlineData("m.P(1) * nil", "lpeg-pattern expected, got nil")]
    [InlineData("m.match(m.P(1) / function() error('mine') end, 'a')", "mine")]
    public void Errors_name_the_mistake(string call, string message) =>
        Assert.Contains(message, (string)host.DoString($"return select(2, pcall(function() return {call} end))")[0]!);

    [Theory]
    [InlineData("m.P{ m.P(1)^0 * 'x' + 1 * m.V(1) }:match(('a'):rep(1000000))")]
    [InlineData("((#m.P(('a'):rep(1000000)) * 1)^0):match(('a'):rep(2000000))")]
    [InlineData("(m.Cg(1, 'n') * (m.C(1) * m.Cb('n'))^0):match(('a'):rep(1000000))")]
    [InlineData("((-m.Cmt(m.P(1)^0, rawequal) * 1)^0):match(('a'):rep(1000000))")]
    public void A_search_that_takes_too_long_is_stopped(string search)
    {
        host.Watch.Longest = TimeSpan.FromMilliseconds(100);
        var e = Assert.Throws<ScriptException>(() => host.DoString("local _ = " + search));
        Assert.Contains("without an end", e.Message);
    }

    [Fact]
    public void Long_texts_and_deep_patterns_dont_overflow_the_stack()
    {
        Assert.Equal([3_000_001d, 100_000d], host.DoString("""
            local any = (m.P('ab') + 1)^0
            local t = m.match(m.Ct(m.C(1)^0), ('x'):rep(100000))
            return any:match(('abc'):rep(1000000)), #t
            """));
        Assert.Equal([6001d, 1000d], host.DoString("""
            m.setmaxstack(10000)
            local value = m.P{ 'v', v = m.Ct('[' * m.V('v')^0 * ' ]') }
            local text = ('['):rep(2000) .. (' ]'):rep(2000)
            local deep, t = 0, value:match(('['):rep(1000) .. (' ]'):rep(1000))
            while t do deep, t = deep + 1, t[1] end
            return m.P{ '[' * m.V(1)^0 * ' ]' }:match(text), deep
            """));
    }
}
