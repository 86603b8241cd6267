namespace Quillmark;

using System.Reflection;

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

/// <summary>What the screen counts when a battle is fought for a record.</summary>
public enum HudRecord { None, Damage, Score }

/// <summary>What a tap on the field does.</summary>
public enum CommanderControl { None, Shoot, Aim, Walk }

/// <summary>
/// What differs between the modes: each file of this folder holds the rows of a family, and below them what only that family does.
/// Whatever isn't named in a row holds for all, or as in the row that it is made from.
/// </summary>
public sealed record ModeRules
{
    /// <summary>Every row that a file of this folder holds, by its number.</summary>
    static readonly ModeRules[] rows = [.. typeof(BattleManager).GetFields(BindingFlags.Static | BindingFlags.NonPublic)
        .Where(static field => field.FieldType == typeof(ModeRules)).Select(static field => (ModeRules)field.GetValue(null)!)
        .OrderBy(static row => row.Mode)];

    public static IEnumerable<BattleMode> Modes => rows.Select(static row => row.Mode);

    /// <summary>The row of the battle that runs or is about to.</summary>
    public static ModeRules Current => Of(GameData.BattleMode);

    /// <summary>
    /// Scripts and stored progress know the eighteen named ones. A later one takes the next number, which is also its place in Data/Modes.lua.
    /// </summary>
    public required BattleMode Mode { get; init; }

    /// <summary>
    /// The player's way through the lands: the server pays the boss and says what monsters carry, gains are told on the way, new monsters go
    /// into the manual, lessons come up, and one stage follows the other.
    /// </summary>
    public bool IsCampaign { get; init; }

    public BattleField Field { get; init; }

    /// <summary>Arena only: the player may be camp 2, and sees the field from there.</summary>
    public bool CampIsGiven { get; init; }

    /// <summary>The function of the scripts that plays it.</summary>
    public string Music { get; init; } = "SoundManager.PlaySmallBattle";

    /// <summary>The map on which it is fought wherever that is. None: the ground of its land.</summary>
    public string? Ground { get; init; }

    /// <summary>Another map whose tables and guests stand on the ground.</summary>
    public string Party { get; init; } = "";

    /// <summary>So many times closer the camera comes to great moments: a boss enters, breaks or falls, a hero casts his best. 1 where it stays away.</summary>
    public float CloseUp { get; init; } = 1.4f;

    /// <summary>Arena only: the other team's first hero leads it until he falls.</summary>
    public bool IsLed { get; init; }

    /// <summary>The stage whose progress the battle goes on with.</summary>
    public Func<NormalBattleInfo?> Stage { get; init; } = static () => null;

    /// <summary>The table of that stage.</summary>
    public string StageTable { get; init; } = "StageSmallConfig";

    /// <summary>Writes the stage's name on the screen.</summary>
    public Action<BattleUIManager>? ShowStage { get; init; }

    public Action<BattleManager>? MonsterData { get; init; }
    public Action<BattleManager>? Groups { get; init; }

    /// <summary>Builds commanders and heroes.</summary>
    public required Action<BattleManager> Sides { get; init; }

    /// <summary>Brings in whoever isn't there before the count-down is over.</summary>
    public Action<BattleManager>? Opponent { get; init; }

    /// <summary>No count-down and no waves.</summary>
    public Func<bool> BossComesAtOnce { get; init; } = static () => false;

    /// <summary>Two commanders against each other, and nobody else.</summary>
    public bool IsDuel { get; init; }

    /// <summary>One monster of the whole world. Rules of the day weigh its level against the player's.</summary>
    public bool HasWorldMonster { get; init; }

    /// <summary>
    /// Whether the ground tells wherever an enemy will strike. Not where one waits for a single chance, and heroes look after all else.
    /// </summary>
    public bool ShowsEachThreat { get; init; } = true;

    /// <summary>Null: the one of the field.</summary>
    public Func<UnitAIController>? EnemyAI { get; init; }

    /// <summary>Where units come in when the field's own places don't hold: by camp and place.</summary>
    public Func<BattleManager, int, int, Transform>? Anchor { get; init; }

    /// <summary>Where the player's two fairies sit.</summary>
    public Func<BattleManager, (Transform Left, Transform Right)> FairyPlaces { get; init; } =
        static b => (b.fairyLeftParent, b.fairyRighParent);

    /// <summary>Everybody flies: the ground passes below them.</summary>
    public bool GroundMoves { get; init; }

    /// <summary>How far a table across the field reaches to both sides of who leads the enemies there, in design pixels: his numbers stand beside it.</summary>
    public float Table { get; init; }

    /// <summary>So far before the edge of the screen monsters count as arrived.</summary>
    public float SightAhead { get; init; }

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

    /// <summary>The result is the scripts' part, whatever the layout.</summary>
    public bool HasScriptedResult { get; init; }

    /// <summary>Played for a record: the wall can't fall and nothing is strengthened.</summary>
    public bool IsForRecord => Record != HudRecord.None;

    public HudRecord Record { get; init; }

    /// <summary>A boss waits at the end of the way, and the screen shows how far it is.</summary>
    public bool ShowsWay => DeathsGiveProgress;

    /// <summary>The sooner that boss falls, the more stars there are. The sky has none.</summary>
    public bool HasStars => DeathsGiveProgress && HasWall;

    /// <summary>The HUD written in scripts leads the battle's screen.</summary>
    public bool IsLedByScripts => Layout == HudLayout.Scripts || HasScriptedResult;

    public CommanderControl Control { get; init; }

    /// <summary>A herd crosses the field: it is about whom the player aims at. Nobody leads the others, and a thief among them is no boss.</summary>
    public bool IsHerd => Control == CommanderControl.Aim;

    /// <summary>A commander alone before a giant.</summary>
    public bool MeetsGiant { get; init; }

    /// <summary>What a commander does when he isn't tapped for a while, and has nothing of his own for it.</summary>
    public Func<EquipTriggerData?>? IdleMagic { get; init; }

    /// <summary>He is idle after a second, whatever his own needs.</summary>
    public bool IsIdleSoon { get; init; }

    /// <summary>The server hears of mana and cards.</summary>
    public bool TellsCards { get; init; } = true;

    /// <summary>How much a kill adds to the weight after which records are sent.</summary>
    public Func<int> KillWeight { get; init; } = static () => BattleConst.SendRecordNormalKillPoint;

    /// <summary>Which of the two sets of formula constants holds.</summary>
    public bool IsMainWorld { get; init; } = true;

    /// <summary>Outside the main world, players bring no more than their heroes' numbers.</summary>
    public bool HasSmallData { get; init; }

    /// <summary>The screen of the town to which the result leads; 0 where the scripts decide.</summary>
    public int BackTo { get; init; }

    /// <summary>The same battle once more.</summary>
    public Action<LoadingManager>? Again { get; init; }

    /// <summary>The player has had enough, and still wants to see a result.</summary>
    public Action<BattleManager>? GiveUp { get; init; }

    public bool IsArena => Field == BattleField.Arena;

    /// <summary>Elsewhere the commander has a life of his own.</summary>
    public bool HasWall => Field == BattleField.Wall;

    public static ModeRules Of(BattleMode mode) => rows[(int)mode];

    public UnitAIController CreateAI(bool own) => Field == BattleField.Arena ? new HeroBattleAI()
        : own ? new NormalHeroAI()
        : EnemyAI?.Invoke() ?? new NormalEnemyAI();
}
