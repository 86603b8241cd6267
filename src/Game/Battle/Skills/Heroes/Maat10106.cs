namespace Quillmark;

/// <summary>Maat, slot 1: shields herself when she heals, and whoever heals her. Heals units that are revived or become ghosts.</summary>
public sealed class UnitSkill101061 : UnitSkill
{
    public override void InitOK()
    {
        On(Ev.CauseRecover, (_, _) => Bless(master));
        On(Ev.GetRecover, heal => Bless(heal.source));
        On(Battle.events, Ev.UnitReborn, Welcome);
        On(Battle.events, Ev.UnitEnterGhostState, Welcome);
    }

    void Bless(BattleUnit healer) => Give(healer, Buff(1010611).Worth(master.MagicPower * Pct(1)));

    void Welcome(BattleUnit unit) => Heal(unit, master.MagicPower * Pct(1));
}

/// <summary>Slot 2: runs to the weakest ally, heals him and roots the enemies there; if she is the weakest, pushes them away.</summary>
public sealed class SkillEffect101062 : SkillEffect
{
    const float RunSpeed = 100f, Near = 5f, Halt = 4f;

    BattleUnit? Weakest => Allies.OffWall.Weakest(byShare: true);

    public override bool CanUse() => !master.onWall && Weakest is { } ally && (ally.HP < ally.MaxHP || ally.Foes.Within(Near).Any());

    protected override Steps Act()
    {
        var ally = Weakest ?? master;
        master.SetAnimatorParam("Skill1_1", ally == master ? 1f : 0f);
        Play(1);
        return ally == master ? Stand() : Run(ally);
    }

    Steps Stand()
    {
        ShowHit("Matt_Skill01_zhiliao", master);
        ShowHit("Matt_Skill01_jitui", master);
        yield return At(0.74f);

        Heal(master, master.MagicPower * Pct(0));
        foreach (var enemy in Enemies.Within(Near))
        {
            Strike(enemy, Pct(1));
            Push(enemy, WayTo(enemy), 3f, 0.5f);
        }
        Commit();
        yield return At(1.5f);
    }

    Steps Run(BattleUnit ally)
    {
        master.transform.LookAt(ally.transform);
        ShowCast("Matt_Skill01_chongfeng", SocketName.Mid, Endless);
        yield return At(0.86f);

        while (Gap(ally) > 1f && Space.Length(WayTo(ally)) is var distance && distance > Near)
        {
            var (way, step) = (WayTo(ally), RunSpeed * BattleConst.deltaTime2);
            master.transform.forward = way;
            master.transform.position += Space.Normalize(way) * (distance - step <= Near ? distance - Halt : step);
            yield return NextTick;
        }
        if (!ally.IsDead)
            ShowHit("Matt_Skill01_zhiliao", ally);
        ShowHit("Matt_Skill01_chaofeng", master);
        Animate("Skill1_1A");
        var end = After(1f);
        yield return After(0.3f);

        if (!ally.IsDead)
            Heal(ally, master.MagicPower * Pct(0));
        foreach (var enemy in Enemies.Within(Near))
        {
            ShowHit("Matt_Skill01_chaofengshouji", enemy);
            Strike(enemy, Pct(1));
            Give(enemy, Root());
        }
        Commit();
        yield return end;
    }
}

/// <summary>Slot 3: heals the allies in a circle ahead when they are at least as many as the enemies; else hits the enemies.</summary>
public sealed class SkillEffect101063 : SkillEffect
{
    protected override Steps Act()
    {
        Play(2);
        var place = Beside(ahead: 4f);
        ShowCast("Matt_Skill02_wuqi", SocketName.Weapon);
        using (Show("Matt_Skill02_zhiliao", master.position, master.transform.rotation, Endless)
            .Over(Allies.InCircle(place, 10f).Area, Endless))
        {
            yield return At(1.1f);
            var pulses = Int(0);
            do
            {
                yield return After(1f);
                Weigh(place);
            }
            while (--pulses > 0);
        }
        Commit();
        Animate("Skill2Over");
        yield return Then(0.33f);
    }

    void Weigh(Vector3 place)
    {
        var (allies, enemies) = (Allies.InCircle(place, 10f), Enemies.InCircle(place, 10f));
        if (allies.Count() >= enemies.Count())
        {
            foreach (var ally in allies)
                Heal(ally, master.MagicPower * Pct(1));
            return;
        }
        foreach (var enemy in enemies)
            Strike(enemy, Pct(2));
        ShowHit("Matt_Skill02_shanghai", master.position, master.transform.rotation);
        Over(enemies);
    }
}
