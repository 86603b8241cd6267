namespace Quillmark;

/// <summary>
/// Mazu, slot 1, which she also lends to heroes: no hit takes more than a share of her hit points, unless it kills. Some attacks do
/// nothing, which, like her direct hits, heals all allies.
/// </summary>
public sealed class UnitSkill103111 : UnitSkill
{
    const float Pause = 1f;

    float last = -Pause;

    public override void InitOK()
    {
        On(Ev.SufferDamageNum, (_, _, amount) =>
        {
            var most = master.MaxHP * Pct(0);
            return amount < master.HP + master.Shield && amount > most ? amount - most : 0;
        });
        On(Ev.ExtraDirectHitRate, _ => Pct(1));
        On(Ev.BeforeSufferDamage, (hit, guard) =>
        {
            if (hit.damageSource != DamageSource.Attack || !Chance(Pct(1)))
                return;
            guard.immueDamageSource |= DamageSource.Attack;
            Soothe();
        });
        On(Ev.AfterCauseDamage, (hit, _, _) =>
        {
            if (hit.directHited)
                Soothe();
        });
    }

    void Soothe()
    {
        if (Battle.BattleTime - last < Pause)
            return;
        last = Battle.BattleTime;
        var amount = master.MagicPower * Pct(2);
        foreach (var ally in Allies)
        {
            Show("Hero_Matsu_huifu", ally);
            Heal(ally, amount);
        }
    }
}

/// <summary>Slot 2: shields the weakest other hero, leaps to him, and hits and pushes away the enemies there.</summary>
public sealed class SkillEffect103112 : SkillEffect
{
    protected override Targets Struck => Enemies.OffWall.Within(8f);

    BattleUnit target = null!;

    public override bool CanUse() => (target = WeakestHero()!) != null;

    protected override Steps Act()
    {
        Face(target);
        Play(1, "Hero_Matsu_Skill01");
        yield return At(0.9f);
        if (target.IsDead)
            yield break;
        Give(target, Buff(1031121).Worth(master.MaxHP * Pct(0) + master.MagicPower * Pct(1)));
        yield return At(1f);
        if (master.onWall)
            yield break;

        Animate("Skill1A");
        var end = After(1f);
        for (var leap = LeapAt(target, 0.66f); leap.MoveNext();)
            yield return leap.Current;
        Commit();
        Show("Hero_Matsu_Skill01_1", master.position).Over(Struck.Area);
        foreach (var enemy in Struck)
        {
            Strike(enemy, Pct(3), plus: master.ATK * Pct(2));
            Push(enemy, WayTo(enemy), 5f, 0.3f);
        }
        yield return end;
    }

    BattleUnit? WeakestHero()
    {
        var weakest = default(BattleUnit);
        foreach (var ally in Allies.Except(master))
            if (ally.isHero && (weakest == null || ally.HPPct < weakest.HPPct))
                weakest = ally;
        return weakest;
    }
}

/// <summary>Slot 3: while her shield holds, Mazu gets no negative buffs, heals the others and lends the heroes her slot 1.</summary>
public sealed class SkillEffect103113 : SkillEffect
{
    const int Shelter = 1031131, Calm = 103111;

    protected override Steps Act()
    {
        Play(2);
        ShowCast("Hero_Matsu_Skill02_1", seconds: Endless);
        yield return At(0.93f);

        Force(master, Buff(Shelter).For(Sec(4)).Worth(master.MaxHP * Pct(0) + master.MagicPower * Pct(1)));
        On(Ev.AddBuff, static (_, buff) => buff.tag != BuffTag.Negative);
        var allies = Allies.Except(master).ToList();
        var calmed = allies.FindAll(static ally => ally is { isHero: true, onWall: false });
        foreach (var hero in calmed)
            hero.AddSkill(Calm, level);
        foreach (var ally in allies)
            actionParticles.Add(Show("Hero_Matsu_Skill02_2", ally, seconds: Endless));
        try
        {
            for (var heal = NextTick; ;)
            {
                yield return NextTick;
                if (!master.IsTheBuffExist(Shelter))
                    break;
                if (age < heal)
                    continue;
                heal = After(1f);
                foreach (var ally in allies)
                    Heal(ally, master.MaxHP * Pct(2) + master.MagicPower * Pct(3));
            }
        }
        finally
        {
            foreach (var hero in calmed)
                hero.RemoveSkill(Calm);
        }
        Commit();
        master.GetUnitSkill(id)?.ResetCD();
    }
}
