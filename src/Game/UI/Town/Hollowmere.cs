namespace Quillmark;

using System.Collections;

// The town of editions that show it as a flat picture: icons instead of a street, no heroes, and a short animation for an upgraded core.

/// <summary>The icon town. Scripts use it like the street.</summary>
public sealed class MainSenceManager_Hollowmere : TownManager<MainSenceBuilding_Hollowmere>
{
    static MainSenceManager_Hollowmere() => World.OnReset(static () => Instance = null);

    public static MainSenceManager_Hollowmere? Instance { get; private set; }

    /// <summary>Whether an upgrade of the core is being shown.</summary>
    [RunTime] public bool isUpdating;

    public override void InitBuildings()
    {
        InitHero();
        foreach (var (building, level) in Owned())
            building.SetBuildingLevel(level);
    }

    public override void SetWall() { }

    public override void SetMaxX() { }

    public override void ResetCamera() { }

    public override void AddSenceHero(int heroId, int buildingId) { }

    public override void UpgradeCore(int level, ScriptTable unlockList)
    {
        buildingUnlockList.Clear();
        foreach (var (building, itsLevel) in Unlocked(unlockList))
        {
            buildingUnlockList.Add(new Building(building.buildingId, itsLevel, building.Transform.LocalPosition.X));
            building.SetGray(true);
        }
        Core?.SetBuildingLevel(level);
        StartRoutine(ShowUpgrade());
    }

    public override void UpgradeCoreEnd() => Scripts.Tell("HandleBuildingCoreUpEnd", Core?.buildingLevel ?? 0);

    protected override void OnCreated()
    {
        Instance = this;
        foreach (var building in
            Transform.Find("Buildings")?.SceneObject.GetAllInChildren<MainSenceBuilding_Hollowmere>(includeInactive: true) ?? [])
            buildings.TryAdd(building.buildingId, building);
    }

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
        // The input must not stay blocked when the player leaves during the animation.
        if (isUpdating)
            LoadingManager.Instance?.SetBreakInput(false);
    }

    IEnumerator ShowUpgrade()
    {
        isUpdating = true;
        Scripts.Tell("Game.ShowMainPanel", 2);
        LoadingManager.Instance?.SetBreakInput(true);
        yield return Wait.Seconds(0.1f);
        var effect = MainSenceBuilding_Hollowmere.ShowEffect("UI_coreup", Core?.Transform);
        foreach (var unlocked in buildingUnlockList)
            buildings.GetValueOrDefault(unlocked.id)?.SetGray(false);
        yield return Wait.Seconds(0.8f);
        canMove = true;
        UpgradeCoreEnd();
        isUpdating = false;
        LoadingManager.Instance?.SetBreakInput(false);
        yield return Wait.Seconds(0.7f);
        effect?.DestroyNow();
    }
}

/// <summary>A building of the icon town, which only exists or doesn't.</summary>
public sealed class MainSenceBuilding_Hollowmere : TownBuilding
{
    /// <summary>Shown while the building stands.</summary>
    public SceneObject? buildingParticle;
    public Picture? iconSprite;

    public override void ApplyInfo()
    {
        if (buildingParticle.Exists())
            buildingParticle.Active = buildingState >= 0;
    }

    public override void SetBuildingLevel(int level)
    {
        buildingState = level > 0 ? 0 : -1;
        if (level > 0)
            buildingLevel = level;
        ApplyInfo();
    }

    /// <summary>Makes the icon grey. An unlocked icon shows its colours after its effect.</summary>
    public override void SetGray(bool isGray)
    {
        if (!iconSprite.Exists())
            return;
        if (isGray)
            iconSprite.SetGray(true, true);
        else
            StartRoutine(ShowLevelUp());
    }

    /// <summary>Shows an effect in the middle of a widget, drawn with the interface.</summary>
    internal static SceneObject? ShowEffect(string name, Transform? on)
    {
        if (on == null || Managers.Resources?.LoadParticlePrefab(name) is not { } effect)
            return null;
        Util.SetAllChildLayer(effect, TemplateReader.LayerOf(UIRoot.Layer));
        effect.Transform.SetParent(on, keepWorld: false);
        (effect.Transform.LocalPosition, effect.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        // A screen that covers the town also covers its effects.
        effect.Add<UISortOrder>().panel = on.SceneObject.GetInParents<Panel>();
        return effect;
    }

    protected override void OnFirstFrame() => ApplyInfo();

    IEnumerator ShowLevelUp()
    {
        var effect = ShowEffect("UI_iconlevelup", iconSprite!.Transform);
        yield return Wait.Seconds(1.5f);
        if (iconSprite.Exists())
            iconSprite.SetGray(false, true);
        effect?.DestroyNow();
    }
}

/// <summary>
/// Places an island. In a wide window the islands are side by side and larger. An island of which a screen in the middle would leave only
/// the edges visible is hidden meanwhile.
/// </summary>
public sealed class PlaceInWide : Component
{
    /// <summary>
    /// Width of an interface that has room for all islands, in its own units. In a narrower window they move closer together.
    /// </summary>
    const float Room = 3200f;

    public Vector3 Place;
    public float Size = 1f;

    Vector3 tallPlace, tallSize;

    protected override void OnCreated() => (tallPlace, tallSize) = (Transform.LocalPosition, Transform.LocalScale);

    protected override void OnFrame()
    {
        var near = MathF.Min(1f, UIRoot.ScreenSize.X / Room);
        (Transform.LocalPosition, Transform.LocalScale) = Leaves.AreSideBySide
            ? (Place with { X = Place.X * near }, new Vector3(Size * near, Size * near, 1f)) : (tallPlace, tallSize);
        var waits = Leaves.AreInMiddle && Leaves.Cover(Transform.LocalPosition);
        foreach (var child in Transform.Children)
            child.SceneObject.Active = !waits;
    }
}

/// <summary>The street without buildings, for scenes that show the town in another way. Scripts don't use it.</summary>
public sealed class MainSenceManager_Hollowmere3D : MainSenceManager
{
    static MainSenceManager_Hollowmere3D() => World.OnReset(static () => Instance = null);

    public static new MainSenceManager_Hollowmere3D? Instance { get; private set; }

    public override void InitBuildings() => InitHero();

    public override void SetWall() { }

    public override void SetMaxX() { }

    public override void ResetCamera() { }

    public override void UpgradeCore(int level, ScriptTable unlockList)
    {
        buildingUnlockList.Clear();
        Scripts.Tell("HandleBuildingCoreUpEnd");
    }

    protected override void OnCreated() => Instance = this;

    protected override void OnDestroyed()
    {
        if (Instance == this)
            Instance = null;
    }
}
