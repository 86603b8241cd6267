namespace Quillmark;

// Records for the rows of the HUD's upgrade tabs. With btnType 0 the upgrade button works.

/// <summary>The common part of the records. Costs 1 are for one level, costs 2 for as many levels as can be paid.</summary>
public abstract class StrengthenData
{
    public string name;
    public int lv;
    public int needItemID;
    public double needItemNum1, needItemNum2, needGold1, needGold2;
    public int btnType;
}

public sealed class EquipStrengthenData : StrengthenData
{
    public int id;
    public int bigRankLevel;
    public double atk, dexterity, hp;
}

public sealed class HeroStrengthenData : StrengthenData
{
    public int id;
    public int bigRankLevel;
    public double hp, atk;
}

public sealed class FairyStrengthenData : StrengthenData
{
    public int instanceID;
    public string icon;
    public int rarity;
    public double atk, dexterity;
}

public sealed class TreasureStrengthenData : StrengthenData
{
    public int instanceID;
    public string icon;
    public int rarity;
    public double magicPower, hp;
}
