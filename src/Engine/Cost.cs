namespace Quillmark.Engine;

using System.Diagnostics;

/// <summary>
/// Records operations that may take milliseconds, mostly on first use. "--measure" lists those of slow frames; else nothing is recorded.
/// </summary>
public static class Cost
{
    /// <summary>A recorded cost. Time is in milliseconds, without nested costs.</summary>
    public readonly record struct Entry(string Kind, string Name, double Time);

    /// <summary>The list of the thread that listens. Other threads record nothing: they don't delay a frame.</summary>
    [ThreadStatic]
    static List<Entry>? heard;

    static readonly Stack<(string Kind, string Name, long Begun, long Inner)> open = [];

    public static bool IsHeard => heard != null;

    /// <summary>Records the costs of the calling thread in the list from now on.</summary>
    public static void Listen(List<Entry> list) => heard = list;

    /// <summary>Measures an operation until the returned span is disposed of.</summary>
    public static Span Of(string kind, string name = "")
    {
        if (heard == null)
            return default;
        open.Push((kind, name, Stopwatch.GetTimestamp(), 0));
        return new Span(heard);
    }

    public readonly ref struct Span(List<Entry>? heard)
    {
        public void Dispose()
        {
            if (heard == null)
                return;
            var (kind, name, begun, inner) = open.Pop();
            var whole = Stopwatch.GetTimestamp() - begun;
            if (open.TryPop(out var around))
                open.Push(around with { Inner = around.Inner + whole });
            heard.Add(new Entry(kind, name, (whole - inner) * 1000.0 / Stopwatch.Frequency));
        }
    }
}
