namespace Quillmark;

/// <summary>Blocks the player's input while the game waits for the server. The spinner appears only after a longer wait.</summary>
public sealed class WaitServerInputBreak : Component
{
    const float Faint = 0.01f;

    public Widget mask;
    public Picture icon;

    /// <summary>Seconds in which the spinner makes an eighth of a turn.</summary>
    public float needTime = 0.12f;

    float accTime;
    Tween? tween;

    public void SetBreak()
    {
        tween?.Kill();
        SceneObject.Active = true;
        (mask.Alpha, icon.Alpha) = (1f, 0f);
        tween = Tween.Run(0.3f, share => icon.Alpha = Faint + (1f - Faint) * share).With(Ease.OutSine).After(AppConst.waitServerTime)
            .On(this);
    }

    public void CancelBreak()
    {
        tween?.Kill();
        if (mask.Alpha <= Faint)
        {
            SceneObject.Active = false;
            return;
        }
        tween = Tween.To(() => mask.Alpha, value => mask.Alpha = value, Faint, 0.2f).With(Ease.InSine).On(this)
            .OnComplete(() => SceneObject.Active = false);
    }

    protected override void OnFrame()
    {
        accTime += Clock.Delta;
        if (accTime < needTime)
            return;
        accTime -= needTime;
        icon.Transform.LocalEulerAngles += new Vector3(0f, 0f, -45f);
    }
}
