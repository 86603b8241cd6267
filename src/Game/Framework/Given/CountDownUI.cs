namespace Quillmark;

/// <summary>Counts "three, two, one, go", and then starts the battle. For a HUD without an animation of its own.</summary>
public sealed class CountDownUI : Component
{
    const float Above = 500f;

    public Picture sp3, sp2, sp1;
    public Transform goTransform;

    [RunTime] public bool tweening { get; private set; }

    public void StartUp()
    {
        if (tweening)
            return;
        tweening = true;
        Reset();
        SceneObject.Active = true;
        var sequence = Sequence.New().Insert(0f, SlideTo(0f).With(Ease.OutSine));
        foreach (var (digit, at) in new[] { (sp3, 0.7f), (sp2, 1.7f), (sp1, 2.7f) })
            sequence.Insert(at, Tween.Run(0.8f, share => digit.FillAmount = 1f - share).With(Ease.Linear));
        var go = goTransform.SceneObject;
        sequence.InsertCall(3.7f, () => go.Active = true)
            .Insert(3.7f, Tween.Scale(goTransform, Vector3.One, 0.6f).With(Ease.InSine))
            .Insert(3.7f, Tween.Move(goTransform, new Vector3(0f, 160f, 0f), 0.6f).With(Ease.InSine))
            .Insert(3.7f, Tween.Run(0.6f, share => go.Get<Widget>()!.Alpha = share).With(Ease.InSine))
            .Insert(4.7f, SlideTo(Above).With(Ease.InSine))
            .On(this).OnComplete(TweenCompleted);
    }

    public void TweenCompleted()
    {
        tweening = false;
        BattleManager.Instance.BattleStarted();
        Reset();
    }

    public void Reset()
    {
        Transform.LocalPosition = new Vector3(0f, Above, 0f);
        sp3.FillAmount = sp2.FillAmount = sp1.FillAmount = 1f;
        (goTransform.LocalScale, goTransform.LocalPosition) = (new Vector3(20f), new Vector3(0f, 400f, 0f));
        goTransform.SceneObject.Active = false;
        SceneObject.Active = false;
    }

    Tween SlideTo(float y) =>
        Tween.To(() => Transform.LocalPosition.Y, v => Transform.LocalPosition = Transform.LocalPosition with { Y = v }, y, 0.3f);
}
