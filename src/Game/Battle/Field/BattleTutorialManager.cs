namespace Quillmark;

/// <summary>When a lesson can begin.</summary>
public enum LessonMoment { Started, Underway, BossHere, SomebodyHurt, WallFalls, BossFalls, LevelUp, StageLost, ArenaWon }

/// <summary>Starts the lessons of a battle, each at most once. The scripts show them.</summary>
public sealed class BattleTutorialManager : Component
{
    static BattleTutorialManager? instance;

    /// <summary>
    /// The lessons: when they can start, the number of an announcement (0 for none), the number of a lesson (0 for none), and a condition.
    /// The scripts use the same numbers.
    /// </summary>
    static readonly (LessonMoment When, int Announces, int Lesson, Func<BattleManager, bool> If)[] lessons =
    [
        (LessonMoment.Started, 0, 3, static _ => true), (LessonMoment.Started, 0, 15, static _ => true),
        (LessonMoment.Started, 0, 251, static _ => true), (LessonMoment.Started, 0, 641, static _ => true),
        (LessonMoment.Started, 0, 771, static _ => true),
        (LessonMoment.Underway, 2, 10, static _ => IsStage(1, 4)),
        (LessonMoment.Underway, 4, 11, static _ => IsStage(2, 9)),
        (LessonMoment.Underway, 0, 691, static _ => IsStage(2, 10)),
        (LessonMoment.BossHere, 1, 7, static _ => IsStage(1, 1)),
        (LessonMoment.SomebodyHurt, 1, 7, static b => IsStage(1, 1) && b.boss?.HPPct <= 0.8f),
        (LessonMoment.SomebodyHurt, 1, 0, static b => IsStage(1, 1) && b.boss != null && b.wall!.HPPct <= 0.8f),
        (LessonMoment.SomebodyHurt, 0, 601, static b => b.wall!.HPPct <= 0.5),
        (LessonMoment.SomebodyHurt, 0, 611, static b => b.wall!.HPPct <= 0.5),
        (LessonMoment.WallFalls, 0, 2401, static _ => true),
        (LessonMoment.BossFalls, 0, 8, static _ => IsStage(1, 1)),
        (LessonMoment.LevelUp, 0, 9, static _ => GameData.playerLvExpInfo?.lv == 4),
        (LessonMoment.StageLost, 0, 13, static b => IsStage(1, 5) && b.boss != null),
        (LessonMoment.ArenaWon, 0, 731, static _ => true),
    ];

    readonly HashSet<int> triggerdSet = [], triggerdSet2 = [];

    static BattleTutorialManager() => World.OnReset(static () => instance = null);

    public static BattleTutorialManager Instance =>
        instance.OrNull() ?? (instance = new SceneObject("BattleTutorialManager").Add<BattleTutorialManager>());

    protected override void OnDestroyed()
    {
        if (instance == this)
            instance = null;
    }

    /// <summary>Starts what is due at this moment. The action runs when the first lesson is over, or at once when there is none.</summary>
    public static void On(LessonMoment moment, Action? then = null)
    {
        var battle = BattleManager.Instance;
        foreach (var (when, announces, lesson, isDue) in lessons)
        {
            if (when != moment || !isDue(battle))
                continue;
            if (announces > 0)
                Instance.TriggerFairy(announces);
            if (lesson == 0)
                continue;
            Instance.TriggerTutorial(lesson, then);
            then = null;
        }
        then?.Invoke();
    }

    /// <summary>Starts a lesson. The action runs when it is over, or at once when the lesson isn't due.</summary>
    public void TriggerTutorial(int id, Action? a)
    {
        if (triggerdSet.Contains(id) || !CheckTutorialOK(id))
        {
            a?.Invoke();
            return;
        }
        triggerdSet.Add(id);
        BattleScripts.CheckTutorial(id, a);
        Log.Info("TriggerTutorial " + id);
    }

    public void TriggerFairy(int id)
    {
        if (triggerdSet2.Add(id))
            BattleScripts.HandleNextOpenActive(id);
    }

    static bool IsStage(int big, int small) => GameData.normalBattleInfo?.IsTheStage(1, big, small) ?? false;

    public bool CheckTutorialOK(int id) => id switch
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
