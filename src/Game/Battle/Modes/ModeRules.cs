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

/// <summary>What the battle's screen shows.</summary>
public enum HudLayout
{
    /// <summary>A screen written in scripts leads the battle.</summary>
    Scripts,

    /// <summary>Health, mana, cards.</summary>
    Commander,

    /// <summary>Teams of heroes fight: no wall, no commander.</summary>
    Team,
}

/// <summary>What a tap on the field does.</summary>
public enum CommanderControl { None, Shoot, Aim, Walk }

/// <summary>
/// What differs between the eighteen modes: each file of this folder holds the rows of a family, and below them what only that family does.
/// Whatever isn't named in a row holds for all.
/// </summary>
public sealed class ModeRules
{
    /// <summary>In the order of <see cref="BattleMode"/>.</summary>
    static readonly ModeRules[] rows =
    [
        BattleManager.NormalRow, BattleManager.HardRow, BattleManager.HeroRow, BattleManager.AdventureRow,
        BattleManager.ClimbTowerRow, BattleManager.DamageLadderRow, BattleManager.HuntRow, BattleManager.PeakHardRow,
        BattleManager.PeakHeroRow, BattleManager.GuildHuntRow, BattleManager.SkyPVERow, BattleManager.SkyPVPRow,
        BattleManager.WorldPVERow, BattleManager.WorldPVPRow, BattleManager.GuardWallRow, BattleManager.GuildRow,
        BattleManager.GodTowerRow, BattleManager.AdventurePVPRow,
    ];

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

    public HudLayout Layout { get; init; }

    /// <summary>Played for a record: the wall can't fall and nothing is strengthened.</summary>
    public bool IsForRecord { get; init; }

    /// <summary>A boss waits at the end of the way, and the screen shows how far it is.</summary>
    public bool ShowsWay => DeathsGiveProgress && Layout == HudLayout.Commander;

    public CommanderControl Control { get; init; }

    /// <summary>Which of the two sets of formula constants holds.</summary>
    public bool IsMainWorld { get; init; } = true;

    /// <summary>The screen of the town to which the result leads; 0 where the scripts decide.</summary>
    public int BackTo { get; init; }

    /// <summary>The same battle once more.</summary>
    public Action<LoadingManager>? Again { get; init; }

    /// <summary>The player has had enough, and still wants to see a result.</summary>
    public Action<BattleManager>? GiveUp { get; init; }

    public bool IsArena => Field == BattleField.Arena;

    public static ModeRules Of(BattleMode mode) => rows[(int)mode];

    public UnitAIController CreateAI(bool own) => Field == BattleField.Arena ? new HeroBattleAI()
        : own ? new NormalHeroAI()
        : EnemyAI?.Invoke() ?? new NormalEnemyAI();
}
