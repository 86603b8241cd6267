namespace Quillmark;

// The eighteen ways into a battle: each tells the next battle what it is about and loads its scene.
public sealed partial class LoadingManager
{
    const int HeroSlots = 18;

    /// <summary>Filters of the screen, as the scripts know them.</summary>
    const int NoFilter = 0, SkyFilter = 4;

    public void StartNormalBattle(NormalBattleInfo info, CustomLoading? cl = null)
    {
        GameData.normalBattleDropPool = [];
        GameData.normalBattleInfo = info;
        var map = MapOfStage(info.bigStageID);
        Util.Log(map);
        Start(BattleMode.Normal, map, NoFilter, cl);
    }

    /// <summary>The scripts fill the record themselves.</summary>
    public void StartNormalBattle(ScriptTable info, CustomLoading? cl = null)
    {
        var map = MapOfStage(info.Get<int>("bigStageID"));
        Util.CallLuaFunction("GameData.SetNormalBattleInfo", info, map);
        StartLoadBattleSceneByName(map, null, cl);
    }

    public void StartHardBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        SetHard(id, items);
        Start(BattleMode.Hard, MapOfStage(Util.TableInt("StageChallengeConfig", id, "bigStageId")), NoFilter, cl);
    }

    public void StartPeakHardBattle(int id, C_Item[] items, float costTime, int deadNum, CustomLoading? cl = null)
    {
        SetHard(id, items);
        (GameData.peakHardCostTime, GameData.peakHardDeadNum) = (costTime, deadNum);
        Start(BattleMode.PeakHard, MapOfStage(Util.TableInt("PeakHardChallengeConfig", id, "bigStageId")), NoFilter, cl);
    }

    public void StartHeroBattle(int randomSeed, int myCamp, ScriptTable heroDatas, CustomLoading? cl = null)
    {
        var heroes = new UnitData?[HeroSlots];
        for (var i = 0; i < HeroSlots; i++)
            heroes[i] = heroDatas.Get<UnitData>(i + 1);
        SetHeroes(randomSeed, myCamp, heroes);
        (GameData.battleSceneName, GameData.battleFilter) = ("Map_Arena", NoFilter);
        StartHeroBattle(cl);
    }

    /// <summary>As the scripts have filled the record.</summary>
    public void StartHeroBattle(CustomLoading? cl = null) => Start(BattleMode.Hero, GameData.battleSceneName, null, cl);

    public void StartPeakHeroBattle(int randomSeed, int myCamp, UnitData?[] heroDatas, string map, CustomLoading? cl = null)
    {
        SetHeroes(randomSeed, myCamp, heroDatas);
        Start(BattleMode.PeakHero, map, NoFilter, cl);
    }

    public void StartWorldPVPBattle(int randomSeed, int myCamp, UnitData?[] heroDatas, int filter, string map, CustomLoading? cl = null)
    {
        SetHeroes(randomSeed, myCamp, heroDatas);
        Start(BattleMode.WorldPVP, map, filter, cl);
    }

    public void StartAdventureBattle(int id, int monsterLV, string map, int[] formationIds, double[] formationHPPcts, C_Item[] items,
        CustomLoading? cl = null)
    {
        (GameData.adventureID, GameData.adventureMonsterLV) = (id, monsterLV);
        (GameData.adventureFormationIds, GameData.adventureFormationHPPcts, GameData.adventureItems) = (formationIds, formationHPPcts,
            items);
        Start(BattleMode.Adventure, map, NoFilter, cl);
    }

    public void StartAdventurePVPBattle(int id, int pvpType, double[] formationHPPcts, UnitData?[] heroDatas, string map,
        CustomLoading? cl = null)
    {
        (GameData.adventureID, GameData.adventurePVPType, GameData.HeroBattleCamp) = (id, pvpType, 1);
        (GameData.heroDatas, GameData.adventureFormationHPPcts) = (heroDatas, formationHPPcts);
        Start(BattleMode.AdventurePVP, map, null, cl);
    }

    public void StartGodTowerBattle(int roomId, int monsterLV, string map, int[] formationIds, double[] formationHPPcts,
        CustomLoading? cl = null)
    {
        (GameData.godTowerRoomId, GameData.godTowerMonsterLV) = (roomId, monsterLV);
        (GameData.godTowerFormationIds, GameData.godTowerFormationHPPcts, GameData.hardItems) = (formationIds, formationHPPcts, []);
        Start(BattleMode.GodTower, map, NoFilter, cl);
    }

    public void StartClimbTowerBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        ShowArrowUnlessRetry();
        (GameData.climbTowerID, GameData.climbTowerItems) = (id, [.. items]);
        Start(BattleMode.ClimbTower, "Map_Abyss", NoFilter, cl);
    }

    public void StartDamageLadderBattle(double recordDamage, double rewardNeedDamage, CustomLoading? cl = null)
    {
        GameData.damageLadderRecordDamage = recordDamage;
        Start(BattleMode.DamageLadder, "Stage015", NoFilter, cl);
    }

    public void StartHuntBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        (GameData.huntID, GameData.huntItems) = (id, [.. items]);
        Start(BattleMode.Hunt, "Stage002", NoFilter, cl);
    }

    public void StartGuildHuntBattle(int id, string map, CustomLoading? cl = null)
    {
        GameData.huntID = id;
        Start(BattleMode.GuildHunt, map, NoFilter, cl);
    }

    public void StartSkyPVEBattle(NormalBattleInfo info, CustomLoading? cl = null)
    {
        ShowArrowUnlessRetry();
        GameData.skyPVEBattleInfo = info;
        Start(BattleMode.SkyPVE, Util.TableText("SkyStageBigConfig", info.bigStageID, "map"), SkyFilter, cl);
    }

    public void StartSkyPVPBattle(int id, string map, CustomLoading? cl = null)
    {
        ShowArrowUnlessRetry();
        GameData.skyPVPID = id;
        Start(BattleMode.SkyPVP, map, SkyFilter, cl);
    }

    public void StartWorldPVEBattle(int monsterID, int monsterLV, double monsterHpPct, int filter, string map, CustomLoading? cl = null)
    {
        (GameData.worldMonsterID, GameData.worldMonsterLV, GameData.worldMonsterHpPct) = (monsterID, monsterLV, monsterHpPct);
        Start(BattleMode.WorldPVE, map, filter, cl);
    }

    public void StartGuardWallBattle(NormalBattleInfo info, int smallType, int filter, CustomLoading? cl = null)
    {
        (GameData.guardWallBattleInfo, GameData.guardWallType) = (info, smallType);
        Start(BattleMode.GuardWall, MapOfStage(Util.TableInt("FestivalStageConfig", info.smallStageID, "map")), filter, cl);
    }

    public void StartGuildBattle(int monsterID, int monsterLV, int filter, string map, CustomLoading? cl = null)
    {
        (GameData.worldMonsterID, GameData.worldMonsterLV) = (monsterID, monsterLV);
        Start(BattleMode.Guild, map, filter, cl);
    }

    static string MapOfStage(int bigStage) => Util.TableText("StageBigConfig", bigStage, "map");

    /// <summary>The arrow guides those who come from the town, not those who try again.</summary>
    static void ShowArrowUnlessRetry() => GameData.climbTowerShowArrow = CurrentScene != SceneType.BattleScene;

    static void SetHard(int id, C_Item[] items) =>
        (GameData.randomSeed, GameData.hardStageID, GameData.hardItems) = ((int)(Clock.RealTime * 100f) % 1000, id, [.. items]);

    static void SetHeroes(int randomSeed, int myCamp, UnitData?[] heroDatas) =>
        (GameData.randomSeed, GameData.HeroBattleCamp, GameData.heroDatas) = (randomSeed, myCamp, heroDatas);

    void Start(BattleMode mode, string? map, int? filter, CustomLoading? cl)
    {
        (GameData.BattleMode, GameData.battleSceneName) = (mode, map);
        GameData.battleFilter = filter ?? GameData.battleFilter;
        StartLoadBattleSceneByName(map ?? "", null, cl);
    }
}
