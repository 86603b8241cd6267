namespace Quillmark.Engine;

using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>A public member that exists only while the game runs: templates can't set it, copies don't take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RunTimeAttribute : Attribute;

/// <summary>A plain data class that templates fill. Each copy of an object has its own instance, with references into the copy.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateDataAttribute : Attribute;

/// <summary>A public field or settable property that templates can set. The loader writes it, the copier copies it.</summary>
public sealed class Member
{
    static readonly ConditionalWeakTable<Type, Member[]> known = [];

    Member(FieldInfo field) => (Name, Type, Get, Set) = (field.Name, field.FieldType, field.GetValue, field.SetValue);

    /// <summary>Uses delegates: compiling an accessor for each of a thousand members would delay the first opening of a screen.</summary>
    Member(PropertyInfo property)
    {
        (Name, Type) = (property.Name, property.PropertyType);
        var access = (Access)Activator.CreateInstance(
            typeof(Access<,>).MakeGenericType(property.DeclaringType!, property.PropertyType), property)!;
        (Get, Set) = (access.Get, access.Set);
    }

    public string Name { get; }
    public Type Type { get; }
    public Func<object, object?> Get { get; }
    public Action<object, object?> Set { get; }

    public static Member[] Of(Type type) => known.GetValue(type, Find);

    static Member[] Find(Type type)
    {
        var engineBases = new[] { typeof(Component), typeof(EngineObject), typeof(object) };
        var found = new List<Member>();
        foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public))
            if (!field.IsInitOnly && !field.IsDefined(typeof(RunTimeAttribute)))
                found.Add(new Member(field));
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property is { CanRead: true, SetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0
                && !property.IsDefined(typeof(RunTimeAttribute))
                && (property.Name == nameof(Component.Enabled)
                    || !engineBases.Contains(property.GetMethod!.GetBaseDefinition().DeclaringType)))
                found.Add(new Member(property));
        return [.. found];
    }

    abstract class Access
    {
        public abstract object? Get(object target);
        public abstract void Set(object target, object? value);
    }

    sealed class Access<TOwner, TValue>(PropertyInfo property) : Access where TOwner : class
    {
        readonly Func<TOwner, TValue> get = property.GetMethod!.CreateDelegate<Func<TOwner, TValue>>();
        readonly Action<TOwner, TValue> set = property.SetMethod!.CreateDelegate<Action<TOwner, TValue>>();

        public override object? Get(object target) => get((TOwner)target);
        public override void Set(object target, object? value) => set((TOwner)target, (TValue)value!);
    }
}
