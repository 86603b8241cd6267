namespace Quillmark.Desktop;

/// <summary>
/// The two who lead two teams, as a poster shows them: whatever one of them does strikes the other, who reels. For that moment both are held, and
/// a star bursts on the body that is struck.
/// </summary>
sealed class Duel(Pictures pictures)
{
    /// <summary>Seconds that the star lasts, that both are held, and from one star to the next: it marks blows, and never flickers.</summary>
    const float Flash = 0.36f, Held = 0.3f, Pause = 0.5f;

    FigureRenderer? hero, rival, striker;
    Clip blow;
    float began, age = Flash;

    /// <summary>Of a blow that is seen now, who stands before all others: he who strikes, but never a giant.</summary>
    public FigureRenderer? InFront => Striker is { IsGiant: true } giant ? OtherOf(giant) : Striker;

    /// <summary>The star lies between both, or on the one whom a giant strikes.</summary>
    public bool IsStarNext(FigureRenderer one, bool isDrawn) => one == InFront && isDrawn == (one != Striker);

    FigureRenderer? Striker => age < Flash && striker != null && OtherOf(striker) != null ? striker : null;

    public FigureRenderer? OtherOf(FigureRenderer one) => one == hero ? rival : one == rival ? hero : null;

    /// <summary>As in a comic, the blow and whom it throws back are seen longer than they last.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, Clip clip, float phase) =>
        age >= Held || Striker is not { } by || clip == Clip.Death ? (clip, phase)
        : one == by ? (blow, blow.Strike() + 0.05f) : one == OtherOf(by) ? (Clip.Hit, 0.2f * age / Held) : (clip, phase);

    /// <summary>Once for each picture.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        (hero, rival) = (null, null);
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer { Leads: true, Base: not "", Clip: not Clip.Death } leader)
                (hero, rival) = leader.Base == "base.friend" ? (leader, rival) : (hero, leader);
        if (hero != null && rival != null && (seconds < began || seconds > began + Pause))
            foreach (var one in (ReadOnlySpan<FigureRenderer>)[hero, rival])
                if (Strikes(one))
                    (striker, blow, began) = (one, one.Clip, seconds);
        age = seconds - began;
        Lunge(standing);
    }

    /// <summary>Now, or in a moment.</summary>
    static bool Strikes(FigureRenderer one) =>
        one.Clip is Clip.Attack or Clip.Shoot or Clip.Cast && one.Phase - one.Clip.Strike() is > -0.12f and < 0.25f;

    /// <summary>
    /// Who strikes throws himself forward; of the two who lead so far that his weapon reaches the other one, who is thrown back. What goes on four
    /// legs doesn't lean far.
    /// </summary>
    void Lunge(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float onFour = 0.3f, weapon = 0.8f, thrown = 0.03f, reeling = 8f;
        var (by, force) = (Striker, 1f - Pose.Smooth(Held, Flash, age));
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death } one && it.Figure.Text.Rig != "static" && !one.IsGiant)
            {
                var (step, lean) = Pose.Lunge(one.Clip, one.Phase);
                if (OtherOf(one) is { } other)
                {
                    var way = MathF.Abs(standing[other].Place.X - it.Place.X) / it.Height;
                    step = one == by && blow == Clip.Attack ? Math.Clamp(way - weapon, 0f, 0.35f) * force : other == by ? -thrown * force : 0f;
                    lean = other == by ? -reeling * force : lean;
                }
                var share = (it.Figure.Text.Rig == "human" ? 1f : onFour) * one.Side;
                standing[renderer] = it with { Place = it.Place + new Vector2(step * share * it.Height, 0f), Lean = lean * share };
            }
    }

    /// <summary>
    /// On the body that is struck, in the colour of whoever strikes and in the shape and light of his element. What comes from afar has a shaft
    /// from his hand to there.
    /// </summary>
    public void DrawFlash(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        var (by, struck) = (Striker!, OtherOf(Striker!)!);
        var (from, place) = (FrontOf(by, standing[by]), FrontOf(struck, standing[struck]));
        var isShot = blow != Clip.Attack;
        var size = MathF.Min(standing[by].Height, standing[struck].Height) * (isShot ? 0.36f : 0.32f) * (1f - 0.6f * Pose.Smooth(Held, Flash, age));
        DrawStar(pictures, place, size, began, AreaPainter.EdgeOf(by == rival), Throws.LookOf(by.Element), isShot ? from : place);
    }

    /// <summary>On the side that he turns to the other one: whatever strikes him there leaves his face free.</summary>
    public static Vector2 FrontOf(FigureRenderer one, in StagePainter.Standing it) =>
        it.Place + new Vector2(0.3f * one.Side, -0.3f) * it.Height;

    /// <summary>Ink, the colour of a side, the light of an element, and white; with a shaft from where it comes.</summary>
    public static void DrawStar(Pictures pictures, Vector2 middle, float size, float turn, Vector4 side, Throws.Look look, Vector2 from)
    {
        var white = StagePainter.Inner(pictures.Get("white"));
        Draw(size * 1.08f + 3f, StagePainter.Ink);
        Draw(size, side);
        Draw(size * 0.82f, look.Light);
        Draw(size * 0.36f, Vector4.One);

        void Draw(float size, Vector4 colour)
        {
            if (from != middle)
            {
                var way = Vector2.Normalize(middle - from) * (size * 0.3f);
                var half = new Vector2(-way.Y, way.X);
                SpriteBatch.Wedge(white, (from, default), (middle - half, default), (middle + half, default), colour, Paint.Silhouette);
            }
            for (var i = 0; i < look.Spikes; i++)
                SpriteBatch.Quad(white, middle, On(i - 0.5f, look.Depth), On(i, 0.7f + 0.3f * Noise.At(i, 3, 7)), On(i + 0.5f, look.Depth), colour,
                    Paint.Silhouette);

            Vector2 On(float spike, float far)
            {
                var (sin, cos) = MathF.SinCos(spike / look.Spikes * MathF.Tau + turn);
                return middle + new Vector2(cos, sin) * (size * far);
            }
        }
    }
}
