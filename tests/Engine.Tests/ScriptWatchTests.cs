namespace Quillmark.Engine.Tests;

public sealed class ScriptWatchTests : IDisposable
{
    readonly ScriptHost host = new(static _ => null);

    public ScriptWatchTests()
    {
        World.Reset();
        host.Watch.Longest = TimeSpan.FromMilliseconds(200);
    }

    public void Dispose()
    {
        host.Dispose();
        World.Reset();
    }

    [Theory]
    [InlineData("while true do end")]
    [InlineData("while true do pcall(function() while true do end end) end")]
    [InlineData("pcall(function() for i = 1, math.huge do math.sin(i) end end)")]
    [InlineData("coroutine.wrap(function() while true do end end)()")]
    [InlineData("local c = coroutine.wrap(function() while true do coroutine.yield() end end) while true do c() end")]
    [InlineData("local function f() return f() end f()")]
    [InlineData("while true do pcall(call) end")]
    public void A_script_without_end_is_stopped_with_its_name_and_line(string script)
    {
        host.SetGlobal("call", (Action)(() => host.Call("called")));
        host.DoString("local x = 1\nfunction called() end", "Loops");
        var e = Assert.Throws<ScriptException>(() => host.DoString("local x = 1\n" + script, "Loops"));
        Assert.Contains("Loops.lua:2: it ran for ", e.Message);
        Assert.Equal(2d, host.DoString("return 1 + 1")[0]);
    }

    [Fact]
    public void The_frame_goes_on_after_a_handler_and_a_routine_without_end()
    {
        new SceneObject("scripts").Add<ScriptLooper>().Run(host);
        host.DoString("""
            good = 0
            OnFrame:Add(function() while true do end end)
            OnFrame:Add(function() good = good + 1 end)
            sleeper = coroutine.wrap(function() coroutine.yield(1) coroutine.yield(2) end)
            sleeper()
            StartRoutine(function() coroutine.yield() while true do end end)
            StartRoutine(function() for i = 1, 3 do coroutine.yield() good = good + 10 end end)
            """);
        for (var i = 0; i < 4; i++)
            World.Frame();
        Assert.Equal([34d, 2d], host.DoString("return good, sleeper()"));
    }

    /// <summary>
    /// A sleeping function stands for a halted process, which uses no CPU time. Background compilation would, so the test waits for its
    /// end.
    /// </summary>
    [Fact]
    public void Time_while_the_process_is_halted_doesnt_count()
    {
        for (var (look, worked) = (0, TimeSpan.Zero);
            look < 50 && Environment.CpuUsage.TotalTime - worked > TimeSpan.FromMilliseconds(20);
            look++)
        {
            worked = Environment.CpuUsage.TotalTime;
            Thread.Sleep(300);
        }
        host.SetGlobal("halt", (Action)(static () => Thread.Sleep(300)));
        Assert.Equal([7d], host.DoString("for i = 1, 20000 do end halt() for i = 1, 20000 do end return 7"));
    }

    /// <summary>The limit holds for a single call, not for many short ones together.</summary>
    [Fact]
    public void Many_short_calls_have_no_common_limit()
    {
        host.DoString("function work() for i = 1, 20000 do end end");
        var end = Environment.TickCount64 + 400;
        while (Environment.TickCount64 < end)
            host.Call("work");
    }
}
