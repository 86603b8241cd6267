namespace Quillmark;

using System.Collections;

/// <summary>
/// A building of the street. Its level decides which of its appearances is shown; a locked building looks like an unpainted toy. A short
/// tap opens it.
/// </summary>
public sealed class MainSenceBuilding : TownBuilding, IScenePressable
{
    const float LongestTap = 0.2f, FurthestTap = 10f;

    /// <summary>The building's appearances, from the first one on.</summary>
    public SceneObject[] buildings = [];

    /// <summary>The part of the street: 1 leads from the core to the wall, 2 away from it.</summary>
    [RunTime] public int streetId;

    float timer;
    bool isTouchDown;
    float mLastDownY;

    /// <summary>Whether the building is locked.</summary>
    [RunTime] public bool IsGray { get; private set; }

    /// <summary>Returns the scripts' data for a building at a level, or null.</summary>
    internal static ScriptTable? ItemConfig(int id, int level) =>
        Scripts.Ask<int, int, ScriptTable>("getBuildingItemConfig", id, level);

    internal SceneObject? Shown => buildings.ElementAtOrDefault(buildingState);

    static bool MayEnter => Edition.IsHollowmere ? MainSenceManager_Hollowmere.Instance?.canMove == true
        : MainSenceManager.Instance?.canMove == true;

    public override void SetBuildingLevel(int level)
    {
        if (level < 0)
            buildingState = -1;
        else
        {
            buildingLevel = level;
            var model = buildingId == MainSenceManager.WallBuilding ? null : ItemConfig(buildingId, level)?["model"];
            buildingState = model is double number ? (int)number - 1 : 0;
        }
        ApplyInfo();
    }

    public override void ApplyInfo()
    {
        for (var i = 0; i < buildings.Length; i++)
            buildings[i].Active = i == buildingState;
    }

    public override void SetGray(bool isGray)
    {
        if (Shown is not { } shown)
            return;
        IsGray = isGray;
        foreach (var figure in shown.GetAllInChildren<FigureRenderer>())
        {
            figure.Properties.Set(ShaderProperty.IsGray, isGray ? 1f : 0f);
            figure.Properties.Set(ShaderProperty.Brightness, isGray ? 1.26f : 1f);
            figure.Flash = isGray ? 0f : 1f;
        }
        if (isGray)
            return;
        Hop(0.22f);
        StartRoutine(ShowLevelUp());
    }

    public IEnumerator ShowLevelUp()
    {
        var effect = Managers.Resources?.LoadParticlePrefab("BuildingLevelUp", Transform.Position, Quaternion.Identity);
        yield return Wait.Seconds(2f);
        effect?.DestroyNow();
    }

    /// <summary>Lets the building bounce like a toy that is put down.</summary>
    public void Hop(float height = 0.09f) =>
        Tween.Run(0.6f, t => Transform.LocalScale = new Vector3(1f + height * MathF.Exp(-5f * t) * MathF.Cos(t * 16f)))
            .OnComplete(() => Transform.LocalScale = Vector3.One).On(this);

    public void OnPointerDown()
    {
        if (!MayEnter || Touch.isOverUI01)
            return;
        (isTouchDown, timer, mLastDownY) = (true, 0f, MainSenceManager.PointerY);
    }

    public void OnPointerExit() => isTouchDown = false;

    public void OnPointerUp()
    {
        if (!isTouchDown)
            return;
        isTouchDown = false;
        if (timer > LongestTap)
        {
            timer = 0f;
            return;
        }
        if (Touch.isOverUI01 || MathF.Abs(MainSenceManager.PointerY - mLastDownY) > FurthestTap || buildingState < 0)
            return;
        Open();
    }

    internal void Open()
    {
        Hop();
        Scripts.Tell("HandleBuildingModelClick", buildingId);
    }

    protected override void OnFirstFrame()
    {
        (timer, isTouchDown) = (0f, false);
        streetId = Util.GetTableData("BuildingConfig", buildingId, "streetId") is double street ? (int)street : 0;
        ApplyInfo();
    }

    protected override void OnFrame()
    {
        if (isTouchDown)
            timer += Clock.Delta;
    }
}
