namespace Quillmark.Battle.Tests;

/// <summary>Tests the rules of the lands, with the shipped tables.</summary>
public class LandTests(ShippedRows rows) : IClassFixture<ShippedRows>
{
    const int Door = 4001;
    const int Spoons = 4002;
    const int BurningGlass = 4003;
    const int Wave = 4004;
    const int Snowball = 4005;
    const int Coffin = 4008;
    const int Caps = 4009;
    const int Wedding = 4010;
    const int Sheep = 4012;
    const int Causeway = 4014;
    const int Lamps = 4015;
    const int Hedge = 4018;
    const int Feud = 4019, WarGod = 3119;
    const int Ram = 4020;
    const int Feast = 4030;
    const int Isles = 4040;
    const int Thickets = 4050;
    const int Crown = 4070;

    /// <summary>Units' blows don't hurt a land's thing, the player's shots break it, and after a while there is a new one.</summary>
    [Theory]
    [InlineData(Sheep)]
    public void OnlyThePlayersShotsBreakALandsThing(int id)
    {
        var (field, commander, land) = Settle(id);
        var thing = land.Thing!;
        var blow = new DamagePackage(field.Add(1), 1e6, DamageType.Real);
        foreach (var unit in field.Battle.GetInRangesUnit(commander.wall, 1000f, true, true, true))
            BattleCore.HandlePackage(unit, blow);
        field.Ticks(5);
        Assert.Equal(thing, land.Thing);

        for (var shot = 0; land.Thing == thing && shot < 60; shot++)
        {
            commander.Tap(thing.position);
            field.Ticks(8);
        }
        Assert.True(thing.IsDead);
        field.Until(() => land.Thing != null && land.Thing != thing);
    }

    /// <summary>The door hurts an enemy on whom it falls, less one over whom it flies home, and none aside.</summary>
    [Fact]
    public void ADoorFallsWhereItIsTappedAndFliesHome()
    {
        var (field, commander, land) = Settle(Door);
        BattleUnit Stand(float ahead, float aside) => Come(field, land.Thing!.position + new Vector3(ahead, 0f, aside));
        field.Until(() => land.Thing!.position.X < 0f);
        var (beneath, behind, aside) = (Stand(-1f, 0f), Stand(7f, -1f), Stand(0f, 12f));
        Assert.True(land.IsRobbed && land.IsRipe == false);
        commander.Tap(land.Thing!.position);
        field.Until(() => !land.IsRobbed);
        Assert.True(beneath.HP < behind.HP && behind.HP < 1000, $"{beneath.HP}, {behind.HP}");
        Assert.Equal(1000, aside.HP);
    }

    /// <summary>A tap on the door with no enemy beneath it only makes the wolves run.</summary>
    [Fact]
    public void ADoorWithoutAnEnemyBeneathItDoesNotFall()
    {
        var (field, commander, land) = Settle(Door);
        float Way(int ticks)
        {
            var from = land.Thing!.position.X;
            field.Ticks(ticks);
            return from - land.Thing!.position.X;
        }
        field.Until(() => land.Thing!.position.X < 13f);
        var usual = Way(25);
        commander.Tap(land.Thing!.position);
        field.Ticks(60);
        Assert.True(land.IsRobbed);
        Assert.InRange(Way(25), usual * 1.5f, usual * 3f);
    }

    /// <summary>A tap that comes a little early counts: the door falls as soon as an enemy is beneath it.</summary>
    [Fact]
    public void AnEarlyTapDropsTheDoorWhenAnEnemyIsBeneathIt()
    {
        var (field, commander, land) = Settle(Door);
        field.Until(() => land.Thing!.position.X < 0f);
        commander.Tap(land.Thing!.position);
        field.Ticks(30);
        Assert.True(land.IsRobbed);
        var late = Come(field, land.Thing!.position);
        field.Ticks(10);
        Assert.True(late.HP < 1000);
    }

    /// <summary>With the door at the wolves' goal, the enemies run for the open gate until the player frees the door.</summary>
    [Fact]
    public void EnemiesRunForTheGateWhileTheDoorIsStolen()
    {
        const int Assault = 4;
        var (field, commander, land) = Settle(Door);
        var guest = field.Add(2, change: static data => (data.hp, data.atk, data.movespeed) = (1e9, 0, 0));
        field.Until(() => guest.IsTheBuffExist(Assault));
        var open = new LandNews("gateOpen", IsDanger: true, IsPassing: true);
        Assert.True(land.IsSo(open));
        for (var tap = 0; land.IsRobbed && tap < 20; tap++)
        {
            commander.Tap(land.Thing!.position);
            field.Ticks(12);
        }
        Assert.False(land.IsRobbed || land.IsSo(open));
        field.Until(() => !guest.IsTheBuffExist(Assault));
    }

    /// <summary>Behind the door a boss suffers little, until the player shoots it out of his hands and onto his feet.</summary>
    [Fact]
    public void ABossSuffersLittleBehindTheDoorUntilItIsShotAway()
    {
        var (field, commander, land) = Settle(Door);
        var boss = field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => data.radius = 2);
        double Suffered()
        {
            var before = boss.HP;
            BattleCore.HandlePackage(boss, new DamagePackage(field.Battle.protagonist!.theUnit, 100, DamageType.Magic));
            return before - boss.HP;
        }
        var open = Suffered();
        field.Until(() => land.Thing!.armyID != Door);
        Assert.InRange(Suffered(), 0, open / 2);
        var whole = boss.HP;
        for (var tap = 0; land.Thing?.armyID != Door && tap < 20; tap++)
        {
            commander.Tap(land.Thing!.position);
            field.Ticks(12);
        }
        Assert.True(boss.HP < whole * 0.95);
    }

    /// <summary>A card counts as one of the taps that free the door from a boss; the others have to be the player's own.</summary>
    [Fact]
    public void ACardCountsAsOneOfTheTapsThatFreeTheDoor()
    {
        const int lightning = 4;
        var (field, commander, land) = Settle(Door);
        var boss = field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => data.radius = 2);
        field.Until(() => land.Thing!.armyID != Door);
        var card = rows.Card(lightning).Clone();
        card.master = commander;
        field.Battle.UseMagic(card, boss.position);
        field.Ticks(12);
        Assert.NotEqual(Door, land.Thing!.armyID);
        for (var tap = 0; tap < 2; tap++)
        {
            commander.Tap(land.Thing!.position);
            field.Ticks(12);
        }
        Assert.Equal(Door, land.Thing!.armyID);
    }

    /// <summary>A boss who comes during a theft has the door soon, however slow the thieves were.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(8)]
    public void ThievesRunWithTheDoorToTheirBoss(int stage)
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage);
        var land = commander.wall.GetUnitSkill<UnitSkill4001>()!;
        (field.Battle.boss, field.Battle.summonTrigger) = (null, false);
        field.Until(() => land.IsCarried);
        field.Battle.boss = Come(field, new Vector3(-12f, 0f, 0f), static data => data.movespeed = 0);
        Assert.InRange(field.Until(() => !land.IsCarried), 1, 3 * 25);
        Assert.False(land.IsGateOpen);
    }

    /// <summary>A boss drops the door after a while. If the player does nothing at all, imps come in: no stage wins itself.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ImpsComeInIfThePlayerLeavesTheDoorToTheBoss(bool isDisturbed)
    {
        const int imp = 1013;
        var (field, commander, land) = Settle(Door);
        field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => data.radius = 2);
        field.Until(() => land.Thing!.armyID != Door);
        if (isDisturbed)
            commander.Tap(new Vector3(0f, 0f, 14f));
        field.Ticks(17 * 25);
        Assert.Equal(isDisturbed, land.Thing?.armyID is null or Door);
        Assert.Equal(isDisturbed, !field.Battle.unitList.Exists(static unit => unit.armyID == imp));
    }

    /// <summary>One tap is enough, both for a door that slides away fast and for one that has just been stolen.</summary>
    [Theory]
    [InlineData(14f)]
    [InlineData(4f)]
    public void OneTapBringsAnOiledDoorHome(float from)
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 6);
        var land = commander.wall.GetUnitSkill<UnitSkill4001>()!;
        field.Until(() => land.IsCarried && land.Thing!.position.X < from);
        commander.Tap(land.Thing!.position);
        Assert.InRange(field.Until(() => !land.IsCarried), 5, 60);
        field.Until(() => !land.IsRobbed);
    }

    /// <summary>A tap counts even while the boss still slides from the one before.</summary>
    [Fact]
    public void ThreeQuickTapsMakeABossOnOilLoseTheDoor()
    {
        const int slick = 3308;
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 6);
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => (data.id, data.radius) = (slick, 2));
        field.Until(() => land.Thing is { } held && held.armyID != Door && land.Aim != null);
        var held = land.Thing!.armyID;
        for (var tap = 0; tap < 3; tap++)
        {
            Assert.Equal(held, land.Thing!.armyID);
            commander.Tap(land.Thing.position);
            field.Ticks(4);
        }
        field.Ticks(20);
        Assert.NotEqual(held, land.Thing?.armyID);
    }

    /// <summary>The player counts along with the boss, so his number is shown again right after the words of a skill.</summary>
    [Fact]
    public void ASkillDoesNotInterruptABossWhoCounts()
    {
        const int sergeant = 3310, stamp = 2001;
        var (field, _) = FieldOf(rows, Door, progressNeed: 1e9, stage: 9);
        var hud = new ModesRulesTests.SpokenLines();
        BattleUIManager.Instance = hud;
        var boss = Come(field, new Vector3(-8f, 0f, 0f), static data => (data.id, data.radius) = (sergeant, 2));
        field.Battle.boss = boss;
        field.Until(() => hud.Lines.Count > 0);
        boss.ConjureSkillMandatory(SkillEffect.Create(new SkillData { id = stamp, effectID = stamp, args = [8, 120] }, boss)!);
        Assert.Equal([hud.Lines[0], hud.Lines[0]], hud.Lines);
    }

    /// <summary>The chain can be pulled anywhere from the door (0) to the gate (1), but the boss holds on to the door itself.</summary>
    [Theory]
    [InlineData(0f, false)]
    [InlineData(0.1f, true)]
    [InlineData(0.5f, true)]
    [InlineData(1f, true)]
    public void PullingTheChainBringsTheDoorBack(float share, bool comesHome)
    {
        const int oak = 3102;
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 4);
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Battle.boss = Come(field, new Vector3(-8f, 0f, 3f), static data => (data.id, data.radius) = (oak, 2));
        field.Until(() => land.Thing is { } held && held.armyID != Door && land.Aim != null);
        var (held, finger) = (land.Thing!.armyID, Vector3.Lerp(land.Thing.position, new Vector3(15f, 0f, -3.4f), share));
        for (var tap = 0; tap < 6; tap++)
        {
            commander.Tap(finger);
            field.Ticks(6);
        }
        Assert.Equal(comesHome, land.Thing?.armyID != held);
    }

    /// <summary>A boss who is found in its thicket is stunned in a snare; otherwise it leaps from there at the wall.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheBossIsCaughtInTheThicketWhereItsTracksEnd(bool isFound)
    {
        var (field, commander, land) = Settle(Thickets);
        var prey = field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => data.hp = 1e6);
        field.Until(() => land.Aim != null);
        var whole = commander.wall.HP;
        commander.Tap(isFound ? land.Aim!.Value : prey.position + new Vector3(12f, 0f, 0f));
        field.Until(() => land.Aim == null);
        field.Ticks(2);
        Assert.Equal((isFound, !isFound), (prey.IsStun, commander.wall.HP < whole));
        // The boss must be on the ground, not up at the gun: a stun in the air never ends.
        Assert.InRange(prey.position.Y, 0f, prey.groundY);
    }

    /// <summary>A tap just before the boss arrives counts. On a wrong thicket, it tells the player that the boss isn't there.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATapJustBeforeTheBossReachesItsThicketCounts(bool isRight)
    {
        var (field, commander, land) = Settle(Thickets);
        var prey = field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => data.hp = 1e6);
        field.Until(() => land.News?.Text == "preySneaks");
        // By now the boss faces the thicket to which it sneaks.
        field.Ticks(3);
        var thickets = land.Targets.ToList();
        BattleUnit? near = null;
        field.Until(() => (near = thickets.Find(thicket => Space.Length(thicket.position - prey.position) is > 2f and < 5f
            && Space.Dot(prey.transform.forward, thicket.position - prey.position) > 0f)) != null);
        Assert.Null(land.Aim);
        commander.Tap((isRight ? near! : thickets.Find(thicket => thicket != near)!).position);
        field.Ticks(25);
        Assert.Equal((isRight, !isRight), (prey.IsStun, land.News?.Text == "preyElsewhere"));
    }

    /// <summary>A tap on the boss puts it to flight at once, unless a card is about to hit: the boss mustn't escape from cards.</summary>
    [Theory]
    [InlineData(false, false, 120, 400)]
    [InlineData(true, false, 40, 119)]
    [InlineData(true, true, 70, 149)]
    public void ATapPutsTheHuntedBossToFlight(bool isTapped, bool isCardOnItsWay, int least, int most)
    {
        var (field, commander, land) = Settle(Thickets);
        var prey = field.Battle.boss = Come(field, new Vector3(-8f, 0f, 0f), static data => (data.hp, data.movespeed) = (1e6, 8f));
        field.Ticks(45);
        if (isCardOnItsWay)
            field.Battle.events.Raise(Ev.UseMagic, Behaviours.CreateMagicEffect(3)!);
        if (isTapped)
            commander.Tap(prey.position);
        Assert.InRange(45 + field.Until(() => land.Targets.Count() > 1), least, most);
    }

    /// <summary>The pranks of stages 2 to 5: answering them saves more of the wall, and hurts more enemies.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void AnsweringAPrankSavesTheWallAndHurtsEnemies(int stage)
    {
        (double Wall, double Struck) Fight(bool answers)
        {
            var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage);
            var land = commander.wall.GetUnitSkill<Land>()!;
            (field.Battle.boss, field.Battle.summonTrigger) = (null, false);
            var crowd = new List<BattleUnit>();
            for (var i = 0; i < 12; i++)
                crowd.Add(Come(field, new Vector3(-12f + i / 3 * 4f, 0f, -6f + i % 3 * 6f), static data => data.movespeed = 0));
            for (var tick = 0; tick < 1000; tick++)
            {
                if (answers && tick % 10 == 0 && land.Aim is { } place)
                    commander.Tap(place);
                field.Ticks(1);
            }
            return (commander.wall.HPPct, crowd.Count(static unit => unit.HP < 700));
        }
        var (left, answered) = (Fight(false), Fight(true));
        Assert.True(answered.Wall >= left.Wall && answered.Wall > 0.85, $"{left.Wall:0.00} of the wall is left, or {answered.Wall:0.00}");
        Assert.True(answered.Struck >= left.Struck + 3, $"{left.Struck} are struck, or {answered.Struck}");
    }

    /// <summary>
    /// One tap is enough: just before the boar can be hit, right at the gate, in a crowd, without a shot left in the gun, and for three
    /// boars side by side.
    /// </summary>
    [Theory]
    [InlineData(2, -3f)]
    [InlineData(2, 3f)]
    [InlineData(2, 9f)]
    [InlineData(9, 3f)]
    public void ATapOnABoarAlwaysThrowsHimBack(int stage, float from)
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage);
        var land = commander.wall.GetUnitSkill<Land>()!;
        (field.Battle.boss, field.Battle.summonTrigger) = (null, false);
        field.Until(() => land.Targets.Any(boar => boar.position.X > from));
        var boar = land.Targets.First();
        Come(field, boar.position, static data => (data.movespeed, data.radius) = (0, 3));
        for (var shot = 0; shot < BattleConst.maxShootTimes; shot++)
            commander.Tap(new Vector3(-20f, 0f, 12f));
        BattleInput.Source = _ => new BattleInput(true, true, false, true, boar.position, false);
        field.Ticks(1);
        BattleInput.Source = static _ => default;
        field.Until(() => !land.Targets.Contains(boar));
        field.Ticks(40);
        Assert.Equal(1, commander.wall.HPPct);
    }

    /// <summary>A tap between a boar and another enemy was meant for either; only a tap near the boar alone was too soon for it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyATapNearALoneBoarIsCalledTooEarly(bool isCrowd)
    {
        const int Boar = 4403;
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 2);
        var land = commander.wall.GetUnitSkill<Land>()!;
        (field.Battle.boss, field.Battle.summonTrigger) = (null, false);
        BattleUnit? boar = null;
        field.Until(() => (boar = field.Battle.normalSpecialList.Find(static thing => thing.armyID == Boar)) != null);
        if (isCrowd)
            Come(field, boar!.position + new Vector3(2f, 0f, 2f), static data => data.movespeed = 0);
        commander.Tap(boar!.position + new Vector3(1f, 0f, 1f));
        Assert.Equal(isCrowd ? "doorCharge" : "doorChargeSoon", land.News?.Text);
    }

    /// <summary>The player, who has waited for the row to be finished, mustn't lose it to the boss.</summary>
    [Fact]
    public void AFinishedRowOfDoorsFallsWhenABossComes()
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 5);
        var land = commander.wall.GetUnitSkill<Land>()!;
        (field.Battle.boss, field.Battle.summonTrigger) = (null, false);
        field.Until(() => land.News?.Text == "doorRow");
        var crowd = Enumerable.Range(0, 4).Select(i => Come(field, new Vector3(-12f + 4f * i, 0f, 0f), static data => data.movespeed = 0))
            .ToList();
        field.Battle.boss = Come(field, new Vector3(-26f, 0f, 0f), static data => data.movespeed = 0);
        field.Ticks(50);
        Assert.All(crowd, static unit => Assert.InRange(unit.HP, 0, 700));
    }

    /// <summary>A boss ends every prank. An imp who came while he is still on his way would be seen for a moment only.</summary>
    [Fact]
    public void NobodyMeasuresTheGateWhileABossIsOnHisWay()
    {
        var (field, _) = FieldOf(rows, Door, progressNeed: 1e9, stage: 4);
        var things = field.Battle.normalSpecialList.Count;
        var boss = field.Battle.boss = Come(field, new Vector3(-26f, 0f, 0f), static data => data.movespeed = 0);
        for (var tick = 0; tick < 400; tick++)
        {
            boss.prepareing = true;
            field.Ticks(1);
            Assert.Equal(things, field.Battle.normalSpecialList.Count);
        }
    }

    /// <summary>The last boar would break down a weak wall that is mended two seconds later.</summary>
    [Fact]
    public void NoBoarRunsAtTheGateWhileABossIsAnnounced()
    {
        const int Boar = 4403;
        var (field, _) = FieldOf(rows, Door, progressNeed: 1e9, stage: 9);
        bool IsAnyThere() => field.Battle.normalSpecialList.Exists(static thing => thing is { armyID: Boar, IsDead: false });
        field.Until(IsAnyThere);
        field.Battle.StartSummonBoss();
        field.Ticks(1);
        Assert.False(IsAnyThere());
    }

    /// <summary>The enemies may set up another door before the one at which the player is aiming.</summary>
    [Fact]
    public void ATapOnTheSecondDoorAlsoTipsTheRow()
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 5);
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Until(() => land.News?.Text == "doorRow");
        var door = land.Targets.Single().position - new Vector3(4.4f, 0f, 0f);
        var enemy = Come(field, new Vector3(-12f, 0f, 0f), static data => data.movespeed = 0);
        // The middle of the door's picture lies 4 units farther up the field than the door.
        commander.Tap(door - new Vector3(4f, 0f, 0f));
        field.Ticks(50);
        Assert.InRange(enemy.HP, 0, 700);
    }

    /// <summary>Hit on its left, the ball rolls up and to the right, over an enemy; left alone, it bursts at the wall.</summary>
    [Fact]
    public void ASnowballRollsAwayFromTheShotElseItHitsTheWall()
    {
        var (field, commander, land) = Settle(Snowball, progressNeed: 100);
        var ball = land.Thing!;
        var start = ball.position;
        var enemy = Come(field, start + new Vector3(-6f, 0f, 4f));
        commander.Tap(ball.position + new Vector3(0f, 0f, -1.4f));
        field.Ticks(20);
        Assert.True(ball.position.X < start.X - 2f && ball.position.Z > start.Z, $"from {start} to {ball.position}");
        field.Until(() => enemy.HP < 1000);

        var whole = commander.wall.HP;
        field.Until(() => land.Thing != ball);
        Assert.True(commander.wall.HP < whole);
    }

    /// <summary>Each shot at the ball while it rolls up the slope makes it smaller, until nothing is left of it.</summary>
    [Fact]
    public void EachShotAtTheRollingSnowballMakesItSmaller()
    {
        var (field, commander, land) = Settle(Snowball, progressNeed: 100);
        var (ball, whole) = (land.Thing!, commander.wall.HP);
        commander.Tap(ball.position);
        field.Ticks(25);
        for (var tap = 0; tap < 4 && land.Thing == ball; tap++)
        {
            Assert.False(land.IsRipe);
            commander.Tap(ball.position);
            field.Ticks(2);
        }
        Assert.True(land.Thing != ball && commander.wall.HP == whole);
    }

    /// <summary>Nothing but the ball keeps snowmen who come arm in arm from the wall, and it knocks several over at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyTheSnowballKnocksTheSnowmenOver(bool isRolled)
    {
        const int Snowman = 1051;
        var (field, commander, land) = Settle(Snowball, progressNeed: 100);
        field.Battle.boss = null;
        var whole = commander.wall.HP;
        int Left() => field.Battle.unitList.Count(static unit => unit is { armyID: Snowman, deathTrigger: false, IsDead: false });
        field.Until(() => Left() > 0);
        var rank = Left();
        field.Until(() =>
        {
            if (isRolled && land.Aim is { } aim)
                commander.Tap(aim);
            return Left() < rank;
        });
        field.Ticks(20);
        Assert.Equal(isRolled, commander.wall.HP == whole);
        Assert.True(Left() <= rank - 3);
    }

    /// <summary>A boss throws the ball at the wall. Shot in time, it flies back, breaks his ice and throws him.</summary>
    [Fact]
    public void ASnowballShotInTimeFliesBackAtTheBoss()
    {
        var (field, commander, land) = Settle(Snowball);
        var place = land.Thing!.position + new Vector3(-9f, 0f, 0f);
        var boss = field.Battle.boss = Come(field, place, static data => data.radius = 2);
        for (var tap = 0; tap < 60 && boss.HP == boss.MaxHP; tap++)
        {
            if (land.Aim is { } aim)
                commander.Tap(aim);
            field.Ticks(6);
        }
        Assert.True(boss.HP < boss.MaxHP * 0.95);
        field.Ticks(10);
        Assert.True(boss.position.X < place.X - 1f);
    }

    /// <summary>Some bosses leap at heroes near the wall. From there the next ball would strike it before anybody could hit it back.</summary>
    [Fact]
    public void ABossWhoHasLeaptToTheWallGoesBackUpTheSlope()
    {
        var (field, _, _) = Settle(Snowball);
        var boss = field.Battle.boss = Come(field, new Vector3(7f, 0f, 0f));
        field.Ticks(5);
        Assert.True(boss.position.X < -10f, $"at {boss.position}");
    }

    /// <summary>If the sign is turned for each guest, all go down their own hole; otherwise some storm the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void GuestsStormTheWallUnlessTheSignIsTurnedForThem(bool isTurned)
    {
        var (field, commander, land) = Settle(Wedding, progressNeed: 1e6);
        field.Battle.boss = null;
        var whole = commander.wall.HP;
        for (var tap = 0; tap < 60; tap++)
        {
            if (isTurned && land.Aim is { } aim)
                commander.Tap(aim);
            field.Ticks(25);
        }
        Assert.Equal(isTurned, commander.wall.HP == whole);
    }

    /// <summary>In his own family's hole the boss gets stuck, and shots hurt him; at the other one he throws a cake at the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABossGetsStuckInHisOwnFamilysHole(bool isSeated)
    {
        var (field, commander, land) = Settle(Wedding);
        var boss = field.Battle.boss = Come(field, new Vector3(-18f, 0f, 0f), static data => (data.hp, data.radius) = (10000, 2));
        var whole = commander.wall.HP;
        for (var tap = 0; tap < 30 && boss.HP == boss.MaxHP && commander.wall.HP == whole; tap++)
        {
            // IsRipe says that the sign points the wrong way. To lead the boss to the wrong hole, the test turns it when it is right.
            if (land.IsRipe == isSeated && Space.Length(boss.position - land.Thing!.position) < 6f)
                commander.Tap(land.Thing.position);
            else if (isSeated && land.Aim is { } aim)
                commander.Tap(aim);
            field.Ticks(25);
        }
        Assert.Equal((isSeated, !isSeated), (boss.HP < boss.MaxHP, commander.wall.HP < whole));

        // After the boss's death no sign may ask for another tap.
        bool IsCalled() => field.Battle.particleDic.Values.Any(static sign =>
            sign is { name: "Land_Here", deleteTrigger: false, gameObject.Active: true });
        Assert.Equal(isSeated, IsCalled());
        boss.KillDirectly(commander.theUnit, false, true, false);
        field.Ticks(2);
        Assert.False(IsCalled());
    }

    /// <summary>The sunlight follows the taps and burns units that stay in it, those under a parasol only after the parasol.</summary>
    [Fact]
    public void TheSunBurnsUnitsThatStayInItAndTheirParasolsFirst()
    {
        var (field, commander) = FieldOf(rows, BurningGlass);
        field.Ticks(10);
        var place = new Vector3(-9f, 0f, 5f);
        BattleUnit Stand(float aside, int army = 0) => Come(field, place + new Vector3(0f, 0f, aside), data => data.id = army);
        var (burning, far) = (Stand(0f), Stand(-14f));
        commander.Tap(place);
        field.Ticks(15);
        Assert.Equal(1000, burning.HP);
        field.Ticks(25);
        Assert.True(burning.HP < 900, $"{burning.HP}");
        Assert.Equal(1000, far.HP);

        field.Until(() => burning.IsDead);
        var (shaded, bearer) = (Stand(0f), Stand(4.5f, (int)rows.Skill(BurningGlass).args[1]));
        field.Ticks(150);
        Assert.Equal(1000, shaded.HP);
        commander.Tap(bearer.position);
        field.Until(() => bearer.IsDead);
        Assert.True(shaded.HP < 500, $"{shaded.HP}");
    }

    /// <summary>
    /// When the player has moved the light away from a boss's mirror, the next light sets the boss on fire and the wall isn't hurt, even if
    /// he was burning before.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ABossWhoseMirrorCatchesNoLightBurnsInTheNextOne(bool isInFlames)
    {
        var (field, commander, land) = Settle(BurningGlass);
        var boss = field.Battle.boss = Come(field, new Vector3(-9f, 0f, 0f), static data => data.movespeed = 0);
        if (isInFlames)
        {
            const int parasol = 1035;
            field.Ticks(310);
            field.Battle.unitList.Find(static unit => unit.armyID == parasol)!.RemoveDirectly();
            commander.Tap(boss.position);
            field.Until(() => land.Feats > 0);
        }
        field.Until(() => land.News?.Text == "mirrorUp");
        commander.Tap(land.Aim!.Value);
        field.Until(() => land.News == null);
        var (feats, wall) = (land.Feats, commander.wall.HP);
        commander.Tap(boss.position);
        field.Ticks(25);
        Assert.Equal((feats + 1, wall), (land.Feats, commander.wall.HP));
    }

    /// <summary>An enemy near the wall flies back to a burning lamp. A shot spills its oil over him.</summary>
    [Fact]
    public void ABurningLampLuresEnemiesAwayFromTheWall()
    {
        var (field, commander, land) = Settle(Lamps);
        var first = land.Thing!.position;
        var moth = Come(field, new Vector3(2f, 0f, 0f));
        field.Until(() => BattleCore.GetDistance(moth.position, first) < 4f);
        Assert.Equal(1000, moth.HP);
        commander.Tap(first);
        field.Until(() => land.Thing == null);
        Assert.True(moth.HP < 700);

        commander.Tap(land.Aim!.Value);
        field.Until(() => land.Thing != null);
        var next = land.Thing!.position;
        Assert.NotEqual(first, next);
        field.Until(() => BattleCore.GetDistance(moth.position, next) < 4f);
    }

    /// <summary>The ram's blows at the gate are progress; an enemy before the ram holds it up.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheRamsBlowsAtTheGateAreProgress(bool isHeldUp)
    {
        var (field, _, land) = Settle(Ram, progressNeed: 1000);
        field.Battle.boss = null;
        if (isHeldUp)
            field.Add(2, 8f, change: static data => (data.hp, data.movespeed) = (1e9, 0));
        field.Ticks(900);
        Assert.Equal(isHeldUp, field.Battle.Progress == 0);
    }

    /// <summary>An imp throws his burning pot at the player's wall; a pot that is shot before falls on the enemies below.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotFirePotFallsOnTheEnemiesBelow(bool isShot)
    {
        var (field, commander, land) = Settle(Ram, progressNeed: 1e6);
        field.Battle.boss = null;
        var guards = new[] { -6f, 6f }.Select(aside => Come(field, new Vector3(-12f, 0f, aside))).ToArray();
        var whole = commander.wall.HP;
        for (var tap = 0; tap < 30; tap++)
        {
            if (isShot && land.Aim is { } aim)
                commander.Tap(aim);
            field.Ticks(25);
        }
        Assert.Equal((isShot, !isShot), (guards.Any(static guard => guard.HP < guard.MaxHP), commander.wall.HP < whole));
    }

    /// <summary>The coffin takes a hero, who dies unless its bearers fall on the way home. Then he is back with full life.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheCoffinTakesAHeroUnlessItsBearersFall(bool isHelped)
    {
        var (field, commander, land) = Settle(Coffin);
        // The fairies would shoot the bearers.
        (commander.fairyLeft, commander.fairyRight) = (null, null);
        var hero = field.Add(1, 4f, change: static data => (data.id, data.hp) = (10999, 1000));
        hero.HP = 500;
        // The coffin has to pass over the hero's phantom, though it stands nearer: a phantom may vanish before the burial.
        var copy = field.Add(1, 6f, change: static data => (data.id, data.isPhantom) = (10999, true));
        field.Until(() => !field.Battle.unitList.Contains(hero));
        Assert.True(!hero.IsDead && field.Battle.unitList.Contains(copy));
        if (isHelped)
            FellBearers(field, commander, land);
        field.Until(() => field.Battle.unitList.Contains(hero) || hero.IsDead);
        field.Ticks(2);
        Assert.Equal((isHelped, isHelped ? 1000 : 0), (!hero.IsDead, hero.HP));
    }

    [Fact]
    public void ABossLiesDownInACoffinThatIsDroppedBesideHim()
    {
        var (field, commander, land) = Settle(Coffin);
        var boss = field.Add(2, -6f, 3f, static data => (data.hp, data.movespeed, data.radius) = (10000, 0, 2));
        field.Battle.boss = boss;
        field.Until(() => land.Aim != null);
        Assert.NotEmpty(land.Targets);
        FellBearers(field, commander, land);
        field.Ticks(2);
        Assert.True(boss.HP < boss.MaxHP * 0.9);
    }

    /// <summary>The coffin may come as far as the boss. Past him it threatens the heroes, and its bearers have to be shot.</summary>
    [Fact]
    public void ACoffinBeyondTheBossHasToBeShotAgain()
    {
        var (field, _, land) = Settle(Coffin);
        var boss = field.Battle.boss = field.Add(2, -10f, 3f, static data => (data.hp, data.movespeed) = (10000, 0));
        field.Until(() => land.Aim == null && land.Thing != null);
        field.Until(() => land.Thing!.position.X > boss.position.X + 8f);
        Assert.NotNull(land.Aim);
    }

    /// <summary>Shoots the bearers until they fall. Each takes three shots, however weak the gun.</summary>
    static void FellBearers(TestField field, Protagonist commander, Land land)
    {
        for (var shot = 0; shot < 12 && land.Aim is { } bearer; shot++)
        {
            commander.Tap(bearer);
            field.Ticks(10);
        }
    }

    /// <summary>
    /// A spoon carries an enemy over the brook; shot anywhere while he is on it, it flings him into the soup, and the player has understood.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData(-6f)]
    [InlineData(1f)]
    public void AShotSpoonFlingsItsEnemyIntoTheSoup(float? along)
    {
        var (field, commander, land) = Settle(Spoons);
        var guest = Come(field, new Vector3(-14f, 0f, 0f));
        field.Until(() => land.Aim != null);
        if (along is { } x)
            commander.Tap(land.Aim!.Value with { X = x });
        field.Until(() => guest.IsDead || guest.position.X > 0f);
        Assert.Equal(along == null ? (false, 0) : (true, 1), (guest.IsDead, land.Answers));
    }

    /// <summary>A boss who can't move by himself still goes back for soup, and a spoon can fling him then.</summary>
    [Fact]
    public void ABossWhoCantMoveStillGoesBackForSoup()
    {
        var (field, commander, land) = Settle(Spoons);
        var boss = field.Battle.boss = Come(field, new Vector3(5f, 0f, 0f));
        boss.events.On(Ev.MoveSpeedPct, static _ => -1);
        field.Until(() => land.Aim != null);
        Assert.InRange(boss.position.X, -10f, 0f);

        // He is drawn as leaping when he comes out of the pot.
        commander.Tap(land.Aim!.Value);
        field.Until(() => boss.position.X < -17f);
        field.Until(() => boss.position.X > -9f);
        Assert.NotNull(boss.modelPoints!.Actor.Leap);
    }

    /// <summary>A shot bursts the dish over the enemy who eats there; left alone, he eats it up and rolls at the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotDishBurstsOverTheEnemyWhoEatsThere(bool isShot)
    {
        var (field, commander, land) = Settle(Feast, progressNeed: 100);
        var guest = Come(field, new Vector3(-12f, 0f, 6f), static data => data.movespeed = 4);
        var whole = commander.wall.HP;
        field.Until(() => land.Aim != null);
        Assert.Equal(guest.MaxHP, guest.HP);
        // A guest may hide his dish: a tap on him counts as one on the dish.
        if (isShot)
            commander.Tap(guest.position);
        field.Until(() => guest.HP < guest.MaxHP || commander.wall.HP < whole);
        Assert.Equal(isShot, commander.wall.HP == whole);
    }

    /// <summary>After a while the crown disappears, and then another one comes.</summary>
    [Fact]
    public void TheEnemyWithTheCrownSuffersFourTimesAsMuch()
    {
        var (field, commander, land) = Settle(Crown);
        var bearer = field.Add(2, change: static data => data.hp = 1e9);
        field.Until(() => land.Thing == bearer);
        double Suffer(BattleUnit unit)
        {
            var before = unit.HP;
            BattleCore.HandlePackage(unit, new DamagePackage(commander.theUnit, 1e6, DamageType.Magic));
            return before - unit.HP;
        }
        var crowned = Suffer(bearer);
        field.Until(() => land.Thing == null);
        Assert.Equal(4, crowned / Suffer(bearer));
        Assert.Equal(80, land.Deeds);
        field.Until(() => land.Thing != null);
    }

    /// <summary>A shot at the boss beside a sign that points the right way doesn't turn it; a shot at the ground there does.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotAtABossDoesNotTurnTheSign(bool isAtBoss)
    {
        var (field, commander, land) = Settle(Wedding);
        var boss = field.Battle.boss = Come(field, new Vector3(-18f, 0f, 0f), static data => (data.hp, data.radius) = (10000, 2));
        field.Ticks(1);
        if (land.IsRipe)
        {
            commander.Tap(land.Thing!.position);
            field.Ticks(10);
        }
        field.Until(() => Space.Length(boss.position - land.Thing!.position) < 4f);
        commander.Tap(isAtBoss ? boss.position : land.Thing!.position + Vector3.UnitZ * 4.5f);
        field.Ticks(10);
        Assert.Equal(!isAtBoss, land.IsRipe);
    }

    /// <summary>An isle hits the wall when the flyer stays in its lane, until shots at its bell have freed it.</summary>
    [Fact]
    public void AnIsleFiresUntilItsBellRings()
    {
        var (field, commander, land) = Settle(Isles, progressNeed: 100);
        var whole = commander.wall.HP;
        field.Until(() => commander.wall.HP < whole);
        for (var shot = 0; land.Chapter != "isleFree" && shot < 60; shot++)
        {
            commander.Tap(land.Thing!.position);
            field.Ticks(8);
        }
        Assert.Equal("isleFree", land.Chapter);
        var left = commander.wall.HP;
        field.Ticks(150);
        Assert.Equal(left, commander.wall.HP);
        // The freed isles fire at a boss while the flyer dodges, and the HUD says so.
        var boss = field.Battle.boss = Come(field, new Vector3(-10f, 0f, 0f));
        field.Until(() =>
        {
            if (land.Aim is { } refuge)
                commander.theUnit.transform.position.Z = refuge.Z;
            return land.Chapter == "islesFire";
        });
        var life = boss.HP;
        field.Until(() => boss.HP < life);
        field.Until(() => land.Chapter == null);
    }

    /// <summary>Enemies pass the hedge only at a gap that a shot cuts, where it bites them. Left alone, it reaches the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AHedgeBitesEnemiesInTheGapThatAShotCuts(bool isShot)
    {
        var (field, commander, land) = Settle(Hedge);
        var enemy = Come(field, new Vector3(-18f, 0f, 4f), static data => data.movespeed = 3);
        var whole = commander.wall.HP;
        field.Until(() => enemy.position.X > land.Thing!.position.X - 4f);
        if (isShot)
            commander.Tap(enemy.position);
        field.Until(() => enemy.HP < 1000 || commander.wall.HP < whole);
        Assert.Equal(isShot, enemy.HP < 1000);
    }

    /// <summary>At the wall a boss fights without a hedge for a while, and then leaps back behind a new one, not all at once.</summary>
    [Fact]
    public void ABossLeapsBackBehindANewHedge()
    {
        const float ofALeap = 1.5f;
        var (field, _, land) = Settle(Hedge);
        var boss = field.Battle.boss = Come(field, new Vector3(8f, 0f, 4f), static data => (data.hp, data.movespeed) = (1e9, 0));
        var (from, farthest) = (boss.position.X, 0f);
        field.Until(() =>
        {
            farthest = MathF.Max(farthest, from - boss.position.X);
            from = boss.position.X;
            return from < land.Thing!.position.X;
        });
        Assert.InRange(farthest, 0f, ofALeap);
        Assert.InRange(land.Thing!.position.X, 4f, 7f);
        Assert.Equal(boss.position.Z, land.Aim!.Value.Z);
    }

    /// <summary>A hero on the far side of the hedge comes back, and gets his own AI again when the land is removed.</summary>
    [Fact]
    public void AHeroBeyondTheHedgeComesBack()
    {
        var (field, commander, _) = Settle(Hedge);
        var mind = new NormalHeroAI();
        var hero = field.Add(1, 6f, 4f, static data => data.hp = 1e9, mind);
        commander.wall.RemoveSkill(Hedge);
        commander.wall.AddSkill(rows.Skill(Hedge));
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Add(2, -18f, 4f, static data => (data.hp, data.atk) = (1e9, 0));
        field.Until(() => land.Thing?.position.X > -8f);
        hero.transform.position.X = -16f;
        field.Ticks(120);
        // The hero must leave the hedge itself, too.
        Assert.True(hero.position.X > land.Thing!.position.X + 1.5f);
        commander.wall.RemoveSkill(Hedge);
        Assert.Same(mind, hero.ai);
    }

    /// <summary>A hero whose post the hedge has reached doesn't run against it, and fights enemies who come through.</summary>
    [Fact]
    public void AHeroWhosePostIsOvergrownStandsBeforeTheHedge()
    {
        var (field, commander, _) = Settle(Hedge);
        var hero = field.Add(1, 3f, 4f, static data => data.hp = 1e9, new NormalHeroAI());
        commander.wall.RemoveSkill(Hedge);
        commander.wall.AddSkill(rows.Skill(Hedge));
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Until(() => land.Thing?.position.X > 6f);
        var steps = 0;
        for (var tick = 0; tick < 50; tick++)
        {
            field.Ticks(1);
            steps += hero.currentState == UnitState.Move ? 1 : 0;
        }
        Assert.Equal(0, steps);
        var enemy = field.Add(2, 12f, 4f, static data => (data.hp, data.atk) = (1e6, 0));
        field.Ticks(100);
        Assert.True(hero.targetUnit == enemy);
    }

    /// <summary>A wave carries an enemy to the wall and breaks there; shot under him, it takes him back.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotWaveCarriesItsRiderBack(bool isShot)
    {
        var (field, commander, land) = Settle(Wave);
        var rider = Come(field, new Vector3(-5f, 0f, 0f));
        var whole = commander.wall.HP;
        field.Until(() => rider.position.X > 0f);
        if (isShot)
            field.Until(() =>
            {
                if (land.Aim is { } aim)
                    commander.Tap(aim);
                return rider.HP < 1000;
            });
        field.Until(() => isShot ? rider.position.X < -5f : commander.wall.HP < whole);
        Assert.Equal(isShot, rider.HP < 1000);
    }

    /// <summary>A wave washes a hero back to his post, but not past it and onto the wall.</summary>
    [Fact]
    public void AWaveWashesAHeroNoFartherThanHisPost()
    {
        const float post = 4f;
        var (field, commander, _) = Settle(Wave);
        var hero = field.Add(1, post);
        hero.transform.position = new Vector3(post - 2f, 0f, 0f);
        var whole = commander.wall.HP;
        field.Until(() => commander.wall.HP < whole);
        Assert.Equal(post, hero.position.X, 0.2f);
    }

    /// <summary>A cap throws its riders at the wall. Shot before that, it throws them up the road, where they hurt each other.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotCapThrowsItsRidersUpTheRoad(bool isShot)
    {
        var (field, commander, land) = Settle(Caps);
        var children = new[] { 0f, 1f, -1f }.Select(aside => Come(field, new Vector3(-13f, 0f, aside))).ToArray();
        var whole = commander.wall.HP;
        field.Until(() =>
        {
            if (isShot && land.Aim is { X: < 0f } aim)
                commander.Tap(aim);
            return children.Any(static child => child.position.Y > 4f);
        });
        field.Ticks(40);
        Assert.Equal(isShot, children.All(static child => child.position.X < 0f));
        Assert.Equal(isShot, children.All(static child => child.HP < 1000));
        Assert.Equal(isShot, commander.wall.HP == whole);
    }

    /// <summary>Two shots break the plank under an enemy, who sinks and is back on the far shore; otherwise he crosses.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AnEnemyOnABrokenPlankSinks(bool isShot)
    {
        var (field, commander, land) = Settle(Causeway);
        var walkers = new[] { -4f, -5f }.Select(aside => Come(field, new Vector3(-14f, 0f, aside), static data => data.radius = 0.9f))
            .ToArray();
        field.Until(() =>
        {
            if (isShot && land.Aim is { } aim)
                commander.Tap(aim);
            return isShot ? walkers.Any(static walker => walker.HP < 1000) : walkers.All(static walker => walker.position.X > 2f);
        });
        Assert.Equal(isShot, walkers.Any(static walker => walker.HP < 500 && walker.position.X < -12f));
    }

    /// <summary>
    /// The enemies belong to two parties in turn. A shot at one beside another party's starts a brawl that hurts both; far apart, nothing
    /// happens.
    /// </summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(12f)]
    public void AShotStartsABrawlBetweenNeighboursOfTwoParties(float apart)
    {
        var (field, commander, _) = Settle(Feud);
        BattleUnit one = Come(field, new Vector3(-8f, 0f, 0f)), other = Come(field, new Vector3(-8f, 0f, apart));
        commander.Tap(one.position);
        field.Ticks(100);
        Assert.Equal((apart < 5f, apart < 5f), (one.HPPct < 0.9, other.HPPct < 0.9));
    }

    /// <summary>The boss has a twin. A twin who is shot while his hammer is up strikes the other twin, else the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ATwinShotInTimeStrikesTheOtherTwin(bool isShot)
    {
        var (field, commander, land) = Settle(Feud);
        var boss = field.Battle.boss = Come(field, new Vector3(-17f, 0f, 0f), static data => (data.id, data.radius) = (WarGod, 2));
        field.Until(() => land.Aim is { Z: < 20f });
        if (isShot)
            commander.Tap(land.Aim!.Value);
        field.Until(() => boss.HPPct < 1 || commander.wall.HPPct < 1);
        Assert.Equal(isShot, commander.wall.HPPct == 1);
    }

    /// <summary>Otherwise he would stand in the player's victory, as if he had won it.</summary>
    [Fact]
    public void ABossOfTheCinderPlainTakesHisTwinAlong()
    {
        var (field, _, _) = Settle(Feud);
        var boss = field.Battle.boss = Come(field, new Vector3(-17f, 0f, 0f), static data => (data.id, data.radius) = (WarGod, 2));
        field.Until(() => field.Battle.normalSpecialList.Exists(static thing => thing.armyID == WarGod));
        boss.KillDirectly(field.Battle.managerProxy, false, true, false);
        field.Ticks(10);
        Assert.DoesNotContain(field.Battle.normalSpecialList, static thing => thing.armyID == WarGod);
    }

    /// <summary>Adds an enemy with 1000 hit points that is immune to physical damage.</summary>
    static BattleUnit Come(TestField field, Vector3 place, Action<UnitData>? change = null)
    {
        var enemy = field.Add(2, place.X, place.Z, data =>
        {
            data.atk = 0;
            change?.Invoke(data);
        });
        enemy.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
        field.Battle.events.Raise(Ev.UnitCreate, enemy);
        return enemy;
    }

    /// <summary>A land deals its damage with the wall as the attacker; the result has to name the enemy behind it.</summary>
    [Fact]
    public void TheResultNamesTheEnemyBehindALandsDamage()
    {
        var (field, commander, land) = Settle(Feast, progressNeed: 100);
        Come(field, new Vector3(-12f, 0f, 6f), static data => data.movespeed = 4);
        field.Until(() => land.Breacher != null);
        Assert.Same(land.Breacher, field.Battle.GetDamageMaker(false));
        commander.wall.RemoveHP(1e12, commander.wall);
        Assert.Equal((true, 2), (commander.wall.deathTrigger, field.Battle.GetWallDestroyer()?.camp));
    }

    /// <summary>The beasts run at the gate one after the other, and the result has to name them for all that the wall has lost.</summary>
    [Fact]
    public void TheResultAddsUpTheDamageOfAHerd()
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 1e9, stage: 9);
        var wall = commander.wall;
        field.Until(() => wall.HPPct < 1);
        var share = Math.Round(1 - wall.HPPct, 2);
        field.Until(() => wall.HPPct < 0.8);
        Assert.Equal(wall.MaxHP - wall.HP, BattleRecord.damageMakerValue[1], 1e-6);

        // A rest of life that is only due to rounding mustn't keep the wall standing.
        wall.HP = wall.MaxHP * share + 1e-9;
        field.Until(() => wall.HP < 1);
        Assert.Equal(2, field.Battle.GetWallDestroyer()?.camp);
    }

    /// <summary>After the first stages, which teach the player to answer, imps walk in at an open gate and damage the wall.</summary>
    [Fact]
    public void ImpsWalkInAtAnOpenGateAfterTheFirstStages()
    {
        var (field, commander) = FieldOf(rows, Door, progressNeed: 100, stage: 7);
        var land = commander.wall.GetUnitSkill<Land>()!;
        field.Until(() => land.Breacher != null);
        Assert.True(land.IsRobbed && commander.wall.HPPct < 1);
    }

    /// <summary>The skill takes the hero off the field and brings her back later, which mustn't happen in the coffin.</summary>
    [Fact]
    public void AHeroInTheCoffinStopsCasting()
    {
        var (field, _, land) = Settle(Coffin);
        var hero = field.Add(1, 5f, change: static data => data.id = 10307);
        field.Until(() => land.Thing!.position.X > 4.8f);
        var cast = SkillEffect.Create(rows.Skill(103073), hero)!;
        hero.ConjureSkillMandatory(cast);
        field.Until(() => hero.funcDisappearWuDi != null);
        Assert.True(cast.removeTrigger);
    }

    /// <summary>Garuda has to end his flight when the land keeps him from his target; he used to fly for the rest of the stage.</summary>
    [Theory]
    [InlineData(4007, false)]
    [InlineData(Wedding, false)]
    [InlineData(4016, false)]
    [InlineData(4016, true)]
    public void GarudasFlightEndsIfTheLandKeepsHimFromHisTarget(int id, bool isWonMeanwhile)
    {
        var (field, _) = FieldOf(rows, id);
        var hero = field.Add(1, 4f, 3f, static data => data.id = 10513);
        field.Ticks(200);
        var cast = SkillEffect.Create(rows.Skill(105133), hero)!;
        hero.ConjureSkillMandatory(cast);
        field.Ticks(10);
        if (isWonMeanwhile)
            field.Battle.SetAnimationVictory();
        Assert.InRange(field.Until(() => cast.removeTrigger), 1, 200);
    }

    /// <summary>The boss's twin and a new bearer of the coffin walk to their places instead of jumping there.</summary>
    [Theory]
    [InlineData(Feud)]
    [InlineData(Coffin)]
    public void TwinsAndCoffinBearersWalkToTheirPlaces(int id)
    {
        const int bearer = 4082;
        var (field, _, land) = Settle(id, progressNeed: 1e9);
        var from = id == Feud ? new Vector3(-26f, 0f, 0f) : land.Thing!.position - new Vector3(2.5f, 0f, 0f);
        var unit = Come(field, from, static data => (data.id, data.movespeed) = (WarGod, 0));
        if (id == Feud)
            field.Battle.boss = unit;
        else
            field.Battle.unitList.Find(static one => one.armyID == bearer)!.RemoveDirectly();
        var (last, widest) = (unit.position, 0f);
        for (var tick = 0; tick < 100; tick++, last = unit.position)
        {
            field.Ticks(1);
            widest = MathF.Max(widest, BattleCore.GetDistance(last, unit.position));
        }
        Assert.InRange(widest, 0.05f, 1.5f);
    }

    /// <summary>A shot that hits after the victory would light a lamp, whose sign asks for another tap.</summary>
    [Fact]
    public void AShotThatHitsAfterTheVictoryDoesNothing()
    {
        var (field, commander, land) = Settle(Lamps);
        var boss = field.Battle.boss = Come(field, new Vector3(-20f, 0f, 0f));
        var lamp = land.Thing;
        commander.Tap(new Vector3(-8f, 0f, 8.5f));
        boss.KillDirectly(commander.theUnit, false, true, false);
        field.Ticks(20);
        Assert.True(field.Battle.ended);
        Assert.Equal(lamp, land.Thing);
    }

    /// <summary>On flat ground, a unit that was on a cap would hang in the air.</summary>
    [Fact]
    public void UnitsComeDownWhenTheirCapDisappears()
    {
        var (field, commander, _) = Settle(Caps);
        var (hero, away) = (field.Add(1, -9f), field.Add(1, -9f));
        field.Ticks(2);
        away.Disappear();
        Assert.True(hero.groundY > 2f && away.groundY > 2f);
        commander.wall.RemoveSkill(Caps);
        Assert.Equal((0f, 0f), (hero.groundY, away.groundY));
    }

    /// <summary>All lands of the campaign but those whose things also count a tap on whoever stands on them.</summary>
    public static TheoryData<int> LandsWithThings => [.. Enumerable.Range(Door, Ram - Door + 1).Except([Spoons, Caps])];

    /// <summary>What stands behind a highlighted thing, an enemy or the ground, mustn't take the tap from it.</summary>
    [Theory]
    [MemberData(nameof(LandsWithThings))]
    public void ATapOnAHighlightedThingMeansIt(int id)
    {
        var (field, commander) = FieldOf(rows, id, progressNeed: 1e9);
        var land = commander.wall.GetUnitSkill<Land>()!;
        for (var tick = 0; tick < 600; tick++)
        {
            if (tick % 40 == 0)
                Come(field, new Vector3(-26f, 0f, tick % 3 * 4f - 4f));
            field.Ticks(1);
            if (land.Asked is { } thing)
                Assert.Contains(thing, land.Targets);
        }
    }

    (TestField, Protagonist, Land) Settle(int id, double progressNeed = 0)
    {
        var (field, commander) = FieldOf(rows, id, progressNeed);
        var land = commander.wall.GetUnitSkill<Land>()!;
        if (id is Door or Snowball or Isles)
            // A boss would take the thing at once.
            field.Battle.boss = null;
        if (id is not (BurningGlass or Wave or Caps or Causeway or Feud or Feast or Thickets or Crown))
            field.Until(() => land.Thing != null);
        return (field, commander, land);
    }

    /// <summary>Returns a battle in the land, without input, and with one hero before the wall.</summary>
    internal static (TestField, Protagonist) FieldOf(ShippedRows rows, int id, double progressNeed = 0, int? stage = null)
    {
        var field = rows.Field(stage == null ? BattleMode.WorldPVE : BattleMode.Normal);
        GameData.normalBattleInfo = stage is { } number ? new NormalBattleInfo(1, 1, number, 0, progressNeed, 0) : null;
        field.Battle.progressNeed = progressNeed;
        var commander = field.Battle.protagonist!;
        BattleInput.Source = static _ => default;
        field.Add(1, 4f, change: static data => data.hp = 1e6);
        commander.wall.AddSkill(rows.Skill(id));
        return (field, commander);
    }
}
