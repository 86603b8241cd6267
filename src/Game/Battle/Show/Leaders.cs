namespace Quillmark;

/// <summary>
/// Chooses the unit that the player should watch: the most dangerous enemy when there is no boss, or the announced leader. Leaders are
/// drawn larger than the others, and an enemy leader wears a crown.
/// </summary>
sealed class Leaders
{
    /// <summary>Points from which a hunted animal stands out of its herd.</summary>
    public const int Dear = 20;

    double nextLook;

    /// <summary>The most dangerous enemy, who leads the others; null for none.</summary>
    public BattleUnit? Leader { get; private set; }

    /// <summary>The living boss of the battle, or null. A herd has none: its "boss" is only a thief, and changes.</summary>
    public static BattleUnit? Boss => Battle.boss is { IsDead: false } unit && !Battle.Rules.IsHerd ? unit : null;

    static BattleManager Battle => BattleManager.Instance;

    /// <summary>The first hero of the other team, who was announced as its leader; null when he has fallen.</summary>
    static BattleUnit? Announced =>
        Battle.heros.FirstOrDefault(static hero => hero is { isMyCamp: false }) is { } first && IsThere(first) ? first : null;

    /// <summary>Updates the leader, once per frame.</summary>
    public void Watch()
    {
        const float pause = 0.5f;
        // A herd has no dangerous animals. After the end, nobody takes a fallen boss's place.
        if (Battle.Rules.IsHerd || Battle.IsStill)
            return;
        // The leader of the dummies is the one whose crown counts.
        if (Battle.Rules.Record == HudRecord.Damage)
            Leader = Battle.Land?.Thing;
        else if (Battle.Rules.IsLed && Announced is { } announced)
            Leader = announced;
        else if (Clock.Now >= nextLook || Leader != null && !IsThere(Leader))
        {
            nextLook = Clock.Now + pause;
            // In an arena the leader keeps the crown as long as he stands.
            if (!Battle.Rules.IsArena || !IsThere(Leader))
                Leader = Boss is not { } boss || !Outlook.IsInSight(boss) ? StrongestOf(Leader) : null;
        }
    }

    /// <summary>Whether a unit stands out: by the crown or, in a herd, by its worth.</summary>
    public bool IsInFront(BattleUnit unit) => Battle.Rules.IsHerd ? unit.num1 >= Dear : unit == Leader;

    /// <summary>Whether a unit is drawn as a leader. Arenas and herds have none.</summary>
    public bool Leads(BattleUnit unit) => (IsInFront(unit) || unit == Boss) && Battle.Rules is { IsArena: false, IsHerd: false };

    /// <summary>Returns a hero's place among the nine of his team, the front row first; -1 for a unit that was summoned later.</summary>
    public static int PostOf(BattleUnit unit) => Array.IndexOf(Battle.heros, unit) is >= 0 and var slot ? slot % 9 : -1;

    /// <summary>Whether a unit is alive and on the field. Magic can take units off the field for a while.</summary>
    static bool IsThere(BattleUnit? unit) => unit is { IsDead: false } && Battle.unitList.Contains(unit);

    /// <summary>Whether a unit can wear the crown. Disguised, peaceful and built units can't.</summary>
    static bool CanLead(BattleUnit unit) => unit is { IsDead: false, onWall: false, isPhantom: false } && unit.unitType != UnitType.Building
        && (Battle.Land == null || unit.modelPoints?.Figure is not { Costume: not null }) && IsOnScreen(unit) && !Battle.IsPeaceful(unit);

    /// <summary>Whether a unit is where its crown can be seen.</summary>
    static bool IsOnScreen(BattleUnit unit)
    {
        var lowest = Battle.Rules.GroundMoves ? 0.42f : 0.1f;
        return Camera.Main?.WorldToWhole(unit.position) is { X: > 0.1f and < 0.9f, Y: < 0.86f and var high } && high > lowest;
    }

    BattleUnit? StrongestOf(BattleUnit? former)
    {
        return Battle.unitList.Where(static unit => !unit.isMyCamp && CanLead(unit))
            .Select(unit => (Unit: unit, Strength: StrengthOf(unit)))
            .Where(static one => one.Strength > 0).DefaultIfEmpty().MaxBy(static one => one.Strength).Unit;

        double StrengthOf(BattleUnit unit)
        {
            const float overthrown = 1.3f, captain = 100f;
            // The former leader has an advantage, so that a buff of a few seconds changes nothing.
            return (unit == Battle.boss ? captain : 1) * unit.MaxHP * Math.Max(1, Math.Max(unit.ATK, unit.MagicPower))
                * (unit == former ? overthrown : 1);
        }
    }
}
