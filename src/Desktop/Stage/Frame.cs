namespace Quillmark.Desktop;

/// <summary>A part of the screen, in pixels from its upper left corner: what somebody covers, or where he has to be seen as a whole.</summary>
readonly record struct Frame(Vector2 Least, Vector2 Most)
{
    /// <summary>Where the strip at the top ends while two teams fight, and where that begins in which one reads of them, as shares of the height.</summary>
    public const float Top = 0.075f, Bottom = 0.848f;

    const float Edge = 0.01f;

    /// <summary>What the strips leave of a fight.</summary>
    public static Frame OfFight => new(new Vector2(Edge * Screen.Width, Top * Screen.Height), new Vector2((1f - Edge) * Screen.Width, Bottom * Screen.Height));

    public Vector2 Size => Most - Least;

    public Frame With(in Frame other) => new(Vector2.Min(Least, other.Least), Vector2.Max(Most, other.Most));

    /// <summary>How large something may be at most to be whole in it: 1 if it is as it stands.</summary>
    public float Fit(in Frame what) => MathF.Min(1f, MathF.Min(Size.X / what.Size.X, Size.Y / what.Size.Y));

    /// <summary>So many times as large about a point.</summary>
    public Frame Scaled(Vector2 about, float size) => new(about + (Least - about) * size, about + (Most - about) * size);

    /// <summary>The shortest way on which it comes in as a whole.</summary>
    public Vector2 WayInto(in Frame room) => Vector2.Max(Vector2.Zero, room.Least - Least) - Vector2.Max(Vector2.Zero, Most - room.Most);
}
