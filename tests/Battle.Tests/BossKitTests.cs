namespace Quillmark.Battle.Tests;

/// <summary>Skills of monsters and bosses, and sets of equipment.</summary>
public class BossKitTests : KitBench
{
    static readonly HashSet<int> shields = [1, 109, 2040, 2061, 2076];

    protected override SingleBuff MakeBuff(int id, BattleUnit? source)
    {
        var buff = base.MakeBuff(id, source);
        if (!shields.Contains(id))
            return buff;
        // Like a shield in the game, the buff has to end with its last effect.
        buff.effects.RemoveRange(1, buff.effects.Count - 1);
        buff.effects[0].effect = "Shield";
        return buff;
    }

    public BossKitTests() => KnowAllSkills(field);

    static void KnowAllSkills(TestField lab) => lab.Scripts["getSkillDataByIDAndLV"] =
        SkillData (int id, int level) => new SkillData { id = id, effectID = id, lv = level, args = [2, 2, 2, 2, 2, 2, 2], cd = 1 };

    /// <summary>The seconds until an enemy ahead is first hit, and his life at the end.</summary>
    [Theory]
    [InlineData(1009, 0.3f, 880, "120")]
    [InlineData(1017, 0.9f, 880, "120")]
    [InlineData(2001, 0.22f, 880, "8 120")]
    [InlineData(2013, 0.46f, 900, "1")]
    [InlineData(2020, 0.7f, 920, "80 57")]
    [InlineData(2021, 1f, 880, "120")]
    [InlineData(2023, 0.4f, 880, "120")]
    [InlineData(2026, 0.66f, 880, "120")]
    [InlineData(2029, 1f, 880, "120")]
    [InlineData(2031, 1.3f, 880, "120")]
    [InlineData(2038, 0.8f, 850, "15 3 57")]
    [InlineData(2039, 1.3f, 850, "15 3 57")]
    [InlineData(2042, 0.66f, 880, "120 57 3")]
    [InlineData(2046, 1.23f, 800, "100 0.7")]
    [InlineData(2048, 0.3f, 850, "15 3 57")]
    [InlineData(2051, 0.7f, 880, "8 120")]
    [InlineData(2060, 0.7f, 880, "120 57")]
    [InlineData(2066, 1f, 880, "120 57 3")]
    [InlineData(2068, 0.6f, 880, "120 57 3")]
    [InlineData(2071, 0.24f, 700, "3 100 57")]
    [InlineData(2075, 0.6f, 900, "100 2 50")]
    [InlineData(9003, 0.1f, 880, "120 57")]
    [InlineData(24, 0.4f, 880, "120")]
    [InlineData(25, 0.4f, 880, "120")]
    [InlineData(50, 2f, 880, "120 0")]
    [InlineData(83, 0.5f, 880, "0.5 120 2")]
    [InlineData(93, 0.72f, 880, "0.5 120 1 57 1 58")]
    public void ACastHitsAnEnemyAhead(int skill, float seconds, double left, string args)
    {
        HideStatues();
        var enemy = field.Add(2, z: 4f);
        (hero.targetUnit, hero.currentState) = (enemy, UnitState.Attack);
        Cast(skill, [.. args.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(double.Parse)]);
        var ticks = field.Until(() => enemy.HP < 1000);
        field.Ticks(300);
        Assert.InRange(ticks, SMEffect.Ticks(seconds) - 1, SMEffect.Ticks(seconds) + 1);
        Assert.Equal((left, UnitState.Idle), (Math.Round(enemy.HP, 3), hero.currentState));
    }

    /// <summary>Every passive skill does what it does without an error, and nothing of it stays when its owner loses it.</summary>
    [Fact]
    public void EveryPassiveWorksAndLeavesNothingBehind()
    {
        using var wrong = new Heard();
        foreach (var id in Kits.Numbers<UnitSkill>())
        {
            wrong.During = $"UnitSkill{id}: ";
            var lab = new TestField(BattleMode.WorldPVE);
            KnowAllSkills(lab);
            var commander = lab.Battle.protagonist!;
            BattleInput.Source = static _ => default;
            var owner = lab.Add(1, change: static data => (data.id, data.hp, data.canRebornTimes, data.deathStay) = (10999, 1e5, 3, true));
            lab.Add(1, 2f, 2f, static data => data.id = 10998);
            for (var i = 0; i < 4; i++)
                lab.Add(2, i, 2f, static data => (data.id, data.hp) = (10997, 500));
            lab.Battle.boss = lab.Battle.unitList[^1];
            owner.AddSkill(new SkillData { id = id, effectID = id, args = [2, 2, 2, 2, 2, 2, 2], cd = 1 });
            lab.Ticks(60);
            foreach (var enemy in lab.Battle.unitList.Where(static unit => unit.armyID == 10997).ToList())
            {
                foreach (var type in (AttackType[])[AttackType.Melee, AttackType.Ranged])
                {
                    Attack(owner, enemy, type);
                    Attack(enemy, owner, type);
                }
                BattleCore.HandlePackage(enemy, new DamagePackage(owner, 1000, 0, DamageTag.Range));
                BattleCore.HandlePackage(commander.wall, new DamagePackage(enemy));
                lab.Ticks(30);
            }
            owner.HP = owner.MaxHP / 100;
            lab.Ticks(60);
            owner.KillDirectly(owner, false, true, false);
            lab.Ticks(150);
            if (owner.IsDead)
                lab.Battle.RebornTheUnit(owner, owner, true, 1);
            lab.Ticks(20);
            owner.ClearSkills();
            lab.Ticks(20);
        }
        Assert.Empty(wrong.Lines);
    }

    [Fact]
    public void ThornsAndSplashDamageCauseNoFurtherDamage()
    {
        var (near, beside) = (field.Add(2, z: 2f), field.Add(2, x: 1.5f, z: 2f));
        Learn<UnitSkill61>(hero, 50);
        Learn<UnitSkill61>(near, 50);
        Attack(near, hero);
        Assert.Equal((900, 950), (hero.HP, near.HP));
        Learn<UnitSkill81>(hero, 3);
        Learn<UnitSkill75>(hero, 3, 50);
        Attack(hero, near);
        Assert.Equal((800, 900), (near.HP, beside.HP));
    }

    [Fact]
    public void ABombExplodesOnContactAndWhenKilled()
    {
        BattleUnit[] bombs = [field.Add(2, z: 30f), field.Add(2, x: 3f)];
        foreach (var bomb in bombs)
            Learn<UnitSkill4>(bomb, 10, 200);
        var (other, hits) = (field.Add(1, x: -2f), new HashSet<DamagePackage>());
        foreach (var struck in (BattleUnit[])[hero, other])
            struck.events.On(Ev.AfterSufferDamage, (hit, _, _) => hits.Add(hit));
        field.Ticks(10);
        Assert.Equal(1000, hero.HP);
        bombs[0].transform.position = hero.position + Vector3.UnitZ * 1.5f;
        field.Until(() => hero.HP < 1000);
        // The blast adds a part of the bomb's remaining life, and spares the other bomb. That one is killed later, with no life left.
        Assert.Equal((700, 700, 1), (hero.HP, other.HP, hits.Count));
        field.Ticks(1);
        Assert.Equal((true, false), (bombs[0].IsDead, bombs[1].IsDead));
        bombs[1].KillDirectly(hero, false, true, false);
        field.Ticks(1);
        Assert.Equal(500, hero.HP);
    }

    [Fact]
    public void AnAuraWeakensEnemiesOnlyWhileTheyAreNear()
    {
        var enemy = field.Add(2, z: 4f);
        Learn<UnitSkill65>(hero, -10, -20, 57);
        field.Ticks(4);
        Assert.Equal(-0.2, enemy.GetBuffById(57)!.effects[1].value1);
        enemy.transform.position = hero.position + Vector3.UnitZ * 10f;
        field.Ticks(4);
        Assert.Null(enemy.GetBuffById(57));
        enemy.transform.position = hero.position + Vector3.UnitZ * 4f;
        field.Ticks(4);
        hero.KillDirectly(enemy, false, true, false);
        field.Ticks(1);
        Assert.Null(enemy.GetBuffById(57));
    }

    [Fact]
    public void AnEscortMarchesUntilHalfOfItIsDead()
    {
        var boss = field.Add(2, x: -20f);
        var escort = new List<BattleUnit> { field.Add(2, x: -20f, z: 3f), field.Add(2, x: -20f, z: -3f) };
        foreach (var unit in escort.Append(boss))
            unit.backForward = Vector3.UnitX;
        var passive = Learn<UnitSkill2017>(boss);
        passive.SetUnits(escort);
        field.Ticks(3);
        Assert.True(escort.TrueForAll(static unit => unit.GetBuffById(7) != null && unit.currentState == UnitState.Conjure));
        for (var i = 0; i < 2; i++)
        {
            Assert.NotNull(boss.GetBuffById(7));
            escort[i].KillDirectly(hero, false, true, false);
            field.Ticks(30);
        }
        Assert.Null(boss.GetBuffById(7));
    }

    [Fact]
    public void AnotherBossTakesOverWhenTheShellBreaks()
    {
        var boss = field.Add(2, z: 3f);
        field.Battle.boss = boss;
        Learn<UnitSkill109>(boss, 20, 2005);
        Attack(hero, boss);
        field.Ticks(1);
        Assert.Equal(boss, field.Battle.boss);
        Attack(hero, boss);
        field.Ticks(1);
        Assert.Equal((2005, false), (field.Battle.boss!.armyID, field.Battle.unitList.Contains(boss)));
    }

    [Fact]
    public void TheWolfGrowsWithItsHitsAndThenDevoursAllEnemies()
    {
        var enemy = field.Add(2, z: 3f, change: static data => data.hp = 1e5);
        Learn<UnitSkill111>(hero, 5, 10, 10, 1, 1, 1);
        for (var i = 0; i < 5; i++)
            Attack(hero, enemy);
        field.Ticks(10);
        Assert.Equal(1.4f, hero.transform.localScale.X, 4);
        for (var i = 0; i < 5; i++)
            Attack(hero, enemy);
        field.Ticks(1);
        Assert.Equal(UnitState.Conjure, hero.currentState);
        Assert.Equal(32, field.Until(() => enemy.deathTrigger || enemy.IsDead));
    }

    [Fact]
    public void EachBossFormAppearsWhenTheOtherDies()
    {
        var boss = field.Add(2, z: 3f, change: static data => data.id = 2006);
        field.Battle.boss = boss;
        field.Scripts["getSkillDataByIDAndLV"] = SkillData (int id, int level) =>
            new SkillData { id = id, effectID = id, lv = level, args = [2006, 2005] };
        Learn<UnitSkill9403>(boss, 2006, 2005);
        boss.KillDirectly(hero, false, true, false);
        field.Ticks(2);
        Assert.Null(field.Battle.boss);
        field.Until(() => field.Battle.boss != null);
        var second = field.Battle.boss!;
        Assert.Equal((2005, true), (second.armyID, second.baseATK >= 100 * second.baseHP / 1e6));
        var before = field.Battle.unitList.Count;
        second.KillDirectly(hero, false, true, false);
        field.Ticks(2);
        field.Until(() => field.Battle.boss != null);
        Assert.Equal((2006, before - 1 + 19), (field.Battle.boss!.armyID, field.Battle.unitList.Count));
    }

    [Fact]
    public void AShieldedCastGoesOnUntilTheShieldBreaks()
    {
        HideStatues();
        var enemy = field.Add(2, z: 3f, change: static data => data.hp = 1e5);
        var strikes = 0;
        enemy.events.On(Ev.AfterSufferDamage, (_, _, _) => strikes++);
        Cast(2040, 10, 100);
        field.Ticks(SMEffect.Ticks(1f) + SMEffect.Ticks(0.33f) * 2);
        Assert.Equal(2, strikes);
        Attack(enemy, hero);
        Assert.Equal(17, field.Until(() => hero.currentState == UnitState.Idle));
        Assert.Equal(2, strikes);
    }

    [Fact]
    public void RangedHitsMissTheBossInsideHisSmoke()
    {
        var enemy = field.Add(2, z: 3f);
        hero.transform.position = field.Battle.centerPosition;
        Cast(1008);
        Assert.False(Attack(enemy, hero, AttackType.Ranged).dodged);
        field.Ticks(2);
        Assert.True(Attack(enemy, hero, AttackType.Ranged).dodged);
        Assert.False(Attack(enemy, hero, AttackType.Melee).dodged);
        hero.transform.position += Vector3.UnitX * 12f;
        Assert.False(Attack(enemy, hero, AttackType.Ranged).dodged);
    }

    [Fact]
    public void HealersHealTheirBossUntilHeHasFullLife()
    {
        hero.HP = 400;
        var before = field.Battle.unitList.Count;
        Cast(2014, 50, 2005, 2, 2006, 2, 10);
        field.Ticks(5);
        Assert.Equal(before + 6, field.Battle.unitList.Count);
        // Two healers restore a tenth of his life each second, so it takes three seconds.
        Assert.InRange(field.Until(() => hero.HP >= hero.MaxHP), 65, 80);
        field.Ticks(5);
        Assert.Equal(UnitState.Idle, hero.currentState);
        Assert.DoesNotContain(field.Battle.unitList, static unit => unit.currentState == UnitState.Conjure);
    }

    [Fact]
    public void OneSummonedUnitAbsorbsTheStrengthOfTheOthers()
    {
        for (var i = 0; i < 3; i++)
            field.Add(1, i, 5f, static data => data.id = 2007);
        Cast(2019, 2007);
        field.Ticks(20);
        var heir = Assert.Single(field.Battle.unitList, static unit => unit.armyID == 2007);
        Assert.Equal((2000, 200), (heir.GetBuffById(2019)!.effects[0].value1, heir.GetBuffById(2019)!.effects[1].value1));
        Assert.Equal(1.6f, heir.gameObject!.Transform.LocalScale.X);
    }

    [Fact]
    public void AHeroTakesAShareOfTheWeakestAllysDamage()
    {
        var (weak, strong) = (field.Add(1, 3f, change: static data => data.id = 10998),
            field.Add(1, 5f, change: static data => data.id = 10997));
        var enemy = field.Add(2, z: 3f);
        Learn<UnitSkill200014>(hero, 100, 40);
        weak.HP = 500;
        field.Ticks(1);
        Attack(enemy, weak);
        Attack(enemy, strong);
        Assert.Equal((440, 900, 960), (weak.HP, strong.HP, hero.HP));
    }

    [Fact]
    public void HalvesOfASplitEnemyGiveNoProgress()
    {
        field.Scripts["getUnitDataByID"] = UnitData? (int id) =>
            new() { id = id, name = "half", prefabName = hero.ud.prefabName, progress = 2 };
        var halves = new List<BattleUnit>();
        field.Battle.events.On(Ev.UnitCreate, halves.Add);
        Learn<UnitSkill32>(hero, 2, 2005);
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        Assert.Equal([0, 0], halves.Select(static half => half.ud.progress));
    }

    [Fact]
    public void ADashHitsWhereItsTargetStoodAtTheStart()
    {
        var (target, other) = (field.Add(2, x: 20f), field.Add(2, x: 20f, z: 3f));
        // The target stands as if on a wall. A boss who landed up there would never come down.
        target.transform.position.Y = target.groundY = 2.5f;
        field.Battle.boss = hero;
        foreach (var statue in field.Battle.unitList)
            if (statue.Sneak && statue.camp == 2)
                statue.transform.position = target.position;
        Cast(211024, 1, 5, 1.5);
        field.Ticks(10);
        target.transform.position += Vector3.UnitX * 10f;
        other.transform.position -= Vector3.UnitZ * 3f;
        Assert.Equal(27, field.Until(() => other.HP < 1000));
        Assert.Equal((850, 1000, true), (other.HP, target.HP, hero.position.X > 15f));
        Assert.InRange(hero.position.Y, 0f, hero.groundY);
        Assert.DoesNotContain(field.Battle.particleDic.Values,
            static shown => shown is { name: "MonsterSkillWarning", deleteTrigger: false });
    }

    /// <summary>How many units a skill summons, and the first one's place to the right and ahead; null if they enter at a gate.</summary>
    [Theory]
    [InlineData(3, 6, 0f, 0f, "2005 5 2006")]
    [InlineData(40, 3, 0f, 3f, "3 2005 2005")]
    [InlineData(2016, 8, -7f, 2f, "2005")]
    [InlineData(2053, 3, -1.5f, 5f, "2005 3")]
    [InlineData(2055, 5, 0f, 5f, "0.5 2005 5")]
    [InlineData(9507, 4, -2f, 2f, "2005 1 2005 1 2005 1 2005 1")]
    [InlineData(2012, 4, null, null, "2005 4")]
    [InlineData(3001, 2, 0f, 5f, "2005 2")]
    [InlineData(3006, 2, 5f, 0f, "2005 2")]
    [InlineData(3007, 4, -5f, 0f, "2005 4")]
    [InlineData(3013, 3, -3f, 0f, "2005 3")]
    [InlineData(3014, 2, 0f, 3f, "2 2005 2005")]
    [InlineData(3029, 2, 5f, 0f, "2005 2")]
    [InlineData(3035, 2, 0f, 5f, "2005 2")]
    [InlineData(3002, 4, null, null, "2005 4")]
    [InlineData(3008, 4, null, null, "2005 4")]
    [InlineData(3009, 4, null, null, "2005 4")]
    [InlineData(3022, 4, 0f, 5f, "4 2005 2005")]
    [InlineData(3025, 4, 0f, 8f, "2005 4")]
    [InlineData(3034, 8, -1.5f, 5f, "2005 2 2005 1 2005 2 2005 2")]
    [InlineData(3049, 6, -1.5f, 5f, "2005 2 2005 2 2005 2")]
    public void ASkillSummonsItsUnitsAtTheirPlaces(int skill, int count, float? right, float? ahead, string args)
    {
        BattleUnit? first = null;
        var place = Vector3.Zero;
        hero.transform.position = new Vector3(-10f, 0.1f, 0f);
        (hero.targetUnit, hero.maxAttackRange) = (field.Battle.unitList[0], 100f);
        field.Battle.events.On(Ev.UnitCreate, unit => (first, place) = first == null ? (unit, unit.position) : (first, place));
        var before = field.Battle.unitList.Count;
        Cast(skill, [.. args.Split(' ').Select(double.Parse)]);
        field.Ticks(60);
        Assert.Equal(before + count, field.Battle.unitList.Count);
        if (right == null)
            return;
        Assert.Equal(right.Value, place.X + 10f, 3);
        Assert.Equal(ahead!.Value, place.Z, 3);
    }

    [Fact]
    public void UnitsRiseOnlyAfterAllTombstones()
    {
        var armour = Learn<UnitSkill49>(hero, 50);
        var before = field.Battle.unitList.Count;
        Cast(3026, 2005, 2);
        field.Ticks(5);
        Assert.DoesNotContain(armour, hero.skills);
        Assert.InRange(field.Until(() => field.Battle.unitList.Count > before), 225, 235);
        Assert.Equal(before + 12, field.Battle.unitList.Count);
        field.Until(() => hero.currentState == UnitState.Idle);
        Assert.NotNull(hero.GetUnitSkill<UnitSkill49>());
    }

    /// <summary>The value of the rule's buff on a hero, on one of fire and on an enemy of fire; null without the buff.</summary>
    [Theory]
    [InlineData(30001, "10 57", 0.1, 0.1, null)]
    [InlineData(30002, "10 57", 100.0, 100.0, null)]
    [InlineData(30005, "10 57", 100.0, 100.0, null)]
    [InlineData(30006, "10 20 57", 0.1, 0.1, null)]
    [InlineData(30111, "10 57 3", null, 100.0, 100.0)]
    [InlineData(30302, "0 10 57", -100.0, -100.0, null)]
    [InlineData(30304, "10 0 57", 0.1, 0.1, null)]
    public void TowerRulesBuffTheUnitsThatTheyName(int rule, string args, double? first, double? second, double? third)
    {
        var carrier = field.Add(2, z: 5f);
        BattleUnit[] units = [hero, field.Add(1, 3f), field.Add(2, 3f, 5f)];
        units[1].property = units[2].property = 3;
        SkillEffect.Create(new SkillData { id = rule, effectID = rule, args = [.. args.Split(' ').Select(double.Parse)] },
            carrier)!.StartUp();
        Assert.Equal([first, second, third], units.Select(static unit => unit.GetBuffById(57)?.effects[0].value1));
    }

    [Fact]
    public void NoHeroIsCreditedWithTheBosssOldWound()
    {
        field.Scripts["getGodTowerBossIsLeader"] = static bool (int _) => true;
        var boss = field.Battle.boss = field.Add(2, z: 3f);
        SkillEffect.Create(new SkillData { id = 30016, effectID = 30016, args = [20] }, hero)!.StartUp();
        Assert.Equal((800, 0), (boss.HP, hero.record.causeDamageTotal));
    }

    [Fact]
    public void TheTowersDragonHealsTheHeroesOnce()
    {
        var (friend, enemy) = (field.Add(1, 3f, change: static data => data.id = 10998), field.Add(2, z: 3f));
        friend.HP = 500;
        field.Battle.UseSkill(SkillEffect.Create(new SkillData { effectID = 30201, args = [85, 20, 50, 50, 0, 0] }, enemy));
        Attack(enemy, hero);
        Assert.Equal((900, 500), (hero.HP, friend.HP));
        Attack(enemy, hero);
        Assert.Equal((1000, 700), (hero.HP, friend.HP));
        Attack(enemy, hero);
        Attack(enemy, hero);
        Assert.Equal((800, 700), (hero.HP, friend.HP));
    }

    /// <summary>A card chokes the boss only while he breathes in, and only if it is played from the hand.</summary>
    [Theory]
    [InlineData(10, true, true)]
    [InlineData(10, false, false)]
    [InlineData(60, true, false)]
    public void ACardChokesTheBossOnlyWhileHeBreathesIn(int tick, bool isFromHand, bool chokes)
    {
        var lab = new TestField(BattleMode.WorldPVE);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
        BattleInput.Source = static _ => default;
        var (beast, struck, commander) = (lab.Add(2, change: static data => data.hp = 1e6), lab.Add(1, 3f), lab.Battle.protagonist!);
        var breath = SkillEffect.Create(new SkillData { id = 9406, effectID = 9406, args = [2, 100, 2] }, beast)!;
        beast.transform.LookAt(struck.position);
        beast.ConjureSkillMandatory(breath);
        lab.Ticks(tick);
        if (isFromHand)
            lab.Battle.UseMagic(new Card { id = 1, master = commander }, default);
        else
            lab.Battle.TriggerCardMagic(new PassiveCard { id = 1, master = commander }, default);
        lab.Ticks(60);
        Assert.Equal((chokes, chokes), (beast.GetBuffById(9406) != null, struck.HP == 1000));
    }

    /// <summary>A wounded boss breathes in again as soon as he can. Each breath that isn't stopped damages the wall.</summary>
    [Theory]
    [InlineData(0.9, 1)]
    [InlineData(0.4, 2)]
    public void AWoundedBossBreathesInAgainAtOnce(double life, int breaths)
    {
        var lab = new TestField(BattleMode.WorldPVE);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
        BattleInput.Source = static _ => default;
        var (beast, wall) = (lab.Add(2, change: static data => data.hp = 1e6), lab.Battle.protagonist!.wall);
        beast.HP *= life;
        beast.transform.LookAt(lab.Add(1, 3f, change: static data => (data.hp, data.atk) = (1e9, 0)).position);
        var breath = new SkillData { id = 9406, effectID = 9406, cd = 20, args = [2, 0, 2, 20] };
        beast.AddSkill(breath);
        beast.ConjureSkillMandatory(SkillEffect.Create(breath, beast)!);
        lab.Ticks(400);
        Assert.Equal(1 - 0.2 * breaths, wall.HPPct, 0.01);
    }

    /// <summary>Only the commander's own place counts, not the width of the wall that moves with him.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheAbyssBeamHitsTheCommanderOnlyInItsLane(bool stepsOut)
    {
        HideStatues();
        var (commander, wall) = (field.Add(2, z: 6f), field.Add(2, z: 6f));
        wall.bodyRadius = 1.5f;
        wall.SetFollowUnit(commander);
        Cast(9405, 1, 120, 2);
        for (var tick = 0; tick < 60; tick++)
        {
            if (stepsOut && hero.conjureSkillEffect is SkillEffect9405 { conjured: false } beam
                && beam.RefugeFrom(commander.position) is { } refuge)
                foreach (var unit in (BattleUnit[])[commander, wall])
                    unit.transform.position = refuge;
            field.Ticks(1);
        }
        Assert.Equal((!stepsOut, stepsOut), (wall.HP < 1000, hero.GetBuffById(9405) != null));
    }

    [Fact]
    public void EquipmentSetsProtectTheWall()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
        BattleInput.Source = static _ => default;
        var (wall, wearer, enemy) = (lab.Battle.protagonist!.wall, lab.Add(1, 20f),
            lab.Add(2, 15f, change: static data => (data.hp, data.atk) = (1e9, 1e6)));
        Learn<UnitSkill200107>(wearer, 5);
        Learn<UnitSkill200110>(wearer, 10, 50);
        Learn<UnitSkill200109>(wearer, 50, 100);
        Attack(enemy, wall);
        Assert.Equal((1, 5f, 1e9 - 5e5), (wall.HP, wall.GetBuffById(2001071)!.duration, enemy.HP));
        Attack(wearer, enemy);
        Assert.Equal(1e9 - 5e5 - 200, enemy.HP);
        Attack(enemy, wall);
        Assert.True(wall.deathTrigger);
    }

    [Fact]
    public void OnlyTheFirstBlowOnTheWallIsAnswered()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        BattleInput.Source = static _ => default;
        var (wall, wearer, enemy) = (lab.Battle.protagonist!.wall, lab.Add(1, 20f),
            lab.Add(2, 10f, change: static data => (data.hp, data.atk) = (1e9, 1)));
        Learn<UnitSkill200104>(wearer, 400);
        var answers = new List<double>();
        enemy.events.On(Ev.AfterSufferDamage, (hit, _, amount) =>
        {
            if (hit.damageType == DamageType.Real)
                answers.Add(amount);
        });
        for (var blow = 0; blow < 2; blow++)
        {
            Attack(enemy, wall);
            lab.Ticks(20);
        }
        Assert.Equal([400], answers);
    }

    /// <summary>After the boss's death nothing else would remove the water, and it would cover the next lands, too.</summary>
    [Fact]
    public void TheTideIsRemovedWhenTheOctopusDies()
    {
        Cast(2022, 10);
        bool IsWet() => field.Battle.particleDic.Values.Any(static shown => shown.name.StartsWith("BOSS_GiantOctopus"));
        field.Ticks(60);
        Assert.True(IsWet());
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(2);
        Assert.False(IsWet());
    }

    /// <summary>Also if a script ends the stance, and not the loss of its shield.</summary>
    [Fact]
    public void TheHasteOfAStanceEndsWithTheStance()
    {
        var stances = Learn<UnitSkill79>(hero, 50);
        field.Ticks(2);
        var quick = hero.events.Sum(Ev.AttackSpeed, hero);
        stances.RemoveByState(2);
        Assert.Equal((0.5, 0), (quick, hero.events.Sum(Ev.AttackSpeed, hero)));
    }

    /// <summary>If the haste from the last boss's alarm still lasts, the next alarm adds its own, but only one of them ends.</summary>
    [Fact]
    public void ANewBossAddsToTheGunsHasteThatStillLasts()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        BattleInput.Source = static _ => default;
        var (battle, boss) = (lab.Battle, lab.Add(2));
        Learn<UnitSkill200108>(lab.Add(1, 20f), 30, 2);
        foreach (var now in (BattleUnit?[])[boss, null, boss])
        {
            battle.boss = now;
            lab.Ticks(5);
        }
        Assert.Equal(0.6f, battle.protagonist!.aa.autoAttackSpeedMultiper, 3);
        lab.Ticks(60);
        Assert.Equal(0.3f, battle.protagonist.aa.autoAttackSpeedMultiper, 3);
    }
}
