namespace Quillmark.Engine.Tests;

using System.Runtime.CompilerServices;
using System.Text;

public enum Flavour
{
    Sweet = 1,
    Sour = 4,
    Sharp = Sour,
}

public class Basket
{
    public static int Made;
    public static string Motto = "fresh";

    public int Count = 3;
    public string? Label { get; set; }
    public Flavour Taste { get; set; } = Flavour.Sour;
    public List<int> Weights { get; } = [5, 6];
    public double[] Prices = [1.5, 2.5];
    public Dictionary<int, string> Names { get; } = new() { [7] = "seven" };
    public Vector3 Place = new(1, 2, 3);
    public Action<int>? Changed;
    public event Action<int>? Emptied;

    public Basket() => Made++;

    public Basket(int count) : this() => Count = count;

    public int Add(int more) => Count += more;
    public string Pick(int n) => $"int {n}";
    public string Pick(float n) => $"float {n}";
    public string Pick(string s, int times = 2) => $"string {s}{times}";
    public bool Split(int by, out int part, out int rest)
    {
        (part, rest) = (Count / by, Count % by);
        return rest == 0;
    }

    public void Tell(int n) => Changed?.Invoke(n);
    public void Empty() => Emptied?.Invoke(Count);
    public int Places(string?[] names) => names.Length;
    public int Sum(string label, params int[] more) => label.Length + more.Sum();
    public void Fail() => throw new InvalidOperationException("the basket fell");
    public static int Double(int n) => n * 2;
    public static long Whole(long n) => n;
    [ScriptHidden] public int Secret => 42;
}

public sealed class Shelf : Dictionary<int, string>;

public sealed class Cellar
{
    public string this[string slot] => $"slot {slot}";
}

public sealed class SpecialBasket : Basket
{
    public int Unlisted = 1;
}

public sealed class ScriptTests : IDisposable
{
    readonly Dictionary<string, string> files = [];
    readonly ScriptHost host;

    public ScriptTests()
    {
        World.Reset();
        host = new ScriptHost(name => files.TryGetValue(name, out var text) ? Encoding.UTF8.GetBytes(text) : null);
        host.Classes.Bind<Basket>();
        host.Classes.Bind<Flavour>();
        host.Classes.Bind<Shelf>();
        host.Classes.Bind<Cellar>();
        host.Classes.Bind<SceneObject>();
        host.SetGlobal("basket", new Basket());
    }

    public void Dispose()
    {
        host.Dispose();
        World.Reset();
    }

    [Theory]
    [InlineData("basket.Count", 3d)]
    [InlineData("basket:Add(4) + basket.Count", 14d)]
    [InlineData("basket:Pick(2)", "int 2")]
    [InlineData("basket:Pick(2.5)", "float 2.5")]
    [InlineData("basket:Pick('a')", "string a2")]
    [InlineData("basket:Pick('a', 5)", "string a5")]
    [InlineData("select(3, basket:Split(2))", 1d)]
    [InlineData("Basket(9).Count", 9d)]
    [InlineData("Basket.Double(4)", 8d)]
    [InlineData("Basket.Whole(7.8)", 7d)]
    [InlineData("Basket.Motto", "fresh")]
    [InlineData("basket.Taste == Flavour.Sour", true)]
    [InlineData("basket.Weights[1] + #basket.Weights", 8d)]
    [InlineData("basket.Weights[2]", null)]
    [InlineData("basket.Prices[0]", 1.5)]
    [InlineData("basket.Names[7]", "seven")]
    [InlineData("(basket.Place + basket.Place).z", 6d)]
    [InlineData("(Vector3(1, 2, 3) * 2 - basket.Place).y", 2d)]
    [InlineData("basket:Sum('ab')", 2d)]
    [InlineData("basket:Sum('ab', 3, 4)", 9d)]
    [InlineData("basket:Sum('ab', {3, 4})", 9d)]
    [InlineData("basket:Places({'a', nil, 'b'})", 3d)]
    [InlineData("(function() local team = {} team[7] = 'a' return basket:Places(team) end)()", 7d)]
    [InlineData("Flavour.Sour + Flavour.Sharp", 8d)]
    [InlineData("Cellar()['left']", "slot left")]
    [InlineData("(function() local s = Shelf() s[3] = 'jam' return s[3] end)()", "jam")]
    [InlineData("basket.Place == 1 or basket.Place == nil", false)]
    [InlineData("basket.Place == basket.Place", true)]
    [InlineData("basket == basket", true)]
    [InlineData("pcall(function() return basket.Secret end)", false)]
    [InlineData("io == nil and os.execute == nil and dofile == nil and debug == nil", true)]
    [InlineData("unpack({4, 5})", 4d)]
    [InlineData("loadstring('return 6')()", 6d)]
    [InlineData("string.format('%d|%05.1f|%-4s|%g|%x|%+d|%q', 3.7, -2.5, 'a', 1e20, 255, 4, 'b\"')", "3|-02.5|a   |1e+20|ff|+4|\"b\\\"\"")]
    [InlineData("string.rep('a', -1) .. table.maxn({1, [9] = 1}) .. math.log10(1000)", "93")]
    [InlineData("select(2, pcall(function() basket:Fail() end))", "text.lua:1: the basket fell")]
    public void Scripts_reach_what_is_bound(string expression, object? expected) =>
        Assert.Equal(expected, host.DoString("return " + expression)[0]);

    [Fact]
    public void Members_can_be_set_lists_walked_and_callbacks_taken_off_again()
    {
        var results = host.DoString("""
            basket.Label = 'ripe'; basket.Place.x = 5; basket.Weights[0] = 50; basket.Weights:Add(7)
            local sum = 0
            for i, w in pairs(basket.Weights) do sum = sum + i * w end
            local heard = 0
            local function hear(n) heard = heard + n end
            basket.Changed = hear
            basket:Tell(3)
            basket.Changed = nil
            basket:Tell(3)
            basket:add_Emptied(hear)
            basket:Empty()
            basket:remove_Emptied(hear)
            basket:Empty()
            return basket.Label, basket.Place.x, sum, heard
            """);
        Assert.Equal(["ripe", 1d, 20d, 6d], results);
    }

    [Fact]
    public void An_object_of_an_unlisted_class_shows_only_its_listed_part()
    {
        host.SetGlobal("special", new SpecialBasket());
        Assert.Equal(3d, host.DoString("return special.Count")[0]);
        var e = Assert.Throws<ScriptException>(() => host.DoString("return special.Unlisted"));
        Assert.Contains("no \"Unlisted\"", e.Message);
    }

    [Fact]
    public void A_class_table_is_also_a_module_and_the_game_calls_only_what_scripts_wrote()
    {
        host.DoString("function Basket.Greet(name) return 'hello ' .. name end  Basket.Motto = 'new'  Basket.Own = 1");
        Assert.Equal("new", Basket.Motto);
        Basket.Motto = "fresh";
        Assert.Equal("hello you", host.Invoke<string, string>("Basket.Greet", "you"));
        Assert.Equal(0, host.Invoke<int, int>("Basket.Double", 4));
        host.DoString("function Basket.Greet(name) return 'bye ' .. name end");
        Assert.Equal("bye you", host.Invoke<string, string>("Basket.Greet", "you"));
    }

    [Theory]
    [InlineData("local x = 1\nerror('bad')", "text.lua:2", "bad")]
    [InlineData("local x = 1\nbasket:Fail()", "text.lua:2", "the basket fell")]
    [InlineData("local x = 1\nlocal y = nil .. 'a'", "text.lua:2", "concatenate")]
    [InlineData("x = = 1", "text.lua:1", "")]
    [InlineData("basket:Add('x')", "text.lua:1", "expected a number, got string")]
    [InlineData("basket.Add(1)", "text.lua:1", "\":\"")]
    [InlineData("return basket:Add('x')", "text.lua:1", "expected a number, got string")]
    [InlineData("local team = {} team[200000000] = 'a' return basket:Places(team)", "text.lua:1", "200000000")]
    [InlineData("return basket:Places({ 'a', [1e300] = 'b' })", "text.lua:1", "empty places")]
    [InlineData("local s = require('lpeg') s.match()", "text.lua:1", "lpeg-pattern expected")]
    [InlineData("require('nowhere')", "text.lua:1", "no script \"nowhere\"")]
    public void An_error_names_script_line_and_cause(string script, string place, string cause)
    {
        var e = Assert.Throws<ScriptException>(() => host.DoString(script));
        Assert.Contains(place, e.Message);
        Assert.Contains(cause, e.Message);
        // The host goes on as if nothing had happened.
        Assert.Equal(2d, host.DoString("return 1 + 1")[0]);
    }

    [Fact]
    public void Modules_load_once_and_tables_are_read_through_their_classes()
    {
        files["Logic/Game"] = "loads = (loads or 0) + 1  return { value = 5 }";
        Assert.Equal([10d, 1d], host.DoString("return require('Logic/Game').value + require('Logic/Game').value, loads"));
        var table = (ScriptTable)host.DoString("local Class = {name = 'class'} Class.__index = Class return setmetatable({hp = 7, 'one', 'two'}, Class)")[0]!;
        Assert.Equal((7, "class", 2, "two"), (table.Get<int>("hp"), table["name"], table.Length, table[2]));
        Assert.Equal(3, table.Pairs.Count());
        Assert.Null(table["missing"]);
    }

    [Fact]
    public void Calls_nest_both_ways_and_do_nothing_after_the_hosts_end()
    {
        host.SetGlobal("twice", (Func<int, int>)(n => host.Invoke<int, int>("inner", n) * 2));
        host.DoString("function inner(n) return n + 1 end  function outer(n) return twice(n) + 1 end");
        Assert.Equal(9, host.Invoke<int, int>("outer", 3));
        Assert.Equal(9d, host.DoString("return coroutine.wrap(function() coroutine.yield(outer(3)) end)()")[0]);
        host.SetGlobal("forever", (Action)(() => host.Call("again")));
        host.DoString("function again() forever() end");
        Assert.Throws<ScriptException>(() => host.Call("again"));
        host.DoString("function count(...) return select('#', ...), ... end  function nothing() end");
        Assert.Equal(3, host.Invoke<int, int, string?, int>("count", 1, 2, null));
        Assert.Equal([3d, "a", null, 2d], host.CallFunction("count", "a", null, 2));
        Assert.Equal(default, host.Invoke<Vector3>("nothing"));
        var function = host.FindFunction("outer")!;
        host.SetGlobal("close", (Action)host.Dispose);
        Assert.Equal(5d, host.DoString("close() return 5")[0]);
        function.Call(1);
        Assert.Equal(0, host.Invoke<int, int>("outer", 3));
    }

    /// <summary>The game may start its scripts again many times, so the old ones have to be freed.</summary>
    [Fact]
    public void A_closed_script_host_is_freed()
    {
        var lasting = new Basket();
        var ended = End();
        // The interpreter itself keeps a reference to the last host.
        End();
        for (var i = 0; i < 3; i++)
        {
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }
        Assert.False(ended.IsAlive);
        GC.KeepAlive(lasting);

        [MethodImpl(MethodImplOptions.NoInlining)]
        WeakReference End()
        {
            var other = new ScriptHost(static _ => null);
            other.SetGlobal("basket", lasting);
            // The script that ends its own host still gets a return value.
            other.SetGlobal("finish", (Func<Basket>)(() =>
            {
                other.Dispose();
                return lasting;
            }));
            other.DoString("finish()");
            return new WeakReference(other);
        }
    }

    [Fact]
    public void Handlers_and_routines_of_scripts_run_every_frame()
    {
        var looper = new SceneObject("scripts").Add<ScriptLooper>();
        looper.Run(host);
        host.DoString("""
            frames, steps = 0, {}
            local function count() frames = frames + 1 if frames == 3 then OnFrame:Remove(count) end end
            counter = count
            OnFrame:Add(count)
            turns = 0
            local function again() turns = turns + 1 OnFrame:Remove(again) if turns < 99 then OnFrame:Add(again) end end
            OnFrame:Add(again)
            routine = StartRoutine(function(name)
                steps[#steps + 1] = name
                coroutine.yield()
                steps[#steps + 1] = 'next'
                coroutine.yield(0.1)
                steps[#steps + 1] = 'later'
            end, 'first')
            """);
        Assert.Equal("first", host.DoString("return steps[1]")[0]);
        World.Frame();
        Assert.Equal("next", host.DoString("return steps[2]")[0]);
        for (var i = 0; i < 6; i++)
            World.Frame();
        Assert.Equal(["later", 3d, 7d, true], host.DoString("return steps[3], frames, turns, routine.IsDone"));
    }

    [Fact]
    public void A_mistake_ends_its_own_handler_or_routine_and_the_frame_goes_on()
    {
        new SceneObject("scripts").Add<ScriptLooper>().Run(host);
        host.DoString("""
            good, bad = 0, 0
            OnFrame:Add(function() bad = bad + 1 error('a bad handler') end)
            OnFrame:Add(function() good = good + 1 end)
            StartRoutine(function() coroutine.yield() bad = bad + 1 error('a bad routine') end)
            StartRoutine(function() coroutine.yield() coroutine.yield() good = good + 1 end)
            """);
        for (var i = 0; i < 4; i++)
            World.Frame();
        Assert.Equal([5d, 2d], host.DoString("return good, bad"));
    }

    [Fact]
    public void IsNil_is_true_for_a_destroyed_object()
    {
        var thing = new SceneObject("thing");
        host.SetGlobal("thing", thing);
        Assert.Equal([true, false], host.DoString("return Exists(thing), IsNil(thing)"));
        thing.DestroyNow();
        Assert.Equal([false, true, true], host.DoString("return Exists(thing), IsNil(thing), IsNil(nil)"));
    }

    [Theory]
    [InlineData("bit.band(0xff, 0x0f, 7)", 7d)]
    [InlineData("bit.tobit(0xffffffff)", -1d)]
    [InlineData("bit.tohex(-1, 4)", "ffff")]
    [InlineData("bit.tohex(255, -2)", "FF")]
    [InlineData("bit.rshift(-1, 28)", 15d)]
    [InlineData("bit.arshift(-256, 4)", -16d)]
    [InlineData("bit.bswap(0x12345678)", 2018915346d)]
    [InlineData("bit.rol(0x12345678, 12)", 1164411171d)]
    [InlineData("require('string') == string and require('math') == math", true)]
    [InlineData("require('cjson').encode({1, 2, {a = 'x/\"ü'}})", """[1,2,{"a":"x\/\"ü"}]""")]
    [InlineData("require('cjson').encode({})", "{}")]
    [InlineData("require('cjson').encode({1, nil, 3})", "[1,null,3]")]
    [InlineData("require('cjson').encode({0.1, 1e20, 123456789012345})", "[0.1,1e+20,1.2345678901234e+14]")]
    [InlineData("require('cjson').decode('{\"a\": [1, 2.5e1, null, true, \"\\\\u00e9\\\\n\"]}').a[2]", 25d)]
    [InlineData("require('cjson').decode('[null]')[1] == require('cjson').null", true)]
    [InlineData("select(2, require('cjson.safe').decode('{\"a\" 1}'))", "Expected colon but found '1' at character 6")]
    [InlineData("select(2, require('cjson.safe').encode({[100] = 1}))", "Cannot serialise table: excessively sparse array")]
    [InlineData("select(2, require('cjson.safe').encode(0/0))", "Cannot serialise number: must not be NaN or Infinity")]
    [InlineData("select(2, require('cjson.safe').encode(print))", "Cannot serialise function: type not supported")]
    public void Native_modules_answer_as_scripts_expect(string expression, object expected) =>
        Assert.Equal(expected, host.DoString("return " + expression)[0]);

    [Fact]
    public void Frequent_calls_allocate_nothing()
    {
        host.DoString("function work(a, b, c) return a + b + c end  function loop(n) for i = 1, n do basket:Add(1) end end");
        void Run()
        {
            host.Call("loop", 200);
            for (var i = 0; i < 200; i++)
                host.Invoke<int, float, double, double>("work", i, 2f, 3d);
        }
        Run();
        Run();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Run();
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200);
    }

    [Fact]
    public void A_profile_names_what_the_game_called_while_it_was_taken()
    {
        var lines = new List<string>();
        void Hear(LogLevel level, string message, Exception? cause) => lines.Add(message);
        host.DoString("function early() end\nfunction often() end", "Work");
        host.Call("early");
        Log.Written += Hear;
        host.DoString("require('profiler').start()");
        host.Call("often");
        host.Call("often");
        host.DoString("require('profiler').stop()");
        host.Call("often");
        Log.Written -= Hear;
        Assert.Contains(lines, static line => line.Contains("2 calls  Work.lua:2"));
        Assert.DoesNotContain(lines, static line => line.Contains("Work.lua:1"));
    }

    [Fact]
    public void Odd_arguments_never_end_the_process()
    {
        string[] values = ["nil", "1", "-1e300", "0/0", "'x'", "{}", "print", "basket", "Flavour", "basket.Place", "true",
            "basket.Weights"];
        string[] calls = ["Add", "Pick", "Split", "Tell", "ToString", "Equals"];
        foreach (var call in calls)
            foreach (var a in values)
                foreach (var b in values)
                    foreach (var deed in (string[])[$"return basket:{call}({a}, {b})", $"basket[{a}] = {b}", $"return {a} + {b}"])
                        host.DoString($"pcall(function() {deed} end)");
        Assert.Equal(2d, host.DoString("return 1 + 1")[0]);
    }
}
