namespace Quillmark;

/// <summary>Offers the lessons of a battle: each at most once, and only when its time has come. The scripts give them.</summary>
public sealed class BattleTutorialManager : Component
{
    static BattleTutorialManager? instance;

    readonly HashSet<int> triggerdSet = [], triggerdSet2 = [];

    static BattleTutorialManager() => World.OnReset(static () => instance = null);

    public static BattleTutorialManager Instance =>
        instance.OrNull() ?? (instance = new SceneObject("BattleTutorialManager").Add<BattleTutorialManager>());

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
    }

    /// <summary>The action runs when the lesson is over, or at once when there is none.</summary>
    public static void TriggerTutorial(int id, Action? a)
    {
        if (Instance.triggerdSet.Contains(id) || !CheckTutorialOK(id))
        {
            a?.Invoke();
            return;
        }
        Instance.triggerdSet.Add(id);
        BattleScripts.CheckTutorial(id, a);
        Log.Info("TriggerTutorial " + id);
    }

    public static void TriggerFairy(int id)
    {
        if (Instance.triggerdSet2.Add(id))
            BattleScripts.HandleNextOpenActive(id);
    }

    public static bool CheckTutorialOK(int id) => id switch
    {
        13 => BattleScripts.TownLevel < 1 && !BattleScripts.IsTutorialTriggered(421),
        421 => BattleScripts.TownLevel < 1 && !BattleScripts.IsTutorialTriggered(13),
        15 => BattleManager.Instance.protagonist is { trigger4Have: true },
        251 => BattleScripts.IsTutorialTriggered(7),
        601 => BattleScripts.TownLevel >= 2,
        611 => BattleScripts.TownLevel >= 3,
        641 => BattleScripts.HasFourthEquipment,
        771 => BattleUIManager.Instance is { UnlockMagic: true },
        _ => true,
    };
}
