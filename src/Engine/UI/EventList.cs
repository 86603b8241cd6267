namespace Quillmark.Engine;

using System.Reflection;

/// <summary>
/// A call that a template wires: a public method without parameters on a component of an object; "Type.Method" where several have one.
/// </summary>
[TemplateData]
public sealed class WiredCall
{
    public SceneObject? Target;
    public string Method = "";

    internal void Run()
    {
        if (!Target.Exists())
            return;
        var dot = Method.IndexOf('.');
        foreach (var component in Target.Components)
            if ((dot < 0 || component.GetType().Name == Method[..dot])
                && component.GetType().GetMethod(Method[(dot + 1)..], BindingFlags.Instance | BindingFlags.Public, []) is { } method)
            {
                Component.Safely(component, c => method.Invoke(c, BindingFlags.DoNotWrapExceptions, null, null, null));
                return;
            }
        Log.Error($"\"{Target.Name}\" has no component with a method {Method}()");
    }
}

/// <summary>Callbacks in the order they were added; some only for the next time.</summary>
[TemplateData]
public sealed class EventList
{
    readonly List<(Action Call, bool IsOnce)> callbacks = [];

    public List<WiredCall> Calls = [];

    public int Count => callbacks.Count + Calls.Count;

    public void Add(Action call, bool once = false) => callbacks.Add((call, once));

    public void Remove(Action call) => callbacks.RemoveAll(c => c.Call == call);

    public void Clear()
    {
        callbacks.Clear();
        Calls.Clear();
    }

    public void Set(Action call)
    {
        Clear();
        Add(call);
    }

    public void Run()
    {
        if (Count == 0)
            return;
        foreach (var call in Calls.ToArray())
            call.Run();
        var now = callbacks.ToArray();
        callbacks.RemoveAll(static c => c.IsOnce);
        foreach (var (call, _) in now)
            call();
    }
}
