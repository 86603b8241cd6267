namespace Quillmark;

/// <summary>Kiyohime, slot 1: moves faster. Every three seconds her fire hits the enemies near her, and costs her hit points.</summary>
public sealed class UnitSkill104131 : UnitSkill
{
    Interval burning = new(3f);

    public override void InitOK()
    {
        On(Ev.MoveSpeedPct, _ => Pct(3));
        On(Ev.TimeUpdate, () =>
        {
            if (burning.Strikes())
                DoEffect();
        });
    }

    public void DoEffect()
    {
        Show("Hero_QingJi_Skill0", master.transform.TransformPoint(0f, 2f, 0f));
        var paid = master.HP * Pct(0);
        master.RemoveHP(paid, master);
        if (master.conjureSkillEffect is SkillEffect104133 embrace)
            embrace.DoEffect(paid);
        foreach (var enemy in Enemies.Within(5f))
            Strike(enemy, Pct(2), plus: paid * Pct(1));
    }
}

/// <summary>Slot 2: heals her, and lets her fire hit five more times; nothing roots her meanwhile. Then the cooldown starts.</summary>
public sealed class SkillEffect104132 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, release: 1.33f);
        yield return At(0.6f);

        Commit();
        Show("Hero_QingJi_Skill1", master);
        Heal(master, master.MaxHP * Pct(0) + master.MagicPower * Pct(1));
        On(Ev.AddBuff, static (_, buff) => !buff.effects.Exists(static effect => effect.effect == Ev.CantMove.Name));
        for (int burns = 0, moment = Then(1f); burns < 5; burns++, moment = After(1f))
        {
            yield return moment;
            Sibling<UnitSkill104131>()?.DoEffect();
        }
        master.GetUnitSkill(id)?.ResetCD();
    }
}

/// <summary>Slot 3: holds the weakest enemy nearby, who is hit once a second and shares all damage that she takes.</summary>
public sealed class SkillEffect104133 : SkillEffect
{
    BattleUnit? target;
    bool isPassingOn;

    public override bool CanUse() => (target = Enemies.OffWall.Within(15f).Weakest()) != null;

    /// <summary>Passes damage on to the held enemy. If he holds her with the same skill, it must not come back again and again.</summary>
    public void DoEffect(double amount)
    {
        if (isPassingOn || target is not { IsDead: false })
            return;
        isPassingOn = true;
        Strike(target, 0, Pct(2) * amount, DamageType.Real);
        isPassingOn = false;
    }

    protected override Steps Act()
    {
        if (target == null)
            yield break;
        Face(target);
        Play(2);
        yield return At(0.6f);
        if (!target.IsDead)
            Pull(target, 0.6f);
        yield return At(1.2f);
        if (target.IsDead)
            yield break;
        Give(target, Stun(Sec(0)));
        On(Ev.AfterSufferDamage, (_, _, suffered) =>
        {
            if (suffered > 0)
                DoEffect(suffered);
        });
        Animate("Skill2A");
        using var coil = Show("Hero_QingJi_Skill2", target, seconds: Endless);
        for (int end = Then(Sec(0)), pulse = Then(1f); ;)
        {
            if (age >= pulse)
            {
                pulse = After(1f);
                Strike(target, Pct(1));
            }
            if (target.IsDead || age >= end)
                yield break;
            yield return NextTick;
        }
    }
}
