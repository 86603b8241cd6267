namespace Quillmark;

/// <summary>
/// How large each fighter is drawn: a boss is a giant, the most dangerous enemy is larger than the others, and a copy is smaller than its
/// original. With few units on the field, all are larger.
/// </summary>
sealed class Statures(Leaders leaders)
{
    /// <summary>Size of a copy, as a share of the usual size.</summary>
    const float Copied = 0.58f;

    /// <summary>Size of a boss in front of a walking commander, and of heroes on the wall beside the commander.</summary>
    const float BeforeWalker = 1.4f, BesideCommander = 1.5f;

    /// <summary>Common factor on the fighters' size, greater on an emptier field.</summary>
    float closeness = 1f;

    static BattleManager Battle => BattleManager.Instance;
    static ModeRules Rules => Battle.Rules;
    static BattleUnit? Boss => Leaders.Boss;

    /// <summary>
    /// Updates the common size, once per frame. In front of a wall, many enemies are smaller than its defenders. Without a wall all are
    /// larger.
    /// </summary>
    public void Watch()
    {
        const float beforeWall = 15f, alone = 24f, inTheOpen = 45f, slowly = 0.2f;
        var isInTheOpen = Rules.Control == CommanderControl.Walk || Rules.IsHerd;
        var room = isInTheOpen ? inTheOpen : Rules.Layout == HudLayout.Commander ? alone : beforeWall;
        var wanted = Math.Clamp(MathF.Sqrt(room / MathF.Max(1f, Battle.unitList.Sum(RoomOf))), isInTheOpen ? 1.2f : 0.8f, 1.9f);
        closeness += Math.Clamp(wanted - closeness, -slowly * Clock.Delta, slowly * Clock.Delta);

        // An enemy of a hero's height counts as 1.
        static float RoomOf(BattleUnit unit) =>
            unit.isMyCamp || unit == Boss || unit.unitType == UnitType.Building ? 0f : MathF.Pow(HeightOf(unit) / 3f, 2f);
    }

    public float Of(BattleUnit unit) =>
        Rules.IsArena ? InTeam(unit)
        // A walking commander must still see where he aims.
        : unit == Boss && Rules.MeetsGiant ? BelowNews(unit, BeforeWalker)
        : unit == Boss && !Rules.GroundMoves ? BelowNews(unit, OfBoss(unit))
        // Heroes on the wall have this size however full the field is.
        : unit is { onWall: true, isHero: true } && Rules.HasWall ? UpToGiant(unit, BesideCommander)
        : leaders.Leads(unit) ? BelowNews(unit, OfLeader(unit))
        : OfLed(unit);

    /// <summary>Returns the factor for the distance: farther up the field, units are a little smaller.</summary>
    public static float Nearness(BattleUnit unit)
    {
        if (Rules.IsArena || Camera.Main is not { } camera)
            return 1f;
        var high = Math.Clamp(camera.WorldToWhole(unit.position).Y, 0f, 1f);
        return Rules.GroundMoves ? InTheSky(high) : 1.12f - 0.24f * high;
    }

    /// <summary>Limits the size so that a leader's head isn't behind the interface. He grows as he comes down the field.</summary>
    static float BelowNews(BattleUnit unit, float stature)
    {
        const float least = 0.7f, hat = 1.55f;
        if (Camera.Main is not { } camera)
            return stature;
        var room = (0.5f + Hud.Free.Called / UIRoot.ScreenSize.Y - camera.WorldToWhole(unit.position).Y) * camera.HeightInSight;
        // Horns, feathers and flags may reach higher than a usual hat.
        var drawn = unit.modelPoints is { Actor: var actor } ? actor.Hat * actor.Tall / actor.Stature : 0f;
        var high = MathF.Max(hat * HeightOf(unit), drawn) * MathF.Max(1f, Nearness(unit));
        return Math.Clamp(room / high, least * MathF.Min(1f, stature), stature);
    }

    /// <summary>Limits the factor for units that are large already.</summary>
    static float UpToGiant(BattleUnit unit, float stature)
    {
        const float giant = 8f;
        return MathF.Min(stature, MathF.Max(1f, giant / HeightOf(unit)));
    }

    public static float HeightOf(BattleUnit unit) => MathF.Max(1f, unit.positionTop.Y - unit.position.Y);

    /// <summary>
    /// Whether a unit is drawn as a copy. This includes puppets that only draw attacks and, in an arena, all that was built there, so that
    /// nobody takes them for fighters.
    /// </summary>
    public static bool IsCopy(BattleUnit unit) => unit.isPhantom || unit is { isHero: false, isBoss: false }
        && (unit is { isMyCamp: true, ai: FoolishAI } || Rules.IsArena && unit is { ATK: 0 } or { unitType: UnitType.Building });

    /// <summary>
    /// Returns the factor for the distance in the sky: units grow as they approach, and shrink when they have passed the gunner.
    /// </summary>
    static float InTheSky(float high)
    {
        const float gunner = 0.35f;
        return 1.35f - 0.6f * high - 2f * MathF.Max(0f, gunner - high);
    }

    /// <summary>Returns the size in a team: all are alike, except a boss and the unit with the crown.</summary>
    float InTeam(BattleUnit unit)
    {
        const float hero = 0.9f, boss = 2.5f, leader = 1.3f;
        return (unit == Boss ? boss : hero)
            * (IsCopy(unit) ? Copied : leaders.IsInFront(unit) ? UpToGiant(unit, leader) : 1f);
    }

    float OfBoss(BattleUnit unit)
    {
        const float giant = 7.6f, most = 1.8f;
        return Math.Clamp(giant / HeightOf(unit), Math.Clamp(closeness, 1f, most), most);
    }

    /// <summary>Returns the size of a leader, who is always taller than the units around him.</summary>
    float OfLeader(BattleUnit unit)
    {
        // Most of the units around the leader must stay visible.
        const float leader = 6.6f, flying = 4f, captain = 9.6f, taller = 1.4f, tallerInTheSky = 1.6f;
        var (usual, isSky) = (Usual(unit.isMyCamp), Rules.GroundMoves);
        var lead = isSky ? Math.Clamp(flying / HeightOf(unit), 1.1f, 1.6f) : Math.Clamp(leader / HeightOf(unit), 1.5f, 2.9f);
        return MathF.Max(usual * (isSky ? tallerInTheSky : taller), MathF.Min(MathF.Max(1f, usual) * lead, captain / HeightOf(unit)));
    }

    float OfLed(BattleUnit unit)
    {
        // The smallest units must not look like scraps beside their leader.
        const float besideLeader = 0.74f, besideBoss = 0.6f, smallest = 2.8f;
        var usual = Usual(unit.isMyCamp);
        if (IsCopy(unit))
            return usual * Copied;
        if (unit.isMyCamp)
            return UpToGiant(unit, usual);
        if (Rules.MeetsGiant || Rules.IsHerd)
            return usual;
        // Dummies have the size beside a leader even before there is one.
        var share = Boss != null ? besideBoss : leaders.Leader != null || Rules.Record == HudRecord.Damage ? besideLeader : 1f;
        // Keep the unit smaller than its leader, even while he has no room to grow.
        var most = leaders.Leader is { modelPoints.Actor.Stature: var stature } leader
            ? besideLeader * stature * HeightOf(leader) : float.MaxValue;
        return MathF.Max(MathF.Min(usual * share, most / HeightOf(unit)), MathF.Min(usual, smallest / HeightOf(unit)));
    }

    /// <summary>Returns the usual size of a side. Heroes fight among the enemies and must not hide them.</summary>
    float Usual(bool isOurs) => Rules.GroundMoves ? isOurs ? 1.7f : 2.1f : isOurs ? Math.Clamp(closeness, 1.12f, 1.3f) : closeness;
}
