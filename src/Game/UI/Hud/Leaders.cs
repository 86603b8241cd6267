namespace Quillmark;

/// <summary>
/// At whom one looks: the enemy to fear most, where no boss is, and where two teams fight, one of the player's heroes after the other. Whoever leads
/// is drawn larger than the rest, and the enemy wears a crown.
/// </summary>
sealed class Leaders(Sights sights)
{
    /// <summary>Seconds of the player's that each of his team is seen in front at least; and until somebody who does something great takes his place.</summary>
    const float Turn = 2.8f, ShortTurn = 1.4f;

    float nextLook;

    /// <summary>The champion's match on the player's side, and since when he is in front.</summary>
    BattleUnit? match;
    double turnBegan;

    /// <summary>How often each has been in front, and when each last did something.</summary>
    readonly Dictionary<BattleUnit, int> turns = [];
    readonly Dictionary<BattleUnit, double> deeds = [];

    /// <summary>Whom the player has in his team.</summary>
    readonly HashSet<int> ownHeroes = [];

    /// <summary>Whom to fear most. Among equals one leads the others.</summary>
    public BattleUnit? Champion { get; private set; }

    /// <summary>Against whom the battle is. In a herd it is only a thief who changes.</summary>
    public static BattleUnit? Lord => Battle.boss is { IsDead: false } unit && !Battle.Rules.IsHerd ? unit : null;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>Whom the player was told to expect at the head of the other team, until he falls.</summary>
    static BattleUnit? Announced =>
        Battle.Rules.IsLed && Battle.heros.FirstOrDefault(static hero => hero is { isMyCamp: false }) is { } first && IsThere(first) ? first : null;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        const float pause = 0.5f;
        // Of a herd nobody is to be feared: it is about whom the player shoots at.
        if (Battle.Rules.IsHerd)
            Champion = sights.Aimed;
        // Of dummies whoever wears the crown that counts; without it, whom one shoots at.
        else if (Battle.Rules.Record == HudRecord.Damage)
            Champion = Battle.Land?.Thing ?? sights.Aimed;
        else if (Battle.Rules.IsArena)
            WatchTeams();
        // While one sees a great blow, it is about whom it strikes.
        else if (Moment.Hush == 0f && (Clock.Now >= nextLook || Champion != null && !IsThere(Champion)))
        {
            nextLook = (float)Clock.Now + pause;
            Champion = Lord is not { } lord || !Outlook.IsInSight(lord) ? StrongestOf(Champion, null) : null;
        }
    }

    public bool IsInFront(BattleUnit unit) => unit == Champion || unit == match;

    /// <summary>Of two teams nobody fills the front of the picture without a foe, unless he has won.</summary>
    public bool Leads(BattleUnit unit) => (IsInFront(unit) || unit == Lord)
        && (!Battle.Rules.IsArena || Battle.ended || Battle.started && Against(unit) != null);

    public BattleUnit? Against(BattleUnit unit) => unit.isMyCamp ? Lord ?? Champion : match;

    /// <summary>
    /// Who leads a team that was announced with its champion has the only crown. Of a herd, or of dummies without a crown, somebody is in front only
    /// because the gun aims at him.
    /// </summary>
    public bool IsCrowned(BattleUnit unit) => unit == Champion && (!Battle.Rules.IsLed || unit == Announced)
        && !Battle.Rules.IsHerd && (Battle.Rules.Record != HudRecord.Damage || unit == Battle.Land?.Thing);

    /// <summary>Of the nine places of his team, the front row first; -1 for whoever was called into the battle.</summary>
    public static int PostOf(BattleUnit unit) => Array.IndexOf(Battle.heros, unit) is >= 0 and var slot ? slot % 9 : -1;

    public void NoteDeed(BattleUnit unit) => deeds[unit] = Clock.Now;

    /// <summary>
    /// Of two teams, one of the player's uses a skill that has a name of its own: he comes to the front for it, if nobody has waited longer than he.
    /// Whether he is there.
    /// </summary>
    public bool ComesForward(BattleUnit unit)
    {
        if (!Battle.Rules.IsArena || !Battle.started || !unit.isMyCamp || Against(unit)?.armyID == unit.armyID)
            return false;
        if (unit != match && CanLead(unit) && InFrontFor(ShortTurn) && TurnsOf(unit) == FewestTurns())
            StepForward(unit);
        return unit == match;
    }

    /// <summary>Where the same hero fights on both sides, the enemy's wears other cloth. Everybody else keeps his own colours, also in front.</summary>
    public void TellTwins(BattleUnit unit, ModelPoints model)
    {
        if (unit is { isHero: true, isMyCamp: true })
            ownHeroes.Add(unit.armyID);
        else if (IsTwin(unit) && model.Figure is { Costume: null } figure)
            model.DressUp(figure.Figure + FigureRenderer.Twin);
    }

    /// <summary>An enemy whom the player has, too: one would take him for his own.</summary>
    bool IsTwin(BattleUnit unit) => unit is { isHero: true, isMyCamp: false } && ownHeroes.Contains(unit.armyID);

    /// <summary>
    /// Of two teams, each of the player's has his moment in front: whoever has had the fewest, as soon as he has done something.
    /// </summary>
    void WatchTeams()
    {
        const float justNow = 1.5f;
        if (!Battle.started)
            return;
        if (Lord != null)
            Champion = null;
        else if (Announced is { } leader)
            Champion = leader;
        else if (!IsThere(Champion))
            Champion = StrongestOf(null, match);
        var isLed = IsThere(match);
        if (isLed && (Battle.ended || !InFrontFor(Turn)))
            return;
        // Nobody fights himself, nor does anybody's servant lead, as long as there is somebody else.
        var next = Battle.unitList.Where(unit => unit.isMyCamp && unit != match && CanLead(unit) && (!isLed || !IsLast(unit) && HasJustActed(unit)))
            .OrderBy(IsLast).ThenBy(TurnsOf).ThenBy(PostOf).FirstOrDefault();
        if (next != null)
            StepForward(next);
        else if (!isLed)
            match = null;

        bool IsLast(BattleUnit unit) => PostOf(unit) < 0 || unit.armyID == Champion?.armyID;
        bool HasJustActed(BattleUnit unit) => deeds.TryGetValue(unit, out var when) && Clock.Now - when < justNow * MathF.Max(1f, Clock.Scale);
    }

    /// <summary>Against whom he truly fights.</summary>
    void StepForward(BattleUnit unit)
    {
        (match, turnBegan, turns[unit]) = (unit, Clock.Now, TurnsOf(unit) + 1);
        if (Lord == null && Announced == null && unit.targetUnit is { isMyCamp: false } foe && foe.armyID != unit.armyID && IsThere(foe) && CanLead(foe)
            && (!IsTwin(foe) || Champion is { } other && IsTwin(other)))
            Champion = foe;
    }

    int TurnsOf(BattleUnit unit) => turns.GetValueOrDefault(unit);

    int FewestTurns() =>
        Battle.unitList.Where(static unit => unit.isMyCamp && PostOf(unit) >= 0 && CanLead(unit)).Select(TurnsOf).DefaultIfEmpty().Min();

    /// <summary>However fast the battle runs.</summary>
    bool InFrontFor(float seconds) => Clock.Now >= turnBegan + seconds * MathF.Max(1f, Clock.Scale);

    /// <summary>Neither fallen nor away for a while, as some are by their magic.</summary>
    static bool IsThere(BattleUnit? unit) => unit is { IsDead: false } && Battle.unitList.Contains(unit);

    /// <summary>Whom nobody has recognised wears no crown, nor does who means no harm, or what somebody has built.</summary>
    static bool CanLead(BattleUnit unit) => unit is { IsDead: false, onWall: false, isPhantom: false } && unit.unitType != UnitType.Building
        && (Battle.Land == null || unit.modelPoints?.Figure is not { Costume: not null }) && Battle.Land?.IsPeaceful(unit) != true && IsOnScreen(unit);

    /// <summary>A crown above the screen's edge tells nobody anything.</summary>
    static bool IsOnScreen(BattleUnit unit)
    {
        var lowest = Battle.Rules.GroundMoves ? 0.52f : 0.1f;
        return Battle.Rules.IsArena
            || Camera.Main?.WorldToWhole(unit.position) is { X: > 0.1f and < 0.9f, Y: < 0.86f and var high } && high > lowest;
    }

    /// <summary>
    /// Of the enemies. Of a team, somebody of the first row that still stands fights in front; but nobody's twin, as long as there is somebody else.
    /// </summary>
    BattleUnit? StrongestOf(BattleUnit? former, BattleUnit? against)
    {
        var enemies = Battle.unitList.Where(static unit => !unit.isMyCamp && CanLead(unit));
        if (Battle.Rules.IsArena)
        {
            var first = enemies.Select(TurnOf).DefaultIfEmpty().Min();
            enemies = enemies.Where(unit => TurnOf(unit) == first);
        }
        return enemies.Select(unit => (Unit: unit, Strength: StrengthOf(unit))).Where(static one => one.Strength > 0)
            .DefaultIfEmpty().MaxBy(static one => one.Strength).Unit;

        (bool, int) TurnOf(BattleUnit unit) => (IsTwin(unit), RowOf(unit));

        double StrengthOf(BattleUnit unit)
        {
            const float overthrown = 1.3f, captain = 100f, twin = 0.01f;
            // A gift of a few seconds makes no other one the leader.
            return (unit == Battle.boss ? captain : 1) * unit.MaxHP * Math.Max(1, Math.Max(unit.ATK, unit.MagicPower))
                * (unit == former ? overthrown : 1)
                // Nobody fights himself as long as there is somebody else.
                * (Battle.Rules.IsArena && unit.armyID == against?.armyID ? twin : 1);
        }
    }

    /// <summary>In which row of his team somebody began; whoever was called into the battle stands behind all of them.</summary>
    static int RowOf(BattleUnit unit) => PostOf(unit) is >= 0 and var post ? post / 3 : 3;
}
