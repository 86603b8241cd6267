namespace Quillmark.Engine;

public enum AreaShape { None, Circle, Sector, Band }

/// <summary>
/// A piece of ground that an effect covers: a circle around its place, a sector from its tip, or a band from the middle of its near end.
/// </summary>
/// <param name="Size">Radius, or half the width of a band.</param>
/// <param name="Reach">Length of a band; the whole angle of a sector in degrees.</param>
public readonly record struct Area(AreaShape Shape, Vector3 Place, Vector3 Ahead, float Size, float Reach)
{
    /// <summary>Effects are written for a circle of this size; elsewhere they have more or fewer particles.</summary>
    const float UsualSize = 6f;

    public static Area Circle(Vector3 place, float radius) => new(AreaShape.Circle, place, -Vector3.UnitX, radius, 360f);

    public static Area Sector(Vector3 tip, Vector3 ahead, float radius, float angle) =>
        new(AreaShape.Sector, tip, Space.Normalize(ahead with { Y = 0f }), radius, angle);

    /// <summary>Whoever stands beyond the field's edge and aims out of it has a band without length.</summary>
    public static Area Band(Vector3 from, Vector3 ahead, float halfWidth, float length) =>
        new(AreaShape.Band, from, Space.Normalize(ahead with { Y = 0f }), halfWidth, MathF.Max(0f, length));

    /// <summary>A circle in a band that it leaves out: where, and how large; 0 for none.</summary>
    public Vector3 SparedPlace { get; private init; }
    public float SparedSize { get; private init; }

    public Area Sparing(Vector3 place, float radius) => this with { SparedPlace = place with { Y = 0f }, SparedSize = radius };

    public bool Spares(Vector3 place) => SparedSize > 0f && Space.Length((place - SparedPlace) with { Y = 0f }) < SparedSize;

    /// <summary>Whether a place lies on it; in a sector, within its whole circle.</summary>
    public bool Contains(Vector3 place)
    {
        var way = (place - Place) with { Y = 0f };
        return Shape == AreaShape.Band ? MathF.Abs(Space.Dot(way, Right)) <= Size && Space.Dot(way, Ahead) is var far && far >= 0f && far <= Reach
            : Space.Length(way) <= Size;
    }

    public Vector3 Right => new(Ahead.Z, 0f, -Ahead.X);
    public Vector3 Middle => Shape == AreaShape.Band ? Place + Ahead * (Reach / 2f) : Place;

    /// <summary>In the midst of those who stand in it: not at a sector's tip, where the one who strikes is.</summary>
    public Vector3 Heart => Shape == AreaShape.Sector ? Place + Ahead * (Size * 0.6f) : Middle;

    /// <summary>From one side of the battlefield to the other.</summary>
    public bool IsField => Shape == AreaShape.Band && Size > 13f && SparedSize == 0f;

    /// <summary>A long way up the field, and no field with an island in it.</summary>
    public bool IsWay => Shape == AreaShape.Band && Reach > 24f && MathF.Abs(Ahead.X) > 0.5f && !IsField && SparedSize == 0f;

    /// <summary>Once around.</summary>
    public float Edge => Shape switch
    {
        AreaShape.Band => Size * 4f + Reach * 2f,
        AreaShape.Sector => Size * (2f + Reach * Space.DegToRad),
        _ => Size * MathF.Tau,
    };

    /// <summary>How many times the usual number of particles fills it as well.</summary>
    public float Fullness => MathF.Sqrt(Shape switch
    {
        AreaShape.Band => Size * 2f * Reach,
        _ => MathF.PI * Size * Size * Reach / 360f,
    } / (MathF.PI * UsualSize * UsualSize));

    /// <summary>By two shares: around the middle or from left to right, and from the near side to the far one.</summary>
    public Vector3 At(float around, float far)
    {
        if (Shape == AreaShape.Band)
            return Place + Right * (Size * (around * 2f - 1f)) + Ahead * (Reach * far);
        var (sin, cos) = MathF.SinCos((around - 0.5f) * Reach * Space.DegToRad);
        return Place + (Right * sin + Ahead * cos) * (Size * far);
    }

    /// <summary>Once around, by a share of the way.</summary>
    public Vector3 OnEdge(float share)
    {
        if (Shape == AreaShape.Circle)
            return At(share, 1f);
        if (Shape == AreaShape.Sector)
            return share < 0.3f ? At(0f, share / 0.3f) : share > 0.7f ? At(1f, (1f - share) / 0.3f) : At((share - 0.3f) / 0.4f, 1f);
        var way = share * Edge;
        return way < Reach ? At(0f, way / Reach)
            : way < Reach + Size * 2f ? At((way - Reach) / (Size * 2f), 1f)
            : way < Reach * 2f + Size * 2f ? At(1f, 1f - (way - Reach - Size * 2f) / Reach)
            : At(1f - (way - Reach * 2f - Size * 2f) / (Size * 2f), 0f);
    }
}
