namespace Quillmark;

// What the ways into a battle share. Each stands with its mode, in Battle/Modes: it tells the next battle what it is about.
public sealed partial class LoadingManager
{
    /// <summary>Filters of the screen, as the scripts know them.</summary>
    const int NoFilter = 0, SkyFilter = 4;

    static string MapOfStage(int bigStage) => Util.TableText("StageBigConfig", bigStage, "map");

    void Start(BattleMode mode, string? map, int? filter, CustomLoading? cl)
    {
        (GameData.BattleMode, GameData.battleSceneName) = (mode, map);
        GameData.battleFilter = filter ?? GameData.battleFilter;
        StartLoadBattleSceneByName(map ?? "", null, cl);
    }
}
