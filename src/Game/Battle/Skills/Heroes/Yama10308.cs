namespace Quillmark;

/// <summary>
/// Yama, slot 1: hits and heals ghosts harder, and his hits end their state. Units he kills can't be revived. He himself returns from the
/// ghost state at once, and healed.
/// </summary>
public sealed class UnitSkill103081 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.BeforeCauseDamage, (hit, guard) =>
        {
            if (!guard.Unit.GhostState)
                return;
            hit.AdjustDamagePct(1 + Pct(0));
            guard.Unit.LeaveGhostState();
        });
        On(Ev.AfterCauseDamage, static (_, victim, _) =>
        {
            if (victim.Unit.deathTrigger)
                Condemn(victim.Unit);
        });
        On(Ev.CauseRecover, (heal, patient) =>
        {
            if (patient.GhostState)
                heal.ATk *= 1 + Pct(1);
        });
        On(Ev.EnterGhostState, _ =>
        {
            if (master.HP <= 0)
            {
                master.HP = 1;
                Heal(master, master.MagicPower * Pct(2) + master.MaxHP * Pct(3));
            }
            master.LeaveGhostState();
        });
    }
}

/// <summary>Slot 2: heals the weakest ally and hits the weakest enemy.</summary>
public sealed class SkillEffect103082 : SkillEffect
{
    public override bool CanUse() => Allies.OffWall.Any() && Enemies.OffWall.Any();

    protected override Steps Act()
    {
        var (ally, enemy) = (Allies.OffWall.Weakest(byShare: true), Enemies.OffWall.Weakest(byShare: true));
        Play(1, "Hero_KingYaMa_Skill01");
        yield return At(0.5f);

        Commit();
        if (ally is { IsDead: false })
            Heal(ally, master.MagicPower * Pct(0));
        if (enemy is { IsDead: false })
            Strike(enemy, Pct(0));
        yield return At(1.1f);
    }
}

/// <summary>Slot 3: heals all allies and hits all enemies.</summary>
public sealed class SkillEffect103083 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2, "Hero_KingYaMa_Skill02");
        yield return At(1.1f);

        Commit();
        var enemies = Enemies.ToList();
        foreach (var ally in Allies)
            Heal(ally, master.MagicPower * Pct(0));
        foreach (var enemy in enemies)
        {
            actionParticles.Add(Show("Hero_KingYaMa_Skill02_1", enemy));
            Strike(enemy, Pct(0));
        }
        yield return At(2.1f);
    }
}
