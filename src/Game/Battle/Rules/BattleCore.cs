namespace Quillmark;

/// <summary>
/// Functions that every part of a battle calls. This file resolves hits and heals; the others hold helpers and access to the scripts'
/// records.
/// </summary>
public static partial class BattleCore
{
    static IBattleUIManager? BattleUI => BattleUIManager.Instance;

    /// <summary>Resolves a hit or a heal. Returns its amount, 0 when no battle is running, or -1 when the target is dead.</summary>
    public static double HandlePackage(BattleUnit targetUnit, BasePackage basePackage)
    {
        if (BattleManager.Instance is not { started: true, ended: false })
            return 0;
        if (targetUnit.deathTrigger || targetUnit.currentState == UnitState.Dead)
            return -1;
        return basePackage is DamagePackage damage
            ? CauseDamage(targetUnit, damage) : CauseRecover(targetUnit, (RecoverPackage)basePackage);
    }

    /// <summary>Resolves a hit and returns its amount. A dodged hit returns its amount, too: the package says whether it landed.</summary>
    public static double CauseDamage(BattleUnit targetUnit, DamagePackage damagePackage)
    {
        var (target, hit) = (targetUnit, damagePackage);
        var attacker = hit.source;
        var guard = new DefensePackage(target);
        attacker.events.Raise(Ev.BeforeCauseDamage, hit, guard);
        target.events.Raise(Ev.BeforeSufferDamage, hit, guard);
        // Reset the results: one package can hit several units in turn.
        hit.immued = hit.dodged = hit.blocked = hit.countered = false;
        var (amount, isDeadly) = (hit.damageNum, false);

        if (!hit.ignoreImmue && hit.damageType == DamageType.Real && (guard.immueDamageType & DamageType.Real) == 0)
            amount = Deal(target, hit, guard, amount, ref isDeadly);
        else if (!hit.ignoreImmue && IsImmune(hit, guard))
        {
            hit.immued = true;
            Refused(target, hit, guard, LabelWord.Immune, Ev.WhenBeImmue, Ev.WhenImmue);
        }
        else if (!IsParried(target, hit, guard))
            amount = Deal(target, hit, guard, AmountOf(target, hit, guard, amount), ref isDeadly);

        if (hit.buffList is { } buffs && !hit.dodged)
            foreach (var buff in buffs)
                target.AddBuff(buff, false);
        attacker.events.Raise(Ev.AfterCauseDamage, hit, guard, amount);
        target.events.Raise(Ev.AfterSufferDamage, hit, guard, amount);
        // A handler may have saved the target, or killed it and reported the kill.
        if (isDeadly && target.deathTrigger)
            target.TellKill(attacker);
        return amount;
    }

    /// <summary>
    /// Decides by chance whether a hit is direct, dodged, blocked or countered. Returns true for the last three; a direct hit can't be
    /// avoided.
    /// </summary>
    static bool IsParried(BattleUnit target, DamagePackage hit, DefensePackage guard)
    {
        if (hit.canDirectHit && guard.canBeDirectHit
            && Chance(hit.directHitBaseRate * (hit.directHit / Math.Max(guard.block, guard.counter)) + hit.directHitExtraRate))
        {
            hit.damageType = DamageType.Direct;
            hit.directHited = true;
            hit.source.events.Raise(Ev.DirectHit, hit, guard);
            guard.Unit.events.Raise(Ev.WhenBeDirectHit, hit, guard);
        }
        else if (!hit.ignoreDodge && guard.canDodge && Chance(guard.dodgeBaseRate + guard.dodgeExtraRate))
        {
            hit.dodged = true;
            Refused(target, hit, guard, LabelWord.Dodged, Ev.WhenBeDodge, Ev.WhenDodge);
        }
        else if (hit.damageType == DamageType.Physics && !hit.ignoreBlock && guard.canBlock
            && Chance(guard.blockExtraRate + guard.blockBaseRate * (guard.block / hit.directHit)))
        {
            hit.blocked = true;
            Refused(target, hit, guard, LabelWord.Blocked, Ev.WhenBeBlock, Ev.WhenBlock);
        }
        else if (hit.damageType == DamageType.Magic && !hit.ignoreCounter && guard.canCounter
            && Chance(guard.counterExtraRate + guard.counterBaseRate * (guard.counter / hit.directHit)))
        {
            hit.countered = true;
            Refused(target, hit, guard, LabelWord.Countered, Ev.WhenBeCounter, Ev.WhenCounter);
        }
        return hit.dodged || hit.blocked || hit.countered;
    }

    public static double CauseRecover(BattleUnit targetUnit, RecoverPackage recoverPackage)
    {
        var (target, heal) = (targetUnit, recoverPackage);
        if (heal.buffList is { } buffs)
            foreach (var buff in buffs)
                target.AddBuff(buff, false);
        heal.source.events.Raise(Ev.CauseRecover, heal, target);
        target.events.Raise(Ev.GetRecover, heal);
        heal.targetRecoverMultiper = target.RecoverMultiper;
        var amount = Math.Max(0, (target.RecoverMultiper + 1) * heal.ATk * (heal.cureMultiple + 1));
        var before = target.HP;
        target.GetRecover(amount);
        BattleManager.Instance.LogUnitCauseRecover(heal.source, target, heal, amount, before, target.HP);
        BattleRecord.RecordRecover(heal.source, target, new RecordRecoverData(heal.source, target, heal, amount, before, target.HP));
        return amount;
    }

    /// <summary>Hits the units around the target, on its own side, with copies of the package.</summary>
    public static void SputteringDamage(BattleUnit targetUnit, DamagePackage damagePackage, float range)
    {
        foreach (var neighbour in BattleManager.Instance.GetInRangesUnit(targetUnit, range, false, true, false))
            CauseDamage(neighbour, new DamagePackage(damagePackage));
    }

    static bool IsImmune(DamagePackage hit, DefensePackage guard) => (hit.damageType & guard.immueDamageType) != 0
        || (hit.damageSource & guard.immueDamageSource) != 0 || (hit.damageTag & guard.immueDamageTag) != 0;

    /// <summary>Returns true with the given probability. Always draws one number, so that battles stay repeatable.</summary>
    static bool Chance(double share) => share > BattleManager.Instance.RandomRange(0f, 1f);

    static void Refused(BattleUnit target, DamagePackage hit, DefensePackage guard, double status,
        Event<Action<DamagePackage, DefensePackage>> toAttacker, Event<Action<DamagePackage, DefensePackage>> toTarget)
    {
        // Area damage also reaches units on the wall and harmless guests, which are no targets: the word would only cover the field.
        if (status != LabelWord.Immune || !target.onWall && !BattleManager.Instance.IsPeaceful(target))
            BattleUI?.ShowDamageLabel(status, target.LabelPlace, (int)hit.damageType, false);
        var life = target.HP + target.Shield;
        BattleManager.Instance.LogUnitCauseDamage(hit.source, target, 0, life, life, false, hit, guard);
        hit.source.events.Raise(toAttacker, hit, guard);
        guard.Unit.events.Raise(toTarget, hit, guard);
    }

    /// <summary>Returns the amount of a hit that has landed.</summary>
    static double AmountOf(BattleUnit target, DamagePackage hit, DefensePackage guard, double amount)
    {
        var attacker = hit.source;
        if (hit.canCritical && guard.canBeCritical
            && Chance(hit.criticalExtraRate + hit.criticalBaseRate * (hit.critical / guard.toughness)))
        {
            hit.criticaled = true;
            attacker.events.Raise(Ev.WhenCritical, hit, guard);
            guard.Unit.events.Raise(Ev.WhenBeCritical, hit, guard);
        }
        if (hit.criticaled)
        {
            var (plus, factor) = GameData.MainWorld
                ? (BattleConst.CriDamA, BattleConst.CriDamFactorA) : (BattleConst.CriDamB, BattleConst.CriDamFactorB);
            amount = (amount + hit.dexterity) * (hit.criticalDamageFactor + plus + factor * hit.rollOver);
        }
        if (!hit.directHited)
            amount -= guard.def * guard.defFactor;
        if ((hit.damageSource & DamageSource.Attack) != 0)
            amount *= (hit.attackMastery + 100) / (guard.attackMastery + 100);
        if ((hit.damageSource & DamageSource.Skill) != 0)
            amount *= (hit.skillMastery + 100) / (guard.skillMastery + 100);

        // The handlers' shares multiply: two of 10 % make 21 %.
        foreach (var handler in attacker.events.Handlers(Ev.CauseDamagePct))
            if (handler is BattleFunc<DamagePackage, DefensePackage, double> more)
                amount *= 1 + more.Invoke(hit, guard);
        foreach (var handler in target.events.Handlers(Ev.SufferDamagePct))
            if (handler is BattleFunc<DamagePackage, DefensePackage, double> less)
                amount *= 1 - less.Invoke(hit, guard);

        var attack = target.property is >= 1 and <= 6 ? 1 + BattleConst.RestrainAtk * hit.propertyRestrain[target.property - 1] : 1;
        var defense = hit.property is >= 1 and <= 6 ? 1 / (1 + BattleConst.RestrainDef * guard.propertyRestrain[hit.property - 1]) : 1;
        amount = (hit.pierce + 100) / (guard.armor + 100) * amount * (attack * defense);

        var plain = attacker.events.Sum(Ev.CauseDamageNum, hit, guard, amount);
        amount = amount + plain - target.events.Sum(Ev.SufferDamageNum, hit, guard, amount + plain);
        return ModeRules.Current.IsDuel ? amount * (1 - BattleConst.SkyPVPDamageReduce / 100) : amount;
    }

    /// <summary>Returns the unit on which a hit is shown. A duel has no visible wall: the commander shows its hits.</summary>
    static BattleUnit SeenAs(BattleUnit target) =>
        ModeRules.Current.IsDuel && target == BattleManager.Instance.GetWall(target.camp)
            ? BattleManager.Instance.GetProtagonist(target.camp).OrNull()?.theUnit ?? target : target;

    /// <summary>
    /// Takes the amount from the target, or heals it when a handler turns the attacker's hits into heals. Returns the amount.
    /// </summary>
    static double Deal(BattleUnit target, DamagePackage hit, DefensePackage guard, double amount, ref bool isDeadly)
    {
        amount = Math.Max(amount, 1);
        var attacker = hit.source;
        if (attacker.events.Any(Ev.Damage2Recover, target))
        {
            HandlePackage(target, new RecoverPackage(attacker, amount));
            return amount;
        }
        var before = target.HP + target.Shield;
        var outcome = target.CauseDamage(amount, hit.damageType, hit.criticaled, hit.parentT, attacker);
        if (outcome == -1)
            return amount;
        if (hit is { damageSource: DamageSource.Skill, isAnswer: false, isShare: false })
            target.modelPoints?.Suffer(hit, isGreat: amount > target.MaxHP * 0.05);
        // A bullet's hit isn't shown while the target casts a skill that the player has to react to.
        else if ((hit.damageTag & DamageTag.Bullet) != 0 && target.conjureSkillEffect is not { IsForPlayer: true, conjured: false })
            SeenAs(target).modelPoints?.BeShot(hit);
        isDeadly = outcome == 1;
        var after = target.HP + target.Shield;
        BattleManager.Instance.LogUnitCauseDamage(attacker, target, amount, before, after, isDeadly, hit, guard);
        BattleRecord.RecordDamage(hit.Doer, target, new RecordDamageData(hit.Doer, target, amount, before, after, isDeadly, hit, guard));
        return amount;
    }
}
