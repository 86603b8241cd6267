namespace Quillmark.Desktop;

// Some room for each: between two fronts, beside who leads, and in sight.

sealed partial class Crowds
{
    /// <summary>Between those of both sides who are near each other runs a line that nobody crosses.</summary>
    static void FormFronts(Span<Fighter> fighters)
    {
        foreach (ref var one in fighters)
        {
            float friends = 0f, foes = 0f, friendsAt = 0f, foesAt = 0f, tallest = one.Height;
            foreach (ref readonly var other in fighters)
            {
                var weight = MathF.Max(0f, 1f - Vector2.DistanceSquared(one.True, other.True) / (Sight * Sight * one.Height * one.Height));
                weight *= weight;
                if (weight > 0f)
                    tallest = MathF.Max(tallest, other.Height);
                if (other.IsFriend)
                    (friends, friendsAt) = (friends + weight, friendsAt + weight * other.True.Y);
                else
                    (foes, foesAt) = (foes + weight, foesAt + weight * other.True.Y);
            }
            one.Wanted = one.True;
            if (friends == 0f || foes == 0f)
                continue;
            var (side, others) = one.IsFriend ? (1f, foes) : (-1f, friends);
            var line = (friendsAt / friends + foesAt / foes) / 2f;
            var missing = (line - one.True.Y) * side + Gap / 2f * one.Height;
            if (missing > 0f && missing < Behind * tallest + Gap / 2f * one.Height)
                one.Wanted.Y += side * missing * MathF.Min(1f, others * 2f);
        }
    }

    /// <summary>Nobody's head hides behind the strip at the top of the screen: he is drawn further down, as soon as he comes.</summary>
    void ShowHeads(Span<Fighter> fighters)
    {
        foreach (ref var one in fighters)
            if (HighestOf(one) is var highest && highest > one.Wanted.Y)
                one.Place.Y = one.Wanted.Y = highest;
    }

    /// <summary>While they count down, nobody has them before his face, nor the commander's hat.</summary>
    void StandClearOfNumbers(ref Fighter one)
    {
        const float half = 0.1f, top = 0.31f, bottom = 0.49f, besideHat = 0.4f, inMiddle = 0.08f;
        var (middle, lowest, free) = (corner.X + size.X / 2f, corner.Y + bottom * size.Y, half * size.X + one.Width / 2f);
        if (MathF.Abs(one.Place.X - middle) >= free || one.Place.Y - one.Top >= lowest || one.Place.Y <= corner.Y + top * size.Y)
            return;
        var beside = one.True.X - middle;
        one.Place = MathF.Abs(beside) > inMiddle * size.X ? one.Place with { X = middle + MathF.CopySign(free, beside) }
            : new Vector2(MathF.Min(one.Place.X, corner.X + besideHat * size.X), lowest + one.Top);
    }

    /// <summary>Where his feet are at least.</summary>
    float HighestOf(in Fighter one) =>
        MathF.Min(corner.Y + Strip * size.Y + one.Top, one.True.Y + MathF.Max(0f, (one.True.Y - corner.Y) * 3f));

    void FindRoom(Span<Fighter> fighters, float wallTop, bool isSky, Func<Vector2, bool>? isDeep)
    {
        var room = Math.Clamp(MathF.Sqrt(Crowd / Math.Max(1, fighters.Length)), 0.55f, 1f);
        var leads = FindRival(fighters);
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var i = 0; i < fighters.Length; i++)
                for (var j = i + 1; j < fighters.Length; j++)
                    if (!(IsPlaced(fighters[i]) && IsPlaced(fighters[j])))
                        Part(ref fighters[i], ref fighters[j], room);
            foreach (ref var one in fighters)
            {
                one.Place += (one.Wanted - one.Place) * 0.01f;
                foreach (var holder in holders)
                    LeaveFree(ref one, holder, isSky, hasWall: wallTop < float.MaxValue);
                if (one is { Leads: true, IsFriend: false })
                    foreach (var isle in isles)
                        FlyBeside(ref one, isle);
                // Nobody is pushed out of sight, or stands behind the strip at the bottom. The edge cuts nothing of anybody: no wing, no weapon, no mount.
                if (one.Who is FigureRenderer { IsAimedAt: true } || one.Leads || one.True.X > corner.X && one.True.X < corner.X + size.X)
                {
                    // Nobody small fights behind the round signs at the upper left, which may be two in a row.
                    const float two = 1.75f;
                    var signs = one.Leads ? Signs * size.X : one.Place.Y - one.Top < corner.Y + LowestSign * size.Y ? two * Signs * size.X : 0f;
                    var half = MathF.Min((size.X - signs) / 2f, MathF.Max((one.Leads ? 0.5f : 0.55f) * one.Width, 0.5f * one.Breadth));
                    one.Place.X = MathF.Max(corner.X + signs + half, MathF.Min(one.Place.X - one.Aside, corner.X + size.X - half)) + one.Aside;
                }
                if (Moment.IsCountedDown && one.IsFriend && !isSky)
                    StandClearOfNumbers(ref one);
                one.Place.Y = Math.Max(MathF.Min(one.Place.Y, one.IsFriend ? corner.Y + Ground * size.Y : wallTop), HighestOf(one));
                // Where the player walks out of a leader's way, both are seen where they are.
                if (one is { Leads: true, IsFriend: false } && !isSky && wallTop == float.MaxValue)
                    one.Place.X = one.True.X;
            }
        }
        static bool IsPlaced(in Fighter one) => one.Flanks || one.IsCompany || one is { Leads: true, IsFriend: false };

        if (leads >= 0)
            // Where one sees him.
            flanks.Surround(fighters[leads], fighters[leads].True + AsideOf(fighters[leads].Who), fighters,
                new Flanks.Field(corner, size, MathF.Min(wallTop, corner.Y + Ground * size.Y), muzzle, holders.Count, isDeep));
        else
            flanks.IsAtTable = false;
        if (wallTop < float.MaxValue && !isSky)
            Besiege(fighters, wallTop);
        if (leads >= 0 && wallTop < float.MaxValue && !isSky)
            ShowFaces(fighters);
        else
        {
            hidden.Clear();
            seats.Clear();
        }
    }

    /// <summary>Where the enemy is who leads, or -1. As long as there is one, all heroes fight him.</summary>
    int FindRival(Span<Fighter> fighters)
    {
        var leads = -1;
        for (var i = 0; i < fighters.Length; i++)
            if (fighters[i] is { Leads: true, IsFriend: false })
                leads = i;
        foreach (ref var one in fighters)
            if (!(one.Flanks = one.IsFriend && leads >= 0))
                flanks.Forget(one.Who);
        return leads;
    }

    /// <summary>Before the open sky one sees both wings of who leads: he goes where there is more of it, or below the isle.</summary>
    void FlyBeside(ref Fighter one, (Vector2 Middle, Vector2 Half) isle)
    {
        const float covered = 0.3f;
        var middle = one.Place - new Vector2(one.Aside, one.Height / 2f);
        var (missing, low) = (isle.Half.X + one.Breadth / 2f - MathF.Abs(middle.X - isle.Middle.X), isle.Half.Y + one.Height / 2f - (middle.Y - isle.Middle.Y));
        if (missing <= 0f || low <= 0f || low > 2f * isle.Half.Y + one.Height)
            return;
        var isRight = isle.Middle.X > corner.X + size.X / 2f;
        if (size.X / 2f + (isRight ? 1f : -1f) * (isle.Middle.X - corner.X - size.X / 2f) - isle.Half.X - Signs * size.X > one.Breadth)
            one.Place.X += isRight ? -missing : missing;
        else
            one.Place.Y += MathF.Max(0f, low - covered * one.Height);
    }

    /// <summary>Before a wall nobody stands behind those who hold it, and an enemy who leads them never comes so near that his mouth is hidden.</summary>
    static void LeaveFree(ref Fighter one, in Holder holder, bool isSky, bool hasWall)
    {
        const float chin = 0.55f, overBarrel = 0.8f;
        var aside = one.Place.X - holder.Foot.X;
        if (isSky)
        {
            var room = one.Width / 2f + HalfAWing * holder.Height;
            var near = 1f - MathF.Abs(one.Place.Y - one.Height / 2f - holder.Foot.Y + holder.Height / 2f) / (one.Height + holder.Height);
            if (near > 0f && MathF.Abs(aside) < room)
                one.Place.X += (aside < 0f ? -1f : 1f) * (room - MathF.Abs(aside)) * MathF.Min(1f, near * 2f);
        }
        // Whoever leads is seen over the barrel, not over the hat.
        if (!isSky && one is { Leads: true, IsFriend: false } && MathF.Abs(aside) < overBarrel * holder.Height)
            one.Place.X = holder.Foot.X + (aside < 0f ? -overBarrel : overBarrel) * holder.Height;
        if (!isSky && (one is { Leads: true, IsFriend: false } || hasWall && MathF.Abs(aside) < one.Width / 2f + Slim * holder.Height))
            one.Place.Y = MathF.Min(one.Place.Y, holder.Top - chin * one.Height);
    }

    /// <summary>Beside each other, or so far behind that the face is free. Whoever fights a leader keeps his place: those who run past him go around him.</summary>
    static void Part(ref Fighter one, ref Fighter other, float room)
    {
        const float broadest = 1f, close = 0.85f, behind = 0.9f, amongFoes = 1.2f, amongFriends = 1.5f, betweenFronts = 1.7f;
        var way = one.Place - other.Place;
        var isPassed = one.Flanks || other.Flanks;
        var wide = (one.Width + other.Width) / 2f * room * (isPassed ? close : 1f);
        var (isLed, leader, led) = (one.Leads != other.Leads && one.IsFriend == other.IsFriend, one.Leads ? one : other, one.Leads ? other : one);
        if (isLed)
            wide = MathF.Max(wide, (MathF.Min(leader.Breadth, broadest * leader.Height) + led.Width) / 2f) * Air;
        if (MathF.Abs(way.X) >= wide)
            return;
        // Whoever belongs to the other end of him walks around him. A leader may be drawn far from where he belongs: there the others pass him.
        if (isLed ? (led.Wanted.Y - leader.Place.Y) * (led.Place.Y - leader.Place.Y) < 0f
            : one.IsFriend != other.IsFriend && !isPassed && (one.Wanted.Y - other.Wanted.Y) * way.Y < 0f)
            way.Y = 0f;
        var (front, back) = way.Y > 0f ? (one.Height, other.Height) : (other.Height, one.Height);
        var deep = MathF.Max(0.5f * MathF.Min(front, back), front - 0.15f * back) * room
            * (isPassed ? behind : one.IsFriend != other.IsFriend ? betweenFronts : one.IsFriend ? amongFriends : amongFoes);
        // Nobody stands right before or behind him, either: they go aside.
        if (isLed)
            (deep, way.Y) = (MathF.Max(deep, 0.45f * leader.Height), way.Y * 0.6f);
        var share = way / new Vector2(wide, deep);
        var distance = share.Length();
        if (distance >= 1f)
            return;
        var push = (distance > 0.02f ? share / distance : new Vector2(0.8f, 0.6f)) * (1f - distance) * new Vector2(wide, deep) * 0.5f;
        // The larger one keeps his place.
        var weight = one.Flanks ? 0f : other.Flanks ? 1f : other.Height * other.Height / (one.Height * one.Height + other.Height * other.Height);
        one.Place += push * weight;
        other.Place -= push * (1f - weight);
    }
}
