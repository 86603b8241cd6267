namespace Quillmark.Engine;

/// <summary>Says what something is when the mouse rests on it.</summary>
public sealed class Tooltip : Component, IHoverable, IPressable
{
    const int OnTop = 11000;
    const float Delay = 0.45f, Margin = 26f, WidestText = 560f;

    SceneObject? shown;
    float waited = -1f;

    public string Text { get; set; } = "";
    public FontAsset? Font { get; set; }

    public void OnHover(bool over)
    {
        waited = over ? 0f : -1f;
        if (shown.Exists())
            shown.Destroy();
        shown = null;
    }

    /// <summary>Who touches knows what it is.</summary>
    public void OnPress(bool pressed) => OnHover(false);

    protected internal override void OnDisabled() => OnHover(false);

    protected internal override void OnFrame()
    {
        if (waited < 0f || shown.Exists() || Text == "")
            return;
        waited += Clock.Step;
        if (waited >= Delay)
            Show();
    }

    void Show()
    {
        if (SceneObject.GetInParents<UIRoot>()?.Transform is not { } top || SceneObject.Get<Widget>() is not { } own)
            return;
        shown = new SceneObject("Tooltip", top) { Layer = SceneObject.Layer };
        var panel = shown.Add<Panel>();
        panel.Depth = OnTop;
        var text = new SceneObject("Text", shown.Transform) { Layer = SceneObject.Layer }.Add<Label>();
        (text.Font, text.FontSize, text.HasOutline, text.Depth) = (Font, 30f, false, 1);
        text.Color = new Vector4(0.416f, 0.267f, 0.345f, 1f);
        (text.Overflow, text.Text) = (TextOverflow.ResizeFreely, Text);
        if (text.Width > WidestText)
            (text.Overflow, text.Width) = (TextOverflow.ResizeHeight, (int)WidestText);
        var back = new SceneObject("Background", shown.Transform) { Layer = SceneObject.Layer }.Add<Picture>();
        (back.SpriteName, back.Style) = ("paper", PictureStyle.Sliced);
        (back.Width, back.Height) = (text.Width + 2 * (int)Margin, text.Height + (int)Margin);

        // Above its object, or below where there is no room; never beyond the screen's edge.
        var (min, max) = own.LocalRect;
        var above = top.InverseTransformPoint(Transform.TransformPoint(new Vector3((min.X + max.X) / 2f, max.Y, 0f)));
        var below = top.InverseTransformPoint(Transform.TransformPoint(new Vector3((min.X + max.X) / 2f, min.Y, 0f)));
        var room = (UIRoot.ScreenSize - new Vector2(back.Width, back.Height)) / 2f;
        var y = above.Y + back.Height / 2f + 12f;
        if (y > room.Y)
            y = below.Y - back.Height / 2f - 12f;
        shown.Transform.LocalPosition = new Vector3(room.X < 0f ? 0f : Math.Clamp(above.X, -room.X, room.X), y, 0f);
        panel.Alpha = 0f;
        AlphaTween.Begin(shown, 0.12f, 1f);
    }
}
