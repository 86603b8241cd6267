namespace Quillmark;

/// <summary>
/// At whom one looks: the enemy to fear most, where no boss is, or whom the player was told to expect. Whoever leads
/// is drawn larger than the rest, and the enemy wears a crown.
/// </summary>
sealed class Leaders
{
    /// <summary>Points from which on a beast stands out of its herd.</summary>
    public const int Dear = 20;

    double nextLook;

    /// <summary>Whom to fear most. Among equals one leads the others.</summary>
    public BattleUnit? Champion { get; private set; }

    /// <summary>Against whom the battle is. In a herd it is only a thief who changes.</summary>
    public static BattleUnit? Lord => Battle.boss is { IsDead: false } unit && !Battle.Rules.IsHerd ? unit : null;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>Whom the player was told to expect at the head of the other team, until he falls.</summary>
    static BattleUnit? Announced =>
        Battle.heros.FirstOrDefault(static hero => hero is { isMyCamp: false }) is { } first && IsThere(first) ? first : null;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        const float pause = 0.5f;
        // Of a herd nobody is to be feared.
        if (Battle.Rules.IsHerd)
            return;
        // Of dummies whoever wears the crown that counts.
        if (Battle.Rules.Record == HudRecord.Damage)
            Champion = Battle.Land?.Thing;
        else if (Battle.Rules.IsLed && Announced is { } announced)
            Champion = announced;
        else if (Clock.Now >= nextLook || Champion != null && !IsThere(Champion))
        {
            nextLook = Clock.Now + pause;
            // One of nine keeps his crown as long as he stands.
            if (!Battle.Rules.IsArena || !IsThere(Champion))
                Champion = Lord is not { } lord || !Outlook.IsInSight(lord) ? StrongestOf(Champion) : null;
        }
    }

    /// <summary>He wears the crown; in a herd, whoever is worth more than the others.</summary>
    public bool IsInFront(BattleUnit unit) => Battle.Rules.IsHerd ? unit.num1 >= Dear : unit == Champion;

    /// <summary>Of two teams one sees everybody alike, and of a herd.</summary>
    public bool Leads(BattleUnit unit) => (IsInFront(unit) || unit == Lord) && Battle.Rules is { IsArena: false, IsHerd: false };

    /// <summary>Of the nine places of his team, the front row first; -1 for whoever was called into the battle.</summary>
    public static int PostOf(BattleUnit unit) => Array.IndexOf(Battle.heros, unit) is >= 0 and var slot ? slot % 9 : -1;

    /// <summary>Neither fallen nor away for a while, as some are by their magic.</summary>
    static bool IsThere(BattleUnit? unit) => unit is { IsDead: false } && Battle.unitList.Contains(unit);

    /// <summary>Whom nobody has recognised wears no crown, nor does who means no harm, or what somebody has built.</summary>
    static bool CanLead(BattleUnit unit) => unit is { IsDead: false, onWall: false, isPhantom: false } && unit.unitType != UnitType.Building
        && (Battle.Land == null || unit.modelPoints?.Figure is not { Costume: not null }) && IsOnScreen(unit)
        && Battle.Land?.LookOf(unit) is not { IsPeaceful: true };

    /// <summary>A crown above the screen's edge tells nobody anything.</summary>
    static bool IsOnScreen(BattleUnit unit)
    {
        var lowest = Battle.Rules.GroundMoves ? 0.42f : 0.1f;
        return Camera.Main?.WorldToWhole(unit.position) is { X: > 0.1f and < 0.9f, Y: < 0.86f and var high } && high > lowest;
    }

    BattleUnit? StrongestOf(BattleUnit? former)
    {
        return Battle.unitList.Where(static unit => !unit.isMyCamp && CanLead(unit)).Select(unit => (Unit: unit, Strength: StrengthOf(unit)))
            .Where(static one => one.Strength > 0).DefaultIfEmpty().MaxBy(static one => one.Strength).Unit;

        double StrengthOf(BattleUnit unit)
        {
            const float overthrown = 1.3f, captain = 100f;
            // A gift of a few seconds makes no other one the leader.
            return (unit == Battle.boss ? captain : 1) * unit.MaxHP * Math.Max(1, Math.Max(unit.ATK, unit.MagicPower)) * (unit == former ? overthrown : 1);
        }
    }
}
