namespace Quillmark.Engine;

using Lua;

/// <summary>A pattern as a tree. Until their grammar is known, references to rules count as never empty.</summary>
abstract class Pattern(bool canBeEmpty, bool neverFails, bool hasCaptures, int length)
{
    const int LargestSize = 1_000_000;

    public bool CanBeEmpty => canBeEmpty;
    public bool NeverFails => neverFails;
    public bool HasCaptures => hasCaptures;

    /// <summary>Number of characters that the pattern always takes, or -1.</summary>
    public int Length => length;

    /// <summary>Number of parts, each counted as often as it occurs; limited, as a few doublings would fill any memory.</summary>
    public virtual int Size => 1;

    /// <summary>The set of characters of which the pattern matches exactly one, or null for other patterns.</summary>
    public CharSet? AsSet => this switch
    {
        SetPattern set => set.Set,
        TextPattern { Text.Length: 1 } text => CharSet.Of(text.Text),
        AnyPattern { Count: 1 } => CharSet.All,
        _ => null,
    };

    protected static int Bounded(long size) => size <= LargestSize ? (int)size : throw new ScriptException("pattern too big");

    public static Pattern Literal(string text) => text.Length == 0 ? EmptyPattern.Instance : new TextPattern(text);

    public static Pattern Any(int count) =>
        count == 0 ? EmptyPattern.Instance : count > 0 ? new AnyPattern(count) : new NotPattern(new AnyPattern(-count));

    public static Pattern Sequence(Pattern first, Pattern second) =>
        first is EmptyPattern ? second : second is EmptyPattern ? first : new SequencePattern(first, second);

    public static Pattern Choice(Pattern first, Pattern second) => first.AsSet is { } a && second.AsSet is { } b ? new SetPattern(a.Or(b))
        : first.NeverFails || second is NeverPattern ? first : first is NeverPattern ? second : new ChoicePattern(first, second);

    public static Pattern Difference(Pattern first, Pattern second) => first.AsSet is { } a && second.AsSet is { } b
        ? new SetPattern(a.Without(b)) : Sequence(new NotPattern(second), first);

    /// <summary>Repeats a pattern at least count times, or with a negative count at most so many times.</summary>
    public static Pattern Repeat(Pattern body, int count)
    {
        Pattern result = EmptyPattern.Instance;
        if (count < 0)
        {
            for (; count < 0; count++)
                result = new ChoicePattern(Sequence(body, result), EmptyPattern.Instance);
            return result;
        }
        if (body.CanBeEmpty)
            throw new ScriptException("loop body may accept empty string");
        for (; count > 0; count--)
            result = Sequence(result, body);
        return Sequence(result, new RepeatPattern(body));
    }

    /// <summary>Returns the parts of a sequence or choice in order, however they are nested.</summary>
    public static List<Pattern> Parts<T>(T whole) where T : PairPattern
    {
        var parts = new List<Pattern>();
        var open = new Stack<Pattern>([whole]);
        while (open.TryPop(out var part))
            if (part is T pair)
            {
                open.Push(pair.Second);
                open.Push(pair.First);
            }
            else
                parts.Add(part);
        return parts;
    }
}

sealed class EmptyPattern() : Pattern(true, true, false, 0)
{
    public static readonly EmptyPattern Instance = new();
}

sealed class NeverPattern() : Pattern(false, false, false, 0);

sealed class TextPattern(string text) : Pattern(false, false, false, text.Length)
{
    public string Text => text;
}

sealed class SetPattern(CharSet set) : Pattern(false, false, false, 1)
{
    public CharSet Set => set;
}

sealed class AnyPattern(int count) : Pattern(false, false, false, count)
{
    public int Count => Length;
}

/// <summary>One character between two code points, in UTF-8 bytes or in UTF-16.</summary>
sealed class CodePointPattern(int from, int to) : Pattern(false, false, false, to < 128 ? 1 : -1)
{
    public int From => from;
    public int To => to;
}

abstract class PairPattern(Pattern first, Pattern second, bool canBeEmpty, bool neverFails, int length)
    : Pattern(canBeEmpty, neverFails, first.HasCaptures || second.HasCaptures, length)
{
    public Pattern First => first;
    public Pattern Second => second;
    public override int Size { get; } = Bounded((long)first.Size + second.Size);
}

sealed class SequencePattern(Pattern first, Pattern second) : PairPattern(first, second, first.CanBeEmpty && second.CanBeEmpty,
    first.NeverFails && second.NeverFails, first.Length < 0 || second.Length < 0 ? -1 : first.Length + second.Length);

sealed class ChoicePattern(Pattern first, Pattern second) : PairPattern(first, second, first.CanBeEmpty || second.CanBeEmpty,
    first.NeverFails || second.NeverFails, first.Length == second.Length ? first.Length : -1);

/// <summary>A pattern around a single other one.</summary>
abstract class OuterPattern(Pattern body, bool canBeEmpty, bool neverFails, bool hasCaptures, int length)
    : Pattern(canBeEmpty, neverFails, hasCaptures, length)
{
    public Pattern Body => body;
    public override int Size { get; } = body.Size;
}

sealed class RepeatPattern(Pattern body) : OuterPattern(body, true, true, body.HasCaptures, -1);

sealed class AheadPattern(Pattern body) : OuterPattern(body, true, false, false, 0);

sealed class NotPattern(Pattern body) : OuterPattern(body, true, false, false, 0);

sealed class BehindPattern(Pattern body) : OuterPattern(body, true, false, false, 0);

sealed class CapturePattern(Capture capture, Pattern body) : OuterPattern(body, body.CanBeEmpty,
    body.NeverFails && capture.Kind != CaptureKind.Runtime, true, capture.Kind == CaptureKind.Runtime ? -1 : body.Length)
{
    public Capture Capture => capture;
}

sealed class RulePattern(LuaValue name) : Pattern(false, false, false, -1)
{
    public LuaValue Name => name;
}

sealed class GrammarPattern(LuaValue first, Dictionary<LuaValue, Pattern> rules, bool canBeEmpty)
    : Pattern(canBeEmpty, false, rules.Values.Any(static rule => rule.HasCaptures), rules[first].Length)
{
    public LuaValue First => first;
    public Dictionary<LuaValue, Pattern> Rules => rules;
    public override int Size { get; } = Bounded(rules.Values.Sum(static rule => (long)rule.Size));
}

enum CaptureKind
{
    Simple, Position, Constant, Argument, Group, Back, Table, Substitution, Text, Number, Query, Function, Fold, Accumulator, Runtime,
}

/// <summary>What a script gets for the text that a part of a pattern has matched.</summary>
sealed record Capture(CaptureKind Kind, LuaValue Value = default, LuaValue[]? Constants = null);
