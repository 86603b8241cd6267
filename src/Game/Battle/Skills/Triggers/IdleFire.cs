namespace Quillmark;

// While the player doesn't tap, the gun fires by itself, value 1 times a second. Most kinds have another effect for that time.

public abstract class IdleFire : MagicEffect
{
    public override void StartUp()
    {
        if (value1 > 0)
            master.SetStartAutoAttack((float)(1 / value1));
        AtEnd(master.SetStopAutoAttack);
        Begin();
        base.StartUp();
    }

    protected double Power => value2 / 100 * magicPower;

    protected BattleUnit[] Fairies =>
        [.. new[] { master.fairyLeft, master.fairyRight }.Where(static fairy => fairy.Exists()).Select(static fairy => fairy!.theUnit)];

    protected virtual void Begin() { }

    /// <summary>Gives a unit a buff that lasts while the gun fires by itself.</summary>
    protected void Lend(BattleUnit unit, int id, double value)
    {
        var buff = Buff(id).Worth(value);
        buff.isConstant = true;
        Give(unit, buff);
        AtEnd(() => unit.RemoveBuff(buff));
    }

    /// <summary>Gives the wall a buff with all the layers that it can have.</summary>
    protected void Fortify(int buff) => Give(Wall, Buff(buff).Layers(-1).Worth(Power));

    /// <summary>Runs an action once a second.</summary>
    protected Steps EverySecond(Action deed)
    {
        while (true)
        {
            yield return After(1f);
            deed();
        }
    }

    protected void StrikeHarderWhenCritical(BattleUnit unit) =>
        On(unit.events, Ev.CauseDamagePct, (hit, _) => hit.criticaled ? value3 / 100 : 0);
}

/// <summary>The base of the kinds that only act when the gun begins to fire.</summary>
public abstract class PlainFire : IdleFire
{
    protected override Steps Act()
    {
        while (true)
            yield return int.MaxValue;
    }
}
public sealed class MagicEffect24000 : PlainFire;
public sealed class MagicEffect24001 : PlainFire;
public sealed class MagicEffect24005 : PlainFire;
public sealed class MagicEffect24011 : PlainFire;
public sealed class MagicEffect24101 : PlainFire;

/// <summary>Heals the wall.</summary>
public sealed class MagicEffect24002 : IdleFire
{
    protected override Steps Act() => EverySecond(() => Heal(Wall, Power));
}

/// <summary>Heals all allies.</summary>
public sealed class MagicEffect24003 : IdleFire
{
    protected override Steps Act() => EverySecond(() =>
    {
        foreach (var ally in Allies)
            Heal(ally, Power);
    });
}

/// <summary>A buff for all allies.</summary>
public abstract class LentToAllies(int buff, bool isShare = false) : PlainFire
{
    protected override void Begin()
    {
        foreach (var ally in Allies)
            Lend(ally, buff, isShare ? value2 / 100 : Power);
    }
}
public sealed class MagicEffect24004() : LentToAllies(2400401);
public sealed class MagicEffect24021() : LentToAllies(2402101);
public sealed class MagicEffect24022() : LentToAllies(2402201);
public sealed class MagicEffect24023() : LentToAllies(2402301, isShare: true);
public sealed class MagicEffect24024() : LentToAllies(2402401);
public sealed class MagicEffect24025() : LentToAllies(2402501);

/// <summary>A buff for the fairies.</summary>
public sealed class MagicEffect24006 : PlainFire
{
    protected override void Begin()
    {
        foreach (var fairy in Fairies)
            Lend(fairy, 2400601, Power);
    }
}

/// <summary>The commander's magic hits harder.</summary>
public sealed class MagicEffect24007 : PlainFire
{
    protected override void Begin() => On(Ev.CauseDamagePct, (hit, _) =>
        hit is { damageType: DamageType.Magic, damageSource: DamageSource.Skill } ? value2 / 100 : 0);
}

/// <summary>The wall grows stronger by layers.</summary>
public sealed class MagicEffect24008 : IdleFire
{
    protected override Steps Act() => EverySecond(() => Fortify(2400801));
}

/// <summary>The wall grows stronger by layers, and suffers less.</summary>
public sealed class MagicEffect24014 : IdleFire
{
    protected override void Begin() => On(Wall.events, Ev.SufferDamagePct, (_, _) => value3 / 100);
    protected override Steps Act() => EverySecond(() => Fortify(2401401));
}

/// <summary>Allies suffer less damage by a fixed amount.</summary>
public sealed class MagicEffect24009 : PlainFire
{
    protected override void Begin()
    {
        var less = value2 / 100 * Self.MagicPower;
        foreach (var ally in Allies)
            On(ally.events, Ev.SufferDamageNum, (_, _, _) => less);
    }
}

/// <summary>Allies suffer less damage, by a fixed amount and by a share.</summary>
public sealed class MagicEffect24015 : PlainFire
{
    protected override void Begin()
    {
        foreach (var ally in Allies)
        {
            On(ally.events, Ev.SufferDamageNum, (_, _, _) => Power);
            On(ally.events, Ev.SufferDamagePct, (_, _) => value3 / 100);
        }
    }
}

/// <summary>Allies, or the fairies, strike harder; in two kinds their critical hits also do more.</summary>
public abstract class Drill(bool isForFairies, bool hasGreatHits) : PlainFire
{
    protected override void Begin()
    {
        foreach (var unit in isForFairies ? (IEnumerable<BattleUnit>)Fairies : Allies.ToList())
        {
            On(unit.events, Ev.ATKNum, _ => Power);
            if (hasGreatHits)
                StrikeHarderWhenCritical(unit);
        }
    }
}
public sealed class MagicEffect24010() : Drill(isForFairies: false, hasGreatHits: false);
public sealed class MagicEffect24012() : Drill(isForFairies: true, hasGreatHits: false);
public sealed class MagicEffect24016() : Drill(isForFairies: false, hasGreatHits: true);
public sealed class MagicEffect24018() : Drill(isForFairies: true, hasGreatHits: true);

/// <summary>The commander has more magic power, stronger critical hits, or both.</summary>
public abstract class Focus(bool hasPower, bool hasGreatHits) : PlainFire
{
    protected override void Begin()
    {
        if (hasPower)
            On(Ev.MagicPowerPct, _ => value2 / 100);
        if (hasGreatHits)
            StrikeHarderWhenCritical(Self);
    }
}
public sealed class MagicEffect24013() : Focus(hasPower: true, hasGreatHits: false);
public sealed class MagicEffect24017() : Focus(hasPower: false, hasGreatHits: true);
public sealed class MagicEffect24019() : Focus(hasPower: true, hasGreatHits: true);

/// <summary>Fires only in burst mode. Until then the burst charges faster, and the wall grows stronger.</summary>
public sealed class MagicEffect24020 : MagicEffect
{
    bool isFeeding;

    protected override Steps Act()
    {
        AtEnd(master.SetStopAutoAttack);
        AtEnd(() => Feed(false));
        while (true)
        {
            if (master.inBurstMode)
            {
                Feed(false);
                if (value1 > 0)
                    master.SetStartAutoAttack((float)(1 / value1));
                while (master.inBurstMode)
                    yield return NextTick;
            }
            Feed(true);
            master.SetStopAutoAttack();
            for (var next = After(1f); !master.inBurstMode;)
            {
                yield return NextTick;
                if (age < next || master.inBurstMode)
                    continue;
                for (var shot = 1; shot <= value1; shot++)
                    master.ShootCallBack();
                Give(Wall, Buff(2402001).Layers(-1).Worth(magicPower * value2 / 100));
                next = After(1f);
            }
        }
    }

    void Feed(bool feeds)
    {
        if (isFeeding != feeds)
            master.energyGain += (feeds ? 1 : -1) * value3 / 100;
        isFeeding = feeds;
    }
}
