namespace Quillmark.Engine;

using System.Runtime.CompilerServices;
using System.Text;
using Lua;

/// <summary>
/// Turns the captures of a match into values on the interpreter's stack, where those of one capture can be arguments for the next.
/// </summary>
sealed class CaptureReader(LuaState state, string subject, Capture[] captures, LuaValue[] arguments, ScriptWatch watch)
{
    readonly List<(LuaValue[] Values, int At)> runtimeValues = [];

    /// <summary>Stack index below which the values belong to an outer call: accumulators must not take them.</summary>
    int floor;

    /// <summary>Pushes all values of a match, or the position after it if there are none; returns the index of the first.</summary>
    public int ReadAll(ReadOnlySpan<CaptureEntry> entries, int end)
    {
        floor = state.Stack.Count;
        var from = floor;
        PushInner(entries, 0, entries.Length);
        if (state.Stack.Count == from)
            state.Push(end + 1);
        return from;
    }

    /// <summary>Calls the function of a match-time capture. Returns where the match goes on, or -1, and the capture's values.</summary>
    public (int Next, LuaValue[] Values) Ask(ReadOnlySpan<CaptureEntry> entries, int open, int at)
    {
        var start = state.Stack.Count;
        state.Push(captures[entries[open].Capture].Value);
        floor = state.Stack.Count;
        state.Push(subject);
        state.Push(at + 1);
        var values = state.Stack.Count;
        PushInner(entries, open + 1, entries.Length);
        if (state.Stack.Count == values)
            state.Push(subject[entries[open].Start..at]);
        var count = Call(start);
        var results = state.Stack.AsSpan().Slice(start, count).ToArray();
        state.Stack.PopUntil(start);
        if (count == 0 || !results[0].ToBoolean())
            return (-1, []);
        if (results[0].Type == LuaValueType.Boolean)
            return (at, results[1..]);
        return results[0].TryRead<double>(out var next) && next > at && next <= subject.Length + 1 ? ((int)next - 1, results[1..])
            : throw new ScriptException("invalid position returned by match-time capture");
    }

    /// <summary>Stores the values of a match-time capture, drops those of undone entries, and returns the entry's number.</summary>
    public int Keep(LuaValue[] values, int at)
    {
        while (runtimeValues.Count > 0 && runtimeValues[^1].At >= at)
            runtimeValues.RemoveAt(runtimeValues.Count - 1);
        runtimeValues.Add((values, at));
        return CaptureEntry.Closing - runtimeValues.Count;
    }

    void PushInner(ReadOnlySpan<CaptureEntry> entries, int from, int to)
    {
        for (var i = from; i < to; i = entries[i].Next)
            Push(entries, i);
    }

    /// <summary>Pushes the values of the captures within one, or its whole text when there are none; returns how many.</summary>
    int PushNested(ReadOnlySpan<CaptureEntry> entries, int at)
    {
        var before = state.Stack.Count;
        PushInner(entries, at + 1, entries[at].Next - 1);
        if (state.Stack.Count == before)
            state.Push(TextOf(entries[at]));
        return state.Stack.Count - before;
    }

    string TextOf(in CaptureEntry entry)
    {
        watch.Spend(entry.End - entry.Start);
        return subject[entry.Start..entry.End];
    }

    int Push(ReadOnlySpan<CaptureEntry> entries, int at)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        var stack = state.Stack;
        var start = stack.Count;
        var entry = entries[at];
        if (entry.Capture < CaptureEntry.Closing)
        {
            stack.PushRange(runtimeValues[CaptureEntry.Closing - 1 - entry.Capture].Values);
            return stack.Count - start;
        }
        var capture = captures[entry.Capture];
        switch (capture.Kind)
        {
            case CaptureKind.Simple:
                stack.Push(TextOf(entry));
                PushInner(entries, at + 1, entry.Next - 1);
                break;
            case CaptureKind.Position:
                stack.Push(entry.Start + 1);
                break;
            case CaptureKind.Constant:
                stack.PushRange(capture.Constants!);
                break;
            case CaptureKind.Argument:
                var number = (int)capture.Value.Read<double>();
                stack.Push(number <= arguments.Length ? arguments[number - 1]
                    : throw new ScriptException($"absent extra argument #{number}"));
                break;
            case CaptureKind.Group when capture.Value.Type == LuaValueType.Nil:
                PushNested(entries, at);
                break;
            case CaptureKind.Back:
                PushNested(entries, FindGroup(entries, at, capture.Value));
                break;
            case CaptureKind.Table:
                stack.Push(ReadTable(entries, at));
                break;
            case CaptureKind.Substitution:
                stack.Push(Substitute(entries, at));
                break;
            case CaptureKind.Text:
                stack.Push(Fill(entries, at, capture.Value.Read<string>()));
                break;
            case CaptureKind.Number:
                PushOne(entries, at, (int)capture.Value.Read<double>());
                break;
            case CaptureKind.Query:
                PushNested(entries, at);
                var key = stack[start];
                stack.PopUntil(start);
                var found = Wait(state.GetTableAsync(capture.Value, key));
                stack.PopUntil(start);
                if (found.Type != LuaValueType.Nil)
                    stack.Push(found);
                break;
            case CaptureKind.Function:
                stack.Push(capture.Value);
                Within(entries, at);
                Call(start);
                break;
            case CaptureKind.Fold:
                Fold(entries, at, capture.Value);
                break;
            case CaptureKind.Accumulator:
                if (start <= floor)
                    throw new ScriptException("no previous value for accumulator capture");
                Accumulate(entries, at, capture.Value);
                return 0;
        }
        return stack.Count - start;
    }

    /// <summary>Pushes one of the nested values, counted from 1; for 0 none.</summary>
    void PushOne(ReadOnlySpan<CaptureEntry> entries, int at, int wanted)
    {
        if (wanted == 0)
            return;
        var start = state.Stack.Count;
        var count = PushNested(entries, at);
        var chosen = wanted <= count ? state.Stack[start + wanted - 1] : throw new ScriptException($"no capture '{wanted}'");
        state.Stack.PopUntil(start);
        state.Stack.Push(chosen);
    }

    /// <summary>Pushes the nested values above a floor of their own, so that no accumulator takes a value below it.</summary>
    void Within(ReadOnlySpan<CaptureEntry> entries, int at)
    {
        var outer = floor;
        floor = state.Stack.Count;
        PushNested(entries, at);
        floor = outer;
    }

    /// <summary>Replaces the value on top by the function's result for this value and the nested ones.</summary>
    void Accumulate(ReadOnlySpan<CaptureEntry> entries, int at, LuaValue function)
    {
        var value = state.Stack.Pop();
        var start = state.Stack.Count;
        state.Push(function);
        state.Push(value);
        Within(entries, at);
        CallForOne(start);
    }

    LuaTable ReadTable(ReadOnlySpan<CaptureEntry> entries, int at)
    {
        var stack = state.Stack;
        var start = stack.Count;
        var table = new LuaTable();
        var length = 0;
        for (var i = at + 1; i < entries[at].Next - 1; i = entries[i].Next)
        {
            var capture = entries[i].Capture >= 0 ? captures[entries[i].Capture] : null;
            if (capture is { Kind: CaptureKind.Group, Value.Type: not LuaValueType.Nil })
            {
                PushNested(entries, i);
                table[capture.Value] = stack[start];
            }
            else if (capture is { Kind: CaptureKind.Accumulator } && length > 0)
            {
                stack.Push(table[length]);
                Accumulate(entries, i, capture.Value);
                table[length] = stack[start];
            }
            else
            {
                var count = Push(entries, i);
                for (var value = 0; value < count; value++)
                    table[++length] = stack[start + value];
            }
            stack.PopUntil(start);
        }
        return table;
    }

    void Fold(ReadOnlySpan<CaptureEntry> entries, int at, LuaValue function)
    {
        var stack = state.Stack;
        var start = stack.Count;
        var last = entries[at].Next - 1;
        if (at + 1 >= last || Push(entries, at + 1) == 0)
            throw new ScriptException("no initial value for fold capture");
        stack.PopUntil(start + 1);
        for (var i = entries[at + 1].Next; i < last; i = entries[i].Next)
        {
            var value = stack.Pop();
            stack.Push(function);
            stack.Push(value);
            Push(entries, i);
            CallForOne(start);
        }
    }

    string Substitute(ReadOnlySpan<CaptureEntry> entries, int at)
    {
        var text = new StringBuilder();
        var from = entries[at].Start;
        for (var i = at + 1; i < entries[at].Next - 1; i = entries[i].Next)
        {
            text.Append(subject, from, entries[i].Start - from);
            from = AppendOne(text, entries, i, "replacement") ? entries[i].End : entries[i].Start;
        }
        return text.Append(subject, from, entries[at].End - from).ToString();
    }

    string Fill(ReadOnlySpan<CaptureEntry> entries, int at, string format)
    {
        var text = new StringBuilder();
        List<int>? parts = null;
        for (var i = 0; i < format.Length; i++)
        {
            if (format[i] != '%' || ++i == format.Length)
            {
                text.Append(format[Math.Min(i, format.Length - 1)]);
                continue;
            }
            if (!char.IsAsciiDigit(format[i]))
            {
                text.Append(format[i]);
                continue;
            }
            var number = format[i] - '0';
            parts ??= Parts(entries, at, [at]);
            if (number >= parts.Count)
                throw new ScriptException($"invalid capture index ({number})");
            var part = parts[number];
            if (number == 0 || entries[part].Capture >= 0 && captures[entries[part].Capture].Kind == CaptureKind.Simple)
                text.Append(subject, entries[part].Start, entries[part].End - entries[part].Start);
            else if (!AppendOne(text, entries, part, "capture"))
                throw new ScriptException($"no values in capture index {number}");
        }
        return text.ToString();
    }

    /// <summary>Returns the captures for %1 to %9. Captures inside of others count only where the outer one is plain text.</summary>
    List<int> Parts(ReadOnlySpan<CaptureEntry> entries, int at, List<int> parts)
    {
        for (var i = at + 1; i < entries[at].Next - 1 && parts.Count < 10; i = entries[i].Next)
        {
            parts.Add(i);
            if (entries[i].Capture >= 0 && captures[entries[i].Capture].Kind == CaptureKind.Simple)
                Parts(entries, i, parts);
        }
        return parts;
    }

    /// <summary>Adds the first value of a capture to a text; false when it has none.</summary>
    bool AppendOne(StringBuilder text, ReadOnlySpan<CaptureEntry> entries, int at, string what)
    {
        var start = state.Stack.Count;
        if (Push(entries, at) == 0)
            return false;
        var value = state.Stack[start];
        state.Stack.PopUntil(start);
        if (value.Type is not (LuaValueType.String or LuaValueType.Number))
            throw new ScriptException($"invalid {what} value (a {value.TypeToString()})");
        text.Append(value.ToString());
        return true;
    }

    /// <summary>Returns the last complete group of that name that doesn't lie within another complete capture.</summary>
    int FindGroup(ReadOnlySpan<CaptureEntry> entries, int before, LuaValue name)
    {
        for (var i = before - 1; i >= 0; i--)
        {
            watch.Spend(1);
            if (entries[i].Capture == CaptureEntry.Closing)
                i = entries[i].Next;
            else if (entries[i].End < 0 || entries[i].Next > before)
                continue;
            if (entries[i].Capture >= 0 && captures[entries[i].Capture] is { Kind: CaptureKind.Group } group && group.Value == name)
                return i;
        }
        throw new ScriptException($"back reference '{Grammar.Name(name)}' not found");
    }

    void CallForOne(int start)
    {
        if (Call(start) == 0)
            state.Push(LuaValue.Nil);
        state.Stack.PopUntil(start + 1);
    }

    int Call(int start) => Wait(state.CallAsync(start, start));

    static T Wait<T>(ValueTask<T> task) => task.IsCompleted ? task.GetAwaiter().GetResult()
        : throw new ScriptException("attempt to yield across a pattern's match");
}
