namespace Quillmark.Engine;

using System.Linq.Expressions;
using System.Reflection;
using System.Runtime.CompilerServices;

/// <summary>A public member that exists only while the game runs: templates can't set it, copies don't take it over.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RunTimeAttribute : Attribute;

/// <summary>A plain data class whose members templates fill and copies duplicate, references into the template included.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateDataAttribute : Attribute;

/// <summary>
/// What a template can say about a type: its public fields and settable properties. The loader writes them, the copier copies them.
/// </summary>
public sealed class Member
{
    static readonly ConditionalWeakTable<Type, Member[]> known = [];

    Member(MemberInfo info, Type type)
    {
        (Name, Type) = (info.Name, type);
        var target = Expression.Parameter(typeof(object));
        var value = Expression.Parameter(typeof(object));
        var access = Expression.MakeMemberAccess(Expression.Convert(target, info.DeclaringType!), info);
        Get = Expression.Lambda<Func<object, object?>>(Expression.Convert(access, typeof(object)), target).Compile();
        Set = Expression.Lambda<Action<object, object?>>(Expression.Assign(access, Expression.Convert(value, type)), target, value)
            .Compile();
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
                found.Add(new Member(field, field.FieldType));
        foreach (var property in type.GetProperties(BindingFlags.Instance | BindingFlags.Public))
            if (property is { CanRead: true, SetMethod.IsPublic: true } && property.GetIndexParameters().Length == 0
                && !property.IsDefined(typeof(RunTimeAttribute))
                && (property.Name == nameof(Component.Enabled)
                    || !engineBases.Contains(property.GetMethod!.GetBaseDefinition().DeclaringType)))
                found.Add(new Member(property, property.PropertyType));
        return [.. found];
    }
}
