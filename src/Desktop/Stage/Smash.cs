namespace Quillmark.Desktop;

/// <summary>
/// What a boss eats stands before him until the player shoots at it: then it flies up into his face, and sticks there for a while. Nothing of it is left where it stood.
/// </summary>
sealed class Smash(Blows blows, Impact impact)
{
    /// <summary>What he has in his face.</summary>
    public const string Cream = "face.cream";

    /// <summary>Seconds until it is there, and until he has licked it off.</summary>
    const float Flight = 0.07f, Sticks = 2.2f;

    FigureRenderer? dish, eater;
    float thrown, now;

    /// <summary>Once for each picture, when one knows who is struck.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        now = seconds;
        if (dish != null && (now < thrown || now > thrown + Sticks))
            (dish, eater) = (null, null);
        foreach (var renderer in standing.Keys)
            // What has burst by itself has no golden line any more; what is eaten up is dressed as bones.
            if (renderer is FigureRenderer { Guest: { } guest } served && served != dish
                && (served is { Rim.W: 0f, Costume: null } || !impact.IsByFoe && impact.Shown?.On == guest))
            {
                (dish, eater, thrown) = (served, guest, now);
                // One sees whose shot it was.
                foreach (var (one, it) in standing)
                    if (one is FigureRenderer { Base: "", Rim.W: > 0f, IsRival: false } gunner && it.Figure.Text.Attack == "gun")
                        impact.Begin(guest, gunner, it.Place, isByFoe: false, gunner.Element, seconds, isDue: true);
            }
    }

    /// <summary>Somebody has it in his face.</summary>
    public bool IsSeen => eater != null && now >= thrown + Flight;

    /// <summary>It has left its place.</summary>
    public bool IsThrown(FigureRenderer one) => one == dish;

    public bool IsInFaceOf(FigureRenderer one) => one == eater && now >= thrown + Flight;

    /// <summary>In its place: first it flies, then its cream and crumbs fly off his face to all sides.</summary>
    public void Draw(in StagePainter.Standing cake, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float smaller = 0.5f;
        if (eater == null || !standing.TryGetValue(eater, out var it))
            return;
        var (face, flown) = (FaceOf(it), (now - thrown) / Flight);
        if (flown < 1f)
            SpriteBatch.Draw(cake.Sprite, Vector2.Lerp(cake.Place, face, flown), new Vector2(cake.Scale * (1f - smaller * flown)), 50f * flown, Vector4.One);
        else
            blows.DrawCream(face, it.Height * it.Figure.Text.Head, now - thrown - Flight);
    }

    static Vector2 FaceOf(in StagePainter.Standing it)
    {
        var (clip, phase, yaw) = it.Pose;
        return it.Cache == null ? it.Middle : it.Place + Vector2.Transform(
            it.Cache.PlaceOf(it.Figure, clip, phase, yaw, it.Figure.Parents[(int)Joint.Eyes], new Vector3(0f, 0.2f, 0.1f)) * it.Height, Matrix3x2.CreateRotation(it.Lean * Space.DegToRad));
    }
}
