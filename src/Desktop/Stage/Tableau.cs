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
    const float Step = 0.03f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.06f, Farthest = 0.012f;

    /// <summary>What the strip at the top hides, as a share of the height; and how far down a giant may stand to be seen as a whole.</summary>
    const float Strip = 0.075f, Lowest = 0.88f;

    Formation formation;
    bool hasGiant;

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Once for each picture, so many seconds after the last one.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size)
    {
        ForgetAllBut(fighters);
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
            var place = one.Leads ? InFront(one.IsFriend) : Behind(one.IsFriend, (one.Who as FigureRenderer)?.Post ?? 0);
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
    /// In the three rows in which the player has placed them, the first nearest to the enemy. Whoever leads leaves his post empty.
    /// </summary>
    Vector2 Behind(bool isFriend, int post)
    {
        var (row, column) = (Math.Max(0, post) / 3, Math.Max(0, post) % 3);
        var (side, first) = isFriend ? (-1f, formation.Ours) : (1f, formation.Theirs);
        if (formation.Ours == formation.Theirs)
            // The last row stands between the others, and below the signs at the picture's edge.
            return new Vector2(0.5f + side * (0.115f + 0.14f * row), first - 0.09f * column + (row == 2 ? 0.04f : 0f) - formation.Slant * side / 2f);
        // Each row is seen through the gaps of the one before it.
        var aside = (0.27f - 0.02f * row) * (column - 1) + (row == 1 ? 0.065f : -0.065f);
        return new Vector2(0.5f + aside, first + (first < formation.Lead ? -0.072f : 0.072f) * row - formation.Slant * aside);
    }
}
