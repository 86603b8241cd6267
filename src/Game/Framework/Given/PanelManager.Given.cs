namespace Quillmark;

using System.Collections;

public sealed partial class PanelManager
{
    public void DisposePanelWhenHide(SceneObject panel) => StartRoutine(When(() => !panel.Exists() || !panel.Active, () =>
    {
        if (panel.Exists())
            DisposePanel(panel);
    }));

    public void DestroyPanel(SceneObject? panel) => panel?.Destroy();

    public void CallbackWhenHide(SceneObject? panel, ScriptFunction? func) =>
        StartRoutine(When(() => !panel.Exists() || !panel.ActiveInHierarchy, () => func?.Call()));

    static IEnumerator When(Func<bool> isHidden, Action action)
    {
        yield return Wait.Until(isHidden, 0.1f);
        action();
    }
}
