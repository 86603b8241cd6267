namespace Quillmark.Desktop;

/// <summary>Draws four corners around the target of the player's next shot, which close around it and then fade.</summary>
sealed class AimMark(Pictures pictures)
{
    /// <summary>
    /// Seconds until the corners begin to close, are closed, begin to fade and have faded. A gun may waver between targets: so they wait.
    /// </summary>
    const float Opening = 0.2f, Closing = 0.4f, Leaving = 1.1f, Pale = 1.4f;

    /// <summary>How much farther apart the corners begin, and the opacity that is left of them.</summary>
    const float Apart = 0.5f, Left = 0.4f;

    Shown? aimed;
    float since;

    public void Draw(Cast cast, float seconds)
    {
        // The mark waits while a boss is introduced: it would cover his face.
        if (aimed != cast.Aimed || seconds < since || Moment.Spot > 0f)
            (aimed, since) = (cast.Aimed, seconds);
        if (aimed == null || aimed.Sprite.IsEmpty)
            return;
        var (age, closed) = (seconds - since, Pose.Smooth(Opening, Closing, seconds - since));
        Draw(aimed, 1f + Apart * (1f - closed), closed * (1f - (1f - Left) * Pose.Smooth(Leaving, Pale, age)));
    }

    /// <summary>Draws the corners around a figure's body, not around what it holds up or wears on its back.</summary>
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
