namespace Quillmark.Desktop;

/// <summary>Tells whose a spell's ground is by the light around it, and warns of what enemies do there.</summary>
sealed class Claims(Pictures pictures)
{
    /// <summary>Seen beyond its edge; whoever fights stands before it.</summary>
    public void DrawLight(Vector2 place, float size, float share, Vector4 colour)
    {
        var dot = pictures.Get("p.dot", 1f).Centred;
        SpriteBatch.Draw(dot, place, new Vector2(size, size * 0.77f) / dot.Width, 0f, colour with { W = 0.5f * share }, Paint.Glow);
    }

    /// <summary>It beats like a heart.</summary>
    public void DrawWarning(Vector2 place, float size, float share, float seconds)
    {
        var sign = pictures.Get("icon:alert/red/plain", 2f).Centred;
        SpriteBatch.Draw(sign, place, size * (1f + 0.12f * MathF.Sin(seconds * 14f)) / sign.Height, 0f, Vector4.One with { W = share });
    }
}
