namespace Quillmark;

/// <summary>Sun Wukong, slot 1: gets dexterity by his magic power, and leaps at each new target that is out of his reach.</summary>
public sealed class UnitSkill103011 : UnitSkill
{
    BattleUnit? lastTarget;

    public override void InitOK()
    {
        On(Ev.TimeUpdate, Watch);
        On(Ev.DexterityNum, _ => master.MagicPower * Pct(0));
    }

    void Watch()
    {
        if (master.currentState is not (UnitState.Idle or UnitState.Move) || master.targetUnit == lastTarget)
            return;
        lastTarget = master.targetUnit;
        if (lastTarget == null || master.onWall || master.IsTargetInAttackRange(lastTarget) || skillEffect is not SkillEffect103011 leap)
            return;
        leap.SetTarget(lastTarget);
        master.ConjureSkillMandatory(leap);
        ResetTimer();
    }
}

/// <summary>The leap, and the attack that follows. Only UnitSkill103011 casts it.</summary>
public sealed class SkillEffect103011 : SkillEffect
{
    BattleUnit target = null!;

    public void SetTarget(BattleUnit unit) => target = unit;

    public override bool CanUse() => false;

    protected override Steps Act()
    {
        Play(3);
        for (var leap = LeapAt(target, 0.1f); leap.MoveNext();)
            yield return leap.Current;
        Commit();
        Show("Hero_SunWuKong_Skill03", target.position);
        if (!target.IsDead)
            Blow(target, plus: master.Dexterity * Pct(1));
        yield return At(0.25f);
    }
}

/// <summary>Slot 2: the staff hits a strip ahead, and twice more if any enemy there survives.</summary>
public sealed class SkillEffect103012 : SkillEffect
{
    protected override Targets Struck => Enemies.InStrip(halfWidth: 3f, length: 35f);

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Swing();
        yield return At(0.5f);
        var allFell = Slam();
        if (allFell)
            Commit();
        yield return At(1.33f);

        for (var again = 0; again < 2 && !allFell; again++)
        {
            Swing();
            var (hit, end) = again == 0 ? (Then(0.5f), Then(1f)) : (After(0.5f), After(1f));
            yield return hit;
            if (again == 1)
                Commit();
            Slam();
            yield return end;
        }
    }

    /// <summary>Seconds for which each swing marks its ground.</summary>
    protected override float Warning => 0.85f;

    void Swing()
    {
        Play(1);
        ShowHit("Hero_SunWuKong_Skill01", master.position, master.transform.rotation);
        Over(Struck, Warning);
    }

    /// <summary>Hits the strip. Returns whether all enemies in it have died.</summary>
    bool Slam()
    {
        var struck = Struck.ToList();
        foreach (var enemy in struck)
            Strike(enemy, 0, plus: master.ATK * Pct(0) + master.Dexterity * Pct(1), DamageType.Physics);
        return struck.TrueForAll(static enemy => enemy.IsDead || enemy.deathTrigger);
    }
}

/// <summary>Slot 3: a copy of Sun Wukong in front of each enemy for a while, at least seven in all.</summary>
public sealed class SkillEffect103013 : SkillEffect
{
    const int AtLeast = 7;

    public override bool CanUse() => !master.onWall;

    protected override Steps Act()
    {
        Play(2, release: 1.33f);
        yield return At(0.66f);

        Commit();
        var enemies = new Queue<BattleUnit>(Enemies.ToList());
        var copies = new List<BattleUnit>();
        for (var made = 0; made < AtLeast || enemies.Count > 0; made++)
        {
            yield return made == 0 ? Then(0.01f) : After(0.01f);
            if (Copy(enemies.Count > 0 ? enemies.Dequeue() : null) is { } copy)
                copies.Add(copy);
        }
        yield return Then(Sec(2));
        foreach (var copy in copies)
            if (!copy.IsDead)
                copy.deathTrigger = true;
    }

    /// <summary>Creates a copy that faces an enemy, or one ahead of Sun Wukong.</summary>
    BattleUnit? Copy(BattleUnit? enemy)
    {
        var anchor = enemy ?? master;
        var place = anchor.transform.TransformPoint(new Vector3(0f, 0f, anchor.bodyRadius + master.bodyRadius));
        var facing = enemy != null ? -anchor.transform.forward : anchor.transform.forward;
        var data = Likeness(master, "Hero_Xiaowukong");
        (data.hp, data.atk) = (master.Dexterity * Pct(1), master.ATK * Pct(0));
        ShowHit("Hero_SunWuKong_Skill02", place);
        return Battle.CreateOneUnit(master.camp, place, Space.LookRotation(facing), data, true, null, false);
    }
}
