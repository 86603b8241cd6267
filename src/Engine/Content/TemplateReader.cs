namespace Quillmark.Engine;

using System.Collections;
using System.Globalization;

using System.Xml;
using System.Xml.Linq;

/// <summary>A mistake in a source file, with its place and what was expected there.</summary>
public sealed class ContentException(string file, int line, string message) : FormatException($"{file}({line}): {message}");

/// <summary>
/// Reads a template: <c>Object</c> elements are scene objects, all others components whose attributes are their public members.
/// A value "#Body/Head" points to an object or component of the same template, from its root ("#" is the root); "#./Head" and "#../Head"
/// start at the object itself and at its parent; "@Textures/wall" points to another asset.
/// A member that is a list or a data class is written as a child element.
/// </summary>
public sealed class TemplateReader(string file, Func<string, EngineObject?> findAsset)
{
    static readonly string[] objectAttributes = ["name", "tag", "layer", "active", "position", "rotation", "scale"];
    static readonly Dictionary<string, int> layers = new() { ["Default"] = 0, ["UI"] = 5, ["Ground"] = 8, ["Hidden"] = 31 };

    readonly List<Action> references = [];
    readonly List<IAfterLoad> afterLoad = [];
    SceneObject root = null!;
    Transform current = null!;

    /// <summary>Assets that the template names, as written behind the "@".</summary>
    public List<string> AssetPaths { get; } = [];

    public EngineObject Read(string xml)
    {
        try
        {
            return Read(XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!);
        }
        catch (XmlException e)
        {
            throw new ContentException(file, e.LineNumber, e.Message);
        }
    }

    public EngineObject Read(XElement element)
    {
        EngineObject asset;
        if (element.Name.LocalName == "Object")
            asset = ReadObject(element, null);
        else if (ComponentTypes.Find(element.Name.LocalName) is { } type && type.IsSubclassOf(typeof(DataAsset)))
        {
            asset = (DataAsset)Activator.CreateInstance(type)!;
            ReadMembers(element, asset);
        }
        else
            throw Mistake(element, $"expected an Object or a data class, not \"{element.Name.LocalName}\"");
        foreach (var reference in references)
            reference();
        foreach (var component in afterLoad)
            component.OnLoaded();
        (asset as DataAsset)?.OnLoaded();
        return asset;
    }

    public static int LayerOf(string name) =>
        layers.TryGetValue(name, out var layer) ? layer : int.TryParse(name, out layer) && layer is >= 0 and < 32 ? layer : -1;

    SceneObject ReadObject(XElement element, Transform? parent)
    {
        var o = SceneObject.CreateMaster((string?)element.Attribute("name") ?? "", parent);
        root ??= o;
        foreach (var attribute in element.Attributes())
        {
            object Value(Type type) => Parse(type, attribute.Value, element, attribute.Name.LocalName);
            switch (attribute.Name.LocalName)
            {
                case "name": break;
                case "tag": o.Tag = attribute.Value; break;
                case "layer":
                    o.Layer = LayerOf(attribute.Value);
                    if (o.Layer < 0)
                        throw Mistake(element, $"there is no layer \"{attribute.Value}\"; there are {string.Join(", ", layers.Keys)}");
                    break;
                case "active": o.Active = (bool)Value(typeof(bool)); break;
                case "position": o.Transform.LocalPosition = (Vector3)Value(typeof(Vector3)); break;
                case "rotation": o.Transform.LocalEulerAngles = (Vector3)Value(typeof(Vector3)); break;
                case "scale": o.Transform.LocalScale = (Vector3)Value(typeof(Vector3)); break;
                default:
                    throw Mistake(element, $"an Object has no \"{attribute.Name}\"; it has {string.Join(", ", objectAttributes)}");
            }
        }
        if (parent != null && element.Attribute("layer") == null)
            o.Layer = parent.SceneObject.Layer;
        foreach (var child in element.Elements())
        {
            if (child.Name.LocalName == "Object")
            {
                ReadObject(child, o.Transform);
                continue;
            }
            var type = ComponentTypes.Find(child.Name.LocalName);
            if (type == null || !type.IsSubclassOf(typeof(Component)))
                throw Mistake(child,
                    $"there is no component \"{child.Name.LocalName}\"{Nearest(child.Name.LocalName, ComponentTypes.Names)}");
            current = o.Transform;
            ReadMembers(child, o.Add(type));
        }
        return o;
    }

    void ReadMembers(XElement element, object target)
    {
        var members = Member.Of(target.GetType());
        foreach (var attribute in element.Attributes())
        {
            var member = Find(attribute.Name.LocalName);
            Assign(element, attribute.Name.LocalName, member.Type, attribute.Value, value => member.Set(target, value));
        }
        foreach (var child in element.Elements())
        {
            var member = Find(child.Name.LocalName);
            member.Set(target, ReadNested(child, member.Type));
        }
        if (target is IAfterLoad component)
            afterLoad.Add(component);

        Member Find(string name) => members.FirstOrDefault(m => m.Name == name) ?? members.FirstOrDefault(m => m.Name.Equals(name,
            StringComparison.OrdinalIgnoreCase)) ?? throw Mistake(element,
                $"{target.GetType().Name} has no \"{name}\"{Nearest(name, [.. members.Select(static m => m.Name)])}");
    }

    object ReadNested(XElement element, Type type)
    {
        var itemType = type.IsArray ? type.GetElementType()! : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>)
            ? type.GetGenericArguments()[0] : null;
        if (itemType == null)
        {
            if (!HasMembers(type))
                throw Mistake(element, $"{element.Name.LocalName} is neither a list nor a data class: write it as an attribute");
            var data = Activator.CreateInstance(type)!;
            ReadMembers(element, data);
            return data;
        }
        var items = (IList)Activator.CreateInstance(typeof(List<>).MakeGenericType(itemType))!;
        foreach (var child in element.Elements())
        {
            var index = items.Count;
            if (child.Attribute("value") is { } value && (child.Attributes().Count() == 1 || !HasMembers(itemType)))
            {
                items.Add(itemType.IsValueType ? Activator.CreateInstance(itemType) : null);
                Assign(child, "value", itemType, value.Value, item => items[index] = item);
            }
            else
                items.Add(ReadNested(child, itemType));
        }
        if (!type.IsArray)
            return items;
        var array = Array.CreateInstance(itemType, items.Count);
        items.CopyTo(array, 0);
        // References are resolved only when the whole template has been read.
        references.Add(() => items.CopyTo(array, 0));
        return array;

        static bool HasMembers(Type type) => type.IsDefined(typeof(TemplateDataAttribute), inherit: true);
    }

    void Assign(XElement element, string name, Type type, string text, Action<object?> set)
    {
        if (typeof(EngineObject).IsAssignableFrom(type))
        {
            var from = current;
            references.Add(() => set(Resolve(element, name, type, text, from)));
        }
        else
            set(Parse(type, text, element, name));
    }

    object? Resolve(XElement element, string name, Type type, string text, Transform from)
    {
        if (text == "")
            return null;
        if (text[0] == '@')
        {
            AssetPaths.Add(text[1..]);
            var asset = findAsset(text[1..]);
            if (asset is SceneObject template && type.IsSubclassOf(typeof(Component)))
                return template.Get(type);
            return asset == null || type.IsInstanceOfType(asset) ? asset
                : throw Mistake(element, $"{name} wants a {type.Name}; {text} is a {asset.GetType().Name}");
        }
        if (text[0] != '#')
            throw Mistake(element,
                $"{name} points to a {type.Name}: write #path for one in this template, @path for an asset, not \"{text}\"");
        var at = Find(text[1..], from) ?? throw Mistake(element, $"this template has no object \"{text[1..]}\"");
        if (type == typeof(SceneObject))
            return at.SceneObject;
        return at.SceneObject.Get(type) ?? throw Mistake(element, $"\"{text[1..]}\" has no {type.Name}");
    }

    Transform? Find(string path, Transform from)
    {
        var at = path.StartsWith('.') ? from : root.Transform;
        foreach (var step in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            at = step == "." ? at : step == ".." ? at?.Parent : at?.Find(step);
        return at;
    }

    object Parse(Type type, string text, XElement element, string name)
    {
        try
        {
            return ParseValue(type, text);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            var wanted = type.IsEnum ? $"one of {string.Join(", ", Enum.GetNames(type))}"
                : type == typeof(Vector4) ? "a colour like #ffcc00 or four numbers"
                : type == typeof(Vector3) ? "three numbers" : type == typeof(Vector2) ? "two numbers"
                : type == typeof(bool) ? "true or false" : $"a value of type {type.Name}";
            throw Mistake(element, $"{name} wants {wanted}, not \"{text}\"");
        }
    }

    static object ParseValue(Type type, string text)
    {
        if (type == typeof(string))
            return text.Replace("\\n", "\n");
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return ParseValue(inner, text);
        if (type.IsEnum)
            return Enum.Parse(type, text.Replace('|', ','));
        if (type == typeof(Vector2))
            return Numbers(text, 2) is var v2 ? new Vector2(v2[0], v2[1]) : default;
        if (type == typeof(Vector3))
            return Numbers(text, 3) is var v3 ? new Vector3(v3[0], v3[1], v3[2]) : default;
        if (type == typeof(Quaternion))
            return Numbers(text, 3) is var e ? Space.FromEuler(e[0], e[1], e[2]) : default;
        if (type == typeof(Vector4))
            return text.StartsWith('#') ? ParseColour(text) : Numbers(text, 4) is var v4 ? new Vector4(v4[0], v4[1], v4[2], v4[3])
                : default;
        if (type.IsArray)
        {
            var parts = text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
            var array = Array.CreateInstance(type.GetElementType()!, parts.Length);
            for (var i = 0; i < parts.Length; i++)
                array.SetValue(ParseValue(type.GetElementType()!, parts[i]), i);
            return array;
        }
        if (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>))
        {
            var list = (IList)Activator.CreateInstance(type)!;
            foreach (var part in text.Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
                list.Add(ParseValue(type.GetGenericArguments()[0], part));
            return list;
        }
        return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
    }

    /// <summary>#rrggbb or #rrggbbaa.</summary>
    public static Vector4 ParseColour(string text)
    {
        var digits = text.TrimStart('#');
        if (digits.Length is not (6 or 8))
            throw new FormatException();
        var n = uint.Parse(digits.Length == 6 ? digits + "ff" : digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return new Vector4(n >> 24, n >> 16 & 255, n >> 8 & 255, n & 255) / 255f;
    }

    static float[] Numbers(string text, int count)
    {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length != count)
            throw new FormatException();
        return [.. parts.Select(static p => float.Parse(p, CultureInfo.InvariantCulture))];
    }

    static string Nearest(string name, IReadOnlyCollection<string> known)
    {
        var nearest = known.MinBy(k => Distance(name.ToLowerInvariant(), k.ToLowerInvariant()));
        return nearest != null && Distance(name.ToLowerInvariant(), nearest.ToLowerInvariant()) <= Math.Max(2, name.Length / 3)
            ? $"; did you mean {nearest}?"
            : known.Count is > 0 and < 40 ? $"; there are {string.Join(", ", known.Order())}" : "";
    }

    static int Distance(string a, string b)
    {
        var row = Enumerable.Range(0, b.Length + 1).ToArray();
        for (var i = 1; i <= a.Length; i++)
        {
            var corner = row[0]++;
            for (var j = 1; j <= b.Length; j++)
                (corner, row[j]) = (row[j], Math.Min(Math.Min(row[j], row[j - 1]) + 1, corner + (a[i - 1] == b[j - 1] ? 0 : 1)));
        }
        return row[^1];
    }

    ContentException Mistake(XElement element, string message)
    {
        var place = element.AncestorsAndSelf().Select(static e => e.Annotation<SourcePlace>()).FirstOrDefault(static p => p != null);
        return place != null ? new ContentException(place.File, place.Line, message)
            : new ContentException(file, element is IXmlLineInfo info && info.HasLineInfo() ? info.LineNumber : 0, message);
    }
}

/// <summary>Where an element was written, kept when templates are merged.</summary>
public sealed record SourcePlace(string File, int Line);
