namespace Quillmark;

// Cards that deal damage: rockets, lightning, storms, judgement.

/// <summary>A rocket that flies from the commander toward the tap and explodes at the first enemy it touches.</summary>
public abstract class Rocket(string rocket, float speed, string burst) : MagicEffect
{
    const float Reach = 10f;

    protected override Steps Act()
    {
        var flight = Launch(rocket, speed);
        using var lane = ShowArea($"Card_{id}", Endless);
        while (true)
        {
            yield return NextTick;
            if (flight.destroyed)
                yield break;
            Near(flight);
            foreach (var enemy in Enemies)
                if (Touches(flight, enemy))
                {
                    Burst(enemy);
                    Show(burst, flight.transform.position, flight.transform.rotation).Over(enemy.Friends.Within(Reach).Area);
                    flight.BeEliminated();
                    yield break;
                }
        }
    }

    protected virtual void Near(Projectile flight) { }
    protected virtual void Struck(BattleUnit unit) { }

    void Burst(BattleUnit victim)
    {
        Hit(victim, value1);
        Struck(victim);
        foreach (var friend in victim.Friends.Within(Reach))
        {
            Hit(friend, value1 * value2 / 100);
            Struck(friend);
        }
    }
}

/// <summary>A meteor: its shadow runs along the way, and the meteor falls on the first enemy that the shadow reaches.</summary>
public sealed class MagicEffect3() : Rocket("yunshi", Speed, "huoqiushu_1")
{
    const float Speed = 20f, Fall = 0.35f;
    bool falls;

    protected override void Near(Projectile flight)
    {
        var inItsWay = Enemies.InMarker(MarkerType.Direction, thePos, range: 0.1f, length: 100f);
        if (falls || inItsWay.Nearest(Self) is not { } victim || !Touches(flight, victim, Speed * Fall))
            return;
        falls = true;
        Show("yunshi_1", victim.position with { Y = 0f }, seconds: 1f);
    }
}

/// <summary>Fireworks that silence the enemies they hit.</summary>
public sealed class MagicEffect231() : Rocket("TreasureSkill_231_yanhua", speed: 50f, "TreasureSkill_231_yanhua_01")
{
    protected override void Struck(BattleUnit unit) => Give(unit, Silence((float)value3));
}

/// <summary>Lightning that stuns.</summary>
public sealed class MagicEffect4() : AreaStrike("leiji")
{
    protected override void Land(BattleUnit enemy) => Hit(enemy, value1, with: Stun((float)value3));
}

/// <summary>A cloud of poison.</summary>
public sealed class MagicEffect6 : MagicEffect
{
    protected override Steps Act()
    {
        using var cloud = ShowArea("TreasureSkill_6_duwu", Endless);
        var pulses = (int)value3;
        do
        {
            yield return After(1f);
            foreach (var enemy in Marked(Enemies))
                Hit(enemy, value1);
        }
        while (--pulses > 0);
    }
}

/// <summary>Hits the enemies in the area and slows them with two layers of a buff.</summary>
public sealed class MagicEffect102() : AreaStrike("TreasureSkill_102_shuanghuan")
{
    protected override void Land(BattleUnit enemy)
    {
        base.Land(enemy);
        var rings = Buff(2).For((float)value3);
        rings.layer = 2;
        Give(enemy, rings);
    }
}

/// <summary>A gust from the wall that hits the enemies in its way and pushes them back.</summary>
public sealed class MagicEffect104 : MagicEffect
{
    protected override Steps Act()
    {
        var way = (thePos - Wall.position) with { Y = 0f };
        Show("TreasureSkill_104_dafeng", Wall.position, Space.LookRotation(way)).Over(Marked(Enemies).Area);
        yield return At(0.5f);
        foreach (var enemy in Marked(Enemies))
        {
            Hit(enemy, value1);
            Push(enemy, way, 5f, 1f);
        }
    }
}

/// <summary>Hits all enemies; those with low maximum hit points take five times the damage.</summary>
public sealed class MagicEffect106 : Instant
{
    protected override void Cast()
    {
        ShowOver(Enemies, "TreasureSkill_106_haojie");
        foreach (var enemy in Enemies)
            Hit(enemy, enemy.MaxHP < magicPower * value2 ? value1 * 5 : value1);
    }
}

public sealed class MagicEffect234() : AreaStrike("TreasureSkill_234_xianzong", after: 0.4f);

/// <summary>Hits and stuns the enemies that were there at the start, the strongest fully, the others by a share.</summary>
public sealed class MagicEffect301 : MagicEffect
{
    protected override Steps Act()
    {
        var marked = Marked(Enemies).ToList();
        ShowArea("TreasureSkill_301_yueyunxingchui");
        var strongest = marked.MaxBy(static enemy => enemy.HP);
        yield return At(0.75f);
        foreach (var enemy in marked)
        {
            var share = enemy == strongest ? 1 : value2 / 100;
            Hit(enemy, value1 * share, enemy == strongest ? DamageType.Real : null);
            Give(enemy, Stun((float)(value3 * share)));
        }
    }
}

/// <summary>Strikes twice, the second time twice as hard.</summary>
public sealed class MagicEffect303 : MagicEffect
{
    protected override Steps Act()
    {
        ShowArea("TreasureSkill_303_mieshi");
        DoEffect(1);
        yield return At((float)value3);
        DoEffect(2);
    }

    void DoEffect(double times)
    {
        foreach (var enemy in Marked(Enemies))
            Hit(enemy, value1 * times);
    }
}

/// <summary>High damage, but never more than a share of the target's maximum hit points.</summary>
public sealed class MagicEffect304() : AreaStrike("TreasureSkill_304_huangshenmieque")
{
    protected override void Land(BattleUnit enemy)
    {
        HitFor(enemy, Math.Min(value1 * magicPower, enemy.MaxHP / 100 * value2));
        Show("TreasureSkill_304_huangshenmieque_1", enemy, SocketName.Mid);
    }
}

/// <summary>Lightning that leaps from enemy to enemy, one bolt after the other.</summary>
public sealed class MagicEffect310 : MagicEffect
{
    const float Pause = 0.33f, Weaker = 0.9f, Speed = 30f;

    int bolts, ended;

    protected override Steps Act()
    {
        bolts = Math.Max(1, (int)(value3 / Pause));
        using var storm = ShowOver(Enemies, "Card_310", Endless);
        for (var bolt = 0; bolt < bolts; bolt++)
        {
            yield return After(Pause);
            Fall();
        }
        while (ended < bolts)
            yield return NextTick;
    }

    void Fall()
    {
        if (Enemies.Random() is not { } first)
        {
            ended++;
            return;
        }
        Show("TreasureSkill_310_leibao", first.position, first.transform.rotation);
        var bolt = Show("shandianlian", first.position, seconds: Endless);
        var hit = HitOf(value1, 0);
        BattleCore.HandlePackage(first, hit);
        Leap([first], hit, bolt);
    }

    /// <summary>Sends the bolt on to an enemy that it hasn't hit yet.</summary>
    void Leap(List<BattleUnit> struck, DamagePackage last, Particle bolt)
    {
        var others = struck.Count < value2 + 1 ? Enemies.ToList() : [];
        others.RemoveAll(struck.Contains);
        if (others.Count == 0)
        {
            bolt.Delete();
            ended++;
            return;
        }
        var next = others[Battle.RandomRange(0, others.Count)];
        var hit = new DamagePackage(last);
        hit.damageNum *= Weaker;
        struck.Add(next);
        new Projectile(bolt.gameObject).Init(next, hit, Speed, false, null, null, () => Leap(struck, hit, bolt));
    }
}
