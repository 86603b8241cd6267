namespace Quillmark.Desktop;

/// <summary>
/// How two teams stand on the picture, as on a painted battle: the two who lead them are large, blade to blade, the player's on the left; the others fight
/// behind, before or all around them, as the mode's formation says.
/// </summary>
sealed class Tableau
{
    /// <summary>How fast somebody comes to a new place; whoever takes the lead leaps to it.</summary>
    const float Haste = 7f, Sudden = 14f;

    /// <summary>So far whoever strikes steps ahead, as a share of the width.</summary>
    const float Step = 0.05f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.12f, Farthest = 0.05f;

    /// <summary>What the strip at the top hides, as a share of the height; and how far down a giant may stand to be seen as a whole.</summary>
    const float Strip = 0.075f, Lowest = 0.88f;

    const int Leader = -1, FirstCopy = 8;

    /// <summary>
    /// Those behind a leader stand in three rows, each in the gaps of the one before it: how far from the middle, and how far behind the first row.
    /// </summary>
    static readonly Vector2[] groups =
    [
        new(0.12f, 0f), new(0.28f, 0.005f), new(0.20f, 0.095f), new(0.42f, 0.01f), new(0.36f, 0.1f), new(0.12f, 0.19f), new(0.28f, 0.195f), new(0.42f, 0.2f),
    ];

    /// <summary>A side that has the whole breadth stands in two rows, in the same measures.</summary>
    static readonly Vector2[] rows =
    [
        new(0f, 0f), new(-0.2f, 0f), new(0.2f, 0f), new(-0.1f, 0.1f), new(0.1f, 0.1f), new(-0.3f, 0.1f), new(0.3f, 0.1f), new(-0.4f, 0f),
    ];

    /// <summary>Who came first has the first place. Copies stand behind all others.</summary>
    readonly List<Renderer> ranks = [];
    readonly Dictionary<Renderer, int> rankOf = [];
    Formation formation;
    bool hasGiant;

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Whoever is called when all places are taken fights where one doesn't see him.</summary>
    public bool HasPlaceFor(Renderer who) => rankOf.GetValueOrDefault(who) < groups.Length;

    /// <summary>Once for each picture, so many seconds after the last one.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size)
    {
        Count(fighters);
        this.formation = formation;
        hasGiant = false;
        // A broad picture has them farther apart, but not at its edges.
        var wide = MathF.Min(1f, 1.5f * 0.5625f * size.Y / size.X);
        var middle = Vector2.Zero;
        foreach (ref readonly var one in fighters)
        {
            middle += one.True / fighters.Length;
            hasGiant |= one.Who is FigureRenderer { IsGiant: true };
        }
        foreach (ref var one in fighters)
        {
            var rank = rankOf[one.Who];
            var place = rank == Leader ? InFront(one.IsFriend) : Behind(one.IsFriend, rank);
            if (one.Who is FigureRenderer { Leads: false, Clip: Clip.Attack } eager)
                place.X += Step * eager.Side;
            place.X = 0.5f + (place.X - 0.5f) * wide + (one.Who is FigureRenderer { IsGiant: true } ? one.Aside / size.X : 0f);
            place += Vector2.Clamp((one.True - middle) / size.Y * Stir, new(-Farthest), new(Farthest));
            // Nobody is cut by the picture's edge.
            var (left, right) = ((one.Breadth / 2f + one.Aside) / size.X, 1f - (one.Breadth / 2f - one.Aside) / size.X);
            if (rank != Leader)
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
            place.Y = MathF.Min(MathF.Max(place.Y, Strip + one.Top / size.Y), Lowest);
            var seen = places.GetValueOrDefault(one.Who, place);
            places[one.Who] = seen += (place - seen) * (1f - MathF.Exp(-(rank == Leader ? Sudden : Haste) * seconds));
            one.Place = corner + seen * size;
        }
    }

    /// <summary>Whoever has gone leaves his place to the next.</summary>
    void Count(ReadOnlySpan<Crowds.Fighter> fighters)
    {
        rankOf.Clear();
        foreach (ref readonly var one in fighters)
        {
            rankOf[one.Who] = Leader;
            if (!ranks.Contains(one.Who))
                ranks.Add(one.Who);
        }
        ranks.RemoveAll(who => !rankOf.ContainsKey(who));
        foreach (var who in places.Keys)
            if (!rankOf.ContainsKey(who))
                places.Remove(who);
        var (friends, foes, copies) = (0, 0, 0);
        foreach (var who in ranks)
            if (who is FigureRenderer { Leads: false } figure)
                rankOf[who] = figure.IsCopy ? FirstCopy + copies++ / 2 : figure.Base == "base.friend" ? friends++ : foes++;
    }

    /// <summary>The player's a little nearer. A giant stands farther back, where one sees him from head to foot.</summary>
    Vector2 InFront(bool isFriend) => new Vector2(0f, formation.Lead)
        + (isFriend, hasGiant) switch
        {
            (true, false) => new(0.29f, 0.02f),
            (false, false) => new(0.71f, -0.02f - formation.Slant),
            (true, true) => new(0.24f, 0.04f),
            (false, true) => new(0.64f, -0.02f - formation.Slant),
        };

    /// <summary>They leave the middle free, where the light is. Around a giant they stand on both sides.</summary>
    Vector2 Behind(bool isFriend, int rank)
    {
        const float row = 0.035f, column = 0.125f;
        // What a giant has brought comes between him and them.
        if (!isFriend && hasGiant)
            return new Vector2(0.4f + column * (rank % 4 + rank / 4 % 2 / 2f), (formation.Lead + formation.Ours) / 2f + row * (rank / 4 % 2));
        var (side, nearest) = isFriend ? (-1f, formation.Ours) : (1f, formation.Theirs);
        if (hasGiant)
        {
            if (formation.Ours != formation.Theirs)
                (nearest, rank) = (rank % 2 == 0 ? formation.Ours : formation.Theirs, rank / 2);
            (side, rank) = (rank % 2 == 0 ? side : -side, rank / 2);
        }
        else if (formation.Ours != formation.Theirs)
        {
            var one = rows[rank % rows.Length];
            return new Vector2(0.5f + one.X, nearest - one.Y - formation.Slant * one.X);
        }
        var spot = groups[rank % groups.Length];
        return new Vector2(0.5f + side * spot.X, nearest - spot.Y - formation.Slant * side / 2f);
    }
}
