namespace Quillmark;

/// <summary>Moon Bear, slot 1: attacks, casts, kills and the moon heal him. After a number of heals he is stronger for good.</summary>
public sealed class UnitSkill105111 : UnitSkill
{
    public const int Strength = 1051111;
    const float MoonTime = 5f;

    Countdown moon;
    int heals, attacks, casts;

    public override void InitOK()
    {
        moon.Set(MoonTime);
        On(Ev.AfterAttack, () => Count(ref attacks, 5));
        On(Ev.UseSkill, _ => Count(ref casts, 2));
        On(Ev.Kill, (_, _) => Mend());
        On(Ev.TimeUpdate, () =>
        {
            if (!moon.Ends())
                return;
            Mend();
            moon.Set(MoonTime);
        });
    }

    void Count(ref int count, int needed)
    {
        if (++count < needed)
            return;
        count = 0;
        Mend();
    }

    void Mend()
    {
        Heal(master, master.MaxHP * Pct(0));
        Show("Hero_MoonBear_zhiliao", master, seconds: 3f);
        if (++heals == Int(1))
            Give(master, Buff(Strength).With(Ev.CauseDamagePct, (_, _) => Pct(2)).With(Ev.SufferDamagePct, (_, _) => Pct(3)));
    }
}

/// <summary>Moon Bear's casts cost a share of his hit points. He gets it back once slot 1 has made him stronger.</summary>
public abstract class MoonBearCast : SkillEffect
{
    protected double given;

    protected bool IsStrong => master.IsTheBuffExist(UnitSkill105111.Strength);

    protected override Targets Struck => Enemies.InCircle(master.position, 10f);

    protected void Sacrifice()
    {
        given = master.HP * Pct(0);
        master.RemoveHP(given, master);
    }
}

/// <summary>Slot 2: removes his negative buffs, shields him, protects him for a moment and weakens the enemies near him.</summary>
public sealed class SkillEffect105112 : MoonBearCast
{
    protected override Steps Act()
    {
        Play(1, release: 1.3f);
        Sacrifice();
        master.DispelAllBuffs(BuffTag.Negative);
        Give(master, Buff(37).For(SingleBuff.Endless).Worth(given * Pct(1)));
        ShowHit("Hero_MoonBear_Skill01", master, seconds: 1f);
        yield return At(0.1f);

        Commit();
        Give(master, Buff(1051121).For(3f).Worth(1));
        foreach (var enemy in Struck)
            Give(enemy, Buff(1051122).For(Sec(2)));
        yield return Then(3f);
        if (IsStrong)
            Heal(master, given);
    }
}

/// <summary>Slot 3: hits the enemies near him by the hit points it has cost. With the strength of slot 1 it also stuns.</summary>
public sealed class SkillEffect105113 : MoonBearCast
{
    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        Sacrifice();
        ShowHit("Hero_MoonBear_Skill02", master);
        yield return At(0.1f);

        Commit();
        yield return Then(1.5f);
        var isStrong = IsStrong;
        if (isStrong)
            Heal(master, given);
        foreach (var enemy in Struck)
        {
            Strike(enemy, 0, given * Pct(1) + master.ATK * Pct(2), DamageType.Physics);
            if (isStrong)
                Give(enemy, Stun(Sec(3)));
        }
    }
}
