namespace Quillmark.Desktop;

/// <summary>
/// How two teams stand on the picture, as on a painted battle: the two who lead them are large, blade to blade, the player's on the left; behind them a few
/// of both fight each other, or surround a giant, and whoever else there is takes the place of the next who falls.
/// </summary>
sealed partial class Tableau
{
    /// <summary>How fast somebody comes to a new place; whoever takes the lead leaps to it, but from the picture's edge one sees him come.</summary>
    const float Haste = 6f, Sudden = 20f, Far = 0.2f;

    /// <summary>He moves a little about his place as he does on the field.</summary>
    const float Stir = 0.03f, Farthest = 0.005f;

    /// <summary>How large somebody is there, and where he stands: from the left, and so far above the heads of those who lead, as shares of the picture.</summary>
    readonly record struct Spot(float X, float Up, float Size)
    {
        /// <summary>There one can step aside, towards the other team.</summary>
        public bool IsInner => MathF.Abs(X - 0.5f) < 0.25f;
    }

    /// <summary>
    /// The room that somebody takes, in his own heights, whatever he does just now: his body to both sides and up, and how far he reaches to the left and to the
    /// right, with all that he holds; at most to the left, where the player's wind up; and how far from his feet he strikes.
    /// </summary>
    readonly record struct Room(float Body, float Up, float Left, float Right, float Swing, float Reach);
    readonly Dictionary<Renderer, Room> rooms = [];

    /// <summary>Where those behind their leaders belong, and how large they are there.</summary>
    readonly Dictionary<Renderer, (Vector2 Place, float Size)> posts = [];

    /// <summary>Three stand in an arc around a giant: each has free ground between himself and him.</summary>
    static readonly Spot[] around = [new(0.88f, 0.09f, 2f), new(0.19f, 0.03f, 2f), new(0.5f, 0.2f, 1.7f)];

    /// <summary>Before the fight each stands where his team has placed him, the front row nearest to the enemy: to the gate, or to the other team.</summary>
    static readonly Vector2 firstOfNine = new(0.2f, 0.59f), firstOfTeam = new(0.355f, 0.51f);

    Formation formation;
    bool hasGiant, isWon, isAlone;

    /// <summary>Who has which place behind his leader.</summary>
    readonly FigureRenderer?[] ourRanks = new FigureRenderer?[around.Length], theirRanks = new FigureRenderer?[meetings.Length];

    /// <summary>Who has just been in front, and who has been seen at all.</summary>
    readonly HashSet<Renderer> led = [], seen = [];

    /// <summary>Who will lead as soon as whoever has fallen is gone.</summary>
    readonly HashSet<Renderer> next = [];

    /// <summary>Who has lost his place and is still in the picture.</summary>
    readonly HashSet<Renderer> leaving = [];

    /// <summary>How high the heads of those who lead reach, the player's and the other one, as shares of the picture from its upper edge.</summary>
    const float UsualHead = 0.52f;
    (float Ours, float Theirs) heads = (UsualHead, UsualHead);

    readonly List<(Vector2 Place, Joint Joint)> points = [];

    /// <summary>Where they are seen, as shares of the picture from its upper left corner.</summary>
    readonly Dictionary<Renderer, Vector2> places = [];

    /// <summary>Once for each picture, so many seconds after the last one; and whether somebody leads whose foe is gone.</summary>
    public void Arrange(Span<Crowds.Fighter> fighters, Formation formation, float seconds, Vector2 corner, Vector2 size, bool isWon)
    {
        ForgetAllBut(fighters);
        (this.formation, this.isWon) = (formation, isWon);
        (hasGiant, isAlone) = (false, true);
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
        CloseUp(ourRanks, fighters, areFriends: true, hasGiant ? around.Length : meetings.Length);
        CloseUp(theirRanks, fighters, areFriends: false, hasGiant ? 0 : meetings.Length);
        led.Clear();
        Measure(fighters, seconds);
        posts.Clear();
        if (hasGiant)
            Surround(fighters, size, wide);
        else
            Pair(fighters, size, wide);
        foreach (ref var one in fighters)
        {
            var figure = one.Who as FigureRenderer;
            var (place, large) = one.Leads ? (InFront(one.IsFriend), 1f) : formation.IsWaiting ? PlaceInRow(Math.Max(0, figure?.Post ?? 0), one.IsFriend)
                : posts.GetValueOrDefault(one.Who, (new Vector2(0.5f), 1f));
            place.X = 0.5f + (place.X - 0.5f) * (one.Leads ? MathF.Min(1f, apart * wide) : formation.IsWaiting ? wide : 1f)
                + (one.Who is FigureRenderer { IsGiant: true } ? one.Aside / size.X : 0f);
            place += Vector2.Clamp((one.True - middle) / size.Y * Stir, new(-Farthest), new(Farthest));
            // Nobody is cut by the picture's edge, however he leans.
            const float room = 0.53f;
            var (left, right) = ((room * one.Breadth + one.Aside) / size.X, 1f - (room * one.Breadth - one.Aside) / size.X);
            if (!one.Leads && formation.IsWaiting)
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
            place.Y = MathF.Min(MathF.Max(place.Y, Frame.Top + one.Top / size.Y), Frame.Bottom);
            if (one.Leads)
                led.Add(one.Who);
            // Whoever has no place waits beside the picture, on his own team's side or the nearer one of a giant, and comes from there: one sees that there are more
            // than those who fight.
            const float beyond = 1.5f;
            var (isSeen, half) = (figure == null || IsSeen(figure) && !next.Contains(one.Who), room * one.Breadth / size.X);
            var isNew = !places.TryGetValue(one.Who, out var now);
            var isLeft = hasGiant ? (isSeen || isNew ? place : now).X < 0.5f : one.IsFriend;
            var outside = isLeft ? -beyond * half : 1f + beyond * half;
            if (isNew || isSeen && !seen.Contains(one.Who) && !leaving.Contains(one.Who))
                now = isNew && isSeen ? place : place with { X = outside };
            if (isSeen)
                seen.Add(one.Who);
            else
            {
                seen.Remove(one.Who);
                place = now with { X = outside };
            }
            var haste = 1f - MathF.Exp(-(one.Leads && MathF.Abs(place.X - now.X) < Far ? Sudden : Haste) * seconds);
            places[one.Who] = now += (place - now) * haste;
            if (!isSeen && now.X > -half && now.X < 1f + half)
                leaving.Add(one.Who);
            else
                leaving.Remove(one.Who);
            if (figure != null)
                (figure.Nearness, figure.Presence) = (one.Leads ? 1f : Space.Lerp(figure.Nearness, large, haste), isSeen ? 1f : 0f);
            one.Place = corner + now * size;
        }
    }

    /// <summary>How large he is on his place. A beast as broad as two is smaller there, or he would cover others.</summary>
    float SizeOf(in Crowds.Fighter one, float wanted, Vector2 size)
    {
        const float broad = 0.28f, tall = 0.19f;
        var (room, height) = (rooms[one.Who], UnitOf(one));
        return MathF.Min(wanted, MathF.Min(broad * size.X / (2f * room.Body * height), tall * size.Y / (room.Up * height)));
    }

    /// <summary>Pixels for his height if he were as large as on the field.</summary>
    static float UnitOf(in Crowds.Fighter one) => one.Height / MathF.Max(0.01f, one.Who is FigureRenderer { Nearness: var near } ? near : 1f);

    /// <summary>Nobody's room changes with each of his gestures.</summary>
    void Measure(ReadOnlySpan<Crowds.Fighter> fighters, float seconds)
    {
        const float slow = 0.5f, forgets = 0.2f;
        var (share, forgotten) = (1f - MathF.Exp(-slow * seconds), 1f - MathF.Exp(-forgets * seconds));
        foreach (ref readonly var one in fighters)
        {
            // What he holds out is on one side only.
            var (toLeft, toRight) = ((one.Breadth / 2f + one.Aside) / one.Height, (one.Breadth / 2f - one.Aside) / one.Height);
            var now = new Room(MathF.Min(toLeft, toRight), one.Tall / one.Height, toLeft, toRight, toLeft, one.Reach / one.Height);
            if (!rooms.TryGetValue(one.Who, out var room))
                room = now;
            rooms[one.Who] = new(room.Body + (now.Body - room.Body) * share, room.Up + (now.Up - room.Up) * share,
                room.Left + (toLeft - room.Left) * share, room.Right + (toRight - room.Right) * share, MathF.Max(toLeft, room.Swing + (toLeft - room.Swing) * forgotten),
                room.Reach + (now.Reach - room.Reach) * share);
        }
    }

    /// <summary>
    /// Nobody covers more than a sliver of another one. First those at the picture's edges, the nearest before the others; whoever is further in steps towards the
    /// other team, and where that isn't enough, he stands between them. The player's farthest keeps clear of the round signs at the edge.
    /// </summary>
    void Surround(ReadOnlySpan<Crowds.Fighter> fighters, Vector2 size, float wide)
    {
        const float farthest = 0.275f, middle = 0.14f, beside = 1.15f, high = 0.2f;
        foreach (var isInner in (ReadOnlySpan<bool>)[false, true])
            for (var i = 0; i < around.Length; i++)
            {
                if (IndexOf(ourRanks[i], fighters) is not (>= 0 and var index) || around[i].IsInner != isInner)
                    continue;
                ref readonly var one = ref fighters[index];
                var spot = around[i];
                var room = rooms[one.Who];
                // His body stays on his own team's half.
                var free = isInner ? MathF.Max(middle * wide * size.X, beside * room.Body * one.Height) : float.MaxValue;
                var place = new Vector2(0.5f + (spot.X - 0.5f) * wide, (spot.X < 0.3f ? heads.Ours : heads.Theirs) - spot.Up) * size;
                var (left, right) = (room.Left * one.Height, size.X - room.Right * one.Height);
                if (spot.X < 0.5f && spot.Up > high)
                    left = Crowds.Signs * size.X + room.Swing * one.Height;
                place.X = left < right ? Math.Clamp(place.X, left, right) : (left + right) / 2f;
                var (highest, lowest) = (0f, 0f);
                if (isInner)
                    place.X = BetweenOthers(one, fighters);
                // How far back he has to stand shows when he has stepped aside for all of them.
                for (var pass = 0; pass < 2; pass++)
                {
                    (highest, lowest) = (farthest * size.Y, float.MaxValue);
                    foreach (var other in ourRanks)
                        if (IndexOf(other, fighters) is >= 0 and var there && posts.TryGetValue(other!, out var post))
                            KeepApart(one, fighters[there], post.Place * size, free, ref place, ref highest, ref lowest);
                }
                place.Y = highest < lowest ? Math.Clamp(place.Y, highest, lowest) : isInner ? (highest + lowest) / 2f : highest;
                posts[one.Who] = (place / size, SizeOf(one, spot.Size, size));
            }

        // As much air on his left as on his right, where he strikes; but if a tall leader has driven the left one up to him, he makes room.
        float BetweenOthers(in Crowds.Fighter one, ReadOnlySpan<Crowds.Fighter> fighters)
        {
            const float least = 0.4f, most = 0.6f, beside = 0.5f;
            var (room, left, right, driven) = (rooms[one.Who], 0f, size.X, 0f);
            foreach (var other in ourRanks)
                if (IndexOf(other, fighters) is >= 0 and var there && posts.TryGetValue(other!, out var post))
                    if (post.Place.X < 0.5f)
                        (left, driven) = (post.Place.X * size.X + rooms[other!].Right * fighters[there].Height,
                            farthest * size.Y - post.Place.Y * size.Y + rooms[other!].Up * fighters[there].Height);
                    else
                        right = post.Place.X * size.X - rooms[other!].Left * fighters[there].Height;
            var wanted = (left + right - MathF.Max(0f, room.Reach - room.Body) * one.Height) / 2f;
            var clear = MathF.Max(wanted, left + room.Body * one.Height);
            return Math.Clamp(Space.Lerp(wanted, clear, Pose.Smooth(0f, beside * room.Up * one.Height, driven)), least * size.X, most * size.X);
        }

        // Beside each other there is room for his body, and for some of what the other one holds out to him.
        void KeepApart(in Crowds.Fighter one, in Crowds.Fighter other, Vector2 there, float free, ref Vector2 place, ref float highest, ref float lowest)
        {
            const float sliver = 0.09f, held = 1.35f, above = 0.88f;
            var (his, its, side) = (rooms[one.Who], rooms[other.Who], place.X < there.X ? -1f : 1f);
            var whole = MathF.Min(held * his.Body, side < 0f ? his.Right : his.Left) * one.Height
                + MathF.Min(held * its.Body, side < 0f ? its.Left : its.Right) * other.Height;
            var lacking = whole - MathF.Abs(place.X - there.X);
            // Whoever finds room behind him needn't step aside.
            if (lacking > 0f && free < float.MaxValue && there.Y - above * its.Up * other.Height < farthest * size.Y)
            {
                var step = MathF.Min(lacking, MathF.Max(0f, MathF.Abs(place.X - size.X / 2f) - free));
                (place.X, lacking) = (place.X + side * step, lacking - step);
            }
            var share = above * Pose.Smooth(0f, sliver, lacking / whole - sliver);
            if (share > 0f && place.Y < there.Y)
                lowest = MathF.Min(lowest, there.Y - share * its.Up * other.Height);
            else if (share > 0f)
                highest = MathF.Max(highest, there.Y + share * his.Up * one.Height);
        }
    }

    static int IndexOf(Renderer? who, ReadOnlySpan<Crowds.Fighter> fighters)
    {
        for (var i = 0; who != null && i < fighters.Length; i++)
            if (fighters[i].Who == who)
                return i;
        return -1;
    }

    /// <summary>
    /// When everybody has his place: how high those who lead reach, with a long neck, hats and a crown that flies off, but without a raised weapon. The others make
    /// room at once, and come nearer slowly, so that no single leap moves them to and fro.
    /// </summary>
    public void Heed(Dictionary<Renderer, StagePainter.Standing> standing, Func<FigureRenderer, bool> isWaiting, float seconds, float top, float height)
    {
        const float up = 10f, down = 0.3f, highest = 0.4f, lowest = 0.6f, overGiant = 0.35f, beforeGiant = 0.46f, air = 0.01f;
        next.Clear();
        foreach (var (who, it) in standing)
            if (who is FigureRenderer { Leads: true, Base: not "", Clip: not Clip.Death } leader && it is { Height: > 0f, Cache: not null } && it.Figure.Prepare())
            {
                if (isWaiting(leader))
                    next.Add(leader);
                ref var head = ref leader.Base == "base.friend" ? ref heads.Ours : ref heads.Theirs;
                // Against a giant they leap highest.
                var (least, most) = hasGiant && leader.Base == "base.friend" ? (overGiant, beforeGiant) : (highest, lowest);
                var high = Math.Clamp((TopOf(it) - top) / height - air, least, most);
                head += (high - head) * (1f - MathF.Exp(-(high < head ? up : down) * seconds));
            }
    }

    float TopOf(in StagePainter.Standing it)
    {
        var top = it.Place.Y;
        it.Cache!.PointsOf(it.Figure, it.Pose.Clip, it.Pose.Phase, it.Pose.Yaw, points);
        foreach (var (place, joint) in points)
            if (joint is not (Joint.Wpn or Joint.Off or Joint.ArmR or Joint.ArmL or Joint.Back))
                top = MathF.Min(top, Duel.On(it, place * it.Height).Y);
        return top;
    }

    /// <summary>Alone they fill the ground below the gate; two teams stand on both sides of it, and between them one reads the count-down.</summary>
    (Vector2 Place, float Size) PlaceInRow(int post, bool isFriend)
    {
        var (row, column) = (post / 3, post % 3);
        if (isAlone)
            return (new(firstOfNine.X + 0.3f * column, firstOfNine.Y + 0.135f * row), 1.35f + 0.1f * row);
        // The middle row stands in the gaps of the others.
        var x = firstOfTeam.X - 0.13f * row;
        return (new(isFriend ? x : 1f - x, firstOfTeam.Y + 0.135f * column + (row == 1 ? 0.065f : 0f)), 1f + 0.08f * column);
    }

    void ForgetAllBut(ReadOnlySpan<Crowds.Fighter> fighters)
    {
        foreach (var who in places.Keys)
        {
            var isThere = false;
            foreach (ref readonly var one in fighters)
                isThere |= one.Who == who;
            if (!isThere && places.Remove(who))
            {
                seen.Remove(who);
                leaving.Remove(who);
                rooms.Remove(who);
            }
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
    public bool IsSeen(FigureRenderer one) => one.Leads || formation.IsWaiting && one.Post >= 0 || Array.IndexOf(ourRanks, one) >= 0 || Array.IndexOf(theirRanks, one) >= 0;

    /// <summary>There is none for him, and he is on his way out of the picture.</summary>
    public bool IsLeaving(FigureRenderer one) => leaving.Contains(one);

    /// <summary>On which place somebody fights, the first one being the nearest.</summary>
    public int NumberOf(Renderer who) => Math.Max(0, Math.Max(Array.IndexOf(ourRanks, who), Array.IndexOf(theirRanks, who)));

    /// <summary>To which side he looks: 1 to the right. Who has got behind a giant's back turns to him.</summary>
    public float SideOf(FigureRenderer one) =>
        one.Base != "base.friend" || hasGiant && !one.Leads && !formation.IsWaiting && around[Math.Min(NumberOf(one), around.Length - 1)].X > 0.6f ? -1f : 1f;

    /// <summary>
    /// Whoever has a place keeps it, so that nobody else has to move. A free one is for whoever looks like nobody else who is seen, before all for who comes back from
    /// the front, then by their posts; whom somebody has called comes last. Of those who look alike, or like one of the player's, one sees no second one
    /// beside others.
    /// </summary>
    void CloseUp(FigureRenderer?[] ranks, ReadOnlySpan<Crowds.Fighter> fighters, bool areFriends, int most)
    {
        const int called = 100;
        for (var i = 0; i < ranks.Length; i++)
            if (ranks[i] is { } there && (i >= most || !IsIn(there, fighters)))
                ranks[i] = null;
        for (var i = 0; i < most; i++)
        {
            var least = (Alike: ranks[i] is { } holder ? AlikeTo(holder, fighters) : int.MaxValue, Order: -1);
            foreach (ref readonly var one in fighters)
                if (one.IsFriend == areFriends && CanStand(one) && one.Who is FigureRenderer figure && Array.IndexOf(ranks, figure) < 0
                    && (AlikeTo(figure, fighters), led.Contains(figure) ? 0 : figure.Post < 0 ? called : 1 + figure.Post) is var worth && worth.CompareTo(least) < 0
                    && (figure.Post >= 0 || worth.Item1 == 0))
                    (ranks[i], least) = (figure, worth);
        }
        for (var i = most - 1; i >= 0; i--)
            if (ranks[i] is { } twin && AlikeTo(twin, fighters) > 0 && Array.Exists(ranks, other => other != null && other != twin))
                ranks[i] = null;
        // The nearest places are never free.
        for (int i = 0, last = most - 1; i < last; last--)
        {
            while (i < last && ranks[i] != null)
                i++;
            if (i < last && ranks[last] is { } farthest)
                (ranks[i], ranks[last]) = (farthest, null);
        }

        static bool IsIn(Renderer who, ReadOnlySpan<Crowds.Fighter> fighters)
        {
            foreach (ref readonly var one in fighters)
                if (one.Who == who)
                    return CanStand(one);
            return false;
        }
    }

    /// <summary>How many others are seen who look like him, in whatever cloth; and whoever wears other cloth has a twin.</summary>
    int AlikeTo(FigureRenderer who, ReadOnlySpan<Crowds.Fighter> fighters)
    {
        var count = who.Costume == null ? 0 : 1;
        foreach (ref readonly var one in fighters)
            if (one.Who is FigureRenderer other && other != who && other.Figure == who.Figure
                && (other.Leads || Array.IndexOf(ourRanks, other) >= 0 || Array.IndexOf(theirRanks, other) >= 0))
                count++;
        return count;
    }

    static bool CanStand(in Crowds.Fighter one) => one is { Leads: false, Who: FigureRenderer { IsCopy: false } };
}
