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
    const float Step = 0.012f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.03f, Farthest = 0.005f;

    /// <summary>What the strip at the top hides, as a share of the height; and how far down a giant may stand to be seen as a whole.</summary>
    const float Strip = 0.075f, Lowest = 0.88f;

    Formation formation;
    bool hasGiant;

    /// <summary>Those who fight behind the leaders, from the first place to the last.</summary>
    readonly List<Renderer> ours = [], theirs = [];

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Once for each picture, so many seconds after the last one.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size)
    {
        ForgetAllBut(fighters);
        this.formation = formation;
        hasGiant = false;
        CloseUp(ours, fighters, areFriends: true);
        CloseUp(theirs, fighters, areFriends: false);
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
            var ranks = one.IsFriend ? ours : theirs;
            var place = one.Leads ? InFront(one.IsFriend) : Behind(one.IsFriend, Math.Max(0, ranks.IndexOf(one.Who)), Math.Max(1, ranks.Count));
            if (one.Who is FigureRenderer { Leads: false, Clip: Clip.Attack } eager)
                place.X += Step * eager.Side;
            place.X = 0.5f + (place.X - 0.5f) * wide + (one.Who is FigureRenderer { IsGiant: true } ? one.Aside / size.X : 0f);
            place += Vector2.Clamp((one.True - middle) / size.Y * Stir, new(-Farthest), new(Farthest));
            // Nobody is cut by the picture's edge.
            var (left, right) = ((one.Breadth / 2f + one.Aside) / size.X, 1f - (one.Breadth / 2f - one.Aside) / size.X);
            if (!one.Leads)
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
            place.Y = MathF.Min(MathF.Max(place.Y, Strip + one.Top / size.Y), Lowest);
            var seen = places.GetValueOrDefault(one.Who, place);
            places[one.Who] = seen += (place - seen) * (1f - MathF.Exp(-(one.Leads ? Sudden : Haste) * seconds));
            one.Place = corner + seen * size;
        }
    }

    void ForgetAllBut(ReadOnlySpan<Crowds.Fighter> fighters)
    {
        foreach (var who in places.Keys)
        {
            var isThere = false;
            foreach (ref readonly var one in fighters)
                isThere |= one.Who == who;
            if (!isThere)
                places.Remove(who);
        }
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

    /// <summary>
    /// Each side in one or two even ranks that nobody breaks, the first one nearest to the enemy: in rows above and below the two who lead, each seen through
    /// the gaps of the other, or in columns with a free lane between both sides. Where somebody is missing, the others close up.
    /// </summary>
    Vector2 Behind(bool isFriend, int place, int count)
    {
        const int longest = 4;
        const float beside = 0.175f, behind = 0.102f, lane = 0.15f, column = 0.18f, above = 0.09f;
        var first = count > longest ? (count + 1) / 2 : count;
        var (rank, number, length) = place < first ? (0, place, first) : (1, place - first, count - first);
        if (formation.Ours == formation.Theirs)
            return new Vector2(0.5f + (isFriend ? -1f : 1f) * (lane + column * rank), formation.Ours - above * number);
        var shift = count == 2 * first ? 0.25f - 0.5f * rank : 0f;
        var row = isFriend ? formation.Ours : formation.Theirs;
        return new Vector2(0.5f + beside * (number + shift - (length - 1) / 2f), row + (row < formation.Lead ? -behind : behind) * rank);
    }

    /// <summary>Who fights behind a leader, by his post; but whoever comes back from the front takes the place of who goes there, so that nobody else has to move.</summary>
    static void CloseUp(List<Renderer> ranks, ReadOnlySpan<Crowds.Fighter> fighters, bool areFriends)
    {
        var free = -1;
        for (var i = ranks.Count - 1; i >= 0; i--)
            if (!IsIn(ranks[i], fighters))
                ranks.RemoveAt(free = i);
        foreach (ref readonly var one in fighters)
            if (one.IsFriend == areFriends && PostOf(one) is >= 0 and var post && !ranks.Contains(one.Who))
            {
                var place = free >= 0 ? free : ranks.FindIndex(other => other is FigureRenderer { Post: var his } && his > post);
                ranks.Insert(place < 0 ? ranks.Count : place, one.Who);
                free = -1;
            }

        static bool IsIn(Renderer who, ReadOnlySpan<Crowds.Fighter> fighters)
        {
            foreach (ref readonly var one in fighters)
                if (one.Who == who)
                    return PostOf(one) >= 0;
            return false;
        }
    }

    /// <summary>-1 for whoever leads or has none.</summary>
    static int PostOf(in Crowds.Fighter one) => one.Leads || one.Who is not FigureRenderer figure ? -1 : figure.Post;
}
