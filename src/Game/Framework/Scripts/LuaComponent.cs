namespace Quillmark;

/// <summary>
/// Makes a script class live as a component: its instance is told when the object starts, is enabled or disabled, or touches something.
/// The static part connects touches, drags and list events of the interface with script functions.
/// </summary>
public sealed partial class LuaComponent : Component, IContactListener
{
    public string tableName = "";

    [RunTime] public ScriptTable? table;

    /// <summary>Returns the instance of a class on the object, and makes it if there is none.</summary>
    public static ScriptTable? Add(SceneObject thing, ScriptTable tableClass) => Get(thing, tableClass) ?? RawAdd(thing, tableClass);

    public static ScriptTable? RawAdd(SceneObject thing, ScriptTable tableClass)
    {
        if (tableClass.GetFunction("New")?.Invoke<ScriptTable, ScriptTable>(tableClass) is not { } made
            || made["name"] is not string name || made["cpt"] is not ScriptTable instance)
            return null;
        var component = thing.Add<LuaComponent>();
        (component.tableName, component.table) = (name, instance);
        component.Tell("Awake");
        return instance;
    }

    public static ScriptTable? ReAdd(SceneObject thing, ScriptTable tableClass)
    {
        Remove(thing, tableClass);
        return RawAdd(thing, tableClass);
    }

    /// <summary>Returns the instance on an object, given the instance itself or its class.</summary>
    public static ScriptTable? Get(SceneObject thing, ScriptTable table) => Find(thing, table).FirstOrDefault()?.table;

    public static ScriptTable? Get(SceneObject thing, string tableName) =>
        thing.Components.OfType<LuaComponent>().FirstOrDefault(c => c.tableName == tableName)?.table;

    public static void Remove(SceneObject thing, ScriptTable table)
    {
        foreach (var component in Find(thing, table).ToArray())
            component.DestroyNow();
    }

    static IEnumerable<LuaComponent> Find(SceneObject thing, ScriptTable table) =>
        thing.Components.OfType<LuaComponent>()
            .Where(c => c is { IsDestroyed: false, table: { } own } && (own.Equals(table) || table.Equals(own.Metatable)));

    /// <summary>Creates the instance of a component whose template names only the class.</summary>
    public void InitTable()
    {
        if (table != null || tableName == "")
            return;
        table = Scripts.Ask<ScriptTable>(tableName + ".New");
        Tell("Awake");
    }

    protected override void OnFirstFrame()
    {
        InitTable();
        Tell("Start");
    }

    // The component is enabled before the instance is bound, so "OnEnable" is only called the next time.
    protected override void OnEnabled() => Tell("OnEnable");
    protected override void OnDisabled() => Tell("OnDisable");

    /// <summary>Calls "OnCollisionEnter", "OnTriggerStay2D" and so on, with the contact or, for triggers, the other collider.</summary>
    void IContactListener.OnContact(ContactPhase phase, Contact contact, bool isTrigger, bool is2D)
    {
        var function = $"On{(isTrigger ? "Trigger" : "Collision")}{phase}{(is2D ? "2D" : "")}";
        if (table is { IsClosed: false } && table.GetFunction(function) is { } handler)
            handler.Call(table, SceneObject, isTrigger ? (object)contact.Collider : contact);
    }

    void Tell(string function)
    {
        if (table is { IsClosed: false } && table.GetFunction(function) is { } handler)
            handler.Call(table, SceneObject);
    }

    // Touches. Each call passes the script's table first. A new handler replaces the one before.

    public static void AddClick(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: true, (listener, f) => listener.Click = _ => f.Call(t, thing));

    public static void AddClick(ScriptTable t, SceneObject? thing, ScriptFunction? func, ScriptTable args) =>
        Wire(thing, func, needsArea: true, (listener, f) => listener.Click = _ => f.Call(t, thing, args));

    public static void AddDragStart(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.DragStart = dragged => f.Call(t, dragged));

    public static void AddDragEnd(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.DragEnd = reported => f.Call(t, reported));

    public static void AddDrag(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.Drag = (reported, delta) => f.Call(t, reported, delta));

    static void Wire(SceneObject? thing, ScriptFunction? func, bool needsArea, Action<TouchListener, ScriptFunction> set)
    {
        if (!thing.Exists() || func == null)
            return;
        if (needsArea)
            TouchArea.Ensure(thing);
        set(TouchListener.Of(thing), func);
    }
}
