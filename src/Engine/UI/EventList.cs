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
        if (Target.Exists() && !TryCall(Target, Method))
            Log.Error($"\"{Target.Name}\" has no component with a method {Method}()");
    }

    internal static bool TryCall(SceneObject target, string name)
    {
        var dot = name.IndexOf('.');
        foreach (var component in target.Components)
            if ((dot < 0 || component.GetType().Name == name[..dot])
                && component.GetType().GetMethod(name[(dot + 1)..], BindingFlags.Instance | BindingFlags.Public, []) is { } method)
            {
                Component.Safely(component, c => method.Invoke(c, BindingFlags.DoNotWrapExceptions, null, null, null));
                return true;
            }
        return false;
    }
}

/// <summary>Callbacks in the order in which they were added; some are called only once.</summary>
[TemplateData]
public sealed class EventList
{
    readonly List<(Action Call, bool IsOnce)> callbacks = [];

    public List<WiredCall> Calls = [];

    /// <summary>Name of a method to call on the nearest object that has it, from the sender upwards.</summary>
    public string Method = "";

    public int Count => callbacks.Count + Calls.Count + (Method == "" ? 0 : 1);

    public void Add(Action call, bool once = false) => callbacks.Add((call, once));

    public void Remove(Action call) => callbacks.RemoveAll(c => c.Call == call);

    public void Clear()
    {
        callbacks.Clear();
        Calls.Clear();
        Method = "";
    }

    public void Set(Action call)
    {
        Clear();
        Add(call);
    }

    public void Run(Component? sender = null)
    {
        if (Count == 0)
            return;
        if (Method != "" && sender.Exists())
            CallAbove(sender);
        foreach (var call in Calls.ToArray())
            call.Run();
        var now = callbacks.ToArray();
        callbacks.RemoveAll(static c => c.IsOnce);
        foreach (var (call, _) in now)
            call();
    }

    void CallAbove(Component sender)
    {
        for (var at = sender.Transform; at != null; at = at.Parent)
            if (WiredCall.TryCall(at.SceneObject, Method))
                return;
        Log.Error($"Nothing above \"{sender.Name}\" has a method {Method}()");
    }
}
