namespace Quillmark;

// Cards for the whole own side, for its heroes, or for one of them.

/// <summary>Heals the allies in the marked area once a second, five times.</summary>
public sealed class MagicEffect2 : MagicEffect
{
    protected override Steps Act()
    {
        ShowArea("TreasureSkill_2_huifu");
        for (var drop = 0; drop < 5; drop++)
        {
            yield return After(1f);
            foreach (var ally in Marked(Allies))
                Heal(ally, value1 * magicPower / 5);
        }
    }
}

/// <summary>Heals all present allies once a second, five times, wherever they go.</summary>
public sealed class MagicEffect110 : MagicEffect
{
    protected override Steps Act()
    {
        var allies = Allies.ToList();
        foreach (var ally in allies)
            AtEnd(Show("TreasureSkill_110_shengzhang", ally, seconds: Endless).Delete);
        for (var drop = 0; drop < 5; drop++)
        {
            yield return After(1f);
            foreach (var ally in allies)
                Heal(ally, value1 * magicPower / 5);
        }
    }
}

/// <summary>Revives a random fallen ally.</summary>
public sealed class MagicEffect123 : Instant
{
    protected override void Cast()
    {
        var fallen = Battle.GetDeadUnitsByCamp(theCamp);
        if (fallen.Count > 0)
        {
            var chosen = fallen[Battle.RandomRange(0, fallen.Count)];
            Show("Card_123", chosen.position);
            Battle.RebornTheUnit(chosen, Self, false, magicPower * value1);
        }
    }
}

/// <summary>Moves all allies to the tapped point and raises their attack.</summary>
public sealed class MagicEffect204 : MagicEffect
{
    protected override Steps Act()
    {
        var called = Allies.OffWall.ToList();
        foreach (var ally in called)
            Show("TreasureSkill_204_yunyi_1", ally);
        yield return NextTick;
        ShowArea("TreasureSkill_204_yunyi_2");
        foreach (var ally in called)
        {
            if (ally.IsDead)
                continue;
            ally.transform.position = thePos with { Y = ally.position.Y };
            Give(ally, Buff(21204).For((float)value3).Worth(magicPower * value1));
        }
    }
}

/// <summary>Heals the weakest ally once a second until he is whole; he stands still meanwhile.</summary>
public sealed class MagicEffect208 : MagicEffect
{
    protected override Steps Act()
    {
        if (Allies.Weakest(byShare: true) is not { } ally)
            yield break;
        using var water = Show("TreasureSkill_208_shuilingshouhu", ally, seconds: Endless);
        ally.StopConjure();
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            ally.actionNum = 3;
            if (!EndsSecond(tick))
                continue;
            if (ally.IsDead)
                yield break;
            Heal(ally, magicPower * value1);
            if (ally.HPPct == 1)
                yield break;
        }
    }
}

/// <summary>Strengthens the commander and all allies.</summary>
public sealed class MagicEffect211 : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_211");
        Give(Self, Blessing());
        foreach (var ally in Allies.WithComing)
            Give(ally, Blessing());
    }

    SingleBuff Blessing() => Buff(21418).For((float)value3).Worth(value1 / 100, value2 / 100);
}

/// <summary>Strengthens all allies and the wall.</summary>
public sealed class MagicEffect418 : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_418");
        foreach (var ally in Allies.WithWalls.WithComing)
            Give(ally, Buff(21418).For((float)value3).Worth(value1 / 100, value2 / 100));
    }
}

/// <summary>Removes the allies' negative buffs and heals them; removes the positive buffs of weaker enemies.</summary>
public sealed class MagicEffect217 : Instant
{
    protected override void Cast()
    {
        var power = magicPower * value1;
        ShowArea("Card_217");
        foreach (var unit in Marked(Everyone))
        {
            if (unit.camp == theCamp)
            {
                unit.DispelAllBuffs(BuffTag.Negative);
                Heal(unit, power);
            }
            else if (unit.MagicPower < power)
                unit.DispelAllBuffs(BuffTag.Positive);
            else
                continue;
            Show("TreasureSkill_217_jinghua", unit);
        }
    }
}

/// <summary>Shortens the skill cooldowns of all allies.</summary>
public abstract class SecondWind : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_420");
        foreach (var ally in Allies.WithWalls)
        {
            Show("TreasureSkill_420_jiamianzhengyi", ally);
            ally.ReduceSkillCD(-1, false, (float)value1);
        }
    }
}
public sealed class MagicEffect222 : SecondWind;
public sealed class MagicEffect420 : SecondWind;

/// <summary>Lowers the magic damage that the allies and the wall take.</summary>
public sealed class MagicEffect224 : Instant
{
    protected override void Cast()
    {
        var less = magicPower * value1;
        ShowOver(Allies, "Card_224");
        foreach (var ally in Allies.WithWalls.WithComing)
        {
            var ward = Buff(21224).For((float)value3)
                .With(Ev.SufferDamageNum, (hit, _, _) => hit.damageType == DamageType.Magic ? less : 0);
            if (ally == Wall && ward.pnDatas.Count > 0)
                ward.pnDatas[0] = new ParticleNodeData("TreasureSkill_224_yemu_1", SocketName.Feet);
            Give(ally, ward);
        }
    }
}

/// <summary>Throws a flask: the enemies in its area are weakened, and each new burn on them also hits at once.</summary>
public sealed class MagicEffect226 : Instant
{
    protected override void Cast()
    {
        var flask = Show("TreasureSkill_226_zuijiuyunwu_1", Self.positionMid, seconds: Endless);
        var goal = ShowArea("Card_226", Endless);
        new Projectile(flask.gameObject).Init(thePos, 30f, false, () =>
        {
            flask.Delete();
            goal.Delete();
            Break();
        });
    }

    void Break()
    {
        ShowArea("TreasureSkill_226_zuijiuyunwu");
        foreach (var enemy in Marked(Enemies))
            Give(enemy, Buff(21226).For((float)value3).Worth(-value2 / 100).With(Ev.AddBuff, (unit, next) =>
            {
                if (next.buffID == Burning)
                    Hit(unit, value1);
                return true;
            }));
    }
}

/// <summary>All enemies burn.</summary>
public sealed class MagicEffect227 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "Card_227");
        foreach (var enemy in Enemies)
        {
            Give(enemy, Burn((float)value3).Worth(magicPower * value1 / value3));
            Show("TreasureSkill_227_jiehuo", enemy.position);
        }
    }
}

/// <summary>Lowers the damage that the own side takes, but lets every hit on it be critical.</summary>
public sealed class MagicEffect228 : Instant
{
    protected override void Cast()
    {
        ShowOver(Allies, "Card_228");
        foreach (var ally in Allies.WithWalls.WithComing.OffWall)
            Give(ally, Buff(21228).For((float)value2).With(Ev.SufferDamagePct, (_, _) => -value1 / 100)
                .With(Ev.BeforeSufferDamage, static (_, guard) => guard.canBeCritical = true));
    }
}

/// <summary>Revives all fallen allies and removes their negative buffs.</summary>
public sealed class MagicEffect317 : MagicEffect
{
    protected override Steps Act()
    {
        foreach (var fallen in Battle.GetAllDeadUnitsByCamp(theCamp))
            Show("TreasureSkill_317_zaizhao", fallen.position);
        yield return At(1.2f);
        foreach (var fallen in Battle.GetAllDeadUnitsByCamp(theCamp))
        {
            Battle.RebornTheUnit(fallen, Self, false, magicPower * value1);
            fallen.DispelAllBuffs(BuffTag.Negative);
        }
    }
}

/// <summary>Strengthens all allies and lowers the magic damage they take; spare mana adds layers.</summary>
public sealed class MagicEffect319 : Instant
{
    const int Ward = 21319;

    protected override void Cast()
    {
        var (less, layers) = (magicPower * value2, BuyLayers(Ward) + 1);
        ShowOver(Allies, "Card_319");
        foreach (var ally in Allies)
        {
            var ward = Buff(Ward).Layers(layers).For((float)value3).Worth(value1 / 100, value1 / 100, value1 / 100);
            Give(ally, ward.With(Ev.SufferDamageNum, (hit, _, _) => hit.damageType == DamageType.Magic ? less * ward.layer : 0));
        }
    }
}

/// <summary>Gives each ally one of four random buffs.</summary>
public sealed class MagicEffect324 : Instant
{
    const int First = 213241;

    protected override void Cast()
    {
        ShowOver(Allies, "Card_324");
        foreach (var ally in Allies)
        {
            var which = Battle.RandomRange(0, 4);
            var blessing = Buff(First + which).For((float)value3);
            Give(ally, which switch
            {
                0 => blessing.With(Ev.CauseDamagePct, (_, _) => value1 / 100),
                1 => blessing.With(Ev.SufferDamagePct, (_, _) => value1 / 100),
                _ => blessing.Worth(value2 / 100),
            });
        }
    }
}

/// <summary>Heals the allies and hits the enemies in the marked area.</summary>
public sealed class MagicEffect325 : Instant
{
    protected override void Cast()
    {
        thePos.Y = 0f;
        ShowArea("TreasureSkill_325_kaideng");
        foreach (var unit in Marked(Everyone, length: 60f))
            if (unit.camp == theCamp)
                Heal(unit, value1 * magicPower);
            else
                Hit(unit, value1);
    }
}

/// <summary>Resets the heroes' cooldowns. One who falls meanwhile becomes a ghost, and returns if he is healed in time.</summary>
public sealed class MagicEffect327 : Instant
{
    const int Chance2 = 21327;

    protected override void Cast()
    {
        ShowArea("TreasureSkill_327_chongqi_1");
        foreach (var ally in Marked(Allies))
        {
            if (!ally.isHero)
                continue;
            ally.ReduceSkillCD(-1, true, 1f);
            Give(ally, Buff(Chance2).For((float)value3).With(Ev.AfterSufferDamage, (_, guard, _) => Catch(guard.Unit)));
        }
    }

    void Catch(BattleUnit hero)
    {
        if (!hero.deathTrigger)
            return;
        if (hero.EnterGhostState((float)value3))
        {
            IBattleEventSystem? hook = null;
            hook = hero.events.On(Ev.LeaveGhostState, unit =>
            {
                unit.events.Off(Ev.LeaveGhostState, hook);
                if (unit.HP > 0)
                    Heal(unit, magicPower * value1);
            });
        }
        Unbuff(hero, Chance2);
    }
}

/// <summary>Heals allies, resets their cooldowns and removes negative buffs; hits enemies and removes positive ones.</summary>
public sealed class MagicEffect329 : Instant
{
    protected override void Cast()
    {
        ShowArea("TreasureSkill_329_huisu");
        foreach (var unit in Marked(Everyone))
            if (unit.camp == theCamp)
            {
                unit.ReduceSkillCD(-1, true, 1f);
                Heal(unit, unit.MaxHP);
                unit.DispelAllBuffs(BuffTag.Negative);
            }
            else
            {
                Hit(unit, value1, DamageType.Real);
                unit.DispelAllBuffs(BuffTag.Positive);
            }
    }
}

/// <summary>Strengthens the commander and all heroes; spare mana adds layers.</summary>
public sealed class MagicEffect335 : Instant
{
    const int Banner = 21335;

    protected override void Cast()
    {
        var layers = BuyLayers(Banner) + 1;
        ShowOver(Allies, "Card_335");
        Raise(Self, layers);
        foreach (var ally in Allies.WithComing)
            if (ally.isHero)
                Raise(ally, layers);
    }

    void Raise(BattleUnit unit, int layers) =>
        Give(unit, Buff(Banner).Layers(layers).For((float)value3).Worth(magicPower * value1, magicPower * value1));
}

/// <summary>For a while no unit becomes a ghost, and no ghost ceases to be one.</summary>
public sealed class MagicEffect337 : MagicEffect
{
    protected override Steps Act()
    {
        using var border = ShowOver(Everyone, "TreasureSkill_337_geduanyingyang_1", (float)value3);
        foreach (var unit in Everyone)
        {
            On(unit.events, Ev.CanEnterGhostState, static _ => false);
            On(unit.events, Ev.CanLeaveGhostState, static _ => false);
            AtEnd(Show("TreasureSkill_337_geduanyingyang", unit, SocketName.Top, Endless).Delete);
        }
        yield return At((float)value3);
    }
}

/// <summary>Marks all enemies, so that each hit on them deals more damage; spare mana adds layers.</summary>
public sealed class MagicEffect368 : Instant
{
    const int Mark = 21368;

    protected override void Cast()
    {
        var (more, layers) = (value1 * magicPower, BuyLayers(Mark) + 1);
        foreach (var enemy in Enemies)
        {
            var mark = Buff(Mark).Layers(layers).For((float)value3);
            Give(enemy, mark.With(Ev.SufferDamageNum, (_, _, _) => -(more * mark.layer)));
        }
        ShowOver(Enemies, "TreasureSkill_368_shihunxiang");
    }
}

/// <summary>Strengthens the hero with the highest attack; he can't fall for a while, and his attackers take damage.</summary>
public sealed class MagicEffect369 : Instant
{
    protected override void Cast()
    {
        if (Allies.WithComing.OffWall.ToList().Where(static ally => ally.isHero).MaxBy(static hero => hero.ATK) is { } champion)
        {
            Show("Card_369", champion, seconds: (float)value3);
            Give(champion, Buff(21369).For((float)value3).Worth(value2 * magicPower, value2 * magicPower, value2 * magicPower)
                .With(Ev.AfterSufferDamage, (hit, guard, amount) =>
                {
                    if (!hit.isAnswer)
                        BattleCore.HandlePackage(hit.source, new DamagePackage(Self, 0, value1 * magicPower, this) { isAnswer = true });
                    Survive(hit, guard, amount);
                }));
        }
    }
}

/// <summary>For a while allies can't fall, and each new enemy is hit once. Seals the card for 30 uses of others.</summary>
public sealed class MagicEffect371 : MagicEffect
{
    const int Sealed = 30;

    protected override Steps Act()
    {
        using var light = ShowOver(Enemies, "TreasureSkill_371_hengdingzhihui", (float)value3);
        var known = new HashSet<BattleUnit>(Enemies.OffWall.ToList());
        var end = At((float)value3);
        Bless(known, end);
        SealCard(Sealed);
        for (var scan = At(0.1f); scan <= end; scan = After(0.1f))
        {
            yield return scan;
            Bless(known, end);
            foreach (var enemy in Enemies.OffWall)
                if (known.Add(enemy))
                    Hit(enemy, value1, DamageType.Real);
        }
        yield return end;
    }

    void Bless(HashSet<BattleUnit> known, int end)
    {
        foreach (var ally in Allies.OffWall)
            if (known.Add(ally))
                Give(ally, Buff(21371).For((end - age) * BattleConst.deltaTime2).With(Ev.AfterSufferDamage, Survive));
    }
}

/// <summary>Strengthens the ally with the lowest share of hit points. Each use raises the card's cost.</summary>
public sealed class MagicEffect384 : Instant
{
    protected override void Cast()
    {
        MakeDearer(value2);
        if (Allies.Weakest(byShare: true) is { } ally)
        {
            Show("Card_384", ally, seconds: (float)value3);
            Give(ally, CommanderBuff(21384).For((float)value3).Worth(value1 * magicPower, value1 * magicPower));
        }
    }
}

/// <summary>Weakens the boss and damages him over time; he can't refuse the buff.</summary>
public sealed class MagicEffect382 : Instant
{
    protected override void Cast()
    {
        if (Battle.boss is { } boss)
        {
            var bane = Buff(21382).For((float)value1);
            bane.SetEffectValue(2, value2 * magicPower);
            Force(boss, bane);
            Show("Card_382", boss, seconds: (float)value1);
        }
    }
}

/// <summary>Weakens and slows all enemies.</summary>
public sealed class MagicEffect390 : Instant
{
    protected override int Side => master.camp;

    protected override void Cast()
    {
        ShowOver(Enemies, "Card_390");
        foreach (var enemy in Enemies)
            Force(enemy, Buff(21390).For((float)value3).Worth(-(value1 * magicPower), -(value1 * magicPower), -value2 / 100));
    }
}

/// <summary>Charms all enemies, so that they attack each other; a boss only once, and for half as long.</summary>
public sealed class MagicEffect391 : Instant
{
    const int Charm = 213911, Guard = 213912;

    protected override int Side => master.camp;

    protected override void Cast()
    {
        ShowOver(Enemies, "TreasureSkill_391_meihuozhongsheng01");
        foreach (var enemy in Enemies.WithComing.OffWall)
        {
            if (enemy.IsTheBuffExist(Guard))
                continue;
            if (enemy.isBoss)
                Force(enemy, Buff(Guard).Layers(-1));
            Give(enemy, Buff(Charm).For((float)value3 * (enemy.isBoss ? 0.5f : 1f)).Worth(value1 * magicPower));
        }
    }
}

/// <summary>Makes all allies invulnerable and shields the wall.</summary>
public sealed class MagicEffect392 : Instant
{
    protected override int Side => master.camp;

    protected override void Cast()
    {
        ShowOver(Allies, "Card_392");
        foreach (var ally in Allies)
            Give(ally, Buff(213922).For((float)value3).With(Ev.WuDi, static _ => true));
        Give(Wall, Buff(213921).For((float)value3).Worth(value1 * magicPower));
    }
}

/// <summary>Finds the highest stat of commander and heroes, and raises it for whoever has it: the commander or all heroes.</summary>
public sealed class MagicEffect425 : Instant
{
    const int First = 214250;

    protected override void Cast()
    {
        var heroes = Allies.WithComing.ToList().FindAll(static ally => ally is { isHero: true, isPhantom: false });
        var (best, stat, isCommander) = (0.0, 0, false);
        Compare(Self, true);
        foreach (var hero in heroes)
            Compare(hero, false);
        ShowOver(Allies, "Card_425");
        if (isCommander)
        {
            var blessing = Buff(First + stat).For((float)value3).Worth(value1 / 100);
            if (stat == 1)
                master.EnterBurstMode2(1);
            else
                blessing.SetEffectValue(1, value2 / 100);
            Give(Self, blessing);
        }
        else
            foreach (var hero in heroes)
                Give(hero, Buff(First + stat).For((float)value3).Worth(value1 / 100, value2 / 100));

        void Compare(BattleUnit unit, bool commands)
        {
            foreach (var (which, worth) in new[] { (1, unit.ATK), (2, unit.MagicPower), (3, unit.Dexterity) })
                if (worth > best)
                    (best, stat, isCommander) = (worth, which, commands);
        }
    }
}
