/*
 * Carries a normal battle's gains to the server and leads it to its defeat or victory screen.
 * PrepareToReport fills reportingGains, which marks a report as in flight until ComfirmReported
 * settles it; wait flags remember what came up in between. Each accepted answer takes up one
 * waiting step, and the next step waits for its own answer. On victory the boss's drop is added to
 * the gains first, then the final report goes out.
 */
namespace Quillmark;

/// <summary>
/// A normal battle tells the server what was gained, one report at a time: whatever comes up meanwhile waits for the answer. Defeat is told
/// after the last gains; victory shows when both the server has answered and the boss's chest has been opened.
/// </summary>
public sealed partial class BattleManager
{
    public void ReportGains()
    {
        if (gains.reportingGains != null)
        {
            lastReportWait = true;
            return;
        }
        accTimeForReport = 0f;
        gains.PrepareToReport();
        BattleScripts.ReportNormalBattleGains(gains.reportingGains!);
    }

    /// <summary>
    /// Settles the report before anything else, because a ReportGains called below would otherwise
    /// only queue itself again. The branches are ranked: defeat already reported, then further
    /// gains, then a waiting defeat, then a waiting victory. A refused result leaves the flags and
    /// the report untouched.
    /// </summary>
    public void ReceiveNormalBattleComfirmGains(int result, bool lvup)
    {
        if (result != 0)
        {
            ShowRefusal(result);
            return;
        }
        gains.ComfirmReported();
        SetPlayerLvExpInfo();
        // Asked after the level info is refreshed, so gains collected during the wait are measured
        // against the new level and may be reported at once.
        var reached = GameData.playerLvExpInfo?.CoverExp(gains.collectingGains.exp) ?? false;
        if (lvup)
            HandleLvUp();

        if (defeatedReport)
            ReceiveDefeatedGains();
        else if (lastReportWait || reached)
        {
            lastReportWait = false;
            ReportGains();
        }
        else if (battleDefeatedWait)
        {
            battleDefeatedWait = false;
            ReportDefeatedGains();
        }
        else if (battleOverWait)
        {
            battleOverWait = false;
            SendNormalBattleOver();
        }
    }

    public void ReportDefeatedGains()
    {
        defeatedReport = true;
        ReportGains();
    }

    public void ReceiveDefeatedGains()
    {
        defeatedReport = false;
        BattleScripts.SendDefeatedNormalBattle(progress / progressNeed * 100);
        Hud?.EndGameForNormalBattle(false, gains.gainedStarNum, gains.reportedGains, null);
    }

    public void RequestBossDropFromServer()
    {
        stopReportGains = true;
        BattleScripts.RequestBossDrop();
    }

    /// <summary>
    /// Clearing bossGEData makes this work once per fallen boss. Leftover pool drops join the given
    /// list, and the pool is emptied so they can't count again. The gains are booked before the
    /// stage is completed, so that the final report contains them.
    /// </summary>
    public void ReceiveBossDropFromServer(List<C_Item> items)
    {
        if (bossGEData is not { } fallen)
        {
            Log.Warning("A boss's drop came when no boss had fallen");
            return;
        }
        bossGEData = null;
        // Both from now on, though the report may have to wait: victory must not show before the last of them.
        waitingChest = waitingServer = true;
        foreach (var group in DropPool ?? [])
            items.AddRange(group.items);
        DropPool = [];
        var drops = new DropGroup(items, -1);
        drops.MergeItems();
        HandleUnitGains(fallen.unitId, fallen.goldNum, fallen.expNum, drops, bossDeadPos, true);
        SendNormalBattleComplete();
    }

    public void SendNormalBattleComplete()
    {
        if (gains.reportingGains == null)
            SendNormalBattleOver();
        else
            battleOverWait = true;
    }

    /// <summary>
    /// Sets waitingServer itself, since ReceiveNormalBattleComplete ignores an answer while it is
    /// down.
    /// </summary>
    public void SendNormalBattleOver()
    {
        waitingServer = true;
        accTimeForReport = 0f;
        gains.PrepareToReport();
        CheckSendRecordPoint();
        SendSkillUse();
        BattleScripts.SendOverNormalBattle(starRemain, gains.reportingGains!);
    }

    public void ReceiveNormalBattleComplete(int result, NormalBattleInfo? info, bool lvup)
    {
        if (result != 0)
        {
            ShowRefusal(result);
            return;
        }
        if (!waitingServer)
        {
            Log.Warning("The answer to a finished stage came when none was awaited");
            return;
        }
        gains.ComfirmReported();
        var stage = GameData.normalBattleInfo!;
        BattleScripts.HandleNormalBattleOver(stage.difficulty, stage.bigStageID, stage.smallStageID, starRemain);
        SetPlayerLvExpInfo();
        if (lvup)
            HandleLvUp();
        // Kept in a field because the chest may be opened later, and the end screen needs the info
        // then.
        tempInfo = info;
        waitingServer = false;
        CheckShowEndGame();
    }

    public void HandleLvUp()
    {
        Log.Info("HandleLvUp");
        TakeUpgrade();
        if (protagonist?.theUnit is { modelPoints: { } points })
            BattleCore.AttachParticleToUnit("level_up", points, SocketName.Root, 5f);
        if (GameData.playerLvExpInfo?.lv == 4)
            BattleTutorialManager.TriggerTutorial(9, null);
    }

    /// <summary>
    /// Does nothing while either flag is up, so whoever lowers one must call it afterwards.
    /// </summary>
    public void CheckShowEndGame()
    {
        if (!waitingChest && !waitingServer)
            Hud?.EndGameForNormalBattle(true, gains.gainedStarNum, gains.reportedGains, tempInfo);
    }

    /// <summary>The report stays in flight: nothing that was gained is lost, and nothing is counted twice.</summary>
    static void ShowRefusal(int result)
    {
        Log.Error($"信息校验失败， reslut = {result}");
        BattleScripts.ShowMessageBox(BattleCore.LocalizationText(644), $"{BattleCore.LocalizationText(645)}， reslut = {result}");
    }
}
