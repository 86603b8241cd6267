namespace Quillmark;

// Rows of the HUD's tabs in which the player strengthens his side during a battle. btnType 0 means that the button works.

/// <summary>What all of them tell. One level takes items and gold, and so does as much as can be paid at once.</summary>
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
