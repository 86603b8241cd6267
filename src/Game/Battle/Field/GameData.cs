namespace Quillmark;

/// <summary>
/// The parameters of the next battle: set by the code that starts it, read by the battle, kept for the result screen. Scripts may change
/// them all.
/// </summary>
public static class GameData
{
    static GameData()
    {
        Reset();
        World.OnReset(Reset);
    }

    public static BattleMode BattleMode;
    public static string? battleSceneName;

    /// <summary>Whether this battle is a replay, whose result was sent before.</summary>
    public static bool battleSended;
    public static NormalBattleInfo? normalBattleInfo;
    public static PlayerLvExpInfo? playerLvExpInfo;
    public static List<DropGroup>? normalBattleDropPool;

    public static int hardStageID;
    public static List<C_Item>? hardItems;

    /// <summary>Seconds within which the second star is won.</summary>
    public static float peakHardCostTime;

    /// <summary>Heroes that may be lost for the third star.</summary>
    public static int peakHardDeadNum;

    public static int HeroBattleCamp;
    public static int randomSeed;

    /// <summary>Both sides' heroes: slots 0 to 8 are camp 1, 9 to 17 camp 2.</summary>
    public static UnitData?[]? heroDatas;
    public static int heroResult, heroRankNew, heroRankRaise;
    public static C_Item[]? heroItems;
    public static int peakScoreBefore, peakScoreDelta, peakRankBefore, peakRankRaise;

    public static int adventureID, adventureMonsterLV;
    public static int[]? adventureFormationIds;

    /// <summary>Hit points as a fraction, per slot; 0 leaves the slot empty.</summary>
    public static double[]? adventureFormationHPPcts;
    public static C_Item[]? adventureItems;
    public static int adventurePVPType;

    public static int godTowerRoomId, godTowerMonsterLV;
    public static int[]? godTowerFormationIds;
    public static double[]? godTowerFormationHPPcts;
    public static C_Item[]? godTowerItems;
    public static List<int>? godTowerRelics;
    public static bool godTowerIsLast;

    public static int climbTowerID;
    public static List<C_Item>? climbTowerItems;
    public static bool climbTowerShowArrow;
    public static double damageLadderRecordDamage;

    public static int huntID;
    public static List<C_Item>? huntItems;
    public static List<HuntGroup>? huntGroups;
    public static int huntRecordScore;
    public static int[]? huntMonsterIds;

    public static NormalBattleInfo? skyPVEBattleInfo;
    public static int skyPVPID;
    public static int worldMonsterID, worldMonsterLV;
    public static double worldMonsterHpPct;

    /// <summary>1: the boss comes at once.</summary>
    public static int guardWallType;
    public static NormalBattleInfo? guardWallBattleInfo;
    public static int battleFilter;

    /// <summary>Steps per frame, and their number before a pause.</summary>
    public static int battleSpeed, battleSpeedSave;

    /// <summary>Whether the rest of the battle runs at once.</summary>
    public static bool jumping;

    /// <summary>Whether the battle runs without being shown.</summary>
    public static bool onlyLogic;

    /// <summary>Whether the main world's set of formula constants applies, or the other one.</summary>
    public static bool MainWorld => ModeRules.Current.IsMainWorld;

    public static bool SmallDataBattle => ModeRules.Current.HasSmallData;

    static void Reset()
    {
        foreach (var field in typeof(GameData).GetFields())
            field.SetValue(null, field.FieldType.IsValueType ? Activator.CreateInstance(field.FieldType) : null);
        HeroBattleCamp = huntID = battleSpeed = battleSpeedSave = 1;
    }
}
