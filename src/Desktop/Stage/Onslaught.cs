namespace Quillmark.Desktop;

/// <summary>
/// Before a wall, the blow of the enemy who leads: one sees whose it is and where it lands. He is held in it for a moment, as whoever is struck, and a
/// star bursts there; what comes from afar has a shaft.
/// </summary>
sealed class Onslaught(Pictures pictures)
{
    /// <summary>Seconds that the star lasts, that both are held, and from one star to the next.</summary>
    const float Flash = 0.45f, Held = 0.25f, Pause = 0.8f;

    FigureRenderer? striker, struck;
    Clip blow;
    float began = float.MinValue, age = Flash;

    public (Clip Clip, float Phase) Hold(FigureRenderer one, Clip clip, float phase) =>
        age >= Held || clip == Clip.Death ? (clip, phase)
        : one == striker ? (blow, blow.Strike() + 0.05f) : one == struck ? (Clip.Hit, 0.2f * age / Held) : (clip, phase);

    /// <summary>Once for each picture, with the height at which a wall begins, if there is one.</summary>
    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float? wallTop)
    {
        if (seconds < began || seconds > began + Pause)
            foreach (var renderer in standing.Keys)
                if (renderer is FigureRenderer { Leads: true, Base: not ("" or "base.friend"), Clip: Clip.Attack or Clip.Shoot, IsBroken: false } leader
                    && leader.Phase - leader.Clip.Strike() is > -0.12f and < 0.25f)
                    (striker, struck, blow, began) = (leader, leader.Foe, leader.Clip, seconds);
        age = seconds - began;
        if (age >= Flash || striker is not { Clip: not Clip.Death, IsBroken: false } by || !standing.TryGetValue(by, out var it)
            || PlaceOf(by, it, standing, wallTop) is not { } place)
            return;
        var from = Gunfire.Front(it);
        var isNear = Vector2.Distance(from, place) < 0.6f * it.Height;
        // It hides nobody whom it strikes.
        var most = struck != null && standing.TryGetValue(struck, out var victim) ? victim.Height * 0.35f : Screen.Height * 0.05f;
        var size = MathF.Min(it.Height * 0.25f, most) * (1f - 0.6f * Pose.Smooth(Held, Flash, age));
        Duel.DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(isHostile: true), Throws.LookOf(by.Element), isNear ? place : from);
    }

    /// <summary>On the body that he strikes, on the wall before him, or on who fights without one.</summary>
    Vector2? PlaceOf(FigureRenderer by, in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing, float? wallTop)
    {
        if (struck != null && standing.TryGetValue(struck, out var victim))
        {
            // On the side from which it comes.
            var (body, way) = (Gunfire.Front(victim), Gunfire.Front(it) - Gunfire.Front(victim));
            return body + way * MathF.Min(0.5f, 0.2f * victim.Height / MathF.Max(1f, way.Length()));
        }
        if (wallTop is { } top)
        {
            // Beside the commander, who stands in the middle.
            var aside = it.Place.X - Screen.Width / 2f;
            return new Vector2(Screen.Width / 2f + (aside < 0f ? -1f : 1f) * MathF.Max(MathF.Abs(aside) * 0.8f, Screen.Height * 0.1f), top);
        }
        foreach (var (renderer, other) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f } gunner && gunner.Rim != by.Rim && other.Figure.Text.Attack == "gun")
                return Duel.FrontOf(gunner, other);
        return null;
    }
}
