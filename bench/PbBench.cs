namespace Quillmark.Bench;

using System.Text;
using BenchmarkDotNet.Attributes;
using Quillmark.Pack;

/// <summary>Messages of ten fields, from a script's table to bytes and back. Each figure is for 1,000 messages.</summary>
[MemoryDiagnoser]
public class PbBench
{
    readonly ScriptHost host = new(static _ => null);

    [GlobalSetup]
    public void SetUp()
    {
        host.SetGlobal("types", Encoding.Latin1.GetString(ProtoCompiler.Compile("bench.proto", """
            syntax = "proto3";
            enum Mode { NORMAL = 0; HARD = 1; }
            message Report {
                int32 id = 1; string name = 2; double damage = 3; bool win = 4; Mode mode = 5;
                int32 stars = 6; sint32 rank = 7; int64 time = 8; float left = 9; repeated int32 items = 10;
            }
            """)));
        host.DoString("""
            local pb = require "pb"
            assert(pb.load(types))
            local report = { id = 12, name = "Commander", damage = 12345.5, win = true, mode = "HARD", stars = 3, rank = -20,
                time = 1700000000, left = 0.5, items = { 1, 101, 10001 } }
            local bytes = pb.encode("Report", report)
            function encode() for i = 1, 1000 do pb.encode("Report", report) end end
            function decode() for i = 1, 1000 do pb.decode("Report", bytes) end end
            """);
    }

    [Benchmark]
    public void Encode() => host.Call("encode");

    [Benchmark]
    public void Decode() => host.Call("decode");
}
