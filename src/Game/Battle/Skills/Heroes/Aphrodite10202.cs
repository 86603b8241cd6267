namespace Quillmark;

/// <summary>Aphrodite, slot 1: raises the attack of all allies, and further for a while when she dies.</summary>
public sealed class UnitSkill102021() : Patron<Func<BattleUnit, double>>(Ev.ATKNum, Ev.UnitCreate)
{
    protected override Func<BattleUnit, double> Gift => _ => master.MagicPower * Pct(1);

    protected override bool Accepts(BattleUnit unit) => unit.camp == master.camp;

    protected override void Fall()
    {
        var grief = master.MagicPower * Pct(2);
        foreach (var ally in clients)
            Give(ally, Buff(1020211).For(Sec(3)).Worth(grief));
    }
}

/// <summary>Slot 2: heals and strengthens all on her side.</summary>
public sealed class SkillEffect102022 : SkillEffect
{
    protected override Steps Act()
    {
        Play(1, "Hero_Aphrodite_Skill01");
        yield return At(1f);

        Commit();
        var power = master.MagicPower;
        foreach (var ally in Allies)
        {
            Heal(ally, power * Pct(0));
            Give(ally, Buff(1020221).For(Sec(2)).Worth(power * Pct(1)));
        }
        yield return At(2.16f);
    }
}

/// <summary>Slot 3: hits the enemies near her once a second. Monsters turn on the spot and can't act; heroes are slowed.</summary>
public sealed class SkillEffect102023 : SkillEffect
{
    const int LastToTurn = 99999, Mighty = 100000, StandIdle = 3;
    const float DegreesPerSecond = 360f;

    protected override Targets Struck => Enemies.Within(8f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Aphrodite_Skill02", seconds: Endless);
        yield return At(0.01f);
        var pulses = Int(0);
        do
        {
            for (var pulse = After(1f); age < pulse;)
            {
                yield return NextTick;
                Enchant();
            }
            foreach (var enemy in Struck)
            {
                if (enemy.armyID > Mighty)
                    Give(enemy, Buff(1020231));
                Strike(enemy, Pct(1));
            }
        }
        while (--pulses > 0);
        Commit();
    }

    void Enchant()
    {
        foreach (var enemy in Struck)
        {
            if (enemy.armyID > LastToTurn)
                continue;
            (enemy.actionNum, enemy.TargetForward) = (StandIdle, Vector3.Zero);
            enemy.transform.Rotate(Vector3.UnitY, DegreesPerSecond * BattleConst.deltaTime2, RelativeTo.World);
        }
    }
}
