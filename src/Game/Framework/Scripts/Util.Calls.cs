namespace Quillmark;

// All calls into the scripts. Before the scripts run and after they have ended, a call does nothing.
public static partial class Util
{
    static ScriptHost? Host => Managers.Lua is { IsRunning: true } manager ? manager.Host : null;

    /// <summary>Whether the scripts have a function that they may leave out.</summary>
    public static bool HasLuaFunction(string func) => Host?.HasFunction(func) == true;

    /// <summary>Returns all results, or null if there is no such function.</summary>
    public static object?[]? CallMethod(string? module, string func, object?[] args) =>
        CallMethod(string.IsNullOrEmpty(module) ? func : $"{module}.{func}", args);

    public static object?[]? CallMethod(string func, object?[] args) => Host?.CallFunction(func, args);

    public static void CallLuaFunction(string func) => Host?.Call(func);
    public static void CallLuaFunction<T1>(string func, T1 a) => Host?.Call(func, a);
    public static void CallLuaFunction<T1, T2>(string func, T1 a, T2 b) => Host?.Call(func, a, b);
    public static void CallLuaFunction<T1, T2, T3>(string func, T1 a, T2 b, T3 c) => Host?.Call(func, a, b, c);

    /// <summary>Returns the first result as R, or R's default if there is no such function.</summary>
    public static R? InvokeLuaFunction<R>(string func) => Host is { } host ? host.Invoke<R>(func) : default;
    public static R? InvokeLuaFunction<T1, R>(string func, T1 a) => Host is { } host ? host.Invoke<T1, R>(func, a) : default;
    public static R? InvokeLuaFunction<T1, T2, R>(string func, T1 a, T2 b) =>
        Host is { } host ? host.Invoke<T1, T2, R>(func, a, b) : default;
    public static R? InvokeLuaFunction<T1, T2, T3, R>(string func, T1 a, T2 b, T3 c) =>
        Host is { } host ? host.Invoke<T1, T2, T3, R>(func, a, b, c) : default;

    /// <summary>Returns a script class by its global name.</summary>
    public static ScriptTable? GetScriptClass(string name) => Host?.GetGlobal(name) as ScriptTable;

    /// <summary>Returns a whole table of the scripts' data.</summary>
    public static ScriptTable? GetTable(string table) => InvokeLuaFunction<string, ScriptTable>("GetTableData", table);

    /// <summary>Returns one cell: a number as double, a text, a table, or null.</summary>
    public static object? GetTableData(string table, object key, string field) =>
        InvokeLuaFunction<string, object, string, object>("GetTableData", table, key, field);

    /// <summary>Returns a text that the table must have, or throws.</summary>
    public static string TableText(string table, object key, string field) =>
        GetTableData(table, key, field) as string ?? throw new ScriptException($"The table {table} has no text \"{field}\" for {key}");

    public static int TableInt(string table, object key, string field) =>
        GetTableData(table, key, field) is double number ? (int)number
            : throw new ScriptException($"The table {table} has no number \"{field}\" for {key}");
}
