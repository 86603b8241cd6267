namespace Quillmark;

/// <summary>Athena, slot 1: blocks more often, and hits back after each block.</summary>
public sealed class UnitSkill102071 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.ExtraBlockRate, _ => Pct(1));
        On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (hit.blocked)
                Retaliate(hit.source, master.MagicPower * Pct(3));
        });
    }
}

/// <summary>Slot 2: a burst of light that cleanses and strengthens allies near her and burns enemies.</summary>
public sealed class SkillEffect102072() : StrikeCast(slot: 1, hit: 1.5f, end: 1.8f)
{
    protected override Targets Struck => Everyone.InCircle(master.position, 8f);

    protected override void Begin() => ShowHit("Hero_Athena_Skill01", master);

    protected override void Hit(BattleUnit unit)
    {
        if (unit.camp != master.camp)
        {
            Strike(unit, Pct(0));
            return;
        }
        unit.DispelAllBuffs(BuffTag.Negative);
        Give(unit, Buff(1020721).Worth(master.MagicPower * Pct(1), master.MagicPower * Pct(2)));
    }
}

/// <summary>Slot 3: all other allies are invulnerable as long as her shield holds.</summary>
public sealed class SkillEffect102073 : SkillEffect
{
    const int Aegis = 1020731;

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Athena_Skill02_1", seconds: Endless);
        yield return At(0.5f);

        Force(master, Buff(Aegis).For(Sec(2)).Worth(master.MagicPower * Pct(0), Pct(1)));
        foreach (var ally in Allies.Except(master))
        {
            On(ally.events, Ev.WuDi, static _ => true);
            actionParticles.Add(Show("Hero_Athena_Skill02_2", ally, seconds: Endless));
        }
        do yield return NextTick;
        while (master.IsTheBuffExist(Aegis));
        Commit();
        Animate("Skill2Over");
    }
}
