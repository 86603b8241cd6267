namespace Quillmark.Engine;

public enum TweenStyle
{
    Once,
    Loop,
    PingPong,
}

/// <summary>
/// A tween as a component: set up in templates, one per kind and object, and started again and again. It disables itself at its end.
/// </summary>
public abstract class WidgetTween : Component
{
    float time;
    bool isReversed;

    public float Duration { get; set; } = 0.3f;
    public float Delay { get; set; }
    public TweenStyle Style { get; set; }
    public bool EasesInOut { get; set; }
    public EventList OnFinished = new();

    /// <summary>Counts turns of a ping-pong; at the second one the callbacks run and it starts again from 0.</summary>
    [RunTime] public int pingpongTime { get; set; }

    public void PlayForward() => Play(reversed: false);

    public void PlayReverse() => Play(reversed: true);

    /// <summary>Shows the start and goes on from there. A ping-pong always starts forwards.</summary>
    public void ResetToBeginning()
    {
        isReversed &= Style != TweenStyle.PingPong;
        time = isReversed ? Duration : -Delay;
        Apply(isReversed ? 1f : 0f);
    }

    /// <summary>Called at each turn of a ping-pong: every second turn completes a cycle and runs the callbacks.</summary>
    public void PingPontTimeCheck()
    {
        if (++pingpongTime < 2)
            return;
        pingpongTime = 0;
        OnFinished.Run(this);
    }

    protected abstract void Apply(float share);

    protected internal override void OnFrame()
    {
        time += isReversed ? -Clock.Delta : Clock.Delta;
        if (time < 0f && !isReversed)
            return;
        var share = Duration <= 0f ? isReversed ? 0f : 1f : Math.Clamp(time / Duration, 0f, 1f);
        Apply(EasesInOut ? share * share * (3f - 2f * share) : share);
        if (isReversed ? share > 0f : share < 1f)
            return;
        switch (Style)
        {
            case TweenStyle.Loop:
                time = 0f;
                break;
            case TweenStyle.PingPong:
                // Time beyond the end belongs to the way back.
                time = isReversed ? -time : 2f * Duration - time;
                isReversed = !isReversed;
                PingPontTimeCheck();
                break;
            default:
                Enabled = false;
                OnFinished.Run(this);
                break;
        }
    }

    void Play(bool reversed)
    {
        isReversed = reversed;
        time = Math.Clamp(time, -Delay, Duration);
        Enabled = true;
    }

    /// <summary>Restarts the object's tween of this kind, or adds one.</summary>
    protected static T Begin<T>(SceneObject thing, float duration) where T : WidgetTween, new()
    {
        var tween = thing.GetOrAdd<T>();
        (tween.Duration, tween.time, tween.isReversed, tween.Style) = (duration, 0f, false, TweenStyle.Once);
        (tween.pingpongTime, tween.Enabled) = (0, true);
        return tween;
    }
}

public sealed class AlphaTween : WidgetTween
{
    public float From { get; set; } = 1f;
    public float To { get; set; } = 1f;

    public static AlphaTween Begin(SceneObject thing, float duration, float alpha)
    {
        var tween = Begin<AlphaTween>(thing, duration);
        (tween.From, tween.To) = (tween.Now, alpha);
        return tween;
    }

    float Now => SceneObject.Get<Panel>()?.Alpha ?? SceneObject.Get<Widget>()?.Alpha ?? 1f;

    protected override void Apply(float share)
    {
        var alpha = From + (To - From) * share;
        if (SceneObject.Get<Panel>() is { } panel)
            panel.Alpha = alpha;
        else if (SceneObject.Get<Widget>() is { } widget)
            widget.Alpha = alpha;
    }
}

public sealed class ScaleTween : WidgetTween
{
    public Vector3 From { get; set; } = Vector3.One;
    public Vector3 To { get; set; } = Vector3.One;

    public static ScaleTween Begin(SceneObject thing, float duration, Vector3 scale)
    {
        var tween = Begin<ScaleTween>(thing, duration);
        (tween.From, tween.To) = (thing.Transform.LocalScale, scale);
        return tween;
    }

    protected override void Apply(float share) => Transform.LocalScale = From + (To - From) * share;
}

public sealed class PositionTween : WidgetTween
{
    public Vector3 From { get; set; }
    public Vector3 To { get; set; }

    public static PositionTween Begin(SceneObject thing, float duration, Vector3 place)
    {
        var tween = Begin<PositionTween>(thing, duration);
        (tween.From, tween.To) = (thing.Transform.LocalPosition, place);
        return tween;
    }

    protected override void Apply(float share) => Transform.LocalPosition = From + (To - From) * share;
}

public sealed class ColorTween : WidgetTween
{
    public Vector4 From { get; set; } = Vector4.One;
    public Vector4 To { get; set; } = Vector4.One;

    public static ColorTween Begin(SceneObject thing, float duration, Vector4 color)
    {
        var tween = Begin<ColorTween>(thing, duration);
        (tween.From, tween.To) = (thing.Get<Widget>()?.Color ?? color, color);
        return tween;
    }

    protected override void Apply(float share)
    {
        if (SceneObject.Get<Widget>() is { } widget)
            widget.Color = From + (To - From) * share;
    }
}
