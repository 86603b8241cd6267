namespace Quillmark;

public sealed partial class BattleManager
{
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
