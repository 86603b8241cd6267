namespace Quillmark;

/// <summary>
/// Artemis, slot 1: loses no hit points while her shield holds. When it breaks, all her skills are ready. Targets that can't move take
/// extra damage, and her attacks from hiding are critical.
/// </summary>
public sealed class UnitSkill102081 : UnitSkill
{
    const int Shield = 1020811, Change = 102084;

    bool isGuarded;
    double life;

    /// <summary>0 while the shield holds, 1 afterwards.</summary>
    public int state;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, () =>
        {
            if (isGuarded)
                Watch();
        });
        AtStart(0.01f, EnterBattle);
        On(Ev.DexterityNum, _ => isGuarded ? master.MagicPower * Pct(1) : 0);
        On(Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (isGuarded)
                (master.deathTrigger, master.HP) = (false, Math.Max(master.HP, life));
        });
        On(Ev.AfterCauseDamage, (hit, victim, _) =>
        {
            var held = victim.Unit;
            if (hit.smallSID != id && held.camp != master.camp && (held.CantMove || held.currentState == UnitState.Stun))
                StrikeAfter(held, master.Dexterity * Pct(2));
        });
        On(Ev.Attack, (package, _) =>
        {
            if (master.Sneak && package is DamagePackage hit)
                hit.criticalExtraRate = 99999999;
        });
    }

    /// <summary>Gives Artemis her shield, unless she is on the wall.</summary>
    void EnterBattle()
    {
        SetState(master.onWall ? 1 : 0);
        isGuarded = !master.onWall;
        if (!isGuarded)
            return;
        life = master.HP;
        Force(master, Buff(Shield).Worth(master.Dexterity * Pct(0)));
    }

    void Watch()
    {
        if (master.Shield > 0)
        {
            life = master.HP;
            return;
        }
        isGuarded = false;
        SetState(1);
        master.ReduceSkillCD(-1, true, 1f);
        Compel(master, Change, level);
    }

    void SetState(int next)
    {
        state = next;
        master.SetAnimatorParam("State", next);
    }
}

/// <summary>Artemis's casts hide her and lay traps, which wait nine seconds, and root and damage all enemies near them.</summary>
public abstract class ArtemisHunt : SkillEffect
{
    const float StepTime = 0.1f, Reach = 3f;
    const int StepsPerSecond = 10, Patience = 9 * StepsPerSecond;

    protected void Hide()
    {
        if (master.Sneak || master.IsDead)
            return;
        IBattleEventSystem? hiding = null, end = null;
        hiding = master.events.On(Ev.Sneak, static () => true);
        end = master.events.On(Ev.Attack, (_, _) =>
        {
            master.events.Off(Ev.Sneak, hiding);
            master.events.Off(Ev.Attack, end);
        });
        Elude(master);
        Show("Hero_Artemis_yingshen", master);
    }

    protected void LayTrap(Vector3 place)
    {
        var (trap, steps) = (Show("Hero_Artemis_Skill01_1", place, seconds: Endless), 0);
        In(StepTime, Wait);

        void Wait()
        {
            var isSprung = Enemies.InCircle(place, Reach).Any();
            if (isSprung)
                Spring(place);
            if (isSprung || ++steps == Patience)
                trap.Delete();
            else
                In(StepTime, Wait);
        }
    }

    void Spring(Vector3 place)
    {
        var (caught, steps) = (Enemies.InCircle(place, Reach).ToList(), 0);
        Show("Hero_Artemis_Skill01_2", place).Over(Enemies.InCircle(place, Reach).Area);
        foreach (var enemy in caught)
            Give(enemy, Buff(1020821).For(Sec(2)));
        In(StepTime, Hold);

        void Hold()
        {
            if (++steps % StepsPerSecond == 0)
                foreach (var enemy in caught)
                    Strike(enemy, 0, plus: master.Dexterity * Pct(1), DamageType.Real);
            if (steps < Num(2) * StepsPerSecond)
                In(StepTime, Hold);
        }
    }
}

/// <summary>Slot 2: an arrow at the nearest enemy that leaves a trap. Without her shield, Artemis also leaps back.</summary>
public sealed class SkillEffect102082 : ArtemisHunt
{
    const float LeapTime = 0.5f;

    BattleUnit target = null!;

    public override bool CanUse() => (target = Enemies.Nearest(master)!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(1);
        Hide();
        ShowCast("Hero_Artemis_Skill01");
        yield return At(1f);

        Commit();
        Throw("Hero_Artemis_Skill01_4", master.positionMid, target, HitOf(0, master.ATK * Pct(0)), speed: 50f,
            then: () => LayTrap(target.position));
        if (master.onWall || Sibling<UnitSkill102081>() is not { state: 1 })
        {
            yield return At(1.5f);
            yield break;
        }
        // Until she has landed, the cast can be cancelled again.
        conjured = false;
        Animate("Skill1A");
        var (from, to, end) = (master.position, Beside(ahead: -10f), Then(1f));
        for (var flown = 0f; flown < LeapTime;)
        {
            yield return NextTick;
            flown += BattleConst.deltaTime2;
            master.transform.position = Space.Lerp(from, to, flown / LeapTime);
        }
        Commit();
        yield return end;
    }
}

/// <summary>Slot 3: lays six traps around Artemis, and keeps hiding her for a while.</summary>
public sealed class SkillEffect102083 : ArtemisHunt
{
    const int Traps = 6;

    protected override Steps Act()
    {
        Play(2);
        Hide();
        yield return At(0.8f);

        Commit();
        for (var i = 0; i < Traps; i++)
            LayTrap(Around(i, Traps, 8f));
        yield return At(1f);

        Release();
        var renewal = new Interval(2f);
        for (var end = After(Sec(0)); age < end;)
        {
            yield return NextTick;
            if (renewal.Strikes())
                Hide();
        }
    }
}

/// <summary>The leap when the shield breaks, during which Artemis is invulnerable. Only UnitSkill102081 casts it.</summary>
public sealed class SkillEffect102084 : SkillEffect
{
    public override bool CanUse() => false;

    protected override Steps Act()
    {
        Play(3);
        Commit();
        On(Ev.WuDi, static _ => true);
        yield return At(1.66f);
    }
}
