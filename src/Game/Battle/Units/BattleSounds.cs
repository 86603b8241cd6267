namespace Quillmark;

/// <summary>Plays the sounds of units that strike, shoot and fall, where it happens. Effects bring sounds of their own.</summary>
static class BattleSounds
{
    static readonly Dictionary<UnitTag, string> voices = new()
    {
        [UnitTag.Elemental] = "slime", [UnitTag.Fish] = "slime", [UnitTag.Demon] = "imp", [UnitTag.Undead] = "imp", [UnitTag.Ogre] = "imp",
        [UnitTag.Beast] = "wolf", [UnitTag.Lizard] = "wolf",
        [UnitTag.Puppet] = "golem", [UnitTag.Machine] = "golem", [UnitTag.Giant] = "golem",
        [UnitTag.Fairy] = "bat", [UnitTag.Plant] = "toadstool",
    };

    public static void Blow(BattleUnit from, BattleUnit to) =>
        Play(to.unitType == UnitType.Building ? "wall_hit" : from.isBoss ? "blunt" : from.isHero ? "sword" : "hit", to);

    public static void Shot(BattleUnit from, string bullet) =>
        Play(bullet.Contains("arrow", StringComparison.OrdinalIgnoreCase) ? "arrow" : "shot", from);

    public static void Fall(BattleUnit unit) => Play(BattleManager.Instance is var battle && (unit == battle.wall || unit == battle.wallE)
        ? "wall_fall" : unit.isBoss ? "die_boss" : unit.isHero ? "die_hero"
        : unit.canFly ? "die_bat"
        : unit.unitTags.Find(voices.ContainsKey) is var race && voices.TryGetValue(race, out var voice) ? "die_" + voice
        : "hit", unit);

    public static void Cannon(Protagonist owner) => Play("cannon", owner.theUnit);

    /// <summary>The boss is completely in sight.</summary>
    public static void Enter(BattleUnit boss) => Play("boss_enter", boss);

    /// <summary>The last unit of a side has fallen.</summary>
    public static void LastHit(BattleUnit unit) => Play("last_hit", unit);

    /// <summary>Plays a sound, unless the battle is being skipped.</summary>
    static void Play(string name, BattleUnit unit)
    {
        if (!GameData.onlyLogic)
            Audio.PlayNamed?.Invoke(name, unit.transform.position);
    }
}
