namespace Quillmark.Game.Tests;

/// <summary>
/// A battle without a window, scripts or content: a field laid out in code, units made by rules, a server that answers two battle seconds later.
/// Everything follows from the mode and the seed.
/// </summary>
public sealed class BattleLab : IDisposable
{
    /// <summary>Ids of its records. Above 10000 stand heroes.</summary>
    public const int Hero = 10001, Monster = 2001, Boss = 3001;

    const float ServerDelay = 2f;

    readonly List<string> errors = [];

    public BattleLab(BattleMode mode, int seed = 1)
    {
        World.Reset();
        Log.Level = Engine.LogLevel.Warning;
        Log.Written += Hear;
        SetConstants();
        BattleScripts.StandIns = Records().Concat(Tables()).Concat(Server()).ToDictionary();
        BattleUIManager.Instance = Hud;
        GameData.BattleMode = mode;
        GameData.randomSeed = seed;
        BattleManager.TimeSeed = () => seed;
        DescribeBattle();
    }

    public SilentHud Hud { get; } = new();
    public BattleManager Battle { get; private set; }
    public IReadOnlyList<string> Errors => errors;

    /// <summary>Changes a unit's record before it is used.</summary>
    public Action<UnitData> Change { get; set; } = static _ => { };

    /// <summary>Builds the field and runs until the battle's own clocks do.</summary>
    public BattleLab Start()
    {
        Battle = BuildField();
        for (var i = 0; i < 200 && !Battle.started; i++)
            World.Frame();
        Assert.True(Battle.started, "The battle didn't start: " + string.Join(" | ", errors));
        return this;
    }

    /// <summary>To the result screen.</summary>
    public BattleLab Finish(int mostFrames = 20000)
    {
        for (var i = 0; i < mostFrames && Hud.ResultScreen == null; i++)
            World.Frame();
        Assert.True(Hud.ResultScreen != null, $"No result after {Battle.BattleTime} s: " + string.Join(" | ", errors));
        return this;
    }

    /// <summary>Runs the rest of the battle in the next frame.</summary>
    public static void Skip() => GameData.jumping = GameData.onlyLogic = true;

    public void Frames(int count)
    {
        for (var i = 0; i < count; i++)
            World.Frame();
    }

    public void Dispose()
    {
        Log.Written -= Hear;
        World.Reset();
    }

    void Hear(Engine.LogLevel level, string text, Exception? cause)
    {
        if (level >= Engine.LogLevel.Error)
            errors.Add(cause == null ? text : $"{text} ({cause})");
    }

    static void SetConstants()
    {
        BattleConst.VerySpeedA = BattleConst.VerySpeedB = 0.0001;
        BattleConst.CDReduceA = BattleConst.CDReduceB = BattleConst.CostReduceA = BattleConst.CostReduceB = 1000;
        BattleConst.CriDamA = BattleConst.CriDamB = 1.5;
        BattleConst.RestrainAtk = BattleConst.RestrainDef = 0.2;
        BattleConst.WallHeroHpFactor = 10;
        BattleConst.summonCD = 1f;
    }

    /// <summary>What the town would have told the battle.</summary>
    static void DescribeBattle()
    {
        GameData.battleSceneName = "Lab";
        var stage = new NormalBattleInfo(1, 1, 2, 0, 60, 3);
        GameData.normalBattleInfo = GameData.skyPVEBattleInfo = GameData.guardWallBattleInfo = stage;
        GameData.normalBattleDropPool = [];
        (GameData.hardStageID, GameData.climbTowerID, GameData.huntID) = (1, 1, 1);
        GameData.hardItems = [new C_Item { id = 1, num = 1 }];
        (GameData.climbTowerItems, GameData.huntItems) = ([], []);
        (GameData.adventureItems, GameData.godTowerItems) = ([], []);
        (GameData.peakHardCostTime, GameData.peakHardDeadNum) = (60f, 2);
        (GameData.worldMonsterID, GameData.worldMonsterLV, GameData.worldMonsterHpPct) = (Boss, 5, 1);
        (GameData.adventureMonsterLV, GameData.godTowerMonsterLV) = (5, 5);
        GameData.adventureFormationIds = [1, 2, 3, 4, 5, 6, 7, 8, 9, .. Enumerable.Repeat(Monster, 9)];
        GameData.adventureFormationHPPcts = [.. Enumerable.Repeat(1.0, 4), .. new double[5], .. Enumerable.Repeat(1.0, 4), .. new double[5]];
        GameData.godTowerFormationIds = [1, 2, 3, 4, 5, 6, 7, 8, 9, Boss];
        GameData.godTowerFormationHPPcts = [.. Enumerable.Repeat(1.0, 5), .. new double[4], 1.0];
        GameData.heroDatas = new UnitData?[18];
        for (var slot = 0; slot < 5; slot++)
        {
            GameData.heroDatas[slot] = UnitOf(Hero + slot);
            GameData.heroDatas[slot + 9] = UnitOf(Hero + 10 + slot);
        }
    }

    /// <summary>Every third id shoots; heroes are stronger than monsters, bosses than heroes.</summary>
    public static UnitData UnitOf(int id)
    {
        var strength = id >= 10000 ? 4 : id >= 3000 ? 12 : 1;
        var shoots = id % 3 == 0;
        return new UnitData
        {
            id = id, icon = "", name = "unit " + id, property = id % 6 + 1, unitType = UnitType.Unit,
            radius = id is >= 3000 and < 10000 ? 1.2f : 0.6f, movespeed = 4f, prefabName = "unit", prefabScale = 1f,
            atkfrontswing = 0.3f, attacktime = 1.2f, attacktype = shoots ? AttackType.Ranged : AttackType.Melee, attackRange = shoots ? 12f : 1f,
            hp = 400 * strength, atk = 30 * Math.Sqrt(strength), magicPower = 30, dexterity = 10, gold = 2, exp = 3, progress = 10,
            critical = 100, criticalRate = 0.1, toughness = 100, directHit = 100, directHitRate = 0.05, dodgeRate = 0.05,
            block = 100, blockRate = 0.05, counter = 100, counterRate = 0.05, will = 100, cdReduceMax = 0.5,
        };
    }

    UnitData Unit(int id)
    {
        var unit = UnitOf(id);
        Change(unit);
        return unit;
    }

    static BulletData Shot() => new()
    {
        id = 1, name = "shot", bulletParticle = "shot", scale = 1f, trigger = new BulletTrigger(2, 1, 0),
    };

    Dictionary<string, Delegate> Records() => new()
    {
        ["getUnitDataByID"] = (int id) => Unit(id),
        ["getHeroDataByFormationAndIndex"] = (int formation, int index) => index <= 5 ? Unit(Hero + index) : null,
        ["getSkillDataByIDAndLV"] = (int id, int lv) => new SkillData { id = id, lv = lv, effectID = id, name = "skill " + id, args = new double[6] },
        ["getPlayerBattleInfo"] = (int type) => new ProtagonistData
        {
            unitData = Unit(1), manaMax = 100, manaRecover = 5, exploreAdd = 1, expGainAdd = 1, nbulletData = Shot(), burstEnergyNeed = 100,
            burstSecCost = 10,
        },
        ["getFairyDataByIndex"] = (int index) => index <= 2 ? new FairyData { unitData = Unit(1), normalBullet = Shot() } : null,
        ["getBulletDataByIdAndLv"] = (int id, int lv) => Shot(),
        ["getPlayerLvExpInfo"] = () => new PlayerLvExpInfo { lv = 5, levelUpExp = 1e9 },
        ["GetExpDecay"] = (double difference) => 1.0,
        ["GetSingleBuffByIdAndUnit"] = (int id, BattleUnit? source) => BuffOf(id, source),
        ["getMonsterGroups"] = (int stage, List<MonsterGroup> groups) => AddWaves(groups),
        ["getSkyPVEGroups"] = (int stage, List<MonsterGroup> groups) => AddWaves(groups),
        ["getHuntGroups"] = (int hunt, List<HuntGroup> groups) =>
        {
            for (var i = 0; i < 20; i++)
                groups.Add(new HuntGroup(i + 1, i, Monster + i % 5, i % 4 + 1, 10, 0f));
        },
    };

    static SingleBuff BuffOf(int id, BattleUnit? source)
    {
        var buff = new SingleBuff { buffID = id, source = source, transferBuffID = -1, duration = -1f, tag = BuffTag.Neutral, maxLayer = 1 };
        buff.effects.Add(new SingleBuffEffect(buff, id == 2001 ? "Stun" : "ATKPct", 0.1, 0, 0));
        return buff;
    }

    static void AddWaves(List<MonsterGroup> groups)
    {
        groups.Add(new MonsterGroup(1, "4;5;6", "2001;2002;2003", 2, 1, 2f, 0, 1, 2f, 0, false));
        groups.Add(new MonsterGroup(2, "7;8", "2004;2006", 3, 2, 1.5f, 0, 1, 3f, 0, true));
    }

    static Dictionary<string, Delegate> Tables() => new()
    {
        ["GetTableData"] = (string table, object key) =>
        {
            var row = new Dictionary<string, object?>();
            foreach (var suffix in (string[])["", "Sky", "Peak"])
                foreach (var factor in (string[])["hpMultiper", "atkMultiper", "magicPowerMultiper", "dexterityMultiper"])
                    row[factor + suffix] = 1.0;
            foreach (var factor in (string[])["qualiProperFactor", "levelProperFactor", "expMultiper"])
                row[factor] = 1.0;
            foreach (var number in (string[])["monsterLevelPlus", "monsterLevel", "monsterLv", "level", "bossDebutPos"])
                row[number] = 1.0;
            row["monsterLevels"] = new[] { 1, 2, 3 };
            row["bossID"] = row["bossId"] = row["monsterId"] = (double)Boss;
            return new TableRow($"{table}[{key}]", row.GetValueOrDefault);
        },
    };

    /// <summary>Each report is answered in battle time, so also while a battle is skipped.</summary>
    Dictionary<string, Delegate> Server()
    {
        void Reply(Action<BattleManager> answer) =>
            BattleTimerManager.Instance.SetTimer(new ActionTI<BattleManager>(ServerDelay, answer, Battle));

        return new()
        {
            ["Network.ReportNormalBattleGains"] = (BattleGainData _) => Reply(static b => b.ReceiveNormalBattleComfirmGains(0, false)),
            ["Network.RequestBossDrop"] = () => Reply(static b => b.ReceiveBossDropFromServer([new C_Item { id = 9, num = 1, chestLevel = 3 }])),
            ["Network.SendOverNormalBattle"] = (int _, BattleGainData _) => Reply(static b => b.ReceiveNormalBattleComplete(0, null, false)),
            ["Network.HardStageBattleEnd"] = (int _, int _) => Reply(static b => b.ReceiveHardBattleEnd()),
            ["Network.PeakHardBattleEnd"] = (int _, int _) => Reply(static b => b.ReceivePeakHardBattleEnd()),
            ["AreaBattleComponent.HandleBattleResult"] = (bool _) => Reply(static b => b.ReceiveHeroBattleEnd(0, 10, 1, [])),
            ["Network.PeakHeroBattleEnd"] = (bool _) => Reply(static b => b.ReceivePeakHeroBattleEnd(0, 1000, 10, 5, 1, [])),
            ["Network.SendWorldPVPBattleEnd"] = (bool _) => Reply(static b => b.ReceiveWorldPVPBattleEnd(0, 1000, 10, 5, 1, [])),
            ["HandleAdventureBattleResult"] = (int[] _, double[] _, bool _) => Reply(static b => b.ReceiveAdventureBattleEnd()),
            ["HandleAdventurePVPBattleResult"] = (int[] _, double[] _, bool _) => Reply(static b => b.ReceiveAdventurePVPBattleEnd([])),
            ["HandleGodTowerBattleResult"] = (int _, int[] _, double[] _, bool _) => Reply(static b => b.ReceiveGodTowerBattleEnd([], [], [], false)),
            ["AbyssComponent.HandleBattleResult"] = (bool _) => Reply(static b => b.ReceiveClimbTowerBattleEnd()),
            ["HuntComponent.BatleResult"] = (bool _) => Reply(static b => b.ReceiveHuntBattleEnd()),
            ["Network.SendSkyPVEBattleEnd"] = (bool _) => Reply(static b => b.ReceiveSkyPVEBattleEnd([])),
            ["Network.SendSkyPVPBattleEnd"] = (bool _) => Reply(static b => b.ReceiveSkyPVPBattleEnd(1000, 10, 5, 1, 0, [])),
            ["Network.SendWorldPVEBattleEnd"] = (bool _, double _) => Reply(static b => b.ReceiveWorldPVEBattleEnd(0, 1, 0, 1, 0, 1)),
            ["Network.SendGuardWallBattleEnd"] = (bool _, int _, double _) => Reply(static b => b.ReceiveGuardWallBattleEnd()),
            ["Network.SendGuildBattleEnd"] = () => Reply(static b => b.ReceiveGuildBattleEnd()),
            ["Network.SendDamageLadderEnd"] = (double damage) => Reply(b => b.ReceiveDamageLadderBattleEnd(damage, true, 1, 0)),
            ["HandleGuildHuntBattleEnd"] = (int _, Dictionary<int, int> _) => Reply(static b => b.ReceiveGuildHuntBattleEnd([])),
        };
    }

    /// <summary>The player's wall stands at high x and looks toward low x, where the enemies come from.</summary>
    static BattleManager BuildField()
    {
        var field = new SceneObject("BattleManager") { Active = false };
        var battle = field.Add<BattleManager>();

        Transform Place(string name, float x, float z, float turn = 0f, float y = 0f)
        {
            var place = new SceneObject(name, field.Transform).Transform;
            (place.Position, place.EulerAngles) = (new Vector3(x, y, z), new Vector3(0f, turn, 0f));
            return place;
        }

        Transform[] Places(string name, float turn, params (float X, float Z)[] spots) =>
            [.. spots.Select((spot, i) => Place(name + i, spot.X, spot.Z, turn))];

        Camera Eye(string name)
        {
            var eye = Place(name, 38.567f, 0f, 0f, 45.963f);
            eye.EulerAngles = new Vector3(50f, -90f, 0f);
            eye.SceneObject.Tag = Camera.MainTag;
            var camera = eye.SceneObject.Add<Camera>();
            camera.OrthographicSize = 25f;
            return camera;
        }

        const float toWall = 90f, fromWall = -90f;
        (battle.normalCamera, battle.heroCamera1) = (Eye("normal"), Eye("hero 1"));
        (battle.heroCamera2, battle.climbTowerCamera) = (Eye("hero 2"), Eye("tower"));
        battle.minTransform = Place("min", -38f, -10f);
        battle.t_InScreenLine = Place("in screen", -25f, 0f);
        battle.t_Center = Place("center", 0f, 0f);
        (float, float)[] nine = [(6f, -5f), (6f, 0f), (6f, 5f), (10f, -5f), (10f, 0f), (10f, 5f), (14f, -5f), (14f, 0f), (14f, 5f)];
        battle.heroFormations1 = Places("own place ", fromWall, nine);
        battle.heroFormations2 = Places("enemy place ", toWall, [.. nine.Select(static spot => (-spot.Item1, spot.Item2))]);
        battle.heroTransforms = Places("hero ", fromWall, (24f, -5f), (33f, -4f), (24f, 0f), (33f, 4f), (24f, 5f));
        battle.summonTransforms = Places("debut ", toWall, [.. Enumerable.Range(0, 12).Select(static i => (-36f, -8f + i % 6 * 3f))]);
        battle.bossTransforms = Places("boss ", toWall, (-34f, 0f), (-34f, 5f));
        battle.huntSummonTransforms = [Place("hunt 0", -20f, -9f), Place("hunt 1", 0f, -9f), Place("hunt 2", -10f, 9f, 180f), Place("hunt 3", 10f, 9f, 180f)];
        battle.wallGO = Place("wall", 33f, 0f, fromWall).SceneObject;
        battle.wallGOE = Place("enemy wall", -33f, 0f, toWall).SceneObject;
        battle.protagonistT = Place("commander", 33f, 0f, fromWall, 2.5f);
        battle.protagonistTE = Place("enemy commander", -33f, 0f, toWall, 2.5f);
        (battle.fairyLeftParent, battle.fairyRighParent) = (Place("fairy 1", 33f, -2f, fromWall, 2.5f), Place("fairy 2", 33f, 2f, fromWall, 2.5f));
        (battle.fairyLeft2Parent, battle.fairyRigh2Parent) = (Place("fairy 3", 33f, -6f, fromWall, 2.5f), Place("fairy 4", 33f, 6f, fromWall, 2.5f));
        (battle.fairyLeftParentE, battle.fairyRighParentE) = (Place("fairy 5", -33f, -2f, toWall, 2.5f), Place("fairy 6", -33f, 2f, toWall, 2.5f));
        (battle.fairyLeft2ParentE, battle.fairyRigh2ParentE) = (Place("fairy 7", -33f, -6f, toWall, 2.5f), Place("fairy 8", -33f, 6f, toWall, 2.5f));
        battle.climbTowerBossT = Place("tower boss", -20f, 0f, toWall);
        battle.climbTowerpT = Place("tower commander", 30f, 0f, fromWall);
        (battle.climbTowerfairyLeftT, battle.climbTowerfairyRightT) = (Place("tower fairy 1", 30f, -2f, fromWall), Place("tower fairy 2", 30f, 2f, fromWall));
        battle.groundRoot = Place("ground", 0f, 0f);
        battle.GroundPosNormal = battle.GroundPosClimbTower = battle.GroundPosHero1 = battle.GroundPosHero2 = Place("ground place", 0f, 0f);
        battle.markers = [];
        field.Active = true;
        return battle;
    }
}
