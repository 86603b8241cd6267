namespace Quillmark.Battle.Tests;

public class CommanderTests
{
    readonly TestField field = new(BattleMode.WorldPVE);
    readonly Protagonist commander;

    public CommanderTests()
    {
        commander = field.Battle.protagonist!;
        foreach (var gun in (AutoAttack?[])[commander.aa, commander.fairyLeft, commander.fairyRight, commander.fairyLeft2,
            commander.fairyRight2])
            gun?.SetStopAutoAttack();
        BattleInput.Source = static _ => default;
        commander.shootTimes.Clear();
        (commander.mana, commander.maxMana, commander.manaRecoverSpd) = (50, 100, 0);
    }

    Card GiveCard(int place = 0)
    {
        var card = new Card { id = 99999, instId = 5, cost = 20, cd = 2f, master = commander, slotIndex = place };
        commander.magicCards = [.. Enumerable.Repeat<Card?>(null, place), card];
        return card;
    }

    [Fact]
    public void CardsCostManaAndHaveACooldown()
    {
        var told = new List<int>();
        field.Scripts["Network.SendTreasureUse"] = (int instId, double cost, float cd) => told.Add(instId);
        var card = GiveCard(1);
        commander.UseMagic(0, Vector3.Zero);
        commander.UseMagic(7, Vector3.Zero);
        field.Ticks(52);
        commander.UseMagic(1, Vector3.Zero);
        commander.UseMagic(1, Vector3.Zero);
        Assert.Equal((30, 1), (commander.mana, card.useRecord.Count));
        Assert.Equal([5], told);

        commander.ReduceCD(card, card, true, 1);
        commander.mana = 19;
        commander.UseMagic(1, Vector3.Zero);
        Assert.Equal(19, commander.mana);
    }

    [Fact]
    public void ShotsFillTheBurstWhichThenDrains()
    {
        (commander.canEnterBurst, commander.burstEnergyNeed, commander.BurstSecCost) = (true, 8, 4);
        (commander.burstClickAdd, commander.energyGain) = (3, 0.5);
        commander.aa.specialBulletData = commander.aa.normalBulletData.Clone();
        commander.burstEnergy = 0;
        commander.Shoot(Vector3.Zero);
        Assert.Equal((4, false), (commander.BurstEnergy, commander.inBurstMode));
        commander.Shoot(Vector3.Zero);
        Assert.Equal((8, true, true), (commander.BurstEnergy, commander.inBurstMode, commander.aa.useSpecial));
        var size = 0f;
        Assert.InRange(field.Until(() =>
        {
            size = Math.Max(size, commander.Transform.LocalScale.X);
            return !commander.inBurstMode;
        }), 49, 52);
        Assert.Equal(2f, size, 0.01f);
        Assert.False(commander.aa.useSpecial);
    }

    [Fact]
    public void TheGunFiresAtMostFortyShotsASecond()
    {
        var heard = 0;
        commander.events.On(Ev.Tap, _ => heard++);
        BattleInput.Source = static step => new BattleInput(step % 2 == 0, true, false, true, Vector3.Zero, false);
        field.Ticks(10);
        Assert.Equal(20, commander.shootCount);
        field.Ticks(14);
        // The event is raised for each tap, even if the gun has no shot left.
        Assert.Equal((40, 24), (commander.shootCount, heard));
        BattleInput.Source = static _ => new BattleInput(false, false, true, false, Vector3.Zero, true);
        field.Ticks(1);
        Assert.False(commander.isPressing);
    }

    /// <summary>A finger that stays down fires once. The shot flies to the ground under it, and hits the first enemy in its way.</summary>
    [Fact]
    public void ATapFiresOneShotAtItsPoint()
    {
        var (shots, struck) = (new List<Vector3>(), new List<BattleUnit>());
        commander.aa.events.On(Ev.Shoot, (point, _) => shots.Add(point));
        var (near, far) = (field.Add(2), field.Add(2));
        var way = new Vector3(-6f, 0f, 0f);
        (near.transform.position, far.transform.position) = (commander.theUnit.position + way * 2f, commander.theUnit.position + way * 3f);
        foreach (var unit in new[] { near, far })
            unit.events.On(Ev.AfterSufferDamage, (_, _, _) => struck.Add(unit));
        var beside = far.position + Vector3.UnitZ * 0.3f;
        BattleInput.Source = _ => new(shots.Count == 0, shots.Count == 0, false, true, beside, false);
        field.Ticks(50);
        Assert.Equal([beside], shots);
        Assert.Equal(near, struck[0]);
    }

    [Fact]
    public void PassiveCardsStartAtTheirInterval()
    {
        var started = new List<int>();
        field.Scripts["IsSkillNeedHotFix"] = (int kind, int id) =>
        {
            started.Add(id);
            return false;
        };
        var card = GiveCard();
        card.passiveCard = new PassiveCard { id = 55, cd = 0.5f, master = commander };
        field.Ticks(120);
        // 2 s until the card is ready, then every half second.
        Assert.InRange(started.Count(static id => id == 55), 5, 6);
        commander.SealMagicCard(0, 1);
        started.Clear();

        commander.trigger4Magic = new EquipTriggerData { id = 24000 };
        (commander.trigger4Have, commander.trigger4NeedTime) = (true, 1f);
        commander.Shoot(Vector3.Zero);
        Assert.Equal(25, field.Until(() => commander.trigger4Enable));
        Assert.Equal([24000], started);
        commander.Shoot(Vector3.Zero);
        Assert.False(commander.trigger4Enable);
    }

    [Fact]
    public void TapsAimInHuntsAndDragsWalkInTheTower()
    {
        var hunt = new TestField(BattleMode.GuildHunt).Battle.protagonist!;
        var aim = new Vector3(1f, 0f, 2f);
        BattleInput.Source = _ => new BattleInput(true, true, false, true, aim, false);
        World.Frame();
        BattleInput.Source = static _ => default;
        for (var i = 0; i < 50; i++)
            World.Frame();
        Assert.Equal((1, aim, aim, 0), (hunt.aa.forceFixAttackType, hunt.aa.fixAttackPos, hunt.fairyLeft!.fixAttackPos, hunt.shootCount));

        var climber = new TestField(BattleMode.ClimbTower).Battle.protagonist!;
        var from = climber.theUnit.position;
        BattleInput.Source = _ => new BattleInput(false, false, false, true, from - Vector3.UnitX * 100f, false);
        World.Frame();
        Assert.Equal(from.X - 1.2f, climber.theUnit.position.X, 0.001f);
        for (var i = 0; i < 50; i++)
            World.Frame();
        Assert.Equal(climber.moveRange.X, climber.theUnit.position.X);
    }

    [Fact]
    public void AGunFiresAtItsAttackSpeed()
    {
        var shots = 0;
        commander.aa.events.On(Ev.Shoot, (_, _) => shots++);
        commander.aa.theUnit.baseVerySpeed = 0;
        commander.aa.SetStartAutoAttack(1f, false);
        field.Ticks(76);
        Assert.Equal(4, shots);
        commander.aa.autoAttackSpeedMultiper = 1f;
        field.Ticks(26);
        Assert.Equal(6, shots);
    }

    [Fact]
    public void ASkillWhoseEffectIsMissingIsNeverUsed()
    {
        var unit = field.Add(1);
        unit.events.On(Ev.TimeUpdate, static () => { });
        Assert.Null(SkillEffect.Create(new SkillData { id = 4, effectID = 987654, args = [] }, unit));
        unit.AddSkill(new SkillData { id = 4, effectID = 987654, args = [], cd = 1 });
        field.Ticks(50);
        Assert.True(unit.IsSkillExist(987654));
        Assert.Equal(-1f, unit.skills[0].IsCanUseSkill());
    }

    [Theory]
    [InlineData(11, 25)]
    [InlineData(12, 8)]
    [InlineData(13, 25)]
    [InlineData(14, 27)]
    [InlineData(15, 0)]
    public void CannonsHitAfterTheirDelay(int id, int tick)
    {
        field.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int buff, BattleUnit? source) =>
            TestField.Buff(buff, source!, buff == 2001 ? "Stun" : "ATKPct", 1);
        var enemy = field.Add(2, 10f);
        var boss = field.Battle.boss = field.Add(2, 12f, 1f);
        commander.cannon = new Cannon { id = id, master = commander, args = [10, 200, 3, 0, 0, 0], markerRadius = 5 };
        commander.theUnit.MagicPower = commander.theUnit.baseMagicPower = 50;
        commander.UseCannon(Vector3.Zero);
        commander.UseCannon(Vector3.Zero);
        Assert.Equal(tick, field.Until(() => boss.HP < 1000));
        // A tenth of its life and twice the commander's power.
        Assert.Equal(800, boss.HP, 3);
        Assert.Equal(id != 12, enemy.deathTrigger || enemy.IsDead);
        if (id == 14)
        {
            Assert.Equal(51, field.Until(() => field.Battle.smEffectList.Count == 0) - 1);
            Assert.Equal(400, boss.HP, 3);
        }
    }
}
