namespace Quillmark.Engine;

/// <summary>Lets the player choose one of several texts from a list, which opens below it, or above where there is no room.</summary>
public sealed class PopupList : Component, IClickable
{
    const int OnTop = 10000;

    string value = "";
    SceneObject? list;

    public List<string> Items = [];
    public Label? Label { get; set; }
    public FontAsset? Font { get; set; }

    /// <summary>Pictures behind the open list and behind its chosen line.</summary>
    public string Background { get; set; } = "paper";
    public string Marker { get; set; } = "row.gold";
    public Vector4 TextColor { get; set; } = new(0.416f, 0.267f, 0.345f, 1f);
    public EventList OnChanged = new();

    public string Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            this.value = value ?? "";
            if (Label.Exists())
                Label.Text = this.value;
            if (IsRunning)
                OnChanged.Run(this);
        }
    }

    [RunTime] public bool IsOpen => list.Exists();

    public void OnClick()
    {
        TouchListener.AnyClick?.Invoke(SceneObject);
        if (IsOpen)
            Close();
        else if (Items.Count > 0 && SceneObject.Get<Widget>() is { } own)
            Open(own);
    }

    public void Close()
    {
        if (list.Exists())
            list.Destroy();
        list = null;
    }

    protected internal override void OnCreated()
    {
        TouchArea.Ensure(SceneObject);
        if (Label.Exists())
            Label.Text = value;
    }

    protected internal override void OnDisabled() => Close();

    void Open(Widget own)
    {
        var top = SceneObject.GetInParents<UIRoot>()?.Transform ?? Transform;
        list = new SceneObject("PopupList", top) { Layer = SceneObject.Layer };
        list.Add<Panel>().Depth = OnTop;
        // A touch anywhere else closes it.
        var screen = Make<Widget>("Outside", list.Transform, UIRoot.ScreenSize, 0);
        TouchListener.Of(screen.SceneObject).Click = _ => Close();
        TouchArea.Ensure(screen.SceneObject);

        const float margin = 16f;
        var line = own.Height * 0.9f;
        var size = new Vector2(own.Width, line * Items.Count + 2f * margin);
        var (min, max) = own.LocalRect;
        var below = top.InverseTransformPoint(Transform.TransformPoint(new Vector3((min.X + max.X) / 2f, min.Y, 0f)));
        var above = top.InverseTransformPoint(Transform.TransformPoint(new Vector3((min.X + max.X) / 2f, max.Y, 0f)));
        var fitsBelow = below.Y - size.Y > -UIRoot.ScreenSize.Y / 2f;
        var back = Make<Picture>("Background", list.Transform, size, 1);
        (back.SpriteName, back.Style) = (Background, PictureStyle.Sliced);
        back.Transform.LocalPosition = fitsBelow ? below with { Y = below.Y - size.Y / 2f } : above with { Y = above.Y + size.Y / 2f };

        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            var row = Make<Widget>(item, back.Transform, new Vector2(own.Width - 2f * margin, line), 2);
            row.Transform.LocalPosition = new Vector3(0f, size.Y / 2f - margin - line * (i + 0.5f), 0f);
            var marker = Make<Picture>("Marker", row.Transform, new Vector2(row.Width, line), 2);
            marker.Style = PictureStyle.Sliced;
            marker.SpriteName = item == value ? Marker : "";
            TouchArea.Ensure(row.SceneObject);
            var touches = TouchListener.Of(row.SceneObject);
            touches.Hover = (_, over) => marker.SpriteName = over || item == value ? Marker : "";
            touches.Click = _ =>
            {
                Close();
                Value = item;
            };
            var text = Make<Label>("Text", row.Transform, new Vector2(own.Width - 4f * margin, line), 3);
            (text.Font, text.FontSize, text.HasOutline, text.Color) = (Font ?? Label?.Font, Label?.FontSize ?? 34f, false, TextColor);
            text.Text = item;
        }
    }

    static T Make<T>(string name, Transform parent, Vector2 size, int depth) where T : Widget, new()
    {
        var widget = new SceneObject(name, parent) { Layer = parent.SceneObject.Layer }.Add<T>();
        (widget.Width, widget.Height, widget.Depth) = ((int)size.X, (int)size.Y, depth);
        return widget;
    }
}
