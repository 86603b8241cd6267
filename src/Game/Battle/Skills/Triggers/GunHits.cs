namespace Quillmark;

// Effects that equipment adds to a shot of the commander's gun: a hit with a share of the magic power, and often something else.

public abstract class GunMagic : MagicEffect
{
    public override void StartUp()
    {
        // A held press has no target.
        if (theTarget != null)
        {
            ShowHit(theTarget);
            Act(theTarget);
        }
        RemoveSelf();
    }

    protected virtual void ShowHit(BattleUnit target) => Show("Gun_hit", target.positionMid, seconds: 1f);

    protected abstract void Act(BattleUnit target);

    protected double Hit(BattleUnit unit) => Strike(unit, 0, plus: value2 / 100 * Self.MagicPower);

    protected void Shove(BattleUnit unit, float distance) =>
        Push(unit, (unit.position - Self.position) with { Y = 0f }, distance, 0.5f);

    /// <summary>Kills a unit that has little life left.</summary>
    protected void FinishOff(BattleUnit unit)
    {
        if (unit.HPPct < value3 / 100)
            Kill(unit);
    }

    /// <summary>Deals the same damage once more, spread over value 3 seconds.</summary>
    protected void Burn(BattleUnit unit, double dealt)
    {
        if (dealt > 0)
            Give(unit, Burn((float)value3).Worth(dealt / value3));
    }
}

/// <summary>Hits the shot's target, and may give it a buff.</summary>
public abstract class GunHit(int buff = 0) : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Hit(target);
        Also(target);
        if (buff != 0)
            Give(target, Buff(buff).For((float)value3));
    }

    protected virtual void Also(BattleUnit target) { }
}
public sealed class MagicEffect22003() : GunHit(buff: 1000630);
public sealed class MagicEffect22004 : GunHit;
public sealed class MagicEffect22005() : GunHit(buff: 2200501);
public sealed class MagicEffect22006 : GunHit
{
    protected override void Also(BattleUnit target) => target.DispelAllBuffs(BuffTag.Positive);
}
public sealed class MagicEffect22007() : GunHit(buff: 1000631);
public sealed class MagicEffect22008() : GunHit(buff: Stunned);
public sealed class MagicEffect22009() : GunHit(buff: 1000621);
public sealed class MagicEffect22011 : GunHit;
public sealed class MagicEffect22012() : GunHit(buff: 1000638);

/// <summary>Hits the target, and kills it if it has little life left.</summary>
public abstract class GunEnd : GunHit
{
    protected override void Also(BattleUnit target) => FinishOff(target);
}
public sealed class MagicEffect22013 : GunEnd;

/// <summary>Pushes the target, then hits it with an additional fixed amount.</summary>
public sealed class MagicEffect22000 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Shove(target, 3f);
        Strike(target, 0, plus: value1 + value2 / 100 * Self.MagicPower);
    }
}

public sealed class MagicEffect22001 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Strike(target, 0, plus: value1 + value2 / 100 * Self.MagicPower);
        Give(target, Buff(1000633).For((float)value3));
    }
}

public sealed class MagicEffect22002 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        Shove(target, 5f);
        Hit(target);
    }
}

/// <summary>Burns the target. If it burned before, the units around it are hit, too.</summary>
public sealed class MagicEffect22010 : GunMagic
{
    protected override void Act(BattleUnit target)
    {
        var dealt = Hit(target);
        if (target.GetBuffById(Burning) != null)
            foreach (var friend in target.Friends.Within(3f))
                Hit(friend);
        Burn(target, dealt);
    }
}

/// <summary>Hits all units around the target, and may give them a buff.</summary>
public abstract class GunBurst(int buff = 0) : GunMagic
{
    static Targets Around(BattleUnit target) => target.Friends.InCircle(target.position, 3f);

    protected override void ShowHit(BattleUnit target) => ShowOver(Around(target), "Gun_burst");

    protected override void Act(BattleUnit target)
    {
        foreach (var unit in Around(target))
        {
            Also(unit, Hit(unit));
            if (buff != 0)
                Give(unit, Buff(buff).For((float)value3));
        }
        Close();
    }

    protected virtual void Also(BattleUnit unit, double dealt) { }
    protected virtual void Close() { }
}

/// <summary>Hits all units around the target and burns them.</summary>
public abstract class GunFire : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) => Burn(unit, dealt);
}
public sealed class MagicEffect22014() : GunBurst(buff: Slowed);
public sealed class MagicEffect22015() : GunBurst(buff: 1000630);
public sealed class MagicEffect22016 : GunFire;
public sealed class MagicEffect22017 : GunBurst;
public sealed class MagicEffect22018() : GunBurst(buff: 1000634);
public sealed class MagicEffect22019() : GunBurst(buff: 1000631);

/// <summary>Hits all units around the target, and gives the wall a shield.</summary>
public sealed class MagicEffect22020 : GunBurst
{
    protected override void Close() => Give(Wall, Buff(2202001).Worth(value1 / 100 * Self.MagicPower));
}

/// <summary>Hits all units around the target, and heals the wall and the allies before it.</summary>
public abstract class GunCure : GunBurst
{
    protected override void Close()
    {
        foreach (var ally in Allies.WithWalls.OffWall)
            Heal(ally, value1 / 100 * Self.MagicPower);
    }
}
public sealed class MagicEffect22021 : GunCure;
public sealed class MagicEffect22022 : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) => Give(unit, Buff(2202201).For((float)value3).Worth(value1 / 100));
}
public sealed class MagicEffect22023 : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) => Shove(unit, 6f);
}

/// <summary>Adds a hit that nothing reduces, of at most a share of the unit's remaining life.</summary>
public abstract class GunPiercing : GunBurst
{
    protected override void Also(BattleUnit unit, double dealt) =>
        Strike(unit, 0, plus: Math.Min(value1 / 100 * Self.MagicPower, value3 / 100 * unit.HP), DamageType.Real);
}
public sealed class MagicEffect22024 : GunPiercing;
public sealed class MagicEffect22025 : GunPiercing;
