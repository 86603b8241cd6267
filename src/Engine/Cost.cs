namespace Quillmark.Engine;

using System.Diagnostics;

/// <summary>
/// What holds a picture up. Whatever may take milliseconds at once, mostly because it is needed for the first time, says so here; "--measure"
/// tells who made a picture long. Otherwise nobody listens.
/// </summary>
public static class Cost
{
    /// <summary>Milliseconds, without those of other costs inside.</summary>
    public readonly record struct Entry(string Kind, string Name, double Time);

    /// <summary>Of the thread that draws: what others do holds nobody up.</summary>
    [ThreadStatic]
    static List<Entry>? heard;

    static readonly Stack<(string Kind, string Name, long Begun, long Inner)> open = [];

    public static bool IsHeard => heard != null;

    /// <summary>From now on those of the calling thread are added to the list.</summary>
    public static void Listen(List<Entry> list) => heard = list;

    /// <summary>Ends when it is disposed of.</summary>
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
