namespace Quillmark.Battle.Tests;

/// <summary>
/// Does at random everything that skills can do to units, also from within event handlers. Whatever happens, the battle's lists of units
/// have to stay correct.
/// </summary>
public sealed class TurmoilTests : IDisposable
{
    static readonly string[] effects =
    [
        "Shield", "DOTNum", "DOTPct", "ROTNum", "ROTPct", "Damage2Recover", "Assault", "YiSha", "Barrier", "BKB", "WuDi", "Stun", "Fear",
        "Confuse", "CantBePush", "CantReborn", "CanEnterGhostState", "CanLeaveGhostState", "CantTriggerDead", "CantAttack", "CantUseMaigc",
        "CantRecover", "CantMove", "Sneak", "AddBuff", "Taunt", "CauseDamagePct", "SufferDamagePct", "HPNum", "ATKPct", "MoveSpeedPct",
        "AttackSpeed",
    ];

    readonly Heard errors = new();
    Random dice = null!;
    TestField field = null!;

    public void Dispose() => errors.Dispose();

    /// <summary>Drags its caster to a place; if it is mandatory, it can't be interrupted.</summary>
    sealed class Drag(Vector3 to, bool isMandatory) : SkillEffect
    {
        public override void StartUp()
        {
            master.ChangeCurrentState(UnitState.Conjure, 1, false);
            master.ConjureMandatory = isMandatory;
        }

        public override void update()
        {
            master.MoveDirectly((to - master.position) * 0.1f);
            if (++age == 10)
                Commit();
            if (age == 20)
                Finish();
        }
    }

    [Fact]
    public void TheListsOfUnitsStayRightThroughRandomEvents()
    {
        for (var seed = 1; seed <= 20; seed++)
        {
            (dice, field) = (new Random(seed), new TestField(seed: seed));
            field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => Buff(id, source!);
            var away = new List<BattleUnit>();
            for (var tick = 0; tick < 500; tick++)
            {
                var units = field.Battle.unitList.Where(static unit => unit.armyID == 2001).ToList();
                if (units.Count < 12)
                    Join();
                else
                    Happen(units[dice.Next(12)], units[dice.Next(12)], away);
                field.Ticks(1);
                foreach (var unit in field.Battle.unitList)
                    Assert.True(IsInOrder(unit), $"Battle {seed}, tick {tick}: {unit.currentState}, {unit.HP} of {unit.MaxHP}");
            }
            Assert.Empty(errors.Lines);
        }
    }

    bool IsInOrder(BattleUnit unit)
    {
        var battle = field.Battle;
        return !unit.IsDead && unit.gameObject != null && float.IsFinite(unit.position.X + unit.position.Y + unit.position.Z)
            && unit.HP <= unit.MaxHP + 0.01 && (unit.HP > 0 || unit.GhostState || unit.deathTrigger)
            && battle.unitList.Count(other => other == unit) == 1
            && battle.GetAllUnitsInOneCamp(unit.camp).Count(other => other == unit) == 1
            && unit.buffManager.buffList.TrueForAll(buff => buff.target == unit)
            && (unit.currentState != UnitState.Conjure
                || battle.smEffectList.Exists(effect => effect is SkillEffect cast && cast.master == unit));
    }

    void Join()
    {
        UnitAIController[] minds = [new NormalHeroAI(), new NormalEnemyAI(), new HuntEnemyAI(), new HeroBattleAI()];
        var unit = field.Add(dice.Next(1, 3), dice.Next(-20, 20), dice.Next(-8, 8), data =>
        {
            (data.deathStay, data.canRebornTimes, data.deathShowGrave) = (dice.Next(2) == 0, dice.Next(-1, 3), dice.Next(2) == 0);
            (data.attacktype, data.attackRange, data.deadTime) = ((AttackType)dice.Next(1, 3), dice.Next(1, 15), dice.Next(2));
        }, minds[dice.Next(4)]);
        switch (dice.Next(6))
        {
            case 0: unit.events.On(Ev.Dead, () => field.Battle.AddToRebornUnit(unit, unit, 100, null)); break;
            case 1: unit.events.On(Ev.BeKill, (_, _) => unit.EnterGhostState(1f)); break;
            case 2: unit.events.On(Ev.Dead, () => Near(unit).ForEach(near => near.RemoveHP(500, unit))); break;
        }
    }

    List<BattleUnit> Near(BattleUnit unit) => field.Battle.GetInRangesUnit(unit, 4f, false, true, true);

    void Happen(BattleUnit unit, BattleUnit other, List<BattleUnit> away)
    {
        switch (dice.Next(18))
        {
            case < 6: unit.AddBuff(Buff(dice.Next(60), other), dice.Next(2) == 0); break;
            case 6: unit.SetExternalForce(other.position - unit.position, 5f, 0.3f); break;
            case 7: unit.SetHitFlyByTime(0.4f); break;
            case 8: unit.KillDirectly(other, false, dice.Next(2) == 0, true); break;
            case 9: unit.EnterGhostState(0.5f); break;
            case 10: unit.LeaveGhostState(); break;
            case 11: unit.DispelAllBuffs(BuffTag.All); break;
            case 12: unit.CreateAttackProjectile(other, new DamagePackage(unit), "shot", null, null); break;
            case 13: field.Battle.CreateUnitPhantom(unit.camp, unit.position, unit.transform.rotation, unit.ud.Clone(), false); break;
            case 14: unit.RemoveDirectly(); break;
            case 15:
                unit.Disappear();
                away.Add(unit);
                break;
            case 16:
                away.ForEach(static unit => unit.ComeBack());
                away.Clear();
                break;
            case 17:
                var drag = new Drag(other.position, dice.Next(2) == 0);
                drag.Init(new SkillData { id = 9, effectID = 9 }, unit);
                unit.ConjureSkillMandatory(drag);
                break;
        }
    }

    SingleBuff Buff(int id, BattleUnit source)
    {
        var buff = TestField.Buff(id, source, effects[id % effects.Length], dice.Next(-1, 3), 1);
        (buff.duration, buff.maxLayer, buff.transferBuffID) = (dice.Next(4), 3, dice.Next(3) == 0 ? id + 1 : SingleBuff.None);
        (buff.tag, buff.canBeDispel) = ((BuffTag)(1 << dice.Next(3)), true);
        if (dice.Next(4) == 0)
            buff.events.On(Ev.Remove, ending => ending.target!.AddBuff(Buff(id, source), false));
        return buff;
    }
}
