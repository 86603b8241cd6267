namespace Quillmark;

/// <summary>
/// The result of a campaign stage. A win shows stars, chests and rewards in an animation and goes on by itself; a loss names the units that
/// decided it.
/// </summary>
public sealed partial class BattleResultUIManager
{
    const int BelowThreshold = 0, Claimable = 1, Claimed = 2;

    static readonly string[] chestSizes = ["small", "mid", "big"];

    [RunTime] public int[] chestStates = [];

    public void ApplyNormalBattleResult(bool win, int starNum, BattleGainData gains)
    {
        Begin(win, onlyButtonsLeave: false, win ? 150f : 0f);
        clickGoOn.Active = true;
        if (win)
            ShowNormalWin(starNum, gains);
        else
            ShowNormalLoss();
    }

    public void OnChest1Click() => ChestClick(0);
    public void OnChest2Click() => ChestClick(1);
    public void OnChest3Click() => ChestClick(2);

    void ShowNormalWin(int starNum, BattleGainData gains)
    {
        SetStarRoot(starNum, 1);
        chestRoot.Active = true;
        splitLineRoot.Active = Edition.IsHollowmere;
        SetRewardRootType(2, [.. gains.items], null, true, gains.exp);
        SetTips();
        LayOut((360f, 15f), (288f, 5f), starRoot, chestRoot, splitLineRoot, rewardRoot, tipsRoot);
        winMark.Active = false;
        foreach (var star in stars)
            star.SceneObject.Active = false;
        var reward = rewardRoot.Get<Widget>()!;
        reward.Alpha = 0f;

        var show = Sequence.New();
        show.Insert(0f, FadeIn());
        ShowCrown(show);
        for (var i = 0; i < stars.Length; i++)
            ShowStar(show, i, isWon: i < starNum);
        FillChests(show, starNum);
        show.Insert(3.5f, Tween.Run(0.3f, share => reward.Alpha = share));
        show.InsertCall(3.8f, () =>
        {
            tweening = false;
            StartShowFast();
        });
        show.InsertCall(33.8f, OnContinueBtnClick);
        Play(show.On(this));
    }

    /// <summary>Lets the win mark fall onto its place.</summary>
    void ShowCrown(Sequence show)
    {
        show.InsertCall(0.59f, () =>
        {
            winMark.Active = true;
            winMark.Transform.LocalScale = new Vector3(3.5f, 3.5f, 1f);
        });
        show.Insert(0.6f, Tween.Scale(winMark.Transform, Vector3.One, 0.3f).With(Ease.OutBack));
        show.InsertCall(0.9f, () => starsParticle.Active = true);
    }

    /// <summary>Animates a star: it drops in grey and, if it was won, lights up later.</summary>
    void ShowStar(Sequence show, int i, bool isWon)
    {
        var star = stars[i];
        show.InsertCall(1.09f + 0.1f * i, () =>
        {
            star.SceneObject.Active = true;
            star.SpriteName = "StarGray";
            star.Transform.LocalPosition -= new Vector3(0f, 100f, 0f);
        });
        show.Insert(1.1f + 0.1f * i, Tween.MoveBy(star.Transform, new Vector3(0f, 100f, 0f), 0.1f));
        if (!isWon)
            return;
        show.InsertCall(1.69f + 0.3f * i, () =>
        {
            star.SpriteName = "Star";
            Scripts.Tell("SoundManager.PlayerMusic", "Winstar");
        });
        show.Insert(1.7f + 0.3f * i, Tween.ScaleBy(star.Transform, new Vector3(0.2f, 0.2f, 0f), 0.1f).Loop(2, backAndForth: true));
    }

    /// <summary>Shows the land's three chests with the stars from before the battle, then adds the new stars.</summary>
    void FillChests(Sequence show, int starNum)
    {
        var stage = GameData.normalBattleInfo;
        var data = Scripts.AskAll("GetStageStarDatasBy3Id", stage?.difficulty, stage?.bigStageID, stage?.smallStageID);
        int Number(int i) => (int)BattleUIManager.NumberAt(data, i);
        int before = Number(0), most = Math.Max(1, Number(7)), after = before + Math.Max(0, starNum - Number(1));
        int[] needs = [Number(5), Number(6), Number(7)];
        chestStates = new int[chests.Length];
        for (var i = 0; i < chests.Length; i++)
        {
            SetChest(i, needs[i] > before ? BelowThreshold : data.ElementAtOrDefault(2 + i) is true ? Claimed : Claimable);
            // The stack counts the glow as part of the chests, so it stays hidden until the sections are in place.
            chestParticles[i].Active = false;
            chestStarLabels[i].Text = $"{needs[i]}";
        }
        chestSlider.Value = (float)before / most;
        chestSliderLabel.Text = $"{before}/{needs[2]}";
        show.Insert(3f, Tween.To(() => chestSlider.Value, value => chestSlider.Value = value, (float)after / most, 0.3f).OnComplete(() =>
        {
            chestSliderLabel.Text = $"{after}/{needs[2]}";
            for (var i = 0; i < chests.Length; i++)
                if (chestStates[i] != Claimed && after >= needs[i])
                    SetChest(i, Claimable);
        }));
    }

    void ShowNormalLoss()
    {
        var rows = new List<(BRItemType, BattleUnit?)>();
        if (BattleManager.Instance is { } battle)
        {
            if (battle.bossSummonedTime >= BattleConst.NormalBattleTime)
                rows.Add((BRItemType.NormalLose_TimeOut, null));
            else if (battle.GetWallDestroyer() is { } destroyer)
                rows.Add((BRItemType.NormalLose_WallDestroy, destroyer));
            if (battle.GetDamageMaker(false) is { } strongest)
                rows.Add((BRItemType.NormalLose_DamageMaker, strongest));
        }
        ShowRows(rows);
        strengthenRoot.Active = true;
        btnRoot.SceneObject.Active = false;
        SetTips();
        LayOut((340f, 15f), (288f, 5f), summaryRoot, splitLineRoot, strengthenRoot, tipsRoot);
    }

    void ChestClick(int index)
    {
        if (index >= chestStates.Length)
            return;
        if (chestStates[index] != Claimable)
        {
            BattleCore.RegisterPopUpLabel(BattleCore.LocalizationText(chestStates[index] == Claimed ? 686 : 685));
            return;
        }
        if (GameData.normalBattleInfo is { } stage)
            Scripts.Tell("InBattleStageGetReward", stage.difficulty, stage.bigStageID, index + 1);
        SetChest(index, Claimed);
    }

    void SetChest(int index, int state)
    {
        chestStates[index] = state;
        chests[index].SpriteName = GetChestString(index, state);
        if (!Edition.IsHollowmere)
            chests[index].MakePixelPerfect();
        chestParticles[index].Active = state == Claimable;
    }

    static string GetChestString(int index, int state) => $"box_{chestSizes[index]}_{(state == BelowThreshold ? "close" : "open")}";
}
