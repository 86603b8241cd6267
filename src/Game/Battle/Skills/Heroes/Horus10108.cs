namespace Quillmark;

/// <summary>Horus, slot 1: stronger from the start and with each hit on him; casts heal him. Double effect on ghosts.</summary>
public sealed class UnitSkill101081 : UnitSkill
{
    public override void InitOK()
    {
        Force(master, Buff(1010811).Worth(master.MaxHP * Pct(0), master.MagicPower * Pct(1)));
        On(Ev.AfterSufferDamage, (_, _, suffered) =>
        {
            if (suffered > 0)
                Give(master, Buff(1010812).Worth(Pct(2)));
        });
        On(Ev.UseSkill, _ => Heal(master, master.MagicPower * Pct(3)));
        On(Ev.BeforeCauseDamage, static (hit, victim) =>
        {
            if (victim.Unit.GhostState)
                hit.AdjustDamagePct(2);
        });
        On(Ev.CauseRecover, static (heal, patient) =>
        {
            if (patient.GhostState)
                heal.ATk *= 2;
        });
        On(Ev.PushBuff, static (unit, buff) =>
        {
            for (var i = 0; unit.GhostState && i < buff.effects.Count; i++)
                if (buff.effects[i].IsShield)
                    buff.SetEffectValue(i, buff.effects[i].value1 * 2);
        });
    }
}

/// <summary>Slot 2: strengthens Horus and the heroes near him.</summary>
public sealed class SkillEffect101082 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, "Hero_Horus_Skill01");
        yield return At(0.7f);

        Commit();
        Give(master, Buff(1010821).Worth(master.MagicPower * Pct(0)));
        var strength = master.MagicPower * Pct(1);
        foreach (var ally in Allies.Within(5f))
            if (ally.isHero)
                Give(ally, Buff(1010822).For(Sec(2)).Worth(strength, strength));
        yield return At(1.16f);
    }
}

/// <summary>Slot 3: a ring of light that gets larger and weaker. It shields each ally and hits each enemy once.</summary>
public sealed class SkillEffect101083 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        var (middle, reached) = (master.position, new HashSet<BattleUnit>());
        ShowHit("Hero_Horus_Skill02", middle);
        Over(Everyone.InCircle(middle, 13f), 2f);
        foreach (var (moment, radius, share) in ((float, float, double)[])[(1.6f, 3f, 1), (1.7f, 8f, 0.7), (1.8f, 13f, 0.4)])
        {
            yield return At(moment);
            Commit();
            var light = master.MagicPower * Pct(0) * share;
            foreach (var unit in Everyone.InCircle(middle, radius))
                if (!reached.Add(unit))
                    continue;
                else if (unit.camp == master.camp)
                    Give(unit, Buff(1010831).Worth(light));
                else
                    Strike(unit, 0, plus: light);
        }
        yield return At(2f);
    }
}
