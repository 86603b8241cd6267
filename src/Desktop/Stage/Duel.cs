namespace Quillmark.Desktop;

/// <summary>
/// The two who lead two teams, as a poster shows them: whatever one of them does is meant for the other, who staggers, and where they meet
/// light bursts behind them.
/// </summary>
sealed class Duel(Pictures pictures)
{
    const int Spikes = 15;

    /// <summary>Seconds that the light lasts, and from one to the next: it marks blows, and never flickers.</summary>
    const float Flash = 0.4f, Pause = 0.65f;

    FigureRenderer? hero, rival, striker;
    float began, age;

    /// <summary>The light bursts behind him and whoever stands farther in front; only a giant is behind it.</summary>
    public FigureRenderer? FirstInLight { get; private set; }

    public FigureRenderer? OtherOf(FigureRenderer one) => one == hero ? rival : one == rival ? hero : null;

    /// <summary>Once for each picture.</summary>
    public void Follow(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        (hero, rival, FirstInLight) = (null, null, null);
        foreach (var renderer in standing.Keys)
            if (renderer is FigureRenderer { Leads: true, Base: not "", Clip: not Clip.Death } leader)
                (hero, rival) = leader.Base == "base.friend" ? (leader, rival) : (hero, leader);
        Lunge(standing);
        if (hero == null || rival == null)
            return;
        if (seconds < began || seconds > began + Pause)
            foreach (var one in (ReadOnlySpan<FigureRenderer>)[hero, rival])
                if (Strikes(one))
                    (striker, began) = (one, seconds);
        age = seconds - began;
        if (age >= Flash || OtherOf(striker!) == null)
            return;
        var back = rival.IsGiant ? standing[rival].Place.Y : MathF.Min(standing[hero].Place.Y, standing[rival].Place.Y) - 1f;
        var nearest = float.MaxValue;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "" } one && it.Place.Y > back && it.Place.Y < nearest)
                (FirstInLight, nearest) = (one, it.Place.Y);
    }

    /// <summary>Now, or in a moment.</summary>
    static bool Strikes(FigureRenderer one) =>
        one.Clip is Clip.Attack or Clip.Shoot or Clip.Cast && one.Phase - one.Clip.Strike() is > -0.12f and < 0.25f;

    /// <summary>Who strikes throws himself forward, and of two who lead, the other one staggers back. What goes on four legs doesn't lean far.</summary>
    void Lunge(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float onFour = 0.3f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death } one && it.Figure.Text.Rig != "static" && !one.IsGiant)
            {
                var (step, lean) = Pose.Lunge(one.Clip, one.Phase);
                if (OtherOf(one) is { } other)
                {
                    // As large as they are, a whole step would hide the other one's face.
                    var (back, under) = Pose.Stagger(other.Clip, other.Phase);
                    (step, lean) = (step * 0.3f + back, lean + under);
                }
                var share = (it.Figure.Text.Rig == "human" ? 1f : onFour) * one.Side;
                standing[renderer] = it with { Place = it.Place + new Vector2(step * share * it.Height, 0f), Lean = lean * share };
            }
    }

    /// <summary>The blow that one sees, as comics draw it: a star in the colours of whoever strikes and of what he strikes with.</summary>
    public void DrawFlash(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        var (own, others, isGiant) = (standing[hero!], standing[rival!], rival!.IsGiant);
        var middle = isGiant ? own.Place + new Vector2(0.55f, -0.7f) * own.Height
            : (own.Place + others.Place) / 2f - new Vector2(0f, (own.Height + others.Height) * 0.27f);
        var (size, turn) = (own.Height * (isGiant ? 0.65f : 0.9f) * (1f - 0.7f * Pose.Smooth(Flash * 0.4f, Flash, age)), began);
        DrawStar(pictures, middle, size, turn, AreaPainter.EdgeOf(striker == rival), Throws.LightOf(striker!.Casting));
    }

    /// <summary>In the colour of a side, filled with light.</summary>
    public static void DrawStar(Pictures pictures, Vector2 middle, float size, float turn, Vector4 side, Vector4 light)
    {
        var white = StagePainter.Inner(pictures.Get("white"));
        DrawStar(white, middle, size * 1.06f + 3f, turn, StagePainter.Ink);
        DrawStar(white, middle, size, turn, side);
        DrawStar(white, middle, size * 0.84f, turn, light);
        DrawStar(white, middle, size * 0.5f, turn, Vector4.One);
    }

    /// <summary>On the side that he turns to the other one: whatever strikes him there leaves his face free.</summary>
    public static Vector2 FrontOf(FigureRenderer one, in StagePainter.Standing it) =>
        it.Place + new Vector2(0.3f * one.Side, -0.45f) * it.Height;

    static void DrawStar(in Sprite white, Vector2 middle, float size, float turn, Vector4 colour)
    {
        for (var i = 0; i < Spikes; i++)
        {
            var tip = On(i, 0.65f + 0.35f * Noise.At(i, 3, 7));
            Vector2 left = On(i - 0.5f, 0.42f), right = On(i + 0.5f, 0.42f);
            SpriteBatch.Quad(white, middle, left, tip, right, colour, Paint.Silhouette);
        }

        Vector2 On(float spike, float far)
        {
            var (sin, cos) = MathF.SinCos(spike / Spikes * MathF.Tau + turn);
            return middle + new Vector2(cos, sin) * (size * far);
        }
    }
}
