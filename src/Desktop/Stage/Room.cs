namespace Quillmark.Desktop;

/// <summary>
/// Makes room between figures on the screen. The rules let fighters stand in the same place; those that may be moved are drawn beside each
/// other, as near to their true places as possible.
/// </summary>
sealed class Room
{
    const int Passes = 6;

    /// <summary>Factor for distances along the field, where figures need less room: those behind are seen over the others' heads.</summary>
    const float Along = 1.45f;

    readonly List<(Shown Who, Vector2 Reach, Vector2 Place)> all = [];
    float last, wanted;

    /// <summary>
    /// Moves the figures apart; called once per frame. ReachOf returns how far a figure may be moved, in pixels sideways and up or down, or
    /// null if it needs no room. Wanted is the distance between figures, in their heights.
    /// </summary>
    public void Make(View view, Cast cast, Func<Shown, Vector2?> reachOf, float wanted)
    {
        const float haste = 5f, stays = 0.94f;
        var speed = 1f - MathF.Exp(-haste * Math.Clamp(view.Seconds - last, 0f, 0.25f));
        (last, this.wanted) = (view.Seconds, wanted);
        all.Clear();
        foreach (var one in cast.All)
            if (reachOf(one) is { } reach)
                all.Add((one, reach, one.True + Vector2.Clamp(one.Aside * (stays * view.Unit), -reach, reach)));
        for (var pass = 0; pass < Passes; pass++)
            for (var i = 0; i < all.Count; i++)
                for (var j = 0; j < i; j++)
                    if (all[i].Reach != default || all[j].Reach != default)
                        Separate(i, j);
        foreach (var (who, reach, place) in all)
        {
            who.Aside = reach == default ? default : Vector2.Lerp(who.Aside, (place - who.True) / view.Unit, speed);
            who.Place = who.True + who.Aside * view.Unit;
        }
    }

    /// <summary>Moves two figures apart. The one with the longer reach is moved farther.</summary>
    void Separate(int i, int j)
    {
        var (one, other) = (all[i], all[j]);
        var way = (one.Place - other.Place) * new Vector2(1f, IsBehind(one.Who, other.Who) || IsBehind(other.Who, one.Who) ? 0f : Along);
        var apart = wanted * (one.Who.Tall + other.Who.Tall) / 2f;
        if (way.Length() is var far && far >= apart)
            return;
        way = far < 1f ? new Vector2(i % 2 == 0 ? 1f : -1f, 0f) : way / far;
        var step = way * ((apart - far) / 2f) / new Vector2(1f, Along);
        var share = one.Reach.X / (one.Reach.X + other.Reach.X);
        all[i] = one with { Place = Keep(one, one.Place + step * share) };
        all[j] = other with { Place = Keep(other, other.Place - step * (1f - share)) };
    }

    /// <summary>Whether a figure stands behind a giant, who hides it unless it moves sideways.</summary>
    public static bool IsBehind(Shown one, Shown giant) => one.True.Y < giant.True.Y && one.Tall < 0.6f * giant.Tall;

    static Vector2 Keep(in (Shown Who, Vector2 Reach, Vector2 Place) one, Vector2 place)
    {
        var way = Vector2.Clamp(place - one.Who.True, -one.Reach, one.Reach);
        return one.Who.True + way * MathF.Min(1f, MathF.Max(one.Reach.X, one.Reach.Y) / MathF.Max(1f, way.Length()));
    }
}
