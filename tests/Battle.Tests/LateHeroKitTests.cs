namespace Quillmark.Battle.Tests;

/// <summary>Skills of the heroes of the Middle Kingdom, of the islands in the east, and of farther away.</summary>
public class LateHeroKitTests : KitBench
{
    static readonly HashSet<int> shields = [1, 1031711];

    public LateHeroKitTests()
    {
        field.Scripts["getSkillDataByIDAndLV"] = SkillData? (int id, int level) =>
            new SkillData { id = id, effectID = id, lv = level, args = [100, 100, 100, 100] };
        HideStatues();
    }

    protected override SingleBuff MakeBuff(int id, BattleUnit? source)
    {
        var buff = base.MakeBuff(id, source);
        if (shields.Contains(id))
            buff.effects[0].effect = "Shield";
        return buff;
    }

    void Fell(BattleUnit unit)
    {
        unit.KillDirectly(hero, false, true, false);
        field.Ticks(1);
    }

    /// <summary>The other units on the hero's side.</summary>
    List<BattleUnit> Mine => hero.Friends.WithComing.Except(hero).ToList().FindAll(static unit => !unit.Sneak);

    /// <summary>The seconds until an enemy ahead is first hit, and his life at the end.</summary>
    [Theory]
    [InlineData(103032, 1f, 850, "150 4")]
    [InlineData(103033, 1.1f, 880, "120")]
    [InlineData(103043, 0.7f, 550, "60 150")]
    [InlineData(103052, 0.8f, 840, "0 160")]
    [InlineData(103062, 1.98f, 750, "50 5")]
    [InlineData(103082, 0.5f, 840, "160")]
    [InlineData(103083, 1.1f, 880, "120")]
    [InlineData(103122, 0.66f, 800, "200")]
    [InlineData(103123, 0.6f, 780, "10 200 120 1")]
    [InlineData(103132, 1f, 820, "180")]
    [InlineData(103142, 1f, 850, "150 5")]
    [InlineData(103143, 1f, 850, "4 150 5")]
    [InlineData(103163, 1f, 675.13, "10 200 50 20")]
    [InlineData(103172, 0.15f, 800, "200 5")]
    [InlineData(103173, 0.7f, 808, "160 5 20")]
    [InlineData(103182, 1f, 600, "5 80 2")]
    [InlineData(103213, 1f, 820, "3 60")]
    [InlineData(103243, 2.27f, 580, "40 60 6")]
    [InlineData(103252, 1.5f, 840, "160")]
    [InlineData(103253, 1.5f, 760, "120 120")]
    [InlineData(103272, 1.5f, 840, "160")]
    [InlineData(103273, 1.07f, 100, "1 60 3")]
    [InlineData(104042, 0.8f, 960, "20 80 1 40")]
    [InlineData(104052, 0.8f, 840, "160 60")]
    [InlineData(104053, 0.7f, 880, "120 30 30 30")]
    [InlineData(104062, 1.3f, 740, "120 140")]
    [InlineData(104063, 0.5f, 860, "60 8 8")]
    [InlineData(104072, 1.33f, 850, "150 6 100")]
    [InlineData(104073, 1.03f, 800, "50 4 20")]
    [InlineData(104082, 0.6f, 700, "140 160")]
    [InlineData(104083, 1f, 860, "140 10 60 20")]
    [InlineData(104092, 0.37f, 720, "40 100 30 30 5")]
    [InlineData(104103, 0.66f, 730, "150 120")]
    [InlineData(104112, 0.6f, 860, "140 4")]
    [InlineData(104113, 0.6f, 890, "110")]
    [InlineData(104122, 0.37f, 790, "120 100 150 120")]
    [InlineData(104123, 0.7f, 840, "10 60 20 120 80")]
    [InlineData(104133, 2.17f, 820, "3 60 30")]
    [InlineData(104242, 0.9f, 760, "120 120 40 20")]
    [InlineData(104243, 0.67f, 800, "150 150 20")]
    [InlineData(105013, 1.57f, 800, "100 10 2.5 100")]
    [InlineData(105053, 1.3f, 400, "200 5 80")]
    [InlineData(105072, 1.5f, 790, "0 120 150")]
    [InlineData(105073, 0.1f, 760, "60 40 1.1")]
    [InlineData(105082, 1.33f, 860, "140")]
    [InlineData(105092, 0.66f, 870, "130")]
    [InlineData(105093, 0.6f, 640, "120 80")]
    [InlineData(105102, 0.91f, 600, "2 4 50 100")]
    [InlineData(105113, 1.57f, 650, "20 100 150 1.5")]
    [InlineData(105122, 1.33f, 800, "4 50 5")]
    [InlineData(105143, 0.45f, 700, "150 150 20 2")]
    public void ACastHitsAnEnemyAhead(int skill, float seconds, double left, string args) => StrikesOneAhead(skill, seconds, left, args);

    [Fact]
    public void TwoUnitsThatHoldEachOtherDontPassDamageOnForever()
    {
        var other = field.Add(2, z: 4f);
        foreach (var unit in (BattleUnit[])[hero, other])
        {
            unit.events.On(Ev.BKB, static _ => true);
            unit.events.On(Ev.CantBePush, static _ => true);
            (unit.baseHP, unit.HP) = (1e6, 1e6);
            unit.RefreshData();
            var embrace = SkillEffect.Create(new SkillData { id = 104133, effectID = 104133, args = [3, 0, 30] }, unit)!;
            Assert.True(embrace.CanUse());
            unit.ConjureSkillMandatory(embrace);
        }
        field.Ticks(SMEffect.Ticks(1.5f));
        var (mine, hers) = (hero.HP, other.HP);
        BattleCore.HandlePackage(hero, new DamagePackage(other) { damageNum = 100, damageType = DamageType.Real });
        // She passes 30 on, and gets 9 of them back.
        Assert.Equal((109, 30), (Math.Round(mine - hero.HP, 3), Math.Round(hers - other.HP, 3)));
    }

    /// <summary>The seconds for which a cast holds the hero.</summary>
    [Theory]
    [InlineData(103032, 1.43f, "150 4")]
    [InlineData(103033, 1.66f, "120")]
    [InlineData(103042, 1.7f, "60 0 8")]
    [InlineData(103043, 1.2f, "60 150")]
    [InlineData(103052, 1.8f, "0 160")]
    [InlineData(103062, 2f, "50 5")]
    [InlineData(103072, 3f, "100 8 20")]
    [InlineData(103082, 1.1f, "160")]
    [InlineData(103083, 2.1f, "120")]
    [InlineData(103092, 1.33f, "60 80 60")]
    [InlineData(103093, 4f, "30 40 60 40")]
    [InlineData(103103, 1.8f, "60 60")]
    [InlineData(103122, 1.33f, "200")]
    [InlineData(103123, 1.1f, "10 200 120 1")]
    [InlineData(103152, 1.2f, "7 40 60")]
    [InlineData(103153, 4f, "0 80 4")]
    [InlineData(103162, 1.15f, "50")]
    [InlineData(103163, 4f, "60")]
    [InlineData(103172, 1.1f, "20 5")]
    [InlineData(103173, 1.1f, "16 5 20")]
    [InlineData(103183, 0.7f, "80")]
    [InlineData(103243, 1.3f, "40 60 6")]
    [InlineData(103253, 2.2f, "120 120")]
    [InlineData(103282, 1.2f, "10 60 6")]
    [InlineData(103283, 4f, "20 0 6 4")]
    public void ACastHoldsItsHeroForItsTime(int skill, float seconds, string args)
    {
        var enemy = field.Add(2, z: 9f, change: static data => data.hp = 1e5);
        field.Battle.boss = enemy;
        Cast(skill, [.. args.Split(' ').Select(double.Parse)]);
        Assert.Equal(SMEffect.Ticks(seconds), field.Until(() => hero.currentState != UnitState.Conjure));
    }

    [Theory]
    [InlineData(103093, "30 40 0")]
    [InlineData(103213, "3 60")]
    public void AnAreaAttackAlsoHitsEnemiesOnTheWall(int skill, string args)
    {
        var (below, above) = (field.Add(2, z: 9f), field.Add(2, z: 10f));
        above.onWall = true;
        Cast(skill, [.. args.Split(' ').Select(double.Parse)]);
        field.Ticks(40);
        Assert.True(below.HP < 1000);
        Assert.Equal(below.HP, above.HP);
    }

    [Fact]
    public void CorvessasHoundAppearsAndAttacksWithHerCast()
    {
        Learn<UnitSkill103026>(hero, 50, 50, 50, 130, 20);
        field.Ticks(30);
        var hound = Assert.Single(Mine);
        Assert.Equal((9906, 100, 630), (hound.armyID, hound.ATK, hound.MaxHP));
        hound.SetAI(new FoolishAI());
        field.Ticks(60);
        var enemy = field.Add(2, z: 9f);
        hero.targetUnit = enemy;
        Attack(enemy, hound);
        Assert.Equal(550, hound.HP);
        Cast(103028, 180, 2, 180);
        field.Until(() => hero.currentState == UnitState.Idle);
        // Her blow, the hound's bite, and her charge.
        Assert.Equal(1000 - 180 - 100 - 180, enemy.HP);
        Assert.True(BattleCore.GetDistanceContainsRadius(hero, enemy) < 2f);
    }

    [Fact]
    public void CorvessaHasOneHoundEvenIfSheWhistlesTwice()
    {
        var kennel = Learn<UnitSkill103021>(hero, 50, 50, 50, 130);
        for (var whistle = 0; whistle < 2; whistle++)
        {
            field.Battle.UseSkill(SkillEffect.Create(new SkillData { id = 103021, effectID = 103021, args = [50, 50, 50, 130] }, hero)!);
            field.Ticks(10);
        }
        field.Ticks(60);
        Assert.Same(kennel.dog, Assert.Single(Mine));
    }

    [Fact]
    public void EachRevivalOfNezhaTakesLonger()
    {
        Learn<UnitSkill103041>(hero, 0, 20, 2);
        Fell(hero);
        Assert.InRange(field.Until(() => !hero.IsDead), 48, 52);
        Assert.Equal(1000, hero.HP);
        Fell(hero);
        Assert.InRange(field.Until(() => !hero.IsDead), 98, 102);
    }

    [Fact]
    public void EnemiesKilledByLiJingCantBeRevived()
    {
        Learn<UnitSkill103051>(hero, 0, 4, 25);
        var enemy = field.Add(2, z: 2f, change: data => (data.canRebornTimes, data.deathStay) = (3, true));
        enemy.HP = 300;
        Attack(hero, enemy);
        field.Ticks(50);
        Assert.True(enemy.IsDead);
        Assert.Empty(field.Battle.GetDeadUnitsByCamp(2));
    }

    [Theory]
    [InlineData(103051, "0 4 25 0")]
    [InlineData(103081, "30 30 30 3")]
    public void AnEnemyWhoCantBeRevivedCanStillBecomeAGhost(int skill, string args)
    {
        hero.AddSkill(new SkillData { id = skill, effectID = skill, args = [.. args.Split(' ').Select(double.Parse)] });
        var enemy = field.Add(2, z: 2f, change: static data => (data.canRebornTimes, data.deathStay) = (3, true));
        enemy.events.On(Ev.AfterSufferDamage, (_, _, _) => enemy.EnterGhostState(1f));
        enemy.HP = 50;
        Attack(hero, enemy);
        Assert.Equal((true, false), (enemy.GhostState, enemy.deathTrigger));
        field.Until(() => enemy.IsDead);
        Assert.Empty(field.Battle.GetDeadUnitsByCamp(2));
    }

    [Fact]
    public void TheLadyOfYaochiReturnsWhenHerLeopardDies()
    {
        var enemy = field.Add(2, z: 9f);
        Cast(103073, 4, 30, 30, 50);
        field.Ticks(30);
        var leopard = Assert.Single(Mine);
        Assert.DoesNotContain(hero, field.Battle.unitList);
        Assert.Equal(enemy, leopard.targetUnit);
        Attack(leopard, enemy);
        Assert.Equal(1000 - 50 - 100, enemy.HP);
        field.Until(() => leopard.IsDead);
        // She has to be back in the same tick: a side without any units loses.
        Assert.Contains(hero, field.Battle.unitList);
    }

    /// <summary>A hero who is killed in the tick in which his skill removes him from the field dies at once.</summary>
    [Theory]
    [InlineData(103073, 0.66f)]
    [InlineData(104043, 0.6f)]
    public void AHeroKilledWhileHisSkillRemovesHimDiesAtOnce(int skill, float seconds)
    {
        var enemy = field.Add(2, z: 9f, change: static data => data.atk = 1e5);
        Cast(skill, 40, 2, 6, 50);
        field.Ticks(SMEffect.Ticks(seconds) - 1);
        Attack(enemy, hero);
        field.Ticks(1);
        Assert.True(hero.IsDead);
        Assert.Empty(Mine);
    }

    [Fact]
    public void ChangESharesHerDamageWithTheHealthiestAlly()
    {
        var (friend, weak, enemy) = (field.Add(1, z: 2f), field.Add(1, z: 3f, change: static data => data.hp = 500), field.Add(2, z: 4f));
        Learn<UnitSkill103091>(hero, 0, 40, 20);
        field.Ticks(2);
        Attack(enemy, hero);
        Assert.Equal((950, 960, 500), (hero.HP, friend.HP, weak.HP));
        Fell(friend);
        Attack(enemy, hero);
        Assert.Equal(850, hero.HP);
    }

    [Fact]
    public void AnUpgradeKeepsWhatSkillsHaveChanged()
    {
        Learn<UnitSkill103101>(hero, 4, 40, 40);
        var fighter = field.Add(1, change: data => (data.attacktype, data.attackRange) = (AttackType.Ranged, 16f));
        Learn<UnitSkill105071>(fighter, 10, 10, 10, 10, 10, 10);
        var (cat, serpent) = (field.Add(1), field.Add(1));
        Learn<UnitSkill101051>(cat, 0, 15);
        Learn<UnitSkill100091>(serpent, 0, 1000);
        serpent.GetUnitSkill<UnitSkill100091>()!.AddBuff(33);
        field.Ticks(20);
        foreach (var unit in (BattleUnit[])[hero, fighter, cat, serpent])
            unit.ApplyNewData(unit.ud);
        field.Ticks(2);
        Assert.Equal((9999f, AttackType.Melee, 3f), (hero.maxAttackRange, fighter.nowAttackType, fighter.maxAttackRange));
        Assert.Equal((0.15, 0.9f), (cat.baseDodgeRate, serpent.bodyRadius));
    }

    [Fact]
    public void HouYisCastFiresAllHisArrows()
    {
        Learn<UnitSkill103102>(hero, 60, 100, 10, 10);
        var enemy = field.Add(2, z: 20f, change: static data => data.hp = 5000);
        Cast(103103, 50, 50);
        field.Until(() => hero.currentState == UnitState.Idle);
        field.Ticks(20);
        Assert.Equal(5000 - 9 * (200 + 20), enemy.HP);
        var quiver = hero.GetUnitSkill<UnitSkill103102>()!;
        Assert.True(quiver.HasArrow());
        // If he dies right after the great shot, no arrow stays above his grave.
        Cast(103103, 50, 50);
        field.Ticks(36);
        Fell(hero);
        field.Ticks(30);
        Assert.False(quiver.HasArrow());
    }

    [Theory]
    [InlineData(100, 100)]
    [InlineData(600, 250)]
    [InlineData(1500, 1000)]
    public void MazuReducesHeavyHitsThatDontKill(double attack, double lost)
    {
        Learn<UnitSkill103111>(hero, 25, 0, 40);
        var enemy = field.Add(2, z: 2f, change: data => data.atk = attack);
        Attack(enemy, hero);
        Assert.Equal(1000 - lost, hero.HP);
    }

    [Fact]
    public void NuwasClayFiguresMergeIntoOne()
    {
        var clay = Learn<UnitSkill103211>(hero, 10, 2, 60, 30, 100);
        field.Ticks(60);
        Assert.Equal(2, Mine.Count);
        var enemy = field.Add(2, z: 12f);
        hero.targetUnit = enemy;
        Cast(103212, 150);
        field.Until(() => clay.dic.ContainsValue(3));
        field.Ticks(1);
        var great = clay.dic.Single(static pair => pair.Value == 3).Key;
        Assert.Equal((180, true, false), (great.ATK, great.IsSkillExist(103214), great.IsSkillExist(103215)));
        // One figure was there already and had attacked the enemy; the other one ran through him.
        Assert.Equal(1000 - 60 - 90, enemy.HP);

        // A figure that is held up on its way still hurts enemies that come near.
        var late = clay.CreateHuman(new Vector3(30f, 0f, 0f), Quaternion.Identity)!;
        Cast(103212, 150);
        field.Ticks(SMEffect.Ticks(1.3f) + 1);
        late.AddBuff(SingleBuff.Get(2001, enemy, 100f), true);
        field.Ticks(100);
        var victim = field.Add(2, late.position.X, late.position.Z + 2f);
        field.Ticks(2);
        Assert.Equal(1000 - 90, victim.HP);
    }

    [Fact]
    public void AClayFigureThatDiesWhileMergingTakesNoLifeFromTheOther()
    {
        var clay = Learn<UnitSkill103211>(hero, 10, 2, 60, 30, 100);
        field.Ticks(60);
        hero.targetUnit = field.Add(2, z: 12f);
        Cast(103212, 150);
        field.Ticks(SMEffect.Ticks(1.3f) + 1);
        var run = clay.dic.Keys.Select(static figure => figure.conjureSkillEffect).OfType<SkillEffect9004>().First();
        run.master.HP = -5000;
        run.arriveAction!();
        Assert.True(run.targetUnit!.HP > 0);
    }

    [Fact]
    public void QuennardKeepsHisBuffAfterARevivalButHisAllyDoesnt()
    {
        var friend = field.Add(1, z: 3f, change: static data => (data.canRebornTimes, data.deathStay) = (3, true));
        var enemy = field.Add(2, z: 4f, change: static data => data.hp = 5000);
        Learn<UnitSkill103241>(hero, 20, 1);
        field.Ticks(5);
        Attack(hero, enemy);
        Attack(friend, enemy);
        Assert.Equal(5000 - 2 * 120, enemy.HP);
        foreach (var unit in (BattleUnit[])[friend, hero])
        {
            Fell(unit);
            field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Contains(unit));
            field.Battle.RebornTheUnit(unit, unit, true, 1);
            field.Ticks(2);
        }
        Attack(hero, enemy);
        Attack(friend, enemy);
        Assert.Equal(5000 - 3 * 120 - 100, enemy.HP);
    }

    /// <summary>Has the hero dodge a blow with Baihu's skills, and returns the enemy who struck.</summary>
    BattleUnit DodgeAsBaihu()
    {
        hero.AddSkill(new SkillData { id = 103262, effectID = 103262, args = [2, 120, 60, 4] });
        hero.AddSkill(new SkillData { id = 103263, effectID = 103263, args = [1, 150, 100] });
        var enemy = field.Add(2, z: 2f);
        hero.events.On(Ev.ExtraDodgeRate, static _ => 2);
        field.Ticks(1);
        Attack(enemy, hero);
        return enemy;
    }

    [Fact]
    public void BaihuStrikesBackAfterADodge()
    {
        var enemy = DodgeAsBaihu();
        Assert.Equal(28, field.Until(() => enemy.HP < 1000));
        Assert.Equal(820, enemy.HP);
        Assert.Equal(16, field.Until(() => enemy.HP < 820));
        Assert.Equal(570, enemy.HP);
    }

    [Fact]
    public void BaihuDoesntStrikeBackAtADeadEnemy()
    {
        var enemy = DodgeAsBaihu();
        field.Ticks(10);
        Fell(enemy);
        field.Ticks(30);
        Assert.Equal(UnitState.Idle, hero.currentState);
    }

    [Fact]
    public void ZhuquesMeteorsLeaveABurningCircle()
    {
        Learn<UnitSkill103272>(hero, 160, 10, -10, 5);
        var enemy = field.Add(2, z: 9f);
        Cast(103272, 160, 10, -10, 5);
        field.Ticks(300);
        Assert.Equal(1000 - 160 - 21 * 10, enemy.HP);
    }

    [Fact]
    public void SusanoosPhantomsVanishWhenTheirOpponentDies()
    {
        var enemy = field.Add(2, z: 9f, change: static data => data.hp = 1e6);
        Cast(104033, 3, 40);
        field.Ticks(30);
        Assert.Equal(3, Mine.Count);
        Assert.All(Mine, static phantom => Assert.Equal(40, phantom.baseATK));
        field.Until(() => enemy.GetBuffById(1040321) != null);
        Fell(enemy);
        field.Ticks(3);
        Assert.Empty(Mine);
    }

    [Fact]
    public void KagutsuchiDiesWithHisLastPhantom()
    {
        Cast(104043, 40, 2, 6);
        field.Ticks(20);
        var phantoms = Mine;
        Assert.Equal((2, false), (phantoms.Count, field.Battle.unitList.Contains(hero)));
        Fell(phantoms[0]);
        phantoms[1].transform.position = new Vector3(5f, 0f, 5f);
        Fell(phantoms[1]);
        field.Ticks(1);
        Assert.Equal((true, 5f), (hero.IsDead, hero.position.X));
    }

    [Fact]
    public void TakemikazuchiHatchesWithTheLifeThatHisEggHasLeft()
    {
        var friend = field.Add(1, z: 3f);
        Learn<UnitSkill104091>(hero, 60, 30, 40, 2);
        Fell(hero);
        var egg = Mine.Single(unit => unit != friend);
        field.Ticks(2);
        Assert.Equal((9912, 300, 120), (egg.armyID, egg.HP, friend.ATK));
        egg.HP = 200;
        field.Until(() => !hero.IsDead);
        field.Ticks(2);
        Assert.Equal((200, true, 100), (hero.HP, egg.IsDead, friend.ATK));
    }

    [Fact]
    public void TakemikazuchisEggIsEquallyToughInATeamBattle()
    {
        field.Scripts["getUnitDataByID"] = UnitData? (int id) => new UnitData { id = id, prefabName = "egg", toughness = 100 };
        Learn<UnitSkill104091>(hero, 60, 30, 40, 2);
        Fell(hero);
        field.Ticks(2);
        Assert.Equal(100, Mine.Single().Toughness);
    }

    [Fact]
    public void IzanamisCurseLeapsToAnotherEnemyWhenItsVictimDies()
    {
        var (first, second, far) = (field.Add(2, z: 9f, change: static data => data.hp = 100), field.Add(2, z: 12f), field.Add(2, 20f));
        Cast(104072, 150, 6, 100);
        field.Ticks(40);
        Assert.Equal((true, 900, 1000), (first.IsDead, second.HP, far.HP));
        far.transform.position = second.position;
        Fell(second);
        Assert.Equal(900, far.HP);
    }

    [Fact]
    public void BishamontenTakesAShareOfNearbyAlliesDamage()
    {
        var (friend, far, enemy) = (field.Add(1, z: 3f), field.Add(1, 25f), field.Add(2, z: 5f));
        Cast(104102, 15, 30);
        field.Ticks(20);
        Attack(enemy, friend);
        Attack(enemy, far);
        Assert.Equal((930, 970, 900), (friend.HP, hero.HP, far.HP));
        field.Ticks(100);
        Attack(enemy, friend);
        Assert.Equal(830, friend.HP);
    }

    [Fact]
    public void MakamisCastSpendsHisMarksAndHealsHim()
    {
        Learn<UnitSkill104211>(hero, 10, 15, 10);
        var (marked, other) = (field.Add(2, z: 3f), field.Add(2, z: 5f));
        hero.HP = 500;
        Attack(hero, marked);
        Assert.Equal((900, 510), (marked.HP, hero.HP));
        Cast(104213, 30, 30, 1, 15);
        field.Ticks(30);
        Assert.Equal((840, 940, 1000), (marked.HP, other.HP, hero.HP));
        Assert.Null(marked.GetBuffById(1042112));
    }

    [Fact]
    public void OrochiPaysForEachRevivalWithSouls()
    {
        Learn<UnitSkill104241>(hero, 20, 15, 5, 30, 5);
        Fell(hero);
        field.Until(() => !hero.IsDead);
        Assert.Equal(300, hero.HP);
        // The next revival costs twelve souls, and he has none.
        Fell(hero);
        field.Ticks(100);
        Assert.True(hero.IsDead);
    }

    [Fact]
    public void InariEscapesAHitAndLeavesAnExplodingPhantom()
    {
        Learn<UnitSkill104251>(hero, 30, 100);
        var (enemy, near, far) = (field.Add(2, z: 2f, change: static data => data.hp = 5000), field.Add(2, z: 5f), field.Add(2, 20f));
        Attack(enemy, hero);
        var phantom = Assert.Single(Mine);
        Assert.Equal((1000, 400, far.position - Vector3.UnitZ), (hero.HP, phantom.MaxHP, hero.position));
        Attack(enemy, hero);
        Assert.Equal(900, hero.HP);
        field.Ticks(155);
        Assert.Equal((true, 600, 1000), (phantom.IsDead, near.HP, far.HP));
    }

    [Theory]
    [InlineData(104252, 2)]
    [InlineData(105132, 1)]
    public void ACastAtFarUnitsIgnoresATouchingOne(int skill, int camp)
    {
        field.Add(camp, z: 0.5f);
        var cast = SkillEffect.Create(new SkillData { id = skill, effectID = skill, args = [100, 100] }, hero)!;
        Assert.False(cast.CanUse());
        field.Add(camp, z: 9f);
        Assert.True(cast.CanUse());
    }

    /// <summary>A phantom's fury ends with its time, not with the opponent's death.</summary>
    [Fact]
    public void APhantomsFuryGoesOnAfterItsOpponentsDeath()
    {
        var fury = Learn<UnitSkill104034>(hero, 4, 5, 7, 10);
        var enemy = field.Add(2, z: 9f);
        var duel = (SkillEffect104035)Ready(104035, hero, 4, 250, 10, 60);
        duel.SetByOut(enemy, static _ => { });
        hero.ConjureSkillMandatory(duel);
        field.Until(() => fury.beMax);
        Fell(enemy);
        field.Ticks(20);
        Assert.True(fury.beMax);
        Assert.InRange(field.Until(() => !fury.beMax), 60, 80);
    }

    static SkillEffect Ready(int skill, BattleUnit caster, params double[] args)
    {
        var cast = SkillEffect.Create(new SkillData { id = skill, effectID = skill, args = args }, caster)!;
        Assert.True(cast.CanUse());
        return cast;
    }

    [Fact]
    public void AsurasNextAttackStrikesSeveralTimes()
    {
        var enemy = field.Add(2, z: 2f);
        Cast(105042, 4, 80);
        field.Ticks(20);
        Attack(hero, enemy);
        Assert.Equal(1000 - 4 * 80, enemy.HP);
        Attack(hero, enemy);
        Assert.Equal(580, enemy.HP);
    }

    [Fact]
    public void IndraCutsATriangle()
    {
        hero.transform.forward = Vector3.UnitX;
        var (inside, onTheWay, outside) = (field.Add(2, 4f), field.Add(2, 22f, 9f), field.Add(2, 9f, -9f));
        hero.targetUnit = inside;
        Cast(105052, 100);
        field.Ticks(60);
        // Hit by one side of the triangle and by its inside; by the two sides that meet at a corner; not at all.
        Assert.Equal((600, 800, 1000), (inside.HP, onTheWay.HP, outside.HP));
    }

    [Fact]
    public void VishnuSharesDamageAndRevivesAnAllyByHisDeath()
    {
        var friend = field.Add(1, z: 3f, change: static data => (data.canRebornTimes, data.deathStay) = (1, true));
        var enemy = field.Add(2, z: 5f);
        Learn<UnitSkill105061>(hero, 20, 40, 150);
        field.Ticks(4);
        Attack(enemy, friend);
        Assert.Equal((920, 980), (friend.HP, hero.HP));
        Fell(friend);
        field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Contains(friend));
        Fell(hero);
        Assert.Equal((false, 550), (friend.IsDead, friend.HP));
    }

    [Fact]
    public void ShivaTurnsIntoAnArcherInsteadOfDying()
    {
        Learn<UnitSkill105071>(hero, 40, 40, 10, 200, 200, 20);
        var enemy = field.Add(2, z: 2f, change: static data => data.atk = 1e5);
        field.Ticks(1);
        Assert.Equal((140, 3f), (hero.ATK, hero.baseAttackRange));
        Attack(enemy, hero);
        field.Ticks(1);
        Assert.Equal((1000, 100, 140, 16f), (hero.HP, hero.ATK, hero.MagicPower, hero.baseAttackRange));
        enemy.HP = 300;
        Attack(hero, enemy);
        field.Ticks(1);
        Assert.True(enemy.IsDead);
    }

    [Fact]
    public void BrahmaRevivesInPlaceOfHisAvatar()
    {
        Learn<UnitSkill105081>(hero, 40, 50, 120);
        field.Ticks(1);
        var avatar = Assert.Single(Mine);
        var enemy = field.Add(2, avatar.position.X, avatar.position.Z + 3f);
        Fell(hero);
        Assert.Equal((true, 880), (avatar.deathTrigger || avatar.IsDead, enemy.HP));
        field.Until(() => !hero.IsDead);
        Assert.Equal((400, avatar.position), (hero.HP, hero.position));
    }

    [Fact]
    public void DorvaneksAttackGrowsWithTheMarksOnHisTarget()
    {
        Learn<UnitSkill105121>(hero, 5, 10, 6, 5);
        var enemy = field.Add(2, z: 3f);
        for (var attack = 0; attack < 4; attack++)
            Attack(hero, enemy);
        Assert.Equal(0.15, hero.GetBuffById(1051212)!.effects[0].GetValue(), 6);
    }

    [Fact]
    public void GarudaReturnsToHisPlaceAfterHisFlight()
    {
        var home = hero.position;
        var enemy = field.Add(2, z: 2f);
        Cast(105133, 100, 60);
        field.Until(() => hero.currentState == UnitState.Idle);
        Assert.True(Space.Length(hero.position - home) <= 1.6f);
        // On his way out, on his way back, and when he lands.
        Assert.Equal(1000 - 3 * 130, enemy.HP);
    }

    [Fact]
    public void FatherFrostHitsNewEnemiesAndHealsAlliesWhoKill()
    {
        var friend = field.Add(1, z: 3f);
        friend.HP = 100;
        Learn<UnitSkill105141>(hero, 60, 8, 1);
        var enemy = field.Add(2, z: 5f);
        field.Until(() => enemy.HP < 1000);
        Assert.Equal(940, enemy.HP);
        enemy.HP = 50;
        Attack(friend, enemy);
        field.Until(() => friend.HP > 100);
        Assert.Equal((180, 1), (friend.HP, friend.GetBuffById(1051411)!.layer));
        // The sledge can reach an enemy on the wall.
        field.Add(2, z: 9f).onWall = true;
        Ready(105143, hero);
    }

    [Fact]
    public void FatherFrostThrowsNoPresentAtADeadEnemy()
    {
        Learn<UnitSkill105141>(hero, 60, 8, 1);
        var enemy = field.Add(2, z: 5f);
        field.Until(() => enemy.HP < 1000);
        enemy.HP = 50;
        BattleCore.CreateProjectile("arrow", hero.position, Quaternion.Identity, Vector3.One)
            .Init(enemy, new DamagePackage(hero), 50f, false, null, null, null);
        field.Until(() => enemy.IsDead);
        Assert.DoesNotContain(field.Battle.allProjectileList, shot => !shot.destroyed && shot.targetUnit == enemy);
    }

    [Fact]
    public void FatherFrostRewardsASurvivedDeadlyHitOnce()
    {
        var friend = field.Add(1, z: 3f);
        friend.HP = 100;
        Learn<UnitSkill105141>(hero, 60, 8, 1);
        var enemy = field.Add(2, z: 5f);
        field.Until(() => enemy.HP < 1000);
        enemy.events.On(Ev.AfterSufferDamage, (_, _, _) => (enemy.deathTrigger, enemy.HP) = (false, 1));
        for (var i = 0; i < 3; i++)
        {
            Attack(friend, enemy);
            field.Ticks(25);
        }
        Assert.Equal(180, friend.HP);
    }
}
