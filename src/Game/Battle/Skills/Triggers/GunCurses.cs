namespace Quillmark;

// The second series of effects that equipment adds to a shot. Many do before the hit what the first series does after it, or to more units.

/// <summary>Gives the target a buff first, so that the hit profits from it.</summary>
public abstract class GunCurse(int buff, bool hasFixedPart = false) : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Give(target, Buff(buff).For((float)value3));
        Strike(target, 0, plus: (hasFixedPart ? value1 : 0) + value2 / 100 * Self.MagicPower);
    }
}
public sealed class MagicEffect23000() : GunCurse(buff: Stunned, hasFixedPart: true);
public sealed class MagicEffect23002() : GunCurse(buff: Stunned);
public sealed class MagicEffect23003() : GunCurse(buff: 1000621);

/// <summary>Hits the target, and kills it if it has little life left.</summary>
public sealed class MagicEffect23001 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Strike(target, 0, plus: value1 + value2 / 100 * Self.MagicPower);
        FinishOff(target);
    }
}
public sealed class MagicEffect23007 : GunEnd;
public sealed class MagicEffect23006 : GunHit;

/// <summary>Hits the target, and the units around it with a share of the damage.</summary>
public sealed class MagicEffect23004 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        var hit = HitOf(0, value2 / 100 * Self.MagicPower);
        BattleCore.HandlePackage(target, hit);
        var splash = new DamagePackage(hit);
        splash.AdjustDamagePct(value3 / 100);
        BattleCore.SputteringDamage(target, splash, effectRadius);
    }
}

/// <summary>Hits only the units around the target.</summary>
public sealed class MagicEffect23005 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        foreach (var friend in target.Friends.Within(effectRadius))
        {
            Hit(friend);
            Give(friend, Buff(2200501).For((float)value3));
        }
    }
}
public sealed class MagicEffect23008() : GunBurst(buff: Slowed);
public sealed class MagicEffect23009() : GunBurst(buff: 1000630);
public sealed class MagicEffect23010 : GunFire;
public sealed class MagicEffect23011 : GunBurst;
public sealed class MagicEffect23012() : GunBurst(buff: 1000634);
public sealed class MagicEffect23013() : GunBurst(buff: 1000631);
public sealed class MagicEffect23014() : GunBurst(buff: Stunned);
public sealed class MagicEffect23015() : GunBurst(buff: 1000621);

/// <summary>Hits and burns all units around the target. If the target burned before, the others are hit twice.</summary>
public sealed class MagicEffect23016 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        var wasBurning = target.GetBuffById(Burning) != null;
        var near = target.Friends.InCircle(target.position, 3f).ToList();
        foreach (var unit in near)
            Burn(unit, Hit(unit));
        if (!wasBurning)
            return;
        foreach (var unit in near)
            if (unit != target)
                Hit(unit);
    }
}

/// <summary>Pushes all units around the target away from the commander, then hits them.</summary>
public sealed class MagicEffect23017 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        foreach (var unit in target.Friends.InCircle(target.position, 3f))
        {
            Shove(unit, 3f);
            Hit(unit);
        }
    }
}
public sealed class MagicEffect23018() : GunBurst(buff: 1000638);
public sealed class MagicEffect23019 : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) => FinishOff(unit);
}

/// <summary>Hits the boss, or else a random enemy, and all units around it, wherever the shot went; strengthens the wall.</summary>
public sealed class MagicEffect23020 : MagicEffect
{
    public override void StartUp()
    {
        if ((Battle.boss ?? Enemies.Random()) is { } center)
            foreach (var unit in center.Friends.InCircle(center.position, 3f))
                Strike(unit, 0, plus: value2 / 100 * Self.MagicPower);
        Give(Wall, Buff(2302001).Worth(value1 / 100 * Self.MagicPower));
        RemoveSelf();
    }
}
public sealed class MagicEffect23021 : GunCure;
public sealed class MagicEffect23022 : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) => Give(unit, Buff(2302201).For((float)value3).Worth(value1 / 100));
}

/// <summary>Hits all units around the target, and pushes the target the way from the commander to the last of them.</summary>
public sealed class MagicEffect23023 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        foreach (var unit in target.Friends.InCircle(target.position, 3f))
        {
            Hit(unit);
            Push(target, (unit.position - Self.position) with { Y = 0f }, 6f, 0.5f);
        }
    }
}
public sealed class MagicEffect23024 : GunPiercing;
public sealed class MagicEffect23025 : GunPiercing;
