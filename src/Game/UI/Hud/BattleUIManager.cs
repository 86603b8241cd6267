namespace Quillmark;

/// <summary>
/// The battle's HUD. This file holds the template's fields, the start of the HUD and the layout for each mode; the others, each named for
/// its job, hold the parts of the screen.
/// </summary>
public sealed partial class BattleUIManager : Component, IBattleUIManager
{
    static IBattleUIManager? _instance;

    static BattleUIManager() => World.OnReset(static () => _instance = null);

    /// <summary>The HUD of the running battle: this one, or one written in scripts.</summary>
    public static IBattleUIManager? Instance { get => _instance; set => _instance = value; }

    /// <summary>The name that scripts use.</summary>
    public static IBattleUIManager? instance => Instance;

    // Everything up to the next heading is set by the template.

    public BattleResultUIManager resultRoot;
    public Transform unitHPRoot, damageNumRoot, skillNameRoot, warningRoot;
    public SceneObject unitInfoBarTemplate, DamageLabelTemplate, SkillNameTemplate;
    public Picture warningTemplate;

    /// <summary>The mark at the last touch on the field.</summary>
    public ClipAnimation tapMark;

    public SceneObject topRoot, returnBtn, bossBtnParticle, bossRoot, normalManualRoot, normalManualNew, normalStarRoot;
    public Picture bossBtn, playBtn;
    public Slider bossProgressBar, bossHPBar, bossShieldBar;
    public Label bossProgressLabel, normalStageLabel, bossHPLabel, bossNameLabel, bossSummonedTime;
    public ClipAnimation bossWarningAnim, nextNameAnim, countDown;
    public Picture[] bossStars = [];
    public SceneObject heroBattleRoot, climbTowerRoot, damageLadderTopRoot, huntRoot;
    public Label heroBattleTime, climbTowerTimeLabel, damageLadderTimeLabel, huntTimeLabel, huntNameLabel, huntScoreLabel;
    public Slider huntScoreSlider;
    public Picture nextName, nextNum;
    public Label nextLabel;

    public Slider burstBar, burstBarE;
    public SceneObject burstParticle, burstParticleE, bossTalkRoot, manaMagicRoot;
    public Label clickRateLabel, bossTalkLabel;
    public Grid magicBuffGrid;
    public MagicBuffUI[] magicBuffUIs = [];
    public Slider playerExpBar, playerHPBar, playerHPReduceBar, playerShieldBar, playerManaBar, playerManaReduceBar;
    public Label playerExpLabel, playerLvLabel, playerHPLabel, playerManaLabel, magicDescLabel;
    public MagicIconUI[] magicIcons = [];
    public Widget magicDescBorderAnchor;
    public Picture dangerMask;

    /// <summary>Heights of the bottom panel: closed, with the cards, with a list. Speed in units per second.</summary>
    public int normalBottomMinHeight = 100, normalBottomMaxHeight = 246, normalBottomMaxHeight2 = 400;
    public float normalBottomSpd = 800f;
    public SceneObject normalBottomRoot, strengthenBtnRoot, shouBtn, hpShouBtn, strengthenRoot, gainsRoot;
    public Picture[] strengthenBtns = [];
    public Picture homeBtn, needItemSP;
    public ScrollView strengthenSV, gainsSV;
    public Grid strengthenGrid, gainsGrid;
    public Label battlePowerLabel, needItemLabel;
    public SceneObject[] strengthenTemplates = [];
    public SceneObject damageLadderBottomRoot, damageLadderNewRecord, guildHuntBottomRoot, heroBottomRoot;
    public Label damageLadderRecordLabel, damageLadderNeedLabel, guildHuntRecordLabel, guildHuntNeedLabel;
    public Picture x123Sp;

    /// <summary>Template of the slots for gains, and of drops in flight.</summary>
    public GeneralItem itemTemplate;
    public SceneObject explainRoot, explainContainer, nextOpenRoot;

    /// <summary>
    /// Areas of the messages at the top and of the signs at the field's left and right edge, and the cannon's sign, which is active only
    /// while the cannon can fire.
    /// </summary>
    public Widget news, leftSigns, rightSigns, cannonSign;

    /// <summary>What is written over the field for a while. Labels that rise there keep clear of it.</summary>
    public Widget[] messages = [];
    public BarrageManager barrageManager;

    // State

    /// <summary>The size of the screen in the HUD's units.</summary>
    [RunTime] public Vector2 windowSize;
    [RunTime] public Dictionary<BattleUnit, UnitInfoUI>? uiHPDic;
    [RunTime] public BattleAction<BattleUnit>? addHpBarAction;

    /// <summary>Whether the mode has no upgrades.</summary>
    [RunTime] public bool directlyFalse;
    [RunTime] public bool canChallengeBoss, battleStarted, bossBattle;
    [RunTime] public BattleUnit? boss;
    [RunTime] public string bossName = "";
    Stagecraft? stagecraft;

    static BattleManager? Battle => BattleManager.Instance;
    static ModeRules Rules => ModeRules.Current;

    protected override void OnCreated()
    {
        // A HUD written in scripts may have registered first.
        _instance ??= this;
        HudText.Forget();
        Tween.Scale(normalManualNew.Transform, new Vector3(0.5f), 0.5f).Loop(-1, backAndForth: true);
        strengthenBtnUnlockStates = new bool[strengthenBtns.Length];
    }

    protected override void OnEnabled()
    {
        resultRoot.Hide();
        // The HUD may be switched off and on again during a battle.
        uiHPDic ??= [];
        boss ??= Battle?.boss;
    }

    protected override void OnFirstFrame()
    {
        strengthenBtnDepth = strengthenBtns[0].Depth;
        windowSize = Edition.IsHollowmere && UIRoot.Current is { } root
            ? new Vector2(root.ManualWidth, root.ManualHeight) : Get<Panel>()?.WindowSize ?? UIRoot.ScreenSize;
    }

    protected override void OnFrame()
    {
        if (Battle is { started: true })
            RefreshUI();
        AnswerTap();
        stagecraft?.Watch();
    }

    protected override void OnDisabled() => (boss, uiHPDic) = (null, null);

    protected override void OnDestroyed()
    {
        _instance = null;
        dangerTweener?.Kill();
    }

    /// <summary>Prepares the HUD for a battle. Called once, when commanders and walls exist.</summary>
    public void Init()
    {
        directlyFalse = Rules.Control == CommanderControl.Walk;
        SceneObject.Active = true;
        HideMagicDesc();
        HideCountDown();
        barrageManager.Init();
        if (Rules.Record != HudRecord.Damage && Battle is { } battle)
        {
            addHpBarAction = new BattleAction<BattleUnit>(AddHPBar);
            battle.events.Add(BattleManager.E_UnitCreate, addHpBarAction);
            battle.events.Add(BattleManager.E_UnitReborn, addHpBarAction);
        }
        stagecraft = Battle == null ? null : new Stagecraft(Battle);
        gained = new BattleGainData();
        positiveDefeated = 0;
        uiHPDic = [];
        nextOpenRoot.Active = Rules.IsCampaign;
        if (Rules.Layout == HudLayout.Commander)
            LayOutForCommander();
        else if (Rules.Layout == HudLayout.Team)
            LayOutForTeam();
        if (Rules.IsDuel)
            InitSkyPVPBattleBoss();
        RefreshUI();
    }

    /// <summary>The part of the screen that the HUD leaves free, measured on the widgets, as they move and change their size.</summary>
    internal FreeField Free
    {
        get
        {
            var foot = (normalBottomRoot.Active ? normalBottomRoot : heroBottomRoot).Get<Widget>()!;
            return new(Edge(leftSigns, 1f, 0f).X, Edge(rightSigns, 0f, 0f).X,
                Edge(foot, 0f, 1f).Y, Edge(topRoot.Get<Widget>()!, 0f, 0f).Y, Edge(news, 0f, 0f).Y);
        }
    }

    Vector3 Edge(Widget widget, float right, float up)
    {
        var (min, max) = widget.LocalRect;
        return Transform.InverseTransformPoint(widget.Transform.TransformPoint(new(min + (max - min) * new Vector2(right, up), 0f)));
    }

    public void RefreshUI()
    {
        UpdateBossInfo();
        UpdatePlayerInfo();
        UpdateShowCardInfo();
        UpdateShowManaInfo();
        UpdateBossTalkInfo();
        UpdateMagicBuffInfo();
    }

    /// <summary>The layout for a commander: health, mana, cards, upgrades.</summary>
    public void LayOutForCommander()
    {
        UpdateStrengthenBtnUnlockInfos(0);
        topRoot.Active = true;
        returnBtn.Active = !Rules.IsForRecord;
        HideTopDisplays();
        bossBtn.SceneObject.Active = bossProgressBar.SceneObject.Active = Rules.ShowsWay;
        bossBtn.SetGray(true, true);
        if (Rules.ShowsWay)
            normalManualNew.Active = false;
        normalStageLabel.SceneObject.Active = Rules.ShowsWay;
        Rules.ShowStage?.Invoke(this);
        bossBtnParticle.Active = false;
        canChallengeBoss = battleStarted = bossBattle = false;
        heroBattleRoot.Active = false;
        damageLadderTopRoot.Active = Rules.IsForRecord;

        ResetBurstBar(showBurst, burstBar, burstParticle, Battle?.protagonist);
        ResetBurstBar(showBurstE, burstBarE, burstParticleE, Battle?.protagonistE);
        clickRateLabel.SceneObject.Active = true;
        clickRateLabel.Text = "";
        normalBottomRoot.Active = true;
        heroBottomRoot.Active = false;
        playerExpBar.SceneObject.Active = playerHPBar.SceneObject.Active = playerHPReduceBar.SceneObject.Active =
            playerShieldBar.SceneObject.Active = !Rules.IsForRecord;
        playerHPBar.Value = playerHPReduceBar.Value = playerShieldBar.Value = playerManaBar.Value = playerManaReduceBar.Value = 1f;
        playerHPLabel.Text = playerManaLabel.Text = "";
        (shownWall, shownExp, shownMana) = (default, default, double.NaN);
        strengthenBtnRoot.Active = !Rules.IsForRecord;
        damageLadderBottomRoot.Active = Rules.Record == HudRecord.Damage;
        guildHuntBottomRoot.Active = Rules.Record == HudRecord.Score;
        if (Rules.Record == HudRecord.Damage)
        {
            GetDamageLadderNeedDamages();
            SetDamageLadderNeedDamageLabel(0, true);
        }
        if (Rules.Record == HudRecord.Score)
        {
            GetGuildHuntNeedScores();
            SetGuildHuntNeedScoreLabel(0, true);
        }
        foreach (var card in magicIcons)
            card.Init();
        InitStrengthenRoot();
        CancelDanger();
        SetDanger();
    }

    /// <summary>The layout for a team that the player only watches: pause, speed, skip.</summary>
    public void LayOutForTeam()
    {
        topRoot.Active = true;
        returnBtn.Active = false;
        HideTopDisplays();
        bossBtn.SceneObject.Active = bossProgressBar.SceneObject.Active = normalStageLabel.SceneObject.Active = false;
        heroBattleRoot.Active = true;
        damageLadderTopRoot.Active = false;
        burstBar.SceneObject.Active = burstBarE.SceneObject.Active = clickRateLabel.SceneObject.Active = false;
        normalBottomRoot.Active = false;
        heroBottomRoot.Active = true;
        ShowSpeed();
    }

    void HideTopDisplays()
    {
        normalManualRoot.Active = bossRoot.Active = normalStarRoot.Active = climbTowerRoot.Active = huntRoot.Active = false;
        bossWarningAnim.SceneObject.Active = false;
    }

    void ResetBurstBar(bool isShown, Slider bar, SceneObject particle, Protagonist? commander)
    {
        bar.SceneObject.Active = isShown;
        if (!isShown)
            return;
        PlaceBurstBar(bar, commander);
        bar.Value = 0f;
        particle.Active = false;
    }

    /// <summary>Returns a part as a share of the whole, or 0 when the whole is 0.</summary>
    internal static float Fraction(double part, double whole) => whole > 0 ? (float)(part / whole) : 0f;
}
