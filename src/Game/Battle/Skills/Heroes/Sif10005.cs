namespace Quillmark;

/// <summary>Sif, slot 1: her attacks heal allies, those with a shield more.</summary>
public sealed class UnitSkill100051 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.YiSha, static _ => true);
        On(Ev.Attack, (package, _) =>
        {
            if (package is RecoverPackage heal)
                heal.ATk = master.MagicPower * Pct(0);
        });
        On(Ev.CauseRecover, (heal, patient) =>
        {
            if (patient.Shield > 0)
                heal.cureMultiple += Pct(1);
        });
    }
}

/// <summary>Slot 2: a song that heals all allies three times.</summary>
public sealed class SkillEffect100052 : SkillEffect
{
    public override bool CanUse() => Allies.Any(static ally => ally.HP < ally.MaxHP);

    protected override Steps Act()
    {
        ShowHit("Seave_Skill01", master, seconds: 10f);
        var listeners = Allies.ToList();
        foreach (var ally in listeners)
            if (ally != master)
                ShowHit("Seave_Skill01_1", ally, seconds: 10f);
        Play(1);
        yield return At(1f);

        for (int verse = 0, moment = Then(1f); verse < 3; verse++, moment = After(1f))
        {
            yield return moment;
            foreach (var ally in listeners)
                Heal(ally, master.MagicPower * Pct(0));
        }
        Commit();
        yield return At(5f);
    }
}

/// <summary>Slot 3: revives a fallen ally and shields him.</summary>
public sealed class SkillEffect100053 : SkillEffect
{
    public override bool CanUse() => Fallen != null;

    protected override Steps Act()
    {
        Play(2);
        yield return At(1f);

        Commit();
        if (Fallen is { } ally)
        {
            Battle.RebornTheUnit(ally, master, false, 1);
            Give(ally, Buff(1000531).Worth(master.MagicPower * Pct(0)));
            Show("Seave_Skill02", ally);
        }
        yield return At(2f);
    }
}
