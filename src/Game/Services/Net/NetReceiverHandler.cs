namespace Quillmark;

/// <summary>
/// Takes the server's answers from the scripts. A result goes to the running battle; if there is none, the result is logged and dropped.
/// A list that is null counts as empty.
/// </summary>
public static class NetReceiverHandler
{
    public static void HandleNormalBattleComplete(int result, NormalBattleInfo? info, bool lvup) =>
        Battle?.ReceiveNormalBattleComplete(result, info, lvup);

    public static void HandleNormalBattleComfirmGains(int result, bool lvup) => Battle?.ReceiveNormalBattleComfirmGains(result, lvup);
    public static void HandleNormalBattleRequstGains() => Battle?.ReportGains();

    /// <summary>Adds items that the enemies to come will drop.</summary>
    public static void HandleNormalBattleDropItem(C_Item[]? items, int monsterType) =>
        (GameData.normalBattleDropPool ??= []).Add(new DropGroup([.. items ?? []], monsterType));

    public static void HandleNormalBattleBossDrop(C_Item[]? items) => Battle?.ReceiveBossDropFromServer([.. items ?? []]);
    public static void HandleEquipLvUped() => Battle?.ReceiveEquipLvUped();
    public static void HandleHeroLvUped() => Battle?.ReceiveHeroLvUped();
    public static void HandleTreasureLvUped() => Battle?.ReceiveTreasureLvUped();
    public static void HandleFairyLvUped() => Battle?.ReceiveFairyLvUped();

    public static void HandleHardBattleEnd() => Battle?.ReceiveHardBattleEnd();

    public static void HandleHeroBattleEnd(int result, int rankNew, int rankRaise, C_Item[]? items) =>
        Battle?.ReceiveHeroBattleEnd(result, rankNew, rankRaise, items ?? []);

    public static void HandlePeakHardBattleEnd() => Battle?.ReceivePeakHardBattleEnd();

    public static void HandlePeakHeroBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        C_Item[]? items) =>
        Battle?.ReceivePeakHeroBattleEnd(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items ?? []);

    public static void HandleAdventureBattleEnd() => Battle?.ReceiveAdventureBattleEnd();
    public static void HandleAdventurePVPBattleEnd(C_Item[]? items) => Battle?.ReceiveAdventurePVPBattleEnd(items ?? []);

    public static void HandleGodTowerBattleEnd(C_Item[]? items, int[]? relics, C_Item[]? allItems, bool isLast) =>
        Battle?.ReceiveGodTowerBattleEnd(items ?? [], [.. relics ?? []], allItems ?? [], isLast);

    public static void HandleClimbTowerBattleEnd() => Battle?.ReceiveClimbTowerBattleEnd();

    public static void HandleDamageLadderBattleEnd(double damage, bool isNewRecord, int rank, int rankRaise) =>
        Battle?.ReceiveDamageLadderBattleEnd(damage, isNewRecord, rank, rankRaise);

    public static void HandleHuntBattleEnd() => Battle?.ReceiveHuntBattleEnd();
    public static void HandleGuildHuntBattleEnd(C_Item[]? items) => Battle?.ReceiveGuildHuntBattleEnd([.. items ?? []]);
    public static void ReceiveSkyPVEBattleEnd(C_Item[]? items) => Battle?.ReceiveSkyPVEBattleEnd([.. items ?? []]);

    public static void ReceiveSkyPVPBattleEnd(int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        C_Item[]? items) =>
        Battle?.ReceiveSkyPVPBattleEnd(scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, [.. items ?? []]);

    public static void ReceiveWorldPVEBattleEnd(int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise) =>
        Battle?.ReceiveWorldPVEBattleEnd(scoreBefore, scoreDelta, scoreTBefore, scoreTDelta, progressBefore, progressRaise);

    public static void ReceiveWorldPVPBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        C_Item[]? items) =>
        Battle?.ReceiveWorldPVPBattleEnd(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items ?? []);

    public static void ReceiveGuardWallBattleEnd() => Battle?.ReceiveGuardWallBattleEnd();
    public static void ReceiveGuildBattleEnd() => Battle?.ReceiveGuildBattleEnd();

    public static void HandleFunctionUnlock(int id) => BattleUIManager.Instance?.UpdateStrengthenBtnUnlockInfos(id);
    public static void HandleManualNew() => BattleUIManager.Instance?.SetManualNew();
    public static void SetBarrages(BarrageData[] datas) => BarrageManager.SetBarrages(datas);
    public static void AddBarrage(BarrageData data) => BarrageManager.AddBarrage(data);

    static BattleManager? Battle
    {
        get
        {
            if (BattleManager.Instance.Exists())
                return BattleManager.Instance;
            Log.Warning("A battle's result came when no battle was running");
            return null;
        }
    }
}
