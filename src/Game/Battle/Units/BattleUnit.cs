namespace Quillmark;

/// <summary>
/// One fighter: hero, monster, boss, summon, wall, or the unit that stands for a gun. It is plain data that the battle updates; its model
/// only follows. This file holds a unit's data and creation; the others hold its stats, life and death, actions and movement.
/// </summary>
public sealed partial class BattleUnit
{
    const int HeroIds = 10000;
    const string DefaultShot = "Trail_04";
    public const string MoveBlendStr = "MoveBlend";

    /// <summary>Id of the buff for units that can't be moved: buildings, and heroes on the wall.</summary>
    const int StandsFirm = 99998;

    const float GroundHeight = 0.1f, WallHeight = 2.5f;

    // Identity, and what killing the unit gives

    /// <summary>The record applied last.</summary>
    public UnitData ud;
    public int armyID;
    public string icon, unitName, prefabPath;

    /// <summary>Particle of the plain shot.</summary>
    public string bulletName;
    public List<SocketParticleData>? comeParticles, deadParticles;
    public UnitType unitType;

    /// <summary>1 or 2; 0 for the battle's own unit.</summary>
    public int camp;
    public double progressProvide, goldNum, expNum;
    public DropGroup? dropGroup;

    /// <summary>Values for the mode: points and time of a hunted monster.</summary>
    public double num1, num2;
    public List<UnitTag> unitTags;

    // Base values, from the record

    public double baseHP, HP;
    public DamageType damageType;
    public double baseATK, baseMagicPower, baseDexterity, baseCritical, baseCriticalRate, baseToughness, baseRollOver, baseDirectHit,
        baseDirectHitRate, baseDodgeRate, baseBlock, baseBlockRate, baseCounter, baseCounterRate, baseAttackMastery, baseSkillMastery,
        basePierce, baseArmor;
    public int property = 1;
    public double[] basePropertyRestrain;
    public double baseWill, baseVerySpeed, baseCDReduce, baseCDReduceMax, baseCure;
    public double strength, magic, vitality, agility;
    public AttackType baseAttackType;

    /// <summary>A second, short-range way to attack, which skills can give.</summary>
    public AttackType overrideAttackType;
    public bool overrideAttack;
    public float baseAttackRange, overrideAttackRange, baseAttackFrontSwing, baseAttackTime, missileSpeed, baseMoveSpeed;

    /// <summary>Seconds from the body's disappearance to the unit's release.</summary>
    public float deadTime;
    public float bodyRadius;

    // Flags and links

    /// <summary>Whether its healing attack takes effect at once instead of as a shot.</summary>
    public bool instantCure;
    public bool canFly, onWall, isPhantom;

    /// <summary>Whether it is still entering: it walks faster, casts no skills and isn't a target.</summary>
    public bool prepareing = true;

    /// <summary>Whether it can become a target while it enters.</summary>
    public bool needCheckWhenComing;

    /// <summary>Whether it dies at the end of the tick.</summary>
    public bool deathTrigger;

    /// <summary>Whether it can't be killed without a hit, because the battle needs it to the end.</summary>
    [ScriptHidden] public bool isLasting;
    public bool deathShowGrave;

    /// <summary>Whether it stays among the dead, to be revived.</summary>
    public bool deathStay;
    public List<UnitSkill> skills = [];
    public float ghostTime;
    public Vector4 ghostColor = new(0f, 223f / 255f, 1f, 1f);
    public BattleEvent events = new();

    // Actions

    public BuffManager buffManager;
    public UnitState currentState;
    public Animator? anim;
    public int defaultLayer;
    public float accumulatedAttackTime;

    /// <summary>Whether the current attack has begun, has hit, is over.</summary>
    public bool startAttacked, hasAttacked, finishAttacked;
    public BattleUnit? theWall, theWallE, targetUnit;

    /// <summary>The unit's post: its first position, and the direction in which it looked.</summary>
    public Vector3 backPos, backForward;
    public ModelPoints? modelPoints;
    public BattleRecord record = new();
    public UnitAIController ai;
    public SceneObject? gameObject;
    public TransformPRS transform;
    public float idleAccTime;
    public bool needGoBack;

    /// <summary>The action for this tick: 0 nothing, 1 move, 2 attack, 3 idle, 4 cast.</summary>
    public int actionNum;
    public BattleUnit? lastTargetUnit;
    public int rebornedTimes, canRebornTimes;

    /// <summary>The unit that revived it last; possibly itself.</summary>
    public BattleUnit? raisedBy;
    public float comeAccTime, deadDisappearTime, releaseAccTime, animAttackBlend;

    /// <summary>Whether the current cast can't be interrupted.</summary>
    public bool ConjureMandatory;
    public UnitSkill? conjureUnitSkill;
    public SkillEffect? conjureSkillEffect;
    public bool Sneak;
    public double maxHpLastFrame;

    public BattleUnit(SceneObject go, UnitAIController aiController)
    {
        ai = aiController.Init(this);
        transform = new TransformPRS(go.Transform);
        BindModel(go);
        Battle.AddToAllUnitList(this);
    }

    public bool isMyCamp => camp == Battle.myCamp;
    public bool isHero => armyID > HeroIds;

    /// <summary>Whether the player's team has the same hero. This one then wears other colours.</summary>
    public bool IsTwin => isHero && !isMyCamp && Battle.heros != null
        && Array.Exists(Battle.heros, own => own is { isMyCamp: true } && own.armyID == armyID);

    /// <summary>The portrait, in the colours that the hero wears.</summary>
    public string Face => IsTwin ? icon + FigureRenderer.Twin : icon;

    public bool isBoss => this == Battle.boss;

    /// <summary>Whether this is a thing, not somebody. The Quarry Giant can't be moved either, but is no thing.</summary>
    public bool IsThing => unitType == UnitType.Building && !isBoss;
    public int enemyCamp => 3 - camp;
    public double HPPct => HP / MaxHP;
    public bool IsDead => currentState == UnitState.Dead;

    /// <summary>All units of its side, itself included. Within a range, the unit itself doesn't count.</summary>
    public Targets Friends => new(camp, this);
    public Targets Foes => new(enemyCamp, this);
    public Vector3 position => transform.position;
    public Vector3 positionMid => transform.TransformPoint(BattleConst.midPosOffset);
    public Vector3 positionTop => transform.TransformPoint(BattleConst.topPosOffset);
    public Vector3 positionBullet => transform.TransformPoint(BattleConst.bulletPosOffset);

    public ObjectPoolManager? poolManager => Managers.Pools;

    static BattleManager Battle => BattleManager.Instance;
    static IBattleUIManager? BattleUI => BattleUIManager.Instance;
    static bool IsBattleOn => Battle is { started: true, ended: false };

    /// <summary>Initializes the unit. Called once, right after its creation.</summary>
    public void Init(int camp, UnitData unitData, DropGroup? dg, bool needCome, bool needPrepare)
    {
        this.camp = camp;
        (theWall, theWallE) = (Battle.GetWall(camp), Battle.GetWall(3 - camp));
        dropGroup = dg;
        ApplyNewData(unitData);
        RefreshData();
        (canFly, prepareing, missileSpeed, deadTime, HP) = (false, needPrepare, 30f, 1f, baseHP);
        buffManager = new BuffManager(this);
        if (unitType == UnitType.Building)
            AddBuff(SingleBuff.Get(StandsFirm, this), false);
        // An egg or a stump would strike for the least damage, 1.
        if (unitData.atk == 0)
            events.On(Ev.CantAttack, static _ => true);
        maxHpLastFrame = baseHP;
        (backPos, backForward, groundY) = (transform.position, transform.forward, GroundHeight);
        foreach (var skill in unitData.skills ?? [])
            AddSkill(skill);

        if (unitData.debutSkill is { } debut && SkillEffect.Create(debut, this) is { } entrance && IsLedIn(entrance))
            currentState = UnitState.Come;
        else if (needCome)
            Come();
        else
            ComeOver();
    }

    /// <summary>
    /// Casts the debut skill. Returns whether the skill holds the unit and ends the entrance itself. A skill that is over at once, or only
    /// adds a rule, would leave the unit in its entrance for ever.
    /// </summary>
    bool IsLedIn(SkillEffect entrance)
    {
        ConjureSkillMandatory(entrance);
        return !entrance.removeTrigger && (currentState != UnitState.Come || comeAccTime > 0f);
    }

    /// <summary>
    /// Applies a record. Stats follow with the next tick, hit points stay. An upgrade keeps what skills have changed: attack type and
    /// range, dodge rate and body radius.
    /// </summary>
    public void ApplyNewData(UnitData unitData)
    {
        var (before, type, reach) = (ud, baseAttackType, baseAttackRange);
        ud = unitData;
        (armyID, icon, unitName, prefabPath) = (ud.id, ud.icon, ud.name, ud.prefabName);
        bulletName = string.IsNullOrEmpty(ud.ballistic) ? DefaultShot : ud.ballistic;
        (comeParticles, deadParticles, unitTags, unitType) = (ud.comeParticles, ud.deadParticles, ud.unitTags, ud.unitType);
        (progressProvide, goldNum, expNum) = (ud.progress, ud.gold, ud.exp);
        (baseHP, damageType) = (ud.hp + ud.hpAbs, DamageType.Physics);
        (baseATK, baseMagicPower, baseDexterity) = (ud.atk, ud.magicPower, ud.dexterity);
        (baseCritical, baseCriticalRate, baseToughness, baseRollOver) = (ud.critical, ud.criticalRate, ud.toughness, ud.rollOver);
        (baseDirectHit, baseDirectHitRate) = (ud.directHit, ud.directHitRate);
        (baseBlock, baseBlockRate, baseCounter, baseCounterRate) = (ud.block, ud.blockRate, ud.counter, ud.counterRate);
        (baseAttackMastery, baseSkillMastery, basePierce, baseArmor) = (ud.attackMastery, ud.skillMastery, ud.pierce, ud.armor);
        (property, basePropertyRestrain) = (ud.property, [.. ud.propertyRestrain]);
        (baseWill, baseVerySpeed, baseCDReduce, baseCDReduceMax, baseCure) = (ud.will, ud.verySpeed, ud.cdReduce, ud.cdReduceMax, ud.cure);
        (strength, magic, vitality, agility) = (ud.strength, ud.magic, ud.vitality, ud.agility);
        if (!onWall)
            (baseAttackType, baseAttackRange) = before == null || (before.attacktype, before.attackRange) == (type, reach)
                ? (ud.attacktype, ud.attackRange) : (type, reach + ud.attackRange - before.attackRange);
        baseDodgeRate += ud.dodgeRate - (before?.dodgeRate ?? 0);
        bodyRadius += ud.radius - (before?.radius ?? 0f);
        (baseAttackFrontSwing, baseAttackTime, baseMoveSpeed) = (ud.atkfrontswing, ud.attacktime, ud.movespeed);
        (instantCure, deathShowGrave, deathStay) = (ud.instantCure, ud.deathShowGrave, ud.deathStay);
        (canRebornTimes, isPhantom) = (ud.canRebornTimes, ud.isPhantom);
    }

    public void SetAI(UnitAIController aiController) => ai = aiController.Init(this);

    /// <summary>Puts the unit on the wall. Nothing can hurt it there, and it shoots.</summary>
    public void SetOnWall()
    {
        onWall = true;
        SetPuppet();
        AddBuff(SingleBuff.Get(StandsFirm, this), true);
        (baseAttackType, baseAttackRange, groundY) = (AttackType.Ranged, BattleConst.onWallAttackRange, WallHeight);
    }

    /// <summary>Makes the unit invincible.</summary>
    public void SetPuppet() => events.On(Ev.WuDi, static _ => true);

    void BindModel(SceneObject go)
    {
        gameObject = go;
        anim = go.GetInChildren<Animator>(includeInactive: true) ?? go.Add<Animator>();
        modelPoints = go.GetOrAdd<ModelPoints>();
        modelPoints.Init();
    }
}
