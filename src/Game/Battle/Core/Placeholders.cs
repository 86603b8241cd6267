/*
 * Gives the battle code its common types for units, commanders, projectiles, effects, buffs and
 * bullets. They are mostly open fields that callers read and write directly, so no setter checks a
 * value or keeps two fields in step. A BattleUnit joins a scene object with an AI controller,
 * while effects share the base SMEffect and are removed by flag. The behaviour carried out here is
 * limited to construction, a few derived properties and that flag.
 */
namespace Quillmark;

// Names that others need before their classes are here. Whoever lands the real class deletes its placeholder.

// Units and combat objects: battle-a writes them since 23:10 (battle-b has no tree yet), skills, effects and the commander included

public class BattleUnit(SceneObject go, UnitAIController ai)
{
    /// <summary>
    /// The constructor's arguments only give this and the AI their first values. Both fields can be
    /// replaced later, and nothing else in the unit keeps the old ones.
    /// </summary>
    public SceneObject gameObject = go;
    public UnitAIController ai = ai;
    public string icon, prefabPath;
    /// <summary>
    /// num1 and num2 are free numbers whose meaning depends on the mode. SummonHuntMonster stores
    /// the reward points in num1 and the reward time in num2.
    /// </summary>
    public double goldNum, expNum, progressProvide, num2;
    public DropGroup? dropGroup;
    public bool IsCanReborn, isPhantom;
    public int rebornedTimes;
    /// <summary>
    /// May be null, so check before attaching something to the model: HandleLvUp leaves out its
    /// particle when there are none.
    /// </summary>
    public ModelPoints? modelPoints;
    /// <summary>
    /// Asks the manager each time instead of storing an answer. SummonSingleBoss assigns boss only
    /// after CreateOneUnit has returned, so a new boss doesn't yet count as one while it is being
    /// created. An adventure formation of several units sets no boss.
    /// </summary>
    public bool isBoss => this == BattleManager.Instance.boss;
    public void Init(int camp, UnitData ud, DropGroup? dg, bool needCome, bool needPrepare) => throw new NotImplementedException();
    public void ApplyNewData(UnitData ud) => throw new NotImplementedException();
    public void SetOnWall() => throw new NotImplementedException();
    public void SetFollowUnit(BattleUnit unit) => throw new NotImplementedException();
    public void Reborn(BattleUnit mahdi, bool pct, double recoverHp, SceneObject go) => throw new NotImplementedException();
    public void Dispose() => throw new NotImplementedException();
    public bool CheckDie() => throw new NotImplementedException();
    public void ComeOver() => throw new NotImplementedException();
    public void ReduceSkillCD(int id, bool pct, float num) => throw new NotImplementedException();
    public void ChangeCurrentState(UnitState state, int arg, bool mandatory) => throw new NotImplementedException();
    /// <summary>
    /// SummonGuildBattleBoss asks this before AddSkill, so that a boss whose data already brings
    /// the skill doesn't get it again.
    /// </summary>
    public bool IsSkillExist(int id) => throw new NotImplementedException();
    public void AddSkill(int id, int lv) => throw new NotImplementedException();
    /// <summary>
    /// The summoned opponents here are created for camp 2, but the player can be camp 2 in modes
    /// where the camp is given. To tell friend from enemy, compare with the manager's myCamp, as
    /// RemoveAllEnemy does, and not with a fixed number.
    /// </summary>
    public int armyID, camp, property;
    public string unitName;
    /// <summary>
    /// An absolute amount, not a share. The summon methods overwrite it with MaxHP times a fraction
    /// once the unit exists, because MaxHP is only known then.
    /// </summary>
    public double HP, baseHP, num1;
    /// <summary>
    /// Changing MaxHP leaves HP alone, so the share moves: 500 of 1000 is 0.5, and after MaxHP
    /// rises to 2000 it is 0.25. Whoever wants to keep the share has to scale HP as well.
    /// </summary>
    public double MaxHP, Shield, DEF, Recovery, ATK, MagicPower, Dexterity, DirectHit, ExtraDirectHitRate, Critical, ExtraCriticalRate, Toughness, RollOver,
        ExtraDodgeRate, Block, ExtraBlockRate, Counter, ExtraCounterRate, AttackMastery, SkillMastery, Pierce, Armor, Will, VerySpeed, CDReduceFinal, Cure,
        CureMultiper, RecoverMultiper, CriticalMultiper;
    public double baseDirectHitRate, baseCriticalRate, baseDodgeRate, baseBlockRate, baseCounterRate;
    public float AttackFrontSwing, AttackTime, MoveSpeed, maxAttackRange, bodyRadius, eForceExistTime, hitFlySpeed, groundY;
    public double[] PropertyRestrain;
    public AttackType nowAttackType, baseAttackType, overrideAttackType;
    public DamageType damageType, immueDamageType;
    public DamageSource immueDamageSource;
    public DamageTag immueDamageTag;
    public UnitType unitType;
    public UnitState currentState;
    public bool onWall, canFly, prepareing, needCheckWhenComing, deathTrigger, Sneak, WuDi;
    public Vector3 steeringForce, externalForce, backPos, backForward;
    /// <summary>
    /// Events, record and transform are created with each unit, so they can be used right after
    /// construction and are not shared between units.
    /// </summary>
    public BattleEvent events = new();
    public BattleRecord record = new();
    public TransformPRS transform = new();
    public SkillEffect? conjureSkillEffect;
    /// <summary>
    /// A fraction, not a percentage: 250 of 1000 gives 0.25. It isn't limited to 1 if HP exceeds
    /// MaxHP. MaxHP must be above zero, since dividing doubles doesn't throw: 0 by 0 gives NaN, and
    /// comparisons such as less-than are then false.
    /// </summary>
    public double HPPct => HP / MaxHP;
    /// <summary>
    /// The limit itself is excluded: 10000 is no hero, 10001 is one.
    /// </summary>
    public bool isHero => armyID > 10000;
    /// <summary>
    /// Read from the unit's own transform at each call, not from the scene object, so a change
    /// there shows at once.
    /// </summary>
    public Vector3 position => transform.position;
    public Vector3 positionMid => transform.position;
    public bool AddBuff(SingleBuff buff, bool mandatoryAdd) => throw new NotImplementedException();
    public int CauseDamage(double damage, DamageType type, bool criticaled, TransformPRS? sourceT, BattleUnit source) => throw new NotImplementedException();
    public void GetRecover(double num) => throw new NotImplementedException();
    public bool KillDirectly(BattleUnit source, bool removeDrop, bool ignoreBKB, bool removeSkill) => throw new NotImplementedException();
    /// <summary>
    /// RemoveAllEnemy calls this while walking unitList from the end and checks its index again, so
    /// the list may shrink during the call.
    /// </summary>
    public void RemoveDirectly() => throw new NotImplementedException();
    public void ConjureSkillMandatory(SkillEffect se) => throw new NotImplementedException();
    public void SetPath(List<MapNode>? path) => throw new NotImplementedException();
    public void UpdateBehaivour() => throw new NotImplementedException();
    public void SuspendAnim() => throw new NotImplementedException();
    public void ResumeAnim() => throw new NotImplementedException();
    public void UpdateComeOver() => throw new NotImplementedException();
    public void UpdateDisappearAndRelease() => throw new NotImplementedException();
    public void UpdateBuffInfo() => throw new NotImplementedException();
    public void UpdateCommonChange() => throw new NotImplementedException();
    public void JudgeAction() => throw new NotImplementedException();
    public void UpdateTimeUpdate() => throw new NotImplementedException();
    public void DoAction() => throw new NotImplementedException();
    public void UpdateTransMove() => throw new NotImplementedException();
    public void FollowTheUnit() => throw new NotImplementedException();
}

public class Protagonist : Component
{
    public BattleUnit theUnit, wall;
    public bool trigger4Have;
    public double CostReduce, maxMana;
    public void MyUpdate() => throw new NotImplementedException();
    /// <summary>
    /// Entries can be null, so a reader has to check each one; the position in the list still
    /// counts when a card is absent.
    /// </summary>
    public List<Card?> magicCards;
    public bool ctrlMove;
    /// <summary>
    /// By its signature the cannon and the four automatic attacks are optional and passed as null
    /// when absent, while the wall is required.
    /// </summary>
    public void Init(int camp, ProtagonistData pdata, List<Card?> cards, Cannon? cannon, AutoAttack? fleft, AutoAttack? fright, BattleUnit wall,
        AutoAttack? fleft2, AutoAttack? fright2) => throw new NotImplementedException();
    public void ApplyNewProperty(ProtagonistData pdata) => throw new NotImplementedException();
    public void RefreshState() => throw new NotImplementedException();
}

public class AutoAttack : Component
{
    /// <summary>
    /// The special bullet and both magic triggers may be null. Custom triggers are declared
    /// non-null, so pass an empty list when there are none.
    /// </summary>
    public void Init(int camp, UnitData unitData, BulletData normalBullet, int rule, int param, BulletData? specialBullet, TriggerMagicData? trigger1,
        TriggerMagicData? trigger2, List<CustomTriggerData> customTriggers, bool autoAttack) => throw new NotImplementedException();
    public void UpdateProperty(UnitData unitData, float interval) => throw new NotImplementedException();
    public BattleUnit theUnit;
}

public class Projectile(SceneObject thing)
{
    public SceneObject gameObject = thing;
    /// <summary>
    /// BattlePool doesn't need this to take an object back: it remembers the path of each object it
    /// has lent and looks it up by the object itself.
    /// </summary>
    public string poolPath;
    public bool destroyed;
    public BasePackage basePackage;
    public void Init(Vector3 point, BasePackage package, float speed, bool destroy, string endParticle, string hitParticle, Action? callback) =>
        throw new NotImplementedException();
    public void SetBulletEffect(BulletData data, float extraForce) => throw new NotImplementedException();
    public bool CheckBulletHit(BattleUnit unit, out bool hited) => throw new NotImplementedException();
    public void UpdateBehaivour() => throw new NotImplementedException();
    public void TimeUpdate() => throw new NotImplementedException();
}

public class Particle(string name, float deleteTime)
{
    public bool deleteTrigger;
    public void Update() => throw new NotImplementedException();
    public void Suspend() => throw new NotImplementedException();
    public void Play() => throw new NotImplementedException();
    public string name = name;
    public float timeToDelete = deleteTime;
    /// <summary>
    /// The constructor takes only a name and a time, so this is null until someone assigns the
    /// object.
    /// </summary>
    public SceneObject? gameObject;
}

/// <summary>
/// Base of the skill, magic and cannon effects. StartUp and update do nothing here, so a subclass
/// overrides only what it needs and has no base behaviour to call.
/// </summary>
public class SMEffect
{
    public int id;
    public string name;
    public bool removeTrigger;
    public virtual void StartUp() { }
    public virtual void update() { }
    /// <summary>
    /// Only raises the flag and takes the effect out of no list, so it can be called while effects
    /// are being walked. An override has to call the base or set removeTrigger itself, or the
    /// effect won't be marked.
    /// </summary>
    public virtual void RemoveSelf() => removeTrigger = true;
}

public class SkillEffect : SMEffect
{
    public int skillId, showName;
    public BattleUnit master;
    /// <summary>
    /// Declared to return null when no effect comes of it, so check the result before using it.
    /// </summary>
    public static SkillEffect? Create(SkillData sd, BattleUnit unit) => throw new NotImplementedException();
}

public class MagicEffect : SMEffect
{
    /// <summary>
    /// May be null, so code that reads an effect can't count on a card being behind it.
    /// </summary>
    public Card? magic;
    public double magicPower;
    public DamageTag damageTag;
    public void Init(int camp, Vector3 pos, Card magic) => throw new NotImplementedException();
    public void Init(int camp, Vector3 pos, PassiveCard magic) => throw new NotImplementedException();
    public void Init(int camp, BattleUnit? target, EquipTriggerData data, Protagonist protagonist) => throw new NotImplementedException();
}

public class CannonEffect : SMEffect
{
    public void Init(Cannon cannon) => throw new NotImplementedException();
}

/// <summary>Finds numbered classes; the scripts may have a variant of their own. Null when there is neither.</summary>
public static class Behaviours
{
    public static MagicEffect? CreateMagicEffect(int id) => throw new NotImplementedException();
    public static CannonEffect? CreateCannonEffect(int id) => throw new NotImplementedException();
}

/// <summary>
/// Has no members of its own; it lets a unit hold whichever controller ModeRules.CreateAI chose.
/// Being abstract, it can't be created itself.
/// </summary>
public abstract class UnitAIController;
public class FoolishAI : UnitAIController;
public class NormalHeroAI : UnitAIController;
public class NormalEnemyAI : UnitAIController;
public class HeroBattleAI : UnitAIController;
public class HuntEnemyAI : UnitAIController;

public class SingleBuff
{
    public int buffID, maxLayer, transferBuffID;
    public BattleUnit? source;
    public float duration;
    public BuffTag tag;
    /// <summary>
    /// Starts empty, and creating a SingleBuffEffect doesn't add to it. Whoever builds an effect
    /// must also put it in this list.
    /// </summary>
    public List<SingleBuffEffect> effects = [];
}

public class SingleBuffEffect(SingleBuff buff, string effect, double value1, double value2, double value3)
{
    /// <summary>
    /// The link back to the owning buff. It has to name the same buff whose list holds the effect,
    /// because nothing here keeps the two directions in step.
    /// </summary>
    public SingleBuff buff = buff;
    public string effect = effect;
    public double value1 = value1, value2 = value2, value3 = value3;
}

public class BulletTrigger(int type, int num, float damageReduce)
{
    public int type = type, num = num;
    public float damageReduce = damageReduce;
}

/// <summary>
/// A class, so attacks given the same instance share it: a change to its speed or damage is seen by
/// all of them.
/// </summary>
public class BulletData
{
    public int id;
    public string name;
    public BulletTrigger trigger;
    public int repeatTime, scatterNum;
    public float extraForce, speed, scale;
    public double damagePct;
    public string bulletParticle;
}

public class Cannon
{
    public int id;
}

public class ProtagonistData
{
    public UnitData unitData;
    public double manaMax, manaRecover;
    public int burstEnergyNeed, burstSecCost;
    public BulletData nbulletData;
    public double exploreAdd, expGainAdd;
    public bool rebornOnce;
    public int moveRange;
    /// <summary>
    /// Created empty with the data, so entries can be added without a null check.
    /// </summary>
    public List<double> extraFairys = [];
}
public class SocketParticleData;

public class ModelPoints : Component
{
    public void SetDefaultProperty(Vector4 color, Vector4 outline, float brightness, float width) => throw new NotImplementedException();
    public void SetPropertyBlock() => throw new NotImplementedException();
    public Transform GetSocket(SocketName socket) => throw new NotImplementedException();
    public Transform GetSocket(string socket) => throw new NotImplementedException();
    public void AddParticle(SceneObject particle) => throw new NotImplementedException();
}

public class AStarFindPath
{
    public void Init(int xPoints, int yPoints) => throw new NotImplementedException();
    /// <summary>
    /// The result may be null, and BattleUnit.SetPath accepts null as well, so it can be passed on
    /// without a check in between.
    /// </summary>
    public List<MapNode>? FindPath(int x1, int y1, int x2, int y2, MapRange[] ranges) => throw new NotImplementedException();
}

public class MapNode;

public class MapRange
{
    /// <summary>
    /// Centre and range are fractional, while FindPath takes its start and end as whole grid
    /// points.
    /// </summary>
    public float x, y, range;
}
