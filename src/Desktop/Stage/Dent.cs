namespace Quillmark.Desktop;

/// <summary>
/// What a blow does to the body that it strikes: it bends around it, and its near side lies in the light. The way is how far it is bent, the reach how much
/// of it, both in pixels; the force goes from 0 to 1.
/// </summary>
readonly record struct Dent(Vector2 Place, Vector2 Way, float Reach, float Force, float Age)
{
    /// <summary>A body so large, struck at some place; the blow comes from there.</summary>
    public static Dent On(in StagePainter.Standing it, Vector2 place, Vector2 from, float force, float age)
    {
        const float bent = 0.11f, reach = 0.55f;
        var way = place - from;
        return new Dent(place, way == Vector2.Zero ? default : Vector2.Normalize(way) * (bent * it.Size * force), reach * it.Size, force, age);
    }

    /// <summary>Where some part of the body is now. What lies farthest beside the way of the blow stays behind.</summary>
    public Vector2 Move(Vector2 part)
    {
        if (Way == Vector2.Zero)
            return part;
        var (ahead, off) = (Vector2.Normalize(Way), part - Place);
        var beside = MathF.Abs(off.X * ahead.Y - off.Y * ahead.X) / Reach;
        return part + Way * (1f - 1.6f * Pose.Smooth(0f, 1.2f, beside));
    }

    /// <summary>Splinters fly to both sides of its way, in its light.</summary>
    public void DrawSplinters(in Sprite white, float size, Vector4 light)
    {
        const int splinters = 7;
        const float lasts = 0.5f, far = 0.6f, fall = 0.35f;
        if (Age is < 0f or > lasts || Way == Vector2.Zero)
            return;
        var (ahead, flown) = (Vector2.Normalize(Way), Age / lasts);
        for (var i = 0; i < splinters; i++)
        {
            var chance = Noise.At(i, 4, 12);
            var (sin, cos) = MathF.SinCos((i % 2 == 0 ? 1f : -1f) * (0.85f + 1.3f * i / splinters));
            var way = new Vector2(ahead.X * cos - ahead.Y * sin, ahead.X * sin + ahead.Y * cos);
            var at = Place + size * (way * (far * (0.5f + 0.7f * chance) * (0.35f + 0.65f * MathF.Sqrt(flown))) + new Vector2(0f, fall * flown * flown));
            var (length, half) = (size * 0.08f * (0.6f + 0.8f * chance) * (1f - flown * flown), new Vector2(-way.Y, way.X));
            Draw(white, length + 4f, length * 0.3f + 3.5f, StagePainter.Ink);
            Draw(white, length, length * 0.3f, i % 3 == 0 ? Vector4.One : light);

            void Draw(in Sprite white, float length, float breadth, Vector4 colour) =>
                SpriteBatch.Quad(white, at + way * length, at + half * breadth, at - way * length, at - half * breadth, colour, Paint.Silhouette);
        }
    }

    /// <summary>How much of its light falls there, from 0 to 1.</summary>
    public float LightAt(Vector2 part)
    {
        const float brightest = 0.15f;
        return brightest * Force * (1f - Pose.Smooth(0f, 0.3f, Vector2.Distance(part, Place) / Reach));
    }
}
