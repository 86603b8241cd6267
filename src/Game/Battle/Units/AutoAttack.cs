namespace Quillmark;

/// <summary>
/// A gun on the wall: the commander's own or a fairy. A unit stands for it in the battle and is never hurt. It fires automatically or on
/// command, and its hits can trigger magic.
/// </summary>
public sealed partial class AutoAttack : Component
{
    public const string E_NormalAttack = "NormalAttack", E_Attack = "Attack";

    // Types of equipment triggers.
    const int OnHit = 2, OnCritical = 3, OnNthHit = 5, OnPress = 6;

    /// <summary>Events of the gun itself; its unit has others.</summary>
    public BattleEvent events = new();
    public BattleUnit theUnit;
    public BulletData normalBulletData;

    /// <summary>
    /// When the special bullet is used: 1 once after a number of shots (the parameter), 2 once when the burst starts, 3 during the whole
    /// burst.
    /// </summary>
    public int specialBulletTrigger, specialBulletParam;
    public BulletData? specialBulletData;
    public List<TriggerMagicData> equipTriggers = [];
    public bool disableTrigger, cantShoot;

    public bool autoAttackOn;
    public float autoAttackInterval, autoAttackAcctime;

    /// <summary>Bonus on the rate of automatic fire: 0.5 makes it 50 % faster.</summary>
    public float autoAttackSpeedMultiper;

    /// <summary>Where the shots go: 0 to the given point, 1 to a fixed point, 2 to a point relative to the gun.</summary>
    public int forceFixAttackType;
    public Vector3 fixAttackPos;
    public List<CustomTriggerData> triggers = [];
    public Protagonist? master;
    public int shootCount;
    public bool useSpecial;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>A copy of the current bullet. Firing it changes the copy.</summary>
    public BulletData UsingBullet => (useSpecial && specialBulletData != null ? specialBulletData : normalBulletData).Clone();

    protected override void OnCreated()
    {
        theUnit = new BattleUnit(SceneObject, new FoolishAI());
        theUnit.events.On(Ev.AfterCauseDamage, AfterDamage);
        theUnit.events.On(Ev.Kill, (_, killed) => CustomTriggerCall(5, killed));
        events.On(Ev.NormalAttack, CustomTrigger1Call);
        events.On(Ev.Shoot, CustomTrigger2Call);
    }

    public void Init(int camp, UnitData unitData, BulletData normalBullet, int rule, int ruleParam, BulletData? specialBullet,
        TriggerMagicData? trigger1, TriggerMagicData? trigger2, List<CustomTriggerData> customTriggers, bool autoAttack)
    {
        theUnit.Init(camp, unitData, null, false, false);
        theUnit.SetPuppet();
        SetInterval(unitData.attacktime);
        autoAttackAcctime = autoAttackInterval;
        (normalBulletData, specialBulletTrigger, specialBulletParam, specialBulletData) = (normalBullet, rule, ruleParam, specialBullet);
        equipTriggers = [.. new[] { trigger1, trigger2 }.OfType<TriggerMagicData>()];
        foreach (var trigger in equipTriggers)
            (trigger.accTimeCD, trigger.accCount) = (0f, 0);
        triggers = customTriggers;
        (disableTrigger, shootCount, autoAttackOn) = (false, 0, autoAttack);
        if (ModeRules.Current.Control == CommanderControl.Walk)
            SetFixAttackLocal(new Vector3(0f, 0f, 100f));
    }

    /// <summary>Creates bullets and hit particles ahead, so that the first shots load nothing.</summary>
    public void PrepareBullet()
    {
        foreach (var bullet in (BulletData?[])[normalBulletData, specialBulletData])
        {
            if (bullet == null)
                continue;
            var hit = BattleCore.GetBulletHitParticleName(bullet.bulletParticle);
            foreach (var particle in (string[])[bullet.bulletParticle, hit, bullet.exploreParticle])
                if (!string.IsNullOrEmpty(particle))
                    BattlePool.Prepare(AppConst.ParticlePrefabPath + particle, 20);
        }
    }

    public void UpdateProperty(UnitData unitData, float interval)
    {
        theUnit.ApplyNewData(unitData);
        SetInterval(interval);
    }

    /// <summary>Starts automatic fire. The first shot comes at once.</summary>
    public void SetStartAutoAttack(float interval, bool disableTrigger)
    {
        SetInterval(interval);
        (autoAttackAcctime, autoAttackOn, this.disableTrigger) = (autoAttackInterval, true, disableTrigger);
    }

    public void SetStopAutoAttack() => autoAttackOn = disableTrigger = false;

    public void SetFixAttack(Vector3 point) => (forceFixAttackType, fixAttackPos) = (1, point);
    public void SetFixAttackLocal(Vector3 direction) => (forceFixAttackType, fixAttackPos) = (2, direction);
    public void CancelFixAttack() => forceFixAttackType = 0;

    /// <summary>Returns the nearest enemy, or null when none is in range.</summary>
    public BattleUnit? GetTheNearstUnit()
    {
        var unit = Battle.GetTheNearestUnit(theUnit.transform.position, theUnit.enemyCamp, out var distance, true, false);
        return distance <= BattleConst.onWallAttackRange ? unit : null;
    }

    public void ShootAtPoint(Vector3 point)
    {
        if (cantShoot)
            return;
        point = forceFixAttackType switch
        {
            1 => fixAttackPos,
            2 => theUnit.transform.TransformPoint(fixAttackPos),
            _ => point,
        };
        theUnit.ChangeCurrentState(UnitState.Attack, -1, false);
        theUnit.transform.LookAt(BattleCore.GetTargetPosByTwoPoint(theUnit.transform.position, point));
        var bullet = useSpecial ? UsingBullet : events.First(Ev.NormalAttack) ?? UsingBullet;
        BattleCore.ShootAtPoint(point, theUnit, bullet);
        events.Raise(Ev.Shoot, point, theUnit);
        if (master is { } commander && commander.aa == this)
            commander.ShootCallBack();
        if (specialBulletTrigger != 1)
            return;
        if (useSpecial)
            useSpecial = false;
        else if (++shootCount >= specialBulletParam)
            (shootCount, useSpecial) = (0, true);
    }

    public void OnEnterBurstMode()
    {
        if (specialBulletTrigger is not (2 or 3))
            return;
        useSpecial = true;
        if (specialBulletTrigger == 3)
            return;
        ShootAtNearest();
        useSpecial = false;
    }

    public void OnLeaveBurstMode()
    {
        if (specialBulletTrigger == 3)
            useSpecial = false;
    }

    /// <summary>Runs one tick. Cooldowns wait while the gun doesn't fire automatically.</summary>
    public void MyUpdate()
    {
        if (!autoAttackOn || Battle is not { started: true, ended: false } || BattleTLCManager.Instance is { interruption: true })
            return;
        autoAttackAcctime += BattleConst.deltaTime1 * (1f + autoAttackSpeedMultiper);
        if (autoAttackAcctime >= autoAttackInterval * theUnit.SpeedScale)
        {
            autoAttackAcctime = 0f;
            ShootAtNearest();
        }
        foreach (var trigger in equipTriggers)
            if (trigger.accTimeCD > 0f)
                trigger.accTimeCD -= BattleConst.deltaTime1;
    }

    /// <summary>Fires the triggers of a held press. Returns whether there was any.</summary>
    public bool EquipTriggersCallPress(double pressTime)
    {
        var any = false;
        foreach (var trigger in equipTriggers)
            if (trigger.triggerType == OnPress && trigger.accTimeCD <= 0f && pressTime >= trigger.triggerRate)
            {
                EquipTriggerCall(trigger, null);
                any = true;
            }
        return any;
    }

    public void HitedCall(DamagePackage package, BattleUnit unit)
    {
        if (disableTrigger)
            return;
        EquipTriggersCall(OnHit, unit);
        EquipTriggersCall(OnNthHit, unit);
    }

    public void CriticaledCall(DamagePackage package, BattleUnit unit)
    {
        if (!disableTrigger)
            EquipTriggersCall(OnCritical, unit);
    }

    public void EquipTriggersCall(int type, BattleUnit unit)
    {
        foreach (var trigger in equipTriggers)
            if (trigger.triggerType == type && trigger.accTimeCD <= 0f)
                EquipTriggerCall(trigger, unit);
    }

    public void EquipTriggerCall(TriggerMagicData trigger, BattleUnit? unit)
    {
        if (trigger.triggerType is OnHit or OnCritical && !Chance(trigger.triggerRate))
            return;
        if (trigger.triggerType == OnNthHit)
        {
            if (++trigger.accCount < trigger.triggerRate)
                return;
            trigger.accCount = 0;
        }
        trigger.accTimeCD = trigger.triggerCD;
        if (trigger.magicData is { } magic && master != null)
            Battle.TriggerMagic(magic, unit, master);
    }

    /// <summary>Returns a bullet that replaces the normal one, or null.</summary>
    public BulletData? CustomTrigger1Call() =>
        Due(1).FirstOrDefault() is { } trigger ? BattleCore.GetBulletData(trigger.triggerId, trigger.triggerLv) : null;

    /// <summary>Fires other bullets in addition to the normal one.</summary>
    public void CustomTrigger2Call(Vector3 point, BattleUnit unit)
    {
        foreach (var trigger in Due(2))
            if (BattleCore.GetBulletData(trigger.triggerId, trigger.triggerLv) is { } bullet)
                BattleCore.ShootAtPoint(point, unit, bullet);
    }

    /// <summary>Triggers magic on a critical hit (3), a hit (4) or a kill (5).</summary>
    public void CustomTriggerCall(int type, BattleUnit unit)
    {
        foreach (var trigger in Due(type))
            if (master != null && BattleCore.GetEquipTriggerData(trigger.triggerId, 1) is { } magic)
                Battle.TriggerMagic(magic, unit, master);
    }

    /// <summary>Returns the triggers of a type whose chance succeeds. Each chance is drawn when its trigger's turn comes.</summary>
    IEnumerable<CustomTriggerData> Due(int type) =>
        triggers.Where(trigger => trigger.triggerType == type && Chance(trigger.triggerRate));

    static bool Chance(double rate) => rate > Battle.RandomRange(0f, 1f);

    void SetInterval(float interval)
    {
        if (interval > 0f)
            autoAttackInterval = interval;
    }

    void ShootAtNearest() =>
        ShootAtPoint(GetTheNearstUnit()?.transform.position ?? theUnit.transform.position + BattleCore.GetForwardByCamp(theUnit.camp));

    /// <summary>Reacts to hits of the gun's bullets, but not to those of magic that they have triggered.</summary>
    void AfterDamage(DamagePackage hit, DefensePackage guard, double amount)
    {
        if (hit.damageSource != DamageSource.Attack || (hit.damageTag & DamageTag.Bullet) == 0)
            return;
        if (!hit.dodged)
        {
            HitedCall(hit, guard.Unit);
            CustomTriggerCall(4, guard.Unit);
        }
        if (!hit.criticaled)
            return;
        CriticaledCall(hit, guard.Unit);
        CustomTriggerCall(3, guard.Unit);
    }
}
