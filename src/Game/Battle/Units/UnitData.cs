namespace Quillmark;

/// <summary>Classes and races, with their numbers in the tables.</summary>
public enum UnitTag
{
    Spearman = 1,
    Swordsman = 2,
    Guard = 3,
    Warrior = 4,
    Rider = 5,
    Archer = 6,
    Assassin = 7,
    Mage = 8,
    Healer = 9,
    Sage = 10,
    Fairy = 101,
    Plant = 102,
    Lizard = 103,
    Beast = 104,
    Satyr = 105,
    Elemental = 106,
    Machine = 107,
    Puppet = 108,
    Dwarf = 109,
    Human = 110,
    Giant = 111,
    Undead = 112,
    Demon = 113,
    Ogre = 114,
    Fish = 115,

    // Names that external scripts use.
    枪兵 = Spearman, 剑士 = Swordsman, 盾卫 = Guard, 战士 = Warrior, 骑兵 = Rider, 弓兵 = Archer, 刺客 = Assassin, 法师 = Mage,
    医师 = Healer, 贤者 = Sage, 妖精 = Fairy, 植物 = Plant, 蜥蜴人 = Lizard, 野兽 = Beast, 半羊人 = Satyr, 元素 = Elemental, 机械 = Machine,
    傀儡 = Puppet, 矮人 = Dwarf, 人类 = Human, 巨人 = Giant, 亡灵 = Undead, 恶魔 = Demon, 食人魔 = Ogre, 鱼人 = Fish,
}

/// <summary>The data of a unit. The scripts create a record for each unit.</summary>
public sealed class UnitData
{
    /// <summary>The army id.</summary>
    public int id;
    public string icon, name;

    /// <summary>Element 1 to 6, 0 for none.</summary>
    public int property;
    public List<UnitTag> unitTags = [];
    public float radius, movespeed;

    /// <summary>Seconds until an attack hits, and until the next can begin.</summary>
    public float atkfrontswing, attacktime;
    public AttackType attacktype;
    public float attackRange;
    public string prefabName;
    public float prefabScale;

    /// <summary>Particle of the unit's plain shot; empty for the usual one.</summary>
    public string? ballistic;
    public List<SocketParticleData> comeParticles = [], deadParticles = [];
    public bool instantCure, deathShowGrave, deathStay;

    /// <summary>The skill that the unit casts on entrance.</summary>
    public SkillData? debutSkill;
    public List<SkillData> skills = [];
    public UnitType unitType;

    /// <summary>What killing the unit gives.</summary>
    public double gold, exp, progress;
    public double strength, magic, vitality, agility;

    /// <summary>Hit points that are added to <see cref="hp"/> and don't grow with the level.</summary>
    public double hpAbs;
    public double hp, atk, magicPower, dexterity, critical, criticalRate, toughness, rollOver, directHit, directHitRate, dodge, dodgeRate,
        block, blockRate, counter, counterRate, attackMastery, skillMastery, pierce, armor;

    /// <summary>Strength against each element, earth first.</summary>
    public double[] propertyRestrain = new double[6];
    public double will, verySpeed, cdReduce, cdReduceMax, cure;

    /// <summary>How often it can be revived; -1 for any number of times.</summary>
    public int canRebornTimes;
    public float comeTime = 1f, deadTime = 1f;
    public int rankLevel = 1;
    public bool isPhantom;

    /// <summary>The unit that summoned it.</summary>
    public BattleUnit? theMaster;

    /// <summary>Scales the stats to the monster's level. Rates stay as they are.</summary>
    public UnitData ApplyLVMultiper(double atkMultiper, double hpMultiper, double magicPowerMultiper, double dexterityMultiper,
        double zzMultiper, double lvMultiper, double goldMultiper, double expMultiper)
    {
        hp *= hpMultiper;
        atk *= atkMultiper;
        magicPower *= magicPowerMultiper;
        dexterity *= dexterityMultiper;
        directHit *= zzMultiper;
        critical *= zzMultiper;
        toughness *= zzMultiper;
        pierce *= zzMultiper;
        armor *= zzMultiper;
        dodge *= zzMultiper;
        block *= zzMultiper;
        counter *= zzMultiper;
        will *= zzMultiper;
        attackMastery *= lvMultiper;
        skillMastery *= lvMultiper;
        gold = Math.Floor(gold * goldMultiper);
        exp = Math.Floor(exp * expMultiper);
        return this;
    }

    /// <summary>Adds and removes skills. Both lists are ids separated by ";".</summary>
    public UnitData OperateSkills(string? skillAdd, string? skillRemove)
    {
        foreach (var id in Ids(skillAdd))
            if (BattleCore.GetSkillData(id, 1) is { } skill)
                skills.Add(skill);
        foreach (var id in Ids(skillRemove))
            skills.RemoveAll(skill => skill.id == id);
        return this;

        static IEnumerable<int> Ids(string? list)
        {
            if (string.IsNullOrEmpty(list))
                yield break;
            foreach (var item in list.Split(';'))
                if (int.TryParse(item, out var id))
                    yield return id;
                else
                    Log.Error("unitdata skill error " + item);
        }
    }

    /// <summary>Copies the strength of another record, but not its looks, skills or rewards.</summary>
    public void ApplyProperty(UnitData ud)
    {
        (hp, atk, magicPower, dexterity) = (ud.hp, ud.atk, ud.magicPower, ud.dexterity);
        (critical, criticalRate, toughness, rollOver) = (ud.critical, ud.criticalRate, ud.toughness, ud.rollOver);
        (directHit, directHitRate, dodge, dodgeRate) = (ud.directHit, ud.directHitRate, ud.dodge, ud.dodgeRate);
        (block, blockRate, counter, counterRate) = (ud.block, ud.blockRate, ud.counter, ud.counterRate);
        (attackMastery, skillMastery, pierce, armor) = (ud.attackMastery, ud.skillMastery, ud.pierce, ud.armor);
        (will, verySpeed, cdReduce, cdReduceMax, cure) = (ud.will, ud.verySpeed, ud.cdReduce, ud.cdReduceMax, ud.cure);
        ud.propertyRestrain.CopyTo(propertyRestrain, 0);
    }

    /// <summary>Returns a copy that shares the lists and the array.</summary>
    public UnitData Clone() => (UnitData)MemberwiseClone();
}

/// <summary>One skill at one level.</summary>
public sealed class SkillData
{
    public int id, lv;
    public string name, icon;

    /// <summary>Seconds until the first cast and between casts.</summary>
    public int firstCD, cd;

    /// <summary>Number of the class that implements the skill.</summary>
    public int effectID;

    /// <summary>The skill's values. Shares are whole percents.</summary>
    public double[] args;
    public DamageTag damageTag;

    /// <summary>When the skill's name is shown: 0 never, 1 for heroes and bosses, 2 always.</summary>
    public int showName;
}

/// <summary>What killing one unit has given.</summary>
public sealed class UnitGEData(int unitId, double goldNum, double expNum)
{
    public int unitId = unitId;
    public double goldNum = goldNum, expNum = expNum;
}
