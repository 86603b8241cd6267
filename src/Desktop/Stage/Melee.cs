namespace Quillmark.Desktop;

/// <summary>
/// Those behind the two who lead. Nothing strikes them, so that one looks at the leaders: in turn each raises his weapon, and leaps with it at whoever leads the
/// other team. At a giant all of them shoot, or throw their magic, too. No two neighbours do the same at the same time.
/// </summary>
sealed class Melee(Blows blows)
{
    /// <summary>Seconds of a blow and of what follows it.</summary>
    const float Turn = 1.3f;

    /// <summary>When a blow is at its end, and when he raises his weapon again, as shares of a turn: somebody always strikes.</summary>
    const float Lands = 0.46f, Over = 0.96f;

    /// <summary>So short is the way between both that one never sees his weapon point at the one beside him.</summary>
    const float Swing = 0.02f;

    /// <summary>So much of it a shot flies: one sees few at once.</summary>
    const float Flight = 0.4f;

    /// <summary>What somebody does, how far he leans to his enemy, in degrees, and how far he is off the ground, in heights.</summary>
    readonly record struct Act(Clip Clip, float Phase, float Lean = 0f, float High = 0f)
    {
        /// <summary>How far his shot has flown, from 0 to 1.</summary>
        public float Flown { get; init; }
    }

    readonly Dictionary<FigureRenderer, Act> acts = [];
    float time, last;
    bool isWaiting;

    /// <summary>Against whom all of the player's fight.</summary>
    StagePainter.Standing? giant;

    public Figure? Giant => giant?.Figure;

    /// <summary>Once for each picture. However fast a battle runs, one sees the blows. Before it begins nobody strikes.</summary>
    public void Follow(float seconds, bool isWaiting)
    {
        this.isWaiting = isWaiting;
        time += Math.Clamp(seconds - last, 0f, 0.25f) / MathF.Max(1f, Clock.Scale);
        last = seconds;
        acts.Clear();
    }

    /// <summary>What one sees of him, who has the place of that number.</summary>
    public (Clip Clip, float Phase) Hold(FigureRenderer one, Figure figure, int number, Clip clip, float phase)
    {
        var isFriend = one.Base == "base.friend";
        // Weapons of neighbours don't meet.
        var beat = time / Turn + (giant != null ? number / 3f : number / 2f + (isFriend ? 0f : 0.5f));
        // Whoever stands dazed by some magic would look as if the fight were no matter of his.
        var act = clip is Clip.Death or Clip.Win ? new Act(clip, phase)
            : isWaiting ? new Act(Clip.Guard, beat % 1f)
            : Strike(figure, number, beat % 1f) with { Flown = giant != null && isFriend ? Math.Clamp((beat % 1f - Lands) / Flight, 0f, 1f) : 0f };
        acts[one] = act;
        return (act.Clip, act.Phase);
    }

    /// <summary>
    /// From above, as he stands behind him: his weapon is over his head, or points down at whom all of them fight; never at the one beside him. An archer
    /// aims all the time. Each leans in his own way.
    /// </summary>
    static Act Strike(Figure figure, int number, float u) => figure.Text.Attack == "shoot"
        ? new(Clip.Plunge, Pose.Keys(u, 0f, 0.3f, Lands, 0.5f, Over, 0.5f, 1f, 0.3f))
        : new(Clip.Plunge, Pose.Keys(u, 0f, 0.2f, Lands - Swing, 0.2f, Lands, 0.5f, Over, 0.5f, Over + Swing, 0.2f, 1f, 0.2f), Lean: number % 2 == 0 ? 5f : -5f,
            High: 0.12f * MathF.Sin(MathF.PI * Math.Clamp((u - Lands + 0.2f) / 0.6f, 0f, 1f)));

    /// <summary>As long as one sees all of them, the picture's edge cuts nobody.</summary>
    public void Move(Dictionary<Renderer, StagePainter.Standing> standing, bool areWhole)
    {
        giant = null;
        foreach (var (one, it) in standing)
            if (one is FigureRenderer { IsGiant: true, Clip: not Clip.Death })
                giant = it;
        foreach (var (one, act) in acts)
            if (standing.TryGetValue(one, out var it))
            {
                var moved = it with
                {
                    Place = it.Place + new Vector2(0f, -act.High * it.Height), Air = act.High * it.Height, Lean = act.Lean * one.Side,
                };
                var (sin, cos) = MathF.SinCos(moved.Lean * Space.DegToRad);
                var half = MathF.Min(Screen.Width, (it.Sprite.Width * cos + it.Sprite.Height * MathF.Abs(sin)) * it.Scale) / 2f;
                var aside = areWhole ? Math.Clamp(moved.Middle.X, half, Screen.Width - half) - moved.Middle.X : 0f;
                standing[one] = moved with { Place = moved.Place + new Vector2(aside, 0f) };
            }
    }

    /// <summary>
    /// What he shoots at a giant: a thin trail joins it to his weapon, and it ends on the edge that is turned to him. While a leader's blow lies on the
    /// giant, one sees nothing else there.
    /// </summary>
    public void Draw(FigureRenderer one, in StagePainter.Standing it, float hush)
    {
        const float shot = 0.22f, edge = 0.42f, held = 0.6f;
        if (giant is not { } struck || hush == 1f || !acts.TryGetValue(one, out var act) || act.Flown is 0f or 1f)
            return;
        var way = Vector2.Normalize(struck.Middle - it.Middle);
        var (from, to) = (it.Middle + way * (held * it.Height), struck.Middle - way * (edge * struck.Tall));
        blows.DrawTail(from, Vector2.Lerp(from, to, act.Flown), shot * it.Height * (1f - hush), Throws.LookOf(one.Element).Matter);
    }
}
