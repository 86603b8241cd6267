namespace Quillmark.Desktop;

/// <summary>What one has to see first, in this order.</summary>
enum Rank
{
    /// <summary>What waits for a tap, and whom the gun aims at.</summary>
    ToTap,

    /// <summary>To the wall and those who hold it.</summary>
    Danger,
    Strongest,

    /// <summary>What the player himself has called.</summary>
    Own,

    /// <summary>Of a hero: it covers some ground.</summary>
    GreatCast,

    /// <summary>Sparks, blessings, copies, auras: a crowd has hundreds of them.</summary>
    Rest,
}

/// <summary>
/// Nobody follows more than a few things at once. Before a wall everything is seen by its rank: the more fight there, the more the lower ones step back.
/// Of the spells that lie on the field the newest and largest of each side are shown in full,
/// and those of the player's cards; in a crowd also the newest signs, one over each fighter. The others step back.
/// </summary>
sealed class Attention
{
    /// <summary>Of the player's cards and of each side; in a crowd a side has one.</summary>
    const int MostSpells = 2;

    /// <summary>Seconds until one that begins takes the place of another.</summary>
    const float Opening = 0.15f;

    /// <summary>So much of a great cast, and of the rest, is gone while a great blow is seen.</summary>
    const float CastHushed = 0.2f, Hushed = 0.8f;

    /// <summary>Of a spell's ground; whatever passes in a moment takes nobody's place.</summary>
    enum Presence
    {
        Passing, Arriving, There,
    }

    /// <summary>So many fighters are a crowd, and with so many more it is a dense one.</summary>
    public const int Crowd = 5;
    const float Dense = 5f;

    /// <summary>What is left of each rank in a dense crowd: how much of it one sees, and how large it is.</summary>
    static readonly (float Share, float Size)[] ranks = [(1f, 1f), (1f, 1f), (1f, 1f), (1f, 1f), (1f, 0.9f), (0.28f, 0.65f)];

    /// <summary>In a crowd on the whole field.</summary>
    const int MostSigns = 4;

    /// <summary>What is left of the ground of one that has stepped back.</summary>
    const float Faint = 0.16f;

    /// <summary>Seconds to read a sign, and its size over a head in a crowd.</summary>
    const float Reading = 0.5f, SignSize = 0.6f;

    readonly Dictionary<ParticleSystem, float> shares = [];
    readonly Dictionary<ParticleSystem, float> before = [];
    readonly HashSet<ParticleSystem> signs = [];
    readonly List<(object Rank, float Age, int Order, ParticleSystem System, Presence Presence)> rivals = [];
    float last, density;

    /// <summary>How much of an effect is seen.</summary>
    public float ShareOf(ParticleSystem system) => shares.GetValueOrDefault(system, 1f) * ShareOf(RankOf(system));

    public float ShareOf(Rank rank) => (1f + (ranks[(int)rank].Share - 1f) * density) * (1f - Moment.Hush * rank switch
    {
        Rank.GreatCast => CastHushed,
        Rank.Rest => Hushed,
        _ => 0f,
    });
    public float SizeOf(Rank rank) => 1f + (ranks[(int)rank].Size - 1f) * density;

    /// <summary>What the interface shows over the field answers the player, too.</summary>
    public static Rank RankOf(ParticleSystem system) => system.IsPlayers || system.Gunner != null || system.SortingOrder > 0 ? Rank.Own
        : system.Area.Shape == AreaShape.None ? system.IsGreatCast ? Rank.GreatCast : Rank.Rest
        : system.IsHostile ? Rank.Danger : Rank.GreatCast;

    /// <summary>Of one that has stepped back there is only the ground.</summary>
    public bool HasBodies(ParticleSystem system) => shares.GetValueOrDefault(system, 1f) > Faint + 0.04f;

    /// <summary>A hero has it from another one: however great that was, on him it is a sign.</summary>
    static bool IsGift(ParticleSystem system, object owner) =>
        !system.IsHostile && owner is FigureRenderer { Leads: false, Base: "" or "base.friend" } && system.Caster is { } giver && giver != owner;

    /// <summary>Whether it is a sign over somebody in a crowd.</summary>
    public bool IsSign(ParticleSystem system) => signs.Contains(system);

    /// <summary>So many times as large as it would be alone.</summary>
    public float SizeOf(ParticleSystem system) => (signs.Contains(system) ? SignSize : 1f) * SizeOf(RankOf(system));

    /// <summary>Once for each picture. The owner is the figure that an effect hangs on.</summary>
    public void Turn(IReadOnlyList<Renderer> renderers, Func<ParticleSystem, object?> ownerOf, int fighters, float seconds)
    {
        var speed = 1f - MathF.Exp(-9f * Math.Clamp(seconds - last, 0f, 0.25f));
        last = seconds;
        density += (Math.Clamp((fighters - Crowd) / Dense, 0f, 1f) - density) * speed;
        rivals.Clear();
        signs.Clear();
        for (var i = 0; i < renderers.Count; i++)
            // What a land threatens is always seen in full.
            if (renderers[i] is ParticleSystem { LayerCount: > 0 } system and not { IsHostile: true, Caster: null })
            {
                // What is sorted before all fighters has to be read as long as it is there.
                var owner = system.Area.Shape == AreaShape.None && fighters >= Crowd && system.SortingOrder <= 0 ? ownerOf(system) : null;
                var lies = owner == null && system.ShowsGround;
                // What the player has done to who leads is seen on him until it ends.
                if (owner is FigureRenderer { Leads: true } && system.IsPlayers)
                    signs.Add(system);
                else if (owner != null && (!system.IsGreatCast || IsGift(system, owner)))
                    rivals.Add((owner, system.Age, i, system, Presence.There));
                else if (owner == null && (system.Area.Shape != AreaShape.None || system.Caster != null && lies))
                    // A great one stays in sight for a while when a small one comes.
                    rivals.Add((system.IsPlayers ? "player"
                        : system.GroundArea.IsField ? "field" : system.IsHostile ? "hostile" : "own",
                        system.Age - MathF.Min(1.5f, system.GroundArea.Fullness), i, system,
                        !lies || system.GroundArea.IsWay && !system.IsHostile ? Presence.Passing : system.Age < Opening ? Presence.Arriving : Presence.There));
            }
        rivals.Sort(static (a, b) => (a.Age, a.Order).CompareTo((b.Age, b.Order)));
        before.Clear();
        foreach (var (system, share) in shares)
            before[system] = share;
        shares.Clear();
        var shownSigns = 0;
        for (var i = 0; i < rivals.Count; i++)
        {
            var (rank, _, _, system, presence) = rivals[i];
            // What lies there gives way only to what does, too.
            var least = presence == Presence.There ? Presence.There : Presence.Arriving;
            var newer = 0;
            for (var j = 0; j < i; j++)
                newer += rivals[j].Rank == rank && rivals[j].Presence >= least ? 1 : 0;
            if (rank is not string)
                signs.Add(system);
            var most = rank is "player" || rank is string && fighters < Crowd ? MostSpells : 1;
            var isSecond = newer >= most || rank is not string && ++shownSigns > MostSigns;
            var wanted = isSecond ? rank is string ? Faint : 0f : rank is string || system.Age < Reading ? 1f : 0f;
            // Of those who begin at once, only the first are seen at all.
            var share = before.GetValueOrDefault(system, wanted);
            shares[system] = share + (wanted - share) * speed;
        }
    }
}
