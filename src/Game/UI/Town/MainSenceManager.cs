namespace Quillmark;

using System.Collections;

/// <summary>
/// The town's street. x runs along it, and the wall stands at its low end. Shows the player's buildings, lets him move along the street,
/// and animates upgrades of the core.
/// </summary>
public class MainSenceManager : TownManager<MainSenceBuilding>
{
    /// <summary>Id of the building that stands at the wall and moves with it.</summary>
    internal const int WallBuilding = 2;

    /// <summary>Id of the building where the player lives and the camera starts, even when scripts use another one as the core.</summary>
    const int FirstCore = 1;
    const float UnitsPerPixel = 0.0625f;

    /// <summary>How far beyond the camera's end the wave ends.</summary>
    const float WaveAhead = 50f;

    protected int streetId;
    float mLastDownY;
    bool mTouchDown;
    float mMaxX = 148f;
    const float mDelta = 58f;
    const float mBuildingDelta = 20f;
    float mCoreX;

    static MainSenceManager() => World.OnReset(static () => Instance = null);

    public static MainSenceManager? Instance { get; private set; }

    public override void InitBuildings()
    {
        InitHero();
        foreach (var (building, level) in Owned())
        {
            building.SetBuildingLevel(level);
            if (building.buildingId == BuildingCoreId)
                continue;
            var garrison = Scripts.Ask<int, ScriptTable>("GetBuildingGarrisonHeroById", building.buildingId);
            foreach (var hero in garrison?.Values.OfType<double>().ToArray() ?? [])
                AddSenceHero((int)hero, building.buildingId);
        }
        SetWall();
        if (buildings.TryGetValue(WallBuilding, out var gate))
            gate.buildingState = 0;
        SetMaxX();
        ResetCamera();
    }

    public override void SetWall()
    {
        var core = Scripts.Ask<string, string, int, ScriptTable>("GetTableData", "playerInfo", "buildings", BuildingCoreId);
        if (core?["id"] is not double id || core["level"] is not double level
            || MainSenceBuilding.ItemConfig((int)id, (int)level)?["wallIndex"] is not double index
            || !wallPos.TryGetValue((int)index, out var place))
            return;
        if (wall.Exists())
            wall.Transform.LocalPosition = place.Transform.LocalPosition;
        if (buildings.TryGetValue(WallBuilding, out var gate))
            gate.Transform.LocalPosition = place.Transform.LocalPosition;
    }

    public override void SetMaxX()
    {
        mMaxX = buildings.Values.Where(static b => b.buildingState >= 0).Select(static b => b.Transform.LocalPosition.X)
            .Append(wallPos.GetValueOrDefault(0)?.Transform.LocalPosition.X ?? float.MinValue).Max() + mBuildingDelta;
    }

    public override void ResetCamera() => Look(mCoreX);

    /// <summary>
    /// Moves the camera along the street, unless that leads out of the town. A camera that is outside can always move back.
    /// </summary>
    public bool Walk(float units)
    {
        var x = mainCamera.Transform.LocalPosition.X + units;
        if (units < 0f && x < (wall?.Transform.LocalPosition.X ?? 0f) + mDelta || units > 0f && x > mMaxX)
            return false;
        Look(x);
        return true;
    }

    public override void AddSenceHero(int heroId, int buildingId)
    {
        if (!buildings.TryGetValue(buildingId, out var building))
            return;
        var (model, scale) = buildingId == FirstCore
            ? (Scripts.Ask<string, string, bool>("GetTableData", "playerInfo", "ismale") ? "Pony" : "Filly", 1d)
            : (Util.GetTableData("HeroConfig", heroId, "prefabname") as string,
                Util.GetTableData("HeroConfig", heroId, "prefabscale") as double? ?? 1d);
        if (model == null || CreateUnitGO(model) is not { } hero)
            return;
        hero.Transform.SetParent(heroRoot?.Transform, keepWorld: false);
        hero.Transform.LocalEulerAngles = Vector3.Zero;
        hero.Transform.LocalScale = new Vector3((float)scale);
        var control = hero.Add<MainSenceNPCControl>();
        control.Init(heroId, building.SceneObject);
        herosList.Add(control);
    }

    public override void UpgradeCore(int level, ScriptTable unlockList)
    {
        buildingUnlockList.Clear();
        foreach (var (building, itsLevel) in Unlocked(unlockList))
        {
            buildingUnlockList.Add(new Building(building.buildingId, itsLevel, building.Transform.LocalPosition.X));
            building.SetBuildingLevel(itsLevel);
            building.SetGray(true);
        }
        if (buildingUnlockList.Count == 0)
        {
            Core?.SetBuildingLevel(level);
            UpgradeCoreEnd();
            return;
        }
        SetMaxX();
        canMove = false;
        streetId = buildings[buildingUnlockList[0].id].streetId;
        if (streetId == 2)
        {
            buildingUnlockList.Sort(static (a, b) => a.x.CompareTo(b.x));
            StartRoutine(StartUpgradeCore2(level));
        }
        else if (streetId == 1)
        {
            buildingUnlockList.Sort(static (a, b) => b.x.CompareTo(a.x));
            SetWall();
            StartRoutine(StartUpgradeCore(level));
        }
    }

    /// <summary>Animates an upgrade with a wave that runs up the street, to the wall.</summary>
    public IEnumerator StartUpgradeCore(int level)
    {
        var wave = BeginSweep(Vector3.Zero);
        yield return Wait.Seconds(2.65f);
        ShowNewCore(level);
        var end = (wall?.Transform.LocalPosition.X ?? 0f) + mDelta;
        yield return Sweep(wave, end, end - WaveAhead, mDelta);
    }

    /// <summary>Animates an upgrade with a wave that runs down the street, away from the wall.</summary>
    public IEnumerator StartUpgradeCore2(int level)
    {
        // Read the list now: another upgrade may clear it meanwhile.
        var end = buildingUnlockList[^1].x + mBuildingDelta;
        var wave = BeginSweep(new Vector3(0f, 180f, 0f));
        yield return Wait.Seconds(2.2f);
        ShowNewCore(level);
        Slide(mainCamera.Transform, mainCamera.Transform.LocalPosition.X + 10f, 0.2f);
        yield return Wait.Seconds(0.45f);
        yield return Sweep(wave, end, end + WaveAhead, 0f);
    }

    /// <summary>Starts the lesson for the core's new level; if there is none, tells the scripts.</summary>
    public override void UpgradeCoreEnd()
    {
        var lesson = Core?.buildingLevel switch { 1 => 14, 10 => 1501, 13 => 1801, 15 => 1901, 20 => 2201, _ => 0 };
        if (lesson != 0)
            Util.CheckTutorial(lesson, false, null);
        else
            Scripts.Tell("HandleBuildingCoreUpEnd");
    }

    protected override void OnCreated()
    {
        Instance = this;
        foreach (var building in Transform.Find("Buildings")?.SceneObject.GetAllInChildren<MainSenceBuilding>(includeInactive: true) ?? [])
            if (IsSwitchedOn(building) && buildings.TryAdd(building.buildingId, building))
                building.SetBuildingLevel(-1);
        foreach (var place in Transform.Find("WallPos")?.Children ?? [])
            if (int.TryParse(place.Name, out var key))
                wallPos.TryAdd(key, place.SceneObject);
        wall = Transform.Find("Wall")?.SceneObject;
        heroRoot = Transform.Find("HeroRoot")?.SceneObject;
        canMove = false;
        mCoreX = buildings.TryGetValue(FirstCore, out var core) ? core.Transform.LocalPosition.X + mBuildingDelta : 0f;

        // While the town itself is being created, its children don't count as active yet: check each object's own flag.
        bool IsSwitchedOn(MainSenceBuilding building)
        {
            for (var at = building.Transform; at != Transform; at = at.Parent!)
                if (!at.SceneObject.Active)
                    return false;
            return true;
        }
    }

    /// <summary>The pointer's height in pixels of a screen that is 1280 high.</summary>
    internal static float PointerY => Input.PointerPosition.Y * 1280f / Screen.Height;

    /// <summary>Moves the camera along the street with the finger.</summary>
    protected override void OnFrame()
    {
        // Also updated while two fingers touch the screen, so that the street doesn't jump when one is lifted.
        var y = PointerY;
        var way = y - mLastDownY;
        mLastDownY = y;
        if (!canMove || Input.Touches.Count != 1)
            return;
        switch (Input.Touches[0].Phase)
        {
            case TouchPhase.Began:
                // A drag can also start on a house's name plate.
                mTouchDown = !Touch.isOverUI01 || Touch.Selected?.GetInParents<NamePlate>() != null;
                break;
            case TouchPhase.Moved when mTouchDown:
                // A drag ends the camera's movement to a house.
                if (way != 0f && mainCamera.Get<PositionTween>() is { } glide)
                    glide.Enabled = false;
                Walk(way * UnitsPerPixel);
                break;
            case TouchPhase.Ended or TouchPhase.Cancelled:
                mTouchDown = false;
                break;
        }
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }

    void Look(float x) => mainCamera.Transform.LocalPosition = mainCamera.Transform.LocalPosition with { X = x };

    SceneObject? BeginSweep(Vector3 turned)
    {
        Scripts.Tell("Game.HideMainPanel");
        var wave = ResManager?.LoadParticlePrefab("CoreLevelUp", Core?.Transform.Position ?? Vector3.Zero, Space.FromEuler(turned));
        ResetCamera();
        return wave;
    }

    void ShowNewCore(int level)
    {
        Core?.SetBuildingLevel(level);
        Core?.Hop(0.22f);
    }

    /// <summary>
    /// Moves the camera and the wave at constant speed to their ends. Each unlocked building is shown when the camera is near enough.
    /// </summary>
    IEnumerator Sweep(SceneObject? wave, float end, float waveEnd, float near)
    {
        var camera = mainCamera.Transform;
        var timer = oneTimer * buildingUnlockList.Count;
        var xLength = MathF.Abs(end - camera.LocalPosition.X);
        float SecondsFor(float way) => xLength > 0f ? MathF.Abs(way) / xLength * timer : 0f;

        Slide(camera, end, timer);
        if (wave.Exists())
            Slide(wave.Transform, waveEnd, SecondsFor(waveEnd - wave.Transform.LocalPosition.X));
        var lastTimer = timer;
        for (var i = 0; i < buildingUnlockList.Count; i++)
        {
            var leg = SecondsFor(buildingUnlockList[i].x + near - camera.LocalPosition.X);
            yield return Wait.Seconds(leg);
            lastTimer -= leg;
            if (i < buildingUnlockList.Count && buildings.TryGetValue(buildingUnlockList[i].id, out var building))
                building.SetGray(false);
        }
        yield return Wait.Seconds(lastTimer);
        Scripts.Tell("Game.ShowMainPanel", 2);
        canMove = true;
        UpgradeCoreEnd();
        yield return Wait.Seconds(2f);
        wave?.DestroyNow();
    }

    static void Slide(Transform thing, float x, float seconds) =>
        Tween.To(() => thing.LocalPosition.X, now => thing.LocalPosition = thing.LocalPosition with { X = now }, x, seconds)
            .With(Ease.Linear).On(thing);
}
