namespace Quillmark.Engine;

/// <summary>
/// Top of the interface: keeps its design size visible on every screen. One unit is one design pixel, the middle is 0, y runs up.
/// Its object carries the tag "GUIRoot"; a camera of its own looks at the layer "UI".
/// </summary>
public sealed class UIRoot : Component
{
    public const string Layer = "UI";

    public static UIRoot? Current { get; private set; }

    /// <summary>The whole screen in units, also when there is no root.</summary>
    public static Vector2 ScreenSize => Current?.Size ?? new Vector2(1080f, 1920f);

    public int ManualWidth { get; set; } = 1080;
    public int ManualHeight { get; set; } = 1920;

    [RunTime] public Camera? Camera { get; private set; }

    /// <summary>The whole screen in units: at least the design size, more where the screen is wider or taller.</summary>
    public Vector2 Size
    {
        get
        {
            var ratio = (float)Screen.Height / Screen.Width;
            var height = MathF.Max(ManualHeight, ManualWidth * ratio);
            return new Vector2(height / ratio, height);
        }
    }

    protected internal override void OnCreated()
    {
        Camera = SceneObject.GetInChildren<Camera>();
        if (Camera != null)
            return;
        var eye = new SceneObject("UICamera", Transform) { Layer = SceneObject.Layer };
        eye.Transform.LocalPosition = new Vector3(0f, 0f, -1000f);
        Camera = eye.Add<Camera>();
        (Camera.Depth, Camera.LayerMask) = (10, 1 << TemplateReader.LayerOf(Layer));
    }

    protected internal override void OnEnabled()
    {
        Current = this;
        Screen.Resized += Fit;
        Fit();
    }

    protected internal override void OnDisabled()
    {
        Screen.Resized -= Fit;
        if (Current == this)
            Current = null;
    }

    void Fit()
    {
        if (Camera != null)
            Camera.OrthographicSize = Size.Y / 2f;
        UIRect.RefreshAll();
    }

    /// <summary>Where a point of the scene appears in the interface, seen from the main camera.</summary>
    public static Vector3 FromWorld(Vector3 world)
    {
        if (Camera.Main is not { } main || Current?.Camera is not { } eye)
            return world;
        var viewport = main.WorldToViewport(world);
        return eye.ViewportToWorld(viewport with { Z = 1000f }) with { Z = 0f };
    }
}
