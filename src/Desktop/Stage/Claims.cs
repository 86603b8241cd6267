namespace Quillmark.Desktop;

/// <summary>
/// Tells whose a spell is: a line of light from whoever casts it to its place, and teeth around the ground of enemies.
/// </summary>
sealed class Claims(Pictures pictures)
{
    /// <summary>In units of the field.</summary>
    const float ToothWidth = 1.7f, ToothLength = 1.1f;

    /// <summary>Seconds for which one sees who casts.</summary>
    const float Telling = 1.4f;

    /// <summary>They point away from it: nobody takes such a place for a refuge.</summary>
    public void DrawTeeth(in Area area, float share, Func<Vector3, Vector2> toPixels)
    {
        var white = StagePainter.Inner(pictures.Get("white"));
        var count = Math.Clamp((int)(area.Edge / ToothWidth), 6, 60);
        for (var i = 0; i < count; i++)
        {
            Vector3 left = area.OnEdge(i / (float)count), right = area.OnEdge((i + 1f) / count), foot = (left + right) / 2f;
            var outwards = Space.Normalize(new Vector3(right.Z - left.Z, 0f, left.X - right.X));
            if (Space.Dot(outwards, foot - area.Heart) < 0f)
                outwards = -outwards;
            Draw(0.56f, 1.3f, StagePainter.Ink);
            Draw(0.36f, 0.9f, AreaPainter.EdgeOf(isHostile: true));

            void Draw(float wide, float high, Vector4 colour) => SpriteBatch.Wedge(white, (toPixels(foot + (left - right) * wide), default),
                (toPixels(foot + (right - left) * wide), default), (toPixels(foot + outwards * (ToothLength * high * share)), default),
                colour with { W = share }, Paint.Silhouette);
        }
    }

    /// <summary>Thin where it begins. It runs to its place, and fades.</summary>
    public void DrawWay(Vector2 from, Vector2 to, float age, float share, float height, Vector4 colour)
    {
        var way = to - from;
        if (age > Telling || way.Length() < height)
            return;
        var end = from + way * MathF.Min(1f, age * 6f);
        var white = StagePainter.Inner(pictures.Get("white"));
        var side = new Vector2(-way.Y, way.X) / way.Length() * (height * 0.06f);
        foreach (var (wide, tone) in (ReadOnlySpan<(float, Vector4)>)[(1.9f, StagePainter.Ink), (1f, colour), (0.3f, Vector4.One)])
            SpriteBatch.Quad(white, from - side * (wide * 0.4f), from + side * (wide * 0.4f), end + side * wide, end - side * wide,
                tone with { W = share * MathF.Min(1f, (Telling - age) * 3f) }, Paint.Silhouette);
    }
}
