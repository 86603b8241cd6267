namespace Quillmark;

/// <summary>
/// An animation that starts again whenever its object is shown. It consists of all widget tweens in and below the object and lasts Length
/// seconds.
/// </summary>
public sealed class ClipAnimation : Component
{
    public float Length { get; set; } = 1f;

    protected override void OnEnabled()
    {
        foreach (var tween in SceneObject.GetAllInChildren<WidgetTween>(includeInactive: true))
        {
            tween.PlayForward();
            tween.ResetToBeginning();
        }
    }
}
