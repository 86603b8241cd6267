namespace Quillmark.Desktop;

/// <summary>How a camera shows the scene in this frame: where on the screen a place lies, and how large things are there.</summary>
sealed class View
{
    /// <summary>Design pixels for an effect's unit in the interface: as large as on the battlefield.</summary>
    const float InterfaceUnit = 38.4f;

    /// <summary>The screen's axes for the interface, whose camera doesn't look down at a ground.</summary>
    static readonly Vector3 tiltedRight = Vector3.UnitZ, tiltedUp = new(-0.766f, 0.643f, 0f);

    Vector3 right, up;

    /// <summary>How far a heavy blow has shaken the view, in pixels.</summary>
    Vector2 shaken;

    public Camera Camera { get; private set; } = null!;
    public bool IsMain { get; private set; }
    public bool IsInterface { get; private set; }

    /// <summary>Pixels per unit, and how many times as many as in the camera's usual view.</summary>
    public float Unit { get; private set; }
    public float Zoom { get; private set; }

    /// <summary>How far this frame lies between the last two ticks, and the seconds that drive animations.</summary>
    public float Blend { get; private set; }
    public float Seconds { get; private set; }

    /// <summary>Whether the camera looks across the ground, not down at it.</summary>
    public bool IsLevel => Camera.Transform.Forward.Y > -0.3f;

    /// <summary>Whether the view is wider than the field, so that the ends of all that covers the whole field are in sight.</summary>
    public bool IsWide => Screen.Width / Unit > 30f;

    public void Look(Camera camera, float blend, float seconds)
    {
        (Camera, Blend, Seconds) = (camera, blend, seconds);
        (IsMain, IsInterface) = (camera == Camera.Main, camera == UIRoot.Current?.Camera);
        (right, up) = IsInterface ? (tiltedRight, tiltedUp) : (camera.Transform.Right, camera.Transform.Up);
        camera.Blend = blend;
        Unit = camera.PixelsPerUnit * (IsInterface ? InterfaceUnit : 1f);
        Zoom = camera.PixelsPerUnit / camera.PixelsPerUnitAtRest;
        shaken = IsMain ? Moment.Aside * Screen.Height / Paintings.ViewHeight : Vector2.Zero;
    }

    public Vector2 ToPixels(Vector3 place)
    {
        var point = Camera.WorldToScreen(place);
        return new Vector2(point.X, Screen.Height - point.Y) + shaken;
    }

    /// <summary>Returns a renderer's place between the last two ticks, in pixels.</summary>
    public Vector2 ToPixels(Renderer renderer) => ToPixels(renderer.PositionAt(Blend));

    /// <summary>Converts an offset in the scene to pixels.</summary>
    public Vector2 WayOf(Vector3 way) => new Vector2(Space.Dot(way, right), -Space.Dot(way, up)) * Unit;

    /// <summary>Converts the offset between two pixels to units of the field.</summary>
    public Vector3 WayBetween(Vector2 from, Vector2 to) => from == to ? Vector3.Zero : ToWorld(to) - ToWorld(from);

    /// <summary>Returns a place in the scene that is seen at a pixel.</summary>
    public Vector3 ToWorld(Vector2 pixel) => Camera.ScreenToWorld(new Vector3(pixel.X, Screen.Height - pixel.Y, 0f));

    /// <summary>Degrees by which a figure is turned: 0 faces the viewer, 90 faces right.</summary>
    public float YawOf(Transform transform, Figure figure)
    {
        var toViewer = Camera.Transform.Up + Camera.Transform.Forward;
        var away = Space.Normalize(toViewer - Vector3.UnitY * toViewer.Y);
        var yaw = MathF.Atan2(Space.Dot(transform.Forward, Camera.Transform.Right), -Space.Dot(transform.Forward, away)) * Space.RadToDeg;
        var most = figure.Text.Turn;
        return MathF.Abs(yaw) <= most ? yaw : most * (MathF.Abs(yaw) > 179f ? 1f : MathF.Sign(yaw));
    }
}
