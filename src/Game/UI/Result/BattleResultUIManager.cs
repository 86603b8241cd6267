namespace Quillmark;

using System.Collections;

/// <summary>
/// The result of a battle: marks, a stack of sections, buttons. This file holds what the template gives and what all results share; the
/// others hold the sections, the normal battle's show, the other modes and the buttons.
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

    /// <summary>Said where there is nothing to take home.</summary>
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

    /// <summary>Over everything while nothing takes a tap. The ways out are grey as long.</summary>
    public SceneObject cover;
    public Button[] ways = [];
    public Label tipsLabel, fastGoOnLabel;
    public Toggle fastGoOnToggle;

    /// <summary>How much a tall screen spreads the sections, in editions that do so.</summary>
    public float paddingRate = 45f;

    /// <summary>Slots for rewards: more when needed, never fewer.</summary>
    [RunTime] public List<GeneralItem> props = [];

    /// <summary>The opening is still running.</summary>
    [RunTime] public bool tweening;

    /// <summary>A tap doesn't go on, or has done so.</summary>
    [RunTime] public bool clicked;
    [RunTime] public Tween? tween;

    Panel Panel => Get<Panel>()!;

    public void Hide() => SceneObject.Active = false;

    Tween FadeIn() => Tween.Run(1f, share => Panel.Alpha = share).With(Ease.OutSine).On(this);

    /// <summary>One movement at a time.</summary>
    void Play(Tween next)
    {
        tween?.Kill();
        tween = next;
    }

    /// <summary>How every result begins: it fades in. Null shows neither mark.</summary>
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

    /// <summary>As all stands in a tall window.</summary>
    void Gather()
    {
        container.LocalScale = Vector3.One;
        winBG.Transform.LocalPosition = new Vector3(0f, 660f, 0f);
        foreach (var section in table.Transform.Children)
            section.LocalScale = Vector3.One;
    }

    /// <summary>
    /// Sizes of the stack, for editions under Hollowmere and for others, and its sections from top to bottom: those that aren't shown leave no gap. What isn't
    /// named stays above.
    /// </summary>
    void LayOut((float Height, float Padding) hollowmere, (float Height, float Padding) others, params ReadOnlySpan<SceneObject> sections)
    {
        foreach (var section in sections)
            if (section.Active)
                section.Transform.SetAsLastSibling();
        var (height, padding) = Edition.IsHollowmere ? hollowmere : others;
        StartRoutine(DelayedRepositionTable(height, padding));
    }

    /// <summary>After a frame, when every section knows its size; anew whenever the window has changed its own.</summary>
    IEnumerator DelayedRepositionTable(float height, float padding)
    {
        var place = container.LocalPosition;
        yield return null;
        Stack(height, padding);
        // Scripts still fill some of them.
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
    /// In a wide window the mark and the stars stand on the left, and all else beside them, as large as there is room; a narrower one brings
    /// them nearer.
    /// </summary>
    void Spread()
    {
        const float width = 3400f;
        // What goes on by a tap has its button below.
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

        IEnumerable<Transform> Beside() => table.Transform.Children.Where(section => section.SceneObject.Active && section.SceneObject != starRoot);
    }
}
