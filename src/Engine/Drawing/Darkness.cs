namespace Quillmark.Engine;

/// <summary>A field at night: only its lights show colours, and of an enemy outside them only the eyes are seen.</summary>
public sealed class Darkness : Listed<Darkness>
{
    public static Darkness? Current => running.LastOrDefault();

    /// <summary>Place and radius of each light, in units of the field.</summary>
    public List<(Vector3 Place, float Reach)> Lights { get; } = [];

    /// <summary>1 in the light, 0 in the dark.</summary>
    public float LightAt(Vector3 place)
    {
        const float Edge = 0.6f;
        var most = 0f;
        foreach (var (light, reach) in Lights)
            most = MathF.Max(most, (reach - Space.Length((place - light) with { Y = 0f })) / Edge);
        return MathF.Min(1f, most);
    }
}
