namespace Quillmark.Engine;

using System.Reflection;

/// <summary>The component and data classes that templates and scripts may create by name. Nothing else can be made from data.</summary>
public static class ComponentTypes
{
    static readonly Dictionary<string, Type> types = new(StringComparer.Ordinal);
    static readonly HashSet<Assembly> known = [];
    static readonly Queue<Assembly> unread = [];

    static ComponentTypes() => Register(typeof(Component).Assembly);

    /// <summary>Adds the classes of an assembly. They are read only when the first name is looked up, so this costs nothing.</summary>
    public static void Register(Assembly assembly)
    {
        lock (types)
            if (known.Add(assembly))
                unread.Enqueue(assembly);
    }

    public static Type? Find(string name)
    {
        lock (types)
            return Read().GetValueOrDefault(name);
    }

    public static IReadOnlyCollection<string> Names
    {
        get
        {
            lock (types)
                return [.. Read().Keys];
        }
    }

    static Dictionary<string, Type> Read()
    {
        while (unread.TryDequeue(out var assembly))
            foreach (var type in assembly.GetTypes())
                if (type is { IsAbstract: false, IsGenericType: false } && type.GetConstructor([]) != null
                    && (type.IsSubclassOf(typeof(Component)) || type.IsSubclassOf(typeof(DataAsset))))
                    types.TryAdd(type.Name, type);
        return types;
    }
}
