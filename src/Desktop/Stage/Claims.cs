namespace Quillmark.Desktop;

/// <summary>
/// Tells whose a spell's ground is: light around it in the colour of the side, and teeth around that of enemies.
/// </summary>
sealed class Claims(Pictures pictures)
{
    /// <summary>In units of the field.</summary>
    const float ToothWidth = 1.7f, ToothLength = 1.1f;

    /// <summary>Seen beyond its edge; whoever fights stands before it.</summary>
    public void DrawLight(Vector2 place, float size, float share, Vector4 colour)
    {
        var dot = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(dot, place, new Vector2(size, size * 0.77f) / dot.Width, 0f, colour with { W = 0.5f * share }, Paint.Glow);
    }

    /// <summary>They point away from it: nobody takes such a place for a refuge.</summary>
    public void DrawTeeth(in Area area, float share, Func<Vector3, Vector2> toPixels)
    {
        var white = StagePainter.Inner(pictures.Get("white"));
        var count = Math.Clamp((int)(area.Edge / ToothWidth), 6, 60);
        // Along a way there are many.
        var length = ToothLength * (area.Shape == AreaShape.Band ? 0.5f : 1f);
        for (var i = 0; i < count; i++)
        {
            Vector3 left = area.OnEdge(i / (float)count), right = area.OnEdge((i + 1f) / count), foot = (left + right) / 2f;
            var outwards = Space.Normalize(new Vector3(right.Z - left.Z, 0f, left.X - right.X));
            if (Space.Dot(outwards, foot - area.Heart) < 0f)
                outwards = -outwards;
            Draw(0.56f, 1.3f, StagePainter.Ink);
            Draw(0.36f, 0.9f, AreaPainter.EdgeOf(isHostile: true));

            void Draw(float wide, float high, Vector4 colour) => SpriteBatch.Wedge(white, (toPixels(foot + (left - right) * wide), default),
                (toPixels(foot + (right - left) * wide), default), (toPixels(foot + outwards * (length * high * share)), default),
                colour with { W = share }, Paint.Silhouette);
        }
    }
}
