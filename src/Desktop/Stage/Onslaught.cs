namespace Quillmark.Desktop;

/// <summary>
/// The blow of the enemy who leads, at the wall or at whoever fights without one: one sees whose it is and where it lands. He is held in it for a moment, and a star
/// bursts there; what comes from afar has a shaft.
/// </summary>
sealed class Onslaught(Blows blows, Impact impact)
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
        var size = struck != null && standing.TryGetValue(struck, out var victim) ? Math.Clamp(victim.Size * 0.6f, Screen.Height * 0.06f, Screen.Height * 0.1f)
            : Screen.Height * 0.13f;
        var (matter, share) = (Throws.LookOf(striker.Element).Matter, 1f - Pose.Smooth(Held, Flash, age));
        if (!isNear)
            blows.DrawShot(from, place, size * 0.6f * share, matter, age);
        else if (struck == null)
            blows.DrawGround(place, 2.2f * size, matter, age);
        blows.DrawMark(isNear ? it.Figure.Text.Mark : "hit", place, place.X < it.Place.X ? -1f : 1f, size, matter, age, share);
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
