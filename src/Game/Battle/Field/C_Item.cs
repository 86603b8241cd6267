namespace Quillmark;

public enum ItemType
{
    Resource = 0,
    HeroCrack = 1,
    EquipCrack = 2,
    Material = 3,
    Consumables = 4,
}

/// <summary>An item that drops, is gained in a battle, or is shown in an item slot.</summary>
public sealed class C_Item
{
    public int id;
    public double num;
    public string icon, name, description;
    public int rarity;

    /// <summary>The chest it falls in: 1 copper, 2 silver, 3 gold.</summary>
    public int chestLevel;

    /// <summary>An <see cref="ItemType"/>.</summary>
    public int itemType;

    /// <summary>0 for a plain item.</summary>
    public int specialTag;

    /// <summary>Whether equal items become one entry when gains are collected.</summary>
    public bool needMix = true;

    /// <summary>A script function that fills the item slot in place of the slot's own code, and its table.</summary>
    public ScriptTable? hotfixTable;
    public ScriptFunction? hotFixFunc;

    public C_Item() { }

    public C_Item(int id, double num, string icon, string name, string desc, int rarity, int chestLevel, int itemType, int specialTag) =>
        (this.id, this.num, this.icon, this.name, description, this.rarity, this.chestLevel, this.itemType, this.specialTag) =
            (id, num, icon, name, desc, rarity, chestLevel, itemType, specialTag);

    public C_Item Clone() => (C_Item)MemberwiseClone();

    /// <summary>Compares by special tag, higher ones first.</summary>
    public static int Cmp(C_Item item1, C_Item item2) => item2.specialTag.CompareTo(item1.specialTag);
}
