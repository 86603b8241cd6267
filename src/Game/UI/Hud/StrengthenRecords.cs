namespace Quillmark;

// Rows of the HUD's tabs in which the player strengthens his side during a battle. btnType 0 means that the button works.

public sealed class EquipStrengthenData
{
    public int id;
    public string name;
    public int lv, bigRankLevel;
    public double atk, dexterity, hp;
    public int needItemID;
    public double needItemNum1, needItemNum2;
    public int btnType;
}

public sealed class HeroStrengthenData
{
    public int id;
    public string name;
    public int lv, bigRankLevel;
    public double hp, atk;
    public int needItemID;
    public double needItemNum1, needItemNum2;
    public int btnType;
}

public sealed class FairyStrengthenData
{
    public int instanceID;
    public string icon, name;
    public int lv, rarity;
    public double atk, dexterity;
    public int needItemID;
    public double needItemNum1, needItemNum2;
    public int btnType;
}

public sealed class TreasureStrengthenData
{
    public int instanceID;
    public string icon, name;
    public int lv, rarity;
    public double magicPower, hp;
    public int needItemID;
    public double needItemNum1, needItemNum2;
    public int btnType;
}
