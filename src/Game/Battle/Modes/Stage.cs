namespace Quillmark;

/// <summary>Reports that a stage has to send to the server, and events that its victory screen waits for.</summary>
[Flags]
public enum StageNews { None = 0, Gains = 1, Defeat = 2, Victory = 4, Chest = 8 }

/// <summary>
/// The campaign: waves of monsters come until progress is full, then the boss. The boss fight lasts 90 seconds, and stars are lost on the
/// way. Gains are reported to the server one report at a time; what comes up meanwhile waits for the answer.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules NormalRow = new()
    {
        Mode = BattleMode.Normal,
        IsCampaign = true,
        Stage = static () => GameData.normalBattleInfo,
        ShowStage = static hud => hud.SetNormalStageName(),
        MonsterData = static b => b.ApplyMonsterData(),
        Groups = static b => b.SetMonsterGroup(),
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, true);
            b.SetHero1(true, -1f);
        },
        ScattersDebut = true,
        Clocks =
        [
            static b => b.UpdateNormalBattleTime(), static b => b.UpdateReportTimeInfo(), static b => b.UpdateSummonBossInfo(),
            static b => b.UpdateBossTimeInfo(), static b => b.UpdateSummonInfo(),
        ],
        KillsGiveGains = true,
        Death = static (b, unit) =>
        {
            if (unit == b.wall)
            {
                BattleTutorialManager.On(LessonMoment.WallFalls);
                b.NormalBattleDefeated();
            }
            if (unit == b.boss)
                BattleTutorialManager.On(LessonMoment.BossFalls, b.BossBeated);
        },
        DeathsGiveProgress = true,
        Layout = HudLayout.Commander,
        Control = CommanderControl.Shoot,
        BackTo = 1,
        Again = static loader => loader.StartNormalBattle(GameData.normalBattleInfo!),
        GiveUp = static b =>
        {
            Scripts.Tell("Game.SetSenceState", false);
            b.NormalBattleDefeated();
        },
    };

    public float accTimeForReport, reportInterval = 20f;
    public bool stopReportGains;

    /// <summary>The fallen boss, kept until the server has sent his drops.</summary>
    public UnitGEData? bossGEData;
    public Vector3 bossDeadPos;

    /// <summary>The stage that follows this one.</summary>
    public NormalBattleInfo? tempInfo;

    /// <summary>Reports that wait for the current one. They are sent in this order: gains, defeat, victory.</summary>
    StageNews toTell;

    /// <summary>Whether the current report is the last one of a lost stage.</summary>
    bool tellsDefeat;

    /// <summary>What the victory screen still waits for: the server's answer, the boss's chest, or both.</summary>
    StageNews victoryAwaits;

    public void UpdateNormalBattleTime()
    {
        battleRestTime += BattleConst.deltaTime2;
        if (boss == null && JustPassed(battleRestTime, 2f))
            BattleTutorialManager.On(LessonMoment.Underway);
    }

    public void ApplyMonsterData()
    {
        var stage = GameData.normalBattleInfo!;
        monsterLV = BattleScripts.Int("StageDifficultyConfig", stage.difficulty, "monsterLevelPlus")
            + BattleScripts.Int("StageBigConfig", stage.bigStageID, "monsterLevelPlus")
            + BattleScripts.Int("StageSmallConfig", stage.smallStageID, "monsterLevel");
        UpdateMonsterData("");
    }

    public void NormalBattleDefeated()
    {
        if (ended)
            return;
        ended = true;
        if (gains.reportingGains == null)
            ReportDefeatedGains();
        else
            toTell |= StageNews.Defeat;
    }

    public void BossBeated()
    {
        if (ended)
            return;
        ended = true;
        KillAllSmallMonster(false);
        checkUnitDead2 = true;
        summonTrigger = false;
        startTiming = false;
        gains.gainedStarNum = starRemain;
        bossDeadPos = boss?.position ?? centerPosition;
        bossGEData = new UnitGEData(boss?.armyID ?? 0, boss?.goldNum ?? 0, boss?.expNum ?? 0);
        RequestBossDropFromServer();
        SetAnimationVictory();
    }

    public void StartNextStage(NormalBattleInfo info)
    {
        BattleScripts.PlayMusic(Rules.Music);
        (boss, formerBosses) = (null, []);
        ForgetEnemies();
        HoldCannon(false);
        ended = false;
        (battleRestTime, stageBegan) = (0f, fixedNum);
        gains.RecordGains(GameData.normalBattleInfo!.smallStageID);
        BattleRecord.ClearRecordData(false);
        GameData.normalBattleInfo = info;
        ApplyMonsterData();
        SetMonsterGroup();
        SetLight();
        stopReportGains = false;
        summonTrigger = true;
        StartProgress(info);
        BattleUI?.StartNextStage();
        events.Raise(Ev.LeaveBossBattle);
        foreach (var hero in heros)
            hero?.Forgive();
        RefreshNormalBattleState();
        BattleScripts.OnBattleNextStage();
    }

    /// <summary>Removes what is left of the last stage's enemies: their debuffs on the player's side, the dead, and their skills.</summary>
    void ForgetEnemies()
    {
        foreach (var own in allUnitList.FindAll(unit => unit.camp == myCamp))
            foreach (var curse in own.buffManager.buffList.FindAll(buff => buff.source?.camp == enemyCamp))
                own.RemoveBuff(curse);
        foreach (var enemy in allUnitList.FindAll(unit => unit.camp == enemyCamp && unit.IsDead))
        {
            enemy.ClearSkills();
            enemy.deathStay = false;
            // A unit that has turned into another isn't among the dead and has no model.
            if (RemoveDeadUnit(enemy) || enemy.gameObject == null)
                RemoveFromAllUnitList(enemy);
        }
    }

    public void UpdateReportTimeInfo()
    {
        if (stopReportGains)
            return;
        accTimeForReport += BattleConst.deltaTime2;
        if (accTimeForReport >= reportInterval)
            ReportGains();
    }

    public void ReportGains()
    {
        if (gains.reportingGains != null)
        {
            toTell |= StageNews.Gains;
            return;
        }
        accTimeForReport = 0f;
        gains.PrepareToReport();
        BattleScripts.ReportNormalBattleGains(gains.reportingGains!);
    }

    public void ReceiveNormalBattleComfirmGains(int result, bool lvup)
    {
        if (result != 0)
        {
            ShowRefusal(result);
            return;
        }
        gains.ComfirmReported();
        SetPlayerLvExpInfo();
        var reached = GameData.playerLvExpInfo?.CoverExp(gains.collectingGains.exp) ?? false;
        if (lvup)
            HandleLvUp();

        if (tellsDefeat)
            ReceiveDefeatedGains();
        else if (reached | TakeNews(StageNews.Gains))
            ReportGains();
        else if (TakeNews(StageNews.Defeat))
            ReportDefeatedGains();
        else if (TakeNews(StageNews.Victory))
            SendNormalBattleOver();
    }

    bool TakeNews(StageNews news)
    {
        var isThere = (toTell & news) != 0;
        toTell &= ~news;
        return isThere;
    }

    public void ReportDefeatedGains()
    {
        tellsDefeat = true;
        ReportGains();
    }

    public void ReceiveDefeatedGains()
    {
        tellsDefeat = false;
        BattleScripts.SendDefeatedNormalBattle(progress / progressNeed * 100);
        BattleUI?.EndGameForNormalBattle(false, gains.gainedStarNum, gains.reportedGains, null);
    }

    public void RequestBossDropFromServer()
    {
        stopReportGains = true;
        BattleScripts.RequestBossDrop();
    }

    public void ReceiveBossDropFromServer(List<C_Item> items)
    {
        if (bossGEData is not { } fallen)
        {
            Log.Warning("A boss's drop came when no boss had fallen");
            return;
        }
        bossGEData = null;
        // Wait for both from now on, even if the report is delayed: victory must not show before the second one.
        victoryAwaits = StageNews.Victory | StageNews.Chest;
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
            toTell |= StageNews.Victory;
    }

    public void SendNormalBattleOver()
    {
        victoryAwaits |= StageNews.Victory;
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
        if ((victoryAwaits & StageNews.Victory) == 0)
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
        tempInfo = info;
        victoryAwaits &= ~StageNews.Victory;
        CheckShowEndGame();
    }

    public void HandleLvUp()
    {
        Log.Info("HandleLvUp");
        TakeUpgrade();
        if (protagonist?.theUnit is { modelPoints: { } points })
            BattleCore.AttachParticleToUnit("level_up", points, SocketName.Root, 5f);
        BattleTutorialManager.On(LessonMoment.LevelUp);
    }

    public void CheckShowEndGame()
    {
        if (victoryAwaits == StageNews.None)
            BattleUI?.EndGameForNormalBattle(true, gains.gainedStarNum, gains.reportedGains, tempInfo);
    }

    /// <summary>Shows the server's refusal. The report stays pending, so that no gains are lost or counted twice.</summary>
    static void ShowRefusal(int result)
    {
        Log.Error($"信息校验失败， reslut = {result}");
        BattleScripts.ShowMessageBox(BattleCore.LocalizationText(644), $"{BattleCore.LocalizationText(645)}， reslut = {result}");
    }
}

// Starts the campaign's battles.
public sealed partial class LoadingManager
{
    public void StartNormalBattle(NormalBattleInfo info, CustomLoading? cl = null)
    {
        GameData.normalBattleDropPool = [];
        GameData.normalBattleInfo = info;
        var map = MapOfStage(info.bigStageID);
        Log.Info(map);
        Start(BattleMode.Normal, map, NoFilter, cl);
    }

    /// <summary>Starts a battle whose parameters the scripts write to <see cref="GameData"/>.</summary>
    public void StartNormalBattle(ScriptTable info, CustomLoading? cl = null)
    {
        var map = MapOfStage(info.Get<int>("bigStageID"));
        Scripts.Tell("GameData.SetNormalBattleInfo", info, map);
        StartLoadBattleSceneByName(map, null, cl);
    }
}
