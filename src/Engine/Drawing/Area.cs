namespace Quillmark.Engine;

public enum AreaShape { None, Circle, Sector, Band }

/// <summary>
/// A piece of ground that an effect covers: a circle around its place, a sector from its tip, or a band from the middle of its near end.
/// </summary>
/// <param name="Size">Radius, or half the width of a band.</param>
/// <param name="Reach">Length of a band; the whole angle of a sector in degrees.</param>
public readonly record struct Area(AreaShape Shape, Vector3 Place, Vector3 Ahead, float Size, float Reach)
{
    /// <summary>Radius of the circle for which effects are designed; other areas get more or fewer particles.</summary>
    const float UsualSize = 6f;

    public static Area Circle(Vector3 place, float radius) => new(AreaShape.Circle, place, -Vector3.UnitX, radius, 360f);

    public static Area Sector(Vector3 tip, Vector3 ahead, float radius, float angle) =>
        new(AreaShape.Sector, tip, Space.Normalize(ahead with { Y = 0f }), radius, angle);

    /// <summary>Makes a band. A caster beyond the field's edge who aims outwards gets one without length.</summary>
    public static Area Band(Vector3 from, Vector3 ahead, float halfWidth, float length) =>
        new(AreaShape.Band, from, Space.Normalize(ahead with { Y = 0f }), halfWidth, MathF.Max(0f, length));

    /// <summary>Middle and radius of a circle that the area leaves out; radius 0 for none.</summary>
    public Vector3 SparedPlace { get; private init; }
    public float SparedSize { get; private init; }

    public Area Sparing(Vector3 place, float radius) => this with { SparedPlace = place with { Y = 0f }, SparedSize = radius };

    public bool Spares(Vector3 place) => SparedSize > 0f && Space.Length((place - SparedPlace) with { Y = 0f }) < SparedSize;

    /// <summary>Whether a place lies in the area; for a sector, anywhere in its full circle.</summary>
    public bool Contains(Vector3 place)
    {
        var way = (place - Place) with { Y = 0f };
        return Shape == AreaShape.Band
            ? MathF.Abs(Space.Dot(way, Right)) <= Size && Space.Dot(way, Ahead) is var far && far >= 0f && far <= Reach
            : Space.Length(way) <= Size;
    }

    public Vector3 Right => new(Ahead.Z, 0f, -Ahead.X);
    public Vector3 Middle => Shape == AreaShape.Band ? Place + Ahead * (Reach / 2f) : Place;

    /// <summary>Where units in the area stand: for a sector not at its tip, where the caster is.</summary>
    public Vector3 Heart => Shape == AreaShape.Sector ? Place + Ahead * (Size * 0.6f) : Middle;

    /// <summary>Whether the area is a band over the whole width of the battlefield.</summary>
    public bool IsField => Shape == AreaShape.Band && Size > 13f && SparedSize == 0f;

    /// <summary>Whether the area is a long band along the field, but not the whole field, nor one with a spared circle.</summary>
    public bool IsWay => Shape == AreaShape.Band && Reach > 24f && MathF.Abs(Ahead.X) > 0.5f && !IsField && SparedSize == 0f;

    /// <summary>Length of the area's outline.</summary>
    public float OutlineLength => Shape switch
    {
        AreaShape.Band => Size * 4f + Reach * 2f,
        AreaShape.Sector => Size * (2f + Reach * Space.DegToRad),
        _ => Size * MathF.Tau,
    };

    /// <summary>Factor for the number of particles, which grows with the area.</summary>
    public float Fullness => MathF.Sqrt(Shape switch
    {
        AreaShape.Band => Size * 2f * Reach,
        _ => MathF.PI * Size * Size * Reach / 360f,
    } / (MathF.PI * UsualSize * UsualSize));

    /// <summary>Returns a place by two shares: around the middle or from left to right, and from the near side to the far one.</summary>
    public Vector3 At(float around, float far)
    {
        if (Shape == AreaShape.Band)
            return Place + Right * (Size * (around * 2f - 1f)) + Ahead * (Reach * far);
        var (sin, cos) = MathF.SinCos((around - 0.5f) * Reach * Space.DegToRad);
        return Place + (Right * sin + Ahead * cos) * (Size * far);
    }

    /// <summary>Returns the place at a share of the outline.</summary>
    public Vector3 OnEdge(float share)
    {
        if (Shape == AreaShape.Circle)
            return At(share, 1f);
        if (Shape == AreaShape.Sector)
            return share < 0.3f ? At(0f, share / 0.3f) : share > 0.7f ? At(1f, (1f - share) / 0.3f) : At((share - 0.3f) / 0.4f, 1f);
        var way = share * OutlineLength;
        return way < Reach ? At(0f, way / Reach)
            : way < Reach + Size * 2f ? At((way - Reach) / (Size * 2f), 1f)
            : way < Reach * 2f + Size * 2f ? At(1f, 1f - (way - Reach - Size * 2f) / Reach)
            : At(1f - (way - Reach * 2f - Size * 2f) / (Size * 2f), 0f);
    }
}
