namespace Quillmark;

/// <summary>A hit or a heal on its way to a unit.</summary>
public abstract class BasePackage
{
    /// <summary>Buffs that the target receives, too.</summary>
    public List<SingleBuff>? buffList;

    /// <summary>The unit credited with it.</summary>
    public BattleUnit source;

    /// <summary>Id of the card, cannon or skill that made it; 0 for none.</summary>
    public int smallSID;

    /// <summary>The origin: the attacker's transform, or that of his shot.</summary>
    public TransformPRS? parentT;
}

/// <summary>
/// A hit, with the attacker's stats from the time when it was prepared: a shot in flight keeps the stats that its shooter had when he fired
/// it.
/// </summary>
public sealed class DamagePackage : BasePackage
{
    public DamageType damageType;
    public DamageSource damageSource;
    public DamageTag damageTag;
    public double damageNum;
    public double directHit, directHitBaseRate, directHitExtraRate;
    public double critical, criticalBaseRate, criticalExtraRate;
    public double dexterity, rollOver, criticalDamageFactor;
    public double attackMastery, skillMastery, pierce;
    public int property;
    public double[] propertyRestrain;

    /// <summary>The unit that the records name for the hit. For a hit by a land it is the unit that caused it.</summary>
    public BattleUnit Doer { get => field ?? source; set; }

    // Options, set when the hit is prepared.
    public bool ignoreImmue, canDirectHit = true, ignoreDodge, ignoreBlock, ignoreCounter, canCritical = true;

    /// <summary>
    /// Whether this hit answers another one. It is never answered: two units that return their damage would go on for ever.
    /// </summary>
    public bool isAnswer;

    /// <summary>
    /// Whether this hit is a share of another one. It is never shared again: two units that bear each other's damage would pass it on for
    /// ever.
    /// </summary>
    public bool isShare;

    // Results.
    public bool immued, directHited, dodged, blocked, countered, criticaled;

    /// <summary>Whether the target's handlers have cancelled the effects of the bullet that carries this hit.</summary>
    public bool bulletLoseEffect;

    /// <summary>A plain attack.</summary>
    public DamagePackage(BattleUnit unit) : this(unit, DamageType.Physics, DamageSource.Attack, (DamageTag)unit.nowAttackType, unit.ATK) =>
        Announce();

    /// <summary>A skill's hit.</summary>
    public DamagePackage(BattleUnit unit, double factor, double extraNum, DamageTag skillTag)
        : this(unit, DamageType.Magic, DamageSource.Skill, skillTag, unit.MagicPower * factor + extraNum) => Announce();

    /// <summary>A magic card's hit.</summary>
    public DamagePackage(BattleUnit unit, double factor, double extraNum, MagicEffect magicEffect)
        : this(unit, DamageType.Magic, DamageSource.Skill, magicEffect.damageTag, magicEffect.magicPower * factor + extraNum)
    {
        // Effects of passive cards and triggers have no card.
        if (magicEffect.magic is { } card)
        {
            directHit += card.directHit;
            directHitBaseRate += card.directHitRate;
            critical += card.critical;
            criticalBaseRate += card.criticalRate;
            pierce += card.pierce;
            property = card.property;
            card.propertyRestrain.CopyTo(propertyRestrain, 0);
            smallSID = card.id;
        }
        Announce();
    }

    /// <summary>A buff's damage over time.</summary>
    public DamagePackage(BattleUnit unit, double damageNum, DamageType damageType)
        : this(unit, damageType, DamageSource.Buff, DamageTag.None, damageNum)
    {
        canDirectHit = canCritical = false;
        ignoreDodge = ignoreBlock = ignoreCounter = true;
        Announce();
    }

    /// <summary>A cannon's hit.</summary>
    public DamagePackage(BattleUnit unit, double factor, double extraNum, DamageTag skillTag, Cannon cannon)
        : this(unit, DamageType.Real, DamageSource.Skill, skillTag, unit.MagicPower * factor + extraNum)
    {
        smallSID = cannon.id;
        Announce();
    }

    /// <summary>
    /// Copies the amounts of a hit, to split it, but not its options, results and buffs. The copy shares the element array.
    /// </summary>
    public DamagePackage(DamagePackage dp)
    {
        (source, smallSID, parentT) = (dp.source, dp.smallSID, dp.parentT);
        (damageType, damageSource, damageTag, damageNum) = (dp.damageType, dp.damageSource, dp.damageTag, dp.damageNum);
        (directHit, directHitBaseRate, directHitExtraRate) = (dp.directHit, dp.directHitBaseRate, dp.directHitExtraRate);
        (critical, criticalBaseRate, criticalExtraRate) = (dp.critical, dp.criticalBaseRate, dp.criticalExtraRate);
        (dexterity, rollOver, criticalDamageFactor) = (dp.dexterity, dp.rollOver, dp.criticalDamageFactor);
        (attackMastery, skillMastery, pierce) = (dp.attackMastery, dp.skillMastery, dp.pierce);
        (property, propertyRestrain) = (dp.property, dp.propertyRestrain);
    }

    DamagePackage(BattleUnit unit, DamageType type, DamageSource kind, DamageTag tag, double amount)
    {
        (source, parentT) = (unit, unit.transform);
        (damageType, damageSource, damageTag, damageNum) = (type, kind, tag, amount);
        (directHit, directHitBaseRate, directHitExtraRate) = (unit.DirectHit, unit.baseDirectHitRate, unit.ExtraDirectHitRate);
        (critical, criticalBaseRate, criticalExtraRate) = (unit.Critical, unit.baseCriticalRate, unit.ExtraCriticalRate);
        (dexterity, rollOver, criticalDamageFactor) = (unit.Dexterity, unit.RollOver, unit.CriticalMultiper);
        (attackMastery, skillMastery, pierce) = (unit.AttackMastery, unit.SkillMastery, unit.Pierce);
        (property, propertyRestrain) = (unit.property, [.. unit.PropertyRestrain]);
    }

    public void AdjustDamagePct(double pct) => damageNum *= pct;

    /// <summary>Lets the attacker's handlers change the hit before it is used.</summary>
    void Announce() => source.events.Raise(Ev.CreateDP, this);
}

/// <summary>A heal.</summary>
public sealed class RecoverPackage : BasePackage
{
    public double ATk, cureMultiple;

    /// <summary>The target's bonus on healing, set when the heal arrives.</summary>
    public double targetRecoverMultiper;

    public RecoverPackage(BattleUnit unit) : this(unit, unit.ATK) { }

    public RecoverPackage(BattleUnit unit, double recoverNum) => (source, ATk, cureMultiple) = (unit, recoverNum, unit.CureMultiper);

    public RecoverPackage(BattleUnit unit, double recoverNum, Card? magic) : this(unit, recoverNum) => smallSID = magic?.id ?? 0;
}

/// <summary>A target's defence against one hit. Handlers may change it for this hit.</summary>
public sealed class DefensePackage
{
    public DamageType immueDamageType;
    public DamageSource immueDamageSource;
    public DamageTag immueDamageTag;
    public double def, defFactor = 1;
    public double dodgeBaseRate, dodgeExtraRate;
    public double block, blockBaseRate, blockExtraRate;
    public double counter, counterBaseRate, counterExtraRate;
    public double toughness, attackMastery, skillMastery, armor;
    public double[] propertyRestrain;
    public bool canBeDirectHit = true, canDodge = true, canBlock = true, canCounter = true, canBeCritical = true;

    /// <summary>The target. Scripts use this name; for C# <see cref="Unit"/> is clearer.</summary>
    public BattleUnit source;

    public BattleUnit Unit => source;

    public DefensePackage(BattleUnit unit)
    {
        source = unit;
        (immueDamageType, immueDamageSource, immueDamageTag) = (unit.immueDamageType, unit.immueDamageSource, unit.immueDamageTag);
        def = unit.DEF;
        (dodgeBaseRate, dodgeExtraRate) = (unit.baseDodgeRate, unit.ExtraDodgeRate);
        (block, blockBaseRate, blockExtraRate) = (unit.Block, unit.baseBlockRate, unit.ExtraBlockRate);
        (counter, counterBaseRate, counterExtraRate) = (unit.Counter, unit.baseCounterRate, unit.ExtraCounterRate);
        (toughness, attackMastery, skillMastery, armor) = (unit.Toughness, unit.AttackMastery, unit.SkillMastery, unit.Armor);
        propertyRestrain = [.. unit.PropertyRestrain];
    }

    /// <summary>Makes the target immune to this hit.</summary>
    public void Refuse() =>
        (immueDamageType, immueDamageSource, immueDamageTag) = (DamageType.All, DamageSource.All, DamageTag.All);
}
