namespace Quillmark;

using System.Collections;

/// <summary>
/// The result of a battle: marks, a stack of sections, buttons. This file holds the template's fields and what all results share; the
/// others hold the sections, the campaign's result, the other modes and the buttons.
/// </summary>
public sealed partial class BattleResultUIManager : Component
{
    public Transform container;
    public SceneObject winBG, winMark, loseMark, starsParticle;
    public Table table;
    public SceneObject starRoot;
    public Picture[] stars = [];
    public Label starLabel;
    public SceneObject chestRoot;
    public Picture[] chests = [];
    public Label[] chestStarLabels = [];
    public SceneObject[] chestParticles = [];
    public Slider chestSlider;
    public Label chestSliderLabel;
    public SceneObject rewardRoot, expSubRoot;
    public Label expLabel, rewardUpLabel;

    /// <summary>Shown when there are no rewards.</summary>
    public SceneObject? rewardNone;
    public ScrollView rewardSV;
    public Grid rewardGrid;
    public SceneObject itemTemplate, summaryRoot;
    public Grid summaryGrid;
    public BattleResultItemUI brItemTemplate;
    public SceneObject hpRemainRoot;
    public Grid hpRemainGrid;
    public BattleResultHPRemainUI hpRemainTemplate;
    public SceneObject strengthenRoot;
    public Grid btnRoot;
    public SceneObject[] btns = [];
    public SceneObject damageLadderRoot, damageLadderNewRecord;
    public Label damageLadderLabel1, damageLadderLabel2;
    public SceneObject huntRoot, huntNewRecord, huntNewReward;
    public Label huntLabel;
    public SceneObject heroRoot, heroTitleRoot, heroNewRecord;
    public Picture heroTileSprite;
    public SceneObject? heroTileSprite1, heroTileSprite2;
    public Label heroLabel;
    public SceneObject skyPVPRoot, worldPVERoot;
    public Label skyPVPLabel, worldPVELabel;
    public SceneObject splitLineRoot, tipsRoot, clickGoOn;

    /// <summary>Covers the result while it takes no taps. The buttons that leave it are grey meanwhile.</summary>
    public SceneObject cover;
    public Button[] ways = [];
    public Label tipsLabel, fastGoOnLabel;
    public Toggle fastGoOnToggle;

    /// <summary>How much a tall screen spreads the sections, in editions that do so.</summary>
    public float paddingRate = 45f;

    /// <summary>Slots for rewards. More are added when needed; none are removed.</summary>
    [RunTime] public List<GeneralItem> props = [];

    /// <summary>Whether the opening animation is running.</summary>
    [RunTime] public bool tweening;

    /// <summary>Whether a tap on the result has no effect, because only buttons leave it or the player has already tapped.</summary>
    [RunTime] public bool clicked;
    [RunTime] public Tween? tween;

    Panel Panel => Get<Panel>()!;

    public void Hide() => SceneObject.Active = false;

    Tween FadeIn() => Tween.Run(1f, share => Panel.Alpha = share).With(Ease.OutSine).On(this);

    /// <summary>Starts an animation and ends the current one.</summary>
    void Play(Tween next)
    {
        tween?.Kill();
        tween = next;
    }

    /// <summary>Resets the result and fades it in. With null, neither mark is shown.</summary>
    void Begin(bool? win, bool onlyButtonsLeave, float height = 0f)
    {
        container.LocalPosition = new Vector3(0f, height, 0f);
        (tweening, clicked, goesOnAlone) = (true, onlyButtonsLeave, false);
        SceneObject.Active = true;
        Panel.Alpha = 0f;
        Play(FadeIn().OnComplete(() => tweening = false));
        winBG.Active = winMark.Active = win == true;
        loseMark.Active = win == false;
        winMark.Transform.LocalScale = Vector3.One;
        starsParticle.Active = fastGoOnToggle.SceneObject.Active = clickGoOn.Active = false;
        HideAllRoot();
    }

    void HideAllRoot()
    {
        Gather();
        foreach (var section in table.Transform.Children)
            section.SceneObject.Active = false;
    }

    /// <summary>Resets places and sizes to those in a tall window.</summary>
    void Gather()
    {
        container.LocalScale = Vector3.One;
        winBG.Transform.LocalPosition = new Vector3(0f, 660f, 0f);
        foreach (var section in table.Transform.Children)
            section.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Lays out the sections from top to bottom. Hidden sections leave no gap; sections that aren't named stay above. Editions under
    /// Hollowmere have another height and padding than the others.
    /// </summary>
    void LayOut((float Height, float Padding) hollowmere, (float Height, float Padding) others, params ReadOnlySpan<SceneObject> sections)
    {
        foreach (var section in sections)
            if (section.Active)
                section.Transform.SetAsLastSibling();
        var (height, padding) = Edition.IsHollowmere ? hollowmere : others;
        StartRoutine(DelayedRepositionTable(height, padding));
    }

    /// <summary>Lays out the sections after one frame, when their sizes are known, and again whenever the window's size changes.</summary>
    IEnumerator DelayedRepositionTable(float height, float padding)
    {
        var place = container.LocalPosition;
        yield return null;
        Stack(height, padding);
        // Scripts may still fill some sections in this frame.
        yield return null;
        while (true)
        {
            var screen = UIRoot.ScreenSize;
            if (Leaves.AreSideBySide)
                Spread();
            yield return Wait.Until(() => UIRoot.ScreenSize != screen);
            container.LocalPosition = place;
            Gather();
            Stack(height, padding);
        }
    }

    void Stack(float height, float padding)
    {
        table.Transform.LocalPosition = new Vector3(0f, height, 0f);
        var spread = Edition.IsHollowmere ? 0f : paddingRate * ((float)Screen.Height / Screen.Width - 1.333f);
        table.Padding = table.Padding with { Y = padding + spread };
        table.Reposition();
    }

    /// <summary>
    /// In a wide window, puts the mark and the stars on the left and all other sections beside them, as large as possible. A narrower
    /// window brings both closer together.
    /// </summary>
    void Spread()
    {
        const float width = 3400f;
        // A result that goes on by a tap has a button at the bottom.
        var (middle, room) = clickGoOn.Active ? (130f, 1250f) : (20f, 1500f);
        var near = MathF.Min(1f, UIRoot.ScreenSize.X / width);
        var (aside, largerMark, largest) = (850f * near, 1.45f * near, 1.6f * near);
        container.LocalPosition = new Vector3(-aside, -320f * near, 0f);
        container.LocalScale = new Vector3(largerMark, largerMark, 1f);
        winBG.Transform.LocalPosition = container.LocalPosition + winMark.Transform.LocalPosition * largerMark;
        var (low, high) = (float.MaxValue, float.MinValue);
        foreach (var section in Beside())
        {
            var (min, max) = Bounds.Of(section.SceneObject, table.Transform);
            (low, high) = (MathF.Min(low, min.Y), MathF.Max(high, max.Y));
        }
        var larger = MathF.Min(largest, room / MathF.Max(1f, high - low)) / largerMark;
        var place = new Vector3(2f * aside, middle - container.LocalPosition.Y, 0f) / largerMark - table.Transform.LocalPosition;
        foreach (var section in Beside())
        {
            section.LocalPosition = place + (section.LocalPosition - new Vector3(0f, (low + high) / 2f, 0f)) * larger;
            section.LocalScale = new Vector3(larger, larger, 1f);
        }

        IEnumerable<Transform> Beside() =>
            table.Transform.Children.Where(section => section.SceneObject.Active && section.SceneObject != starRoot);
    }
}
