namespace Quillmark.Lab;

/// <summary>
/// The whole state of a battle as one number: two battles that ran alike have the same digest, to the last bit of every place, hit point
/// and countdown. What is only drawn doesn't count.
/// </summary>
public struct BattleDigest
{
    ulong value;

    public static ulong Of(BattleManager battle)
    {
        var digest = new BattleDigest { value = 14695981039346656037 };
        digest.Add(battle);
        return digest.value;
    }

    void Add(BattleManager battle)
    {
        Add(battle.fixedNum);
        Add(battle.sequenceId);
        Add(battle.random?.Draws ?? 0);
        Add((battle.started ? 1 : 0) + (battle.ended ? 2 : 0) + (battle.winTemp ? 4 : 0) + (battle.startTiming ? 8 : 0));
        Add(battle.progress);
        Add(battle.battleRestTime);
        Add(battle.bossSummonedTime);
        Add(battle.summonRestTime);
        Add(battle.repeatRestTime);
        Add(battle.starRemain);
        Add(battle.huntScore);
        Add(battle.guildScore);
        Add(battle.gains.collectingGains.gold);
        Add(battle.gains.collectingGains.exp);
        Add(battle.gains.collectingGains.items.Count);

        foreach (var unit in battle.allUnitList)
            Add(unit);
        foreach (var unit in battle.unitList)
            Add(unit.armyID);
        foreach (var unit in battle.deadUnitList)
            Add(unit.armyID);
        foreach (var shot in battle.allProjectileList)
        {
            Add(shot.transform);
            Add(shot.hitedTimes);
            Add(shot.backTime);
        }
        foreach (var effect in battle.smEffectList)
            Add(effect.id);
        foreach (var commander in (Protagonist?[])[battle.protagonist, battle.protagonistE])
            if (commander.Exists())
                Add(commander);
    }

    void Add(BattleUnit unit)
    {
        Add(unit.armyID);
        Add(unit.camp);
        Add((int)unit.currentState);
        Add(unit.actionNum);
        Add(unit.targetUnit?.armyID ?? 0);
        Add(unit.HP);
        Add(unit.MaxHP);
        Add(unit.Shield);
        Add(unit.ATK);
        Add(unit.transform);
        Add(unit.accumulatedAttackTime);
        Add(unit.hitFlySpeed);
        Add(unit.eForceExistTime);
        Add(unit.deadDisappearTime);
        Add(unit.record.causeDamageTotal);
        Add(unit.record.getDamageTotal);
        Add(unit.record.causeRecoverTotal);
        foreach (var buff in unit.buffManager.buffList)
        {
            Add(buff.buffID);
            Add(buff.layer);
            Add(buff.accTime);
        }
        foreach (var skill in unit.skills)
            Add(skill.accTimeForCD);
    }

    void Add(Protagonist commander)
    {
        Add(commander.mana);
        Add(commander.burstEnergy);
        Add(commander.aa.autoAttackAcctime);
        foreach (var card in commander.magicCards)
            Add(card?.accTimeForCD ?? 0f);
    }

    void Add(TransformPRS place)
    {
        Add(place.position.X);
        Add(place.position.Y);
        Add(place.position.Z);
        Add(place.rotation.X);
        Add(place.rotation.Y);
        Add(place.rotation.Z);
        Add(place.rotation.W);
    }

    void Add(float number) => Add(BitConverter.SingleToInt32Bits(number));
    void Add(double number) => Mix(BitConverter.DoubleToUInt64Bits(number));
    void Add(int number) => Mix((uint)number);

    // Multiplying spreads a change upward, the shift brings it down again.
    void Mix(ulong number)
    {
        value = (value ^ number) * 1099511628211;
        value ^= value >> 32;
    }
}
