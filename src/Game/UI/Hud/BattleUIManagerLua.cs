namespace Quillmark;

using System.Collections;

/// <summary>A battle HUD written in scripts: every operation runs the function of that name in the module "BattleUIManager".</summary>
public sealed class BattleUIManagerLua : Component, IBattleUIManager
{
    const string Module = "BattleUIManager.";

    [RunTime]
    public double PreUseMana
    {
        get => Scripts.Ask<double>(Module + "GetPreUseMana");
        set => Scripts.Tell(Module + "SetPreUseMana", value);
    }

    [RunTime]
    public bool UnlockMagic
    {
        get => Scripts.Ask<bool>(Module + "GetUnlockMagic");
        set => Scripts.Tell(Module + "SetUnlockMagic", value);
    }

    /// <summary>Lets the script show the flight, and waits for the seconds that it returns.</summary>
    public IEnumerator FlyDrops(Vector3 worldPos, List<C_Item> drops)
    {
        yield return Wait.Seconds((float)Scripts.Ask<Vector3, List<C_Item>, double>(Module + "FlyDrops", worldPos, drops));
    }

    public void UpdateStrengthenBtnUnlockInfos(int id) => Scripts.Tell(Module + nameof(UpdateStrengthenBtnUnlockInfos), id);
    public void SetManualNew() => Scripts.Tell(Module + nameof(SetManualNew));
    public void BackToMainScene(int backType) => Scripts.Tell(Module + nameof(BackToMainScene), backType);
    public void ReStart() => Scripts.Tell(Module + nameof(ReStart));
    public void ResultPanelClicked() => Scripts.Tell(Module + nameof(ResultPanelClicked));
    public void GoOnClicked() => Scripts.Tell(Module + nameof(GoOnClicked));

    public void HideDamageLabel(SceneObject label) => Scripts.Tell(Module + nameof(HideDamageLabel), label);
    public void HideMagicDesc() => Scripts.Tell(Module + nameof(HideMagicDesc));
    public void ShowMagicDesc(Card card) => Scripts.Tell(Module + nameof(ShowMagicDesc), card);
    public void HideSkillNameLabel(SceneObject label) => Scripts.Tell(Module + nameof(HideSkillNameLabel), label);
    public void ShowSkillNameLabel(string name, BattleUnit unit) => Scripts.Tell(Module + nameof(ShowSkillNameLabel), name, unit);
    public void ReleaseHPBar(SceneObject bar) => Scripts.Tell(Module + nameof(ReleaseHPBar), bar);
    public void RemoveUIHP(BattleUnit unit) => Scripts.Tell(Module + nameof(RemoveUIHP), unit);
    public void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled) =>
        Scripts.Tell(Module + nameof(ShowDamageLabel), damage, worldPos, type, criticaled);

    public void Init() => Scripts.Tell(Module + nameof(Init));
    public void ReadyGo() => Scripts.Tell(Module + nameof(ReadyGo));
    public void InitHardBattleBoss(BattleUnit boss) => Scripts.Tell(Module + nameof(InitHardBattleBoss), boss);
    public void InitPeakHardBattleBoss(BattleUnit boss) => Scripts.Tell(Module + nameof(InitPeakHardBattleBoss), boss);
    public void InitClimbTowerBattleBoss(BattleUnit boss) => Scripts.Tell(Module + nameof(InitClimbTowerBattleBoss), boss);
    public void InitHuntBattleBoss(BattleUnit boss) => Scripts.Tell(Module + nameof(InitHuntBattleBoss), boss);
    public void StartNextStage() => Scripts.Tell(Module + nameof(StartNextStage));
    public void AddGains(List<C_Item> items) => Scripts.Tell(Module + nameof(AddGains), items);
    public void SummonBoss() => Scripts.Tell(Module + nameof(SummonBoss));
    public void BossTalk(string word, float time) => Scripts.Tell(Module + nameof(BossTalk), word, time);
    public void ShowWarning(Vector3 worldPos) => Scripts.Tell(Module + nameof(ShowWarning), worldPos);
    public void InitBossRoot() => Scripts.Tell(Module + nameof(InitBossRoot));
    public void RefreshBossInfo() => Scripts.Tell(Module + nameof(RefreshBossInfo));
    public void FlowOneStar(int remainStarNum) => Scripts.Tell(Module + nameof(FlowOneStar), remainStarNum);
    public void ApplyStrengthenData(bool reposition) => Scripts.Tell(Module + nameof(ApplyStrengthenData), reposition);

    public void EndGameForNormalBattle(bool win, int starNum, BattleGainData? gains, NormalBattleInfo? info) =>
        Scripts.Tell(Module + nameof(EndGameForNormalBattle), win, starNum, gains, info);
    public void EndGameForHardBattle(bool win, int starNum, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForHardBattle), win, starNum, gains);
    public void EndGameForHeroBattle(bool win, int result, int rankNew, int rankRaise, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForHeroBattle), win, result, rankNew, rankRaise, gains);
    public void EndGameForAdventureBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForAdventureBattle), win, hpPcts, gains);
    public void EndGameForAdventurePVPBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForAdventurePVPBattle), win, hpPcts, gains);
    public void EndGameForGodTowerBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains, List<int> relics,
        List<C_Item> allItems, bool isLast) =>
        Scripts.Tell(Module + nameof(EndGameForGodTowerBattle), win, hpPcts, gains, relics, allItems, isLast);
    public void EndGameForPeakHardBattle(bool win, int starNum, bool[] starState, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForPeakHardBattle), win, starNum, starState, gains);
    public void EndGameForPeakHeroBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForPeakHeroBattle), win, result, scoreBefore, scoreDelta, rankBefore, rankRaise, gains);
    public void EndGameForClimbTowerBattle(bool win, BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForClimbTowerBattle), win, gains);
    public void EndGameForDamageLadderBattle(double damage, bool isNewRecord, int rank, int rankRaise) =>
        Scripts.Tell(Module + nameof(EndGameForDamageLadderBattle), damage, isNewRecord, rank, rankRaise);
    public void EndGameForGuildHuntBattle(int score, List<C_Item> items) =>
        Scripts.Tell(Module + nameof(EndGameForGuildHuntBattle), score, items);
    public void EndGameForSkyPVEBattle(bool win, List<C_Item> items) =>
        Scripts.Tell(Module + nameof(EndGameForSkyPVEBattle), win, items);
    public void EndGameForSkyPVPBattle(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items) =>
        Scripts.Tell(Module + nameof(EndGameForSkyPVPBattle), win, scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, items);
    public void EndGameForWorldPVEBattle(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise) =>
        Scripts.Tell(Module + nameof(EndGameForWorldPVEBattle), win, scoreBefore, scoreDelta, scoreTBefore, scoreTDelta,
            progressBefore, progressRaise);
    public void EndGameForWorldPVPBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        Scripts.Tell(Module + nameof(EndGameForWorldPVPBattle), win, result, scoreBefore, scoreDelta, rankBefore, rankRaise, gains);
    public void EndGameForGuardWallBattle(bool win) => Scripts.Tell(Module + nameof(EndGameForGuardWallBattle), win);
    public void EndGameForGuildBattle() => Scripts.Tell(Module + nameof(EndGameForGuildBattle));

    public void SetUIHPActive(BattleUnit unit, bool active) => Scripts.Tell(Module + nameof(SetUIHPActive), unit, active);
    public void SetBurstEnable(bool enable, Protagonist protagonist) =>
        Scripts.Tell(Module + nameof(SetBurstEnable), enable, protagonist);
    public void EnterBurstMode(Protagonist protagonist) => Scripts.Tell(Module + nameof(EnterBurstMode), protagonist);
    public void LeaveBurstMode(Protagonist protagonist) => Scripts.Tell(Module + nameof(LeaveBurstMode), protagonist);

    protected override void OnCreated()
    {
        BattleUIManager.Instance = this;
        Scripts.Tell(Module + "Awake", SceneObject);
    }

    protected override void OnFirstFrame() => Scripts.Tell(Module + "Start");
    protected override void OnEnabled() => Scripts.Tell(Module + "OnEnable");
    protected override void OnDisabled() => Scripts.Tell(Module + "OnDisable");

    protected override void OnDestroyed()
    {
        BattleUIManager.Instance = null;
        Scripts.Tell(Module + "OnDestroy");
    }
}
