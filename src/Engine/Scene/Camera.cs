namespace Quillmark.Engine;

/// <summary>The size of the picture in pixels, set by the window or a test.</summary>
public static class Screen
{
    static Screen() => World.OnReset(static () => Resize(720, 1280));

    public static int Width { get; private set; } = 720;
    public static int Height { get; private set; } = 1280;

    /// <summary>Pixels at the top that a camera notch covers.</summary>
    public static int NotchHeight { get; set; }

    public static event Action? Resized;

    public static void Resize(int width, int height)
    {
        if (width <= 0 || height <= 0 || (width, height) == (Width, Height))
            return;
        (Width, Height) = (width, height);
        Resized?.Invoke();
    }
}

/// <summary>The player's display settings.</summary>
public static class Display
{
    /// <summary>Whether the player wants a full screen; the window follows this value.</summary>
    public static bool IsFullScreen { get; set; }

    /// <summary>Whether the picture may shake: some players get dizzy.</summary>
    public static bool CanShake { get; set; } = true;
}

/// <summary>An orthographic view of the scene. All conversions are exact and need no window. Screen points: pixels, y up.</summary>
public sealed class Camera : Listed<Camera>
{
    public const string MainTag = "MainCamera";

    /// <summary>Half the height of the view in units.</summary>
    public float OrthographicSize { get; set; } = 5f;

    /// <summary>Minimum width of the view in units: a narrow window shows more above and below instead.</summary>
    public float LeastWidth { get; set; }

    /// <summary>The part of the view that fills the screen. Conversions to and from the screen use it.</summary>
    [RunTime] public Shot Shot { get; set; } = Shot.Whole;

    /// <summary>While a picture is drawn: its time between the last two frames, from 0 to 1.</summary>
    [RunTime] public float Blend { get; set; } = 1f;

    /// <summary>Cameras draw in ascending order of depth.</summary>
    public int Depth { get; set; }

    /// <summary>Bits of the layers that the camera draws.</summary>
    public int LayerMask { get; set; } = -1;

    public Vector4 Background { get; set; } = new(0f, 0f, 0f, 1f);

    /// <summary>Whether the camera's view is shown by texture widgets, not on the screen.</summary>
    public bool IsForWidgets { get; set; }

    /// <summary>The active camera tagged as main, or null.</summary>
    public static Camera? Main => running.Find(static c => c.SceneObject.Tag == MainTag);

    /// <summary>Draws a camera's view as a PNG of a given size; set by the window, null without one.</summary>
    public static Func<Camera, int, int, byte[]?>? CaptureSource { get; set; }

    Vector3 previousPosition;
    Shot previousShot = Shot.Whole;

    Vector3 Eye => Blend == 1f ? Transform.Position : Renderer.Between(previousPosition, Transform.Position, Blend);
    Shot Seen => Blend == 1f ? Shot : Shot.Between(previousShot, Shot, Blend);

    internal static void RememberPositions()
    {
        foreach (var camera in running)
            (camera.previousPosition, camera.previousShot) = (camera.Transform.Position, camera.Shot);
    }

    /// <summary>Returns the camera's view as a PNG of the given size, or null without a window.</summary>
    public byte[]? Capture(int width, int height) => CaptureSource?.Invoke(this, width, height);

    public float Aspect => (float)Screen.Width / Screen.Height;

    /// <summary>Height of the whole view in units.</summary>
    public float HeightInSight => MathF.Max(2f * OrthographicSize, LeastWidth / Aspect);

    /// <summary>Pixels per unit on the screen when the whole view is shown; <see cref="PixelsPerUnit"/> counts the current zoom.</summary>
    public float PixelsPerUnitAtRest => Screen.Height / HeightInSight;
    public float PixelsPerUnit => PixelsPerUnitAtRest * Seen.Zoom;

    /// <summary>Where the whole view lies on the screen: its upper left corner and its size, in pixels from the upper left.</summary>
    public (Vector2 Corner, Vector2 Size) WholeOnScreen
    {
        get
        {
            var (shot, whole) = (Seen, new Vector2(Screen.Width, Screen.Height));
            var aside = -shot.Middle * PixelsPerUnit;
            var size = whole * shot.Zoom;
            return ((whole - size) / 2f + aside with { Y = -aside.Y }, size);
        }
    }

    /// <summary>x and y in 0..1 from the lower left corner, z the distance from the camera.</summary>
    public Vector3 WorldToViewport(Vector3 world) => InShot(world, Seen);

    /// <summary>Like <see cref="WorldToViewport"/> for the whole view: a close-up doesn't change the result.</summary>
    public Vector3 WorldToWhole(Vector3 world) => InShot(world, Shot.Whole);

    Vector3 InShot(Vector3 world, Shot shot)
    {
        var place = InView(world);
        var seen = (new Vector2(place.X, place.Y) - shot.Middle) * (shot.Zoom / HeightInSight);
        return new Vector3(seen.X / Aspect + 0.5f, seen.Y + 0.5f, place.Z);
    }

    /// <summary>Position in the whole view: units to the right and up from its middle, and the distance from the camera.</summary>
    public Vector3 InView(Vector3 world) => Space.Rotate(Quaternion.Conjugate(Transform.Rotation), world - Eye);

    public Vector3 ViewportToWorld(Vector3 viewport)
    {
        var shot = Seen;
        var seen = new Vector2((viewport.X - 0.5f) * Aspect, viewport.Y - 0.5f) * (HeightInSight / shot.Zoom) + shot.Middle;
        return Eye + Space.Rotate(Transform.Rotation, new Vector3(seen, viewport.Z));
    }

    public Vector3 WorldToScreen(Vector3 world)
    {
        var v = WorldToViewport(world);
        return new Vector3(v.X * Screen.Width, v.Y * Screen.Height, v.Z);
    }

    public Vector3 ScreenToWorld(Vector3 screen) =>
        ViewportToWorld(new Vector3(screen.X / Screen.Width, screen.Y / Screen.Height, screen.Z));

    /// <summary>Returns the ray from the camera through a screen point.</summary>
    public Ray ScreenRay(Vector2 screen) => new(ScreenToWorld(new Vector3(screen, 0f)), Transform.Forward);

    protected internal override void OnEnabled()
    {
        (previousPosition, previousShot) = (Transform.Position, Shot);
        base.OnEnabled();
    }
}

/// <summary>A part of a camera's view: its middle, in units from the middle of the view, and its magnification.</summary>
public readonly record struct Shot(Vector2 Middle, float Zoom)
{
    public static readonly Shot Whole = new(Vector2.Zero, 1f);

    /// <summary>Returns a shot between two others. The zoom changes by equal factors, which looks even to the eye.</summary>
    public static Shot Between(Shot from, Shot to, float share) =>
        new(Vector2.Lerp(from.Middle, to.Middle, share), from.Zoom * MathF.Pow(to.Zoom / from.Zoom, share));
}

public readonly record struct Ray(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Where the ray meets the horizontal plane at a height, or null when it runs parallel to it or away from it.</summary>
    public Vector3? HitGround(float height = 0f)
    {
        if (MathF.Abs(Direction.Y) < 1e-6f)
            return null;
        var distance = (height - Origin.Y) / Direction.Y;
        return distance < 0f ? null : At(distance);
    }
}
