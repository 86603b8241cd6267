namespace Quillmark;

/// <summary>A building of the town, whichever edition draws it.</summary>
public abstract class TownBuilding : Component
{
    public int buildingId;

    /// <summary>Index of the shown appearance; below 0 while nothing stands there.</summary>
    [RunTime] public int buildingState = -1;

    [RunTime] public int buildingLevel;

    public abstract void ApplyInfo();

    public abstract void SetBuildingLevel(int level);

    public void BuildingLevelUp(int newLevel) => SetBuildingLevel(newLevel);

    /// <summary>Shows the building as locked, or animates that it is unlocked.</summary>
    public abstract void SetGray(bool isGray);
}

/// <summary>The common part of the towns of all editions: buildings by id, heroes who live there, and upgrades of the core.</summary>
public abstract class TownManager<TBuilding> : Base where TBuilding : TownBuilding
{
    /// <summary>A building that the current upgrade of the core unlocks.</summary>
    public sealed record Building(int id, int level, float x);

    public int BuildingCoreId = 1;

    /// <summary>Seconds that the upgrade's animation takes for each unlocked building.</summary>
    public float oneTimer = 1f;

    [RunTime] public SceneObject? wall;
    [RunTime] public Dictionary<int, TBuilding> buildings = [];
    [RunTime] public Dictionary<int, SceneObject> wallPos = [];
    [RunTime] public List<MainSenceNPCControl> herosList = [];

    /// <summary>Whether the player can move through the town and enter its buildings.</summary>
    [RunTime] public bool canMove;

    public Camera mainCamera;

    protected readonly List<Building> buildingUnlockList = [];
    protected SceneObject? heroRoot;

    protected TBuilding? Core => buildings.GetValueOrDefault(BuildingCoreId);

    public abstract void InitBuildings();
    public abstract void SetWall();
    public abstract void SetMaxX();
    public abstract void ResetCamera();
    public abstract void UpgradeCore(int level, ScriptTable unlockList);
    public abstract void UpgradeCoreEnd();
    public abstract void AddSenceHero(int heroId, int buildingId);

    public void SetCurrentState(bool state) => canMove = state;

    public void UpgradeBuilding(int buildingId, int oddLevel, int newLevel)
    {
        if (buildings.TryGetValue(buildingId, out var building))
            building.SetBuildingLevel(newLevel);
    }

    /// <summary>Clears the list of heroes; their figures stay where they are.</summary>
    public void InitHero() => herosList.Clear();

    public void RemoveSenceHero(int heroId)
    {
        if (herosList.Find(hero => hero.heroId == heroId) is not { } hero)
            return;
        herosList.Remove(hero);
        hero.SceneObject.Destroy();
    }

    /// <summary>Creates a figure by the name of its model. Returns null when there is no such model.</summary>
    public SceneObject? CreateUnitGO(string path)
    {
        var unit = ObjPoolManager?.Get(AppConst.CharacterPrefabPath + path, false);
        if (unit?.GetInChildren<FigureRenderer>(includeInactive: true) == null)
        {
            unit?.Destroy();
            return null;
        }
        unit.Active = true;
        // The disc at its feet is enough; it needs no shadow across the street.
        unit.GetOrAdd<ModelPoints>().StandAs(Part.Fighter);
        foreach (var figure in Util.GetSkinnedMeshRenderer(unit))
            figure.CastsShadow = false;
        return unit;
    }

    protected override void OnPhysicsStep()
    {
        foreach (var hero in herosList)
            hero.FixTick();
    }

    /// <summary>Returns the player's buildings with their levels.</summary>
    protected IEnumerable<(TBuilding Building, int Level)> Owned()
    {
        var rows = Scripts.Ask<string, string, ScriptTable>("GetTableData", "playerInfo", "buildings");
        foreach (var row in rows?.Values.ToArray() ?? [])
            if (Known(row) is { } known)
                yield return known;
    }

    /// <summary>Returns the buildings of a script's list that exist in this town, with their levels.</summary>
    protected IEnumerable<(TBuilding Building, int Level)> Unlocked(ScriptTable list)
    {
        for (var i = 1; i <= list.Length; i++)
            if (Known(list[i]) is { } known)
                yield return known;
    }

    (TBuilding, int)? Known(object? row) =>
        row is ScriptTable table && table["id"] is double id && table["level"] is double level
            && buildings.TryGetValue((int)id, out var building) ? (building, (int)level) : null;
}
