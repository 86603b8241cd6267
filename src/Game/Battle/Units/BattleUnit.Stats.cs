namespace Quillmark;

// Each tick recalculates all of this from the base values and the answers of the unit's handlers.
public sealed partial class BattleUnit
{
    public AttackType nowAttackType;
    public float maxAttackRange;

    /// <summary>Whether it attacks only the wall, whoever hits it.</summary>
    public bool Assault;

    /// <summary>Whether it looks for a wounded friend first.</summary>
    public bool YiSha;

    /// <summary>Whether bullets end at it.</summary>
    public bool Barrier;

    /// <summary>Whether it can't be controlled, pushed or killed without a hit.</summary>
    public bool BKB;

    /// <summary>Whether it is invincible.</summary>
    public bool WuDi;
    public bool IsStun, IsFear, IsConfuse, IsBeControlled, CantBePush;

    /// <summary>The unit that taunts it.</summary>
    public BattleUnit? LockedUnit;
    public bool LockTarget, IsCanReborn;
    public DamageType immueDamageType;
    public DamageSource immueDamageSource;
    public DamageTag immueDamageTag;
    public BuffTag immueBuff;
    public bool CanEnterGhostState, CanLeaveGhostState, CantTriggerDead, CantAttack, CantUseMaigc, CantRecover, CantMove;

    public double MaxHP, Shield, DEF, Recovery, ATK, MagicPower, Dexterity, DirectHit, ExtraDirectHitRate, Critical, ExtraCriticalRate,
        Toughness, RollOver, ExtraDodgeRate, Block, ExtraBlockRate, Counter, ExtraCounterRate, AttackMastery, SkillMastery, Pierce, Armor,
        Will, VerySpeed,
        CDReduce, CDReduceFinal, Cure, CureMultiper, RecoverMultiper, CriticalMultiper;

    /// <summary>Factor on the time of its attacks: below 1 they are faster.</summary>
    public float SpeedScale;
    public float AttackFrontSwing, AttackTime, MoveSpeed;
    public double[] PropertyRestrain = [];

    public void RefreshData()
    {
        nowAttackType = overrideAttack ? overrideAttackType : baseAttackType;
        maxAttackRange = overrideAttackType != AttackType.None ? Math.Max(baseAttackRange, overrideAttackRange) : baseAttackRange;
        Assault = events.Any(Ev.Assault, this);
        YiSha = events.Any(Ev.YiSha, this);
        Barrier = events.Any(Ev.Barrier, this);
        BKB = events.Any(Ev.BKB, this);
        WuDi = events.Any(Ev.WuDi, this);
        RefreshControl();

        CantBePush = events.Any(Ev.CantBePush, this);
        IsCanReborn = (canRebornTimes == -1 || rebornedTimes < canRebornTimes) && !events.Any(Ev.CantReborn, this);
        immueDamageType = events.Flags(Ev.ImmueDamageType, this) | (WuDi ? DamageType.All : DamageType.None);
        immueDamageSource = events.Flags(Ev.ImmueDamageSource, this);
        immueDamageTag = events.Flags(Ev.ImmueDamageTag, this);
        immueBuff = events.Flags(Ev.ImmueBuff, this);
        CanEnterGhostState = events.All(Ev.CanEnterGhostState, this);
        CanLeaveGhostState = events.All(Ev.CanLeaveGhostState, this);
        CantTriggerDead = events.Any(Ev.CantTriggerDead, this);
        CantAttack = events.Any(Ev.CantAttack, this);
        CantUseMaigc = events.Any(Ev.CantUseMagic, this);
        CantRecover = events.Any(Ev.CantRecover, this);
        CantMove = events.Any(Ev.CantMove, this);

        MaxHP = baseHP + events.Sum(Ev.HPNum, this);
        Shield = events.Sum(Ev.Shield, this);
        DEF = events.Sum(Ev.DEFNum, this);
        Recovery = events.Sum(Ev.RecoveryNum, this);
        ATK = Stat(baseATK, Ev.ATKPct, Ev.ATKNum);
        MagicPower = Stat(baseMagicPower, Ev.MagicPowerPct, Ev.MagicPowerNum);
        Dexterity = Stat(baseDexterity, Ev.DexterityPct, Ev.DexterityNum);
        DirectHit = Stat(baseDirectHit, Ev.DirectHitPct, Ev.DirectHitNum);
        Critical = Stat(baseCritical, Ev.CriticalPct, Ev.CriticalNum);
        Toughness = Stat(baseToughness, Ev.ToughnessPct, Ev.ToughnessNum);
        RollOver = Stat(baseRollOver, Ev.RollOverPct, Ev.RollOverNum);
        Block = Stat(baseBlock, Ev.BlockPct, Ev.BlockNum);
        Counter = Stat(baseCounter, Ev.CounterPct, Ev.CounterNum);
        AttackMastery = Stat(baseAttackMastery, Ev.AttackMasteryPct, Ev.AttackMasteryNum);
        SkillMastery = Stat(baseSkillMastery, Ev.SkillMasteryPct, Ev.SkillMasteryNum);
        Pierce = Stat(basePierce, Ev.PiercePct, Ev.PierceNum);
        Armor = Stat(baseArmor, Ev.ArmorPct, Ev.ArmorNum);
        Will = Stat(baseWill, Ev.WillPct, Ev.WillNum);
        VerySpeed = Stat(baseVerySpeed, Ev.VerySpeedPct, Ev.VerySpeedNum);
        CDReduce = Stat(baseCDReduce, Ev.CDReducePct, Ev.CDReduceNum);
        Cure = Stat(baseCure, Ev.CurePct, Ev.CureNum);
        ExtraDirectHitRate = events.Sum(Ev.ExtraDirectHitRate, this);
        ExtraCriticalRate = events.Sum(Ev.ExtraCriticalRate, this);
        ExtraDodgeRate = events.Sum(Ev.ExtraDodgeRate, this);
        ExtraBlockRate = events.Sum(Ev.ExtraBlockRate, this);
        ExtraCounterRate = events.Sum(Ev.ExtraCounterRate, this);
        RecoverMultiper = events.Sum(Ev.RecoverMultiper, this);
        CriticalMultiper = events.Sum(Ev.CriticalMultiper, this);

        var (speed, cooldown, cure) = GameData.MainWorld
            ? (BattleConst.VerySpeedA, BattleConst.CDReduceA, BattleConst.CureA)
            : (BattleConst.VerySpeedB, BattleConst.CDReduceB, BattleConst.CureB);
        CDReduceFinal = Math.Min(baseCDReduceMax, Reduction(CDReduce, cooldown) + events.Sum(Ev.ExtraCDReduce, this));
        CureMultiper = Cure * cure + events.Sum(Ev.CureMultiper, this);
        SpeedScale = (float)BattleCore.TranslateAttackSpeedToScale(VerySpeed * speed + events.Sum(Ev.AttackSpeed, this));
        AttackFrontSwing = baseAttackFrontSwing * SpeedScale;
        AttackTime = baseAttackTime * SpeedScale;
        MoveSpeed = (float)Math.Max(0, Stat(baseMoveSpeed, Ev.MoveSpeedPct, Ev.MoveSpeedNum)) * (prepareing ? 2f : 1f);

        if (PropertyRestrain.Length != basePropertyRestrain.Length)
            PropertyRestrain = new double[basePropertyRestrain.Length];
        for (var i = 0; i < PropertyRestrain.Length; i++)
            PropertyRestrain[i] = Stat(basePropertyRestrain[i], Ev.PropertyRestrainPct[i], Ev.PropertyRestrainNum[i]);
    }

    /// <summary>Returns the share by which a rating reduces a value, measured against the scripts' constant; 0 when both are 0.</summary>
    public static double Reduction(double rating, double constant) => constant + rating == 0 ? 0 : 1 - constant / (constant + rating);

    double Stat(double value, Event<Func<BattleUnit, double>> pct, Event<Func<BattleUnit, double>> num) =>
        value * (1 + events.Sum(pct, this)) + events.Sum(num, this);

    /// <summary>Updates stun, fear, taunt and confusion, which take effect at once.</summary>
    void RefreshControl()
    {
        var stunned = events.Any(Ev.Stun, this);
        if (stunned && !IsStun)
            ChangeCurrentState(UnitState.Stun, -1, false);
        IsStun = stunned;

        var afraid = events.Any(Ev.Fear, this);
        if (afraid && !IsFear)
        {
            var away = backPos - backForward * 100f;
            Destination = new Vector3(Math.Clamp(away.X, Battle.minPosition.X, Battle.maxPosition.X), away.Y,
                Math.Clamp(away.Z, Battle.minPosition.Z, Battle.maxPosition.Z));
            StopConjure();
        }
        IsFear = afraid;

        if (LockedUnit is { IsDead: true })
            LockedUnit = null;
        var taunter = events.First(Ev.Taunt);
        if (taunter != null && LockedUnit == null)
            StopConjure();
        (LockedUnit, LockTarget) = (taunter, taunter != null);

        var confused = events.Any(Ev.Confuse, this);
        if (IsConfuse && !confused)
            targetUnit = null;
        IsConfuse = confused;
        IsBeControlled = IsFear || IsConfuse || currentState == UnitState.Stun;
    }
}
