namespace Quillmark;

public sealed partial class LuaComponent
{
    public static void AddPress(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: true, (listener, f) => listener.Press = (_, pressed) => f.Call(t, thing, pressed));

    public static void AddLongPress(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.LongPress = (_, pressed) => f.Call(t, thing, pressed));

    public static void AddHover(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: true, (listener, f) => listener.Hover = (_, over) => f.Call(t, thing, over));

    public static void AddDragOver(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.DragOver = (_, reported) => f.Call(t, reported));

    public static void AddDragMoveOut(ScriptTable t, SceneObject? thing, ScriptFunction? func) =>
        Wire(thing, func, needsArea: false, (listener, f) => listener.DragOut = (_, reported) => f.Call(t, reported));

    public static void AddScrollViewonDragFinished(ScriptTable t, ScriptFunction? func, ScrollView? view) =>
        SetEventDelegate(t, view?.OnDragFinished, func);

    public static void AddSprintOnFinish(ScriptTable t, ScriptFunction? func, SpringPanel? spring) =>
        SetEventDelegate(t, spring?.OnFinished, func);

    public static void AddEventDelegate(ScriptTable t, EventList? list, ScriptFunction? func)
    {
        if (func != null)
            list?.Add(() => func.Call(t));
    }

    public static void SetEventDelegate(ScriptTable t, EventList? list, ScriptFunction? func)
    {
        if (func != null)
            list?.Set(() => func.Call(t));
    }

    public static void ClearEventDelegate(EventList? list) => list?.Clear();
}
