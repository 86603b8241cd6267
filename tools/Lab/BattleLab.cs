namespace Quillmark.Lab;

/// <summary>The settings of a battle in the lab. Equal settings give equal battles.</summary>
public sealed record LabBattle(BattleMode Mode, int Seed)
{
    /// <summary>How many times as strong as usual the player's side is.</summary>
    public double Strength { get; init; } = 1;

    /// <summary>Heroes in each team, monsters in each wave.</summary>
    public int TeamSize { get; init; } = 5;

    /// <summary>Varies the ids and the numbers of the units.</summary>
    public int Stage { get; init; } = 1;

    /// <summary>The player's camp, in modes that have a choice.</summary>
    public int Camp { get; init; } = 1;

    /// <summary>Steps between two taps of the player; a card follows every fourth, the cannon after the twentieth.</summary>
    public int TapEvery { get; init; } = 25;

    /// <summary>Whether all units have random skills, and the player random cards and triggers.</summary>
    public bool HasKits { get; init; }
}

/// <summary>
/// A battle without templates, scripts or a window, for tests, benchmarks and the soak. The field consists of empty objects, the units are
/// made up, and the server answers after a moment. All modes can be fought here.
/// </summary>
public sealed class BattleLab
{
    public const int Swordsman = 2001, Archer = 2002, Healer = 2003, Boss = 3001, Hero = 10001;

    /// <summary>Battle seconds until the server answers, so that answers also come while a battle is skipped.</summary>
    const float AnswerTime = 0.1f;

    /// <summary>The step at which the player leaves an undecided battle: after five minutes.</summary>
    const int GivesUpAt = 15000;

    static readonly Quaternion faceLeft = Space.FromEuler(0f, -90f, 0f), faceRight = Space.FromEuler(0f, 90f, 0f);

    readonly LabBattle settings;

    public BattleLab(LabBattle settings)
    {
        this.settings = settings;
        World.Reset();
        Log.Level = Engine.LogLevel.Warning;
        BattleManager.TimeSeed = _ => settings.Seed;
        // Nothing here waits for real time, and asking for it would take a twentieth of a battle.
        Clock.RealTimeSource = static () => 0;
        Scripts.StandIns = Answers();
        BattleUIManager.Instance = Hud;
        SetConstants();
        SetGameData();
        Battle = BuildField();
        BattleInput.Source = Player(Battle, settings.TapEvery);
        new SceneObject("Pause").Add<BattleTLCManager>();
    }

    public SilentHud Hud { get; } = new();
    public BattleManager Battle { get; }

    /// <summary>The calls to the server and the scripts, by function.</summary>
    public List<string> Reports { get; } = [];

    public bool IsOver => Hud.ResultScreen != null;

    /// <summary>Runs frames until the result screen is asked for; returns false if it never is.</summary>
    public bool Run(int maxFrames = 20000, Action<int>? everyFrame = null)
    {
        for (var frame = 0; frame < maxFrames && !IsOver; frame++)
        {
            everyFrame?.Invoke(frame);
            World.Frame();
        }
        return IsOver;
    }

    /// <summary>The usual player, who leaves a stage that doesn't end.</summary>
    static Func<int, BattleInput> Player(BattleManager battle, int tapEvery)
    {
        var hand = Bot.Hand(battle, tapEvery);
        return step =>
        {
            if (step == GivesUpAt)
                GiveUp(battle);
            return hand(step);
        };
    }

    /// <summary>Ends the battle like the leave button: stages have no time limit before their boss.</summary>
    static void GiveUp(BattleManager battle)
    {
        if (GameData.BattleMode == BattleMode.Normal)
            battle.NormalBattleDefeated();
        else
            battle.Rules.End?.Invoke(battle, false, 0f);
    }

    static void SetConstants()
    {
        BattleConst.CDReduceA = BattleConst.CDReduceB = BattleConst.CostReduceA = BattleConst.CostReduceB = 100;
        BattleConst.WallHeroHpFactor = 50;
    }

    void SetGameData()
    {
        GameData.BattleMode = settings.Mode;
        GameData.randomSeed = settings.Seed;
        GameData.HeroBattleCamp = settings.Camp;
        GameData.battleSceneName = "Field";
        var stage = new NormalBattleInfo(1, 1, settings.Stage, 0, 10, 0);
        GameData.normalBattleInfo = GameData.skyPVEBattleInfo = GameData.guardWallBattleInfo = stage;
        GameData.normalBattleDropPool = [new DropGroup([Coin(1)], 0), new DropGroup([Coin(2)], 1), new DropGroup([Coin(3)], -1)];
        GameData.hardStageID = GameData.climbTowerID = GameData.huntID = settings.Stage;
        GameData.hardItems = [Coin(5)];
        GameData.climbTowerItems = [Coin(5)];
        GameData.huntItems = [Coin(5)];
        GameData.adventureItems = [Coin(5)];
        GameData.peakHardCostTime = 60f;
        GameData.peakHardDeadNum = 1;
        GameData.adventureMonsterLV = GameData.godTowerMonsterLV = GameData.worldMonsterLV = 5;
        GameData.worldMonsterID = Boss;
        GameData.worldMonsterHpPct = 0.5;
        GameData.adventureFormationIds = [.. Enumerable.Range(1, 9), .. Enumerable.Repeat(Swordsman, 9)];
        GameData.godTowerFormationIds = [.. Enumerable.Range(1, 9), Boss];
        var present = Enumerable.Range(0, 18).Select(slot => slot % 9 < settings.TeamSize ? 1.0 : 0.0).ToArray();
        GameData.adventureFormationHPPcts = present;
        GameData.godTowerFormationHPPcts = present;
        GameData.heroDatas = [.. Enumerable.Range(0, 18)
            .Select(slot => slot % 9 < settings.TeamSize ? HeroOf(slot / 9 + 1, slot % 9 + 1) : null)];
    }

    static C_Item Coin(int count) => new() { id = 1, num = count, chestLevel = 1 };

    // Units

    UnitData HeroOf(int camp, int place)
    {
        var data = UnitOf(Hero + (settings.Stage * 7 + place) % 86);
        var share = camp == settings.Camp
            || settings.Mode is not (BattleMode.Hero or BattleMode.PeakHero or BattleMode.WorldPVP or BattleMode.AdventurePVP)
            ? settings.Strength : 1;
        data.hp *= share;
        data.atk *= share;
        return data;
    }

    /// <summary>Returns a unit whose numbers all follow from its id.</summary>
    UnitData UnitOf(int id)
    {
        var isBoss = id is >= 3000 and < 4000;
        var isFar = id % 3 == 1 && !isBoss;
        // A land's thing doesn't fight, and the land moves it.
        var isThing = id is >= 4000 and < 5000;
        var data = new UnitData
        {
            id = id,
            name = $"Unit {id}",
            prefabName = $"Unit{id}",
            prefabScale = 1f,
            property = id % 6 + 1,
            radius = isBoss ? 2f : 0.8f,
            movespeed = isBoss ? 2.5f : 4f + id % 5 * 0.4f,
            attacktype = isFar ? AttackType.Ranged : AttackType.Melee,
            attackRange = isFar ? 12f : 1.5f,
            atkfrontswing = 0.4f,
            attacktime = 1f + id % 4 * 0.1f,
            unitType = UnitType.Unit,
            hp = isBoss ? 4000 : 400 + id % 7 * 30,
            atk = isBoss ? 120 : 40 + id % 5 * 6,
            criticalRate = 0.1,
            dodgeRate = 0.05,
            gold = 1,
            exp = 2,
            progress = 1,
            cdReduceMax = 0.5,
            deadTime = 0.5f,
        };
        if (id is 9998 or 9999)
            (data.unitType, data.movespeed, data.atk, data.hp) = (UnitType.Building, 0f, 0, 1e9);
        if (id > 10000 && id % 9 == 0)
            data.canRebornTimes = 1;
        if (settings.HasKits && id > 1000 && !isThing && data.unitType == UnitType.Unit)
            for (var i = 0; i < 2; i++)
                data.skills.Add(Kits.Skill(id * 31 + settings.Stage * 7 + i * 101));
        return data;
    }

    ProtagonistData CommanderOf(int type)
    {
        var unit = UnitOf(500 + type);
        (unit.hp, unit.atk, unit.attacktime) = (6000 * settings.Strength, 60 * settings.Strength, 0.3f);
        return new ProtagonistData
        {
            unitData = unit,
            manaMax = 100,
            manaNow = 50,
            manaRecover = 5,
            burstClickAdd = 5,
            burstEnergyNeed = 100,
            burstSecCost = 20,
            nbulletData = Bullet(),
            sbulletData = Bullet(),
            exploreAdd = 1,
            expGainAdd = 1,
            triggerData1 = settings.HasKits ? Kits.Trigger(settings.Stage) : null,
            triggerData2 = settings.HasKits ? Kits.Trigger(settings.Stage * 3 + 1) : null,
            triggerData3 = settings.HasKits ? Kits.Trigger(settings.Stage * 5 + 2) : null,
            moveRange = 2,
            rebornOnce = GameData.normalBattleInfo!.smallStageID % 2 == 0,
            extraFairys = [1],
        };
    }

    FairyData FairyOf(int kind)
    {
        var unit = UnitOf(600 + kind);
        (unit.attacktime, unit.atk) = (0.8f, 30 * settings.Strength);
        return new FairyData { unitData = unit, normalBullet = Bullet() };
    }

    /// <summary>Three buffs slow, stun and weaken. All others have random effects if there are kits, else none.</summary>
    SingleBuff BuffOf(int id, BattleUnit? source)
    {
        var buff = new SingleBuff { buffID = id, buffName = $"Buff {id}", source = source, tag = BuffTag.Negative, duration = 3f,
            canBeDispel = true };
        if (id == 99998)
            (buff.tag, buff.isConstant) = (BuffTag.Neutral, true);
        foreach (var (effect, value) in id switch
        {
            501 => [("MoveSpeedPct", -0.3), (SingleBuffEffect.DOTNum, 10)],
            502 => [("Stun", 1)],
            503 => [("ATKPct", -0.2), ("AttackSpeed", -0.2)],
            _ => ((string, double)[])[],
        })
            buff.effects.Add(new SingleBuffEffect(buff, effect, value, 1, 0));
        if (settings.HasKits && buff.effects.Count == 0 && !buff.isConstant)
            Kits.Fill(buff);
        return buff;
    }

    /// <summary>The kind of bullet depends on the stage.</summary>
    BulletData Bullet() => new()
    {
        id = 1,
        bulletParticle = "Shot",
        exploreParticle = "Blast",
        scale = 1f,
        scatterNum = settings.Stage % 3 == 2 ? 3 : 1,
        repeatTime = 1 + settings.Stage % 2,
        damagePct = settings.Stage % 3 == 2 ? 40 : 100,
        trigger = settings.Stage % 5 == 1 ? new BulletTrigger(settings.Stage % 2, 3, 0.2) : null,
        explore = settings.Stage % 5 == 2 ? new BulletExplore(3f, 0.5, 5f, settings.Stage % 3) : null,
        split = settings.Stage % 5 == 3 ? new BulletSplit(3, 0.3, 0) : null,
        buff = settings.Stage % 2 == 0 ? new BulletBuff(0.5, 501 + settings.Stage % 3, 1, 3f) : null,
    };

    Card CardOf(int place, Protagonist owner) => new()
    {
        id = settings.HasKits ? Kits.Card(settings.Stage * 5 + place) : 300 + place, value1 = 20, value2 = 3, value3 = 2, instId = place,
        name = $"Card {place}", cost = 20, cd = 5f, slotIndex = place - 1, master = owner, markerType = MarkerType.Circle,
    };

    // Scripts and server

    Dictionary<string, Delegate> Answers()
    {
        var answers = new Dictionary<string, Delegate>
        {
            ["getUnitDataByID"] = UnitData? (int id) => id > 0 ? UnitOf(id) : null,
            ["getHeroDataByFormationAndIndex"] = UnitData? (int formation, int place) => place <= settings.TeamSize
                ? HeroOf(settings.Camp, place) : null,
            ["getSkillDataByIDAndLV"] = SkillData? (int id, int lv) =>
                settings.HasKits || id is 136 or 9001
                    ? new SkillData
                    {
                        id = id, lv = lv, effectID = id, name = $"Skill {id}", args = settings.HasKits ? Kits.Numbers(id) : []
                    } : null,
            ["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => BuffOf(id, source),
            ["getPlayerBattleInfo"] = ProtagonistData? (int type) => CommanderOf(type),
            ["getMagicInfoByIndex"] = Card? (int place, Protagonist owner, int type) => CardOf(place, owner),
            ["getCannon"] = Cannon? (Protagonist owner) => new Cannon
            {
                id = 11 + settings.Stage % 5, lv = 1, radius = 5f, markerRadius = 5, args = [50, 100, 3, 0, 0, 0], master = owner,
            },
            ["getFairyDataByIndex"] = FairyData? (int kind) => FairyOf(kind),
            ["getPlayerLvExpInfo"] = PlayerLvExpInfo? () => new PlayerLvExpInfo { lv = 5, levelUpExp = 1e9 },
            ["getBulletDataByIdAndLv"] = BulletData? (int id, int lv) => Bullet(),
            ["getBulletHitParticleName"] = string? (string bullet) => bullet + "Hit",
            ["GetExpDecay"] = double (double difference) => 1.0,
            ["LocalizationText"] = string? (int id) => $"Text {id}",
            ["GetTableData"] = TableRow? (string table, object key) => RowOf(table, key),
            ["getMonsterGroups"] = (int stage, List<MonsterGroup> groups) => FillGroups(groups),
            ["getSkyPVEGroups"] = (int stage, List<MonsterGroup> groups) => FillGroups(groups),
            ["getHuntGroups"] = (int id, List<HuntGroup> groups) =>
            {
                for (var i = 0; i < 8; i++)
                    groups.Add(new HuntGroup(i + 1, i * 2f, Swordsman + i % 3, i % 4 + 1, 10 + i, 1f));
            },
        };
        AnswerReports(answers);
        return answers;
    }

    void FillGroups(List<MonsterGroup> groups)
    {
        string Crowd(int first) => string.Join(';', Enumerable.Range(0, Math.Clamp(settings.TeamSize, 1, 5)).Select(i => first + i % 3));
        groups.Add(new MonsterGroup(1, "1;2;3", Crowd(Swordsman), 1, 0, 0f, 0, 2, 3f, 0, false));
        groups.Add(new MonsterGroup(2, "4;5;7", Crowd(Archer), 2, 2, 1f, 0, 1, 3f, 0, true));
        groups.Add(new MonsterGroup(3, "8;9", Crowd(Swordsman + 10 + settings.Stage % 40), 1, 0, 0f, 1, 1, 3f, 4, true));
    }

    TableRow RowOf(string table, object key) => new($"{table}[{key}]", field => field switch
    {
        "ground" or "wall" => "Plain",
        "wallParticle" => "Dust",
        "word" => null,
        "skillAdd" or "skillRemove" => "",
        "monsterLevels" => new[] { 1, 2, 3 },
        "monsterLevel" or "monsterLv" or "level" => 1.0,
        "monsterLevelPlus" => 1.0,
        "bossID" or "bossId" or "monsterId" => (double)(Boss + settings.Stage % 20),
        "bossDebutPos" => 1.0,
        "stopMoveBg" => true,
        _ => 1.0,
    });

    void AnswerReports(Dictionary<string, Delegate> answers)
    {
        void Later(string report, Action answer)
        {
            Reports.Add(report);
            BattleTimerManager.Instance.SetTimer(new ActionTI(AnswerTime, answer));
        }
        void Win(string function, Action answer) => answers[function] = (bool win) => Later($"{function} {win}", answer);
        void Stars(string function, Action answer) =>
            answers[function] = (int lost, int stars) => Later($"{function} {lost} {stars}", answer);
        C_Item[] items = [Coin(1)];

        answers["Network.ReportNormalBattleGains"] = (BattleGainData gains) =>
            Later("ReportNormalBattleGains", () => NetReceiverHandler.HandleNormalBattleComfirmGains(0, settings.Stage % 3 == 0));
        answers["Network.SendDefeatedNormalBattle"] = (double percent) => Reports.Add($"SendDefeatedNormalBattle {percent}");
        answers["Network.RequestBossDrop"] = () =>
            Later("RequestBossDrop", () => NetReceiverHandler.HandleNormalBattleBossDrop([Coin(10)]));
        answers["Network.SendOverNormalBattle"] = (int stars, BattleGainData gains) =>
            Later($"SendOverNormalBattle {stars}", () => NetReceiverHandler.HandleNormalBattleComplete(0, null, false));
        Stars("Network.HardStageBattleEnd", NetReceiverHandler.HandleHardBattleEnd);
        Stars("Network.PeakHardBattleEnd", NetReceiverHandler.HandlePeakHardBattleEnd);
        Win("AreaBattleComponent.HandleBattleResult", () => NetReceiverHandler.HandleHeroBattleEnd(1, 10, 2, items));
        Win("Network.PeakHeroBattleEnd", () => NetReceiverHandler.HandlePeakHeroBattleEnd(1, 100, 10, 20, 2, items));
        Win("Network.SendWorldPVPBattleEnd", () => NetReceiverHandler.ReceiveWorldPVPBattleEnd(1, 100, 10, 20, 2, items));
        answers["HandleAdventureBattleResult"] = (int[] ids, double[] hpPcts, bool win) =>
            Later($"HandleAdventureBattleResult {win}", NetReceiverHandler.HandleAdventureBattleEnd);
        answers["HandleAdventurePVPBattleResult"] = (int[] ids, double[] hpPcts, bool win) =>
            Later($"HandleAdventurePVPBattleResult {win}", () => NetReceiverHandler.HandleAdventurePVPBattleEnd(items));
        answers["HandleGodTowerBattleResult"] = (int room, int[] ids, double[] hpPcts, bool win) =>
            Later($"HandleGodTowerBattleResult {win}", () => NetReceiverHandler.HandleGodTowerBattleEnd(items, [1], items, false));
        Win("AbyssComponent.HandleBattleResult", NetReceiverHandler.HandleClimbTowerBattleEnd);
        Win("HuntComponent.BatleResult", NetReceiverHandler.HandleHuntBattleEnd);
        Win("Network.SendSkyPVEBattleEnd", () => NetReceiverHandler.ReceiveSkyPVEBattleEnd(items));
        Win("Network.SendSkyPVPBattleEnd", () => NetReceiverHandler.ReceiveSkyPVPBattleEnd(100, 10, 20, 2, 5, items));
        answers["Network.SendWorldPVEBattleEnd"] = (bool win, double bossHp) =>
            Later($"SendWorldPVEBattleEnd {win}", () => NetReceiverHandler.ReceiveWorldPVEBattleEnd(1, 2, 3, 4, 5, 6));
        answers["Network.SendGuardWallBattleEnd"] = (bool win, int stars, double progress) =>
            Later($"SendGuardWallBattleEnd {win} {stars}", NetReceiverHandler.ReceiveGuardWallBattleEnd);
        answers["Network.SendGuildBattleEnd"] = () => Later("SendGuildBattleEnd", NetReceiverHandler.ReceiveGuildBattleEnd);
        answers["Network.SendDamageLadderEnd"] = (double damage) =>
            Later($"SendDamageLadderEnd {damage:0}", () => NetReceiverHandler.HandleDamageLadderBattleEnd(damage, true, 1, 1));
        answers["HandleGuildHuntBattleEnd"] = (int id, Dictionary<int, int> kills) =>
            Later($"HandleGuildHuntBattleEnd {kills.Values.Sum()}", () => NetReceiverHandler.HandleGuildHuntBattleEnd(items));
    }

    // The field: the player's wall stands at high x, and the enemies come from low x.

    static BattleManager BuildField()
    {
        var root = new SceneObject("Battle") { Active = false };
        Transform At(float x, float y, float z, Quaternion facing)
        {
            var place = new SceneObject("Place", root.Transform).Transform;
            (place.Position, place.Rotation) = (new Vector3(x, y, z), facing);
            return place;
        }
        Transform[] Rows(int count, Func<int, (float X, float Y, float Z)> place, Quaternion facing) =>
            [.. Enumerable.Range(0, count).Select(i => At(place(i).X, place(i).Y, place(i).Z, facing))];
        Camera View()
        {
            var camera = At(0f, 20f, 0f, Space.FromEuler(90f, 0f, 0f)).SceneObject.Add<Camera>();
            camera.SceneObject.Tag = Camera.MainTag;
            return camera;
        }

        var battle = root.Add<BattleManager>();
        (battle.normalCamera, battle.heroCamera1, battle.heroCamera2, battle.climbTowerCamera) = (View(), View(), View(), View());
        battle.minTransform = At(-38f, 0f, -10f, Quaternion.Identity);
        battle.t_InScreenLine = At(-22f, 0f, 0f, faceRight);
        battle.t_Center = At(0f, 0f, 0f, Quaternion.Identity);
        battle.heroFormations1 = Rows(9, static i => (6f + i / 3 * 4f, 0f, (i % 3 - 1) * 4f), faceLeft);
        battle.heroFormations2 = Rows(9, static i => (-6f - i / 3 * 4f, 0f, (i % 3 - 1) * 4f), faceRight);
        battle.bossTransforms = Rows(3, static i => (-28f, 0f, (i - 1) * 4f), faceRight);
        battle.summonTransforms = Rows(12, static i => (-30f, 0f, i % 6 * 3f - 7.5f), faceRight);
        battle.heroTransforms = Rows(5, static i => i % 2 == 1 ? (31f, 2.5f, (i - 2) * 5f) : (22f, 0f, (i - 2) * 3f), faceLeft);
        battle.huntSummonTransforms =
            [.. Rows(2, static i => (i * 8f - 4f, 0f, 9f), Space.FromEuler(0f, 180f, 0f)),
                .. Rows(2, static i => (i * 8f - 4f, 0f, -9f), Quaternion.Identity)];
        battle.wallGO = At(30f, 0f, 0f, faceLeft).SceneObject;
        battle.wallGOE = At(-30f, 0f, 0f, faceRight).SceneObject;
        battle.protagonistT = At(31f, 2.5f, 0f, faceLeft);
        battle.protagonistTE = At(-20f, 0f, 0f, faceRight);
        battle.climbTowerpT = At(20f, 0f, 0f, faceLeft);
        battle.climbTowerBossT = At(-5f, 0f, 0f, faceRight);
        battle.climbTowerfairyLeftT = At(20f, 1f, -1f, faceLeft);
        battle.climbTowerfairyRightT = At(20f, 1f, 1f, faceLeft);
        battle.fairyLeftParent = At(31f, 3f, -1f, faceLeft);
        battle.fairyRighParent = At(31f, 3f, 1f, faceLeft);
        battle.fairyLeft2Parent = At(31f, 3f, -6f, faceLeft);
        battle.fairyRigh2Parent = At(31f, 3f, 6f, faceLeft);
        battle.fairyLeftParentE = At(-20f, 1f, -3f, faceRight);
        battle.fairyRighParentE = At(-20f, 1f, 3f, faceRight);
        battle.fairyLeft2ParentE = At(-20f, 1f, -6f, faceRight);
        battle.fairyRigh2ParentE = At(-20f, 1f, 6f, faceRight);
        battle.groundRoot = At(0f, 0f, 0f, Quaternion.Identity);
        battle.GroundPosNormal = battle.GroundPosClimbTower = battle.GroundPosHero1 = battle.GroundPosHero2 = At(0f, 0f, 0f,
            Quaternion.Identity);
        battle.markers = [.. Enumerable.Range(0, 7).Select(i => At(0f, 0f, 0f, Quaternion.Identity).SceneObject)];
        root.Active = true;
        return battle;
    }
}
