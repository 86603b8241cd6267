namespace Quillmark.Desktop;

/// <summary>
/// How two teams stand on the picture, as on a painted battle: the two who lead them are large, blade to blade, the player's on the left; behind each
/// a few of his own press on, with free ground between both teams, and whoever else there is takes the place of the next who falls.
/// </summary>
sealed class Tableau
{
    /// <summary>How fast somebody comes to a new place; whoever takes the lead leaps to it.</summary>
    const float Haste = 10f, Sudden = 20f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.03f, Farthest = 0.005f;

    /// <summary>Where somebody stands, as shares of the picture from its upper left corner, and how large he is there.</summary>
    readonly record struct Spot(float X, float Y, float Size);

    /// <summary>
    /// A row behind each leader, from the picture's edge back to where both teams meet: few enough that one reads each face, and no weapon lies on the next one's.
    /// </summary>
    static readonly Spot[] ours = [new(0.12f, 0.480f, 1.65f), new(0.32f, 0.375f, 1.40f), new(0.43f, 0.270f, 1.10f)],
        theirs = [new(0.89f, 0.460f, 1.65f), new(0.70f, 0.365f, 1.40f), new(0.59f, 0.260f, 1.10f)];

    /// <summary>Before the fight each stands where his team has placed him, the front row nearest to the enemy: to the gate, or to the other team.</summary>
    static readonly Vector2 firstOfNine = new(0.2f, 0.59f), firstOfTeam = new(0.355f, 0.51f);

    Formation formation;
    bool hasGiant, isWon, isAlone;

    /// <summary>Those who fight behind the leaders, from the first place to the last.</summary>
    readonly List<Renderer> ourRanks = [], theirRanks = [];

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Once for each picture, so many seconds after the last one; and whether somebody leads whose foe is gone.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size, bool isWon)
    {
        ForgetAllBut(fighters);
        (this.formation, this.isWon) = (formation, isWon);
        (hasGiant, isAlone) = (false, true);
        CloseUp(ourRanks, fighters, areFriends: true);
        CloseUp(theirRanks, fighters, areFriends: false);
        // A broad picture has the leaders farther apart; the others stay where there is ground.
        const float apart = 1.5f;
        var wide = MathF.Min(1f, 0.5625f * size.Y / size.X);
        var middle = Vector2.Zero;
        foreach (ref readonly var one in fighters)
        {
            middle += one.True / fighters.Length;
            hasGiant |= one.Who is FigureRenderer { IsGiant: true };
            isAlone &= one.IsFriend;
        }
        foreach (ref var one in fighters)
        {
            var spots = one.IsFriend ? ours : theirs;
            var spot = formation.IsWaiting ? PlaceInRow(Math.Max(0, PostOf(one)), one.IsFriend) : spots[Math.Min(NumberOf(one.Who), spots.Length - 1)];
            var place = one.Leads ? InFront(one.IsFriend) : new Vector2(spot.X, spot.Y);
            place.X = 0.5f + (place.X - 0.5f) * (one.Leads ? MathF.Min(1f, apart * wide) : wide) + (one.Who is FigureRenderer { IsGiant: true } ? one.Aside / size.X : 0f);
            place += Vector2.Clamp((one.True - middle) / size.Y * Stir, new(-Farthest), new(Farthest));
            // Nobody is cut by the picture's edge, however he leans.
            const float room = 0.6f;
            var (left, right) = ((room * one.Breadth + one.Aside) / size.X, 1f - (room * one.Breadth - one.Aside) / size.X);
            if (!one.Leads)
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
            place.Y = MathF.Min(MathF.Max(place.Y, Frame.Top + one.Top / size.Y), Frame.Bottom);
            var (seen, haste) = (places.GetValueOrDefault(one.Who, place), 1f - MathF.Exp(-(one.Leads ? Sudden : Haste) * seconds));
            places[one.Who] = seen += (place - seen) * haste;
            if (one.Who is FigureRenderer figure)
                (figure.Nearness, figure.Presence) = (one.Leads ? 1f : Space.Lerp(figure.Nearness, spot.Size, haste), IsSeen(figure) ? 1f : 0f);
            one.Place = corner + seen * size;
        }
    }

    /// <summary>Alone they fill the ground below the gate; two teams stand on both sides of it, and between them one reads the count-down.</summary>
    Spot PlaceInRow(int post, bool isFriend)
    {
        var (row, column) = (post / 3, post % 3);
        if (isAlone)
            return new Spot(firstOfNine.X + 0.3f * column, firstOfNine.Y + 0.135f * row, 1.35f + 0.1f * row);
        // The middle row stands in the gaps of the others.
        var x = firstOfTeam.X - 0.13f * row;
        return new Spot(isFriend ? x : 1f - x, firstOfTeam.Y + 0.135f * column + (row == 1 ? 0.065f : 0f), 1f + 0.08f * column);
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

    /// <summary>The player's a little nearer. Whoever has won has the middle for himself. A giant stands farther back, where one sees him from head to foot.</summary>
    Vector2 InFront(bool isFriend) => new Vector2(0f, formation.Lead)
        + (isWon ? new(0.5f, 0f) : (isFriend, hasGiant) switch
        {
            (true, false) => new(0.29f, 0.02f),
            (false, false) => new(0.71f, -0.02f - formation.Slant),
            (true, true) => new(0.24f, 0.04f),
            (false, true) => new(0.64f, -0.02f - formation.Slant),
        });

    /// <summary>Whether there is a place for him: of a large team some wait until somebody has fallen. Only who fights by himself has one.</summary>
    public bool IsSeen(FigureRenderer one) =>
        one.Leads || formation.IsWaiting || (ourRanks.Contains(one) || theirRanks.Contains(one)) && NumberOf(one) < ours.Length;

    /// <summary>On which place somebody fights, the first one being the nearest.</summary>
    public int NumberOf(Renderer who) => Math.Max(0, Math.Max(ourRanks.IndexOf(who), theirRanks.IndexOf(who)));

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
