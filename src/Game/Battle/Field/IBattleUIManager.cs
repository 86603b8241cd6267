namespace Quillmark;

/// <summary>Amounts of a damage label that stand for a word.</summary>
public static class LabelWord
{
    /// <summary>The number that scripts use for immune.</summary>
    public const double ImmuneToo = -2;
    public const double Immune = -3, Dodged = -4, Blocked = -5, Countered = -6;
}

/// <summary>Kinds of labels other than damage. A damage label has the number of its <see cref="DamageType"/>.</summary>
public static class LabelKind
{
    public const int Heal = -1, Score = -2, Time = -3, Shield = -4, Tally = -5;

    /// <summary>
    /// In percent: progress toward the boss that the player has won by the land's special rules, and wall life lost by them.
    /// </summary>
    public const int Way = -6, Loss = -7;

    /// <summary>Mana that the player has won.</summary>
    public const int Mana = -8;

    /// <summary>A shield of the player's wall that an enemy has removed.</summary>
    public const int ShieldLoss = -9;
}

/// <summary>The battle's only access to the screen, implemented by the open HUD. A battle that isn't shown calls it, too.</summary>
public interface IBattleUIManager
{
    /// <summary>Cost of the card that the player holds.</summary>
    double PreUseMana { get; set; }
    bool UnlockMagic { get; set; }

    // Unlocked functions, and the ways out of a battle

    void UpdateStrengthenBtnUnlockInfos(int id);
    void SetManualNew();
    void BackToMainScene(int backType);
    void ReStart();
    void ResultPanelClicked();
    void GoOnClicked();

    // Labels, descriptions and health bars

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
