namespace Quillmark.Desktop;

/// <summary>
/// How two teams stand on the picture, as on a painted battle: the two who lead them are large, blade to blade, the player's on the left; behind them
/// a few others fight in pairs, and whoever else there is takes the place of the next who falls.
/// </summary>
sealed class Tableau
{
    /// <summary>How fast somebody comes to a new place; whoever takes the lead leaps to it.</summary>
    const float Haste = 10f, Sudden = 14f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.03f, Farthest = 0.005f;

    /// <summary>Where somebody stands, as shares of the picture from its upper left corner, and how large he is there.</summary>
    readonly record struct Spot(float X, float Y, float Size);

    /// <summary>A pair on each side and one far back between them, the player's on the left of each: few enough that one reads each face. Around a giant they form half a circle behind him.</summary>
    static readonly Spot[] ours = [new(0.11f, 0.430f, 1.55f), new(0.67f, 0.400f, 1.35f), new(0.46f, 0.295f, 0.90f)],
        theirs = [new(0.36f, 0.420f, 1.45f), new(0.90f, 0.405f, 1.40f), new(0.61f, 0.290f, 0.90f)],
        againstGiant = [new(0.88f, 0.480f, 1.60f), new(0.13f, 0.400f, 1.50f), new(0.71f, 0.385f, 1.45f), new(0.37f, 0.350f, 1.35f)];

    Formation formation;
    bool hasGiant, isWon;

    /// <summary>Those who fight behind the leaders, from the first place to the last.</summary>
    readonly List<Renderer> ourRanks = [], theirRanks = [];

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Once for each picture, so many seconds after the last one; and whether somebody leads whose foe is gone.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size, bool isWon)
    {
        ForgetAllBut(fighters);
        (this.formation, this.isWon) = (formation, isWon);
        hasGiant = false;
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
        }
        foreach (ref var one in fighters)
        {
            var spots = SpotsOf(one.IsFriend);
            var spot = spots[Math.Min(NumberOf(one.Who), spots.Length - 1)];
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
                figure.Nearness = one.Leads ? 1f : Space.Lerp(figure.Nearness, spot.Size, haste);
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

    /// <summary>The player's a little nearer. Whoever has won has the middle for himself. A giant stands farther back, where one sees him from head to foot.</summary>
    Vector2 InFront(bool isFriend) => new Vector2(0f, formation.Lead)
        + (isWon ? new(0.5f, 0f) : (isFriend, hasGiant) switch
        {
            (true, false) => new(0.29f, 0.02f),
            (false, false) => new(0.71f, -0.02f - formation.Slant),
            (true, true) => new(0.24f, 0.04f),
            (false, true) => new(0.64f, -0.02f - formation.Slant),
        });

    Spot[] SpotsOf(bool isFriend) => !isFriend ? theirs : hasGiant ? againstGiant : ours;

    /// <summary>Whether there is a place for him: of a large team some wait until somebody has fallen. Only who fights by himself has one.</summary>
    public bool IsSeen(FigureRenderer one) =>
        one.Leads || (ourRanks.Contains(one) || theirRanks.Contains(one)) && NumberOf(one) < SpotsOf(ourRanks.Contains(one)).Length;

    /// <summary>Whom of the other side somebody behind the leaders fights.</summary>
    public FigureRenderer? MatchOf(FigureRenderer one)
    {
        var (own, others) = ourRanks.Contains(one) ? (ourRanks, theirRanks) : (theirRanks, ourRanks);
        return own.IndexOf(one) is >= 0 and var place && place < others.Count ? others[place] as FigureRenderer : null;
    }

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
