namespace Quillmark;

/// <summary>What a label over a unit says in place of an amount.</summary>
public static class LabelWord
{
    /// <summary>The scripts' own number for immune.</summary>
    public const double ImmuneToo = -2;
    public const double Immune = -3, Dodged = -4, Blocked = -5, Countered = -6;
}

/// <summary>What a label's amount is, if not damage; that has the number of its type.</summary>
public static class LabelKind
{
    public const int Heal = -1, Score = -2, Time = -3, Shield = -4, Tally = -5;

    /// <summary>In percent: what the player's hand has won of the way to the boss by the land's own way, and what that has cost his wall.</summary>
    public const int Way = -6, Loss = -7;

    /// <summary>What somebody has brought the player.</summary>
    public const int Mana = -8;
}

/// <summary>
/// The battle's only way to the screen. The HUD that is open answers; a battle without visuals calls it all the same.
/// </summary>
public interface IBattleUIManager
{
    /// <summary>Mana about to be spent, while a card is held.</summary>
    double PreUseMana { get; set; }
    bool UnlockMagic { get; set; }

    // What the player may do now

    void UpdateStrengthenBtnUnlockInfos(int id);
    void SetManualNew();
    void BackToMainScene(int backType);
    void ReStart();
    void ResultPanelClicked();
    void GoOnClicked();

    // Small things over the field

    void HideDamageLabel(SceneObject label);
    void HideMagicDesc();
    void ShowMagicDesc(Card card);
    void HideSkillNameLabel(SceneObject label);
    void ShowSkillNameLabel(string name, BattleUnit unit);
    void ReleaseHPBar(SceneObject bar);
    void RemoveUIHP(BattleUnit unit);
    void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled);

    // The course of a battle

    void Init();
    void ReadyGo();
    void InitHardBattleBoss(BattleUnit boss);
    void InitPeakHardBattleBoss(BattleUnit boss);
    void InitClimbTowerBattleBoss(BattleUnit boss);
    void InitHuntBattleBoss(BattleUnit boss);
    void StartNextStage();
    void AddGains(List<C_Item> items);
    void SummonBoss();
    void BossTalk(string word, float time);
    void ShowWarning(Vector3 worldPos);
    void InitBossRoot();
    void RefreshBossInfo();
    void FlowOneStar(int remainStarNum);
    System.Collections.IEnumerator FlyDrops(Vector3 worldPos, List<C_Item> drops);
    void ApplyStrengthenData(bool reposition);

    // One result screen for each mode

    void EndGameForNormalBattle(bool win, int starNum, BattleGainData? gains, NormalBattleInfo? info);
    void EndGameForHardBattle(bool win, int starNum, BattleGainData? gains);
    void EndGameForHeroBattle(bool win, int result, int rankNew, int rankRaise, BattleGainData? gains);
    void EndGameForAdventureBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains);
    void EndGameForAdventurePVPBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains);
    void EndGameForGodTowerBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains, List<int> relics,
        List<C_Item> allItems, bool isLast);
    void EndGameForPeakHardBattle(bool win, int starNum, bool[] starState, BattleGainData? gains);
    void EndGameForPeakHeroBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains);
    void EndGameForClimbTowerBattle(bool win, BattleGainData? gains);
    void EndGameForDamageLadderBattle(double damage, bool isNewRecord, int rank, int rankRaise);
    void EndGameForGuildHuntBattle(int score, List<C_Item> items);
    void EndGameForSkyPVEBattle(bool win, List<C_Item> items);
    void EndGameForSkyPVPBattle(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items);
    void EndGameForWorldPVEBattle(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise);
    void EndGameForWorldPVPBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains);
    void EndGameForGuardWallBattle(bool win);
    void EndGameForGuildBattle();

    // Units and the commander

    void SetUIHPActive(BattleUnit unit, bool active);
    void SetBurstEnable(bool enable, Protagonist protagonist);
    void EnterBurstMode(Protagonist protagonist);
    void LeaveBurstMode(Protagonist protagonist);
}
