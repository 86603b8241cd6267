namespace Quillmark;

/// <summary>
/// Tavoro, slot 1: invisible while another hero of her side is on the field. Hits the weakest enemy once a second. Strengthens the
/// lizardfolk on her side.
/// </summary>
public sealed class UnitSkill102211 : UnitSkill
{
    Interval strikes = new(1f, carry: true);

    public override void InitOK()
    {
        BuffKind(UnitTag.Lizard, 1022111, Pct(0), Pct(1));
        On(Ev.Sneak, () => Allies.OffWall.WithComing.Except(master).Any(static ally => ally.isHero));
        On(Ev.TimeUpdate, () =>
        {
            if (strikes.Strikes() && Enemies.OffWall.Weakest() is { } enemy)
                Strike(enemy, Pct(3), plus: master.ATK * Pct(2), DamageType.Real);
        });
    }
}

/// <summary>Slot 2: one hit on the weakest enemy or wall; with more magic power than attack, one on each enemy.</summary>
public sealed class SkillEffect102212 : SkillEffect
{
    bool isArmed;
    BattleUnit? target;

    public override bool CanUse()
    {
        isArmed = master.ATK > master.MagicPower;
        target = isArmed ? Enemies.WithWalls.OffWall.Weakest() : null;
        return isArmed ? target != null : Enemies.OffWall.Any();
    }

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_CreationGodTavoro_Skill01", master);
        yield return At(0.56f);

        Commit();
        if (!isArmed)
            foreach (var enemy in Enemies.OffWall)
            {
                Strike(enemy, Pct(1));
                Show("Hero_CreationGodTavoro_Skill01_2", enemy);
            }
        else if (target is { IsDead: false })
        {
            Strike(target, 0, plus: master.ATK * Pct(0), DamageType.Physics);
            Show("Hero_CreationGodTavoro_Skill01_1", target);
        }
        yield return At(1f);
    }
}

/// <summary>Slot 3: hits and weakens all enemies after a charge time.</summary>
public sealed class SkillEffect102213 : SkillEffect
{
    public override bool CanUse() => Enemies.OffWall.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowHit("Hero_CreationGodTavoro_Skill02", master);
        Over(Enemies);
        yield return At(2.5f);

        Commit();
        var attack = master.ATK * Pct(0);
        foreach (var enemy in Enemies.OffWall)
        {
            Strike(enemy, Pct(1), plus: attack, DamageType.Real);
            Give(enemy, Buff(1022131).For(Sec(2)));
        }
        yield return At(3f);
    }
}
