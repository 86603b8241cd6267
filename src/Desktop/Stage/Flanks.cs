namespace Quillmark.Desktop;

/// <summary>
/// Heroes fight an enemy who leads from both sides: beside him as far as there is room, and else before his feet, where the way of the shots stays free.
/// Each keeps his place as long as he fits there. Where the ground ends, or something lies that one has to see, there is no place.
/// </summary>
sealed class Flanks(List<(Vector2 Middle, Vector2 Half)> shown)
{
    /// <summary>Where somebody fights who leads: beside him or in some row before his feet, and whether as the first or second one from the picture's edge.</summary>
    readonly record struct Post(int Row, int Column, bool IsLeft)
    {
        public int Far => 2 * Row + Column;
        public float Side => IsLeft ? -1f : 1f;
    }

    /// <summary>The part of the picture in which they fight, its lowest place, where shots leave the gun, how many hold the wall, and where the ground ends.</summary>
    public readonly record struct Field(Vector2 Corner, Vector2 Size, float Lowest, Vector2? Muzzle, int Holders, Func<Vector2, bool>? IsDeep);

    /// <summary>Whoever stands there already needs a little less room, in his breadths, than who comes: nobody comes and goes.</summary>
    const float Room = 0.15f, Kept = -0.15f;

    /// <summary>On each side there is room for one beside who leads, and for two in each row before him.</summary>
    static readonly (int Row, int Column)[] places = [(0, 0), (1, 0), (1, 1), (2, 0), (2, 1)];

    /// <summary>Who fights him, and from where; and where those stood who have no room there any more.</summary>
    readonly Dictionary<Renderer, Post> posts = [], former = [];
    readonly HashSet<Post> taken = [];

    /// <summary>How broad he is. Wings that beat push nobody to and fro.</summary>
    float broad;

    Field field;

    /// <summary>Where he truly is, the middle of all that one sees of him, half of that with some air, his belly, and the first row before him.</summary>
    float at, middle, beside, belly, low;

    /// <summary>Where the shots come from, and how far one row is before the other, as a share of their height.</summary>
    Vector2 gun;
    float behind;

    /// <summary>He has had a dish before him: it is fought for in the midst of all, and heroes leave room for it.</summary>
    public bool IsAtTable { get; set; }

    public int Count => taken.Count;

    public bool Has(Renderer who) => posts.ContainsKey(who);

    public void Forget(Renderer who) => posts.Remove(who);

    public void Pass(float seconds) => broad *= MathF.Exp(-0.3f * seconds);

    /// <summary>Around the leader, whose feet are seen at this place.</summary>
    public void Surround(in Crowds.Fighter leader, Vector2 foot, Span<Crowds.Fighter> fighters, in Field on)
    {
        const float step = 0.12f, near = 0.95f, overHats = 0.04f;
        field = on;
        broad = MathF.Max(broad, leader.Breadth);
        behind = IsAtTable ? 0.9f : 1.2f;
        if (IsAtTable)
            (foot.Y, field) = (MathF.Max(foot.Y, on.Corner.Y + Crowds.Told * on.Size.Y + leader.Tall), on with { Lowest = on.Lowest - overHats * on.Size.Y });
        (at, middle, beside, low) = (leader.True.X, foot.X - leader.Aside, near * broad / 2f, foot.Y + step * leader.Height);
        (belly, gun) = (foot.Y - 0.3f * leader.Height, on.Muzzle ?? new Vector2(middle, float.MaxValue));
        taken.Clear();
        former.Clear();
        // First those who have a place.
        foreach (ref var one in fighters)
            if (one.Flanks && posts.TryGetValue(one.Who, out var post))
            {
                if (Fits(post, one, Kept) && taken.Add(post))
                    shown.Add(BodyAt(post, one));
                else if (posts.Remove(one.Who))
                    former[one.Who] = post;
            }
        foreach (ref var one in fighters)
            if (one.Flanks)
                Station(ref one);
    }

    /// <summary>Who came first has the nearer one; the others follow as soon as there is room.</summary>
    void Station(ref Crowds.Fighter one)
    {
        var hasPost = posts.TryGetValue(one.Who, out var post);
        if (FreePost(one) is { } free && (!hasPost || free.Far < post.Far))
        {
            taken.Add(posts[one.Who] = post = free);
            shown.Add(BodyAt(post, one));
        }
        else if (!hasPost)
        {
            one.Flanks = false;
            return;
        }
        one.Place = PlaceAt(post, one);
    }

    /// <summary>At first on his own side, and where nobody else is. The player never loses sight of a hero: where it is crowded he stands where he covers least of others.</summary>
    Post? FreePost(in Crowds.Fighter one)
    {
        var isLeft = one.True.X < at;
        // At a table there are as many on each side.
        if (IsAtTable && taken.Count(static post => post.IsLeft) is var left && 2 * left != taken.Count)
            isLeft = 2 * left < taken.Count;
        var (best, least) = (default(Post?), float.MaxValue);
        for (var crowded = 0; crowded <= 2 && best == null; crowded++)
            foreach (var (row, column) in places)
                foreach (var side in (ReadOnlySpan<bool>)[isLeft, !isLeft])
                    if (new Post(row, column, side) is var post && !taken.Contains(post) && HasGround(post, one, Room))
                    {
                        if (crowded < 2 && (crowded > 0 || !IsHeld(side, one)) && Fits(post, one, Room))
                            return post;
                        if (crowded == 2 && CoveredAt(post, one) is var covered && covered < least)
                            (best, least) = (post, covered);
                    }
        return best;
    }

    float CoveredAt(Post post, in Crowds.Fighter one)
    {
        // Nobody walks to and fro for a little more air.
        const float stays = 0.5f;
        var (body, free) = BodyAt(post, one);
        return Covered(body, free) * (former.TryGetValue(one.Who, out var his) && his == post ? stays : 1f);
    }

    /// <summary>How much of those whom nobody may hide.</summary>
    float Covered(Vector2 middle, Vector2 half)
    {
        var covered = 0f;
        foreach (var (there, its) in shown)
            covered += MathF.Max(0f, half.X + its.X - MathF.Abs(middle.X - there.X)) * MathF.Max(0f, half.Y + its.Y - MathF.Abs(middle.Y - there.Y));
        return covered;
    }

    /// <summary>Where heroes hold the wall beside the gun, one more on each side is enough: the picture stays calm.</summary>
    bool IsHeld(bool isLeft, in Crowds.Fighter one)
    {
        const int crew = 3;
        var own = posts.TryGetValue(one.Who, out var his) ? his : default(Post?);
        foreach (var post in taken)
            if (post.IsLeft == isLeft && post != own)
                return field.Holders >= crew;
        return false;
    }

    bool Fits(Post post, in Crowds.Fighter one, float room)
    {
        if (!HasGround(post, one, room))
            return false;
        var (body, free) = BodyAt(post, one);
        return Covered(body, free * (room == Kept ? 0.7f : 1f)) == 0f;
    }

    bool HasGround(Post post, in Crowds.Fighter one, float room) => AwayAt(post, one) >= room * one.Width;

    (Vector2 Middle, Vector2 Half) BodyAt(Post post, in Crowds.Fighter one) => one.BodyAt(PlaceAt(post, one));

    Vector2 PlaceAt(Post post, in Crowds.Fighter one) => new(InnerAt(post, one) + post.Side * AwayAt(post, one) + one.Aside, FootOf(post.Row, one));

    float FootOf(int row, in Crowds.Fighter one) => MathF.Min(low + row * behind * one.Top, field.Lowest);

    /// <summary>What he leaves free: the leader, or the way of the shots.</summary>
    float InnerAt(Post post, in Crowds.Fighter one)
    {
        const float half = 0.35f, line = 0.16f;
        if (post.Row == 0)
            return middle + post.Side * (beside + half * one.Width);
        var flown = Math.Clamp((gun.Y - FootOf(post.Row, one) + one.Top / 2f) / (gun.Y - belly), 0f, 1f);
        return Space.Lerp(gun.X, middle, flown) + post.Side * line * field.Size.X;
    }

    /// <summary>How far he is from there: towards the picture's edge or the ground's, the second one nearer.</summary>
    float AwayAt(Post post, in Crowds.Fighter one)
    {
        const float wing = 0.3f, farthest = 1.6f, sole = 0.15f;
        var (inner, corner, size) = (InnerAt(post, one), field.Corner, field.Size);
        var room = post.IsLeft ? inner - corner.X - Crowds.Signs * size.X : corner.X + size.X - inner - wing * one.Width;
        var away = MathF.Min(room - one.Width / 2f, farthest * one.Width);
        while (field.IsDeep != null && away > -one.Width && field.IsDeep(new Vector2(inner + post.Side * (away + sole * one.Width) + one.Aside, FootOf(post.Row, one))))
            away -= 0.05f * one.Width;
        return away - post.Column * one.Width;
    }
}
