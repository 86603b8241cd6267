namespace Quillmark;

/// <summary>Where a battle takes place: decides camera, ground, wall picture and where units come in.</summary>
public enum BattleField
{
    /// <summary>The player holds the wall.</summary>
    Wall,

    /// <summary>The commander walks along the tower.</summary>
    Tower,

    /// <summary>Two teams of heroes, nine places each.</summary>
    Arena,
}

/// <summary>
/// What differs between the eighteen modes: each file of this folder holds the rows of a family, and below them what only that family does.
/// Whatever isn't named in a row holds for all.
/// </summary>
public sealed class ModeRules
{
    static readonly Dictionary<BattleMode, ModeRules> rows = new()
    {
        [BattleMode.Normal] = BattleManager.NormalRow,
        [BattleMode.Hard] = BattleManager.HardRow,
        [BattleMode.Hero] = BattleManager.HeroRow,
        [BattleMode.Adventure] = BattleManager.AdventureRow,
        [BattleMode.ClimbTower] = BattleManager.ClimbTowerRow,
        [BattleMode.DamageLadder] = BattleManager.DamageLadderRow,
        [BattleMode.Hunt] = BattleManager.HuntRow,
        [BattleMode.PeakHard] = BattleManager.PeakHardRow,
        [BattleMode.PeakHero] = BattleManager.PeakHeroRow,
        [BattleMode.GuildHunt] = BattleManager.GuildHuntRow,
        [BattleMode.SkyPVE] = BattleManager.SkyPVERow,
        [BattleMode.SkyPVP] = BattleManager.SkyPVPRow,
        [BattleMode.WorldPVE] = BattleManager.WorldPVERow,
        [BattleMode.WorldPVP] = BattleManager.WorldPVPRow,
        [BattleMode.GuardWall] = BattleManager.GuardWallRow,
        [BattleMode.Guild] = BattleManager.GuildRow,
        [BattleMode.GodTower] = BattleManager.GodTowerRow,
        [BattleMode.AdventurePVP] = BattleManager.AdventurePVPRow,
    };

    public BattleField Field { get; init; }

    /// <summary>Arena only: the player may be camp 2, and sees the field from there.</summary>
    public bool CampIsGiven { get; init; }

    public string Music { get; init; } = "PlaySmallBattle";

    /// <summary>The stage whose progress the battle goes on with.</summary>
    public Func<NormalBattleInfo?> Stage { get; init; } = static () => null;

    public Action<BattleManager>? MonsterData { get; init; }
    public Action<BattleManager>? Groups { get; init; }

    /// <summary>Builds commanders and heroes.</summary>
    public required Action<BattleManager> Sides { get; init; }

    /// <summary>Brings in whoever isn't there before the count-down is over.</summary>
    public Action<BattleManager>? Opponent { get; init; }

    /// <summary>Null: the one of the field.</summary>
    public Func<UnitAIController>? EnemyAI { get; init; }

    /// <summary>Where units come in when the field's own places don't hold: by camp and place.</summary>
    public Func<BattleManager, int, int, Transform>? Anchor { get; init; }

    public bool GroundMoves { get; init; }

    /// <summary>The first places scatter their monsters, and the very first need no entrance.</summary>
    public bool ScattersDebut { get; init; }

    /// <summary>Run in this order each tick while the battle runs.</summary>
    public required IReadOnlyList<Action<BattleManager>> Clocks { get; init; }

    /// <summary>Gold, experience and drops come with each kill, not with the result.</summary>
    public bool KillsGiveGains { get; init; }

    /// <summary>What the boss drops in place of his own.</summary>
    public Func<List<C_Item>?>? BossDrops { get; init; }

    /// <summary>What the last unit of a side leaves behind.</summary>
    public Func<IEnumerable<C_Item>?>? LastOneDrops { get; init; }

    public bool DeathsGiveProgress { get; init; }

    /// <summary>Arena only: the boss's death kills the others of his side.</summary>
    public bool BossRulesHisSide { get; init; }

    /// <summary>
    /// What a death decides. Null: the fall of the wall loses, that of the boss or of the enemy wall wins; in the arena, the last of a side.
    /// </summary>
    public Action<BattleManager, BattleUnit>? Death { get; init; }

    /// <summary>Ends the battle with a win or a loss; in the arena after some seconds for the last blow.</summary>
    public Action<BattleManager, bool, float>? End { get; init; }

    public bool IsArena => Field == BattleField.Arena;

    public static ModeRules Of(BattleMode mode) => rows[mode];

    public UnitAIController CreateAI(bool own) => Field == BattleField.Arena ? new HeroBattleAI()
        : own ? new NormalHeroAI()
        : EnemyAI?.Invoke() ?? new NormalEnemyAI();
}
