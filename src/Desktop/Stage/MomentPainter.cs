namespace Quillmark.Desktop;

/// <summary>
/// Draws the effects of <see cref="Moment"/>: a spotlight on a new boss, rays behind silhouettes, and paper snips for a victory.
/// </summary>
sealed class MomentPainter(Pictures pictures)
{
    static readonly Vector4[] snipColours =
    [
        new(0.91f, 0.34f, 0.29f, 1f), new(0.25f, 0.63f, 0.91f, 1f), new(0.97f, 0.72f, 0.20f, 1f), new(0.33f, 0.72f, 0.42f, 1f),
        new(1f, 0.95f, 0.85f, 1f),
    ];

    /// <summary>Draws the spotlight and the rays, below all figures.</summary>
    public void DrawOnGround(View view)
    {
        if (Moment.Spot > 0f)
            DrawSpot(view.ToPixels(Moment.SpotPlace), Moment.Spot);
        if (Moment.Shadow > 0f)
            DrawRays(view.ToPixels(Moment.ShadowPlace), Moment.Shadow, view.Seconds);
    }

    void DrawSpot(Vector2 place, float dim)
    {
        const float usual = 4f;
        var (white, spot) = (pictures.Get("white").Inner, pictures.Get("spot", 2f).Inner.Centred);
        var size = 2600f * MathF.Max(1f, Moment.SpotReach / usual) * Screen.Height / Paintings.ViewHeight;
        SpriteBatch.Draw(spot, place, new Vector2(size, size * 0.8f) / spot.Width, 0f, Vector4.One with { W = dim * 0.8f });
        // Beside the spotlight's sprite, a wide window is as dark as at the sprite's edge.
        var (left, right, dark) = (place.X - size / 2f, place.X + size / 2f, new Vector4(0.086f, 0.043f, 0.149f, dim * 0.76f));
        if (left > 0f)
            SpriteBatch.Fill(white, 0f, 0f, left, Screen.Height, dark, Paint.Silhouette);
        if (right < Screen.Width)
            SpriteBatch.Fill(white, right, 0f, Screen.Width - right, Screen.Height, dark, Paint.Silhouette);
    }

    void DrawRays(Vector2 from, float bright, float seconds)
    {
        var (ground, light) = Moment.IsGood ? (new Vector4(0.98f, 0.62f, 0.24f, bright), new Vector4(1f, 0.95f, 0.72f, bright))
            : (new Vector4(0.42f, 0.47f, 0.72f, bright), new Vector4(0.74f, 0.80f, 0.95f, bright));
        SpriteBatch.Fill(pictures.Get("white").Inner, 0f, 0f, Screen.Width, Screen.Height, ground, Paint.Silhouette);
        var ray = pictures.Get("ray", 1f);
        ray = ray with { Anchor = new Vector2(ray.Width / 2f, ray.Height) };
        for (var i = 0; i < 14; i++)
            SpriteBatch.Draw(ray, from, new Vector2(2.6f, 5.5f) * Screen.Height / Paintings.ViewHeight,
                i * 360f / 14f + seconds * 40f, light);
    }

    /// <summary>Draws the paper snips that both towers fire after a victory, and that sink slowly.</summary>
    public void DrawSnips(float since)
    {
        var zoom = Screen.Height / Paintings.ViewHeight;
        var white = pictures.Get("white").Centred;
        for (var i = 0; i < 170; i++)
        {
            float own = Noise.At(i, 1, 33), far = Noise.At(i, 2, 33), age = since - own * 0.25f;
            if (age <= 0f)
                continue;
            // Snips shoot up fast, are braked by the air, and sink.
            var flown = 1f - MathF.Exp(-3.2f * age);
            var side = i % 2 == 0 ? 1f : -1f;
            var x = 360f - side * 338f + side * flown * (40f + 560f * far) + MathF.Sin(age * 3f + i) * 14f;
            var y = 930f - flown * (330f + 560f * own) + age * (70f + 60f * far);
            var colour = snipColours[i % snipColours.Length] with { W = Math.Clamp((3.5f - since) * 1.6f, 0f, 1f) };
            SpriteBatch.Draw(white, new Vector2(Screen.Width / 2f + (x - 360f) * zoom, y * zoom),
                new Vector2(1.25f, 0.85f * MathF.Cos(age * (5f + 6f * own) + i)) * 11f * zoom / white.Width, i * 40f + age * 90f * side,
                colour, Paint.Silhouette);
        }
    }
}
