namespace Quillmark;

/// <summary>The buffs of one unit: equal ones are stacked, over-time effects act once a second, shields stand before hit points.</summary>
public sealed class BuffManager(BattleUnit master)
{
    public List<SingleBuff> buffList = [];

    // Done after the walk, so that what they cause can't change the list under it.
    public readonly List<SingleBuff> removeList = [];
    public readonly List<BasePackage> packageList = [];

    public BattleUnit master = master;

    /// <summary>For buffs that the unit has admitted. A constant one takes no second.</summary>
    public bool AddBuff(SingleBuff buff)
    {
        var present = GetBuffByID(buff.buffID);
        if (present is { isConstant: true })
            return false;
        var before = 0.0;
        if (present != null)
        {
            before = present.ShieldLeft();
            // It was about to end, and has a new life.
            removeList.Remove(present);
            if (present.OverlaySingleBuff(buff))
            {
                RemoveBuff(present);
                master.AddBuff(SingleBuff.Get(present.transferBuffID, present.source), false);
                return true;
            }
            buff = present;
        }
        buff.SetGetterShieldMultiper(1 + master.RecoverMultiper);
        if (present == null)
        {
            buff.Attach(master);
            buffList.Add(buff);
        }
        var gain = buff.ShieldLeft() - before;
        if (gain <= 0)
            return true;
        BattleUIManager.Instance?.ShowDamageLabel(gain, master.LabelPlace, LabelKind.Shield, false);
        if (buff.source is { } source)
            BattleRecord.RecordShield(source, master, new RecordShieldData(source, master, buff, gain));
        return true;
    }

    /// <summary>Once a tick.</summary>
    public void Update()
    {
        for (int i = 0, count = buffList.Count; i < count && i < buffList.Count; i++)
            if (!Age(buffList[i]) || !Work(buffList[i]))
                removeList.Add(buffList[i]);
        for (var i = 0; i < packageList.Count; i++)
            BattleCore.HandlePackage(master, packageList[i]);
        packageList.Clear();
        while (removeList.Count > 0)
        {
            var buff = removeList[0];
            removeList.RemoveAt(0);
            RemoveBuff(buff);
        }
    }

    public void RemoveBuff(SingleBuff buff)
    {
        // Off the list first: one of its kind that comes while it ends is a new one.
        buffList.Remove(buff);
        buff.DestroySelf();
    }

    /// <summary>The damage that shields leave.</summary>
    public double ReduceDamageByShield(double damage)
    {
        foreach (var buff in buffList)
            foreach (var effect in buff.effects)
            {
                if (!effect.IsShield || effect.LoseEffect)
                    continue;
                if (damage < effect.remainShield)
                {
                    effect.remainShield -= damage;
                    return 0;
                }
                damage -= effect.remainShield;
                effect.remainShield = 0;
                effect.LoseEffect = true;
                if (damage == 0)
                    return 0;
            }
        return damage;
    }

    public SingleBuff? GetBuffByID(int id)
    {
        foreach (var buff in buffList)
            if (buff.buffID == id)
                return buff;
        return null;
    }

    /// <summary>The live list.</summary>
    public List<SingleBuff> GetAllBuffs() => buffList;

    public bool IsTheBuffExist(int id) => GetBuffByID(id) != null;
    public bool IsTheBuffExist(SingleBuff buff) => buffList.Contains(buff);

    public void DispelAllBuffs(BuffTag tag)
    {
        for (var i = buffList.Count - 1; i >= 0; i--)
            if (i < buffList.Count && buffList[i] is { isConstant: false, canBeDispel: true } buff && (buff.tag & tag) != 0)
                RemoveBuff(buff);
    }

    /// <summary>Whether it has time left.</summary>
    static bool Age(SingleBuff buff)
    {
        if (buff.isConstant || buff.duration == SingleBuff.Endless)
            return true;
        buff.accTime += BattleConst.deltaTime2;
        return buff.duration - buff.accTime >= 0f;
    }

    /// <summary>Whether any of its effects is still on.</summary>
    bool Work(SingleBuff buff)
    {
        var isOn = false;
        foreach (var effect in buff.effects)
        {
            // The dead provoke nobody, and would only stand in the way of the next who does.
            if (effect.LoseEffect || effect.effect == Ev.Taunt.Name && buff.source is { IsDead: true })
                continue;
            isOn = true;
            if (!effect.IsOverTime)
                continue;
            effect.accTimeForXOT += BattleConst.deltaTime2;
            if (effect.accTimeForXOT < 1f)
                continue;
            effect.accTimeForXOT -= 1f;
            ActOncePerSecond(buff, effect);
        }
        return isOn;
    }

    void ActOncePerSecond(SingleBuff buff, SingleBuffEffect effect)
    {
        if (effect.IsShield)
        {
            effect.remainShield -= effect.reduceShield;
            if (effect.remainShield > 0)
                return;
            effect.remainShield = 0;
            effect.LoseEffect = true;
            return;
        }
        var amount = effect.value1 * buff.layer;
        if (effect.effect is SingleBuffEffect.DOTPct or SingleBuffEffect.ROTPct)
            amount = master.MaxHP / 100 * effect.value1 * buff.layer;
        var source = buff.source ?? master;
        packageList.Add(effect.effect is SingleBuffEffect.DOTNum or SingleBuffEffect.DOTPct
            ? new DamagePackage(source, amount, (DamageType)(int)effect.value2) : new RecoverPackage(source, amount));
    }
}
