namespace Quillmark.Engine;

/// <summary>The hour of a scene, 0 to 24. Without one it is always day.</summary>
public sealed class Daylight : Listed<Daylight>
{
    public static Daylight? Current => running.LastOrDefault();

    public float Hour { get; set; } = 12f;
}
