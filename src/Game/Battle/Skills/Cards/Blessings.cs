namespace Quillmark;

// Cards with buffs, heals and shorter cooldowns for the own side, and buffs that weaken enemies.

/// <summary>Gives a buff to all allies, or all enemies, in the marked area.</summary>
public abstract class AreaBuff(int buff, string particle, bool forEnemies = false) : Instant
{
    protected override void Cast()
    {
        ShowArea(particle);
        foreach (var unit in Marked(forEnemies ? Enemies : Allies))
            Give(unit, Fill(Buff(buff).For((float)value3)));
    }

    protected virtual SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1);
}
public sealed class MagicEffect101() : AreaBuff(21101, "Card_101", forEnemies: true)
{
    protected override SingleBuff Fill(SingleBuff buff)
    {
        buff.SetEffectValue(1, magicPower * value1);
        return buff;
    }
}
public sealed class MagicEffect103() : AreaBuff(21103, "TreasureSkill_103_jili");
public sealed class MagicEffect108() : AreaBuff(21108, "TreasureSkill_108_lingmaozhufu")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, value2 / 100);
}
public sealed class MagicEffect112() : AreaBuff(21112, "TreasureSkill_112_01")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, value2 / 100);
}
public sealed class MagicEffect120() : AreaBuff(21120, "TreasureSkill_120_01")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, magicPower * value2);
}
public sealed class MagicEffect203() : AreaBuff(21203, "Card_203")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, value2 / 100, value2 / 100);
}
public sealed class MagicEffect214() : AreaBuff(21214, "TreasureSkill_214_yueguizhiguan")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, magicPower * value2);
}
public sealed class MagicEffect218() : AreaBuff(21218, "Card_218")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(magicPower * value1, value2 / 100);
}

/// <summary>Units that attack an ally with this buff take damage.</summary>
public sealed class MagicEffect121() : AreaBuff(21121, "TreasureSkill_121_01")
{
    protected override SingleBuff Fill(SingleBuff buff)
    {
        var thorns = value2 * magicPower;
        return base.Fill(buff).With(Ev.AfterSufferDamage, (hit, guard, _) =>
        {
            if (hit.damageSource == DamageSource.Attack && !hit.isAnswer)
                BattleCore.HandlePackage(hit.source, new DamagePackage(guard.Unit, 0, thorns, this) { isAnswer = true });
        });
    }
}

/// <summary>Shots at an ally with this buff can miss.</summary>
public sealed class MagicEffect122() : AreaBuff(21122, "TreasureSkill_122_01")
{
    const DamageTag Shots = DamageTag.Far | DamageTag.Bullet;

    protected override SingleBuff Fill(SingleBuff buff) => base.Fill(buff).With(Ev.BeforeSufferDamage, (hit, guard) =>
    {
        if (hit.damageSource == DamageSource.Attack && (hit.damageTag & Shots) != 0 && Chance(value2 / 100))
            guard.immueDamageTag |= Shots;
    });
}

/// <summary>Allies heal by a share of the damage of the given type that they deal.</summary>
public abstract class Thirst(int buff, string particle, DamageType from) : AreaBuff(buff, particle)
{
    protected override SingleBuff Fill(SingleBuff buff) => base.Fill(buff).With(Ev.AfterCauseDamage, (hit, _, dealt) =>
    {
        if (dealt > 0 && (hit.damageType & from) != 0)
            BattleCore.HandlePackage(hit.source, new RecoverPackage(hit.source, value2 * dealt / 100 * buff.layer, magic!));
    });
}
public sealed class MagicEffect115() : Thirst(21115, "TreasureSkill_115_shixue", from: DamageType.All);
public sealed class MagicEffect221() : Thirst(21221, "TreasureSkill_221_yingxue", from: DamageType.Magic);

/// <summary>Attacks on an enemy with this buff deal their damage again for each layer.</summary>
public sealed class MagicEffect114() : AreaBuff(21114, "TreasureSkill_114_beiqi", forEnemies: true)
{
    protected override SingleBuff Fill(SingleBuff buff) =>
        buff.Worth(-(magicPower * value1)).With(Ev.AfterSufferDamage, (hit, guard, dealt) =>
    {
        if (hit.damageSource == DamageSource.Attack)
            BattleCore.HandlePackage(guard.Unit, new DamagePackage(hit.source, 0, buff.layer * dealt, this));
    });
}

/// <summary>Allies hit harder the more hit points they lack, can't fall, and are healed fully when the buff ends.</summary>
public sealed class MagicEffect326 : Instant
{
    protected override void Cast()
    {
        var blessed = Marked(Allies);
        ShowOver(blessed, "Card_326");
        foreach (var ally in blessed)
        {
            Give(ally, Buff(213261).For((float)value3).With(Ev.ATKNum, unit => magicPower * value1 * (1 - Math.Max(0, unit.HPPct))));
            var hope = Buff(213262).For((float)value3).With(Ev.AfterSufferDamage, Survive);
            hope.events.On(Ev.Remove, gone =>
            {
                Heal(gone.target!, gone.target!.MaxHP);
                Show("TreasureSkill_326_xiwang_1", gone.target.position);
            });
            Give(ally, hope);
        }
    }
}
public sealed class MagicEffect232() : AreaBuff(21232, "TreasureSkill_232_yuruyi_01")
{
    protected override SingleBuff Fill(SingleBuff buff) => buff.Worth(value2 / 100, value2 / 100, value2 / 100, value2 / 100);
}
public sealed class MagicEffect306() : AreaBuff(21306, "Card_306");

/// <summary>Helps the weakest ally: by hit points, or by the share of them that is left.</summary>
public abstract class Rescue(bool byShare) : Instant
{
    protected override void Cast()
    {
        if (Near.Weakest(byShare) is { } ally)
        {
            Show($"Card_{id}", ally, seconds: (float)value3);
            Help(ally);
        }
    }

    protected virtual Targets Near => Allies.OffWall;

    protected abstract void Help(BattleUnit ally);
}

public sealed class MagicEffect111() : Rescue(byShare: false)
{
    protected override void Help(BattleUnit ally) => Give(ally, Buff(21111).For((float)value3).Worth(value1 * magicPower));
}

/// <summary>Heals and shields the weakest ally.</summary>
public sealed class MagicEffect5() : Rescue(byShare: false)
{
    protected override void Help(BattleUnit ally)
    {
        Heal(ally, value1);
        Give(ally, Buff(21005).For((float)value3).Worth(value1 * magicPower));
    }
}

/// <summary>A shield that grows with the hit points that the ally has lost.</summary>
public sealed class MagicEffect105() : Rescue(byShare: true)
{
    protected override void Help(BattleUnit ally) =>
        Give(ally, Buff(21105).For((float)value3).Worth(value2 / 100 * (ally.MaxHP - ally.HP) + value1 * magicPower));
}

/// <summary>Heals the ally fully and strengthens him for a while. Allies on the wall count, too.</summary>
public sealed class MagicEffect311() : Rescue(byShare: false)
{
    protected override Targets Near => Allies;

    protected override void Help(BattleUnit ally)
    {
        Heal(ally, ally.MaxHP);
        Give(ally, Buff(21311).For((float)value3).Worth(magicPower * value1, magicPower * value1, 100));
    }
}

/// <summary>Shortens the longest remaining cooldown of all cards.</summary>
public sealed class MagicEffect107 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_107_fengshou", Self);
        master.ReduceTheLongestCardCD(false, value1, magic);
    }
}

/// <summary>Shortens the cooldowns of all cards.</summary>
public sealed class MagicEffect302 : Instant
{
    protected override void Cast()
    {
        Show("TreasureSkill_302_quanzhiquanneng", Self);
        master.ReduceAllCardsCD(false, value1, magic);
    }
}

/// <summary>Starts a burst and raises the commander's attack.</summary>
public abstract class Fury(int buff) : Instant
{
    protected override void Cast()
    {
        Show($"Card_{id}", Self, seconds: (float)value3);
        master.EnterBurstMode((float)value3);
        Give(Self, Buff(buff).For((float)value3).Worth(magicPower * value1));
    }
}
public sealed class MagicEffect309() : Fury(buff: 21309);

/// <summary>Neither allies nor the wall fall until the effect ends; then they are healed.</summary>
public sealed class MagicEffect312 : MagicEffect
{
    protected override Steps Act()
    {
        var saved = Allies.WithWalls.WithComing.ToList();
        foreach (var unit in saved)
        {
            On(unit.events, Ev.AfterSufferDamage, Survive);
            AtEnd((unit == Wall ? ShowAtWall("TreasureSkill_312_bumie_wall", Endless)
                : Show("TreasureSkill_312_bumie_1", unit, seconds: Endless)).Delete);
        }
        yield return At((float)value3);
        foreach (var unit in saved)
        {
            if (unit.IsDead)
                continue;
            Heal(unit, magicPower * value1);
            if (unit == Wall)
                ShowAtWall("TreasureSkill_312_bumie_wall_2");
            else
                Show("TreasureSkill_312_bumue_2", unit);
        }
    }
}
