namespace Quillmark.Desktop;

/// <summary>
/// How two teams stand on the picture, as on a painted battle: the two who lead them are large, blade to blade, the player's on the left; the others fight
/// behind, before or all around them, as the mode's formation says.
/// </summary>
sealed class Tableau
{
    /// <summary>How fast somebody comes to a new place; whoever takes the lead leaps to it.</summary>
    const float Haste = 10f, Sudden = 14f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.03f, Farthest = 0.005f;

    /// <summary>What the strip at the top hides, as a share of the height; and how far down a giant may stand to be seen as a whole.</summary>
    const float Strip = 0.075f, Lowest = 0.88f;

    /// <summary>So many times as large as the farthest are those who fight beside a leader.</summary>
    const float Near = 1.6f;

    /// <summary>
    /// Where the others fight, as shares of the picture: how far from its middle, how far below the feet of who leads, and how large they are there. A few are near,
    /// and one behind the other; the rest is far away.
    /// </summary>
    readonly record struct Spot(float Aside, float Down, float Size);

    /// <summary>
    /// The player's on the left, the others on the right, with air between both: pairs behind each other, each in the gap of those before, and closer to
    /// the middle the farther they are. Against a giant they are all about him.
    /// </summary>
    static readonly Spot[] behind =
        [
            new(0.34f, -0.255f, 1.45f), new(0.12f, -0.27f, 1.40f), new(0.25f, -0.37f, 1.05f), new(0.07f, -0.38f, 1.00f),
            new(0.34f, -0.435f, 0.90f), new(0.16f, -0.45f, 0.90f), new(0.26f, -0.515f, 0.80f), new(0.08f, -0.525f, 0.80f),
            new(0.35f, -0.52f, 0.80f),
        ],
        around =
        [
            new(0.37f, 0.150f, 1.40f), new(0.13f, 0.190f, 1.40f), new(0.38f, -0.27f, 1.05f), new(0.18f, -0.28f, 1.05f),
            new(0.28f, -0.35f, 0.90f), new(0.08f, -0.36f, 0.90f), new(0.36f, -0.425f, 0.80f), new(0.17f, -0.43f, 0.80f),
            new(0.27f, -0.44f, 0.75f),
        ],
        againstBeast =
        [
            new(0.38f, -0.25f, 1.65f), new(0.12f, -0.34f, 1.45f), new(-0.11f, -0.39f, 1.35f), new(-0.35f, -0.40f, 1.25f),
            new(0.36f, -0.42f, 1.15f), new(0.03f, -0.48f, 1.00f), new(0.21f, -0.50f, 0.95f), new(-0.20f, -0.51f, 0.95f),
            new(0.10f, -0.56f, 0.85f),
        ],
        againstGiant =
        [
            new(0.36f, 0.18f, 1.75f), new(0.09f, 0.21f, 1.70f), new(-0.33f, 0.19f, 1.65f), new(0.35f, -0.28f, 1.20f),
            new(0.15f, -0.31f, 1.10f), new(0.28f, -0.38f, 0.95f), new(0.04f, -0.385f, 0.95f), new(-0.13f, -0.39f, 0.90f),
            new(-0.30f, -0.38f, 0.90f),
        ];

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
            var spot = SpotsOf(one.IsFriend)[NumberOf(one.Who) % behind.Length];
            var place = one.Leads ? InFront(one.IsFriend) : new Vector2(0.5f + (one.IsFriend ? -spot.Aside : spot.Aside), formation.Lead + spot.Down);
            place.X = 0.5f + (place.X - 0.5f) * wide + (one.Who is FigureRenderer { IsGiant: true } ? one.Aside / size.X : 0f);
            place += Vector2.Clamp((one.True - middle) / size.Y * Stir, new(-Farthest), new(Farthest));
            // Nobody is cut by the picture's edge, however he leans.
            const float room = 0.6f;
            var (left, right) = ((room * one.Breadth + one.Aside) / size.X, 1f - (room * one.Breadth - one.Aside) / size.X);
            if (!one.Leads)
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
            place.Y = MathF.Min(MathF.Max(place.Y, Strip + one.Top / size.Y), Lowest);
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

    /// <summary>The player's a little nearer. A giant stands farther back, where one sees him from head to foot.</summary>
    Vector2 InFront(bool isFriend) => new Vector2(0f, formation.Lead)
        + (isFriend, hasGiant) switch
        {
            (true, false) => new(0.29f, 0.02f),
            (false, false) => new(0.71f, -0.02f - formation.Slant),
            (true, true) => new(0.24f, 0.04f),
            (false, true) => new(0.64f, -0.02f - formation.Slant),
        };

    Spot[] SpotsOf(bool isFriend) => (formation.IsAround, isFriend && hasGiant) switch
    {
        (true, true) => againstGiant,
        (true, _) => around,
        (false, true) => againstBeast,
        (false, _) => behind,
    };

    /// <summary>How near somebody is whom one sees well, from 0 to 1: the light of the fight falls on him.</summary>
    public static float ShareNear(FigureRenderer one) => Pose.Smooth(0.9f, Near, one.Nearness);

    /// <summary>On which place somebody fights, the first one being the nearest.</summary>
    public int NumberOf(Renderer who) => Math.Max(0, Math.Max(ours.IndexOf(who), theirs.IndexOf(who)));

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
