namespace Quillmark.Engine;

using Lua;

/// <summary>A script's table, held by the game.</summary>
public sealed class ScriptTable : IEquatable<ScriptTable>
{
    readonly ScriptHost host;

    internal ScriptTable(ScriptHost host, LuaTable table) => (this.host, Table) = (host, table);

    public static ScriptTable New(ScriptHost host) => new(host, new LuaTable());

    internal LuaTable Table { get; }

    public bool IsClosed => host.IsClosed;

    public int Length => Table.ArrayLength;

    public ScriptTable? Metatable => Table.Metatable is { } meta ? new ScriptTable(host, meta) : null;

    /// <summary>Reads through the metatable, as scripts do. Whole numbers count from 1.</summary>
    public object? this[string key]
    {
        get => ScriptConvert.ToObject(host, Read(key));
        set => Table[key] = ScriptConvert.FromObject(host, value);
    }

    public object? this[int key]
    {
        get => ScriptConvert.ToObject(host, Read(key));
        set => Table[key] = ScriptConvert.FromObject(host, value);
    }

    public IEnumerable<KeyValuePair<object, object?>> Pairs
    {
        get
        {
            foreach (var (key, value) in Table)
                if (value.Type != LuaValueType.Nil)
                    yield return new(ScriptConvert.ToObject(host, key)!, ScriptConvert.ToObject(host, value));
        }
    }

    public IEnumerable<object?> Values => Pairs.Select(static pair => pair.Value);

    /// <summary>Reads a value without boxing; returns the type's default when there is none.</summary>
    public T? Get<T>(string key) => ScriptConvert<T>.FromScript(host, Read(key));

    public T? Get<T>(int key) => ScriptConvert<T>.FromScript(host, Read(key));

    public ScriptFunction? GetFunction(string key) =>
        Read(key).TryRead<LuaFunction>(out var function) ? new ScriptFunction(host, function) : null;

    /// <summary>Identifies the table itself: the same text for every handle of it.</summary>
    public override string ToString() => $"table: {System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Table):x8}";

    public bool Equals(ScriptTable? other) => other != null && ReferenceEquals(Table, other.Table);

    public override bool Equals(object? obj) => Equals(obj as ScriptTable);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Table);

    LuaValue Read(LuaValue key)
    {
        if (host.IsClosed)
            return LuaValue.Nil;
        var at = Table;
        // Classes are chains of plain tables; only a function in the chain needs the interpreter.
        for (var level = 0; level < 32; level++)
        {
            if (at.TryGetValue(key, out var value) && value.Type != LuaValueType.Nil)
                return value;
            if (at.Metatable is not { } meta || !meta.TryGetValue("__index", out var index))
                return LuaValue.Nil;
            if (!index.TryRead<LuaTable>(out var next))
                return index.Type == LuaValueType.Function ? host.RunRaw(index, [at, key]).FirstOrDefault() : LuaValue.Nil;
            at = next;
        }
        return LuaValue.Nil;
    }
}

/// <summary>A script's function, held by the game. Calls after the scripts have ended do nothing.</summary>
public sealed class ScriptFunction : IEquatable<ScriptFunction>
{
    readonly ScriptHost host;

    internal ScriptFunction(ScriptHost host, LuaFunction function) => (this.host, Function) = (host, function);

    internal LuaFunction Function { get; }

    public void Call() => host.Start(Function).Run();

    public void Call<T1>(T1 a1) => host.Start(Function).Add(a1).Run();

    public void Call<T1, T2>(T1 a1, T2 a2) => host.Start(Function).Add(a1).Add(a2).Run();

    public void Call<T1, T2, T3>(T1 a1, T2 a2, T3 a3) => host.Start(Function).Add(a1).Add(a2).Add(a3).Run();

    public void Call<T1, T2, T3, T4>(T1 a1, T2 a2, T3 a3, T4 a4) => host.Start(Function).Add(a1).Add(a2).Add(a3).Add(a4).Run();

    public R? Invoke<R>() => host.Start(Function).Run<R>();

    public R? Invoke<T1, R>(T1 a1) => host.Start(Function).Add(a1).Run<R>();

    public R? Invoke<T1, T2, R>(T1 a1, T2 a2) => host.Start(Function).Add(a1).Add(a2).Run<R>();

    public R? Invoke<T1, T2, T3, R>(T1 a1, T2 a2, T3 a3) => host.Start(Function).Add(a1).Add(a2).Add(a3).Run<R>();

    public R? Invoke<T1, T2, T3, T4, R>(T1 a1, T2 a2, T3 a3, T4 a4) => host.Start(Function).Add(a1).Add(a2).Add(a3).Add(a4).Run<R>();

    /// <summary>Returns all results of the function.</summary>
    public object?[] CallWith(params ReadOnlySpan<object?> args)
    {
        if (host.IsClosed)
            return [];
        var start = host.Begin(Function);
        foreach (var arg in args)
            host.Push(arg);
        return host.EndAll(start);
    }

    public bool Equals(ScriptFunction? other) => other != null && ReferenceEquals(Function, other.Function);

    public override bool Equals(object? obj) => Equals(obj as ScriptFunction);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Function);
}

/// <summary>The handle through which scripts use an object of the game.</summary>
sealed class ScriptObject(object target, LuaTable metatable) : ILuaUserData
{
    public object Target => target;

    public LuaTable? Metatable { get; set; } = metatable;

    public Span<LuaValue> UserValues => default;

    public override string ToString() => target.ToString() ?? "";
}
