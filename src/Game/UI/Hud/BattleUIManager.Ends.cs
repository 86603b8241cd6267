namespace Quillmark;

/// <summary>The end of a battle on the screen: shows the result that the server has confirmed, and leads on from there.</summary>
public sealed partial class BattleUIManager
{
    /// <summary>The stage that follows a win in the campaign.</summary>
    [RunTime] public NormalBattleInfo? tempInfo;

    public void EndGameForNormalBattle(bool win, int starNum, BattleGainData? gains, NormalBattleInfo? info)
    {
        if (positiveDefeated > 0)
        {
            CancelDanger();
            BackToMainScene(positiveDefeated);
            return;
        }
        tempInfo = info;
        End(win, () =>
        {
            resultRoot.ApplyNormalBattleResult(win, starNum, gains ?? new());
            if (!win)
                BattleTutorialManager.On(LessonMoment.StageLost);
        }, win ? 0f : Stagecraft.WallFall);
    }

    public void EndGameForHardBattle(bool win, int starNum, BattleGainData? gains) =>
        End(win, () => resultRoot.ApplyHardBattleResult(win, starNum, gains ?? new()));

    public void EndGameForHeroBattle(bool win, int result, int rankNew, int rankRaise, BattleGainData? gains) =>
        End(win, () =>
        {
            resultRoot.ApplyHeroBattleResult(result, win, rankNew, rankRaise, gains ?? new());
            if (win)
                BattleTutorialManager.On(LessonMoment.ArenaWon);
        });

    public void EndGameForAdventureBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains)
    {
        Log.Info("EndGameForAdventureBattle!");
        End(win, () => resultRoot.ApplyAdventureBattleResult(win, hpPcts, gains ?? new()));
    }

    public void EndGameForPeakHardBattle(bool win, int starNum, bool[] starState, BattleGainData? gains) =>
        End(win, () => resultRoot.ApplyPeakHardBattleResult(win, starNum, starState, gains ?? new()));

    public void EndGameForPeakHeroBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        End(win, () => resultRoot.ApplyPeakHeroBattleResult(result, win, scoreBefore, scoreDelta, rankBefore, rankRaise, gains ?? new()));

    public void EndGameForClimbTowerBattle(bool win, BattleGainData? gains) =>
        End(win, () => resultRoot.ApplyClimbTowerBattleResult(win, gains ?? new()));

    public void EndGameForDamageLadderBattle(double damage, bool isNewRecord, int rank, int rankRaise) =>
        End(true, () => resultRoot.ApplyDamageLadderBattleResult(damage, isNewRecord, rank, rankRaise));

    public void EndGameForGuildHuntBattle(int score, List<C_Item> items) =>
        End(true, () => resultRoot.ApplyGuildHuntBattleResult(score, items));

    public void EndGameForSkyPVEBattle(bool win, List<C_Item> items) =>
        End(win, () => resultRoot.ApplySkyPVEBattleResult(win, items));

    public void EndGameForSkyPVPBattle(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items) =>
        End(win, () => resultRoot.ApplySkyPVPBattleResult(win, scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2, items));

    public void EndGameForWorldPVEBattle(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise) =>
        End(win, () => resultRoot.ApplyWorldPVEBattleResult(win, scoreBefore, scoreDelta, scoreTBefore, scoreTDelta, progressBefore,
            progressRaise));

    public void EndGameForWorldPVPBattle(bool win, int result, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData? gains) =>
        End(win, () => resultRoot.ApplyWorldPVPBattleResult(result, win, scoreBefore, scoreDelta, rankBefore, rankRaise, gains ?? new()));

    // These modes have no result here: only a HUD written in scripts shows one.

    public void EndGameForGuardWallBattle(bool win) { }
    public void EndGameForGuildBattle() { }
    public void EndGameForAdventurePVPBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains) => Clock.Scale = 1f;
    public void EndGameForGodTowerBattle(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData? gains, List<int> relics,
        List<C_Item> allItems, bool isLast) => Clock.Scale = 1f;

    // For the scripts

    public void EndGame(bool win) => End(win, () => resultRoot.ApplyNormalBattleResult(win, 0, new BattleGainData()));

    public void EndGameForHuntBattle(int score, bool isNewRecord, bool isNewReward) =>
        End(true, () => resultRoot.ApplyHuntBattleResult(score, isNewRecord, isNewReward));

    // Where the result's buttons lead

    public void ResultPanelClicked()
    {
        if (tempInfo is { } next)
        {
            resultRoot.Hide();
            tempInfo = null;
            BattleManager.Instance.StartNextStage(next);
            StartTimer(1f, ShowNextStageInfo);
        }
        else if (Rules.BackTo > 0)
            BackToMainScene(Rules.BackTo);
    }

    public void GoOnClicked() => Scripts.Tell("BattleGoOnClicked");

    public void BackToMainScene(int backType)
    {
        // A player who has given up may be leaving already when the server's answer comes.
        if (LoadingManager.Instance.isLoadingScene)
            return;
        foreach (var timer in (ActionTI?[])[ReadyGoATI, WarningOverATI])
            if (timer != null)
                timer.delete = true;
        ReadyGoATI = WarningOverATI = null;
        // Stops the result's count-down, which would run on until the loading screen covers it.
        resultRoot.clicked = true;
        Clock.Scale = 1f;
        LoadingManager.Instance.StartLoadMainScene(() => Scripts.Tell("Game.BackMainSceneFromBattle", backType));
    }

    /// <summary>Starts the same battle again with the same random seed. The server already has its result.</summary>
    public void ReStart()
    {
        if (Rules.Again is not { } again)
            return;
        var seed = GameData.randomSeed;
        again(LoadingManager.Instance);
        GameData.randomSeed = seed;
        GameData.battleSended = true;
        Scripts.Tell("Player.Recall");
    }

    /// <summary>Shows the result; after a fallen wall or boss only when the fall has been shown.</summary>
    void End(bool win, Action showResult, float fall = 0f)
    {
        Clock.Scale = 1f;
        RefreshUI();
        CancelDanger();
        fall = MathF.Max(fall, stagecraft?.RestOfFall ?? 0f);
        if (fall > 0f && !GameData.onlyLogic)
            Tween.Call(fall, Show).On(this);
        else
            Show();

        void Show()
        {
            // During a replay the player has his former state. The result needs his current one.
            if (GameData.battleSended)
                Scripts.Tell("Player.Return");
            showResult();
            PlayEnd(win);
            Util.RefreshPanelTMP(Transform);
        }
    }

    static void PlayEnd(bool win)
    {
        Scripts.Tell(win ? "SoundManager.PlayBattleWin" : "SoundManager.PlayBattleFail");
        Scripts.Tell("Game.ShowResult", win);
    }
}
