namespace Quillmark.Game.Tests;

/// <summary>What each land of the campaign has on its field, with the shipped rows.</summary>
public class LandTests(ShippedRows rows) : IClassFixture<ShippedRows>
{
    const int FirstLand = 4001, Plughole = 4010;

    const int Snowball = 4005;

    public static TheoryData<int> Lands => [.. Enumerable.Range(FirstLand, 20).Except([Snowball])];

    /// <summary>It comes, no fight touches it, the player's shots break it, and after a while there is another one.</summary>
    [Theory]
    [MemberData(nameof(Lands))]
    public void OnlyThePlayerBreaksIt(int id)
    {
        var (field, commander, land) = Settle(id);
        var thing = land.Thing!;
        var shots = thing.HP;
        var blow = new DamagePackage(field.Add(1), 1e6, DamageType.Real);
        foreach (var unit in field.Battle.GetInRangesUnit(commander.wall, 1000f, true, true, true))
            BattleCore.HandlePackage(unit, blow);
        field.Ticks(5);
        Assert.Equal((thing, shots), (land.Thing, thing.HP));

        for (var shot = 0; land.Thing == thing && shot < 60; shot++)
        {
            commander.Shoot(thing.position);
            field.Ticks(8);
        }
        Assert.True(thing.IsDead && thing.HP <= 0);
        field.Until(() => land.Thing != null && land.Thing != thing);
    }

    /// <summary>Two shots, and the enemies beside the keg lose their share of life; those farther away and the heroes don't.</summary>
    [Fact]
    public void AKegHurtsWhoeverStandsBesideIt()
    {
        var (field, commander, land) = Settle(FirstLand);
        var place = land.Thing!.position;
        BattleUnit Stand(int camp, float aside)
        {
            var unit = field.Add(camp, change: static data => (data.hp, data.atk, data.movespeed) = (1000, 0, 0));
            unit.transform.position = place + new Vector3(-2f, 0f, aside);
            // What misses the keg does nothing to them.
            unit.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
            return unit;
        }
        var (near, far, hero) = (Stand(2, 2f), Stand(2, 14f), Stand(1, -2f));
        for (var shot = 0; land.Thing != null && shot < 20; shot++)
        {
            commander.Shoot(place);
            field.Ticks(8);
        }
        Assert.Equal(1000 * (1 - rows.Skill(FirstLand).args[3] / 100), near.HP, 6);
        Assert.Equal((1000, 1000), (far.HP, hero.HP));
    }

    /// <summary>Hit on the left, it rolls up and to the right, over who stands there; left alone it comes back, and bursts at the wall.</summary>
    [Fact]
    public void ASnowballGoesWhereItIsPushedAndComesBack()
    {
        var (field, commander, land) = Settle(Snowball);
        var ball = land.Thing!;
        var start = ball.position;
        var enemy = field.Add(2, change: static data => (data.hp, data.atk, data.movespeed) = (1000, 0, 0));
        enemy.transform.position = start + new Vector3(-6f, 0f, 2f);
        for (var tap = 0; tap < 4; tap++)
        {
            commander.Shoot(ball.position + new Vector3(0f, 0f, -0.8f));
            field.Ticks(8);
        }
        Assert.True(ball.position.X < start.X - 2f && ball.position.Z > start.Z, $"from {start} to {ball.position}");
        field.Until(() => enemy.HP < 1000);

        var whole = commander.wall.HP;
        field.Until(() => land.Thing != ball);
        Assert.True(commander.wall.HP < whole);
    }

    /// <summary>A boss throws it back. Returned in time, it breaks the ice on him, and he flies.</summary>
    [Fact]
    public void WhoeverReturnsTheSnowballHurtsTheBoss()
    {
        var (field, commander, land) = Settle(Snowball);
        var boss = field.Add(2, change: static data => (data.hp, data.atk, data.movespeed, data.radius) = (10000, 0, 0, 2));
        field.Battle.boss = boss;
        boss.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
        var place = boss.transform.position = land.Thing!.position + new Vector3(-9f, 0f, 0f);
        for (var tap = 0; tap < 60 && boss.HP == boss.MaxHP; tap++)
        {
            if (land.Aim is { } aim)
                commander.Shoot(aim);
            field.Ticks(6);
        }
        Assert.True(boss.HP < boss.MaxHP * 0.95);
        field.Ticks(10);
        Assert.True(boss.position.X < place.X - 1f);
    }

    /// <summary>Shots into the hole turn the pool: the small one goes down, the large one stops it up and loses life until he is out again.</summary>
    [Fact]
    public void APlugholeSwallowsTheSmallAndHoldsTheLarge()
    {
        var (field, commander, land) = Settle(Plughole);
        BattleUnit Swim(float radius, float aside)
        {
            var unit = field.Add(2, change: data => (data.hp, data.atk, data.movespeed, data.radius) = (1000, 0, 0, radius));
            unit.transform.position = land.Thing!.position + new Vector3(0f, 0f, aside);
            unit.events.On(Ev.ImmueDamageType, static _ => DamageType.Physics);
            return unit;
        }
        var (small, large) = (Swim(0.5f, -5f), Swim(1.3f, 9f));
        var hole = land.Thing!.position;
        for (var tap = 0; tap < 20 && large.HP == large.MaxHP; tap++)
        {
            commander.Shoot(hole);
            field.Ticks(8);
        }
        Assert.True(small.IsDead && !large.IsDead && large.HP < large.MaxHP);
    }

    (TestField, Protagonist, LandThing) Settle(int id)
    {
        var field = rows.Field(BattleMode.WorldPVE);
        var commander = field.Battle.protagonist!;
        BattleInput.Source = static _ => default;
        // One of the lands' things needs somebody to hold.
        field.Add(1, 4f, change: static data => data.hp = 1e6);
        commander.wall.AddSkill(rows.Skill(id));
        var land = commander.wall.GetUnitSkill<LandThing>()!;
        field.Until(() => land.Thing != null);
        return (field, commander, land);
    }
}
