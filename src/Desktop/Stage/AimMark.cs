namespace Quillmark.Desktop;

/// <summary>
/// Four corners around whom the player's gun aims at, before everybody else: the same for a slime and for a boss. They close around each new one,
/// and go when one has seen them: then the shots tell.
/// </summary>
sealed class AimMark(Pictures pictures)
{
    /// <summary>Seconds until they begin to close, as a gun that wavers between two is no news; until they have, and until they are gone.</summary>
    const float Opening = 0.2f, Closing = 0.4f, Leaving = 1.1f, Gone = 1.4f;

    /// <summary>How much farther apart they begin.</summary>
    const float Apart = 0.5f;

    FigureRenderer? aimed;
    float since;

    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { IsAimedAt: true, Clip: not Clip.Death, IsBroken: false } figure && !it.Sprite.IsEmpty)
            {
                // Nor does it lie on the face of who is just coming into the light.
                if (aimed != figure || seconds < since || Moment.Spot > 0f)
                    (aimed, since) = (figure, seconds);
                var age = seconds - since;
                var share = Pose.Smooth(Opening, Closing, age) * (1f - Pose.Smooth(Leaving, Gone, age)) * (1f - Moment.Hush);
                // Nor while a tap counts on something else, or another one bears a sign.
                if (share > 0f && (figure.IsRipe || figure.IsSought || !standing.Keys.Any(static one => one is FigureRenderer { IsRipe: true } or FigureRenderer { IsSought: true })))
                    Draw(it, 1f + Apart * (1f - Pose.Smooth(Opening, Closing, age)), share);
                return;
            }
        aimed = null;
    }

    /// <summary>Around his body, not around what he holds up or wears on his back.</summary>
    void Draw(in StagePainter.Standing it, float wide, float share)
    {
        const float body = 0.84f;
        var size = new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale;
        var middle = it.Place - it.Sprite.Anchor * it.Scale + size / 2f;
        var half = Vector2.Min(size, new Vector2(it.Height * 1.1f)) * (body * wide / 2f);
        var line = Screen.Height * 0.005f;
        var arm = MathF.Min(half.X, half.Y) * 0.55f;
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
                SpriteBatch.Fill(StagePainter.Inner(pictures.Get("white")), low.X, low.Y, high.X - low.X, high.Y - low.Y, colour, Paint.Silhouette);
            }
        }
    }
}
