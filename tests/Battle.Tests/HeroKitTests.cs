namespace Quillmark.Battle.Tests;

/// <summary>Skills of the heroes of the north, of the Nile and of Olympus.</summary>
public class HeroKitTests : KitBench
{
    static readonly HashSet<int> shields = [1, 1000811, 1010231, 1020811];

    public HeroKitTests()
    {
        HideStatues();
    }

    protected override SingleBuff MakeBuff(int id, BattleUnit? source)
    {
        var buff = base.MakeBuff(id, source);
        if (shields.Contains(id))
            buff.effects[0].effect = "Shield";
        if (id == 1010311)
            buff.maxLayer = 3;
        // As in its row, the buff ends with the unit that draws the enemy.
        if (id == 87)
            buff.effects.RemoveRange(1, 4);
        return buff;
    }

    static SkillData? SkillOf(int id, int level) => new() { id = id, effectID = id, lv = level, cd = 4, args = [5, 3, 4, 2, 3, 2] };

    /// <summary>The seconds until an enemy ahead is first hit, and his life at the end.</summary>
    [Theory]
    [InlineData(100062, 0.6f, 820, "180 6")]
    [InlineData(100072, 0.85f, 680, "80 4 2 15")]
    [InlineData(100082, 0.7f, 800, "200 100 150")]
    [InlineData(100083, 0.73f, 750, "250 50")]
    [InlineData(100102, 0.13f, 560, "100 120")]
    [InlineData(100222, 0.4f, 670, "40 150 180 5")]
    [InlineData(101012, 0.5f, 820, "0 180 40 20")]
    [InlineData(101033, 1.3f, 820, "1 60")]
    [InlineData(101052, 0.7f, 660, "100 120")]
    [InlineData(101055, 0.7f, 560, "100 120 100")]
    [InlineData(101083, 1.7f, 916, "120")]
    [InlineData(102013, 1.25f, 790, "1 4 70")]
    [InlineData(102023, 1.01f, 880, "2 60")]
    [InlineData(102032, 0.62f, 720, "180 0 50 2")]
    [InlineData(102042, 2.5f, 680, "120 80")]
    [InlineData(102052, 0.6f, 880, "120 120")]
    [InlineData(102062, 1.3f, 790, "150 120")]
    [InlineData(102063, 0.32f, 550, "250 200")]
    [InlineData(102072, 1.5f, 860, "140 40 40")]
    [InlineData(102082, 1.05f, 790, "150 40 3")]
    [InlineData(102092, 0.8f, 680, "160")]
    [InlineData(102212, 0.56f, 800, "200 200")]
    [InlineData(102213, 2.5f, 760, "120 120 6")]
    public void ACastHitsAnEnemyAhead(int skill, float seconds, double left, string args) => StrikesOneAhead(skill, seconds, left, args);

    /// <summary>Two heroes with all skills of a kit fight among eight other units. No cast may fail or hold its caster for ever.</summary>
    [Fact]
    public void AllSkillsOfAKitWorkTogether()
    {
        using var errors = new Heard();
        for (var first = 100011; first < 109999; first += first % 10 == 1 ? 3 : 7)
        {
            var kit = Enumerable.Range(first, 3).Where(static id => Behaviours.IsWritten(1, id) || Behaviours.IsWritten(2, id)).ToList();
            if (kit.Count == 0)
                continue;
            errors.During = $"Kit {first}: ";
            var lab = new TestField(seed: first);
            lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
            lab.Scripts["getSkillDataByIDAndLV"] = SkillOf;
            for (var i = 0; i < 10; i++)
            {
                var unit = lab.Add(1 + i % 2, i * 2f - 10f, i % 3, data =>
                {
                    (data.id, data.hp, data.canRebornTimes, data.deathStay) = (i < 2 ? 10999 : 2001, i < 2 ? 9000 : 2000, 2, true);
                    (data.dexterity, data.criticalRate, data.directHitRate, data.dodgeRate, data.blockRate) = (50, 0.2, 0.2, 0.2, 0.2);
                }, new HeroBattleAI());
                if (i < 2)
                    kit.ForEach(id => unit.AddSkill(SkillOf(id, 1)!));
            }
            lab.Ticks(500);
            Assert.Empty(errors.Lines);
            Assert.DoesNotContain(lab.Battle.unitList, unit => unit.currentState == UnitState.Conjure
                && !lab.Battle.smEffectList.Exists(effect => effect is SkillEffect cast && cast.master == unit));
        }
    }

    [Fact]
    public void HelHitsHarderIfSheOrHerTargetHasAShield()
    {
        Learn<UnitSkill100061>(hero, 20);
        var enemy = field.Add(2, z: 2f);
        foreach (var unit in (BattleUnit[])[hero, enemy])
            unit.AddBuff(SingleBuff.Get(1, unit)!.Worth(50), true);
        field.Ticks(1);
        Attack(hero, enemy);
        Assert.Equal(910, Math.Round(enemy.HP, 3));
    }

    [Fact]
    public void HelsCastWeakensACrowdAndProtectsHer()
    {
        var crowd = Enumerable.Range(0, 6).Select(i => field.Add(2, i, 5f)).ToList();
        Cast(100063, 60, 4, 100);
        field.Ticks(43);
        Assert.All(crowd, static enemy => Assert.Equal(880, enemy.HP));
        Assert.All(crowd, static enemy =>
            Assert.All(enemy.buffManager.buffList, static buff => Assert.InRange(buff.buffID, 1000630, 1000634)));
        Assert.True(hero.IsTheBuffExist(1000640));
        hero.ChangeCurrentState(UnitState.Stun, -1, false);
        Assert.False(hero.IsTheBuffExist(1000640));
    }

    [Fact]
    public void TyrsWrathGrowsAtMostOnceASecondAndIsSpentByHisCast()
    {
        Learn<UnitSkill100071>(hero, 0, 0, 150, 2);
        var enemy = field.Add(2, z: 4f);
        field.Ticks(1);
        Attack(enemy, hero);
        Attack(enemy, hero);
        Assert.Equal(1, hero.GetBuffById(1000711)!.layer);
        field.Ticks(30);
        Attack(enemy, hero);
        Attack(hero, enemy);
        Assert.Equal((2, 854), (hero.GetBuffById(1000711)!.layer, enemy.HP));
        Cast(100073, 20, 20, 6);
        field.Until(() => hero.IsTheBuffExist(1000731));
        Assert.Equal((230, false), (hero.GetBuffById(1000731)!.effects[0].value1, hero.IsTheBuffExist(1000711)));
    }

    [Fact]
    public void FenrirBecomesAWolfWhenHisShieldBreaks()
    {
        var passive = Learn<UnitSkill100081>(hero, 200, 2, 30, 30, 20);
        var (hunter, prey) = (field.Add(2, z: 4f), field.Add(2, z: 12f));
        (hunter.targetUnit, prey.HP) = (hero, 100);
        field.Ticks(1);
        Assert.Equal((0, 200, hero), (passive.state, hero.Shield, hunter.targetUnit));
        hero.buffManager.ReduceDamageByShield(200);
        field.Ticks(2);
        Assert.Equal((1, true, prey, null), (passive.state, hero.Sneak, hero.targetUnit, hunter.targetUnit));
        Assert.True(Space.Length(hero.position - prey.position) < 1.5f);
        Attack(hero, prey);
        field.Ticks(2);
        Assert.False(hero.Sneak);
    }

    [Fact]
    public void JormungandGrowsWithHisLayersAndSwallowsMonsters()
    {
        var passive = Learn<UnitSkill100091>(hero, 20, 1000);
        passive.AddBuff(33);
        field.Ticks(10);
        Assert.Equal((0.9f, 1660), (hero.bodyRadius, hero.MaxHP));
        var (monster, boss) = (field.Add(2, x: 22f, change: data => data.canRebornTimes = -1), field.Add(2, x: 10f, z: 1f));
        hero.transform.forward = Vector3.UnitX;
        field.Battle.boss = boss;
        Cast(100093, 20, 15, 5);
        field.Until(() => monster.IsDead);
        Assert.Equal((38, false, 980), (passive.layer, monster.IsCanReborn, boss.HP));
    }

    [Fact]
    public void ThorsThunderStrikesAroundACriticalHit()
    {
        var thunder = Learn<UnitSkill100101>(hero, 40, 60, 80, 80, 2);
        hero.events.On(Ev.ExtraCriticalRate, static _ => 1);
        var (victim, neighbour) = (field.Add(2, z: 4f, change: data => data.hp = 1e6), field.Add(2, z: 8f, change: data => data.hp = 1e6));
        field.Ticks(1);
        Attack(hero, victim);
        Assert.Equal(1e6, neighbour.HP);
        Attack(hero, victim);
        Assert.True(neighbour.HP < 1e6);

        Assert.Equal(54, FlightOfTheHammer());
        thunder.AddThunerNum();
        Assert.Equal(105, FlightOfTheHammer());

        int FlightOfTheHammer()
        {
            var cast = Cast(100102, 100, 120);
            return field.Until(() => cast.removeTrigger);
        }
    }

    /// <summary>The trail still hits the next enemy, too.</summary>
    [Fact]
    public void SurtrsTrailStaysWhenHisSkillIsRemoved()
    {
        Learn<UnitSkill100222>(hero, 50);
        var (struck, other) = (field.Add(2, z: 4f), field.Add(2, z: 15f));
        Attack(hero, struck);
        hero.ClearSkills();
        field.Ticks(2);
        Assert.Contains(field.Battle.particleDic.Values, static shown => shown.name == "Trail_daoguang_huo");
        field.Until(() => other.HP < 1000);
    }

    [Fact]
    public void SurtrsWardWearsOffWithEachKill()
    {
        Learn<UnitSkill100221>(hero, 100, 10, 5, 15);
        var enemy = field.Add(2, z: 2f);
        foreach (var left in (double[])[1000, 1000, 915, 815])
        {
            field.Ticks(1);
            Attack(enemy, hero);
            Assert.Equal(left, hero.HP);
            field.Add(2, z: 9f).KillDirectly(hero, false, true, false);
        }
        Assert.False(hero.IsTheBuffExist(1002212));
    }

    [Fact]
    public void OsirisKeepsTheWeakestAllyAliveAsAGhost()
    {
        var (ally, enemy) = (field.Add(1, z: 2f, change: data => data.canRebornTimes = 1), field.Add(2, z: 4f));
        ally.HP = 50;
        Cast(101013, 150, 8, 2);
        field.Until(() => ally.IsTheBuffExist(1010131));
        Attack(enemy, ally);
        Assert.Equal((true, false, false), (ally.GhostState, ally.deathTrigger, ally.IsTheBuffExist(1010131)));
        ally.HP = 100;
        field.Until(() => !ally.GhostState);
        Assert.Equal(250, ally.HP);
    }

    [Fact]
    public void TheRestOfSethsShieldExplodes()
    {
        var enemy = field.Add(2, z: 4f);
        Cast(101023, 20, 20, 100, 4);
        field.Until(() => hero.HP < 1000);
        field.Ticks(1);
        Attack(enemy, hero);
        Assert.Equal((800, 1000), (hero.HP, enemy.HP));
        field.Until(() => enemy.HP < 1000);
        Assert.Equal(800, enemy.HP);
    }

    [Fact]
    public void ShusMarksAreSpentWhenFullAndHisCyclonesBurst()
    {
        Learn<UnitSkill101031>(hero, 10, 5, 100);
        var enemy = field.Add(2, z: 4f);
        for (var i = 0; i < 4; i++)
            Attack(hero, enemy);
        Assert.Equal((550, 1), (enemy.HP, enemy.GetBuffById(1010311)!.layer));

        (enemy.HP, hero.skills[0].args) = (1000, []);
        Learn<UnitSkill101032>(hero, 3, 90, 3);
        Cast(101032);
        field.Ticks(100);
        Assert.Equal(730, enemy.HP);
    }

    [Fact]
    public void AnubisCollectsSoulsAndRevivesAlliesWithThem()
    {
        var passive = Learn<UnitSkill101041>(hero, 0, 3);
        var ally = field.Add(1, z: 2f, change: data => (data.canRebornTimes, data.deathStay) = (2, true));
        foreach (var unit in (BattleUnit[])[ally, field.Add(2, z: 4f)])
            unit.KillDirectly(hero, false, true, false);
        field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Count > 0);
        Assert.Equal(2, passive.Soul);
        Cast(101043, 60, 0, 5);
        field.Until(() => !ally.IsDead);
        Assert.Equal((120, true), (ally.HP, ally.GhostState));
        field.Battle.events.Raise(Ev.EnterBossBattle);
        Assert.Equal(0, passive.Soul);
    }

    [Fact]
    public void BastetHidesAfterADodge()
    {
        Learn<UnitSkill101051>(hero, 0, 100);
        hero.AddSkill(new SkillData { id = 101052, effectID = 101052, cd = 50 });
        var enemy = field.Add(2, z: 2f);
        Attack(enemy, hero);
        field.Ticks(1);
        Assert.Equal((1000, true, true), (hero.HP, hero.Sneak, hero.skills[1].accTimeForCD >= 50f));
        Assert.True(Attack(hero, enemy).criticaled);
        field.Ticks(1);
        Assert.False(hero.Sneak);
    }

    [Fact]
    public void BastetsBladeDoesntHitASurvivorAgain()
    {
        var enemy = field.Add(2, z: 4f, change: static data => data.hp = 100);
        enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (hit.damageType != DamageType.Real)
                (enemy.deathTrigger, enemy.HP) = (false, 1);
        });
        Cast(101055, 120, 150, 60);
        field.Until(() => enemy.HP < 100);
        field.Ticks(100);
        Assert.Equal((false, 1), (enemy.IsDead, enemy.HP));
    }

    [Theory]
    [InlineData(100062, "180 6", DamageType.Real)]
    [InlineData(100062, "180 6", DamageType.Physics)]
    [InlineData(102032, "180 0 50 2", DamageType.Real)]
    [InlineData(104083, "140 10 60 20", DamageType.Real)]
    public void TheAttackersHandlersCanChangeAHitsDamageType(int skill, string args, DamageType type)
    {
        var (enemy, seen) = (field.Add(2, z: 4f), default(DamageType?));
        hero.events.On(Ev.CreateDP, hit => hit.damageType = type);
        enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) => seen = hit.damageType);
        Cast(skill, [.. args.Split(' ').Select(double.Parse)]);
        field.Until(() => seen != null);
        Assert.Equal(type, seen);
    }

    /// <summary>If the hero is turned round while he prepares the ray, it goes in his new direction.</summary>
    [Theory]
    [InlineData(101232)]
    [InlineData(103253)]
    public void ARayGoesWhereItsCasterLooksWhenItStarts(int skill)
    {
        Learn<UnitSkill101231>(hero, 15, 20, 6, 20, 2);
        var (before, now) = (field.Add(2, z: 9f), field.Add(2, x: 20f));
        Cast(skill, 100, 100, 5);
        field.Ticks(10);
        hero.transform.forward = hero.TargetForward = Vector3.UnitX;
        field.Ticks(60);
        Assert.Equal((true, true), (before.HP == 1000, now.HP < 1000));
    }

    [Theory]
    [InlineData(100031, "Freya_beidong")]
    [InlineData(102091, "Hero_Poseidon_botaozhihuan_Chest")]
    [InlineData(103181, "Hero_lightAlamp_lingguang_FX-chest")]
    [InlineData(105031, "Hero_Kaitabha_beidong1")]
    [InlineData(100101, "Hero_ThunderGod_beidong_Fx_chest")]
    [InlineData(100081, "Hero_Fenrir_langxingtai")]
    [InlineData(103171, "Hero_ShekJi_beidong")]
    [InlineData(103241, "Hero_Quennard_wumian")]
    [InlineData(105041, "Hero_Asura_kuanghua1")]
    public void TheLookOfAPassiveComesBackWithARevivedHero(int skill, string look)
    {
        bool IsSeen() => field.Battle.particleDic.Values.Any(particle => particle.name == look && !particle.deleteTrigger);
        hero.AddSkill(new SkillData { id = skill, effectID = skill, args = [10, 10, 10, 10, 10] });
        // Some have their look only in a certain state.
        hero.HP = 50;
        hero.GetUnitSkill<UnitSkill100081>()?.ChangeToState1();
        hero.GetUnitSkill<UnitSkill100101>()?.AddThunerNum();
        hero.GetUnitSkill<UnitSkill105041>()?.EffectLayer = 150;
        field.Ticks(5);
        Assert.True(IsSeen());
        hero.KillDirectly(hero, false, true, false);
        field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Contains(hero));
        Assert.False(IsSeen());
        field.Battle.RebornTheUnit(hero, hero, false, 500);
        field.Ticks(2);
        Assert.True(IsSeen());
        hero.ClearSkills();
        Assert.False(IsSeen());
    }

    [Fact]
    public void MaatRunsToTheWeakestAllyAndHealsHim()
    {
        var (ally, enemy) = (field.Add(1, x: 20f), field.Add(2, x: 22f));
        ally.HP = 500;
        Cast(101062, 180, 120);
        field.Until(() => ally.HP > 500);
        Assert.Equal((680, 880), (ally.HP, enemy.HP));
        field.Until(() => hero.currentState == UnitState.Idle);
    }

    [Fact]
    public void IsisBlessingIsSpentByTheNextCastOfHerAlly()
    {
        Learn<UnitSkill101071>(hero, 0, 0, 60, 20);
        var ally = field.Add(1, z: 2f);
        ally.AddSkill(new SkillData { id = 100023, effectID = 100023, cd = 50, args = [] });
        field.Ticks(3);
        Assert.Equal((60, false), (ally.GetBuffById(1010711)!.effects[0].value1, hero.IsTheBuffExist(1010711)));
        // The day's rule doesn't count as a cast of the ally.
        ally.ConjureSkillMandatory(SkillEffect.Create(new SkillData { id = 20001, effectID = 20001, args = [0] }, ally)!);
        var waited = ally.skills[0].accTimeForCD;
        ally.ConjureSkillMandatory(ally.skills[0].skillEffect!);
        Assert.Equal((false, 10f), (ally.IsTheBuffExist(1010711), ally.skills[0].accTimeForCD - waited));
    }

    [Fact]
    public void HorusHitsAndHealsGhostsTwiceAsMuch()
    {
        Learn<UnitSkill101081>(hero, 10, 100, 20, 40);
        var enemy = field.Add(2, z: 2f, change: data => data.canRebornTimes = 1);
        enemy.EnterGhostState(5f);
        Attack(hero, enemy);
        Assert.Equal(800, enemy.HP);
        BattleCore.HandlePackage(enemy, new RecoverPackage(hero, 50));
        Assert.Equal(900, enemy.HP);
    }

    [Fact]
    public void AlliesOfNephthysSufferLessAndReviveHer()
    {
        Learn<UnitSkill101101>(hero, 10, 30);
        var (friend, enemy) = (field.Add(1, z: 2f), field.Add(2, z: 4f));
        Attack(enemy, friend);
        field.Ticks(30);
        Attack(enemy, friend);
        Assert.Equal(810, friend.HP);
        hero.KillDirectly(enemy, false, true, false);
        field.Ticks(1);
        Attack(enemy, friend);
        Assert.Equal((true, 710), (hero.IsDead, friend.HP));
        field.Until(() => !hero.IsDead);
        Assert.Equal(300, hero.HP);
    }

    [Fact]
    public void NephthysIsNotRevivedTwiceForOneDeath()
    {
        Learn<UnitSkill101101>(hero, 10, 30);
        var friend = field.Add(1, z: 2f);
        field.Ticks(30);
        hero.KillDirectly(friend, false, true, false);
        field.Ticks(1);
        hero.SetRelease(0.1f);
        field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Contains(hero));
        field.Battle.RebornTheUnit(hero, friend, false, 500);
        field.Ticks(100);
        // No revival is left over for her next death.
        Assert.False(field.Battle.RemoveToRebornUnit(hero));
    }

    [Fact]
    public void EachStatueOfNephthysTauntsTheEnemyAgain()
    {
        field.Scripts["getUnitDataByID"] = UnitData? (int id) => new() { id = id, name = "Statue", prefabName = hero.ud.prefabName };
        var enemy = field.Add(2, z: 6f);
        for (var statue = 0; statue < 2; statue++)
        {
            Cast(101102, 10, 2, 30, 100);
            field.Until(() => enemy.LockedUnit != null);
            Assert.True(enemy.LockedUnit is { IsDead: false } lured && lured != hero);
            field.Until(() => enemy.LockedUnit == null);
        }
    }

    [Fact]
    public void AnInterruptedCastOfNephthysLeavesNoStatue()
    {
        field.Scripts["getUnitDataByID"] = UnitData? (int id) => new() { id = id, name = "Statue", prefabName = hero.ud.prefabName };
        field.Add(2, z: 6f).events.On(Ev.AfterSufferDamage, (hit, _, _) => hit.source.SetHitFlyByTime(0.2f));
        var before = field.Battle.unitList.Count;
        Cast(101103, 10, 2, 30, 100);
        field.Until(() => hero.currentState == UnitState.Stun);
        field.Ticks(5);
        Assert.Equal(before, field.Battle.unitList.Count);
    }

    [Fact]
    public void EachOfNutsStarsWardsOffOneHitAfterHerCast()
    {
        var sky = Learn<UnitSkill101211>(hero, 0, 0, 10, 15);
        Learn<UnitSkill101213>(hero, 0, 60);
        var enemy = field.Add(2, x: 30f);
        field.Ticks(4);
        Assert.Equal(3, sky.starList.Count);
        Cast(101213, 0);
        field.Until(() => sky.starList.Count == 0);
        for (var i = 0; i < 3; i++)
            Attack(enemy, hero);
        Assert.Equal((997, 820, 3), (hero.HP, Math.Round(enemy.HP), sky.starList.Count));
        Attack(enemy, hero);
        Assert.Equal(897, hero.HP);
    }

    [Fact]
    public void RaIsForcedToLandAndFliesAgainAfterHisCast()
    {
        var passive = Learn<UnitSkill101231>(hero, 15, 20, 6, 20, 2);
        var enemy = field.Add(2, z: 10f);
        field.Ticks(1);
        Assert.Equal((true, 7f, 120), (hero.canFly, hero.baseAttackRange, hero.ATK));
        Attack(enemy, hero);
        Attack(enemy, hero);
        field.Ticks(1);
        Assert.Equal((2, false, 1f, 100), (passive.state, hero.canFly, hero.baseAttackRange, hero.ATK));
        Cast(101232, 100, 100, 5);
        field.Until(() => hero.canFly);
        Assert.Equal(1000, enemy.HP);
        field.Ticks(1);
        Cast(101232, 100, 100, 5);
        field.Ticks(26);
        Assert.Equal(780, enemy.HP);
    }

    [Fact]
    public void EverySecondAttackOfZeusCausesThunder()
    {
        Learn<UnitSkill102011>(hero, 0, 2, 150, 1);
        var (enemy, neighbour) = (field.Add(2, z: 2f), field.Add(2, z: 6f));
        Attack(hero, enemy);
        Assert.Equal(1000, neighbour.HP);
        Attack(hero, enemy);
        Assert.Equal((650, 850, true), (enemy.HP, neighbour.HP, neighbour.IsTheBuffExist(2001)));
        var cast = Cast(102012, 1, 50, 120);
        Attack(hero, enemy);
        Assert.Equal((480, true), (enemy.HP, cast.removeTrigger));
    }

    [Fact]
    public void AphroditesAlliesGetAnotherBuffWhenSheDies()
    {
        Learn<UnitSkill102021>(hero, 0, 20, 30, 6);
        var late = field.Add(1, z: 2f);
        field.Ticks(1);
        Assert.Equal((120, 120), (hero.ATK, late.ATK));
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(2);
        Assert.Equal((100, 30), (late.ATK, late.GetBuffById(1020211)!.effects[0].value1));
    }

    [Fact]
    public void AresSuffersLessWithEachHitAndFightsDuringHisCast()
    {
        Learn<UnitSkill102034>(hero, 30, 10, 4, 8, 2);
        var enemy = field.Add(2, z: 2f);
        Attack(enemy, hero);
        Attack(enemy, hero);
        BattleCore.HandlePackage(hero, new DamagePackage(enemy, 1, 0, DamageTag.None));
        Assert.Equal((712, 5), (Math.Round(hero.HP), hero.GetBuffById(1020311)!.layer));
        var cast = Cast(102036, 25, 0, 5);
        Assert.Equal(SMEffect.Ticks(1.2f), field.Until(() => hero.currentState == UnitState.Idle));
        field.Ticks(1);
        Attack(enemy, hero);
        Assert.Equal((true, false, 664.5), (hero.BKB, cast.removeTrigger, Math.Round(hero.HP, 3)));
        field.Until(() => cast.removeTrigger);
        Assert.Equal(864.5, Math.Round(hero.HP, 3));
    }

    [Fact]
    public void ApollosArrowsPierceAllEnemiesInTheirLine()
    {
        BattleUnit[] line = [field.Add(2, x: 4f), field.Add(2, x: 20f)];
        Cast(102043, 80, 8);
        field.Until(() => hero.IsTheBuffExist(1020431));
        hero.targetUnit = line[0];
        hero.DoAttack();
        Assert.All(line, static enemy => Assert.Equal(900, enemy.HP));
    }

    [Fact]
    public void PersephonesCastSpendsHerMarksForABuff()
    {
        Learn<UnitSkill102051>(hero, 0, 30, 30, 8);
        var enemy = field.Add(2, z: 4f);
        for (var i = 0; i < 3; i++)
            Attack(hero, enemy);
        Cast(102056, 40, 40, 5, 8);
        field.Until(() => hero.IsTheBuffExist(1020561));
        Assert.Equal((580, 1), (enemy.HP, enemy.GetBuffById(1020512)!.layer));
        Assert.Equal(0.15, hero.GetBuffById(1020561)!.effects[0].value1, 3);
    }

    [Fact]
    public void ThanatosKillsEnemiesWithLittleLifeForGood()
    {
        Learn<UnitSkill102061>(hero, 60, 80);
        var enemy = field.Add(2, z: 2f, change: data => data.canRebornTimes = -1);
        field.Ticks(1);
        enemy.HP = 189;
        Attack(hero, enemy);
        Assert.False(enemy.deathTrigger);
        enemy.HP = 187;
        Attack(hero, enemy);
        Assert.True(enemy.deathTrigger);
        enemy.RefreshData();
        Assert.False(enemy.IsCanReborn);
    }

    [Fact]
    public void AthenasAlliesAreInvulnerableWhileSheHoldsHerShield()
    {
        var (ally, enemy) = (field.Add(1, z: 2f), field.Add(2, z: 4f));
        var cast = Cast(102073, 60, 0.2, 50);
        field.Until(() => ally.WuDi);
        field.Ticks(100);
        Attack(enemy, ally);
        Attack(enemy, hero);
        Assert.Equal((1000, 900, false), (ally.HP, hero.HP, cast.removeTrigger));
        hero.RemoveBuff(hero.GetBuffById(1020731)!);
        field.Ticks(2);
        Assert.Equal((false, true, UnitState.Idle), (ally.WuDi, cast.removeTrigger, hero.currentState));
    }

    [Fact]
    public void ArtemisLosesNoLifeWhileSheHasHerShield()
    {
        field.Scripts["getSkillDataByIDAndLV"] = SkillOf;
        var passive = Learn<UnitSkill102081>(hero, 120, 50, 40);
        var enemy = field.Add(2, z: 2f, change: data => data.atk = 5000);
        field.Ticks(3);
        Assert.Equal((0, 60, 100), (passive.state, hero.Shield, hero.Dexterity));
        Attack(enemy, hero);
        Assert.Equal((1000, false), (hero.HP, hero.deathTrigger));
        field.Ticks(2);
        Assert.Equal((1, UnitState.Conjure, true), (passive.state, hero.currentState, hero.WuDi));
        field.Until(() => hero.currentState == UnitState.Idle);
        field.Ticks(1);
        Attack(enemy, hero);
        Assert.True(hero.deathTrigger);
    }

    [Fact]
    public void PoseidonsStormEndsWhenHeIsStunned()
    {
        Learn<UnitSkill102091>(hero, 50);
        var far = field.Add(2, x: 14f);
        field.Ticks(50);
        Assert.Equal(1000, far.HP);
        Cast(102093, 8, 100);
        field.Ticks(42);
        Assert.Equal(850, far.HP);
        hero.AddBuff(SingleBuff.Get(2001, hero), true);
        field.Ticks(50);
        Assert.Equal(850, far.HP);
    }

    [Fact]
    public void TavoroIsHiddenWhileAnotherHeroIsAlive()
    {
        Learn<UnitSkill102211>(hero, 10, 15, 60, 60);
        var (strong, weak) = (field.Add(2, z: 4f), field.Add(2, z: 9f));
        weak.HP = 500;
        field.Ticks(26);
        Assert.Equal((false, 1000, 380), (hero.Sneak, strong.HP, weak.HP));
        var other = field.Add(1, z: 2f, change: data => data.id = 10998);
        field.Ticks(2);
        Assert.True(hero.Sneak);
        other.KillDirectly(weak, false, true, false);
        field.Ticks(3);
        Assert.False(hero.Sneak);
    }
}
