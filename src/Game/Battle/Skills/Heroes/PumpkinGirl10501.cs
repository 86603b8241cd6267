namespace Quillmark;

/// <summary>Pumpkin Girl, slot 1: her attacks deal magic damage, and any of her hits can give one of five negative buffs.</summary>
public sealed class UnitSkill105011 : UnitSkill
{
    const int FirstTrick = 1000630, Tricks = 5;

    public override void InitOK()
    {
        On(Ev.Attack, (package, _) =>
        {
            if (package is DamagePackage hit)
                (hit.damageType, hit.damageNum) = (DamageType.Magic, master.MagicPower * Pct(1));
        });
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            if (!hit.dodged && Chance(Pct(2)))
                Give(victim.Unit, Buff(FirstTrick + Battle.RandomRange(0, Tricks)).For(Sec(3)));
        });
    }
}

/// <summary>Slot 2: throws pumpkins at random enemies. They deal more damage to those with more negative buffs.</summary>
public sealed class SkillEffect105012 : SkillEffect
{
    const float Pause = 0.3f;

    BattleUnit? target;
    int flying;

    public override bool CanUse() => (target = Enemies.Random() ?? target) is { IsDead: false };

    protected override Steps Act()
    {
        Play(1, release: 1.33f);
        yield return At(0.9f);

        Commit();
        int thrown = 0, moment = Then(Pause);
        do
        {
            yield return moment;
            moment = After(Pause);
            target = Enemies.Random() ?? target;
            if (target != null)
                Throw(target);
        }
        while (++thrown < Int(0));
        while (flying > 0)
            yield return NextTick;
    }

    void Throw(BattleUnit at)
    {
        flying++;
        var pumpkin = Show("Hero_PumpkinGirl_Skill01_1", master.positionMid, master.transform.rotation, Endless);
        Projectile? flight = null;
        flight = Send(pumpkin, at, null, speed: 40f, then: () =>
        {
            flying--;
            pumpkin.Delete();
            Burst(flight!.transform.position);
        });
    }

    void Burst(Vector3 place)
    {
        var struck = Enemies.InCircle(place, 5f);
        Show("Hero_PumpkinGirl_Skill01", place).Over(struck.Area);
        foreach (var enemy in struck)
            Strike(enemy, Pct(1) * (1 + Pct(2) * enemy.buffManager.buffList.Count(static buff => buff.tag == BuffTag.Negative)));
    }
}

/// <summary>Slot 3: while her shield holds, nothing pushes or curses her, and the enemies near her are hit once a second.</summary>
public sealed class SkillEffect105013 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(8f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2, release: 1.43f);
        yield return At(0.6f);

        Commit();
        var shell = Buff(1050131).For(Sec(2)).Worth(master.MagicPower * Pct(0) + master.MaxHP * Pct(1));
        Give(master, shell);
        On(Ev.BKB, _ => master.IsTheBuffExist(shell));
        On(Ev.ImmueBuff, _ => master.IsTheBuffExist(shell) ? BuffTag.Negative : BuffTag.None);
        for (var pulse = Then(1f); master.IsTheBuffExist(shell);)
        {
            if (age >= pulse)
            {
                pulse = After(1f);
                Show("Hero_PumpkinGirl_Skill02_1", master.positionTop, master.transform.rotation);
                foreach (var enemy in Struck)
                    Strike(enemy, Pct(3));
            }
            yield return NextTick;
        }
    }
}
