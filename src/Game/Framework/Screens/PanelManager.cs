namespace Quillmark;

using System.Collections;

/// <summary>
/// Creates the screens that scripts ask for: puts the template under the interface's root, binds the script class, and calls the script
/// back. Until then the player's input is blocked.
/// </summary>
public sealed partial class PanelManager : Manager
{
    const string BattleHud = "BattleUIManagerNew";

    Transform? parent;

    Transform? Parent => parent = parent.OrNull() ?? World.FindWithTag("GUIRoot")?.Transform;

    /// <summary>Creates a panel at once, without a script class.</summary>
    public SceneObject? CreatePanel(string name)
    {
        if (Parent?.Find(name) is { } known)
            return known.SceneObject;
        if (ResManager?.LoadUIPrefab(name) is not { } panel)
            return null;
        Place(panel, name, Parent);
        panel.GetOrAdd<TMPController>();
        panel.GetOrAdd<RigidBody>().IsKinematic = true;
        return panel;
    }

    public void CreatePanel(Transform? under, string name, ScriptFunction? func, ScriptTable? tableClass, ScriptTable? tableArgs) =>
        StartRoutine(Create(under, name, func, tableClass, tableArgs, isPooled: false));

    /// <summary>Takes a panel from the screen's pool. Only the battle's HUD is always new.</summary>
    public void CreatePanel2(Transform? under, string name, ScriptFunction? func, ScriptTable? tableClass, ScriptTable? tableArgs) =>
        StartRoutine(Create(under, name, func, tableClass, tableArgs, isPooled: name != BattleHud));

    /// <summary>Returns a panel to its pool, together with its script instance.</summary>
    public void DisposePanel(SceneObject panel)
    {
        if (panel.Get<IBattleUIManager>() == null)
            ObjPoolManager?.Release(PoolOf(panel.Name), true, panel);
    }

    IEnumerator Create(Transform? under, string name, ScriptFunction? func, ScriptTable? tableClass, ScriptTable? tableArgs, bool isPooled)
    {
        using var block = new InputBlock();
        yield return Wait.EndOfFrame;
        under = under.OrNull() ?? Parent;
        var panel = isPooled ? null : under?.Find(name)?.SceneObject;
        if (panel == null)
        {
            panel = isPooled ? ObjPoolManager?.Get(PoolOf(name), true) : ResManager?.LoadUIPrefab(TemplateOf(name));
            // The pool of a missing template hands out empty objects.
            if (panel?.Get<Panel>() is not { } toolkit)
            {
                panel?.Destroy();
                yield break;
            }
            if (!isPooled)
            {
                panel.GetOrAdd<TMPController>();
                panel.GetOrAdd<RigidBody>().IsKinematic = true;
            }
            Place(panel, name, under);
            toolkit.Alpha = 0f;
            panel.Active = true;
            yield return Wait.EndOfFrame;
        }
        if (func == null || tableClass == null)
        {
            Log.Error("create panle tableclass is nul");
            yield break;
        }
        var instance = LuaComponent.Get(panel, tableClass);
        if (instance == null)
        {
            instance = LuaComponent.Add(panel, tableClass);
            yield return Wait.EndOfFrame;
        }
        block.Dispose();
        func.Call(name, instance, tableArgs);
        if (isPooled || !panel.Exists())
            yield break;
        panel.Get<TMPController>()?.Refresh();
        if (panel.Get<RigidBody>() is { } body)
            (body.UseGravity, body.IsKinematic) = (false, true);
        Log.Info($"panel fade called on frame {Clock.FrameCount}");
    }

    static void Place(SceneObject panel, string name, Transform? under)
    {
        panel.Name = name;
        panel.Transform.SetParent(under, keepWorld: false);
        (panel.Transform.LocalPosition, panel.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
    }

    /// <summary>Returns the template of a screen: for most screens, the one of the same name.</summary>
    static string TemplateOf(string name) =>
        Scripts.AskAll("GetTableData", "SpecialPanelName2Prefab", name) is [string template, ..] ? template : name;

    static string PoolOf(string name) => AppConst.UIPrefabPath + TemplateOf(name);

    /// <summary>Blocks the player's input until it is disposed, however the routine ends.</summary>
    sealed class InputBlock : IDisposable
    {
        LoadingManager? holder = LoadingManager.Instance;

        public InputBlock() => holder?.SetBreakInput(true);

        public void Dispose()
        {
            if (holder.Exists())
                holder.SetBreakInput(false);
            holder = null;
        }
    }
}
