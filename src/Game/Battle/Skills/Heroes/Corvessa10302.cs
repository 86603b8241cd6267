namespace Quillmark;

/// <summary>Corvessa, slots 1 and 6: calls a hound at the start and after each revival. There is one at a time.</summary>
public abstract class CorvessaHound : UnitSkill
{
    bool hasCalled;

    public BattleUnit? dog;

    public override void InitOK()
    {
        On(Ev.Reborn, () => Summon());
        On(Ev.TimeUpdate, () =>
        {
            if (hasCalled || master.currentState is not (UnitState.Idle or UnitState.Move or UnitState.Attack))
                return;
            hasCalled = true;
            Summon();
        });
    }

    public bool IsDogExist() => dog is { IsDead: false };

    /// <summary>Calls the hound unless it is alive. Only scripts have it roar as it comes.</summary>
    public void Summon(bool withRoaring = false)
    {
        if (IsDogExist())
            return;
        if (skillEffect is CorvessaWhistle whistle)
            whistle.withRoaring = withRoaring;
        master.ConjureSkillMandatory(skillEffect!);
        ResetTimer();
    }

    public virtual void Welcome(BattleUnit hound) => dog = hound;
}
public sealed class UnitSkill103021 : CorvessaHound;

/// <summary>The hound takes less damage while Corvessa is alive and on the ground.</summary>
public sealed class UnitSkill103026 : CorvessaHound
{
    public override void Welcome(BattleUnit hound)
    {
        base.Welcome(hound);
        On(hound.events, Ev.SufferDamagePct, (_, _) => master.IsDead || master.onWall ? 0 : Pct(4));
    }
}

/// <summary>Calls the hound. Only CorvessaHound casts it.</summary>
public abstract class CorvessaWhistle : SkillEffect
{
    const int Hound = 9906, Roar = 103024;

    public bool withRoaring;

    public override bool CanUse() => false;

    protected override Steps Act()
    {
        Play(1, "Hero_Corvessa_Skill01");
        yield return At(1f);

        Commit();
        if (BattleCore.GetUnitData(Hound) is { } data)
            Call(data);
        yield return At(1.33f);
    }

    void Call(UnitData data)
    {
        // Two whistles may follow each other within a second, before the first hound is there.
        var kennel = master.GetUnitSkill(id) as CorvessaHound;
        if (kennel?.IsDogExist() == true)
            return;
        data.ApplyProperty(master.ud);
        (data.progress, data.canRebornTimes, data.deathStay, data.theMaster) = (0, 0, false, master);
        data.atk = master.ATK * Pct(0) + master.MagicPower * Pct(1);
        data.hp = master.MaxHP * Pct(2) + master.MagicPower * Pct(3);
        if (withRoaring)
            data.debutSkill = BattleCore.GetSkillData(Roar, level);
        if (Battle.CreateOneUnit(master.camp, Beside(right: 5f), master.transform.rotation, data, true, null, true) is not { } hound)
            return;
        kennel?.Welcome(hound);
        Show("Hero_XiaoTianQuan_Skill01_1", hound);
    }
}
public sealed class SkillEffect103021 : CorvessaWhistle;
public sealed class SkillEffect103026 : CorvessaWhistle;

/// <summary>Slots 2 and 7: makes the hound roar, or calls it if there is none.</summary>
public abstract class CorvessaWord<THound>(int roar) : SkillEffect where THound : CorvessaHound
{
    THound? Kennel => Sibling<THound>();

    public override bool CanUse() => Kennel is not { dog: { IsDead: false } hound } || hound.Foes.Within(5f).Any();

    protected override Steps Act()
    {
        Play(1, "Hero_Corvessa_Skill01");
        yield return At(1f);

        Commit();
        if (Kennel is { dog: { IsDead: false } hound })
            Compel(hound, roar, level);
        else
            Kennel?.Summon();
        yield return At(1.33f);
    }
}
public sealed class SkillEffect103022() : CorvessaWord<UnitSkill103021>(roar: 103024);
public sealed class SkillEffect103027() : CorvessaWord<UnitSkill103026>(roar: 103029);

/// <summary>
/// Slots 3 and 8: Corvessa stuns the target, the hound leaps at him, and she charges and throws him into the air. If he dies earlier, half
/// of the cooldown is refunded.
/// </summary>
public abstract class CorvessaHunt<THound>(bool isFierce) : SkillEffect where THound : CorvessaHound
{
    BattleUnit target = null!;
    bool hasHound;

    public override bool CanUse()
    {
        hasHound = Sibling<THound>()?.IsDogExist() == true;
        target = master.targetUnit!;
        return !hasHound || target is { IsDead: false };
    }

    protected override Steps Act()
    {
        if (!hasHound)
        {
            Sibling<THound>()?.Summon();
            yield break;
        }
        Play(2);
        Face(target);
        master.transform.forward = master.TargetForward;
        ShowHit("Hero_Corvessa_Skill02_1", master);
        yield return At(0.7f);
        Strike(target, Pct(0));
        Stun(target);
        yield return At(1.3f);

        if (IsOver())
            yield break;
        Animate("Skill2_2");
        ShowHit("Hero_Corvessa_Skill02_2_1", master);
        var end = After(1.3f);
        yield return After(0.1f);
        Release(Sibling<THound>()?.dog);
        yield return end;

        if (IsOver() || master.onWall)
            yield break;
        ShowHit("Hero_Corvessa_Skill02_3_1", master);
        while (!Reaches(target))
            yield return NextTick;
        Animate("Skill2_3");
        ShowHit("Hero_Corvessa_Skill02_3", master);
        end = After(1.3f);
        yield return After(0.8f);
        Strike(target, 0, plus: master.ATK * Pct(2) * (target.IsCantBeSetForce() ? 2 : 1), DamageType.Physics);
        target.SetHitFlyByTime(4f);
        yield return end;
    }

    protected abstract void Stun(BattleUnit unit);

    void Release(BattleUnit? hound)
    {
        if (hound == null || Prepare<SkillEffect103025>(hound, 103025) is not { } leap)
            return;
        leap.SetTarget(target, isFierce);
        hound.ConjureSkillMandatory(leap);
    }

    bool IsOver()
    {
        if (target.IsDead)
            master.ReduceSkillCD(id, true, 0.5f);
        return target.IsDead;
    }
}
public sealed class SkillEffect103023() : CorvessaHunt<UnitSkill103021>(isFierce: false)
{
    protected override void Stun(BattleUnit unit) => Give(unit, Stun(Sec(1)));
}

/// <summary>The stun can't be refused, and has a duration of its own for bosses.</summary>
public sealed class SkillEffect103028() : CorvessaHunt<UnitSkill103026>(isFierce: true)
{
    protected override void Stun(BattleUnit unit) => Force(unit, Stun(unit.isBoss ? Sec(3) : Sec(1)));
}

/// <summary>Slots 4 and 9, the hound's: a roar that strengthens the hound and roots nearby enemies.</summary>
public abstract class HoundRoar : SkillEffect
{
    protected override Targets Struck => Enemies.Within(5f);

    protected const int Fury = 1030221;

    protected override Steps Act()
    {
        Play(1);
        ShowHit("Hero_XiaoTianQuan_Skill01", master, seconds: 0.66f + Sec(3));
        yield return At(0.66f);

        Commit();
        Give(master, Buff(Fury).For(Sec(2)).Worth(Pct(0), Pct(1)));
        Inspire();
        foreach (var enemy in Struck)
            Give(enemy, Root(Sec(3)));
        yield return At(1.33f);
    }

    protected virtual void Inspire() { }
}
public sealed class SkillEffect103024 : HoundRoar;

/// <summary>Also strengthens Corvessa.</summary>
public sealed class SkillEffect103029 : HoundRoar
{
    protected override void Inspire()
    {
        if (master.ud.theMaster is { } owner)
            Force(owner, Buff(Fury).For(Sec(2)).Worth(Pct(4), Pct(5)));
    }
}

/// <summary>Slot 5, the hound's: leaps at Corvessa's target, attacks him and roars.</summary>
public sealed class SkillEffect103025 : SkillEffect
{
    BattleUnit? target;
    bool isWake;

    /// <summary>Sets the target; isWake chooses the roar of slot 9 instead of slot 4.</summary>
    public void SetTarget(BattleUnit unit, bool isWake) => (target, this.isWake) = (unit, isWake);

    protected override Steps Act()
    {
        Play(2);
        if (target == null)
            yield break;
        for (var leap = Pounce(target); leap.MoveNext();)
            yield return leap.Current;
        Commit();
        ShowHit("BOSS_langwang_Skill01_1", target.position, target.transform.rotation);
        Blow(target);
        Compel(master, isWake ? 103029 : 103024, level);
        yield return At(0.66f);
    }
}
