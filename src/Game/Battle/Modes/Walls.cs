namespace Quillmark;

/// <summary>Modes that defend the wall outside of the campaign: the feast's stages, the world boss and the guild's boss.</summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules GuardWallRow = new()
    {
        Mode = BattleMode.GuardWall,
        // No zoom: the whole table and the wall must stay visible.
        CloseUp = 1f,
        Stage = static () => GameData.guardWallBattleInfo,
        StageTable = "FestivalStageConfig",
        PartyMap = "feast",
        MonsterData = static b => b.ApplyGuardWallMonsterData(),
        Groups = static b => b.SetMonsterGroup(),
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
            b.SetHero1(true, -1f);
        },
        BossComesAtOnce = static () => GameData.guardWallType == 1,
        ScattersDebut = true,
        Clocks =
        [
            static b => b.UpdateGuardWallBattleTime(), static b => b.UpdateSummonBossInfo(), static b => b.UpdateBossTimeInfo(),
            static b => b.UpdateSummonInfo(),
        ],
        DeathsGiveProgress = true,
        End = static (b, win, _) => b.SendGardWallBattleEnd(win),
        Control = CommanderControl.Shoot,
    };

    public void ApplyGuardWallMonsterData()
    {
        monsterLV = BattleScripts.Int("FestivalStageConfig", GameData.guardWallBattleInfo!.smallStageID, "level");
        UpdateMonsterData("");
    }

    public void UpdateGuardWallBattleTime() => battleRestTime += BattleConst.deltaTime2;

    public void SendGardWallBattleEnd(bool win)
    {
        if (!EndNow(win, pose: win))
            return;
        SendSkillUse();
        BattleScripts.GuardWallBattleEnd(win, starRemain, progress);
    }

    public void ReceiveGuardWallBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForGuardWallBattle(winTemp);
    }

    internal static readonly ModeRules WorldPVERow = new()
    {
        Mode = BattleMode.WorldPVE,
        Music = "SoundManager.PlayBossBattle",
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
            b.SetHero1(true, BattleConst.WorldPVETime);
        },
        Opponent = static b => b.SummonWorldPVEBattleBoss(),
        HasWorldMonster = true,
        ShowsEachThreat = false,
        Clocks = [static b => b.UpdateWorldPVETime()],
        End = static (b, win, _) => b.SendWorldPVEBattleEnd(win),
        Control = CommanderControl.Shoot,
    };

    public void SummonWorldPVEBattleBoss()
    {
        if (SummonSingleBoss(GameData.worldMonsterLV, GameData.worldMonsterID, "", 100, hpPct: GameData.worldMonsterHpPct) is { } unit)
            BattleUI?.InitHardBattleBoss(unit);
    }

    public void UpdateWorldPVETime()
    {
        if (RunsOut(ref battleRestTime))
            SendWorldPVEBattleEnd(false);
    }

    public void SendWorldPVEBattleEnd(bool win)
    {
        if (EndNow(win, pose: win))
            BattleScripts.WorldPVEBattleEnd(win, boss?.HPPct ?? GameData.worldMonsterHpPct);
    }

    public void ReceiveWorldPVEBattleEnd(int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise)
    {
        if (TakeAnswer())
            BattleUI?.EndGameForWorldPVEBattle(winTemp, scoreBefore, scoreDelta, scoreTBefore, scoreTDelta, progressBefore, progressRaise);
    }

    internal static readonly ModeRules GuildRow = new()
    {
        Mode = BattleMode.Guild,
        Music = "SoundManager.PlayBossBattle",
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
            b.SetHero1(true, BattleConst.GuildTime);
        },
        Opponent = static b => b.SummonGuildBattleBoss(),
        ShowsEachThreat = false,
        Clocks = [static b => b.UpdateGuildTime()],
        Death = static (b, unit) =>
        {
            if (unit == b.wall)
                b.SendGuildBattleEnd();
        },
        Control = CommanderControl.Shoot,
    };

    const int GuildBossSkill = 136;

    public void SummonGuildBattleBoss()
    {
        if (SummonSingleBoss(GameData.worldMonsterLV, GameData.worldMonsterID, "", 100) is not { } unit)
            return;
        if (!unit.IsSkillExist(GuildBossSkill))
            unit.AddSkill(GuildBossSkill, 1);
        BattleUI?.InitHardBattleBoss(unit);
    }

    public void UpdateGuildTime()
    {
        if (RunsOut(ref battleRestTime))
            SendGuildBattleEnd();
    }

    public void SendGuildBattleEnd()
    {
        if (EndNow(true, pose: true))
            BattleScripts.GuildBattleEnd();
    }

    public void ReceiveGuildBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForGuildBattle();
    }
}

// Starts the battles of these modes.
public sealed partial class LoadingManager
{
    public void StartGuardWallBattle(NormalBattleInfo info, int smallType, int filter, CustomLoading? cl = null)
    {
        (GameData.guardWallBattleInfo, GameData.guardWallType) = (info, smallType);
        Start(BattleMode.GuardWall, MapOfStage(Util.TableInt("FestivalStageConfig", info.smallStageID, "map")), filter, cl);
    }

    public void StartWorldPVEBattle(int monsterID, int monsterLV, double monsterHpPct, int filter, string map, CustomLoading? cl = null)
    {
        (GameData.worldMonsterID, GameData.worldMonsterLV, GameData.worldMonsterHpPct) = (monsterID, monsterLV, monsterHpPct);
        Start(BattleMode.WorldPVE, map, filter, cl);
    }

    public void StartGuildBattle(int monsterID, int monsterLV, int filter, string map, CustomLoading? cl = null)
    {
        (GameData.worldMonsterID, GameData.worldMonsterLV) = (monsterID, monsterLV);
        Start(BattleMode.Guild, map, filter, cl);
    }
}
