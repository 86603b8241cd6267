namespace Quillmark;

[TemplateData]
public sealed class ReferenceCollectorData
{
    public string key = "";
    public EngineObject? gameObject;
}

/// <summary>Objects under names, for whoever gets hold of the template that carries them.</summary>
public sealed class ReferenceCollector : Component, IAfterLoad
{
    public List<ReferenceCollectorData> data = [];

    readonly Dictionary<string, EngineObject> dict = [];

    public T? Get<T>(string key) where T : class => dict.GetValueOrDefault(key) as T;

    public EngineObject? Get(string key, Type type) => type.IsInstanceOfType(GetObject(key)) ? GetObject(key) : null;

    public EngineObject? GetObject(string key) => dict.GetValueOrDefault(key);

    public EngineObject[] GetAll() => [.. dict.Values];

    /// <summary>The first of a name counts.</summary>
    public void OnLoaded()
    {
        dict.Clear();
        foreach (var entry in data)
            if (entry.gameObject != null)
                dict.TryAdd(entry.key, entry.gameObject);
    }

    protected override void OnCreated() => OnLoaded();
}
