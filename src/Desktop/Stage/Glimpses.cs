namespace Quillmark.Desktop;

/// <summary>
/// Heroes are larger than most whom they fight. Of an enemy whom they hide one sees the shape, through them: nobody comes to the wall unseen.
/// </summary>
sealed class Glimpses
{
    /// <summary>So much of him has to be behind them; then he is seen until it is clearly less.</summary>
    const float Hidden = 0.55f, Free = 0.43f;

    /// <summary>How fast his shape comes and goes, and how much there is of its colour and of himself.</summary>
    const float Haste = 9f, Colour = 0.35f, Self = 0.15f;

    /// <summary>Of somebody's picture, what is his body, not his weapon and the air around it.</summary>
    static readonly Vector2 body = new(0.62f, 0.88f);

    readonly Dictionary<Renderer, float> shares = [];
    readonly List<(FigureRenderer Who, Vector2 Middle, Vector2 Half, float Covered)> small = [];
    float last;

    /// <summary>When all stand there, in the order in which they were drawn.</summary>
    public void Draw(List<(double Order, Renderer Renderer, int Row)> drawn, Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        small.Clear();
        foreach (var (_, renderer, _) in drawn)
            if (renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, IsBroken: false, IsCopy: false, Escorts: null, Presence: > 0.5f } one
                && standing.TryGetValue(one, out var it) && it.Figure.Text.Rig != Rig.Static)
            {
                var half = new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f * body;
                if (one.Base is "" or "base.friend")
                    Cover(it.Middle, half);
                else
                    small.Add((one, it.Middle, half, 0f));
            }
        var speed = 1f - MathF.Exp(-Haste * Math.Clamp(seconds - last, 0f, 0.25f));
        last = seconds;
        foreach (var (who, _, _, covered) in small)
        {
            var share = shares.GetValueOrDefault(who);
            share += ((covered > (share > 0.5f ? Free : Hidden) ? 1f : 0f) - share) * speed;
            if (share < 0.02f)
            {
                shares.Remove(who);
                continue;
            }
            shares[who] = share;
            var it = standing[who];
            // A great blow is seen alone.
            share *= 1f - Moment.Hush;
            SpriteBatch.Draw(it.Sprite, it.Place, new Vector2(it.Scale), it.Lean, who.Rim with { W = Colour * share }, Paint.Silhouette);
            SpriteBatch.Draw(it.Sprite, it.Place, new Vector2(it.Scale), it.Lean, Vector4.One with { W = Self * share }, Paint.Lined);
        }
        foreach (var who in shares.Keys)
            if (!standing.ContainsKey(who))
                shares.Remove(who);
    }

    /// <summary>Somebody stands before all who were there already.</summary>
    void Cover(Vector2 middle, Vector2 half)
    {
        for (var i = 0; i < small.Count; i++)
        {
            var (who, other, size, covered) = small[i];
            var common = Vector2.Min(middle + half, other + size) - Vector2.Max(middle - half, other - size);
            if (common is { X: > 0f, Y: > 0f })
                small[i] = (who, other, size, covered + common.X * common.Y / (4f * size.X * size.Y));
        }
    }
}
