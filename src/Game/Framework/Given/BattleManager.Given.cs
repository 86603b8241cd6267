namespace Quillmark;

public sealed partial class BattleManager
{
    public static BattleManager? instance => _instance;

    // What is to be told after the report that is on its way, and which answers the victory waits for.

    public bool defeatedReport => tellsDefeat;
    public bool battleOverWait => (toTell & StageNews.Victory) != 0;
    public bool battleDefeatedWait => (toTell & StageNews.Defeat) != 0;
    public bool lastReportWait => (toTell & StageNews.Gains) != 0;
    public bool waitingServer => (victoryAwaits & StageNews.Victory) != 0;
    public bool waitingChest => (victoryAwaits & StageNews.Chest) != 0;

    /// <summary>Scripts have no integers: the limits 0 and 1 are for a chance, other whole limits give a whole number.</summary>
    public double RandomRange(double min, double max) => (min, max) != (0, 1) && double.IsInteger(min) && double.IsInteger(max)
        ? RandomRange((int)min, (int)max) : RandomRange((float)min, (float)max);

    // The modes' entry points into a battle. All do the same, as the mode's row says what differs.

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

    /// <summary>Returns the unit with the fewest hit points, or with isPCT the smallest share of its hit points.</summary>
    public BattleUnit? GetTheWeakestUnit(int camp, bool isPCT, bool ignoreWall, bool ignoreOnWall)
    {
        var (weakest, least) = (default(BattleUnit), double.MaxValue);
        foreach (var unit in unitList)
            if (!unit.prepareing && IsMeant(unit, camp, ignoreWall, ignoreOnWall) && Life(unit, isPCT) is var life && life < least)
                (weakest, least) = (unit, life);
        return weakest;
    }
}
