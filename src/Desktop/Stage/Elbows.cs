namespace Quillmark.Desktop;

/// <summary>
/// The rules let fighters stand in each other's arms. On a field of two teams each is drawn with a little room for his elbows: never farther from his true
/// place than half of his own height.
/// </summary>
sealed class Elbows
{
    /// <summary>In heights: how much room each wants to both sides, and how far he steps at most. Along the field one needs less, as one sees over the others' heads.</summary>
    const float Room = 0.95f, Farthest = 0.5f, Along = 1.45f;
    const int Passes = 6;

    /// <summary>A giant steps no farther than a hero of so many units.</summary>
    const float Tallest = 3.6f;

    /// <summary>In units of the field.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];
    readonly List<(FigureRenderer Who, Vector2 True, Vector2 Place, float Height)> all = [];
    float last;

    public Vector2 AsideOf(Renderer who) => asides.GetValueOrDefault(who);

    /// <summary>Once for each picture. They walk there, and come to rest.</summary>
    public void Part(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float unit)
    {
        const float haste = 5f;
        var speed = 1f - MathF.Exp(-haste * Math.Clamp(seconds - last, 0f, 0.25f));
        last = seconds;
        all.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death, IsCopy: false } who)
                all.Add((who, it.Place, it.Place + AsideOf(who) * unit, it.Tall));
        for (var pass = 0; pass < Passes; pass++)
            for (var i = 0; i < all.Count; i++)
                for (var j = 0; j < i; j++)
                {
                    var (one, other) = (all[i], all[j]);
                    var way = (one.Place - other.Place) * new Vector2(1f, Along);
                    var wanted = Room * (one.Height + other.Height) / 2f;
                    if (way.Length() is var far && far >= wanted)
                        continue;
                    way = far < 1f ? new Vector2(i % 2 == 0 ? 1f : -1f, 0f) : way / far;
                    var step = way * ((wanted - far) / 4f) / new Vector2(1f, Along);
                    all[i] = one with { Place = Keep(one.True, one.Place + step, one.Height) };
                    all[j] = other with { Place = Keep(other.True, other.Place - step, other.Height) };
                }
        foreach (var (who, there, place, _) in all)
            asides[who] = Vector2.Lerp(AsideOf(who), (place - there) / unit, speed);
        foreach (var who in asides.Keys)
            if (!standing.TryGetValue(who, out var it))
                asides.Remove(who);
            else
                standing[who] = it with { Place = it.Place + asides[who] * unit };

        Vector2 Keep(Vector2 there, Vector2 place, float height)
        {
            var (way, most) = (place - there, Farthest * MathF.Min(height, Tallest * unit));
            return way.Length() is var far && far > most ? there + way * (most / far) : place;
        }
    }
}
