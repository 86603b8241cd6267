namespace Quillmark;

// The second series of what equipment adds to a shot: what the first does after its hit, this often does before, or wider.

/// <summary>A buff first, then the hit feels it.</summary>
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

/// <summary>Ends who has little life left after it.</summary>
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

/// <summary>It splashes.</summary>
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

/// <summary>Only the neighbours suffer.</summary>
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

/// <summary>From one who burns already it leaps to the others a second time.</summary>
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

/// <summary>A blast away from the commander, before the hit.</summary>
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

/// <summary>Wherever the shot went, the boss feels it, or somebody else; and the wall is stronger.</summary>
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

/// <summary>The one who was hit is pushed, the way of the last who stood near him.</summary>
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
