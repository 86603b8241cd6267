namespace Quillmark.Engine;

using System.Collections;

/// <summary>Copies an object tree: first all objects and components, then their members, with references redirected to the copy.</summary>
static class Copier
{
    public static SceneObject Copy(SceneObject original)
    {
        using var _ = Cost.Of("copy", original.Name);
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        // A master copy: no component runs before the whole tree is in place.
        var copy = Build(original, null, copies);
        foreach (var (from, to) in copies.ToArray())
            if (from is Component)
                CopyMembers(from, to, copies);
        return copy;
    }

    static SceneObject Build(SceneObject original, Transform? parent, Dictionary<object, object> copies)
    {
        var copy = SceneObject.CreateMaster(original.Name, parent);
        (copy.Tag, copy.Layer, copy.Active) = (original.Tag, original.Layer, original.Active);
        copies[original] = copy;
        foreach (var component in original.Components)
        {
            if (component.IsDoomed)
                continue;
            var twin = component is Transform ? copy.Transform : (Component)Activator.CreateInstance(component.GetType())!;
            if (twin != copy.Transform)
                copy.Place(twin);
            copies[component] = twin;
        }
        foreach (var child in original.Transform.Children)
            if (!child.SceneObject.IsDoomed)
                Build(child.SceneObject, copy.Transform, copies);
        return copy;
    }

    static void CopyMembers(object from, object to, Dictionary<object, object> copies)
    {
        foreach (var member in Member.Of(from.GetType()))
            member.Set(to, CopyValue(member.Get(from), copies));
    }

    static object? CopyValue(object? value, Dictionary<object, object> copies)
    {
        if (value is null or string || value.GetType().IsValueType)
            return value;
        if (copies.TryGetValue(value, out var known))
            return known;
        if (value is Array array)
        {
            var twin = (Array)array.Clone();
            for (var i = 0; i < twin.Length && !array.GetType().GetElementType()!.IsPrimitive; i++)
                twin.SetValue(CopyValue(array.GetValue(i), copies), i);
            return twin;
        }
        var type = value.GetType();
        if (value is IList list && type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var twin = (IList)Activator.CreateInstance(type)!;
            foreach (var item in list)
                twin.Add(CopyValue(item, copies));
            return twin;
        }
        if (!type.IsDefined(typeof(TemplateDataAttribute), inherit: true))
            return value;
        var data = Activator.CreateInstance(type)!;
        copies[value] = data;
        CopyMembers(value, data, copies);
        return data;
    }
}
