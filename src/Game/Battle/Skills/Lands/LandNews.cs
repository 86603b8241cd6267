namespace Quillmark;

/// <summary>
/// What a land calls out over the fight: the name of a text, and whether that is good, answers a tap that did nothing, lets somebody at the
/// wall, or is worth reading only as long as it is so.
/// </summary>
public sealed record LandNews(string Text, bool IsGood = false, bool IsAnswer = false, bool IsDanger = false, bool IsPassing = false)
{
    public static implicit operator LandNews?(string? text) => text == null ? null : new(text);
}
