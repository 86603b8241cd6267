namespace Quillmark;

/// <summary>The results of all modes except the campaign: what each shows, and in which order.</summary>
public sealed partial class BattleResultUIManager
{
    /// <summary>Sets of buttons below a result.</summary>
    const int Leave = 0, ReportAgainLeave = 1, LeaveGoOn = 2, AgainLeave = 3;

    static BattleManager? Battle => BattleManager.Instance;

    public void ApplyHardBattleResult(bool win, int starNum, BattleGainData gains) => ShowHard(win, gains, () => SetStarRoot(starNum, 2));

    public void ApplyPeakHardBattleResult(bool win, int starNum, bool[] starState, BattleGainData gains) =>
        ShowHard(win, gains, () => SetStarRootPeak(starNum, starState));

    public void ApplyHeroBattleResult(int result, bool win, int rankNew, int rankRaise, BattleGainData gains)
    {
        if (ShowCanceled(result, () => SetHeroRoot(true, 0, 0)))
            return;
        Begin(win, onlyButtonsLeave: true, win ? 150f : 0f);
        ShowRows(TeamRows(win));
        if (win)
            SetHeroRoot(false, rankNew, rankRaise);
        ShowRewards(gains.items);
        SetBtnRoot(ReportAgainLeave);
        LayOut((305f, 15f), (288f, 5f), summaryRoot, splitLineRoot, heroRoot, rewardRoot, btnRoot.SceneObject);
    }

    public void ApplyPeakHeroBattleResult(int result, bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData gains) =>
        ShowScore(result, win, scoreBefore, scoreDelta, rankBefore, rankRaise, gains, alwaysRewards: win);

    public void ApplyWorldPVPBattleResult(int result, bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise,
        BattleGainData gains) =>
        ShowScore(result, win, scoreBefore, scoreDelta, rankBefore, rankRaise, gains, alwaysRewards: false);

    public void ApplyAdventureBattleResult(bool win, List<(BattleUnit, double)> hpPcts, BattleGainData gains)
    {
        Begin(win, onlyButtonsLeave: true, 150f);
        SetHPRemainItems(win, hpPcts);
        splitLineRoot.Active = Edition.IsHollowmere;
        if (win)
            ShowRewards(gains.items);
        SetBtnRoot(AgainLeave);
        LayOut((360f, 15f), (288f, 5f), hpRemainRoot, splitLineRoot, rewardRoot, btnRoot.SceneObject);
    }

    public void ApplyClimbTowerBattleResult(bool win, BattleGainData gains)
    {
        Begin(win, onlyButtonsLeave: true);
        if (win)
            ShowRewards(gains.items);
        else
            strengthenRoot.Active = true;
        splitLineRoot.Active = Edition.IsHollowmere;
        SetBtnRoot(win ? LeaveGoOn : Leave);
        LayOut((240f, 40f), (150f, 40f), rewardRoot, strengthenRoot, splitLineRoot, btnRoot.SceneObject);
    }

    public void ApplyDamageLadderBattleResult(double damage, bool isNewRecord, int rank, int rankRaise)
    {
        Begin(true, onlyButtonsLeave: false);
        SetDamageLadderRoot(damage, isNewRecord, rank, rankRaise);
        splitLineRoot.Active = Edition.IsHollowmere;
        LayOut((305f, 15f), (150f, 40f), damageLadderRoot, splitLineRoot);
    }

    public void ApplyHuntBattleResult(int score, bool isNewRecord, bool isNewReward)
    {
        Begin(true, onlyButtonsLeave: false);
        SetHuntRoot(score, isNewRecord, isNewReward);
        splitLineRoot.Active = Edition.IsHollowmere;
        LayOut((305f, 15f), (150f, 40f), huntRoot, splitLineRoot);
    }

    public void ApplyGuildHuntBattleResult(int score, List<C_Item> items)
    {
        Begin(true, onlyButtonsLeave: false);
        SetRewardRootType(1, items, $"\n\n{BattleCore.LocalizationText(1502)}：{score}\n\n", false, 0);
        splitLineRoot.Active = Edition.IsHollowmere;
        SetBtnRoot(Leave);
        LayOut((305f, 15f), (150f, 40f), rewardRoot, splitLineRoot, btnRoot.SceneObject);
    }

    public void ApplySkyPVEBattleResult(bool win, List<C_Item> items)
    {
        Begin(win, onlyButtonsLeave: false);
        SetRewardRootType(1, items, null, false, 0);
        splitLineRoot.Active = Edition.IsHollowmere;
        SetBtnRoot(win ? LeaveGoOn : Leave);
        LayOut((305f, 15f), (150f, 40f), rewardRoot, splitLineRoot, btnRoot.SceneObject);
    }

    public void ApplySkyPVPBattleResult(bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2,
        List<C_Item> items)
    {
        Begin(win, onlyButtonsLeave: true);
        SetSkyPVPRoot(scoreBefore, scoreDelta, rankBefore, rankRaise, scoreDelta2);
        SetRewardRootType(1, items, null, false, 0);
        SetBtnRoot(Leave);
        LayOut((305f, 15f), (288f, 5f), skyPVPRoot, rewardRoot, btnRoot.SceneObject);
    }

    public void ApplyWorldPVEBattleResult(bool win, int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore,
        int progressRaise)
    {
        Begin(win, onlyButtonsLeave: true);
        SetWorldPVERoot(scoreBefore, scoreDelta, scoreTBefore, scoreTDelta, progressBefore, progressRaise);
        SetBtnRoot(Leave);
        LayOut((305f, 15f), (288f, 5f), worldPVERoot, btnRoot.SceneObject);
    }

    /// <summary>Shows a challenge's result. The stars stay at the top and aren't part of the order.</summary>
    void ShowHard(bool win, BattleGainData gains, Action setStars)
    {
        Begin(win, onlyButtonsLeave: true);
        if (win)
        {
            setStars();
            ShowRows(Battle?.GetDamageMaker(true) is { } best ? [(BRItemType.Win1_MVP, best)] : []);
            ShowRewards(gains.items);
        }
        else
        {
            ShowRows(Battle is { battleRestTime: <= 0f } ? [(BRItemType.NormalLose_TimeOut, null)]
                : Battle?.GetDamageMaker(false) is { } strongest ? [(BRItemType.Lose1_DamageMax, strongest)] : []);
            strengthenRoot.Active = true;
        }
        SetBtnRoot(ReportAgainLeave);
        LayOut((win ? 360f : 305f, 15f), (288f, 5f), summaryRoot, splitLineRoot, rewardRoot, strengthenRoot, btnRoot.SceneObject);
    }

    void ShowScore(int result, bool win, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, BattleGainData gains,
        bool alwaysRewards)
    {
        if (ShowCanceled(result, () => SetPeakHeroRoot(true, 0, 0, 0, 0)))
            return;
        Begin(win, onlyButtonsLeave: true, win ? 150f : 0f);
        ShowRows(TeamRows(win));
        if (win || scoreDelta != 0)
            SetPeakHeroRoot(false, scoreBefore, scoreDelta, rankBefore, rankRaise);
        if (alwaysRewards || gains.items.Count > 0)
            ShowRewards(gains.items);
        SetBtnRoot(ReportAgainLeave);
        LayOut((305f, 15f), (288f, 5f), summaryRoot, splitLineRoot, heroRoot, rewardRoot, btnRoot.SceneObject);
    }

    /// <summary>Shows that the server didn't count the battle, without a mark for win or loss. Returns false when it did count.</summary>
    bool ShowCanceled(int result, Action say)
    {
        if (result == 0)
            return false;
        Begin(null, onlyButtonsLeave: true);
        say();
        splitLineRoot.Active = Edition.IsHollowmere;
        SetBtnRoot(Leave);
        LayOut((305f, 25f), (288f, 5f), heroRoot, splitLineRoot, btnRoot.SceneObject);
        return true;
    }

    void ShowRewards(List<C_Item> items) => SetRewardRootType(1, [.. items], null, false, 0);

    void ShowRows(List<(BRItemType, BattleUnit?)> rows)
    {
        if (rows.Count > 0)
            SetSummaryItems(rows);
        else
            summaryRoot.Active = false;
        splitLineRoot.Active = Edition.IsHollowmere && rows.Count > 0;
    }

    /// <summary>
    /// Returns rows for the side that won: the unit that dealt the most damage, and the one that healed or suffered the most.
    /// </summary>
    static List<(BRItemType, BattleUnit?)> TeamRows(bool win)
    {
        var rows = new List<(BRItemType, BattleUnit?)>();
        if (Battle is not { } battle)
            return rows;
        if (battle.GetDamageMaker(win) is { } best)
            rows.Add((win ? BRItemType.Win1_MVP : BRItemType.Lose1_DamageMax, best));
        var (healer, tank) = (battle.GetRecoverMaker(win), battle.GetDamageSuffer(win));
        if (tank != null && (healer == null || healer.record.causeRecoverTotal < tank.record.getDamageTotal))
            rows.Add((win ? BRItemType.Win1_Tank : BRItemType.Lose1_Tank, tank));
        else if (healer != null)
            rows.Add((win ? BRItemType.Win1_Supporter : BRItemType.Lose1_Supporter, healer));
        return rows;
    }
}
