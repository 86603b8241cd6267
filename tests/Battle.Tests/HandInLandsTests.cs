namespace Quillmark.Battle.Tests;

/// <summary>Lands in which the player's shots do more than damage: they light up the field, take off masks or make noise.</summary>
public class HandInLandsTests(ShippedRows rows) : IClassFixture<ShippedRows>
{
    const int Court = 4006, Toads = 4007, Crane = 4011, Night = 4012, Ball = 4013, Belt = 4016, Ridge = 4017;

    /// <summary>In the dark an enemy suffers little, until a shot lights him up, and again when the light has gone out.</summary>
    [Fact]
    public void AnEnemyInTheDarkSuffersLittleUntilAShotLightsHimUp()
    {
        var (field, commander) = Settle(Night);
        var enemy = Stand(field, -8f, 0f);
        var covered = Harm(field, enemy);
        commander.Tap(enemy.position);
        field.Ticks(50);
        Assert.True(Harm(field, enemy) > 2 * covered);
        field.Ticks(250);
        Assert.Equal(covered, Harm(field, enemy));
    }

    /// <summary>A masked enemy suffers little until a shot takes his mask off. A guest who is shot becomes an enemy.</summary>
    [Fact]
    public void AShotUnmasksAnEnemyAndTurnsAGuestIntoOne()
    {
        var (field, commander) = Settle(Ball);
        var enemy = Stand(field, -8f, 0f);
        var covered = Harm(field, enemy);
        commander.Tap(enemy.position);
        field.Ticks(50);
        Assert.True(Harm(field, enemy) > 2 * covered);

        BattleUnit? Guest() => field.Battle.unitList.Find(static unit => unit is { armyID: Ball, prepareing: false });
        field.Until(() => Guest() != null);
        var (guest, others) = (Guest()!, field.Battle.GetAllUnitsInOneCamp(2).Count);
        for (var shot = 0; shot < 40 && field.Battle.unitList.Contains(guest); shot++)
        {
            commander.Tap(guest.position);
            field.Ticks(10);
        }
        Assert.True(!field.Battle.unitList.Contains(guest) && field.Battle.GetAllUnitsInOneCamp(2).Count >= others);
    }

    sealed class WordHud : SilentHud
    {
        public List<double> Words { get; } = [];

        public override void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled) => Words.Add(damage);
    }

    /// <summary>Heroes' blows at a crowd also reach the guests in it.</summary>
    [Fact]
    public void NoWordIsShownWhenABlowReachesAGuest()
    {
        var (field, _) = Settle(Ball);
        BattleUnit? guest = null;
        field.Until(() => (guest = field.Battle.unitList.Find(static unit => unit is { armyID: Ball, prepareing: false })) != null);
        var hud = new WordHud();
        BattleUIManager.Instance = hud;
        Assert.Equal((0, 0), (Harm(field, guest!), hud.Words.Count));
    }

    /// <summary>Shots that were still meant for others don't unmask a boss who has just come.</summary>
    [Fact]
    public void ABossKeepsHisMaskWhileHeIsIntroduced()
    {
        var (field, commander) = Settle(Ball);
        var boss = field.Battle.boss = Stand(field, -8f, 0f);
        commander.Tap(boss.position);
        field.Ticks(25);
        Assert.Equal(boss.MaxHP, boss.HP, 1e4);
        field.Ticks(75);
        commander.Tap(boss.position);
        field.Ticks(25);
        Assert.True(boss.HP < 0.9 * boss.MaxHP);
    }

    /// <summary>Guests dance past everybody to the wall, so that one of them is often the nearest.</summary>
    [Fact]
    public void ATappedCardAimsAtTheEnemyBehindAGuest()
    {
        var (field, commander) = Settle(Ball);
        var enemy = Stand(field, -8f, 0f);
        field.Until(() => field.Battle.GetTheNearestUnit(commander.theUnit.position, 2, out _, true, false) is { armyID: Ball });
        Assert.Equal(enemy, field.Battle.NearestTo(commander.theUnit));
    }

    /// <summary>The hammer hits the loudest place: the enemies at whom the player shoots, or his own wall if he hits nobody.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheHammerFallsWhereItIsLoudest(bool hits)
    {
        var (field, commander) = Settle(Court);
        Stand(field, -8f, 0f);
        var beside = Stand(field, -8f, 3f);
        for (var shot = 0; shot < 30; shot++)
        {
            commander.Tap(hits ? new Vector3(-8f, 0f, 0f) : new Vector3(-8f, 0f, -10f));
            field.Ticks(6);
        }
        Assert.Equal((hits, !hits), (beside.HPPct < 0.7, commander.wall.HPPct < 1));
        // The result mustn't name an enemy for what the hammer does to the enemies.
        Assert.Equal(hits, field.Battle.GetDamageMaker(false) == null);
    }

    /// <summary>A toad who is shot spits lava over the enemies in his bed, and over no others.</summary>
    [Fact]
    public void AShotToadSpitsLavaOverItsOwnBedOnly()
    {
        var (field, commander) = Settle(Toads);
        BattleUnit left = Stand(field, -8f, -7.5f), right = Stand(field, -8f, 7.5f);
        commander.Tap(new Vector3(-16f, 0f, -7.5f));
        commander.Tap(new Vector3(-16f, 0f, 0f));
        field.Ticks(60);
        Assert.True(left.HPPct < 0.8 && right.HPPct > 0.9, $"{left.HPPct}, {right.HPPct}");
        // Nobody was below the other toad.
        Assert.Equal(1, commander.wall.GetUnitSkill<Land>()!.Answers);
    }

    /// <summary>The boss heats up. Lava cracks him if it comes in time; otherwise he boils over, which damages the wall.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LavaCracksAGlowingBossBeforeHeBoilsOver(bool isStopped)
    {
        var (field, commander) = Settle(Toads);
        var boss = field.Battle.boss = Stand(field, -8f, 0f);
        boss.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
        field.Ticks(125);
        var (life, wall) = (boss.HPPct, commander.wall.HPPct);
        if (isStopped)
            commander.Tap(new Vector3(-16f, 0f, 0f));
        field.Ticks(120);
        Assert.Equal((isStopped, !isStopped), (boss.HPPct < life - 0.1, commander.wall.HPPct < wall));
    }

    /// <summary>A shot at the lever runs the belt backwards for a moment, so that the press can hit a machine that has passed it.</summary>
    [Fact]
    public void AShotAtTheLeverBringsMachinesBackUnderThePress()
    {
        var (field, commander) = Settle(Belt);
        var land = commander.wall.GetUnitSkill<Land>()!;
        var machine = field.Add(2, -25f, change: static data => (data.hp, data.atk) = (1e6, 0), ai: new NormalEnemyAI());
        machine.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
        field.Until(() => machine.position is { X: > -17f, Z: > -8f });
        var place = machine.position.Z;
        commander.Tap(new Vector3(-11f, 0f, 5f));
        field.Ticks(20);
        Assert.True(machine.position.Z < place, $"from {place} to {machine.position.Z}");
        field.Until(() =>
        {
            if (land.Aim is { } lever)
                commander.Tap(lever);
            field.Ticks(10);
            return machine.HPPct < 0.5;
        });
        Assert.InRange(machine.position.Z, -4f, 4f);
    }

    /// <summary>A shot at the head drops it on the unit beneath, and on no other. A boss who looks up throws it at the wall.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AShotDropsTheCranesHeadOnTheUnitBeneath(bool isSeen)
    {
        var (field, commander) = Settle(Crane);
        var land = commander.wall.GetUnitSkill<Land>()!;
        var (beneath, beside) = (Stand(field, -8f, 0f), Stand(field, -8f, 12f));
        field.Battle.boss = beneath;
        // By then the crane carries a head.
        field.Ticks(100);
        field.Until(() =>
        {
            var isAbove = land.Thing != null && Space.Length((land.Thing.position - beneath.position) with { Y = 0f }) < 0.5f;
            // Aim is null while the boss looks up: the player shouldn't shoot then.
            if (isAbove && land.Aim == null == isSeen)
                commander.Tap(land.Thing!.position);
            return beneath.HPPct < 0.95 || commander.wall.HPPct < 1;
        });
        Assert.Equal((!isSeen, isSeen, false), (beneath.HPPct < 0.95, commander.wall.HPPct < 1, beside.HPPct < 0.95));
    }

    /// <summary>A gust blows an enemy off the ridge only after a shot has turned the weathercock, even one who can't be pushed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGustBlowsEnemiesOffTheRidgeOnceTheWindHasTurned(bool isTurned)
    {
        var (field, commander) = Settle(Ridge);
        var enemy = Stand(field, -8f, 0f);
        enemy.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
        enemy.events.On(Ev.CantBePush, static _ => true);
        field.Ticks(125);
        if (isTurned)
            commander.Tap(commander.wall.GetUnitSkill<Land>()!.Thing!.position);
        field.Ticks(15);
        commander.Tap(enemy.position);
        field.Ticks(120);
        Assert.Equal(isTurned, enemy.IsDead);
    }

    static BattleUnit Stand(TestField field, float x, float z)
    {
        var unit = field.Add(2, change: static data => (data.hp, data.atk, data.movespeed) = (1e6, 0, 0));
        unit.transform.position = new Vector3(x, 0f, z);
        field.Ticks(3);
        return unit;
    }

    static double Harm(TestField field, BattleUnit unit)
    {
        var before = unit.HP;
        BattleCore.HandlePackage(unit, new DamagePackage(field.Battle.GetAllUnitsInOneCamp(1)[0], 100, DamageType.Magic));
        return Math.Round(before - unit.HP);
    }

    (TestField, Protagonist) Settle(int id)
    {
        var (field, commander) = LandTests.FieldOf(rows, id);
        field.Ticks(10);
        return (field, commander);
    }
}
