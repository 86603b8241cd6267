namespace Quillmark;

/// <summary>The game's message box: a title, a scrolling text, one or two buttons.</summary>
public sealed class GeneralPopUpPanel : UIBasePopUpPanel
{
    const int LeastPaper = 170, MostPaper = 400;
    const int ConfirmText = 721, CancelText = 722, BuiltInConfirmText = 30;

    static GeneralPopUpPanel? instance;

    int openButtons;

    public ScrollView? contentView;
    public Widget? frame, room;
    public Label titleLabel, contentLabel;
    public SceneObject oneButtonRoot, twoButtonRoot;
    public Label oneButtonLabel, confirmLabel, cancelLabel;

    [RunTime] public Action? OnConfirm, OnCancel, OnClose;

    static GeneralPopUpPanel() => World.OnReset(static () => instance = null);

    /// <summary>The box in the interface's root. It is inactive while it is closed.</summary>
    public static GeneralPopUpPanel? Instance =>
        instance = instance.OrNull() ?? World.FindWithTag("GUIRoot")?.Transform.Find("GeneralPopUpPanel")?.Get<GeneralPopUpPanel>();

    /// <summary>Lets a tap beside the open box close it, for a box that only explains what the player has tapped.</summary>
    public void CloseBeside() => Beside.Click = _ => OnCloseBtnClicked();

    public void PopUpSingleBtnMessageBox(string inputTitle, string inputContent) =>
        OpenWithOne(inputTitle, inputContent,
            Localised(ConfirmText) ?? (LocalizationManager.Get(BuiltInConfirmText) is { Length: > 0 } text ? text : null));

    public void PopUpSingleBtnLabelMessageBox(string inputTitle, string inputContent, string inputButtonInfo) =>
        OpenWithOne(inputTitle, inputContent, inputButtonInfo != "" ? inputButtonInfo : Localised(ConfirmText));

    public void PopUpSingleBtnLabelMessageBoxNoClose(string inputTitle, string inputContent, string inputButtonInfo) =>
        PopUpSingleBtnLabelMessageBox(inputTitle, inputContent, inputButtonInfo);

    public void PopUpTwoBtnMessageBox(string inputTitle, string inputContent, string inputConfirmInfo, string inputCancelInfo)
    {
        Open(inputTitle, inputContent, buttons: 2);
        SetText(confirmLabel, inputConfirmInfo != "" ? inputConfirmInfo : Localised(ConfirmText));
        SetText(cancelLabel, inputCancelInfo != "" ? inputCancelInfo : Localised(CancelText));
    }

    // Callbacks are kept until the box has closed.

    public void RegisterClickEvent(Action? confirm, Action? cancel) => (OnConfirm, OnCancel) = (confirm, cancel);

    public void RegisterClickEvent(Action? close) => OnClose = close;

    public void RegisterClickEvent(ScriptFunction? confirm, ScriptFunction? cancel, ScriptTable? table)
    {
        OnConfirm = Callback(confirm);
        OnCancel = Callback(cancel);

        Action? Callback(ScriptFunction? function) => function == null ? null : table == null ? function.Call : () => function.Call(table);
    }

    public void OnConfirmBtnClicked() => Close(OnConfirm);

    public void OnCancelBtnClicked() => Close(OnCancel);

    /// <summary>Closes the box. A question with two buttons is answered with "no", as its caller waits for an answer.</summary>
    public void OnCloseBtnClicked() => Close(OnClose ?? (openButtons == 2 ? OnCancel : null));

    /// <summary>Makes room for an urgent message: an open question is answered with "no".</summary>
    public void Interrupt()
    {
        if (openButtons == 2)
            OnCancelBtnClicked();
    }

    /// <summary>Hides the box at once, without a callback.</summary>
    public void CancelAndHide()
    {
        Forget();
        SceneObject.Active = false;
        TellState(0);
    }

    public void SetAlignmentLeft() => contentLabel.Alignment = TextAlignment.Left;

    public void SetAlignmentCenter() => contentLabel.Alignment = TextAlignment.Center;

    public override void OnCloseAnimationFinished() => Forget();

    TouchListener Beside => TouchListener.Of(Transform.Find("Shade")!.SceneObject);

    static string? Localised(int id) => Scripts.Ask<int, string>("LocalizationText", id);

    void TellState(int buttons)
    {
        openButtons = buttons;
        Scripts.Tell("Game.SetGeneralPopUpState", buttons);
    }

    static void SetText(Label label, string? text) => label.Text = text ?? label.Text;

    void OpenWithOne(string title, string content, string? caption)
    {
        Open(title, content, buttons: 1);
        SetText(oneButtonLabel, caption);
    }

    void Open(string title, string content, int buttons)
    {
        SetAlignmentLeft();
        SceneObject.Active = true;
        Beside.Click = null;
        PlayPopUpAnimation();
        (oneButtonRoot.Active, twoButtonRoot.Active) = (buttons == 1, buttons == 2);
        titleLabel.Text = title;
        contentLabel.Text = $"[5d5041]{content}[-]";
        FitPaper();
        contentView?.ResetPosition();
        TellState(buttons);
    }

    /// <summary>
    /// Fits the box to the height of its text. The frame has room for the title above and the buttons below; the scrolling part ends above
    /// the buttons.
    /// </summary>
    void FitPaper()
    {
        if (frame == null || room == null || contentView == null)
            return;
        var paper = Math.Clamp(contentLabel.Height + 90, LeastPaper, MostPaper);
        (frame.Height, room.Height) = (paper + 240, paper - 50);
        contentView.Panel.ClipSize = contentView.Panel.ClipSize with { Y = paper - 24 };
    }

    void Close(Action? callback)
    {
        TellState(0);
        PlayCloseAnimation();
        callback?.Invoke();
    }

    void Forget() => (OnConfirm, OnCancel, OnClose) = (null, null, null);
}
