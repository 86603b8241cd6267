namespace Quillmark.Engine;

using Lua;

/// <summary>A script's handle for a pattern.</summary>
sealed class PatternValue(Pattern pattern, LuaTable metatable) : ILuaUserData
{
    PatternProgram? program;

    public Pattern Pattern => pattern;

    /// <summary>Compiled when the pattern is first matched.</summary>
    public PatternProgram Program => program ??= new PatternProgram(pattern);

    public LuaTable? Metatable { get; set; } = metatable;

    public Span<LuaValue> UserValues => default;
}

/// <summary>"lpeg": patterns for parsing, which scripts combine with operators.</summary>
sealed class LpegModule
{
    const int LongestLookBehind = 255;

    static readonly (string Name, Func<char, bool> Has)[] classes =
    [
        ("alnum", char.IsAsciiLetterOrDigit), ("alpha", char.IsAsciiLetter), ("cntrl", static c => c < ' ' || c == 127),
        ("digit", char.IsAsciiDigit), ("graph", static c => c is > ' ' and < (char)127), ("lower", char.IsAsciiLetterLower),
        ("print", static c => c is >= ' ' and < (char)127),
        ("punct", static c => c is > ' ' and < (char)127 && !char.IsAsciiLetterOrDigit(c)),
        ("space", static c => c is ' ' or >= '\t' and <= '\r'), ("upper", char.IsAsciiLetterUpper), ("xdigit", char.IsAsciiHexDigit),
    ];

    readonly ScriptHost host;
    readonly LuaTable module = new() { ["version"] = "1.1.0" };
    readonly LuaTable operators = new();

    /// <summary>Limit of the backtrack stack, high enough for a grammar that calls itself for each character of a long text.</summary>
    int highestStack = 100_000;

    LpegModule(ScriptHost host) => this.host = host;

    public static void Open(ScriptHost host) => host.AddModule("lpeg", new LpegModule(host).Make());

    LuaTable Make()
    {
        operators["__index"] = module;
        AddMatching();
        AddPatterns();
        AddCaptures();
        AddOperators();
        return module;
    }

    void Add(string name, Func<LuaFunctionExecutionContext, Pattern> make) =>
        module[name] = new LuaFunction(name, (c, _) => new(c.Return(Wrap(make(c)))));

    LuaValue Wrap(Pattern pattern) => LuaValue.FromUserData(new PatternValue(pattern, operators));

    static PatternValue? Known(LuaValue value) => value.TryRead<ILuaUserData>(out var data) ? data as PatternValue : null;

    /// <summary>Returns the first argument itself if it is a pattern, with its compiled program; else a new pattern.</summary>
    PatternValue FirstOf(LuaFunctionExecutionContext c) =>
        Known(ScriptCalls.Argument(c, 0)) ?? new PatternValue(PatternAt(c, 0), operators);

    void AddMatching()
    {
        module["match"] = new LuaFunction("match", Match);
        module["type"] = new LuaFunction("type", static (c, _) => new(c.Return(
            Known(c.GetArgument(0)) != null ? "pattern" : LuaValue.Nil)));
        module["setmaxstack"] = new LuaFunction("setmaxstack", (c, _) =>
        {
            highestStack = Math.Max(1, Whole(c, 0));
            return new(c.Return());
        });
        module["locale"] = new LuaFunction("locale", (c, _) =>
        {
            var table = ScriptCalls.Argument(c, 0).Type == LuaValueType.Nil ? new LuaTable() : c.GetArgument<LuaTable>(0);
            foreach (var (name, has) in classes)
                table[name] = Wrap(new SetPattern(
                    CharSet.Of(string.Concat(Enumerable.Range(0, 128).Select(static i => (char)i).Where(has)))));
            return new(c.Return(table));
        });
    }

    ValueTask<int> Match(LuaFunctionExecutionContext c, CancellationToken _)
    {
        var program = FirstOf(c).Program;
        var subject = TextAt(c, 1);
        var from = ScriptCalls.Argument(c, 2).Type == LuaValueType.Nil ? 1 : Whole(c, 2);
        from = Math.Clamp(from < 0 ? subject.Length + from : from - 1, 0, subject.Length);
        var reader = new CaptureReader(c.State, subject, program.Captures,
            c.ArgumentCount > 3 ? c.Arguments[3..].ToArray() : [], host.Watch);
        var machine = new PatternMachine(program, subject, highestStack, host.Watch, reader);
        var end = machine.Run(from);
        if (end < 0)
            return new(c.Return(LuaValue.Nil));
        var results = reader.ReadAll(machine.Captures, end);
        return new(c.Return(c.State.Stack.AsSpan()[results..]));
    }

    void AddPatterns()
    {
        module["P"] = new LuaFunction("P", (c, _) => new(c.Return(LuaValue.FromUserData(FirstOf(c)))));
        Add("V", static c => c.GetArgument(0) is { Type: not LuaValueType.Nil } name ? new RulePattern(name)
            : throw new ScriptException("a rule needs a name"));
        Add("S", static c => new SetPattern(CharSet.Of(TextAt(c, 0))));
        Add("R", static c =>
        {
            var set = CharSet.None;
            for (var i = 0; i < c.ArgumentCount; i++)
                set = TextAt(c, i) is { Length: 2 } range ? set.Or(CharSet.Range(range[0], range[1]))
                    : throw new ScriptException($"bad argument #{i + 1} to 'R' (range must have two characters)");
            return new SetPattern(set);
        });
        Add("utfR", static c =>
        {
            var (from, to) = (Whole(c, 0), Whole(c, 1));
            if (from < 0 || to > 0x10FFFF)
                throw new ScriptException("bad argument #2 to 'utfR' (invalid code point)");
            return from <= to ? new CodePointPattern(from, to) : throw new ScriptException("bad argument #2 to 'utfR' (empty range)");
        });
        Add("B", c =>
        {
            var pattern = PatternAt(c, 0);
            if (pattern.HasCaptures)
                throw new ScriptException("bad argument #1 to 'B' (pattern have captures)");
            if (pattern.Length < 0)
                throw new ScriptException("bad argument #1 to 'B' (pattern may not have fixed length)");
            return pattern.Length <= LongestLookBehind ? new BehindPattern(pattern)
                : throw new ScriptException("bad argument #1 to 'B' (pattern too long to look behind)");
        });
    }

    void AddCaptures()
    {
        void Around(string name, CaptureKind kind) => Add(name, c => new CapturePattern(new Capture(kind), PatternAt(c, 0)));

        Around("C", CaptureKind.Simple);
        Around("Cs", CaptureKind.Substitution);
        Around("Ct", CaptureKind.Table);
        Add("Cg", c => new CapturePattern(new Capture(CaptureKind.Group, ScriptCalls.Argument(c, 1)), PatternAt(c, 0)));
        Add("Cf", c => new CapturePattern(new Capture(CaptureKind.Fold, c.GetArgument<LuaFunction>(1)), PatternAt(c, 0)));
        Add("Cmt", c => new CapturePattern(new Capture(CaptureKind.Runtime, c.GetArgument<LuaFunction>(1)), PatternAt(c, 0)));
        Add("Cp", static _ => new CapturePattern(new Capture(CaptureKind.Position), EmptyPattern.Instance));
        Add("Cb", static c => new CapturePattern(new Capture(CaptureKind.Back, c.GetArgument(0)), EmptyPattern.Instance));
        Add("Cc", static c => c.ArgumentCount == 0 ? EmptyPattern.Instance
            : new CapturePattern(new Capture(CaptureKind.Constant, Constants: c.Arguments.ToArray()), EmptyPattern.Instance));
        Add("Carg", static c => Whole(c, 0) is > 0 and var number
            ? new CapturePattern(new Capture(CaptureKind.Argument, number), EmptyPattern.Instance)
            : throw new ScriptException("bad argument #1 to 'Carg' (invalid argument index)"));
    }

    void AddOperators()
    {
        void Operator(string name, Func<LuaFunctionExecutionContext, Pattern> make) =>
            operators[name] = new LuaFunction(name, (c, _) => new(c.Return(Wrap(make(c)))));

        Operator("__mul", c => Pattern.Sequence(PatternAt(c, 0), PatternAt(c, 1)));
        Operator("__add", c => Pattern.Choice(PatternAt(c, 0), PatternAt(c, 1)));
        Operator("__sub", c => Pattern.Difference(PatternAt(c, 0), PatternAt(c, 1)));
        Operator("__len", c => new AheadPattern(PatternAt(c, 0)));
        Operator("__unm", c => new NotPattern(PatternAt(c, 0)));
        Operator("__pow", c => Pattern.Repeat(PatternAt(c, 0), Whole(c, 1)));
        Operator("__mod", c => new CapturePattern(new Capture(CaptureKind.Accumulator, c.GetArgument<LuaFunction>(1)), PatternAt(c, 0)));
        Operator("__div", c =>
        {
            var value = c.GetArgument(1);
            if (value.Type == LuaValueType.Number && Whole(c, 1) < 0)
                throw new ScriptException("invalid number");
            var kind = value.Type switch
            {
                LuaValueType.String => CaptureKind.Text,
                LuaValueType.Number => CaptureKind.Number,
                LuaValueType.Table => CaptureKind.Query,
                LuaValueType.Function => CaptureKind.Function,
                _ => throw new ScriptException("invalid replacement value"),
            };
            return new CapturePattern(new Capture(kind, value), PatternAt(c, 0));
        });
    }

    Pattern PatternAt(LuaFunctionExecutionContext c, int index)
    {
        var value = ScriptCalls.Argument(c, index);
        switch (value.Type)
        {
            case LuaValueType.UserData when Known(value) is { } known:
                return known.Pattern;
            case LuaValueType.String:
                return Pattern.Literal(value.Read<string>());
            case LuaValueType.Number:
                return Pattern.Any(Whole(c, index));
            case LuaValueType.Boolean:
                return value.ToBoolean() ? EmptyPattern.Instance : new NeverPattern();
            case LuaValueType.Function:
                return new CapturePattern(new Capture(CaptureKind.Runtime, value), EmptyPattern.Instance);
            case LuaValueType.Table:
                return Grammar.Read(value.Read<LuaTable>(), static rule => Known(rule)?.Pattern);
            default:
                throw new ScriptException($"bad argument #{index + 1} (lpeg-pattern expected, got {value.TypeToString()})");
        }
    }

    static string TextAt(LuaFunctionExecutionContext c, int index) => ScriptCalls.Argument(c, index) is
        { Type: LuaValueType.String or LuaValueType.Number } value ? value.ToString() : c.GetArgument<string>(index);

    static int Whole(LuaFunctionExecutionContext c, int index)
    {
        var number = c.GetArgument<double>(index);
        return number == Math.Floor(number) && Math.Abs(number) <= int.MaxValue ? (int)number
            : throw new ScriptException($"bad argument #{index + 1} (number has no integer representation)");
    }
}
