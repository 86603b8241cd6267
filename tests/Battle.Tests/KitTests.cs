namespace Quillmark.Battle.Tests;

/// <summary>Skills of the first heroes, monsters and bosses, cards and sets.</summary>
public class KitTests : KitBench
{
    [Fact]
    public void FreyHitsEnemiesAheadAndTurnsDamageIntoAShield()
    {
        var (ahead, behind) = (field.Add(2, z: 4f), field.Add(2, z: -4f));
        Cast(100022, 120, 150, 40);
        Assert.Equal(20, field.Until(() => ahead.HP < 1000));
        Assert.Equal((730, 1000, 108), (ahead.HP, behind.HP, hero.GetBuffById(1)!.effects[0].remainShield));
        Assert.Equal(11, field.Until(() => hero.currentState == UnitState.Idle));
    }

    [Fact]
    public void FreyRevivesHimselfOnce()
    {
        Learn<UnitSkill100021>(hero, 0, 0, 20, 30, 100);
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        field.Until(() => !hero.IsDead);
        Assert.Equal((1, 400), (hero.HP, hero.GetBuffById(37)!.effects[0].value1));
        hero.KillDirectly(hero, false, true, false);
        field.Ticks(200);
        Assert.True(hero.IsDead);
    }

    [Fact]
    public void OdinFightsHandToHandOrWithSpearsByDistance()
    {
        var enemy = field.Add(2, z: 3f);
        var stance = Learn<UnitSkill100011>(hero, 20, 100, 50);
        field.Ticks(1);
        Assert.Equal((AttackType.Melee, 3f), (stance.nowAttackType, hero.baseAttackRange));
        Cast(100012, 60, 120, 1);
        Assert.Equal(33, field.Until(() => enemy.HP < 1000));
        Assert.Equal((850, UnitState.Stun), (enemy.HP, enemy.currentState));

        field.Ticks(60);
        (enemy.HP, enemy.transform.position) = (1000, hero.position + Vector3.UnitZ * 25f);
        field.Ticks(1);
        Assert.Equal(AttackType.Ranged, stance.nowAttackType);
        var spears = 0;
        hero.events.On(Ev.AfterCauseDamage, (_, _, _) => spears++);
        Cast(100013, 20, 60, 3);
        field.Ticks(150);
        Assert.Equal(3, spears);
    }

    [Fact]
    public void FreyaRunsToHerTargetAndPullsEnemiesTogether()
    {
        var (target, other) = (field.Add(2, z: 9f), field.Add(2, x: 3f, z: 9f));
        Cast(100032, 150, 120, 3);
        field.Until(() => target.HP < 1000);
        Assert.Equal((730, 880, 3), (target.HP, other.HP, other.GetBuffById(2101)!.layer));
        var distance = Space.Length(other.position - hero.position);
        field.Ticks(16);
        Assert.True(Space.Length(other.position - hero.position) < distance - 1f);
    }

    [Fact]
    public void FreyasShieldEndsWhenHerCastIsInterrupted()
    {
        field.Add(2, z: 3f);
        Cast(100033, 30, 20, 20, 50);
        field.Ticks(30);
        Assert.NotNull(hero.GetBuffById(1000331));
        hero.ChangeCurrentState(UnitState.Stun, -1, false);
        Assert.Null(hero.GetBuffById(1000331));
    }

    [Fact]
    public void LokisVictimDiesWhenItsAllyComesNear()
    {
        Learn<UnitSkill100041>(hero, 0, 0, 8, 20, 30);
        var victim = field.Add(2, z: 5f);
        Cast(100042, 2, 200);
        field.Ticks(26);
        Assert.Equal((2, 0f), (victim.GetBuffById(1000411)!.layer, victim.baseAttackRange));
        var friend = field.Add(2, z: 7f);
        friend.transform.position = victim.position + Vector3.UnitX * 1.5f;
        field.Until(() => victim.IsDead);
        field.Ticks(1);
        Assert.Equal((800, 60), (friend.HP, hero.GetBuffById(1000412)!.effects[0].value1));
    }

    [Fact]
    public void SifsAttacksHealAndHerCastRevives()
    {
        Learn<UnitSkill100051>(hero, 80, 20);
        var ally = field.Add(1, z: 2f, change: data => (data.canRebornTimes, data.deathStay) = (1, true));
        var heal = new RecoverPackage(hero);
        hero.events.Raise(Ev.Attack, heal, ally);
        Assert.Equal(80, heal.ATk);

        ally.KillDirectly(hero, false, true, false);
        field.Until(() => field.Battle.GetDeadUnitsByCamp(1).Count > 0);
        Cast(100053, 200);
        field.Until(() => !ally.IsDead);
        Assert.Equal((1, 200), (ally.HP, ally.GetBuffById(1000531)!.effects[0].value1));
    }

    [Theory]
    [InlineData(1000, 3)]
    [InlineData(100, 1)]
    public void WukongRepeatsHisStrikeWhileAnEnemyLives(double life, int strikes)
    {
        var enemy = field.Add(2, z: 10f, change: data => data.hp = life);
        var suffered = 0;
        enemy.events.On(Ev.AfterSufferDamage, (_, _, _) => suffered++);
        Cast(103012, 60, 120);
        field.Until(() => hero.currentState == UnitState.Idle);
        Assert.Equal(strikes, suffered);
    }

    [Fact]
    public void WukongPutsACopyOfHimselfBeforeEveryEnemy()
    {
        var enemy = field.Add(2, z: 10f);
        var before = field.Battle.GetAllUnitsInOneCamp(1).Count;
        Cast(103013, 50, 200, 10);
        field.Ticks(40);
        var copies = field.Battle.GetAllUnitsInOneCamp(1).Skip(before).ToList();
        Assert.Equal((7, true), (copies.Count, copies.TrueForAll(static copy => copy is { isPhantom: true, MaxHP: 100, ATK: 50 })));
        Assert.Single(copies, copy => Space.Length(copy.position - enemy.position) < 3f);
        field.Ticks(260);
        Assert.Equal(before, field.Battle.GetAllUnitsInOneCamp(1).Count);
    }

    [Fact]
    public void ArrowsBreakTheGuardOfAShieldBearer()
    {
        var bearer = field.Add(2, z: 3f);
        Learn<UnitSkill16>(bearer, 30, 40, 2, 1, 2);
        Learn<UnitSkill38>(bearer);
        Attack(hero, bearer);
        Assert.Equal(940, bearer.HP);
        Attack(hero, bearer, AttackType.Ranged);
        Attack(hero, bearer, AttackType.Ranged);
        Assert.Equal((938, 0), (bearer.HP, bearer.GetUnitSkill<UnitSkill16>()!.remainCount));
        field.Ticks(1);
        Assert.Equal(UnitState.Stun, bearer.currentState);
        field.Until(() => bearer.GetUnitSkill<UnitSkill16>()!.remainCount == 2);
    }

    sealed class ShieldHud : SilentHud
    {
        public List<double> Losses { get; } = [];

        public override void ShowDamageLabel(double damage, Vector3 worldPos, int type, bool criticaled)
        {
            if (type == LabelKind.ShieldLoss)
                Losses.Add(damage);
        }
    }

    [Fact]
    public void ThePlayerIsToldOnceThatInkHasWashedOffHisWallsShield()
    {
        var hud = new ShieldHud();
        BattleUIManager.Instance = hud;
        var squid = field.Add(2, z: 3f);
        Learn<UnitSkill42>(squid);
        field.Battle.wall = hero;
        var shield = TestField.Buff(5, hero, "Shield", 500);
        (shield.tag, shield.canBeDispel) = (BuffTag.Positive, true);
        hero.AddBuff(shield, false);
        Attack(squid, hero);
        Attack(squid, hero);
        Assert.Single(hud.Losses);
    }

    [Fact]
    public void AnExplodingAllyMakesAChangelingChangeSooner()
    {
        var (changeling, bodies) = (field.Add(2, z: 4f), (BattleUnit[])[field.Add(2, z: 3f), field.Add(2, z: 5f)]);
        Learn<UnitSkill46>(changeling, 7, 2005);
        field.Battle.heros = [changeling];
        foreach (var body in bodies)
        {
            Learn<UnitSkill48>(body, 3, 57);
            Learn<UnitSkill46>(body, 2, 2005);
            body.KillDirectly(hero, false, true, false);
            body.ConjureSkillMandatory(SkillEffect.Create(new SkillData { effectID = 12, args = [2005] }, body)!);
        }
        field.Ticks(2);
        // A body that is killed before its time doesn't change any more.
        Assert.DoesNotContain(field.Battle.unitList, static unit => unit.armyID == 2005);
        Assert.NotNull(hero.GetBuffById(57));
        Assert.Contains(changeling, field.Battle.unitList);
        Assert.InRange(field.Until(() => !field.Battle.unitList.Contains(changeling)), 20, 26);
        Assert.Contains(field.Battle.unitList, static unit => unit.armyID == 2005);
        Assert.Equal(2005, field.Battle.heros[0]!.armyID);
    }

    /// <summary>A half of a split enemy counts for as much progress as before when it grows into a whole one.</summary>
    [Fact]
    public void AGrownHalfGivesNoMoreProgressThanBefore()
    {
        var half = field.Add(2, z: 4f, change: static data => data.progress = 0.25);
        Learn<UnitSkill113>(half, 1, 2005);
        field.Until(() => !field.Battle.unitList.Contains(half));
        Assert.Equal(0.25, field.Battle.unitList.Find(static unit => unit.armyID == 2005)!.progressProvide);
    }

    [Fact]
    public void ABossHatchesWithTheLifeThatItsEggHasLeft()
    {
        var boss = field.Add(2, z: 3f, change: data => (data.canRebornTimes, data.deathStay) = (2, true));
        field.Battle.boss = boss;
        Learn<UnitSkill31>(boss, 50, 2);
        boss.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        var egg = field.Battle.boss;
        Assert.Equal((311, 500), (egg.armyID, egg.HP));
        egg.HP = 300;
        var wait = field.Until(() => !boss.IsDead);
        Assert.Equal((300, boss), (boss.HP, field.Battle.boss));

        // An egg that is broken at the last moment doesn't hatch.
        boss.KillDirectly(hero, false, true, false);
        field.Ticks(wait);
        egg.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        Assert.Equal((true, true), (egg.IsDead, boss.IsDead));
    }

    [Fact]
    public void ASplitBossReturnsWithTheLifeOfItsRemainingParts()
    {
        var boss = field.Add(2, z: 3f, change: data => (data.canRebornTimes, data.deathStay) = (2, true));
        field.Battle.boss = boss;
        Learn<UnitSkill51>(boss, 4, 2005, 3);
        boss.KillDirectly(hero, false, true, false);
        field.Ticks(1);
        var parts = field.Battle.unitList.FindAll(static unit => unit.armyID == 2005);
        Assert.Equal((4, parts[0]), (parts.Count, field.Battle.boss));
        parts[0].KillDirectly(hero, false, true, false);
        field.Ticks(1);
        Assert.Equal(parts[1], field.Battle.boss);
        field.Until(() => !boss.IsDead);
        Assert.Equal((750, boss, false), (boss.HP, field.Battle.boss, field.Battle.unitList.Contains(parts[2])));
    }

    [Fact]
    public void ReturnedDamageIsNotReturnedAgain()
    {
        var enemy = field.Add(2, z: 3f);
        Learn<UnitSkill200018>(hero, 100, 50);
        Learn<UnitSkill200018>(enemy, 100, 50);
        Attack(hero, enemy);
        Assert.Equal((900, 950), (enemy.HP, hero.HP));
    }

    /// <summary>The life left to the enemy that is hit, to one beside it and to one far away.</summary>
    [Theory]
    [InlineData(3, 2.5, 50, 0, 875, 750, 1000)]
    [InlineData(4, 2, 0, 2, 800, 800, 1000)]
    [InlineData(6, 1, 0, 3, 700, 700, 1000)]
    [InlineData(102, 1, 0, 3, 900, 900, 1000)]
    [InlineData(104, 1, 0, 0, 900, 900, 1000)]
    [InlineData(106, 0.5, 11, 0, 750, 750, 750)]
    [InlineData(106, 0.5, 9, 0, 950, 950, 950)]
    [InlineData(234, 1, 0, 0, 900, 900, 1000)]
    [InlineData(301, 2, 50, 1, 800, 900, 1000)]
    [InlineData(303, 1, 0, 1, 700, 700, 1000)]
    [InlineData(304, 9, 10, 0, 900, 900, 1000)]
    [InlineData(417, 1, 0.1, 0, 920, 920, 1000)]
    public void CardsHitTheEnemiesInTheirRange(int id, double value1, double value2, double value3, double hit, double beside, double far)
    {
        var lab = new TestField(BattleMode.WorldPVE);
        var commander = lab.Battle.protagonist!;
        foreach (var gun in (AutoAttack?[])[commander.aa, commander.fairyLeft, commander.fairyRight, commander.fairyLeft2,
            commander.fairyRight2])
            gun?.SetStopAutoAttack();
        BattleInput.Source = static _ => default;
        commander.theUnit.baseMagicPower = 100;
        commander.theUnit.RefreshData();
        BattleUnit[] enemies = [lab.Add(2, 10f, 0f, static data => data.hp = 1001), lab.Add(2, 11.5f), lab.Add(2, -20f, 6f)];
        lab.Battle.UseMagic(new Card
        {
            id = id, master = commander, markerType = MarkerType.Circle, markerRadius = 4f, value1 = value1, value2 = value2,
            value3 = value3, slotIndex = 0,
        }, new Vector3(10f, 0f, 0f));
        lab.Ticks(200);
        Assert.Equal((hit, beside, far), (Math.Round(enemies[0].HP - 1), enemies[1].HP, enemies[2].HP));
    }

    /// <summary>A vertical cut crosses only the last horizontal one, however quickly they follow each other.</summary>
    [Fact]
    public void AVerticalCutCrossesOnlyTheLastHorizontalOne()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) => MakeBuff(id, source);
        var crossed = new List<BattleUnit>();
        BattleUnit[] enemies = [lab.Add(2), lab.Add(2, 10f)];
        foreach (var enemy in enemies)
            enemy.events.On(Ev.AfterSufferDamage, (hit, _, _) =>
            {
                if (hit.damageType == DamageType.Real)
                    crossed.Add(enemy);
            });
        void Cut(int id, MarkerType shape, float x) => lab.Battle.UseMagic(
            new Card { id = id, master = lab.Battle.protagonist, markerType = shape, value1 = 1 }, new Vector3(x, 0f, 0f));
        Cut(406, MarkerType.Horizontal, 0f);
        Cut(406, MarkerType.Horizontal, 10f);
        Cut(411, MarkerType.Vertical, 0f);
        Assert.Equal([enemies[1]], crossed);
    }

    [Fact]
    public void HealingByACardIsRecordedForTheCard()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        var commander = lab.Battle.protagonist!;
        lab.Add(1).HP = 500;
        var card = 0;
        commander.theUnit.events.On(Ev.CauseRecover, (heal, _) => card = heal.smallSID);
        lab.Battle.UseMagic(new Card { id = 5, master = commander, value1 = 10 }, Vector3.Zero);
        Assert.Equal(5, card);
    }

    /// <summary>The particles around a summoned unit have to go when it dies.</summary>
    [Theory]
    [InlineData(213)]
    [InlineData(330)]
    [InlineData(388)]
    public void TheParticlesOfASummonedUnitGoWhenItDies(int id)
    {
        var lab = new TestField(BattleMode.WorldPVE);
        var (commander, own) = (lab.Battle.protagonist!, lab.Battle.GetAllUnitsInOneCamp(1));
        var before = own.Count;
        lab.Battle.UseMagic(new Card { id = id, master = commander, value1 = 1, value2 = 15, value3 = 8 }, Vector3.Zero);
        lab.Until(() => own.Count > before);
        own[^1].KillDirectly(commander.theUnit, false, true, false);
        lab.Ticks(100);
        Assert.DoesNotContain(lab.Battle.particleDic.Values, shown => shown.name.Contains($"_{id}"));
    }

    /// <summary>A shield can end before its time: some enemies wash it off.</summary>
    [Theory]
    [InlineData(308, 1)]
    [InlineData(348, 1)]
    [InlineData(412, 21412)]
    public void TheParticlesOfAWallsShieldEndWithIt(int card, int shield)
    {
        var lab = new TestField(BattleMode.Normal);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) =>
            TestField.Buff(id, source!, SingleBuffEffect.Shield, 100);
        var commander = lab.Battle.protagonist!;
        commander.theUnit.baseMagicPower = 100;
        bool IsSeen() => lab.Battle.particleDic.Values.Any(shown => shown.name.Contains($"_{card}"));
        lab.Battle.UseMagic(new Card { id = card, master = commander, value1 = 1, value3 = 8 }, Vector3.Zero);
        lab.Ticks(5);
        Assert.True(IsSeen());
        commander.wall.RemoveBuff(commander.wall.GetBuffById(shield)!);
        lab.Ticks(5);
        Assert.False(IsSeen());
    }

    /// <summary>Two cards share one kind of shield, which is renewed at its first strength.</summary>
    [Theory]
    [InlineData(1, 20, 2000)]
    [InlineData(20, 1, 4000)]
    [InlineData(20, 20, 4000)]
    public void AStrongShieldForTheWallIsntLostToAWeakOne(double first, double second, double expected)
    {
        var lab = new TestField(BattleMode.Normal);
        lab.Scripts["GetSingleBuffByIdAndUnit"] = SingleBuff? (int id, BattleUnit? source) =>
        {
            var shield = TestField.Buff(id, source!, SingleBuffEffect.Shield, 100);
            shield.maxLayer = 5;
            return shield;
        };
        var commander = lab.Battle.protagonist!;
        commander.theUnit.baseMagicPower = 100;
        lab.Ticks(5);
        foreach (var strength in new[] { first, second })
        {
            lab.Battle.UseMagic(new Card { id = 1, master = commander, value1 = strength, value3 = 8 }, Vector3.Zero);
            lab.Ticks(5);
        }
        Assert.Equal(expected, commander.wall.Shield, 3);
    }

    /// <summary>The number of leaps is rounded up: 1.5 are two.</summary>
    [Fact]
    public void LightningRoundsTheNumberOfItsLeapsUp()
    {
        var lab = new TestField(BattleMode.WorldPVE);
        var commander = lab.Battle.protagonist!;
        commander.theUnit.baseMagicPower = 100;
        var struck = new List<(BattleUnit, double)>();
        for (var i = 0; i < 5; i++)
            lab.Add(2, i).events.On(Ev.AfterSufferDamage, (hit, guard, dealt) =>
            {
                if (hit.damageSource == DamageSource.Skill)
                    struck.Add((guard.source, Math.Round(dealt)));
            });
        foreach (var statue in lab.Battle.unitList.Where(static unit => unit.Sneak))
            statue.prepareing = true;
        lab.Ticks(1);
        lab.Battle.UseMagic(new Card { id = 310, master = commander, value1 = 1, value2 = 1.5, value3 = 0.4 }, Vector3.Zero);
        lab.Ticks(100);
        Assert.Equal([100, 90, 81], struck.Select(static hit => hit.Item2));
        Assert.Equal(3, struck.Select(static hit => hit.Item1).Distinct().Count());
    }

    /// <summary>No skill may log an error, hold its caster for ever, or never end.</summary>
    [Fact]
    public void EveryCastEnds()
    {
        const int walk = 9001;
        int[] endless = [1024, 1025, 20311, 30019, 30201, 102012, 2058];
        var wrong = new List<string>();
        using var errors = new Heard();
        foreach (var id in Kits.Numbers<SkillEffect>().Where(static id => id != walk))
        {
            var lab = new TestField();
            lab.Scripts["getSkillDataByIDAndLV"] = SkillData (int skill, int level) =>
                new SkillData { id = skill, effectID = skill, lv = level };
            var caster = lab.Add(1, change: static data => (data.id, data.hp) = (10999, 1e6));
            for (var i = 0; i < 6; i++)
                lab.Add(2, i - 3f, 4f, static data => data.hp = 1e6);
            var effect = SkillEffect.Create(new SkillData { id = id, effectID = id, args = [2, 2, 2, 2, 2, 2] }, caster)!;
            if (effect is SkillEffect103011 leap)
                leap.SetTarget(lab.Battle.unitList[^1]);
            effect.CanUse();
            (caster.targetUnit, caster.currentState) = (lab.Battle.unitList[^1], UnitState.Attack);
            var isReady = effect.CanUse();
            caster.ConjureSkillMandatory(effect);
            lab.Ticks(300);
            // Some casts end only when the caster has been hit often enough.
            for (var i = 0; i < 3; i++)
                BattleCore.HandlePackage(caster, new DamagePackage(lab.Battle.unitList[^1]));
            lab.Ticks(300);
            if (caster.currentState == UnitState.Conjure)
                wrong.Add($"{id} holds its caster");
            caster.KillDirectly(caster, false, true, false);
            lab.Ticks(300);
            if (!effect.removeTrigger && !lab.Battle.ended && !endless.Contains(id))
                wrong.Add($"{id} never ends");
            if (isReady)
                wrong.AddRange(errors.Lines.Select(line => $"{id}: {line}"));
            errors.Lines.Clear();
        }
        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
    }

    /// <summary>
    /// Plays every card and trigger with units of both sides on the field. None may log an error, and none may stay for ever but those
    /// listed.
    /// </summary>
    [Fact]
    public void EveryMagicWorks()
    {
        int[] endless = [357, 397, 407, 414, 428];
        using var wrong = new Heard();
        foreach (var id in Kits.Numbers<MagicEffect>())
        {
            wrong.During = $"MagicEffect{id}: ";
            var lab = new TestField(BattleMode.WorldPVE);
            var commander = lab.Battle.protagonist!;
            BattleInput.Source = static _ => default;
            for (var i = 0; i < 4; i++)
            {
                lab.Add(1, i * 2f, 3f, static data => (data.id, data.hp) = (10999, 500));
                lab.Add(2, i * 2f - 10f, -2f, static data => data.hp = 1e5);
            }
            lab.Add(1, 5f, 5f, static data => (data.id, data.deathStay, data.canRebornTimes) = (10998, true, 3))
                .KillDirectly(commander.theUnit, false, true, false);
            lab.Ticks(60);
            lab.Battle.boss = lab.Battle.unitList.Last(static unit => unit.camp == 2);
            var card = new Card
            {
                id = id, instId = 1, master = commander, markerType = MarkerType.Circle, markerRadius = 8f, cost = 10, Cost = 10, cd = 5f,
                value1 = 2, value2 = 15, value3 = 3,
            };
            commander.magicCards = [card, new Card { id = 99999, master = commander, slotIndex = 1, cost = 10, cd = 5f }];
            var magic = id > 20000
                ? lab.Battle.TriggerMagic(new EquipTriggerData { id = id, value1 = 2, value2 = 15, value3 = 3, markerradius = 4f },
                    lab.Battle.boss, commander)
                : lab.Battle.UseMagic(card.Clone(), new Vector3(-6f, 0f, -2f));
            lab.Ticks(500);
            if (id < 24000 && !magic!.removeTrigger && !endless.Contains(id))
                wrong.Lines.Add(wrong.During + "never ends");
            magic!.RemoveSelf();
            lab.Ticks(2);
        }
        Assert.Empty(wrong.Lines);
    }
}
