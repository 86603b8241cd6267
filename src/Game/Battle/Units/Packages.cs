namespace Quillmark;

/// <summary>A hit or a heal on its way to a unit.</summary>
public abstract class BasePackage
{
    /// <summary>Given to the target with it.</summary>
    public List<SingleBuff>? buffList;

    /// <summary>Who gets the credit.</summary>
    public BattleUnit source;

    /// <summary>Id of the card, cannon or skill that made it; 0 for none.</summary>
    public int smallSID;

    /// <summary>Where it comes from: the attacker or his shot.</summary>
    public TransformPRS? parentT;
}

/// <summary>
/// A hit, with the attacker's strength as it was when the hit was prepared: a shot that flies for a second hits with the strength its
/// shooter had when it left.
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

    /// <summary>Whose deed the records call it: a land strikes by its own hand, but somebody made it do so.</summary>
    public BattleUnit Doer { get => field ?? source; set; }

    // What may happen, set by who prepares it.
    public bool ignoreImmue, canDirectHit = true, ignoreDodge, ignoreBlock, ignoreCounter, canCritical = true;

    /// <summary>It answers another hit, so nobody answers it: two who return what they suffer would never end.</summary>
    public bool isAnswer;

    /// <summary>Somebody's share of another hit. Nobody shares it again: two who bear each other's would never end.</summary>
    public bool isShare;

    // What did happen.
    public bool immued, directHited, dodged, blocked, countered, criticaled;

    /// <summary>The target's handlers took the effect from the shot that carries this.</summary>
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
        // Passive cards and triggers have none.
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

    /// <summary>Splits a hit: the amounts are copied, switches, results and buffs are not. Shares the element array.</summary>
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

    /// <summary>The attacker's handlers may change it before anybody uses it.</summary>
    void Announce() => source.events.Raise(Ev.CreateDP, this);
}

/// <summary>A heal.</summary>
public sealed class RecoverPackage : BasePackage
{
    public double ATk, cureMultiple;

    /// <summary>The target's, known when the heal arrives.</summary>
    public double targetRecoverMultiper;

    public RecoverPackage(BattleUnit unit) : this(unit, unit.ATK) { }

    public RecoverPackage(BattleUnit unit, double recoverNum) => (source, ATk, cureMultiple) = (unit, recoverNum, unit.CureMultiper);

    public RecoverPackage(BattleUnit unit, double recoverNum, Card? magic) : this(unit, recoverNum) => smallSID = magic?.id ?? 0;
}

/// <summary>What a target sets against one hit. Handlers may change it for this hit.</summary>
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

    /// <summary>Who is struck. Scripts know him by this name; <see cref="Unit"/> says it better.</summary>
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

    /// <summary>Nothing gets through this time.</summary>
    public void Refuse() =>
        (immueDamageType, immueDamageSource, immueDamageTag) = (DamageType.All, DamageSource.All, DamageTag.All);
}
