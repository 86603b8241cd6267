namespace Quillmark;

/// <summary>Shows several texts in turn on one label, fading between them.</summary>
public sealed class UIFlickerTarget : Component
{
    const float FadeSeconds = 0.8f;

    [RunTime] public Label? targetLabel;
    [RunTime] public List<string> strList = [];
    [RunTime] public AlphaTween? tweenAplha;
    [RunTime] public int listIndex;

    public void SetTargetLabel(Label label) => targetLabel = label;

    public void Add(string str)
    {
        strList.Add(str);
        if (targetLabel == null)
            return;
        if (strList.Count == 1)
        {
            listIndex = 0;
            targetLabel.Text = str;
        }
        else if (tweenAplha == null)
        {
            tweenAplha = AlphaTween.Begin(targetLabel.SceneObject, FadeSeconds, 0f);
            tweenAplha.Style = TweenStyle.PingPong;
            tweenAplha.OnFinished.Set(NextInfo);
        }
    }

    public void Clear()
    {
        strList.Clear();
        if (tweenAplha == null)
            return;
        tweenAplha.Enabled = false;
        targetLabel!.Alpha = 1f;
        tweenAplha = null;
    }

    public void NextInfo()
    {
        if (strList.Count == 0 || targetLabel == null)
            return;
        listIndex = (listIndex + 1) % strList.Count;
        targetLabel.Text = strList[listIndex];
    }

    /// <summary>The text on show stays one fade longer.</summary>
    public void Reset()
    {
        if (tweenAplha == null)
            return;
        tweenAplha.pingpongTime = -1;
        tweenAplha.ResetToBeginning();
    }

    protected override void OnCreated() => targetLabel ??= Get<Label>();
}

/// <summary>Gives way under the finger and answers a tap with a small leap.</summary>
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

/// <summary>Tells a script function where it was dropped.</summary>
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

public static class Spawning
{
    /// <summary>A copy in its parent's middle, upright and in its own size; as visible as the original.</summary>
    public static SceneObject SpawnIn(this SceneObject template, Transform parent)
    {
        var thing = template.Copy(parent);
        var place = thing.Transform;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
        return thing;
    }
}
