namespace Quillmark.Desktop;

using System.Collections;
using System.Globalization;

/// <summary>
/// The town's street. The word behind it chooses what is seen: an hour, "small", "proper" or "splendid" houses, or "feast" for a hall that
/// is raised.
/// </summary>
sealed class DemoTown : Component
{
    static readonly string[] steps = ["small", "proper", "splendid"];

    readonly Dictionary<string, SceneObject> templates = [];
    string what = "";
    TownLife? town;

    public static void Build(string what)
    {
        AssetBundle.Open($"{Device.AssetsPath}/Android/map/mainsence{AssetBundle.Extension}");
        World.LoadScene("MainSence");
        new SceneObject("Demo") { IsPersistent = true }.Add<DemoTown>().what = what;
    }

    protected override void OnFrame()
    {
        if (town != null || World.Find("Town")?.Get<TownLife>() is not { } found)
            return;
        town = found;
        Load("ui", "DemoTown");
        var light = Daylight.Current!;
        if (float.TryParse(what, CultureInfo.InvariantCulture, out var hour))
            light.Hour = hour;
        if (Array.IndexOf(steps, what) is >= 0 and var step)
            ShowAge(town, step + 1);
        if (what != "feast")
            return;
        light.Hour = 17f;
        StartRoutine(Raise([.. town.Houses.Children.Where(static h => h.Position.X < -30f)
            .OrderByDescending(static h => h.Position.X)]));
    }

    /// <summary>The wall moves outwards with the town; what it doesn't protect yet isn't there.</summary>
    static void ShowAge(TownLife town, int age)
    {
        town.Wall.Position = town.Transform.Find("WallPos/" + age)!.Position;
        foreach (var thing in town.Houses.Children.Concat(town.Transform.Find("Street")!.Children)
            .Concat(town.Transform.Find("HeroRoot")!.Children))
            thing.SceneObject.Active = thing.Position.X > town.Wall.Position.X;
        foreach (var house in town.Houses.Children)
            town.Grow(house, age);
    }

    SceneObject Load(string folder, string name)
    {
        if (!templates.TryGetValue(name, out var template))
            templates[name] = template = AssetBundle.Open(
                $"{Device.AssetsPath}/Android/prefabs/{folder}/{name.ToLowerInvariant()}{AssetBundle.Extension}")!.Load<SceneObject>(name)!;
        return template.Copy();
    }

    /// <summary>The hall grows, and the light that it sends up the street wakes the houses one after the other.</summary>
    IEnumerator Raise(Transform[] asleep)
    {
        const float ahead = 36f, secondsPerHouse = 1f;
        var camera = Camera.Main!.Transform;
        var hall = town!.Houses.Find("Hall")!;
        town.canMove = false;
        foreach (var house in asleep)
            town.SetAsleep(house, true);
        yield return Wait.Seconds(1f);

        var wave = Load("particles", "CoreLevelUp").Transform;
        wave.Position = hall.Position;
        // The day holds its breath.
        var light = Daylight.Current!;
        Tween.To(() => light.Hour, hour => light.Hour = hour, 19.4f, 1.4f);
        yield return Wait.Seconds(2.3f);
        Tween.To(() => light.Hour, hour => light.Hour = hour, 17f, 0.8f);
        town.Grow(hall, 3);
        town.Wake(hall);
        yield return Wait.Seconds(0.35f);

        var end = town.Wall.Position.X + TownLife.FromWall;
        var speed = (camera.Position.X - end) / (asleep.Length * secondsPerHouse);
        for (var next = 0; wave.Position.X > town.Wall.Position.X;)
        {
            var way = new Vector3(speed * Clock.Delta, 0f, 0f);
            wave.Position -= way;
            if (camera.Position.X > end)
                camera.Position -= way;
            for (; next < asleep.Length && wave.Position.X - ahead < asleep[next].Position.X; next++)
            {
                town.Wake(asleep[next]);
                var burst = Load("particles", "BuildingLevelUp");
                burst.Transform.Position = asleep[next].Position;
                Tween.Call(2f, burst.Destroy);
            }
            yield return null;
        }
        wave.SceneObject.Destroy();
        town.canMove = true;
    }
}
