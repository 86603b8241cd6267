namespace Quillmark;

/// <summary>
/// The whole state of a battle as one number: two battles that ran alike have the same digest, to the last bit of every place, hit point and
/// countdown. Nothing that is only shown counts.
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
        Add(battle.started);
        Add(battle.ended);
        Add(battle.winTemp);
        Add(battle.progress);
        Add(battle.battleRestTime);
        Add(battle.bossSummonedTime);
        Add(battle.summonRestTime);
        Add(battle.starRemain);
        Add(battle.huntScore);
        Add(battle.gains.collectingGains.gold);
        Add(battle.gains.collectingGains.exp);
        Add(battle.gains.collectingGains.items.Count);
        Add(battle.allUnitList.Count);
        foreach (var unit in battle.allUnitList)
            Add(unit);
        Add(battle.unitList.Count);
        foreach (var unit in battle.unitList)
            Add(unit.armyID);
        Add(battle.allProjectileList.Count);
        Add(battle.bulletList.Count);
        Add(battle.smEffectList.Count);
        foreach (var effect in battle.smEffectList)
            Add(effect.id);
    }

    void Add(BattleUnit unit)
    {
        Add(unit.armyID);
        Add(unit.camp);
        Add((int)unit.currentState);
        Add(unit.HP);
        Add(unit.Shield);
        Add(unit.ATK);
        Add(unit.transform);
        Add(unit.hitFlySpeed);
        Add(unit.record.causeDamageTotal);
        Add(unit.record.getDamageTotal);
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

    void Add(bool flag) => Add(flag ? 1 : 0);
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
