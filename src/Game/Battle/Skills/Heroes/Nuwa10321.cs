namespace Quillmark;

/// <summary>Nuwa, slot 1: creates a clay figure at regular intervals, and strengthens the satyrs on her side.</summary>
public sealed class UnitSkill103211 : UnitSkill
{
    const int Figure = 9908;

    Countdown next;

    /// <summary>Each figure created so far, and from how many figures it has merged.</summary>
    public readonly Dictionary<BattleUnit, int> dic = [];

    public override void InitOK()
    {
        AtStart(0.1f, () =>
        {
            Bless();
            Form();
        });
        On(Ev.TimeUpdate, () =>
        {
            if (next.Ends())
                Form();
        });
    }

    public BattleUnit? CreateHuman(Vector3 place, Quaternion facing)
    {
        Show("Hero_NvWa_turen_zhaohuan", place, facing);
        if (BattleCore.GetUnitData(Figure) is not { } data)
            return null;
        data.ApplyProperty(master.ud);
        data.atk = master.MagicPower * Pct(2);
        data.hp = master.MaxHP * Pct(3) + master.MagicPower * Pct(4);
        if (Battle.CreateOneUnit(master.camp, place, facing, data, true, null, false) is not { } figure)
            return null;
        // What reduces Nuwa's damage also reduces that of her figures.
        foreach (var protection in master.events.Handlers(Ev.SufferDamagePct))
            figure.events.Add(Ev.SufferDamagePct.Name, protection);
        figure.prepareing = false;
        dic[figure] = 1;
        return figure;
    }

    void Bless()
    {
        foreach (var ally in Allies.WithComing)
            if (ally.unitTags.Contains(UnitTag.Satyr))
                Give(ally, Buff(1032111).Worth(Pct(0), Pct(0), Pct(0)).With(Ev.SufferDamagePct, (_, _) => Pct(1)));
    }

    void Form()
    {
        next.Set(Sec(1));
        CreateHuman(Post.position + Post.transform.forward * 3f, Post.transform.rotation);
    }
}

/// <summary>Slot 2: creates a figure at the target, into which all others merge. They hit the enemies in their way.</summary>
public sealed class SkillEffect103212 : SkillEffect
{
    const int Most = 9;

    static readonly (int Stacks, int Skill)[] gifts = [(3, 103214), (6, 103215), (9, 103216)];

    BattleUnit target = null!;

    public override bool CanUse() => (target = master.targetUnit!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(1, "Hero_NvWa_Skill01_1", release: 1.83f);
        yield return At(1.3f);

        Commit();
        if (Sibling<UnitSkill103211>() is not { } clay || clay.CreateHuman(target.position, master.transform.rotation) is not { } goal)
            yield break;
        var safe = After(2f);
        On(goal.events, Ev.AfterSufferDamage, (_, _, _) =>
        {
            if (age < safe)
                Spare(goal, hp: 1);
        });
        Show("Hero_NvWa_turen_chaofeng", goal.position);
        foreach (var enemy in goal.Foes.OffWall.Within(5f))
            Give(enemy, Root(4f));

        var runs = new List<(BattleUnit Figure, HashSet<BattleUnit> Struck)>();
        foreach (var figure in clay.dic.Keys)
            if (figure != goal && !figure.IsDead && Prepare<SkillEffect9004>(figure, 9004, atLevel: 1) is { } run)
            {
                run.SetArgs(goal, () => Merge(clay, goal, figure));
                figure.ConjureSkillMandatory(run);
                runs.Add((figure, []));
            }
        // A figure that is held up on its way still hits enemies.
        do
            yield return NextTick;
        while (Trample(runs));
        yield return safe;
    }

    /// <summary>Returns whether any figure is still on its way.</summary>
    bool Trample(List<(BattleUnit Figure, HashSet<BattleUnit> Struck)> runs)
    {
        var isAnyRunning = false;
        foreach (var (figure, struck) in runs)
        {
            if (figure.deathTrigger || figure.IsDead)
                continue;
            isAnyRunning = true;
            foreach (var enemy in figure.Foes.OffWall.Within(2f))
                if (struck.Add(enemy))
                    BattleCore.HandlePackage(enemy, new DamagePackage(figure, 0, figure.ATK * Pct(0), damageTag));
        }
        return isAnyRunning;
    }

    void Merge(UnitSkill103211 clay, BattleUnit goal, BattleUnit figure)
    {
        Show("Hero_NvWa_turen_ronghe", goal);
        var (before, more) = (clay.dic[goal], clay.dic[figure]);
        var stacks = clay.dic[goal] = Math.Min(Most, before + more);
        goal.baseHP += figure.baseHP / more;
        goal.baseATK += figure.baseATK / more;
        goal.HP += Math.Max(0, figure.HP);
        figure.RemoveDirectly();
        var size = 1f + 0.2f * (stacks - 1);
        goal.transform.localScale = new Vector3(goal.ud.prefabScale * size);
        goal.bodyRadius = goal.ud.radius * size;
        foreach (var (needed, skill) in gifts)
            if (before < needed && stacks >= needed)
                goal.AddSkill(skill, level);
        goal.GetUnitSkill<UnitSkill103216>()?.SetCreater(master);
    }
}

/// <summary>How a clay figure runs to another. Only SkillEffect103212 casts it, with an action for the arrival.</summary>
public sealed class SkillEffect9004 : SkillEffect
{
    public BattleUnit? targetUnit;
    public Action? arriveAction;

    public void SetArgs(BattleUnit target, Action? action) => (targetUnit, arriveAction) = (target, action);

    protected override Steps Act()
    {
        if (targetUnit == null)
            yield break;
        Play(1);
        for (var isThere = false; !isThere;)
        {
            yield return NextTick;
            if (targetUnit.IsDead)
                yield break;
            var way = WayTo(targetUnit);
            master.transform.forward = way;
            master.transform.position += Space.Normalize(way) * 2f * master.MoveSpeed * BattleConst.deltaTime2;
            isThere = Space.Length(way) <= master.bodyRadius + targetUnit.bodyRadius;
        }
        Commit();
        Release();
        RemoveSelf();
        arriveAction?.Invoke();
    }
}

/// <summary>
/// Slot 3: a long song that hits all enemies, while skills and negative buffs don't affect Nuwa. Then her figures and the satyrs are healed
/// and protected in the same way.
/// </summary>
public sealed class SkillEffect103213 : SkillEffect
{
    protected override Steps Act()
    {
        On(Ev.ImmueDamageSource, _ => conjured ? DamageSource.None : DamageSource.Skill);
        On(Ev.ImmueBuff, _ => conjured ? BuffTag.None : BuffTag.Negative);
        Play(2);
        using (Show("Hero_NvWa_SKill02", master.position, master.transform.rotation, Endless))
        {
            yield return At(0.01f);
            var end = Then(Sec(0) + 0.01f);
            for (var pulse = Then(1f); pulse <= end; pulse = After(1f))
            {
                yield return pulse;
                foreach (var enemy in Enemies)
                    Strike(enemy, Pct(1));
            }
            yield return end;
        }
        Commit();
        Animate("Skill2Over");
        Show("Hero_NvWa_SKill02_2", master.position, master.transform.rotation);
        foreach (var child in Children())
            Calm(child);
        Release();
        yield return Then(Sec(4));
    }

    List<BattleUnit> Children()
    {
        var children = Allies.WithComing.ToList().FindAll(static ally => ally.unitTags.Contains(UnitTag.Satyr));
        if (Sibling<UnitSkill103211>() is { } clay)
            foreach (var figure in clay.dic.Keys)
                if (figure is { deathTrigger: false, IsDead: false } && !children.Contains(figure))
                    children.Add(figure);
        return children;
    }

    void Calm(BattleUnit child)
    {
        child.DispelAllBuffs(BuffTag.Negative);
        Heal(child, master.MaxHP * Pct(2) + master.MagicPower * Pct(3));
        On(child.events, Ev.ImmueDamageSource, static _ => DamageSource.Skill);
        On(child.events, Ev.ImmueBuff, static _ => BuffTag.Negative);
        actionParticles.Add(Show("Hero_NvWa_SKill02_1", child, seconds: Endless));
    }
}

// Skills that a clay figure gets as it grows

/// <summary>From three merged figures on: a new shield every three seconds.</summary>
public sealed class UnitSkill103214 : UnitSkill
{
    const float Pause = 3f;

    Countdown pause;

    public override void InitOK()
    {
        pause.Set(Pause);
        On(Ev.TimeUpdate, () =>
        {
            if (!pause.Ends())
                return;
            pause.Set(Pause);
            Give(master, Buff(1032141).Worth(master.MaxHP * Pct(0)));
        });
    }
}

/// <summary>From six merged figures on: attacks also hit and slow the units around their target.</summary>
public sealed class UnitSkill103215 : UnitSkill
{
    public override void InitOK() => On(Ev.Attack, (package, target) =>
    {
        if (package is not DamagePackage blow)
            return;
        foreach (var unit in target.Friends.Within(5f))
        {
            BattleCore.HandlePackage(unit, new DamagePackage(blow));
            Give(unit, Slow());
        }
        Show("Hero_NvWa_turen_dizheng", master.position, master.transform.rotation);
    });
}

/// <summary>From nine merged figures on: leaves three new figures when it dies.</summary>
public sealed class UnitSkill103216 : UnitSkill
{
    public BattleUnit? creater;

    public void SetCreater(BattleUnit unit) => creater = unit;

    public override void InitOK() => On(Ev.Dead, () =>
    {
        for (var i = 0; i < 3; i++)
            creater?.GetUnitSkill<UnitSkill103211>()?.CreateHuman(master.position, master.transform.rotation);
        Show("Hero_NvWa_turen_fenlie", master.position, master.transform.rotation);
    });
}
