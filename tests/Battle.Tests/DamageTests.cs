namespace Quillmark.Battle.Tests;

public class DamageTests
{
    readonly TestField field = new();
    readonly BattleUnit attacker, target;

    public DamageTests() => (attacker, target) = (field.Add(1), field.Add(2, 3f));

    DamagePackage Hit(double amount = 100, DamageType type = DamageType.Physics) => new(attacker) { damageNum = amount, damageType = type };

    [Fact]
    public void RealDamageIgnoresDefenceAndDodging()
    {
        target.events.On(Ev.DEFNum, static _ => 90);
        target.events.On(Ev.ExtraDodgeRate, static _ => 1);
        target.RefreshData();
        var draws = field.Battle.random!.Draws;

        Assert.Equal(100, BattleCore.HandlePackage(target, Hit(type: DamageType.Real)));
        Assert.Equal(1, BattleCore.HandlePackage(target, Hit(0, DamageType.Real)));
        Assert.Equal((899, draws), (target.HP, field.Battle.random.Draws));

        // With ignoreImmue, real damage can be dodged like other damage.
        var hit = Hit(type: DamageType.Real);
        hit.ignoreImmue = true;
        BattleCore.HandlePackage(target, hit);
        Assert.True(hit.dodged);
    }

    [Theory]
    [InlineData(DamageType.Physics, "ExtraDodgeRate", "dodged", false)]
    [InlineData(DamageType.Physics, "ExtraBlockRate", "blocked", true)]
    [InlineData(DamageType.Magic, "ExtraBlockRate", "", true)]
    [InlineData(DamageType.Magic, "ExtraCounterRate", "countered", true)]
    [InlineData(DamageType.Physics, "ExtraCounterRate", "", true)]
    public void DodgedAndBlockedHitsTakeNoLife(DamageType type, string rate, string flag, bool leavesBuffs)
    {
        target.events.Add(rate, new BattleFunc<BattleUnit, double>(static _ => 2));
        target.RefreshData();
        var hit = Hit(type: type);
        hit.buffList = [TestField.Buff(7, attacker, "ATKPct", 1)];
        var told = 0.0;
        attacker.events.On(Ev.AfterCauseDamage, (_, _, amount) => told = amount);

        Assert.Equal(100, BattleCore.HandlePackage(target, hit));
        Assert.Equal(100, told);
        Assert.Equal(flag == "" ? 900 : 1000, target.HP);
        Assert.Equal((flag == "dodged", flag == "blocked", flag == "countered"), (hit.dodged, hit.blocked, hit.countered));
        Assert.Equal(leavesBuffs, target.IsTheBuffExist(7));
    }

    [Theory]
    [InlineData(UnitState.Conjure, false, 10, true)]
    [InlineData(UnitState.Conjure, true, 10, null)]
    [InlineData(UnitState.Idle, false, 10, null)]
    [InlineData(UnitState.Idle, false, 500, false)]
    public void CastsAndHeavyMagicHitsAreShownOnTheirVictim(UnitState state, bool isAnswer, double amount, bool? isThrown)
    {
        var (by, struck) = (ActorOf(attacker), ActorOf(target));
        BattleCore.HandlePackage(target, Hit());
        Assert.Null(struck.Blow);

        attacker.currentState = state;
        BattleCore.HandlePackage(target, new DamagePackage(attacker, 0, amount, DamageTag.None) { isAnswer = isAnswer });
        Assert.Equal(isThrown is { } thrown ? new Blow(by, attacker.property, thrown) : null, struck.Blow);

        static Actor ActorOf(BattleUnit unit) => (unit.modelPoints = new SceneObject("model").Add<ModelPoints>()).Actor;
    }

    [Fact]
    public void ImmunityIsTestedByTypeSourceAndTag()
    {
        target.events.On(Ev.ImmueDamageTag, static _ => DamageTag.Near);
        target.RefreshData();
        var hit = Hit();
        BattleCore.HandlePackage(target, hit);
        Assert.True(hit.immued);
        Assert.Equal(1000, target.HP);

        hit = Hit();
        hit.ignoreImmue = true;
        BattleCore.HandlePackage(target, hit);
        Assert.Equal(900, target.HP);
    }

    [Fact]
    public void ADirectHitIgnoresDefenceAndCanBeCritical()
    {
        BattleConst.CriDamA = 2;
        attacker.events.On(Ev.ExtraDirectHitRate, static _ => 2);
        attacker.events.On(Ev.ExtraCriticalRate, static _ => 2);
        target.events.On(Ev.DEFNum, static _ => 50);
        target.events.On(Ev.ExtraBlockRate, static _ => 2);
        attacker.RefreshData();
        target.RefreshData();
        var hit = Hit();
        Assert.Equal(200, BattleCore.HandlePackage(target, hit));
        Assert.Equal((true, true, false, DamageType.Direct), (hit.directHited, hit.criticaled, hit.blocked, hit.damageType));
    }

    [Fact]
    public void DamageFactorsMultiplyBeforeAmountsAreAdded()
    {
        (BattleConst.RestrainAtk, BattleConst.RestrainDef) = (1, 1);
        attacker.events.On(Ev.CauseDamagePct, static (_, _) => 0.5);
        attacker.events.On(Ev.CauseDamagePct, static (_, _) => 0.5);
        target.events.On(Ev.SufferDamagePct, static (_, _) => 0.2);
        attacker.events.On(Ev.CauseDamageNum, static (_, _, amount) => amount);
        target.events.On(Ev.SufferDamageNum, static (_, _, _) => 10);
        var hit = Hit();
        (hit.pierce, hit.attackMastery, hit.property, target.property) = (100, 100, 1, 2);
        hit.propertyRestrain[1] = 1;
        target.PropertyRestrain[0] = 3;
        // 100 · mastery 2 · 1.5² · 0.8 · pierce 2 · elements 2/4 = 360, doubled, less 10
        Assert.Equal(710, BattleCore.HandlePackage(target, hit), 6);
    }

    [Fact]
    public void HitsCanTurnIntoHeals()
    {
        attacker.events.On(Ev.Damage2Recover, static _ => true);
        attacker.events.On(Ev.CureMultiper, static _ => 1);
        target.events.On(Ev.RecoverMultiper, static _ => 0.5);
        attacker.RefreshData();
        target.RefreshData();
        target.HP = 100;
        BattleCore.HandlePackage(target, Hit());
        Assert.Equal(400, target.HP);
        Assert.Equal((0, 300), (attacker.record.causeDamageTotal, attacker.record.causeRecoverTotal));
    }

    [Fact]
    public void ACopiedHitHasNeitherFlagsNorBuffs()
    {
        attacker.events.On(Ev.CreateDP, static hit => hit.ignoreDodge = true);
        var hit = Hit();
        hit.buffList = [];
        var copy = new DamagePackage(hit);
        Assert.True(hit.ignoreDodge);
        Assert.Equal((false, null, hit.propertyRestrain), (copy.ignoreDodge, copy.buffList, copy.propertyRestrain));
    }

    [Fact]
    public void ADeathCountsOnceAndTheDeadTakeNothing()
    {
        var log = "";
        attacker.events.On(Ev.Kill, (killer, victim) => log += killer == attacker && victim == target ? "kill " : "?");
        target.events.On(Ev.Dead, () => log += "dead ");
        Assert.Equal(2000, BattleCore.HandlePackage(target, Hit(2000)));
        Assert.Equal(-1, BattleCore.HandlePackage(target, Hit()));
        Assert.Contains(target, field.Battle.unitList);
        field.Ticks(1);
        Assert.Equal("kill dead ", log);
        Assert.DoesNotContain(target, field.Battle.unitList);

        field.Battle.started = false;
        Assert.Equal(0, BattleCore.HandlePackage(attacker, Hit()));
    }

    [Fact]
    public void AKillByAHandlerOfAHitCountsOnce()
    {
        var kills = 0;
        attacker.events.On(Ev.Kill, (_, _) => kills++);
        attacker.events.On(Ev.AfterCauseDamage, (hit, guard, _) =>
        {
            if (!hit.isAnswer)
                BattleCore.HandlePackage(guard.source, new DamagePackage(attacker) { damageNum = 2000, isAnswer = true });
        });
        BattleCore.HandlePackage(target, Hit());
        Assert.Equal((true, 1, 1), (target.deathTrigger, kills, attacker.record.killUnitList.Count));
    }

    [Fact]
    public void OneDamagePackageCanHitSeveralUnits()
    {
        target.events.On(Ev.ExtraDodgeRate, static _ => 2);
        target.RefreshData();
        var (hit, other) = (Hit(), field.Add(2, 5f));
        BattleCore.HandlePackage(target, hit);
        BattleCore.HandlePackage(other, hit);
        Assert.Equal((1000, 900, false), (target.HP, other.HP, hit.dodged));
    }

    [Fact]
    public void TheReportNamesEachSidesHighestDamageAndTheDeadBoss()
    {
        field.Battle.boss = target;
        BattleRecord.ResetRecordList(false);
        BattleCore.HandlePackage(target, Hit(300));
        BattleCore.HandlePackage(target, Hit(200));
        BattleCore.HandlePackage(attacker, new DamagePackage(target) { damageNum = 50 });
        BattleCore.HandlePackage(target, Hit(500));
        BattleCore.HandlePackage(target, new RecoverPackage(attacker, 10));
        Assert.Equal(3, BattleRecord.PutInRecordData(out var damages, out var recovers, out var kills));
        Assert.Equal([500, 50], damages.Select(static row => row.resultValue));
        Assert.Equal((0, target), (recovers.Count, kills[0].target));
        Assert.Equal((attacker, 1000), (BattleRecord.damageMaker[0], BattleRecord.damageMakerValue[0]));
    }
}
