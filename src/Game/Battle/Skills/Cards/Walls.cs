namespace Quillmark;

// Cards that protect the wall or block a part of the field.

/// <summary>A shield for the wall.</summary>
public sealed class MagicEffect1 : Instant
{
    protected override void Cast() => ShieldWall(Buff(1).For((float)value3).Worth(magicPower * value1), "tiebi_1");
}

/// <summary>Pushes the enemies out of a circle, stops shots inside it, and hits the enemies that cross its rim.</summary>
public sealed class MagicEffect233 : MagicEffect
{
    protected override Steps Act()
    {
        using var water = ShowArea("TreasureSkill_233_botaoshouhu", Endless);
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            var way = (enemy.position - thePos) with { Y = 0f };
            Push(enemy, way, effectRadius + enemy.bodyRadius - Space.Length(way), 0.5f);
        }
        yield return At(0.5f);

        var (atRim, before) = (new List<BattleUnit>(), new List<BattleUnit>());
        for (var end = Then((float)value3); ;)
        {
            StopShots(shot => Space.Length(shot.transform.position - thePos) <= effectRadius);
            (atRim, before) = (before, atRim);
            atRim.Clear();
            foreach (var enemy in Enemies.OffWall)
                if (Space.Length(enemy.position - thePos) is var distance && distance >= effectRadius - 1f && distance <= effectRadius + 1f)
                    atRim.Add(enemy);
            foreach (var enemy in before)
                if (!enemy.IsDead && !atRim.Contains(enemy))
                    Hit(enemy, value1);
            if (age >= end)
                break;
            yield return NextTick;
        }
    }
}

/// <summary>The wall takes no damage and returns each hit to its source.</summary>
public sealed class MagicEffect305 : MagicEffect
{
    protected override Steps Act()
    {
        using var mirror = ShowAtWall("TreasureSkill_305_fanzhe", (float)value3);
        var most = magicPower * value1;
        On(Wall.events, Ev.BeforeSufferDamage, (hit, guard) =>
        {
            guard.immueDamageType = DamageType.All;
            if (!hit.isAnswer)
                Retaliate(hit.source, Math.Min(most, hit.damageNum));
        });
        yield return At((float)value3);
    }
}

/// <summary>A line of fire across the field that stops shots, and hits and stuns each enemy who crosses it once.</summary>
public sealed class MagicEffect307 : MagicEffect
{
    protected override Steps Act()
    {
        var line = thePos with { Z = Battle.t_Center.Position.Z };
        using var fire = ShowOver(Enemies.InColumn(line.X, 2f), "TreasureSkill_307_huajie", (float)value3);
        var burnt = new HashSet<BattleUnit>();
        for (var burning = 0f; burning < value3;)
        {
            yield return NextTick;
            StopShots(shot => Math.Abs(shot.transform.position.X - line.X) <= 2f);
            foreach (var enemy in Enemies)
                if (Math.Abs(enemy.position.X - line.X) <= 1f && burnt.Add(enemy))
                {
                    Hit(enemy, value1);
                    Give(enemy, Stun((float)value2));
                }
            burning += BattleConst.deltaTime2;
        }
    }
}

/// <summary>Heals and shields the wall and strengthens the commander; spare mana adds layers to both.</summary>
public sealed class MagicEffect308 : Instant
{
    const int Strength = 21308;

    protected override void Cast()
    {
        var layers = BuyLayers(Strength) + 1;
        Heal(Wall, Wall.MaxHP);
        ShieldWall(Buff(1).Layers(layers).For((float)value3).Worth(magicPower * value1), "TreasureSkill_308_shenhua");
        Give(Self, Buff(Strength).Layers(layers).For((float)value3).Worth(value2 / 100, value2 / 100, value2 / 100));
    }
}

/// <summary>Shields the wall. If the shield lasts to the end, the own side is healed.</summary>
public sealed class MagicEffect225 : MagicEffect
{
    const int Shield = 21225;

    protected override Steps Act()
    {
        Unbuff(Wall, Shield);
        var shield = Buff(Shield).For((float)value3 + 0.5f).Worth(magicPower * value1);
        Give(Wall, shield);
        using var light = ShowAtWall("TreasureSkill_225_tiangangxuanshou", (float)value3);
        for (var end = At((float)value3); age < end;)
        {
            yield return NextTick;
            if (!Wall.IsTheBuffExist(shield))
                yield break;
        }
        foreach (var ally in Allies.WithWalls)
        {
            Show("TreasureSkill_225_tiangangxuanshou_01", ally, SocketName.Chest);
            Heal(ally, magicPower * value2);
        }
        Wall.RemoveBuff(shield);
    }
}

/// <summary>Wall and heroes share all damage equally and are healed once a second.</summary>
public sealed class MagicEffect339 : MagicEffect
{
    protected override Steps Act()
    {
        using var bond = ShowAtWall("Card_339", (float)value3);
        var linked = new Dictionary<BattleUnit, Particle?>();
        foreach (var unit in Allies.WithWalls.WithComing.OffWall)
        {
            if (unit != Wall && (!unit.isHero || unit.isPhantom))
                continue;
            linked[unit] = unit != Wall ? Show("TreasureSkill_339_shengmingliuzhuan", unit.position, seconds: Endless) : null;
            if (linked[unit] is { } tether)
                AtEnd(tether.Delete);
            On(unit.events, Ev.SufferDamageNum, (_, guard, amount) => Share(linked, guard.Unit, amount));
        }
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            foreach (var (unit, chain) in linked.ToArray())
                if (unit.deathTrigger || unit.IsDead)
                {
                    chain?.Delete();
                    linked.Remove(unit);
                }
                else if (chain != null)
                    Stretch(chain, unit.position, Wall.position);
            if (EndsSecond(tick))
                foreach (var unit in linked.Keys)
                    Heal(unit, magicPower * value1);
        }
    }

    double Share(Dictionary<BattleUnit, Particle?> linked, BattleUnit hit, double amount)
    {
        if (!linked.ContainsKey(hit))
            return 0;
        var part = amount / linked.Count;
        foreach (var unit in linked.Keys.ToArray())
            unit.RemoveHP(part, Self);
        return amount - part;
    }
}

/// <summary>A shield for the wall that grows once a second by a share of what is left. Each use doubles the card's cost.</summary>
public sealed class MagicEffect348 : MagicEffect
{
    const int Shield = 1;

    protected override Steps Act()
    {
        MakeDearer(100);
        ShieldWall(Buff(Shield).For(6f).Worth(value1 * magicPower), "TreasureSkill_348_bileijianzeng");
        var renewals = (int)value3;
        do
        {
            yield return After(1f);
            var next = Buff(Shield).For(6f).Worth(Wall.Shield * (1 + value2 / 100));
            if (Wall.GetBuffById(Shield) is { } last)
            {
                // The new shield takes over the particles of the last one.
                next.particles.AddRange(last.particles);
                last.particles.Clear();
                Wall.RemoveBuff(last);
            }
            Give(Wall, next);
        }
        while (--renewals > 0);
    }
}

/// <summary>Only real damage can hurt the wall. Each use raises the card's cost.</summary>
public sealed class MagicEffect367 : MagicEffect
{
    protected override Steps Act()
    {
        On(Wall.events, Ev.ImmueDamageType, static _ => DamageType.Physics | DamageType.Magic | DamageType.Direct);
        MakeDearer(value2);
        using var gold = ShowAtWall("TreasureSkill_367_budongjinshen", (float)value3);
        yield return At((float)value3);
    }
}

/// <summary>Strengthens allies until a hit would destroy the wall; then the wall holds, invulnerable for a while.</summary>
public sealed class MagicEffect407 : MagicEffect
{
    const int Vow = 21407;

    protected override Steps Act()
    {
        if (Self.IsTheBuffExist(Vow))
            yield break;
        var vow = CommanderBuff(Vow);
        Force(Self, vow);
        using var oath = ShowAtWall("Card_407", Endless);
        using var strength = new Aura(() => Allies.WithComing).Gives(Ev.CauseDamagePct, (_, _) => value2 / 100);
        var end = NotYet;
        On(Wall.events, Ev.AfterSufferDamage, (_, _, _) =>
        {
            // Only once: a second fatal hit in the same tick destroys the wall.
            if (end != NotYet || !Spare(Wall, 1))
                return;
            end = After((float)value3);
            strength.Dispose();
            Self.RemoveBuff(vow);
            On(Wall.events, Ev.WuDi, static _ => true);
            Show("TreasureSkill_407_wuxiangzhuansheng_01", Self, seconds: (float)value3);
        });
        for (var refresh = After(0.1f); age < end;)
        {
            yield return NextTick;
            if (age < refresh || end != NotYet)
                continue;
            strength.Refresh();
            refresh = After(0.1f);
        }
    }
}

/// <summary>A shield for the wall that gives mana for each magic hit on it.</summary>
public sealed class MagicEffect412 : Instant
{
    protected override void Cast()
    {
        var shield = Buff(21412).For((float)value3).Worth(value1 * magicPower).With(Ev.AfterSufferDamage, (hit, _, amount) =>
        {
            if (amount > 0 && hit.damageType == DamageType.Magic)
                master.RecoverMana(false, value2, magic);
        });
        // The handler ends with the shield.
        shield.effectLinks.Add((shield.effects.Count - 1, 0));
        ShieldWall(shield, "Card_412");
    }
}
