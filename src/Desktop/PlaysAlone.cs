namespace Quillmark.Desktop;

using System.Collections;

/// <summary>Base of developers' runs: logs in and plays without a player.</summary>
abstract class PlaysAlone : Component
{
    protected static BattleManager Battle => BattleManager.Instance;

    protected abstract IEnumerator Play();

    protected override void OnFirstFrame()
    {
        SceneObject.IsPersistent = true;
        StartRoutine(Begin());
    }

    protected static bool IsOpen(string panel) =>
        World.FindWithTag("GUIRoot")?.Transform.Find(panel) is { SceneObject.ActiveInHierarchy: true }
            && !LoadingManager.Instance.IsInputBreak;

    protected static object? Run(string text) => Managers.Lua!.Host.DoString(text).FirstOrDefault();

    IEnumerator Begin()
    {
        yield return Wait.Until(static () => IsOpen("LoginPanel"));
        Run("Network.Login('Kits')");
        yield return Wait.Until(static () => IsOpen("MainPanel"));
        yield return StartRoutine(Play());
    }
}
