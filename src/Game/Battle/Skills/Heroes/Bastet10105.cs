namespace Quillmark;

/// <summary>Bastet, slots 1 and 4: a dodge makes her invisible, her skills ready and her next attack critical.</summary>
public abstract class BastetGrace : UnitSkill
{
    bool isHidden;

    public override void InitOK()
    {
        master.baseDodgeRate += Pct(1);
        On(Ev.Sneak, () => isHidden);
        On(Ev.Attack, (package, _) =>
        {
            if (isHidden && package is DamagePackage hit)
                hit.criticalExtraRate += 99999999;
            isHidden = false;
        });
        On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (!hit.dodged)
                return;
            master.ReduceSkillCD(-1, true, 1f);
            isHidden = true;
        });
    }
}
public sealed class UnitSkill101051 : BastetGrace;

/// <summary>Also raises the dexterity of all allies.</summary>
public sealed class UnitSkill101054 : BastetGrace
{
    public override void InitOK()
    {
        base.InitOK();
        var lent = master.baseDexterity * Pct(3);
        var quickness = new Aura(() => Allies.WithComing).Gives(Ev.DexterityNum, _ => lent);
        On(Ev.TimeUpdate, quickness.Refresh);
        On(Ev.Dead, quickness.Dispose);
        AtEnd(quickness.Dispose);
    }
}

/// <summary>Slots 2 and 5: a blade that flies out and comes back, and hits each enemy near its way once in each direction.</summary>
public abstract class BastetBlade : SkillEffect
{
    const float Range = 30f, Speed = 30f;

    public override bool CanUse() => Enemies.InStrip(halfWidth: 5f, length: 100f).Any();

    protected override Steps Act()
    {
        Play(1, "Best_Skill01_1", release: 1f);
        yield return At(0.66f);

        Commit();
        using var blade = Show("Best_Skill01", master.positionMid, seconds: Endless);
        var (place, end) = (blade.gameObject.Transform, Beside(ahead: Range));
        foreach (var isBack in (bool[])[false, true])
        {
            var cut = new HashSet<BattleUnit>();
            for (var hasArrived = false; !hasArrived;)
            {
                yield return NextTick;
                var (goal, step) = ((isBack ? master.position : end) with { Y = place.Position.Y }, Speed * BattleConst.deltaTime2);
                hasArrived = Space.Length(goal - place.Position) <= step;
                place.Position = Space.MoveTowards(place.Position, goal, step);
                foreach (var enemy in Enemies.InCircle(place.Position, 3f))
                    if (cut.Add(enemy))
                        Cut(enemy, isBack ? DamageType.Magic : DamageType.Physics);
            }
        }
    }

    protected virtual void Cut(BattleUnit enemy, DamageType type) => Strike(enemy, Pct(1), plus: master.Dexterity * Pct(0), type);
}
public sealed class SkillEffect101052 : BastetBlade;

/// <summary>Each hit is followed by one of real damage.</summary>
public sealed class SkillEffect101055 : BastetBlade
{
    DamagePackage? cut;

    /// <summary>Hits again before the victim's own handlers run: one that they save from the first hit isn't hit after that.</summary>
    protected override Steps Act()
    {
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (hit == cut)
                Strike(victim.Unit, 0, plus: master.Dexterity * Pct(2), DamageType.Real);
        });
        return base.Act();
    }

    protected override void Cut(BattleUnit enemy, DamageType type)
    {
        cut = HitOf(Pct(1), master.Dexterity * Pct(0));
        cut.damageType = type;
        BattleCore.HandlePackage(enemy, cut);
    }
}

/// <summary>Slots 3 and 6: heals the weakest ally, a ghost by twice as much, and goes on healing him for a while.</summary>
public abstract class BastetMercy : SkillEffect
{
    BattleUnit? Weakest => Allies.OffWall.Weakest(byShare: true);

    public override bool CanUse() => Weakest != null;

    protected override Steps Act()
    {
        var ally = Weakest ?? master;
        Face(ally);
        Play(2, "Best_Skill02");
        yield return At(1.1f);

        Commit();
        if (!ally.IsDead)
        {
            var amount = master.MagicPower * Pct(0) * (ally.GhostState ? 2 : 1);
            Heal(ally, amount);
            Give(ally, Bless(Buff(1010561).For(Sec(1)).Worth(amount / Sec(1))));
        }
        yield return At(2.1f);
    }

    protected virtual SingleBuff Bless(SingleBuff buff) => buff;
}
public sealed class SkillEffect101053 : BastetMercy;

/// <summary>The ally also gets more dexterity, attack and attack speed meanwhile.</summary>
public sealed class SkillEffect101056 : BastetMercy
{
    protected override SingleBuff Bless(SingleBuff buff)
    {
        var quickness = master.Dexterity * Pct(2);
        buff.SetEffectValue(1, quickness);
        buff.SetEffectValue(2, quickness);
        buff.SetEffectValue(3, Pct(3));
        return buff;
    }
}
