namespace Quillmark;

/// <summary>
/// Isis, slot 1: her blessing is on everybody else on her side. It is spent with the next cast, and the one after that comes sooner.
/// </summary>
public sealed class UnitSkill101071 : UnitSkill
{
    public const int Blessing = 1010711;

    public override void InitOK() => In(0.02f, () =>
    {
        foreach (var ally in Allies.WithComing.Except(master))
            AddBuff(ally);
    });

    public void AddBuff(BattleUnit unit)
    {
        var blessing = Buff(Blessing).Worth(master.MagicPower * Pct(2));
        Give(unit, blessing.With(Ev.UseSkill, cast =>
        {
            // That one isn't his own.
            if (cast is DayRule)
                return;
            cast.master.ReduceSkillCD(cast.skillId, true, (float)Pct(3));
            cast.master.RemoveBuff(blessing);
        }));
    }
}

/// <summary>Slot 2: heals everybody else. Who is blessed can soon cast again, who isn't is blessed.</summary>
public sealed class SkillEffect101072 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, "Hero_Isis_Skill01");
        yield return At(1f);

        Commit();
        var amount = master.MagicPower * Pct(0);
        foreach (var ally in Allies.Except(master))
        {
            Heal(ally, amount);
            if (ally.IsTheBuffExist(UnitSkill101071.Blessing))
            {
                ally.ReduceSkillCD(-1, false, Sec(1));
                Show("Hero_Isis_Skill01_1", ally);
            }
            else
                Sibling<UnitSkill101071>()?.AddBuff(ally);
        }
        yield return At(1.66f);
    }
}

/// <summary>Slot 3: calls the first of the fallen back as a ghost with all his skills ready, and heals him when he outlives that.</summary>
public sealed class SkillEffect101073 : SkillEffect
{
    public override bool CanUse() => Fallen != null;

    protected override Steps Act()
    {
        Play(2);
        var fallen = Fallen;
        if (fallen != null)
            ShowHit("Hero_Isis_Skill02", fallen.position);
        yield return At(1.7f);

        Commit();
        if (fallen != null)
        {
            Battle.RebornTheUnit(fallen, master, false, master.MagicPower * Pct(0));
            fallen.ReduceSkillCD(-1, true, 1f);
            Haunt(fallen, Sec(2), survived: () => Heal(fallen, master.MagicPower * Pct(1)));
        }
        yield return At(2.5f);
    }
}
