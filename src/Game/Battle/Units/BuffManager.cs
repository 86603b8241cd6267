namespace Quillmark;

/// <summary>
/// The buffs of one unit. Equal buffs are stacked, over-time effects act once a second, and shields take damage before hit points do.
/// </summary>
public sealed class BuffManager(BattleUnit master)
{
    public List<SingleBuff> buffList = [];

    // Handled after the update's loop, as their effects may change the list of buffs.
    public readonly List<SingleBuff> removeList = [];
    public readonly List<BasePackage> packageList = [];

    public BattleUnit master = master;

    /// <summary>Adds a buff that the unit has accepted, or stacks it on an equal one. Returns false if that one is constant.</summary>
    public bool AddBuff(SingleBuff buff)
    {
        var present = GetBuffByID(buff.buffID);
        if (present is { isConstant: true })
            return false;
        var before = 0.0;
        if (present != null)
        {
            before = present.ShieldLeft();
            // The buff may have been about to end: it is renewed.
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

    /// <summary>Updates all buffs, once per tick.</summary>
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
        // Remove it from the list first: an equal buff that is added while this one ends must be a new one.
        buffList.Remove(buff);
        buff.DestroySelf();
    }

    /// <summary>Returns the damage that the shields leave.</summary>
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

    /// <summary>Returns the live list.</summary>
    public List<SingleBuff> GetAllBuffs() => buffList;

    public bool IsTheBuffExist(int id) => GetBuffByID(id) != null;
    public bool IsTheBuffExist(SingleBuff buff) => buffList.Contains(buff);

    public void DispelAllBuffs(BuffTag tag)
    {
        for (var i = buffList.Count - 1; i >= 0; i--)
            if (i < buffList.Count && buffList[i] is { isConstant: false, canBeDispel: true } buff && (buff.tag & tag) != 0)
                RemoveBuff(buff);
    }

    /// <summary>Ages a buff by one tick. Returns whether it has time left.</summary>
    static bool Age(SingleBuff buff)
    {
        if (buff.isConstant || buff.duration == SingleBuff.Endless)
            return true;
        buff.accTime += BattleConst.deltaTime2;
        return buff.duration - buff.accTime >= 0f;
    }

    /// <summary>Runs a buff's over-time effects. Returns whether any of its effects is still on.</summary>
    bool Work(SingleBuff buff)
    {
        var isOn = false;
        foreach (var effect in buff.effects)
        {
            // A taunt ends with its source's death; otherwise it would block the next one.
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
