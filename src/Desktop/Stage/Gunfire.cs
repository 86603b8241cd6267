namespace Quillmark.Desktop;

/// <summary>
/// What leaves the commander's gun leads the eye: a line from its muzzle to the shot, and a star of light on whom it strikes. One of each at a
/// time, however fast he shoots.
/// </summary>
sealed class Gunfire(Pictures pictures, Throws throws)
{
    /// <summary>Seconds that a line stays longer than its shot, that a star is seen, and from one star to the next.</summary>
    const float Stays = 0.2f, Flash = 0.28f, Pause = 0.5f;

    /// <summary>Where it was last, and for how many seconds it has been gone.</summary>
    record struct Shot(FigureRenderer Gunner, Vector2 Place, float Width, float Age, float Unseen);

    readonly Dictionary<ParticleSystem, Shot> shots = [];

    /// <summary>The newest of each gun.</summary>
    readonly Dictionary<FigureRenderer, Shot> lines = [];
    FigureRenderer? struck;
    Vector2 strike;
    float last, struckAt;

    /// <summary>Raised beside the head.</summary>
    public static Vector2 Muzzle(in StagePainter.Standing it, float side) => it.Place + new Vector2(0.62f * side, -1f) * it.Height;

    /// <summary>Somewhere on its way.</summary>
    public void Follow(ParticleSystem shot, Vector2 place, float width) => shots[shot] = new Shot(shot.Gunner!, place, width, shot.Age, Unseen: 0f);

    public void Draw(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        var passed = Math.Clamp(seconds - last, 0.001f, 0.25f);
        last = seconds;
        lines.Clear();
        foreach (var (system, shot) in shots)
        {
            if (shot.Unseen > 0f && (seconds < struckAt || seconds > struckAt + Pause) && shot.Unseen <= passed)
                Strike(shot, standing, seconds);
            if (shot.Unseen > Stays || !standing.ContainsKey(shot.Gunner))
                shots.Remove(system);
            else
                shots[system] = shot with { Age = shot.Age + passed, Unseen = shot.Unseen + passed };
            if (!lines.TryGetValue(shot.Gunner, out var line) || shot.Age < line.Age)
                lines[shot.Gunner] = shot;
        }
        foreach (var (gunner, line) in lines)
            if (standing.TryGetValue(gunner, out var it))
                DrawLine(line, Muzzle(it, gunner.Side), standing);
        if (struck != null && seconds - struckAt is >= 0f and < Flash and var age && standing.TryGetValue(struck, out var target))
            Duel.DrawStar(pictures, target.Place + strike * target.Height,
                Math.Clamp(target.Height * 0.3f, Screen.Height * 0.025f, Screen.Height * 0.06f) * (1f - 0.6f * Pose.Smooth(Flash * 0.4f, Flash, age)), struckAt,
                AreaPainter.EdgeOf(isHostile: struck.Base == "base.friend"), Throws.LightOf(0));
    }

    /// <summary>If that isn't too far, from the gun to where its shot is.</summary>
    void DrawLine(in Shot line, Vector2 muzzle, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        const float longest = 0.36f;
        if (line.Unseen > Stays || line.Unseen == 0f && FoeAhead(line, muzzle, standing) == null)
            return;
        var (way, width) = (line.Place - muzzle, line.Width * (1f - line.Unseen / Stays));
        var from = line.Place - way * MathF.Min(1f, longest * Screen.Height / MathF.Max(1f, way.Length()));
        throws.DrawComet([from, Vector2.Lerp(from, line.Place, 0.9f), line.Place], width);
    }

    /// <summary>On the chest of whoever was there; on a giant's belly, so that his face is free.</summary>
    void Strike(in Shot shot, Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        var nearest = float.MaxValue;
        foreach (var (renderer, it) in standing)
            if (IsFoe(renderer, shot.Gunner) && Vector2.Distance(Chest(it), shot.Place) / it.Height is var far && far < MathF.Min(1.2f, nearest))
                (struck, nearest, struckAt, strike) = ((FigureRenderer)renderer, far, seconds, new Vector2(0f, renderer is FigureRenderer { Leads: true } or FigureRenderer { Base: "" } ? -0.15f : -0.4f));
    }

    /// <summary>A line that ends nowhere would lead the eye there.</summary>
    static Renderer? FoeAhead(in Shot shot, Vector2 muzzle, Dictionary<Renderer, StagePainter.Standing> standing)
    {
        var ahead = Vector2.Normalize(shot.Place - muzzle);
        foreach (var (renderer, it) in standing)
            if (IsFoe(renderer, shot.Gunner) && Chest(it) - shot.Place is var way && Vector2.Dot(way, ahead) > -it.Height
                && MathF.Abs(way.X * ahead.Y - way.Y * ahead.X) < 0.8f * it.Height)
                return renderer;
        return null;
    }

    static bool IsFoe(Renderer renderer, FigureRenderer gunner) =>
        renderer is FigureRenderer { Rim.W: > 0f, Clip: not Clip.Death, IsBroken: false } other && other.Rim != gunner.Rim;

    static Vector2 Chest(in StagePainter.Standing it) => it.Place - new Vector2(0f, it.Height * 0.45f);
}
