namespace Quillmark.Engine;

/// <summary>Calls what a template wired to it when it is clicked. Grows a little under the mouse and shrinks while pressed.</summary>
public sealed class Button : Component, IClickable, IPressable, IHoverable
{
    public EventList OnClicked = new();
    public EventList OnPressed = new();
    public EventList OnReleased = new();

    /// <summary>Scale factor while pressed.</summary>
    public float PressedScale { get; set; } = 0.95f;
    public float HoverScale { get; set; } = 1.03f;

    Tween? tween;
    Vector3 rest = Vector3.One;
    bool isAvailable = true, isHovered, isPressed;

    /// <summary>Whether the button reacts to clicks; if not, it is shown in grey.</summary>
    public bool IsAvailable
    {
        get => isAvailable;
        set
        {
            if (Changes(ref isAvailable, value) && IsCreated)
                ShowAvailable();
        }
    }

    public void OnClick()
    {
        if (!isAvailable)
            return;
        TouchListener.AnyClick?.Invoke(SceneObject);
        OnClicked.Run(this);
    }

    public void OnPress(bool pressed)
    {
        isPressed = pressed;
        Resize();
        if (isAvailable)
            (pressed ? OnPressed : OnReleased).Run(this);
    }

    public void OnHover(bool over)
    {
        isHovered = over;
        Resize();
    }

    protected internal override void OnCreated()
    {
        TouchArea.Ensure(SceneObject);
        if (!isAvailable)
            ShowAvailable();
    }

    protected internal override void OnDisabled()
    {
        if (tween != null)
            Transform.LocalScale = rest;
        tween?.Kill();
        (tween, isHovered, isPressed) = (null, false, false);
    }

    void Resize()
    {
        // Without a running tween, the current scale is the button's own.
        if (tween == null)
            rest = Transform.LocalScale;
        tween?.Kill();
        var factor = !isAvailable ? 1f : isPressed ? PressedScale : isHovered ? HoverScale : 1f;
        tween = Tween.Scale(Transform, rest * factor, 0.08f);
        if (factor == 1f)
            tween.OnComplete(() => tween = null);
    }

    void ShowAvailable() => SceneObject.Get<Picture>()?.SetGray(!isAvailable, children: true);
}

/// <summary>A value from 0 to 1, shown by how far its foreground is filled. With a touch area, a finger sets it.</summary>
public sealed class Slider : Component, IPressable, IDraggable
{
    float value = 1f;

    /// <summary>The picture that is filled up to the value.</summary>
    public Picture? Foreground { get; set; }
    public Transform? Thumb { get; set; }

    /// <summary>If 0 or more, the foreground fills this object's widget, with a border of so many units.</summary>
    public int Inset { get; set; } = -1;

    /// <summary>Number of values that a finger can choose from; 0 for any value.</summary>
    public int Steps { get; set; }
    public EventList OnChanged = new();

    /// <summary>From 0 to 1. Results of a division by zero are accepted: infinity counts as 1, NaN as 0.</summary>
    public float Value
    {
        get => value;
        set
        {
            var clean = float.IsNaN(value) ? 0f : Math.Clamp(value, 0f, 1f);
            if (Changes(ref this.value, clean) && IsCreated)
                Show();
        }
    }

    public void OnPress(bool pressed)
    {
        if (pressed)
            Follow();
    }

    public void OnDrag(Vector2 delta) => Follow();

    protected internal override void OnEnabled() => Show();

    void Show()
    {
        if (Foreground.Exists())
        {
            Foreground.FillAmount = value;
            if (Inset >= 0 && SceneObject.Get<Widget>() is { } frame)
            {
                (Foreground.Width, Foreground.Height) = (frame.Width - 2 * Inset, frame.Height - 2 * Inset);
                Foreground.Transform.Position = Transform.TransformPoint(frame.LocalCenter - Foreground.LocalCenter);
            }
        }
        if (Thumb.Exists() && SceneObject.Get<Widget>() is { } track)
            Thumb.LocalPosition = Thumb.LocalPosition with { X = track.LocalRect.Min.X + track.Width * value };
    }

    void Follow()
    {
        if (Touch.CurrentTouch is not { } touch || UIRoot.Current?.Camera is not { } eye || SceneObject.Get<Widget>() is not { } track)
            return;
        var local = Transform.InverseTransformPoint(eye.ScreenToWorld(new Vector3(touch.Position, 0f)));
        var before = value;
        var chosen = (local.X - track.LocalRect.Min.X) / Math.Max(1, track.Width);
        Value = Steps > 1 ? MathF.Round(chosen * (Steps - 1)) / (Steps - 1) : chosen;
        if (before != value)
            OnChanged.Run(this);
    }
}

/// <summary>A switch. In a group, only one toggle is on.</summary>
public sealed class Toggle : Listed<Toggle>, IClickable
{
    bool value;

    /// <summary>Shown only while it is on.</summary>
    public Widget? Mark { get; set; }

    /// <summary>Shown only while it is off.</summary>
    public Widget? OffMark { get; set; }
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
            // A toggle that is being loaded or copied doesn't run yet and notifies nobody.
            if (!IsRunning)
                return;
            if (value && Group != 0)
                foreach (var other in running.ToArray())
                    if (other != this && other.Group == Group)
                        other.Value = false;
            OnChanged.Run(this);
        }
    }

    /// <summary>Sets the value without a notification.</summary>
    public void Set(bool newValue)
    {
        value = newValue;
        if (!IsCreated)
            return;
        if (Mark.Exists())
            Mark.SceneObject.Active = value;
        if (OffMark.Exists())
            OffMark.SceneObject.Active = !value;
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
        base.OnEnabled();
        Set(value);
    }
}
