namespace Quillmark;

/// <summary>Kaitabha, slot 1: regularly heals the allies near him, and makes the enemies near him take more damage.</summary>
public sealed class UnitSkill105031 : UnitSkill
{
    public const int Decay = 1050311;

    Interval breath = new(3f);

    protected override string Sign => "Hero_Kaitabha_beidong1";

    public override void InitOK() => On(Ev.TimeUpdate, () =>
    {
        if (!breath.Strikes())
            return;
        Show("Hero_Kaitabha_beidong2", master);
        foreach (var unit in Everyone.InCircle(master.position, 10f))
            if (unit.camp == master.camp)
                Heal(unit, master.MagicPower * Pct(0));
            else
                Give(unit, Buff(Decay).For(Sec(1)));
    });
}

/// <summary>Kaitabha's casts also heal allies, and make enemies take more damage.</summary>
public abstract class KaitabhaCast : SkillEffect
{
    protected void Touch(BattleUnit unit, float seconds, int layers = 1)
    {
        if (unit.camp == master.camp)
            Heal(unit, master.MagicPower * Pct(0));
        else
            Give(unit, Buff(UnitSkill105031.Decay).Layers(layers).For(seconds));
    }
}

/// <summary>Slot 2: reaches the weakest ally and all units around him.</summary>
public sealed class SkillEffect105032 : KaitabhaCast
{
    BattleUnit target = null!;

    public override bool CanUse() => (target = Allies.Weakest(byShare: true)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(1, "Hero_Kaitabha_Skill01_3");
        yield return At(1.6f);

        Commit();
        Throw("Hero_Kaitabha_Skill01_1", master.positionMid, target, null, speed: 30f, then: () =>
        {
            var touched = Everyone.InCircle(target.position, 10f);
            Show("Hero_Kaitabha_Skill01_2", target.position).Over(touched.Area);
            foreach (var unit in touched)
                Touch(unit, Sec(2), Int(1));
        });
        yield return At(2f);
    }
}

/// <summary>Slot 3: reaches all units on the field once a second for a while.</summary>
public sealed class SkillEffect105033 : KaitabhaCast
{
    public override bool CanUse() => Everyone.Count() > 2;

    protected override Steps Act()
    {
        Play(2);
        using (Show("Hero_Kaitabha_Skill02_1", master, seconds: Endless))
        {
            yield return At(0.01f);
            var end = Then(Sec(2));
            for (var pulse = Then(1f); pulse <= end; pulse = After(1f))
            {
                yield return pulse;
                foreach (var unit in Everyone)
                {
                    Touch(unit, Sec(1));
                    Show("Hero_Kaitabha_Skill02_2", unit, seconds: 2f);
                }
            }
            yield return end;
        }
        Commit();
        Animate("Skill2Over");
        yield return NextTick;
    }
}
