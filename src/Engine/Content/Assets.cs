namespace Quillmark.Engine;

/// <summary>Bytes or text from a bundle: scripts, tables, lists.</summary>
public sealed class TextAsset(string name, byte[] bytes) : EngineObject
{
    public override string Name { get; set; } = name;
    public byte[] Bytes => bytes;
    public string Text => System.Text.Encoding.UTF8.GetString(bytes);
}

/// <summary>Plain data that a template file fills, without any scene object.</summary>
public abstract class DataAsset : EngineObject
{
    /// <summary>Called when all members are set, to build look-ups.</summary>
    protected internal virtual void OnLoaded() { }
}

/// <summary>A component that builds look-ups from its template members before anybody reads it.</summary>
public interface IAfterLoad
{
    void OnLoaded();
}

/// <summary>Which other bundles a bundle needs, direct and indirect ones, in the order to open them.</summary>
public sealed class BundleManifest : EngineObject
{
    readonly Dictionary<string, string[]> dependencies = new(StringComparer.Ordinal);

    /// <summary>One line per bundle that needs others: name, then what it needs, separated by "|".</summary>
    public BundleManifest(string text)
    {
        Name = "assetbundlemanifest";
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var names = line.Split('|');
            dependencies[names[0]] = names[1..];
        }
    }

    public IReadOnlyList<string> GetAllDependencies(string bundle) => dependencies.GetValueOrDefault(bundle, []);
}
