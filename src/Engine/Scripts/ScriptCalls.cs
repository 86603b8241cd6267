namespace Quillmark.Engine;

using System.Linq.Expressions;
using System.Reflection;
using Lua;

/// <summary>Compiles calls, reads and writes of bound members, so that a script's call needs neither reflection nor boxing.</summary>
static class ScriptCalls
{
    delegate int Invoker(ScriptHost host, LuaFunctionExecutionContext context, int first);

    /// <summary>A compiled method. Fits rate its arguments, Rest rates those of a params array at the end.</summary>
    sealed record Overload(Invoker Invoke, Func<LuaValue, int>[] Fits, Func<LuaValue, int>? Rest, int Required, string Signature);

    /// <summary>Uses of a field before its access is compiled: compiling hundreds of them would delay the first battle.</summary>
    const int Often = 100;

    public static ScriptMember MakeMember(Type owner, MemberInfo info, Type type, bool canSet)
    {
        var host = Expression.Parameter(typeof(ScriptHost));
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(LuaValue));
        var isStatic = info is FieldInfo { IsStatic: true } or PropertyInfo { GetMethod.IsStatic: true };
        var access = Expression.MakeMemberAccess(isStatic ? null : CastTarget(target, owner), info);
        Func<ScriptHost, object?, LuaValue>? get = null;
        Action<ScriptHost, object?, LuaValue>? set = null;
        var (field, reader) = (info as FieldInfo, canSet ? ScriptConvert.ReaderOf(type) : null);
        var (reads, writes) = (field == null ? Often : 0, field == null ? Often : 0);
        return new ScriptMember(null, (h, t) =>
        {
            if (get == null && reads++ < Often)
                return ScriptConvert.FromObject(h, field!.GetValue(t));
            get ??= Expression.Lambda<Func<ScriptHost, object?, LuaValue>>(ToScript(host, access, type), host, target).Compile();
            return get(h, t);
        }, !canSet ? null : (h, t, v) =>
        {
            if (set == null && writes++ < Often)
            {
                field!.SetValue(t, reader!(h, v));
                return;
            }
            set ??= Expression.Lambda<Action<ScriptHost, object?, LuaValue>>(
                Expression.Assign(access, FromScript(host, value, type)), host, target, value).Compile();
            set(h, t, v);
        });
    }

    /// <summary>Returns a function that calls the overload whose parameters fit best. Skip leaves out leading arguments.</summary>
    public static LuaFunction Make(ScriptHost host, string name, MethodBase[] methods, bool isStatic, int skip = 0) =>
        new(name, MakeBody(host, name, methods, isStatic, skip));

    public static Func<LuaFunctionExecutionContext, CancellationToken, ValueTask<int>> MakeBody(
        ScriptHost host, string name, MethodBase[] methods, bool isStatic, int skip = 0)
    {
        // A script may omit out parameters, or pass anything in their place: methods that have them count twice.
        var plain = methods.Length;
        methods = [.. methods, .. methods.Where(static method => method.GetParameters().Any(static p => p.IsOut))];
        var overloads = new Overload?[methods.Length];
        var first = isStatic ? skip : skip + 1;
        return (context, _) =>
        {
            var chosen = 0;
            if (methods.Length > 1)
            {
                var best = -1;
                for (var i = 0; i < methods.Length; i++)
                {
                    var fit = Fit(overloads[i] ??= Compile(methods[i], keepsPlaces: i >= plain), context, first);
                    if (fit > best)
                        (best, chosen) = (fit, i);
                }
                if (best < 0)
                    throw new ScriptException(
                        $"{name} can't be called with ({Describe(context, first)}); it takes {string.Join(" or ", overloads.Select(static o => o!.Signature))}");
            }
            var overload = overloads[chosen] ??= Compile(methods[chosen], keepsPlaces: false);
            try
            {
                return new(overload.Invoke(host, context, first));
            }
            catch (Exception e) when (e is ScriptException or InvalidCastException)
            {
                throw new ScriptException($"{name}{overload.Signature}: {e.Message}", e);
            }
        };
    }

    /// <summary>An argument, nil when the script left it out.</summary>
    internal static LuaValue Argument(LuaFunctionExecutionContext context, int index) =>
        context.HasArgument(index) ? context.GetArgument(index) : LuaValue.Nil;

    internal static object TargetOf(LuaFunctionExecutionContext context, int index) =>
        Argument(context, index).TryRead<ILuaUserData>(out var data) && data is ScriptObject o ? o.Target
            : throw new ScriptException("call it with \":\" on an object");

    static int Fit(Overload overload, LuaFunctionExecutionContext context, int first)
    {
        var given = context.ArgumentCount - first;
        if (given < overload.Required)
            return -1;
        var total = given > overload.Fits.Length ? 0 : 1;
        for (var i = 0; i < given && (i < overload.Fits.Length || overload.Rest != null); i++)
        {
            var value = context.GetArgument(first + i);
            var fit = i < overload.Fits.Length ? overload.Fits[i](value) : 0;
            if (fit == 0 && i >= overload.Fits.Length - 1 && overload.Rest != null)
                fit = overload.Rest(value);
            if (fit == 0)
                return -1;
            total += fit * 4;
        }
        // Of two that fit alike, the one with fewer parameters wins.
        return total * 16 - Math.Min(15, overload.Fits.Length);
    }

    static Overload Compile(MethodBase method, bool keepsPlaces)
    {
        var host = Expression.Parameter(typeof(ScriptHost));
        var context = Expression.Parameter(typeof(LuaFunctionExecutionContext));
        var first = Expression.Parameter(typeof(int));
        var parameters = method.GetParameters();
        var variables = new List<ParameterExpression>();
        var arguments = new List<Expression>();
        var outs = new List<ParameterExpression>();
        var taken = new List<ParameterInfo>();
        foreach (var parameter in parameters)
        {
            if (parameter.IsOut)
            {
                var result = Expression.Variable(parameter.ParameterType.GetElementType()!);
                variables.Add(result);
                outs.Add(result);
                arguments.Add(result);
                if (keepsPlaces)
                    taken.Add(parameter);
                continue;
            }
            var type = parameter.ParameterType.IsByRef ? parameter.ParameterType.GetElementType()! : parameter.ParameterType;
            Expression value = Expression.Call(typeof(ScriptCalls), nameof(Argument), null, context,
                Expression.Add(first, Expression.Constant(taken.Count)));
            Expression read = IsRest(parameter)
                ? Expression.Call(typeof(ScriptCalls), nameof(Rest), [type.GetElementType()!], host, context,
                    Expression.Add(first, Expression.Constant(taken.Count)))
                : FromScript(host, value, type);
            if (parameter.HasDefaultValue)
                read = Expression.Condition(
                    Expression.GreaterThan(Expression.Property(context, nameof(LuaFunctionExecutionContext.ArgumentCount)),
                        Expression.Add(first, Expression.Constant(taken.Count))),
                    read, parameter.DefaultValue == null ? Expression.Default(type) : Expression.Constant(parameter.DefaultValue, type));
            arguments.Add(read);
            taken.Add(parameter);
        }
        Expression call;
        if (method is ConstructorInfo constructor)
            call = Expression.New(constructor, arguments);
        else
        {
            var info = (MethodInfo)method;
            var target = info.IsStatic ? null
                : CastTarget(Expression.Call(typeof(ScriptCalls), nameof(TargetOf), null, context,
                    Expression.Subtract(first, Expression.Constant(1))), info.DeclaringType!);
            call = Expression.Call(target, info, arguments);
        }
        var returns = new List<Expression>();
        var body = new List<Expression>();
        if (call.Type == typeof(void))
            body.Add(call);
        else
        {
            var result = Expression.Variable(call.Type);
            variables.Add(result);
            body.Add(Expression.Assign(result, call));
            returns.Add(ToScript(host, result, call.Type));
        }
        returns.AddRange(outs.Select(result => ToScript(host, result, result.Type)));
        var back = typeof(LuaFunctionExecutionContext)
            .GetMethod(nameof(LuaFunctionExecutionContext.Return), [.. returns.Select(static _ => typeof(LuaValue))])
            ?? throw new NotSupportedException($"{method.Name} has too many results for a script");
        body.Add(Expression.Call(context, back, returns));
        var invoke = Expression.Lambda<Invoker>(Expression.Block(variables, body), host, context, first).Compile();
        var fits = taken.Select(static p => p.IsOut ? static _ => 1
            : FitOf(p.ParameterType.IsByRef ? p.ParameterType.GetElementType()! : p.ParameterType)).ToArray();
        var rest = taken is [.., var last] && IsRest(last) ? FitOf(last.ParameterType.GetElementType()!) : null;
        return new Overload(invoke, fits, rest, taken.Count(static p => !p.HasDefaultValue && !IsRest(p)),
            $"({string.Join(", ", taken.Select(static p => $"{p.ParameterType.Name} {p.Name}"))})");
    }

    static bool IsRest(ParameterInfo parameter) => parameter.ParameterType.IsArray && parameter.IsDefined(typeof(ParamArrayAttribute));

    static Func<LuaValue, int> FitOf(Type type) =>
        typeof(ScriptConvert<>).MakeGenericType(type).GetMethod("Fit")!.CreateDelegate<Func<LuaValue, int>>();

    /// <summary>Returns the arguments from an index on; a single list is taken as it is.</summary>
    static T?[] Rest<T>(ScriptHost host, LuaFunctionExecutionContext context, int first)
    {
        var count = Math.Max(0, context.ArgumentCount - first);
        if (count == 1 && context.GetArgument(first) is var only && only.Type != LuaValueType.Nil
            && ScriptConvert<T[]>.Fit(only) > ScriptConvert<T>.Fit(only))
            return ScriptConvert<T[]>.FromScript(host, only)!;
        var rest = new T?[count];
        for (var i = 0; i < count; i++)
            rest[i] = ScriptConvert<T>.FromScript(host, context.GetArgument(first + i));
        return rest;
    }

    static Expression CastTarget(Expression target, Type type) =>
        type.IsValueType ? Expression.Unbox(target, type) : Expression.Convert(target, type);

    static Expression ToScript(Expression host, Expression value, Type type) =>
        Expression.Invoke(Expression.Constant(typeof(ScriptConvert<>).MakeGenericType(type).GetField("ToScript")!.GetValue(null)), host,
            value);

    static Expression FromScript(Expression host, Expression value, Type type) =>
        Expression.Invoke(Expression.Constant(typeof(ScriptConvert<>).MakeGenericType(type).GetField("FromScript")!.GetValue(null)), host,
            value);

    static string Describe(LuaFunctionExecutionContext context, int first) =>
        string.Join(", ", Enumerable.Range(first, Math.Max(0, context.ArgumentCount - first))
            .Select(i => ScriptConvert.Describe(context.GetArgument(i))));
}
