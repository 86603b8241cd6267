namespace Quillmark.Desktop;

/// <summary>Four corners around whom the player's next shot is for: they close around each new one, and stay thin then.</summary>
sealed class AimMark(Pictures pictures)
{
    /// <summary>
    /// Seconds until they begin to close, as a gun that wavers between two is no news; until they have, and until they have paled.
    /// </summary>
    const float Opening = 0.2f, Closing = 0.4f, Leaving = 1.1f, Pale = 1.4f;

    /// <summary>How much farther apart they begin, and what is left of them.</summary>
    const float Apart = 0.5f, Left = 0.4f;

    Shown? aimed;
    float since;

    public void Draw(Cast cast, float seconds)
    {
        // It doesn't lie on the face of who is just coming into the light.
        if (aimed != cast.Aimed || seconds < since || Moment.Spot > 0f)
            (aimed, since) = (cast.Aimed, seconds);
        if (aimed == null || aimed.Sprite.IsEmpty)
            return;
        var (age, closed) = (seconds - since, Pose.Smooth(Opening, Closing, seconds - since));
        Draw(aimed, 1f + Apart * (1f - closed), closed * (1f - (1f - Left) * Pose.Smooth(Leaving, Pale, age)));
    }

    /// <summary>Around his body, not around what he holds up or wears on his back.</summary>
    void Draw(Shown it, float wide, float share)
    {
        const float body = 0.84f;
        var size = new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale;
        var middle = it.Place - it.Sprite.Anchor * it.Scale + size / 2f;
        var half = Vector2.Min(size, new Vector2(it.Height * 1.1f)) * (body * wide / 2f);
        var line = Screen.Height * 0.004f;
        var arm = MathF.Min(half.X, half.Y) * 0.4f;
        DrawCorners(line * 0.5f, StagePainter.Ink with { W = share });
        DrawCorners(0f, AreaPainter.EdgeOf(isHostile: false, isPlayers: true) with { W = share });

        void DrawCorners(float edge, Vector4 colour)
        {
            for (var side = -1; side <= 1; side += 2)
                for (var end = -1; end <= 1; end += 2)
                {
                    var corner = middle + half * new Vector2(side, end);
                    Fill(corner, new Vector2(-side * arm, end * line));
                    Fill(corner, new Vector2(side * line, -end * arm));
                }

            void Fill(Vector2 from, Vector2 way)
            {
                var (low, high) = (Vector2.Min(from, from + way) - new Vector2(edge), Vector2.Max(from, from + way) + new Vector2(edge));
                SpriteBatch.Fill(pictures.Get("white").Inner, low.X, low.Y, high.X - low.X, high.Y - low.Y, colour, Paint.Silhouette);
            }
        }
    }
}
