namespace Quillmark;

/// <summary>Isis, slot 1: blesses all other allies. The blessing ends with an ally's next cast, and shortens its cooldown.</summary>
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
            // A rule of the battle isn't the unit's own cast.
            if (cast is DayRule)
                return;
            cast.master.ReduceSkillCD(cast.skillId, true, (float)Pct(3));
            cast.master.RemoveBuff(blessing);
        }));
    }
}

/// <summary>Slot 2: heals all other allies. Shortens the cooldowns of the blessed ones, and blesses the rest.</summary>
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

/// <summary>Slot 3: revives a fallen ally as a ghost with all skills ready, and heals him if he survives that.</summary>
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
