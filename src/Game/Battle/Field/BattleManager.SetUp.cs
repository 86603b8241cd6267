namespace Quillmark;

/// <summary>Creates, sets up and disposes of a battle, up to the end of the count-down.</summary>
public sealed partial class BattleManager
{
    const float TallScreen = 1.7777778f;

    public float sizeRatio = 14.4f;

    /// <summary>Size of the active camera as the scene sets it, for windows that aren't tall.</summary>
    float sizeInScene;

    /// <summary>
    /// Returns a random seed from the time; the argument is its steps per second. Tests and recordings replace it to repeat a battle.
    /// </summary>
    public static Func<int, int> TimeSeed { get; set; } = ClockSeed;

    /// <summary>The rules of the current mode.</summary>
    public ModeRules Rules => ModeRules.Current;

    public int Seed { get; private set; }

    /// <summary>Drops that the server has assigned to the stage's enemies.</summary>
    [RunTime] public List<DropGroup>? DropPool
    {
        get => GameData.normalBattleDropPool;
        set => GameData.normalBattleDropPool = value;
    }

    protected override void OnCreated()
    {
        Instance = this;
        // Copies of a template share its objects, but each battle needs its own of these.
        (events, pathRequestQueue, pathDic) = (new(), new(), []);
        FindPlaces();
        GameData.jumping = false;
        GameData.onlyLogic = false;
        GameData.battleSpeed = 1;
        Screen.Resized += FitWindow;
    }

    protected override void OnFirstFrame()
    {
        needMoveBg = Rules.GroundMoves;
        WallIsLine = Rules.Field != BattleField.Tower;
        BattleScripts.PrepareBattleSound();
        SetUp();
    }

    protected override void OnDestroyed()
    {
        Screen.Resized -= FitWindow;
        BattleRecord.ResetRecordList(false);
        BattleTimerManager.Dispose();
        foreach (var effect in smEffectList.ToArray())
        {
            if (!effect.removeTrigger)
                effect.RemoveSelf();
            effect.Dispose();
        }
        foreach (var unit in allUnitList.ToArray())
            unit.Dispose();
        BattlePool.Clear();
        if (_instance == this)
            _instance = null;
    }

    public void BattleStarted()
    {
        if (ended || started)
            return;
        BattleScripts.OnBattleStarted();
        Rules.Opponent?.Invoke(this);
        started = true;
        if (Rules.IsCampaign)
            BattleTutorialManager.On(LessonMoment.Started);
        if (Rules.IsArena && !CheckHeroBattleEnd(myCamp))
            CheckHeroBattleEnd(enemyCamp);
    }

    public void SetInit1(int randomSeed, string musicName)
    {
        BattleScripts.PlayMusic(musicName);
        Seed = randomSeed;
        random = new BattleRandom(randomSeed);
        ParticleSystem.Seed(randomSeed);
        summonTrigger = true;
        ended = false;
        SetPlayerLvExpInfo();
        gains = new BattleGains();
    }

    public void SetPlayerLvExpInfo() => GameData.playerLvExpInfo = BattleCore.GetPlayerLvExpInfo();

    public void SetCamera(Camera camera)
    {
        foreach (var one in (Camera?[])[normalCamera, heroCamera1, heroCamera2, climbTowerCamera])
            if (one.Exists())
                one.SceneObject.Active = one == camera;
        if (camera.Exists())
            AdjustCamera(camera);
    }

    /// <summary>Makes a camera the one in use and sets its size. Tall windows show more of the field.</summary>
    public void AdjustCamera(Camera camera)
    {
        if (camera != inUseCamera)
            sizeInScene = camera.OrthographicSize;
        inUseCamera = camera;
        var ratio = (float)Screen.Height / Screen.Width;
        camera.OrthographicSize = AppConst.skin.IsChildOf(Skin.Hollowmere) && ratio > TallScreen
            ? (ratio - TallScreen) * sizeRatio + 25f
            : sizeInScene;
    }

    void FitWindow()
    {
        if (inUseCamera.Exists())
            AdjustCamera(inUseCamera);
    }

    public void SetWallGround(bool needWall, Transform groundParent)
    {
        if (wallGO.Exists())
            wallGO.Active = true;
        if (wallRender.Exists())
            wallRender.SceneObject.Active = needWall;
        var scene = BattleScripts.Row("SceneInfoConfig", GameData.battleSceneName);
        if (scene == null)
            return;
        if (needWall)
        {
            wallAtkedParticleName = scene.Text("wallParticle");
            if (wallRender.Exists())
                Util.SetTexture(wallRender, "Tex_Wall/" + scene.Text("wall"));
        }
        if (groundRender.Exists())
            Util.SetTexture(groundRender, "Maps/" + (Rules.Ground ?? scene.Text("ground")));
        if (groundRender.OrNull() is PictureRenderer painted)
            (painted.HasWall, painted.PartyMap) = (needWall, Rules.PartyMap);
        if (groundRoot.Exists())
        {
            groundRoot.SetParent(groundParent, keepWorld: false);
            groundRoot.LocalPosition = Vector3.Zero;
            groundRoot.LocalRotation = Quaternion.Identity;
        }
        SetLight();
    }

    /// <summary>Applies the light, the weather and, if it has one, the own ground of a campaign stage.</summary>
    void SetLight()
    {
        if (!Rules.IsCampaign || groundRender.OrNull() is not PictureRenderer ground || wallRender.OrNull() is not { } wall
            || BattleScripts.Row(Rules.StageTable, Rules.Stage()?.smallStageID ?? 0) is not { } stage)
            return;
        ground.Color = wall.Color = new Vector4(stage.Int("light", 1), stage.Int("light", 2), stage.Int("light", 3), 100f) / 100f;
        ground.Air = stage.Text("air") ?? "";
        if (stage.Text("ground") is { Length: > 0 } own)
            Util.SetTexture(ground, "Maps/" + own);
    }

    public void SetInit2(int camp, float range, NormalBattleInfo? progressInfo, Action? setMData, Action? setGroup)
    {
        myCamp = camp;
        enemyCamp = 3 - camp;
        searchRange = range;
        PrepareAStarMap();
        ForgetUnits();
        SetManagerProxy();
        if (progressInfo != null)
            StartProgress(progressInfo);
        setMData?.Invoke();
        setGroup?.Invoke();
    }

    public void PrepareAStarMap()
    {
        astar = new AStarFindPath();
        astar.Init(BattleConst.mapXPoints, BattleConst.mapYPoints);
        minPosition = minTransform.Position;
        maxPosition = minPosition
            + new Vector3(BattleConst.distancePerMapNode * (BattleConst.mapXPoints - 1), 0f,
                BattleConst.distancePerMapNode * (BattleConst.mapYPoints - 1));
        centerPosition = (minPosition + maxPosition) / 2f;
    }

    public void SetCampUnitsDic() => campUnitsDic = new() { [1] = [], [2] = [] };

    public void SetManagerProxy()
    {
        managerProxy = new BattleUnit(SceneObject, new FoolishAI());
        managerProxy.Init(0, new UnitData { name = "managerProxy" }, null, false, false);
    }

    /// <summary>Fills the arrays of places with the children of the template's groups.</summary>
    void FindPlaces()
    {
        Transform[] Children(string group) => Transform.Find(group) is { } row ? [.. row.Children] : [];
        heroTransforms ??= Children("Heroes");
        heroFormations1 ??= Children("Formation1");
        heroFormations2 ??= Children("Formation2");
        summonTransforms ??= Children("Debuts");
        bossTransforms ??= Children("Bosses");
        huntSummonTransforms ??= Children("Hunted");
        markers ??= [.. Children("Markers").Select(static marker => marker.SceneObject)];
    }

    static int ClockSeed(int perSecond) => (int)(Clock.RealTime * perSecond);

    void SetUp()
    {
        var byCamp2 = Rules.CampIsGiven && GameData.HeroBattleCamp != 1;
        var (camera, ground) = Rules.Field switch
        {
            BattleField.Wall => (normalCamera, GroundPosNormal),
            BattleField.Tower => (climbTowerCamera, GroundPosClimbTower),
            _ => byCamp2 ? (heroCamera2, GroundPosHero2) : (heroCamera1, GroundPosHero1),
        };
        SetInit1(Rules.IsArena ? GameData.randomSeed : TimeSeed(1000), Rules.Music);
        SetCamera(camera);
        SetWallGround(Rules.HasWall, ground);
        SetInit2(Rules.CampIsGiven ? GameData.HeroBattleCamp : 1, Rules.IsArena ? 999999f : BattleConst.searchRange, Rules.Stage(),
            () => Rules.MonsterData?.Invoke(this), () => Rules.Groups?.Invoke(this));
        Rules.Sides(this);
        BattleTimerManager.Instance.SetTimer(new ActionTI(1f, CountDown));
    }

    void CountDown()
    {
        if (!Rules.BossComesAtOnce())
        {
            BattleUI?.ReadyGo();
            return;
        }
        BattleStarted();
        StartSummonBoss();
    }

    /// <summary>Sets the progress of a stage, which the record gives in percent.</summary>
    void StartProgress(NormalBattleInfo info)
    {
        progressNeed = info.progressNeed;
        progress = progressNeed * info.progress / 100;
    }

    void ForgetUnits()
    {
        normalSpecialList = [];
        allUnitList = [];
        formerBosses = [];
        unitList = [];
        SetCampUnitsDic();
        deadUnitList = [];
        toRebornUnitList = [];
        bulletList = [];
        allProjectileList = [];
        smEffectList = [];
        particleDic = [];
        huntMonsterList = [];
        huntKillMonsters = [];
    }
}
