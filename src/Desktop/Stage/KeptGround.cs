namespace Quillmark.Desktop;

/// <summary>
/// Keeps a picture of the lit ground with all that moves on it. It is painted some twenty times a second, which is enough for grass and
/// onlookers, and copied in between. This saves a fifth of a frame's time without a graphics card.
/// </summary>
sealed class KeptGround : IDisposable
{
    public const float Lasts = 0.045f;

    Canvas? canvas;
    (Sprite Painting, Vector4 Place) kept;
    float paintedAt;

    /// <summary>Draws the ground. While its place on the screen changes, it is painted in each frame.</summary>
    public void Draw(in Sprite painting, Vector4 place, float seconds, Action paint)
    {
        var wanted = (painting, place);
        if (kept != wanted)
        {
            (kept, paintedAt) = (wanted, float.MinValue);
            paint();
            return;
        }
        if (Canvas.Fit(ref canvas, Screen.Width, Screen.Height, isForMoment: true))
            paintedAt = float.MinValue;
        if (seconds - paintedAt is not (>= 0f and < Lasts))
        {
            paintedAt = seconds;
            canvas.Draw(() =>
            {
                SpriteBatch.Begin();
                paint();
                SpriteBatch.End();
            });
        }
        SpriteBatch.DrawGround(new Sprite(canvas.Texture, 0f, 0f, canvas.Width, canvas.Height),
            0f, 0f, canvas.Width, canvas.Height, Vector4.One, null);
    }

    public void Dispose()
    {
        canvas?.Dispose();
        canvas = null;
    }
}
