namespace Quillmark;

/// <summary>What makes the street a place: it has the player's own hour, glides on when a finger lets go, and ends at its wall.</summary>
public sealed class TownLife : Component
{
    MainSenceManager town;
    Transform street;
    float lastX, glide, wallX = float.NaN;

    protected override void OnFirstFrame()
    {
        town = Get<MainSenceManager>()!;
        street = Transform.Find("Street")!;
        if (Daylight.Current is { } light)
            light.Hour = (float)DateTime.Now.TimeOfDay.TotalHours;
    }

    protected override void OnFrame()
    {
        Glide();
        if (town.wall.Exists() && town.wall.Transform.LocalPosition.X != wallX)
            EndAt(town.wall.Transform.LocalPosition.X);
    }

    void Glide()
    {
        var x = town.mainCamera.Transform.LocalPosition.X;
        if (!town.canMove)
            glide = 0f;
        else if (Input.Touches.Count == 0)
            glide = MathF.Abs(glide) > 0.005f && town.Walk(glide) ? glide * 0.93f : 0f;
        else if (Input.Touches[0].Phase == TouchPhase.Moved)
            glide = x - lastX;
        lastX = x;
    }

    /// <summary>No lamps and benches stand outside.</summary>
    void EndAt(float x)
    {
        wallX = x;
        foreach (var thing in street.Children)
            thing.SceneObject.Active = thing.LocalPosition.X > x;
    }
}

/// <summary>Light on a sunny meadow is invisible: while something is celebrated, a day sinks into its evening for a moment.</summary>
public sealed class FeastLight : Component
{
    const float Afternoon = 17f, Dusk = 19.4f;

    /// <summary>Seconds until the light comes back.</summary>
    public float Lasts = 2.3f;

    float before;

    protected override void OnCreated()
    {
        if (Daylight.Current is not { Hour: > 8f and < Dusk } light)
            return;
        before = light.Hour;
        light.Hour = MathF.Max(before, Afternoon);
        Tween.To(() => light.Hour, hour => light.Hour = hour, Dusk, 1.4f).On(this);
        Tween.To(() => light.Hour, hour => light.Hour = hour, MathF.Max(before, Afternoon), 0.8f).After(Lasts).On(this);
    }

    protected override void OnDestroyed()
    {
        if (before > 0f && Daylight.Current is { } light)
            light.Hour = before;
    }
}
