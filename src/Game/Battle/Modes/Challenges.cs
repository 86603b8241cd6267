namespace Quillmark;

/// <summary>
/// Nine heroes against one boss: for stars, for stars with conditions, or in the tower of gods, where heroes keep their wounds.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules HardRow = new()
    {
        Mode = BattleMode.Hard,
        Field = BattleField.Arena,
        Ground = "stormring",
        Music = "SoundManager.PlayBossBattle",
        Sides = static b => b.SetHero2(9, 2, null, null, BattleConst.HeroBattleTime),
        Opponent = static b => b.SummonHardBattleBoss(),
        Clocks = ArenaClock,
        KillsGiveGains = true,
        BossDrops = static () => GameData.hardItems,
        BossRulesHisSide = true,
        End = static (b, win, delay) => b.SendHardBattleEnd(win, delay),
        Layout = HudLayout.Team,
        BackTo = 3,
        Again = static loader => loader.StartHardBattle(GameData.hardStageID, [.. GameData.hardItems ?? []]),
    };

    internal static readonly ModeRules PeakHardRow = HardRow with
    {
        Mode = BattleMode.PeakHard,
        Ground = "firering",
        Opponent = static b => b.SummonPeakHardBattleBoss(),
        End = static (b, win, delay) => b.SendPeakHardBattleEnd(win, delay),
        IsMainWorld = false,
        HasSmallData = true,
        BackTo = 9,
        Again = static loader => loader.StartPeakHardBattle(GameData.hardStageID, [.. GameData.hardItems ?? []],
            GameData.peakHardCostTime, GameData.peakHardDeadNum),
    };

    internal static readonly ModeRules GodTowerRow = HardRow with
    {
        Mode = BattleMode.GodTower,
        Ground = "tower",
        Sides = static b => b.SetHero2(18, 3, GameData.godTowerFormationHPPcts, GameData.godTowerFormationIds,
            BattleConst.HeroBattleTime),
        Opponent = static b => b.SummonGodTowerBattleMonster(),
        End = static (b, win, delay) => b.SendGodTowerBattleEnd(win, delay),
        HasScriptedResult = true,
        IsMainWorld = false,
        HasSmallData = true,
        BackTo = 14,
        Again = static loader => loader.StartGodTowerBattle(GameData.godTowerRoomId, GameData.godTowerMonsterLV, GameData.battleSceneName!,
            GameData.godTowerFormationIds!, GameData.godTowerFormationHPPcts!),
    };

    public void SummonHardBattleBoss() => SummonChallengeBoss("StageChallengeConfig", "");
    public void SummonPeakHardBattleBoss() => SummonChallengeBoss("PeakHardChallengeConfig", "Peak");

    void SummonChallengeBoss(string table, string suffix)
    {
        if (BattleScripts.Row(table, GameData.hardStageID) is not { } row)
            return;
        var unit = SummonSingleBoss(row.Int("monsterLevel"), row.Int("bossId"), suffix, 1,
            change: data => data.OperateSkills(row.Text("skillAdd") ?? "", row.Text("skillRemove") ?? ""));
        if (unit == null)
            return;
        if (GameData.BattleMode == BattleMode.PeakHard)
            BattleUI?.InitPeakHardBattleBoss(unit);
        else
            BattleUI?.InitHardBattleBoss(unit);
    }

    public void SummonGodTowerBattleMonster()
    {
        var unit = SummonSingleBoss(GameData.godTowerMonsterLV, GameData.godTowerFormationIds![9], "Peak", 1, ignoreOverflow: true,
            hpPct: GameData.godTowerFormationHPPcts![9]);
        if (unit != null)
            BattleUI?.InitHardBattleBoss(unit);
    }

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

    public void SendHardBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendHardBattleEnd2);

    public void SendHardBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.HardStageBattleEnd(win ? 0 : 1, gains.gainedStarNum);
        else
            ReceiveHardBattleEnd();
    }

    public void ReceiveHardBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForHardBattle(winTemp, gains.gainedStarNum, gains.collectingGains);
    }

    public void SendPeakHardBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendPeakHardBattleEnd2);

    public void SendPeakHardBattleEnd2(bool win)
    {
        if (MustReport(win))
            BattleScripts.PeakHardBattleEnd(win ? 0 : 1, gains.gainedStarNum);
        else
            ReceivePeakHardBattleEnd();
    }

    public void ReceivePeakHardBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForPeakHardBattle(winTemp, gains.gainedStarNum, gains.gainedStarState, gains.collectingGains);
    }

    public void SendGodTowerBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendGodTowerBattleEnd2);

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

    public void ReceiveGodTowerBattleEnd(C_Item[] items, List<int> relics, C_Item[] allItems, bool isLast)
    {
        if (!TakeAnswer())
            return;
        (GameData.godTowerRelics, GameData.heroItems, GameData.godTowerItems, GameData.godTowerIsLast) = (relics, items, allItems, isLast);
        BattleUI?.EndGameForGodTowerBattle(winTemp, HeroPcts(winTemp ? 0 : 9, remainHPPcts), GainsOf(items), relics, [.. allItems], isLast);
    }
}

// Starts the challenges.
public sealed partial class LoadingManager
{
    public void StartHardBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        SetHard(id, items);
        Start(BattleMode.Hard, MapOfStage(Util.TableInt("StageChallengeConfig", id, "bigStageId")), NoFilter, cl);
    }

    public void StartPeakHardBattle(int id, C_Item[] items, float costTime, int deadNum, CustomLoading? cl = null)
    {
        SetHard(id, items);
        (GameData.peakHardCostTime, GameData.peakHardDeadNum) = (costTime, deadNum);
        Start(BattleMode.PeakHard, MapOfStage(Util.TableInt("PeakHardChallengeConfig", id, "bigStageId")), NoFilter, cl);
    }

    public void StartGodTowerBattle(int roomId, int monsterLV, string map, int[] formationIds, double[] formationHPPcts,
        CustomLoading? cl = null)
    {
        (GameData.godTowerRoomId, GameData.godTowerMonsterLV) = (roomId, monsterLV);
        (GameData.godTowerFormationIds, GameData.godTowerFormationHPPcts, GameData.hardItems) = (formationIds, formationHPPcts, []);
        Start(BattleMode.GodTower, map, NoFilter, cl);
    }

    static void SetHard(int id, C_Item[] items) =>
        (GameData.randomSeed, GameData.hardStageID, GameData.hardItems) = (BattleManager.TimeSeed(100) % 1000, id, [.. items]);
}
