namespace Quillmark.Engine;

using Lua;

/// <summary>
/// A prepared call: arguments are added, then it runs. Without a function, or after the scripts have ended, it does nothing.
/// </summary>
readonly struct ScriptCall(ScriptHost? host, int start)
{
    public ScriptCall Add<T>(T value)
    {
        host?.Push(value);
        return this;
    }

    public void Run() => host?.End(start);

    public R? Run<R>() => host == null ? default : host.End<R>(start);
}

/// <summary>Calls of script functions by name, with typed values.</summary>
public sealed partial class ScriptHost
{
    public void Call(string path) => Start(path).Run();

    public void Call<T1>(string path, T1 a1) => Start(path).Add(a1).Run();

    public void Call<T1, T2>(string path, T1 a1, T2 a2) => Start(path).Add(a1).Add(a2).Run();

    public void Call<T1, T2, T3>(string path, T1 a1, T2 a2, T3 a3) => Start(path).Add(a1).Add(a2).Add(a3).Run();

    /// <summary>Returns the first result as R, or R's default when the function is missing or returns nothing.</summary>
    public R? Invoke<R>(string path) => Start(path).Run<R>();

    public R? Invoke<T1, R>(string path, T1 a1) => Start(path).Add(a1).Run<R>();

    public R? Invoke<T1, T2, R>(string path, T1 a1, T2 a2) => Start(path).Add(a1).Add(a2).Run<R>();

    public R? Invoke<T1, T2, T3, R>(string path, T1 a1, T2 a2, T3 a3) => Start(path).Add(a1).Add(a2).Add(a3).Run<R>();

    internal ScriptCall Start(LuaValue function) => IsClosed ? default : new ScriptCall(this, Begin(function));

    ScriptCall Start(string path) =>
        Resolve(path) is { Type: LuaValueType.Function } function ? new ScriptCall(this, Begin(function)) : default;
}
