namespace Quillmark;

/// <summary>
/// How each mode ends: once, with a report to the scripts; the answer, whenever it comes, opens the result screen. The arena leaves two seconds
/// for the last blow. A replay shows the stored result and reports nothing.
/// </summary>
public sealed partial class BattleManager
{
    bool answered;

    /// <summary>In the arena a side without units has lost.</summary>
    public bool CheckHeroBattleEnd(int camp)
    {
        if (ended)
            return true;
        if (campUnitsDic[camp].Count > 0)
            return false;
        var win = camp != myCamp;
        CountStars(win);
        Rules.End!(this, win, 2f);
        return true;
    }

    public void SendHardBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendHardBattleEnd2);
    public void SendPeakHardBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendPeakHardBattleEnd2);
    public void SendHeroBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendHeroBattleEnd2);
    public void SendPeakHeroBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendPeakHeroBattleEnd2);
    public void SendWorldPVPBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendWorldPVPBattleEnd2);
    public void SendAdventureBattleEnd(bool win, float delayTime) =>
        EndAfter(win || HasLoneEnemyFallen, delayTime, SendAdventureBattleEnd2);
    public void SendAdventurePVPBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendAdventurePVPBattleEnd2);
    public void SendGodTowerBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendGodTowerBattleEnd2);

    public void SendHardBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.HardStageBattleEnd(win ? 0 : 1, gains.gainedStarNum);
        else
            ReceiveHardBattleEnd();
    }

    public void SendPeakHardBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.PeakHardBattleEnd(win ? 0 : 1, gains.gainedStarNum);
        else
            ReceivePeakHardBattleEnd();
    }

    public void SendHeroBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.AreaBattleResult(win);
        else
            ReceiveHeroBattleEnd(GameData.heroResult, GameData.heroRankNew, GameData.heroRankRaise, GameData.heroItems ?? []);
    }

    public void SendPeakHeroBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.PeakHeroBattleEnd(win);
        else
            ReceivePeakHeroBattleEnd(GameData.heroResult, GameData.peakScoreBefore, GameData.peakScoreDelta, GameData.peakRankBefore,
                GameData.peakRankRaise, GameData.heroItems ?? []);
    }

    public void SendWorldPVPBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.WorldPVPBattleEnd(win);
        else
            ReceiveWorldPVPBattleEnd(GameData.heroResult, GameData.peakScoreBefore, GameData.peakScoreDelta, GameData.peakRankBefore,
                GameData.peakRankRaise, GameData.heroItems ?? []);
    }

    public void SendAdventureBattleEnd2(bool win)
    {
        KeepHPPcts(18);
        if (advantureBossIndex >= 1)
            remainHPPcts[advantureBossIndex] = boss?.HPPct ?? 0;
        win |= HasLoneEnemyFallen;
        if (MustReport(win))
            BattleScripts.AdventureBattleResult(GameData.adventureFormationIds ?? [], remainHPPcts, win);
        else
            ReceiveAdventureBattleEnd();
    }

    public void SendAdventurePVPBattleEnd2(bool win)
    {
        KeepHPPcts(18);
        if (MustReport(win))
            BattleScripts.AdventurePVPBattleResult(GameData.adventureFormationIds ?? [], remainHPPcts, win);
        else
            ReceiveAdventurePVPBattleEnd(GameData.adventureItems ?? []);
    }

    public void SendGodTowerBattleEnd2(bool win)
    {
        KeepHPPcts(10);
        remainHPPcts[9] = boss?.HPPct ?? 0;
        if (MustReport(win))
            BattleScripts.GodTowerBattleResult(GameData.godTowerRoomId, GameData.godTowerFormationIds ?? [], remainHPPcts, win);
        else
            ReceiveGodTowerBattleEnd(GameData.heroItems ?? [], GameData.godTowerRelics ?? [], GameData.godTowerItems ?? [],
                GameData.godTowerIsLast);
    }

    public void SendClimbTowerBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.AbyssBattleResult(win);
    }

    public void SendHuntBattleEnd(bool win)
    {
        if (EndNow(win, pose: false))
            BattleScripts.HuntBattleResult(win);
    }

    public void SendSkyPVEBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.SkyPVEBattleEnd(win);
    }

    public void SendSkyPVPBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.SkyPVPBattleEnd(win);
    }

    public void SendWorldPVEBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.WorldPVEBattleEnd(win, boss?.HPPct ?? GameData.worldMonsterHpPct);
    }

    public void SendGardWallBattleEnd(bool win)
    {
        if (!EndNow(win, pose: win))
            return;
        SendSkillUse();
        BattleScripts.GuardWallBattleEnd(win, starRemain, progress);
    }

    public void SendGuildBattleEnd()
    {
        if (EndNow(true, pose: true))
            BattleScripts.GuildBattleEnd();
    }

    public void SendDamageLadderBattleEnd()
    {
        if (EndNow(true, pose: false))
            BattleScripts.DamageLadderEnd(GetTotalDamage(true));
    }

    public void SendGuildHuntBattleEnd()
    {
        if (EndNow(true, pose: false))
            BattleScripts.GuildHuntBattleEnd(GameData.huntID, huntKillMonsters);
    }

    public void ReceiveHardBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForHardBattle(winTemp, gains.gainedStarNum, gains.collectingGains);
    }

    public void ReceivePeakHardBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForPeakHardBattle(winTemp, gains.gainedStarNum, gains.gainedStarState, gains.collectingGains);
    }

    public void ReceiveHeroBattleEnd(int result, int rankNew, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        (GameData.heroResult, GameData.heroRankNew, GameData.heroRankRaise, GameData.heroItems) = (result, rankNew, rankRaise, items);
        Hud?.EndGameForHeroBattle(winTemp, result, rankNew, rankRaise, GainsOf(items));
    }

    public void ReceivePeakHeroBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        KeepPeakResult(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items);
        Hud?.EndGameForPeakHeroBattle(winTemp, result, scoreBefore, scoreDelta, rankBefore, rankRaise, GainsOf(items));
    }

    public void ReceiveWorldPVPBattleEnd(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        KeepPeakResult(result, scoreBefore, scoreDelta, rankBefore, rankRaise, items);
        Hud?.EndGameForWorldPVPBattle(winTemp, result, scoreBefore, scoreDelta, rankBefore, rankRaise, GainsOf(items));
    }

    public void ReceiveAdventureBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForAdventureBattle(winTemp, HeroPcts(winTemp ? 0 : 9, remainHPPcts), gains.collectingGains);
    }

    public void ReceiveAdventurePVPBattleEnd(C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        GameData.adventureItems = items;
        var pcts = GameData.adventurePVPType != 0 ? GameData.adventureFormationHPPcts ?? [] : remainHPPcts;
        Hud?.EndGameForAdventurePVPBattle(winTemp, HeroPcts(0, pcts), GainsOf(items));
    }

    public void ReceiveGodTowerBattleEnd(C_Item[] items, List<int> relics, C_Item[] allItems, bool isLast)
    {
        if (!TakeAnswer())
            return;
        (GameData.godTowerRelics, GameData.heroItems, GameData.godTowerItems, GameData.godTowerIsLast) = (relics, items, allItems, isLast);
        Hud?.EndGameForGodTowerBattle(winTemp, HeroPcts(winTemp ? 0 : 9, remainHPPcts), GainsOf(items), relics, [.. allItems], isLast);
    }

    public void ReceiveClimbTowerBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForClimbTowerBattle(winTemp, gains.collectingGains);
    }

    public void ReceiveHuntBattleEnd() => ReceiveClimbTowerBattleEnd();

    public void ReceiveSkyPVEBattleEnd(List<C_Item> items)
    {
        if (TakeAnswer())
            Hud?.EndGameForSkyPVEBattle(winTemp, items);
    }

    public void ReceiveSkyPVPBattleEnd(int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2, List<C_Item> items)
    {
        if (TakeAnswer())
            Hud?.EndGameForSkyPVPBattle(winTemp, scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, items);
    }

    public void ReceiveWorldPVEBattleEnd(int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise)
    {
        if (TakeAnswer())
            Hud?.EndGameForWorldPVEBattle(winTemp, scoreBefore, scoreDelta, scoreTBefore, scoreTDelta, progressBefore, progressRaise);
    }

    public void ReceiveGuardWallBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForGuardWallBattle(winTemp);
    }

    public void ReceiveGuildBattleEnd()
    {
        if (TakeAnswer())
            Hud?.EndGameForGuildBattle();
    }

    public void ReceiveDamageLadderBattleEnd(double damage, bool isNewRecord, int rank, int rankRaise)
    {
        if (TakeAnswer())
            Hud?.EndGameForDamageLadderBattle(damage, isNewRecord, rank, rankRaise);
    }

    public void ReceiveGuildHuntBattleEnd(List<C_Item> items)
    {
        if (!TakeAnswer())
            return;
        Log.Info("ReceiveGuildHuntBattleEnd!");
        Hud?.EndGameForGuildHuntBattle(huntScore, items);
    }

    public void SetAnimationVictory()
    {
        foreach (var unit in GetUnitsByCamp(myCamp, true, true, false))
            unit.ChangeCurrentState(UnitState.Win, -1, false);
    }

    public void CheckSendRecordPoint()
    {
        if (!GameData.battleSended)
            SendBattleRecordData();
    }

    public void SendBattleRecordData()
    {
        if (BattleRecord.PutInRecordData(out var damages, out var recovers, out var kills) == 0)
            return;
        BattleScripts.SendBattleRecordData(damages, recovers, kills);
        BattleRecord.ClearRecordData(true);
    }

    public void SendSkillUse()
    {
        var units = heros.OfType<BattleUnit>().ToList();
        if (boss != null)
            units.Add(boss);
        BattleScripts.SendSkillUse(units, protagonist?.magicCards ?? []);
    }

    public double GetTotalDamage(bool myCamp)
    {
        var sum = 0.0;
        foreach (var unit in allUnitList)
            if (unit.camp == this.myCamp == myCamp)
                sum += unit.record.causeDamageTotal;
        return sum;
    }

    /// <summary>Null when the wall didn't fall to a unit.</summary>
    public BattleUnit? GetWallDestroyer() => wall?.record.beKilledList.FirstOrDefault();

    public BattleUnit? GetDamageMaker(bool myCamp) => BattleRecord.damageMaker[CampOf(myCamp) - 1];
    public BattleUnit? GetDamageSuffer(bool myCamp) => BattleRecord.damageSuffer[CampOf(myCamp) - 1];
    public BattleUnit? GetRecoverMaker(bool myCamp) => BattleRecord.recoverMaker[CampOf(myCamp) - 1];

    static IBattleUIManager? Hud => BattleUIManager.Instance;

    int CampOf(bool mine) => mine ? myCamp : enemyCamp;

    void CountStars(bool win)
    {
        if (!win)
        {
            gains.gainedStarNum = 0;
            return;
        }
        var fallen = heros.Count(hero => hero != null && hero.camp == myCamp && hero.currentState == UnitState.Dead);
        if (GameData.BattleMode == BattleMode.Hard)
            gains.gainedStarNum = Math.Max(3 - fallen, 1);
        if (GameData.BattleMode != BattleMode.PeakHard)
            return;
        gains.gainedStarState =
            [true, BattleConst.HeroBattleTime - battleRestTime <= GameData.peakHardCostTime, fallen <= GameData.peakHardDeadNum];
        gains.gainedStarNum = gains.gainedStarState.Count(static won => won);
    }

    /// <summary>With nothing left he has lost, whoever's time ran out and whoever fell with him.</summary>
    bool HasLoneEnemyFallen => advantureBossIndex >= 1 && (boss?.HPPct ?? 0) <= 0;

    void EndAfter(bool win, float delayTime, Action<bool> report)
    {
        if (ended)
            return;
        ended = true;
        answered = false;
        winTemp = win;
        if (win)
            SetAnimationVictory();
        if (GameData.jumping)
            report(win);
        else
            BattleTimerManager.Instance.SetTimer(new ActionTI<bool>(delayTime, report, win));
    }

    /// <summary>False for a replay, whose result is known.</summary>
    bool MustReport(bool win)
    {
        winTemp = win;
        if (GameData.battleSended)
            return false;
        CheckSendRecordPoint();
        SendSkillUse();
        return true;
    }

    /// <summary>False when the battle has ended before.</summary>
    bool EndNow(bool win, bool pose)
    {
        if (ended)
            return false;
        ended = true;
        answered = false;
        if (pose)
            SetAnimationVictory();
        CheckSendRecordPoint();
        winTemp = win;
        return true;
    }

    /// <summary>One result screen for one end: whatever else arrives is told and dropped.</summary>
    bool TakeAnswer()
    {
        if (ended && !answered)
            return answered = true;
        Log.Warning($"A result for {GameData.BattleMode} came when none was awaited");
        return false;
    }

    static void KeepPeakResult(int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, C_Item[] items)
    {
        (GameData.heroResult, GameData.heroItems) = (result, items);
        (GameData.peakScoreBefore, GameData.peakScoreDelta) = (scoreBefore, scoreDelta);
        (GameData.peakRankBefore, GameData.peakRankRaise) = (rankBefore, rankRaise);
    }

    static BattleGainData GainsOf(C_Item[] items)
    {
        var result = new BattleGainData();
        foreach (var item in items)
            result.AddDrop(item);
        return result;
    }

    void KeepHPPcts(int count)
    {
        remainHPPcts = new double[count];
        for (var i = 0; i < Math.Min(count, heros.Length); i++)
            remainHPPcts[i] = heros[i]?.HPPct ?? 0;
    }

    List<(BattleUnit, double)> HeroPcts(int first, double[] pcts)
    {
        var pairs = new List<(BattleUnit, double)>();
        for (var i = first; i < Math.Min(first + 9, pcts.Length); i++)
            if (i < heros.Length && heros[i] is { } hero)
                pairs.Add((hero, pcts[i]));
        return pairs;
    }
}
