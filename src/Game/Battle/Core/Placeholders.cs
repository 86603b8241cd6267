namespace Quillmark;

// Names that others need before their classes are here. Whoever lands the real class deletes its placeholder.

// battle-b

public class BattleUnit
{
    public int armyID, camp, property;
    public string unitName;
    public double HP, baseHP, num1;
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
    public BattleEvent events = new();
    public BattleRecord record = new();
    public TransformPRS transform = new();
    public SkillEffect? conjureSkillEffect;
    public double HPPct => HP / MaxHP;
    public bool isHero => armyID > 10000;
    public Vector3 position => transform.position;
    public Vector3 positionMid => transform.position;
    public bool AddBuff(SingleBuff buff, bool mandatoryAdd) => throw new NotImplementedException();
    public int CauseDamage(double damage, DamageType type, bool criticaled, TransformPRS? sourceT, BattleUnit source) => throw new NotImplementedException();
    public void GetRecover(double num) => throw new NotImplementedException();
    public bool KillDirectly(BattleUnit source, bool removeDrop, bool ignoreBKB, bool removeSkill) => throw new NotImplementedException();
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
}

public class AutoAttack : Component
{
    public BattleUnit theUnit;
}

public class Projectile(SceneObject thing)
{
    public SceneObject gameObject = thing;
    public string poolPath;
    public bool destroyed;
    public BasePackage basePackage;
    public void Init(Vector3 point, BasePackage package, float speed, bool destroy, string endParticle, string hitParticle, Action? callback) =>
        throw new NotImplementedException();
    public void SetBulletEffect(BulletData data, float extraForce) => throw new NotImplementedException();
    public bool CheckBulletHit(BattleUnit unit, out bool hited) => throw new NotImplementedException();
    public void UpdateBehaivour() => throw new NotImplementedException();
}

public class Particle(string name, float deleteTime)
{
    public string name = name;
    public float timeToDelete = deleteTime;
    public SceneObject? gameObject;
}

public class SMEffect
{
    public int id;
    public string name;
}

public class SkillEffect : SMEffect
{
    public static SkillEffect? Create(SkillData sd, BattleUnit unit) => throw new NotImplementedException();
}

public class MagicEffect : SMEffect
{
    public Card? magic;
    public double magicPower;
    public DamageTag damageTag;
}

public class CannonEffect : SMEffect;
public class SingleBuff;
public class BulletData
{
    public int repeatTime, scatterNum;
    public float extraForce, speed, scale;
    public double damagePct;
    public string bulletParticle;
}

public class Cannon
{
    public int id;
}

public class ProtagonistData;
public class SocketParticleData;

public class ModelPoints : Component
{
    public Transform GetSocket(SocketName socket) => throw new NotImplementedException();
    public Transform GetSocket(string socket) => throw new NotImplementedException();
    public void AddParticle(SceneObject particle) => throw new NotImplementedException();
}

public class AStarFindPath
{
    public List<MapNode>? FindPath(int x1, int y1, int x2, int y2, MapRange[] ranges) => throw new NotImplementedException();
}

public class MapNode;

public class MapRange
{
    public float x, y, range;
}

// battle-c

public class ModeRules
{
    public bool ScattersDebut;
    public IReadOnlyList<Action<BattleManager>> Clocks = [];
    public Action<BattleManager, bool, float>? End;
}

public sealed partial class BattleManager
{
    const int WalkSkill = 9001;
    static IBattleUIManager? Hud => BattleUIManager.Instance;
    public ModeRules Rules { get; } = new();
    public bool CheckHeroBattleEnd(int camp) => throw new NotImplementedException();
    public void SendClimbTowerBattleEnd(bool win) => throw new NotImplementedException();
    public void SendHuntBattleEnd(bool win) => throw new NotImplementedException();
    public void SendSkyPVPBattleEnd(bool win) => throw new NotImplementedException();
    public void SendWorldPVEBattleEnd(bool win) => throw new NotImplementedException();
    public void SendGuildBattleEnd() => throw new NotImplementedException();
    public void SendDamageLadderBattleEnd() => throw new NotImplementedException();
    public void SendGuildHuntBattleEnd() => throw new NotImplementedException();
    public void EnterDamageLadderState2() => throw new NotImplementedException();
    public void EnterDamageLadderState3() => throw new NotImplementedException();
    public void ReportGains() => throw new NotImplementedException();
    public void RefreshNormalBattleState() => throw new NotImplementedException();
    public void SummonBoss() => throw new NotImplementedException();
    public void SummonSkyPVEBoss() => throw new NotImplementedException();
    public void WarnTheSummon() => throw new NotImplementedException();
    public void SummonTheGroupMonster() => throw new NotImplementedException();
    public void CheckSummonHuntMonster() => throw new NotImplementedException();
    public bool RemoveUnit(BattleUnit unit) => throw new NotImplementedException();
    public void CheckUnitReborn() => throw new NotImplementedException();
    public void CheckUnitDead() => throw new NotImplementedException();
    public void UpdateSMEffectList() => throw new NotImplementedException();
    public void UpdateAllParticle() => throw new NotImplementedException();
    public void UpdateAllProjectile() => throw new NotImplementedException();
    public void SuspendAllParticle() => throw new NotImplementedException();
    public void PlayAllParticle() => throw new NotImplementedException();
    public void AddParticle(Particle particle) => throw new NotImplementedException();
    public void AddBullet(Projectile bullet) => throw new NotImplementedException();
}
