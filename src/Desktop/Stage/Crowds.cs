namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// The battle's rules let fighters stand in each other's arms. The picture draws them apart, so that each face is seen, and each side as a
/// front of its own: the player's below, the others above.
/// </summary>
sealed class Crowds
{
    // Lengths in figure heights.

    /// <summary>Further away from its true place, nobody would believe what hits a figure. One of a team belongs into the picture, and who fights a leader to his post.</summary>
    const float Furthest = 4f;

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

    /// <summary>Below that lies the interface's strip at the bottom.</summary>
    const float Ground = 0.9f;

    /// <summary>So broad is the column of signs at the picture's left edge, as a share of its width: whoever leads stands beside it.</summary>
    public const float Signs = 0.095f, LowestSign = 0.36f;

    /// <summary>Below that strip the interface tells what is urgent.</summary>
    public const float Told = 0.11f;

    /// <summary>So high is somebody in a plane whom a blow throws up.</summary>
    const float Thrown = 1.5f;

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

        /// <summary>The same without a raised weapon.</summary>
        public float Tall;

        /// <summary>One of a team: how far he stands from where he meets somebody.</summary>
        public float Reach;

        /// <summary>How much of that what he shoots flies; 0 for whoever strikes.</summary>
        public float Flight;
        public bool IsFriend, Leads;

        /// <summary>He fights the enemy who leads, and has his place around him.</summary>
        public bool Flanks;

        /// <summary>He has his place among those who charge.</summary>
        public bool IsCompany;

        /// <summary>What nobody may hide of him when he stands there: its middle, and half of its breadth and height.</summary>
        public readonly (Vector2 Middle, Vector2 Half) BodyAt(Vector2 foot) => (foot - new Vector2(Aside, Top / 2f), new Vector2(Slim * Width, Top / 2f));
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

    /// <summary>Heroes before a wall for whom there is no room without a hat before somebody's face.</summary>
    readonly HashSet<Renderer> hidden = [];

    /// <summary>When somebody was last seen to go or to come back: nobody blinks.</summary>
    readonly Dictionary<Renderer, float> turned = [];

    /// <summary>Which enemies are at the wall, and where one sees them there: a share of the breadth, and how far above its foot.</summary>
    readonly Dictionary<Renderer, Vector2> besiegers = [];

    /// <summary>Who comes at the player in the open, where an enemy leads, and on which of their places; and to which side of him they are, 1 being the right.</summary>
    readonly Dictionary<Renderer, int> company = [];
    float comesFrom;

    /// <summary>Who watches the end of who led the enemies, and from where: even numbers are at the left, higher ones farther up.</summary>
    readonly Dictionary<Renderer, int> guests = [];

    /// <summary>A hero's copies, and on which place around him each is; -1 for whom there is none.</summary>
    readonly Dictionary<Renderer, int> copies = [];

    /// <summary>What nobody who fights him may hide: those on the wall, what waits for a tap, and each other. Their middles, and half of their breadth and height.</summary>
    readonly List<(Vector2 Middle, Vector2 Half)> shown = [];

    /// <summary>Who fights an enemy who leads, and from where.</summary>
    readonly Flanks flanks;

    /// <summary>Where shots leave the gun on the wall.</summary>
    Vector2? muzzle;
    float last, passed, unit = 1f;

    /// <summary>So far to the right reaches who holds it, with his cape. It follows him slowly: his gestures push nobody to and fro.</summary>
    float elbow;

    /// <summary>How far he reaches at most before he steps to the left, and how far he does, so that there is room for his neighbour at the wall's end.</summary>
    float reaches, given;

    /// <summary>How far those who hold the wall reach to the left, up and to the right, with all that they wear and hold, in their heights.</summary>
    readonly Dictionary<Renderer, Vector3> outlines = [];

    /// <summary>Where all of each of them is seen, and what he holds: the middle, and half of its breadth and height.</summary>
    readonly List<(Vector2 Middle, Vector2 Half)> held = [];

    /// <summary>How many times as large as he would be somebody is whole in the picture.</summary>
    readonly Dictionary<Renderer, float> fits = [];

    bool areTeams;

    /// <summary>The part of the picture in which they stay.</summary>
    Vector2 corner, size;

    public Crowds() => flanks = new Flanks(shown);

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

    /// <summary>Whether he fights an enemy who leads, from one of his sides.</summary>
    public bool Flanks(Renderer who) => flanks.Has(who);

    /// <summary>Whether he fights an enemy who leads where one doesn't see it.</summary>
    public bool IsHidden(Renderer who) => hidden.Contains(who);

    /// <summary>Nobody who fights him is still on his way there.</summary>
    public bool IsSettled { get; private set; }

    /// <summary>Of two teams: on which place behind who leads him somebody fights, from 0 on.</summary>
    public int NumberOf(Renderer who) => tableau.NumberOf(who);

    /// <summary>Of two teams: with whom somebody fights behind the leaders.</summary>
    public FigureRenderer? FoeOf(FigureRenderer one) => tableau.FoeOf(one);

    /// <summary>Of two teams: whom somebody helps to fight who has no foe himself.</summary>
    public FigureRenderer? PreyOf(FigureRenderer one) => tableau.PreyOf(one);

    public bool IsSeen(FigureRenderer one) => tableau.IsSeen(one);

    /// <summary>Of two teams: to which side somebody looks, 1 being the right.</summary>
    public float SideOf(FigureRenderer one) => tableau.SideOf(one);

    /// <summary>Of two teams, when those who lead them stand where they are seen: the others keep clear of them.</summary>
    public void Heed(Dictionary<Renderer, StagePainter.Standing> standing) => tableau.Heed(standing, passed, corner.Y, size.Y);

    /// <summary>
    /// What the player lays on somebody is seen on him, whoever else truly stands there. Where he has chosen nobody, who leads those within this reach comes first.
    /// </summary>
    public Vector2 AsideOfWhom(Vector2 place, float reach = 0f)
    {
        var (nearest, aside) = (1f, Vector2.Zero);
        foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
        {
            if (one is { Leads: true, IsFriend: false } && Vector2.Distance(place, one.True) < reach)
                return AsideOf(one.Who);
            var far = Vector2.DistanceSquared(place, one.True) / (Near * Near * one.Height * one.Height);
            if (far < nearest)
                (nearest, aside) = (far, AsideOf(one.Who));
        }
        return aside;
    }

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
        float wallTop = float.MaxValue, bool isSky = false, Formation? formation = null, Func<Vector2, bool>? isDeep = null,
        bool isWon = false, float? prize = null)
    {
        (corner, size) = frame;
        this.unit = unit;
        areTeams = formation != null;
        passed = Math.Clamp(seconds - last, 0f, 0.25f);
        var speed = 1f - MathF.Exp(-9f * passed);
        last = seconds;
        crowd.Clear();
        holders.Clear();
        isles.Clear();
        shown.Clear();
        held.Clear();
        muzzle = null;
        const float besideGun = 0.1f, wing = 0.45f, besidePrize = 0.052f, buttons = 0.14f, beyond = 0.56f, hand = 0.5f, hem = 0.41f, most = 0.07f;
        flanks.Pass(passed);
        var hasWall = wallTop < float.MaxValue && !isSky;
        var step = StepOf(standing, speed, hasWall);
        var lacking = 0f;
        // Whoever waits for a tap is an enemy, however near the wall he is.
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f, IsToTap: false } && it.Figure.Text.Rig != Rig.Static)
            {
                // Whoever has walked to the edge isn't cut by it; of who flies only a wing's tip, as he is struck where he truly is. High up he keeps his
                // head below what is told there.
                var half = isSky ? wing * it.Sprite.Width * it.Scale : Slim * it.Height;
                var (isGunner, outline) = (it.Figure.Text.Attack == "gun", OutlineOf(renderer, it, speed));
                // Heroes leave room to the gun between them.
                var away = wallTop < float.MaxValue && !isGunner ? besideGun * size.X * MathF.Sign(it.Place.X - corner.X - size.X / 2f) : 0f;
                var place = it.Place with { X = MathF.Max(corner.X + half, MathF.Min(it.Place.X + step + away, corner.X + size.X - half)) };
                // Whoever is at the gun's right stands between the commander's cape and the buttons, which keep to the interface's view in any window.
                if (away > 0f)
                {
                    var (view, middle) = (MathF.Min(size.X, size.Y * 720f / 1280f), corner.X + size.X / 2f);
                    var edge = middle + (0.5f - buttons) * view - outline.Z;
                    // A wide window has room for him beyond them.
                    if (middle + beyond * view + it.Height < corner.X + size.X)
                        edge = place.X = middle + beyond * view + hand * it.Height;
                    lacking = MathF.Max(lacking, reaches + hand * it.Height - edge);
                    place.X = MathF.Min(MathF.Max(place.X, elbow + hand * it.Height), edge);
                }
                var cape = (it.Sprite.Width - it.Sprite.Anchor.X) * it.Scale;
                if (isGunner)
                {
                    reaches = MathF.Max(place.X + cape, reaches + (place.X + cape - reaches) * speed * 0.02f);
                    // Not into his other neighbour, however large he was when the camera came near.
                    place.X -= MathF.Min(given, most * size.X);
                }
                // One sees what he defends, and taps it: it stands clear of his cape, in whichever hand he has his gun.
                if (isGunner && prize is { } kept)
                    place.X = MathF.Max(place.X, kept + besidePrize * size.X + hem * it.Height);
                if (isSky)
                    place.Y = MathF.Max(place.Y, corner.Y + Told * size.Y + Thrown * it.Height);
                holders.Add(new Holder(place, it.Height));
                if (isGunner)
                {
                    muzzle = place + it.Barrel.Muzzle;
                    elbow = elbow == 0f ? place.X + cape : elbow + (place.X + cape - elbow) * speed * 0.2f;
                }
                shown.Add((place - new Vector2(0f, Hat * it.Height / 2f), new Vector2(Slim, Hat / 2f) * it.Height));
                held.Add((place + new Vector2(outline.Z - outline.X, -outline.Y) / 2f, new Vector2(outline.X + outline.Z, outline.Y) / 2f));
                asides[renderer] = (place - it.Place) / unit;
            }
            else if (isSky && renderer is FigureRenderer { Rim.W: > 0f } && it.Figure.Text.Rig == Rig.Static)
                isles.Add((it.Middle, new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f));
            // Heroes' copies take no room from them.
            else if (formation == null && renderer is FigureRenderer { IsCopy: true, Base: "base.friend" })
                continue;
            // Whom nobody may hide is aimed at: he is seen where he is.
            else if (renderer is FigureRenderer { Base: not "", Clip: not Clip.Death, SortingOrder: <= 0 } who && !Tumbles(who) && it.Figure.Text.Rig != Rig.Static)
                crowd.Add(new Fighter
                {
                    Who = who, True = it.Place, Place = it.Place + AsideOf(who), IsFriend = who.Base == "base.friend", Leads = who.Leads,
                    Height = it.Height,
                    Top = formation == null ? (it.Figure.Text.Height * (who.Leads ? 1f : Hat) + it.Figure.Text.Hover) * it.Height : it.Sprite.Anchor.Y * it.Scale,
                    Aside = (it.Sprite.Anchor.X - it.Sprite.Width / 2f) * it.Scale, Breadth = it.Sprite.Width * it.Scale,
                    Tall = MathF.Min(it.Sprite.Anchor.Y * it.Scale, Hat * it.Tall + it.Figure.Text.Hover * it.Height),
                    Width = MathF.Max(Width, it.Figure.Text.Radius * 3.2f) * it.Height, Reach = Melee.RoomOf(it), Flight = Melee.FlightOf(it),
                });
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not Clip.Death } thing && (thing.IsToTap || thing.Guest != null))
            {
                // What somebody eats is seen before him.
                flanks.IsAtTable |= thing.Guest != null;
                var served = thing.Guest is { } guest && standing.TryGetValue(guest, out var eater) ? StagePainter.ServedTo(eater) + AsideOf(guest) - it.Place : default;
                shown.Add((it.Middle + served, new Vector2(it.Sprite.Width, it.Sprite.Height) * it.Scale / 2f));
            }
        given = hasWall ? given + (lacking - given) * speed * 0.2f : 0f;
        var fighters = CollectionsMarshal.AsSpan(crowd);
        if (formation is { } teams)
            tableau.Arrange(fighters, teams, passed, corner, size, isWon);
        else
        {
            FormFronts(fighters);
            if (wallTop == float.MaxValue && !isSky)
                Scatter(fighters, isDeep);
            ShowHeads(fighters);
            FindRoom(fighters, wallTop, isSky, isDeep);
            if (isWon && hasWall)
                LeaveStage(fighters);
            else
                guests.Clear();
        }
        IsSettled = true;
        foreach (ref readonly var one in fighters)
        {
            var (aside, furthest) = (AsideOf(one.Who), one.Flanks || company.ContainsKey(one.Who) || guests.ContainsKey(one.Who) ? float.MaxValue : Furthest * one.Height);
            var way = one.Place - one.True - aside;
            IsSettled &= !one.Flanks || way.Length() < 0.6f * one.Height;
            if (formation != null)
                (aside, furthest) = ((one.Leads ? one.Place : OnGround(one.Place, isDeep)) - one.True, float.MaxValue);
            // Nobody trembles.
            else if (way.LengthSquared() > 1f)
                aside += way * speed;
            // In the open a leader's face matters more than his feet, and who fights him has found ground. Who has lost the ground under them is seen beside it.
            var avoided = formation != null || one.Flanks || one.Leads && wallTop == float.MaxValue ? null : isDeep;
            if (avoided?.Invoke(one.True) == true)
                aside = AsideOf(one.Who) * (1f - speed);
            else if (avoided != null)
                while (avoided(one.True + aside))
                    aside *= 0.8f;
            asides[one.Who] = aside * (MathF.Min(1f, furthest / MathF.Max(1f, aside.Length())) / unit);
        }
        if (formation == null)
            SetApart(standing, speed);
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
                flanks.Forget(who);
                hidden.Remove(who);
                turned.Remove(who);
                outlines.Remove(who);
                fits.Remove(who);
                copies.Remove(who);
            }
    }

    /// <summary>Where a hero's copies may stand around him, in heights, the nearest places first; and so many of them are seen.</summary>
    static readonly Vector2[] around =
    [
        new(-1.05f, 0.1f), new(1.05f, 0.1f), new(-0.5f, 0.95f), new(0.5f, 0.95f), new(-1.5f, 0.95f), new(1.5f, 0.95f), new(-0.55f, -1.4f), new(0.55f, -1.4f),
        new(-2.05f, 0.1f), new(2.05f, 0.1f), new(-1.55f, -0.75f), new(1.55f, -0.75f), new(0f, 1.8f), new(-1f, 1.8f), new(1f, 1.8f), new(-2.5f, 0.95f), new(2.5f, 0.95f),
        new(-2.55f, -0.75f), new(2.55f, -0.75f), new(-3.05f, 0.1f), new(3.05f, 0.1f), new(-2f, 1.8f), new(2f, 1.8f),
    ];
    const int MostCopies = 7;

    /// <summary>The rules call them all to one spot. Each keeps his place as long as he hides nobody there.</summary>
    void SetApart(Dictionary<Renderer, StagePainter.Standing> standing, float speed)
    {
        foreach (var (renderer, it) in standing)
        {
            if (renderer is not FigureRenderer { IsCopy: true, Base: "base.friend", Clip: not Clip.Death } copy)
                continue;
            var (original, middle, height) = MidstOf(copy, it);
            if (!copies.TryGetValue(copy, out var number) || number < 0 || !Fits(number, kept: true))
            {
                copies.Remove(copy);
                number = copies.Values.Count(static taken => taken >= 0) < MostCopies ? 0 : around.Length;
                while (number < around.Length && (copies.ContainsValue(number) || !Fits(number, kept: false)))
                    number++;
                copies[copy] = number = number < around.Length ? number : -1;
            }
            if (number < 0)
                continue;
            var wanted = (middle + around[number] * height - it.Place) / unit;
            asides[copy] = asides.TryGetValue(copy, out var aside) ? aside + (wanted - aside) * speed : wanted;

            bool Fits(int number, bool kept)
            {
                const float slim = 0.35f, tall = 1.1f, less = 0.6f;
                var (foot, share) = (middle + around[number] * height, kept ? less : 1f);
                var half = new Vector2(slim, tall / 2f) * it.Height;
                var body = foot - new Vector2(0f, half.Y);
                if (body.X - half.X < corner.X + Signs * size.X || body.X + half.X > corner.X + size.X || body.Y - half.Y < corner.Y + Told * size.Y)
                    return false;
                foreach (var (there, its) in held)
                    if (Covers(there, its))
                        return false;
                foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
                    if ((one.IsFriend || one.Leads) && one.Who != original && one.BodyAt(one.True + AsideOf(one.Who)) is var (there, its)
                        && Covers(there, one.Leads ? new Vector2(one.Breadth * slim, its.Y) : its))
                        return false;
                return true;

                bool Covers(Vector2 there, Vector2 its) =>
                    MathF.Abs(body.X - there.X) < (half.X + its.X) * share && MathF.Abs(body.Y - there.Y) < (half.Y + its.Y) * share;
            }
        }

        // When he has fallen, they stand around the spot to which he has called them.
        (Renderer? Original, Vector2 Middle, float Height) MidstOf(FigureRenderer copy, in StagePainter.Standing its)
        {
            foreach (ref readonly var one in CollectionsMarshal.AsSpan(crowd))
                if (one.IsFriend && one.Who is FigureRenderer hero && hero.Seen == copy.Seen)
                    return (one.Who, one.True + AsideOf(one.Who), one.Height);
            var (sum, count) = (Vector2.Zero, 0);
            foreach (var (renderer, it) in standing)
                if (renderer is FigureRenderer { IsCopy: true, Base: "base.friend", Clip: not Clip.Death } other && other.Seen == copy.Seen)
                    (sum, count) = (sum + it.Place, count + 1);
            return (null, sum / count, its.Height);
        }
    }

    /// <summary>There is no place for him around whom he copies.</summary>
    public bool IsSpare(Renderer copy) => copies.TryGetValue(copy, out var number) && number < 0;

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

    /// <summary>
    /// How much smaller the enemy who leads has to be so that one sees him as a whole beside the signs, however far he spreads his wings, and with some air for a blow
    /// that throws him. When they beat he doesn't grow and shrink.
    /// </summary>
    public float FitOf(Renderer who, float breadth)
    {
        const float air = 0.04f, grows = 0.01f;
        var largest = MathF.Min(1f, (1f - Signs - air) * Screen.Width / MathF.Max(1f, breadth));
        return fits[who] = MathF.Min(largest, fits.GetValueOrDefault(who, 1f) + grows * passed);
    }

    /// <summary>How far somebody reaches to the left, up and to the right with all that he wears and holds. His gestures push nobody to and fro.</summary>
    Vector3 OutlineOf(Renderer who, in StagePainter.Standing it, float speed)
    {
        var now = new Vector3(it.Sprite.Anchor.X, it.Sprite.Anchor.Y, it.Sprite.Width - it.Sprite.Anchor.X) * it.Scale / it.Height;
        var before = outlines.GetValueOrDefault(who, now);
        return (outlines[who] = Vector3.Max(now, before + (now - before) * speed * 0.02f)) * it.Height;
    }

    /// <summary>Who holds a wall alone steps aside from the enemy who leads: one sees all of both.</summary>
    float StepOf(Dictionary<Renderer, StagePainter.Standing> standing, float speed, bool hasWall)
    {
        const float farthest = 0.26f, sure = 0.06f;
        var (holding, rival) = (0, default(Vector2?));
        // Whoever waits for a tap is an enemy, however near the wall he is.
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Base: "", Rim.W: > 0f, IsToTap: false } && it.Figure.Text.Rig != Rig.Static)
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

    /// <summary>Where there is room enough, those who were called in a row don't stay in it; and who leads them sends them at the player.</summary>
    void Scatter(Span<Fighter> fighters, Func<Vector2, bool>? isDeep)
    {
        const float far = 0.9f;
        foreach (var who in company.Keys)
            if (!asides.ContainsKey(who) || who is FigureRenderer { Clip: Clip.Death })
                company.Remove(who);
        foreach (ref readonly var one in fighters)
            if (one is { Leads: true, IsFriend: false })
            {
                Charge(fighters, isDeep);
                return;
            }
        foreach (ref var one in fighters)
            if (!one.IsFriend && MathF.SinCos(GaitOf(one.Who) * MathF.Tau) is var (sin, cos))
                one.Wanted += new Vector2(cos, sin) * (far * one.Height);
    }

    /// <summary>Where they come, between his great blows and what stands before the ground: the middle, and half of its breadth and height.</summary>
    public (Vector2 Middle, Vector2 Half) ChargeAt => (corner + new Vector2(0.5f + 0.27f * comesFrom, 0.6f) * size, new Vector2(0.2f, 0.2f) * size);

    /// <summary>Whom he charges together with all others: where that one is, and which of them he is himself, from 0 on.</summary>
    public (Vector2 Prey, int Number)? ChargeOf(Renderer who) =>
        company.TryGetValue(who, out var post) && holders.Count > 0 ? (holders[0].Foot, post) : null;

    /// <summary>To which side of whom they charge they are, 1 being the right; 0 while there is nobody.</summary>
    public float ComesFrom => company.Count > 0 ? comesFrom : 0f;

    /// <summary>Where they come, from his feet towards their side, in heights of the picture: around him, with air between them.</summary>
    static readonly Vector2[] charges = [new(0.145f, -0.005f), new(0.155f, -0.135f), new(0.245f, -0.07f), new(0.25f, -0.205f), new(0.16f, -0.24f)];

    /// <summary>
    /// They come at the player from the side where there is more ground, each for himself: so he sees all of them. When somebody has fallen, another one comes up.
    /// </summary>
    void Charge(Span<Fighter> fighters, Func<Vector2, bool>? isDeep)
    {
        const float turns = 0.06f, highest = 0.64f, lowest = 0.735f, nearest = 0.14f, farthest = 0.25f, sole = 0.03f, walks = 0.25f;
        if (holders.Count == 0)
            return;
        var foot = holders[0].Foot;
        var beside = (foot.X - corner.X) / size.X - 0.5f;
        if (comesFrom == 0f || MathF.Abs(beside) > turns)
            comesFrom = beside > 0f ? -1f : 1f;
        foot.Y = Math.Clamp(foot.Y, corner.Y + highest * size.Y, corner.Y + lowest * size.Y);
        // Where there is less ground they are closer together.
        var room = nearest;
        while (room < farthest && IsGround(foot.X + comesFrom * (room + sole) * size.Y))
            room += 0.01f;
        foreach (ref var one in fighters)
            if (one is { Leads: false, IsFriend: false })
            {
                var (free, end) = (0, company.TryGetValue(one.Who, out var post) ? post : charges.Length);
                while (free < end && company.ContainsValue(free))
                    free++;
                if (free == charges.Length)
                    continue;
                company[one.Who] = free;
                var (far, low) = (charges[free].X, charges[free].Y);
                far = far < nearest ? far : nearest + (far - nearest) * (room - nearest) / (farthest - nearest);
                (one.IsCompany, one.Wanted) = (true, foot + new Vector2(comesFrom * far, low) * size.Y);
                // Who has just come, comes there.
                if (asides.TryAdd(one.Who, (one.Wanted - one.True) / unit))
                    one.Place = one.Wanted;
                one.Place += (one.Wanted - one.Place) * walks;
            }

        bool IsGround(float x) => x > corner.X && x < corner.X + size.X && isDeep?.Invoke(new Vector2(x, foot.Y)) != true;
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
            hidden.Clear();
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
    /// Before a wall no hero has another one's hat or ears before his face: he stands so much further back. For whom there is no room there either, he isn't seen.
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
                if (other.IsFriend && !hidden.Contains(other.Who) && MathF.Abs(one.Place.X - other.Place.X) < beside * (one.Width + other.Width) / 2f)
                    free = MathF.Min(free, other.Place.Y - other.Top + knee * one.Height);
            // Higher up he would be before the enemy who leads.
            var wasHidden = hidden.Contains(one.Who);
            var highest = MathF.Max(corner.Y + Told * size.Y + one.Top, before - farthest * one.Height) + (wasHidden ? returns * one.Height : 0f);
            var hides = free < before && free < highest || !one.Flanks && flanks.Count >= many;
            if (hides != wasHidden && turned.TryGetValue(one.Who, out var since) && last - since is >= 0f and < stays)
                hides = wasHidden;
            if (hides != wasHidden)
                turned[one.Who] = last;
            if (hides)
                hidden.Add(one.Who);
            else
            {
                hidden.Remove(one.Who);
                one.Place.Y = free;
            }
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
