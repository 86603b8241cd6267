namespace Quillmark;

/// <summary>
/// A movement that plays from its beginning whenever its object is shown: all widget tweens in and below it, so many seconds long.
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
