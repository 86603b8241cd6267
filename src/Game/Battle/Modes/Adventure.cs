namespace Quillmark;

/// <summary>
/// Adventures: nine heroes against a formation of monsters or another team. All units keep their wounds from battle to battle.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules AdventureRow = new()
    {
        Mode = BattleMode.Adventure,
        Field = BattleField.Arena,
        Ground = "caravan",
        Music = "SoundManager.PlayBossBattle",
        Sides = static b => b.SetHero2(18, 3, GameData.adventureFormationHPPcts, GameData.adventureFormationIds,
            BattleConst.HeroBattleTime),
        Opponent = static b => b.SummonAdventureBattleMonster(),
        Clocks = ArenaClock,
        KillsGiveGains = true,
        LastOneDrops = static () => GameData.adventureItems,
        BossRulesHisSide = true,
        End = static (b, win, delay) => b.SendAdventureBattleEnd(win, delay),
        Layout = HudLayout.Team,
        BackTo = 8,
        Again = static loader => loader.StartAdventureBattle(GameData.adventureID, GameData.adventureMonsterLV, GameData.battleSceneName!,
            GameData.adventureFormationIds!, GameData.adventureFormationHPPcts!, GameData.adventureItems ?? []),
    };

    internal static readonly ModeRules AdventurePVPRow = new()
    {
        Mode = BattleMode.AdventurePVP,
        Field = BattleField.Arena,
        IsLed = true,
        CampIsGiven = true,
        Sides = static b => b.SetHero4(BattleConst.HeroBattleTime, GameData.adventureFormationHPPcts),
        Clocks = ArenaClock,
        BossRulesHisSide = true,
        End = static (b, win, delay) => b.SendAdventurePVPBattleEnd(win, delay),
        BackTo = 8,
        Again = static loader => loader.StartAdventurePVPBattle(GameData.adventureID, GameData.adventurePVPType,
            GameData.adventureFormationHPPcts!, GameData.heroDatas!, GameData.battleSceneName!),
    };

    /// <summary>Slot of the only enemy; -1 when there are several, 0 when there is none.</summary>
    public int advantureBossIndex;

    /// <summary>Creates a formation of up to nine enemies. A single one is the boss.</summary>
    public void SummonAdventureBattleMonster()
    {
        monsterLV = GameData.adventureMonsterLV;
        UpdateMonsterData("");
        advantureBossIndex = 0;
        for (var slot = 0; slot < 9; slot++)
        {
            var pct = GameData.adventureFormationHPPcts![slot + 9];
            if (pct <= 0 || BattleCore.GetUnitData(GameData.adventureFormationIds![slot + 9]) is not { } data)
                continue;
            data.deathStay = true;
            ApplyLVMultiperNoGE(data);
            if (CreateOneUnit(2, slot, Vector3.Zero, data, true) is not { } unit)
                continue;
            unit.HP = unit.MaxHP * pct;
            heros[slot + 9] = unit;
            advantureBossIndex = advantureBossIndex == 0 ? slot + 9 : -1;
        }
        if (advantureBossIndex >= 1)
            boss = heros[advantureBossIndex];
    }

    /// <summary>
    /// Whether the only enemy has no hit points left. That wins, even if the time is up or the heroes have fallen with him.
    /// </summary>
    bool HasLoneEnemyFallen => advantureBossIndex >= 1 && (boss?.HPPct ?? 0) <= 0;

    public void SendAdventureBattleEnd(bool win, float delayTime) =>
        EndAfter(win || HasLoneEnemyFallen, delayTime, SendAdventureBattleEnd2);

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

    public void ReceiveAdventureBattleEnd()
    {
        if (TakeAnswer())
            BattleUI?.EndGameForAdventureBattle(winTemp, HeroPcts(winTemp ? 0 : 9, remainHPPcts), gains.collectingGains);
    }

    public void SendAdventurePVPBattleEnd(bool win, float delayTime) => EndAfter(win, delayTime, SendAdventurePVPBattleEnd2);

    public void SendAdventurePVPBattleEnd2(bool win)
    {
        KeepHPPcts(18);
        if (MustReport(win))
            BattleScripts.AdventurePVPBattleResult(GameData.adventureFormationIds ?? [], remainHPPcts, win);
        else
            ReceiveAdventurePVPBattleEnd(GameData.adventureItems ?? []);
    }

    public void ReceiveAdventurePVPBattleEnd(C_Item[] items)
    {
        if (!TakeAnswer())
            return;
        GameData.adventureItems = items;
        var pcts = GameData.adventurePVPType != 0 ? GameData.adventureFormationHPPcts ?? [] : remainHPPcts;
        BattleUI?.EndGameForAdventurePVPBattle(winTemp, HeroPcts(0, pcts), GainsOf(items));
    }
}

// Starts the adventures.
public sealed partial class LoadingManager
{
    public void StartAdventureBattle(int id, int monsterLV, string map, int[] formationIds, double[] formationHPPcts, C_Item[] items,
        CustomLoading? cl = null)
    {
        (GameData.adventureID, GameData.adventureMonsterLV) = (id, monsterLV);
        (GameData.adventureFormationIds, GameData.adventureFormationHPPcts, GameData.adventureItems) = (formationIds, formationHPPcts,
            items);
        Start(BattleMode.Adventure, map, NoFilter, cl);
    }

    public void StartAdventurePVPBattle(int id, int pvpType, double[] formationHPPcts, UnitData?[] heroDatas, string map,
        CustomLoading? cl = null)
    {
        (GameData.adventureID, GameData.adventurePVPType, GameData.HeroBattleCamp) = (id, pvpType, 1);
        (GameData.heroDatas, GameData.adventureFormationHPPcts) = (heroDatas, formationHPPcts);
        Start(BattleMode.AdventurePVP, map, null, cl);
    }
}
