namespace Quillmark.Engine.Tests;

/// <summary>A screen of 720 x 1280 pixels with an empty interface of 1080 x 1920 units, and a finger.</summary>
public abstract class UiStage : IDisposable
{
    protected readonly SceneObject root;

    protected UiStage()
    {
        World.Reset();
        Screen.Resize(720, 1280);
        root = new SceneObject("GUI") { Tag = "GUIRoot", Layer = TemplateReader.LayerOf("UI") };
        root.Add<UIRoot>();
        root.Add<Panel>();
    }

    public void Dispose() => World.Reset();

    protected T Make<T>(string name, Transform? parent = null, float x = 0f, float y = 0f, int width = 100, int height = 100,
        int depth = 0) where T : Widget, new()
    {
        var thing = new SceneObject(name, parent ?? root.Transform);
        thing.Transform.LocalPosition = new Vector3(x, y, 0f);
        var widget = thing.Add<T>();
        (widget.Width, widget.Height, widget.Depth) = (width, height, depth);
        return widget;
    }

    protected (Panel Window, ScrollView View) MakeList(int width, int height, Direction direction = Direction.Vertical)
    {
        var window = new SceneObject("window", root.Transform).Add<Panel>();
        (window.Depth, window.Clipping, window.ClipSize) = (3, Clipping.Soft, new Vector2(width, height));
        var view = window.SceneObject.Add<ScrollView>();
        view.Direction = direction;
        return (window, view);
    }

    protected static void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }

    /// <summary>Reports a finger at this place, in units from the middle of the screen, and runs a frame.</summary>
    protected static void Finger(float x, float y, bool down)
    {
        Input.ReportPointer(new Vector2(360f + x / 1.5f, 640f + y / 1.5f), down);
        World.Frame();
    }

    protected static void Tap(float x, float y)
    {
        Finger(x, y, true);
        Finger(x, y, false);
    }

    protected static void Drag(float x, float y, float toX, float toY, int steps = 5)
    {
        Finger(x, y, true);
        for (var i = 1; i <= steps; i++)
            Finger(x + (toX - x) * i / steps, y + (toY - y) * i / steps, true);
        Finger(toX, toY, false);
    }
}
