namespace Quillmark.Engine.Tests;

using System.Net;
using System.Net.Sockets;

public sealed class SocketTests : IDisposable
{
    readonly ScriptHost host = new(static _ => null);

    public SocketTests() => host.DoString("""
        s = require('socket.core')
        -- A server and both ends of a connection to it.
        function pair()
            local server, a = s.tcp(), s.tcp()
            assert(server:bind('*', 0)) assert(server:listen())
            local _, port = server:getsockname()
            assert(a:connect('localhost', port))
            local b = assert(server:accept())
            a:settimeout(2) b:settimeout(2)
            held = {a, b} -- else an end that the script no longer names may be collected, and closed, while the other waits
            return a, b, server, port
        end
        """);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("a:send('one\\r\\ntwo\\nrest') b:close() return a:receive()", new object?[] { null, "closed", "" })]
    [InlineData("a:send('one\\r\\ntwo\\nrest') return b:receive(), b:receive('*l'), b:receive(2)", new object?[] { "one", "two", "re" })]
    [InlineData("a:send('all of it') a:close() return b:receive('*a'), b:receive('*a')", new object?[] { "all of it", null, "closed", "" })]
    [InlineData("a:send('par') b:settimeout(0.05) return b:receive(5)", new object?[] { null, "timeout", "par" })]
    [InlineData("a:send('tial') return b:receive(7, 'par'), b:receive(2, 'full')", new object?[] { "partial", "full" })]
    [InlineData("local i = a:send('abcdef', 2, -2) return i, b:receive(4)", new object?[] { 5d, "bcde" })]
    [InlineData("a:send('\\0\\255汉') return b:receive(3)", new object?[] { "\0\u00C3\u00BF" })]
    [InlineData("a:send('12345') b:receive(5) return (select(2, a:getstats())), (b:getstats())", new object?[] { 5d, 5d })]
    [InlineData("local ip, p = a:getpeername() return ip, p == port, a:setoption('tcp-nodelay', true)",
        new object?[] { "127.0.0.1", true, 1d })]
    [InlineData("a:shutdown('send') return b:receive()", new object?[] { null, "closed", "" })]
    [InlineData("a:close() return a:send('x')", new object?[] { null, "closed" })]
    [InlineData("a:settimeout(0.02, 't') return a:gettimeout()", new object?[] { 2d, 0.02 })]
    [InlineData("a:settimeout(0.02, 't') return a:receive()", new object?[] { null, "timeout", "" })]
    [InlineData("server:settimeout(0) return server:accept()", new object?[] { null, "timeout" })]
    [InlineData("server:close() return s.tcp():connect('127.0.0.1', port)", new object?[] { null, "connection refused" })]
    [InlineData("return s.tcp():connect('example.com', 80)", new object?[] { null, "permission denied" })]
    [InlineData("local r, w, e = s.select({a, b}, nil, 0) return #r, #w, e", new object?[] { 0d, 0d, "timeout" })]
    [InlineData("a:send('x') local r, w, e = s.select({a, b}, {a}, 1) return r[1] == b, r[b], w[1] == a, e",
        new object?[] { true, 1d, true, null })]
    [InlineData("local c = s.connect(s.dns.getaddrinfo('0.0.0.0')[1].addr, port) return c:getpeername()", new object?[] { "127.0.0.1" })]
    [InlineData("server:close() return s.connect('127.0.0.1', port)", new object?[] { null, "connection refused" })]
    [InlineData("return s.connect('127.0.0.1', port, 'example.com')", new object?[] { null })]
    [InlineData("return s.dns.toip('localhost')", new object?[] { "127.0.0.1" })]
    [InlineData("return s.protect(function() s.newtry()(nil, 'gone') end)()", new object?[] { null, "gone" })]
    public void Streams_answer_as_documented(string script, object?[] expected) =>
        Assert.Equal(expected, host.DoString("local a, b, server, port = pair() " + script).Take(expected.Length));

    [Fact]
    public void Datagrams_arrive_and_are_answered()
    {
        Assert.Equal(["ping", "pon", null, "timeout", "more"], host.DoString("""
            local a, b = s.udp(), s.udp()
            a:setsockname('*', 0) b:setsockname('127.0.0.1', 0)
            a:settimeout(2) b:settimeout(2)
            local _, port = a:getsockname()
            b:setpeername('localhost', port)
            b:send('ping')
            local ping, ip, from = a:receivefrom()
            a:sendto('pong', ip, from)
            local pong = b:receive(3)
            b:settimeout(0.02)
            local nothing, late = b:receive()
            assert(b:setpeername('*'))
            assert(b:sendto('more', '127.0.0.1', port))
            return ping, pong, nothing, late, a:receive()
            """));
    }

    [Fact]
    public void Sending_times_out_and_returns_how_much_was_sent()
    {
        var results = host.DoString("""
            local a, b = pair()
            a:settimeout(0.1, 't')
            local ok, e, sent = a:send(('x'):rep(20000000))
            return ok, e, sent > 0 and sent < 20000000
            """);
        Assert.Equal([null, "timeout", true], results);
    }

    [Fact]
    public void Sleep_takes_as_long_as_asked()
    {
        host.Watch.Longest = TimeSpan.FromMilliseconds(200);
        Assert.InRange((double)host.DoString("local t = s.gettime() s.sleep(0.05) return s.gettime() - t")[0]!, 0.049, 2);
    }

    /// <summary>The limit counts waiting, too, even if nothing in the process uses CPU time: both block the game.</summary>
    [Theory]
    [InlineData("a:settimeout(nil) a:receive()")]
    [InlineData("s.sleep(20)")]
    [InlineData("s.select({a}, nil, 20)")]
    [InlineData("for i = 1, 2000 do s.sleep(0.01) end")]
    public void Waiting_counts_toward_a_scripts_time_limit(string script)
    {
        host.Watch.Longest = TimeSpan.FromMilliseconds(200);
        var began = Environment.TickCount64;
        var e = Assert.Throws<ScriptException>(() => host.DoString("local a, b = pair()\n" + script));
        Assert.Contains("text.lua:2: it ran for", e.Message);
        Assert.InRange(Environment.TickCount64 - began, 190, 10_000);
    }
}
