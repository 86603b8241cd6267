namespace Quillmark;

/// <summary>
/// Princess Longji, slot 1: attacks call two swords in turn. One hits all enemies around her, the other deals more damage the more hit
/// points its target has lost.
/// </summary>
public sealed class UnitSkill103161 : UnitSkill
{
    bool isSecond;
    Particle? sword;

    public override void InitOK() => On(Ev.AfterCauseDamage, (blow, victim, _) =>
    {
        if (blow.damageSource != DamageSource.Attack)
            return;
        if (isSecond)
            QingTian(victim.Unit);
        else
            BiShui();
        isSecond = !isSecond;
    });

    public void BiShui()
    {
        sword = Show("Hero_longJi_bishui", master.position, master.transform.rotation);
        foreach (var enemy in Enemies.InCircle(master.position, 10f))
            Strike(enemy, Pct(3));
    }

    public void QingTian(BattleUnit? unit)
    {
        if (unit is not { IsDead: false })
            return;
        sword = Show("Hero_longJi_qingtian", master.position, master.transform.rotation);
        Strike(unit, Pct(2), plus: Math.Min(Pct(0) * (unit.MaxHP - unit.HP), master.MagicPower * Pct(1)));
    }

    public override void RemoveSelf()
    {
        sword?.Delete();
        base.RemoveSelf();
    }
}

/// <summary>Slot 2: steps behind the weakest enemy or wall and attacks twice, each time with one of the swords.</summary>
public sealed class SkillEffect103162 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => !master.onWall && (target = Enemies.WithWalls.OffWall.Weakest()!) != null;

    protected override Steps Act()
    {
        Play(1, "Hero_longJi_Skill01");
        On(Ev.CriticalPct, _ => Pct(0));
        while (age < Ticks(0.1f))
        {
            yield return NextTick;
            StepBehind(target);
        }
        var swords = Sibling<UnitSkill103161>();
        yield return At(0.3f);
        if (!target.IsDead)
        {
            Blow(target);
            swords?.BiShui();
        }
        yield return At(0.7f);
        if (!target.IsDead)
        {
            Blow(target);
            swords?.QingTian(target);
        }
        yield return At(1.15f);
    }
}

/// <summary>Slot 3: for four seconds both swords strike together, at the pace of her attacks.</summary>
public sealed class SkillEffect103163 : SkillEffect
{
    protected override Targets Struck => Enemies.InCircle(master.position, 10f);

    BattleUnit? Anybody => Enemies.InCircle(master.position, 15f).Random();

    public override bool CanUse() => Anybody != null;

    protected override Steps Act()
    {
        Play(2, "Hero_longJi_Skill02");
        for (int end = At(4f), strike = After(master.AttackTime); age < end;)
        {
            yield return Math.Min(strike, end);
            if (age < strike)
                continue;
            strike = Math.Max(NextTick, After(master.AttackTime));
            if (Anybody is not { IsDead: false } target)
                continue;
            Show("Hero_longJi_Skill02_1", target.position);
            Strike(target, Pct(2), plus: Math.Min(Pct(0) * (target.MaxHP - target.HP), master.MagicPower * Pct(1)));
            foreach (var enemy in Struck)
                Strike(enemy, Pct(3));
        }
    }
}
