namespace Quillmark.Desktop;

// Before a wall: who holds it, who strikes at it, and whose face would be hidden there.

sealed partial class Crowds
{
    /// <summary>How far who holds a wall alone has stepped aside, as a share of the width, and to which side.</summary>
    float stepped, side;

    /// <summary>Where heroes before a wall fight who would have a hat before their faces among the others: shares of the picture.</summary>
    readonly Dictionary<Renderer, Vector2> seats = [];

    /// <summary>When somebody last left the others or came back to them: nobody walks to and fro.</summary>
    readonly Dictionary<Renderer, float> turned = [];

    /// <summary>Which enemies are at the wall, and where one sees them there: a share of the breadth, and how far above its foot.</summary>
    readonly Dictionary<Renderer, Vector2> besiegers = [];

    /// <summary>Who watches the end of who led the enemies, and from where: even numbers are at the left, higher ones farther up.</summary>
    readonly Dictionary<Renderer, int> guests = [];

    /// <summary>How far those who hold the wall reach to the left, up and to the right, with all that they wear and hold, in their heights.</summary>
    readonly Dictionary<Renderer, Vector3> outlines = [];

    /// <summary>How far somebody reaches to the left, up and to the right with all that he wears and holds. His gestures push nobody to and fro.</summary>
    Vector3 OutlineOf(Renderer who, in StagePainter.Standing it, float speed)
    {
        var now = new Vector3(it.Sprite.Anchor.X, it.Sprite.Anchor.Y, it.Sprite.Width - it.Sprite.Anchor.X) * it.Scale / it.Height;
        var before = outlines.GetValueOrDefault(who, now);
        return (outlines[who] = Vector3.Max(now, before + (now - before) * speed * 0.02f)) * it.Height;
    }

    /// <summary>Whoever waits for a tap is an enemy, however near the wall he is.</summary>
    static bool IsHolder(Renderer one, in StagePainter.Standing it) =>
        one is FigureRenderer { Base: "", Rim.W: > 0f, IsToTap: false } && it.Figure.Text.Rig != Rig.Static;

    /// <summary>Who holds a wall alone steps aside from the enemy who leads: one sees all of both.</summary>
    float StepOf(Dictionary<Renderer, StagePainter.Standing> standing, float speed, bool hasWall)
    {
        const float farthest = 0.26f, sure = 0.06f;
        var (holding, rival) = (0, default(Vector2?));
        foreach (var (renderer, it) in standing)
            if (IsHolder(renderer, it))
                holding++;
            else if (renderer is FigureRenderer { IsRival: true, Clip: not Clip.Death })
                rival = it.Place;
        var isFree = hasWall && holding == 1 && rival != null;
        var beside = isFree ? (rival!.Value.X - corner.X) / size.X - 0.5f : 0f;
        if (side == 0f || MathF.Abs(beside) > sure)
            side = beside > 0f ? -1f : 1f;
        stepped += ((isFree ? side * farthest : 0f) - stepped) * speed * 0.5f;
        return stepped * size.X;
    }

    /// <summary>
    /// Whoever strikes at the wall is seen right before it, where nobody stands who holds it or fights there: between them, or just above. He keeps his place.
    /// </summary>
    void Besiege(Span<Fighter> fighters, float wallTop)
    {
        const float near = 0.06f, step = 0.03f, row = 0.04f, close = 0.7f, kept = 0.6f;
        const int rows = 5, steps = 16;
        foreach (var who in besiegers.Keys)
            if (!asides.ContainsKey(who))
                besiegers.Remove(who);
        foreach (ref readonly var one in fighters)
            if (one is { IsFriend: true, Flanks: false })
                shown.Add(one.BodyAt(one.Place));
        // First those who have a place.
        foreach (var isNew in (ReadOnlySpan<bool>)[false, true])
            foreach (ref var one in fighters)
                if (one is { IsFriend: false, Leads: false } && one.True.Y > wallTop - near * size.Y && besiegers.ContainsKey(one.Who) != isNew
                    && FreePlace(one) is { } free)
                {
                    besiegers[one.Who] = free;
                    one.Place = one.Wanted = PlaceAt(free);
                    shown.Add(one.BodyAt(one.Place));
                }

        Vector2? FreePlace(in Fighter one)
        {
            if (besiegers.TryGetValue(one.Who, out var before) && IsFree(before, one, kept))
                return before;
            var from = (one.True.X - corner.X) / size.X;
            for (var high = 0; high < rows; high++)
                for (var away = 0; away < steps; away++)
                    foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                        if (new Vector2(from + side * away * step, high * row) is var place && IsFree(place, one, 1f))
                            return place;
            return null;
        }

        bool IsFree(Vector2 place, in Fighter one, float share)
        {
            var (middle, its) = one.BodyAt(PlaceAt(place));
            if (place.X < Signs || place.X > 1f - Signs)
                return false;
            foreach (var (there, other) in shown)
                if (MathF.Abs(middle.X - there.X) < (its.X * share + other.X) * close && MathF.Abs(middle.Y - there.Y) < (its.Y * share + other.Y) * close)
                    return false;
            // A hero's staff or the sun behind him hides as much as he does.
            foreach (var (there, other) in held)
                if (MathF.Abs(middle.X - there.X) < its.X * share + other.X && MathF.Abs(middle.Y - there.Y) < its.Y * share + other.Y)
                    return false;
            return true;
        }

        Vector2 PlaceAt(Vector2 place) => new(corner.X + place.X * size.X, wallTop - place.Y * size.Y);
    }

    /// <summary>
    /// Before a wall no hero has another one's hat or ears before his face: he stands so much further back. For whom there is no room there either, he fights
    /// wherever one sees most of him: the player never loses sight of a hero.
    /// </summary>
    void ShowFaces(Span<Fighter> fighters)
    {
        const float knee = 0.2f, beside = 0.8f, returns = 0.1f, farthest = 1f, stays = 1.5f;
        const int many = 3;
        // From the wall upwards.
        fighters.Sort(static (one, other) => other.Place.Y.CompareTo(one.Place.Y));
        for (var i = 0; i < fighters.Length; i++)
        {
            ref var one = ref fighters[i];
            if (!one.IsFriend)
                continue;
            var before = one.Place.Y;
            LeaveHoldersFree(ref one);
            var free = one.Place.Y;
            foreach (ref readonly var other in fighters[..i])
                if (other.IsFriend && !seats.ContainsKey(other.Who) && MathF.Abs(one.Place.X - other.Place.X) < beside * (one.Width + other.Width) / 2f)
                    free = MathF.Min(free, other.Place.Y - other.Top + knee * one.Height);
            // Higher up he would be before the enemy who leads.
            var wasAway = seats.ContainsKey(one.Who);
            var highest = MathF.Max(corner.Y + Told * size.Y + one.Top, before - farthest * one.Height) + (wasAway ? returns * one.Height : 0f);
            var isAway = free < before && free < highest || !one.Flanks && flanks.Count >= many;
            if (isAway != wasAway && turned.TryGetValue(one.Who, out var since) && last - since is >= 0f and < stays)
                isAway = wasAway;
            if (isAway != wasAway)
                turned[one.Who] = last;
            hidden.Remove(one.Who);
            if (!isAway)
            {
                seats.Remove(one.Who);
                one.Place.Y = free;
            }
            else if (FindSeat(one, fighters) is { } seat)
                one.Place = seat;
            else
                hidden.Add(one.Who);
        }
    }

    /// <summary>Where least of him, of other heroes, of who leads the enemies and of what waits for a tap is covered. He keeps his place for as long as another one isn't much better.</summary>
    Vector2? FindSeat(in Fighter one, ReadOnlySpan<Fighter> fighters)
    {
        const int columns = 12, rows = 10;
        const float lowest = 0.6f, kept = 0.5f, far = 0.3f, most = 1f;
        var (best, least) = (default(Vector2), float.MaxValue);
        if (seats.TryGetValue(one.Who, out var before))
            (best, least) = (before, CostOf(before, one, fighters) - kept);
        // No other costs less than nothing.
        for (var row = 0; row < rows && least > 0f; row++)
            for (var column = 0; column < columns; column++)
            {
                var seat = new Vector2(Signs + (1f - Signs) * (column + 0.5f) / columns, Told + one.Top / size.Y + (lowest - Told - one.Top / size.Y) * row / (rows - 1f));
                var cost = CostOf(seat, one, fighters) + far * Vector2.Distance(seat, (one.Place - corner) / size);
                if (cost < least)
                    (best, least) = (seat, cost);
            }
        if (least > most)
            return null;
        seats[one.Who] = best;
        return corner + best * size;

        float CostOf(Vector2 seat, in Fighter one, ReadOnlySpan<Fighter> fighters)
        {
            const float air = 1.15f, broad = 0.45f;
            var (middle, half) = one.BodyAt(corner + seat * size);
            half *= air;
            var covered = MathF.Max(0f, half.X - MathF.Min(middle.X - corner.X, corner.X + size.X - middle.X)) * half.Y;
            foreach (var (there, its) in shown)
                covered += Shared(there, its);
            foreach (var (there, its) in held)
                covered += Shared(there, its);
            foreach (ref readonly var other in fighters)
                if (other.Who != one.Who && (other.IsFriend || other.Leads) && other.BodyAt(other.Place) is var (there, its))
                    covered += Shared(there, other.Leads ? its with { X = broad * other.Breadth } : its);
            return covered / (4f * half.X * half.Y);

            float Shared(Vector2 there, Vector2 its) => MathF.Max(0f, MathF.Min(2f * half.X, half.X + its.X - MathF.Abs(middle.X - there.X)))
                * MathF.Max(0f, MathF.Min(2f * half.Y, half.Y + its.Y - MathF.Abs(middle.Y - there.Y)));
        }
    }

    /// <summary>Whoever fights before a wall touches nobody who holds it, nor what that one holds: he steps aside to the picture's edge, or back where that is too far.</summary>
    void LeaveHoldersFree(ref Fighter one)
    {
        const float breadth = 0.5f, sole = 0.1f, farthest = 0.8f;
        foreach (var (middle, half) in held)
        {
            var (beside, above) = (breadth * one.Width + half.X, middle.Y - half.Y + sole * one.Height);
            if (MathF.Abs(one.Place.X - middle.X) >= beside || one.Place.Y <= above)
                continue;
            var isLeft = one.Place.X < corner.X + size.X / 2f;
            var x = middle.X + (isLeft ? -beside : beside);
            if (MathF.Abs(x - one.Place.X) < farthest * one.Height
                && (isLeft ? x > corner.X + Signs * size.X + breadth * one.Width : x < corner.X + size.X - breadth * one.Width))
                one.Place.X = x;
            else
                one.Place.Y = above;
        }
    }

    /// <summary>
    /// What becomes of who led the enemies is shown in the midst of the field: heroes watch it from both sides, above the words that tell it, each on the side that is
    /// nearer to him.
    /// </summary>
    void LeaveStage(Span<Fighter> fighters)
    {
        const float beside = 0.36f, inner = 0.03f, lowest = 0.535f, behind = 0.15f;
        const int rows = 3;
        var (middle, view) = (corner.X + size.X / 2f, MathF.Min(size.X, size.Y * 720f / 1280f));
        foreach (ref var one in fighters)
        {
            if (!one.IsFriend)
                continue;
            if (!guests.TryGetValue(one.Who, out var place))
            {
                var side = (one.True + AsideOf(one.Who)).X < middle ? 0 : 1;
                for (place = side; guests.ContainsValue(place) && place < 2 * rows;)
                    place = place % 2 == side ? place ^ 1 : (place ^ 1) + 2;
                guests[one.Who] = place;
            }
            // Whoever comes too late for a place is seen behind the others.
            var (row, isRight) = (Math.Min(place / 2, rows - 1), place % 2 == 1);
            one.Place = new Vector2(middle + (isRight ? 1f : -1f) * (beside - inner * row) * view + one.Aside, corner.Y + (lowest - behind * row) * size.Y);
        }
    }
}
