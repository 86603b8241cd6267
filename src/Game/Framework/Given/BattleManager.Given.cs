namespace Quillmark;

public sealed partial class BattleManager
{
    public static BattleManager? instance => _instance;

    // What waits for the report on its way, and what the victory waits for.

    public bool defeatedReport => tellsDefeat;
    public bool battleOverWait => (toTell & StageNews.Victory) != 0;
    public bool battleDefeatedWait => (toTell & StageNews.Defeat) != 0;
    public bool lastReportWait => (toTell & StageNews.Gains) != 0;
    public bool waitingServer => (victoryAwaits & StageNews.Victory) != 0;
    public bool waitingChest => (victoryAwaits & StageNews.Chest) != 0;

    /// <summary>A script's numbers don't say whether they are whole ones: those from 0 to 1 are a chance, others that are whole stay so.</summary>
    public double RandomRange(double min, double max) => (min, max) != (0, 1) && double.IsInteger(min) && double.IsInteger(max)
        ? RandomRange((int)min, (int)max) : RandomRange((float)min, (float)max);

    // Each mode's own way into its battle. Its row says all that differs.

    public void InitForNormalBattle() => SetUp();
    public void InitForHardBattle() => SetUp();
    public void InitForHeroBattle() => SetUp();
    public void InitForAdventureBattle() => SetUp();
    public void InitForAdventurePVPBattle() => SetUp();
    public void InitForGodTowerBattle() => SetUp();
    public void InitForClimbTowerBattle() => SetUp();
    public void InitForDamageLadderBattle() => SetUp();
    public void InitForHuntBattle() => SetUp();
    public void InitForGuildHuntBattle() => SetUp();
    public void InitForSkyPVEBattle() => SetUp();
    public void InitForSkyPVPBattle() => SetUp();
    public void InitForWorldPVEBattle() => SetUp();
    public void InitForGuardWallBattle() => SetUp();
    public void InitForGuildBattle() => SetUp();

    /// <summary>By hit points, or by the share that is left.</summary>
    public BattleUnit? GetTheWeakestUnit(int camp, bool isPCT, bool ignoreWall, bool ignoreOnWall)
    {
        var (weakest, least) = (default(BattleUnit), double.MaxValue);
        foreach (var unit in unitList)
            if (!unit.prepareing && IsMeant(unit, camp, ignoreWall, ignoreOnWall) && Life(unit, isPCT) is var life && life < least)
                (weakest, least) = (unit, life);
        return weakest;
    }
}
