namespace Quillmark.Engine;

using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using Lua;

/// <summary>
/// The classes that scripts can use: each is a global table with its static members, callable as constructor. Objects offer their public
/// members. What a script sets in a class table hides a native member of the same name.
/// </summary>
public sealed class ScriptClasses
{
    readonly ScriptHost host;
    readonly Dictionary<Type, ScriptClass> classes = [];
    readonly ConditionalWeakTable<object, ScriptObject> handles = [];
    readonly HashSet<Type> bound = [];

    internal ScriptClasses(ScriptHost host) => this.host = host;

    /// <summary>Makes a class available to scripts, under its own name or another.</summary>
    public void Bind(Type type, string? name = null)
    {
        bound.Add(type);
        name ??= type.Name.Split('`')[0];
        if (type.IsEnum)
        {
            var values = new LuaTable();
            // Some numbers have two names.
            foreach (var known in Enum.GetNames(type))
                values[known] = Convert.ToInt64(Enum.Parse(type, known));
            host.Globals[name] = values;
            return;
        }
        host.Globals[name] = ClassOf(type).MakeStaticTable();
    }

    public void Bind<T>(string? name = null) => Bind(typeof(T), name);

    /// <summary>One handle per object, so that scripts can compare them.</summary>
    internal LuaValue Wrap(object value)
    {
        if (value is ValueType)
            return LuaValue.FromUserData(new ScriptObject(value, ClassOf(value.GetType()).Metatable));
        if (handles.TryGetValue(value, out var known))
            return LuaValue.FromUserData(known);
        var handle = new ScriptObject(value, ClassOf(value.GetType()).Metatable);
        // A closed host keeps no handles: objects that live longer would keep all script data with them.
        if (!host.IsClosed)
            handles.Add(value, handle);
        return LuaValue.FromUserData(handle);
    }

    internal void Forget() => handles.Clear();

    ScriptClass ClassOf(Type type)
    {
        if (classes.TryGetValue(type, out var known))
            return known;
        // An object of an unlisted class shows what its nearest listed ancestor has.
        var visible = type;
        while (visible != null && !IsOpen(visible))
            visible = visible.BaseType;
        return classes[type] = new ScriptClass(host, type, visible);
    }

    /// <summary>Whether scripts see a type's own members. Collections, delegates, tuples and vectors are always open.</summary>
    bool IsOpen(Type type) => bound.Contains(type) || type.IsArray || typeof(Delegate).IsAssignableFrom(type)
        || type.Namespace == "System.Numerics"
        || type.IsGenericType && (bound.Contains(type.GetGenericTypeDefinition()) || type.Namespace == "System.Collections.Generic"
            || type.FullName!.StartsWith("System.ValueTuple`", StringComparison.Ordinal));
}

/// <summary>One class as scripts see it. Accessors are compiled when a member is first used.</summary>
sealed class ScriptClass
{
    const BindingFlags publicMembers = BindingFlags.Public | BindingFlags.FlattenHierarchy;

    static readonly (string Method, string Event)[] operators =
    [
        ("op_Addition", "__add"), ("op_Subtraction", "__sub"), ("op_Multiply", "__mul"), ("op_Division", "__div"),
        ("op_UnaryNegation", "__unm"), ("op_LessThan", "__lt"), ("op_LessThanOrEqual", "__le"),
    ];

    readonly ScriptHost host;
    readonly Type type;
    readonly Type? visible;
    readonly Dictionary<string, ScriptMember?> members = new(StringComparer.Ordinal);
    readonly Dictionary<string, ScriptMember?> statics = new(StringComparer.Ordinal);
    readonly Func<object, int, object?>? getItem;
    readonly Func<ScriptHost, LuaValue, object?> toKey = ScriptConvert.ToObject, toItem = ScriptConvert.ToObject;

    /// <summary>Accessors for object[key], from the class's own indexer.</summary>
    readonly Func<LuaFunctionExecutionContext, CancellationToken, ValueTask<int>>? indexer, indexSetter;

    public ScriptClass(ScriptHost host, Type type, Type? visible)
    {
        (this.host, this.type, this.visible) = (host, type, visible);
        Metatable = new LuaTable
        {
            ["__index"] = new LuaFunction("get", Get),
            ["__newindex"] = new LuaFunction("set", Set),
            ["__tostring"] = new LuaFunction("tostring", static (c, _) => new(c.Return(Target(c).ToString() ?? ""))),
            ["__metatable"] = type.Name,
        };
        // Only values have operators; looking for them in a thousand classes would hold up the start.
        if (type.IsValueType)
        {
            Metatable["__eq"] = new LuaFunction("eq", static (c, _) => new(c.Return(Equals(ValueOf(c, 0), ValueOf(c, 1)))));
            foreach (var (method, name) in operators)
                if (visible != null && Methods(method, isStatic: true) is { Length: > 0 } found)
                    Metatable[name] = ScriptCalls.Make(host, method[3..], found, isStatic: true);
        }
        if (typeof(Delegate).IsAssignableFrom(type))
            Metatable["__call"] = ScriptCalls.Make(host, "call", [type.GetMethod("Invoke")!], isStatic: false);
        if (typeof(ICollection).IsAssignableFrom(type)
            || type.GetInterfaces().Any(static i => i.IsGenericType && i.GetGenericTypeDefinition() == typeof(IReadOnlyCollection<>)))
        {
            Metatable["__len"] = new LuaFunction("len", static (c, _) => new(c.Return(Count(Target(c)))));
            Metatable["__pairs"] = new LuaFunction("pairs", Pairs);
        }
        if (HeldBy(typeof(IDictionary<,>)) is [var key, var value])
            (toKey, toItem) = (ScriptConvert.ReaderOf(key), ScriptConvert.ReaderOf(value));
        else if (HeldBy(typeof(IList<>)) is [var item])
            toItem = ScriptConvert.ReaderOf(item);
        if (typeof(IList).IsAssignableFrom(type))
            getItem = static (list, index) => ((IList)list)[index];
        else if (visible != null && visible.Namespace != "System.Numerics" && !typeof(IDictionary).IsAssignableFrom(type))
        {
            if (Methods("get_Item", isStatic: false) is { Length: > 0 } getters)
                indexer = ScriptCalls.MakeBody(host, $"{type.Name}[]", getters, isStatic: false);
            if (Methods("set_Item", isStatic: false) is { Length: > 0 } setters)
                indexSetter = ScriptCalls.MakeBody(host, $"{type.Name}[]", setters, isStatic: false);
        }
    }

    public LuaTable Metatable { get; }

    public LuaTable MakeStaticTable()
    {
        var meta = new LuaTable
        {
            ["__index"] = new LuaFunction("get", (c, _) =>
            {
                var key = c.GetArgument(1);
                if (!key.TryRead<string>(out var name) || Find(statics, name, isStatic: true) is not { } member)
                    return new(c.Return(LuaValue.Nil));
                return new(c.Return(member.Method ?? member.Get!(host, null)));
            }),
            ["__newindex"] = new LuaFunction("set", (c, _) =>
            {
                var (key, value) = (c.GetArgument(1), c.GetArgument(2));
                if (value.Type != LuaValueType.Function && key.TryRead<string>(out var name)
                    && Find(statics, name, isStatic: true)?.Set is { } set)
                    set(host, null, value);
                else
                    c.GetArgument<LuaTable>(0)[key] = value;
                return new(c.Return());
            }),
            ["__tostring"] = new LuaFunction("tostring", (c, _) => new(c.Return(type.Name))),
        };
        var table = new LuaTable { Metatable = meta };
        var constructors = type.IsAbstract ? [] : type.GetConstructors().Where(IsForScripts).ToArray<MethodBase>();
        if (constructors.Length > 0)
            meta["__call"] = ScriptCalls.Make(host, type.Name, constructors, isStatic: true, skip: 1);
        return table;
    }

    static object Target(LuaFunctionExecutionContext c) =>
        c.GetArgument(0).TryRead<ILuaUserData>(out var data) && data is ScriptObject o ? o.Target
        : throw new ScriptException(
            $"expected an object, got {ScriptConvert.Describe(c.GetArgument(0))}; is it a call with \".\" instead of \":\"?");

    static object? ValueOf(LuaFunctionExecutionContext c, int index) =>
        c.GetArgument(index).TryRead<ILuaUserData>(out var data) && data is ScriptObject o ? o.Target : null;

    static int Count(object target) => target is ICollection collection ? collection.Count : ((IEnumerable)target).Cast<object?>().Count();

    ValueTask<int> Get(LuaFunctionExecutionContext c, CancellationToken _)
    {
        var target = Target(c);
        var key = c.GetArgument(1);
        if (key.TryRead<string>(out var name) && Find(members, name, isStatic: false) is { } member)
            return new(c.Return(member.Method ?? member.Get!(host, target)));
        if (key.TryRead<double>(out var number) && getItem != null)
            return new(c.Return(number >= 0 && number < Count(target) ? ScriptConvert.FromObject(host, getItem(target, (int)number))
                : LuaValue.Nil));
        if (target is IDictionary dictionary)
            return new(c.Return(ScriptConvert.FromObject(host, dictionary[KeyFor(key)])));
        if (indexer != null)
            return indexer(c, _);
        throw new ScriptException($"{type.Name} has no \"{key}\"");
    }

    ValueTask<int> Set(LuaFunctionExecutionContext c, CancellationToken _)
    {
        var target = Target(c);
        var (key, value) = (c.GetArgument(1), c.GetArgument(2));
        if (key.TryRead<string>(out var name) && Find(members, name, isStatic: false) is { } member)
            (member.Set ?? throw new ScriptException($"{type.Name}.{name} can't be set"))(host, target, value);
        else if (target is IDictionary dictionary)
            dictionary[KeyFor(key)] = toItem(host, value);
        else if (target is IList list && key.TryRead<double>(out var index))
        {
            if (index < 0 || index >= list.Count)
                throw new ScriptException($"index {index} is outside of a list of {list.Count}");
            list[(int)index] = toItem(host, value);
        }
        else if (indexSetter != null)
            return indexSetter(c, _);
        else
            throw new ScriptException($"{type.Name} has no \"{key}\"");
        return new(c.Return());
    }

    object KeyFor(LuaValue key) => toKey(host, key) ?? throw new ScriptException("a key can't be nil");

    /// <summary>Returns the type arguments of a collection interface that the class implements.</summary>
    Type[] HeldBy(Type collection) =>
        type.GetInterfaces().FirstOrDefault(i => i.IsGenericType && i.GetGenericTypeDefinition() == collection)?.GetGenericArguments()
            ?? [];

    /// <summary>Lists give index and value from 0 on, dictionaries key and value.</summary>
    ValueTask<int> Pairs(LuaFunctionExecutionContext c, CancellationToken _)
    {
        var items = ((IEnumerable)Target(c)).GetEnumerator();
        var index = 0;
        var next = new LuaFunction("next", (n, _) =>
        {
            if (!items.MoveNext())
                return new(n.Return(LuaValue.Nil));
            if (items is IDictionaryEnumerator entry)
                return new(n.Return(ScriptConvert.FromObject(host, entry.Key), ScriptConvert.FromObject(host, entry.Value)));
            return new(n.Return(index++, ScriptConvert.FromObject(host, items.Current)));
        });
        return new(c.Return(next, c.GetArgument(0), LuaValue.Nil));
    }

    ScriptMember? Find(Dictionary<string, ScriptMember?> known, string name, bool isStatic)
    {
        if (known.TryGetValue(name, out var member))
            return member;
        return known[name] = Make(name, isStatic);
    }

    ScriptMember? Make(string name, bool isStatic)
    {
        if (visible == null)
            return null;
        // Vectors have x, y and z in scripts.
        if (visible.Namespace == "System.Numerics" && char.IsAsciiLetterLower(name[0]))
            name = char.ToUpperInvariant(name[0]) + name[1..];
        var flags = publicMembers | (isStatic ? BindingFlags.Static : BindingFlags.Instance);
        if (visible.GetField(name, flags) is { } field && !field.IsDefined(typeof(ScriptHiddenAttribute)))
            return ScriptCalls.MakeMember(visible, field, field.FieldType, canSet: !field.IsInitOnly && !field.IsLiteral);
        for (var at = visible; at != null; at = at.BaseType)
            if (at.GetProperty(name, flags | BindingFlags.DeclaredOnly) is { } property && property.GetIndexParameters().Length == 0
                && !property.IsDefined(typeof(ScriptHiddenAttribute)) && property.GetMethod is { IsPublic: true })
                return ScriptCalls.MakeMember(visible, property, property.PropertyType, canSet: property.SetMethod is { IsPublic: true });
        var methods = Methods(name, isStatic);
        return methods.Length == 0 ? null : new ScriptMember(ScriptCalls.Make(host, $"{type.Name}.{name}", methods, isStatic), null, null);
    }

    MethodBase[] Methods(string name, bool isStatic) =>
        [.. visible!.GetMember(name, MemberTypes.Method, publicMembers | (isStatic ? BindingFlags.Static : BindingFlags.Instance))
            .Cast<MethodInfo>().Where(m => !m.IsGenericMethod && (m.DeclaringType != typeof(object) || name is "ToString" or "Equals")
                && IsForScripts(m))];

    static bool IsForScripts(MethodBase method) => !method.IsDefined(typeof(ScriptHiddenAttribute))
        && !method.GetParameters().Any(static p => p.ParameterType.IsPointer || p.ParameterType.IsByRefLike);
}

/// <summary>A method, or the accessors of a field or property.</summary>
sealed record ScriptMember(LuaFunction? Method, Func<ScriptHost, object?, LuaValue>? Get, Action<ScriptHost, object?, LuaValue>? Set);
