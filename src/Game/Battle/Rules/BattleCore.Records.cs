namespace Quillmark;

// Reads the scripts' records. Each call returns a new record that the battle may change. A missing one is reported once and is null.
public static partial class BattleCore
{
    /// <summary>Returns a hero of a formation; null for an empty place.</summary>
    public static UnitData? GetHeroData(int formationId, int index) =>
        Scripts.Ask<int, int, UnitData>("getHeroDataByFormationAndIndex", formationId, index);

    public static UnitData? GetUnitData(int armyID) => Needed(Scripts.Ask<int, UnitData>("getUnitDataByID", armyID), "unit", armyID);

    public static SkillData? GetSkillData(int id, int lv) =>
        Needed(Scripts.Ask<int, int, SkillData>("getSkillDataByIDAndLV", id, lv), "skill", id);

    /// <summary>Returns the card in a slot, counted from 1, or null. A type of -1 has no cards.</summary>
    public static Card? GetMagicCardWithProtagonist(int index, Protagonist protagonist, int type) =>
        type == -1 ? null : Scripts.Ask<int, Protagonist, int, Card>("getMagicInfoByIndex", index, protagonist, type);

    public static Cannon? GetCannon(Protagonist protagonist) => Scripts.Ask<Protagonist, Cannon>("getCannon", protagonist);

    public static PlayerLvExpInfo? GetPlayerLvExpInfo() => Scripts.Ask<PlayerLvExpInfo>("getPlayerLvExpInfo");

    public static ProtagonistData? GetPlayerBattleInfo(int type) =>
        Needed(Scripts.Ask<int, ProtagonistData>("getPlayerBattleInfo", type), "commander of type", type);

    /// <summary>Returns a fairy's data; null when its place on the wall is free.</summary>
    public static FairyData? GetFairyData(int index) => Scripts.Ask<int, FairyData>("getFairyDataByIndex", index);

    public static BulletData? GetBulletData(int id, int level) =>
        Needed(Scripts.Ask<int, int, BulletData>("getBulletDataByIdAndLv", id, level), "bullet", id);

    public static EquipTriggerData? GetEquipTriggerData(int id, int level) =>
        Needed(Scripts.Ask<int, int, EquipTriggerData>("getEquipTriggerDataByIdAndLv", id, level), "equipment trigger", id);

    /// <summary>Returns the name of a bullet's hit particle; empty for none.</summary>
    public static string GetBulletHitParticleName(string name) => Scripts.Ask<string, string>("getBulletHitParticleName", name) ?? "";

    public static double GetExpDecay(double deltaLV) => Scripts.Ask<double, double>("GetExpDecay", deltaLV);

    public static string LocalizationText(int id) => Scripts.Ask<int, string>("LocalizationText", id) ?? "";

    /// <summary>Formats a number for the player.</summary>
    public static string TransLateNumberToGString(double num, int colorAddType) =>
        Scripts.Ask<double, bool, int, string>("TransLateNumberToGString", num, false, colorAddType) ?? "";

    public static void RegisterPopUpLabel(string s) => BattleScripts.RegisterText(s);

    static T? Needed<T>(T? record, string kind, int id) where T : class
    {
        if (record == null)
            Scripts.Report($"There is no {kind} {id}");
        return record;
    }
}
