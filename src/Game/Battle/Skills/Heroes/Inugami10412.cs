namespace Quillmark;

/// <summary>
/// Inugami, slot 1: guards the ally with the lowest maximum hit points. While that one lives, both dodge more, and his dodges shield both;
/// afterwards he is critical more often, which shields him.
/// </summary>
public sealed class UnitSkill104121 : UnitSkill
{
    /// <summary>The ally whom Inugami guards.</summary>
    public BattleUnit? targetUnit;

    public bool IsProtect => targetUnit is { IsDead: false };

    public override void InitOK() => In(0.1f, () =>
    {
        targetUnit = Allies.WithComing.OffWall.Except(master).Most(static ally => -ally.MaxHP);
        On(Ev.ExtraDodgeRate, _ => IsProtect ? Pct(2) : 0);
        if (targetUnit != null)
            On(targetUnit.events, Ev.ExtraDodgeRate, _ => IsProtect ? Pct(2) : 0);
        On(Ev.ExtraCriticalRate, _ => IsProtect ? 0 : Pct(3));
        On(Ev.WhenDodge, (_, _) =>
        {
            if (!IsProtect)
                return;
            Shield(master);
            Shield(targetUnit!);
        });
        On(Ev.WhenCritical, (_, _) =>
        {
            if (!IsProtect)
                Shield(master);
        });
    });

    void Shield(BattleUnit unit) => Give(unit, Buff(1041211).Worth(master.MaxHP * Pct(0) + master.Dexterity * Pct(1)));
}

/// <summary>Slot 2: charges at the enemy nearest to the guarded ally and hits all around, or stuns the weakest enemy.</summary>
public sealed class SkillEffect104122 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(8f);

    BattleUnit target = null!;
    bool isProtect;

    public override bool CanUse()
    {
        if (master.onWall)
            return false;
        isProtect = Sibling<UnitSkill104121>() is { IsProtect: true };
        target = (isProtect ? Enemies.Nearest(Sibling<UnitSkill104121>()!.targetUnit!) : Enemies.Weakest())!;
        return target != null;
    }

    protected override Steps Act()
    {
        Face(target);
        Play(1);
        ShowCast("Freya_chongfeng1", SocketName.Mid, Endless);
        do
            yield return NextTick;
        while (!Reaches(target));
        var end = After(0.66f);
        Animate("Skill1A");
        ShowCast("Hero_Inukami_Skill01", SocketName.Mid);
        yield return After(0.28f);

        Commit();
        if (isProtect)
        {
            var amount = master.ATK * Pct(0) + master.Dexterity * Pct(1);
            foreach (var enemy in Struck)
            {
                Strike(enemy, 0, plus: amount);
                Give(enemy, Buff(1041221));
            }
        }
        else if (target is { deathTrigger: false, IsDead: false })
        {
            Strike(target, 0, plus: master.ATK * Pct(2) + master.Dexterity * Pct(3));
            Give(target, Stun(2f));
        }
        yield return end;
    }
}

/// <summary>Slot 3: taunts nearby enemies and shields himself for the guarded ally; without one, hits them and can't die.</summary>
public sealed class SkillEffect104123 : SkillEffect
{
    bool isProtect;

    protected override Targets Struck => Enemies.Within(15f);

    public override bool CanUse() => (isProtect = Sibling<UnitSkill104121>() is { IsProtect: true }) || Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.7f);

        Commit();
        Show("Hero_Inukami_Skill02", master.position, master.transform.rotation).Over(Struck.Area);
        if (isProtect)
        {
            foreach (var enemy in Struck)
                Give(enemy, Buff(Taunted).For(5f));
            Give(master, Buff(1041231).Worth(master.Dexterity * Pct(1) + master.MaxHP * Pct(0), Pct(2)));
        }
        else
        {
            var amount = master.ATK * Pct(3) + master.Dexterity * Pct(4);
            foreach (var enemy in Struck)
                Strike(enemy, 0, amount, DamageType.Physics);
            Give(master, Buff(1041232).With(Ev.AfterSufferDamage, static (_, victim, _) => Spare(victim.Unit, hp: 1)));
        }
        yield return At(1.4f);
    }
}
