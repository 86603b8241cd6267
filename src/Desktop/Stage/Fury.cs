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

    /// <summary>Shots that one sees leave the gun in a second, and how far one is behind the other at least, in heights of the picture.</summary>
    const float Pace = 6f, Apart = 0.2f;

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

    /// <summary>At his muzzle, before everybody; but one sees that it comes out of a gun, and no smoke lies before a great blow.</summary>
    public void DrawBefore(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, bool isBlow)
    {
        const float first = 0.08f, each = 0.03f, inside = 0.17f, cloud = 0.075f, rises = 0.1f, aside = 0.025f;
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Fury: var (burns, age) } gunner && it.Figure.Text.Attack == "gun")
            {
                if (burns && Screen.Height * (each * (1f + Kick(seconds)) + first * MathF.Exp(-8f * age)) is var size)
                    blows.DrawFlash(it.Muzzle + it.Barrel.Ahead * (inside * size), it.Muzzle + it.Barrel.Ahead * size, size, Matter);
                // A rival's smoke has its own sign.
                else if (age < Smokes && !gunner.IsRival && !isBlow)
                    for (var i = 0; i < 3; i++)
                        // Each a little higher than the one before, and gone sooner.
                        blows.DrawSmoke(it.Muzzle + new Vector2(i % 2 == 0 ? aside : -aside, -rises * (i + 1) * age / Smokes) * Screen.Height,
                            cloud * Screen.Height * (1f - 0.2f * i) * (1f - Pose.Smooth(0.25f * Smokes, (1f - 0.15f * i) * Smokes, age)));
            }
    }

    /// <summary>Three balls at once, and the next three behind them, up to where they strike; between them one sees the field. They grow out of the muzzle.</summary>
    public void DrawVolley(Vector2 from, Vector2 to, float seconds)
    {
        const float length = 0.1f, spark = 0.045f;
        var way = to - from;
        var far = way.Length();
        var flying = Math.Max(1, (int)(far / (Apart * Screen.Height)));
        for (var i = 0; i < flying; i++)
        {
            var share = (seconds * Pace + i) % flying / flying;
            blows.DrawBall(from + way * share, way, MathF.Min(length * Screen.Height, share * far), Matter);
        }
        blows.DrawHit(to, spark * Screen.Height * Kick(seconds), Matter, 0f);
    }
}
