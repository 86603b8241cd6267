namespace Quillmark.Desktop;

/// <summary>
/// Those behind the two who lead. Nothing strikes them, so that one looks at the leaders: in turn each leaps and swings at the other team, in his own
/// way, or urges the others on with his weapon in the air. At a giant all of them shoot, or throw their magic. No two neighbours do the same at the same time.
/// </summary>
sealed class Melee(Blows blows)
{
    /// <summary>Seconds of a blow and of what follows it; and how far the next place is ahead, as a share of it.</summary>
    const float Turn = 1.3f, Ahead = 0.62f;

    /// <summary>When a blow is at its end, and when he steps back, as shares of a turn.</summary>
    const float Lands = 0.24f, Over = 0.84f;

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
        var beat = time / Turn + number * Ahead;
        var isHis = (int)beat % 2 == 0 == (one.Base == "base.friend");
        // Whoever stands dazed by some magic would look as if the fight were no matter of his.
        var act = clip is Clip.Death or Clip.Win ? new Act(clip, phase)
            : isWaiting ? new Act(Clip.Guard, beat % 1f)
            : giant != null && one.Base == "base.friend" ? Shoot(number, beat % 1f)
            : isHis ? Strike(figure, number + (int)beat / 2, beat % 1f) : new Act(Clip.Defy, beat % 1f, High: 0.12f * MathF.Sin(MathF.PI * (beat % 1f)));
        acts[one] = act;
        return (act.Clip, act.Phase);
    }

    /// <summary>
    /// From above, as he stands behind him: one out of a leap, the next one on his feet. But for a moment in which he winds up, his weapon points at him.
    /// </summary>
    static Act Shoot(int number, float u) => new(number % 3 == 1 ? Clip.Cleave : Clip.Reach, Pose.Keys(u, 0f, 0.42f, 0.12f, 0.24f, Lands, 0.5f, 1f, 0.42f), Lean: 9f)
    {
        Flown = Math.Clamp((u - Lands) / Flight, 0f, 1f),
    };

    /// <summary>Straight ahead, out of the air or in a turn: never up, where the next one's face is.</summary>
    static Act Strike(Figure figure, int blow, float u)
    {
        var clip = (blow % 3) switch { 0 => Clip.Reach, 1 => Clip.Cleave, _ => Clip.Spin };
        return figure.Text.Attack == "shoot" ? new(Clip.Shoot, Pose.Keys(u, 0f, 0.3f, 0.1f, 0.46f, 0.7f, 0.48f, 0.75f, 0.56f, 1f, 0.6f))
            : new(clip, Pose.Keys(u, 0f, 0.2f, Lands - 0.08f, 0.22f, Lands, 0.5f, Over, 0.6f, 1f, 1f),
                High: 0.1f * MathF.Sin(MathF.PI * Math.Clamp((u - 0.1f) / 0.6f, 0f, 1f)));
    }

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
