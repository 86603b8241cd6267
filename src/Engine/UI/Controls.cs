namespace Quillmark.Engine;

/// <summary>Calls what a template wired to it when it is clicked; gives way under the finger.</summary>
public sealed class Button : Component, IClickable, IPressable
{
    public EventList OnClicked = new();

    /// <summary>How much it shrinks while pressed.</summary>
    public float PressedScale { get; set; } = 0.95f;

    Tween? tween;
    Vector3 rest = Vector3.One;

    public void OnClick()
    {
        TouchListener.AnyClick?.Invoke(SceneObject);
        OnClicked.Run();
    }

    public void OnPress(bool pressed)
    {
        if (tween is not { IsAlive: true })
            rest = pressed ? Transform.LocalScale : rest;
        tween?.Kill();
        tween = Tween.Scale(Transform, pressed ? rest * PressedScale : rest, 0.08f);
    }

    protected internal override void OnCreated() => TouchArea.Ensure(SceneObject);
}

/// <summary>A value from 0 to 1, shown by how far its foreground is filled. With a touch area, a finger sets it.</summary>
public sealed class Slider : Component, IPressable, IDraggable
{
    float value = 1f;

    /// <summary>A picture that is filled, or any widget that changes its width.</summary>
    public Widget? Foreground { get; set; }
    public Transform? Thumb { get; set; }
    public EventList OnChanged = new();

    /// <summary>Impossible results of a division are taken as what they mean: too much is full, nothing is empty.</summary>
    public float Value
    {
        get => value;
        set
        {
            var clean = float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, 1f);
            if (this.value == clean)
                return;
            this.value = clean;
            if (IsCreated)
                Show();
        }
    }

    public void OnPress(bool pressed)
    {
        if (pressed)
            Follow();
    }

    public void OnDragStart() { }
    public void OnDrag(Vector2 delta) => Follow();
    public void OnDragEnd() { }

    protected internal override void OnEnabled() => Show();

    int fullWidth;

    void Show()
    {
        if (!Foreground.Exists())
            return;
        if (Foreground is Picture { Style: PictureStyle.Filled } picture)
            picture.FillAmount = value;
        else
        {
            if (fullWidth == 0)
                fullWidth = Foreground.Width;
            Foreground.Width = (int)MathF.Round(fullWidth * value);
            Foreground.Enabled = value > 0f;
        }
        if (Thumb is { } thumb && SceneObject.Get<Widget>() is { } track)
            thumb.LocalPosition = thumb.LocalPosition with { X = track.LocalRect.Min.X + track.Width * value };
    }

    void Follow()
    {
        if (Touch.CurrentTouch is not { } touch || UIRoot.Current?.Camera is not { } eye || SceneObject.Get<Widget>() is not { } track)
            return;
        var local = Transform.InverseTransformPoint(eye.ScreenToWorld(new Vector3(touch.Position, 0f)));
        var before = value;
        Value = (local.X - track.LocalRect.Min.X) / Math.Max(1, track.Width);
        if (before != value)
            OnChanged.Run();
    }
}

/// <summary>On or off; of a group, only one is on.</summary>
public sealed class Toggle : Component, IClickable
{
    static readonly List<Toggle> running = [];
    bool value;

    static Toggle() => World.OnReset(running.Clear);

    /// <summary>Shown only while it is on.</summary>
    public Widget? Mark { get; set; }
    public int Group { get; set; }
    public EventList OnChanged = new();

    public bool Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            Set(value);
            if (value && Group != 0)
                foreach (var other in running.ToArray())
                    if (other != this && other.Group == Group)
                        other.Value = false;
            OnChanged.Run();
        }
    }

    /// <summary>Without telling anybody.</summary>
    public void Set(bool newValue)
    {
        value = newValue;
        if (Mark.Exists())
            Mark.SceneObject.Active = value;
    }

    public void OnClick()
    {
        TouchListener.AnyClick?.Invoke(SceneObject);
        if (Group == 0 || !value)
            Value = !value;
    }

    protected internal override void OnCreated() => TouchArea.Ensure(SceneObject);

    protected internal override void OnEnabled()
    {
        running.Add(this);
        Set(value);
    }

    protected internal override void OnDisabled() => running.Remove(this);
}

/// <summary>A line of text that the player writes after touching it.</summary>
public sealed class TextInput : Component, IClickable
{
    string value = "";

    public Label? Label { get; set; }
    public string Hint { get; set; } = "";
    public int MaxLength { get; set; } = 60;
    public bool IsPassword { get; set; }
    public EventList OnSubmitted = new();
    public EventList OnChanged = new();

    public string Value
    {
        get => value;
        set
        {
            value = value.Length > MaxLength ? value[..MaxLength] : value;
            if (this.value == value)
                return;
            this.value = value;
            OnChanged.Run();
        }
    }

    public bool IsSelected => Touch.Selected == SceneObject;

    public void OnClick() => Touch.Selected = SceneObject;

    protected internal override void OnCreated() => TouchArea.Ensure(SceneObject);

    protected internal override void OnFrame()
    {
        if (IsSelected)
        {
            if (Input.Typed.Length > 0)
                Value += Input.Typed;
            if (Input.WentDown(Key.Backspace) && value.Length > 0)
                Value = value[..^(value.Length > 1 && char.IsLowSurrogate(value[^1]) ? 2 : 1)];
            if (Input.WentDown(Key.Enter))
                OnSubmitted.Run();
        }
        if (!Label.Exists())
            return;
        var shown = IsPassword ? new string('*', value.Length) : value;
        var cursor = IsSelected && Clock.Now % 1.0 < 0.5 ? "|" : "";
        Label.Text = shown == "" && !IsSelected ? Hint : shown + cursor;
        Label.Color = Label.Color with { W = shown == "" && !IsSelected ? 0.55f : 1f };
    }
}

/// <summary>One of several texts; each touch takes the next.</summary>
public sealed class PopupList : Component, IClickable
{
    string value = "";

    public List<string> Items = [];
    public Label? Label { get; set; }
    public FontAsset? Font { get; set; }
    public EventList OnChanged = new();

    public string Value
    {
        get => value;
        set
        {
            if (this.value == value)
                return;
            this.value = value;
            if (Label.Exists())
                Label.Text = value;
            OnChanged.Run();
        }
    }

    public void OnClick()
    {
        if (Items.Count > 0)
            Value = Items[(Items.IndexOf(value) + 1) % Items.Count];
    }

    protected internal override void OnCreated()
    {
        TouchArea.Ensure(SceneObject);
        if (Label.Exists())
            Label.Text = value;
    }
}
