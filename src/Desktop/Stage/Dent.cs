namespace Quillmark.Desktop;

/// <summary>
/// What a blow does to the body that it strikes: it bends around it, and its near side lies in the light. The way is how far it is bent, the reach how much
/// of it, both in pixels; the force goes from 0 to 1.
/// </summary>
readonly record struct Dent(Vector2 Place, Vector2 Way, float Reach, Vector4 Light, float Force, float Age)
{
    /// <summary>How far a body is bent at most: a share of its size.</summary>
    public const float Bent = 0.11f;

    /// <summary>A body so large, struck at some place; the blow comes from there.</summary>
    public static Dent On(in StagePainter.Standing it, Vector2 place, Vector2 from, Vector4 light, float force, float age)
    {
        const float reach = 0.55f;
        var way = place - from;
        return new Dent(place, way == Vector2.Zero ? default : Vector2.Normalize(way) * (Bent * it.Size * force), reach * it.Size, light, force, age);
    }

    /// <summary>Where some part of the body is now. What lies farthest beside the way of the blow stays behind; a blade that is held up there stays straight.</summary>
    public Vector2 Move(Vector2 part)
    {
        const float slope = 1.4f, round = 0.2f;
        if (Way == Vector2.Zero)
            return part;
        var (ahead, off) = (Vector2.Normalize(Way), part - Place);
        var beside = MathF.Abs(off.X * ahead.Y - off.Y * ahead.X) / Reach;
        return part + Way * (1f - slope * (MathF.Sqrt(beside * beside + round * round) - round));
    }

    /// <summary>How much of its light falls there, from 0 to 1.</summary>
    public float LightAt(Vector2 part)
    {
        const float brightest = 0.32f, farthest = 0.17f;
        return brightest * Force * (1f - Pose.Smooth(0f, 0.6f, Vector2.Distance(part, Place) / MathF.Min(Reach, farthest * Screen.Height)));
    }
}
