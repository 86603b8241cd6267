namespace Quillmark;

/// <summary>
/// One battle, from the creation of its scene to its end. This file holds what a battle knows; the others, each named
/// for its job, hold what it does. What differs between the modes stands in <see cref="ModeRules"/>.
/// </summary>
public sealed partial class BattleManager : Component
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

    /// <summary>The battle of the current scene. A second one doesn't replace it before the first is gone.</summary>
    public static BattleManager Instance
    {
        get => _instance!;
        set => _instance ??= value;
    }

    public int myCamp = 1;
    public int enemyCamp = 2;

    // Set by the scene's template.
    public Camera normalCamera, heroCamera1, heroCamera2, climbTowerCamera;
    public Camera inUseCamera;
    public Transform minTransform;
    public Vector3 minPosition, maxPosition, centerPosition;
    public Transform[] heroFormations1, heroFormations2;

    /// <summary>Who enters becomes a target when he crosses this line.</summary>
    public Transform t_InScreenLine;
    public Transform t_Center;
    public Transform[] bossTransforms, summonTransforms, heroTransforms;
    public SceneObject wallGO;
    public Transform protagonistT;
    public Transform fairyLeftParent, fairyRighParent, fairyLeft2Parent, fairyRigh2Parent;
    public SceneObject wallGOE;
    public Transform protagonistTE;
    public Transform fairyLeftParentE, fairyRighParentE, fairyLeft2ParentE, fairyRigh2ParentE;
    public string? wallAtkedParticleName;
    public ObjectPoolManager? poolManager => Managers.Pools;
    public Transform climbTowerBossT, climbTowerpT, climbTowerfairyLeftT, climbTowerfairyRightT;
    public Transform[] huntSummonTransforms;
    public bool canWallRebornOnce, hadWallRebornOnce, canWallRebornOnceE, hadWallRebornOnceE;
    public SceneObject[] markers;
    public Renderer? groundRender, wallRender;
    public Transform groundRoot, GroundPosNormal, GroundPosClimbTower, GroundPosHero1, GroundPosHero2;
    public Vector2 bgMoveValue = new(0f, 0.002f);

    public double progress, progressNeed;
    public float summonRestTime;
    public int nextwaveid, nextdebutpos;
    public MonsterGroup? nextGroup;
    public List<MonsterGroup> monsterGroups = [];
    public int monsterLV;
    public double monsterHPMultiper, monsterATKMultiper, monsterMagicPowerMultiper, monsterDexterityMultiper, monsterZZMultiper,
        monsterLVMultiper, monsterGoldMultiper, monsterExpMultiper;

    /// <summary>Seconds left where the mode has a limit, else seconds gone by.</summary>
    public float battleRestTime;
    public int damageLadderState;
    public List<HuntGroup> huntGroups = [];
    public int huntGroupIndex;
    public float huntAccTime;
    public int huntScore;
    public Dictionary<int, int> huntKillMonsters = [];
    public int guildScore;

    /// <summary>Adventure: slot of the only enemy; -1 when there are several, 0 when there is none.</summary>
    public int advantureBossIndex;

    /// <summary>The battle's own unit, in no list: who kills and revives in its name.</summary>
    public BattleUnit managerProxy;
    public Protagonist? protagonist, protagonistE;
    public AutoAttack? fairyLeft, fairyLeftE, fairyRight, fairyRightE, fairyLeft2, fairyLeft2E, fairyRight2, fairyRight2E;
    public BattleUnit? boss, wall, wallE, leftHero, rightHero;
    public BattleUnit?[] heros = [];

    /// <summary>Shooter units of commanders and fairies; not in <see cref="unitList"/>.</summary>
    public List<BattleUnit> normalSpecialList = [];

    /// <summary>Every unit, alive or dead, until it is released.</summary>
    public List<BattleUnit> allUnitList = [];

    /// <summary>Live units in the order of their creation, which decides ties.</summary>
    public List<BattleUnit> unitList = [];
    public Dictionary<int, List<BattleUnit>> campUnitsDic = new() { [1] = [], [2] = [] };
    public List<BattleUnit> deadUnitList = [];
    public Dictionary<BattleUnit, ToRebornArgs> toRebornUnitList = [];
    public List<Projectile> bulletList = [];
    public List<Projectile> allProjectileList = [];
    public Dictionary<SceneObject, Particle> particleDic = [];
    public List<SMEffect> smEffectList = [];
    public AStarFindPath astar;
    public float searchRange;

    /// <summary>So many enemies at once, where fewer than usual shall come.</summary>
    public int? room;
    public BattleGains gains;
    public double exploreAdd = 1, expGainAdd = 1;
    public bool started, ended;
    public BattleEvent events = new();
    public BattleRandom? random;
    public bool needMoveBg;

    /// <summary>The wall is a line across the map, not a point.</summary>
    public bool WallIsLine;
    public bool enableLog;
    public int fixedNumLast, fixedNum, sequenceId;
    public bool ticking1, ticking2, interrupedLastFrame;
    public float sizeRatio = 14.4f;

    public float MaxSteeringForce = 20f, MinSteeringForce = 5f;
    public bool checkUnitDead2;

    public bool summonTrigger, summonWarned;
    public float repeatRestTime;
    public MonsterGroup? summonGroup;
    public List<int> debutedposs = [];
    public int repeatedTime;
    public float summonBossRestTime;

    /// <summary>The boss clock runs.</summary>
    public bool startTiming;
    public float bossSummonedTime;
    public int starRemain;
    public Vector3 bossDeadPos;
    public UnitGEData? bossGEData;
    public List<BattleUnit> huntMonsterList = [];
    public Tween? shakeTweener;

    public NormalBattleInfo? tempInfo;
    public float accTimeForReport, reportInterval = 20f;
    public bool stopReportGains;
    public bool winTemp;
    public double[] remainHPPcts = [];
}
