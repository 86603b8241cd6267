namespace Quillmark.Desktop;

using System.Runtime.InteropServices;

/// <summary>
/// Where the player aims himself, all whom he can strike are seen where they are struck. Only his heroes, who fight in the midst of them, step aside a little so that
/// they hide nobody.
/// </summary>
sealed class Crowds
{
    /// <summary>
    /// So many units of the field somebody is drawn from his true place at most, whatever moves him. Nobody shoots at heroes, and what is laid on them covers twice as
    /// much ground; who leads the enemies is so large that one strikes him all the same; and all others only reel under a blow.
    /// </summary>
    public static float FarthestOf(FigureRenderer one) => one.Leads || one.Base == "base.friend" ? 3f : 1.5f;

    /// <summary>What most wear on their heads makes them so many times as high.</summary>
    const float Hat = 1.3f;

    /// <summary>So broad is the column of signs at the picture's left edge, as a share of its width: whoever leads stands beside it.</summary>
    public const float Signs = 0.095f, LowestSign = 0.36f;

    /// <summary>Whoever has turned over by so many degrees tumbles, and is nobody to step aside for.</summary>
    const float Nod = 15f;

    internal struct Fighter
    {
        public Renderer Who;

        /// <summary>Where the rules have him, and where he is drawn.</summary>
        public Vector2 True, Place;
        public float Height;

        /// <summary>How high he is, with what he wears, how far his feet are to the right of the middle of all that one sees of him, and how broad
        /// that is.</summary>
        public float Top, Aside, Breadth;

        /// <summary>The same without a raised weapon.</summary>
        public float Tall;

        public bool IsFriend, Leads;

        /// <summary>He holds a wall or a gun, and steps aside for nobody.</summary>
        public bool IsFirm;
    }

    readonly List<Fighter> crowd = [];

    /// <summary>Who is in sight, by the order in which they have come.</summary>
    readonly Dictionary<Renderer, int> comers = [];
    int came;

    /// <summary>In units of the field, so that they hold however near the camera comes.</summary>
    readonly Dictionary<Renderer, Vector2> asides = [];
    float last, passed, unit = 1f;

    /// <summary>How many times as large as he would be somebody is whole in the picture.</summary>
    readonly Dictionary<Renderer, float> fits = [];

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

    /// <summary>Once for each picture.</summary>
    public void Spread(Dictionary<Renderer, StagePainter.Standing> standing, float seconds, float unit, (Vector2 Corner, Vector2 Size) frame)
    {
        (corner, size) = frame;
        this.unit = unit;
        passed = Math.Clamp(seconds - last, 0f, 0.25f);
        last = seconds;
        Gather(standing);
        MoveHeroes(CollectionsMarshal.AsSpan(crowd));
        // Who falls, falls where he was seen.
        var speed = 1f - MathF.Exp(-9f * passed);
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
                fits.Remove(who);
            }
    }

    void Gather(Dictionary<Renderer, StagePainter.Standing> standing)
    {
        crowd.Clear();
        foreach (var (renderer, it) in standing)
            if (renderer is FigureRenderer { Clip: not Clip.Death, Escorts: null } who && !Tumbles(who) && it.Figure.Text.Rig != Rig.Static
                && (who.Base != "" && who.SortingOrder <= 0 || who is { Base: "", Rim.W: > 0f }))
                crowd.Add(new Fighter
                {
                    Who = who, True = it.Place, Place = it.Place + (who.Base == "" ? BesideGun(it) : AsideOf(who)), IsFriend = who.Base == "base.friend", Leads = who.Leads, IsFirm = who.Base == "",
                    Height = it.Height, Top = (it.Figure.Text.Height * (who.Leads ? 1f : Hat) + it.Figure.Text.Hover) * it.Height,
                    Aside = (it.Sprite.Anchor.X - it.Sprite.Width / 2f) * it.Scale, Breadth = it.Sprite.Width * it.Scale,
                    Tall = MathF.Min(it.Sprite.Anchor.Y * it.Scale, Hat * it.Tall + it.Figure.Text.Hover * it.Height),
                });
    }

    /// <summary>
    /// On a wall heroes leave room to the gun between them, and to the buttons at the picture's right edge. High up in the sky whoever flies there keeps his head below
    /// what is told.
    /// </summary>
    Vector2 BesideGun(in StagePainter.Standing it)
    {
        const float away = 0.1f, buttons = 0.36f, hand = 0.5f, told = 0.11f, thrown = 1.5f, lower = 3f;
        if (it.Figure.Text.Attack == "gun")
            return new Vector2(0f, Math.Clamp(corner.Y + told * size.Y + thrown * it.Height - it.Place.Y, 0f, lower * unit));
        var (middle, view) = (corner.X + size.X / 2f, MathF.Min(size.X, size.Y * 720f / 1280f));
        return new Vector2(it.Place.X < middle ? -away * view
            : MathF.Min(away * view, MathF.Max(0f, middle + buttons * view - hand * it.Height - it.Place.X)), 0f);
    }

    /// <summary>Heroes leave the faces of all others free, and come to rest there.</summary>
    void MoveHeroes(Span<Fighter> fighters)
    {
        const int passes = 6;
        const float back = 0.06f, still = 1f, slim = 0.31f;
        var (speed, foreshortened) = (1f - MathF.Exp(-9f * passed), new Vector2(1f, 0.766f));
        for (var pass = 0; pass < passes; pass++)
            foreach (ref var one in fighters)
            {
                if (!one.IsFriend)
                    continue;
                foreach (ref readonly var other in fighters)
                    if (other.Who != one.Who)
                        one.Place += other is { Leads: true, IsFriend: false } ? WayBeside(one, other) : WayPast(one, other);
                var way = (one.Place - one.True) * (1f - back);
                // The picture's edge cuts nobody who can stand clear of it.
                var half = slim * one.Height;
                way.X = Math.Clamp(one.True.X + way.X, corner.X + half, MathF.Max(corner.X + half, corner.X + size.X - half)) - one.True.X;
                one.Place = one.True + way * MathF.Min(1f, FarthestOf((FigureRenderer)one.Who) * unit / MathF.Max(1f, (way / foreshortened).Length()));
            }
        foreach (ref readonly var one in fighters)
        {
            var aside = AsideOf(one.Who);
            var way = one.Place - one.True - aside;
            // Nobody trembles.
            if (way.Length() > still || !asides.ContainsKey(one.Who))
                asides[one.Who] = (aside + way * (one.IsFriend ? speed : 1f)) / unit;
        }
    }

    /// <summary>From who holds the gun he goes to the side, from an enemy mostly down the field, or farther up from one who has run past.</summary>
    Vector2 WayPast(in Fighter hero, in Fighter other)
    {
        const float face = 0.45f, slim = 0.62f, past = 1f, sideways = 0.4f, share = 0.5f, cape = 0.2f;
        var (way, isFoe) = (hero.Place - other.Place, !other.IsFriend && !other.IsFirm);
        var wide = (hero.Height + other.Height) / 2f * slim + (other.IsFirm ? cape * other.Height : 0f);
        var isBefore = isFoe ? hero.True.Y - other.True.Y > -past * unit : way.Y > 0f;
        // Whoever stands before the other one hides him up to there.
        var (free, low) = isBefore ? (hero.Top - face * other.Tall, way.Y) : (other.Top - face * hero.Tall, -way.Y);
        var near = 1f - MathF.Abs(way.X) / wide;
        return near <= 0f || low >= free ? default : share * new Vector2(
            (way.X < 0f ? -1f : 1f) * wide * near * MathF.Min(1f, 2f * (1f - low / free)) * (isFoe ? sideways : 1f),
            other.IsFirm ? 0f : (isBefore ? 1f : -1f) * (free - low) * MathF.Min(1f, 2f * near));
    }

    /// <summary>Who fights an enemy who leads stands at his side and before his feet.</summary>
    static Vector2 WayBeside(in Fighter hero, in Fighter leader)
    {
        const float body = 0.4f, slim = 0.31f, chin = 0.25f, share = 0.5f;
        var (beside, wide) = (hero.Place.X - leader.Place.X + leader.Aside, body * MathF.Min(leader.Breadth, leader.Tall) + slim * hero.Height);
        var covered = leader.Place.Y - chin * leader.Tall - hero.Place.Y + hero.Top;
        return MathF.Abs(beside) >= wide || hero.Place.Y < leader.Place.Y - leader.Tall || hero.Place.Y - hero.Top > leader.Place.Y ? default
            : new Vector2((beside < 0f ? -1f : 1f) * (wide - MathF.Abs(beside)), MathF.Max(0f, covered) / 2f) * share;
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
}
