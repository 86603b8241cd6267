namespace Quillmark.Desktop;

/// <summary>
/// Fighters share a place where the battle's rules let them. On the picture they step aside from each other a little, so that one sees how
/// many they are.
/// </summary>
sealed class Crowds
{
    /// <summary>In figure heights: further away from its true place, a figure would stand outside of what hits it.</summary>
    const float Furthest = 1.7f;

    /// <summary>How much of two figures' widths is kept free between them.</summary>
    const float Room = 1.6f;

    /// <summary>Two sides part into two fronts, the own one below.</summary>
    const float Front = 2f;

    /// <summary>The ground is seen from above at an angle: a step up the picture is a longer one.</summary>
    const float Foreshortening = 1.4f;

    readonly List<(Renderer Who, Vector2 Aside, Vector2 Place, float Width, float Height)> crowd = [];

    /// <summary>Who has stepped how far from his true place.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];
    float last;

    public Vector2 AsideOf(Renderer who) => asides.GetValueOrDefault(who);

    public void Spread(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        var speed = 1f - MathF.Exp(-9f * Math.Clamp(seconds - last, 0f, 0.1f));
        last = seconds;
        crowd.Clear();
        foreach (var (renderer, it) in standing)
            if (StagePainter.Stands(renderer) && it.Figure.Text.Rig != "static")
            {
                var aside = asides.GetValueOrDefault(renderer);
                crowd.Add((renderer, aside, it.Place + aside, it.Figure.Text.Radius * 2f * it.Height, it.Height));
            }
        asides.Clear();
        for (var i = 0; i < crowd.Count; i++)
        {
            var (who, aside, place, width, height) = crowd[i];
            var push = Vector2.Zero;
            for (var j = 0; j < crowd.Count; j++)
            {
                if (i == j)
                    continue;
                var other = crowd[j];
                var way = place - other.Place;
                way.Y *= Foreshortening;
                var room = (width + other.Width) / 2f * Room;
                var distance = way.Length();
                if (distance >= room)
                    continue;
                // Who stands exactly on another's place leaves it in a direction of his own.
                var direction = distance > 0.5f ? way / distance : new Vector2(MathF.Cos(i * 2.4f), MathF.Sin(i * 2.4f));
                if (SideOf(who) is var side && side != SideOf(other.Who))
                    direction.Y += side * Front;
                // The larger one keeps his place.
                push += direction * (room - distance) * other.Height / (height + other.Height);
            }
            push.Y /= Foreshortening;
            aside += (push - aside * 0.35f) * speed;
            var furthest = Furthest * height;
            if (aside.Length() > furthest)
                aside *= furthest / aside.Length();
            if (aside.LengthSquared() <= 0.01f)
                continue;
            asides[who] = aside;
            standing[who] = standing[who] with { Place = standing[who].Place + aside };
        }
    }

    static float SideOf(Renderer who) => who is FigureRenderer { Base: "base.friend" } ? 1f : -1f;
}
