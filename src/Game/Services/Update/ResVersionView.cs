namespace Quillmark;

using System.Globalization;

/// <summary>
/// The screen that the player sees while the application starts and updates itself. It only reacts to messages and to its own buttons.
/// </summary>
public sealed class ResVersionView : View
{
    const float MarkerRadius = 148f;

    static readonly Vector3 titlePlace = new(-155f, 500f, 0f), rarityPlace = new(200f, -120f, 0f);

    /// <summary>The messages that the view reacts to, each with its reaction.</summary>
    static readonly OrderedDictionary<string, Action<ResVersionView, object?>> answers = new()
    {
        [NotiConst.PopUpMessageBox] = static (view, body) => view.PopUpErrorMessage(body as MessageBoxData),
        [NotiConst.ChangeStateLabel] = static (view, body) => view.ChangeStateLabel($"{body}"),
        [NotiConst.ChangeProgressBarValue] = static (view, body) => view.ChangeProgressBarValue(body as float? ?? 0f),
        [NotiConst.ProgressBarSetActive] = static (view, body) => view.ProgressBarSetActive(body is true),
        [NotiConst.ChangeProgressBar2Circle] = static (view, body) => view.ChangeProgressBar2Circle(body is true),
        [NotiConst.ChangeProgressBarLabel] = static (view, body) => view.ChangeProgressBarLabel($"{body}"),
        [NotiConst.ChangeNameLabel] = static (view, body) => view.ChangeNameLabel($"{body}"),
        [NotiConst.ChangeSpeedLabel] = static (view, body) => view.ChangeSpeedLabel($"{body}"),
        [NotiConst.ChangeTipShowState] = static (view, body) => view.TipRootSetActive(body is true),
    };

    public bool circleProgress;
    public GeneralPopUpPanel popUpPanel;
    public Label stateLabel, stateLabel2;
    public Slider progressBar;

    /// <summary>The circular bar. Its parent holds the whole circular display.</summary>
    public Picture circleProgressBar;
    public Transform circleBarHead;
    public Label progressLabel, recentProgressingFileLabel, downloadSpeedLabel;
    public SceneObject cleanBtn;
    public Label? cleanLabel;
    public SceneObject? tipRootGo;
    public TextureWidget tipHeroTexture;
    public Picture tipHeroTitleSprite, tipHeroRaritySprite;
    public Label tipHeroLabel, tipMainLabel, tipNameLabel;

    bool updateTip;
    int tipShowIndex = 1;
    float tipShowTimer;
    readonly List<string[]> tips = [];

    /// <summary>Seconds between two tips.</summary>
    public float tipShowInterval = 5f;

    public List<string> MessageList => [.. answers.Keys];

    public override void OnMessage(Message message) => answers.GetValueOrDefault(message.Name)?.Invoke(this, message.Body);

    public void PopUpErrorMessage(MessageBoxData? data)
    {
        if (data == null)
            return;
        popUpPanel.RegisterClickEvent(data.action);
        popUpPanel.PopUpSingleBtnMessageBox("", data.msg);
    }

    public void ChangeStateLabel(string str) => stateLabel.Text = stateLabel2.Text = str;

    public void ChangeProgressBarLabel(string str)
    {
        if (!AppConst.auditCache)
            progressLabel.Text = str;
    }

    public void ChangeNameLabel(string str)
    {
        if (!AppConst.auditCache)
            recentProgressingFileLabel.Text = str;
    }

    public void ChangeSpeedLabel(string str) => downloadSpeedLabel.Text = str;

    public void ProgressBarSetActive(bool active)
    {
        (CircleRoot.Active, stateLabel2.SceneObject.Active) = (active && circleProgress, active && circleProgress);
        (progressBar.SceneObject.Active, stateLabel.SceneObject.Active) = (active && !circleProgress, active && !circleProgress);
    }

    /// <summary>Switches to the circular bar or back. The new bar is as visible as the old one was.</summary>
    public void ChangeProgressBar2Circle(bool circle)
    {
        if (circle == circleProgress)
            return;
        var wasActive = (circleProgress ? CircleRoot : progressBar.SceneObject).Active;
        circleProgress = circle;
        ProgressBarSetActive(wasActive);
    }

    public void ChangeProgressBarValue(float value)
    {
        progressBar.Value = value;
        circleProgressBar.FillAmount = value;
        ChangeCircleBarHeadPos(value);
    }

    /// <summary>Moves the marker on the circular bar, clockwise from the top.</summary>
    public void ChangeCircleBarHeadPos(float value)
    {
        var (sin, cos) = MathF.SinCos(value * MathF.Tau);
        circleBarHead.LocalPosition = new Vector3(MarkerRadius * sin, MarkerRadius * cos, 0f);
        circleBarHead.LocalEulerAngles = new Vector3(0f, 0f, -360f * value);
    }

    public void TipRootSetActive(bool active)
    {
        if (tipRootGo == null)
            return;
        updateTip = active && tips.Count > 0;
        if (updateTip == tipRootGo.Active)
            return;
        tipRootGo.Active = updateTip;
        if (!updateTip)
            return;
        tipShowIndex = 1;
        ShowTipInfo(isFirst: true);
    }

    public void RightArrowClick() => Turn(1);

    public void LeftArrowClick() => Turn(-1);

    /// <summary>Asks the player, and then deletes all downloaded files and restarts the application.</summary>
    public void ClearCache()
    {
        Log.Info("ClearCache");
        AskToClear(LocalizationManager.Get(26));
    }

    /// <summary>Asks the same, and says that files are damaged.</summary>
    public static void TellDamage() => AskToClear($"{LocalizationManager.Get(32)}\n{LocalizationManager.Get(26)}");

    protected override void OnCreated()
    {
        RegisterMessage(this, MessageList);
        ProgressBarSetActive(false);
        ReadTips();
        if (tipRootGo != null)
            tipRootGo.Active = false;
    }

    protected override void OnFirstFrame()
    {
        cleanBtn.Active = !AppConst.auditCache;
        if (cleanLabel != null)
            cleanLabel.Text = LocalizationManager.Get(29);
    }

    protected override void OnFrame()
    {
        if (!updateTip)
            return;
        tipShowTimer += Clock.Delta;
        if (tipShowTimer >= tipShowInterval)
            Turn(1);
    }

    static void AskToClear(string text)
    {
        if (GeneralPopUpPanel.Instance is not { } box)
            return;
        box.Interrupt();
        box.RegisterClickEvent(static () =>
        {
            WWWLoader.Instance.Dispose();
            gameManager?.StopDeComporess();
            facade.SendMessageCommand(NotiConst.APP_RESTART, true);
        }, null);
        box.PopUpTwoBtnMessageBox(LocalizationManager.Get(25), text, LocalizationManager.Get(27), LocalizationManager.Get(28));
    }

    SceneObject CircleRoot => circleProgressBar.Transform.Parent!.SceneObject;

    /// <summary>Text 100 lists the tips' ids; each tip is "name|hero line|text|picture".</summary>
    void ReadTips()
    {
        foreach (var id in LocalizationManager.Get(100).Split('|'))
            if (int.TryParse(id, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
                && LocalizationManager.Get(number).Split('|') is { Length: >= 4 } fields)
                tips.Add(fields);
    }

    void Turn(int by)
    {
        tipShowTimer = 0f;
        if (tips.Count == 0)
            return;
        tipShowIndex = (tipShowIndex - 1 + by + tips.Count) % tips.Count + 1;
        ShowTipInfo(isFirst: false);
    }

    /// <summary>Shows the current tip: the first one at once, the others slide in.</summary>
    public void ShowTipInfo(bool isFirst)
    {
        if (isFirst)
        {
            SetTipByIndex(tipShowIndex);
            tipHeroTitleSprite.Transform.LocalPosition = titlePlace;
            tipHeroRaritySprite.Transform.LocalPosition = rarityPlace;
            return;
        }
        // The old tip slides out to the sides, the new one comes back.
        Sequence.New().Insert(0f, SlideTo(tipHeroTitleSprite, -580f)).Insert(0f, SlideTo(tipHeroRaritySprite, 560f))
            .Insert(0f, Fade(0f).OnComplete(() => SetTipByIndex(tipShowIndex)))
            .Insert(0.2f, SlideTo(tipHeroTitleSprite, titlePlace.X)).Insert(0.2f, SlideTo(tipHeroRaritySprite, rarityPlace.X))
            .Insert(0.2f, Fade(1f)).On(this);

        static Tween SlideTo(Widget widget, float x) => Tween.Move(widget.Transform, widget.Transform.LocalPosition with { X = x }, 0.2f);
        Tween Fade(float alpha) => Tween.To(() => tipHeroTexture.Alpha, value => tipHeroTexture.Alpha = value, alpha, 0.2f);
    }

    /// <summary>Sets the texts and pictures of a tip. Tips are counted from 1.</summary>
    public void SetTipByIndex(int index)
    {
        var fields = tips[index - 1];
        (tipNameLabel.Text, tipHeroLabel.Text, tipMainLabel.Text) = (fields[0], fields[1], fields[2]);
        tipHeroRaritySprite.SpriteName = "heroRarity";
        tipHeroTexture.Texture = ResManager?.LoadTexture("Unit/" + fields[3]);
    }
}
