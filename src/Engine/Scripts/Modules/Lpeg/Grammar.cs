namespace Quillmark.Engine;

using System.Runtime.CompilerServices;
using Lua;

/// <summary>Makes a grammar of a table's rules, and refuses one whose match might never end.</summary>
sealed class Grammar
{
    readonly Dictionary<LuaValue, Pattern> rules = [];

    /// <summary>Whether a rule can match an empty text; null while it is being checked.</summary>
    readonly Dictionary<LuaValue, bool?> canBeEmpty = [];

    /// <summary>The same for every part that has been checked, as parts are asked for again and again.</summary>
    readonly Dictionary<Pattern, bool> visited = [];

    public static Pattern Read(LuaTable table, Func<LuaValue, Pattern?> patternOf)
    {
        var grammar = new Grammar();
        var first = table[1];
        if (first.Type == LuaValueType.Nil)
            throw new ScriptException("grammar has no initial rule");
        if (first.Type is not (LuaValueType.String or LuaValueType.Number))
            first = 1;
        foreach (var (name, value) in table)
            if (name != 1 || first == 1)
                grammar.rules[name] = patternOf(value)
                    ?? throw new ScriptException($"{(name == first ? "initial " : "")}rule '{Name(name)}' is not a pattern");
        if (!grammar.rules.ContainsKey(first))
            throw new ScriptException($"initial rule '{Name(first)}' is not a pattern");
        foreach (var rule in grammar.rules.Values)
            grammar.Check(rule, null, []);
        foreach (var name in grammar.rules.Keys.OrderBy(name => name == first ? 0 : 1))
            grammar.VisitRule(name);
        foreach (var (name, rule) in grammar.rules)
            grammar.Check(rule, name, []);
        return new GrammarPattern(first, grammar.rules, grammar.canBeEmpty[first] == true);
    }

    public static string Name(LuaValue name) => name.Type is LuaValueType.String or LuaValueType.Number ? name.ToString()
        : $"(a {name.TypeToString()})";

    /// <summary>Checks that all called rules exist; with a rule's name, that no loop in it can match an empty text.</summary>
    void Check(Pattern pattern, LuaValue? rule, HashSet<Pattern> seen)
    {
        var open = new Stack<Pattern>([pattern]);
        while (open.TryPop(out var part))
        {
            if (!seen.Add(part))
                continue;
            if (part is RulePattern { Name: var name } && !rules.ContainsKey(name))
                throw new ScriptException($"rule '{Name(name)}' undefined in given grammar");
            if (rule is { } looping && part is RepeatPattern loop && Visit(loop.Body))
                throw new ScriptException($"empty loop in rule '{Name(looping)}'");
            if (part is OuterPattern outer)
                open.Push(outer.Body);
            else if (part is PairPattern pair)
            {
                open.Push(pair.Second);
                open.Push(pair.First);
            }
        }
    }

    bool VisitRule(LuaValue name)
    {
        if (canBeEmpty.TryGetValue(name, out var known))
            return known ?? throw new ScriptException($"rule '{Name(name)}' may be left recursive");
        canBeEmpty[name] = null;
        var result = Visit(rules[name]);
        canBeEmpty[name] = result;
        return result;
    }

    /// <summary>Follows all that can be reached before a character is taken; returns whether the pattern can match an empty text.</summary>
    bool Visit(Pattern pattern) => visited.TryGetValue(pattern, out var known) ? known : visited[pattern] = Follow(pattern);

    bool Follow(Pattern pattern)
    {
        RuntimeHelpers.EnsureSufficientExecutionStack();
        switch (pattern)
        {
            case RulePattern rule:
                return VisitRule(rule.Name);
            case SequencePattern sequence:
                return Pattern.Parts(sequence).TrueForAll(Visit);
            case ChoicePattern choice:
                var any = false;
                foreach (var part in Pattern.Parts(choice))
                    any |= Visit(part);
                return any;
            case OuterPattern outer:
                return Visit(outer.Body) | outer is not CapturePattern;
            default:
                return pattern.CanBeEmpty;
        }
    }
}
