namespace Quillmark;

using System.Collections;

/// <summary>A battle HUD written in scripts: every operation runs the function of that name in the module "BattleUIManager".</summary>
public sealed class BattleUIManagerLua : Component, IBattleUIManager
{
    const string Module = "BattleUIManager.";

    [RunTime]
    public double PreUseMana
    {
        get => Util.InvokeLuaFunction<double>(Module + "GetPreUseMana");
        set => Util.CallLuaFunction(Module + "SetPreUseMana", value);
    }

    [RunTime]
    public bool UnlockMagic
    {
        get => Util.InvokeLuaFunction<bool>(Module + "GetUnlockMagic");
        set => Util.CallLuaFunction(Module + "SetUnlockMagic", value);
    }

    /// <summary>The script shows the flight and answers how many seconds it takes.</summary>
    public IEnumerator FlyDrops(Vector3 worldPos, List<C_Item> drops)
    {
        yield return Wait.Seconds((float)Util.InvokeLuaFunction<Vector3, List<C_Item>, double>(Module + "FlyDrops", worldPos, drops));
    }


    public void UpdateStrengthenBtnUnlockInfos(int id) => Util.CallLuaFunction(Module + nameof(UpdateStrengthenBtnUnlockInfos), id);
    public void SetManualNew() => Util.CallLuaFunction(Module + nameof(SetManualNew));
    public void BackToMainScene(int backType) => Util.CallLuaFunction(Module + nameof(BackToMainScene), backType);
    public void ReStart() => Util.CallLuaFunction(Module + nameof(ReStart));
    public void ResultPanelClicked() => Util.CallLuaFunction(Module + nameof(ResultPanelClicked));
    public void GoOnClicked() => Util.CallLuaFunction(Module + nameof(GoOnClicked));

    public void HideDamageLabel(SceneObject label) => Util.CallLuaFunction(Module + nameof(HideDamageLabel), label);
    public void HideMagicDesc() => Util.CallLuaFunction(Module + nameof(HideMagicDesc));
    public void ShowMagicDesc(Card card) => Util.CallLuaFunction(Module + nameof(ShowMagicDesc), card);
    public void HideSkillNameLabel(SceneObject label) => Util.CallLuaFunction(Module + nameof(HideSkillNameLabel), label);
    public void ShowSkillNameLabel(string name, BattleUnit unit) => Util.CallLuaFunction(Module + nameof(ShowSkillNameLabel), name, unit);
    public void ReleaseHPBar(SceneObject bar) => Util.CallLuaFunction(Module + nameof(ReleaseHPBar), bar);
    public void RemoveUIHP(BattleUnit unit) => Util.CallLuaFunction(Module + nameof(RemoveUIHP), unit);
    public void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled) =>
        Util.CallMethod(Module + nameof(ShowDamageLabel), [damage, worldPos, type, criticaled]);

    public void Init() => Util.CallLuaFunction(Module + nameof(Init));
    public void ReadyGo() => Util.CallLuaFunction(Module + nameof(ReadyGo));
    public void InitHardBattleBoss(BattleUnit boss) => Util.CallLuaFunction(Module + nameof(InitHardBattleBoss), boss);
    public void InitPeakHardBattleBoss(BattleUnit boss) => Util.CallLuaFunction(Module + nameof(InitPeakHardBattleBoss), boss);
    public void InitClimbTowerBattleBoss(BattleUnit boss) => Util.CallLuaFunction(Module + nameof(InitClimbTowerBattleBoss), boss);
    public void InitHuntBattleBoss(BattleUnit boss) => Util.CallLuaFunction(Module + nameof(InitHuntBattleBoss), boss);
    public void StartNextStage() => Util.CallLuaFunction(Module + nameof(StartNextStage));
    public void AddGains(List<C_Item> items) => Util.CallLuaFunction(Module + nameof(AddGains), items);
    public void SummonBoss() => Util.CallLuaFunction(Module + nameof(SummonBoss));
    public void BossTalk(string word, float time) => Util.CallLuaFunction(Module + nameof(BossTalk), word, time);
    public void ShowWarning(Vector3 worldPos) => Util.CallLuaFunction(Module + nameof(ShowWarning), worldPos);
    public void InitBossRoot() => Util.CallLuaFunction(Module + nameof(InitBossRoot));
    public void RefreshBossInfo() => Util.CallLuaFunction(Module + nameof(RefreshBossInfo));
    public void FlowOneStar(int remainStarNum) => Util.CallLuaFunction(Module + nameof(FlowOneStar), remainStarNum);
    public void ApplyStrengthenData(bool reposition) => Util.CallLuaFunction(Module + nameof(ApplyStrengthenData), reposition);

    public void EndGameForNormalBattle(bool win, int starNum, BattleGainData? gains, NormalBattleInfo? info) =>
        Util.CallMethod(Module + nameof(EndGameForNormalBattle), [win, starNum, gains, info]);
    public void EndGameForHardBattle(bool win, int starNum, BattleGainData? gains) =>
        Util.CallLuaFunction(Module + nameof(EndGameForHardBattle), win, starNum, gains);
    public void EndGameForHeroBattle(bool win, int result, int rankNew, int rankRaise, BattleGainData? gains) =>
        Util.CallMethod(Module + nameof(EndGameForHeroBattle), [win, result, rankNew, rankRaise, gains]);
    public void EndGameForAdventureBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) =>
        Util.CallLuaFunction(Module + nameof(EndGameForAdventureBattle), win, hpPcts, gains);
    public void EndGameForAdventurePVPBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) =>
        Util.CallLuaFunction(Module + nameof(EndGameForAdventurePVPBattle), win, hpPcts, gains);
    public void EndGameForGodTowerBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains, List<int> relics,
        List<C_Item> allItems, bool isLast) =>
        Util.CallMethod(Module + nameof(EndGameForGodTowerBattle), [win, hpPcts, gains, relics, allItems, isLast]);
    public void EndGameForPeakHardBattle(bool win, int starNum, bool[] starState, BattleGainData? gains) =>
        Util.CallMethod(Module + nameof(EndGameForPeakHardBattle), [win, starNum, starState, gains]);
    public void EndGameForPeakHeroBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        Util.CallMethod(Module + nameof(EndGameForPeakHeroBattle), [win, result, scoreBefore, scoreDelta, rankBefore, rankRaise, gains]);
    public void EndGameForClimbTowerBattle(bool win, BattleGainData? gains) =>
        Util.CallLuaFunction(Module + nameof(EndGameForClimbTowerBattle), win, gains);
    public void EndGameForDamageLadderBattle(double damage, bool isNewRecord, int rank, int rankRaise) =>
        Util.CallMethod(Module + nameof(EndGameForDamageLadderBattle), [damage, isNewRecord, rank, rankRaise]);
    public void EndGameForGuildHuntBattle(int score, List<C_Item> items) =>
        Util.CallLuaFunction(Module + nameof(EndGameForGuildHuntBattle), score, items);
    public void EndGameForSkyPVEBattle(bool win, List<C_Item> items) =>
        Util.CallLuaFunction(Module + nameof(EndGameForSkyPVEBattle), win, items);
    public void EndGameForSkyPVPBattle(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items) =>
        Util.CallMethod(Module + nameof(EndGameForSkyPVPBattle), [win, scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, items]);
    public void EndGameForWorldPVEBattle(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise) =>
        Util.CallMethod(Module + nameof(EndGameForWorldPVEBattle), [win, scoreBefore, scoreDelta, scoreTBefore, scoreTDelta,
            progressBefore, progressRaise]);
    public void EndGameForWorldPVPBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        Util.CallMethod(Module + nameof(EndGameForWorldPVPBattle), [win, result, scoreBefore, scoreDelta, rankBefore, rankRaise, gains]);
    public void EndGameForGuardWallBattle(bool win) => Util.CallLuaFunction(Module + nameof(EndGameForGuardWallBattle), win);
    public void EndGameForGuildBattle() => Util.CallLuaFunction(Module + nameof(EndGameForGuildBattle));

    public void SetUIHPActive(BattleUnit unit, bool active) => Util.CallLuaFunction(Module + nameof(SetUIHPActive), unit, active);
    public void SetBurstEnable(bool enable, Protagonist protagonist) =>
        Util.CallLuaFunction(Module + nameof(SetBurstEnable), enable, protagonist);
    public void EnterBurstMode(Protagonist protagonist) => Util.CallLuaFunction(Module + nameof(EnterBurstMode), protagonist);
    public void LeaveBurstMode(Protagonist protagonist) => Util.CallLuaFunction(Module + nameof(LeaveBurstMode), protagonist);

    protected override void OnCreated()
    {
        BattleUIManager.Instance = this;
        Util.CallLuaFunction(Module + "Awake", SceneObject);
    }

    protected override void OnFirstFrame() => Util.CallLuaFunction(Module + "Start");
    protected override void OnEnabled() => Util.CallLuaFunction(Module + "OnEnable");
    protected override void OnDisabled() => Util.CallLuaFunction(Module + "OnDisable");

    protected override void OnDestroyed()
    {
        BattleUIManager.Instance = null;
        Util.CallLuaFunction(Module + "OnDestroy");
    }
}
