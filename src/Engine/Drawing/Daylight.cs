namespace Quillmark.Engine;

/// <summary>The hour of a scene, 0 to 24. Without one it is always day.</summary>
public sealed class Daylight : Component
{
    public static Daylight? Current { get; private set; }

    public float Hour { get; set; } = 12f;

    protected internal override void OnEnabled() => Current = this;

    protected internal override void OnDisabled()
    {
        if (Current == this)
            Current = null;
    }
}
