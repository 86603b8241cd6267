namespace Quillmark;

/// <summary>Nezha, slot 1: heals himself once a second. Revives after each death with all skills ready, but waits ever longer.</summary>
public sealed class UnitSkill103041 : UnitSkill
{
    Interval breath = new(1f);
    ActionTI? rising;
    int risen;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (breath.Strikes())
                Heal(master, master.MagicPower * Pct(1));
        });
        On(Ev.Dead, () => rising = In(Sec(2) * MathF.Pow(2f, risen), Rise));
        On(Ev.Reborn, () =>
        {
            // Another skill may have revived him earlier.
            if (rising != null)
                rising.delete = true;
            rising = null;
        });
    }

    void Rise()
    {
        Battle.RebornTheUnit(master, master, true, 1);
        master.ReduceSkillCD(-1, true, 1f);
        risen++;
    }
}

/// <summary>
/// Slot 2: for a while Nezha is tougher and faster, his attacks also hit the enemies behind their target, those near him take more damage,
/// and he has slot 4.
/// </summary>
public sealed class SkillEffect103042 : SkillEffect
{
    const int Ring = 103044;

    protected override Steps Act()
    {
        Play(1, release: 1.7f);
        ShowCast("Hero_NeZha_Skill01", seconds: Endless);
        yield return At(1.2f);

        Commit();
        using var heads = Show("Hero_NeZha_santouliubi", master, SocketName.Chest, Endless);
        On(Ev.Attack, (package, _) =>
        {
            if (package is DamagePackage blow)
                blow.damageNum += master.Dexterity * Pct(0);
        });
        On(Ev.AfterCauseDamage, Pierce);
        On(Ev.SufferDamagePct, static (_, _) => 0.5);
        On(Ev.MoveSpeedPct, static _ => 0.5);
        On(Ev.AttackSpeed, static _ => 0.5);
        master.AddSkill(Ring, level);
        try
        {
            var end = After(Sec(2));
            for (var pulse = After(1f); pulse <= end; pulse = After(1f))
            {
                yield return pulse;
                foreach (var enemy in Enemies.Within(3f))
                    Give(enemy, Buff(1030421));
            }
            yield return end;
        }
        finally
        {
            master.RemoveSkill(Ring);
        }
    }

    void Pierce(DamagePackage blow, DefensePackage victim, double dealt)
    {
        if (dealt <= 0 || blow.damageSource != DamageSource.Attack)
            return;
        foreach (var enemy in Enemies.InStrip(halfWidth: 3f, length: master.maxAttackRange).Except(victim.Unit))
            Strike(enemy, 0, plus: 0.3 * dealt, DamageType.Real);
    }
}

/// <summary>Slot 3: spends half of his hit points on a hit around him; enemies with more maximum hit points take it twice.</summary>
public sealed class SkillEffect103043 : SkillEffect
{
    protected override Targets Struck => Enemies.Within(20f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_NeZha_Skill02", master.position, master.transform.rotation);
        yield return At(0.7f);

        Commit();
        var given = master.HP / 2;
        master.RemoveHP(given, master);
        var amount = given * Pct(0) + master.MagicPower * Pct(1);
        foreach (var enemy in Struck)
            Strike(enemy, 0, plus: master.MaxHP < enemy.MaxHP ? 2 * amount : amount);
        yield return At(1.2f);
    }
}

/// <summary>Slot 4, only during slot 2: throws a ring that stuns, without interrupting him. A kill resets the cooldown.</summary>
public sealed class SkillEffect103044 : SkillEffect
{
    public override bool CanUse() => Enemies.Any();

    public override void StartUp()
    {
        if (Enemies.Random() is { } target)
            Throw("Hero_NeZha_qkq_dd", master.positionMid, target, null, speed: 30f, then: () => Land(target));
        else
            RemoveSelf();
    }

    void Land(BattleUnit target)
    {
        if (!target.IsDead)
        {
            Strike(target, Pct(0));
            if (target.deathTrigger)
                master.ReduceSkillCD(id, true, 1f);
            else
                Give(target, Stun(Sec(1)));
        }
        RemoveSelf();
    }
}
