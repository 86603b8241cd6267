namespace Quillmark.Game.Tests;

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
    public void CardsCostManaAndTime()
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
    public void TheBurstFillsWithShotsAndDrains()
    {
        field.Until(() => !field.Battle.IsBossComing);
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

    /// <summary>Nobody can strike a boss who still talks: as soon as he fights, a burst has the time again that it has lost.</summary>
    [Fact]
    public void ABurstIsNotSpentOnABossWhoTalks()
    {
        field.Until(() => !field.Battle.IsBossComing);
        (commander.canEnterBurst, commander.burstEnergyNeed, commander.BurstSecCost) = (true, 8, 4);
        commander.aa.specialBulletData = commander.aa.normalBulletData.Clone();
        commander.BurstEnergy = 8;
        field.Ticks(5);
        var before = commander.BurstEnergy;
        var boss = field.Battle.boss = field.Add(2);
        boss.prepareing = true;
        for (var tick = 0; tick < 75; tick++)
        {
            boss.prepareing = true;
            field.Ticks(1);
        }
        Assert.False(commander.inBurstMode);
        boss.prepareing = false;
        field.Ticks(1);
        Assert.True(commander.inBurstMode);
        Assert.Equal(before, commander.BurstEnergy, 0.5);
    }

    [Fact]
    public void OneTapStartsOnePressAndFortyAreEnough()
    {
        BattleInput.Source = static step => new BattleInput(step % 2 == 0, true, false, true, Vector3.Zero, false);
        field.Ticks(10);
        Assert.Equal(20, commander.shootCount);
        field.Ticks(14);
        Assert.Equal(40, commander.shootCount);
        BattleInput.Source = static _ => new BattleInput(false, false, true, false, Vector3.Zero, true);
        field.Ticks(1);
        Assert.False(commander.isPressing);
    }

    [Fact]
    public void AHeldButtonFiresLikeFastTaps()
    {
        BattleConst.maxShootTimes = 3;
        var shots = 0;
        commander.aa.events.On(Ev.Shoot, (_, _) => shots++);
        BattleInput.Source = static step => step % 6 == 0 ? new(true, true, true, true, Vector3.Zero, false) : default;
        field.Ticks(250);
        var tapped = shots;
        Assert.InRange(tapped, 28, 31);
        BattleInput.Source = static _ => default;
        field.Ticks(30);
        BattleInput.Source = static _ => new(false, false, false, true, Vector3.Zero, false);
        field.Ticks(250);
        Assert.InRange(shots - tapped, tapped - 1, tapped + 1);
    }

    /// <summary>
    /// However fast the gun fires by itself, calm taps are worth clearly more, and haste no less than they: at somebody, and a thumb's breadth beside him.
    /// </summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(2, 4)]
    [InlineData(2.7, 0)]
    [InlineData(3.5, 4)]
    [InlineData(7, 0)]
    public void PlayingPays(double rate, float beside)
    {
        const int held = 1, fast = 6, calm = 40;
        double DamageWith(int tapEvery)
        {
            var fresh = new TestField(BattleMode.WorldPVE);
            var gun = fresh.Battle.protagonist!;
            var enemy = fresh.Add(2, 12f, change: static data => data.hp = 1e9);
            (BattleConst.maxShootTimes, BattleConst.loadingTime) = (3, 0.7f);
            (gun.trigger4Have, gun.trigger4NeedTime) = (true, 0.4f);
            gun.trigger4Magic = new EquipTriggerData { id = 24000, value1 = rate };
            var place = enemy.position with { Z = enemy.position.Z + beside };
            BattleInput.Source = step => tapEvery > 0 && step % tapEvery == 0 ? new(tapEvery > held, tapEvery > held, false, true, place, false) : default;
            fresh.Ticks(750);
            return 1e9 - enemy.HP;
        }
        var resting = DamageWith(0);
        Assert.True(resting > 0);
        foreach (var tapEvery in (int[])[17, 20, 25, calm, 50, 150])
            Assert.True(DamageWith(tapEvery) is var tapping && tapping > resting * 1.15, $"{tapping} with a tap every {tapEvery} steps, {resting} without");
        foreach (var haste in (int[])[held, fast])
            Assert.InRange(DamageWith(haste) / DamageWith(calm), 0.98, 1.5);
    }

    /// <summary>The gun's magic and the burst count a shot for as many as are in it: who taps doesn't wait longer for them.</summary>
    [Fact]
    public void AHeavyShotCountsForMany()
    {
        var enemy = field.Add(2, 12f, change: static data => data.hp = 1e9);
        var trigger = new TriggerMagicData { triggerType = 5, triggerRate = 100 };
        (commander.aa.equipTriggers, commander.aa.triggers) = ([trigger], []);
        commander.aa.normalBulletData = new BulletData { bulletParticle = "shot", scale = 1f, speed = 50f };
        (commander.canEnterBurst, commander.burstEnergyNeed, commander.burstClickAdd) = (true, 1000, 3);
        (int, double) After(int shots, double weight)
        {
            (trigger.accCount, commander.burstEnergy) = (0, 0);
            for (var shot = 0; shot < shots; shot++)
                commander.aa.ShootAtPoint(enemy.position, weight);
            field.Until(() => field.Battle.bulletList.Count == 0);
            return (trigger.accCount, commander.BurstEnergy);
        }
        Assert.Equal((5, 15), After(5, 1));
        Assert.Equal((5, 15), After(2, 2.5));
    }

    [Fact]
    public void WhatWorksByItselfWaitsForItsTime()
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
    public void InOtherModesATapAimsOrADragWalks()
    {
        var hunt = new TestField(BattleMode.GuildHunt).Battle.protagonist!;
        var aim = new Vector3(1f, 0f, 2f);
        BattleInput.Source = _ => new BattleInput(true, true, false, true, aim, false);
        World.Frame();
        Assert.Equal((aim, aim, 0), (hunt.aa.fixAttackPos, hunt.fairyLeft!.fixAttackPos, hunt.shootCount));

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
    public void OnTheGuildsHuntTheAimGoesWithABeast()
    {
        var hunt = new TestField(BattleMode.GuildHunt);
        var (gun, beast) = (hunt.Battle.protagonist!.aa, hunt.Add(2));
        hunt.Battle.huntMonsterList.Add(beast);
        BattleInput.Source = _ => new BattleInput(true, true, false, true, beast.position + Vector3.UnitX, false);
        hunt.Ticks(1);
        BattleInput.Source = static _ => default;
        beast.transform.position += Vector3.UnitZ * 4f;
        hunt.Ticks(1);
        Assert.Equal((1, beast.position), (gun.forceFixAttackType, gun.fixAttackPos));
        // Another one between them isn't in the way, but a shot that leaps on finds him.
        var (other, struck) = (hunt.Add(2), new List<BattleUnit>());
        other.transform.position = (gun.theUnit.position + beast.position) / 2f;
        foreach (var unit in new[] { other, beast })
            unit.events.On(Ev.AfterSufferDamage, (_, _, _) => struck.Add(unit));
        gun.ShootAtPoint(default);
        hunt.Ticks(60);
        Assert.Equal((beast, true), (struck[0], struck.Contains(other)));
        beast.KillDirectly(beast, false, true, false);
        hunt.Ticks(5);
        Assert.Equal(0, gun.forceFixAttackType);
    }

    [Fact]
    public void GunsFireInTheirRhythm()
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
    public void AFlawedScriptEndsItsEffectOnly()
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
    public void CannonsStrikeInTheirTime(int id, int tick)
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
