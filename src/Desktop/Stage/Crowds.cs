namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// The battle's rules let fighters stand in each other's arms. The picture draws them apart, so that each face is seen, and each side as a
/// front of its own: the player's below, the others above.
/// </summary>
sealed class Crowds
{
    // Lengths in figure heights.

    /// <summary>Further away from its true place, nobody would believe what hits a figure. One of a team belongs into the picture.</summary>
    const float Furthest = 3.2f;

    /// <summary>The room for each, and between two fronts.</summary>
    const float Width = 1.25f, Gap = 1.25f;

    /// <summary>Who is that near has to do with each other. Whoever has got so far behind the other front stays there.</summary>
    const float Sight = 3f, Behind = 2.2f;

    /// <summary>What happens so near to a fighter happens to him.</summary>
    const float Near = 1.6f;

    /// <summary>So many have all the room they want. Where more come, there is less for each.</summary>
    const float Crowd = 24f;

    /// <summary>What most wear on their heads makes them so many times as high.</summary>
    const float Hat = 1.3f;

    /// <summary>The interface's at the top of the picture, as a share of its height.</summary>
    const float Strip = 0.075f;

    /// <summary>So broad is the column of signs at the picture's left edge, as a share of its width: whoever leads stands beside it.</summary>
    public const float Signs = 0.095f;

    /// <summary>Below that strip the interface tells what is urgent. So high is somebody in a plane whom a blow throws up.</summary>
    const float Told = 0.11f, Thrown = 1.5f;

    /// <summary>Half of the room of whoever keeps his place, in a plane and on his feet.</summary>
    const float HalfAWing = 0.7f, Slim = 0.35f;

    /// <summary>Around who leads there is air: so many times the room that others have.</summary>
    const float Air = 1.3f;

    /// <summary>Whoever has turned over by so many degrees tumbles, and is nobody to step aside for.</summary>
    const float Nod = 15f;

    const int Passes = 8;

    internal struct Fighter
    {
        public Renderer Who;

        /// <summary>Where the rules have him, where he belongs by his front, and where he is drawn.</summary>
        public Vector2 True, Wanted, Place;
        public float Height, Width;

        /// <summary>How high he is, with what he wears, how far his feet are to the right of the middle of all that one sees of him, and how broad
        /// that is.</summary>
        public float Top, Aside, Breadth;
        public bool IsFriend, Leads;
    }

    /// <summary>Somebody on a wall, or with a gun, who keeps his place: nobody hides behind his hat.</summary>
    readonly record struct Holder(Vector2 Foot, float Height)
    {
        public float Top => Foot.Y - Hat * Height;
    }

    readonly List<Fighter> crowd = [];
    readonly List<Holder> holders = [];

    /// <summary>Isles and what else floats in the sky: their middles, and half of their breadth and height.</summary>
    readonly List<(Vector2 Middle, Vector2 Half)> isles = [];
    readonly Tableau tableau = new();

    /// <summary>Who is in sight, by the order in which they have come.</summary>
    readonly Dictionary<Renderer, int> comers = [];
    int came;

    /// <summary>How far who holds a wall alone has stepped aside, as a share of the width, and to which side.</summary>
    float stepped, side;

    /// <summary>In units of the field, so that they hold however near the camera comes.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];

    /// <summary>Who fights a leader from his left.</summary>
    readonly Dictionary<Renderer, bool> flanks = [];
    float last, unit = 1f;
    bool areTeams;

    /// <summary>The part of the picture in which they stay.</summary>
    Vector2 corner, size;

    /// <summary>Of many alike each has a step of his own: from 0 to 1, and never that of who came before him.</summary>
    public float GaitOf(Renderer who)
    {
        const float golden = 0.618f;
        if (!comers.TryGetValue(who, out var number))
            comers[who] = number = came++;
        return number * golden % 1f;
    }

    /// <summary>How far he is drawn from his true place.</summary>
    public Vector2 AsideOf(Renderer who) => asides.GetValueOrDefault(who) * unit;

    /// <summary>Of two teams: on which place behind who leads him somebody fights, from 0 on.</summary>
    public int NumberOf(Renderer who) => tableau.NumberOf(who);

    public FigureRenderer? MatchOf(FigureRenderer one) => tableau.MatchOf(one);

    public bool IsSeen(FigureRenderer one) => tableau.IsSeen(one);

    /// <summary>What strikes those at this place goes along with them. Two teams stand far from their true places: there it strikes only one.</summary>
    public Vector2 AsideAt(Vector2 place)
    {
        if (areTeams)
        {
            var (nearest, aside) = (float.MaxValue, Vector2.Zero);
            foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
                if (Vector2.DistanceSquared(place, one.True) is var far && far < nearest)
                    (nearest, aside) = (far, AsideOf(one.Who));
            return aside;
        }
        var (sum, weights) = (Vector2.Zero, 0f);
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
        {
            var near = 1f - Vector2.DistanceSquared(place, one.True) / (Near * Near * one.Height * one.Height);
            if (near <= 0f)
                continue;
            // Whoever stands right there counts for more than all others.
            var weight = near * near / (1.02f - near);
            (sum, weights) = (sum + AsideOf(one.Who) * weight, weights + weight);
        }
        return sum / MathF.Max(1f, weights);
    }

    /// <summary>
    /// Once for each picture. They walk to their places in the camera's view, and come to rest there. In the sky they pass who holds the gun on both
    /// sides. Nobody steps aside over the deep.
    /// </summary>
    public void Spread(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float unit, (Vector2 Corner, Vector2 Size) frame,
        float wallTop = float.MaxValue, bool isSky = false, Formation? formation = null, Func<Vector2, bool>? isDeep = null)
    {
        (corner, size) = frame;
        this.unit = unit;
        areTeams = formation != null;
        var passed = Math.Clamp(seconds - last, 0f, 0.25f);
        var speed = 1f - MathF.Exp(-9f * passed);
        last = seconds;
        crowd.Clear();
        holders.Clear();
        isles.Clear();
        const float besideGun = 0.07f;
        var step = StepOf(standing, speed, hasWall: wallTop < float.MaxValue && !isSky);
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f } && it.Figure.Text.Rig != "static")
            {
                // Whoever has walked to the edge isn't cut by it, and who flies high up keeps his head below what is told there.
                var half = isSky ? MathF.Max(HalfAWing * it.Height, 0.5f * it.Sprite.Width * it.Scale) : Slim * it.Height;
                // Heroes leave room to the gun between them.
                var away = wallTop < float.MaxValue && it.Figure.Text.Attack != "gun" ? besideGun * size.X * MathF.Sign(it.Place.X - corner.X - size.X / 2f) : 0f;
                var place = it.Place with { X = MathF.Max(corner.X + half, MathF.Min(it.Place.X + step + away, corner.X + size.X - half)) };
                if (isSky)
                    place.Y = MathF.Max(place.Y, corner.Y + Told * size.Y + Thrown * it.Height);
                holders.Add(new Holder(place, it.Height));
                asides[renderer] = (place - it.Place) / unit;
            }
            else if (isSky && renderer is FigureRenderer { Rim.W: > 0f } && it.Figure.Text.Rig == "static")
                isles.Add((it.Middle, new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f));
            // Heroes' copies take no room from them.
            else if (formation == null && renderer is FigureRenderer { IsCopy: true, Base: "base.friend" })
                continue;
            // Whom nobody may hide is aimed at: he is seen where he is.
            else if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death, SortingOrder: <= 0 } who && !Tumbles(who) && it.Figure.Text.Rig != "static")
                crowd.Add(new Fighter
                {
                    Who = who, True = it.Place, Place = it.Place + AsideOf(who), IsFriend = who.Base == "base.friend", Leads = who.Leads,
                    Height = it.Height,
                    Top = formation == null ? (it.Figure.Text.Height * (who.Leads ? 1f : Hat) + it.Figure.Text.Hover) * it.Height : it.Sprite.Anchor.Y * it.Scale,
                    Aside = (it.Sprite.Anchor.X - it.Sprite.Width / 2f) * it.Scale, Breadth = it.Sprite.Width * it.Scale,
                    Width = MathF.Max(Width, it.Figure.Text.Radius * 3.2f) * it.Height,
                });
        var fighters = CollectionsMarshal.AsSpan(crowd);
        if (formation is { } teams)
            tableau.Arrange(fighters, teams, passed, corner, size);
        else
        {
            FormFronts(fighters);
            if (wallTop == float.MaxValue && !isSky)
                Scatter(fighters);
            ShowHeads(fighters);
            FindRoom(fighters, wallTop, isSky);
        }
        foreach (ref readonly var one in fighters)
        {
            var (aside, furthest) = (AsideOf(one.Who), Furthest * one.Height);
            var way = one.Place - one.True - aside;
            if (formation != null)
                (aside, furthest) = ((one.Leads ? one.Place : OnGround(one.Place, isDeep)) - one.True, float.MaxValue);
            // Nobody trembles.
            else if (way.LengthSquared() > 1f)
                aside += way * speed;
            // In the open a leader's face matters more than his feet. Who has lost the ground under them is seen beside it.
            var avoided = formation != null || one.Leads && wallTop == float.MaxValue ? null : isDeep;
            if (avoided?.Invoke(one.True) == true)
                aside = AsideOf(one.Who) * (1f - speed);
            else if (avoided != null)
                while (avoided(one.True + aside))
                    aside *= 0.8f;
            asides[one.Who] = aside * (MathF.Min(1f, furthest / MathF.Max(1f, aside.Length())) / unit);
        }
        // Who falls, falls where he was seen; into the deep, where he truly does.
        foreach (var (who, aside) in asides)
            if (standing.TryGetValue(who, out var it))
            {
                if (Tumbles(who))
                    asides[who] = aside * (1f - speed);
                standing[who] = it with { Place = it.Place + aside * unit };
            }
            else
            {
                asides.Remove(who);
                comers.Remove(who);
                flanks.Remove(who);
            }
    }

    /// <summary>Who holds a wall alone steps aside from the enemy who leads: one sees all of both.</summary>
    float StepOf(Dictionary<Renderer, StagePainter.Standing> standing, float speed, bool hasWall)
    {
        const float farthest = 0.22f, sure = 0.06f;
        var (holding, rival) = (0, default(Vector2?));
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f } && it.Figure.Text.Rig != "static")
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

    /// <summary>Of who leads one sees the face, also while he fights against a net.</summary>
    static bool Tumbles(Renderer who) => who is FigureRenderer { Leads: false, Spin: <= -Nod or >= Nod };

    /// <summary>Nearer to the middle of the picture, where the ground is.</summary>
    Vector2 OnGround(Vector2 place, Func<Vector2, bool>? isDeep)
    {
        const int steps = 16;
        var middle = corner.X + size.X / 2f;
        for (var step = 0; step < steps && isDeep?.Invoke(place) == true; step++)
            place.X = middle + (place.X - middle) * 0.95f;
        return place;
    }

    /// <summary>Where there is room enough, those who were called in a row don't stay in it.</summary>
    void Scatter(Span<Fighter> fighters)
    {
        const float far = 0.9f;
        foreach (ref var one in fighters)
            if (one is { Leads: false, IsFriend: false } && MathF.SinCos(GaitOf(one.Who) * MathF.Tau) is var (sin, cos))
                one.Wanted += new Vector2(cos, sin) * (far * one.Height);
    }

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

    /// <summary>Where his feet are at least.</summary>
    float HighestOf(in Fighter one) =>
        MathF.Min(corner.Y + Strip * size.Y + one.Top, one.True.Y + MathF.Max(0f, (one.True.Y - corner.Y) * 3f));

    void FindRoom(Span<Fighter> fighters, float wallTop, bool isSky)
    {
        var room = Math.Clamp(MathF.Sqrt(Crowd / Math.Max(1, fighters.Length)), 0.55f, 1f);
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var i = 0; i < fighters.Length; i++)
                for (var j = i + 1; j < fighters.Length; j++)
                    Part(ref fighters[i], ref fighters[j], room);
            Fighter? leader = null;
            foreach (ref readonly var one in fighters)
                if (one is { Leads: true, IsFriend: false })
                    Flank((leader = one).Value, fighters);
            foreach (ref var one in fighters)
            {
                one.Place += (one.Wanted - one.Place) * 0.02f;
                foreach (var holder in holders)
                {
                    LeaveFree(ref one, holder, isSky, hasWall: wallTop < float.MaxValue);
                    if (one.IsFriend && leader is { } lead)
                        LeaveWayFree(ref one, holder, lead);
                }
                if (one is { Leads: true, IsFriend: false })
                    foreach (var isle in isles)
                        FlyBeside(ref one, isle);
                // Nobody is pushed out of sight, or stands behind the strip at the bottom.
                if (one.Leads || one.True.X > corner.X && one.True.X < corner.X + size.X)
                {
                    // Of a leader one sees both wings.
                    var (half, aside, signs) = one.Leads ? (MathF.Max(one.Width, one.Breadth) * 0.5f, one.Aside, Signs * size.X) : (one.Width * 0.55f, 0f, 0f);
                    half = MathF.Min((size.X - signs) / 2f, half);
                    one.Place.X = MathF.Max(corner.X + signs + half, MathF.Min(one.Place.X - aside, corner.X + size.X - half)) + aside;
                }
                one.Place.Y = Math.Max(MathF.Min(one.Place.Y, one.IsFriend ? corner.Y + 0.9f * size.Y : wallTop), HighestOf(one));
                // Where the player walks out of a leader's way, both are seen where they are.
                if (one is { Leads: true, IsFriend: false } && !isSky && wallTop == float.MaxValue)
                    one.Place.X = one.True.X;
            }
        }
    }

    /// <summary>
    /// Heroes fight an enemy who leads from both sides, a step nearer than he stands: whoever shoots at him from the wall has his way free. Each keeps his side
    /// as long as there is room, and nobody is the third there while the other one is free.
    /// </summary>
    void Flank(in Fighter leader, Span<Fighter> fighters)
    {
        const float step = 0.12f, haste = 0.4f, sight = 2f, least = 0.7f, near = 0.95f, air = 1.3f, line = 0.11f;
        var (middle, half, low) = (leader.Place.X - leader.Aside, near * leader.Breadth / 2f, step * leader.Height);
        var whole = Beside(half);
        var room = whole;
        // More than on the right.
        var onTheLeft = 0;
        foreach (ref var one in fighters)
        {
            if (!one.IsFriend || Vector2.Distance(leader.True, one.True) > sight * leader.Height)
                continue;
            var needed = least * one.Breadth;
            if (MathF.Max(room.Left, room.Right) < needed)
            {
                // Before his feet there is only the way of the shots to be kept free.
                (half, low) = (MathF.Min(half, line * size.X), low + one.Top);
                (room, onTheLeft) = (whole = Beside(half), 0);
            }
            var isLeft = flanks.TryGetValue(one.Who, out var side) ? side : one.True.X < leader.True.X;
            if (Math.Abs(onTheLeft) >= 2 && (onTheLeft < 0 ? room.Left : room.Right) >= needed)
                isLeft = onTheLeft < 0;
            else if ((isLeft ? room.Left : room.Right) < needed)
                isLeft = room.Left > room.Right;
            flanks[one.Who] = isLeft;
            onTheLeft += isLeft ? 1 : -1;
            ref var left = ref isLeft ? ref room.Left : ref room.Right;
            var away = half + (isLeft ? whole.Left : whole.Right) - left + one.Breadth / 2f;
            left -= air * one.Breadth;
            one.Place += (new Vector2(middle + (isLeft ? -away : away) + one.Aside, leader.Place.Y + low) - one.Place) * haste;
        }

        (float Left, float Right) Beside(float half) => (middle - half - corner.X - Signs * size.X, corner.X + size.X - middle - half);
    }

    /// <summary>No hero stands between the gun and the enemy who leads.</summary>
    static void LeaveWayFree(ref Fighter one, in Holder gunner, in Fighter leader)
    {
        const float room = 0.35f;
        var share = (one.Place.Y - 0.5f * one.Height - leader.Place.Y) / (gunner.Top - leader.Place.Y);
        if (share is < 0f or > 1f)
            return;
        var aside = one.Place.X - one.Aside - Space.Lerp(leader.Place.X - leader.Aside, gunner.Foot.X, share);
        var missing = one.Breadth / 2f + room * one.Height - MathF.Abs(aside);
        if (missing > 0f)
            one.Place.X += (aside < 0f ? -0.5f : 0.5f) * missing;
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

    /// <summary>Beside each other, or so far behind that the face is free.</summary>
    static void Part(ref Fighter one, ref Fighter other, float room)
    {
        const float broadest = 1f;
        var way = one.Place - other.Place;
        var wide = (one.Width + other.Width) / 2f * room;
        var (isLed, leader, led) = (one.Leads != other.Leads && one.IsFriend == other.IsFriend, one.Leads ? one : other, one.Leads ? other : one);
        if (isLed)
            wide = MathF.Max(wide, (MathF.Min(leader.Breadth, broadest * leader.Height) + led.Width) / 2f) * Air;
        if (MathF.Abs(way.X) >= wide)
            return;
        // Whoever belongs to the other end of him walks around him.
        if ((one.Wanted.Y - other.Wanted.Y) * way.Y < 0f && one.IsFriend != other.IsFriend)
            way.Y = 0f;
        var (front, back) = way.Y > 0f ? (one.Height, other.Height) : (other.Height, one.Height);
        var deep = MathF.Max(0.5f * MathF.Min(front, back), front - 0.15f * back) * room * (one.IsFriend != other.IsFriend ? 1.7f : one.IsFriend ? 1.5f : 1f);
        // Nobody stands right before or behind him, either: they go aside.
        if (isLed)
            (deep, way.Y) = (MathF.Max(deep, 0.45f * leader.Height), way.Y * 0.6f);
        var share = way / new Vector2(wide, deep);
        var distance = share.Length();
        if (distance >= 1f)
            return;
        var push = (distance > 0.02f ? share / distance : new Vector2(0.8f, 0.6f)) * (1f - distance) * new Vector2(wide, deep) * 0.7f;
        // The larger one keeps his place.
        var weight = other.Height * other.Height / (one.Height * one.Height + other.Height * other.Height);
        one.Place += push * weight;
        other.Place -= push * (1f - weight);
    }
}
