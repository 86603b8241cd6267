namespace Quillmark.Bench;

using BenchmarkDotNet.Attributes;

/// <summary>Calls between the game and its scripts. Each figure is for 1,000 calls.</summary>
[MemoryDiagnoser]
public class ScriptBench
{
    readonly ScriptHost host = new(static _ => null);
    ScriptTable row = null!;

    public sealed class Target
    {
        public int Value { get; set; }

        public int Add(int more) => Value += more;
    }

    [GlobalSetup]
    public void SetUp()
    {
        host.Classes.Bind<Target>();
        host.SetGlobal("target", new Target());
        host.DoString("""
            Module = {}
            function Module.Sum(a, b, c) return a + b + c end
            row = { id = 1, name = 'archer', hp = 250.5 }
            function calls() local t = target for i = 1, 1000 do t:Add(1) end end
            function reads() local t, n = target, 0 for i = 1, 1000 do n = n + t.Value end end
            """);
        row = (ScriptTable)host.GetGlobal("row")!;
    }

    [Benchmark]
    public double CellsOfATable()
    {
        var sum = 0d;
        for (var i = 0; i < 1000; i++)
            sum += row.Get<double>("hp");
        return sum;
    }

    [Benchmark]
    public void BoundMethodFromScript() => host.Call("calls");

    [Benchmark]
    public void BoundPropertyFromScript() => host.Call("reads");

    [Benchmark]
    public double ScriptFunctionByName()
    {
        var sum = 0d;
        for (var i = 0; i < 1000; i++)
            sum += host.Invoke<int, float, double, double>("Module.Sum", i, 2f, 3d);
        return sum;
    }
}
