namespace Quillmark.Lab;

using System.Collections;

/// <summary>A HUD without pictures, for battles in tests and tools. It records how the battle ended.</summary>
public class SilentHud : IBattleUIManager
{
    /// <summary>The name of the result screen that was asked for; null while the battle goes on.</summary>
    public string? ResultScreen { get; private set; }
    public bool Won { get; private set; }

    public double PreUseMana { get; set; }
    public bool UnlockMagic { get; set; }

    /// <summary>Starts the battle at once, without a countdown.</summary>
    public virtual void ReadyGo() => BattleManager.Instance.BattleStarted();

    public virtual IEnumerator FlyDrops(Vector3 worldPos, List<C_Item> drops)
    {
        yield break;
    }

    public void EndGameForNormalBattle(bool win, int starNum, BattleGainData? gains, NormalBattleInfo? info) => End("Normal", win);
    public void EndGameForHardBattle(bool win, int starNum, BattleGainData? gains) => End("Hard", win);
    public void EndGameForHeroBattle(bool win, int result, int rankNew, int rankRaise, BattleGainData? gains) =>
        End("Hero", win);
    public void EndGameForAdventureBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) => End("Adventure", win);
    public void EndGameForAdventurePVPBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) =>
        End("AdventurePVP", win);
    public void EndGameForGodTowerBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains, List<int> relics,
        List<C_Item> allItems, bool isLast) =>
        End("GodTower", win);
    public void EndGameForPeakHardBattle(bool win, int starNum, bool[] starState, BattleGainData? gains) => End("PeakHard", win);
    public void EndGameForPeakHeroBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        End("PeakHero", win);
    public void EndGameForClimbTowerBattle(bool win, BattleGainData? gains) => End("ClimbTower", win);
    public void EndGameForDamageLadderBattle(double damage, bool isNewRecord, int rank, int rankRaise) => End("DamageLadder", true);
    public void EndGameForGuildHuntBattle(int score, List<C_Item> items) => End("GuildHunt", true);
    public void EndGameForSkyPVEBattle(bool win, List<C_Item> items) => End("SkyPVE", win);
    public void EndGameForSkyPVPBattle(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items) =>
        End("SkyPVP", win);
    public void EndGameForWorldPVEBattle(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise) =>
        End("WorldPVE", win);
    public void EndGameForWorldPVPBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        End("WorldPVP", win);
    public void EndGameForGuardWallBattle(bool win) => End("GuardWall", win);
    public void EndGameForGuildBattle() => End("Guild", true);

    public virtual void UpdateStrengthenBtnUnlockInfos(int id) { }
    public virtual void SetManualNew() { }
    public virtual void BackToMainScene(int backType) { }
    public virtual void ReStart() { }
    public virtual void ResultPanelClicked() { }
    public virtual void GoOnClicked() { }
    public virtual void HideDamageLabel(SceneObject label) { }
    public virtual void HideMagicDesc() { }
    public virtual void ShowMagicDesc(Card card) { }
    public virtual void HideSkillNameLabel(SceneObject label) { }
    public virtual void ShowSkillNameLabel(string name, BattleUnit unit) { }
    public virtual void ReleaseHPBar(SceneObject bar) { }
    public virtual void RemoveUIHP(BattleUnit unit) { }
    public virtual void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled) { }
    public virtual void Init() { }
    public virtual void InitHardBattleBoss(BattleUnit boss) { }
    public virtual void InitPeakHardBattleBoss(BattleUnit boss) { }
    public virtual void InitClimbTowerBattleBoss(BattleUnit boss) { }
    public virtual void InitHuntBattleBoss(BattleUnit boss) { }
    public virtual void StartNextStage() { }
    public virtual void AddGains(List<C_Item> items) { }
    public virtual void SummonBoss() { }
    public virtual void BossTalk(string word, float time) { }
    public virtual void ShowWarning(Vector3 worldPos) { }
    public virtual void InitBossRoot() { }
    public virtual void RefreshBossInfo() { }
    public virtual void FlowOneStar(int remainStarNum) { }
    public virtual void ApplyStrengthenData(bool reposition) { }
    public virtual void SetUIHPActive(BattleUnit unit, bool active) { }
    public virtual void SetBurstEnable(bool enable, Protagonist protagonist) { }
    public virtual void EnterBurstMode(Protagonist protagonist) { }
    public virtual void LeaveBurstMode(Protagonist protagonist) { }

    protected virtual void End(string screen, bool win) => (ResultScreen, Won) = (screen, win);
}
