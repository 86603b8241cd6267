namespace Quillmark;

// Equipment sets that work through the commander's wall, cannon or gun. They do nothing on a side without a commander.

/// <summary>Reduces the damage that the wall takes for a while after each shot of the cannon.</summary>
public sealed class UnitSkill200101 : UnitSkill
{
    public override void InitOK()
    {
        if (Commander is { } commander)
            On(commander.events, Ev.UseCannon, (_, _) =>
            {
                var guard = Buff(2001011).For(Sec(0)).With(Ev.SufferDamagePct, (_, _) => Pct(1));
                guard.source = commander.theUnit;
                Give(commander.wall, guard);
            });
    }
}

/// <summary>The wearer's attacks heal the player's wall.</summary>
public sealed class UnitSkill200102 : UnitSkill
{
    public override void InitOK() => On(Ev.AfterCauseDamage, (hit, _, dealt) =>
    {
        if (dealt > 0 && hit.damageSource == DamageSource.Attack && Battle.protagonist.OrNull()?.wall is { } wall)
            Heal(wall, Pct(0) * dealt);
    });
}

/// <summary>The cannon's shots are stronger.</summary>
public sealed class UnitSkill200103 : UnitSkill
{
    const int UsualCannon = 11;

    public override void InitOK()
    {
        var cannon = Commander?.cannon?.id ?? UsualCannon;
        On(Ev.BeforeCauseDamage, (hit, _) =>
        {
            if (hit.smallSID == cannon)
                hit.AdjustDamagePct(1 + Pct(0));
        });
        if (Commander is { } commander)
            On(commander.events, Ev.UseCannon, (_, _) => ShowName());
    }
}

/// <summary>The first hit on the wall triggers a wave that hits all enemies ahead of the wearer.</summary>
public sealed class UnitSkill200104 : UnitSkill
{
    const float Ahead = 5f;

    Targets Struck => Enemies.WithWalls.InMarker(MarkerType.Direction, Beside(ahead: Ahead), 10f, 100f);

    public override void InitOK()
    {
        if (Commander?.wall is { } wall)
            On(wall.events, Ev.AfterSufferDamage, (_, _, suffered) =>
            {
                if (suffered <= 0)
                    return;
                RemoveSelf();
                Show("TaozhuangSkill_02", master, seconds: 5f).Over(Struck.Area).gameObject.Transform.Position = Beside(ahead: Ahead);
                In(0.3f, () =>
                {
                    foreach (var enemy in Struck)
                        Strike(enemy, 0, plus: master.ATK * Pct(0), DamageType.Real);
                });
            });
    }
}

public sealed class UnitSkill200106() : HurtsMore(static (_, target, share) => target.HPPct < share)
{
    protected override bool TellsEachTime => false;
}

/// <summary>The wall survives the first fatal hit, and is invulnerable for a while.</summary>
public sealed class UnitSkill200107 : UnitSkill
{
    public override void InitOK()
    {
        if (Commander?.wall is { } wall)
            On(wall.events, Ev.AfterSufferDamage, (_, _, _) =>
            {
                if (!Spare(wall, 1))
                    return;
                RemoveSelf();
                Give(wall, Buff(2001071).For(Sec(0)));
            });
    }
}

/// <summary>The gun fires faster for a while whenever a boss comes; in a duel, at the start.</summary>
public sealed class UnitSkill200108 : UnitSkill
{
    AutoAttack? gun;
    bool hadBoss;
    Countdown end;

    float Share => Sec(0) / 100f;

    public override void InitOK()
    {
        gun = Commander?.aa;
        if (gun == null || Commander?.wall is not { } wall)
            return;
        On(wall.events, Ev.TimeUpdate, () =>
        {
            var hasBoss = Battle.boss != null;
            if (hasBoss && !hadBoss)
                DoEffect();
            hadBoss = hasBoss;
            if (end.Ends())
                gun.autoAttackSpeedMultiper -= Share;
        });
        if (Battle.Rules.IsDuel)
            DoEffect();
    }

    /// <summary>If a boss comes before the last bonus has ended, its share is added again, but removed only once.</summary>
    void DoEffect()
    {
        gun!.autoAttackSpeedMultiper += Share;
        end.Set(Sec(1));
        ShowName();
    }
}

/// <summary>The wearer deals more damage while the wall is low on hit points.</summary>
public sealed class UnitSkill200109 : UnitSkill
{
    public override void InitOK()
    {
        if (Commander?.wall is not { } wall)
            return;
        var glow = Show("TaozhuangSkill_05", master, seconds: Endless);
        On(Ev.CauseDamagePct, (_, _) => wall.HPPct < Pct(0) ? Pct(1) : 0);
        On(wall.events, Ev.TimeUpdate, () => glow.IsShown = wall.HPPct < Pct(0));
    }
}

/// <summary>For a while after the start, whoever damages the wall takes a share himself; for a commander, his wall does.</summary>
public sealed class UnitSkill200110 : UnitSkill
{
    Countdown end;

    public override void InitOK()
    {
        if (Commander?.wall is not { } wall)
            return;
        Show("TaozhuangSkill_06", master, seconds: Endless);
        end.Set(Sec(0));
        On(wall.events, Ev.AfterSufferDamage, (hit, _, suffered) =>
        {
            if (suffered <= 0 || hit.isAnswer)
                return;
            var shooter = Battle.GetProtagonist(hit.source.camp).OrNull();
            Retaliate(shooter?.theUnit == hit.source ? shooter.wall : hit.source, Pct(1) * suffered);
        });
        On(wall.events, Ev.TimeUpdate, () =>
        {
            if (end.Ends())
                RemoveSelf();
        });
    }
}
