namespace Quillmark.Desktop;

/// <summary>Key of a figure's sprite: the figure, the lines around it, the clip and its frame, and the side it is seen from.</summary>
readonly record struct Frame(int Who, int Lines, Clip Clip, int Number, int Side);

/// <summary>The sprites of figures that are in memory. Finds one that stands in for a missing one.</summary>
sealed class Frames
{
    readonly Dictionary<Frame, Sprite> sprites = [];

    public Sprite this[Frame frame]
    {
        set => sprites[frame] = value;
    }

    public bool TryGetValue(Frame frame, out Sprite sprite) => sprites.TryGetValue(frame, out sprite);

    public void Clear() => sprites.Clear();

    /// <summary>Removes the sprites on a page that the sheet has released.</summary>
    public void Drop(uint page)
    {
        foreach (var (frame, sprite) in sprites)
            if (sprite.Texture.Id == page)
                sprites.Remove(frame);
    }

    /// <summary>Finds an earlier frame of the same clip; else the figure standing, from any side; else any frame of it alive.</summary>
    public bool FindOther(Frame wanted, int count, out Sprite sprite)
    {
        for (var back = 1; back < count; back++)
            if (sprites.TryGetValue(wanted with { Number = (wanted.Number - back + count) % count }, out sprite))
                return true;
        for (var side = 0; side < FigureCache.Sides; side++)
            if (sprites.TryGetValue(wanted with { Clip = Clip.Idle, Number = 0, Side = side }, out sprite))
                return true;
        sprite = default;
        foreach (var (frame, other) in sprites)
            if (frame.Who == wanted.Who && frame.Clip is not (Clip.Death or FigureCache.Lamps)
                && (sprite.IsEmpty || frame.Lines == wanted.Lines))
                sprite = other;
        return !sprite.IsEmpty;
    }
}
