namespace Quillmark;

/// <summary>
/// Modes in which the commander walks instead of standing on the wall: in the abyss against one boss, through the sky's stages, or against
/// another commander.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules ClimbTowerRow = new()
    {
        Mode = BattleMode.ClimbTower,
        Field = BattleField.Tower,
        Sides = static b =>
        {
            b.SetProtagonist(true, true, 0, b.climbTowerpT, -1, true, false);
            b.SetHero1(false, BattleConst.climbTowerTime);
        },
        Opponent = static b => b.SummonClimbTowerBattleBoss(),
        Anchor = static (b, _, _) => b.climbTowerBossT,
        FairyPlaces = static b => (b.climbTowerfairyLeftT, b.climbTowerfairyRightT),
        Clocks = [static b => b.UpdateClimbTowerTime()],
        KillsGiveGains = true,
        BossDrops = static () => GameData.climbTowerItems,
        End = static (b, win, _) => b.SendClimbTowerBattleEnd(win),
        Layout = HudLayout.Commander,
        Control = CommanderControl.Walk,
        MeetsGiant = true,
        IdleMagic = BattleScripts.GetClimbTowerDefaultMagicData,
        IsIdleSoon = true,
        BackTo = 5,
        Again = static loader => loader.StartClimbTowerBattle(GameData.climbTowerID, [.. GameData.climbTowerItems ?? []]),
        GiveUp = static b => b.SendClimbTowerBattleEnd(false),
    };

    public void SummonClimbTowerBattleBoss()
    {
        if (SummonRowBoss("AbyssConfig", GameData.climbTowerID) is { } unit)
            BattleUI?.InitClimbTowerBattleBoss(unit);
    }

    public void UpdateClimbTowerTime()
    {
        if (RunsOut(ref battleRestTime))
            SendClimbTowerBattleEnd(false);
    }

    public void SendClimbTowerBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.AbyssBattleResult(win);
    }

    public void ReceiveClimbTowerBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForClimbTowerBattle(winTemp, gains.collectingGains);
    }

    internal static readonly ModeRules SkyPVERow = new()
    {
        Mode = BattleMode.SkyPVE,
        Field = BattleField.Tower,
        Stage = static () => GameData.skyPVEBattleInfo,
        StageTable = "SkyStageSmallConfig",
        ShowStage = static hud => hud.SetSkyPVEStageName(),
        MonsterData = static b => b.ApplySkyPVEMonsterData(),
        Groups = static b => b.SetSkyPVEGroup(),
        Sides = static b =>
        {
            b.SetProtagonist(true, true, 2, b.protagonistT, -1, true, true);
            b.SetHero1(false, -1f);
        },
        GroundMoves = true,
        ScattersDebut = true,
        SightAhead = 5f,
        Clocks =
        [
            static b => b.UpdateSkyPVETime(), static b => b.UpdateSummonSkyPVEBossInfo(), static b => b.UpdateSkyPVEBossTimeInfo(),
            static b => b.UpdateSummonInfo(),
        ],
        DeathsGiveProgress = true,
        End = static (b, win, _) => b.SendSkyPVEBattleEnd(win),
        Layout = HudLayout.Commander,
        Control = CommanderControl.Walk,
        IdleMagic = BattleScripts.GetSkyDefaultMagicData,
        IsMainWorld = false,
        HasSmallData = true,
        BackTo = 12,
        Again = static loader => loader.StartSkyPVEBattle(GameData.skyPVEBattleInfo!),
        GiveUp = static b => b.SendSkyPVEBattleEnd(false),
    };

    public void ApplySkyPVEMonsterData()
    {
        var stage = GameData.skyPVEBattleInfo!;
        monsterLV = BattleScripts.Int("SkyStageBigConfig", stage.bigStageID, "monsterLevels", stage.difficulty)
            + BattleScripts.Int("SkyStageSmallConfig", stage.smallStageID, "monsterLevel");
        UpdateMonsterData("Sky");
    }

    public void SetSkyPVEGroup() =>
        SetGroups(static groups => BattleScripts.GetSkyPVEGroups(GameData.skyPVEBattleInfo!.smallStageID, groups));

    public void UpdateSkyPVETime() => battleRestTime += BattleConst.deltaTime2;

    public void UpdateSummonSkyPVEBossInfo()
    {
        if (RunsOut(ref summonBossRestTime))
            SummonSkyPVEBoss();
    }

    public void SummonSkyPVEBoss()
    {
        var stage = GameData.skyPVEBattleInfo!.smallStageID;
        BringStageBoss(BattleScripts.Int("SkyStageSmallConfig", stage, "bossID"),
            BattleScripts.Int("SkyStageSmallConfig", stage, "bossDebutPos"));
        if (BattleScripts.Row("SkyStageSmallConfig", stage)?.Flag("stopMoveBg") == true)
            needMoveBg = false;
    }

    public void UpdateSkyPVEBossTimeInfo()
    {
        if (!startTiming && boss is not { IsDead: true })
            return;
        bossSummonedTime += BattleConst.deltaTime2;
        TearDownWallAfter(BattleConst.SkyPVETime);
    }

    public void SendSkyPVEBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.SkyPVEBattleEnd(win);
    }

    public void ReceiveSkyPVEBattleEnd(List<C_Item> items)
    {
        if (TakeAnswer())
            BattleUI?.EndGameForSkyPVEBattle(winTemp, items);
    }

    internal static readonly ModeRules SkyPVPRow = new()
    {
        Mode = BattleMode.SkyPVP,
        Field = BattleField.Tower,
        Sides = static b =>
        {
            b.SetProtagonist(true, true, 2, b.protagonistT, -1, true, true);
            b.SetProtagonist(false, true, 3, b.protagonistTE, -1, true, true);
            b.SetHero1(false, BattleConst.SkyPVPTime);
        },
        IsDuel = true,
        GroundMoves = true,
        Clocks = [static b => b.UpdateSkyPVPTime()],
        End = static (b, win, _) => b.SendSkyPVPBattleEnd(win),
        Layout = HudLayout.Commander,
        Control = CommanderControl.Walk,
        IdleMagic = BattleScripts.GetSkyDefaultMagicData,
        IsMainWorld = false,
        HasSmallData = true,
        BackTo = 13,
        Again = static loader => loader.StartSkyPVPBattle(GameData.skyPVPID, GameData.battleSceneName!),
        GiveUp = static b => b.SendSkyPVPBattleEnd(false),
    };

    public void UpdateSkyPVPTime()
    {
        if (RunsOut(ref battleRestTime))
            SendSkyPVPBattleEnd(false);
    }

    public void SendSkyPVPBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.SkyPVPBattleEnd(win);
    }

    public void ReceiveSkyPVPBattleEnd(int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2, List<C_Item> items)
    {
        if (TakeAnswer())
            BattleUI?.EndGameForSkyPVPBattle(winTemp, scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, items);
    }
}

// Starts the battles of the abyss and the sky.
public sealed partial class LoadingManager
{
    public void StartClimbTowerBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        ShowArrowUnlessRetry();
        (GameData.climbTowerID, GameData.climbTowerItems) = (id, [.. items]);
        Start(BattleMode.ClimbTower, "Map_Abyss", NoFilter, cl);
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

    /// <summary>Shows the arrow when the player comes from the town, but not when he tries again.</summary>
    static void ShowArrowUnlessRetry() => GameData.climbTowerShowArrow = CurrentScene != SceneType.BattleScene;
}
