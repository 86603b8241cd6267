namespace Quillmark;

/// <summary>
/// A message of a land above the fight: the name of a text, and whether it is good news, answers a tap that did nothing, warns that the
/// wall is in danger, takes the place of any other line, or is worth reading only as long as it holds.
/// </summary>
public sealed record LandNews(string Text, bool IsGood = false, bool IsAnswer = false, bool IsDanger = false, bool IsUrgent = false,
    bool IsPassing = false)
{
    public static implicit operator LandNews?(string? text) => text == null ? null : new(text);
}
