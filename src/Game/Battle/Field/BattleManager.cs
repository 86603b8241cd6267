namespace Quillmark;

/// <summary>
/// One battle, from the creation of its scene to its end. This file holds the shared state; the other files, each named for its job, hold
/// the behaviour and the state that only they use. What differs between the modes is in <see cref="ModeRules"/>.
/// </summary>
public sealed partial class BattleManager : Base
{
    public const string E_UnitCreate = "UnitCreate";
    public const string E_UnitDead = "UnitDead";
    public const string E_UnitReborn = "UnitReborn";
    public const string E_UnitEnterGhostState = "UnitEnterGhostState";
    public const string E_EnterBossBattle = "EnterBossBattle";
    public const string E_LeaveBossBattle = "LeaveBossBattle";
    public const string E_UseMagic = "UseMagic";

    static BattleManager? _instance;

    static BattleManager() => World.OnReset(static () => _instance = null);

    /// <summary>The battle of the current scene. Another one can't replace it until it is destroyed.</summary>
    public static BattleManager Instance
    {
        get => _instance!;
        set => _instance ??= value;
    }

    static IBattleUIManager? BattleUI => BattleUIManager.Instance;

    public int myCamp = 1;
    public int enemyCamp = 2;

    // Set by the scene's template.
    public Camera normalCamera, heroCamera1, heroCamera2, climbTowerCamera;
    public Camera inUseCamera;
    public Transform minTransform;
    public Vector3 minPosition, maxPosition, centerPosition;
    public Transform[] heroFormations1, heroFormations2;

    /// <summary>Entering units become targets when they cross this line.</summary>
    public Transform t_InScreenLine;
    public Transform t_Center;
    public Transform[] bossTransforms, summonTransforms, heroTransforms;
    public SceneObject wallGO;
    public Transform protagonistT;
    public Transform fairyLeftParent, fairyRighParent, fairyLeft2Parent, fairyRigh2Parent;
    public SceneObject wallGOE;
    public Transform protagonistTE;
    public Transform fairyLeftParentE, fairyRighParentE, fairyLeft2ParentE, fairyRigh2ParentE;
    public ObjectPoolManager? poolManager => ObjPoolManager;
    public Transform climbTowerBossT, climbTowerpT, climbTowerfairyLeftT, climbTowerfairyRightT;
    public Transform[] huntSummonTransforms;
    public SceneObject[] markers;
    public Renderer? groundRender, wallRender;
    public Transform groundRoot, GroundPosNormal, GroundPosClimbTower, GroundPosHero1, GroundPosHero2;
    public Vector2 bgMoveValue = new(0f, 0.002f);

    /// <summary>Seconds left where the mode has a limit, else seconds gone by.</summary>
    public float battleRestTime;
    public int guildScore;

    /// <summary>A unit that stands for the battle itself when it kills or revives. It is in no list.</summary>
    public BattleUnit managerProxy;
    public Protagonist? protagonist, protagonistE;
    public AutoAttack? fairyLeft, fairyLeftE, fairyRight, fairyRightE, fairyLeft2, fairyLeft2E, fairyRight2, fairyRight2E;
    public BattleUnit? boss, wall, wallE, leftHero, rightHero;

    /// <summary>Bosses that another boss has replaced. The result screen lists them, too.</summary>
    public List<BattleUnit> formerBosses = [];
    public BattleUnit?[] heros = [];

    /// <summary>Shooter units of commanders and fairies; not in <see cref="unitList"/>.</summary>
    public List<BattleUnit> normalSpecialList = [];

    /// <summary>Every unit, alive or dead, until it is released.</summary>
    public List<BattleUnit> allUnitList = [];

    /// <summary>Live units in the order of their creation, which decides ties.</summary>
    public List<BattleUnit> unitList = [];
    public Dictionary<int, List<BattleUnit>> campUnitsDic = new() { [1] = [], [2] = [] };
    public List<BattleUnit> deadUnitList = [];
    public List<Projectile> bulletList = [];
    public List<Projectile> allProjectileList = [];
    public float searchRange;
    public BattleGains gains;

    /// <summary>Factors of the commander on the progress and experience that enemies give; 0 without a commander.</summary>
    public double exploreAdd, expGainAdd;
    public bool started, ended;
    public BattleEvent events = new();
    public BattleRandom? random;
    public bool needMoveBg;

    /// <summary>Whether the wall is a line across the map, not a point.</summary>
    public bool WallIsLine;

    /// <summary>Whether this tick checks for dead units a second time, because a death has killed others.</summary>
    public bool checkUnitDead2;

    /// <summary>Whether the clock of the boss fight runs.</summary>
    public bool startTiming;
    public float bossSummonedTime;
    public int starRemain;

    // The outcome, kept until the server has answered.
    public bool winTemp;
    public double[] remainHPPcts = [];
}
