namespace Quillmark.Desktop;

/// <summary>One picture of somebody: who, with which lines around him, in which moment of which movement, and seen from which side.</summary>
readonly record struct Frame(int Who, int Lines, Clip Clip, int Number, int Side);

/// <summary>Which pictures of figures are at hand, and which of them stands in for one that isn't.</summary>
sealed class Frames
{
    readonly Dictionary<Frame, Sprite> sprites = [];

    public Sprite this[Frame frame]
    {
        set => sprites[frame] = value;
    }

    public bool TryGetValue(Frame frame, out Sprite sprite) => sprites.TryGetValue(frame, out sprite);

    public void Clear() => sprites.Clear();

    /// <summary>Those on one page had to make room; all others stay.</summary>
    public void Drop(uint page)
    {
        foreach (var (frame, sprite) in sprites)
            if (sprite.Texture.Id == page)
                sprites.Remove(frame);
    }

    /// <summary>An earlier moment of the same movement; else how he stands, from any side; else whatever there is of him alive.</summary>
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
            if (frame.Who == wanted.Who && frame.Clip is not (Clip.Death or FigureCache.Lamps) && (sprite.IsEmpty || frame.Lines == wanted.Lines))
                sprite = other;
        return !sprite.IsEmpty;
    }
}
