namespace Quillmark.Engine;

/// <summary>Calls what a template wired to it when it is clicked; grows a little under the mouse and gives way under the finger.</summary>
public sealed class Button : Component, IClickable, IPressable, IHoverable
{
    public EventList OnClicked = new();
    public EventList OnPressed = new();
    public EventList OnReleased = new();

    /// <summary>How much it shrinks while pressed.</summary>
    public float PressedScale { get; set; } = 0.95f;
    public float HoverScale { get; set; } = 1.03f;

    Tween? tween;
    Vector3 rest = Vector3.One;
    bool isAvailable = true, isHovered, isPressed;

    /// <summary>Not available: shown in grey, deaf to clicks.</summary>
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
        // Its own size is what it has while nothing is going on.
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

    /// <summary>Shown up to the value; its width stays.</summary>
    public Picture? Foreground { get; set; }
    public Transform? Thumb { get; set; }

    /// <summary>Where 0 or more, the foreground fills this object's own widget with so much room around it.</summary>
    public int Inset { get; set; } = -1;

    /// <summary>Values between which a finger can choose, 0 for all.</summary>
    public int Steps { get; set; }
    public EventList OnChanged = new();

    /// <summary>Impossible results of a division are taken as what they mean: too much is full, nothing is empty.</summary>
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

/// <summary>On or off; of a group, only one is on.</summary>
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
            // A template that is being read, or a copy that is being made, has nobody to tell yet.
            if (!IsRunning)
                return;
            if (value && Group != 0)
                foreach (var other in running.ToArray())
                    if (other != this && other.Group == Group)
                        other.Value = false;
            OnChanged.Run(this);
        }
    }

    /// <summary>Without telling anybody.</summary>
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
