namespace Quillmark.Engine;

using Lua;
using Lua.Standard;

/// <summary>A mistake in a script, with its file and line.</summary>
public sealed class ScriptException(string message, Exception? cause = null) : Exception(message, cause);

/// <summary>Not for scripts.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class ScriptHiddenAttribute : Attribute;

/// <summary>
/// One interpreter with its globals. Scripts see only what is bound: no files, no processes, no other types. One thread uses it.
/// </summary>
public sealed partial class ScriptHost : IDisposable
{
    /// <summary>Deeper recursion across the border is a script that calls itself without end.</summary>
    const int DeepestCall = 150;

    readonly Dictionary<string, LuaValue[]> paths = new(StringComparer.Ordinal);
    readonly HashSet<string> reported = [];
    readonly Func<string, byte[]?> source;
    int depth;

    /// <summary>The source answers the text of a script file by its name, or null.</summary>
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

    /// <summary>Which hosts scripts may talk to, beside this machine.</summary>
    public Func<string, bool> MayReach { get; set; } = static _ => false;

    /// <summary>The classes that scripts can reach.</summary>
    public ScriptClasses Classes { get; }

    internal LuaState State { get; }
    internal LuaTable Globals => State.Environment;
    internal LuaTable LoadedModules { get; } = new();

    public ScriptWatch Watch { get; }

    /// <summary>While calls are measured.</summary>
    internal ProfilerModule? Profiler { get; set; }

    /// <summary>Runs a script file; what it returns comes back.</summary>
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
        // Known as loading, so that modules may refer to each other.
        LoadedModules[name] = true;
        var results = RunRaw(Load(text, name), [name]);
        if (results.Length > 0 && results[0].Type != LuaValueType.Nil)
            LoadedModules[name] = results[0];
        return LoadedModules[name];
    }

    /// <summary>A module that is a table.</summary>
    public ScriptTable RequireTable(string name) => new(this, Require(name).Read<LuaTable>());

    /// <summary>Opens a module under the name that "require" asks for.</summary>
    internal void AddModule(string name, LuaTable module) => LoadedModules[name] = module;

    /// <summary>The function at a dotted path from the globals, as it stands now. One log line when there is none.</summary>
    public ScriptFunction? FindFunction(string path) =>
        Resolve(path) is { Type: LuaValueType.Function } value ? new ScriptFunction(this, value.Read<LuaFunction>()) : null;

    public bool HasFunction(string path) => Look(path).Type == LuaValueType.Function;

    /// <summary>What scripts have set at a dotted path, converted.</summary>
    public object? GetGlobal(string path) => ScriptConvert.ToObject(this, Look(path));

    public void SetGlobal(string name, object? value) => Globals[name] = ScriptConvert.FromObject(this, value);

    /// <summary>All results of the function, or null when there is no such function.</summary>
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

    /// <summary>Sweeps what scripts no longer use.</summary>
    public void CollectGarbage() => GC.Collect();

    /// <summary>
    /// Afterwards every call through a handle of this host does nothing. A script may ask for it itself (a restart from a screen): it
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

    /// <summary>The failure as a message with file and line.</summary>
    internal static ScriptException Explain(Exception e, LuaValue called)
    {
        if (e is ScriptException known)
            return known;
        var message = e is LuaCanceledException { InnerException: { } reason } ? reason.Message : e.Message.Replace("Lua-CSharp: ", "");
        if (message.Contains(".lua:"))
            return new ScriptException(message, e);
        // A failure in a bound function has no place of its own: the script line that called it is what helps, not "pcall" around it.
        var trace = e switch
        {
            LuaRuntimeException failure => failure.LuaTraceback?.ToString() ?? "",
            LuaCanceledException stopped => stopped.LuaTraceback?.ToString() ?? "",
            _ => "",
        };
        var place = trace.Split('\n').Select(static line => line.Trim())
            .FirstOrDefault(static line => line.Contains(".lua:") && !line.StartsWith("standard.lua:", StringComparison.Ordinal))
            ?.Split(": in ")[0].TrimEnd(':');
        // "return f()" leaves no line behind: then at least the function that was called.
        place ??= PlaceOf(called);
        return new ScriptException(place == "" ? message : $"{place}: {message}", e);
    }

    /// <summary>File and line of a function that a script has written.</summary>
    static string PlaceOf(LuaValue function) =>
        function.TryRead<LuaFunction>(out var known) && known is Lua.Runtime.LuaClosure { Proto: var text }
            ? $"{text.ChunkName.TrimStart('@')}:{Math.Max(1, text.LineDefined)}" : "";

    /// <summary>Runs a routine on to where it waits next, and answers how many values it left in the stack.</summary>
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

    /// <summary>Only what scripts have set: members of bound classes never answer.</summary>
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
