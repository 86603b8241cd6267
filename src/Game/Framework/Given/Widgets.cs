namespace Quillmark;

/// <summary>Shrinks a button while it is pressed, and enlarges it for a moment after a tap.</summary>
public sealed class MyUIButtonScale : Component, IPressable, IClickable
{
    public Transform? tweenTarget;
    public Vector3 pressed = new(0.9f), tapped = new(1.05f);
    public float duration = 0.2f;

    [RunTime] public Vector3 mScale;
    [RunTime] public bool mStarted, tap;

    public void SetOriginalScale(Vector3 scale)
    {
        Begin();
        mScale = scale;
    }

    public void OnPress(bool isPressed)
    {
        if (!Enabled || tap)
            return;
        Begin();
        To(isPressed ? mScale * pressed : mScale, duration);
    }

    public void OnClick()
    {
        if (!Enabled)
            return;
        Begin();
        tap = true;
        To(mScale * tapped, duration / 3f).OnFinished.Add(TweenBack, once: true);
    }

    public void TweenBack() => To(mScale, duration / 3f).OnFinished.Add(SetTappFalse, once: true);

    public void SetTappFalse() => tap = false;

    protected override void OnFirstFrame() => Begin();

    protected override void OnDisabled()
    {
        tap = false;
        if (!mStarted || !tweenTarget.Exists())
            return;
        tweenTarget.LocalScale = mScale;
        if (tweenTarget.Get<ScaleTween>() is not { } running)
            return;
        running.Enabled = false;
        running.OnFinished.Remove(TweenBack);
        running.OnFinished.Remove(SetTappFalse);
    }

    void Begin()
    {
        if (mStarted)
            return;
        mStarted = true;
        tweenTarget ??= Transform;
        mScale = tweenTarget.LocalScale;
    }

    ScaleTween To(Vector3 scale, float seconds)
    {
        var tween = ScaleTween.Begin(tweenTarget!.SceneObject, seconds, scale);
        tween.EasesInOut = true;
        return tween;
    }
}

/// <summary>Tells a script function on which object it was dropped.</summary>
public sealed class MyDragDropItem : DragItem
{
    [RunTime] public ScriptFunction? luafunc;

    protected override void OnDragDropRelease(SceneObject? surface)
    {
        if (surface != null)
        {
            Log.Info(surface.Tag);
            luafunc?.Call(SceneObject, surface);
        }
        base.OnDragDropRelease(surface);
    }

    protected override void OnClone(SceneObject source)
    {
        Name = source.Name;
        luafunc = source.Get<MyDragDropItem>()?.luafunc;
    }
}

/// <summary>Tilts while it is dragged, as if it hung in the wind.</summary>
public sealed class WindowDragFlip : Component
{
    const float SpringStrength = 20f;

    public float degrees = 30f;

    [RunTime] public Vector3 mLastPos, mAngle;

    public void OnFlipEnd() => Transform.LocalRotation = Quaternion.Identity;

    protected override void OnEnabled() => mLastPos = Transform.Position;

    protected override void OnFrame()
    {
        var way = Transform.Position - mLastPos;
        mLastPos = Transform.Position;
        mAngle = SpringPanel.Pull(mAngle + way * degrees, Vector3.Zero, SpringStrength, Clock.Delta);
        Transform.LocalRotation = Space.FromEuler(mAngle.Y, -mAngle.X, 0f);
    }
}

/// <summary>Keeps a widget on the middle of another one, whatever the other one's pivot is.</summary>
public sealed class UIFollowTarget : Component
{
    public static readonly Vector2 centerOffset = new(0.5f, 0.5f);

    public SceneObject? targetGo;

    [RunTime] public Widget? targetWidget;
    [RunTime] public Vector2 offset;

    public void SetTargetFollow()
    {
        if (!targetGo.Exists())
            return;
        targetWidget = targetGo.Get<Widget>();
        if (targetWidget == null)
            Transform.Position = targetGo.Transform.Position with { Z = Transform.Position.Z };
        else
        {
            offset = centerOffset - targetWidget.Pivot;
            Transform.Position = targetWidget.Transform.TransformPoint(new Vector3(offset.X * targetWidget.Width,
                offset.Y * targetWidget.Height, 0f));
        }
        Transform.LocalPosition = Transform.LocalPosition with { Z = 0f };
    }

    protected override void OnFrame() => SetTargetFollow();
}

/// <summary>Moves a bar of the interface out of the notch's way.</summary>
public sealed class SafeAreaAnchors : Component
{
    public int offsetY = 60;

    protected override void OnFirstFrame()
    {
        if (ScreenResolution.Instance is not { } screen)
            return;
        if (screen.hasNotch)
            Move();
        else
            screen.Detected += Move;
    }

    void Move()
    {
        if (IsDestroyed || Get<UIRect>() is not { } rect)
            return;
        if (rect.BottomAnchor is { } bottom)
            rect.BottomAnchor = new AnchorSide(bottom.Relative, bottom.Absolute - offsetY);
        if (rect.TopAnchor is { } top)
            rect.TopAnchor = new AnchorSide(top.Relative, top.Absolute - offsetY);
        rect.ResetAnchors();
        rect.UpdateAnchors();
    }
}

/// <summary>Lets the scripts adjust a marked object by a key of their configuration.</summary>
public sealed class AdjustForConfig : Component
{
    public bool awakeCall;
    public string configKey = "";
    public Vector3 localpos;
    public float width, height;
    public Vector2 size;
    public HandleData handle = new();

    public void SetText() => Scripts.Tell("HandleAdjustForConfig", SceneObject, configKey.Trim());

    protected override void OnCreated()
    {
        if (awakeCall)
            SetText();
    }

    protected override void OnFirstFrame() => SetText();
}
