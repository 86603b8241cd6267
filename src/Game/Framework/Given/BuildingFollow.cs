namespace Quillmark;

// Widgets that stay with a building of the town while the player walks along the street.

public abstract class BuildingFollow : Component
{
    [RunTime] public SceneObject? tagetValue;
    [RunTime] public int targetBuildingId;

    /// <summary>Distance from the building, in units of the widget's parent.</summary>
    protected Vector3 offset;

    public void SetTargetGo(int builgingId)
    {
        targetBuildingId = builgingId;
        FindTarget();
    }

    protected abstract void FindTarget();

    protected virtual void Place(Vector3 target) => UIFollow.Place(Transform, target, offset);

    protected override void OnCreated() => tagetValue = null;

    protected override void OnFrame()
    {
        if (!tagetValue.Exists())
            FindTarget();
        if (tagetValue.Exists())
            Place(tagetValue.Transform.Position);
    }

    protected static SceneObject? InStreet(int id) => MainSenceManager.Instance?.buildings.GetValueOrDefault(id)?.SceneObject;
}

/// <summary>Stays beside a building of the street, at an offset for the row in which the building stands.</summary>
public sealed class UIBuildingFollow : BuildingFollow
{
    protected override void FindTarget()
    {
        tagetValue = InStreet(targetBuildingId);
        if (tagetValue != null)
            offset = tagetValue.Transform.LocalPosition.Z switch
            {
                > 10f => new(0f, 250f, 0f),
                < -10f => new(130f, 250f, 0f),
                _ => tagetValue.Name == "Wall" ? new(230f, -100f, 0f) : new(150f, 260f, 0f),
            };
    }
}

/// <summary>The pointer of a lesson, above a building of the street.</summary>
public sealed class UITutorialBuildingFollow : BuildingFollow
{
    protected override void FindTarget()
    {
        tagetValue = InStreet(targetBuildingId);
        offset = new Vector3(0f, 180f, 0f);
    }

    /// <summary>Begins one frame later than the others.</summary>
    protected override void OnFrame()
    {
        if (tagetValue.Exists())
            Place(tagetValue.Transform.Position);
        else
            FindTarget();
    }
}

/// <summary>Stays beside an icon. Both are in the interface, so that no place has to be converted.</summary>
public sealed class UIBuildingIconFollow : BuildingFollow
{
    protected override void FindTarget()
    {
        var building = MainSenceManager_Hollowmere.Instance?.buildings.GetValueOrDefault(targetBuildingId);
        tagetValue = building.Exists() ? building.SceneObject : null;
        if (tagetValue != null)
            offset = new Vector3(50f, 50f, 0f);
    }

    protected override void Place(Vector3 target)
    {
        Transform.Position = target;
        Transform.LocalPosition += offset;
    }
}
