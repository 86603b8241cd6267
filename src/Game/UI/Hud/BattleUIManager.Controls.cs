namespace Quillmark;

/// <summary>The count-down, and the buttons that control a running battle. The template binds them; scripts can call them, too.</summary>
public sealed partial class BattleUIManager
{
    const int BackButton = 1, ReturnButton = 2;

    /// <summary>The button with which the player has given up; 0 for none.</summary>
    [RunTime] public int positiveDefeated;
    [RunTime] public ActionTI? ReadyGoATI;

    /// <summary>Starts the count-down. The battle starts a second before the animation ends.</summary>
    public void ReadyGo()
    {
        countDown.SceneObject.Active = true;
        ReadyGoATI = StartTimer(countDown.Length - 1f, ReadyGoOver);
    }

    public void ReadyGoOver()
    {
        BattleManager.Instance.BattleStarted();
        Audio.PlayNamed?.Invoke("count_go", Vector3.Zero);
        battleStarted = true;
        StartTimer(1f, HideCountDown);
    }

    public void HideCountDown() => countDown.SceneObject.Active = false;

    public void OnPauseBtnClick()
    {
        Log.Info("OnPauseBtnClick");
        if (BattleTLCManager.Instance is not { } clock)
            return;
        clock.interruption = !clock.interruption;
        playBtn.SpriteName = clock.interruption ? "Play" : "Suspend";
    }

    public void OnSpeedBtnClick()
    {
        Log.Info("OnSpeedBtnClick");
        GameData.battleSpeed = GameData.battleSpeed % 3 + 1;
        ShowSpeed();
    }

    /// <summary>Runs the rest of the battle at once, without showing it.</summary>
    public void OnJumpOverBtnClick()
    {
        Log.Info("OnJumpOverBtnClick");
        // A paused battle would never end.
        if (BattleTLCManager.Instance is { interruption: true })
            OnPauseBtnClick();
        GameData.jumping = GameData.onlyLogic = true;
    }

    public void OnDetailBtnClick() => Log.Info("OnDetailBtnClick");

    public void OnBackBtnClick() => GiveUp(BackButton);
    public void OnReturnBtnClick() => GiveUp(ReturnButton);

    public void OnDamageLadderEndBtnClick() => GiveUp(ReturnButton);
    public void OnGuildHuntEndBtnClick() => GiveUp(ReturnButton);

    public void ReturnBack()
    {
        if (Battle is { } battle)
            Rules.GiveUp?.Invoke(battle);
    }

    public void OnHuntEndBtnClick()
    {
        if (GeneralPopUpPanel.Instance is not { } box)
            return;
        box.RegisterClickEvent(() => Battle?.SendHuntBattleEnd(false), null);
        box.PopUpTwoBtnMessageBox(InLanguage("提示"), InLanguage("您正要立刻结算狩猎积分，您确定要这么做吗？"), "", "");

        static string InLanguage(string text) => Scripts.Ask<string, string>("LocalizationLabel", text) ?? text;
    }

    public void OnManualBtnClick()
    {
        normalManualNew.Active = false;
        Scripts.Tell("OpenManual");
    }

    public void SetManualNew() => normalManualNew.Active = true;

    public void OnExplainShow()
    {
        if (explainContainer.Active)
        {
            OnExplainHide();
            return;
        }
        explainContainer.Active = true;
        explainContainer.Transform.LocalScale = Vector3.Zero;
        Tween.Scale(explainContainer.Transform, Vector3.One, 0.3f).With(Ease.OutSine);
    }

    public void OnExplainHide() =>
        Tween.Scale(explainContainer.Transform, Vector3.Zero, 0.3f).With(Ease.InSine).OnComplete(() => explainContainer.Active = false);

    /// <summary>Shows a ring where the player touches the field.</summary>
    void AnswerTap()
    {
        if (Battle is not { started: true, ended: false } || Rules.Layout != HudLayout.Commander)
            return;
        foreach (var touch in Input.Touches)
        {
            if (touch.Phase != TouchPhase.Began || Touch.IsOverUI(touch))
                continue;
            UIFollow.Place(tapMark.Transform, BattleCore.ScreenToBattlePoint(new Vector3(touch.Position, 0f)), Vector3.Zero);
            tapMark.SceneObject.Active = false;
            tapMark.SceneObject.Active = true;
        }
    }

    /// <summary>Sets the clock to the battle's speed, so that tweens, effects and waits keep pace with it.</summary>
    void ShowSpeed()
    {
        Clock.Scale = GameData.battleSpeed;
        x123Sp.SpriteName = $"X{GameData.battleSpeed:D}";
    }

    void GiveUp(int button)
    {
        positiveDefeated = button;
        ReturnBack();
    }
}
