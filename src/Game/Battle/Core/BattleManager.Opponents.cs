/*
 * Brings opponents onto the field once the count-down ends, and runs the damage ladder and the
 * hunt's timed arrivals. BattleStarted calls the mode's Opponent rule, which leads to one of the
 * summon methods; most of these go through SummonSingleBoss, which sets the monster level before
 * it fetches and scales unit data. They share the boss field, which a summon method sets before
 * the HUD is told. Hunt groups must be loaded by SetHuntGroups before CheckSummonHuntMonster can
 * walk them.
 */
namespace Quillmark;

/// <summary>The end of the count-down, and the opponents who don't come in waves.</summary>
public sealed partial class BattleManager
{
    const int GuildBossSkill = 136, WalkSkill = 9001;

    /// <summary>
    /// Runs once: a second call, or one after the end, returns at the guard. The opponent comes in
    /// before started is raised. In the arena both sides are then checked at once, since a side may
    /// have nobody left to fight; the enemy is checked only if the player's side hasn't already
    /// ended the battle.
    /// </summary>
    public void BattleStarted()
    {
        if (ended || started)
            return;
        BattleScripts.OnBattleStarted();
        Rules.Opponent?.Invoke(this);
        started = true;
        if (GameData.BattleMode == BattleMode.Normal)
            foreach (var tutorial in (int[])[3, 15, 251, 641, 771])
                BattleTutorialManager.TriggerTutorial(tutorial, null);
        if (Rules.IsArena && !CheckHeroBattleEnd(myCamp))
            CheckHeroBattleEnd(enemyCamp);
    }

    public void SummonHardBattleBoss() => SummonChallengeBoss("StageChallengeConfig", "");

    public void SummonPeakHardBattleBoss() => SummonChallengeBoss("PeakHardChallengeConfig", "Peak");

    public void SummonClimbTowerBattleBoss()
    {
        if (SummonRowBoss("AbyssConfig", GameData.climbTowerID) is { } unit)
            Hud?.InitClimbTowerBattleBoss(unit);
    }

    public void SummonHuntBattleBoss()
    {
        if (SummonRowBoss("HuntConfig", GameData.huntID) is { } unit)
            Hud?.InitHuntBattleBoss(unit);
    }

    public void SummonWorldPVEBattleBoss()
    {
        if (SummonSingleBoss(GameData.worldMonsterLV, GameData.worldMonsterID, "", 100, hpPct: GameData.worldMonsterHpPct) is { } unit)
            Hud?.InitHardBattleBoss(unit);
    }

    /// <summary>
    /// The skill is added to the finished unit, at level 1 and only if it isn't there yet, before
    /// the HUD shows the boss.
    /// </summary>
    public void SummonGuildBattleBoss()
    {
        if (SummonSingleBoss(GameData.worldMonsterLV, GameData.worldMonsterID, "", 100) is not { } unit)
            return;
        if (!unit.IsSkillExist(GuildBossSkill))
            unit.AddSkill(GuildBossSkill, 1);
        Hud?.InitHardBattleBoss(unit);
    }

    public void SummonGodTowerBattleMonster()
    {
        // Index 9 is the first enemy entry: the formation arrays hold the player's nine places
        // first, then the enemy's.
        var unit = SummonSingleBoss(GameData.godTowerMonsterLV, GameData.godTowerFormationIds![9], "Peak", 1, ignoreOverflow: true,
            hpPct: GameData.godTowerFormationHPPcts![9]);
        if (unit != null)
            Hud?.InitHardBattleBoss(unit);
    }

    /// <summary>A formation of up to nine. One alone is the boss.</summary>
    public void SummonAdventureBattleMonster()
    {
        monsterLV = GameData.adventureMonsterLV;
        UpdateMonsterData("");
        advantureBossIndex = 0;
        for (var slot = 0; slot < 9; slot++)
        {
            // An entry with no health left, or with an unknown id, leaves its place empty.
            var pct = GameData.adventureFormationHPPcts![slot + 9];
            if (pct <= 0 || BattleCore.GetUnitData(GameData.adventureFormationIds![slot + 9]) is not { } data)
                continue;
            data.deathStay = true;
            ApplyLVMultiperNoGE(data);
            if (CreateOneUnit(2, slot, Vector3.Zero, data, true) is not { } unit)
                continue;
            unit.HP = unit.MaxHP * pct;
            heros[slot + 9] = unit;
            // Stays 0 while nobody came, holds 9 to 17 for a single unit, and turns to -1 from the
            // second on. Units in slots 2 and 5 give 11, then -1, so no boss is set.
            advantureBossIndex = advantureBossIndex == 0 ? slot + 9 : -1;
        }
        if (advantureBossIndex >= 1)
            boss = heros[advantureBossIndex];
    }

    public void EnterDamageLadderState1()
    {
        CreateDummy(9998, Vector3.Zero);
        damageLadderState = 1;
    }

    public void EnterDamageLadderState2() => EnterDamageLadderRing(2, 3, 60);

    public void EnterDamageLadderState3() => EnterDamageLadderRing(3, 6, 30);

    /// <summary>They leave at once: no death, no drops, no progress.</summary>
    public void RemoveAllEnemy()
    {
        // Walked from the end, with the index checked again, because a removal may shrink the list
        // by more than one.
        for (var i = unitList.Count - 1; i >= 0; i--)
            if (i < unitList.Count && unitList[i].camp != myCamp)
                unitList[i].RemoveDirectly();
    }

    public void SetHuntGroups()
    {
        GameData.huntGroups = [];
        BattleScripts.GetHuntGroups(GameData.huntID, GameData.huntGroups);
        huntGroupIndex = 0;
        huntGroups = GameData.huntGroups;
        PreLoadUnitPools();
    }

    /// <summary>Strictly in order: who isn't due holds back those behind him.</summary>
    public void CheckSummonHuntMonster()
    {
        // The index moves on even if the summon fails, so a bad group can't block the rest. With
        // times 5, 20, 10 at second 12 only the first has come; the third waits until 20.
        while (huntGroupIndex < huntGroups.Count && huntGroups[huntGroupIndex].appearTime <= huntAccTime)
            SummonHuntMonster(huntGroups[huntGroupIndex++]);
    }

    void SummonHuntMonster(HuntGroup group)
    {
        if (BattleCore.GetUnitData(group.monsterId) is not { } data)
            return;
        var behind = new Vector3(0f, 0f, -10f);
        // summonPos counts from 1. The monster is created ten units behind its anchor and gets a
        // debut skill whose arguments lead from there to the anchor.
        var anchor = huntSummonTransforms[group.summonPos - 1];
        var (from, to) = (anchor.TransformPoint(behind), anchor.Position);
        data.debutSkill = BattleCore.GetSkillData(WalkSkill, 1);
        if (data.debutSkill != null)
            data.debutSkill.args = [from.X, from.Y, from.Z, to.X, to.Y, to.Z];
        if (CreateOneUnit(enemyCamp, anchor, behind, data, true, false, true) is not { } unit)
            return;
        unit.num1 = group.rewardPoint;
        unit.num2 = group.rewardTime;
        huntMonsterList.Add(unit);
    }

    void SummonChallengeBoss(string table, string suffix)
    {
        if (BattleScripts.Row(table, GameData.hardStageID) is not { } row)
            return;
        var unit = SummonSingleBoss(row.Int("monsterLevel"), row.Int("bossId"), suffix, 1,
            change: data => data.OperateSkills(row.Text("skillAdd") ?? "", row.Text("skillRemove") ?? ""));
        if (unit == null)
            return;
        if (GameData.BattleMode == BattleMode.PeakHard)
            Hud?.InitPeakHardBattleBoss(unit);
        else
            Hud?.InitHardBattleBoss(unit);
    }

    BattleUnit? SummonRowBoss(string table, int id) =>
        BattleScripts.Row(table, id) is { } row ? SummonSingleBoss(row.Int("monsterLv"), row.Int("monsterId"), "", 100) : null;

    /// <summary>
    /// Unknown ids return null and leave boss as it was. The change runs after level scaling but
    /// before the unit is built from the data. hpPct is a fraction: 0.25 of 1000 MaxHP leaves 250.
    /// </summary>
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

    void EnterDamageLadderRing(int state, int count, float firstAngle)
    {
        RemoveAllEnemy();
        for (var i = 0; i < count; i++)
        {
            // Spreads the dummies evenly on a circle of radius 6, measured from the z axis: three
            // from 60 degrees stand at 60, 180 and 300.
            var angle = (firstAngle + i * 360f / count) * Space.DegToRad;
            CreateDummy(9999, 6f * new Vector3(Trig.Sin(angle), 0f, Trig.Cos(angle)));
        }
        damageLadderState = state;
    }

    void CreateDummy(int id, Vector3 offset)
    {
        if (BattleCore.GetUnitData(id) is { } data)
            CreateOneUnit(2, bossTransforms[0], offset, data, true, false, false);
    }
}
