namespace Quillmark;

using System.Reflection;

/// <summary>Where a battle takes place: decides camera, ground, wall picture and where units come in.</summary>
public enum BattleField
{
    /// <summary>The player defends the wall.</summary>
    Wall,

    /// <summary>The commander walks along the tower.</summary>
    Tower,

    /// <summary>Two teams of heroes, nine places each.</summary>
    Arena,
}

/// <summary>What the battle's screen shows.</summary>
public enum HudLayout
{
    /// <summary>A HUD written in scripts.</summary>
    Scripts,

    /// <summary>A commander's HUD: health, mana, cards.</summary>
    Commander,

    /// <summary>The HUD of team battles, without wall and commander.</summary>
    Team,
}

/// <summary>What the screen counts when a battle is fought for a record.</summary>
public enum HudRecord { None, Damage, Score }

/// <summary>What a tap on the field does.</summary>
public enum CommanderControl { None, Shoot, Aim, Walk }

/// <summary>
/// What differs between the modes. Each file of this folder holds the rows of a family of modes, and the code that only they use. A
/// property that a row doesn't set keeps its default, or the value of the row that it copies.
/// </summary>
public sealed record ModeRules
{
    /// <summary>All rows, sorted by the number of their mode.</summary>
    static readonly ModeRules[] rows = [.. typeof(BattleManager).GetFields(BindingFlags.Static | BindingFlags.NonPublic)
        .Where(static field => field.FieldType == typeof(ModeRules)).Select(static field => (ModeRules)field.GetValue(null)!)
        .OrderBy(static row => row.Mode)];

    public static IEnumerable<BattleMode> Modes => rows.Select(static row => row.Mode);

    /// <summary>The rules of the current or next battle.</summary>
    public static ModeRules Current => Of(GameData.BattleMode);

    /// <summary>
    /// The mode. Scripts and stored progress use the numbers of the eighteen named ones. A new mode takes the next number, which is also
    /// its place in Data/Modes.lua.
    /// </summary>
    public required BattleMode Mode { get; init; }

    /// <summary>
    /// Whether this is the campaign: the server sends the boss's gains and the monsters' drops, gains are reported during the battle, new
    /// monsters enter the manual, lessons appear, and the stages follow each other.
    /// </summary>
    public bool IsCampaign { get; init; }

    public BattleField Field { get; init; }

    /// <summary>Arena only: whether the player may be camp 2, and then sees the field from that side.</summary>
    public bool CampIsGiven { get; init; }

    /// <summary>The script function that starts the music.</summary>
    public string Music { get; init; } = "SoundManager.PlaySmallBattle";

    /// <summary>The map that is always the ground of this mode; null for the ground of the battle's land.</summary>
    public string? Ground { get; init; }

    /// <summary>Another map whose tables and guests are added to the ground.</summary>
    public string PartyMap { get; init; } = "";

    /// <summary>
    /// Zoom factor of the camera at great moments: a boss enters, breaks or falls, a hero casts his best skill. 1 for no zoom.
    /// </summary>
    public float CloseUp { get; init; } = 1.4f;

    /// <summary>Arena only: whether the other team's first hero leads it until he falls.</summary>
    public bool IsLed { get; init; }

    /// <summary>Returns the stage whose progress the battle continues, or null.</summary>
    public Func<NormalBattleInfo?> Stage { get; init; } = static () => null;

    /// <summary>The script table of that stage.</summary>
    public string StageTable { get; init; } = "StageSmallConfig";

    /// <summary>Writes the stage's name on the screen.</summary>
    public Action<BattleUIManager>? ShowStage { get; init; }

    public Action<BattleManager>? MonsterData { get; init; }
    public Action<BattleManager>? Groups { get; init; }

    /// <summary>Creates commanders and heroes.</summary>
    public required Action<BattleManager> Sides { get; init; }

    /// <summary>Creates the units that enter only when the count-down is over.</summary>
    public Action<BattleManager>? Opponent { get; init; }

    /// <summary>Whether the boss comes at once, without a count-down or waves.</summary>
    public Func<bool> BossComesAtOnce { get; init; } = static () => false;

    /// <summary>Whether two commanders fight each other, without other units.</summary>
    public bool IsDuel { get; init; }

    /// <summary>Whether the enemy is the world boss. A rule of the day compares his level with the player's.</summary>
    public bool HasWorldMonster { get; init; }

    /// <summary>
    /// Whether the ground marks every enemy attack in advance. Otherwise it marks only those that the player has to react to.
    /// </summary>
    public bool ShowsEachThreat { get; init; } = true;

    /// <summary>Creates the enemies' AI; null for the default.</summary>
    public Func<UnitAIController>? EnemyAI { get; init; }

    /// <summary>Returns where a unit enters, by camp and place, if the mode doesn't use the field's own places.</summary>
    public Func<BattleManager, int, int, Transform>? Anchor { get; init; }

    /// <summary>Returns the places of the player's first two fairies.</summary>
    public Func<BattleManager, (Transform Left, Transform Right)> FairyPlaces { get; init; } =
        static b => (b.fairyLeftParent, b.fairyRighParent);

    /// <summary>Whether all units fly and the ground moves below them.</summary>
    public bool GroundMoves { get; init; }

    /// <summary>Distance before the edge of the screen at which monsters count as arrived.</summary>
    public float SightAhead { get; init; }

    /// <summary>Whether monsters scatter around the first six entrances, and need no entrance animation at the first three.</summary>
    public bool ScattersDebut { get; init; }

    /// <summary>The clocks that run each tick of the battle, in this order.</summary>
    public required IReadOnlyList<Action<BattleManager>> Clocks { get; init; }

    /// <summary>Whether gold, experience and drops come with each kill, not with the result.</summary>
    public bool KillsGiveGains { get; init; }

    /// <summary>Returns drops that replace the boss's own.</summary>
    public Func<List<C_Item>?>? BossDrops { get; init; }

    /// <summary>Returns the drops of the last unit of a side.</summary>
    public Func<IEnumerable<C_Item>?>? LastOneDrops { get; init; }

    public bool DeathsGiveProgress { get; init; }

    /// <summary>Arena only: whether the boss's death kills the rest of his side.</summary>
    public bool BossRulesHisSide { get; init; }

    /// <summary>
    /// Handles a death that may decide the battle. By default the fall of the wall loses, that of the boss or the enemy wall wins; in the
    /// arena the last unit of a side decides.
    /// </summary>
    public Action<BattleManager, BattleUnit>? Death { get; init; }

    /// <summary>Ends the battle with a win or a loss; in the arena after some seconds, so that the last blow is seen.</summary>
    public Action<BattleManager, bool, float>? End { get; init; }

    public HudLayout Layout { get; init; }

    /// <summary>Whether scripts show the result, whatever the layout.</summary>
    public bool HasScriptedResult { get; init; }

    /// <summary>Whether the mode is played for a record: the wall can't fall, and nothing can be upgraded.</summary>
    public bool IsForRecord => Record != HudRecord.None;

    public HudRecord Record { get; init; }

    /// <summary>Whether the HUD shows the progress toward a boss.</summary>
    public bool ShowsWay => DeathsGiveProgress;

    /// <summary>Whether a fast victory over the boss earns more stars.</summary>
    public bool HasStars => DeathsGiveProgress && HasWall;

    /// <summary>Whether a HUD written in scripts controls the screen.</summary>
    public bool IsLedByScripts => Layout == HudLayout.Scripts || HasScriptedResult;

    public CommanderControl Control { get; init; }

    /// <summary>Whether animals cross the field as a herd. They have no leader, and a thief among them is no boss.</summary>
    public bool IsHerd => Control == CommanderControl.Aim;

    /// <summary>Whether the commander fights a giant boss alone.</summary>
    public bool MeetsGiant { get; init; }

    /// <summary>Returns the magic that an idle commander uses if he has none of his own.</summary>
    public Func<EquipTriggerData?>? IdleMagic { get; init; }

    /// <summary>Whether the commander is idle after one second, whatever his own idle magic needs.</summary>
    public bool IsIdleSoon { get; init; }

    /// <summary>Whether the use of mana and cards is reported to the server.</summary>
    public bool TellsCards { get; init; } = true;

    /// <summary>Returns a kill's weight in the records for the server.</summary>
    public Func<int> KillWeight { get; init; } = static () => BattleConst.SendRecordNormalKillPoint;

    /// <summary>Whether the main world's set of formula constants applies, or the other one.</summary>
    public bool IsMainWorld { get; init; } = true;

    /// <summary>Whether players bring only their heroes' numbers; only outside of the main world.</summary>
    public bool HasSmallData { get; init; }

    /// <summary>The screen of the town to which the result leads; 0 where the scripts decide.</summary>
    public int BackTo { get; init; }

    /// <summary>Starts the same battle again.</summary>
    public Action<LoadingManager>? Again { get; init; }

    /// <summary>Ends the battle when the player gives up, and still shows a result.</summary>
    public Action<BattleManager>? GiveUp { get; init; }

    public bool IsArena => Field == BattleField.Arena;

    /// <summary>Whether the player defends a wall. Without one the commander has hit points of his own.</summary>
    public bool HasWall => Field == BattleField.Wall;

    public static ModeRules Of(BattleMode mode) => rows[(int)mode];

    public UnitAIController CreateAI(bool own) => Field == BattleField.Arena ? new HeroBattleAI()
        : own ? new NormalHeroAI()
        : EnemyAI?.Invoke() ?? new NormalEnemyAI();
}
