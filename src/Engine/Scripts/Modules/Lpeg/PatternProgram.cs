namespace Quillmark.Engine;

using System.Runtime.CompilerServices;
using Lua;

enum Op : byte
{
    Text, Set, Span,
    /// <summary>Jumps unless the next character is in the set.</summary>
    Test,
    /// <summary>Like <see cref="Test"/>, but also takes the character: a test and the set behind it at once.</summary>
    Take,
    Jump, Choice, Commit, PartialCommit, BackCommit, Fail, Call, Return, End,
    /// <summary>Moves so many characters forward, or back.</summary>
    Any, CodePoint, Open, Close, CloseRuntime,
}

struct Instruction
{
    public Op Op;
    public int Target, Number;
    public string? Text;
    public CharSet? Set;
}

/// <summary>
/// A pattern compiled to instructions. The characters with which each part can begin are computed beforehand, so that most choices need one
/// look at the next character and no backtracking.
/// </summary>
sealed class PatternProgram
{
    const int MostInstructions = 4_000_000;

    readonly List<Instruction> code = [];
    readonly List<Capture> captures = [];
    readonly Stack<Scope> scopes = new([new Scope([])]);

    /// <summary>The rules of the grammar being compiled, the calls to them, and the characters that begin each part.</summary>
    sealed record Scope(Dictionary<LuaValue, Pattern> Rules)
    {
        public Dictionary<Pattern, (CharSet Set, bool CanBeEmpty)> Firsts { get; } = [];
        public List<(int At, LuaValue Name)> Calls { get; } = [];
    }

    public PatternProgram(Pattern pattern)
    {
        Write(pattern);
        Add(Op.End);
        Code = [.. code];
        Captures = [.. captures];
        for (var i = 0; i < Code.Length; i++)
            if (Code[i].Op == Op.Test && Code[i + 1].Op == Op.Set && Code[i].Set == Code[i + 1].Set)
                Code[i].Op = Op.Take;
            // A call right before a return can be a jump.
            else if (Code[i].Op == Op.Call)
            {
                var next = i + 1;
                while (Code[next] is { Op: Op.Jump })
                    next = Code[next].Target;
                if (Code[next].Op == Op.Return)
                    Code[i].Op = Op.Jump;
            }
    }

    public Instruction[] Code { get; }
    public Capture[] Captures { get; }

    int Add(Op op, int target = 0, int number = 0, string? text = null, CharSet? set = null)
    {
        if (code.Count >= MostInstructions)
            throw new ScriptException("pattern too big");
        code.Add(new Instruction { Op = op, Target = target, Number = number, Text = text, Set = set });
        return code.Count - 1;
    }

    /// <summary>Makes a jump lead to the next instruction.</summary>
    void Land(int jump)
    {
        if (jump >= 0)
            System.Runtime.InteropServices.CollectionsMarshal.AsSpan(code)[jump].Target = code.Count;
    }

    void Write(Pattern pattern)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        int start;
        switch (pattern)
        {
            case NeverPattern:
                Add(Op.Fail);
                break;
            case TextPattern text:
                Add(Op.Text, text: text.Text);
                break;
            case SetPattern set:
                Add(Op.Set, set: set.Set);
                break;
            case AnyPattern any:
                Add(Op.Any, number: any.Count);
                break;
            case CodePointPattern range:
                Add(Op.CodePoint, range.To, range.From);
                break;
            case SequencePattern sequence:
                Pattern.Parts(sequence).ForEach(Write);
                break;
            case ChoicePattern choice:
                WriteChoice(Pattern.Parts(choice));
                break;
            case RepeatPattern { Body.AsSet: { } set }:
                Add(Op.Span, set: set);
                break;
            case RepeatPattern repeat:
                WriteRepeat(repeat.Body);
                break;
            case AheadPattern ahead:
                start = Add(Op.Choice);
                Write(ahead.Body);
                var done = Add(Op.BackCommit);
                Land(start);
                Add(Op.Fail);
                Land(done);
                break;
            case NotPattern not:
                start = Add(Op.Choice);
                Write(not.Body);
                Add(Op.Fail, number: 1);
                Land(start);
                break;
            case BehindPattern behind:
                Add(Op.Any, number: -behind.Body.Length);
                Write(behind.Body);
                break;
            case CapturePattern capture:
                captures.Add(capture.Capture);
                Add(Op.Open, number: captures.Count - 1);
                Write(capture.Body);
                Add(capture.Capture.Kind == CaptureKind.Runtime ? Op.CloseRuntime : Op.Close);
                break;
            case RulePattern rule:
                if (!scopes.Peek().Rules.ContainsKey(rule.Name))
                    throw new ScriptException($"rule '{Grammar.Name(rule.Name)}' used outside a grammar");
                scopes.Peek().Calls.Add((Add(Op.Call), rule.Name));
                break;
            case GrammarPattern grammar:
                WriteGrammar(grammar);
                break;
        }
    }

    void WriteRepeat(Pattern body)
    {
        var (first, canBeEmpty) = First(body);
        var test = canBeEmpty ? -1 : Add(Op.Test, set: first);
        if (test >= 0 && FailsAtOnceOrNever(body))
        {
            Write(body);
            Add(Op.Jump, test);
        }
        else
        {
            var start = Add(Op.Choice);
            Write(body);
            Add(Op.PartialCommit, start + 1);
            Land(start);
        }
        Land(test);
    }

    void WriteChoice(List<Pattern> parts)
    {
        var firsts = parts.ConvertAll(First);
        var rest = new (CharSet Set, bool CanBeEmpty)[parts.Count];
        rest[^1] = firsts[^1];
        for (var i = parts.Count - 2; i > 0; i--)
            rest[i] = (rest[i + 1].Set.Or(firsts[i].Set), rest[i + 1].CanBeEmpty || firsts[i].CanBeEmpty);
        var ends = new List<int>();
        for (var i = 0; i < parts.Count - 1; i++)
        {
            var (first, canBeEmpty) = firsts[i];
            var test = canBeEmpty ? -1 : Add(Op.Test, set: first);
            // No backtracking is needed if no other part can begin with this character, or if this part can't fail after it.
            var isDecided = !canBeEmpty && (FailsAtOnceOrNever(parts[i]) || !rest[i + 1].CanBeEmpty && first.And(rest[i + 1].Set).IsEmpty);
            var choice = isDecided ? -1 : Add(Op.Choice);
            Write(parts[i]);
            ends.Add(Add(isDecided ? Op.Jump : Op.Commit));
            Land(choice);
            Land(test);
        }
        Write(parts[^1]);
        ends.ForEach(Land);
    }

    void WriteGrammar(GrammarPattern grammar)
    {
        var scope = new Scope(grammar.Rules);
        scopes.Push(scope);
        scope.Calls.Add((Add(Op.Call), grammar.First));
        var end = Add(Op.Jump);
        var starts = new Dictionary<LuaValue, int>();
        foreach (var (name, rule) in grammar.Rules)
        {
            starts[name] = code.Count;
            Write(rule);
            Add(Op.Return);
        }
        foreach (var (at, name) in scope.Calls)
            System.Runtime.InteropServices.CollectionsMarshal.AsSpan(code)[at].Target = starts[name];
        scopes.Pop();
        Land(end);
    }

    /// <summary>Returns the characters with which a match can begin, and whether it can be empty.</summary>
    (CharSet Set, bool CanBeEmpty) First(Pattern pattern)
    {
        var firsts = scopes.Peek().Firsts;
        return firsts.TryGetValue(pattern, out var known) ? known : firsts[pattern] = FindFirst(pattern);
    }

    (CharSet Set, bool CanBeEmpty) FindFirst(Pattern pattern)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        switch (pattern)
        {
            case TextPattern text:
                return (CharSet.Of(text.Text[..1]), false);
            case SetPattern set:
                return (set.Set, false);
            case AnyPattern or CodePointPattern:
                return (CharSet.All, false);
            case SequencePattern sequence:
                var begin = CharSet.None;
                foreach (var part in Pattern.Parts(sequence))
                {
                    var (set, canBeEmpty) = First(part);
                    begin = begin.Or(set);
                    // A match-time function may be called at the end of the text, too: then the result isn't certain.
                    if (!canBeEmpty || set == CharSet.All)
                        return (begin, canBeEmpty);
                }
                return (begin, true);
            case ChoicePattern choice:
                var firsts = Pattern.Parts(choice).ConvertAll(First);
                return (firsts.Aggregate(CharSet.None, static (all, first) => all.Or(first.Set)), firsts.Exists(static f => f.CanBeEmpty));
            case RepeatPattern repeat:
                return (First(repeat.Body).Set, true);
            case CapturePattern capture:
                var inner = First(capture.Body);
                // The function of a match-time capture may go on from any place.
                return inner.CanBeEmpty && capture.Capture.Kind == CaptureKind.Runtime ? (CharSet.All, true) : inner;
            case RulePattern rule:
                return scopes.Peek().Rules.TryGetValue(rule.Name, out var body) ? First(body) : (CharSet.All, true);
            case GrammarPattern grammar:
                scopes.Push(new Scope(grammar.Rules));
                var start = First(grammar.Rules[grammar.First]);
                scopes.Pop();
                return start;
            default:
                return (CharSet.None, pattern is not NeverPattern);
        }
    }

    /// <summary>Whether the pattern always matches if its first character fits.</summary>
    static bool FailsAtOnceOrNever(Pattern pattern) => pattern.AsSet != null || pattern switch
    {
        SequencePattern sequence => FailsAtOnceOrNever(sequence.First) && sequence.Second.NeverFails,
        CapturePattern { Capture.Kind: not CaptureKind.Runtime } capture => FailsAtOnceOrNever(capture.Body),
        _ => false,
    };
}
