namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// The battle's rules let fighters stand in each other's arms. The picture draws them apart, so that each face is seen, and each side as a
/// front of its own: the player's below, the others above.
/// </summary>
sealed partial class Crowds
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

    /// <summary>In units of the field, so that they hold however near the camera comes.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];

    /// <summary>Heroes before a wall for whom there is no room anywhere.</summary>
    readonly HashSet<Renderer> hidden = [];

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

    /// <summary>Of two teams: there is no place for him, and he is on his way out of the picture.</summary>
    public bool IsLeaving(FigureRenderer one) => tableau.IsLeaving(one);

    /// <summary>Of two teams: to which side somebody looks, 1 being the right.</summary>
    public float SideOf(FigureRenderer one) => tableau.SideOf(one);

    /// <summary>Of two teams, when those who lead them stand where they are seen: the others keep clear of them.</summary>
    public void Heed(Dictionary<Renderer, StagePainter.Standing> standing, Func<FigureRenderer, bool> isWaiting) =>
        tableau.Heed(standing, isWaiting, passed, corner.Y, size.Y);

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
        foreach (var (renderer, it) in standing)
            if (IsHolder(renderer, it))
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
            if (renderer is FigureRenderer { Clip: not Clip.Death } thing && (thing.IsToTap || thing.Guest != null || thing is { Rim.W: 0f, SortingOrder: > 0, Escorts: null }))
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
            var (aside, furthest) = (AsideOf(one.Who), one.Flanks || company.ContainsKey(one.Who) || guests.ContainsKey(one.Who) || seats.ContainsKey(one.Who) ? float.MaxValue : Furthest * one.Height);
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
                seats.Remove(who);
                turned.Remove(who);
                outlines.Remove(who);
                fits.Remove(who);
                copies.Remove(who);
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
}
