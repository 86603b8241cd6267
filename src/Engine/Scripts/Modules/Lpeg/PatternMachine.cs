namespace Quillmark.Engine;

using Lua;

/// <summary>A capture as met in a match. A leaf has one entry; others have one, then those within, then a closing entry.</summary>
struct CaptureEntry
{
    /// <summary>Index of the capture in the program; Closing at its end; lower numbers stand for values of match-time captures.</summary>
    public int Capture;
    public int Start, End;

    /// <summary>Index of the entry after the capture; in a closing entry, of the one that opened it.</summary>
    public int Next;

    public const int Closing = -1;
}

/// <summary>Runs a program over a text, with a backtrack stack of its own.</summary>
sealed class PatternMachine(PatternProgram program, string subject, int highest, ScriptWatch watch, CaptureReader reader)
{
    const int StepsBetweenLooks = 10_000;

    struct Entry
    {
        public int Target, Captures;

        /// <summary>Position in the text to which a failure returns, or -1 for a call.</summary>
        public int At;
    }

    Entry[] stack = new Entry[32];
    int depth;
    CaptureEntry[] entries = new CaptureEntry[32];
    int count;

    public ReadOnlySpan<CaptureEntry> Captures => entries.AsSpan(0, count);

    // One case for each instruction: the machine is easiest to read in one place.
#pragma warning disable CA1502
    /// <summary>Returns the position after the match, or -1.</summary>
    public int Run(int at)
#pragma warning restore CA1502
    {
        var (code, text) = (program.Code, subject);
        var steps = 0;
        for (var i = 0; ;)
        {
            if (++steps >= StepsBetweenLooks)
            {
                watch.Spend(steps);
                steps = 0;
            }
            ref readonly var step = ref code[i];
            switch (step.Op)
            {
                case Op.Text:
                    var wanted = step.Text!;
                    steps += wanted.Length;
                    if (!text.AsSpan(at).StartsWith(wanted))
                        break;
                    at += wanted.Length;
                    i++;
                    continue;
                case Op.Set:
                    if (!Fits(step.Set!, text, at))
                        break;
                    at++;
                    i++;
                    continue;
                case Op.Span:
                    var (set, from) = (step.Set!, at);
                    while (Fits(set, text, at))
                        at++;
                    steps += at - from;
                    i++;
                    continue;
                case Op.Test:
                    i = Fits(step.Set!, text, at) ? i + 1 : step.Target;
                    continue;
                case Op.Take:
                    if (Fits(step.Set!, text, at))
                    {
                        at++;
                        i += 2;
                    }
                    else
                        i = step.Target;
                    continue;
                case Op.Jump:
                    i = step.Target;
                    continue;
                case Op.Commit:
                    depth--;
                    i = step.Target;
                    continue;
                case Op.Choice:
                    Push(step.Target, at);
                    i++;
                    continue;
                case Op.Call:
                    Push(i + 1, -1);
                    i = step.Target;
                    continue;
                case Op.Return:
                    i = stack[--depth].Target;
                    continue;
                case Op.PartialCommit:
                    (stack[depth - 1].At, stack[depth - 1].Captures) = (at, count);
                    i = step.Target;
                    continue;
                case Op.BackCommit:
                    (at, count) = (stack[--depth].At, stack[depth].Captures);
                    i = step.Target;
                    continue;
                case Op.Fail:
                    depth -= step.Number;
                    break;
                case Op.End:
                    return at;
                case Op.Open:
                    Add(new CaptureEntry { Capture = step.Number, Start = at, End = -1 });
                    i++;
                    continue;
                case Op.Close:
                    Close(at);
                    i++;
                    continue;
                default:
                    var next = step.Op == Op.CloseRuntime ? Ask(at) : Go(step, at);
                    if (next < 0)
                        break;
                    at = next;
                    i++;
                    continue;
            }
            do
            {
                if (depth == 0)
                    return -1;
                depth--;
            }
            while (stack[depth].At < 0);
            (i, at, count) = (stack[depth].Target, stack[depth].At, stack[depth].Captures);
        }
    }

    static bool Fits(CharSet set, string text, int at) => at < text.Length && set.Has(text[at]);

    /// <summary>Returns the position after some characters or a code point, or -1 where they don't fit.</summary>
    int Go(in Instruction step, int at)
    {
        if (step.Op != Op.CodePoint)
            return at + step.Number <= subject.Length ? at + step.Number : -1;
        var (point, length) = CodePointAt(subject, at);
        return point >= step.Number && point <= step.Target ? at + length : -1;
    }

    void Close(int at)
    {
        var open = LastOpen();
        if (open < count - 1)
            Add(new CaptureEntry { Capture = CaptureEntry.Closing, Start = at, End = at, Next = open });
        (entries[open].End, entries[open].Next) = (at, count);
    }

    /// <summary>Calls the function of a match-time capture; returns where the match goes on, or -1.</summary>
    int Ask(int at)
    {
        var open = LastOpen();
        watch.Spend(at - entries[open].Start);
        var (next, values) = reader.Ask(entries.AsSpan(0, count), open, at);
        if (next < 0)
            return -1;
        count = open;
        if (values.Length > 0)
            Add(new CaptureEntry { Capture = reader.Keep(values, open), Start = entries[open].Start, End = next, Next = open + 1 });
        return next;
    }

    void Push(int target, int at)
    {
        if (depth >= highest)
            throw new ScriptException($"backtrack stack overflow (current limit is {highest})");
        if (depth == stack.Length)
            Array.Resize(ref stack, depth * 2);
        stack[depth++] = new Entry { Target = target, At = at, Captures = count };
    }

    void Add(CaptureEntry entry)
    {
        if (count == entries.Length)
            Array.Resize(ref entries, count * 2);
        entries[count++] = entry;
    }

    int LastOpen()
    {
        var i = count - 1;
        while (entries[i].End >= 0)
            i = entries[i].Capture == CaptureEntry.Closing ? entries[i].Next - 1 : i - 1;
        watch.Spend(count - i);
        return i;
    }

    /// <summary>
    /// Reads a code point: a sequence of UTF-8 bytes, or a character beyond them, as strings hold either bytes or text. -1 for neither.
    /// </summary>
    static (int Point, int Length) CodePointAt(string text, int at)
    {
        if (at >= text.Length)
            return (-1, 0);
        var c = text[at];
        if (c < 0x80)
            return (c, 1);
        if (c > 0xFF)
            return char.IsHighSurrogate(c) && at + 1 < text.Length && char.IsLowSurrogate(text[at + 1])
                ? (char.ConvertToUtf32(c, text[at + 1]), 2) : (c, 1);
        var (length, lowest) = (int)c switch
        {
            >= 0xC0 and < 0xE0 => (2, 0x80),
            >= 0xE0 and < 0xF0 => (3, 0x800),
            >= 0xF0 and < 0xF8 => (4, 0x10000),
            _ => (0, 0)
        };
        if (length == 0 || at + length > text.Length)
            return (-1, 0);
        var point = c & (0x7F >> length);
        for (var i = 1; i < length; i++)
        {
            if (text[at + i] is < (char)0x80 or > (char)0xBF)
                return (-1, 0);
            point = point << 6 | text[at + i] & 0x3F;
        }
        return point >= lowest && point <= 0x10FFFF ? (point, length) : (-1, 0);
    }
}
