namespace Quillmark;

[TemplateData]
public sealed class ReferenceCollectorData
{
    public string key = "";
    public EngineObject? gameObject;
}

/// <summary>Lets objects of a template be found by name.</summary>
public sealed class ReferenceCollector : Component, IAfterLoad
{
    public List<ReferenceCollectorData> data = [];

    readonly Dictionary<string, EngineObject> dict = [];

    public T? Get<T>(string key) where T : class => dict.GetValueOrDefault(key) as T;

    public EngineObject? Get(string key, Type type) => type.IsInstanceOfType(GetObject(key)) ? GetObject(key) : null;

    public EngineObject? GetObject(string key) => dict.GetValueOrDefault(key);

    public EngineObject[] GetAll() => [.. dict.Values];

    /// <summary>Fills the dictionary. If several entries have the same key, the first one counts.</summary>
    public void OnLoaded()
    {
        dict.Clear();
        foreach (var entry in data)
            if (entry.gameObject != null)
                dict.TryAdd(entry.key, entry.gameObject);
    }

    protected override void OnCreated() => OnLoaded();
}
