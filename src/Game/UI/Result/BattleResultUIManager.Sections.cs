namespace Quillmark;

/// <summary>The sections of a result, each filled and switched on by one method.</summary>
public sealed partial class BattleResultUIManager
{
    const int SlotHeight = 132, RewardFrame = 46, SummaryRowHeight = 195, SummaryFrame = 40;

    public void SetStarRoot(int starNum, int mode)
    {
        ShowStars(starNum);
        // Normal and hard stages have different texts, each for three, two and one star.
        starLabel.Text = starNum is >= 1 and <= 3 ? BattleCore.LocalizationText((mode == 1 ? 670 : 673) - starNum) : "";
    }

    public void SetStarRootPeak(int starNum, bool[] starState)
    {
        ShowStars(starNum);
        starLabel.Text = HudText.Text(778, Tag(0), Tag(1), GameData.peakHardCostTime, Tag(2), GameData.peakHardDeadNum);

        string Tag(int i) => starState[i] ? "[ffffff]" : "[929292]";
    }

    public void SetRewardRootType(int column, List<C_Item> items, string? upText, bool showExp, double exp)
    {
        rewardRoot.Active = true;
        BattleUIManager.SortItems(items);
        rewardRoot.Get<Widget>()!.Height = column * SlotHeight + RewardFrame;
        expSubRoot.Active = showExp;
        // The experience stands above the items and takes room there.
        expSubRoot.Get<Widget>()!.UpdateAnchors();
        if (showExp)
            expLabel.Text = HudText.Number(exp);
        rewardUpLabel.SceneObject.Active = !string.IsNullOrEmpty(upText);
        rewardUpLabel.Text = upText ?? "";
        itemTemplate.Fill(rewardGrid.Transform, props, items, static (slot, item) => slot.ApplyInfo(item, false, false, 0));
        if (rewardNone != null)
            rewardNone.Active = items.Count == 0;
        rewardGrid.Reposition();
        rewardSV.ResetPosition();
    }

    public void SetDamageLadderRoot(double damage, bool isNewRecord, int rank, int rankRaise)
    {
        damageLadderRoot.Active = true;
        damageLadderNewRecord.Active = isNewRecord;
        damageLadderLabel1.Text = Edition.IsHollowmere
            ? HudText.Text(674, HudText.Number(damage, 0), rank) : HudText.Text(676, HudText.Number(damage), rank);
        damageLadderLabel1.Transform.LocalPosition = new Vector3(0f, rankRaise > 0 ? 40f : 0f, 0f);
        damageLadderLabel2.SceneObject.Active = rankRaise > 0;
        if (rankRaise > 0)
            damageLadderLabel2.Text = HudText.Text(678, rankRaise);
    }

    public void SetHuntRoot(int score, bool isNewRecord, bool isNewReward)
    {
        huntRoot.Active = true;
        huntNewRecord.Active = isNewRecord;
        huntNewReward.Active = isNewReward;
        var caption = BattleCore.LocalizationText(679);
        huntLabel.Text = Edition.IsHollowmere ? $"[5B3925]{caption}{score}" : $"{caption}[00ee00]{score}";
        huntLabel.Transform.LocalPosition = new Vector3(0f, isNewReward ? -82f : -122f, 0f);
    }

    public void SetHeroRoot(bool canceled, int rankNew, int rankRaise)
    {
        if (!BeginHeroRoot(canceled, "RankRaise", heroTileSprite1))
            return;
        heroNewRecord.Active = rankRaise > 0;
        heroLabel.Text = HudText.Text(682, rankNew) + (rankRaise > 0 ? HudText.Text(684, rankRaise) : "");
    }

    public void SetPeakHeroRoot(bool canceled, int scoreBefore, int scoreDelta, int rankBefore, int rankRaise)
    {
        if (!BeginHeroRoot(canceled, "ScoreRaise", heroTileSprite2))
            return;
        heroNewRecord.Active = false;
        heroLabel.Text = Change(779, 1185, scoreBefore, scoreDelta)
            + (rankRaise > 0 ? HudText.Text(780, rankRaise, rankBefore, rankBefore + rankRaise) : "");
    }

    public void SetSkyPVPRoot(int scoreBefore, int scoreDelta, int rankBefore, int rankRaise, int scoreDelta2)
    {
        skyPVPRoot.Active = true;
        skyPVPLabel.Text = Change(1533, 1534, scoreBefore, scoreDelta) + (scoreDelta2 > 0 ? HudText.Text(1537, scoreDelta2) : "");
    }

    public void SetWorldPVERoot(int scoreBefore, int scoreDelta, int scoreTBefore, int scoreTDelta, int progressBefore, int progressRaise)
    {
        worldPVERoot.Active = true;
        // Progress is what is left of the monster, so it falls.
        worldPVELabel.Text = Change(2000, 2001, scoreBefore, scoreDelta) + Change(2002, 2003, scoreTBefore, scoreTDelta)
            + HudText.Text(progressRaise >= 0 ? 2004 : 2005, Math.Abs(progressRaise), progressBefore, progressBefore - progressRaise);
    }

    public void SetTips()
    {
        tipsRoot.Active = true;
        tipsLabel.Text = Scripts.Ask<string>("GetLoadingTips") ?? "";
    }

    public void SetSummaryItems(List<(BRItemType, BattleUnit?)> rows)
    {
        summaryRoot.Active = true;
        Clear(summaryGrid);
        foreach (var (type, unit) in rows)
            brItemTemplate.SceneObject.SpawnIn(summaryGrid.Transform).Get<BattleResultItemUI>()!.ApplyInfo(type, unit);
        summaryGrid.Reposition();
        if (!Edition.IsHollowmere)
            summaryRoot.Get<Widget>()!.Height = rows.Count * SummaryRowHeight + SummaryFrame;
    }

    public void SetHPRemainItems(bool win, List<(BattleUnit, double)> hpPcts)
    {
        hpRemainRoot.Active = true;
        Clear(hpRemainGrid);
        foreach (var (unit, pct) in hpPcts)
            hpRemainTemplate.SceneObject.SpawnIn(hpRemainGrid.Transform).Get<BattleResultHPRemainUI>()!.ApplyInfo(win, unit, pct);
        hpRemainGrid.Reposition();
    }

    static string Change(int up, int down, int before, int delta) =>
        HudText.Text(delta >= 0 ? up : down, Math.Abs(delta), before, before + delta);

    /// <summary>Removes all rows. They leave the layout at once and are destroyed at the end of the frame.</summary>
    static void Clear(Grid grid)
    {
        foreach (var row in grid.Transform.Children)
        {
            row.SceneObject.Active = false;
            row.SceneObject.Destroy();
        }
    }

    void ShowStars(int starNum)
    {
        starRoot.Active = true;
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].SceneObject.Active = true;
            stars[i].SpriteName = i < starNum ? "Star" : "StarGray";
        }
    }

    /// <summary>Shows the title. Returns false when the battle didn't count, and only says so.</summary>
    bool BeginHeroRoot(bool canceled, string title, SceneObject? ownTitle)
    {
        heroRoot.Active = true;
        heroTitleRoot.Active = !canceled;
        if (canceled)
        {
            heroNewRecord.Active = false;
            heroLabel.Text = BattleCore.LocalizationText(680);
            return false;
        }
        heroTileSprite.SceneObject.Active = !Edition.IsLumenfall;
        heroTileSprite.SpriteName = title;
        foreach (var one in (SceneObject?[])[heroTileSprite1, heroTileSprite2])
            if (one != null)
                one.Active = Edition.IsLumenfall && one == ownTitle;
        return true;
    }
}
