namespace Quillmark;

/// <summary>What units sound like as they strike, shoot and fall, where it happens. Effects bring sounds of their own.</summary>
static class BattleSounds
{
    static readonly string[] bodies = ["slime", "imp", "wolf", "golem", "bat", "toadstool"];

    public static void Blow(BattleUnit from, BattleUnit to) =>
        Play(to.unitType == UnitType.Building ? "wall_hit" : from.isBoss ? "blunt" : from.isHero ? "sword" : "hit", to);

    public static void Shot(BattleUnit from, string bullet) =>
        Play(bullet.Contains("arrow", StringComparison.OrdinalIgnoreCase) ? "arrow" : "shot", from);

    public static void Fall(BattleUnit unit) => Play(unit.isBoss ? "die_boss" : unit.isHero ? "die_hero"
        : Array.Find(bodies, unit.prefabPath.StartsWith) is { } body ? "die_" + body : "hit", unit);

    public static void Cannon(Protagonist owner) => Play("cannon", owner.theUnit);

    /// <summary>Nobody hears a battle that is skipped.</summary>
    static void Play(string name, BattleUnit unit)
    {
        if (!GameData.onlyLogic)
            Audio.PlayNamed?.Invoke(name, unit.transform.position);
    }
}
