namespace Quillmark;

/// <summary>The buttons that leave a result. The HUD knows where they lead.</summary>
public sealed partial class BattleResultUIManager
{
    const float FastSeconds = 3f;

    /// <summary>Width of a button's cell, so that three buttons fit side by side.</summary>
    const float ButtonCell = 250f;
    const int TownReturn = 2;

    /// <summary>Whether the player wants to go on without a tap. The preferences keep this.</summary>
    [RunTime] public bool fastGoOn = Preferences.GetInt(Wish, 1) == 1;
    const string Wish = "goesOn";
    [RunTime] public float restTimeFastGoOn;

    /// <summary>Whether the last result went on without a tap. What follows doesn't wait for a tap, either.</summary>
    [RunTime] public bool wentOnAlone;

    /// <summary>Whether this result has the toggle, even while a window hides it.</summary>
    bool goesOnAlone;

    static IBattleUIManager? BattleUI => BattleUIManager.Instance;

    public void OnContinueBtnClick()
    {
        if (tweening || clicked)
            return;
        (clicked, wentOnAlone) = (true, goesOnAlone && fastGoOn && restTimeFastGoOn <= 0f);
        Go(static hud => hud.ResultPanelClicked());
    }

    public void OnLeaveBtnClick() => Go(static hud => hud.ResultPanelClicked());
    public void OnRestartBtnClick() => Go(static hud => hud.ReStart());
    public void OnGoOnClick() => Go(static hud => hud.GoOnClicked());
    public void OnRaiseBtn1Click() => Go(static hud => hud.BackToMainScene(TownReturn));
    public void OnRaiseBtn2Click() => OnRaiseBtn1Click();
    public void OnRaiseBtn3Click() => OnRaiseBtn1Click();

    public void OnBattleReportBtnClick()
    {
        if (Battle is not { } battle)
            return;
        var units = battle.heros.OfType<BattleUnit>().ToList();
        units = [.. units.Union(battle.formerBosses.Append(battle.boss).OfType<BattleUnit>())];
        var panel = Scripts.AskAll("GetTableData", "PanelNamesNew", "BattleReport").FirstOrDefault() as string;
        Scripts.AskAll("Game.PopupPanel", panel, units.Where(unit => unit.camp == battle.myCamp).ToList(),
            units.Where(unit => unit.camp != battle.myCamp).ToList(), BattleRecord.damageMakerValue.Max(),
            BattleRecord.damageSufferValue.Max(), BattleRecord.recoverMakerValue.Max(), battle.winTemp);
    }

    public void OnFastGoOnToggled()
    {
        fastGoOn = fastGoOnToggle.Value;
        Preferences.Set(Wish, fastGoOn ? 1 : 0);
        restTimeFastGoOn = fastGoOn ? FastSeconds : 0f;
        if (fastGoOn)
            ShowRestTime();
        else
            fastGoOnLabel.Text = BattleCore.LocalizationText(689);
    }

    /// <summary>Stops the count-down of this result. The saved wish for the next ones stays.</summary>
    public void StopCountDown()
    {
        fastGoOnToggle.Set(false);
        fastGoOnLabel.Text = BattleCore.LocalizationText(689);
    }

    protected override void OnFrame()
    {
        WaitForWindows();
        if (!fastGoOnToggle.Value || !fastGoOnToggle.SceneObject.ActiveInHierarchy)
            return;
        if (IsListTouched)
        {
            StopCountDown();
            return;
        }
        if (Countdown.Ends(ref restTimeFastGoOn, Clock.Delta))
        {
            restTimeFastGoOn = 0f;
            OnContinueBtnClick();
        }
        ShowRestTime();
    }

    /// <summary>Whether the player has touched the result above the count-down, to read it.</summary>
    bool IsListTouched => !cover.Active && Input.Touches is [{ Phase: TouchPhase.Began }, ..]
        && (Input.PointerPosition.Y / Screen.Height - 0.5f) * UIRoot.ScreenSize.Y
            > fastGoOnToggle.Transform.LocalPosition.Y + fastGoOnToggle.Get<Widget>()!.Height;

    /// <summary>Taps and keys that follow each other this fast are still meant for the fight. Nobody waits longer than "Longest" for that.</summary>
    const double Rhythm = 0.8, Longest = 2.0;
    double tappedAt, shownAt;

    /// <summary>
    /// Pauses the result while a window covers it. Takes no taps until everything has been shown and the player has stopped tapping as in
    /// the fight; what asks for a tap comes then, too.
    /// </summary>
    void WaitForWindows()
    {
        if (tweening)
            shownAt = Clock.Now;
        if (Input.AnyWentDown || Input.Touches is [.., { Phase: TouchPhase.Began }])
            tappedAt = Clock.Now;
        cover.Active = tweening || cover.Active && Clock.Now < Math.Min(tappedAt + Rhythm, shownAt + Longest);
        foreach (var way in ways)
            way.IsAvailable = !cover.Active;
        foreach (var glow in chestParticles)
            glow.Get<Widget>()!.Alpha = cover.Active ? 0f : 1f;
        var isCovered = Scripts.Ask<bool>("Game.IsBattleCovered");
        if (tween != null)
            tween.IsPaused = isCovered;
        if (goesOnAlone)
            fastGoOnToggle.SceneObject.Active = !isCovered;
        clickGoOn.Transform.LocalScale = cover.Active ? Vector3.Zero : Vector3.One;
    }

    void StartShowFast()
    {
        goesOnAlone = true;
        fastGoOnToggle.SceneObject.Active = true;
        fastGoOnToggle.Set(fastGoOn);
        OnFastGoOnToggled();
    }

    void SetBtnRoot(int type)
    {
        btnRoot.SceneObject.Active = true;
        btns[0].Active = type == ReportAgainLeave;
        btns[1].Active = type is ReportAgainLeave or AgainLeave;
        btns[2].Active = true;
        btns[3].Active = type == LeaveGoOn;
        if (type != Leave)
            btnRoot.CellWidth = ButtonCell;
        btnRoot.Reposition();
    }

    void ShowRestTime() => fastGoOnLabel.Text = HudText.Text(688, (int)MathF.Ceiling(restTimeFastGoOn));

    void Go(Action<IBattleUIManager> way)
    {
        tween?.Kill();
        if (BattleUI is { } hud)
            way(hud);
    }
}
