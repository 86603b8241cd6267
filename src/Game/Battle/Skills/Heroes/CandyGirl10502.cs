namespace Quillmark;

/// <summary>Candy Girl, slot 1: her attacks heal allies, and each of her heals can give one of five buffs.</summary>
public sealed class UnitSkill105021 : UnitSkill
{
    const int FirstTreat = 1050211, Treats = 5;

    public override void InitOK()
    {
        On(Ev.YiSha, static _ => true);
        On(Ev.Attack, (package, _) =>
        {
            if (package is RecoverPackage heal)
                heal.ATk = master.MagicPower * Pct(1);
        });
        On(Ev.CauseRecover, (_, patient) =>
        {
            if (Chance(Pct(2)))
                Give(patient, Buff(FirstTreat + Battle.RandomRange(0, Treats)).For(Sec(3)));
        });
    }
}

/// <summary>Slot 2: heals the present allies once a second. Meanwhile nothing pushes her, and she gets no negative buffs.</summary>
public sealed class SkillEffect105022 : SkillEffect
{
    public override bool CanUse() => Allies.Any(static ally => ally.HP < ally.MaxHP);

    protected override Steps Act()
    {
        var listeners = Allies.ToList();
        foreach (var ally in listeners)
            if (ally != master)
                ShowHit("Hero_CandyGirl_Skill01_1", ally, seconds: Endless);
        Play(1);
        yield return At(0.66f);

        Give(master, Buff(1050221).For(Sec(2)).Worth(master.MagicPower * Pct(0))
            .With(Ev.BKB, static _ => true).With(Ev.ImmueBuff, static _ => BuffTag.Negative));
        var end = Then(Sec(2));
        for (var verse = Then(1f); verse <= end; verse = After(1f))
        {
            yield return verse;
            foreach (var ally in listeners)
                Heal(ally, master.MagicPower * Pct(1));
        }
        yield return end;

        Commit();
        foreach (var note in hitParticles)
            note.Delete();
        yield return Then(1f);
    }
}

/// <summary>Slot 3: revives a fallen ally with a shield that shrinks by itself, then casts slot 2 at once.</summary>
public sealed class SkillEffect105023 : SkillEffect
{
    const int Song = 105022;

    public override bool CanUse() => Fallen != null;

    protected override Steps Act()
    {
        if (Fallen is not { } chosen)
            yield break;
        Play(2);
        ShowCast("Hero_CandyGirl_Skill02", chosen.position);
        ShowHit("Hero_CandyGirl_Skill02_1", chosen.position);
        yield return At(1f);

        Commit();
        if (Fallen is { } ally)
        {
            Battle.RebornTheUnit(ally, master, false, master.MagicPower * Pct(0) + ally.MaxHP * Pct(1));
            var sugar = Buff(1050231).Worth(master.MagicPower * Pct(2));
            sugar.SetReduceShield(true, Pct(3));
            Give(ally, sugar);
        }
        yield return At(1.66f);

        Release();
        if (master.GetUnitSkill(Song) is not { skillEffect: { } song } skill)
            yield break;
        master.ConjureSkillMandatory(song);
        skill.ResetTimer();
    }
}
