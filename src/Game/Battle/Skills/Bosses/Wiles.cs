namespace Quillmark;

// Bosses that fight with tricks.

/// <summary>Makes all allies attack the caster's target.</summary>
public sealed class SkillEffect2018 : SkillEffect
{
    BattleUnit? victim;

    public override bool CanUse() => (victim = master.targetUnit) is { IsDead: false };

    protected override Steps Act()
    {
        Play(2);
        yield return At(0.4f);
        foreach (var ally in Allies.Except(master))
            if (victim != null)
                Give(ally, Buff(Taunted).From(victim));
        yield return At(1f);
    }
}

/// <summary>A horn that resets the cooldowns of certain skills of all allies.</summary>
public sealed class SkillEffect2033 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3);
        yield return At(1f);
        Commit();
        foreach (var ally in Allies)
        {
            var hears = false;
            foreach (var skill in args)
                if (ally.GetUnitSkill((int)skill) is { } ready)
                {
                    ready.ReduceCD(true, 1f);
                    hears = true;
                }
            if (hears)
                Show("BOSS_GoblinElders_chuisheng", ally.position);
        }
        yield return At(1.33f);
    }
}

/// <summary>Covers the whole field with a veil, which has no other effect.</summary>
public sealed class SkillEffect2034 : SkillEffect
{
    protected override Steps Act()
    {
        Play(3, release: 0.83f);
        ShowHit("BOSS_AdultUnicorn_Skill01_1", master);
        yield return At(0.3f);
        Commit();
        using var veil = Show("BOSS_AdultUnicorn_Skill01_2", Vector3.Zero, seconds: Endless).Over(Everyone.Area, Endless);
        yield return Then(Sec(0));
    }
}

/// <summary>Shortens the time until allies change into another unit.</summary>
public sealed class SkillEffect2036 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        yield return At(0.8f);
        foreach (var ally in Allies)
            Changeling.Hasten(ally, Sec(0));
        yield return At(1.23f);
    }
}

/// <summary>Charges the caster's weapon: his next attack also hits the units around its target.</summary>
public sealed class SkillEffect2058 : SkillEffect
{
    bool isSpent;

    protected override Steps Act()
    {
        Play(1, release: 1f);
        yield return At(0.4f);
        Commit();
        On(Ev.BeforeCauseDamage, (hit, guard) =>
        {
            if (!isSpent && hit.damageSource == DamageSource.Attack)
                Blast(guard.Unit);
        });
        using var glow = Show("BOSS_IceWindFishKing_Weapon", master, SocketName.Weapon, Endless);
        while (!isSpent)
            yield return NextTick;
    }

    void Blast(BattleUnit struck)
    {
        isSpent = true;
        Show("BOSS_IceWindFishKing_Skill01", struck.position, master.transform.rotation).Over(Enemies.InCircle(struck.position, 5f).Area);
        foreach (var unit in struck.Friends.WithWalls.InCircle(struck.position, 5f))
        {
            Strike(unit, Pct(0));
            Give(unit, Buff(Int(1)).Layers(Int(2)));
            Give(unit, Buff(Int(3)).Layers(Int(4)));
        }
    }
}

/// <summary>Rays of light that hit the enemies evenly. When no enemy is left on the field, a ray destroys the wall.</summary>
public sealed class SkillEffect2071 : SkillEffect
{
    readonly Dictionary<BattleUnit, int> strikes = [];

    protected override Steps Act()
    {
        Play(2);
        var pause = new Interval(0.2f);
        var count = 0;
        do
        {
            do
                yield return NextTick;
            while (!pause.Strikes());
            Lash();
        }
        while (++count < Int(0));
    }

    void Lash()
    {
        var victim = LeastStruck() ?? Battle.GetWall(master.enemyCamp);
        Show("TreasureSkill_230_lengguang", victim?.position ?? Battle.t_Center.Position);
        if (victim == null)
            return;
        if (victim == Battle.GetWall(master.enemyCamp))
        {
            Kill(victim, evenSteady: true);
            return;
        }
        Strike(victim, Pct(1));
        if (master.Sneak)
            (victim.targetUnit, victim.actionNum) = (null, 0);
        Give(victim, Buff(Int(2)));
        strikes[victim] = strikes.GetValueOrDefault(victim) + 1;
    }

    BattleUnit? LeastStruck()
    {
        var enemies = Enemies.OffWall.ToList();
        if (enemies.Count == 0)
            return null;
        var least = enemies.Min(enemy => strikes.GetValueOrDefault(enemy));
        enemies.RemoveAll(enemy => strikes.GetValueOrDefault(enemy) > least);
        return enemies[Battle.RandomRange(0, enemies.Count)];
    }
}

/// <summary>The caster turns invisible and moves elsewhere. After a minimum time, the next hit reveals him.</summary>
public sealed class SkillEffect2072 : SkillEffect
{
    public override bool CanUse() => !master.Sneak;

    protected override Steps Act()
    {
        Play(3, "BOSS_Read_Skill03", release: 0.83f);
        yield return At(0.5f);
        Commit();
        using var smoke = Show("BOSS_Read_Skill03_1", Vector3.Zero, seconds: Endless);
        var veil = Buff(2072);
        Force(master, veil);
        var least = Then(Sec(0));
        On(Ev.AfterSufferDamage, (hit, _, _) =>
        {
            if (age >= least && !hit.dodged)
                Abort();
        });
        Elude(master);
        master.transform.position = NearHome();
        try
        {
            while (!master.IsDead)
                yield return NextTick;
        }
        finally
        {
            master.RemoveBuff(veil);
        }
    }
}

/// <summary>Triggers the explosion of UnitSkill2074.</summary>
public sealed class SkillEffect2074 : SkillEffect
{
    protected override Targets Struck => Enemies.WithWalls.OffWall.Within(10f);
    protected override float Warning => 0.66f;

    public override bool CanUse() => Struck.Any();

    protected override Steps Act()
    {
        Play(2);
        yield return At(Warning);
        Commit();
        Sibling<UnitSkill2074>()?.DoEffect();
        yield return At(1f);
    }
}

/// <summary>A circle of bones that hits the enemies in it and lowers the damage they deal.</summary>
public sealed class SkillEffect2075 : SkillEffect
{
    BattleUnit? target;

    protected override Targets Struck => Enemies.OffWall.InCircle(Beside(ahead: 4f), 8f);
    protected override float Warning => 0.6f;

    public override bool CanUse() => (target = master.targetUnit) != null;

    protected override Steps Act()
    {
        if (target != null)
            Face(target);
        Play(1, release: 1f);
        ShowHit("BOSS_SkeletonKing_Skill02_1", master);
        yield return At(Warning);
        Commit();
        var inside = Struck;
        foreach (var enemy in inside)
            Strike(enemy, Pct(0));
        using var bones = Show("BOSS_SkeletonKing_Skill02_2", inside.Area.Place, seconds: Endless).Over(inside.Area, Endless);
        using var weakness = new Aura(() => inside).Gives(Ev.CauseDamagePct, (_, _) => -Pct(2));
        for (var end = Then(Sec(1)); age < end;)
        {
            weakness.Refresh();
            yield return NextTick;
        }
    }
}
