namespace Quillmark;

// The unit's skills and buffs.
public sealed partial class BattleUnit
{
    /// <summary>Effects that buildings and uncontrollable units refuse.</summary>
    static readonly HashSet<string> controls =
        [Ev.Stun.Name, Ev.Fear.Name, Ev.Taunt.Name, Ev.CantAttack.Name, Ev.CantMove.Name, Ev.CantUseMagic.Name];

    /// <summary>Adds a buff. Returns false when the unit refuses it; only dead units refuse a mandatory one.</summary>
    public bool AddBuff(SingleBuff? buff, bool mandatoryAdd)
    {
        if (buff == null || IsDead)
            return false;
        if (!mandatoryAdd && (!events.All(Ev.AddBuff, this, buff) || (immueBuff & buff.tag) != 0
            || (unitType == UnitType.Building || BKB) && buff.effects.Exists(static effect => controls.Contains(effect.effect))))
            return false;
        buff.source?.events.Raise(Ev.PushBuff, this, buff);
        if (!mandatoryAdd && buff.tag == BuffTag.Negative)
        {
            if (WuDi)
                return false;
            // If neither has any will, both are equally strong.
            var source = buff.source?.Will ?? 0;
            var will = source == 0 && Will == 0 ? 1 : source / Will;
            if (!(buff.attachRate * will > Battle.RandomRange(0f, 1f)))
                return false;
        }
        return buffManager.AddBuff(buff);
    }

    public SingleBuff? GetBuffById(int id) => buffManager.GetBuffByID(id);
    public bool IsTheBuffExist(int id) => buffManager.IsTheBuffExist(id);
    public bool IsTheBuffExist(SingleBuff buff) => buffManager.IsTheBuffExist(buff);
    public void RemoveBuff(SingleBuff buff) => buffManager.RemoveBuff(buff);
    public void DispelAllBuffs(BuffTag tag) => buffManager.DispelAllBuffs(tag);

    /// <summary>Whether there is a buff with exactly this tag.</summary>
    public bool IsTheBuffTypeExist(BuffTag tag) => buffManager.buffList.Exists(buff => buff.tag == tag);

    public void AddSkill(SkillData data)
    {
        var skill = Behaviours.CreateUnitSkill(data.effectID);
        skill.Init(data, this);
        skills.Add(skill);
    }

    public void AddSkill(int id, int lv)
    {
        if (BattleCore.GetSkillData(id, lv) is { } data)
            AddSkill(data);
    }

    public UnitSkill? GetUnitSkill(int id) => skills.Find(skill => skill.id == id);
    public T? GetUnitSkill<T>() where T : UnitSkill => skills.OfType<T>().FirstOrDefault();
    public SkillEffect? GetSkillEffect(int id) => GetUnitSkill(id)?.skillEffect;
    public T? GetSkillEffect<T>(int id) where T : SkillEffect => (T?)GetSkillEffect(id);
    public bool IsSkillExist(int id) => GetUnitSkill(id) != null;

    /// <summary>Removes the first skill with this id.</summary>
    public void RemoveSkill(int id)
    {
        if (GetUnitSkill(id) is not { } skill)
            return;
        skill.RemoveSelf();
        skills.Remove(skill);
    }

    public void ClearSkills()
    {
        while (skills.Count > 0)
        {
            var skill = skills[0];
            skills.RemoveAt(0);
            skill.RemoveSelf();
        }
    }

    /// <summary>Shortens the cooldown of a skill, or of all skills for -1, by seconds or by a share.</summary>
    public void ReduceSkillCD(int id, bool pct, float num)
    {
        foreach (var skill in skills)
            if (id == -1 || skill.id == id)
                skill.ReduceCD(pct, num);
    }

    public void UpdateSkillsCD()
    {
        for (var i = 0; i < skills.Count; i++)
            skills[i].UpdateCD(BattleConst.deltaTime2);
    }

    /// <summary>Ends all skills when the unit leaves the battle for good.</summary>
    public void Dispose()
    {
        StopConjure();
        var own = skills.ToArray();
        ClearSkills();
        foreach (var skill in own)
        {
            skill.Dispose();
            skill.skillEffect?.Dispose();
        }
    }
}
