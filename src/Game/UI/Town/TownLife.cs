namespace Quillmark;

/// <summary>
/// Brings the street to life: it has the player's time of day, open land around it and an end at the wall. The camera glides on after a
/// drag, heroes greet when they are tapped, and the fountain splashes.
/// </summary>
public sealed class TownLife : Component
{
    /// <summary>The picture of the ground below the street.</summary>
    public PictureRenderer? ground;

    MainSenceManager town;
    Transform street;
    Transform? fountain;
    float lastX, glide, wallX = float.NaN, wingsStood;
    Vector2? pressed;
    SceneObject? wings;

    protected override void OnFirstFrame()
    {
        town = Get<MainSenceManager>()!;
        street = Transform.Find("Street")!;
        fountain = street.Find("fountain");
        wings = UIRoot.Current?.Transform.Find("Wings")?.SceneObject;
        if (Daylight.Current is { } light)
            light.Hour = (float)DateTime.Now.TimeOfDay.TotalHours;
    }

    protected override void OnFrame()
    {
        Glide();
        Answer();
        OpenSides();
        if (town.wall.Exists() && town.wall.Transform.LocalPosition.X != wallX)
            EndAt(town.wall.Transform.LocalPosition.X);
    }

    /// <summary>
    /// Shows the land at both sides of the street in a wide window. Wings cover it until it is painted, which is mostly done before the
    /// loading screen disappears.
    /// </summary>
    void OpenSides()
    {
        const float loading = 0.5f, fade = 0.4f;
        if (wings is not { Active: true } || wings.Get<AlphaTween>() is { Enabled: true })
            return;
        if (ground is not { IsWhole: true })
            wingsStood += Clock.Delta;
        else
            AlphaTween.Begin(wings, wingsStood > loading ? fade : 0f, 0f)
                .OnFinished.Set(() => (wings.Active, wings.Get<Panel>()!.Alpha) = (false, 1f));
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

    void Answer()
    {
        const float still = 0.01f;
        if (!town.canMove || Input.Touches.Count != 1)
            return;
        var (phase, place) = (Input.Touches[0].Phase, Input.PointerPosition);
        if (phase == TouchPhase.Began)
            pressed = Touch.isOverUI01 ? null : place;
        else if (phase == TouchPhase.Ended && pressed is { } from)
        {
            pressed = null;
            if ((place - from).Length() < still * Screen.Height)
                AnswerAt(place);
        }
    }

    void AnswerAt(Vector2 place)
    {
        const float person = 0.04f, basin = 0.07f;
        if (town.herosList.Find(hero => IsAt(hero.Transform, 1.5f, person)) is { } tapped)
        {
            tapped.Greet();
            Managers.Resources?.LoadParticlePrefab("TownGreeting", tapped.Transform.Position, Quaternion.Identity);
            Scripts.Tell("SoundManager.Effect", "boing");
        }
        else if (fountain != null && IsAt(fountain, 1f, basin))
            Managers.Resources?.LoadParticlePrefab("FountainSplash", fountain.Position, Quaternion.Identity);

        bool IsAt(Transform thing, float high, float reach)
        {
            var seen = town.mainCamera.WorldToScreen(thing.Position + Vector3.UnitY * high);
            return (new Vector2(seen.X, seen.Y) - place).Length() < reach * Screen.Height;
        }
    }

    /// <summary>Hides lamps and benches outside of the wall.</summary>
    void EndAt(float x)
    {
        wallX = x;
        foreach (var thing in street.Children)
            thing.SceneObject.Active = thing.LocalPosition.X > x;
    }
}

/// <summary>Turns day into evening for a moment during a celebration, because light on a sunny meadow is invisible.</summary>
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
