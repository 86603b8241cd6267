namespace Quillmark;

/// <summary>
/// Modes in which the commander fights alone. A hunt is one boss against the clock; in the guild's hunt animals cross the field, and every
/// kill counts.
/// </summary>
public sealed partial class BattleManager
{
    internal static readonly ModeRules HuntRow = new()
    {
        Mode = BattleMode.Hunt,
        Sides = static b =>
        {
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
        Layout = HudLayout.Commander,
        TellsCards = false,
        BackTo = 7,
        Again = static loader => loader.StartHuntBattle(GameData.huntID, [.. GameData.huntItems ?? []]),
        GiveUp = static b => b.SendHuntBattleEnd(false),
    };

    public void SummonHuntBattleBoss()
    {
        if (SummonRowBoss("HuntConfig", GameData.huntID) is { } unit)
            BattleUI?.InitHuntBattleBoss(unit);
    }

    public void UpdateHuntTime()
    {
        if (RunsOut(ref battleRestTime))
            SendHuntBattleEnd(false);
    }

    public void SendHuntBattleEnd(bool win)
    {
        if (EndNow(win, pose: false))
            BattleScripts.HuntBattleResult(win);
    }

    public void ReceiveHuntBattleEnd() => ReceiveClimbTowerBattleEnd();

    const int WalkSkill = 9001;

    internal static readonly ModeRules GuildHuntRow = new()
    {
        Mode = BattleMode.GuildHunt,
        MonsterData = static b => b.ApplyMonsterDataLv1(),
        Groups = static b => b.SetHuntGroups(),
        Sides = static b =>
        {
            b.SetProtagonist(true, false, 4, b.protagonistT, 2, true, false);
            b.SetHero1(false, BattleConst.GuildHuntTime);
        },
        EnemyAI = static () => new HuntEnemyAI(),
        Clocks = [static b => b.UpdateGuildHuntTime(), static b => b.CheckHuntMonsterLeave()],
        Death = static (b, unit) => b.CountHuntKill(unit),
        Layout = HudLayout.Commander,
        Record = HudRecord.Score,
        Control = CommanderControl.Aim,
        IdleMagic = BattleScripts.GetClimbTowerDefaultMagicData,
        IsIdleSoon = true,
        BackTo = 11,
        Again = static loader => loader.StartGuildHuntBattle(GameData.huntID, GameData.battleSceneName!),
        GiveUp = static b => b.SendGuildHuntBattleEnd(),
    };

    public List<HuntGroup> huntGroups = [];
    public int huntGroupIndex, huntScore;
    public float huntAccTime;
    public List<BattleUnit> huntMonsterList = [];
    public Dictionary<int, int> huntKillMonsters = [];

    public void SetHuntGroups()
    {
        GameData.huntGroups = [];
        BattleScripts.GetHuntGroups(GameData.huntID, GameData.huntGroups);
        huntGroupIndex = 0;
        huntGroups = GameData.huntGroups;
        PreLoadUnitPools();
    }

    public void UpdateGuildHuntTime()
    {
        huntAccTime += BattleConst.deltaTime2;
        CheckSummonHuntMonster();
        if (RunsOut(ref battleRestTime))
            SendGuildHuntBattleEnd();
    }

    /// <summary>Summons the monsters that are due, strictly in order: one that isn't due holds back those after it.</summary>
    public void CheckSummonHuntMonster()
    {
        while (huntGroupIndex < huntGroups.Count && huntGroups[huntGroupIndex].appearTime <= huntAccTime)
            SummonHuntMonster(huntGroups[huntGroupIndex++]);
    }

    void SummonHuntMonster(HuntGroup group)
    {
        if (BattleCore.GetUnitData(group.monsterId) is not { } data)
            return;
        var behind = new Vector3(0f, 0f, -10f);
        var anchor = huntSummonTransforms[group.summonPos - 1];
        var (from, to) = (anchor.TransformPoint(behind), anchor.Position);
        data.debutSkill = BattleCore.GetSkillData(WalkSkill, 1);
        if (data.debutSkill != null)
            data.debutSkill.args = [from.X, from.Y, from.Z, to.X, to.Y, to.Z];
        if (CreateOneUnit(enemyCamp, anchor, behind, data, true, false, true) is not { } unit)
            return;
        if (unit.modelPoints is { } model)
            BattleCore.ShowParticle("Herd_Dust", model, SocketName.Root, 10f);
        unit.num1 = group.rewardPoint;
        unit.num2 = group.rewardTime;
        huntMonsterList.Add(unit);
    }

    /// <summary>Distance from the edge at which a hunted monster leaves the field.</summary>
    const float LeaveDistance = 0.5f;

    /// <summary>Hunted monsters on their way off the field: shown, but nobody's target.</summary>
    readonly List<BattleUnit> leavingUnits = [];

    /// <summary>Makes monsters that have crossed the field walk off it, out of reach.</summary>
    public void CheckHuntMonsterLeave()
    {
        RemoveThoseWhoLeft();
        for (var i = huntMonsterList.Count - 1; i >= 0; i--)
        {
            var monster = huntMonsterList[i];
            if (monster.currentState == UnitState.Dead)
            {
                huntMonsterList.RemoveAt(i);
                continue;
            }
            var edge = monster.backPos.Z > centerPosition.Z ? minPosition.Z : maxPosition.Z;
            var way = edge - monster.position.Z;
            if (MathF.Abs(way) > LeaveDistance)
                continue;
            huntMonsterList.RemoveAt(i);
            LeaveField(monster, new Vector3(0f, 0f, way));
        }
    }

    void LeaveField(BattleUnit monster, Vector3 way)
    {
        RemoveUnit(monster);
        monster.modelPoints?.StandAs(Part.Thing);
        leavingUnits.Add(monster);
        // Stuns and slowdowns wear off only on the field: remove them here.
        monster.ChangeCurrentState(UnitState.Idle, -1, true);
        monster.MoveSpeed = monster.baseMoveSpeed;
        if (BattleCore.GetSkillData(WalkSkill, 1) is not { } skill)
            return;
        var from = monster.position;
        var to = from + Space.Normalize(way) * 10f;
        skill.args = [from.X, from.Y, from.Z, to.X, to.Y, to.Z];
        if (SkillEffect.Create(skill, monster) is { } walk)
            monster.ConjureSkillMandatory(walk);
    }

    /// <summary>Removes monsters whose walk off the field is over, however it ended.</summary>
    void RemoveThoseWhoLeft()
    {
        for (var i = leavingUnits.Count - 1; i >= 0; i--)
        {
            var monster = leavingUnits[i];
            if (monster.currentState != UnitState.Dead && monster.conjureSkillEffect != null)
                continue;
            leavingUnits.RemoveAt(i);
            if (monster.currentState != UnitState.Dead)
                monster.RemoveDirectly();
        }
    }

    /// <summary>Counts a kill in the guild's hunt.</summary>
    public void CountHuntKill(BattleUnit unit)
    {
        if (unit.camp != enemyCamp)
            return;
        huntKillMonsters[unit.armyID] = huntKillMonsters.GetValueOrDefault(unit.armyID) + 1;
        huntScore += (int)unit.num1;
        BattleUI?.ShowDamageLabel(unit.num1, unit.LabelPlace, LabelKind.Score, true);
    }

    public void SendGuildHuntBattleEnd()
    {
        if (EndNow(true, pose: false))
            BattleScripts.GuildHuntBattleEnd(GameData.huntID, huntKillMonsters);
    }

    public void ReceiveGuildHuntBattleEnd(List<C_Item> items)
    {
        if (!TakeAnswer())
            return;
        Log.Info("ReceiveGuildHuntBattleEnd!");
        BattleUI?.EndGameForGuildHuntBattle(huntScore, items);
    }
}

// Starts the hunts.
public sealed partial class LoadingManager
{
    public void StartHuntBattle(int id, C_Item[] items, CustomLoading? cl = null)
    {
        (GameData.huntID, GameData.huntItems) = (id, [.. items]);
        Start(BattleMode.Hunt, "Stage002", NoFilter, cl);
    }

    public void StartGuildHuntBattle(int id, string map, CustomLoading? cl = null)
    {
        GameData.huntID = id;
        Start(BattleMode.GuildHunt, map, NoFilter, cl);
    }
}
