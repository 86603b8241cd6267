namespace Quillmark.Desktop;

/// <summary>
/// Fighters share a place where the battle's rules let them. On the picture they step aside from each other a little, so that one sees how
/// many they are.
/// </summary>
sealed class Crowds
{
    /// <summary>In figure heights: further away from its true place, a figure would miss its effects.</summary>
    const float Furthest = 0.42f;

    /// <summary>How much of two figures' widths is kept free between them.</summary>
    const float Room = 0.85f;

    /// <summary>The ground is seen from above at an angle: a step up the picture is a longer one.</summary>
    const float Foreshortening = 1.4f;

    readonly List<Renderer> who = [];

    /// <summary>Of those above, in the same order.</summary>
    readonly List<(Vector2 Place, float Width, float Height)> places = [];

    /// <summary>What each has stepped aside by, on the last picture and on this one.</summary>
    Dictionary<Renderer, Vector2> asides = [], next = [];
    float last;

    public void Spread(Dictionary<Renderer, StagePainter.Standing> standing, float seconds)
    {
        var speed = 1f - MathF.Exp(-9f * Math.Clamp(seconds - last, 0f, 0.1f));
        last = seconds;
        who.Clear();
        places.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer.CastsShadow && it.Figure.Text.Rig != "static")
            {
                who.Add(renderer);
                places.Add((it.Place, it.Figure.Text.Radius * 2f * it.Height, it.Height));
            }
        next.Clear();
        for (var i = 0; i < who.Count; i++)
        {
            var aside = asides.GetValueOrDefault(who[i]);
            var push = Vector2.Zero;
            for (var j = 0; j < who.Count; j++)
            {
                if (i == j)
                    continue;
                var way = places[i].Place + aside - places[j].Place - asides.GetValueOrDefault(who[j]);
                way.Y *= Foreshortening;
                var room = (places[i].Width + places[j].Width) / 2f * Room;
                var distance = way.Length();
                if (distance >= room)
                    continue;
                // Who stands exactly on another's place leaves it in a direction of his own.
                var direction = distance > 0.5f ? way / distance : new Vector2(MathF.Cos(i * 2.4f), MathF.Sin(i * 2.4f));
                // The larger one keeps his place.
                push += direction * (room - distance) * places[j].Height / (places[i].Height + places[j].Height);
            }
            push.Y /= Foreshortening;
            aside += (push - aside * 0.35f) * speed;
            var furthest = Furthest * places[i].Height;
            if (aside.Length() > furthest)
                aside *= furthest / aside.Length();
            if (aside.LengthSquared() > 0.01f)
                next[who[i]] = aside;
        }
        (asides, next) = (next, asides);
        foreach (var (renderer, aside) in asides)
            standing[renderer] = standing[renderer] with { Place = standing[renderer].Place + aside };
    }
}
