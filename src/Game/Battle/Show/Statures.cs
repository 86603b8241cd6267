namespace Quillmark;

/// <summary>
/// How large each fighter is drawn: a lord is a giant, the one to fear most larger than the others, and a copy smaller than whom it copies.
/// Where few are on the field, all come closer.
/// </summary>
sealed class Statures(Leaders leaders)
{
    /// <summary>A share of the usual size.</summary>
    const float Copied = 0.58f;

    /// <summary>Of a lord before whom one walks, and of heroes on the wall beside the commander.</summary>
    const float BeforeWalker = 1.4f, BesideCommander = 1.5f;

    /// <summary>So many times as large fighters are shown.</summary>
    float closeness = 1f;

    static BattleManager Battle => BattleManager.Instance;
    static ModeRules Rules => Battle.Rules;
    static BattleUnit? Lord => Leaders.Lord;

    /// <summary>
    /// Once a frame. Before a wall many enemies are smaller than those who hold it. Where there is none, the camera comes closer.
    /// </summary>
    public void Watch()
    {
        const float beforeWall = 15f, alone = 24f, inTheOpen = 45f, slowly = 0.2f;
        var isInTheOpen = Rules.Control == CommanderControl.Walk || Rules.IsHerd;
        var room = isInTheOpen ? inTheOpen : Rules.Layout == HudLayout.Commander ? alone : beforeWall;
        var wanted = Math.Clamp(MathF.Sqrt(room / MathF.Max(1f, Battle.unitList.Sum(RoomOf))), isInTheOpen ? 1.2f : 0.8f, 1.9f);
        closeness += Math.Clamp(wanted - closeness, -slowly * Clock.Delta, slowly * Clock.Delta);

        // An enemy of a hero's height takes 1.
        static float RoomOf(BattleUnit unit) =>
            unit.isMyCamp || unit == Lord || unit.unitType == UnitType.Building ? 0f : MathF.Pow(HeightOf(unit) / 3f, 2f);
    }

    public float Of(BattleUnit unit) =>
        Rules.IsArena ? InTeam(unit)
        // Whoever walks before a giant has to see where he aims.
        : unit == Lord && Rules.MeetsGiant ? BelowNews(unit, BeforeWalker)
        : unit == Lord && !Rules.GroundMoves ? BelowNews(unit, OfLord(unit))
        // However full the field is.
        : unit is { onWall: true, isHero: true } && Rules.HasWall ? UpToGiant(unit, BesideCommander)
        : leaders.Leads(unit) ? BelowNews(unit, OfLeader(unit))
        : OfLed(unit);

    /// <summary>Whoever is farther up the field is farther away, and a little smaller.</summary>
    public static float Nearness(BattleUnit unit)
    {
        if (Rules.IsArena || Camera.Main is not { } camera)
            return 1f;
        var high = Math.Clamp(camera.WorldToWhole(unit.position).Y, 0f, 1f);
        return Rules.GroundMoves ? InTheSky(high) : 1.12f - 0.24f * high;
    }

    /// <summary>
    /// Nobody who leads has his head behind the interface: far up the field he is no larger than he is, and he grows as he comes nearer.
    /// </summary>
    static float BelowNews(BattleUnit unit, float stature)
    {
        const float least = 0.7f, hat = 1.55f;
        if (Camera.Main is not { } camera)
            return stature;
        var room = (0.5f + Hud.Free.Called / UIRoot.ScreenSize.Y - camera.WorldToWhole(unit.position).Y) * camera.HeightInSight;
        return Math.Clamp(room / (hat * HeightOf(unit)), least * MathF.Min(1f, stature), stature);
    }

    /// <summary>Whoever has grown is large enough by himself.</summary>
    static float UpToGiant(BattleUnit unit, float stature)
    {
        const float giant = 8f;
        return MathF.Min(stature, MathF.Max(1f, giant / HeightOf(unit)));
    }

    public static float HeightOf(BattleUnit unit) => MathF.Max(1f, unit.positionTop.Y - unit.position.Y);

    /// <summary>
    /// Also a doll that only draws blows, and among teams whatever somebody has built: nobody shall take it for a fighter.
    /// </summary>
    public static bool IsCopy(BattleUnit unit) => unit.isPhantom || unit is { isHero: false, isBoss: false }
        && (unit is { isMyCamp: true, ai: FoolishAI } || Rules.IsArena && unit is { ATK: 0 } or { unitType: UnitType.Building });

    /// <summary>They grow as they come near; whoever has passed the gunner falls back below him.</summary>
    static float InTheSky(float high)
    {
        const float gunner = 0.35f;
        return 1.35f - 0.6f * high - 2f * MathF.Max(0f, gunner - high);
    }

    /// <summary>Of two teams all are alike, but a boss, and whoever wears a crown, unless he is a giant already.</summary>
    float InTeam(BattleUnit unit)
    {
        const float hero = 0.9f, lord = 2.5f, champion = 1.3f;
        return (unit == Lord ? lord : hero)
            * (IsCopy(unit) ? Copied : leaders.IsInFront(unit) ? UpToGiant(unit, champion) : 1f);
    }

    float OfLord(BattleUnit unit)
    {
        const float giant = 7.6f, most = 1.8f;
        return Math.Clamp(giant / HeightOf(unit), Math.Clamp(closeness, 1f, most), most);
    }

    /// <summary>However tall those around him are, he is taller.</summary>
    float OfLeader(BattleUnit unit)
    {
        // One still sees most of those around him.
        const float leader = 6.6f, flying = 4f, captain = 9.6f, taller = 1.4f, tallerInTheSky = 1.6f;
        var (usual, isSky) = (Usual(unit.isMyCamp), Rules.GroundMoves);
        var lead = isSky ? Math.Clamp(flying / HeightOf(unit), 1.1f, 1.6f) : Math.Clamp(leader / HeightOf(unit), 1.5f, 2.9f);
        return MathF.Max(usual * (isSky ? tallerInTheSky : taller), MathF.Min(MathF.Max(1f, usual) * lead, captain / HeightOf(unit)));
    }

    float OfLed(BattleUnit unit)
    {
        // Beside who leads him the smallest one would be taken for something left over.
        const float byChampion = 0.74f, byLord = 0.6f, smallest = 2.8f;
        var usual = Usual(unit.isMyCamp);
        if (IsCopy(unit))
            return usual * Copied;
        if (unit.isMyCamp)
            return UpToGiant(unit, usual);
        if (Rules.MeetsGiant || Rules.IsHerd)
            return usual;
        // Dummies wait for the crown at the size that they keep beside it.
        var share = Lord != null ? byLord : leaders.Champion != null || Rules.Record == HudRecord.Damage ? byChampion : 1f;
        // Also while his leader has no room to grow yet.
        var most = leaders.Champion is { modelPoints.Actor.Stature: var stature } champion ? byChampion * stature * HeightOf(champion) : float.MaxValue;
        return MathF.Max(MathF.Min(usual * share, most / HeightOf(unit)), MathF.Min(usual, smallest / HeightOf(unit)));
    }

    /// <summary>Heroes fight in the midst of the enemies: they never hide them.</summary>
    float Usual(bool isOurs) => Rules.GroundMoves ? isOurs ? 1.7f : 2.1f : isOurs ? Math.Clamp(closeness, 1.12f, 1.3f) : closeness;
}
