namespace Quillmark.Battle.Tests;

public class UnitTests
{
    readonly TestField field = new();

    [Fact]
    public void AnAttackHitsOnceAtTheEndOfItsSwing()
    {
        var target = field.Add(2, 1.5f);
        var attacker = field.Add(1, ai: new HeroBattleAI());
        var hits = new List<int>();
        var tick = 0;
        attacker.events.On(Ev.AfterAttack, () => hits.Add(tick));
        field.Until(() => attacker.startAttacked);
        for (tick = 1; tick < 60; tick++)
            field.Ticks(1);
        // Each cycle has 25 ticks, and one more that starts it.
        Assert.Equal([13, 39], hits);
        Assert.Equal(800, target.HP);
    }

    [Fact]
    public void AUnitWithoutStrengthWalksToItsTargetAndStandsThereWithoutStriking()
    {
        var target = field.Add(2, 5f);
        var egg = field.Add(1, change: static data => data.atk = 0, ai: new HeroBattleAI());
        field.Ticks(100);
        Assert.True(egg.IsTargetInAttackRange(target));
        Assert.Equal(UnitState.Idle, egg.currentState);
        Assert.Equal(1000, target.HP);
    }

    [Fact]
    public void UnitsWalkToTheirTargetAndFaceIt()
    {
        var target = field.Add(2, 10f);
        var attacker = field.Add(1, ai: new HeroBattleAI());
        var ticks = field.Until(() => attacker.currentState == UnitState.Attack);
        // 8 units at 5 a second.
        Assert.InRange(ticks, 38, 44);
        Assert.Equal(target, attacker.targetUnit);
        Assert.True(attacker.transform.forward.X > 0.99f);
    }

    [Fact]
    public void AUnitCanTurnRoundFromAnyDirection()
    {
        var unit = field.Add(1);
        for (var degrees = 0; degrees < 360; degrees++)
        {
            var way = Space.Rotate(Space.AngleAxis(degrees, Vector3.UnitY), Vector3.UnitZ);
            unit.transform.forward = way;
            unit.TargetForward = -way;
            field.Ticks(12);
            Assert.True(Space.Angle(unit.transform.forward, way) > 179f, $"from {degrees} degrees");
        }
    }

    [Fact]
    public void HealersHealAlliesBeforeTheyAttack()
    {
        var healer = field.Add(1, ai: new HeroBattleAI());
        healer.events.On(Ev.YiSha, static _ => true);
        var friend = field.Add(1, 1.5f);
        var enemy = field.Add(2, 1.5f, 1.5f);
        friend.HP = 950;
        field.Until(() => friend.HP > 950);
        field.Until(() => enemy.HP < 1000);
        Assert.Equal(1000, friend.HP);
    }

    [Fact]
    public void HealersDontHealBeyondALoweredMaximum()
    {
        var healer = field.Add(1, ai: new HeroBattleAI());
        healer.events.On(Ev.YiSha, static _ => true);
        healer.events.On(Ev.HPNum, static _ => -200);
        var enemy = field.Add(2, 1.5f);
        field.Until(() => enemy.HP < 1000);
        Assert.Equal((800, 800), (healer.HP, healer.MaxHP));
    }

    [Fact]
    public void AnArcherCanFightHandToHandOrLetASkillAttack()
    {
        var archer = field.Add(1, ai: new HeroBattleAI(),
            change: static data => (data.attacktype, data.attackRange) = (AttackType.Ranged, 10f));
        var enemy = field.Add(2, 1.4f);
        (archer.overrideAttackType, archer.overrideAttackRange) = (AttackType.Melee, 2f);
        field.Until(() => archer.hasAttacked);
        Assert.Equal((AttackType.Melee, 900), (archer.nowAttackType, enemy.HP));

        var strikes = 0;
        archer.events.On(Ev.AttackReplace, static _ => true);
        archer.events.On(Ev.AfterAttack, () => strikes++);
        field.Until(() => strikes == 2);
        Assert.Equal(900, enemy.HP);
    }

    [Fact]
    public void FearMakesUnitsRunAndConfusionMakesThemHitAllies()
    {
        var unit = field.Add(1, ai: new HeroBattleAI());
        var (enemy, friend) = (field.Add(2, 3f), field.Add(1, 1f, 1f));
        unit.AddBuff(TestField.Buff(1, enemy, "Fear", 1).For(1f), true);
        field.Ticks(20);
        // It runs against the direction in which it looked.
        Assert.True(unit.position.Z < -3f);
        unit.AddBuff(TestField.Buff(2, enemy, "Confuse", 1).For(3f), true);
        field.Until(() => friend.HP < 1000);
        field.Until(() => enemy.HP < 1000);
        Assert.False(unit.IsConfuse);
    }

    [Fact]
    public void HeroesAtTheWallGoBackToTheirPost()
    {
        var hero = field.Add(1, 5f, ai: new NormalHeroAI());
        hero.MoveDirectly(new Vector3(-5f, 0f, 0f));
        field.Ticks(10);
        Assert.Equal(0f, hero.position.X);
        field.Until(() => hero.needGoBack);
        field.Until(() => !hero.needGoBack);
        Assert.InRange(hero.position.X, 3.9f, 5.1f);
    }

    /// <summary>
    /// After a throw on the way, as bosses of some lands do it, the walking animation has to go on; but nobody walks on the spot.
    /// </summary>
    [Fact]
    public void TheWalkingAnimationGoesOnAfterAThrowUntilTheUnitIsHeld()
    {
        field.Add(1, 30f);
        var unit = field.Add(2, -30f, ai: new HeroBattleAI());
        field.Until(() => unit.currentState == UnitState.Move);
        unit.CrossFadeAnimator(BattleConst.AnimAtorParamName.Attack, 0f, -1, 0f);
        field.Ticks(60);
        Assert.Equal((UnitState.Move, BattleConst.AnimAtorParamName.Move), (unit.currentState, unit.anim!.State));
        unit.baseMoveSpeed = 0f;
        field.Ticks(60);
        Assert.Equal((UnitState.Move, BattleConst.AnimAtorParamName.Idle), (unit.currentState, unit.anim.State));
    }

    [Fact]
    public void AUnitKilledInTheAirLiesOnTheGround()
    {
        var unit = field.Add(2, change: static data => (data.canRebornTimes, data.deathShowGrave, data.deathStay) = (1, true, true));
        unit.SetHitFlyByTime(4f);
        field.Ticks(20);
        unit.KillDirectly(field.Add(1, 20f), false, true, false);
        field.Until(() => unit.grave != null);
        Assert.Equal(unit.groundY, unit.grave!.Transform.Position.Y);
        // A revived unit gets up there, too.
        field.Battle.RebornTheUnit(unit, unit, true, 1);
        field.Ticks(10);
        Assert.Equal(unit.groundY, unit.position.Y, 1);
    }

    [Fact]
    public void PushedAndThrownUnitsAreStunnedUntilTheyLand()
    {
        var unit = field.Add(2);
        unit.SetExternalForce(Vector3.UnitX, 4f, 0.5f);
        unit.SetHitFlyByTime(0.8f);
        Assert.Equal((UnitState.Stun, 12f), (unit.currentState, unit.hitFlySpeed));
        field.Ticks(1);
        Assert.Equal(0.1f + 0.48f, unit.position.Y, 0.001f);
        Assert.InRange(field.Until(() => unit.currentState == UnitState.Idle), 20, 23);
        Assert.Equal(0.1f, unit.position.Y);
        Assert.Equal(4f, unit.position.X, 0.25f);

        unit.events.On(Ev.BKB, static _ => true);
        unit.RefreshData();
        unit.SetExternalForce(Vector3.UnitX, 4f, 0.5f);
        Assert.Equal((UnitState.Idle, Vector3.Zero), (unit.currentState, unit.externalForce));
    }

    /// <summary>When a boss splits, the next boss may just have been thrown into the air, and nothing else would bring him down.</summary>
    [Fact]
    public void AThrownUnitThatBecomesTheBossComesDown()
    {
        var unit = field.Add(2);
        unit.SetHitFlyByTime(1f);
        field.Ticks(5);
        field.Battle.ReplaceBoss(unit);
        field.Ticks(2);
        Assert.Equal((UnitState.Idle, 0.1f), (unit.currentState, unit.position.Y));
    }

    [Fact]
    public void AUnitThrownVeryHighIsDrawnInSight()
    {
        var unit = field.Add(2);
        unit.SetHitFlyByTime(4f);
        var (highest, shown) = (0f, 0f);
        for (; unit.currentState == UnitState.Stun; field.Ticks(1))
            (highest, shown) = (MathF.Max(highest, unit.position.Y), MathF.Max(shown, unit.ShownLift));
        Assert.InRange(highest, 55f, 65f);
        Assert.InRange(shown, 5f, 9f);
    }

    [Fact]
    public void TwoUnitsOnOneSpotMoveApart()
    {
        var (one, other) = (field.Add(1), field.Add(1));
        var bird = field.Add(1);
        bird.canFly = true;
        field.Ticks(1);
        Assert.Equal(0.4f, one.position.Z, 0.0001f);
        Assert.Equal((-one.position.Z, 0f), (other.position.Z, bird.position.Z));
    }

    [Fact]
    public void ADeadUnitIsRemovedWhenItsBodyVanishes()
    {
        var unit = field.Add(2);
        unit.KillDirectly(field.Add(1, 5f), false, true, false);
        field.Ticks(1);
        Assert.Equal(UnitState.Dead, unit.currentState);
        Assert.InRange(field.Until(() => unit.gameObject == null), 37, 40);
        Assert.DoesNotContain(unit, field.Battle.allUnitList);
    }

    [Fact]
    public void ADeadUnitWhoseBodyStaysCanReviveOnce()
    {
        var unit = field.Add(2, change: static data => (data.deathStay, data.canRebornTimes) = (true, 1));
        var healer = field.Add(2, 5f);
        var skill = false;
        unit.events.On(Ev.Reborn, () => skill = true);
        for (var life = 0; life < 2; life++)
        {
            unit.KillDirectly(healer, false, true, false);
            field.Until(() => field.Battle.deadUnitList.Contains(unit));
            field.Battle.AddToRebornUnit(unit, healer, 300, null);
            field.Ticks(1);
            Assert.Equal(life == 0, field.Battle.unitList.Contains(unit));
        }
        Assert.True(skill);
        Assert.Equal(1, unit.rebornedTimes);
    }

    [Fact]
    public void AGhostSurvivesHitsAndDiesWhenItsTimeIsOver()
    {
        var (unit, enemy) = (field.Add(2, change: static data => data.canRebornTimes = 1), field.Add(1, 5f));
        BattleCore.HandlePackage(unit, new DamagePackage(enemy) { damageNum = 5000 });
        Assert.True(unit.EnterGhostState(0.4f));
        BattleCore.HandlePackage(unit, new DamagePackage(enemy) { damageNum = 50 });
        Assert.Equal((-50, false), (unit.HP, unit.deathTrigger));
        Assert.InRange(field.Until(() => unit.IsDead), 9, 12);
        Assert.Contains(unit, unit.record.beKilledList);
    }

    /// <summary>Neither the ghost state nor the new body after a revival may show a hidden unit.</summary>
    [Fact]
    public void AHiddenUnitStaysHiddenAsAGhostAndAfterARevival()
    {
        var bodies = Enumerable.Range(0, 20).Select(static _ => BattlePool.Take("body")).ToList();
        foreach (var body in bodies)
            body.Add<FigureRenderer>();
        bodies.ForEach(BattlePool.Return);
        var unit = field.Add(2, change: static data => (data.canRebornTimes, data.deathStay) = (1, true));
        unit.events.On(Ev.Sneak, static () => true);
        float Seen() => unit.modelPoints!.Figure!.Properties.Get(ShaderManager.ColorID)!.Value.W;
        field.Ticks(1);
        var hidden = Seen();
        Assert.True(unit.EnterGhostState(0.4f));
        field.Until(() => !unit.GhostState);
        Assert.Equal((true, hidden), (hidden < 0.5f, Seen()));

        unit.KillDirectly(unit, false, true, false);
        field.Until(() => field.Battle.deadUnitList.Contains(unit));
        field.Battle.RebornTheUnit(unit, unit, true, 1);
        Assert.Equal(hidden, Seen());
    }

    [Fact]
    public void AWallCanReviveOnce()
    {
        var battle = field.Battle;
        (battle.wall, battle.canWallRebornOnce) = (field.Add(1), true);
        var enemy = field.Add(2, 5f);
        battle.wall.RemoveHP(2000, enemy);
        Assert.Equal((1000, false), (battle.wall.HP, battle.wall.deathTrigger));
        battle.wall.RemoveHP(2000, enemy);
        Assert.True(battle.wall.deathTrigger);
    }

    [Fact]
    public void InstantKillsSpareUnitsThatCantBeControlled()
    {
        var (unit, enemy) = (field.Add(2, change: static data => data.gold = 5), field.Add(1, 5f));
        unit.events.On(Ev.BKB, static _ => true);
        unit.RefreshData();
        Assert.False(unit.KillDirectly(enemy, true, false, true));
        Assert.Equal(5, unit.goldNum);
        Assert.True(unit.KillDirectly(enemy, true, true, true));
        Assert.False(unit.KillDirectly(enemy, false, true, false));
        Assert.Equal(0, unit.goldNum);
    }

    [Fact]
    public void AHandlerCantPreventAnInstantKill()
    {
        var (unit, enemy, seen) =
            (field.Add(2, change: static data => (data.canRebornTimes, data.deathStay) = (1, true)), field.Add(1, 5f), 0.0);
        unit.events.On(Ev.BeKill, (victim, _) =>
        {
            seen = victim.HP;
            victim.EnterGhostState(5f);
        });
        Assert.True(unit.KillDirectly(enemy, false, false, false));
        field.Ticks(1);
        Assert.Equal((1000, true), (seen, unit.IsDead));
    }

    [Fact]
    public void ATickWithoutChangesAllocatesAlmostNothing()
    {
        for (var i = 0; i < 10; i++)
        {
            var unit = field.Add(i % 2 + 1, i * 2f - 10f, i % 3 * 3f);
            unit.AddBuff(TestField.Buff(7, unit, "ATKPct", 0.1), true);
        }
        // The first frames create what is made on first use, and let the compiler finish.
        GameData.battleSpeed = 4000;
        field.Ticks(2);
        GameData.battleSpeed = 200;
        var before = GC.GetAllocatedBytesForCurrentThread();
        field.Ticks(1);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 2000);
    }
}
