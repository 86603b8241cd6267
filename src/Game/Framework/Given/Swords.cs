namespace Quillmark;

/// <summary>Waves of swords that fall on the ground and shatter.</summary>
public sealed class SwordRain : Component
{
    public float radius = 20f, time = 5f, interval = 1f, density = 2f, scaleMin = 1f, scaleMax = 1f;
    public SceneObject? swordPrefab;

    // Passed to each sword.
    public float explosionRadius = 1f, power = 200f, powerUp = 0.5f, inDepthBias = 1f, lastTime = 2f, splitLastTime = 3f;
    public int splitNum = 5;
    public Vector3 gravity = new(0f, -9.8f, 0f);
    public SceneObject? splitPrefab;
    public bool physicSplit = true;
    public float splitScaleMin = 1f, splitScaleMax = 1f;

    float elapsed, gathered;

    /// <summary>Returns where something that falls from a place meets the ground.</summary>
    public static Vector3 GroundBelow(Vector3 position, Vector3 gravity) =>
        Physics.RayCast(new Ray(position, Space.Normalize(gravity)), 1000f,
            1 << Math.Max(0, TemplateReader.LayerOf("SwordGround"))) is { } hit
            ? hit.Point : position + gravity * 5f;

    protected override void OnFirstFrame()
    {
        scaleMin = Math.Min(scaleMin, scaleMax);
        if (splitPrefab.Exists())
            splitPrefab.Active = false;
        if (!swordPrefab.Exists())
            return;
        swordPrefab.Active = false;
        swordPrefab.GetOrAdd<SwordExplosion>().Init(explosionRadius, power, powerUp, inDepthBias, lastTime, splitLastTime, splitNum,
            gravity, splitPrefab, physicSplit, splitScaleMin, splitScaleMax);
    }

    protected override void OnFrame()
    {
        if (elapsed >= time || !swordPrefab.Exists())
            return;
        elapsed += Clock.Delta;
        gathered += Clock.Delta;
        if (gathered < interval)
            return;
        gathered = 0f;
        var aside = (Transform.Position - GroundBelow(Transform.Position, gravity)) with { Y = 0f };
        for (var i = 0; i < density; i++)
        {
            var sword = swordPrefab.Copy(Transform.Position + aside + VisualRandom.InDisc(radius), Quaternion.Identity, Transform);
            sword.Transform.LocalScale *= Util.Random(scaleMin, scaleMax);
            sword.Active = true;
        }
    }
}

/// <summary>One sword: it falls, and its splinters fly.</summary>
public sealed class SwordExplosion : Component
{
    public float explosionRadius = 5f, power = 350f, powerUp = 0.1f, inDepthBias = 0.2f, lastTime = 2f, splitLastTime = 3f;
    public int splitNum = 5;
    public Vector3 gravity = new(0f, -9.8f, 0f);
    public SceneObject? splitPrefab;
    public bool physicSplit = true;
    public float scaleMin = 1f, scaleMax = 1f;

    readonly List<SceneObject> splinters = [];
    Vector3 start, end, burst, velocity;
    float t;

    public void Init(float explosionRadius, float power, float powerUp, float inDepthBias, float lastTime, float splitLastTime,
        int splitNum, Vector3 gravity, SceneObject? splitPrefab, bool physicSplit, float scaleMin, float scaleMax)
    {
        (this.explosionRadius, this.power, this.powerUp, this.inDepthBias) = (explosionRadius, power, powerUp, inDepthBias);
        (this.lastTime, this.splitLastTime, this.splitNum, this.gravity) = (lastTime, splitLastTime, splitNum, gravity);
        (this.splitPrefab, this.physicSplit, this.scaleMin, this.scaleMax) = (splitPrefab, physicSplit, scaleMin, scaleMax);
    }

    protected override void OnFirstFrame()
    {
        scaleMin = Math.Min(scaleMin, scaleMax);
        start = Transform.Position;
        var ground = SwordRain.GroundBelow(start, gravity);
        burst = ground + new Vector3(0f, 0.2f, 0f);
        end = ground + new Vector3(0f, Util.Random(-inDepthBias, inDepthBias), 0f);
        Transform.Rotation = Space.LookRotation(gravity);
    }

    protected override void OnFrame()
    {
        if (t > 1f)
            return;
        if (splitPrefab.Exists() && splinters.Count < splitNum)
            splinters.Add(MakeSplinter(splitPrefab));
        velocity += gravity * Clock.Delta;
        var length = Space.Length(end - start);
        t = length > 0f ? t + Clock.Delta * Space.Length(velocity) / length : 2f;
        Transform.Position = Space.Lerp(start, end, t);
        if (t > 1f)
            Shatter();
    }

    SceneObject MakeSplinter(SceneObject template)
    {
        var splinter = template.Copy(burst + VisualRandom.InDisc(0.5f), Quaternion.Identity, World.Find("SwordRain")?.Transform);
        splinter.Transform.LocalScale *= Util.Random(scaleMin, scaleMax);
        return splinter;
    }

    void Shatter()
    {
        foreach (var splinter in splinters)
        {
            splinter.Active = true;
            if (physicSplit)
                splinter.GetOrAdd<RigidBody>().AddExplosion(power, burst, explosionRadius, powerUp);
            Tween.Call(splitLastTime, splinter.Destroy).On(splinter);
        }
        Tween.Call(lastTime, SceneObject.Destroy).On(SceneObject);
    }
}
