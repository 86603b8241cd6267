namespace Quillmark.Engine;

using System.Collections;
using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;
using Lua;

/// <summary>Converts values between game and scripts when the type is known only at run time.</summary>
static class ScriptConvert
{
    /// <summary>Maximum number of empty places in a script's list: more are a mistake, and would take all memory.</summary>
    public const int MostEmptyPlaces = 1000;

    public static LuaValue FromObject(ScriptHost host, object? value) => value switch
    {
        null => LuaValue.Nil,
        bool b => b,
        double d => d,
        int i => i,
        float f => f,
        string s => s,
        ScriptTable table => table.Table,
        ScriptFunction function => function.Function,
        LuaValue raw => raw,
        long or short or byte or uint or ushort or sbyte or ulong or decimal => Convert.ToDouble(value),
        char c => c.ToString(),
        Enum e => Convert.ToInt64(e),
        _ => host.Classes.Wrap(value),
    };

    /// <summary>Numbers become doubles; tables and functions become handles.</summary>
    public static object? ToObject(ScriptHost host, LuaValue value)
    {
        switch (value.Type)
        {
            case LuaValueType.Boolean:
                return value.Read<bool>();
            case LuaValueType.Number:
                return value.Read<double>();
            case LuaValueType.String:
                return value.Read<string>();
            case LuaValueType.Table:
                return new ScriptTable(host, value.Read<LuaTable>());
            case LuaValueType.Function:
                return new ScriptFunction(host, value.Read<LuaFunction>());
            case LuaValueType.UserData:
                return value.Read<ILuaUserData>() is ScriptObject o ? o.Target : null;
            default:
                return null;
        }
    }

    /// <summary>Readers for the types that scripts pass most often, and for those that need a conversion of their own.</summary>
    public static readonly Dictionary<Type, Delegate> Readers = new()
    {
        [typeof(LuaValue)] = (Func<ScriptHost, LuaValue, LuaValue>)(static (_, v) => v),
        [typeof(object)] = (Func<ScriptHost, LuaValue, object?>)ToObject,
        [typeof(double)] = (Func<ScriptHost, LuaValue, double>)(static (_, v) => ScriptConvert<double>.Number(v)),
        [typeof(float)] = (Func<ScriptHost, LuaValue, float>)(static (_, v) => (float)ScriptConvert<float>.Number(v)),
        [typeof(int)] = (Func<ScriptHost, LuaValue, int>)(static (_, v) => unchecked((int)(long)ScriptConvert<int>.Number(v))),
        [typeof(bool)] = (Func<ScriptHost, LuaValue, bool>)(static (_, v) =>
            v.TryRead<bool>(out var b) ? b : v.Type == LuaValueType.Nil ? false : throw ScriptConvert<bool>.Wrong(v)),
        [typeof(string)] = (Func<ScriptHost, LuaValue, string?>)(static (_, v) => v.Type switch
        {
            LuaValueType.Nil => null,
            LuaValueType.String => v.Read<string>(),
            LuaValueType.Number => v.ToString(),
            _ => throw ScriptConvert<string>.Wrong(v),
        }),
        [typeof((int, int))] = (Func<ScriptHost, LuaValue, (int, int)>)(static (_, v) => v.TryRead<LuaTable>(out var pair)
            ? ((int)ScriptConvert<int>.Number(pair[1]), (int)ScriptConvert<int>.Number(pair[2]))
            : throw ScriptConvert<(int, int)>.Wrong(v)),
    };

    /// <summary>Returns a function that reads values of a type that is known only at run time.</summary>
    public static Func<ScriptHost, LuaValue, object?> ReaderOf(Type type) =>
        typeof(ScriptConvert<>).MakeGenericType(type).GetMethod("Read")!.CreateDelegate<Func<ScriptHost, LuaValue, object?>>();

    public static string Describe(LuaValue value) => value.Type == LuaValueType.UserData && value.Read<ILuaUserData>() is ScriptObject o
        ? o.Target.GetType().Name : value.Type.ToString().ToLowerInvariant();
}

/// <summary>Converts values of one type between game and scripts, without boxing numbers.</summary>
static class ScriptConvert<T>
{
    public static readonly Func<ScriptHost, T, LuaValue> ToScript = MakeToScript();
    public static readonly Func<ScriptHost, LuaValue, T?> FromScript = MakeFromScript();

    public static object? Read(ScriptHost host, LuaValue value) => FromScript(host, value);

    /// <summary>How well a value fits a parameter: 0 not at all, 3 exactly.</summary>
    public static int Fit(LuaValue value)
    {
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        return value.Type switch
        {
            LuaValueType.Nil => typeof(T).IsValueType && type == typeof(T) ? 0 : 2,
            LuaValueType.UserData => value.Read<ILuaUserData>() is ScriptObject o ? FitObject(type, o.Target) : 0,
            LuaValueType.Thread => 0,
            _ when type == typeof(object) => 1,
            LuaValueType.Boolean => type == typeof(bool) ? 3 : 0,
            LuaValueType.Number => FitNumber(type, value.Read<double>()),
            LuaValueType.String => type == typeof(string) ? 3 : type.IsEnum ? 1 : 0,
            LuaValueType.Table => type == typeof(ScriptTable) ? 3 : type.IsArray || IsList(type) ? 1 : 0,
            LuaValueType.Function => type == typeof(ScriptFunction) ? 3 : typeof(Delegate).IsAssignableFrom(type) ? 2 : 0,
            _ => 0,
        };
    }

    static int FitObject(Type type, object target) =>
        !type.IsInstanceOfType(target) ? 0 : type == typeof(object) ? 1 : type == target.GetType() ? 3 : 2;

    static int FitNumber(Type type, double number)
    {
        var isWhole = number == Math.Floor(number);
        if (type == typeof(int) || type == typeof(long))
            return isWhole ? 3 : 1;
        if (IsNumber(type))
            return isWhole ? 2 : 3;
        // Only a number that is one of the enum's values fits well: degrees, for instance, are no direction.
        if (type.IsEnum)
            return isWhole && Enum.IsDefined(type, Enum.ToObject(type, (long)number)) ? 2 : 1;
        return type == typeof(string) ? 1 : 0;
    }

    static bool IsNumber(Type type) => type.IsPrimitive && type != typeof(bool) && type != typeof(char) || type == typeof(decimal);

    static bool IsList(Type type) => type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>);

    static Func<ScriptHost, T, LuaValue> MakeToScript()
    {
        if (typeof(T) == typeof(LuaValue))
            return (Func<ScriptHost, T, LuaValue>)(object)(Func<ScriptHost, LuaValue, LuaValue>)(static (_, v) => v);
        if (typeof(T) == typeof(bool))
            return (Func<ScriptHost, T, LuaValue>)(object)(Func<ScriptHost, bool, LuaValue>)(static (_, v) => v);
        if (typeof(T) == typeof(string))
            return (Func<ScriptHost, T, LuaValue>)(object)(Func<ScriptHost, string?, LuaValue>)(static (_, v) =>
                v == null ? LuaValue.Nil : v);
        if (IsNumber(typeof(T)) || typeof(T).IsEnum)
        {
            var host = Expression.Parameter(typeof(ScriptHost));
            var value = Expression.Parameter(typeof(T));
            Expression number = typeof(T).IsEnum ? Expression.Convert(value, Enum.GetUnderlyingType(typeof(T))) : value;
            var make = Expression.New(typeof(LuaValue).GetConstructor([typeof(double)])!, Expression.Convert(number, typeof(double)));
            return Expression.Lambda<Func<ScriptHost, T, LuaValue>>(make, host, value).Compile();
        }
        return static (host, v) => ScriptConvert.FromObject(host, v);
    }

    static Func<ScriptHost, LuaValue, T?> MakeFromScript()
    {
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        if (ScriptConvert.Readers.TryGetValue(typeof(T), out var known))
            return (Func<ScriptHost, LuaValue, T?>)known;
        if (type.IsEnum)
            return (_, v) => v.Type == LuaValueType.Nil ? default
                : v.TryRead<string>(out var name) ? (T)Enum.Parse(type, name)
                : (T)Enum.ToObject(type, (long)Number(v));
        if (IsNumber(type))
        {
            // Integer types cut off the fraction, as int does.
            var isWhole = type != typeof(double) && type != typeof(float) && type != typeof(decimal);
            return (_, v) => v.Type == LuaValueType.Nil ? default
                : (T)System.Convert.ChangeType(isWhole ? Math.Truncate(Number(v)) : Number(v), type,
                    System.Globalization.CultureInfo.InvariantCulture);
        }
        return static (host, v) => v.Type switch
        {
            LuaValueType.Nil => typeof(T).IsValueType && Nullable.GetUnderlyingType(typeof(T)) == null ? throw Wrong(v) : default,
            LuaValueType.Function when typeof(Delegate).IsAssignableFrom(typeof(T)) =>
                (T)(object)ScriptDelegates.Make(host, typeof(T), v.Read<LuaFunction>()),
            LuaValueType.Table when typeof(T) != typeof(ScriptTable) => (T)ListFrom(host, v),
            _ => ScriptConvert.ToObject(host, v) is T fitting ? fitting : throw Wrong(v),
        };
    }

    public static double Number(LuaValue v) =>
        v.TryRead<double>(out var number) ? number : v.Type == LuaValueType.Nil ? 0d : throw Wrong(v);

    public static ScriptException Wrong(LuaValue v) => new($"expected {Name(typeof(T))}, got {ScriptConvert.Describe(v)}");

    static string Name(Type type) =>
        type == typeof(string) ? "a string" : IsNumber(type) ? "a number" : type == typeof(bool) ? "true or false" : $"a {type.Name}";

    /// <summary>Converts a script's table for a parameter that wants an array or a list.</summary>
    static object ListFrom(ScriptHost host, LuaValue v)
    {
        var itemType = typeof(T).IsArray ? typeof(T).GetElementType()! : IsList(typeof(T)) ? typeof(T).GetGenericArguments()[0]
            : throw Wrong(v);
        var read = ScriptConvert.ReaderOf(itemType);
        var table = v.Read<LuaTable>();
        var list = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        // A gap is an empty place, as in a team, and doesn't end the list.
        var (last, count) = (table.ArrayLength, 0);
        foreach (var (key, item) in table)
            if (key.Type == LuaValueType.Number && item.Type != LuaValueType.Nil)
                (last, count) = (Math.Max(last, (int)key.Read<double>()), count + 1);
        if (last - count > ScriptConvert.MostEmptyPlaces)
            throw new ScriptException($"a list with a place {last} has too many empty places");
        for (var i = 1; i <= last; i++)
            list.Add(read(host, table[i]));
        if (!typeof(T).IsArray)
            return list;
        var array = Array.CreateInstance(itemType, list.Count);
        list.CopyTo(array, 0);
        return array;
    }
}

/// <summary>
/// Creates callbacks that run a script function. The same function gives the same callback, so that it can be removed again.
/// </summary>
static class ScriptDelegates
{
    static readonly ConditionalWeakTable<LuaFunction, Dictionary<Type, Delegate>> made = [];

    public static Delegate Make(ScriptHost host, Type type, LuaFunction function)
    {
        var known = made.GetOrCreateValue(function);
        if (known.TryGetValue(type, out var callback))
            return callback;
        var invoke = type.GetMethod("Invoke")!;
        var returns = invoke.ReturnType != typeof(void);
        var types = invoke.GetParameters().Select(static p => p.ParameterType).Concat(returns ? [invoke.ReturnType] : []).ToArray();
        var call = typeof(ScriptFunction).GetMethods()
            .First(m => m.Name == (returns ? "Invoke" : "Call") && m.GetGenericArguments().Length == types.Length);
        if (types.Length > 0)
            call = call.MakeGenericMethod(types);
        return known[type] = call.CreateDelegate(type, new ScriptFunction(host, function));
    }
}
