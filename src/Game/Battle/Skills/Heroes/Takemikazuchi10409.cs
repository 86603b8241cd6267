namespace Quillmark;

/// <summary>
/// Takemikazuchi, slot 1: every third attack deals extra damage and heals him. When he dies he leaves an egg, from which he returns with
/// its remaining hit points. While it lies there, his side has more attack.
/// </summary>
public sealed class UnitSkill104091 : UnitSkill
{
    const int Egg = 9912, Dash = 104092;

    readonly Dictionary<BattleUnit, IBattleEventSystem> inspired = [];
    Countdown hatching;
    BattleUnit? egg;
    bool isWaiting;
    int attacks;

    public override void InitOK()
    {
        On(Ev.AfterCauseDamage, (blow, victim, _) =>
        {
            if (blow.damageSource == DamageSource.Attack)
                Count(victim.Unit);
        });
        On(Ev.Dead, () =>
        {
            if (master.IsCanReborn)
                LayEgg();
        });
        On(Battle.events, Ev.UnitCreate, Inspire);
        On(Battle.events, Ev.UnitDead, Forget);
    }

    void Count(BattleUnit victim)
    {
        if (attacks >= 3)
        {
            attacks = 0;
            if (!victim.IsDead)
            {
                var amount = master.Dexterity * Pct(0);
                Strike(victim, 0, plus: amount);
                Heal(master, amount);
                master.ReduceSkillCD(Dash, false, 1f);
            }
        }
        attacks++;
    }

    void LayEgg()
    {
        egg ??= NewEgg();
        hatching.Set(Sec(3));
        // Allies revived since the last egg get the bonus only with the next one.
        if (isWaiting)
            return;
        isWaiting = true;
        foreach (var ally in Allies.WithComing)
            Inspire(ally);
    }

    BattleUnit? NewEgg()
    {
        var laid = Summon(Egg, master.position, Arrival.Regardless | Arrival.Rewarding, master.transform.rotation,
            change: data => data.hp = master.MaxHP * Pct(1));
        if (laid == null)
            return null;
        laid.SetAI(new FoolishAI());
        // On the egg's own events: it hatches even if he has lost this skill.
        laid.events.On(Ev.TimeUpdate, () =>
        {
            if (hatching.Ends())
                Hatch(laid);
        });
        laid.events.On(Ev.Dead, () => egg = null);
        return laid;
    }

    void Hatch(BattleUnit shell)
    {
        Battle.RebornTheUnit(master, master, false, shell.HP);
        shell.KillDirectly(master, false, true, true);
        EndWait();
    }

    void EndWait()
    {
        isWaiting = false;
        foreach (var unit in inspired.Keys.ToArray())
            Forget(unit);
    }

    /// <summary>Raises a unit's attack while the egg lies there; new units of both sides get the bonus, too.</summary>
    void Inspire(BattleUnit unit)
    {
        if (isWaiting && !inspired.ContainsKey(unit))
            inspired[unit] = unit.events.On(Ev.ATKNum, _ => master.Dexterity * Pct(2));
    }

    void Forget(BattleUnit unit)
    {
        if (inspired.Remove(unit, out var courage))
            unit.events.Off(Ev.ATKNum, courage);
    }
}

/// <summary>Slot 2: dashes through the enemies to the weakest, then attacks faster for a while and ignores some melee hits.</summary>
public sealed class SkillEffect104092 : SkillEffect
{
    const float Speed = 50f, Short = 10f;

    public override bool CanUse() => !master.onWall && Enemies.Any();

    protected override Steps Act()
    {
        if (Enemies.Weakest() is not { } target)
            yield break;
        var goal = target.position;
        Play(1);
        yield return At(0.33f);

        var way = (goal - master.position) with { Y = 0f };
        var (direction, seconds) = (Space.Normalize(way), Math.Max(0.1f, (Space.Length(way) - Short) / Speed));
        ShowHit("Hero_Takemikaduchi_Skill01", goal, Space.LookRotation(direction), 1f);
        var struck = new HashSet<BattleUnit>();
        var end = Then(seconds + Sec(4));
        for (var arrival = Then(seconds); ;)
        {
            master.transform.rotation = Space.LookRotation(direction);
            master.transform.position += direction * Speed * BattleConst.deltaTime2;
            foreach (var enemy in Enemies)
                if (Gap(enemy) <= 0f && struck.Add(enemy))
                    Cut(enemy);
            if (age >= arrival)
                break;
            yield return NextTick;
        }
        if (!target.IsDead)
            Cut(target);
        Commit();
        Release();
        On(Ev.AttackSpeed, _ => Pct(2));
        On(Ev.BeforeSufferDamage, (hit, guard) =>
        {
            if ((hit.damageTag & DamageTag.Near) != 0 && Chance(Pct(3)))
                guard.immueDamageTag |= DamageTag.Near;
        });
        yield return end;
    }

    void Cut(BattleUnit enemy) => Strike(enemy, Pct(0) + Pct(1));
}

/// <summary>Slot 3: for a while each attack hits twice. Also resets the cooldown of the dash, and doesn't interrupt him.</summary>
public sealed class SkillEffect104093 : SkillEffect
{
    protected override Steps Act()
    {
        On(Ev.BeforeCauseDamage, (blow, guard) =>
        {
            if (blow.damageSource != DamageSource.Attack)
                return;
            blow.damageNum += master.MagicPower * Pct(1);
            Strike(guard.Unit, 0, plus: blow.damageNum);
            Show("Hero_Takemikaduchi_Skill02_1", guard.Unit);
        });
        master.ReduceSkillCD(104092, true, 1f);
        ShowCast("Hero_Takemikaduchi_Skill02", SocketName.Weapon);
        yield return At(Sec(0));
    }

    protected override void Finish() => RemoveSelf();
}
