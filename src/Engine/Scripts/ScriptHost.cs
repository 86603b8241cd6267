namespace Quillmark.Engine;

using Lua;
using Lua.Standard;

/// <summary>A mistake in a script, with its file and line.</summary>
public sealed class ScriptException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>Hides a class or member from scripts.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ScriptHiddenAttribute : Attribute;

/// <summary>
/// One interpreter with its globals. Scripts see only what is bound: no files, no processes, no other types. Only one thread may use it.
/// </summary>
public sealed partial class ScriptHost : IDisposable
{
    /// <summary>Maximum depth of calls between game and scripts: deeper ones never end.</summary>
    const int DeepestCall = 150;

    readonly Dictionary<string, LuaValue[]> paths = new(StringComparer.Ordinal);
    readonly HashSet<string> reported = [];
    readonly Func<string, byte[]?> source;
    int depth;

    /// <summary>The source returns the text of a script file by its name, or null.</summary>
    public ScriptHost(Func<string, byte[]?> source)
    {
        this.source = source;
        State = LuaState.Create();
        State.OpenBasicLibrary();
        State.OpenStringLibrary();
        State.OpenTableLibrary();
        State.OpenMathLibrary();
        State.OpenCoroutineLibrary();
        State.OpenBitwiseLibrary();
        Watch = new ScriptWatch(State);
        Classes = new ScriptClasses(this);
        Classes.Bind<Vector2>();
        Classes.Bind<Vector3>();
        Classes.Bind<Vector4>();
        Classes.Bind<Quaternion>();
        StandardFunctions.Open(this);
        BitModule.Open(this);
        JsonModule.Open(this);
        ProfilerModule.Open(this);
        PbModule.Open(this);
        LpegModule.Open(this);
        SocketModule.Open(this);
    }

    public bool IsClosed { get; private set; }

    /// <summary>Whether scripts may connect to a host other than this machine.</summary>
    public Func<string, bool> MayReach { get; set; } = static _ => false;

    /// <summary>The classes that scripts can reach.</summary>
    public ScriptClasses Classes { get; }

    internal LuaState State { get; }
    internal LuaTable Globals => State.Environment;
    internal LuaTable LoadedModules { get; } = new();

    public ScriptWatch Watch { get; }

    /// <summary>Measures the calls of the game into the scripts; null unless a script has started it.</summary>
    internal ProfilerModule? Profiler { get; set; }

    /// <summary>Runs a script file and returns its results.</summary>
    public object?[] DoFile(string name)
    {
        var text = source(name) ?? throw new ScriptException($"There is no script \"{name}\"");
        return Run(Load(text, name));
    }

    public object?[] DoString(string text, string name = "text") => Run(Load(System.Text.Encoding.UTF8.GetBytes(text), name));

    /// <summary>Loads a module once, as "require" does in a script.</summary>
    public LuaValue Require(string name)
    {
        if (LoadedModules.TryGetValue(name, out var known) && known.Type != LuaValueType.Nil)
            return known;
        var text = source(name.Replace('.', '/')) ?? throw new ScriptException($"There is no script \"{name}\"");
        // Marked as loaded beforehand, so that modules may require each other.
        LoadedModules[name] = true;
        var results = RunRaw(Load(text, name), [name]);
        if (results.Length > 0 && results[0].Type != LuaValueType.Nil)
            LoadedModules[name] = results[0];
        return LoadedModules[name];
    }

    /// <summary>Loads a module that is a table.</summary>
    public ScriptTable RequireTable(string name) => new(this, Require(name).Read<LuaTable>());

    /// <summary>Adds a native module under the name that "require" asks for.</summary>
    internal void AddModule(string name, LuaTable module) => LoadedModules[name] = module;

    /// <summary>Returns the function at a dotted path from the globals, or null with one log line.</summary>
    public ScriptFunction? FindFunction(string path) =>
        Resolve(path) is { Type: LuaValueType.Function } value ? new ScriptFunction(this, value.Read<LuaFunction>()) : null;

    public bool HasFunction(string path) => Look(path).Type == LuaValueType.Function;

    /// <summary>Returns what scripts have set at a dotted path.</summary>
    public object? GetGlobal(string path) => ScriptConvert.ToObject(this, Look(path));

    public void SetGlobal(string name, object? value) => Globals[name] = ScriptConvert.FromObject(this, value);

    /// <summary>Returns all results of the function, or null when there is no such function.</summary>
    public object?[]? CallFunction(string path, params ReadOnlySpan<object?> args)
    {
        var function = Resolve(path);
        if (function.Type != LuaValueType.Function)
            return null;
        var start = Begin(function);
        foreach (var arg in args)
            State.Push(ScriptConvert.FromObject(this, arg));
        return EndAll(start);
    }

    public void CollectGarbage() => GC.Collect();

    /// <summary>
    /// Closes the scripts: later calls through a handle of this host do nothing. A script that asks for this itself, as for a restart,
    /// still runs to its end, so the interpreter's state is left to the garbage collector.
    /// </summary>
    public void Dispose()
    {
        IsClosed = true;
        Classes.Forget();
    }

    internal LuaFunction Load(byte[] text, string name)
    {
        using var _ = Cost.Of("compile", name);
        try
        {
            var file = name.EndsWith(".lua", StringComparison.OrdinalIgnoreCase) ? name : name + ".lua";
            return State.Load(System.Text.Encoding.UTF8.GetString(text).TrimStart('\uFEFF'), "@" + file, State.Environment);
        }
        catch (LuaCompileException e)
        {
            throw new ScriptException(e.Message, e);
        }
    }

    internal int Begin(LuaValue function)
    {
        var start = State.Stack.Count;
        State.Push(function);
        return start;
    }

    internal void Push<T>(T value) => State.Push(ScriptConvert<T>.ToScript(this, value));

    internal void End(int start)
    {
        Execute(start);
        State.Stack.PopUntil(start);
    }

    internal R? End<R>(int start)
    {
        var count = Execute(start);
        var result = count > 0 ? State.Stack.AsSpan()[start] : LuaValue.Nil;
        State.Stack.PopUntil(start);
        return result.Type == LuaValueType.Nil ? default : ScriptConvert<R>.FromScript(this, result);
    }

    internal object?[] EndAll(int start)
    {
        var count = Execute(start);
        var results = count == 0 ? [] : new object?[count];
        for (var i = 0; i < count; i++)
            results[i] = ScriptConvert.ToObject(this, State.Stack.AsSpan()[start + i]);
        State.Stack.PopUntil(start);
        return results;
    }

    internal LuaValue[] RunRaw(LuaValue function, ReadOnlySpan<LuaValue> args)
    {
        var start = Begin(function);
        State.Push(args);
        var count = Execute(start);
        var results = State.Stack.AsSpan().Slice(start, count).ToArray();
        State.Stack.PopUntil(start);
        return results;
    }

    /// <summary>Returns the failure as a message with the script's file and line.</summary>
    internal static ScriptException Explain(Exception e, LuaValue called)
    {
        if (e is ScriptException known)
            return known;
        var message = e is LuaCanceledException { InnerException: { } reason } ? reason.Message : e.Message.Replace("Lua-CSharp: ", "");
        if (message.Contains(".lua:"))
            return new ScriptException(message, e);
        // A failure in a bound function has no line of its own: the script line that called it is named, but not "pcall" around it.
        var trace = e switch
        {
            LuaRuntimeException failure => failure.LuaTraceback?.ToString() ?? "",
            LuaCanceledException stopped => stopped.LuaTraceback?.ToString() ?? "",
            _ => "",
        };
        var place = trace.Split('\n').Select(static line => line.Trim())
            .FirstOrDefault(static line => line.Contains(".lua:") && !line.StartsWith("standard.lua:", StringComparison.Ordinal))
            ?.Split(": in ")[0].TrimEnd(':');
        // "return f()" leaves no line in the trace: then the called function is named.
        place ??= PlaceOf(called);
        return new ScriptException(place == "" ? message : $"{place}: {message}", e);
    }

    /// <summary>Returns file and line of a function that a script has written.</summary>
    static string PlaceOf(LuaValue function) =>
        function.TryRead<LuaFunction>(out var known) && known is Lua.Runtime.LuaClosure { Proto: var text }
            ? $"{text.ChunkName.TrimStart('@')}:{Math.Max(1, text.LineDefined)}" : "";

    /// <summary>Resumes a routine up to its next wait, and returns the number of values that it left on the stack.</summary>
    internal int Resume(LuaState routine, Lua.Runtime.LuaStack stack)
    {
        try
        {
            Enter();
            return routine.ResumeAsync(stack, CancellationToken.None).GetAwaiter().GetResult();
        }
        catch (Exception e)
        {
            throw Explain(e, routine.CoroutineFunction!);
        }
        finally
        {
            depth--;
        }
    }

    int Execute(int start)
    {
        if (IsClosed)
            throw new ScriptException("The scripts have ended");
        var called = State.Stack.AsSpan()[start];
        var (profiler, began) = (Profiler, Profiler == null ? 0 : System.Diagnostics.Stopwatch.GetTimestamp());
        try
        {
            Enter();
            using var _ = Cost.Of("script", Cost.IsHeard ? PlaceOf(called) : "");
            var call = State.CallAsync(start, start);
            return call.IsCompleted ? call.GetAwaiter().GetResult()
                : throw new ScriptException("A function that was called by the game yielded outside a routine");
        }
        catch (Exception e)
        {
            State.Stack.PopUntil(start);
            throw Explain(e, called);
        }
        finally
        {
            depth--;
            profiler?.Add(called, began);
        }
    }

    void Enter()
    {
        if (depth++ == 0)
            Watch.Begin();
        else if (depth > DeepestCall)
            throw new ScriptException("Scripts and game call each other without end");
    }

    object?[] Run(LuaFunction function) => EndAll(Begin(function));

    LuaValue Resolve(string path)
    {
        if (IsClosed)
            return LuaValue.Nil;
        var found = Look(path);
        if (found.Type != LuaValueType.Function && reported.Add(path))
            Log.Warning($"The scripts have no function \"{path}\"");
        return found;
    }

    /// <summary>Returns only what scripts have set, not the members of bound classes.</summary>
    LuaValue Look(string path)
    {
        if (!paths.TryGetValue(path, out var keys))
            paths[path] = keys = [.. path.Split('.').Select(static part => new LuaValue(part))];
        LuaValue at = Globals;
        foreach (var key in keys)
            if (!at.TryRead<LuaTable>(out var table) || !table.TryGetValue(key, out at))
                return LuaValue.Nil;
        return at;
    }
}
