namespace Quillmark.Desktop;

/// <summary>
/// The blow of the enemy who leads, at the wall or at whoever fights without one: one sees whose it is and where it lands. He is held in it for a moment, and a star
/// bursts there; what comes from afar has a shaft.
/// </summary>
sealed class Onslaught(Pictures pictures, Impact impact, Throws throws)
{
    /// <summary>Seconds that the star lasts, and that he is held.</summary>
    const float Flash = 0.55f, Held = 0.3f;

    FigureRenderer? striker, struck;
    Clip blow;
    float began = float.MinValue, age = Flash;
    float? wallTop;

    public (Clip Clip, float Phase) Hold(FigureRenderer one, Clip clip, float phase) =>
        age >= Held || clip == Clip.Death ? (clip, phase)
        : one == striker ? (blow, blow.Strike() + 0.05f) : (clip, phase);

    /// <summary>He leaps at whom he strikes, and goes back: so many pixels down the field, where all are whom he fights.</summary>
    public Vector2 LeapOf(FigureRenderer one, in StagePainter.Standing it) =>
        one == striker && age < Flash ? new Vector2(0f, 0.14f * it.Height * Pose.Smooth(0f, 0.1f, age) * (1f - Pose.Smooth(Held, Flash, age))) : default;

    /// <summary>Once for each picture, with the height at which a wall begins, if there is one.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float? wallTop)
    {
        this.wallTop = wallTop;
        foreach (var (renderer, by) in standing)
            if (renderer is FigureRenderer { Leads: true, Base: not ("" or "base.friend"), Clip: Clip.Attack or Clip.Shoot, IsBroken: false } leader
                && leader.Phase - leader.Clip.Strike() is > -0.12f and < 0.25f
                && (leader.Foe ?? (wallTop == null ? GunnerAgainst(leader, standing) : null)) is var foe and (null or { Base: "" })
                && impact.Begin(foe, leader, by.Place, isByFoe: true, leader.Element, seconds))
                (striker, struck, blow, began) = (leader, foe, leader.Clip, seconds);
        age = seconds - began;
    }

    /// <summary>What strikes a wall bursts on it, behind those who hold it; what strikes somebody, on him.</summary>
    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, bool isWall)
    {
        if (age >= Flash || isWall != (struck == null) || striker is not { Clip: not Clip.Death, IsBroken: false } || !standing.TryGetValue(striker, out var it)
            || PlaceOf(it, standing) is not { } place)
            return;
        var from = Gunfire.EdgeTo(place, it);
        var isNear = Vector2.Distance(from, place) < 0.15f * it.Height;
        if (isNear)
            DrawSwing(it, place);
        var size = (struck != null && standing.TryGetValue(struck, out var victim) ? MathF.Min(victim.Size * 0.28f, Screen.Height * 0.03f) : Screen.Height * 0.11f)
            * (1f - 0.6f * Pose.Smooth(Held, Flash, age));
        Duel.DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(isHostile: true), Throws.LookOf(striker.Element), isNear ? place : from);
    }

    /// <summary>The way that his arm has come: from over his shoulder down on whom he strikes.</summary>
    void DrawSwing(in StagePainter.Standing it, Vector2 place)
    {
        const int steps = 9;
        var high = new Vector2(place.X + 0.15f * (place.X - it.Middle.X), it.Middle.Y - 0.45f * it.Sprite.Height * it.Scale);
        var shoulder = Vector2.Lerp(it.Middle, high, 0.8f) with { Y = high.Y };
        Span<Vector2> path = stackalloc Vector2[steps + 1];
        for (var i = 0; i <= steps; i++)
            path[i] = Vector2.Lerp(Vector2.Lerp(shoulder, high, (float)i / steps), Vector2.Lerp(high, place, (float)i / steps), (float)i / steps);
        throws.DrawComet(path, 0.13f * it.Height * (1f - Pose.Smooth(Held, Flash, age)), striker!.Element, isHostile: true);
    }

    /// <summary>On the body that he strikes, or on the wall before him.</summary>
    Vector2? PlaceOf(in StagePainter.Standing it, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        if (struck != null && standing.TryGetValue(struck, out var victim))
        {
            var body = Gunfire.EdgeTo(Gunfire.Front(it), victim);
            // Behind his back it would lie on himself: there one sees only what bursts.
            return victim.Place.Y < it.Place.Y && Vector2.Distance(body, it.Middle) < 0.5f * it.Size ? null : body;
        }
        if (wallTop is not { } top)
            return null;
        // Beside the commander, who stands in the middle.
        var aside = it.Place.X - Screen.Width / 2f;
        return new Vector2(Screen.Width / 2f + (aside < 0f ? -1f : 1f) * MathF.Max(MathF.Abs(aside) * 0.8f, Screen.Height * 0.1f), top);
    }

    /// <summary>Who fights without a wall.</summary>
    static FigureRenderer? GunnerAgainst(FigureRenderer by, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f } gunner && gunner.Rim != by.Rim && it.Figure.Text.Attack == "gun")
                return gunner;
        return null;
    }
}
