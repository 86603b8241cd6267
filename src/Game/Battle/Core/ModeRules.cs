/*
 * Describes each battle mode as one row of settings and delegates, so that the battle manager can
 * run them all without asking which mode it is in. Of hands out the row for a mode. Its delegates
 * receive the manager as an argument and keep no battle state, so one row serves battle after
 * battle. Sides builds the teams, Opponent is called by BattleStarted once the count-down is over,
 * the Clocks run each tick, and Death and End settle the result. A setting left out of a row takes
 * the default given at its property.
 */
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

/// <summary>What differs between the eighteen modes, one row each. Whatever isn't named in a row holds for all.</summary>
public sealed class ModeRules
{
    /// <summary>
    /// Must stay above rows: static fields are initialised in the order they are written, and rows
    /// copies this reference while it is built. Below it, the arena rows would get null for their
    /// Clocks.
    /// </summary>
    static readonly Action<BattleManager>[] heroClock = [static b => b.UpdateHeroBattleTime()];

    /// <summary>
    /// Values inside the lambdas, such as GameData.hardItems or a formation array, are read when
    /// the lambda runs and not when the table is built. The rows can therefore be created before
    /// such data is loaded.
    /// </summary>
    static readonly Dictionary<BattleMode, ModeRules> rows = new()
    {
        [BattleMode.Normal] = new()
        {
            Stage = static () => GameData.normalBattleInfo,
            MonsterData = static b => b.ApplyMonsterData(),
            Groups = static b => b.SetMonsterGroup(),
            Sides = static b =>
            {
                // The -1 stands where timed modes pass their duration from BattleConst. The modes
                // that pass it are the same ones that name a Stage and gain progress from deaths.
                b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, true);
                b.SetHero1(true, -1f);
            },
            ScattersDebut = true,
            Clocks =
            [
                static b => b.UpdateNormalBattleTime(), static b => b.UpdateReportTimeInfo(), static b => b.UpdateSummonBossInfo(),
                static b => b.UpdateBossTimeInfo(), static b => b.UpdateSummonInfo(),
            ],
            KillsGiveGains = true,
            Death = static (b, unit) =>
            {
                // Naming Death replaces the standard rules completely, so this row has to handle
                // both the wall and the boss itself. The fall of another unit decides nothing
                // here.
                if (unit == b.wall)
                {
                    BattleTutorialManager.TriggerTutorial(2401, null);
                    b.NormalBattleDefeated();
                }
                if (unit != b.boss)
                    return;
                // On this one stage BossBeated is handed to the tutorial as its callback instead
                // of being called here. The else keeps it from running twice, which would ask for
                // the boss's reward a second time.
                if (GameData.normalBattleInfo!.IsTheStage(1, 1, 1))
                    BattleTutorialManager.TriggerTutorial(8, b.BossBeated);
                else
                    b.BossBeated();
            },
            DeathsGiveProgress = true,
        },
        [BattleMode.Hard] = new()
        {
            Field = BattleField.Arena,
            Music = "PlayBossBattle",
            Sides = static b => b.SetHero2(9, 2, null, null, BattleConst.HeroBattleTime),
            Opponent = static b => b.SummonHardBattleBoss(),
            Clocks = heroClock,
            KillsGiveGains = true,
            BossDrops = static () => GameData.hardItems,
            BossRulesHisSide = true,
            End = static (b, win, delay) => b.SendHardBattleEnd(win, delay),
        },
        [BattleMode.Hero] = new()
        {
            Field = BattleField.Arena,
            CampIsGiven = true,
            Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
            Clocks = heroClock,
            End = static (b, win, delay) => b.SendHeroBattleEnd(win, delay),
        },
        [BattleMode.Adventure] = new()
        {
            Field = BattleField.Arena,
            Music = "PlayBossBattle",
            Sides = static b => b.SetHero2(18, 3, GameData.adventureFormationHPPcts, GameData.adventureFormationIds,
                BattleConst.HeroBattleTime),
            Opponent = static b => b.SummonAdventureBattleMonster(),
            Clocks = heroClock,
            KillsGiveGains = true,
            LastOneDrops = static () => GameData.adventureItems,
            BossRulesHisSide = true,
            End = static (b, win, delay) => b.SendAdventureBattleEnd(win, delay),
        },
        [BattleMode.ClimbTower] = new()
        {
            Field = BattleField.Tower,
            Sides = static b =>
            {
                // The commander starts from the tower's own transform, and the row's Anchor
                // ignores camp and place, answering the boss's spot to whoever asks.
                b.SetProtagonist(true, true, 0, b.climbTowerpT, -1, true, false);
                b.SetHero1(false, BattleConst.climbTowerTime);
            },
            Opponent = static b => b.SummonClimbTowerBattleBoss(),
            Anchor = static (b, _, _) => b.climbTowerBossT,
            Clocks = [static b => b.UpdateClimbTowerTime()],
            KillsGiveGains = true,
            BossDrops = static () => GameData.climbTowerItems,
            End = static (b, win, _) => b.SendClimbTowerBattleEnd(win),
        },
        [BattleMode.DamageLadder] = new()
        {
            MonsterData = static b => b.ApplyMonsterDataLv1(),
            Sides = static b =>
            {
                // The first dummy is built together with the sides, so it already stands there
                // during the count-down and the row needs no Opponent. The empty Death below is
                // not the same as leaving it out: null would bring back the standard rules, while
                // this makes a death decide nothing.
                b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
                b.SetHero1(false, BattleConst.DamageLadderTime);
                b.EnterDamageLadderState1();
            },
            Anchor = static (b, camp, place) => camp == 1 ? b.heroTransforms[place] : b.bossTransforms[0],
            Clocks = [static b => b.UpdateDamageLadderTime()],
            Death = static (_, _) => { },
        },
        [BattleMode.Hunt] = new()
        {
            Sides = static b =>
            {
                // The hunt's clock and score start from zero here, as part of building the sides,
                // so both are reset before the row's clock counts on and before the boss comes in.
                b.SetProtagonist(true, false, 1, b.protagonistT, 1, false, false);
                b.SetHero1(false, BattleConst.HuntBattleTime);
                b.huntAccTime = 0f;
                b.huntScore = 0;
            },
            Opponent = static b => b.SummonHuntBattleBoss(),
            Clocks = [static b => b.UpdateHuntTime()],
            KillsGiveGains = true,
            BossDrops = static () => GameData.huntItems,
            End = static (b, win, _) => b.SendHuntBattleEnd(win),
        },
        [BattleMode.PeakHard] = new()
        {
            Field = BattleField.Arena,
            Music = "PlayBossBattle",
            Sides = static b => b.SetHero2(9, 2, null, null, BattleConst.HeroBattleTime),
            Opponent = static b => b.SummonPeakHardBattleBoss(),
            Clocks = heroClock,
            KillsGiveGains = true,
            BossDrops = static () => GameData.hardItems,
            BossRulesHisSide = true,
            End = static (b, win, delay) => b.SendPeakHardBattleEnd(win, delay),
        },
        [BattleMode.PeakHero] = new()
        {
            Field = BattleField.Arena,
            CampIsGiven = true,
            Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
            Clocks = heroClock,
            End = static (b, win, delay) => b.SendPeakHeroBattleEnd(win, delay),
        },
        [BattleMode.GuildHunt] = new()
        {
            MonsterData = static b => b.ApplyMonsterDataLv1(),
            Groups = static b => b.SetHuntGroups(),
            Sides = static b =>
            {
                // Enemies arrive by hunt groups rather than by an Opponent, and they get their own
                // AI. A death is passed to CountHuntKill in place of the standard win and loss
                // rules, and the row has no End.
                b.SetProtagonist(true, false, 4, b.protagonistT, 2, true, false);
                b.SetHero1(false, BattleConst.GuildHuntTime);
            },
            EnemyAI = static () => new HuntEnemyAI(),
            Clocks = [static b => b.UpdateGuildHuntTime(), static b => b.CheckHuntMonsterLeave()],
            Death = static (b, unit) => b.CountHuntKill(unit),
        },
        [BattleMode.SkyPVE] = new()
        {
            Field = BattleField.Tower,
            Stage = static () => GameData.skyPVEBattleInfo,
            MonsterData = static b => b.ApplySkyPVEMonsterData(),
            Groups = static b => b.SetSkyPVEGroup(),
            Sides = static b =>
            {
                // Goes on with a stage and gains progress from deaths like the normal battle, but
                // on the tower field, with its own clocks for time and boss. UpdateSummonInfo is
                // shared with the wall modes that have waves.
                b.SetProtagonist(true, true, 2, b.protagonistT, -1, true, true);
                b.SetHero1(false, -1f);
            },
            GroundMoves = true,
            ScattersDebut = true,
            Clocks =
            [
                static b => b.UpdateSkyPVETime(), static b => b.UpdateSummonSkyPVEBossInfo(), static b => b.UpdateSkyPVEBossTimeInfo(),
                static b => b.UpdateSummonInfo(),
            ],
            DeathsGiveProgress = true,
            End = static (b, win, _) => b.SendSkyPVEBattleEnd(win),
        },
        [BattleMode.SkyPVP] = new()
        {
            Field = BattleField.Tower,
            Sides = static b =>
            {
                // The only row that builds two commanders: the call with true makes the player's,
                // the one with false the other side's, at protagonistTE. There are no waves and no
                // Opponent, so the enemy commander has to be set up here.
                b.SetProtagonist(true, true, 2, b.protagonistT, -1, true, true);
                b.SetProtagonist(false, true, 3, b.protagonistTE, -1, true, true);
                b.SetHero1(false, BattleConst.SkyPVPTime);
            },
            GroundMoves = true,
            Clocks = [static b => b.UpdateSkyPVPTime()],
            End = static (b, win, _) => b.SendSkyPVPBattleEnd(win),
        },
        [BattleMode.WorldPVE] = new()
        {
            Music = "PlayBossBattle",
            Sides = static b =>
            {
                // The boss comes in through Opponent with the share of health it has left, so only
                // the player's side is built here. Death isn't named, so the standard rules for
                // wall and boss hold.
                b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
                b.SetHero1(true, BattleConst.WorldPVETime);
            },
            Opponent = static b => b.SummonWorldPVEBattleBoss(),
            Clocks = [static b => b.UpdateWorldPVETime()],
            End = static (b, win, _) => b.SendWorldPVEBattleEnd(win),
        },
        [BattleMode.WorldPVP] = new()
        {
            Field = BattleField.Arena,
            CampIsGiven = true,
            Sides = static b => b.SetHero3(BattleConst.HeroBattleTime),
            Clocks = heroClock,
            End = static (b, win, delay) => b.SendWorldPVPBattleEnd(win, delay),
        },
        [BattleMode.GuardWall] = new()
        {
            Stage = static () => GameData.guardWallBattleInfo,
            MonsterData = static b => b.ApplyGuardWallMonsterData(),
            Groups = static b => b.SetMonsterGroup(),
            Sides = static b =>
            {
                // Uses the same monster groups as the normal battle, but has neither
                // UpdateReportTimeInfo among its clocks nor KillsGiveGains: its result goes out
                // through End instead of through reports along the way.
                b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
                b.SetHero1(true, -1f);
            },
            ScattersDebut = true,
            Clocks =
            [
                static b => b.UpdateGuardWallBattleTime(), static b => b.UpdateSummonBossInfo(), static b => b.UpdateBossTimeInfo(),
                static b => b.UpdateSummonInfo(),
            ],
            DeathsGiveProgress = true,
            End = static (b, win, _) => b.SendGardWallBattleEnd(win),
        },
        [BattleMode.Guild] = new()
        {
            Music = "PlayBossBattle",
            Sides = static b =>
            {
                // Timed, unlike the other battles with SetProtagonist that have a stage.
                b.SetProtagonist(true, false, 0, b.protagonistT, 0, true, false);
                b.SetHero1(true, BattleConst.GuildTime);
            },
            Opponent = static b => b.SummonGuildBattleBoss(),
            Clocks = [static b => b.UpdateGuildTime()],
            Death = static (b, unit) =>
            {
                // Only the fall of the wall ends this battle. The boss's death decides nothing,
                // since naming Death switches off the standard rule that it wins. The end is sent
                // directly, so the row has no End.
                if (unit == b.wall)
                    b.SendGuildBattleEnd();
            },
        },
        [BattleMode.GodTower] = new()
        {
            Field = BattleField.Arena,
            Music = "PlayBossBattle",
            Sides = static b => b.SetHero2(18, 3, GameData.godTowerFormationHPPcts, GameData.godTowerFormationIds,
                BattleConst.HeroBattleTime),
            Opponent = static b => b.SummonGodTowerBattleMonster(),
            Clocks = heroClock,
            KillsGiveGains = true,
            BossDrops = static () => GameData.hardItems,
            BossRulesHisSide = true,
            End = static (b, win, delay) => b.SendGodTowerBattleEnd(win, delay),
        },
        [BattleMode.AdventurePVP] = new()
        {
            Field = BattleField.Arena,
            CampIsGiven = true,
            Sides = static b => b.SetHero4(BattleConst.HeroBattleTime, GameData.adventureFormationHPPcts),
            Clocks = heroClock,
            BossRulesHisSide = true,
            End = static (b, win, delay) => b.SendAdventurePVPBattleEnd(win, delay),
        },
    };

    /// <summary>
    /// Rows that don't name a field fight at the wall, because Wall is the first value of the enum
    /// and so the default. Putting another value before it would silently move all those modes.
    /// </summary>
    public BattleField Field { get; private init; }

    /// <summary>Arena only: the player may be camp 2, and sees the field from there.</summary>
    public bool CampIsGiven { get; private init; }

    /// <summary>
    /// Not tied to having a boss: the climb tower and the hunt bring one in through Opponent and
    /// still keep this default.
    /// </summary>
    public string Music { get; private init; } = "PlaySmallBattle";

    /// <summary>The stage whose progress the battle goes on with.</summary>
    public Func<NormalBattleInfo?> Stage { get; private init; } = static () => null;

    /// <summary>
    /// Null in the rows that have an Opponent, because those summon methods set the level and call
    /// UpdateMonsterData themselves just before they create a unit.
    /// </summary>
    public Action<BattleManager>? MonsterData { get; private init; }
    /// <summary>
    /// Fills the list of waves or timed arrivals. Rows that name it also name MonsterData; the
    /// damage ladder has only the latter, since its dummies are created by id and belong to no
    /// group.
    /// </summary>
    public Action<BattleManager>? Groups { get; private init; }

    /// <summary>Builds commanders and heroes.</summary>
    public required Action<BattleManager> Sides { get; init; }

    /// <summary>Brings in whoever isn't there before the count-down is over.</summary>
    public Action<BattleManager>? Opponent { get; private init; }

    /// <summary>Null: the one of the field.</summary>
    public Func<UnitAIController>? EnemyAI { get; private init; }

    /// <summary>Where units come in when the field's own places don't hold: by camp and place.</summary>
    public Func<BattleManager, int, int, Transform>? Anchor { get; private init; }

    /// <summary>
    /// Doesn't follow from the tower field: the climb tower is fought there too and leaves it
    /// false.
    /// </summary>
    public bool GroundMoves { get; private init; }

    /// <summary>The first places scatter their monsters, and the very first need no entrance.</summary>
    public bool ScattersDebut { get; private init; }

    /// <summary>Run in this order each tick while the battle runs.</summary>
    public required IReadOnlyList<Action<BattleManager>> Clocks { get; init; }

    /// <summary>Gold, experience and drops come with each kill, not with the result.</summary>
    public bool KillsGiveGains { get; private init; }

    /// <summary>What the boss drops in place of his own.</summary>
    public Func<List<C_Item>?>? BossDrops { get; private init; }

    /// <summary>What the last unit of a side leaves behind.</summary>
    public Func<IEnumerable<C_Item>?>? LastOneDrops { get; private init; }

    /// <summary>
    /// Named only in rows that also name a Stage, which holds the progress the battle goes on with.
    /// </summary>
    public bool DeathsGiveProgress { get; private init; }

    /// <summary>Arena only: the boss's death kills the others of his side.</summary>
    public bool BossRulesHisSide { get; private init; }

    /// <summary>
    /// What a death decides. Null: the fall of the wall loses, that of the boss or of the enemy wall wins; in the arena, the last of a side.
    /// </summary>
    public Action<BattleManager, BattleUnit>? Death { get; private init; }

    /// <summary>Ends the battle with a win or a loss; in the arena after some seconds for the last blow.</summary>
    public Action<BattleManager, bool, float>? End { get; private init; }

    /// <summary>
    /// BattleStarted relies on this to check both sides as soon as the opponents are in.
    /// </summary>
    public bool IsArena => Field == BattleField.Arena;

    /// <summary>
    /// Throws KeyNotFoundException for a mode without a row, so a new BattleMode value needs one
    /// here before it can be played. Each call answers the same shared object; the init-only
    /// properties keep it from being changed during a battle.
    /// </summary>
    public static ModeRules Of(BattleMode mode) => rows[mode];

    /// <summary>
    /// The arena is asked first, so there both sides get the same kind of AI and EnemyAI is
    /// ignored. Elsewhere own units get NormalHeroAI, and only enemies look at the row: in the
    /// guild hunt false gives HuntEnemyAI, true still NormalHeroAI. Each call makes a new
    /// controller, so units share none.
    /// </summary>
    public UnitAIController CreateAI(bool own) => Field == BattleField.Arena ? new HeroBattleAI()
        : own ? new NormalHeroAI()
        : EnemyAI?.Invoke() ?? new NormalEnemyAI();
}
