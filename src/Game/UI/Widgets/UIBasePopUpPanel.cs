namespace Quillmark;

/// <summary>A panel that grows and fades in and out. Input is blocked while it moves.</summary>
public class UIBasePopUpPanel : Component
{
    const float Seconds = 0.6f;

    public AudioClip? popUpSE, closeSE;

    Panel panel;
    double lastPopUp = -1, lastClose = -1;
    Sequence? sq;

    public void PlayPopUpAnimation()
    {
        PlayOnce(popUpSE, ref lastPopUp);
        Transform.LocalScale = new Vector3(0.8f);
        panel.Alpha = 0f;
        Move(1f, 1f, static () => { });
    }

    public void PlayCloseAnimation()
    {
        PlayOnce(closeSE, ref lastClose);
        panel.Alpha = 1f;
        Move(1.2f, 0f, () =>
        {
            OnCloseAnimationFinished();
            SceneObject.Active = false;
        });
    }

    /// <summary>Called before the object is switched off.</summary>
    public virtual void OnCloseAnimationFinished() { }

    protected override void OnCreated() => panel = SceneObject.GetOrAdd<Panel>();

    protected override void OnDestroyed() => Stop();

    void Move(float scale, float alpha, Action atEnd)
    {
        Stop();
        LoadingManager.Instance?.SetBreakInput(true);
        sq = Sequence.New();
        sq.Append(Tween.Scale(Transform, new Vector3(scale), Seconds))
            .Join(Tween.To(() => panel.Alpha, value => panel.Alpha = value, alpha, Seconds));
        sq.With(Ease.OutSine).OnComplete(() =>
        {
            atEnd();
            LoadingManager.Instance?.SetBreakInput(false);
        });
    }

    /// <summary>Ends an unfinished animation and unblocks the input.</summary>
    void Stop()
    {
        if (sq is not { IsAlive: true })
            return;
        sq.Kill();
        LoadingManager.Instance?.SetBreakInput(false);
    }

    /// <summary>
    /// Plays a sound, but not twice within a moment. It uses the clock that scene changes don't reset, because the panel outlives scenes.
    /// </summary>
    static void PlayOnce(AudioClip? clip, ref double last)
    {
        if (clip == null || Clock.Now <= last + 0.1)
            return;
        last = Clock.Now;
        Audio.Speaker?.PlayOnce(clip, 0.1f, 0f);
    }
}
