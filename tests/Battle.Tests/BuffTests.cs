namespace Quillmark.Battle.Tests;

public class BuffTests
{
    readonly TestField field = new();
    readonly BattleUnit giver, unit;

    public BuffTests() => (giver, unit) = (field.Add(1), field.Add(2, 3f));

    SingleBuff Buff(string effect, double value, double second = 0, int id = 7) => TestField.Buff(id, giver, effect, value, second);

    [Fact]
    public void BuffsChangeTheStatsUntilTheyEnd()
    {
        unit.AddBuff(Buff("ATKPct", 0.5).For(1f), false);
        unit.AddBuff(Buff("HPNum", 500, id: 8), false);
        field.Ticks(2);
        Assert.Equal((150, 1500, 1500), (unit.ATK, unit.MaxHP, unit.HP));
        unit.RemoveBuff(unit.GetBuffById(8)!);
        field.Ticks(25);
        Assert.Equal((100, 1000, 1000), (unit.ATK, unit.MaxHP, unit.HP));
    }

    [Fact]
    public void EqualBuffsStackAndTurnIntoAnotherWhenFull()
    {
        field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => Buff("DEFNum", 1000, id: id);
        SingleBuff Layer()
        {
            var buff = Buff("ATKPct", 0.5);
            (buff.maxLayer, buff.transferBuffID) = (3, 9);
            return buff;
        }
        unit.AddBuff(Layer(), false);
        unit.AddBuff(Layer(), false);
        unit.RefreshData();
        Assert.Equal(200, unit.ATK);
        unit.AddBuff(Layer(), false);
        unit.RefreshData();
        Assert.Equal((100, 1000), (unit.ATK, unit.DEF));
        Assert.Equal([9], unit.buffManager.buffList.Select(static buff => buff.buffID));
    }

    [Theory]
    [InlineData(150, 0, 50)]
    [InlineData(250, 50, 0)]
    public void ShieldsTakeDamageBeforeTheHitPoints(double damage, double lost, double left)
    {
        unit.AddBuff(Buff("Shield", 100), false);
        unit.AddBuff(Buff("Shield", 100, id: 8), false);
        BattleCore.HandlePackage(unit, new DamagePackage(giver, damage, DamageType.Real));
        field.Ticks(1);
        Assert.Equal((1000 - lost, left), (unit.HP, unit.Shield));
        Assert.Equal(left > 0, unit.IsTheBuffExist(8));
        Assert.False(unit.IsTheBuffExist(7));
    }

    [Fact]
    public void DamageOverTimeIsDealtOnceASecond()
    {
        unit.AddBuff(Buff("DOTPct", 10, (int)DamageType.Real), false);
        field.Ticks(24);
        Assert.Equal(1000, unit.HP);
        field.Ticks(1);
        Assert.Equal(900, unit.HP);
        // Another layer doesn't restart the interval.
        unit.AddBuff(Buff("DOTPct", 10, (int)DamageType.Real), false);
        field.Ticks(25);
        Assert.Equal((700, 300), (unit.HP, giver.record.causeDamageTotal));
    }

    [Fact]
    public void NegativeBuffsDependOnWillAndCanBeWardedOff()
    {
        SingleBuff Curse(string effect = "ATKPct", double rate = 1, int id = 7)
        {
            var buff = Buff(effect, -0.5, id: id);
            (buff.tag, buff.attachRate) = (BuffTag.Negative, rate);
            return buff;
        }
        var draws = field.Battle.random!.Draws;
        giver.Will = 200;
        unit.AddBuff(Curse(rate: 0.5), false);
        Assert.True(unit.IsTheBuffExist(7));
        unit.AddBuff(Curse(rate: 0, id: 8), false);
        Assert.False(unit.IsTheBuffExist(8));
        Assert.Equal(draws + 2, field.Battle.random.Draws);

        unit.AddBuff(Buff("AddBuff", (int)BuffTag.Negative, id: 9), false);
        unit.AddBuff(Curse(id: 10), false);
        Assert.False(unit.IsTheBuffExist(10));
        unit.AddBuff(Curse(id: 10), true);
        Assert.True(unit.IsTheBuffExist(10));

        var house = field.Add(2, 10f, change: static data => data.unitType = UnitType.Building);
        house.AddBuff(Curse("Stun"), false);
        Assert.False(house.IsTheBuffExist(7));
    }

    [Fact]
    public void StunsAndTauntsHoldAUnitUntilTheyEnd()
    {
        unit.AddBuff(Buff("Stun", 1).For(0.4f), true);
        field.Ticks(1);
        Assert.Equal(UnitState.Stun, unit.currentState);
        unit.ChangeCurrentState(UnitState.Idle, -1, false);
        Assert.Equal(UnitState.Stun, unit.currentState);
        Assert.InRange(field.Until(() => unit.currentState == UnitState.Idle), 9, 12);

        unit.AddBuff(Buff("Taunt", 1), true);
        field.Ticks(1);
        Assert.Equal(giver, unit.targetUnit);
        giver.KillDirectly(unit, false, true, false);
        field.Ticks(2);
        Assert.False(unit.LockTarget);
    }

    [Fact]
    public void AnUnknownBuffIsReportedAndLeftOut()
    {
        field.Scripts.Remove("GetSingleBuffByIdAndUnit");
        unit.AddBuff(SingleBuff.Get(123, giver, 2, 1f, [1]), true);
        Assert.Empty(unit.buffManager.buffList);
    }
}
