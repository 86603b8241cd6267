namespace Quillmark.Desktop;

/// <summary>
/// A ground in its light, with all that stirs on it: painted some twenty times a second, which is enough for grass and onlookers, and only copied in
/// between. Without a graphics card, that was a fifth of a picture.
/// </summary>
sealed class KeptGround : IDisposable
{
    public const float Lasts = 0.045f;

    Canvas? canvas;
    (Sprite Painting, Vector4 Place) kept;
    float paintedAt;

    /// <summary>The place is any that tells whether the painting has moved on the screen: meanwhile nothing can be kept.</summary>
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
        SpriteBatch.DrawGround(new Sprite(canvas.Texture, 0f, 0f, canvas.Width, canvas.Height), 0f, 0f, canvas.Width, canvas.Height, Vector4.One, null);
    }

    public void Dispose()
    {
        canvas?.Dispose();
        canvas = null;
    }
}
