namespace Quillmark.Desktop;

/// <summary>
/// A commander's burst is golden fire: it flares up behind him and out of his gun, burns there as long as it lasts, flies one ball after the other to whom he
/// shoots at, and goes out in smoke.
/// </summary>
sealed class Fury(Blows blows)
{
    public const string Matter = "fury";

    /// <summary>Seconds of its beginning, and of its smoke.</summary>
    const float Flares = 0.5f, Smokes = 0.8f;

    /// <summary>Shots that one sees leave the gun in a second, and how many of them are on their way.</summary>
    const float Pace = 6f;
    const int Flying = 3;

    /// <summary>How far the last shot still pushes him back, from 1 to 0.</summary>
    public static float Kick(float seconds) => 1f - Pose.Smooth(0f, 1f, seconds * Pace % 1f);

    /// <summary>Before he is drawn himself: he hides the midst of it.</summary>
    public void DrawBehind(FigureRenderer gunner, in StagePainter.Standing it, float seconds)
    {
        const float high = 1.65f, more = 0.5f, low = 0.1f, flickers = 9f, round = 0.75f;
        if (gunner.Fury is not (true, var age))
            return;
        if (age < Flares)
            blows.DrawStruck(it.Middle, new Vector2(round * it.Tall), Matter, age);
        // Two fires whose tongues lick to and fro.
        var size = it.Tall * (high + more * MathF.Exp(-6f * age)) * Pose.Smooth(0f, 0.08f, age);
        var foot = it.Middle + new Vector2(0f, low * it.Tall);
        var lick = (int)(seconds * flickers) % 2 == 0 ? 1f : -1f;
        blows.DrawFlash(foot, foot + new Vector2(0.12f * lick, -1f), size * (1f + 0.05f * lick), Matter);
    }

    /// <summary>At his muzzle, before everybody.</summary>
    public void DrawBefore(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        const float first = 0.16f, each = 0.1f, cloud = 0.075f, rises = 0.1f, aside = 0.025f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Fury: var (burns, age) } gunner && it.Figure.Text.Attack == "gun")
            {
                if (burns)
                    blows.DrawFlash(it.Muzzle, it.Muzzle + it.Barrel.Ahead, Screen.Height * (each * Kick(seconds) + first * MathF.Exp(-8f * age)), Matter);
                // A rival's smoke has its own sign.
                else if (age < Smokes && !gunner.IsRival)
                    for (var i = 0; i < 3; i++)
                        // Each a little higher than the one before, and gone sooner.
                        blows.DrawSmoke(it.Muzzle + new Vector2(i % 2 == 0 ? aside : -aside, -rises * (i + 1) * age / Smokes) * Screen.Height,
                            cloud * Screen.Height * (1f - 0.2f * i) * (1f - Pose.Smooth(0.25f * Smokes, (1f - 0.15f * i) * Smokes, age)));
            }
    }

    /// <summary>One ball after the other, up to where they strike.</summary>
    public void DrawVolley(Vector2 from, Vector2 to, float seconds)
    {
        const float length = 0.085f, near = 0.1f, spark = 0.05f;
        var way = to - from;
        for (var i = 0; i < Flying; i++)
            if ((seconds * Pace + i) % Flying / Flying is > near and var share)
                blows.DrawBall(from + way * share, way, length * Screen.Height, Matter);
        blows.DrawHit(to, spark * Screen.Height * Kick(seconds), Matter, 0f);
    }
}
