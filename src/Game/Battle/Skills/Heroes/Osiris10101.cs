namespace Quillmark;

/// <summary>Osiris, slot 1: instead of dying he becomes a ghost, each time after a longer wait. Any revival gives him hit points.</summary>
public sealed class UnitSkill101011 : UnitSkill
{
    double grown;
    float last = -3f, wait = 3f;

    public override void InitOK()
    {
        On(Ev.HPNum, _ => grown);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (Battle.BattleTime - last >= wait && master.deathTrigger && master.EnterGhostState(Sec(2)))
                (last, wait) = (Battle.BattleTime, wait * 2f);
        });
        On(Battle.events, Ev.UnitReborn, _ =>
        {
            var more = master.MagicPower * Pct(1);
            grown += more;
            Heal(master, 2 * more);
        });
    }
}

/// <summary>Slot 2: hits all enemies around him, and heals him by a share of the damage.</summary>
public sealed class SkillEffect101012() : AimedStrike(slot: 1, hit: 0.5f, end: 1f)
{
    double dealt;

    protected override Targets Struck => Enemies.InCircle(master.position, 20f);

    protected override void Begin() => ShowHit("Osiris_Skill01", master.position, master.transform.rotation);
    protected override void Hit(BattleUnit enemy) => dealt += Strike(enemy, Pct(1));
    protected override void Close() => Heal(master, Math.Min(dealt * Pct(2), master.MaxHP * Pct(3)));
}

/// <summary>Slot 3, passive part: the skill is ready from the start.</summary>
public sealed class UnitSkill101013 : UnitSkill
{
    public override void InitOK() => ReduceCD(true, 1f);
}

/// <summary>
/// Slot 3: guards the weakest ally, who becomes a ghost instead of dying, and is healed if he survives that. An unused guard refunds most
/// of the cooldown.
/// </summary>
public sealed class SkillEffect101013 : SkillEffect
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = Allies.OffWall.Weakest(byShare: true)!) != null;

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Osiris_Skill02", master.position, master.transform.rotation);
        yield return At(1f);

        Commit();
        if (!target.IsDead)
            Guard();
        yield return At(1.3f);
    }

    void Guard()
    {
        var guard = Buff(1010131).For(Sec(1));
        guard.With(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (!target.deathTrigger)
                return;
            target.RemoveBuff(guard);
            Haunt(target, Sec(2), survived: () => Heal(target, master.MagicPower * Pct(0)));
        });
        guard.events.On(Ev.Remove, _ =>
        {
            if (guard.accTime >= guard.duration)
                master.ReduceSkillCD(skillId, true, 0.75f);
        });
        Give(target, guard);
    }
}
