namespace Quillmark;

// Cards whose effect stays on the field for a while: fire, whirlpools, storms, auras.

/// <summary>Hits the enemies in a circle, then burns those inside it until the effect ends.</summary>
public sealed class MagicEffect109 : MagicEffect
{
    Targets InFlames => Enemies.InCircle(thePos, 7f);

    protected override Steps Act()
    {
        ShowOver(InFlames, "Hero_KV_Rosefinch_Skill01");
        yield return At(1.5f);
        foreach (var enemy in InFlames)
            Hit(enemy, value1);
        ShowOver(InFlames, "Hero_KV_Rosefinch_Skill01_1", (float)value3);
        var end = Then((float)value3);
        for (var burn = Then(0.1f); burn <= end; burn = After(1f))
        {
            yield return burn;
            foreach (var enemy in InFlames)
            {
                Give(enemy, Buff(21421).Layers(1).Worth(value3 / 100));
                HitFor(enemy, value2 * Self.MagicPower);
            }
        }
        yield return end;
    }
}

/// <summary>Hits the enemies in front of the wall once a second.</summary>
public sealed class MagicEffect117 : MagicEffect
{
    protected override Steps Act()
    {
        using var fire = ShowOver(Marked(Enemies), "Card_117", (float)value2);
        var end = At((float)value2);
        for (var strike = At(0.1f); strike <= end; strike = After(1f))
        {
            yield return strike;
            foreach (var enemy in Marked(Enemies))
                Hit(enemy, value1);
        }
        yield return end;
    }
}

/// <summary>Gives event handlers to the units in the marked area for value3 seconds, with an optional pulse each second.</summary>
public abstract class AreaAura : MagicEffect
{
    protected override Steps Act()
    {
        using var shown = Begin();
        using var aura = Gifts(new Aura(Area));
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            EveryTick();
            if (IsThird(tick))
                aura.Refresh();
            if (EndsSecond(tick))
                Pulse();
        }
    }

    protected abstract Particle Begin();
    protected abstract Aura Gifts(Aura aura);
    protected virtual Targets Area() => Marked(Enemies);
    protected virtual void EveryTick() { }
    protected virtual void Pulse() { }
}

/// <summary>Weakens and slows the attacks of the enemies in the area, and stops their shots in front of the wall.</summary>
public sealed class MagicEffect124 : AreaAura
{
    protected override Particle Begin() => ShowArea("TreasureSkill_124_huntian", Endless);

    protected override Aura Gifts(Aura aura) =>
        aura.Gives(Ev.ATKNum, _ => -(magicPower * value1)).Gives(Ev.AttackSpeed, _ => (float)(value2 / -100));

    protected override void EveryTick()
    {
        var line = Wall.position.X - effectRadius;
        StopShots(shot => Math.Abs(shot.transform.position.X - line) <= 2f);
    }
}

/// <summary>Hits the enemies in the area once, then raises the attack of the allies in it.</summary>
public sealed class MagicEffect205 : AreaAura
{
    protected override Particle Begin()
    {
        var light = ShowArea("TreasureSkill_205_pilu", Endless);
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1);
        return light;
    }

    protected override Targets Area() => Marked(Allies);
    protected override Aura Gifts(Aura aura) => aura.Gives(Ev.ATKNum, _ => magicPower * value2);
}

/// <summary>Weakens and slows the enemies in the area and hits them once a second.</summary>
public sealed class MagicEffect207 : AreaAura
{
    protected override Particle Begin() => ShowArea("TreasureSkill_207_shabao", Endless);
    protected override Aura Gifts(Aura aura) => aura.Gives(Ev.ATKPct, _ => value2 / 100).Gives(Ev.MoveSpeedPct, _ => value2 / 100);

    protected override void Pulse()
    {
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1);
    }
}

/// <summary>Allies in the area dodge more, and a random enemy in it is hit three times a second.</summary>
public sealed class MagicEffect331 : AreaAura
{
    Interval strikes = new(0.33f);

    protected override Particle Begin() => ShowArea("TreasureSkill_331_linyexianzong", Endless);
    protected override Targets Area() => Marked(Allies);
    protected override Aura Gifts(Aura aura) =>
        aura.Gives(Ev.ExtraDodgeRate, _ => value2 / 100).Gives(Ev.ExtraDirectHitRate, _ => value2 / 100);

    protected override void EveryTick()
    {
        if (!strikes.Strikes() || Marked(Enemies).Random() is not { } enemy)
            return;
        Hit(enemy, value1);
        Show("TreasureSkill_331_linyexianzong_1", enemy);
    }
}

/// <summary>Enemies don't see the allies in the area, whose attack and magic power rise.</summary>
public sealed class MagicEffect346 : MagicEffect
{
    protected override Steps Act()
    {
        using var mist = ShowArea("TreasureSkill_346_yutumizong", Endless);
        using var aura = new Aura(() => Marked(Allies).OffWall).Gives(Ev.Sneak, static () => true)
            .Gives(Ev.ATKNum, _ => value1 * magicPower).Gives(Ev.MagicPowerNum, _ => value1 * magicPower);
        for (var end = At((float)value3); ;)
        {
            yield return NextTick;
            if (age >= end)
                yield break;
            aura.Refresh();
        }
    }
}

/// <summary>Drags the enemies around the tapped point and keeps hitting them.</summary>
public abstract class Vortex(string particle, double share) : MagicEffect
{
    Targets Caught => Enemies.InCircle(thePos, 15f);

    protected override Steps Act()
    {
        var lasts = (float)value1;
        ShowOver(Caught, particle, lasts);
        for (int tick = 1, last = Ticks(lasts); tick <= last; tick++)
        {
            yield return NextTick;
            if (!IsThird(tick))
                continue;
            foreach (var enemy in Caught)
                Drag(enemy, 30f / lasts);
            foreach (var enemy in Caught)
                Hit(enemy, value2 * share);
        }
    }
}
public sealed class MagicEffect201() : Vortex("TreasureSkill_222_xuanwo", share: 0.1);
public sealed class MagicEffect417() : Vortex("TreasureSkill_417_heidong", share: 1);

/// <summary>A whirlpool that hits once a second and ends with a stronger hit that stuns.</summary>
public sealed class MagicEffect332 : MagicEffect
{
    protected override Steps Act()
    {
        using var water = ShowArea("TreasureSkill_332_jiaohaininglu", Endless);
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            if (EndsSecond(tick))
                foreach (var enemy in Marked(Enemies))
                    Hit(enemy, value1);
            if (IsThird(tick))
                foreach (var enemy in Marked(Enemies))
                    Drag(enemy, effectRadius * 2f / (float)value3);
        }
        ShowArea("TreasureSkill_332_jiaohaininglu_01");
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value2);
            Give(enemy, Stun(1.5f));
        }
    }
}

/// <summary>A whirlpool that grows.</summary>
public sealed class MagicEffect383 : MagicEffect
{
    protected override Steps Act()
    {
        using var water = ShowArea("TreasureSkill_383_dinghaishenli", Endless);
        var size = 1f;
        Targets Inside() => Enemies.InMarker(markerType, thePos, size * effectRadius, 100f, Battle.wall!.position);
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            size += (float)value2 * BattleConst.deltaTime2;
            water.Move(Inside().Area);
            if (EndsSecond(tick))
                foreach (var enemy in Inside())
                    Hit(enemy, value1);
            if (IsThird(tick))
                foreach (var enemy in Inside())
                    Drag(enemy, effectRadius * 2f / (float)value3 * size);
        }
    }
}

/// <summary>Heals the allies and hits the enemies in the area once a second.</summary>
public sealed class MagicEffect223 : MagicEffect
{
    protected override Steps Act()
    {
        using var halo = ShowArea("TreasureSkill_223_guangyun", Endless);
        var end = At((float)value3);
        for (var pulse = At(1f); pulse <= end; pulse = After(1f))
        {
            yield return pulse;
            foreach (var unit in Marked(Everyone))
                if (unit.camp == theCamp)
                    Heal(unit, value1 * magicPower);
                else
                    Hit(unit, value2);
        }
        yield return end;
    }
}

/// <summary>A ring of fire that hits once a second; an enemy who leaves it takes double damage and is stunned.</summary>
public sealed class MagicEffect315 : MagicEffect
{
    protected override Steps Act()
    {
        using var ring = ShowArea("TreasureSkill_315_longhuo", Endless);
        var (inside, before) = (new List<BattleUnit>(), new List<BattleUnit>());
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            yield return NextTick;
            (inside, before) = (before, inside);
            inside.Clear();
            foreach (var enemy in Marked(Enemies))
                inside.Add(enemy);
            foreach (var enemy in before)
                if (!enemy.IsDead && !inside.Contains(enemy))
                {
                    Hit(enemy, value1 * 2);
                    Give(enemy, Stun((float)value2));
                }
            if (EndsSecond(tick))
                foreach (var enemy in inside)
                    Hit(enemy, value1);
        }
    }
}

/// <summary>A swarm: each bite is worse than the last.</summary>
public sealed class MagicEffect343 : MagicEffect
{
    const double MostTimes = 10;

    protected override Steps Act()
    {
        using var swarm = ShowArea("TreasureSkill_343_chijiedusu", Endless);
        var bite = value1;
        var end = At((float)value3);
        for (var pulse = At(0.33f); pulse <= end; pulse = After(0.33f))
        {
            yield return pulse;
            foreach (var enemy in Marked(Enemies))
            {
                Hit(enemy, bite);
                bite = Math.Min(bite * (1 + value2 / 100), value1 * MostTimes);
            }
        }
        yield return end;
    }
}

/// <summary>A ring that stops shots and hits enemies that cross it. It explodes after value2 of them, or at the end.</summary>
public sealed class MagicEffect344 : MagicEffect
{
    int caught;

    protected override Steps Act()
    {
        using (ShowArea("TreasureSkill_344_guanghuansuoyue", Endless))
        {
            var (inBand, before) = (new List<BattleUnit>(), new List<BattleUnit>());
            for (var end = At((float)value3); ;)
            {
                yield return NextTick;
                if (age >= end || !Catch(ref inBand, ref before))
                    break;
            }
        }
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1);
        ShowArea("TreasureSkill_344_guanghuansuoyue_01");
    }

    bool IsInBand(Vector3 place) => Space.Length(place - thePos) is var distance && distance < effectRadius && distance > effectRadius - 1f;

    /// <summary>Returns whether the ring has room for more.</summary>
    bool Catch(ref List<BattleUnit> inBand, ref List<BattleUnit> before)
    {
        StopShots(shot =>
        {
            if (caught >= value2 || !IsInBand(shot.transform.position))
                return false;
            caught++;
            return true;
        });
        if (caught >= value2)
            return false;
        (inBand, before) = (before, inBand);
        inBand.Clear();
        foreach (var enemy in Marked(Enemies))
        {
            if (!IsInBand(enemy.position))
                continue;
            inBand.Add(enemy);
            if (before.Contains(enemy))
                continue;
            Hit(enemy, value1);
            Give(enemy, Buff(21344).For(3f).Worth(-0.95, -0.95));
            if (++caught >= value2)
                return false;
        }
        return true;
    }
}

/// <summary>A storm that drifts toward the nearest enemy. There are at most two: a third one ends the oldest.</summary>
public sealed class MagicEffect353 : MagicEffect
{
    const int Most = 2;

    protected override Steps Act()
    {
        yield return At(0.2f);
        var storms = InBattle<MagicEffect353>();
        if (storms.Count > Most)
            storms[0].RemoveSelf();
        var place = thePos;
        Targets Struck() => Enemies.InCircle(place, 10f);
        using var storm = ShowOver(Struck(), "TreasureSkill_353_shandianfengbao", (float)value3);
        for (int tick = 1, last = Ticks((float)value3); tick <= last; tick++)
        {
            if (Enemies.Nearest(place) is { } nearest)
                place += (nearest.position - place) with { Y = 0f } * (0.2f * BattleConst.deltaTime2);
            storm.gameObject.Transform.Position = place;
            storm.Move(Struck().Area);
            if (EndsSecond(tick))
                foreach (var enemy in Struck())
                    for (var hit = 0; hit < value2; hit++)
                        HitFor(enemy, value1 * Self.MagicPower);
            yield return NextTick;
        }
    }
}

/// <summary>Hits enemies where it lands; near it, allies take less magic damage and deal more. There is only one at a time.</summary>
public sealed class MagicEffect354 : MagicEffect
{
    Targets Guarded => Allies.WithWalls.WithComing.InCircle(thePos, 15f);

    protected override Steps Act()
    {
        yield return At(0.2f);
        var swords = InBattle<MagicEffect354>();
        if (swords.Count > 1)
            swords[0].RemoveSelf();
        using var sword = ShowOver(Guarded, "TreasureSkill_354_tianjian", (float)value3);
        foreach (var enemy in Enemies.InCircle(thePos, 10f))
            HitFor(enemy, value1 * Self.MagicPower);
        using var guard = new Aura(() => Guarded)
            .Gives(Ev.BeforeSufferDamage, (hit, _) => Change(hit, 1 - value2 / 100))
            .Gives(Ev.BeforeCauseDamage, (hit, _) => Change(hit, 1 + value2 / 100));
        for (var end = Then((float)value3); age < end;)
        {
            guard.Refresh();
            yield return NextTick;
        }
    }

    static void Change(DamagePackage hit, double times)
    {
        if (hit.damageType == DamageType.Magic)
            hit.damageNum *= times;
    }
}

/// <summary>Once a second, heals the allies in the area and raises their dexterity, and hits the enemies and lowers theirs.</summary>
public sealed class MagicEffect387 : MagicEffect
{
    protected override Steps Act()
    {
        using var light = ShowArea("TreasureSkill_387_wuluqiankun", Endless);
        var pulses = (int)value3;
        do
        {
            yield return After(1f);
            foreach (var unit in Marked(Everyone))
            {
                var isFriend = unit.camp == theCamp;
                var shift = Buff(3871).Layers(1).For(1f).Worth((isFriend ? 1 : -1) * value2 / 100 * unit.Dexterity);
                if (isFriend)
                    Heal(unit, value1 * magicPower);
                else
                    Hit(unit, value1);
                Give(unit, shift);
            }
        }
        while (--pulses > 0);
    }
}

/// <summary>A swamp: melee attacks from it can miss, archers in it are turned away, and enemies are hit once a second.</summary>
public sealed class MagicEffect404 : MagicEffect
{
    Targets Sunk => Enemies.InCircle(thePos, 10f);

    protected override Steps Act()
    {
        using var swamp = ShowOver(Sunk, "TreasureSkill_404_zhetianbiri", (float)value3);
        using var blindness = new Aura(() => Sunk).Gives(Ev.BeforeCauseDamage, (hit, guard) =>
        {
            if (hit.source.nowAttackType == AttackType.Melee && hit.damageSource == DamageSource.Attack
                && (hit.damageTag & DamageTag.Near) != 0
                && Chance(value2 / 100))
                guard.dodgeExtraRate += 999999;
        });
        var pulse = At(0.1f);
        for (var end = At((float)value3); age < end;)
        {
            yield return NextTick;
            if (age % 2 == 0)
            {
                blindness.Refresh();
                foreach (var enemy in Sunk)
                    if (enemy.nowAttackType == AttackType.Ranged)
                    {
                        enemy.transform.forward = enemy.TargetForward = thePos.Z > enemy.position.Z ? -Vector3.UnitZ : Vector3.UnitZ;
                        if (SingleBuff.Get(21404, Self, 0.05f) is { } turned)
                            Give(enemy, turned);
                    }
            }
            if (age < pulse)
                continue;
            foreach (var enemy in Sunk)
                Hit(enemy, value1);
            pulse = After(1f);
        }
    }
}

/// <summary>Hits the enemies in the circle once, then all enemies outside it once a second.</summary>
public sealed class MagicEffect409 : MagicEffect
{
    protected override Steps Act()
    {
        ShowOver(Enemies.Area.Sparing(thePos, effectRadius), "TreasureSkill_409_fenmieshijie", (float)value3);
        foreach (var enemy in Enemies.InCircle(thePos, effectRadius))
            Hit(enemy, value1);
        var end = At((float)value3);
        for (var burn = At(0.1f); burn <= end; burn = After(1f))
        {
            yield return burn;
            var spared = Enemies.InCircle(thePos, effectRadius).ToList();
            foreach (var enemy in Enemies)
                if (!spared.Contains(enemy))
                    Hit(enemy, value2);
        }
        yield return end;
    }
}

/// <summary>Hits the enemies in the area once a second for the rest of the battle; kills give mana. Only one exists.</summary>
public sealed class MagicEffect414 : MagicEffect
{
    Targets Haunted => Enemies.InCircle(thePos, 8f);

    protected override Steps Act()
    {
        foreach (var older in InBattle<MagicEffect414>())
            if (older != this)
                older.RemoveSelf();
        using var ground = ShowOver(Haunted, "TreasureSkill_414_lianshenfanxu", Endless);
        while (true)
        {
            yield return After(1f);
            foreach (var enemy in Haunted)
            {
                var wasDying = enemy.deathTrigger;
                Hit(enemy, value1);
                if (!wasDying && enemy.deathTrigger)
                    master.RecoverMana(false, value2, magic);
            }
        }
    }
}
