namespace Quillmark;

/// <summary>
/// Izanami, slot 1: more critical hits the weaker her target. Her hits heal allies below half of their hit points, and a hero of her own
/// side whom she kills is revived.
/// </summary>
public sealed class UnitSkill104071 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.BeforeCauseDamage, (hit, guard) => hit.criticalExtraRate += Pct(1) * (int)((1 - Math.Max(0, guard.Unit.HPPct)) * 10));
        On(Ev.Kill, (_, killed) =>
        {
            if (killed != master && killed.camp == master.camp && killed.isHero)
                Revive(killed, master.MagicPower * Pct(3));
        });
        On(Ev.Damage2Recover, target => target.camp == master.camp && target.HPPct < 0.5);
    }
}

/// <summary>Slot 2: curses the weakest enemy. A cursed enemy explodes when he dies, which curses the enemies around him.</summary>
public sealed class SkillEffect104072 : SkillEffect
{
    public const int Curse = 1040731;

    public override bool CanUse() => Enemies.Any();

    protected override Steps Act()
    {
        Play(1, "Hero_Izanami_Skill01");
        yield return At(1.33f);

        Commit();
        if (Enemies.Weakest(byShare: true) is { } target)
        {
            var death = target.events.On(Ev.BeKill, (_, _) => Burst(target));
            var dealt = Strike(target, Pct(0));
            target.events.Off(Ev.BeKill, death);
            Infect(target, dealt);
        }
        yield return At(1.86f);
    }

    void Infect(BattleUnit unit, double dealt)
    {
        if (dealt > 0 && !unit.IsTheBuffExist(Curse))
            Give(unit, Buff(Curse).For(Sec(1)).Worth(dealt / Sec(1)).With(Ev.BeKill, (_, _) => Burst(unit)));
    }

    /// <summary>Hits all units around a dead one except Izanami, and curses the enemies among them.</summary>
    void Burst(BattleUnit dead)
    {
        Show("Hero_Izanami_Skill01_2", dead.position, dead.transform.rotation).Over(Everyone.InCircle(dead.position, 8f).Area);
        foreach (var unit in Everyone.InCircle(dead.position, 8f).Except(dead))
        {
            if (unit == master)
                continue;
            var dealt = Strike(unit, Pct(2));
            if (unit.camp != master.camp)
                Infect(unit, dealt);
        }
    }
}

/// <summary>Slot 3: keeps hitting all units but her, allies, too. Her critical hits are harder on ghosts and cursed units.</summary>
public sealed class SkillEffect104073 : SkillEffect
{
    protected override Targets Struck => Everyone.Except(master);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        ShowCast("Hero_Izanami_Skill02", seconds: Endless);
        Play(2);
        On(Ev.CauseDamagePct, (hit, victim) =>
            hit.criticaled && (victim.Unit.GhostState || victim.Unit.IsTheBuffExist(SkillEffect104072.Curse)) ? Pct(2) : 0);
        yield return At(0.01f);
        var end = After(Sec(1));
        for (var pulse = After(1f); pulse <= end; pulse = After(1f))
        {
            yield return pulse;
            foreach (var unit in Struck)
            {
                Strike(unit, Pct(0));
                Show("Hero_Izanami_Skill02_1", unit, seconds: 1f);
            }
        }
        yield return end;
        Commit();
    }
}
