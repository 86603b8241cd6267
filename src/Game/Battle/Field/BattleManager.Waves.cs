namespace Quillmark;

/// <summary>
/// The waves of a stage: monster strength, groups, and the boss, who is called when progress is full. Also creates the single boss of other
/// modes.
/// </summary>
public sealed partial class BattleManager
{
    /// <summary>Seconds from a boss's warning to his entrance. The "Warning" in _BattleHud.xml is shown as long.</summary>
    const float BossWarning = 2f;

    public int monsterLV;

    /// <summary>Multipliers for monsters. In modes without monster levels they stay 1: a summoned unit keeps its own numbers.</summary>
    public double monsterHPMultiper = 1, monsterATKMultiper = 1, monsterMagicPowerMultiper = 1, monsterDexterityMultiper = 1,
        monsterZZMultiper = 1, monsterLVMultiper = 1, monsterGoldMultiper, monsterExpMultiper = 1;

    /// <summary>Progress toward the boss, and the progress that calls him.</summary>
    public double progress, progressNeed;

    // The next group, and the group that is coming in: how often it has come, and from which places.
    public List<MonsterGroup> monsterGroups = [];
    public MonsterGroup? nextGroup, summonGroup;
    public int nextwaveid, nextdebutpos, repeatedTime;
    public List<int> debutedposs = [];
    public bool summonTrigger, summonWarned;
    public float summonRestTime, repeatRestTime, summonBossRestTime;

    [RunTime] public double Progress
    {
        get => progress;
        set
        {
            if (progress >= progressNeed)
                return;
            progress = value;
            CheckProgressEnough();
        }
    }

    public void CheckProgressEnough()
    {
        if (progress < progressNeed)
            return;
        progress = progressNeed;
        StartSummonBoss();
    }

    public void ApplyMonsterDataLv1()
    {
        monsterLV = 1;
        UpdateMonsterData("");
    }

    /// <summary>Reads the monster multipliers of the current level. Some modes have their own columns, marked by a suffix.</summary>
    public void UpdateMonsterData(string suffix)
    {
        monsterGoldMultiper = 0;
        var row = BattleScripts.Row("MonsterPowerConfig", monsterLV);
        monsterHPMultiper = Times("hpMultiper" + suffix);
        monsterATKMultiper = Times("atkMultiper" + suffix);
        monsterMagicPowerMultiper = Times("magicPowerMultiper" + suffix);
        monsterDexterityMultiper = Times("dexterityMultiper" + suffix);
        monsterZZMultiper = Times("qualiProperFactor");
        monsterLVMultiper = Times("levelProperFactor");
        monsterExpMultiper = Times("expMultiper");

        // A missing row has already been reported; the monsters then keep their own numbers.
        double Times(string field) => row?.Number(field) ?? 1;
    }

    public void SetMonsterGroup() => SetGroups(groups => BattleScripts.GetMonsterGroups(Rules.Stage()?.smallStageID ?? 0, groups));

    /// <summary>Picks the group that must follow, or draws one by weight from those that the progress allows.</summary>
    public void SetNextGroup()
    {
        nextGroup = null;
        summonWarned = false;
        if (monsterGroups.Count == 0)
            return;
        nextGroup = (nextwaveid != 0 ? monsterGroups.FindLast(g => g.id == nextwaveid) : DrawGroup()) ?? monsterGroups[0];
        nextdebutpos = nextGroup.debutPos[RandomRange(0, nextGroup.debutPos.Length)];
    }

    public void WarnTheSummon()
    {
        summonWarned = true;
        if (nextGroup is { needWarn: true })
            BattleUI?.ShowWarning(summonTransforms[nextdebutpos].Position);
    }

    public void SummonTheGroupMonster()
    {
        var group = summonGroup!;
        var place = group.repeatPos switch
        {
            0 or 1 => nextdebutpos,
            2 => TakeUnusedPlace(group),
            _ => 0,
        };
        SummonMonstersAtTheDebutPos(place, group.monsterIDs);
        repeatedTime++;
        if (repeatedTime < group.repeatTime)
        {
            repeatRestTime = Math.Max(group.repeatCD, 0.01f);
            return;
        }
        nextwaveid = group.nextWave;
        // The wave clock only runs while this is above 0.
        summonRestTime = Math.Max(BattleConst.summonCD + group.extraCD, 0.01f);
        SetNextGroup();
    }

    public void SummonMonstersAtTheDebutPos(int debutpos, int[] monsterids)
    {
        var offsets = monsterids.Length switch
        {
            0 or 1 => BattleConst.UnitPos1,
            2 => BattleConst.UnitPos2,
            3 or 4 => BattleConst.UnitPos3,
            _ => BattleConst.UnitPos5,
        };
        for (var i = 0; i < monsterids.Length; i++)
        {
            if (BattleCore.GetUnitData(monsterids[i]) is not { } data)
                continue;
            ApplyLVMultiper(data);
            CreateOneUnit(2, debutpos, offsets[i % offsets.Length], data, false);
        }
    }

    /// <summary>Warns of the boss: kills all small monsters; the boss follows two seconds later.</summary>
    public void StartSummonBoss()
    {
        // The boss comes once, even if progress fills up again.
        if (ended || boss != null || summonBossRestTime > 0f)
            return;
        BattleScripts.FadeOutMusic(1f);
        BattleScripts.PlayBattleWarn();
        BattleUI?.SummonBoss();
        summonTrigger = false;
        summonBossRestTime = BossWarning;
        HoldCannon(true);
        KillAllSmallMonster(true);
        BattleRecord.ClearRecordData(false);
    }

    /// <summary>Whether the boss at the end of the waves is on his way in, so that nobody can hit him yet.</summary>
    public bool AwaitsBoss => Rules.ShowsWay && (summonBossRestTime > 0f || boss is { prepareing: true });

    /// <summary>Blocks or releases the commander's cannon. It fires only once, so it waits while no enemy can be hit.</summary>
    void HoldCannon(bool isHeld)
    {
        if (protagonist.OrNull()?.cannon is { } cannon)
            cannon.canUse = !isHeld;
    }

    public void SummonBoss()
    {
        var stage = Rules.Stage()?.smallStageID ?? 0;
        BringStageBoss(BattleScripts.Int(Rules.StageTable, stage, "bossID"), BattleScripts.Int(Rules.StageTable, stage, "bossDebutPos"));
        events.Raise(Ev.EnterBossBattle);
    }

    /// <summary>Makes another unit the boss, when a boss splits or is replaced.</summary>
    public void ReplaceBoss(BattleUnit? unit)
    {
        if (boss != null && boss != unit)
            formerBosses.Add(boss);
        boss = unit;
        // A boss can't be lifted or knocked down.
        unit?.ComeToRest();
        BattleUI?.RefreshBossInfo();
    }

    /// <summary>Gives a hero's slot to the unit that he has turned into.</summary>
    public void PassPlace(BattleUnit unit, BattleUnit next)
    {
        if (Array.IndexOf(heros, unit) is >= 0 and var slot)
            heros[slot] = next;
    }

    /// <summary>Revives and heals the player's side and resets all skill cooldowns.</summary>
    public void RefreshNormalBattleState()
    {
        foreach (var hero in heros)
        {
            if (hero == null)
                continue;
            hero.rebornedTimes = 0;
            hero.FallAtOnce();
            if (deadUnitList.Contains(hero))
                RebornTheUnit(hero, managerProxy, true, 1);
            hero.rebornedTimes = 0;
            BattleCore.HandlePackage(hero, new RecoverPackage(hero, hero.MaxHP));
            hero.ReduceSkillCD(-1, true, 1f);
        }
        if (wall != null)
        {
            wall.deathTrigger = false;
            wall.record.beKilledList.Clear();
            wall.ChangeCurrentState(UnitState.Idle, -1, true);
            BattleCore.HandlePackage(wall, new RecoverPackage(wall, wall.MaxHP));
        }
        hadWallRebornOnce = false;
        protagonist?.RefreshState();
    }

    void SetGroups(Action<List<MonsterGroup>> fill)
    {
        repeatRestTime = 0f;
        summonRestTime = 0.01f;
        nextwaveid = 0;
        monsterGroups = [];
        fill(monsterGroups);
        SetNextGroup();
        PreLoadUnitPools();
    }

    MonsterGroup? DrawGroup()
    {
        var due = monsterGroups.FindAll(group => group.progress <= progress);
        var sum = due.Sum(static group => group.weight);
        if (sum == 0)
            return null;
        var rest = RandomRange(0f, 100f);
        foreach (var group in due)
            if ((rest -= 100f / sum * group.weight) <= 0f)
                return group;
        // Rounding may leave a remainder after the last group.
        return due[^1];
    }

    /// <summary>Wins a stage whose boss is missing: the player must not be stuck.</summary>
    void WinStage()
    {
        if (Rules.End != null)
            Rules.End(this, true, 0f);
        else
            BossBeated();
    }

    int TakeUnusedPlace(MonsterGroup group)
    {
        var unused = Array.FindAll(group.debutPos, place => !debutedposs.Contains(place));
        var place = unused.Length == 0 ? nextdebutpos : unused[RandomRange(0, unused.Length)];
        debutedposs.Add(place);
        return place;
    }

    void BringStageBoss(int id, int debut)
    {
        if (BattleCore.GetUnitData(id) is { } data)
        {
            data.deathStay = true;
            ApplyLVMultiper(data);
            boss = CreateOneUnit(2, debut + 99, Vector3.Zero, data, true);
        }
        bossSummonedTime = 0f;
        starRemain = 3;
        if (boss == null)
        {
            WinStage();
            return;
        }
        BattleUI?.InitBossRoot();
        var word = BattleScripts.Word(Rules.StageTable, Rules.Stage()?.smallStageID ?? 0) ?? BattleScripts.Word("MonsterConfig", id);
        if (word is { Length: > 0 })
            BattleUI?.BossTalk(word, BattleConst.bossComeTalkTime);
    }

    BattleUnit? SummonRowBoss(string table, int id) =>
        BattleScripts.Row(table, id) is { } row ? SummonSingleBoss(row.Int("monsterLv"), row.Int("monsterId"), "", 100) : null;

    /// <summary>Creates a single boss. He gives no gold or experience himself: his reward comes with the result.</summary>
    BattleUnit? SummonSingleBoss(int level, int id, string suffix, int place, bool ignoreOverflow = false, double? hpPct = null,
        Action<UnitData>? change = null)
    {
        monsterLV = level;
        UpdateMonsterData(suffix);
        if (BattleCore.GetUnitData(id) is not { } data)
            return null;
        data.deathStay = true;
        ApplyLVMultiperNoGE(data);
        change?.Invoke(data);
        boss = CreateOneUnit(2, place, Vector3.Zero, data, ignoreOverflow);
        if (boss != null && hpPct is { } pct)
            boss.HP = boss.MaxHP * pct;
        return boss;
    }
}
