namespace Quillmark.Pack;

using System.Text;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

/// <summary>
/// Puts a template together from its parts and checks every name and value in it.
/// <c>&lt;Use part="Button" text="OK"&gt;...&lt;/Use&gt;</c> becomes the content of "_Button.xml" (found beside the file or in
/// Templates/_Parts) with {text} replaced; {text=Close} in the part gives a value for when it isn't named. What stands inside Use is
/// added to the part's outermost object.
/// </summary>
public sealed partial class TemplateBuilder
{
    readonly string source;
    readonly Dictionary<string, XElement> parts = [];

    public TemplateBuilder(string source)
    {
        this.source = source;
        Parts = [.. new[] { "Templates", "Scenes" }.Select(folder => Path.Combine(source, folder)).Where(Directory.Exists)
            .SelectMany(static folder => Directory.EnumerateFiles(folder, "_*.xml", SearchOption.AllDirectories))
            .Order(StringComparer.Ordinal)];
    }

    /// <summary>The files of all parts. The templates that use a part are built again when it changes.</summary>
    public string[] Parts { get; }

    public (byte[] Xml, bool IsData, List<string> Needs) Build(string file)
    {
        var root = Expand(Load(file), [], 0);
        var reader = new TemplateReader(Name(file), Lookup);
        var asset = reader.Read(root);
        return (Encoding.UTF8.GetBytes(root.ToString(SaveOptions.DisableFormatting)), asset is DataAsset, reader.AssetPaths);

        // At build time an asset only has to exist. Its type is known when the game loads it.
        EngineObject? Lookup(string path)
        {
            var below = path.StartsWith("Textures/") || path.StartsWith("Sound/") ? path : "Templates/" + path;
            var folder = Path.Combine(source, Path.GetDirectoryName(below)!);
            if (!Directory.Exists(folder) || Directory.GetFiles(folder, Path.GetFileName(below) + ".*").Length == 0)
                throw new ContentException(Name(file), 0, $"there is no asset \"{path}\"");
            return null;
        }
    }

    XElement Expand(XElement element, Dictionary<string, string> values, int depth)
    {
        var place = Place(element);
        if (depth > 20)
            throw new ContentException(place.File, place.Line, "parts use each other without end");
        if (element.Name.LocalName == "Use")
        {
            var name = (string?)element.Attribute("part") ?? throw new ContentException(place.File, place.Line, "Use wants part=\"Name\"");
            var given = element.Attributes().Where(static a => a.Name.LocalName != "part")
                .ToDictionary(static a => a.Name.LocalName, a => Fill(a.Value, values, place));
            var part = Expand(Part(name, place), given, depth + 1);
            foreach (var child in element.Elements())
                part.Add(Expand(child, values, depth));
            return part;
        }
        var copy = new XElement(element.Name.LocalName);
        copy.AddAnnotation(place);
        foreach (var attribute in element.Attributes())
            if (Fill(attribute.Value, values, place) is var value && value != "{none}")
                copy.Add(new XAttribute(attribute.Name.LocalName, value));
        foreach (var child in element.Elements())
            copy.Add(Expand(child, values, depth));
        return copy;
    }

    static string Fill(string text, Dictionary<string, string> values, SourcePlace place) => !text.Contains('{') ? text
        : Placeholder().Replace(text, match => values.TryGetValue(match.Groups[1].Value, out var value) ? value
            : match.Groups[2].Success ? match.Groups[2].Value
            : values.Count == 0 ? match.Value
            : throw new ContentException(place.File, place.Line, $"this part wants {match.Groups[1].Value}=\"...\""));

    XElement Part(string name, SourcePlace place)
    {
        lock (parts)
        {
            if (parts.TryGetValue(name, out var known))
                return known;
            var file = Parts.FirstOrDefault(p => Path.GetFileNameWithoutExtension(p) == "_" + name)
                ?? throw new ContentException(place.File, place.Line,
                    $"there is no part \"{name}\"; there are {string.Join(", ", Parts.Select(static p => Path.GetFileNameWithoutExtension(p)[1..]))}");
            return parts[name] = Load(file);
        }
    }

    XElement Load(string file)
    {
        try
        {
            var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;
            foreach (var element in root.DescendantsAndSelf())
                element.AddAnnotation(new SourcePlace(Name(file), ((IXmlLineInfo)element).LineNumber));
            return root;
        }
        catch (XmlException e)
        {
            throw new ContentException(Name(file), e.LineNumber, e.Message);
        }
    }

    string Name(string file) => "content/" + Path.GetRelativePath(source, file).Replace('\\', '/');

    static SourcePlace Place(XElement element) => element.Annotation<SourcePlace>()!;

    [GeneratedRegex(@"\{(\w+)(?:=([^{}]*))?\}")]
    private static partial Regex Placeholder();
}
