namespace Quillmark.Battle.Tests;

/// <summary>Cards and skills with the shipped rows: each of them does something, and nothing is far too strong.</summary>
public class RowTests(ShippedRows rows) : IClassFixture<ShippedRows>
{
    /// <summary>
    /// A wounded hero and an enemy attack each other once a second, and the gun fires at the enemy. The last three numbers are how much
    /// more life the enemy, the hero and the wall lose in twelve seconds if a card with these values is played, at a magic power of 100.
    /// </summary>
    [Theory]
    [InlineData(397, 2.5, 0, 0, 250, 0, 0)]
    [InlineData(109, 2, 0.5, 6, 877, 0, 0)]
    [InlineData(205, 1.5, 0.3, 6, 330, 0, 0)]
    [InlineData(212, 0.3, 3, 8, 240, 0, 0)]
    [InlineData(215, 1, 0, 3, 400, 0, 0)]
    [InlineData(225, 8, 2, 8, 0, -200, 0)]
    [InlineData(228, -30, 8, 0, 0, -24, 0)]
    [InlineData(114, 0.3, 0, 4, 1360, 0, 0)]
    [InlineData(343, 0.08, 8, 8, 444, 0, 0)]
    [InlineData(384, 0.5, 20, 8, 400, 0, 0)]
    [InlineData(417, 5, 0.3, 0, 1260, 0, 0)]
    [InlineData(1305, 0.1, 0, 8, 710, 0, 0)]
    [InlineData(1302, 3, 30, 10, 0, -27, 21)]
    [InlineData(1307, 3, 30, 8, 636, -80, 0)]
    public void CardsActByTheirValues(int id, double value1, double value2, double value3, int enemyLoses, int heroLoses, int wallLoses)
    {
        var card = rows.Card(id).Clone();
        (card.value1, card.value2, card.value3) = (value1, value2, value3);
        var (plain, changed) = (Fight(null), Fight(card));
        Assert.Equal((enemyLoses, heroLoses, wallLoses),
            ((int)Math.Round(changed.Enemy - plain.Enemy), (int)Math.Round(changed.Hero - plain.Hero),
            (int)Math.Round(changed.Wall - plain.Wall)));
    }

    /// <summary>These buffs only weaken: they take no life, and show no number.</summary>
    [Theory]
    [InlineData(21226)]
    [InlineData(21322)]
    [InlineData(21323)]
    [InlineData(21328)]
    [InlineData(21344)]
    [InlineData(21404)]
    public void WeakeningBuffsDealNoDamage(int buff)
    {
        var (field, commander) = Command();
        var (enemy, isHurt) = (field.Add(2), false);
        enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) => isHurt |= hit.damageSource == DamageSource.Buff);
        enemy.AddBuff(SingleBuff.Get(buff, commander.theUnit, 3f), true);
        field.Ticks(60);
        Assert.Equal((true, false), (enemy.IsTheBuffExist(buff), isHurt));
    }

    (double Enemy, double Hero, double Wall) Fight(Card? card)
    {
        var (field, commander) = Command();
        var hero = field.Add(1, 4f, 1f, static data => (data.id, data.hp) = (10999, 1e4));
        var enemy = field.Add(2, 4f, 3f, static data => data.hp = 1e4);
        hero.HP = 400;
        field.Ticks(1);
        var (enemyHad, heroHad, wallHad) = (enemy.HP, hero.HP, commander.wall.HP);
        if (card != null)
            Play(card, commander, enemy.position);
        for (var second = 0; second < 12; second++)
        {
            field.Ticks(25);
            BattleCore.HandlePackage(hero, new DamagePackage(enemy, 10, DamageType.Physics));
            BattleCore.HandlePackage(enemy, new DamagePackage(hero));
            BattleCore.HandlePackage(enemy, new DamagePackage(commander.theUnit));
        }
        return (enemyHad - enemy.HP, heroHad - hero.HP, wallHad - commander.wall.HP);
    }

    /// <summary>Where the commander is alone, only the cards that do something without heroes take mana.</summary>
    [Fact]
    public void CardsForHeroesDoNothingWithoutHeroesUnlessTheirRowsSaySo()
    {
        var plain = FightAlone(null);
        var wrong = rows.Cards.Where(card => card.helps == "heroes" && rows.WorkAlone.Contains(card.id) == (FightAlone(card) == plain));
        Assert.Empty(wrong.Select(static card => $"{card.id} {card.name}"));
    }

    /// <summary>Returns what the enemies and the wall lose while they fight each other. One enemy has a shield, another one comes later.</summary>
    (double Enemies, double Wall) FightAlone(Card? card)
    {
        var (field, commander) = Command();
        foreach (var unit in field.Battle.unitList.Where(unit => unit != commander.wall).ToArray())
            field.Battle.RemoveUnit(unit);
        var enemy = field.Add(2, 4f, 3f, static data => data.hp = 1e4);
        enemy.AddBuff(SingleBuff.Get(21306, enemy, 60f)!.Worth(300), true);
        var wallHad = commander.wall.HP /= 2;
        field.Ticks(1);
        if (card != null)
            Play(card.Clone(), commander, enemy.position);
        var late = default(BattleUnit);
        for (var second = 0; second < 8; second++)
        {
            field.Ticks(25);
            late ??= field.Add(2, 6f, 3f, static data => data.hp = 1e4);
            BattleCore.HandlePackage(commander.wall, new DamagePackage(enemy, 10, DamageType.Magic));
            BattleCore.HandlePackage(enemy, new DamagePackage(commander.theUnit));
            BattleCore.HandlePackage(enemy, new DamagePackage(commander.theUnit, commander.theUnit.MagicPower, DamageType.Magic));
        }
        return (2e4 - enemy.HP - late!.HP, wallHad - commander.wall.HP);
    }

    (TestField, Protagonist) Command()
    {
        var field = rows.Field(BattleMode.WorldPVE);
        var commander = field.Battle.protagonist!;
        BattleInput.Source = static _ => default;
        (commander.theUnit.baseMagicPower, commander.theUnit.baseWill) = (100, 100);
        commander.theUnit.RefreshData();
        foreach (var statue in field.Battle.unitList.Where(static unit => unit.Sneak))
            statue.prepareing = true;
        return (field, commander);
    }

    void Play(int id, Protagonist commander, Vector3 at) => Play(rows.Card(id).Clone(), commander, at);

    static void Play(Card card, Protagonist commander, Vector3 at)
    {
        card.master = commander;
        BattleManager.Instance.UseMagic(card, at);
    }

    /// <summary>A card that makes all others ready doesn't do so for itself.</summary>
    [Theory]
    [InlineData(314)]
    [InlineData(413)]
    public void ACardThatReadiesOthersDoesntReadyItself(int id)
    {
        var (field, commander) = Command();
        var card = rows.Card(id).Clone();
        (card.master, card.slotIndex, commander.mana) = (commander, 0, 100);
        commander.magicCards[0] = card;
        field.Ticks(1);
        card.accTimeForCD = card.CD;
        commander.UseMagic(0, Vector3.Zero);
        Assert.Equal((0f, 100), (card.accTimeForCD, commander.mana));
    }

    /// <summary>
    /// The vow stops the blow that would destroy the wall, and protects it from the next tick on, but not from another blow in the same
    /// tick.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    public void AVowSavesTheWallOnce(int ticksBetween, bool stands)
    {
        var (field, commander) = Command();
        var enemy = field.Add(2);
        Play(407, commander, Vector3.Zero);
        field.Ticks(5);
        for (var blow = 0; blow < 2; blow++)
        {
            BattleCore.HandlePackage(commander.wall, new DamagePackage(enemy, 1e9, DamageType.Real));
            field.Ticks(ticksBetween);
        }
        Assert.Equal(stands, !commander.wall.deathTrigger && !commander.wall.IsDead);
    }

    /// <summary>The player can have three raised units. A dead one keeps its place until it is the oldest.</summary>
    [Fact]
    public void AFourthRaisedUnitReplacesTheOldest()
    {
        var (field, commander) = Command();
        Play(1301, commander, Vector3.Zero);
        BattleUnit[] Raised() => [.. field.Battle.unitList.Where(static unit => unit is { armyID: 501, IsDead: false })];
        for (var kill = 1; kill <= 4; kill++)
        {
            BattleCore.HandlePackage(field.Add(2, kill, change: static data => data.hp = 1), new DamagePackage(commander.theUnit));
            if (kill == 3)
                Raised()[^1].KillDirectly(commander.theUnit, true, true, true);
            field.Ticks(1);
        }
        Assert.Equal(2, Raised().Length);
    }

    /// <summary>This holds also for an enemy who is already dying from another blow.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void EnemiesKilledByTheFinalVerdictStayDead(bool isFalling)
    {
        var (field, commander) = Command();
        var enemy = field.Add(2, change: static data => (data.hp, data.canRebornTimes, data.deathStay) = (1, 3, true));
        if (isFalling)
            enemy.KillDirectly(commander.theUnit, false, true, false);
        Play(338, commander, Vector3.Zero);
        field.Ticks(50);
        Assert.Equal((true, false), (enemy.IsDead, enemy.IsCanReborn));
    }

    /// <summary>The shackle flies farther in a tick than its victim is wide.</summary>
    [Fact]
    public void AFastShackleDoesntFlyThroughItsVictim()
    {
        for (var at = 0f; at < 2.4f; at += 0.3f)
        {
            var (field, commander) = Command();
            var enemy = field.Add(2, at);
            Play(206, commander, enemy.position);
            field.Ticks(30);
            Assert.True(enemy.IsTheBuffExist(21206), $"at {at}");
        }
    }

    /// <summary>Away from the middle of the field, too, a card hits the enemies under its marker and no others.</summary>
    [Theory]
    [InlineData(118)]
    [InlineData(354)]
    public void ACardHitsExactlyTheEnemiesUnderItsMarker(int id)
    {
        var (field, commander) = Command();
        var (card, place) = (rows.Card(id).Clone(), new Vector3(4f, 0f, 7f));
        card.master = commander;
        var (marked, struck) = (new List<int>(), new List<int>());
        for (var i = 0; i < 40; i++)
        {
            var (number, enemy) = (i, field.Add(2, i % 8 * 4f - 12f, i / 8 * 4f - 8f));
            enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
            {
                if (hit.smallSID == id)
                    struck.Add(number);
            });
            if (field.Battle.Under(card, place).Contains(enemy))
                marked.Add(number);
        }
        Play(card, commander, place);
        field.Ticks(25);
        Assert.Equal(marked, struck.Order());
    }

    /// <summary>A hound's fire goes on hurting after its bite, and a boss who vanishes into smoke is hidden.</summary>
    [Fact]
    public void AHoundsFireBurnsOnAndABossHidesInSmoke()
    {
        var field = rows.Field();
        var boss = field.Add(2, change: static data => data.magicPower = 0);
        var victim = field.Add(1, -3f);
        (boss.targetUnit, boss.currentState) = (victim, UnitState.Attack);
        victim.AddBuff(SingleBuff.Get((int)rows.Skill(2042).args[1], boss, (float)rows.Skill(2042).args[2])!, true);
        field.Ticks(110);
        Assert.Equal(960, victim.HP, 6);
        boss.ConjureSkillMandatory(SkillEffect.Create(rows.Skill(2072), boss)!);
        field.Ticks(20);
        Assert.True(boss.Sneak);
    }

    /// <summary>If a boss's entrance skill is a rule, or a leap without a target, he comes in as usual.</summary>
    [Theory]
    [InlineData(30001)]
    [InlineData(30103)]
    [InlineData(20301)]
    [InlineData(1023)]
    public void ABossComesInEvenIfHisEntranceSkillCantBeUsed(int debut)
    {
        var field = rows.Field();
        var boss = field.Add(2, change: data => data.debutSkill = rows.Skill(debut));
        field.Ticks(100);
        Assert.Equal(UnitState.Idle, boss.currentState);
    }
}
