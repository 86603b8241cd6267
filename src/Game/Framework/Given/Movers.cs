namespace Quillmark;

// Small parts of effect templates that move by themselves, in frame time and independent of the battle.

/// <summary>Scrolls the texture of the object's renderers.</summary>
public sealed class UvScrollAnimation : Component
{
    public float fTilingX = 1f, fTilingY = 1f, fStartOffsetX, fStartOffsetY;

    /// <summary>Speed per second; with a duration, per frame and multiplied by the curve.</summary>
    public float fScrollSpeedX, fScrollSpeedY;

    /// <summary>Seconds that the curve takes; 0 to scroll evenly.</summary>
    public float fDurationTime;

    /// <summary>Points (x, y) of the curve, straight lines between them.</summary>
    public Vector2[] scrollCurve = [Vector2.Zero, Vector2.One];
    public float offsetX, offsetY;

    Renderer[] renderers = [];

    public bool isEnable
    {
        get => Enabled;
        set => Enabled = value;
    }

    protected override void OnCreated()
    {
        renderers = [.. SceneObject.Components.OfType<Renderer>()];
        foreach (var renderer in renderers)
            renderer.TextureScale = new Vector2(fTilingX, fTilingY);
    }

    protected override void OnFrame() => UpdateFrame();

    public void UpdateFrame()
    {
        if (fDurationTime < 0f)
        {
            Log.Error("'fDurationTime' is wrong!");
            return;
        }
        var share = fDurationTime == 0f ? Clock.Delta : Curve((float)(Clock.Now / fDurationTime));
        offsetX += fScrollSpeedX * share;
        offsetY += fScrollSpeedY * share;
        foreach (var renderer in renderers)
            renderer.TextureOffset = new Vector2(fStartOffsetX + offsetX, fStartOffsetY + offsetY);
    }

    float Curve(float x)
    {
        for (var i = 1; i < scrollCurve.Length; i++)
            if (x < scrollCurve[i].X)
            {
                var (from, to) = (scrollCurve[i - 1], scrollCurve[i]);
                return Space.Lerp(from.Y, to.Y, (x - from.X) / (to.X - from.X));
            }
        return scrollCurve.Length > 0 ? scrollCurve[^1].Y : 0f;
    }
}

public sealed class RotateSelf : Component
{
    /// <summary>Degrees per second, about the world's vertical.</summary>
    public float speed = 10f;

    protected override void OnFrame() =>
        Transform.Rotation = Space.Multiply(Space.AngleAxis(speed * Clock.Delta, Vector3.UnitY), Transform.Rotation);
}

/// <summary>Turns about its own z axis.</summary>
public sealed class RotateZSelf : Component
{
    protected override void OnFrame() =>
        Transform.LocalRotation = Space.Multiply(Transform.LocalRotation, Space.AngleAxis(-30f * Clock.Delta, Vector3.UnitZ));
}

public sealed class ObjectLifeTime : Component
{
    /// <summary>Seconds until the object is destroyed; 0 or less for never.</summary>
    public float lifeTime = -1f;

    protected override void OnFrame()
    {
        if (Countdown.Ends(ref lifeTime, Clock.Delta))
            SceneObject.Destroy();
    }
}

/// <summary>Wanders around its place.</summary>
public sealed class Tremble : Component
{
    public float speed = 2f, scope = 0.1f;
    public bool X = true, Y = true, Z = true;

    Vector3 origin, from, to;
    float t = 1f;

    protected override void OnCreated() => origin = Transform.Position;

    protected override void OnFrame()
    {
        if (t >= 1f)
        {
            var aside = VisualRandom.InSphere() * scope;
            (from, to, t) = (Transform.Position, origin + new Vector3(X ? aside.X : 0f, Y ? aside.Y : 0f, Z ? aside.Z : 0f), 0f);
        }
        var length = Space.Length(to - from);
        t = length > 0f ? t + Clock.Delta * speed / length : 1f;
        Transform.Position = Space.Lerp(from, to, t);
    }
}

/// <summary>Lets the scripts move the object to six places in turn.</summary>
public sealed class HolyMakerPosRotateSelf : Component
{
    public float timer = 1f;
    public int index = 1;

    float gathered;

    protected override void OnFirstFrame() => Place();

    protected override void OnFrame()
    {
        gathered += Clock.Delta;
        if (gathered < timer)
            return;
        gathered = 0f;
        index = index % 6 + 1;
        Place();
    }

    void Place() => Scripts.Tell("HandleSetHolyMakerPos", Transform, index);
}

/// <summary>Random places for visual effects. The battle has random numbers of its own.</summary>
static class VisualRandom
{
    public static Vector3 InSphere()
    {
        while (true)
            if (new Vector3(Util.Random(-1f, 1f), Util.Random(-1f, 1f), Util.Random(-1f, 1f)) is var point && Space.Length(point) <= 1f)
                return point;
    }

    public static Vector3 Direction()
    {
        while (true)
            if (Space.Normalize(InSphere()) is var direction && direction != Vector3.Zero)
                return direction;
    }

    public static Vector3 InDisc(float radius)
    {
        var (angle, distance) = (Util.Random(0f, 2f * MathF.PI), radius * MathF.Sqrt(Util.Random(0f, 1f)));
        return new Vector3(MathF.Cos(angle) * distance, 0f, MathF.Sin(angle) * distance);
    }
}
