namespace Quillmark.Desktop;

/// <summary>
/// The great blow that one sees before a wall and in the sky: the enemy who leads is struck, or strikes. It bursts behind whoever suffers it, a little
/// larger than he is, so that one sees it on all sides of him, and his face as well. There is only one at a time.
/// </summary>
sealed class Impact(Pictures pictures)
{
    /// <summary>Seconds that it is seen, and until the same side has the next one.</summary>
    public const float Lasts = 0.65f;
    const float Pause = 0.9f;

    FigureRenderer? sufferer;
    Vector2 from;
    bool isHostile;
    int element;
    float began, age = Lasts + Pause;

    /// <summary>How far all that is smaller steps back behind it.</summary>
    public float Hush => sufferer == null ? 0f : Pose.Smooth(0f, 0.06f, age) * (1f - Pose.Smooth(0.6f * Lasts, 0.9f * Lasts, age));

    /// <summary>While one sees it, no shot leads the eye to anybody else.</summary>
    public bool LeavesRoomFor(FigureRenderer? shot) => age >= Lasts || !isHostile && (sufferer == null || sufferer == shot);

    /// <summary>While it does, nothing else strikes the enemies.</summary>
    public bool IsByFoe => isHostile && age < Lasts;

    /// <summary>Seconds since somebody was seen to suffer one.</summary>
    public float AgeOn(FigureRenderer one) => one == sufferer ? age : float.MaxValue;

    /// <summary>Whoever is struck looks there.</summary>
    public Vector2? StrikerOf(FigureRenderer one) => AgeOn(one) < Lasts + Pause ? from : null;

    /// <summary>
    /// Once for each picture, with the one whom the commander's shot strikes. Who leads the enemies, and a commander, may also be struck by others;
    /// as long as nobody leads them, it is whoever is shot.
    /// </summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, FigureRenderer? shot, int ofShots)
    {
        const float moment = 0.15f;
        age = seconds < began ? Lasts + Pause : seconds - began;
        var hasLeader = standing.Keys.Any(static renderer => renderer is FigureRenderer { Leads: true, Base: not "base.friend" });
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not Clip.Death, IsBroken: false } one && (one == shot || one.Blow is { Age: < moment })
                && (one.Leads ? one.Base != "base.friend" : one is { Base: "", Rim.W: > 0f } || one == shot && !hasLeader))
                Begin(one, one.Blow is { } blow && standing.TryGetValue(blow.By, out var by) ? by.Place : it.Place + Vector2.UnitY,
                    isByFoe: one != shot && one.Blow is { IsHostile: true }, one == shot ? ofShots : one.Blow?.Element ?? 0, seconds);
    }

    /// <summary>Whether it is time for it. A wall suffers without a burst.</summary>
    public bool Begin(FigureRenderer? on, Vector2 by, bool isByFoe, int element, float seconds)
    {
        if (age < Lasts + (isByFoe == isHostile ? Pause : 0f))
            return false;
        (sufferer, from, isHostile, this.element, began, age) = (on, by, isByFoe, element, seconds, 0f);
        return true;
    }

    /// <summary>How far it throws a leader back, in pixels.</summary>
    public Vector2 PushOn(FigureRenderer one, in StagePainter.Standing it) =>
        one.Leads && AgeOn(one) < Lasts && it.Place != from ? Vector2.Normalize(it.Place - from) * (0.12f * it.Height * MathF.Exp(-5f * age)) : default;

    /// <summary>Before somebody is drawn himself.</summary>
    public void DrawBehind(FigureRenderer one, in StagePainter.Standing it)
    {
        // A third more than what one sees of him.
        const float around = 1.33f / 2f;
        if (AgeOn(one) >= Lasts)
            return;
        var size = it.Size * around * (1f + 0.15f * MathF.Exp(-18f * age))
            * (1f - 0.5f * Pose.Smooth(Lasts * 0.7f, Lasts, age));
        Duel.DrawStar(pictures, it.Middle, size, began, AreaPainter.EdgeOf(isHostile), Throws.LookOf(element), it.Middle);
    }
}
