namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// The battle's rules let fighters stand in each other's arms. The picture draws them apart, so that each face is seen, and each side as a
/// front of its own: the player's below, the others above.
/// </summary>
sealed class Crowds
{
    // Lengths in figure heights.

    /// <summary>Further away from its true place, nobody would believe what hits a figure; or one of a team, who must be in the picture.</summary>
    const float Furthest = 3.2f, FurthestInTeam = 5f;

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

    const int Passes = 8;

    struct Fighter
    {
        public Renderer Who;

        /// <summary>Where the rules have him, where he belongs by his front, and where he is drawn.</summary>
        public Vector2 True, Wanted, Place;
        public float Height, Width;

        /// <summary>How high he is, with what he wears.</summary>
        public float Top;
        public bool IsFriend, Leads;
    }

    readonly List<Fighter> crowd = [];

    /// <summary>In units of the field, so that they hold however near the camera comes.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];
    float last, unit = 1f;

    /// <summary>The part of the picture in which they stay.</summary>
    Vector2 corner, size;

    /// <summary>How far he is drawn from his true place.</summary>
    public Vector2 AsideOf(Renderer who) => asides.GetValueOrDefault(who) * unit;

    /// <summary>What strikes those at this place goes along with them.</summary>
    public Vector2 AsideAt(Vector2 place)
    {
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
    /// Once for each picture. They walk to their places in the camera's frame, and come to rest there. Two teams have no wall between them.
    /// </summary>
    public void Spread(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float unit, (Vector2 Corner, Vector2 Size) frame,
        float wallTop = float.MaxValue, Formation? formation = null)
    {
        (corner, size) = frame;
        this.unit = unit;
        var speed = 1f - MathF.Exp((formation == null ? -9f : -4f) * Math.Clamp(seconds - last, 0f, 0.25f));
        last = seconds;
        crowd.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death } who && it.Figure.Text.Rig != "static")
                crowd.Add(new Fighter
                {
                    Who = who, True = it.Place, Place = it.Place + AsideOf(who), IsFriend = who.Base == "base.friend", Leads = who.Leads,
                    Height = it.Height, Top = it.Figure.Text.Height * it.Height * Hat, Width = MathF.Max(Width, it.Figure.Text.Radius * 3.2f) * it.Height,
                });
        var fighters = CollectionsMarshal.AsSpan(crowd);
        if (formation is { } teams)
        {
            FillFrame(fighters, teams);
            FaceEachOther(fighters, teams);
        }
        else
            FormFronts(fighters);
        ShowGiants(fighters);
        FindRoom(fighters, wallTop, areTeams: formation != null);
        foreach (ref readonly var one in fighters)
        {
            var aside = AsideOf(one.Who);
            var way = one.Place - one.True - aside;
            // Nobody trembles.
            if (way.LengthSquared() > 1f)
                aside += way * speed;
            var furthest = (formation == null ? Furthest : FurthestInTeam) * one.Height;
            asides[one.Who] = aside * (MathF.Min(1f, furthest / MathF.Max(1f, aside.Length())) / unit);
        }
        // Who falls, falls where he was seen.
        foreach (var (who, aside) in asides)
            if (standing.TryGetValue(who, out var it))
                standing[who] = it with { Place = it.Place + aside * unit };
            else
                asides.Remove(who);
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

    /// <summary>
    /// Two teams take the frame, each its own side of one line, in the order in which they stand: nobody is lost in a corner, and however they run
    /// through each other, one sees who fights whom. Where only few are left, they are near to each other.
    /// </summary>
    void FillFrame(Span<Fighter> fighters, Formation formation)
    {
        const float bottom = 0.87f, widest = 1.8f, deepest = 1.3f, upright = 0.5625f;
        // A broad picture has more of them beside each other.
        var broad = Math.Clamp(size.X / size.Y / upright, 1f, 1.7f);
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        // Room that both sides take, and the tallest of the far one.
        float friends = 0f, foes = 0f, tallest = 0f;
        foreach (ref readonly var one in fighters)
        {
            (least, most) = (Vector2.Min(least, one.True), Vector2.Max(most, one.True));
            if (one.IsFriend)
                friends += one.Height * one.Height;
            else
                (foes, tallest) = (foes + one.Height * one.Height, MathF.Max(tallest, one.Top));
        }
        (friends, foes) = (MathF.Sqrt(friends / broad) * deepest, MathF.Sqrt(foes / broad) * deepest);
        float top = corner.Y + Strip * size.Y, foot = corner.Y + bottom * size.Y;
        // The whole group stands in the middle, and a giant has as much room as he is high.
        var line = Math.Clamp((top + foot + foes - friends) / 2f, top + tallest, MathF.Max(top + tallest, foot));
        var wide = MathF.Min(widest * broad, MathF.Min(size.X * 0.8f, (friends + foes) * 1.1f * broad * broad) / MathF.Max(1f, most.X - least.X));
        foreach (ref var one in fighters)
        {
            var side = one.IsFriend ? 1f : -1f;
            var aside = (one.True.X - (least.X + most.X) / 2f) * wide / size.X;
            var here = line - formation.Slant * aside * size.X;
            var (from, to) = one.IsFriend ? (here + one.Height * Gap, MathF.Min(foot, here + one.Height * Gap + friends))
                : (MathF.Min(here, MathF.Max(top + one.Top, here - foes)), here);
            one.Wanted = new Vector2(corner.X + size.X * (0.5f + aside + side * formation.Slant * 0.2f),
                Space.Lerp(from, to, (one.True.Y - least.Y) / MathF.Max(1f, most.Y - least.Y)) + side * formation.Wings * size.Y * (4f * aside * aside - 0.3f));
        }
    }

    /// <summary>In the middle stand those who lead two teams, each a little on his side: the player's below, his opponent above him.</summary>
    void FaceEachOther(Span<Fighter> fighters, Formation formation)
    {
        const float drawn = 0.75f;
        var aside = formation.Slant > 0f ? -0.13f : 0.13f;
        int ours = -1, theirs = -1;
        for (var i = 0; i < fighters.Length; i++)
            if (fighters[i].Leads)
                (ours, theirs) = fighters[i].IsFriend ? (i, theirs) : (ours, i);
        if (ours < 0 || theirs < 0)
            return;
        ref Fighter hero = ref fighters[ours], rival = ref fighters[theirs];
        var line = (hero.Wanted.Y + rival.Wanted.Y) / 2f;
        hero.Wanted = Vector2.Lerp(hero.Wanted, new Vector2(corner.X + (0.5f - aside) * size.X, line + hero.Top * 0.7f), drawn);
        rival.Wanted = Vector2.Lerp(rival.Wanted, new Vector2(corner.X + (0.5f + aside) * size.X, line - hero.Top * 0.1f), drawn);
        // Whoever is in their way makes room.
        (hero.Place, rival.Place) = (Vector2.Lerp(hero.Place, hero.Wanted, 0.5f), Vector2.Lerp(rival.Place, rival.Wanted, 0.5f));
    }

    /// <summary>A giant's head doesn't hide behind the strip at the top of the screen: he is drawn further down, as soon as he comes.</summary>
    void ShowGiants(Span<Fighter> fighters)
    {
        const float giant = 0.12f;
        foreach (ref var one in fighters)
            if (one.Top > giant * size.Y)
            {
                var lowered = Math.Clamp(corner.Y + Strip * size.Y + one.Top - one.Wanted.Y, 0f, MathF.Max(0f, (one.True.Y - corner.Y) * 3f));
                one.Wanted.Y += lowered;
                if (lowered > 0f)
                    one.Place.Y = one.Wanted.Y;
            }
    }

    void FindRoom(Span<Fighter> fighters, float wallTop, bool areTeams)
    {
        var room = Math.Clamp(MathF.Sqrt(Crowd / Math.Max(1, fighters.Length)), 0.55f, 1f);
        for (var pass = 0; pass < Passes; pass++)
        {
            for (var i = 0; i < fighters.Length; i++)
                for (var j = i + 1; j < fighters.Length; j++)
                    Part(ref fighters[i], ref fighters[j], room);
            foreach (ref var one in fighters)
            {
                one.Place += (one.Wanted - one.Place) * 0.02f;
                // Nobody is pushed out of sight, or stands behind the strip at the bottom.
                if (areTeams || one.True.X > corner.X && one.True.X < corner.X + size.X)
                    one.Place.X = MathF.Max(corner.X + one.Width * 0.55f, MathF.Min(one.Place.X, corner.X + size.X - one.Width * 0.55f));
                if (areTeams)
                    one.Place.Y = MathF.Max(one.Place.Y, corner.Y + Strip * size.Y + one.Top);
                one.Place.Y = MathF.Min(one.Place.Y, areTeams ? corner.Y + 0.88f * size.Y : one.IsFriend ? corner.Y + 0.9f * size.Y : wallTop);
            }
        }
    }

    /// <summary>Beside each other, or so far behind that the face is free.</summary>
    static void Part(ref Fighter one, ref Fighter other, float room)
    {
        var way = one.Place - other.Place;
        var wide = (one.Width + other.Width) / 2f * room;
        if (MathF.Abs(way.X) >= wide)
            return;
        // Whoever belongs to the other end of him walks around him.
        if ((one.Wanted.Y - other.Wanted.Y) * way.Y < 0f && one.IsFriend != other.IsFriend)
            way.Y = 0f;
        var (front, back) = way.Y > 0f ? (one.Height, other.Height) : (other.Height, one.Height);
        var deep = MathF.Max(0.5f * MathF.Min(front, back), front - 0.15f * back) * room * (one.IsFriend == other.IsFriend ? 1f : 1.7f);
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
